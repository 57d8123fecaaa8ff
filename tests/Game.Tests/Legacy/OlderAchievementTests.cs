/*
 * Raises events of the older generation by hand and checks how far each achievement moves. Every
 * test begins with Start, which switches off the achievements already there, hangs the given ones
 * under the manager and keeps them in one list. AssertProgress reads that list in order, so its
 * numbers follow the order of the arguments to Start. Raise calls the delegate behind an event and
 * throws if nobody listens, so the listeners must be in place before it is called.
 */
using static Shoalkin.Game.Tests.OlderEvents;

namespace Shoalkin.Game.Tests;

public class OlderAchievementTests : WorldTest
{
    private readonly List<Achievement> achievements = [];

    private static AchievementManager Manager => AchievementManager.Required;

    /// <summary>Starts the game with nothing else to achieve.</summary>
    private void Start(params Achievement[] kinds) => Start(static () => { }, kinds);

    private void Start(Action fill, params Achievement[] kinds) => Field.Start(50, () =>
    {
        // The surroundings come first, so that archetypes and enemy schemes are in the scene
        // before an achievement is added.
        fill();
        var manager = Scenes.FindFirst<AchievementManager>()!.SceneObject;
        // Only what hangs there by now is switched off. After the next loop this would hit the new
        // achievements as well.
        foreach (var child in manager.Transform.Children) { child.SceneObject.SetActive(false); }
        // The id is the place in the list, "0", "1" and so on, so no two are alike. It is set
        // before the achievement enters the scene, as is the target. With a target of 5, a single
        // step differs from a jump to the end.
        foreach (var kind in kinds)
        {
            (kind.androidId, kind.targetProgress) = ($"{achievements.Count}", 5);
            achievements.Add(manager.AddChild(kind.GetType().Name).Add(kind));
        }
    });

    [Fact]
    public void Each_kind_counts_its_own_deeds()
    {
        Start(
            new DigHeapAchievement(), new DrinkWaterAchievement(), new EatDrinkAchievement { countDrinking = true }, new OpenChestAchievement(),
            new HelpResidentAchievement(), new GiftAllFoodKindsAchievement(), new GiftResidentAchievement(), new DefendAnimalAchievement());

        // The two digs differ in their flag, and only one of them counts.
        Raise<PlayerDigger>("Dug", new Heap { GraphicGO = new SceneObject("Heap") }, false);
        Raise<PlayerDigger>("Dug", new Heap { GraphicGO = new SceneObject("Heap") }, true);
        Raise<PlayerDrinker>("Quenched");
        Raise<PlayerEater_Legacy>("ateEvent", new Food_Legacy(), 1f, 0f, false);
        // Null is the sender and also the owner that Raise reads the event from, which works only
        // because the event is static. The two lootings together give a progress of 1.
        Raise<PlayerChestController>("ChestLooted", null, new PlayerChestController.ChestLootedEventArgs(1, new(Quality.Simple, ChestRewardType.Gem, 1)));
        Raise<PlayerChestController>("ChestLooted", null, new PlayerChestController.ChestLootedEventArgs(2, new(Quality.Simple, ChestRewardType.Gem, 1)));
        Give(ItemTypeId.Berries);
        Give(ItemTypeId.Berries);
        // The third number is 2 because countDrinking adds the drink to the meal. Berries given
        // twice are one kind of food (1) but two gifts (2).
        AssertProgress(1, 1, 2, 1, 0, 1, 2, 0);
        Give(ItemTypeId.Flower);
        Raise<Squad_Legacy>("SkirmishResolved", null, EventArgs.Empty);
        AssertProgress(1, 1, 2, 1, 1, 2, 3, 1);

        // Each gift has a new receiver and a new item, so two gifts of berries share nothing but
        // the food's id, and the kinds must be told apart by that.
        static void Give(ItemTypeId food) => Raise<PlayerGiftGiver>("GaveGift", null, new PlayerGiftGiver.GiftEventArgs(new NPC_Legacy(), new Item { FoodTemplate = new() { id = food } }));
    }

    [Fact]
    public void Who_killed_whom_decides_what_a_victory_counts_for()
    {
        Start(
            static () =>
            {
                Scenes.FindFirst<NPCManager_Legacy>()!.SceneObject.AddChild("Wolf").Add<FighterArchetype>();
                Scenes.FindFirst<NPCManager_Legacy>()!.SceneObject.AddChild("Bear").Add<FighterArchetype>();
                AddScheme("Grey wolf", "Wolf", EnemyRank.Simple);
                AddScheme("White wolf", "Wolf", EnemyRank.Simple);
                AddScheme("Bear", "Bear", EnemyRank.Boss);
            },
            new DefeatAnyAchievement(),
            new DefeatAllKindsAchievement { archetypes = [new("Wolf")] },
            new KillBossAchievement(),
            new InjureBossAchievement());
        // A scheme is found by the name of the object that AddScheme made for it.
        var (wolf, bear) = (EnemyManager_Legacy.Required.IdToScheme["Grey wolf"], EnemyManager_Legacy.Required.IdToScheme["Bear"]);

        // A kill by another creature counts as a defeat of anyone, but not towards the kinds.
        Kill(new NPCDamageDealer_Legacy(), wolf);
        AssertProgress(1, 0, 0, 0);
        Kill(new PlayerDamageDealer_Legacy(), wolf);
        Kill(new FamilyMemberDamageDealer(), wolf);
        Raise<Squad_Legacy>("BossInjured", null, EventArgs.Empty);
        // Three wolves are dead, whoever killed them. The player and the family member killed the
        // same kind, which counts once.
        AssertProgress(3, 1, 0, 1);
        Kill(new PlayerDamageDealer_Legacy(), bear);
        // The boss's death takes both boss achievements from 0 and 1 straight to the target of 5.
        // The bear is not among the archetypes asked for, so the kinds stay at 1.
        AssertProgress(4, 1, 5, 5);
        SaveManager.Required.SaveToLocal();
        // The wolf is listed once in spite of the repeated kill, and the bear is not listed.
        Assert.Equal([wolf.Id], Manager.defeatedEnemySchemeIds);

        static void AddScheme(string name, string archetypeId, EnemyRank rank) =>
            Scenes.FindFirst<EnemyManager_Legacy>()!.SceneObject.AddChild(name).Add(new EnemyScheme { archetypeId = archetypeId, rank = rank });

        // The killer is the event's owner as well as its first argument. The scheme hangs on the
        // NPC beside the damage taker, so a listener has to reach it from there.
        static void Kill(DamageDealer_Legacy killer, EnemyScheme scheme) => Raise<DamageDealer_Legacy>("Killed", killer, AddCreature(scheme));
    }

    [Fact]
    public void Spells_count_for_what_they_do()
    {
        Start(new FireballSimultaneousHitAchievement(), new MaximizeAnySpellAchievement(), new MaximizeAllSpellsAchievement(), new RunWithWingsAchievement());
        var player = new SceneObject("Player");
        var spells = player.Add<PlayerSpellController>().Spells;
        var fireball = new FireballSpell(new FireballData());
        var wings = new WingsOfLightSpell(new WingsOfLightData());
        spells.AddRange([fireball, wings]);
        player.Add<PlayerStunController_Legacy>();
        player.Add<PlayerWaterFinder>();
        player.Add<VFXTarget>();
        PlayerSpawner_Legacy.Player = player.Add<Player_Legacy>();
        Raise<PlayerSpawner_Legacy>("PlayerSpawned");
        // Wings that come loaded at level 5 count as a maximized spell without any level-up being
        // raised.
        wings.Load(5, timeLeft: 90);
        Frames(2);

        AssertProgress(0, 1, 0, 0);
        fireball.SpellData.levelCurrent = 5;
        // Both events end at level 5, but only one starts below it. Together they add one to the
        // maximized spells, and now that both spells are at 5, the achievement for all of them
        // moves too.
        LevelUp(fireball, from: 5);
        LevelUp(fireball, from: 4);
        AssertProgress(0, 2, 1, 0);
        // Only the way along the ground counts: the step of 3 is the progress, while the 9 upwards
        // would have made it about 9.5.
        player.Transform.Position = new Vector3(3, 9, 0);
        Frames(1);
        AssertProgress(0, 2, 1, 3);

        var (first, second, third) = (AddCreature(), AddCreature(), AddCreature());
        // These are three hits but only two targets. After 24 frames of 0.05 seconds, 1.2 in all,
        // they no longer count together with later ones, or the third creature would complete the
        // set. The last hit on the second creature makes three different targets close together.
        Hit(first, second, second);
        Frames(24, 0.05f);
        Hit(first, third);
        Assert.False(achievements[0].IsMaxProgress);
        Hit(second);
        Assert.True(achievements[0].IsMaxProgress);

        static void LevelUp(Spell spell, int from) => Raise<Spell>("LevelChanged", null, new Spell.LevelChangedArgs(spell, from, spell.CurLevel, ResourceOrigin.Other));

        void Hit(params DamageTaker_Legacy[] targets)
        {
            foreach (var target in targets) { Raise<FireballSpell>("Hit", fireball, new FireballSpell.HitEventArgs(0, target)); }
        }
    }

    private static NPCDamageTaker_Legacy AddCreature(EnemyScheme? scheme = null)
    {
        var creature = new SceneObject("Creature");
        creature.Add(new NPC_Legacy { EnemyScheme = scheme });
        return creature.Add<NPCDamageTaker_Legacy>();
    }

    /// <summary>Nobody raises these events yet. Those of one object have it as their sender.</summary>
    private void AssertProgress(params float[] expected) => Assert.Equal(expected, achievements.ConvertAll(static achievement => achievement.CurProgress));
}
