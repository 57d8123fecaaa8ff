/*
 * Fills the talent manager with what the wolf can learn. Tune finds the managers, and AddTo sets
 * the rules of choice and then builds three shelves, Simple, Rare and Hero, as child objects with
 * one child for each talent. AddShelf gives the current shelf its level and might, and Add copies
 * them into each talent. The manager's lists refer to talents by name only, so a name changed in
 * one place must be changed in the other. Conditions such as HasMagic are handed over as
 * delegates, not evaluated during set-up.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the wolf learns at new levels, from chests and from the end of the last boss.</summary>
internal static class WolfTalents
{
    /// <summary>
    /// Three talents for each friend use these as requiredCompanion, so one spelling serves them.
    /// </summary>
    private const string Badger = "Badger";
    private const string Beaver = "Beaver";

    public static void Tune(SceneObject managers)
    {
        // Both managers must already be below this object: a missing one ends in a
        // NullReferenceException during set-up.
        var manager = managers.FindInChildren<TalentManager_Legacy>()!;
        AddTo(manager);
        // How much those talents bring whose strength is the player's own; nobody else feels anything of it.
        var player = managers.FindInChildren<PlayerManager_Legacy>()!;
        (player.healPerCrit, player.hitsForCrit, player.stunByFirstHitDuration) = (new ModChar(6), new ModChar(5), new ModChar(2));
        manager.attackSpeedByHealth = new ModChar(80);
    }

    /// <summary>
    /// Without a player the chain gives null, and the comparison turns that into false.
    /// </summary>
    public static bool HasMagic() => PlayerSpawner_Legacy.Player.OrNull()?.SpellController.HasSpell == true;

    /// <summary>
    /// False also while there is no spawner.
    /// </summary>
    private static bool HasFriend() => AllySpawner.Instance is { CompanionSquadTimers.Count: > 0 };

    private static void AddTo(TalentManager_Legacy manager)
    {
        manager.talentBookVfxTemplates = [.. Effects.TalentsLearned];
        manager.levelWindowDelay = Talents.LevelWindowDelay;
        // The first choice is one that everybody understands, and the next but one changes how one fights.
        manager.overrideTalents = [new(level: 2, "FleetPaws", "LuckyPaws"), new(level: 4, "RedMoon", "LastBite")];
        // Those that only make more of something are soon no news.
        manager.rareFrequency = 2;
        manager.gameEndTalentName = "ForestCrown";
        // Each of these names must match an Add below; the compiler does not check it.
        manager.victoryTalentNames = ["StagNimbleness", "StagStamp", "StagCharge"];

        // Add reads this variable at each call, so a talent belongs to the shelf assigned last
        // before it. Moving a line past the next AddShelf changes its quality, its first level and
        // its might.
        var shelf = AddShelf(Quality.Simple, playerLevel: 1, might: 0);
        // Few steps, each of which one feels.
        Add("FleetPaws", ForestIcons.Paw, 3, new Talent_Legacy { extraCount = 1, modifiers = [Talents.Percent("movementConfig/speedMedium", 8)] });
        // The modified value is named by a string, so renaming it elsewhere gives no compile error
        // here.
        Add("LuckyPaws", ForestIcons.Coin, 3, new Talent_Legacy { isQuiet = true, extraCount = 2, modifiers = [Talents.Units("luck", 30)] });
        Add("WiseDigger", ForestIcons.Chest, 3, new Talent_Legacy { isQuiet = true, extraCount = 2, modifiers = [Talents.Percent("digExperience", 50), Talents.Units("chestsVisibleThroughObstacles", 1)] });
        Add("LastingMagic", Icons.Clock, 3, new Talent_Legacy { hasObject = HasMagic, extraCount = 2, modifiers = [Talents.Units("addSpellTimePerc", 30)] });
        Add("TrueFriends", ForestIcons.Pack, 3, new Talent_Legacy { hasObject = HasFriend, extraCount = 2, modifiers = [Talents.Percent("companionTime", 40)] });
        Add("WarmThanks", Icons.Gift, 1, new ExtraGratitudeTalent { isQuiet = true, extraGratitude = [new(ResourceType.Coin, 8, 100), new(ResourceType.Key, 1, 30)] });
        Add("ScrollScent", ForestIcons.Scroll, 3, new Talent_Legacy { hasObject = HasMagic, isQuiet = true, modifiers = [Talents.Units("spellExtendPercByScroll", 30)] });
        Add("GoldenMagic", Icons.Star, 3, new Talent_Legacy { hasObject = HasMagic, isQuiet = true, modifiers = [Talents.Units("spellExtendPercByGem", 8)] });

        // If this level rose above 4, the fixed choice at level 4 would name two talents, RedMoon
        // and LastBite, that ask for a higher level.
        shelf = AddShelf(Quality.Rare, playerLevel: 3, might: 0.8f);
        // The five spell ids are the same strings that CheatButtons gives its spell cheats.
        Add("FireHeart", SpellIcons.Fireball, 2, new SpellTalent { spellId = "Fireball", modifiers = [Talents.Units("fireballBonusLevel", 1), Talents.Units("extraFireBallCount", 1)] });
        Add("StormHeart", SpellIcons.Lightning, 2, new SpellTalent { spellId = "Lightning", modifiers = [Talents.Units("lightningBonusLevel", 1), Talents.Units("lightningMiniStun", 1)] });
        Add("FrostHeart", SpellIcons.Shield, 2, new SpellTalent { spellId = "Shield", modifiers = [Talents.Units("iceShieldBonusLevel", 1), Talents.Units("iceShieldStunImmunity", 1)] });
        Add("LeafHeart", SpellIcons.Spirits, 2, new SpellTalent { spellId = "NatureSpirits", modifiers = [Talents.Units("natureSpiritsBonusLevel", 1), Talents.Units("natureSpiritsFlockHealMult", 0.5f)] });
        Add("DawnHeart", SpellIcons.Wings, 2, new SpellTalent { spellId = "WingsOfLight", modifiers = [Talents.Units("wingsOfLightBonusLevel", 1), Talents.Units("faithPower", 1)] });
        // No strength is given here: it is healPerCrit, set to 6 in Tune. BadgerPounce,
        // BeaverPatience and BadgerRage get theirs there as well.
        Add("RedMoon", Icons.Blood, 1, new HealPerCritTalent());
        Add("QuietPaws", ForestIcons.Moon, 2, new StealthAttackTalent { stealthHitVfxTemplate = TalentLooks.FromHiding, stealthCritVfxTemplate = TalentLooks.CriticalFromHiding, stealth = 12 });
        Add("LastBite", Icons.Skull, 1, new KillByCritStunTalent { killVfxTemplate = TalentLooks.LastBite });
        Add("BadgerPounce", Icons.Lurker, 1, new StunByFirstHitTalent { requiredCompanion = new(Badger) });
        Add("BeaverPatience", Portrait.Of(ForestKinds.Beaver), 1, new HitsForCritTalent { requiredCompanion = new(Beaver) });

        shelf = AddShelf(Quality.Hero, playerLevel: 6, might: 2.5f);
        Add("BadgerRage", Icons.Teeth, 1, new AttackSpeedByHealthTalent { requiredCompanion = new(Badger) });
        Add("BadgerJustice", ForestIcons.Wolf, 2, new InstantKillTalent { requiredCompanion = new(Badger), killVfxTemplate = TalentLooks.LastBite, modifiers = [Talents.Units("instantKillHealthThreshold", 12)] });
        Add("BeaverLodge", ForestIcons.Lodge, 2, new CompanionShieldTalent { requiredCompanion = new(Beaver), modifiers = [Talents.Units("companionArmorByShield", 25)] });
        Add("BeaverCourage", Icons.Heart, 2, new StatsByLowHealthTalent { requiredCompanion = new(Beaver), modifiers = [Talents.Percent("movementConfig/speedMedium", 20)] });
        // Needs the nature spirits themselves at a level above 0; HasMagic would be content with
        // another spell. No wolf and no spirits count as no.
        Add("LeafPrayer", Icons.Leaf, 1, new Talent_Legacy { hasObject = static () => PlayerSpawner_Legacy.Player.OrNull()?.SpellController.NatureSpirits is { CurLevel: > 0 }, modifiers = [Talents.Units("pray", 1), Talents.Units("prayHealthThreshold", 20), Talents.Units("prayExtraRegen", 10)] });
        Add("SecondFriend", Portrait.Of(ForestKinds.Badger), 1, new Talent_Legacy { hasObject = HasFriend, modifiers = [Talents.Units("companionsMaximum", 1)] });
        // What the stag does, whoever has beaten it often enough does, too.
        Add("StagNimbleness", Portrait.Of(ForestKinds.Deer), 5, new CritAfterEscapeTalent());
        Add("StagStamp", Portrait.Of(ForestKinds.Stag), 5, new StunByLandingTalent { vfxTemplate = TalentLooks.Stamp });
        Add("StagCharge", ForestIcons.Antlers, 5, new ChargeTalent { hitVfxTemplate = TalentLooks.Charge });
        // The name is read back from the manager, so it has to be set before this line.
        Add(manager.gameEndTalentName, Icons.Trophy, 1, new Talent_Legacy { modifiers = [Talents.Units("infiniteWings", 1)] });

        (SceneObject Shelf, int PlayerLevel, float Might) AddShelf(Quality quality, int playerLevel, float might) => (manager.SceneObject.AddChild(quality.ToString()), playerLevel, might);

        void Add(string name, Sprite icon, int levels, Talent_Legacy talent)
        {
            (talent.icon, talent.priorityCount, talent.playerMinLevel) = (icon, levels, shelf.PlayerLevel);
            // Whoever has learned great things meets more and stronger enemies.
            talent.mightPerLevel = shelf.Might;
            // The talent joins the scene only after its fields are filled, so whatever runs on
            // being added finds them set.
            shelf.Shelf.AddChild(name).Add(talent);
        }
    }
}
