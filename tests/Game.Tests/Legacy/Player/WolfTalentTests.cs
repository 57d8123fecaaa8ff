/*
 * Plays short fights in a test world and checks what a learned talent changes in damage, health,
 * speed, stuns, coins and spells. Most tests call Start for a world with luck switched off, then
 * Learn, Meet and Join to set the scene, and read the outcome from Bite or straight from the
 * managers. The managers are shared by the whole world, so a world must be started before anything
 * else is touched, and what one step learns or sets still holds in the steps after it. Time moves
 * only when a test runs it, and Bite runs some too, so the order of bites, waits and checks is
 * part of what is tested.
 */
using System.Linq;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using static DamageTaker_Legacy;

namespace Shoalkin.Game.Tests;

/// <summary>What each talent of the forest is worth in a fight.</summary>
public class WolfTalentTests : WorldTest
{
    /// <summary>
    /// Both kinds are null until Start has filled them. A test that calls Clearing.Start directly
    /// must not use them.
    /// </summary>
    private EnemyScheme boar = null!;
    private EnemyScheme bear = null!;

    /// <summary>
    /// Looked up at each use instead of being kept in a field, so no test holds on to an object
    /// from before its world was started. The same goes for the managers below.
    /// </summary>
    private static Player_Legacy Wolf => Clearing.Wolf;

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Required;

    private static TalentManager_Legacy Talents => TalentManager_Legacy.Required;

    private static AllySpawner Allies => AllySpawner.Required;

    /// <summary>
    /// Single throws when no talent, or more than one, bears the name, so a misspelt name fails
    /// here and not in a later check. One call raises the talent by one level.
    /// </summary>
    private static void Learn(string name) => Talents.Talents.Single(talent => talent.Name == name).LevelUp(TalentBase.LevelUpCause.Other);

    [Fact]
    public void Critical_bites_heal_finish_off_the_stunned_and_come_after_every_fifth()
    {
        Start();
        var prey = Meet(boar);
        Learn("RedMoon");
        Learn("LastBite");
        Learn("BeaverPatience");
        Wolf.DamageTaker.SetupCurHealth(40);
        // With the critical chance at 0 this bite stays plain, and a plain bite must not heal:
        // health is still 40.
        Assert.False(Bite(prey).isCritical);
        Assert.Equal(40, Wolf.DamageTaker.CurHealth, 0.01f);

        // Alone it is only luck that makes a bite critical.
        var beaver = Join("Beaver");
        for (int i = 0; i < 5; i++) { Assert.False(Bite(prey).isCritical); }
        Assert.True(Bite(prey).isCritical);
        // Only the one critical bite has healed: 40 + 6 = 46. The five plain ones before it added
        // nothing.
        Assert.Equal(46, Wolf.DamageTaker.CurHealth, 0.01f);
        Assert.False(Bite(prey).isCritical);
        // The next one would be, had its friend stayed.
        for (int i = 0; i < 3; i++) { Assert.False(Bite(prey).isCritical); }
        Part(beaver);
        // The count towards a critical bite is worth nothing once the beaver has left.
        Assert.False(Bite(prey).isCritical);
        Assert.Equal(LifeState.Alive, prey.DamageTaker.CurLifeState);

        Tuning.critChance = new ModChar(100);
        // Both ends of the chance lie above 100, as the critical chance is 100 now, so that the
        // stun alone decides whether the next bites kill.
        Scenes.FindFirst<KillByCritStunTalent>()!.chance = new FloatPBI(101, 101);
        Bite(prey);
        Assert.Equal(LifeState.Alive, prey.DamageTaker.CurLifeState);
        // The stun of 10 must outlast the bite that follows, which may take up to 200 frames of
        // 1/60, about 3.3.
        Wolf.StunController.Stun(prey.DamageTaker, isMiniStun: false, 10);
        Bite(prey);
        Assert.NotEqual(LifeState.Alive, prey.DamageTaker.CurLifeState);
    }

    [Fact]
    public void With_a_badger_the_wolf_pounces_rages_and_ends_it_with_the_weak()
    {
        Start();
        Learn("BadgerPounce");
        Learn("BadgerRage");
        Learn("BadgerJustice");
        var (prey, other, miniboss) = (Meet(boar), Meet(boar), Meet(bear));
        // The same bite and the same low health are tried without a badger first, to show that the
        // talents do nothing for a lone wolf.
        Bite(prey);
        Assert.False(prey.StunController.IsStunned);
        Wolf.DamageTaker.SetupCurHealth(40);
        Wilds.Run(0.05f);
        Assert.Equal(1f, Tuning.attackSpeed.CurValue);

        var badger = Join("Badger");
        Wilds.Run(0.05f);
        // 80 % of the 60 % that are missing.
        Assert.Equal(1.48f, Tuning.attackSpeed, 0.001f);
        Bite(prey);
        Assert.Equal((true, 2f), (prey.StunController.IsStunned, prey.StunController.StunTimer.Interval));
        // Without this the first stun would still be running and the next check could not tell
        // whether the second bite had stunned again. It must not: the pounce does not come twice
        // in a row on the same prey.
        prey.StunController.RemoveStun();
        Bite(prey);
        Assert.False(prey.StunController.IsStunned);

        // All three are brought down to 6 % of their health and bitten once. The miniboss comes
        // through, which also shows that 6 % is more than the bite itself takes from it, while the
        // two common boars fall.
        foreach (var (weak, falls) in new[] { (miniboss, false), (prey, true), (other, true) })
        {
            weak.DamageTaker.SetupCurHealth(weak.DamageTaker.MaxHealth * 0.06f);
            Bite(weak);
            Assert.Equal(falls, !weak.DamageTaker.IsAlive);
        }
        // No time is run between the parting and the check, so the rage has to end with the
        // release itself and not on some later frame. Health is still low here.
        Part(badger);
        Assert.Equal(1f, Tuning.attackSpeed.CurValue);
    }

    [Fact]
    public void With_a_beaver_the_wolf_runs_from_the_worst_and_shields_its_friend()
    {
        Start();
        Learn("BeaverLodge");
        Learn("BeaverCourage");
        var beaver = Join("Beaver");
        // Measured after the beaver has joined, so that only the loss of health can make the
        // difference. At 50 health the speed stays as it was, at 20 it is a fifth higher.
        float speed = Tuning.SpeedMedium;
        Wolf.DamageTaker.SetupCurHealth(50);
        Wilds.Run(0.05f);
        Assert.Equal(speed, Tuning.SpeedMedium);
        Wolf.DamageTaker.SetupCurHealth(20);
        Wilds.Run(0.05f);
        Assert.Equal(speed * 1.2f, Tuning.SpeedMedium, 0.01f);

        // No enemy is near yet, so the whole 30 goes through. With a boar in the fight a quarter
        // is held back and 22.5 is lost.
        Assert.Equal(30, Hurt());
        Meet(boar);
        Wilds.Run(0.2f);
        Assert.Equal(30 * 0.75f, Hurt());
        Assert.Contains(beaver.VfxTarget!.SceneObject.FindAllInChildren<VFXEffect>(), static effect => effect is { IsPlaying: true, Name: "Ice shield_VFX" });

        // Measures what the beaver really lost, not what was dealt. Rounding to two places removes
        // float noise, as the callers compare without a tolerance.
        float Hurt()
        {
            float before = beaver.DamageTaker.CurHealth;
            beaver.DamageTaker.TakeDamage(DamageCause.AttackedByOther, DamageTypes.Physical, 30, null);
            return MathF.Round(before - beaver.DamageTaker.CurHealth, 2);
        }
    }

    [Fact]
    public void Who_has_learned_from_the_stag_leaps_dodges_and_runs_to_bite_harder()
    {
        Start();
        var prey = Meet(boar);
        Assert.False(Bite(prey).isCritical);
        Learn("StagNimbleness");
        Assert.False(Bite(prey).isCritical);
        // Tells of a dodge by hand: the prey is the one who struck, the wolf the one who was
        // missed, with 0 damage. One dodge pays for one critical bite only, as the bite after next
        // shows.
        OlderEvents.Raise<DamageDealer_Legacy>("Missed", null, new DamageDealer_Legacy.HitEventArgs(prey.DamageDealer, Wolf.DamageTaker, 0, false, DamageTypes.Physical, false));
        Assert.True(Bite(prey).isCritical);
        Assert.False(Bite(prey).isCritical);

        Learn("StagStamp");
        Assert.True(Leap());
        // Not again at once.
        prey.StunController.RemoveStun();
        Assert.False(Leap());

        // The yardstick for the charge. Learning alone must not change it; a run of 2 makes the
        // bite 1.8 times as strong, so 10 would become 18, and after standing still for 1 it is
        // back to plain.
        float plain = Bite(prey).damage;
        Learn("StagCharge");
        Assert.Equal(plain, Bite(prey).damage);
        Keys.Press(KeyCode.S);
        Wilds.Run(2);
        Keys.Release(KeyCode.S);
        Assert.Equal(plain * 1.8f, Bite(prey).damage, 0.01f);
        Wilds.Run(1);
        Assert.Equal(plain, Bite(prey).damage);

        bool Leap()
        {
            Tovik.Input.OnJump();
            return Wilds.Until(() => prey.StunController.IsStunned, longest: 2);
        }
    }

    [Fact]
    public void Who_was_helped_in_a_fight_gives_more()
    {
        Start();
        // The beaver is not made a companion through Join, since its squad is asked for its thanks
        // directly.
        var beaver = OlderCreature.AddAlly(AllyManager.Required.IdToScheme["Beaver"], Wolf.Transform.Position + new Vector3(0, 0, -2));
        Assert.Equal(5, Thank());
        Learn("WarmThanks");
        Assert.Equal(13, Thank());

        int Thank()
        {
            var coins = ResourceManager_Legacy.Required._accumulatedResources;
            // The first time there may be no entry for coins yet, which counts as 0. Afterwards
            // the entry must exist, or the lookup throws. Only the difference is returned, so the
            // second call is not swollen by the first 5.
            int before = coins.GetValueOrDefault(ResourceType.Coin);
            beaver.Squad!.TransferGratitude();
            return coins[ResourceType.Coin] - before;
        }
    }

    [Fact]
    public void Lucky_paws_find_more_wherever_they_dig_or_bite()
    {
        Clearing.Start();
        Learn("LuckyPaws");
        // 30 % more, 50 * 1.3 = 65, and the same in both player managers.
        Assert.Equal((65, 65), (Tuning.ApplyLuck(50), PlayerManager.Required.ApplyLuck(50)));
    }

    [Fact]
    public void Whoever_learns_of_spells_gets_more_from_the_first_scroll()
    {
        Start();
        foreach (string heart in (string[])["FireHeart", "StormHeart", "FrostHeart", "LeafHeart", "DawnHeart"]) { Learn(heart); }
        ResourceManager_Legacy.Required.AddResource(ResourceType.Scroll, 5, ResourceOrigin.Chest);
        var spells = Wolf.SpellController;
        Assert.All(spells.Spells, static spell => Assert.Equal(2, spell.CurLevel));
        // Three, one for the second level and one for the talent.
        Assert.Equal(5, spells.Fireball!.FireballData.CurBallsCount);
        Meet(boar);
        Wilds.Run(0.1f);
        Assert.True(Tuning.stunImmunity);

        // The spirits give all they have at the last moment: 150 to 400 % of health in the whole time of a spell.
        Learn("LeafPrayer");
        // The blow would leave 30 - 25 = 5. No time is run before the check, so the healing has to
        // happen within TakeDamage, and the spell is used up by it: its level drops to 0.
        Wolf.DamageTaker.SetupCurHealth(30);
        Wolf.DamageTaker.TakeDamage(DamageCause.AttackedByOther, DamageTypes.Physical, 25, null);
        Assert.InRange(Wolf.DamageTaker.CurHealth, 90, 100);
        Assert.Equal(0, spells.NatureSpirits!.CurLevel);
        // Also after a blow that takes nearly all at once.
        spells.NatureSpirits!.LevelUp(1, ResourceOrigin.Other);
        Wolf.DamageTaker.HealFully();
        Wolf.DamageTaker.TakeDamage(DamageCause.AttackedByOther, DamageTypes.Physical, 200, null);
        Assert.InRange(Wolf.DamageTaker.CurHealth, 90, 100);
    }

    [Fact]
    public void Who_strikes_from_hiding_sees_it_and_learns_to_come_nearer()
    {
        Start();
        Learn("QuietPaws");
        Assert.Equal(88f, Tuning.visibility.CurValue);
        // The prey is left out of combat so that the bite comes from hiding. Meet registers only
        // fighters with the spawner, hence the list entry and the event by hand.
        var prey = Meet(boar, isFighting: false);
        EnemySpawner_Legacy.Required.SpawnedNPCs.Add(prey);
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", prey);
        Bite(prey);
        Assert.Contains(Scenes.FindAll<VFXEffect>(), static effect => effect is { IsPlaying: true, Name: "Bite from hiding" });
    }

    [Theory]
    [InlineData("English")]
    [InlineData("Russian")]
    public void Every_talent_is_felt_and_says_what_it_does(string language)
    {
        Clearing.Start();
        Texts.Language = language;
        var parameters = new SceneObject("Text").Add<TextParameters>();
        // Assert.All passes on an empty list, so this makes sure that there is something to check.
        Assert.True(Talents.Talents.Count > 20);
        Assert.All(Talents.Talents.GroupBy(static talent => talent.icon, static talent => talent.Name), static withOneIcon => Assert.Single(withOneIcon));
        foreach (var talent in Talents.Talents)
        {
            Assert.All(talent.modifiers, static modifier => Assert.Contains(modifier.name, ModChar.NameToModChar));
            // A talent must either change some number or have a class of its own. A plain
            // Talent_Legacy without modifiers would do nothing.
            Assert.True(talent.modifiers.Count > 0 || talent.GetType() != typeof(Talent_Legacy));
            Wording.Of(talent.NameTerm);
            string description = talent.Describe(parameters);
            Assert.NotEqual("", description);
            // A brace left in the text means a placeholder that was not filled in.
            Assert.DoesNotContain('{', description);
        }
        Assert.All(Talents.CompanionTalents, static talent => Assert.NotNull(talent.requiredCompanion.Scheme));
        Assert.All(Talents.SpellTalents, static talent => Assert.NotNull(talent.SpellData));
        Assert.NotNull(Talents.EndGameTalent);
    }

    [Fact]
    public void New_levels_and_chests_teach_talents()
    {
        Clearing.Start();
        Talents.lastTalentChooseLevel = 1;
        // One and a half levels' worth of experience lifts the wolf from level 1 to 2 and no
        // further, and the window must show that 2.
        Tuning.AddExperiencePercent(150, PlayerManager_Legacy.ExperienceOrigin.Other, allowBonusExperience: false);
        Frames(310);
        var window = LevelWindow.Required;
        Assert.Equal((true, "2", "Fleet Paws"), (window.IsOpened, window.LevelText.Text, window.Talent1Panel.TitleText.Text));
        window.GetTalent1();
        Assert.Equal((1, true), (Talents.talentToLevel["FleetPaws"], GameWindow_Legacy.Required.IsOpened));

        Tuning.level = 10;
        foreach (var (quality, type) in new[] { (Quality.Simple, ChestRewardType.TalentSimple), (Quality.Rare, ChestRewardType.TalentRare), (Quality.Hero, ChestRewardType.TalentHero) })
        {
            // The override is filed under the number of the chest about to be opened, so it has to
            // be set before LootChest and with the number read anew each round.
            ChestManager.Required.overrideChests[ChestManager.Required.chestOpenNumber] = (quality, type);
            var reward = ChestManager.Required.LootChest(isRepeatedLoot: false, previousRewardWasRare: false)!;
            Assert.Equal((quality, type, true), (reward.quality, reward.type, reward.talent is { IsAcquired: true }));
        }
    }

    /// <summary>
    /// Builds the world with both kinds of enemy and the two spawners. Attack power is set to 1,
    /// and critical chance, stun chance and regeneration to 0, so that bites can be compared
    /// exactly and health moves only through blows and talents. A test that wants luck sets it
    /// after this call.
    /// </summary>
    private void Start()
    {
        Clearing.Start(fill: () =>
        {
            boar = OlderCreature.AddKind("Boar");
            bear = OlderCreature.AddKind("Bear", EnemyRank.MiniBoss);
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
            new SceneObject("Allies").Add<AllySpawner>();
        });
        EnemyManager_Legacy.Required.ArchetypeExperiences.Add(new(boar.archetypeId, 1));
        // Nothing is left to luck.
        (Tuning.attackPower, Tuning.critChance, Tuning.stunChance, Tuning.healthRegen) = (new ModChar(1), new ModChar(0), new ModChar(0), new ModChar(0));
    }

    /// <summary>Somebody strong before the wolf's nose, in a squad of its own.</summary>
    private static NPC_Legacy Meet(EnemyScheme kind, bool isFighting = true)
    {
        var npc = OlderCreature.Add(kind, Wolf.Transform.Position + new Vector3(0, 0, 1.5f));
        EnemySpawner_Legacy.Required.NPCToGuid[npc] = Guid.NewGuid();
        if (isFighting)
        {
            // Talents that ask for a fight see one only when the squad is in its combat state and
            // known to the spawner.
            npc.Squad!.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
            EnemySpawner_Legacy.Required.SpawnedSquads.Add(npc.Squad);
        }
        return npc;
    }

    /// <summary>
    /// The ally stands behind the wolf, away from the prey in front. Being there is not enough: it
    /// counts as a companion through AddCompanion.
    /// </summary>
    private static NPC_Legacy Join(string kind)
    {
        var ally = OlderCreature.AddAlly(AllyManager.Required.IdToScheme[kind], Wolf.Transform.Position + new Vector3(0, 0, -2));
        Allies.AddCompanion(ally.Squad!);
        return ally;
    }

    private static void Part(NPC_Legacy companion)
    {
        Allies.ReleaseCompanion(companion.Squad!);
        companion.Squad!.ChangeState(new SquadDisappearState(), SquadDisappearState.StateEnterArgs.SoloLeave);
    }

    /// <summary>
    /// Attacks until the first hit is reported and returns that hit. Time passes while it waits, so
    /// timers and cooldowns run on between bites.
    /// </summary>
    private static DamageDealer_Legacy.HitEventArgs Bite(NPC_Legacy prey)
    {
        DamageDealer_Legacy.HitEventArgs? hit = null;
        // Kept in a variable because the very same delegate is needed to unsubscribe below.
        // Otherwise handlers would pile up with every bite.
        EventHandler<DamageDealer_Legacy.HitEventArgs> note = (_, args) => hit = args;
        Wolf.DamageDealer.HitOccured += note;
        for (int i = 0; i < 200 && hit is null; i++)
        {
            if (Wolf.DamageDealer.CanAttack()) { Wolf.DamageDealer.Attack(prey.DamageTaker, DamageTypes.Physical); }
            Wilds.Run(1 / 60f, frame: 1 / 60f);
        }
        Wolf.DamageDealer.HitOccured -= note;
        // If nothing was hit within the 200 frames, Value throws and the test fails here.
        return hit!.Value;
    }
}
