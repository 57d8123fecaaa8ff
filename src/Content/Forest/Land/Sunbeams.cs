using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Where the sun finds a gap between the crowns, the haze shows its way.</summary>
internal static class Sunbeams
{
    private const float Spacing = 6.5f;

    /// <summary>Metres from the gap to the ground.</summary>
    private const float Length = 15;

    public static void Build(Transform place, HeightField ground, Texture shade)
    {
        var beams = new List<Matrix4x4>();
        var random = new Random(31);
        var turn = Matrix4x4.CreateFromQuaternion(Angles.Look(ForestAir.SunDirection));
        for (float z = -ForestMap.Reach; z < ForestMap.Reach; z += Spacing)
        {
            for (float x = -ForestMap.Reach; x < ForestMap.Reach; x += Spacing)
            {
                var at = new Vector2(x, z) + (new Vector2(random.NextSingle(), random.NextSingle()) * Spacing);
                float width = 0.7f + (1.6f * random.NextSingle());
                var pixel = ((at / ForestMap.Side) + new Vector2(0.5f)) * shade.Width;
                // Only where it is dark behind them.
                if (shade[(int)pixel.X, (int)pixel.Y].R < 0.6f || ForestMap.WoodlandAt(at).Meadow > 0.2f || Burrows.DistanceTo(at) < 1) { continue; }
                beams.Add(Matrix4x4.CreateScale(width, width, Length * (0.8f + (0.4f * random.NextSingle()))) * turn * Matrix4x4.CreateTranslation(ForestMap.OnGround(ground, at)));
            }
        }
        foreach (var burrow in Burrows.Plans)
        {
            // The boss likes it dark.
            if (burrow.ForBoss) { continue; }
            // Several thin ones, as the roots before the hole part them: a single one was a stripe.
            for (int i = 0; i < 3; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var foot = ForestMap.OnGround(ground, Burrows.SunSpot(burrow) + (new Vector2(sin, cos) * (burrow.Size * 0.07f * i))) + (ForestAir.SunDirection * burrow.Size * 0.3f);
                float width = burrow.Size * (0.42f - (0.1f * i));
                beams.Add(Matrix4x4.CreateScale(width, width, burrow.Size * 1.9f) * Matrix4x4.CreateRotationZ(i) * turn * Matrix4x4.CreateTranslation(foot));
            }
        }
        new SceneObject("Sunbeams", place).Add(new ScatterRenderer
        {
            Mesh = Make(),
            Material = new Material { Blend = Blend.Add, Shading = Shading.Unlit, IsTwoSided = true, Color = Color.Hex(0xFFE9A8, 0.27f) },
            Places = [.. beams],
            VisibleRange = 55,
            HasShadow = false,
        });
    }

    /// <summary>Along the z axis, ending at the origin, a metre long and wide: two sheets across each other, soft on all sides.</summary>
    private static Mesh Make()
    {
        var draft = new MeshDraft();
        for (int i = 0; i < 2; i++)
        {
            var (side, facing) = i == 0 ? (Vector3.UnitX, Vector3.UnitY) : (Vector3.UnitY, Vector3.UnitX);
            draft.Sheet(3, 4, (along, across) => new Corner(
                (side * (across - 0.5f)) - new Vector3(0, 0, 1 - along),
                facing,
                default,
                Color.White.WithAlpha(MathF.Sin(MathF.Pow(along, 0.8f) * MathF.PI) * MathF.Pow(MathF.Sin(across * MathF.PI), 2)),
                default));
        }
        return draft.Finish("Sunbeam");
    }
}
