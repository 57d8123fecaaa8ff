using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Hollow mounds of earth and stone that one can walk into: where wolves live, and where the boss does.</summary>
internal static class Burrows
{
    /// <param name="Yaw">Where the way out leads, from north to east.</param>
    /// <param name="Size">Half the width of the chamber.</param>
    internal sealed record Plan(string Name, Vector2 Place, float Yaw, float Size, int MinPlayerLevel, bool ForBoss = false);

    /// <summary>How far the oak on a mound stands beside its middle, in sizes of the burrow.</summary>
    private const float TrunkAside = 0.5f;

    public static readonly Plan[] Plans =
    [
        new("Oak burrow", new Vector2(-50, -66), 38, 5.2f, 1),
        new("Spruce burrow", new Vector2(-92, 52), 128, 5.2f, 6),
        new("Den", new Vector2(88, 84), 226, 7.5f, 1, ForBoss: true),
    ];

    public static IEnumerable<Crag> Crags(HeightField ground) => Plans.Select(plan => new Crag(ForestMap.OnGround(ground, plan.Place), plan.Size * 2.4f, plan.Size * 1.7f, [.. Stones(plan, ForestMap.OnGround(ground, plan.Place))])
    {
        Hearth = ForestMap.OnGround(ground, SunSpot(plan)) + new Vector3(0, 0.4f, 0),
        HearthReach = plan.Size * 2.5f,
    });

    /// <summary>Where on the floor the sun lies that comes in through the roof: before whoever wakes in the middle.</summary>
    public static Vector2 SunSpot(Plan plan) => plan.Place + (Vector2.Normalize(new Vector2(ForestAir.SunDirection.X, ForestAir.SunDirection.Z)) * (plan.Size * 0.5f));

    /// <summary>How bright the floor of a burrow is at a place, 0..1: where the sun lies, and in the way in.</summary>
    public static float LightAt(Vector2 place)
    {
        float light = 0;
        foreach (var plan in Plans)
        {
            light = MathF.Max(light, 0.8f * Smooth.Step(plan.Size * 1.3f, plan.Size * 0.1f, Vector2.Distance(place, SunSpot(plan))));
            light = MathF.Max(light, Smooth.Step(plan.Size * 1.7f, plan.Size * 0.5f, Vector2.Distance(place, Before(plan, 1.5f))));
        }
        return light;
    }

    /// <summary>How much more grows at a place than elsewhere: whoever looks out sees it in flower, and behind the mound nobody looks.</summary>
    public static float GrowthAt(Vector2 place)
    {
        float growth = 0;
        foreach (var plan in Plans)
        {
            var (sin, cos) = MathF.SinCos(plan.Yaw * Angles.ToRadians);
            var way = new Vector2(sin, cos) * plan.Size;
            growth += Smooth.Step(8, 5, Vector2.Distance(place, plan.Place + (way * 3.7f))) - Smooth.Step(14, 9, Vector2.Distance(place, plan.Place - (way * 2)));
        }
        return growth;
    }

    /// <summary>On the way out, so many times the burrow's size from its middle.</summary>
    public static Vector2 Before(Plan plan, float distance)
    {
        var (sin, cos) = MathF.SinCos(plan.Yaw * Angles.ToRadians);
        return plan.Place + (new Vector2(sin, cos) * (plan.Size * distance));
    }

    /// <summary>How bare the ground is that all tread who go in and out, 0..1.</summary>
    public static float TrodAt(Vector2 place)
    {
        float trod = 0;
        foreach (var plan in Plans)
        {
            float aside = ForestMap.DistanceToLine(place, Before(plan, 1.3f), Before(plan, 2.8f), out float way);
            trod = MathF.Max(trod, Smooth.Step(0.4f, 0.2f, (aside / plan.Size) + (0.16f * way)));
        }
        return trod;
    }

    /// <summary>How far a place is from the nearest mound, less than 0 on it.</summary>
    public static float DistanceTo(Vector2 place)
    {
        float nearest = float.MaxValue;
        foreach (var plan in Plans) { nearest = MathF.Min(nearest, Vector2.Distance(place, plan.Place) - (plan.Size * 1.75f)); }
        return nearest;
    }

    /// <summary>The floor and the ground before it are level.</summary>
    public static float WithFloors(Vector2 place, float height, float[] floors)
    {
        for (int i = 0; i < floors.Length; i++)
        {
            float size = Plans[i].Size, distance = Vector2.Distance(place, Plans[i].Place);
            if (distance < size * 3) { return floors[i] + ((height - floors[i]) * Smooth.Step(size * 1.7f, size * 3, distance)); }
        }
        return height;
    }

    public static void AddMarkers(Transform markers, HeightField ground)
    {
        foreach (var plan in Plans)
        {
            var burrow = new SceneObject(plan.Name, markers);
            burrow.Transform.SetPose(ForestMap.OnGround(ground, plan.Place), Angles.FromEuler(0, plan.Yaw));
            // On the level floor, and as wide as the way in: whoever comes that near has arrived.
            var mouth = burrow.AddChild("Mouth", new Vector3(0, 0, plan.Size * 1.5f));
            mouth.Transform.LocalScale = new Vector3(plan.Size * 0.9f);
            if (!plan.ForBoss)
            {
                var refuge = burrow.AddChild("Refuge");
                refuge.Layer = Layers.SafeZone;
                refuge.Add(new SphereCollider { Radius = plan.Size * 1.2f, IsTrigger = true });
            }
            burrow.Add(new Cave
            {
                ForBoss = plan.ForBoss,
                MinPlayerLevel = plan.MinPlayerLevel,
                PlayerSpawnPoint = burrow.AddChild("Player spawn point", new Vector3(0, 1, 0)).Add<PlayerSpawnPoint>(),
                NPCEscapeStartPoint = mouth,
                NPCEscapeEndPoint = burrow.AddChild("Depth", new Vector3(0, 0, -plan.Size * 0.4f)),
            });
        }
    }

    /// <summary>Roots around the way out and within, and a little light.</summary>
    public static void Furnish(Transform place, HeightField ground, Material bark)
    {
        bark = new Material(bark) { IsCutAway = true };
        foreach (var (plan, crag) in Plans.Zip(Crags(ground)))
        {
            var arch = new SceneObject("Roots", place);
            arch.Transform.Position = crag.Foot;
            arch.Add(new MeshRenderer { Mesh = Roots(plan, crag), Material = bark, HasShadow = false });

            var glow = new SceneObject("Glow", place) { Transform = { Position = ForestMap.OnGround(ground, plan.Place) + new Vector3(0, plan.Size * 0.6f, 0) } };
            var within = new SceneObject("Roots within", place) { Transform = { Position = crag.Foot } };
            glow.Add(new Inside
            {
                Light = glow.Add(new Light { Kind = LightKind.Point, Color = Color.Hex(0xFFE2B0), Range = plan.Size * 1.9f, Intensity = 0.9f }),
                Roots = within.Add(new MeshRenderer { Mesh = RootsWithin(plan, crag), Material = bark, HasShadow = false }),
            });
        }
    }

    /// <summary>Old oaks that stand on the mounds, a little aside of the way in.</summary>
    public static IEnumerable<Matrix4x4> Oaks(HeightField ground) => Plans.Zip(Crags(ground)).Select(static burrow =>
    {
        var (plan, crag) = burrow;
        var foot = Before(plan, 0.62f) + (SideOf(plan) * (plan.Size * TrunkAside));
        var top = crag.Meet(new Vector3(foot.X, crag.Foot.Y + (plan.Size * 2), foot.Y), -Vector3.UnitY) ?? crag.Foot;
        return Matrix4x4.CreateScale(0.35f + (plan.Size * 0.07f)) * Matrix4x4.CreateRotationY(plan.Yaw * Angles.ToRadians) * Matrix4x4.CreateTranslation(top - new Vector3(0, 0.5f, 0));
    });

    /// <summary>Stones at the feet of the arch of each way in.</summary>
    public static IEnumerable<Matrix4x4> ArchStones(HeightField ground)
    {
        var random = new Random(79);
        foreach (var (plan, crag) in Plans.Zip(Crags(ground)))
        {
            for (int i = 0; i < 10; i++)
            {
                // On each side four in a row along the foot, the largest at the way in, and one on top.
                int number = i / 2;
                bool isOnTop = number == 4;
                float aside = isOnTop ? 0.7f : 0.6f + (0.17f * number), size = plan.Size * ((isOnTop ? 0.13f : 0.2f - (0.03f * number)) + (0.03f * random.NextSingle()));
                if (OnFront(plan, crag, i % 2 == 0 ? aside : -aside, 0.08f) is not { } place) { continue; }
                var inwards = Vector3.Normalize((crag.Foot - place) with { Y = 0 });
                place += inwards * (size * (isOnTop ? 0.5f : 0.2f));
                place = ForestMap.OnGround(ground, new Vector2(place.X, place.Z)) + new Vector3(0, plan.Size * (isOnTop ? 0.19f : 0.03f), 0);
                yield return Matrix4x4.CreateScale(size * 1.15f, size * (0.8f + (0.4f * random.NextSingle())), size) * Matrix4x4.CreateRotationX((random.NextSingle() - 0.5f) * 0.4f) * Matrix4x4.CreateRotationY(random.NextSingle() * 6) * Matrix4x4.CreateTranslation(place);
            }
        }
    }

    /// <summary>How soft the floor is at a place, 0..1: moss grows below the beds.</summary>
    public static float SoftAt(Vector2 place)
    {
        float soft = 0;
        foreach (var plan in Plans) { soft = MathF.Max(soft, Smooth.Step(plan.Size * 0.46f, plan.Size * 0.3f, Vector2.Distance(place, BedOf(plan)))); }
        return soft;
    }

    /// <summary>Where the wolves sleep: at the back.</summary>
    public static IEnumerable<Matrix4x4> Beds(HeightField ground) => Plans.Select(plan =>
    {
        var place = ForestMap.OnGround(ground, BedOf(plan));
        return Matrix4x4.CreateScale(plan.Size * 0.3f, 1.3f, plan.Size * 0.3f) * Matrix4x4.CreateRotationY(plan.Yaw) * Matrix4x4.CreateTranslation(place);
    });

    private static Vector2 BedOf(Plan plan)
    {
        var (sin, cos) = MathF.SinCos((plan.Yaw + 155) * Angles.ToRadians);
        return plan.Place + (new Vector2(sin, cos) * (plan.Size * 0.5f));
    }

    /// <summary>Stones that came out of the earth as it was dug, and lie along the walls.</summary>
    public static IEnumerable<Matrix4x4> WallStones(HeightField ground)
    {
        const int Count = 13;
        var random = new Random(81);
        foreach (var (plan, crag) in Plans.Zip(Crags(ground)))
        {
            for (int i = 0; i < Count; i++)
            {
                var (sin, cos) = MathF.SinCos((plan.Yaw + 45 + (270 * (i + random.NextSingle()) / Count)) * Angles.ToRadians);
                float size = plan.Size * (0.04f + (0.1f * random.NextSingle() * random.NextSingle()));
                if (crag.Meet(crag.Foot + new Vector3(0, 0.3f, 0), new Vector3(sin, 0, cos)) is not { } wall) { continue; }
                var place = ForestMap.OnGround(ground, new Vector2(wall.X - (sin * size), wall.Z - (cos * size)));
                yield return Matrix4x4.CreateScale(size * 1.3f, size, size) * Matrix4x4.CreateRotationY(random.NextSingle() * 6) * Matrix4x4.CreateTranslation(place + new Vector3(0, size * 0.2f, 0));
            }
        }
    }

    /// <summary>Along both sides of the way in, where all paws push it that lies in their way.</summary>
    public static IEnumerable<Matrix4x4> Sides(HeightField ground, int count, float least, float most)
    {
        var random = new Random(count);
        foreach (var plan in Plans)
        {
            for (int i = 0; i < count; i++)
            {
                float aside = (i % 2 == 0 ? 1 : -1) * (0.46f - (0.3f * random.NextSingle() * random.NextSingle())), size = float.Lerp(least, most, random.NextSingle());
                var place = Before(plan, float.Lerp(0.8f, 2.1f, (i + random.NextSingle()) / count)) + (SideOf(plan) * (plan.Size * aside));
                yield return Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(ForestMap.OnGround(ground, place) + new Vector3(0, 0.01f, 0));
            }
        }
    }

    /// <summary>Where something can hold on that grows on the mounds.</summary>
    public static IEnumerable<Vector3> Ledges(HeightField ground, int count)
    {
        foreach (var (plan, crag) in Plans.Zip(Crags(ground)))
        {
            for (int i = 0; i < count; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var above = crag.Foot + (new Vector3(sin, 0, cos) * (plan.Size * 1.5f * MathF.Sqrt((i + 0.5f) / count))) + new Vector3(0, plan.Size * 2, 0);
                if (crag.Meet(above, -Vector3.UnitY) is { } place && crag.Meet(above + new Vector3(0.4f, 0, 0.4f), -Vector3.UnitY) is { } beside && MathF.Abs(place.Y - beside.Y) < 0.35f && place.Y > crag.Foot.Y + 1) { yield return place; }
            }
        }
    }

    /// <summary>The rock as one who comes sees it: a place so far aside and up, in sizes of the burrow.</summary>
    private static Vector3? OnFront(Plan plan, Crag crag, float aside, float up)
    {
        var from = Before(plan, 3) + (SideOf(plan) * (plan.Size * aside));
        var way = Before(plan, -1) - Before(plan, 0);
        return crag.Meet(new Vector3(from.X, crag.Foot.Y + (plan.Size * up), from.Y), Vector3.Normalize(new Vector3(way.X, 0, way.Y)));
    }

    private static Vector2 SideOf(Plan plan)
    {
        var (sin, cos) = MathF.SinCos(plan.Yaw * Angles.ToRadians);
        return new Vector2(cos, -sin);
    }

    /// <summary>The oak's roots, which creep down on both sides of the way in; thin ones hang before it.</summary>
    private static Mesh Roots(Plan plan, Crag crag)
    {
        var wood = new Wood(Color.Hex(0x8A745E), Color.Hex(0x7C9440));
        var random = new Random(12);
        for (int i = 0; i < 7; i++)
        {
            // From the trunk over the arch and down to the ground, most of them on its own side.
            bool isNear = i > 1;
            float reach = 0.6f + (0.09f * (isNear ? i - 2 : i)) + (0.04f * random.NextSingle()), bow = random.NextSingle() * 6;
            float width = 0.075f - (0.006f * i);
            Add(0, 0, width);
            // A thinner one parts from it.
            Add(0.25f + (0.2f * random.NextSingle()), i % 2 == 0 ? 0.22f : -0.16f, width * 0.55f);

            void Add(float start, float aside, float width)
            {
                // They are seen from afar, too.
                int joints = start == 0 ? 10 : 6;
                var line = new List<Vector4>();
                for (int j = 0; j <= joints; j++)
                {
                    float own = j / (float)joints, share = float.Lerp(start, 1, own);
                    var (sin, cos) = MathF.SinCos(MathF.PI * (isNear ? 0.32f - (0.36f * share) : 0.4f + (0.64f * share)));
                    float far = reach + (0.045f * MathF.Sin((share * 7) + bow)) + (0.02f * MathF.Sin((share * 17) + (bow * 3))) + (aside * own);
                    float thickness = plan.Size * width * (1.1f - own) * (1 + (0.2f * MathF.Sin((share * 23) + bow)));
                    if (OnFront(plan, crag, cos * far, 0.05f + (sin * far)) is { } place) { line.Add(new Vector4(place - crag.Foot, thickness)); }
                }
                if (line.Count < 4) { return; }
                // It comes out of the earth, or out of the other.
                var inwards = start == 0 ? Vector3.Normalize(-line[0].AsVector3() with { Y = 0 }) * (line[0].W * 2.5f) : Vector3.Zero;
                line[0] = new Vector4(line[0].AsVector3() + inwards, 0.02f);
                wood.AddLimb(start > 0 ? 5 : i < 3 ? 8 : 6, Rounded(Unbent(line)), mossiness: 0.35f);
            }
        }
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(0.9f + (i * 0.19f));
            if (OnFront(plan, crag, cos * 0.55f, 0.06f + (sin * 0.55f)) is not { } top) { continue; }
            float length = 0.3f + (plan.Size * (0.1f + (0.16f * random.NextSingle())));
            var line = new Vector4[5];
            for (int j = 0; j < line.Length; j++) { line[j] = new Vector4(top - crag.Foot + new Vector3(0.1f * MathF.Sin((j * 1.3f) + i), 0.5f - (length * j / 4), 0.1f * MathF.Cos(j + i)), plan.Size * 0.013f * (1.1f - (j / 4f))); }
            wood.AddLimb(5, Rounded(line), mossiness: 0.2f);
        }
        var mesh = wood.Finish("Roots");
        MeshSimplifier.Prepare(mesh, hasPicture: true, shade: 0.1f, 0.008f, 0.015f, 0.03f, 0.06f);
        return mesh;
    }

    /// <summary>Wood does not follow each dent of the ground.</summary>
    private static Vector4[] Unbent(List<Vector4> line)
    {
        Vector4[] smooth = [.. line];
        for (int round = 0; round < 2; round++)
        {
            var before = smooth[0];
            for (int i = 1; i < smooth.Length - 1; i++) { (before, smooth[i]) = (smooth[i], (before + (smooth[i] * 2) + smooth[i + 1]) / 4); }
        }
        return smooth;
    }

    /// <summary>With a point more between each two, on the bow that the line makes there.</summary>
    private static Vector4[] Rounded(Vector4[] line)
    {
        var round = new Vector4[(line.Length * 2) - 1];
        for (int i = 0; i < round.Length; i++)
        {
            int here = i / 2;
            round[i] = i % 2 == 0 ? line[here] : (((line[here] + line[here + 1]) * 9) - line[Math.Max(here - 1, 0)] - line[Math.Min(here + 2, line.Length - 1)]) / 16;
        }
        return round;
    }

    /// <summary>They come out of the roof and feel their way down along the walls, each with a thinner one that parts from it.</summary>
    private static Mesh RootsWithin(Plan plan, Crag crag)
    {
        const int Count = 11, Joints = 10;
        var wood = new Wood(Color.Hex(0x5A4230), Color.Hex(0x6A7C40));
        var random = new Random(17);
        var middle = crag.Foot + new Vector3(0, plan.Size * 0.25f, 0);
        for (int i = 0; i < Count * 2; i++)
        {
            bool isThin = i % 2 == 1;
            // Not before the way out.
            float turn = ((plan.Yaw + 28 + (304 * ((i / 2) + 0.5f) / Count)) * Angles.ToRadians) + (isThin ? 0.06f : 0);
            float high = 1.25f - (0.35f * random.NextSingle()), low = isThin ? 0.3f : -0.14f + (0.3f * random.NextSingle());
            float bow = random.NextSingle() * 6, thickness = plan.Size * (isThin ? 0.013f : 0.022f + (0.016f * random.NextSingle()));
            var line = new List<Vector4>();
            for (int j = 0; j <= Joints; j++)
            {
                float share = j / (float)Joints;
                var (up, level) = MathF.SinCos(float.Lerp(high, low, share));
                var (sin, cos) = MathF.SinCos(turn + (0.1f * MathF.Sin((share * 5) + bow)) + (isThin ? 0.3f * share : 0));
                if (crag.Meet(middle, new Vector3(sin * level, up, cos * level)) is { } place) { line.Add(new Vector4(Vector3.Lerp(place, middle, 0.02f) - crag.Foot, thickness * (1.1f - share))); }
            }
            if (line.Count < 4) { continue; }
            // Out of the earth, not out of the air before it.
            line[0] = new Vector4(Vector3.Lerp(middle - crag.Foot, line[0].AsVector3(), 1.2f), line[0].W);
            wood.AddLimb(5, Unbent(line), mossiness: 0);
        }
        var mesh = wood.Finish("Roots within");
        MeshSimplifier.Prepare(mesh, hasPicture: true, shade: 0.05f, 0.01f, 0.02f);
        return mesh;
    }

    /// <summary>What only those see who are near: elsewhere it would take time for nothing.</summary>
    private sealed class Inside : Component
    {
        public required Light Light { get; init; }

        public required MeshRenderer Roots { get; init; }

        protected override void OnUpdate() =>
            Light.Enabled = Roots.Enabled = Camera.Main is { } camera && Vector3.Distance(camera.Transform.Position, Transform.Position) < Light.Range * 2.5f;
    }

    private static IEnumerable<Stone> Stones(Plan plan, Vector3 floor)
    {
        float size = plan.Size;
        var out_ = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, plan.Yaw));
        var side = new Vector3(out_.Z, 0, -out_.X);
        yield return new Boulder(floor, new Vector3(size * 1.62f, size * 1.08f, size * 1.6f), plan.Yaw);
        yield return new Boulder(floor - (out_ * size * 0.8f) + (side * size * 0.5f), new Vector3(size, size * 1.2f, size * 0.9f), plan.Yaw + 30);
        yield return new Boulder(floor + (out_ * size * 1.25f) + (side * size * 0.8f), new Vector3(size * 0.42f, size * 0.75f, size * 0.5f), plan.Yaw + 20, 12);
        yield return new Boulder(floor + (out_ * size * 1.25f) - (side * size * 0.85f), new Vector3(size * 0.4f, size * 0.6f, size * 0.55f), plan.Yaw - 30, -10);

        yield return new Boulder(floor + new Vector3(0, size * 0.1f, 0), new Vector3(size, size * 0.74f, size * 0.96f), plan.Yaw) { IsHollow = true };
        float way = size * 0.46f;
        yield return new Limb(Ball(floor + new Vector3(0, 0.7f, 0), way), Ball(floor + (out_ * size * 1.2f) + new Vector3(0, 0.5f, 0), way), Ball(floor + (out_ * size * 2.3f) + new Vector3(0, 1.2f, 0), way * 1.6f)) { IsHollow = true };
        // The sun comes in through a hole in the roof.
        var spot = new Vector3(SunSpot(plan).X, floor.Y, SunSpot(plan).Y);
        yield return new Limb(Ball(spot - (ForestAir.SunDirection * size * 0.5f), size * 0.16f), Ball(spot - (ForestAir.SunDirection * size * 1.8f), size * 0.24f)) { IsHollow = true };
    }

    private static Vector4 Ball(Vector3 middle, float radius) => new(middle, radius);
}
