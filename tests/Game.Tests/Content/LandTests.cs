/*
 * Checks the forest by measuring it: navigation queries, rays against the colliders, and a
 * simulated walker stand in for a player. Two tests need only the data of ForestPlan.Make; the
 * others call ForestScene.BuildPlace first, because the spawn points, renderers, terrain and
 * navigation they ask for are read from the built place. Many tests collect the offending places
 * in a list and compare it with an empty one, so that a failure names them, and first demand a
 * minimum count, so that a forest without such things cannot pass.
 */
using System.Linq;
using System.Threading.Tasks;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

/// <summary>The woods as a walker meets them.</summary>
public class LandTests : WorldTest
{
    [Fact]
    public void Whoever_leaves_the_burrow_gets_to_all_places_where_things_live_and_lie()
    {
        ForestScene.BuildPlace();
        // The walk starts at the cave with the lowest level, wherever the list holds it.
        var start = Cave.SimpleCaves.OrderBy(static cave => cave.MinPlayerLevel).First().Transform.Position;
        var places = new List<(string Kind, Vector3 Place)>();
        Add(Cave.SimpleCaves);
        Add(Cave.BossCaves);
        Add(BossSpawnPoint.Instances);
        Add(HabitatArea_Legacy.Instances.SelectMany(static habitat => habitat.PatrolZones));
        Add(FoodSpawnPoint_Legacy.Instances);
        Add(HeapSpawnPoint.Instances);
        Add(ChestSpawnPoint.Instances);
        Add(ResourceSpawnPoint_Legacy.Instances);

        // Nobody but those who leave the forest goes under the spruces.
        int burrows = Cave.SimpleCaves.Count(static cave => cave.MinPlayerLevel < int.MaxValue);
        // A cave whose MinPlayerLevel is int.MaxValue is not counted as a burrow but as a hideout,
        // and the next line wants at least twenty of those.
        Assert.Equal((2, 1), (burrows, Cave.BossCaves.Count));
        Assert.True(Cave.SimpleCaves.Count - burrows >= 20, $"{Cave.SimpleCaves.Count - burrows} hideouts");
        Assert.True(HabitatArea_Legacy.Instances.Count >= 8, $"{HabitatArea_Legacy.Instances.Count} habitats");
        Assert.True(FoodSpawnPoint_Legacy.Instances.Count >= 60, $"{FoodSpawnPoint_Legacy.Instances.Count} places for food");
        Assert.True(ChestSpawnPoint.Instances.Count >= 20, $"{ChestSpawnPoint.Instances.Count} places for chests");
        // One key digs and opens.
        Assert.DoesNotContain(HeapSpawnPoint.Instances, static heap => ChestSpawnPoint.Instances.Exists(chest => Vector3.Distance(chest.Transform.Position, heap.Transform.Position) < 5));
        var path = new NavPath();
        // The query runs lazily while Assert.Equal enumerates it, and all searches write into the
        // same path, so the status has to be read right after its own search. A path that is found
        // but ends short of the goal counts as unreached, too.
        var unreached = places.Where(place => !Navigation.FindPath(start, place.Place, 1 << NavAreas.Walkable, path) || path.Status != PathStatus.Complete);
        Assert.Equal([], unreached);

        void Add(IEnumerable<Component> kind) => places.AddRange(kind.Select(static one => (one.GetType().Name, one.Transform.Position)));
    }

    [Fact]
    public void No_chest_stands_in_water()
    {
        ForestScene.BuildPlace();
        Assert.DoesNotContain(ChestSpawnPoint.Instances, static chest => IsInWater(chest.Transform.Position));
        Assert.DoesNotContain(HeapSpawnPoint.Instances, static heap => IsInWater(heap.Transform.Position));

        // The ray ends at the height of the place itself, so it meets water only if the surface
        // lies above that place. A chest on a bank higher than the brook is therefore dry.
        static bool IsInWater(Vector3 place) => Physics.CastRay(place with { Y = 80 }, -Vector3.UnitY, 80 - place.Y, LayerMask.Of(Layers.Water), out _, triggers: true);
    }

    /// <summary>One was a blue triangle as large as the picture.</summary>
    [Fact]
    public void Swallows_fly_over_the_eye_and_not_into_it()
    {
        ForestScene.BuildPlace();
        var flock = Scenes.FindAll<SkinnedMeshRenderer>().First(static body => body.SceneObject.Name == "Swallows");
        var eye = new SceneObject("Eye").Add<Camera>();
        Frames(2);
        // The eye is put exactly where the first bird is and then stays there, the hardest case
        // for a flock that has to keep its distance.
        eye.Transform.Position = PlaceOf(flock.BoneMatrices[0]);
        float nearest = float.MaxValue;
        for (int frame = 0; frame < 900; frame++)
        {
            Frames(1);
            foreach (var bone in flock.BoneMatrices) { nearest = MathF.Min(nearest, Vector3.Distance(PlaceOf(bone), eye.Transform.Position)); }
        }
        // The lower bound keeps the birds out of the eye during all 900 frames. The upper one
        // fails if they merely flew away, since some bird must come within 12 at least once.
        Assert.InRange(nearest, 4, 12);

        // Only the translation of the bone is added to the place of the flock, so this holds as
        // long as the flock's own object is neither turned nor scaled.
        Vector3 PlaceOf(Matrix4x4 bone) => flock.Transform.Position + bone.Translation;
    }

    [Fact]
    public void No_flower_hangs_over_a_hole_that_somebody_digs()
    {
        ForestScene.BuildPlace();
        var meadow = Scenes.FindAll<ScatterRenderer>().FindAll(static plant => plant.Name is "Daisies" or "Poppies");
        var flowers = meadow.SelectMany(static kind => kind.Places).ToList();
        Assert.True(flowers.Count > 2000, $"{flowers.Count} clumps of flowers");
        // The translation of a clump's matrix is where it stands. The distance includes height, so
        // on a steep slope a clump may be nearer to the heap sideways than 2.5.
        Assert.DoesNotContain(flowers, static flower => HeapSpawnPoint.Instances.Exists(heap => Vector3.Distance(heap.Transform.Position, flower.Translation) < 2.5f));
    }

    [Fact]
    public void Nobody_digs_in_a_bush()
    {
        ForestScene.BuildPlace();
        var bushes = Scenes.FindAll<ScatterRenderer>().Find(static plant => plant.Name == "Bushes")!.Places;
        Assert.True(bushes.Length > 100, $"{bushes.Length} bushes");
        Assert.DoesNotContain(HeapSpawnPoint.Instances, heap => bushes.Any(bush => Vector3.Distance(heap.Transform.Position, bush.Translation) < 4));
    }

    [Fact]
    public void No_stone_comes_through_the_floor_of_a_chest()
    {
        ForestScene.BuildPlace();
        var stones = Scenes.FindAll<ScatterRenderer>().FindAll(static thing => thing.Name is "Stones" or "Shore stones").SelectMany(static kind => kind.Places).ToList();
        Assert.True(stones.Count > 500, $"{stones.Count} stones");
        // Chests and heaps are checked as one list, because a stone must keep away from both.
        var chests = ChestSpawnPoint.Instances.Select(static chest => chest.Transform.Position).Concat(HeapSpawnPoint.Instances.Select(static heap => heap.Transform.Position)).ToList();
        Assert.Equal([], stones.Select(static stone => stone.Translation).Where(stone => chests.Exists(chest => Vector3.Distance(chest, stone) < 1)));
    }

    /// <summary>Its lower part is missing: on a slope it seemed to be cut off along a straight line.</summary>
    [Fact]
    public async Task No_stone_ends_above_the_ground()
    {
        var plan = await ForestPlan.Make();
        int all = 0;
        var open = new List<Vector3>();
        for (int i = 0; i < plan.Herbs.Count; i++)
        {
            // Herbs and HerbPlaces run in parallel, so the index must be kept when other plants
            // are skipped. Stones are told from them by a GrassAround above zero.
            if (plan.Herbs[i] is not { GrassAround: > 0 } kind) { continue; }
            // The eight lowest corners of the mesh stand for its open lower edge. They are taken
            // before the stone is turned and scaled, so they stay the same corners in all copies.
            Vector3[] rim = [.. kind.Mesh.Vertices.OrderBy(static corner => corner.Y).Take(8)];
            foreach (var stone in plan.HerbPlaces[i])
            {
                all++;
                // One corner in the air is enough to count the stone, as the gap would be seen
                // from that side.
                if (Array.Exists(rim, corner => IsAbove(Vector3.Transform(corner, stone)))) { open.Add(stone.Translation); }
            }
        }
        Assert.True(all > 500 && open.Count < all * 0.01f, $"{open.Count} of {all} stones end above the ground, as at {open.FirstOrDefault():0.0}.");

        // The corner is already in world space here, and the 0.02 forgives a gap too thin to
        // matter.
        bool IsAbove(Vector3 corner) => corner.Y > ForestMap.HeightAt(plan.Field, new Vector2(corner.X, corner.Z)) + 0.02f;
    }

    [Fact]
    public void The_standing_stones_are_felt_where_they_are_seen()
    {
        const float Step = 0.1f, Around = 3.5f, High = 8;
        ForestScene.BuildPlace();
        int seen = 0;
        var wrong = new List<Vector3>();
        // What is drawn, to be touched, too.
        foreach (var kind in Scenes.FindAll<ScatterRenderer>().FindAll(static thing => thing.Name == "Stone ring"))
        {
            foreach (var place in kind.Places)
            {
                Assert.True(Matrix4x4.Decompose(place, out var size, out var lean, out var foot));
                // The visible mesh gets a collider on the Item layer, apart from the Obstacle
                // layer of the real ones, so that a ray can ask for either shape alone.
                var look = new SceneObject("Look") { Layer = Layers.Item, Transform = { Position = foot, Rotation = lean, LocalScale = size } };
                look.Add(new MeshCollider { Mesh = kind.Mesh });
            }
        }
        foreach (var stone in Scenes.FindAll<Collider>().FindAll(static thing => thing.Name == "Standing stone"))
        {
            for (float x = -Around; x <= Around; x += Step)
            {
                for (float z = -Around; z <= Around; z += Step)
                {
                    var place = stone.Transform.Position + new Vector3(x, 0, z);
                    float look = Top(place, Layers.Item), touch = Top(place, Layers.Obstacle);
                    seen += look > 0 ? 1 : 0;
                    // Both heights are measured from the same place, so a stone that is seen but
                    // not felt is as wrong as one that is felt but not seen. A look of 2.5 and a
                    // touch of 2.1 differ by 0.4 and are noted.
                    if (MathF.Abs(look - touch) > 0.3f) { wrong.Add(place); }
                }
            }
        }
        Assert.True(seen > 1000, $"{seen} places on stones");
        // A tree stands by one.
        Assert.True(wrong.Count < seen / 50, $"{wrong.Count} of {seen} places, such as {wrong.FirstOrDefault()}");

        // Gives the height of the topmost surface over the place: a ray from 8 above that hits
        // after 5 yields 3, and one that hits nothing yields 0, the same as bare ground.
        static float Top(Vector3 place, int layer) =>
            Physics.CastRay(place + new Vector3(0, High, 0), -Vector3.UnitY, High, LayerMask.Of(layer), out var hit) ? High - hit.Distance : 0;
    }

    [Fact]
    public void Whoever_wades_up_the_brook_stands_in_water_all_the_way()
    {
        ForestScene.BuildPlace();
        var ground = Scenes.FindFirst<Terrain>()!;
        var dry = new List<Vector2>();
        foreach (var part in Brook.Parts)
        {
            for (int i = 1; i < part.Points.Length; i++)
            {
                // Points of the brook may lie far apart, so about ten places on the line between
                // two of them are tried.
                for (float share = 0; share < 1; share += 0.1f)
                {
                    var place = Vector2.Lerp(part.Points[i - 1], part.Points[i], share);
                    // The last 2 before the border are left out, as are parts of the brook beyond
                    // it.
                    if (ForestMap.DistanceFromMiddle(place) > ForestMap.Reach - 2) { continue; }
                    var sky = new Vector3(place.X, 80, place.Y);
                    // The ray starts above the trees' ground at 80 and reaches down to -20.
                    // Finding water is not enough: its surface must be more than 0.05 over the
                    // terrain, or the bed would stick out of it.
                    bool isWet = Physics.CastRay(sky, -Vector3.UnitY, 100, LayerMask.Of(Layers.Water), out var water, triggers: true) && water.Point.Y > ground.HeightAt(sky) + 0.05f;
                    if (!isWet) { dry.Add(place); }
                }
            }
        }
        Assert.Equal([], dry);
    }

    /// <summary>Rings and splashes come from whoever stands lower than the water.</summary>
    [Fact]
    public async Task All_water_that_somebody_can_wade_in_is_seen()
    {
        const float Step = 0.5f, Ankles = 0.15f, Faintest = 0.03f;
        const int Side = (int)(2 * ForestMap.Reach / Step);
        var plan = await ForestPlan.Make();
        // One flag for each half unit of a square that spans twice the Reach, row after row. Cell
        // i belongs to column i % Side and row i / Side, and PlaceOf turns these back into a
        // place.
        bool[] isSeen = new bool[Side * Side];
        foreach (var water in plan.Waters)
        {
            for (int i = 0; i < water.Triangles.Length; i += 3) { Look(water, water.Triangles[i], water.Triangles[i + 1], water.Triangles[i + 2]); }
        }
        int wet = 0;
        var unseen = new List<Vector2>();
        for (int i = 0; i < isSeen.Length; i++)
        {
            var place = PlaceOf(i % Side, i / Side);
            // Depth is the level of the brook less the height of the ground. With 0.1 of water
            // over the ground the place is skipped, with 0.2 it has to be covered by a visible
            // surface.
            if (ForestMap.DistanceFromMiddle(place) > ForestMap.Reach || Brook.LevelAt(place) - ForestMap.HeightAt(plan.Field, place) < Ankles) { continue; }
            wet++;
            // A fall is threads and foam, with gaps between them.
            bool isFalling = Brook.Nearest(place) is { Part.IsSteep: true, Distance: < Brook.HalfWidth + 1 } near && (near.Part.AirborneAt(near.Way - 0.5f) > 0 || near.Part.AirborneAt(near.Way + 0.5f) > 0);
            if (!isSeen[i] && !isFalling) { unseen.Add(place); }
        }
        Assert.True(wet > 5000, $"{wet} places in water");
        Assert.Equal([], unseen);

        static Vector2 PlaceOf(int column, int row) => (new Vector2(column, row) * Step) - new Vector2(ForestMap.Reach);

        void Look(Mesh water, int a, int b, int c)
        {
            float Opacity(int i) => ((Color)water.Colors[i]).A;
            Vector2 Corner(int i) => new(water.Vertices[i].X, water.Vertices[i].Z);
            // The triangle is seen from above, as its corner a and the two edges from there.
            var (from, ab, ac) = (Corner(a), Corner(b) - Corner(a), Corner(c) - Corner(a));
            float area = (ab.X * ac.Y) - (ab.Y * ac.X);
            // A triangle that stands upright covers nothing from above, and its area would be a
            // divisor of zero below.
            if (area == 0) { return; }
            var (low, high) = (Vector2.Min(Vector2.Min(from, Corner(b)), Corner(c)), Vector2.Max(Vector2.Max(from, Corner(b)), Corner(c)));
            // Rounds down to a cell, so 1.3 from the lower edge gives cell 2, and clamps, because
            // water may reach beyond the square and would otherwise index outside the array.
            int Cell(float way) => Math.Clamp((int)((way + ForestMap.Reach) / Step), 0, Side - 1);
            for (int row = Cell(low.Y); row <= Cell(high.Y); row++)
            {
                for (int column = Cell(low.X); column <= Cell(high.X); column++)
                {
                    var to = PlaceOf(column, row) - from;
                    // These are the weights of b and c at this place, and a has the rest. Dividing
                    // by the signed area makes them positive inside the triangle whichever way it
                    // is wound.
                    float toB = ((to.X * ac.Y) - (to.Y * ac.X)) / area, toC = ((ab.X * to.Y) - (ab.Y * to.X)) / area;
                    if (toB < 0 || toC < 0 || toB + toC > 1) { continue; }
                    float opacity = (Opacity(a) * (1 - toB - toC)) + (Opacity(b) * toB) + (Opacity(c) * toC);
                    // Surfaces overlap, so a cell once seen stays seen even if a fainter triangle
                    // comes later.
                    isSeen[(row * Side) + column] |= opacity > Faintest;
                }
            }
        }
    }

    [Fact]
    public void Nobody_lives_waits_or_is_sent_to_within_a_waterfall()
    {
        ForestScene.BuildPlace();
        var ground = Scenes.FindFirst<Terrain>()!.Field;
        // Only falls of the first part of the brook count, and of these only the ones inside the
        // forest and away from the pond.
        var falls = Brook.Parts[0].Falls().Where(static fall => ForestMap.DistanceFromMiddle(fall.Place) < ForestMap.Reach && LandShape.PondAt(fall.Place) > 1.3f).ToList();
        Assert.InRange(falls.Count, 8, 12);
        // A point slightly past the fall, along its flow, must have no navigation mesh of any
        // default area within 1, or creatures could be sent there.
        Assert.DoesNotContain(falls, fall => Navigation.FindNearest(ForestMap.OnGround(ground, fall.Place + (fall.Along * 0.8f)), 1, out _));
        // Nor in the foam that the pool carries off, where one sees it.
        var foams = Waterfall.All.Select(static fall => fall.ShapeFoam());
        // Vertices and colours are parallel arrays. The foam fades out through its alpha, so
        // corners at 0.25 or below are not counted as white.
        var white = foams.SelectMany(static foam => foam.Vertices.Zip(foam.Colors)).Where(static corner => ((Color)corner.Second).A > 0.25f).Select(static corner => new Vector2(corner.First.X, corner.First.Z));
        Assert.DoesNotContain(white, place => Navigation.FindNearest(ForestMap.OnGround(ground, place), 0.2f, out _, 1 << NavAreas.Walkable));
    }

    [Fact]
    public void The_pond_mirrors_the_treetops_where_they_are()
    {
        const int Ways = 90;
        ForestScene.BuildPlace();
        // The plan is there only once BuildPlace has run.
        var plan = ForestPlan.Made!;
        float[] real = new float[Ways], mirrored = new float[Ways];
        for (int i = 0; i < Ways; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Ways);
            var way = new Vector2(cos, sin);
            foreach (var (stand, copies) in plan.Stands.Zip(plan.Trees))
            {
                foreach (var tree in copies)
                {
                    var from = new Vector2(tree.M41, tree.M43) - ForestMap.Pond;
                    float size = tree.M22, distance = Vector2.Dot(from, way);
                    // Way has a length of one, so the cross product is the tree's distance from
                    // the line of sight. A tree counts if that line passes through its crown,
                    // which is half of CrownReach times its scale to either side. Trees nearer
                    // than 20 or behind the eye fall out through the dot product.
                    if (distance < 20 || MathF.Abs((from.X * way.Y) - (from.Y * way.X)) > stand.Tree.CrownReach * size * 0.5f) { continue; }
                    // Keeps the steepest treetop in this direction, as seen from the middle of the
                    // pond at water level: leaves 15 above the water at a distance of 30 give 0.5.
                    real[i] = MathF.Max(real[i], (tree.M42 + (stand.Tree.Leaves.Bounds.Max.Y * size) - Brook.PondLevel) / distance);
                }
            }
            // From the zenith down to the first leaves.
            float far = 0;
            // The middle of the picture is the zenith. The step goes outwards while the pixel is
            // bluer than green, which is taken for sky, and stops before 0.5, where the index
            // would leave the picture.
            while (far < 0.5f && plan.Mirror[(int)((0.5f + (way.X * far)) * plan.Mirror.Width), (int)((0.5f + (way.Y * far)) * plan.Mirror.Height)] is var color && color.B > color.G) { far += 0.002f; }
            // High trees are met early and give a large value, and a direction with nothing but
            // sky gives about 0, so this rises and falls with the real heights though its unit is
            // another.
            mirrored[i] = 0.5f - far;
        }
        // Multiplies how far both outlines are from their averages, after turning the mirrored one
        // by so many steps of 4 degrees. The sum is largest where peaks lie on peaks.
        float Likeness(int turn)
        {
            float sum = 0;
            for (int i = 0; i < Ways; i++) { sum += (real[i] - real.Average()) * (mirrored[(i + turn) % Ways] - mirrored.Average()); }
            return sum;
        }
        // The best match must be without any turn. A result of 23 would mean a picture turned by
        // 92 degrees.
        Assert.InRange(Enumerable.Range(0, Ways).MaxBy(Likeness), 0, 0);
    }

    [Fact]
    public void Nobody_who_strays_falls_through_gets_out_or_is_caught()
    {
        const float Step = 0.15f;
        ForestScene.BuildPlace();
        var ground = Scenes.FindFirst<Terrain>()!;
        // The walker collides with the Solid layers and the Border alone, so other things cannot
        // catch it here.
        var walker = AddWalker();
        var place = walker.Transform;
        for (int seed = 0; seed < 60; seed++)
        {
            var random = new Random(seed);
            // Starts are spread over 110 to each side, and the search radius of 60 brings those
            // that fall on bad ground to the nearest mesh. The seed makes a failing walk
            // repeatable.
            var anywhere = new Vector3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.5f) * 220;
            Assert.True(Navigation.FindNearest(anywhere with { Y = 15 }, 60, out var begin));
            place.Position = begin.Position + new Vector3(0, 0.2f, 0);
            for (int leg = 0; leg < 30; leg++)
            {
                var before = place.Position;
                float farthest = 0;
                // One who runs into a corner tries other ways out.
                for (int attempt = 0; attempt < 12 && farthest < 2; attempt++)
                {
                    float angle = random.NextSingle() * MathF.Tau;
                    var way = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * Step;
                    for (int i = 0; i < 40; i++)
                    {
                        walker.Move(way);
                        // Pressing down by twice the step after each move keeps the walker on
                        // falling ground, where it would otherwise float off and pass over what
                        // should hold it.
                        walker.Move(new Vector3(0, -Step * 2, 0));
                    }
                    // An attempt covers up to 6, yet all are measured from where the leg began and
                    // without height, so sliding down a hole does not count as getting away.
                    farthest = MathF.Max(farthest, Vector3.Distance(before with { Y = 0 }, place.Position with { Y = 0 }));
                }
                var here = place.Position;
                Assert.True(here.Y > ground.HeightAt(here) - 0.1f, $"below the ground at {here}, seed {seed}");
                Assert.True(MathF.Max(MathF.Abs(here.X), MathF.Abs(here.Z)) < 126, $"out of the forest at {here}, seed {seed}");
                Assert.True(farthest >= 2, $"caught at {here}, seed {seed}");
            }
        }
    }

    [Fact]
    public void Whoever_gets_to_the_end_of_the_forest_sees_what_holds_it_and_nobody_gets_behind()
    {
        const int Ways = 300;
        const float Step = 0.1f;
        ForestScene.BuildPlace();
        var ground = Scenes.FindFirst<Terrain>()!;
        var walker = AddWalker();
        var stones = Scenes.FindAll<ScatterRenderer>().Find(static thing => thing.Name == "Bank stones")?.Places ?? [];
        int held = 0;
        var (open, behind) = (new List<Vector3>(), new List<Vector3>());
        for (int i = 0; i < Ways; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Ways);
            var way = new Vector3(sin, 0, cos);
            // Stretches the direction until its distance from the middle equals the Reach, which
            // works because that measure grows in proportion to the length of the vector.
            var border = way * (ForestMap.Reach / ForestMap.DistanceFromMiddle(new Vector2(sin, cos)));
            for (float distance = 1; distance < 30; distance++)
            {
                var place = border + (way * distance);
                // Any mesh beyond the border would let creatures or goals end up where the player
                // cannot follow.
                if (Navigation.FindNearest(place with { Y = ground.HeightAt(place) }, 0.5f, out _)) { behind.Add(place); }
            }
            var begin = border - (way * 9);
            // Where no mesh is near the starting point, as in water or rock, this direction is
            // left out. The count of held walkers below keeps too many from dropping out.
            if (!Navigation.FindNearest(begin with { Y = ground.HeightAt(begin) }, 4, out var near)) { continue; }
            walker.Transform.Position = near.Position + new Vector3(0, 0.2f, 0);
            for (float walked = 0; walked < 20; walked += Step)
            {
                walker.Move(way * Step);
                walker.Move(new Vector3(0, -Step, 0));
            }
            var here = walker.Transform.Position;
            // Only a walker that stands right before the Border is judged. One that was stopped
            // earlier by a tree or a rock has met something visible anyway.
            if (!Physics.CastSphere(here + new Vector3(0, 0.6f, 0), 0.3f, way, 0.6f, LayerMask.Of(Layers.Border), out _)) { continue; }
            held++;
            float steepest = 0;
            // Takes the steepest rise over spans of 0.3 in the two units ahead. With a slope limit
            // of 48 degrees the ground has to rise by about 0.33 within one span to count as a
            // bank.
            for (float ahead = 0.2f; ahead < 2.2f; ahead += 0.1f) { steepest = MathF.Max(steepest, (HeightAhead(ahead + 0.3f) - HeightAhead(ahead)) / 0.3f); }
            // In the pool, out of which nobody gets up there.
            bool isFall = Vector2.Distance(new Vector2(here.X, here.Z), Waterfall.AtBorder.FootAt(0)) < 3;
            // In the brook, where the bank has a gap.
            bool isStone = stones.Any(stone => stone.M22 > 0.6f && Vector3.Distance(stone.Translation, here + (way * 1.5f)) < 1.5f);
            // The place is open if the ground ahead could be climbed and neither a large stone nor
            // the fall explains why one gets no farther.
            if (steepest < MathF.Tan(walker.SlopeLimit * Angles.ToRadians) && !isStone && !isFall) { open.Add(here); }

            float HeightAhead(float distance) => ground.HeightAt(here + (way * distance));
        }
        Assert.True(held > Ways / 2, $"held at {held} places");
        Assert.Equal([], open);
        Assert.Equal([], behind);
    }

    /// <summary>As broad as the wolf, and no better at climbing.</summary>
    private static CharacterController AddWalker() => new SceneObject("Walker").Add(new CharacterController
    {
        Radius = 0.42f,
        Height = 0.84f,
        SkinWidth = 0.03f,
        Center = new Vector3(0, 0.45f, 0),
        SlopeLimit = 48,
        MinMoveDistance = 0,
        ExcludedLayers = ~(Layers.Solid | LayerMask.Of(Layers.Border)),
    });
}
