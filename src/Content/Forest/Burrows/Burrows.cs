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

    public static IEnumerable<Crag> Crags(HeightField ground) => Plans.Select(plan =>
    {
        var floor = ForestMap.OnGround(ground, plan.Place);
        return new Crag(floor, plan.Size * 2.4f, plan.Size * 1.7f, [.. Stones(plan, floor)])
        {
            Roof = plan.Size * 0.95f,
            EarthAt = (place, facing) => EarthAt(plan, floor.Y, place, facing),
        };
    });

    /// <summary>Where on the floor the sun lies that comes in through the roof: before whoever wakes in the middle.</summary>
    public static Vector2 SunSpot(Plan plan) => plan.Place + (Vector2.Normalize(new Vector2(ForestAir.SunDirection.X, ForestAir.SunDirection.Z)) * (plan.Size * 0.5f));

    /// <summary>The colour of a wall, in the light that the sunlit floor and the way in throw on it.</summary>
    private static Color EarthAt(Plan plan, float floor, Vector3 place, Vector3 facing)
    {
        var (spot, mouth) = (SunSpot(plan), Before(plan, 1.5f));
        float sun = LightFrom(new Vector3(spot.X, floor + 0.4f, spot.Y), 0.55f), day = LightFrom(new Vector3(mouth.X, floor + (plan.Size * 0.3f), mouth.Y), 0.4f);
        float tone = 0.9f + (0.35f * (Noise.Rough(place * new Vector3(0.5f, 1.2f, 0.5f)) - 0.5f));
        return new Color(0.48f + (0.52f * sun) + (0.36f * day), 0.4f + (0.41f * sun) + (0.34f * day), 0.34f + (0.28f * sun) + (0.31f * day)) * tone;

        float LightFrom(Vector3 source, float reach)
        {
            var way = source - place;
            float far = way.Length(), share = far / (plan.Size * reach);
            return Smooth.Step(-0.3f, 1, Vector3.Dot(facing, way) / far) / (1 + (share * share * 0.5f));
        }
    }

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

    /// <summary>Roots around the way out and within, a little light, and dust that shines in the sun.</summary>
    public static void Furnish(Transform place, HeightField ground, Material bark, IReadOnlyList<(Mesh Outside, Mesh Within)> roots)
    {
        bark = new Material(bark) { IsCutAway = true };
        foreach (var (plan, (outside, inside)) in Plans.Zip(roots))
        {
            var floor = ForestMap.OnGround(ground, plan.Place);
            var arch = new SceneObject("Roots", place) { Transform = { Position = floor } };
            arch.Add(new MeshRenderer { Mesh = outside, Material = bark, HasShadow = false });

            var glow = new SceneObject("Glow", place) { Transform = { Position = floor + new Vector3(0, plan.Size * 0.6f, 0) } };
            var within = new SceneObject("Roots within", place) { Transform = { Position = floor } };
            var beam = new SceneObject("Dust", place);
            beam.Transform.SetPose(ForestMap.OnGround(ground, SunSpot(plan)) - (ForestAir.SunDirection * (plan.Size * 0.45f)), Angles.Look(ForestAir.SunDirection));
            glow.Add(new Inside
            {
                Light = glow.Add(new Light { Kind = LightKind.Point, Color = Color.Hex(0xFFE2B0), Range = plan.Size * 1.9f, Intensity = 0.9f }),
                Roots = within.Add(new MeshRenderer { Mesh = inside, Material = bark, HasShadow = false }),
                Dust = Specks.AddCloud(beam, new Vector3(plan.Size * 0.26f, plan.Size * 0.26f, plan.Size), rate: 6, Color.Hex(0xFFE9B4, 0.8f)),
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

    /// <summary>How mossy the floor is at a place, 0..1: where the sun lies.</summary>
    public static float MossAt(Vector2 place)
    {
        float moss = 0;
        foreach (var plan in Plans) { moss = MathF.Max(moss, Smooth.Step(plan.Size * 0.4f, plan.Size * 0.15f, Vector2.Distance(place, SunSpot(plan)))); }
        return moss;
    }

    /// <summary>The rock as one who comes sees it: a place so far aside and up, in sizes of the burrow.</summary>
    public static Vector3? OnFront(Plan plan, Crag crag, float aside, float up)
    {
        var from = Before(plan, 3) + (SideOf(plan) * (plan.Size * aside));
        var way = Before(plan, -1) - Before(plan, 0);
        return crag.Meet(new Vector3(from.X, crag.Foot.Y + (plan.Size * up), from.Y), Vector3.Normalize(new Vector3(way.X, 0, way.Y)));
    }

    public static Vector2 SideOf(Plan plan)
    {
        var (sin, cos) = MathF.SinCos(plan.Yaw * Angles.ToRadians);
        return new Vector2(cos, -sin);
    }

    /// <summary>What only those see who are near: elsewhere it would take time for nothing.</summary>
    private sealed class Inside : Component
    {
        public required Light Light { get; init; }

        public required MeshRenderer Roots { get; init; }

        public required ParticleSystem Dust { get; init; }

        protected override void OnUpdate()
        {
            bool isNear = Camera.Main is { } camera && Vector3.Distance(camera.Transform.Position, Transform.Position) < Light.Range * 2.5f;
            Light.Enabled = Roots.Enabled = Dust.Enabled = isNear;
            // It has hung there all along.
            if (isNear && !Dust.IsPlaying) { Dust.Advance(8); }
        }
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
