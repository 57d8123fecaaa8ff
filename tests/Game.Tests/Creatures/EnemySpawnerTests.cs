/*
 * Tests how the sea is stocked with squads of enemies: at the start, after losses and after a full
 * respawn. Start builds the field, the camera and the spawner, and has to run first in a test
 * because it fills the spawner and camera fields. From there a test moves the camera, destroys or
 * kills squads and lets frames pass, then looks at the spawner's counts and those of the NPC
 * system. Bringing the camera close to a squad is what gives it a body.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Forty-nine habitats on a flat seabed, from the game's start on. Nobody is near the camera unless the test says so.</summary>
public class EnemySpawnerTests : WorldTest
{
    private const float Side = 700;

    private EnemySpawner spawner = null!;
    private Transform camera = null!;

    /// <summary>
    /// Resolved anew on every read, so it goes with whatever container Newcomer holds at that
    /// moment.
    /// </summary>
    private static NpcSystemModel Npcs => Newcomer.Container.Resolve<NpcSystemModel>();

    [Fact]
    public void The_sea_is_full_from_the_start_with_all_kinds_in_their_shares()
    {
        Start();
        Assert.Equal((40, 3), (spawner.EnemySquadsCount, spawner.MinibossSquadModels.Count));
        Assert.All(spawner.SquadModels, static squad => Assert.Same(squad, HabitatArea.Instances[squad.habitatId].Owner));
        var counts = Npcs.Npcs.CountBy(static npc => npc.ArchetypeId).ToDictionary();
        // Some come later.
        var (now, later) = (spawner.archetypesPriorities.FindAll(static kind => kind.MinLevel == 1), spawner.archetypesPriorities.FindAll(static kind => kind.MinLevel > 1));
        float shares = now.Sum(static kind => kind.Priority);
        // Of 50 NPCs, a kind with priority 2 out of a sum of 10 should have 10, give or take 2.
        // The indexer throws for a kind that is missing, so at least one NPC of each early kind
        // has to be there.
        Assert.All(now, kind => Assert.Equal(Npcs.Npcs.Count * kind.Priority / shares, counts[kind.ArchetypeId], 2f));
        Assert.All(later, kind => Assert.DoesNotContain(kind.ArchetypeId, counts));
    }

    [Fact]
    public void New_squads_take_the_place_of_the_dead_where_nobody_looks()
    {
        Start();
        var former = spawner.SquadModels.ToHashSet();
        // Of the 40 squads 37 are no minibosses, so 17 of those are left. The list is complete
        // before the first Destroy, which could otherwise change the set while the query still
        // reads it.
        foreach (var squad in spawner.SquadModels.Except(spawner.MinibossSquadModels).Take(20).ToList())
        {
            Newcomer.Container.Resolve<SquadModelFactory>().Destroy(squad);
        }
        // So many at once, and one more of those that take their time.
        Frames(1);
        Assert.Equal((30, 31), (spawner.squadCountMin, spawner.SimpleEnemySquadsCount));
        // The next one is due between 14 and 16 seconds after the last: the count holds at 31,
        // then goes up by one.
        Frames(20 * 14, 1 / 20f);
        Assert.Equal(31, spawner.SimpleEnemySquadsCount);
        Frames(20 * 2, 1 / 20f);
        Assert.Equal(32, spawner.SimpleEnemySquadsCount);
        Assert.All(spawner.SquadModels.Except(former), squad =>
            Assert.True(Vector3.Distance(HabitatArea.Instances[squad.habitatId].Center, camera.Position) > 135));
    }

    [Fact]
    public void Fewer_minibosses_live_after_one_has_died()
    {
        Start();
        // The first gap in a game is closed at once.
        Kill();
        Frames(20 * 10, 1 / 20f);
        Assert.Equal(3, spawner.MinibossSquadModels.Count);
        // Counted from this second death, the gap is still open after 45 seconds and closed after
        // 65.
        Kill();
        Frames(20 * 45, 1 / 20f);
        Assert.Equal(2, spawner.MinibossSquadModels.Count);
        Frames(20 * 20, 1 / 20f);
        Assert.Equal(3, spawner.MinibossSquadModels.Count);

        // The camera goes to the squad first, because its members can die here only once FindView
        // has a view to return. Afterwards it goes back up, so that the replacement is made with
        // nobody near.
        void Kill()
        {
            var squad = spawner.MinibossSquadModels.First();
            camera.Position = squad.members[0].movement.Position;
            Frames(10);
            foreach (var member in spawner.FindView(squad)!.AliveMembers.ToList())
            {
                member.DamageTaker.Die();
            }
            camera.Position = new Vector3(0, 500, 0);
            Frames(10);
            Assert.DoesNotContain(squad, spawner.SquadModels);
        }
    }

    [Fact]
    public void All_can_be_replaced_at_once()
    {
        Start();
        LookAtOne();
        Frames(10);
        Assert.NotEmpty(Npcs.SpawnedSquads);
        var former = spawner.SquadModels.ToHashSet();
        int respawns = 0;
        EnemySpawner.FullRespawnOccurred += (_, _) => respawns++;
        // The initial spawn by itself raises no event. The former squads were noted before it, so
        // none of them may outlive the two calls.
        spawner.PerformInitialSpawn();
        Assert.Equal(0, respawns);
        spawner.FullRespawn();
        Assert.Equal(1, respawns);
        Assert.Empty(former.Intersect(Npcs.Squads));
        Assert.Equal(40, Npcs.Squads.Count);
        Assert.Empty(Npcs.SpawnedSquads);
        // The camera still stands where an old squad was, so it has to be sent to one of the new.
        LookAtOne();
        Frames(10);
        Assert.NotEmpty(Npcs.SpawnedSquads);

        void LookAtOne() => camera.Position = spawner.SquadModels.First().members[0].movement.Position;
    }

    private void Start()
    {
        Field.Start(Side, () =>
        {
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
            camera = new SceneObject("Camera") { Transform = { Position = new Vector3(0, 500, 0) } }.Add<Engine.Graphics.Camera>().Transform;
            for (int i = 0; i < 49; i++)
            {
                // Seven rows of seven, 95 apart and centred on the origin: i = 0 gives (-285, 0,
                // -285), i = 24 the origin and i = 48 (285, 0, 285).
                var place = new Vector3((i % 7) - 3, 0, (i / 7) - 3) * 95;
                var habitat = new SceneObject("Habitat") { Transform = { Position = place, LocalScale = new Vector3(30, 1, 30) } };
                habitat.Add<NPCPatrolZone>();
                habitat.Add<HabitatArea>();
            }
            spawner = EnemySquads.AddSpawner();
            spawner.squadCountMin = 30;
            spawner.squadCountMax = new IntPBI(40, 40);
            spawner.minibossCountMax = new IntPBI(3, 3);
        });
        // Far less than the camera's height of 500, so squads on the seabed have no bodies until a
        // test brings the camera down.
        NpcManager.Required.graphicConfig.graphicRange = 90;
    }
}
