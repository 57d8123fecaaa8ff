/*
 * Plays out how the wolf meets squads that are hungry or caught in a skirmish, and checks who
 * joins, gives thanks, gives up or goes home. Most tests call StartWith, which fixes how many
 * squads of each sort may appear, take the single record from Allies, and follow its squad from
 * state to state with Go, Run and Until. The gift tests begin with MeetHungryDeer and Pick, so
 * that the wolf faces a deer with a known wish while it carries an item. The managers and squads
 * come from the started world, so the start must precede whatever reads them.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using static Shoalkin.Game.Tests.Wilds;

namespace Shoalkin.Game.Tests;

/// <summary>Those in the forest who can do with a friend.</summary>
public class OlderAllyTests : WorldTest
{
    private static AllyManager Tuning => AllyManager.Required;

    /// <summary>
    /// Both counts are set in the callback of Start, one of them mostly 0, so that Assert.Single
    /// can pick out the only record. The half second at the end gives the squads time to appear,
    /// since the tests read spawnedObject right afterwards without waiting.
    /// </summary>
    private static void StartWith(int hungry, int skirmishes)
    {
        Start([new Vector3(30, 0, 0), new Vector3(-40, 0, 0)], (_, allies) => (allies.hungryCountMax, allies.skirmishCountMax) = (hungry, skirmishes));
        PlayerManager_Legacy.Required.deadpool = true;
        // A single known reward makes the thanks countable: the skirmish test looks for these 3
        // coins.
        Tuning.GratitudeResources = [new DropResource(ResourceType.Coin, 3, 100)];
        Run(0.5f);
    }

    private static Item Make(ItemTypeId id) => new() { FoodTemplate = new FoodTemplate_Legacy { id = id } };

    /// <summary>Where those can hear the wolf who fight the ally.</summary>
    private static void GoBehind(Squad_Legacy ally, Squad_Legacy enemies) => Go(ally.Center + (Vector3.Normalize(ally.Center - enemies.Center) * 4));

    [Fact]
    public void A_hungry_ally_joins_whoever_brings_the_right_food_and_comes_back_with_a_saved_game()
    {
        StartWith(hungry: 1, skirmishes: 0);
        var record = Assert.Single(Allies.HungryAllySpawnDatas);
        // The wish is overwritten by hand after the squad has appeared, so that a flower is surely
        // wrong and berries are surely right further down.
        AllyDemandGenerator.Required.AllyToDemand[record] = ItemTypeId.Berries;
        var squad = record.spawnedObject!;
        var deer = squad.AliveMembers[0];
        Assert.Equal((SquadState_Legacy.Id.Patrol, ItemTypeId.Berries), (squad.CurrentStateId, squad.Demand));

        // The list holds squads instead of a mere flag, so the check fails if the greeting comes
        // twice or from somebody else.
        var greeted = new List<Squad_Legacy>();
        SquadPatrolState_Legacy.AllyStartedLookingAtPlayer += (state, _) => greeted.Add(((SquadState_Legacy)state!).Squad);
        Go(deer.Position + new Vector3(4, 0, 0));
        Assert.True(Until(() => squad.IsWary));
        Assert.Equal([squad], greeted);
        Assert.Equal((false, true), (squad.CanReceiveGift(deer, Make(ItemTypeId.Flower)), squad.CanReceiveGift(deer, Make(ItemTypeId.Berries))));

        // Calling the reward directly leaves out the flight of a gift, which has its own test. No
        // frame passes before the check, so the change from ally to companion must be complete
        // when the call returns.
        squad.RewardPlayer();
        Assert.Equal((true, false, SquadState_Legacy.Id.ApproachPlayerOnJoin), (squad.IsCompanion, squad.IsAlly, squad.CurrentStateId));
        // Either state will do, since what matters is that the approach is over.
        Assert.True(Until(() => squad.CurrentStateId is SquadState_Legacy.Id.FollowPlayer or SquadState_Legacy.Id.WalkAroundPlayer));
        // This is roughly 140 away from where they met, so a deer that is within 15 after ten
        // seconds must really have come along.
        Go(new Vector3(-100, 0, 60));
        Wolf.PersonCamera.Teleport();
        Run(10);
        Assert.InRange(Vector3.Distance(deer.Position, Wolf.Transform.Position), 0, 15);

        // The game is closed and begun anew.
        float timeLeft = Allies.CompanionSquadTimers[squad].TimeLeft;
        SaveManager_Legacy.Required.SaveToLocal();
        EndProgram();
        // With both counts at 0 no new ally can appear, so the one companion found next must come
        // from the saved game.
        StartWith(hungry: 0, skirmishes: 0);
        var (companion, timer) = Assert.Single(Allies.CompanionSquadTimers);
        // The second of tolerance leaves room for the half second that StartWith itself runs.
        Assert.Equal(timeLeft, timer.TimeLeft, 1f);

        bool hasLeft = false;
        AllySpawner.CompanionLeft += (_, _) => hasLeft = true;
        timer.SetToZero();
        Assert.True(Until(() => hasLeft));
        // Whoever goes home as a friend keeps nobody waiting.
        Assert.False(Squad_Legacy.IsPlayerInDanger);
        // A former companion still has a record marked isAlly among those of Enemies until it has
        // gone from the forest. The way home takes time, hence the longer limit.
        Assert.True(Until(() => Enemies.SpawnDatas.Count(static one => one.isAlly) == 0, longest: 120));
        Assert.Empty(Allies.AllySpawnDatas);
    }

    /// <summary>
    /// The fight has two phases. While the wolf is away blows are only played, so their count rises
    /// and health stays the same; once it stands behind the ally both squads go into real combat,
    /// which can be won.
    /// </summary>
    [Fact]
    public void A_skirmish_waits_for_the_wolf_and_the_ally_thanks_it_for_its_help()
    {
        StartWith(hungry: 0, skirmishes: 1);
        var record = Assert.Single(Allies.SkirmishAllySpawnDatas);
        // Only the ally's record is listed among the skirmishes; its opponents are reached through
        // skirmishTarget.
        var (ally, enemies) = (record.spawnedObject!, record.skirmishTarget!.spawnedObject!);
        Assert.Equal((SquadState_Legacy.Id.Skirmish, SquadState_Legacy.Id.Skirmish), (ally.CurrentStateId, enemies.CurrentStateId));
        float health = enemies.AliveMembers.Sum(static npc => npc.DamageTaker.CurHealth);
        int blows = 0;
        ally.AliveMembers[0].DamageDealer.FakeHitOccured += (_, _) => blows++;
        Run(20);
        // The sums are compared without tolerance, because not even a scratch may come of a played
        // blow.
        Assert.Equal(health, enemies.AliveMembers.Sum(static npc => npc.DamageTaker.CurHealth));
        // Only the first member's blows are counted: 3 to 20 in 20 seconds means between one a
        // second and one in nearly seven.
        Assert.InRange(blows, 3, 20);

        GoBehind(ally, enemies);
        Assert.True(Until(() => ally.IsInCombat && enemies.IsInCombat));
        bool isResolved = false;
        Squad_Legacy.SkirmishResolved += (_, _) => isResolved = true;
        // Looping over a copy keeps the loop intact if the dead drop out of AliveMembers on the
        // way. The check after it runs without another frame, so the last death itself must
        // resolve the skirmish and turn the ally to gratitude.
        foreach (var enemy in enemies.AliveMembers.ToArray())
        {
            Hit(enemy, 1000);
        }
        Assert.Equal((true, SquadState_Legacy.Id.ExpressGratitudeState), (isResolved, ally.CurrentStateId));
        Assert.True(Until(() => ally.CurrentStateId == SquadState_Legacy.Id.Disappear));
        Assert.True(ResourceManager_Legacy.Required.ChechHasResources(ResourceType.Coin, 3));
        Assert.True(Until(() => Allies.SkirmishAllySpawnDatas.Count == 0, longest: 120));
    }

    /// <summary>
    /// Twenty draws are made because the choice may differ from one to the next. Each needs at
    /// least one attacker that is no prey, so a hare beside a lynx would pass and hares alone would
    /// not.
    /// </summary>
    [Fact]
    public void Nobody_calls_for_help_against_hares()
    {
        Clearing.Start(fill: ForestLife.AddSpawners);
        PlayerManager_Legacy.Required.level = 5;
        // There are enough of all others.
        foreach (string kind in Enumerable.Repeat("Boar", 14).Concat(Enumerable.Repeat("Lynx", 7)))
        {
            // Each call makes a squad of one, with reinforcement 0, at a spot 500 from the middle
            // of the clearing.
            Enemies.SpawnSquad([(EnemyManager_Legacy.Required.IdToScheme[kind], 0)], new Vector3(0, 0, 500), habitat: null, forSkirmish: false);
        }
        var (low, high) = Enemies.CurSimpleMightRange;
        for (int i = 0; i < 20; i++) { Assert.Contains(Enemies.CombineAttackers(low, high), static one => !one.scheme.IsPrey(one.reinforce)); }
    }

    [Fact]
    public void Both_sides_leave_a_skirmish_that_the_wolf_runs_away_from()
    {
        StartWith(hungry: 0, skirmishes: 1);
        var record = Assert.Single(Allies.SkirmishAllySpawnDatas);
        var (ally, enemies) = (record.spawnedObject!, record.skirmishTarget!.spawnedObject!);
        GoBehind(ally, enemies);
        Assert.True(Until(() => ally.IsInCombat && enemies.IsInCombat));
        var quest = QuestManager_Legacy.Required.FindInChildren<DefendQuest_Legacy>(inactive: true)!;
        // The quest can point to the skirmish while it lasts and must find nothing once both sides
        // have left, although it is never started here.
        Assert.NotNull(quest.FindNearest(default));
        bool hasEscaped = false;
        Squad_Legacy.EscapedSkirmish += (_, _) => hasEscaped = true;
        Go(enemies.Center + new Vector3(0, 0, 50));
        Assert.True(Until(() => hasEscaped && enemies.CurrentStateId == SquadState_Legacy.Id.Disappear));
        Assert.Null(quest.FindNearest(default));
        // Both must be leaving by now, or the casts throw. Sharing one cave means that they go off
        // the same way.
        Assert.Equal(((SquadDisappearState)ally.CurrentState!).ChosenCave, ((SquadDisappearState)enemies.CurrentState!).ChosenCave);
        Assert.True(Until(() => !ally.SceneObject.IsActive && !enemies.SceneObject.IsActive, longest: 150));
    }

    /// <summary>
    /// What counts is having been near, not the present distance. At 60 the quest still points to
    /// the skirmish; after a visit at 16 and a return to the same 60 it no longer does.
    /// </summary>
    [Fact]
    public void Whoever_passes_by_a_skirmish_is_not_sent_back_to_it()
    {
        StartWith(hungry: 0, skirmishes: 1);
        var place = Assert.Single(Allies.SkirmishAllySpawnDatas).GetWorldPosition();
        var quest = QuestManager_Legacy.Required.FindInChildren<DefendQuest_Legacy>(inactive: true)!;
        Assert.True(quest.StartQuest());
        Go(place + new Vector3(0, 0, 60));
        Run(0.2f);
        Assert.NotNull(quest.FindNearest(default));
        foreach (float distance in (float[])[16, 60])
        {
            Go(place + new Vector3(0, 0, distance));
            // Every stop gets a moment to run, as a mere jump through 16 would pass between two
            // updates unnoticed.
            Run(0.2f);
        }
        Assert.Null(quest.FindNearest(default));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_is_driven_into_the_water_may_come_back_to_a_skirmish(bool comesBack)
    {
        StartWith(hungry: 0, skirmishes: 1);
        var record = Assert.Single(Allies.SkirmishAllySpawnDatas);
        var (ally, enemies) = (record.spawnedObject!, record.skirmishTarget!.spawnedObject!);
        GoBehind(ally, enemies);
        Assert.True(Until(() => ally.IsInCombat && enemies.IsInCombat));
        // GoBehind puts the wolf 4 behind the ally's middle, and the pond lies another 8 along the
        // same line, so the ally stays between the wolf and its enemies.
        var shore = Wolf.Transform.Position + (Vector3.Normalize(ally.Center - enemies.Center) * 8);
        Clearing.AddPond(shore + new Vector3(0, 2, 0), new Vector3(6, 2, 6));
        Go(shore);
        Run(5);
        Assert.True(Wolf.WaterFinder.IsSwimming);
        // Five seconds in the water are not enough to end the fight; both cases below start from
        // squads still in combat.
        Assert.Equal((true, true), (ally.IsInCombat, enemies.IsInCombat));
        if (!comesBack)
        {
            // Nobody stands about beside an enemy that has given up.
            Assert.True(Until(() => enemies.CurrentStateId == SquadState_Legacy.Id.Disappear));
            // The ally is given only a tenth of a second to follow, so it must react to the
            // enemy's leaving and not to a wait of its own.
            Run(0.1f);
            Assert.Equal(SquadState_Legacy.Id.Disappear, ally.CurrentStateId);
            return;
        }
        // Here the wolf is not moved again: its return consists of the blows, which land while the
        // skirmish is still on and must therefore resolve it.
        bool isResolved = false;
        Squad_Legacy.SkirmishResolved += (_, _) => isResolved = true;
        foreach (var enemy in enemies.AliveMembers.ToArray()) { Hit(enemy, 1000); }
        Assert.True(isResolved);
    }

    /// <summary>The wolf stands before a hungry deer that would like to have berries.</summary>
    private static Squad_Legacy MeetHungryDeer()
    {
        Start([new Vector3(30, 0, 0)], static (_, allies) =>
        {
            allies.hungryCountMax = 1;
            // The larder begins empty and is added while the scene is filled, since Pick serves
            // through it later.
            Larder.Add([]);
        });
        Run(0.5f);
        var record = Assert.Single(Allies.HungryAllySpawnDatas);
        AllyDemandGenerator.Required.AllyToDemand[record] = ItemTypeId.Berries;
        // Whom one does not see one gives nothing.
        Go(record.spawnedObject!.AliveMembers[0].Position - new Vector3(0, 0, 4));
        Wolf.PersonCamera.Teleport();
        Run(0.5f);
        return record.spawnedObject;
    }

    /// <summary>
    /// Serves the item just ahead, on the side where MeetHungryDeer has the deer, and presses the
    /// key after a short wait. The closing check makes a failed pick show up here and not as a
    /// puzzling gift later.
    /// </summary>
    private static void Pick(ItemTypeId kind)
    {
        Larder.Serve(kind, Wolf.Transform.Position + new Vector3(0, 0, 0.8f));
        Run(0.3f);
        Tovik.Input.OnPick();
        Run(0.1f);
        Assert.Equal(kind, Wolf.Picker.PickedItem?.Id);
    }

    [Fact]
    public void A_gift_flies_to_whoever_wants_it_and_makes_a_friend()
    {
        var squad = MeetHungryDeer();
        var gifts = new List<ItemTypeId>();
        PlayerGiftGiver.GaveGift += (_, args) => gifts.Add(args.gift.Id);
        Pick(ItemTypeId.Flower);
        Assert.False(Wolf.GiftGiver.CanGiveGift);
        // The press must do nothing with an unwanted item: the flower is still carried afterwards.
        Tovik.Input.OnGiveGift();
        Assert.True(Wolf.Picker.HasPickedItem);
        Tovik.Input.OnDrop();
        Run(0.1f);
        // A step of 2.5 to the side leaves the dropped flower behind, so the next pick gets the
        // berries served at the new place.
        Wolf.Movement.Teleport(Wolf.Transform.Position + new Vector3(2.5f, 0, 0), Quaternion.Identity);
        Wolf.PersonCamera.Teleport();

        Pick(ItemTypeId.Berries);
        Assert.True(Wolf.GiftGiver.CanGiveGift);
        Tovik.Input.OnGiveGift();
        // The gift leaves the wolf at once but arrives later. Until then the squad is receiving
        // and no second gift is possible; friendship and the count follow within the 1.5 seconds
        // below.
        Assert.Equal((true, false, false), (Wolf.GiftGiver.IsTransferingGift, Wolf.GiftGiver.CanGiveGift, Wolf.Picker.HasPickedItem));
        Assert.True(squad.IsReceivingGift);
        Run(1.5f);
        Assert.Equal([ItemTypeId.Berries], gifts);
        Assert.Equal((false, true, 1), (Wolf.GiftGiver.IsTransferingGift, squad.IsCompanion, Tuning.playerGiftsCount));
        Larder.Check();
    }

    /// <summary>
    /// One key serves for giving and eating, and here both are possible: berries are carried and a
    /// mushroom lies ahead. The first press, though held, may only give; a second one is needed to
    /// eat.
    /// </summary>
    [Fact]
    public void The_press_that_gives_a_gift_does_not_begin_a_meal_as_well()
    {
        MeetHungryDeer();
        Pick(ItemTypeId.Berries);
        Wolf.DamageTaker.SetupCurHealth(Wolf.DamageTaker.MaxHealth / 2);
        Larder.Serve(ItemTypeId.Mushroom, Wolf.Transform.Position + new Vector3(0, 0, 0.8f));
        Run(0.3f);
        Press(KeyCode.E, held: 8, after: 8);
        Assert.Equal((true, false), (Wolf.GiftGiver.IsTransferingGift, Wolf.Eater.IsEating));
        Press(KeyCode.E);
        Assert.True(Wolf.Eater.IsEating);
    }

    [Fact]
    public void A_gift_for_somebody_who_has_left_is_lost()
    {
        MeetHungryDeer();
        Pick(ItemTypeId.Berries);
        Tovik.Input.OnGiveGift();
        // After 0.2 seconds the gift is still on its way, which is the moment this test needs.
        Run(0.2f);
        Assert.True(Wolf.GiftGiver.IsTransferingGift);
        Go(new Vector3(-140, 0, 100));
        Run(3);
        // Nothing may be left over: no transfer, no gift counted, no item on the ground, and on
        // the next line nothing held.
        Assert.Equal((false, 0, 0), (Wolf.GiftGiver.IsTransferingGift, Tuning.playerGiftsCount, Larder.Spawner.SpawnedItems.Count));
        Assert.Empty(Holder.HeldTotal);
    }
}
