using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Hollow mounds of earth and stone that one can walk into: where wolves live, and where the boss does.</summary>
internal static class Burrows
{
    /// <param name="Yaw">Where the way out leads, from north to east.</param>
    /// <param name="Size">Half the width of the chamber.</param>
    internal sealed record Plan(string Name, Vector2 Place, float Yaw, float Size, int MinPlayerLevel, bool ForBoss = false);

    public static readonly Plan[] Plans =
    [
        new("Oak burrow", new Vector2(-50, -66), 38, 5.2f, 1),
        new("Spruce burrow", new Vector2(-92, 52), 128, 5.2f, 6),
        new("Den", new Vector2(88, 84), 226, 7.5f, 1, ForBoss: true),
    ];

    public static IEnumerable<Crag> Crags(HeightField ground) => Plans.Select(plan => new Crag(ForestMap.OnGround(ground, plan.Place), plan.Size * 2.4f, plan.Size * 1.7f, [.. Stones(plan, ForestMap.OnGround(ground, plan.Place))])
    {
        Hearth = ForestMap.OnGround(ground, SunSpot(plan)) + new Vector3(0, 0.4f, 0),
        HearthReach = plan.Size * 2,
    });

    /// <summary>Where on the floor the sun lies that comes in through the roof: before whoever wakes in the middle.</summary>
    public static Vector2 SunSpot(Plan plan) => plan.Place + (Vector2.Normalize(new Vector2(ForestAir.SunDirection.X, ForestAir.SunDirection.Z)) * (plan.Size * 0.5f));

    /// <summary>How bright the sun lies on the floor of a burrow at a place, 0..1.</summary>
    public static float SunAt(Vector2 place)
    {
        float light = 0;
        foreach (var plan in Plans) { light = MathF.Max(light, Smooth.Step(plan.Size * 1.3f, plan.Size * 0.1f, Vector2.Distance(place, SunSpot(plan)))); }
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

    /// <summary>A bed of leaves at the back, roots around the way out, and a little light.</summary>
    public static void Furnish(Transform place, HeightField ground, Material bark)
    {
        var (bed, roots) = (HeapMeshes.Sticks(), Roots());
        foreach (var plan in Plans)
        {
            var (sin, cos) = MathF.SinCos((plan.Yaw + 155) * Angles.ToRadians);
            var nest = new SceneObject("Bed", place);
            nest.Transform.SetPose(ForestMap.OnGround(ground, plan.Place + (new Vector2(sin, cos) * (plan.Size * 0.5f))), Angles.FromEuler(0, plan.Yaw));
            nest.Transform.LocalScale = new Vector3(plan.Size * 0.26f, 0.5f, plan.Size * 0.26f);
            nest.Add(new MeshRenderer { Mesh = bed, Material = HeapMeshes.Material, HasShadow = false });

            var arch = new SceneObject("Roots", place);
            arch.Transform.SetPose(ForestMap.OnGround(ground, plan.Place), Angles.FromEuler(0, plan.Yaw));
            arch.Transform.LocalScale = new Vector3(plan.Size);
            arch.Add(new MeshRenderer { Mesh = roots, Material = bark, HasShadow = false });

            var glow = new SceneObject("Glow", place) { Transform = { Position = ForestMap.OnGround(ground, plan.Place) + new Vector3(0, plan.Size * 0.6f, 0) } };
            glow.Add(new Glow { Light = glow.Add(new Light { Kind = LightKind.Point, Color = Color.Hex(0xFFE2B0), Range = plan.Size * 1.9f, Intensity = 0.9f }) });
        }
    }

    /// <summary>In a burrow of size 1: some creep down along the arch of the way out, and others hang from it.</summary>
    private static Mesh Roots()
    {
        var wood = new Wood(Color.Hex(0x8A745E), Color.Hex(0x7C9440));
        var random = new Random(12);
        for (int i = 0; i < 13; i++)
        {
            bool hangs = i >= 7;
            float turn = hangs ? 0.5f + ((i - 7) * 0.42f) : MathF.PI / 2 + ((random.NextSingle() - 0.5f) * 0.8f);
            float way = (i % 2 == 0 ? 1 : -1) * (0.7f + (0.6f * random.NextSingle())), depth = 0.84f + (0.1f * random.NextSingle());
            float width = hangs ? 0.014f : 0.028f + (0.022f * random.NextSingle()), length = 0.1f + (0.16f * random.NextSingle());
            var line = new Vector4[7];
            for (int j = 0; j < line.Length; j++)
            {
                float share = j / (line.Length - 1f);
                var (sin, cos) = MathF.SinCos(turn + (hangs ? 0 : way * share));
                float reach = 0.45f + (hangs ? 0.02f : 0.012f * MathF.Sin((share * 9) + i));
                float wind = 0.02f * MathF.Sin((share * 7) + (i * 2));
                line[j] = new Vector4((cos * reach) + (hangs ? wind * share : 0), 0.11f + (sin * reach) - (hangs ? length * share : 0), depth + wind, width * (1.05f - share));
            }
            wood.AddLimb(5, line, mossiness: 0.2f);
        }
        return wood.Finish("Roots");
    }

    /// <summary>The light of the mushrooms. From far away it is not seen, and would only take time.</summary>
    private sealed class Glow : Component
    {
        public required Light Light { get; init; }

        protected override void OnUpdate() =>
            Light.Enabled = Camera.Main is { } camera && Vector3.Distance(camera.Transform.Position, Transform.Position) < Light.Range * 2.5f;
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
