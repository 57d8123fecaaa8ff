/*
 * Checks the built reef: that things appear where creatures can swim, that plants and stones look
 * whole, and that the borders hold. The constructor registers and loads the place under a name of
 * its own and steps one frame, and as xUnit makes a new instance for each test, all of them start
 * from a freshly loaded reef. They then compare renderers, terrain, colliders and navigation with
 * one another; only the test of fallen stones makes a ReefPlan and reads that instead.
 */
using System.Linq;
using System.Threading.Tasks;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

public class MainSceneTests : WorldTest
{
    public MainSceneTests()
    {
        Scenes.Register("Reef", _ => MainScene.BuildPlace());
        Scenes.Active = Scenes.Load("Reef");
        Frames(1);
    }

    [Fact]
    public void Everything_appears_where_creatures_can_go_and_no_rock_is()
    {
        var points = new List<(string Name, Vector3 Place)>();
        foreach (var cave in Cave.SimpleCaves) { points.Add((cave.Name, cave.PlayerSpawnPoint.Position)); }
        foreach (var point in FoodSpawnPoint.Instances) { points.Add((point.Name, point.Position)); }
        foreach (var point in ResourceSpawnPoint.Instances) { points.Add((point.Name, point.Position)); }

        foreach (var habitat in HabitatArea.Instances)
        {
            foreach (var zone in habitat.PatrolZones) { points.Add((habitat.Name, zone.Transform.Position)); }
        }

        var seabed = Scenes.FindFirst<Terrain>()!;
        Assert.InRange(Cave.SimpleCaves.Count, 3, 20);
        Assert.Contains(Cave.SimpleCaves, cave => cave.MinPlayerLevel == 1);
        Assert.InRange(FoodSpawnPoint.Instances.Count, 200, 260);
        // Seventy-six coins lie about at a time, and as many places rest.
        Assert.InRange(ResourceSpawnPoint.Instances.Count, 130, 170);
        foreach (var sight in ReefMap.Sights)
        {
            // Around each sight, within 21 and regardless of height, a few of the coins must lie
            // at hard places, so that going there is rewarded.
            Assert.InRange(ResourceSpawnPoint.Instances.Count(point => point.isHardPlace && Vector2.Distance(new(point.Position.X, point.Position.Z), sight) < 21), 4, 8);
        }
        Assert.All(points, point =>
        {
            // Points may float above the ground, so what lies below is looked up first and the
            // checks after this one use that spot. The start is raised by 1, for a point exactly
            // on the ground.
            Assert.True(Physics.CastRay(point.Place + Vector3.UnitY, -Vector3.UnitY, 1000, Layers.Solid, out var ground), $"{point.Name} is not above ground");
            // Over a low coral one swims as over the sand.
            Assert.True(ground.Point.Y < seabed.HeightAt(ground.Point) + 0.8f, $"{point.Name} is on top of a {ground.Collider.SceneObject.Name}");
            Assert.True(Navigation.FindNearest(ground.Point, 1, out _), $"{point.Name} is off the mesh");
            // The sphere spans 0.7 to 2.3 above the ground, where a swimmer would be, so low
            // things on the seabed do not count as rock.
            Assert.False(Physics.AnyInSphere(ground.Point + new Vector3(0, 1.5f, 0), 0.8f, LayerMask.Of(Layers.Obstacle)), $"{point.Name} is in a rock");
        });
    }

    [Fact]
    public void What_grows_neither_shrinks_nor_moves_when_a_simpler_shape_takes_over()
    {
        var plants = Scenes.FindAll<ScatterRenderer>().Where(static plant => plant.MiddleMesh is not null).ToList();

        Assert.True(plants.Count > 5);
        Assert.All(plants, static plant =>
        {
            var (near, middle) = (plant.Mesh.Bounds, plant.MiddleMesh!.Bounds);
            // Half the diagonal of the box sets the scale for both tolerances: a plant with 5 here
            // may shift or change by less than 0.3.
            float size = near.Extents.Length();
            Assert.True(Vector3.Distance(near.Center, middle.Center) < size * 0.06f, $"{plant.SceneObject.Name} jumps aside");
            Assert.True(Vector3.Distance(near.Extents, middle.Extents) < size * 0.06f, $"{plant.SceneObject.Name} is of another size");
            // A middle mesh that keeps 80 percent of the triangles or more would not be worth the
            // switch.
            Assert.True(plant.MiddleMesh.Triangles.Length < plant.Mesh.Triangles.Length * 0.8f, $"{plant.SceneObject.Name} is hardly simpler");
        });
    }

    /// <summary>They have no lower side: one saw where it was missing.</summary>
    [Fact]
    public async Task No_fallen_stone_ends_above_the_ground()
    {
        var plan = await ReefPlan.Make();
        int all = 0, open = 0;
        // Plants and Copies run in parallel, so they are paired before the stones are picked by
        // name.
        foreach (var (kind, places) in plan.Plants.Zip(plan.Copies).Where(static one => one.First.Name == "Fallen stones"))
        {
            // Corners below the stone's own zero are those meant to be buried, and any of them
            // above the ground shows the missing side.
            Vector3[] rim = [.. kind.Near.Vertices.Where(static corner => corner.Y < 0)];
            all += places.Length;
            open += places.Count(place => Array.Exists(rim, corner => IsAbove(Vector3.Transform(corner, place))));
        }
        Assert.True(all > 5000 && open < all * 0.005f, $"{open} of {all} stones end above the ground.");

        // The field counts from the corner of the reef, while the stones are placed around its
        // middle, hence the shift by half a side.
        bool IsAbove(Vector3 corner) => corner.Y > plan.Field.HeightAt(corner.X + (ReefMap.Side / 2), corner.Z + (ReefMap.Side / 2)) + 0.02f;
    }

    [Fact]
    public void Nothing_grows_through_the_plates_of_a_coral()
    {
        // Splits the plants in two by one question: under true are the table corals, whose plates
        // need room, and under false the others that give way and cast a shadow.
        var plants = Scenes.FindAll<ScatterRenderer>().Where(static plant => plant.GivesWay && plant.HasShadow).ToLookup(static plant => plant.SceneObject.Name == "Table coral");
        var plates = plants[true].SelectMany(static plant => plant.Places).ToList();

        Assert.True(plates.Count > 50);
        // The vertical scale of a coral serves as the measure of its plates, so one scaled by 2
        // keeps a distance of 1.8 free.
        Assert.All(plants[false], plant => Assert.All(plant.Places, place =>
            Assert.DoesNotContain(plates, plate => Vector3.Distance(plate.Translation, place.Translation) < plate.M22 * 0.9f)));
    }

    [Fact]
    public void Lanterns_light_up_the_ground_around_them()
    {
        var seabed = Scenes.FindFirst<Terrain>()!;
        var lanterns = Scenes.FindAll<ScatterRenderer>().Single(static plant => plant.SceneObject.Name == "Deep lantern").Places;
        // Near the rim the sand is bright already.
        var places = lanterns.Select(static lantern => new Vector2(lantern.M41, lantern.M43)).Where(static place => Ground.TintAt(place).G < 0.6f).ToList();

        Assert.True(places.Count > 100);
        Assert.All(places, place =>
        {
            var corner = (place + new Vector2(ReefMap.Side / 2)) / GroundShape.CellSize;
            // The tint is stored by grid corner, so the place is shifted to count from the reef's
            // corner, divided by the cell size and rounded to the nearest one. Its blue must
            // exceed what the sand would have without a lantern.
            Assert.True(seabed.Tint![(int)MathF.Round(corner.X), (int)MathF.Round(corner.Y)].B > Ground.TintAt(place).B + 0.05f, $"It is dark at {place}");
        });
    }

    [Fact]
    public void Nobody_gets_over_the_walls_or_out_of_the_water()
    {
        var middle = new Vector3(0, 70, 0);
        for (int degrees = 0; degrees < 360; degrees += 5)
        {
            var way = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, degrees));
            Assert.True(Physics.CastSphere(middle, 0.4f, way, 400, LayerMask.Of(Layers.Border), out var wall), $"{degrees} degrees are open");
            Assert.InRange(wall.Distance, 180, 280);
            // This second cast begins at height 0, 150 out from the middle, and goes straight up
            // to find the lid that keeps swimmers below the surface.
            Assert.True(Physics.CastSphere(way * 150, 0.4f, Vector3.UnitY, 100, LayerMask.Of(Layers.Border), out var surface));
            Assert.InRange(surface.Point.Y, 68, 72);
        }
    }

    [Fact]
    public void Whoever_gets_no_farther_has_a_wall_before_the_eyes()
    {
        var ground = Scenes.FindFirst<Terrain>()!;
        for (int degrees = 0; degrees < 360; degrees += 4)
        {
            var way = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, degrees));
            Physics.CastSphere(new Vector3(0, 70, 0), 0.1f, way, 400, LayerMask.Of(Layers.Border), out var end);
            // Some walls within the reef end at the surface as well.
            if (ground.HeightAt(way * end.Distance) > 69) { continue; }
            // Looks at the ground from 2 to 24 beyond the border. Its highest point must stand
            // more than 9 over the foot, so that the invisible border has rock behind it.
            float crest = Enumerable.Range(1, 12).Select(step => ground.HeightAt(way * (end.Distance + (step * 2)))).Max();
            Assert.True(crest - ground.HeightAt(way * end.Distance) > 9, $"Open water ends at {way * end.Distance}.");
        }
    }

    [Fact]
    public void One_can_swim_from_every_cave_to_every_other()
    {
        var path = new NavPath();
        foreach (var from in Cave.SimpleCaves)
        {
            foreach (var to in Cave.SimpleCaves)
            {
                // Both directions of a pair are searched, as a way down need not be a way back up.
                Assert.True(Navigation.FindPath(from.Transform.Position, to.Transform.Position, NavAreas.All, path));
                Assert.Equal(PathStatus.Complete, path.Status);
            }
        }
    }

    /// <summary>Whoever had left it swam over a ledge, and was sent 300 m round the rock to get back.</summary>
    [Fact]
    public void The_canyon_opens_to_the_deep_by_a_slope()
    {
        var way = new NavPath();
        Assert.True(Navigation.FindNearest(new Vector3(150, 41, 90), 5, out var canyon));
        Assert.True(Navigation.FindNearest(new Vector3(150, 28, 125), 5, out var deep));
        Assert.True(Navigation.FindPath(deep.Position, canyon.Position, NavAreas.All, way));
        // The two points are about 37 apart in a straight line. The lower bound is slightly less
        // because both ends are moved to the nearest mesh, and the upper one rules out a detour
        // round the rock.
        Assert.InRange(way.Length, 35, 60);
    }

    [Fact]
    public void Squads_have_room_to_roam_and_newcomers_are_left_alone()
    {
        var start = Cave.SimpleCaves.Find(static cave => cave.MinPlayerLevel == 1)!.Transform.Position;
        Assert.InRange(HabitatArea.Instances.Count, 45, 85);
        Assert.All(HabitatArea.Instances, habitat =>
        {
            Assert.InRange(habitat.PatrolZones.Count, 1, 3);
            Assert.All(habitat.PatrolZones, zone =>
            {
                // The lower bound of 40 is what keeps squads away from the cave where players of
                // level 1 begin.
                Assert.InRange(Vector3.Distance(start, zone.Transform.Position), 40, 1000);
                int open = 0;
                for (int i = 0; i < 100; i++)
                {
                    var point = zone.GetRandomPoint();
                    // Random points can hang well above the seabed, so the search reaches 20, but
                    // only a spot within 1 sideways counts as open. At least half of the hundred
                    // must be, since the points are drawn at random and a zone may overlap some
                    // rock.
                    if (Navigation.FindNearest(point, 20, out var ground) && Vector3.Distance(ground.Position with { Y = 0 }, point with { Y = 0 }) < 1) { open++; }
                }
                Assert.InRange(open, 50, 100);
            });
        });
    }
}
