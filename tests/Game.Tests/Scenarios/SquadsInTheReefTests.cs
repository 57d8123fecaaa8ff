using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>A crowded reef, and a player in it who hunts everything and cannot die.</summary>
public class SquadsInTheReefTests : WorldTest
{
    private const int FramesPerSecond = 20;

    private readonly Dictionary<NpcModel, (Vector3 Place, float Way, int Seconds)> walks = [];
    private readonly List<long> allocations = [];
    private EnemySpawner spawner = null!;
    private SimplePlayer hunter = null!;
    private bool isHunting;

    private static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    private static NpcSystemModel Npcs => Model.npcSystem;

    private static FamilyModel Family => Model.player.family;

    private static IEnumerable<SquadModel> WildSquads => Npcs.Squads.Where(static squad => !Family.squadToFamilyMemberModel.ContainsKey(squad));

    private static Vector3 PlayerPosition => Model.player.movement.Position;

    [Theory, Seeds(1)]
    public void Fifty_squads_live_hunt_and_are_hunted_for_ten_minutes(int seed)
    {
        Start(seed);
        Assert.Equal(CrowdedReef.SquadCount, WildSquads.Count(static squad => squad.post is null));

        // First with all of them in the world at once, in peace.
        Live(minutes: 2);
        Assert.InRange(allocations.Count(static bytes => bytes > 0), 0, allocations.Count / 20);
        Assert.False(Model.player.combat.IsInCombat);

        isHunting = true;
        int deaths = 0, escapes = 0;
        NpcModel.Died += (_, _) => deaths++;
        Model.player.combat.IsInCombatStateChanged += (_, args) => escapes += args.cause == PlayerCombatModel.ChangeCombatStateCause.EscapedFight ? 1 : 0;
        Live(minutes: 4);
        Assert.InRange(deaths, 10, 100);
        Assert.InRange(Npcs.SpawnedSquads.Count, CrowdedReef.SquadCount - deaths, CrowdedReef.SquadCount);
        Assert.Equal(Npcs.Squads, Npcs.SpawnedSquads);

        // Then as the game is played, with new squads in place of the dead.
        NpcManager.Required.graphicConfig.graphicRange = 90;
        Live(minutes: 4);
        // Champions come even beyond the number.
        Assert.InRange(WildSquads.Count(), CrowdedReef.SquadCount - 5, CrowdedReef.SquadCount + spawner.minibossCountMax.Max);
        Assert.InRange(Npcs.SpawnedSquads.Count, 1, 25);
    }

    [Theory, Seeds(1)]
    public void A_fight_with_many_squads_leaves_next_to_no_garbage(int seed)
    {
        CrowdedReef.Start(seed, squads: 500);
        NpcManager.Required.graphicConfig.graphicRange = 90;
        PlayerManager.Required.deadpool = true;
        // Nobody is spared for being a beginner.
        NpcManager.Required.npcTargetDetectionConfig.joiningMinLevel = 0;
        // They come from all around to where it happens.
        var scene = HabitatArea.Instances[0].Center;
        foreach (var habitat in HabitatArea.Instances.OrderBy(habitat => Vector3.Distance(habitat.Center, scene)).Take(15).ToList())
        {
            foreach (var zone in habitat.PatrolZones) { zone.Transform.Position = scene; }
        }
        PlayerSpawner.Player!.Movement.Teleport(scene, Quaternion.Identity);
        int arrivals = 0;
        Npcs.SquadCreated += (_, _) => arrivals++;
        Npcs.SquadSpawned += (_, _) => arrivals++;
        Npcs.SquadDespawned += (_, _) => arrivals++;
        var signs = Scenes.FindFirst<ExternalPanelSpawner>()!.Transform;
        // Most pools are full after a while.
        Fight(120);
        allocations.Clear();
        int before = arrivals, made = CountMade();
        int littered = Fight(30);
        Assert.InRange(Npcs.SpawnedSquads.Count(static squad => squad.IsInCombat), 5, 50);
        Assert.InRange(littered, 0, allocations.Count / 30);
        // Whoever comes gets plans, a body and a sign, and where there have never been so many these are new.
        // What that leaves has to be cleared away once in many minutes.
        Assert.InRange(allocations.Sum(), 0, 30_000 + (6000 * (arrivals - before)) + (45_000 * (CountMade() - made)));

        int CountMade() => Scenes.FindAll<Npc>(inactive: true).Count + signs.Children.Count;

        // Counts the frames that leave garbage though nobody comes, goes, or begins or ends its fight.
        int Fight(int seconds)
        {
            int count = 0;
            bool wasBusy = false;
            for (int frame = 0; frame < seconds * 30; frame++)
            {
                SimplePlayer.TakeTalents();
                // Nobody falls, so that it goes on.
                foreach (var npc in Npcs.SpawnedNpcs) { npc.combat.damageTaker.CurHealth = npc.combat.damageTaker.MaxHealth; }
                var then = Count();
                Step(1 / 30f);
                bool isBusy = Count() != then;
                // A newcomer makes its plans a frame later.
                if (!isBusy && !wasBusy && allocations[^1] > 0) { count++; }
                wasBusy = isBusy;
            }
            return count;
        }

        (int Arrivals, int Fighting, int Signs) Count() => (
            arrivals, Npcs.SpawnedSquads.Count(static squad => squad.IsInCombat), signs.Children.Count(static sign => sign.SceneObject.IsActive));
    }

    private void Start(int seed)
    {
        spawner = CrowdedReef.Start(seed);
        PlayerManager.Required.deadpool = true;
        Frames(10);
        hunter = new SimplePlayer(Model);
    }

    private void Live(int minutes)
    {
        for (int second = 1; second <= minutes * 60; second++)
        {
            for (int frame = 0; frame < FramesPerSecond; frame++)
            {
                if (isHunting) { Hunt(); }
                Step(1f / FramesPerSecond);
            }
            AssertBooksAreInOrder();
            AssertEverybodyRoams();
        }
    }

    private void Step(float seconds)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(1, seconds);
        allocations.Add(GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>Goes for the nearest, and bites once it is there.</summary>
    private void Hunt()
    {
        SimplePlayer.TakeTalents();
        Tovik.Input.MoveInput = Vector2.Zero;
        if (Model.player.combat.HasAttackTarget) { Tovik.Input.OnAttack(); }
        var prey = Npcs.Npcs
            .Where(static npc => npc.combat.damageTaker.IsAlive && !Family.npcToFamilyMemberModel.ContainsKey(npc))
            .MinBy(static npc => Vector3.DistanceSquared(npc.movement.Position, PlayerPosition));
        if (prey is not null && Vector3.Distance(prey.movement.Position, PlayerPosition) > 2.5f) { hunter.SwimTo(prey.movement.Position); }
    }

    /// <summary>Each creature, squad and habitat is known to everybody who has to know it, and to nobody else.</summary>
    private void AssertBooksAreInOrder()
    {
        var members = Npcs.Squads.SelectMany(static squad => squad.members).ToHashSet();
        Assert.Equal(members, Npcs.Npcs);
        Assert.Equal(members, Npcs.NpcToSquad.Keys.ToHashSet());
        Assert.Equal(WildSquads.ToHashSet(), spawner.SquadModels);
        Assert.Equal(WildSquads.Where(static squad => squad.post is null).ToHashSet(), HabitatArea.Instances.Select(static habitat => habitat.Owner).OfType<SquadModel>().ToHashSet());

        var spawned = Npcs.SpawnedSquads.SelectMany(static squad => squad.members).ToHashSet();
        Assert.Equal(spawned, Npcs.SpawnedNpcs);
        Assert.Equal(spawned, ProjectContext.Container!.Resolve<NpcRegistry>().NpcModelToController.Keys.ToHashSet());
        // The player fights, too.
        Assert.Equal(spawned.Count + 1, ProjectContext.Container.Resolve<CombatEntityRegistry>().DamageTakerToMovementModel.Count);
        Assert.Equal(Npcs.SpawnedSquads.Count, spawner.SpawnObjectToData.Count + Family.spawnedMembers.Count);
        Assert.Equal(Npcs.SpawnedSquads.Count, Scenes.FindAll<Squad>(inactive: true).Count);
    }

    /// <summary>Whoever is at peace gets about, and nobody fights with the player far away.</summary>
    private void AssertEverybodyRoams()
    {
        foreach (var gone in walks.Keys.Except(Npcs.SpawnedNpcs).ToList())
        {
            walks.Remove(gone);
        }
        // The family is in the player's fights wherever it is.
        foreach (var squad in WildSquads.Where(static squad => squad.IsInCombat))
        {
            Assert.Contains(squad.members, static member => Vector3.Distance(member.movement.Position, PlayerPosition) < 40);
        }
        foreach (var npc in Npcs.SpawnedNpcs.Except(Family.npcToFamilyMemberModel.Keys))
        {
            var place = npc.movement.Position;
            Assert.True(Navigation.FindNearest(place, 20, out _), $"{npc.ArchetypeId} is at {place}");
            bool isStaying = Npcs.NpcToSquad[npc] is { IsInCombat: true } or { post: not null };
            if (isStaying || !walks.TryGetValue(npc, out var walk))
            {
                walks[npc] = (place, 0, 0);
                continue;
            }
            walk = (place, walk.Way + Vector3.Distance(place, walk.Place), walk.Seconds + 1);
            // A ray rests a lot, but whoever is caught gets nowhere.
            if (walk.Seconds == 60)
            {
                Assert.True(walk.Way > 5, $"{npc.ArchetypeId} got {walk.Way:0} m in a minute, at {place}");
                walk = (place, 0, 0);
            }
            walks[npc] = walk;
        }
    }
}
