using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>A crowded reef, and a player in it who hunts everything and cannot die.</summary>
public class SquadsInTheReefTests : WorldTest
{
    private const int SquadCount = 50;
    private const int FramesPerSecond = 20;

    private readonly Dictionary<NpcModel, (Vector3 Place, float Way, int Seconds)> walks = [];
    private readonly List<long> allocations = [];
    private EnemySpawner spawner = null!;
    private SimplePlayer hunter = null!;
    private bool isHunting;

    private static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    private static NpcSystemModel Npcs => Model.npcSystem;

    private static Vector3 PlayerPosition => Model.player.movement.Position;

    [Fact]
    public void Fifty_squads_live_hunt_and_are_hunted_for_ten_minutes()
    {
        Start();
        Assert.Equal(SquadCount, Npcs.Squads.Count);

        // First with all of them in the world at once, in peace.
        Live(minutes: 2);
        Assert.InRange(allocations.Count(static bytes => bytes > 0), 0, allocations.Count / 40);
        Assert.False(Model.player.combat.IsInCombat);

        isHunting = true;
        int deaths = 0, escapes = 0;
        NpcModel.Died += (_, _) => deaths++;
        Model.player.combat.IsInCombatStateChanged += (_, args) => escapes += args.cause == PlayerCombatModel.ChangeCombatStateCause.EscapedFight ? 1 : 0;
        Live(minutes: 4);
        Assert.InRange(deaths, 10, 100);
        Assert.InRange(Npcs.SpawnedSquads.Count, SquadCount - deaths, SquadCount);
        Assert.Equal(Npcs.Squads, Npcs.SpawnedSquads);

        // Then as the game is played, with new squads in place of the dead.
        NpcManager.Instance.graphicConfig.graphicRange = 90;
        Live(minutes: 4);
        Assert.InRange(Npcs.Squads.Count, SquadCount - 5, SquadCount);
        Assert.InRange(Npcs.SpawnedSquads.Count, 1, 25);
        Assert.Equal([], Faults);
    }

    private void Start()
    {
        Dice.Seed(1);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        for (int i = HabitatArea.Instances.Count; i < SquadCount + 8; i++)
        {
            AddHabitat();
        }
        spawner = Scenes.FindFirst<EnemySpawner>()!;
        spawner.squadCountMin = SquadCount;
        spawner.squadCountMax = new IntPBI(SquadCount, SquadCount);
        NpcManager.Instance.graphicConfig.graphicRange = 1000;
        PlayerManager.Instance.deadpool = true;
        Frames(10);
        hunter = new SimplePlayer(Model.player, Model.foodSystem, Model.npcSystem);
    }

    private static void AddHabitat()
    {
        var place = new Vector3(Dice.Float(-200, 200), 0, Dice.Float(-200, 200));
        Navigation.FindNearest(place, 200, out var ground);
        var habitat = new SceneObject("Habitat") { Transform = { Position = ground.Position, LocalScale = new Vector3(30, 1, 30) } };
        habitat.Add<NPCPatrolZone>();
        habitat.Add<HabitatArea>();
    }

    private void Live(int minutes)
    {
        for (int second = 1; second <= minutes * 60; second++)
        {
            for (int frame = 0; frame < FramesPerSecond; frame++)
            {
                if (isHunting) { Hunt(); }
                long before = GC.GetAllocatedBytesForCurrentThread();
                Frames(1, 1f / FramesPerSecond);
                allocations.Add(GC.GetAllocatedBytesForCurrentThread() - before);
            }
            AssertBooksAreInOrder();
            AssertEverybodyRoams();
        }
    }

    /// <summary>Goes for the nearest, and strikes by itself once it is there.</summary>
    private void Hunt()
    {
        if (LevelWindow.Instance.IsOpened) { LevelWindow.Instance.GetTalent1(); }
        Tovik.Input.MoveInput = Vector2.Zero;
        var prey = Npcs.Npcs
            .Where(static npc => npc.combat.damageTaker.CurLifeState == EntityLifeState.Active)
            .MinBy(static npc => Vector3.DistanceSquared(npc.movement.Position, PlayerPosition));
        if (prey is not null && Vector3.Distance(prey.movement.Position, PlayerPosition) > 2.5f) { hunter.SwimTo(prey.movement.Position); }
    }

    /// <summary>Each creature, squad and habitat is known to everybody who has to know it, and to nobody else.</summary>
    private void AssertBooksAreInOrder()
    {
        var members = Npcs.Squads.SelectMany(static squad => squad.members).ToHashSet();
        Assert.Equal(members, Npcs.Npcs);
        Assert.Equal(members, Npcs.NpcToSquad.Keys.ToHashSet());
        Assert.Equal(Npcs.Squads, spawner.SquadModels);
        Assert.Equal(Npcs.Squads, HabitatArea.Instances.Select(static habitat => habitat.Owner).OfType<SquadModel>().ToHashSet());

        var spawned = Npcs.SpawnedSquads.SelectMany(static squad => squad.members).ToHashSet();
        Assert.Equal(spawned, Npcs.SpawnedNpcs);
        Assert.Equal(spawned, ProjectContext.Container!.Resolve<NpcRegistry>().NpcModelToController.Keys.ToHashSet());
        // The player fights, too.
        Assert.Equal(spawned.Count + 1, ProjectContext.Container.Resolve<CombatEntityRegistry>().DamageTakerToMovementModel.Count);
        Assert.Equal(Npcs.SpawnedSquads.Count, spawner.SpawnObjectToData.Count);
        Assert.Equal(Npcs.SpawnedSquads.Count, Scenes.FindAll<Squad>(inactive: true).Count);
    }

    /// <summary>Whoever is at peace gets about, and nobody fights with the player far away.</summary>
    private void AssertEverybodyRoams()
    {
        foreach (var gone in walks.Keys.Except(Npcs.SpawnedNpcs).ToList())
        {
            walks.Remove(gone);
        }
        foreach (var squad in Npcs.SpawnedSquads.Where(static squad => squad.IsInCombat))
        {
            Assert.Contains(squad.members, static member => Vector3.Distance(member.movement.Position, PlayerPosition) < 40);
        }
        foreach (var npc in Npcs.SpawnedNpcs)
        {
            var place = npc.movement.Position;
            Assert.True(Navigation.FindNearest(place, 20, out _), $"{npc.ArchetypeId} is at {place}");
            bool isInCombat = Npcs.NpcToSquad[npc].IsInCombat;
            if (isInCombat || !walks.TryGetValue(npc, out var walk))
            {
                walks[npc] = (place, 0, 0);
                continue;
            }
            walk = (place, walk.Way + Vector3.Distance(place, walk.Place), walk.Seconds + 1);
            if (walk.Seconds == 60)
            {
                Assert.True(walk.Way > 15, $"{npc.ArchetypeId} got {walk.Way:0} m in a minute, at {place}");
                walk = (place, 0, 0);
            }
            walks[npc] = walk;
        }
    }
}
