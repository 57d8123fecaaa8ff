using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What is seen from afar and tells where one is.</summary>
internal static class Landmarks
{
    /// <summary>The stones of the great arch, the pinnacle and the like, to be melted into the rock.</summary>
    public static IEnumerable<Stone> Stones(HeightField ground)
    {
        yield return Arch(ground, ReefMap.GreatArch, 16, 25, 5, 96);
        foreach (var stone in Pinnacles(ground)) { yield return stone; }
    }

    /// <param name="yaw">Where the way through it leads.</param>
    private static Limb Arch(HeightField ground, Vector2 place, float halfWidth, float height, float thickness, float yaw)
    {
        const int Parts = 14;
        var across = Vector3.Transform(Vector3.UnitX, Angles.FromEuler(0, yaw));
        var balls = new Vector4[Parts + 1];
        for (int i = 0; i <= Parts; i++)
        {
            var (rise, side) = MathF.SinCos(MathF.PI * i / Parts);
            var foot = ReefMap.OnGround(ground, place) + (across * (side * halfWidth));
            balls[i] = new Vector4(foot + new Vector3(0, MathF.Pow(MathF.Max(rise, 0), 0.8f) * (height - thickness), 0), thickness * (1.25f - (rise * 0.45f)));
        }
        return new Limb(balls);
    }

    /// <summary>A stand of tall columns at the rim, of which the outer ones have fallen down the slope like a temple.</summary>
    public static IReadOnlyList<Pillar> RaiseColumns(HeightField ground)
    {
        (float Height, bool IsFallen)[] kinds = [(3, false), (6, false), (11, false), (1.5f, true), (2.6f, true), (4.4f, true)];
        var shapes = new (Mesh Near, Mesh Far)[kinds.Length];
        ParallelWork.For(0, kinds.Length, i =>
        {
            shapes[i] = (Shape(1, i), Shape(0, i));
            MeshCollider.Prepare(shapes[i].Near);
        });
        var pillars = new List<Pillar>();
        var random = new Random(8);
        // Packed like the cells of a honeycomb and leaning on each other: no crack lets somebody in and not out.
        for (int ring = 0; ring < 4; ring++)
        {
            for (int i = 0; i < Math.Max(1, ring * 6); i++)
            {
                // Some corners are missing, so that nobody sees six sides.
                if (ring == 3 && i % ring == 0 && random.NextSingle() < 0.6f) { continue; }
                var stand = ring == 0 ? Vector2.Zero : (Side(i / ring) * (ring - (i % ring))) + (Side((i / ring) + 1) * (i % ring));
                var lean = (stand * 0.6f) + (new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * 0.7f);
                var foot = ReefMap.OnGround(ground, ReefMap.FallenColumns + stand) - new Vector3(0, 0.5f + (random.NextSingle() * (3 + (ring * 1.5f))), 0);
                Add(ring < 2 ? 2 : 4 - ring, foot, Angles.FromEuler(-lean.Y, 0, lean.X), 1.98f);
            }
        }

        // Each broke into pieces that rolled apart, and is half sunk into the ground.
        for (int i = 0; i < 13; i++)
        {
            float angle = 0.15f + (i * 0.225f) + ((random.NextSingle() - 0.5f) * 0.3f);
            float width = 1.3f + (random.NextSingle() * 1.3f);
            float far = 7.5f + (random.NextSingle() * 9);
            float heading = angle + ((random.NextSingle() - 0.5f) * 1.1f);
            var at = ReefMap.FallenColumns + (new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * far);
            for (int piece = random.Next(2, 5); piece > 0; piece--)
            {
                int kind = 3 + random.Next(3);
                float length = kinds[kind].Height * width;
                var way = new Vector2(MathF.Cos(heading), MathF.Sin(heading));
                var (from, to) = (ReefMap.OnGround(ground, at), ReefMap.OnGround(ground, at + (way * length)));
                var along = Vector3.Normalize(to - from);
                float lift = width * (0.1f + (random.NextSingle() * 0.2f));
                Add(kind, from + new Vector3(0, lift, 0), Angles.FromEuler(MathF.Acos(along.Y) * Angles.ToDegrees, MathF.Atan2(along.X, along.Z) * Angles.ToDegrees), width);
                at += way * (length + (width * (0.1f + (random.NextSingle() * 0.7f))));
                at += new Vector2(-way.Y, way.X) * ((random.NextSingle() - 0.5f) * width);
                heading += (random.NextSingle() - 0.5f) * 0.6f;
                width *= 0.85f + (random.NextSingle() * 0.15f);
            }
        }
        return pillars;

        Mesh Shape(float fineness, int i) => Columns.Make(fineness, kinds[i].Height, Color.Hex(0x8E8C9C), Color.Hex(0xC8A890), i + 1, kinds[i].IsFallen);

        void Add(int kind, Vector3 foot, Quaternion rotation, float width) => pillars.Add(new Pillar(shapes[kind].Near, shapes[kind].Far, foot, rotation, width));

        static Vector2 Side(int i)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 6);
            return new Vector2(cos, sin) * 1.66f;
        }
    }

    public static void BuildColumns(Transform place, IReadOnlyList<Pillar> pillars, Material stone)
    {
        foreach (var alike in pillars.GroupBy(static pillar => pillar.Mesh))
        {
            new SceneObject("Columns", place).Add(new ScatterRenderer
            {
                Mesh = alike.Key,
                FarMesh = alike.First().FarMesh,
                FarFrom = 45,
                VisibleRange = ReefMap.Side,
                Material = stone,
                Places = [.. alike.Select(static pillar => pillar.Matrix)],
            });
        }
        foreach (var pillar in pillars)
        {
            var column = new SceneObject("Column", place) { Layer = Layers.Obstacle };
            column.Transform.SetPose(pillar.Foot, pillar.Rotation);
            column.Transform.LocalScale = new Vector3(pillar.Width);
            column.Add(new MeshCollider { Mesh = pillar.Mesh });
        }
    }

    /// <summary>Three needles on one foot, of which the greatest almost reaches the surface and has an eye to swim through.</summary>
    private static IEnumerable<Stone> Pinnacles(HeightField ground)
    {
        var foot = ReefMap.OnGround(ground, ReefMap.Pinnacle);
        float top = ReefMap.SurfaceHeight - 4;
        yield return Needle(foot, 7, top, new Vector2(3, 5));
        yield return Needle(foot + new Vector3(-8, 0, 5), 4.2f, foot.Y + ((top - foot.Y) * 0.72f), new Vector2(-4, 2));
        yield return Needle(foot + new Vector3(7, 0, -7), 3.6f, foot.Y + ((top - foot.Y) * 0.5f), new Vector2(5, -3));
        yield return new Limb(new Vector4(foot + new Vector3(-12, 1.5f, -13), 3.2f), new Vector4(foot + new Vector3(1, 2.2f, 0), 3), new Vector4(foot + new Vector3(12, 1.5f, 13), 3.2f)) { IsHollow = true };
    }

    private static Limb Needle(Vector3 foot, float width, float top, Vector2 lean)
    {
        var balls = new Vector4[8];
        for (int i = 0; i < balls.Length; i++)
        {
            float share = i / (balls.Length - 1f);
            var aside = (lean * share * share) + new Vector2(MathF.Sin(share * 5), MathF.Cos(share * 4) - 1);
            // Waisted, and thick again where the sea no longer reaches.
            float thickness = width * (1.1f - share) * (1 + (0.16f * MathF.Cos(share * 12)));
            balls[i] = new Vector4(foot.X + aside.X, foot.Y + (share * (top - foot.Y)), foot.Z + aside.Y, thickness);
        }
        return new Limb(balls);
    }
}
