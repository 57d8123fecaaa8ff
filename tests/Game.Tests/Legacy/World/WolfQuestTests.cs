/*
 * Checks how quests are given, counted, explained, paid and skipped, and where each one leads the
 * wolf. A test builds its world with Clearing.Start, Start, StartAmongNeighbours or MeetEnemy,
 * sets the player's level and takes a quest by name through Find or Begin. It then strikes real
 * blows or raises the game's events by hand, and reads CurProgress, IsInProgress and the events
 * that tell the player why something did not count. Other tests place squads or ponds and compare
 * FindNearest with the expected one. Payment is followed in promised and paid, which
 * StartAmongNeighbours fills and AssertPaid compares.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using static Shoalkin.Game.Tests.OlderEvents;
using static Shoalkin.Game.Tests.Wilds;

namespace Shoalkin.Game.Tests;

/// <summary>What the wolf is asked to do.</summary>
public class WolfQuestTests : WorldTest
{
    /// <summary>
    /// The coins of each completed quest, one entry per quest, so its length is also the number of
    /// quests completed.
    /// </summary>
    private readonly List<int> promised = [];
    /// <summary>
    /// The coins that really came in with quests as their origin.
    /// </summary>
    private int paid;

    private static QuestSpawner Quests => QuestSpawner.Required;

    /// <summary>
    /// First throws if no ally is in the world, so the test must have let one spawn before.
    /// </summary>
    private static NPC_Legacy Ally => Enemies.SpawnedNPCs.First(static npc => npc.IsAlly);

    private static Quest Find(string name) => QuestManager.Required.NameToQuest[name];

    /// <summary>
    /// Starts the named quest and returns it as its own type. It is started, cancelled and started
    /// again, so each test that uses this also shows that a cancelled quest can be taken up anew.
    /// </summary>
    private static T Begin<T>(string name) where T : Quest
    {
        var quest = Assert.IsAssignableFrom<T>(Find(name));
        Assert.True(quest.CanBeStarted);
        // Whoever has skipped it is asked again some day.
        quest.StartQuest();
        quest.CancelQuest();
        Assert.False(quest.IsInProgress);
        quest.StartQuest();
        return quest;
    }

    [Fact]
    public void One_quest_follows_the_other_and_each_can_be_skipped_and_is_paid()
    {
        Clearing.Start(fill: static () => ForestQuests.AddSpawner());
        int coins = 0;
        float experience = 0;
        // Only what comes from quests is added up, so that finds and drops do not blur the sum.
        ResourceManager_Legacy.ResourceAdded += (_, args) => coins += args.origin == ResourceOrigin.Quest ? args.amount : 0;
        PlayerManager_Legacy.GotExperience += (_, args) => experience += args.experience;
        var given = new List<Quest>();
        Quest.Started += given.Add;
        Run(9);
        // The first quest takes its time: there is none after Run(9), but there is one two later.
        Assert.Empty(given);
        Run(2);
        var first = Assert.Single(given);
        Tovik.Input.OnSkipQuestPressed();
        Run(4);
        // Skipping pays nothing and soon brings a second quest, which must not be the same one.
        Assert.Equal((2, 0, 0f), (given.Count, coins, experience));
        Assert.NotEqual(first, Quests.ActiveQuest);

        // The reward is read before completing, since afterwards another quest may be the active
        // one.
        var reward = Quests.ActiveQuest!.Reward;
        Quests.ActiveQuest.CompleteQuest();
        Assert.Equal((reward.Coins, reward.Experience), (coins, experience));
        // The experience goes to the older PlayerManager_Legacy alone. The progress model must not
        // get it a second time.
        Assert.Equal(0, ProjectContext.Container!.Resolve<PlayerProgressModel>().curXp);
        Run(2);
        Assert.True(Quests.IsShowingCompletedQuestInfo);
        Run(5);
        Assert.Equal(3, given.Count);

        // How often each sort has had its turn is remembered, and the quest that goes on has had its own. Without heaps a quest to dig does not.
        while (Quests.ActiveQuest is not { MaxProgress: > 0 })
        {
            // The loop looks for a quest with progress to count. The pattern also fails on null,
            // so it goes on while no quest is active.
            Quests.SkipQuest(restartSkipTimer: false);
            Run(4);
        }
        // The sum is taken before saving, to be compared after the restart.
        int turns = QuestManager.Required.categoryToUseCount.Values.Sum();
        Assert.InRange(turns, 1, 3);
        SaveManager_Legacy.Required.SaveToLocal();
        EndProgram();
        Clearing.Start(fill: static () => ForestQuests.AddSpawner());
        Run(1);
        // The saved quest is there after Run(1), much sooner than a first one would be given. Its
        // category must not be counted again for going on.
        Assert.True(Quests.HasActiveQuest);
        Assert.Equal(turns, QuestManager.Required.categoryToUseCount.Values.Sum());
    }

    [Fact]
    public void Whoever_is_asked_for_what_there_is_not_is_soon_asked_for_something_else()
    {
        Clearing.Start(fill: static () =>
        {
            Clearing.AddPond(new Vector3(0, 0, 40), new Vector3(4));
            ForestQuests.AddSpawner();
        });
        PlayerManager_Legacy.Required.level = 3;
        Run(11);
        Ask("Thirst");
        // There is a pond, so the quest can be done and is left alone however long it takes.
        Run(80);
        Assert.Equal(Find("Thirst"), Quests.ActiveQuest);
        Ask("ForestKey");
        Run(45);
        // Each has its time.
        Ask("ForestKey");
        // Nobody is told to have skipped it.
        bool hasGivenUp = false;
        // The flag is read at the very moment of skipping. Each skip overwrites it, so an ordinary
        // one further down must set it back to false.
        Quest.Skipped += _ => hasGivenUp = ((QuestSpawner_Legacy)Quests).IsGivingUp;
        // By now the wolf has been asked for the key for longer than one quest is allowed, but
        // only 50 of that belong to the second asking. The time must start anew with each quest.
        Run(50);
        Assert.Equal(Find("ForestKey"), Quests.ActiveQuest);
        // That makes 80 for this one quest. There is no key in this land, so it must have been
        // given up by now.
        Run(30);
        Assert.NotEqual(Find("ForestKey"), Quests.ActiveQuest);
        Assert.True(hasGivenUp);
        Quests.SkipQuest(restartSkipTimer: true);
        Assert.False(hasGivenUp);
        // There is nobody to hunt either.
        Assert.False(Find("ForestHunt").CanBeStarted);

        // Whatever is running is skipped first, so that the named quest can take its place.
        static void Ask(string name)
        {
            Quests.SkipQuest(restartSkipTimer: false);
            Quests.StartNewQuest(Find(name));
        }
    }

    [Fact]
    public void Nobody_is_sent_to_a_goal_in_a_land_that_is_still_closed()
    {
        Start([], static (enemies, _) =>
        {
            // The den opens at level 10, so its pond is out of reach until the level is raised
            // below.
            enemies.bossMinUnlockLevel = 10;
            Clearing.AddPond(Den, new Vector3(4));
            Clearing.AddPond(new Vector3(0, 0, 40), new Vector3(4));
        });
        Run(0.1f);
        var beforeDen = Den + new Vector3(0, 0, 30);
        // The ponds are four metres wide, so the shore facing the wolf lies two metres before the
        // middle at 40. The pond in the den is passed over while the den is closed.
        Assert.Equal(38, Find("Thirst").FindNearest(beforeDen)!.Value.Z, 0.01f);
        PlayerManager_Legacy.Required.level = 10;
        // Now the den's pond counts, and its near shore is only 28 m from where the question is
        // asked.
        Assert.Equal(Den.Z + 2, Find("Thirst").FindNearest(beforeDen)!.Value.Z, 0.01f);
    }

    /// <summary>In the middle between two the card sent it to the one and to the other by turns.</summary>
    [Fact]
    public void The_way_leads_to_one_water_until_another_is_much_nearer()
    {
        Start([], static (_, _) =>
        {
            Clearing.AddPond(new Vector3(0, 0, -40), new Vector3(4));
            Clearing.AddPond(new Vector3(0, 0, 40), new Vector3(4));
        });
        Run(0.1f);
        var thirst = Find("Thirst");
        // The quest remembers its last goal, so the order of the places matters. At -3 and -8 the
        // other shore is nearer, 30 m against 46 at the latter, but the goal stays. At -20 it is
        // 18 against 58, and the goal changes. On the way back 8 is not enough either, and 20 is.
        Assert.Equal([38, 38, 38, -38, -38, 38], new float[] { 3, -3, -8, -20, 8, 20 }.Select(z => MathF.Round(thirst.FindNearest(new Vector3(0, 0, z))!.Value.Z)));
    }

    /// <summary>Of the others one can be told that they do not count.</summary>
    /// <param name="other">What lies in a chest, and what neighbours give, goes straight into the purse.</param>
    [Theory]
    [InlineData(ResourceOrigin.KilledEnemy)]
    [InlineData(ResourceOrigin.Chest)]
    [InlineData(ResourceOrigin.Gratitude)]
    public void Only_what_lies_in_the_forest_is_a_find(ResourceOrigin other)
    {
        StartAmongNeighbours();
        PlayerManager_Legacy.Required.level = 3;
        int told = 0;
        LostFind.Picked += () => told++;
        // The same rules are tried on both quests, with the wanted and the unwanted type
        // exchanged.
        foreach (var (name, wanted, unwanted) in new[] { ("ForestGems", ResourceType.Coin, ResourceType.Key), ("ForestKey", ResourceType.Key, ResourceType.Coin) })
        {
            told = 0;
            var quest = Begin<Quest>(name);
            Earn(other, unwanted);
            Earn(ResourceOrigin.Forest, unwanted);
            // The wrong type neither counts nor is explained, wherever it comes from.
            Assert.Equal((0, 0), (quest.CurProgress, told));
            Earn(other, wanted);
            // The right type from the wrong place does not count, but the player is told so once.
            Assert.Equal((0, 1), (quest.CurProgress, told));
            // The quest must still run before each find and end with the last, neither earlier nor
            // later.
            for (int left = (int)quest.MaxProgress; left > 0; left--)
            {
                Assert.True(quest.IsInProgress);
                Earn(ResourceOrigin.Forest, wanted);
            }
            Assert.False(quest.IsInProgress);
        }
        AssertPaid(quests: 2);

        // Puts one piece straight into the purse under the given origin. Nothing has to lie in the
        // world for it.
        static void Earn(ResourceOrigin origin, ResourceType type) => ResourceManager_Legacy.Required.AddResource(type, 1, origin);
    }

    [Fact]
    public void Thirst_is_over_when_it_is_quenched_and_a_heap_when_something_comes_up()
    {
        StartAmongNeighbours();
        var thirst = Begin<DrinkQuest_Legacy>("Thirst");
        // Nothing is drunk here. The state is set and the event raised by hand, and the state
        // stays set for the check of CanBeStarted below.
        Wolf.Drinker.IsSaturated = true;
        Raise<PlayerDrinker>("SaturatedStateChanged", Wolf.Drinker, EventArgs.Empty);
        Assert.False(thirst.IsInProgress);
        // Nobody is sent to the water who may not drink yet.
        Assert.False(thirst.CanBeStarted);

        var earthworks = Begin<UnearthQuest_Legacy>("Earthworks");
        // The last argument tells whether something came up. Digging in vain must leave the quest
        // open.
        Raise<PlayerDigger>("Dug", null, false);
        Assert.True(earthworks.IsInProgress);
        Raise<PlayerDigger>("Dug", null, true);
        Assert.False(earthworks.IsInProgress);
        AssertPaid(quests: 2);
    }

    [Fact]
    public void A_hunt_ends_with_its_prey()
    {
        StartAmongNeighbours();
        var hunt = (DefeatQuest_Legacy)Find("ForestHunt");
        Assert.True(Until(static () => Enemies.SpawnedNPCs.Any(static npc => npc is { IsEnemy: true, Rank: EnemyRank.Simple })));
        var prey = Enemies.SpawnedNPCs.First(static npc => npc is { IsEnemy: true, Rank: EnemyRank.Simple });
        // The quest is set to the kind that happens to be there, before it begins, so that this
        // prey is the one asked for.
        hunt.archetypes = [new(prey.Archetype.Name)];
        Begin<DefeatQuest_Legacy>("ForestHunt");
        // A gift to an ally is no victory and must not end the hunt.
        GiveTo(Ally);
        Assert.True(hunt.IsInProgress);
        Hit(prey, 1000);
        Assert.False(hunt.IsInProgress);
        AssertPaid(quests: 1);
    }

    /// <summary>Nobody is sent to a bear, but whoever beats one has beaten its prey.</summary>
    [Fact]
    public void Where_any_prey_counts_a_champion_does_too()
    {
        Start([new Vector3(0, 0, 30), new Vector3(0, 0, 60)], static (_, _) => { });
        var kinds = EnemyManager_Legacy.Required.IdToScheme;
        // The index in the list of names also picks the habitat: the bear lives at 30 m, the boar
        // at 60.
        var squads = new[] { "Bear", "Boar" }.Select((kind, home) => Enemies.SpawnSquad([(kinds[kind], 0)], HabitatArea_Legacy.Instances[home], forSkirmish: false)).ToArray();
        Run(1);
        var hunt = Begin<DefeatQuest_Legacy>("ForestHunt");
        // The way leads to the boar, although the bear is only half as far away.
        Assert.Equal(squads[1].GetWorldPosition(), hunt.FindNearest(default));
        // The blow falls on the bear and not on the boar, and the hunt must end all the same.
        Hit(Enemies.SpawnedNPCs.Single(npc => npc.EnemyScheme == kinds["Bear"]), 10000);
        Assert.False(hunt.IsInProgress);
    }

    [Fact]
    public void Skill_counts_with_those_who_are_wanted_and_outlasts_a_defeat()
    {
        var boar = MeetEnemy(level: 8);
        var aside = Begin<SkillQuest_Legacy>("Aside");
        Miss(boar, Wolf.DamageTaker);
        // Who strikes at others, and whom others miss.
        Miss(boar, Ally.DamageTaker);
        Miss(Ally, Wolf.DamageTaker);
        // Three misses were raised, and only that of the boar at the wolf counts.
        Assert.Equal((1, true), (aside.CurProgress, aside.IsInProgress));
        Wolf.DamageTaker.Die(withAnimation: false);
        // The death and the return must neither end the quest nor take its progress away.
        PlayerSpawner_Legacy.Required.Respawn();
        Assert.Equal((1, true), (aside.CurProgress, aside.IsInProgress));
    }

    /// <summary>Nobody is sent to it, and friends do not wait, but it runs at the wolf with its tusks out.</summary>
    [Fact]
    public void Where_boars_are_to_miss_an_old_tusker_counts_too()
    {
        Start([new Vector3(0, 0, 30), new Vector3(0, 0, 60), new Vector3(0, 0, 40)], static (_, _) => { });
        PlayerManager_Legacy.Required.level = 8;
        var kinds = EnemyManager_Legacy.Required.IdToScheme;
        // The tusker lives at 30 m, the boar at 60 and the lynx at 40, so the boar is the farthest
        // of the three.
        var squads = new[] { "Tusker", "Boar", "Lynx" }.Select((kind, home) => Enemies.SpawnSquad([(kinds[kind], 0)], HabitatArea_Legacy.Instances[home], forSkirmish: false)).ToArray();
        Run(1);
        var aside = Begin<SkillQuest_Legacy>("Aside");
        int told = 0;
        UncountedMiss.Happened += () => told++;
        // The quest leads past both nearer ones to the boar, the only one of them it sends the
        // wolf to.
        Assert.Equal(squads[1].GetWorldPosition(), aside.FindNearest(default));
        Miss(squads[0].spawnedObject!.AliveMembers[0], Wolf.DamageTaker);
        // The tusker's miss counts, so there is nothing to explain.
        Assert.Equal((1, 0), (aside.CurProgress, told));
        // Of others it is said that they are not meant.
        Miss(squads[2].spawnedObject!.AliveMembers[0], Wolf.DamageTaker);
        Assert.Equal((1, 1), (aside.CurProgress, told));
    }

    /// <summary>The bite of which it dies counts like any other.</summary>
    [Fact]
    public void A_bite_counts_that_meets_whoever_reels_by_a_miss_or_by_lightning()
    {
        var boar = MeetEnemy(level: 8);
        var stumble = Begin<SkillQuest_Legacy>("Stumble");
        int explanations = 0;
        SkillQuest_Legacy.BittenTooLate += () => explanations++;
        // Two metres in front of the boar the wolf can reach it.
        Go(boar.Position + (boar.Forward * 2));
        Bite();
        // Nothing came before this bite that could have made the boar reel, so it neither counts
        // nor needs an explanation.
        Assert.Equal((0, 0), (stumble.CurProgress, explanations));
        // The great stag does not reel when it has struck in vain.
        Miss(boar, Wolf.DamageTaker);
        Bite();
        // The boar has missed but does not reel, so the bite is explained instead of counted.
        Assert.Equal((0, 1), (stumble.CurProgress, explanations));
        // The time lets that miss be forgotten, so that the next explanation can only come from
        // the brief stun.
        Run(4);
        Wolf.StunController.Stun(boar.DamageTaker, isMiniStun: true, 0.1f);
        // The stun lasted a tenth of a second and is long over when the wolf bites.
        Run(1);
        Bite();
        Assert.Equal((0, 2), (stumble.CurProgress, explanations));
        // Now the boar reels while it is bitten, first by a brief stun and then by a full one.
        // Both must count.
        foreach (bool isBrief in new[] { true, false })
        {
            // What is left of the stun before is taken away, so that each kind is tried by itself.
            boar.StunController.RemoveStun();
            Wolf.StunController.Stun(boar.DamageTaker, isBrief, 5);
            // With one point of health left the second bite kills, and it must count nevertheless.
            if (!isBrief) { boar.DamageTaker.CurHealth = 1; }
            Bite();
        }
        Assert.Equal((2, false), (stumble.CurProgress, boar.DamageTaker.IsAlive));

        // Attacks until the boar has really lost health, since an attack need not land at once.
        // The boar's own pending hit is cancelled each time, so that it cannot add a hit or a miss
        // that the test did not ask for.
        void Bite()
        {
            float health = boar.DamageTaker.CurHealth;
            Assert.True(Until(() =>
            {
                boar.DamageDealer.CancelDelayedHit();
                Wolf.DamageDealer.Attack(boar.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
                return boar.DamageTaker.CurHealth < health;
            }));
        }
    }

    /// <summary>The great stag was bitten for the stars over a deer behind it, and nothing told why that did not count.</summary>
    [Fact]
    public void Whoever_bites_the_one_beside_somebody_that_reels_is_told_so()
    {
        StartAmongNeighbours();
        PlayerManager_Legacy.Required.level = 8;
        var boars = EnemyManager_Legacy.Required.IdToScheme["Boar"];
        // Both boars belong to one squad, so they stand close together.
        var squad = Enemies.SpawnSquad([(boars, 0), (boars, 0)], HabitatArea_Legacy.Instances[0], forSkirmish: false);
        Run(1);
        var stumble = Begin<SkillQuest_Legacy>("Stumble");
        int explanations = 0;
        SkillQuest_Legacy.BittenTooLate += () => explanations++;
        var (bitten, reeling) = (squad.spawnedObject!.AliveMembers[0], squad.spawnedObject.AliveMembers[1]);
        Go(bitten.Position + (bitten.Forward * 2));
        // The neighbour is stunned for long enough that it still reels when the other one is
        // bitten.
        Wolf.StunController.Stun(reeling.DamageTaker, isMiniStun: false, 5);
        float health = bitten.DamageTaker.CurHealth;
        Assert.True(Until(() =>
        {
            Wolf.DamageDealer.Attack(bitten.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
            return bitten.DamageTaker.CurHealth < health;
        }));
        // The bite met the one that did not reel, so it brings an explanation and no progress.
        Assert.Equal((0, 1), (stumble.CurProgress, explanations));
    }

    /// <summary>Whoever was hurt is told why it does not count.</summary>
    [Theory]
    [InlineData(PlayerDamageDealer_Legacy.ChangeCombatStateCause.WonFight, false, 1, 0)]
    [InlineData(PlayerDamageDealer_Legacy.ChangeCombatStateCause.WonFight, true, 0, 1)]
    // Another squad was there and ran away.
    [InlineData(PlayerDamageDealer_Legacy.ChangeCombatStateCause.EscapedFight, false, 1, 0)]
    // It has beaten one, and fled from the next.
    [InlineData(PlayerDamageDealer_Legacy.ChangeCombatStateCause.EscapedFight, true, 0, 1)]
    [InlineData(PlayerDamageDealer_Legacy.ChangeCombatStateCause.Died, false, 0, 0)]
    public void To_win_unhurt_counts_however_the_fight_ends_for_others(PlayerDamageDealer_Legacy.ChangeCombatStateCause end, bool isHurt, float expected, int explanations)
    {
        var boar = MeetEnemy(level: 12);
        int told = 0;
        // One for an explanation to somebody hurt and ten to somebody unhurt, so that a single
        // number tells how many there were and of which sort.
        UnhurtVictory.Missed += isHurt => told += isHurt ? 1 : 10;
        var unhurt = Begin<SkillQuest_Legacy>("Fur");
        // That begins the fight.
        Hit(boar, 1);
        // The blow comes from the boar and within the fight, so it counts as being hurt by an
        // enemy.
        if (isHurt) { Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 1, boar.DamageDealer); }
        Hit(boar, 10_000);
        // The end of the fight is raised by hand, so that each cause can be tried after the same
        // blows. After a death there is neither progress nor explanation.
        Raise<PlayerDamageDealer_Legacy>("InCombatStateChanged", Wolf.DamageDealer, new PlayerDamageDealer_Legacy.InCombatStateChangedArgs(end));
        Assert.Equal((expected, explanations), (unhurt.CurProgress, told));
    }

    /// <summary>There was no fight whose end could have told it.</summary>
    [Fact]
    public void Whoever_is_to_win_unhurt_is_told_that_one_that_fell_at_the_first_bite_does_not_count()
    {
        EnemyScheme hare = null!;
        Start([new Vector3(30, 0, 0), new Vector3(-60, 0, 0)], (_, _) =>
        {
            // With a fifth of the health a single bite is enough to kill it.
            hare = OlderCreature.AddKind("Hare", EnemyRank.Simple);
            (hare.healthMaxMult, hare.attackPowerMult) = (0.2f, 0.1f);
            EnemyManager_Legacy.Required.ArchetypeExperiences.Add(new(hare.archetypeId, 1));
        });
        PlayerManager_Legacy.Required.level = 12;
        var squad = Enemies.SpawnSquad([(hare, 0)], HabitatArea_Legacy.Instances[0], forSkirmish: false);
        // Else there would be no such quest.
        Enemies.SpawnSquad([(EnemyManager_Legacy.Required.IdToScheme["Boar"], 0)], HabitatArea_Legacy.Instances[1], forSkirmish: false);
        Run(1);
        int told = 0;
        UnhurtVictory.Missed += isHurt => told += isHurt ? 1 : 10;
        var unhurt = Begin<SkillQuest_Legacy>("Fur");
        var prey = squad.spawnedObject!.AliveMembers[0];
        // The wolf comes from behind, so that the hare does not begin a fight itself.
        Go(prey.Position - (prey.Forward * 2));
        Hit(prey, 10_000);
        Run(1);
        // Ten stands for one explanation to somebody unhurt, as counted above.
        Assert.Equal((0, 10), (unhurt.CurProgress, told));
    }

    /// <summary>The bite that ends a fight does not begin the next one.</summary>
    /// <param name="angle">From where the wolf comes, degrees from where the boar looks.</param>
    /// <param name="expected">Bites that count.</param>
    /// <param name="explanations">Why the first one did not.</param>
    [Theory]
    [InlineData(180, 1, 0)]
    [InlineData(0, 0, 1)]
    public void Only_of_the_first_bite_of_a_fight_it_is_said_that_it_was_noticed(float angle, float expected, int explanations)
    {
        Start([new Vector3(30, 0, 0)], static (_, _) => { });
        PlayerManager_Legacy.Required.level = 12;
        var squad = Enemies.SpawnSquad([(EnemyManager_Legacy.Required.IdToScheme["Boar"], 0)], HabitatArea_Legacy.Instances[0], forSkirmish: false);
        Run(1);
        int told = 0;
        FailedAmbush.Happened += () => told++;
        var paws = Begin<SkillQuest_Legacy>("Paws");
        var boar = squad.spawnedObject!.AliveMembers[0];
        // The hunter stands two metres from the boar: at 180 degrees behind its back, where the
        // first bite counts, and at 0 before its eyes, where it is explained.
        Go(boar.Position + (boar.Forward.Rotate(angle, Vector3.UnitY) * 2));
        Run(0.1f);
        for (int bites = 0; boar.DamageTaker.IsAlive; bites++)
        {
            // Before the first bite there is nothing. After it the numbers must stay as they are,
            // however many more bites the boar takes.
            Assert.Equal(bites > 0 ? (expected, explanations) : (0, 0), (paws.CurProgress, told));
            float health = boar.DamageTaker.CurHealth;
            Assert.True(Until(() =>
            {
                boar.DamageDealer.CancelDelayedHit();
                Wolf.DamageDealer.Attack(boar.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
                return boar.DamageTaker.CurHealth < health;
            }));
        }
        // The fight ends in this time, and its end must not change the numbers either.
        Run(3);
        Assert.Equal((expected, explanations), (paws.CurProgress, told));
    }

    /// <summary>It comes unannounced, and is hardly felt.</summary>
    [Fact]
    public void A_hare_that_nips_spoils_no_victory_over_the_boar_beside()
    {
        EnemyScheme hare = null!;
        Start([new Vector3(30, 0, 0)], (_, _) =>
        {
            // The weak attack matters here: what it does to the wolf is too little to spoil the
            // victory.
            hare = OlderCreature.AddKind("Hare", EnemyRank.Simple);
            (hare.healthMaxMult, hare.attackPowerMult) = (0.2f, 0.1f);
            EnemyManager_Legacy.Required.ArchetypeExperiences.Add(new(hare.archetypeId, 1));
        });
        PlayerManager_Legacy.Required.level = 12;
        var squad = Enemies.SpawnSquad([(hare, 0), (EnemyManager_Legacy.Required.IdToScheme["Boar"], 0)], HabitatArea_Legacy.Instances[0], forSkirmish: false);
        Run(1);
        var unhurt = Begin<SkillQuest_Legacy>("Fur");
        // A copy, since members leave the squad's list when they die. The hare was named first and
        // is taken as the first.
        var enemies = squad.spawnedObject!.AliveMembers.ToArray();
        Hit(enemies[0], 1);
        // The hare bites with its real strength, since it is the smallness of the wound that is
        // tested.
        enemies[0].DamageDealer.DealDamage(Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical, enemies[0].AttackPower, DamageTaker_Legacy.DamageCause.AttackedByOther);
        // The wolf must really have been wounded, or the result below would say nothing.
        Assert.True(Wolf.DamageTaker.CurHealthPart < 1);
        Array.ForEach(enemies, static enemy => Hit(enemy, 10_000));
        Run(0.1f);
        // Both have fallen, the fight is over by itself, and the victory counts in spite of the
        // nip.
        Assert.Equal((1f, false), (unhurt.CurProgress, Wolf.DamageDealer.IsInCombat));
    }

    [Fact]
    public void To_win_unhurt_counts_when_the_players_own_bite_ends_the_fight()
    {
        Start([new Vector3(30, 0, 0)], static (_, _) => { });
        PlayerManager_Legacy.Required.level = 12;
        var squad = Enemies.SpawnSquad([(EnemyManager_Legacy.Required.IdToScheme["Boar"], 0)], HabitatArea_Legacy.Instances[0], forSkirmish: false);
        Run(1);
        var unhurt = Begin<SkillQuest_Legacy>("Fur");
        var boar = squad.spawnedObject!.AliveMembers[0];
        Go(boar.Position + (boar.Forward * 2));
        // The boar sees the wolf before it and begins the fight, so no bite is needed for that.
        Assert.True(Until(static () => Wolf.DamageDealer.IsInCombat, longest: 5));
        // Here no event is raised by hand: the wolf's own attacks go on until the boar is dead.
        // Its pending hits are cancelled, so that the wolf stays unhurt.
        Assert.True(Until(() =>
        {
            boar.DamageDealer.CancelDelayedHit();
            Wolf.DamageDealer.Attack(boar.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
            return !boar.DamageTaker.IsAlive;
        }, longest: 60));
        Run(5);
        Assert.Equal((1f, false), (unhurt.CurProgress, Wolf.DamageDealer.IsInCombat));
    }

    [Fact]
    public void The_way_leads_to_the_same_prey_until_another_is_much_nearer()
    {
        // Least and most are both two, so that each habitat gets its squad.
        Start([new Vector3(30, 0, 0), new Vector3(-40, 0, 0)], static (enemies, _) => enemies.squadCountMin = enemies.squadCountMax = new(2, 2));
        Run(1);
        var hunt = (DefeatQuest_Legacy)Find("ForestHunt");
        hunt.archetypes = [new("Boar archetype")];
        var squads = Enemies.SpawnDatas.Where(static squad => squad.IsSimple).ToArray();
        Assert.Equal(2, squads.Length);
        // Each pair is a share of the way from the first squad to the second, and the squad
        // expected there. At 0.6 the second is nearer but the goal stays, and at 0.9 it changes.
        // Back at 0.4 the second is kept, and 0.1 returns to the first. The order matters, since
        // the quest remembers its goal.
        foreach (var (way, goal) in new[] { (0, 0), (0.3f, 0), (0.6f, 0), (0.9f, 1), (0.4f, 1), (0.1f, 0) })
        {
            Run(4);
            // The places are read anew in each round, because squads may have moved in the
            // meantime.
            var places = squads.Select(static squad => squad.GetWorldPosition()).ToArray();
            Assert.Equal(places[goal], hunt.FindNearest(Vector3.Lerp(places[0], places[1], way)));
        }
    }

    /// <summary>The card sent it to a bear.</summary>
    [Fact]
    public void Whoever_is_to_bite_unnoticed_is_led_past_champions_and_whoever_is_stronger()
    {
        Start([new Vector3(0, 0, 30), new Vector3(0, 0, 60), new Vector3(0, 0, 140)], static (_, _) => { });
        var kinds = EnemyManager_Legacy.Required.IdToScheme;
        var squads = new[] { (kinds["Bear"], 0), (kinds["Boar"], 40), (kinds["Boar"], 0) }
            .Select(static (enemy, home) => Enemies.SpawnSquad([enemy], HabitatArea_Legacy.Instances[home], forSkirmish: false)).ToArray();
        // The bear at 30 m and the boar given 40 at 60 m are both passed over for the ordinary
        // boar at 140 m.
        Assert.Equal(squads[2].GetWorldPosition(), Find("Paws").FindNearest(default));
        // For this quest the bear will do as well, so it is simply the nearest.
        Assert.Equal(squads[0].GetWorldPosition(), Find("Stumble").FindNearest(default));
    }

    /// <summary>Each has eyes.</summary>
    [Theory]
    [InlineData(60, 1)]
    [InlineData(110, 0)]
    public void Whoever_is_to_bite_unnoticed_is_led_past_two_to_one_who_is_alone_and_not_much_farther_away(float distance, int goal)
    {
        // Two boars live at 40 m and a single one at the given distance. Twenty metres more are
        // worth the way to the single one, but seventy are not.
        Start([new Vector3(0, 0, 40), new Vector3(0, 0, distance)], static (_, _) => { });
        var boar = (EnemyManager_Legacy.Required.IdToScheme["Boar"], 0);
        SquadSpawnData[] squads =
        [
            Enemies.SpawnSquad([boar, boar], HabitatArea_Legacy.Instances[0], forSkirmish: false),
            Enemies.SpawnSquad([boar], HabitatArea_Legacy.Instances[1], forSkirmish: false),
        ];
        Assert.Equal(squads[goal].GetWorldPosition(), Find("Paws").FindNearest(default));
        // For others there is no reason to go farther.
        Assert.Equal(squads[0].GetWorldPosition(), Find("Stumble").FindNearest(default));
    }

    /// <summary>The card led round and round a boar that looked at the wolf all the time. It is not to jump at each glance either: "go away and come again".</summary>
    [Fact]
    public void Whoever_is_to_bite_unnoticed_is_led_away_from_whoever_keeps_an_eye_on_it()
    {
        Start([new Vector3(0, 0, 40), new Vector3(0, 0, 160)], static (_, _) => { });
        var boar = (EnemyManager_Legacy.Required.IdToScheme["Boar"], 0);
        var near = Enemies.SpawnSquad([boar], HabitatArea_Legacy.Instances[0], forSkirmish: false);
        var far = Enemies.SpawnSquad([boar], HabitatArea_Legacy.Instances[1], forSkirmish: false);
        Run(1);
        var paws = Find("Paws");
        // The nearer one is the goal as long as nobody has been noticed. This is the state that
        // the rest is compared with.
        Assert.Equal(near.GetWorldPosition(), paws.FindNearest(Wolf.Transform.Position));
        var body = near.spawnedObject!.AliveMembers[0];
        PlayerManager_Legacy.Required.deadpool = true;
        // Five metres in front of the boar the wolf cannot be overlooked.
        Go(body.Position + (body.Forward * 5));
        Run(3);
        // Being seen for a short while must not change the goal, or the card would jump at each
        // glance.
        Assert.Equal(near.GetWorldPosition(), paws.FindNearest(Wolf.Transform.Position));
        Run(8);
        // After 11 in all the boar has kept its eye on the wolf for too long, and the quest leads
        // to the other one.
        Assert.Equal(far.GetWorldPosition(), paws.FindNearest(Wolf.Transform.Position));
    }

    /// <summary>The card called the wolf back to another, 90 m behind it, and the bite would have counted.</summary>
    [Fact]
    public void Prey_that_only_sees_the_wolf_from_afar_can_still_be_bitten_unnoticed()
    {
        EnemyScheme hare = null!;
        Start([new Vector3(0, 0, 40), new Vector3(0, 0, 160)], (_, _) =>
        {
            hare = OlderCreature.AddKind("Hare", EnemyRank.Simple);
            hare.healthMaxMult = 0.01f;
        });
        var near = Enemies.SpawnSquad([(hare, 0)], HabitatArea_Legacy.Instances[0], forSkirmish: false);
        Enemies.SpawnSquad([(hare, 0)], HabitatArea_Legacy.Instances[1], forSkirmish: false);
        Run(1);
        var paws = Find("Paws");
        var body = near.spawnedObject!.AliveMembers[0];
        // From 14 m the hare can see the wolf but does not hear it.
        Go(body.Position + (body.Forward * 14));
        Run(0.1f);
        // This secures what the test is about. If the hare heard the wolf too, it would be another
        // case.
        Assert.Equal((true, false), (near.spawnedObject.NoticesPlayer, near.spawnedObject.HearsPlayer));
        Assert.Equal(near.GetWorldPosition(), paws.FindNearest(Wolf.Transform.Position));
    }

    [Fact]
    public void A_lesson_shows_whom_it_can_be_done_with_and_not_the_hare_beside()
    {
        EnemyScheme hare = null!;
        Start([new Vector3(30, 0, 0)], (_, _) =>
        {
            // So frail a hare falls at the first bite, and nothing can be learned from it.
            hare = OlderCreature.AddKind("Hare", EnemyRank.Simple);
            hare.healthMaxMult = 0.01f;
        });
        var boar = EnemyManager_Legacy.Required.IdToScheme["Boar"];
        var squad = Enemies.SpawnSquad([(hare, 0), (boar, 0)], HabitatArea_Legacy.Instances[0], forSkirmish: false);
        Run(1);
        var lesson = Find("Fur");
        Assert.Equal(squad.GetWorldPosition(), lesson.FindNearest(default));
        // Without this the next comparison would also hold if both pictures were missing.
        Assert.NotNull(lesson.NearestSprite);
        Assert.Equal(UIManager_Legacy.Required.GetEnemySprite("Boar"), lesson.NearestSprite);
        // Nor does the way lead to the hare when the boar has fallen.
        Hit(squad.spawnedObject!.AliveMembers.Find(npc => npc.EnemyScheme == boar)!, 1000);
        // The question is asked from the squad's own place, where the hare would be nearest if it
        // counted.
        Assert.NotEqual(squad.GetWorldPosition(), lesson.FindNearest(squad.GetWorldPosition()));
    }

    [Fact]
    public void Neighbours_want_gifts_and_help()
    {
        StartAmongNeighbours();
        PlayerManager_Legacy.Required.level = 2;
        var present = Begin<GiftQuest_Legacy>("Present");
        // The gift is an event raised by hand, and one to any ally is enough for this quest.
        GiveTo(Ally);
        Assert.False(present.IsInProgress);

        // Only those who have given much are asked for something special.
        Assert.False(Find("FavouriteGuest").CanBeStarted);
        AllyManager.Required.playerGiftsCount = 10;
        // Whoever lives only here has no picture of its own.
        UIManager_Legacy.Required.allySprites.Add(UIManager_Legacy.Required.allySprites[0] with { schemeId = "Deer" });
        // The card is set up before the quest begins, so it must take up the ally that is chosen
        // only afterwards.
        var sign = ShowGoal("FavouriteGuest");
        var favourite = Begin<GiftSpecificQuest_Legacy>("FavouriteGuest");
        Assert.Equal(Ally.AllyScheme, favourite.ChosenAllyScheme);
        Assert.Equal(UIManager_Legacy.Required.GetAllySprite(Ally.AllyScheme!), sign.Sprite);
        // Two missing pictures would be equal as well, so this is asked separately.
        Assert.NotNull(sign.Sprite);
        var explained = new List<Quest>();
        GivingQuest_Legacy.GaveToOther += explained.Add;
        GiveTo(Enemies.SpawnedNPCs.First(static npc => !npc.IsAlly));
        // A gift to somebody who is no ally leaves the quest open, and the player is told once,
        // with this quest named.
        Assert.Equal([favourite], explained);
        GiveTo(Ally);
        Assert.False(favourite.IsInProgress);

        AssertPaid(quests: 2);
    }

    /// <summary>The card said for a minute that there was nobody to help, after a restart and from the first moment on.</summary>
    [Fact]
    public void Help_is_asked_for_only_while_somebody_needs_it()
    {
        StartAmongNeighbours();
        PlayerManager_Legacy.Required.level = 2;
        // The quest may be neither started nor taken up after a restart. Both must be false for
        // the assert to hold.
        Assert.False(Find("Rescue").CanBeStarted || Find("Rescue").ResumeQuest("", 1, 0));
        var inNeed = AllySpawner.Required.HungryAllySpawnDatas.First();
        // The hungry ally is entered among those in a skirmish too, which is enough for somebody
        // to be in need.
        AllySpawner.Required.SkirmishAllySpawnDatas.Add(inNeed);
        var rescue = Begin<DefendQuest_Legacy>("Rescue");
        // The skirmish is not fought out. The event alone tells the quest that help has come.
        Raise<Squad_Legacy>("SkirmishResolved", null, EventArgs.Empty);
        Assert.False(rescue.IsInProgress);
        AssertPaid(quests: 1);
        // Left without the wolf, it has fled.
        inNeed.needDestroy = true;
        // The ally is still listed, but is about to be removed and must not count any more.
        Assert.False(rescue.CanBeStarted || rescue.ResumeQuest("", 1, 0));
    }

    /// <summary>The card said for a minute that there was nobody, after a restart and from the first moment on.</summary>
    [Fact]
    public void A_present_is_asked_for_only_if_somebody_wants_one()
    {
        StartAmongNeighbours();
        PlayerManager_Legacy.Required.level = 2;
        var present = Find("Present");
        var hungry = AllySpawner.Required.HungryAllySpawnDatas;
        var host = hungry.First();
        Assert.True(present.CanBeStarted);
        // On its way out of the forest.
        host.needDestroy = true;
        // The only host is still in the list, so the quest has to look at its mark and not just at
        // the number of hosts.
        Assert.False(present.CanBeStarted || present.ResumeQuest("", 1, 0));
        hungry.Clear();
        Assert.False(present.CanBeStarted || present.ResumeQuest("", 1, 0));
        host.needDestroy = false;
        hungry.Add(host);
        // With the host back and staying, the quest can be taken up again. The refusals before
        // must have left nothing behind.
        Assert.True(present.ResumeQuest("", 1, 0));
    }

    [Fact]
    public void Lessons_need_a_cub_and_end_when_it_has_grown_up()
    {
        StartAmongNeighbours();
        // The family has no cub yet, and without one there is nobody to teach.
        Assert.False(Find("Lessons").CanBeStarted);
        var child = new FamilyManager_Legacy.FamilyMemberData { schemeId = FamilyMemberScheme_Legacy.Id.ChildStartStage };
        FamilyManager_Legacy.Required.familySaveData.Add(child);
        var lessons = Begin<TeachQuest_Legacy>("Lessons");
        // There is no meat before somebody has hunted.
        child.CurDemand = nameof(ItemTypeId.Meat);
        // For meat the way leads to a squad of simple prey instead of to food on the ground.
        Assert.Contains(Enemies.SpawnDatas, squad => squad.IsSimple && squad.GetWorldPosition() == lessons.FindNearest(Wolf.Transform.Position));
        while (lessons.IsInProgress)
        {
            float before = lessons.CurProgress;
            Raise<FamilyMemberDemandsController>("DemandSatisfied", null, EventArgs.Empty);
            // Each satisfied demand counts for one. With the last the quest ends, and its progress
            // is not looked at then.
            Assert.True(lessons.CurProgress == before + 1 || !lessons.IsInProgress);
        }
        Begin<TeachQuest_Legacy>("Lessons");
        // The cub has reached its last stage. That ends the quest without a single demand, and it
        // is paid like the first one, as the count of two below shows.
        child.schemeId = FamilyMemberScheme_Legacy.Id.ChildEndStage;
        Raise<FamilyManager_Legacy>("StageChanged", child);
        Assert.False(lessons.IsInProgress);
        AssertPaid(quests: 2);
    }

    /// <summary>The card told of a flower behind the wolf, which had another before its eyes.</summary>
    [Theory]
    [InlineData(-9, 13, 13)]
    [InlineData(-4, 13, -4)]
    public void What_a_cub_wants_is_rather_fetched_ahead_than_behind(float behind, float ahead, float expected)
    {
        Clearing.Start(fill: () => Larder.Add([new Vector3(0, 0, behind), new Vector3(0, 0, ahead)], ItemTypeId.Mushroom, width: 1));
        Run(0.5f);
        FamilyManager_Legacy.Required.familySaveData.Add(new() { schemeId = FamilyMemberScheme_Legacy.Id.ChildStartStage, CurDemand = nameof(ItemTypeId.Mushroom) });
        // The mushroom 9 m behind loses to the one 13 m ahead, but one only 4 m behind is so much
        // nearer that it wins.
        Assert.Equal(expected, Find("Lessons").FindNearest(Wolf.Transform.Position)!.Value.Z, 0.5f);
    }

    /// <summary>With enemies and a hungry ally, and an eye on what quests pay.</summary>
    /// <summary>One of those who live around the wolf.</summary>
    private NPC_Legacy MeetEnemy(int level)
    {
        StartAmongNeighbours();
        PlayerManager_Legacy.Required.level = level;
        // Enemies need time to spawn. Waiting here makes sure that First finds one below.
        Assert.True(Until(static () => Enemies.SpawnedNPCs.Any(static npc => npc is { IsEnemy: true, Rank: EnemyRank.Simple })));
        return Enemies.SpawnedNPCs.First(static npc => npc is { IsEnemy: true, Rank: EnemyRank.Simple });
    }

    /// <summary>
    /// Four habitats and exactly three squads leave one habitat free, and one ally is hungry. The
    /// counting begins only after Run(1), so quests completed through this world are noted in
    /// promised when they end, and their coins in paid when they come in.
    /// </summary>
    private void StartAmongNeighbours()
    {
        Start([new Vector3(30, 0, 0), new Vector3(-40, 0, 0), new Vector3(0, 0, 40), new Vector3(40, 0, 50)], static (enemies, allies) =>
        {
            (enemies.squadCountMin, enemies.squadCountMax) = (new(3, 3), new(3, 3));
            allies.hungryCountMax = 1;
        });
        Run(1);
        Quest.Completed += quest => promised.Add(quest.Reward.Coins);
        ResourceManager_Legacy.ResourceAdded += (_, args) => paid += args.origin == ResourceOrigin.Quest ? args.amount : 0;
    }

    /// <summary>
    /// Checks both that as many quests were completed as expected and that the coins received are
    /// the sum of those promised. It needs StartAmongNeighbours, which does the counting.
    /// </summary>
    private void AssertPaid(int quests)
    {
        Assert.Equal((quests, promised.Sum()), (promised.Count, paid));
    }

    /// <summary>
    /// Reports a miss of the attacker at the target without any blow, so no health is lost and
    /// nothing depends on chance.
    /// </summary>
    private static void Miss(NPC_Legacy attacker, DamageTaker_Legacy target) => Raise<DamageDealer_Legacy>(
        "Missed", attacker.DamageDealer, new DamageDealer_Legacy.HitEventArgs(attacker.DamageDealer, target, 1, false, DamageTaker_Legacy.DamageTypes.Physical, false));

    /// <summary>
    /// Reports a gift to the given creature, ally or not. The item is made up for the event, with
    /// the first food template, and is never spawned.
    /// </summary>
    private static void GiveTo(NPC_Legacy ally) =>
        Raise<PlayerGiftGiver>("GaveGift", null, new PlayerGiftGiver.GiftEventArgs(ally, new Item { FoodTemplate = FoodManager_Legacy.Required.FoodTemplates[0] }));

    /// <returns>The quest's picture.</returns>
    private static Image ShowGoal(string quest)
    {
        // Builds only as much of the card as the picture needs. The panel that knows the quest's
        // name is initialized first, then the picture below it.
        var goal = new SceneObject("Goal");
        goal.Add(new QuestGoalPanel { QuestName = quest }).OnInitializeUI();
        var sign = goal.AddChild("Sign").Add<Image>();
        sign.SceneObject.Add<QuestInfoAlly>().OnInitializeUI();
        return sign;
    }
}
