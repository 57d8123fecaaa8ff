namespace Shoalkin.Content;

/// <summary>Finds the places for one kind of plant. The same kind always gets the same places.</summary>
internal sealed class Gardener(Plant plant, RockMass rock, int seed)
{
    /// <summary>How much closer than elsewhere things stand where they crowd together.</summary>
    private const float Crowd = 3;

    /// <summary>Metres between two colonies.</summary>
    private const float ColonyRoom = 11;

    /// <summary>Corals of one kind to a square metre where they do best on the ground.</summary>
    private const float BedCrowd = 0.3f;

    /// <summary>What faces up less than this is a wall.</summary>
    private const float Wall = 0.45f;

    /// <summary>The part of its size by which something that stands at an edge may sink into the rock: the rest would be seen from below.</summary>
    private const float MostSunken = 0.4f;

    /// <summary>As the swell pushes whatever sways.</summary>
    private static readonly Vector3 current = Vector3.Normalize(new Vector3(-0.1f, 0, 0.64f));

    /// <summary><see cref="Crowd"/> for the colonies of the canyon, where each has as much room as it is wide.</summary>
    private readonly float colonyCrowd = Math.Clamp(plant.Spacing * plant.Spacing / 1.5f, 1, 10);

    private Random random = new(seed);
    private readonly List<Matrix4x4> places = [];

    public Matrix4x4[] Places => [.. places];

    /// <summary>One try in each square of the map.</summary>
    public void PlantGround()
    {
        if (!plant.OnGround || plant.IsGiant) { return; }
        const float Reach = ReefMap.Reach + 6;
        int row = 0;
        for (float z = -Reach; z < Reach; z += plant.Spacing)
        {
            // Each row of plants ends in the canyon: changes there must not deal the garden other plants.
            random = new Random((seed * 7919) + row++);
            for (float x = -Reach; x < Reach; x += plant.Spacing)
            {
                float tries = plant.NeedsRubble ? (plant.Spacing * plant.Spacing * BedCrowd) + random.NextSingle() : 1;
                for (int i = 1; i <= tries; i++) { PlantGround(x, z); }
            }
        }
    }

    private void PlantGround(float x, float z)
    {
        var place = new Vector3(x + (random.NextSingle() * plant.Spacing), 0, z + (random.NextSingle() * plant.Spacing));
        var onMap = new Vector2(place.X, place.Z);
        var (bed, depth) = CoralBeds.At(onMap);
        if (plant.NeedsRubble ? !Settles(bed, onMap) : !Likes(place)) { return; }
        place.Y = rock.GroundAt(place);
        float chance = random.NextSingle();
        if (plant.NeedsMeadow && chance > ReefMap.MeadowAt(onMap)) { return; }
        var normal = rock.GroundNormalAt(place);
        float fromRock = rock.DistanceTo(place + new Vector3(0, 0.3f, 0));
        if (plant.NeedsRubble && chance > MathF.Max(Smooth.Step(0, 0.3f, depth), Smooth.Step(2, 0.8f, fromRock) * 0.35f)) { return; }
        if (plant.NearRock > 0 && fromRock > plant.NearRock * random.NextSingle() * random.NextSingle()) { return; }
        // Nothing grows inside of a stone. What one cannot swim through would make walls where it stands so close.
        if (fromRock > 0.25f) { Place(place, normal, rock.GroundLightAt(place), plant.SolidFrom > 0 ? plant.SolidFrom * 0.95f : float.MaxValue, plant.NeedsRubble ? depth : 0); }
    }

    /// <summary>Puts the oldest of all in the middle of a bed.</summary>
    public void PlantGiant(CoralBeds.Bed bed)
    {
        var place = new Vector3(bed.Middle.X, 0, bed.Middle.Y);
        place.Y = rock.GroundAt(place);
        if (rock.DistanceTo(place + new Vector3(0, 0.3f, 0)) > plant.Size.Least * 0.6f) { Add(place, rock.GroundNormalAt(place), plant.Size.Least + ((plant.Size.Most - plant.Size.Least) * bed.Number)); }
    }

    /// <summary>Whether the kind is one of the few of a bed, and one more of it finds its place there.</summary>
    private bool Settles(CoralBeds.Bed bed, Vector2 place) =>
        ((bed.Number * 37) + (seed * 0.618f)) % 1 < plant.BedShare
        && random.NextSingle() < plant.Likes.Of(ReefMap.SharesAt(bed.Middle)) * 3
        && Vector2.Distance(place, bed.Middle) > CoralBeds.Heart;

    /// <param name="rocks">Each with <see cref="RockBlock.SumAreas"/>.</param>
    public void PlantRocks(IReadOnlyList<(RockBlock Block, float[] Areas)> rocks)
    {
        if (!plant.OnRock) { return; }
        // Each kind has its own place in a triangle, or two would stand in each other.
        float ownFirst = 0.15f + (seed * 0.618f % 1 * 0.7f);
        float ownSecond = (1 - ownFirst) * (0.15f + (seed * 0.755f % 1 * 0.7f));
        foreach (var (block, areas) in rocks)
        {
            if (plant.Size.Least > block.Room || !LikesAnyOf(block)) { continue; }
            var (first, second) = (ownFirst, ownSecond);
            // What changes at one end of the map is to change nothing at the other.
            random = new Random((seed * 7919) + (int)((block.Place.X * 31) + block.Place.Z));
            float canyon = ReefMap.SharesAt(new Vector2(block.Place.X, block.Place.Z)).Canyon;
            float crowd = canyon > 0.5f ? colonyCrowd : Crowd;
            float step = plant.Spacing * plant.Spacing / crowd;
            var mesh = block.Mesh;
            int last = -1;
            // From one to the next by the area between them, which spares a look at each triangle.
            for (float area = step * random.NextSingle(); area < areas[^1]; area += step * 2 * random.NextSingle())
            {
                int triangle = Array.BinarySearch(areas, area);
                triangle = triangle < 0 ? ~triangle : triangle;
                if (canyon > 0.5f)
                {
                    // There several find room on one.
                    float edge = MathF.Sqrt(random.NextSingle());
                    (first, second) = (1 - edge, edge * random.NextSingle());
                }
                else if (triangle == last) { continue; }
                last = triangle;
                int i = triangle * 3;
                var (a, b, c) = (mesh.Vertices[mesh.Triangles[i]], mesh.Vertices[mesh.Triangles[i + 1]], mesh.Vertices[mesh.Triangles[i + 2]]);
                var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
                if (normal.Y < plant.Facing.Least || normal.Y > plant.Facing.Most) { continue; }
                var place = block.Place + (a * first) + (b * second) + (c * (1 - first - second));
                if (random.NextSingle() * crowd > CrowdAt(place, normal.Y)) { continue; }
                if (place.Y > rock.GroundAt(place) && Likes(place)) { Place(place, normal, ((Color)mesh.Colors[mesh.Triangles[i]]).A, block.Room, ColonyAt(place)); }
            }
        }
    }

    /// <summary>Most kinds grow in a region or two, and need not look at the rocks of the others.</summary>
    private bool LikesAnyOf(RockBlock block)
    {
        for (int i = 0; i < 9; i++)
        {
            var place = new Vector2(block.Place.X, block.Place.Z) + (new Vector2((i % 3) - 1, (i / 3) - 1) * (Rocks.Size / 2));
            if (plant.Likes.Of(ReefMap.SharesAt(place)) > 0.005f) { return true; }
        }
        return false;
    }

    private static bool IsCanyon(Vector3 place) => ReefMap.SharesAt(new Vector2(place.X, place.Z)).Canyon >= 0.5f;

    /// <summary>How many more stand at a place of the rocks than where they are strewn evenly: they crowd together here and leave the rock bare there, on top of it as in the bed of corals around, in the canyon in colonies.</summary>
    /// <param name="facing">How much the rock faces up.</param>
    private float CrowdAt(Vector3 place, float facing)
    {
        if (IsCanyon(place)) { return plant.OnRock && ColonyAt(place) == 0 ? 0 : colonyCrowd; }
        if (facing < Wall) { return Smooth.Step(0.64f, 0.7f, Noise.Rough((place * 0.13f) + new Vector3(50))) * Crowd; }
        if (!plant.NeedsRubble) { return 1; }
        var onMap = new Vector2(place.X, place.Z);
        var (bed, depth) = CoralBeds.At(onMap);
        // Those that nobody can swim through would close the gaps between the rocks.
        return Settles(bed, onMap) ? Smooth.Step(-0.1f, 0.3f, depth) * (plant.SolidFrom > 0 ? 1 : Crowd) : 0;
    }

    /// <summary>How deep within a colony of its own kind a place is, 0..1. Each has a few kinds, and much bare rock around it.</summary>
    private float ColonyAt(Vector3 place)
    {
        var (distance, number) = Noise.Nearest((place / ColonyRoom) + new Vector3(17, 1, 3));
        // The current carries the most food past the mouth.
        float food = Smooth.Step(50, 20, Vector2.Distance(new Vector2(place.X, place.Z), ReefMap.CanyonMouth));
        bool isWelcome = ((number * 37) + (seed * 0.618f)) % 1 < 0.5f + (0.15f * food);
        return isWelcome ? MathF.Max(1 - (distance / MathF.Min(0.3f + (0.2f * number) + (0.16f * food), 0.5f)), 0) : 0;
    }

    private bool Likes(Vector3 place)
    {
        if (plant.Around.Distance > 0)
        {
            float far = Vector2.Distance(new Vector2(place.X, place.Z), plant.Around.Place) / plant.Around.Distance;
            if (random.NextSingle() < far * far) { return false; }
        }
        if (random.NextSingle() >= plant.Likes.Of(ReefMap.SharesAt(new Vector2(place.X, place.Z)))) { return false; }
        if (plant.Grove == 0 || (plant.OnRock && IsCanyon(place))) { return true; }

        float grove = Noise.Rough(new Vector3(place.X / plant.Grove, seed * 7.3f, place.Z / plant.Grove));
        // Half of all places lie above 0.5, and most of them near it.
        return grove > 0.5f + ((0.5f - plant.GroveShare) * 0.5f) + ((random.NextSingle() - 0.5f) * 0.08f);
    }

    /// <param name="colony">How deep within a colony of its own kind the place is, 0..1.</param>
    private void Place(Vector3 place, Vector3 normal, float light, float room, float colony)
    {
        if (normal.Y < plant.Facing.Least || normal.Y > plant.Facing.Most) { return; }
        if (Vector2.Distance(new Vector2(place.X, place.Z), plant.Avoids.Place) < plant.Avoids.Distance) { return; }
        // On top of the highest rocks nobody would see it.
        if (place.Y > ReefMap.SurfaceHeight - 2) { return; }
        if (light < plant.Light.Least || light > plant.Light.Most) { return; }

        float chance = random.NextSingle();
        // In a colony the largest stands in the middle of the small.
        float growth = colony > 0 ? (0.2f + colony) * (0.4f + (0.7f * chance)) : chance * chance;
        float size = plant.Size.Least + ((plant.Size.Most - plant.Size.Least) * MathF.Min(growth, 1));
        size = MathF.Min(size, room);
        // Below a ledge a body would grow through the rock.
        while (plant.Room > 0 && normal.Y > Wall && rock.DistanceTo(place + new Vector3(0, size, 0)) < size * 0.3f)
        {
            size *= 0.75f;
            if (size < plant.Size.Least) { return; }
        }
        // The ways into the caves stay free.
        if (plant.SolidFrom > 0 && Caves.IsNear(place)) { size = MathF.Min(size, plant.SolidFrom * 0.9f); }
        if (plant.Foot > 0)
        {
            float hang = HangAt(place, size);
            if (hang > size * MostSunken) { return; }
            place.Y -= hang;
        }
        // Under an overhang the rock would swallow all but scraps of it.
        if (!plant.IsClimber || normal.Y >= 0) { Add(place, normal, size); }
    }

    /// <summary>How far the side of a foot hangs over the edge of a rock, metres.</summary>
    private float HangAt(Vector3 place, float size)
    {
        float hang = 0;
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
            var side = place + (new Vector3(sin * plant.Foot, -plant.Depth, cos * plant.Foot) * size);
            hang = MathF.Max(hang, MathF.Min(rock.DistanceTo(side), side.Y - rock.GroundAt(side)));
        }
        return hang;
    }

    private void Add(Vector3 place, Vector3 normal, float size)
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var heading = new Vector3(sin, 0.01f, cos);
        if (plant.IsClimber) { heading = (normal with { Y = 0.01f }) + (heading * 0.35f); }
        if (plant.IsInCurrent) { heading = current + (heading * 0.5f); }
        var up = plant.IsClimber ? Vector3.UnitY : Vector3.Normalize(Vector3.Lerp(Vector3.UnitY, normal, plant.Lean));
        var right = Vector3.Normalize(Vector3.Cross(up, heading));
        var forward = Vector3.Cross(right, up);
        float depth = plant.Depth + (((plant.WallDepth ?? plant.Depth) - plant.Depth) * MathF.Min(1.5f * (1 - normal.Y), 1));
        var foot = place - ((plant.IsClimber ? normal : up) * (size * depth));
        places.Add(new Matrix4x4(
            right.X * size, right.Y * size, right.Z * size, 0,
            up.X * size, up.Y * size, up.Z * size, 0,
            forward.X * size, forward.Y * size, forward.Z * size, 0,
            foot.X, foot.Y, foot.Z, 1));
    }
}
