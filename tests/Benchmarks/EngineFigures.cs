/*
 * Times ray casts, navigation queries, template copies, crowded agents and plain component
 * updates, and prints each figure through Figures. Measure must first add the terrain and bake the
 * navigation from its field, since the queries and the agents rest on both. MeasureAgents goes on
 * in that same world, while MeasureComponents resets the class state and therefore comes last. The
 * random places come from one generator with a fixed seed, so an added draw shifts all that are
 * drawn after it.
 */
namespace Shoalkin.Benchmarks;

/// <summary>What the layer below the game costs, on a hilly seabed of 500 by 500.</summary>
internal static class EngineFigures
{
    private const float Side = 500;

    private static readonly Random random = new(1);

    public static void Measure()
    {
        ClassState.Reset();
        using var turn = GameThread.Enter();
        var ground = new SceneObject("ground").Add(new Terrain { Field = Hills() });
        var geometry = new NavGeometry();
        geometry.AddGround(ground.Field, default);
        Navigation.Bake(geometry, new NavSettings());

        var places = new Vector3[1000];
        for (int i = 0; i < places.Length; i++)
        {
            places[i] = AnyPlace();
        }
        // The hills stay between -6 and 6, so a ray from 30 down to -70 starts above them and
        // passes their whole range. The remainder lets 10,000 calls go round the thousand places
        // ten times.
        Figures.Print("ray against the seabed",
            Figures.Microseconds(i => Physics.CastRay(places[i % 1000] + new Vector3(0, 30, 0), -Vector3.UnitY, 100, LayerMask.All, out _), 10_000), "us");
        Figures.Print("nearest navigation point",
            Figures.Microseconds(i => Navigation.FindNearest(places[i % 1000] + new Vector3(0, 3, 0), 10, out _), 10_000), "us");

        var path = new NavPath();
        Figures.Print("path of 200 m", Figures.Microseconds(i =>
        {
            // X is replaced by 100 to 199, so that the goal, 200 further on, lies at 300 to 399
            // and both ends stay within the side of 500.
            var from = places[i % 1000] with { X = 100 + (i % 100) };
            Navigation.FindPath(from, from + new Vector3(200, 0, 0), NavAreas.All, path);
        }, 200), "us");

        var creature = new Template("creature", root =>
        {
            root.Add<NavAgent>();
            root.Add(new SphereCollider { IsTrigger = true });
            for (int i = 0; i < 7; i++)
            {
                root.AddChild($"part {i}").Add<Ticker>();
            }
        });
        // Destroying the copy at once is part of the figure, and it keeps copies from piling up
        // from call to call. The index needs no remainder, as 200 calls stay below the thousand
        // places.
        Figures.Print("a copied creature template", Figures.Microseconds(i => creature.Create(position: places[i]).DestroyNow(), 200), "us");

        MeasureAgents(places);
        MeasureComponents();
    }

    private static void MeasureAgents(Vector3[] places)
    {
        for (int i = 0; i < 200; i++)
        {
            // Close together, so that they really have somebody to avoid.
            var place = new Vector3(200 + (places[i].X / 10), 0, 200 + (places[i].Z / 10));
            new SceneObject("agent") { Transform = { Position = place } }.Add(new NavAgent { Speed = 5 });
        }
        // Added after the agents, because the guide collects them only once, when it starts.
        new SceneObject("guide").Add<Guide>();
        // The times come back sorted, so index 500 of 1000 is the median.
        var (times, _) = Figures.Frames(1000);
        Figures.Print("200 agents avoiding each other, one frame", times[500], "ms");
    }

    private static void MeasureComponents()
    {
        ClassState.Reset();
        using var turn = GameThread.Enter();
        for (int i = 0; i < 5000; i++)
        {
            new SceneObject("ticker").Add<Ticker>();
        }
        var (times, bytes) = Figures.Frames(1000);
        Figures.Print("5000 updating components, one frame", times[500], "ms");
        Figures.Print("allocated in such a frame", bytes, "bytes");
    }

    private static Vector3 AnyPlace() => new(random.NextSingle() * Side, 0, random.NextSingle() * Side);

    private static HeightField Hills()
    {
        // 251 points leave 250 gaps of 2, which together make the side of 500.
        var hills = new HeightField(251, 251, Side / 250);
        for (int row = 0; row < hills.Rows; row++)
        {
            for (int column = 0; column < hills.Columns; column++)
            {
                hills[column, row] = 6 * MathF.Sin(column * 0.05f) * MathF.Cos(row * 0.04f);
            }
        }
        return hills;
    }

    private sealed class Ticker : Component
    {
        private float time;

        protected override void OnUpdate() => time += Time.Delta;
    }

    /// <summary>Sends every agent somewhere else as soon as it has arrived.</summary>
    private sealed class Guide : Component
    {
        private readonly List<NavAgent> agents = [];

        protected override void OnStart() => Scenes.FindAll(agents);

        protected override void OnUpdate()
        {
            foreach (var agent in agents)
            {
                if (agent.RemainingDistance > 1) { continue; }
                // Drawn from the same square of 50 by 50 in which the agents began, so the crowd
                // stays dense however long it is measured.
                agent.SetDestination(new Vector3(200 + (random.NextSingle() * 50), 0, 200 + (random.NextSingle() * 50)));
            }
        }
    }
}
