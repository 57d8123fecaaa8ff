/*
 * Plays the loaded main scene from start to finish and checks it by ranges rather than by exact
 * values, since much of what happens depends on the seed. Each test first calls Start, which seeds
 * the dice and loads the scene, then sets up a situation through the models or by teleporting,
 * lets game time pass with Frames and asserts on what the models and scene hold. Tests of saving
 * call SaveToLocal, then EndProgram, then Start again, in that order, and compare the new session
 * with the old. The long run goes through Play, which also inspects food, health and position
 * after every simulated second.
 */
using System.Linq;
using System.Threading;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>The whole game, played in the real reef.</summary>
public class LifeInTheReefTests : WorldTest
{
    private const int FramesPerSecond = 30;

    /// <summary>
    /// Bytes allocated on this thread by each frame that Play advances, one entry per frame. The
    /// long test clears it after warming up, so that only steady play is judged.
    /// </summary>
    private readonly List<long> allocations = [];

    /// <summary>
    /// Resolved at every access rather than kept, so that after EndProgram and a new Start the same
    /// property reads from the container that is current then.
    /// </summary>
    private static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    private static PlayerModel Player => Model.player;

    private static DamageTakerModel Health => Player.combat.damageTaker;

    private static PlayerSatietyModel Satiety => Player.satiety;

    /// <summary>
    /// Ten minutes of play fill pools and caches, then twenty more are measured against that state,
    /// and at last the game is saved and loaded. Meals and plankton growth are counted over all
    /// thirty minutes.
    /// </summary>
    [Theory, Seeds(1)]
    public void Whoever_eats_when_hungry_lives_on(int seed)
    {
        Start(seed);
        var somebody = new SimplePlayer(Model);
        int meals = 0;
        Satiety.EatingFinished += (_, _) => meals++;
        float nearestGrowth = float.MaxValue;
        // Distances are taken at the moment of creation, because the player moves on afterwards.
        // Fish meat is left out, as it appears where a fish was beaten.
        Model.foodSystem.FoodCreated += (_, args) =>
        {
            if (IsPlankton(args.food)) { nearestGrowth = MathF.Min(nearestGrowth, Vector3.Distance(args.food.Position, Player.movement.Position)); }
        };

        Play(minutes: 10, somebody);
        // It stays, and would otherwise be painted in the background at any time.
        _ = MapPicture.Texture.Pixels;
        var (objects, memory) = (CountObjects(), GC.GetTotalMemory(forceFullCollection: true));
        allocations.Clear();
        Play(minutes: 20, somebody);

        Assert.InRange(meals, 10, 60);
        Assert.InRange(somebody.LongestStop, 0f, 3f);
        // Nobody sees it come.
        Assert.InRange(nearestGrowth, 60f, float.MaxValue);

        // The pools may grow a little, whenever more is in sight than ever before.
        Assert.InRange(CountObjects(), objects - 500, objects + 500);
        // Whatever is still being made in the background takes some as long as that lasts, and what is met for the first time stays.
        Assert.True(SpinWait.SpinUntil(() => GC.GetTotalMemory(forceFullCollection: true) < memory + 8_000_000, 10_000), "Memory has grown.");
        // A frame in twenty may allocate: twenty minutes make 20 * 60 * 30 = 36000 entries, of
        // which 1800 may be above zero.
        Assert.InRange(allocations.Count(static bytes => bytes > 0), 0, allocations.Count / 20);

        // Satiety and health are read before the program ends, because the properties show the new
        // session once Start has run again.
        var (before, satiety, health) = (Remember(), Satiety.CurSatiety, Health.CurHealth);
        SaveManager.Required.SaveToLocal();
        EndProgram();
        Start(seed);
        Assert.Equal(before, Remember());
        // It has grown a little hungrier since, and its wounds have gone on healing.
        Assert.InRange(Satiety.CurSatiety, satiety - 0.2f, satiety);
        Assert.InRange(Health.CurHealth, health, health + 1);
        Assert.Equal([], Faults);
    }

    [Theory, Seeds(1)]
    public void Whoever_does_not_eat_starves_and_can_return(int seed)
    {
        Start(seed);
        float lived = Time.Now;
        // The limit on time ends the loop if the player never starves, and the range below then
        // reports it instead of the test hanging.
        while (Health.IsAlive && Time.Now < 1000)
        {
            Frames(1, 1f / FramesPerSecond);
        }
        Assert.InRange(Time.Now - lived, 770f, 790f);

        // Five more seconds let the life state move on from no longer alive to Destroyed, which is
        // checked before Enter is pressed to return.
        Frames(5 * FramesPerSecond, 1f / FramesPerSecond);
        Assert.Equal(EntityLifeState.Destroyed, Health.CurLifeState);
        Press(KeyCode.Enter);
        Assert.Equal((EntityLifeState.Active, Health.MaxHealth), (Health.CurLifeState, Health.CurHealth));
        Assert.InRange(Satiety.NormalizedSatiety, 0.99f, 1f);
        Assert.Contains(Cave.SimpleCaves, static cave => Vector3.Distance(cave.PlayerSpawnPoint.Transform.Position, Player.movement.Position) < 3);
        Assert.Equal([], Faults);
    }

    /// <summary>Before a wall of the canyon the view turns away from it, and back when all is over.</summary>
    [Fact]
    public void Nobody_is_born_within_a_rock()
    {
        Start(seed: 1);
        var player = PlayerSpawner.Player!;
        // Whoever came near the player would turn its eye.
        Frames(2);
        // The list is copied first, so that destroying squads cannot disturb the enumeration.
        foreach (var squad in Scenes.FindFirst<EnemySpawner>()!.SquadModels.ToList()) { Newcomer.Container.Resolve<SquadModelFactory>().Destroy(squad); }
        player.Movement.TeleportAndGround(new Vector3(179, 41, -100.8f), Angles.FromEuler(0, 66));
        player.Graphic.UpdateTransformInstantly();
        player.PersonCamera.Teleport();
        // The view turns away from the rock first.
        Frames(30, 0.1f);
        var eye = player.PersonCamera.Transform;
        // The direction is kept as a value while eye stays the live transform, so the last
        // assertion can compare the view after the birth with this settled one.
        var view = eye.Forward;
        Tovik.Input.OnMakeChildPressed();
        // Two seconds in, both young must be there and in plain sight: a ray from the eye to each
        // body may meet nothing solid. Seven seconds later the view must have come back.
        Frames(20, 0.1f);
        foreach (string name in (string[])["One", "The other"])
        {
            var way = Scenes.FindAll<CreatureBody>().Find(body => body.Name == name)!.Transform.Position - eye.Position;
            Assert.False(Physics.CastRay(eye.Position, way.Normalized(), way.Length(), Layers.Solid, out _));
        }
        Frames(70, 0.1f);
        Assert.InRange(Angles.Between(eye.Forward, view), 0, 10);
    }

    /// <summary>
    /// Deep cave is visited three times: with its guard alive, after all guards are gone, and once
    /// more. Only the second visit may bring the hoard, so a guard's defeat pays once.
    /// </summary>
    [Fact]
    public void Whoever_beats_the_guard_of_a_cave_finds_coins_in_it_once()
    {
        Start(seed: 1);
        Frames(2);
        Assert.InRange(CountCoinsIn("Deep cave"), 0, 2);
        Frames(20);
        var guard = Scenes.FindAll<Npc>().Find(static npc => npc.SquadModel.post is not null)!;
        Assert.InRange(Vector3.Distance(guard.Transform.Position, Player.movement.Position), 0, 8);
        // Leaving for another cave makes the next visit to Deep cave a fresh arrival.
        GoTo("Garden cave");
        BeatGuards();
        Assert.InRange(CountCoinsIn("Deep cave"), 35, 45);
        GoTo("Garden cave");
        Assert.InRange(CountCoinsIn("Deep cave"), 0, 2);

        static int CountCoinsIn(string cave)
        {
            // The growth in spawned resources is counted, so whatever lay about elsewhere before
            // the visit does not matter. It relies on GoTo running two frames, in which the coins
            // appear.
            int before = ResourceSpawner.Required.SpawnDatas.Count;
            GoTo(cave);
            return ResourceSpawner.Required.SpawnDatas.Count - before;
        }

        static void GoTo(string cave)
        {
            PlayerSpawner.Player!.Movement.Teleport(Cave.SimpleCaves.Find(one => one.Name == cave)!.PlayerSpawnPoint.Transform.Position, Quaternion.Identity);
            Frames(2);
        }
    }

    /// <summary>Where the quest leads, or near there, coins lie in a cave.</summary>
    [Theory]
    [InlineData("Kelp cave", "Necklace")]
    [InlineData("Canyon cave", "Bend")]
    public void Whoever_goes_on_playing_picks_up_no_coins_before_it_moves(string cave, string quest)
    {
        // The first session serves only to write a save with a known cave and a quest under way;
        // the last number of the tuple is the progress, expected again as 4 below.
        Start(seed: 1);
        PlayerManager.Required.knownCaves.Add(cave);
        QuestManager.Required.runningQuest = (quest, "", 9, 4);
        SaveManager.Required.SaveToLocal();
        EndProgram();
        Start(seed: 1);
        int coins = Model.currencySystem.CurCoins;
        // Twenty seconds pass without any input. Had a coin been picked up, the purse or the
        // quest's progress would differ; a missing quest gives null and fails as well.
        Frames(20 * FramesPerSecond, 1f / FramesPerSecond);
        Assert.Equal((quest, 4, coins), (QuestSpawner.Required.ActiveQuest?.Name, QuestSpawner.Required.ActiveQuest?.CurProgress, Model.currencySystem.CurCoins));
    }

    /// <summary>
    /// Guards that have not fought are replaced by stronger ones at the same posts once the player
    /// grows, while one that has fought stays the same squad.
    /// </summary>
    [Fact]
    public void Guards_that_were_never_met_keep_up_with_the_player()
    {
        Start(seed: 1);
        Frames(2);
        var met = Guards().First();
        met.hasFought = true;
        // Guards() is a lazy query that reads the model anew each time, so the old squads must be
        // held in a list to be compared with later ones.
        var former = Guards().ToList();
        PlayerManager.Required.combatConfig.attackPower.StartValue *= 100;
        TalentManager.Required.lastTalentChooseLevel = Player.progress.level = 2;
        Frames(2);
        Assert.Equal([met], Guards().Intersect(former));
        Assert.Equal(former.ConvertAll(static guard => guard.post), Guards().Select(static guard => guard.post));
        Assert.All(Guards().Except(former), static guard => Assert.Equal(3, guard.members[0].scheme.reinforceLevel));

        // Sorting by X gives old and new guards the same order, which lets their posts be compared
        // pair by pair.
        static IEnumerable<SquadModel> Guards() => Model.npcSystem.Squads.Where(static squad => squad.post is not null).OrderBy(static squad => squad.post!.Value.Place.X);
    }

    /// <summary>Games were saved before there were guards, and of a damaged one the level may be all that is left.</summary>
    [Fact]
    public void Whoever_comes_without_its_known_caves_does_not_wake_in_the_mouth_of_a_guard()
    {
        Start(seed: 1);
        Player.progress.level = 12;
        PlayerManager.Required.knownCaves.Clear();
        SaveManager.Required.SaveToLocal();
        EndProgram();
        Start(seed: 1);
        // Min throws on an empty sequence, so the test also fails if no guard is at its post at
        // all.
        float nearest = Model.npcSystem.Squads.Where(static squad => squad.post is not null)
            .Select(static squad => Vector3.Distance(squad.post!.Value.Place, Player.movement.Position)).Min();
        Assert.InRange(nearest, 20, 500);
    }

    /// <summary>In one of them squads had their home: in a third of all sessions that began there somebody bit within seconds.</summary>
    [Fact]
    public void Nobody_lives_where_the_player_may_wake()
    {
        Start(seed: 1);
        float hearing = NpcManager.Required.npcTargetDetectionConfig.hearing.Minimum;
        foreach (var zone in HabitatArea.Instances.SelectMany(static habitat => habitat.PatrolZones))
        {
            var middle = new Vector2(zone.Transform.Position.X, zone.Transform.Position.Z);
            float nearest = Caves.Plans.Select(cave => Vector2.Distance(cave.Place, middle)).Min();
            // The zone's X scale is taken as its diameter and height is ignored. With a hearing of
            // 10 and a scale of 40, for example, the nearest cave must be at least 10 + 20 = 30
            // away from the middle.
            Assert.InRange(nearest, hearing + (zone.Transform.LocalScale.X / 2), 500);
        }
    }

    [Fact]
    public void A_guard_goes_back_into_its_cave()
    {
        Start(seed: 1);
        // With no hearing, the guard's way home does not depend on whether it hears the player,
        // who waits 30 in front of the cave.
        NpcManager.Required.npcTargetDetectionConfig.hearing = new(0, 0);
        Frames(2);
        var cave = Cave.SimpleCaves.Find(static one => one.Name == "Canyon cave")!.PlayerSpawnPoint.Transform;
        PlayerSpawner.Player!.Movement.Teleport(cave.Position + (cave.Forward * 30), Quaternion.Identity);
        Frames(20);
        var guard = Scenes.FindAll<Npc>().Find(static npc => npc.SquadModel.post is not null)!;
        guard.NavAgent.Teleport(cave.Position + (cave.Forward * 22));
        Frames(20);
        // First it must be seen to stand outside, or being near the cave later would prove
        // nothing. Then it has 600 / 30 = 20 seconds to return and face outward.
        Assert.InRange(Vector3.Distance(guard.Transform.Position, cave.Position), 15, 25);
        Frames(600, 1 / 30f);
        Assert.InRange(Vector3.Distance(guard.Transform.Position, cave.Position), 0, 4);
        Assert.InRange(Angles.Between(guard.Transform.Forward, cave.Forward), 0, 10);
    }

    /// <summary>
    /// A cave counts as a place to wake only once the player has been in it, not by coming within
    /// 20 of it. Kelp cave is therefore refused at first and chosen after a visit.
    /// </summary>
    [Fact]
    public void The_beaten_wake_near_their_fight_and_find_no_new_cave_by_it()
    {
        Start(seed: 1);
        Frames(2);
        // The guards go first, so that none interferes while the player is set down in one cave
        // after another.
        BeatGuards();
        Player.progress.level = 14;
        GoNear("Kelp cave", 20);
        Assert.Equal("Quiet spot", Wake());
        GoNear("Kelp cave", 0);
        GoNear("Garden cave", 0);
        GoNear("Kelp cave", 20);
        Assert.Equal("Kelp cave", Wake());
        GoNear("Garden cave", 20);
        Assert.Equal("Garden cave", Wake());
        // Whoever beat it there is still there.
        GoNear("Garden cave", 0);
        Assert.Equal("Quiet spot", Wake());

        // A journey begins neither too near nor too far.
        GoNear("Garden cave", 0);
        // From the same spot that led to Kelp cave before, an active quest now leads to Quiet
        // spot, so the quest has a say in the choice.
        QuestSpawner.Required.StartNewQuest(QuestManager.Required.NameToQuest["Necklace"]);
        Assert.True(QuestSpawner.Required.HasActiveQuest);
        GoNear("Kelp cave", 20);
        Assert.Equal("Quiet spot", Wake());

        GoNear("Deep cave", 0);
        SaveManager.Required.SaveToLocal();
        EndProgram();
        // Another seed is used, so that waking in Deep cave must come from the save and not from a
        // repeated throw of the dice.
        Start(seed: 2);
        Assert.Equal("Deep cave", WhereAmI());

        static void GoNear(string cave, float steps)
        {
            var place = Cave.SimpleCaves.Find(one => one.Name == cave)!.PlayerSpawnPoint.Transform;
            PlayerSpawner.Player!.Movement.Teleport(place.Position + (place.Forward * steps), Quaternion.Identity);
            Frames(2);
        }

        // Respawn is called directly, without a defeat, so the player's present position stands
        // for the place of the fight.
        static string Wake()
        {
            PlayerSpawner.Required.Respawn();
            return WhereAmI();
        }

        static string WhereAmI() => Cave.SimpleCaves.MinBy(static cave => Vector3.Distance(cave.Transform.Position, Player.movement.Position))!.Name;
    }

    /// <summary>
    /// Removes every squad that holds a post through the factory, without a fight. The copy is
    /// needed because destroying may change the list being read.
    /// </summary>
    private static void BeatGuards()
    {
        foreach (var guard in Model.npcSystem.Squads.Where(static squad => squad.post is not null).ToList()) { Newcomer.Container.Resolve<SquadModelFactory>().Destroy(guard); }
    }

    /// <summary>Wherever in the reef one is beaten, the way back is short, and nobody waits at the other end.</summary>
    [Theory, Seeds(1)]
    public void Where_the_beaten_wake_nobody_is_near_who_could_beat_them_again(int seed)
    {
        Start(seed);
        var path = new NavPath();
        float least = float.MaxValue;
        foreach (var habitat in HabitatArea.Instances)
        {
            // A habitat without navigable ground within 20 of its centre is passed over. Were all
            // passed over, least would stay at its maximum and fail the range at the end.
            if (!Navigation.FindNearest(habitat.Center, 20, out var fight)) { continue; }
            PlayerSpawner.Player!.Movement.Teleport(fight.Position, Quaternion.Identity);
            PlayerSpawner.Required.Respawn();
            Assert.True(Navigation.FindPath(Player.movement.Position, fight.Position, NavAreas.All, path));
            Assert.InRange(path.Length, 0, 150);
            // Family members are left out, since they may be near the player without being a
            // danger.
            float room = Model.npcSystem.Npcs.Where(npc => !Player.family.npcToFamilyMemberModel.ContainsKey(npc)).Select(static npc => Vector3.Distance(npc.movement.Position, Player.movement.Position)).Min();
            least = MathF.Min(least, room);
        }
        Assert.InRange(least, 25, 100);
    }

    /// <summary>Whoever has won stands where it bit, and the same key eats.</summary>
    [Fact]
    public void What_one_has_just_bitten_can_be_eaten_at_once()
    {
        // Each wild species is approached from front, side and back, and failures are gathered so
        // that one run names every species and side that is out of reach.
        Start(seed: 1);
        var fish = PlayerSpawner.Player!;
        var outOfReach = new List<string>();
        foreach (var species in Cast.Wild)
        {
            foreach (float side in (float[])[0, 90, 180])
            {
                var foe = Newcomer.Add(species.Id, Player.movement.Position + new Vector3(0, 0, 4));
                Frames(2);
                // Turned to a fixed heading, so that the three angles mean the same sides for each
                // species.
                foe.Transform.Rotation = Quaternion.Identity;
                var eye = foe.MeshRenderer.WorldBounds.Center + Vector3.Transform(new Vector3(0, 0, 9), Angles.FromEuler(0, side));
                var way = BodyStick.WayFrom(foe.MeshRenderer, eye, out float girth);
                // Subtracting way from eye gives the point on the body that way starts from. From
                // there the player is set back by the girth and half its own length, facing the
                // body, so that its snout just touches. With a girth of 0.5 and a half length of 1
                // its centre is 1.5 away.
                fish.Movement.Teleport(eye - way + (way.Normalized() * (girth + fish.Graphic.HalfLength)), Angles.Look(-way));
                // Something else that drifts by would be nearer.
                foreach (var other in Model.foodSystem.Food.ToList()) { other.Eat(); }
                Scenes.FindFirst<MeatSpawner>()!.SpawnFromNpc(foe);
                foe.SceneObject.SetActive(false);
                Frames(3);
                // The pattern also fails on null, so having nothing to eat in reach is reported
                // like having the wrong food.
                if (Satiety.NearestFoodToEat is not { foodType: FoodType.FishMeat }) { outOfReach.Add($"{species.Id} from {side}"); }
            }
        }
        Assert.True(outOfReach.Count == 0, string.Join(", ", outOfReach));
    }

    private static void Start(int seed)
    {
        // Seeding comes before loading, so that what is drawn while the scene is built already
        // follows the seed.
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
    }

    private static (int Level, int Family) Remember() => (Player.progress.level, Player.family.members.Count);

    private static bool IsPlankton(FoodModel food) => food.foodType != FoodType.FishMeat;

    /// <summary>
    /// Inactive components are included, so that objects waiting in pools count too and a leak
    /// cannot hide among them.
    /// </summary>
    private static int CountObjects() => Scenes.FindAll<Component>(inactive: true).Count;

    private void Play(int minutes, SimplePlayer somebody)
    {
        for (int second = 0; second < minutes * 60; second++)
        {
            for (int frame = 0; frame < FramesPerSecond; frame++)
            {
                somebody.Act();
                // Only hunger counts here: fights can be lost.
                if (Player.combat.IsInCombat) { Health.CurHealth = Health.MaxHealth; }
                // Only the game's own frame is measured; the decisions of the simple player, the
                // healing and the checks after each second lie outside.
                long before = GC.GetAllocatedBytesForCurrentThread();
                Frames(1, 1f / FramesPerSecond);
                allocations.Add(GC.GetAllocatedBytesForCurrentThread() - before);
            }
            Assert.Equal(EntityLifeState.Active, Health.CurLifeState);
            AssertSeaIsStocked();
            AssertIsInTheWorld(Player.movement.Position);
        }
    }

    /// <summary>Food is where it can be seen, and nowhere else.</summary>
    private static void AssertSeaIsStocked()
    {
        var food = Model.foodSystem;
        Assert.InRange(food.Food.Count(IsPlankton), 120, 210);
        // Who looks ten times a second has yet to see what has just grown behind the player, where the camera is nearer to it.
        var late = food.Food.Where(IsOutOfPlace).ToList();
        // Four frames last 4 / 30 = 0.13 seconds, longer than the tenth between two looks. Only
        // food misplaced both before and after the wait is a failure.
        if (late.Count > 0) { Frames(4, 1f / FramesPerSecond); }
        Assert.DoesNotContain(food.Food, one => late.Contains(one) && IsOutOfPlace(one));
        Assert.Equal(food.SpawnedFood.Count, ProjectContext.Container!.Resolve<FoodRegistry>().FoodModelToController.Count);
        // The first argument is the superset: whatever the player has nearby must also be spawned.
        Assert.Subset(food.SpawnedFood, Satiety.nearbyFood);
        Assert.InRange(food.FoodToHolderModel.Count, 0, 1 + Player.family.members.Count);

        bool IsOutOfPlace(FoodModel one)
        {
            float beyond = Vector3.Distance(Camera.Main!.Transform.Position, one.Position) - FoodManager.Required.GraphicRange;
            // The comparison with zero binds before the inequality: food is misplaced if being in
            // range and being spawned disagree. Within 2 of the edge either is accepted. With a
            // range of 50, food at 45 must be spawned, at 55 it must not be, and at 51 both will
            // do.
            return MathF.Abs(beyond) > 2 && beyond < 0 != food.SpawnedFood.Contains(one);
        }
    }

    private static void AssertIsInTheWorld(Vector3 place)
    {
        // Bounds alone would accept a player who has slipped beneath the sea floor, so a ray must
        // also find solid ground within 10 below.
        Assert.True(SpawnBounds.Required.Bounds.Contains(place), $"The player is at {place}.");
        Assert.True(Physics.CastRay(place, -Vector3.UnitY, 10, Layers.Solid, out _), $"There is no ground below {place}.");
    }
}
