using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>White water at the foot of each fall and around the stones that part the brook.</summary>
internal static class BrookFoam
{
    /// <summary>Metres that the picture covers.</summary>
    private const float Tile = 1.6f;

    /// <summary>Over the water, metres.</summary>
    private const float Lift = 0.03f;

    public const string Spray = "Spray";

    public static Material Material { get; } = new()
    {
        Name = "Brook foam",
        Shading = Shading.Unlit,
        Blend = Blend.Fade,
        IsTwoSided = true,
        // Over the water, wherever its middle is.
        Queue = 3100,
        Texture = GroundPictures.Paint(static (x, y) =>
        {
            // Bubbles gather along threads, as in a net that is being torn.
            float threads = 1 - (MathF.Abs(GroundPictures.Hills(x, y, 7) - 0.5f) * 5.5f);
            float bubbles = GroundPictures.Hills(y, x, 22);
            return Color.White.WithAlpha(Smooth.Step(0.25f, 0.95f, threads + ((bubbles - 0.5f) * 1.3f)));
        }),
    };

    /// <param name="stones">Those that lie at the falls.</param>
    public static IEnumerable<Mesh> Shape(Matrix4x4[] stones)
    {
        var (draft, spray) = (new MeshDraft(), new MeshDraft());
        foreach (var part in Brook.Parts)
        {
            foreach (var (place, along) in part.Falls())
            {
                if (ForestMap.DistanceFromMiddle(place) > ForestMap.WaterReach || LandShape.PondAt(place) < 1.3f) { continue; }
                if (!part.IsSteep) { AddFoot(draft, place, along); }
                for (int i = 0; part.IsSteep && i < 3; i++) { AddSpray(spray, place + (along * (1.6f + (i * 0.5f))), along, i); }
            }
        }
        foreach (var stone in stones)
        {
            var middle = new Vector2(stone.M41, stone.M43);
            var (distance, part, way) = Brook.Nearest(middle);
            float size = new Vector3(stone.M11, stone.M12, stone.M13).Length();
            float level = part.LevelAt(way);
            // As wide as it is where the water cuts it.
            float high = (level - stone.M42) / (size * 0.85f);
            bool isLevel = part.LevelAt(way - 1) - part.LevelAt(way + 1) < 0.05f;
            // A flat one that lies deeper is under water: the foam around it would be a torn patch.
            bool isOut = MathF.Abs(high) < 0.7f;
            if (isLevel && isOut && distance < Brook.HalfWidth + (size * 0.5f)) { AddCollar(draft, middle, level, size * MathF.Sqrt(1 - (high * high))); }
        }
        return [.. MeshParts.Cut(draft.Finish("Brook foam"), 14), .. MeshParts.Cut(spray.Finish(Spray), 14)];
    }

    private static void AddFoot(MeshDraft draft, Vector2 place, Vector2 along)
    {
        var aside = new Vector2(along.Y, -along.X);
        draft.Sheet(5, 5, (far, across) =>
        {
            float side = (across * 2) - 1;
            // It is carried furthest in the middle.
            var at = place + (along * (1.1f + (far * (4.6f - (1.6f * side * side))))) + (aside * (side * (Brook.HalfWidth + 0.2f)));
            return CornerAt(at, Smooth.Step(0, 0.17f, far) * Smooth.Step(1, 0.17f, far) * Smooth.Step(1, 0.6f, MathF.Abs(side)));
        });
    }

    /// <summary>What rises where the water strikes: a bowed veil, so that it is seen from the side as well.</summary>
    private static void AddSpray(MeshDraft draft, Vector2 place, Vector2 along, int number)
    {
        var aside = new Vector2(along.Y, -along.X);
        var (_, part, way) = Brook.Nearest(place);
        draft.Sheet(3, 6, (high, across) =>
        {
            float side = (across * 2) - 1;
            var at = place + (aside * (side * Brook.HalfWidth)) - (along * (0.7f * side * side));
            float opacity = (0.8f - (0.2f * number)) * MathF.Min(high * 3, 1) * (1 - high) * Smooth.Step(1, 0.4f, MathF.Abs(side));
            return new Corner(new Vector3(at.X, part.LevelAt(way) + (high * (1.25f - (0.2f * number))), at.Y), Vector3.UnitY, new Vector2((side * 0.7f) + (number * 0.37f), high * -0.6f), Color.Hex(0xDCE8EC).WithAlpha(opacity), default);
        });
    }

    private static void AddCollar(MeshDraft draft, Vector2 middle, float level, float radius)
    {
        draft.Sheet(1, 8, (far, turn) =>
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            return CornerAt(middle + (new Vector2(sin, cos) * ((radius * 0.75f) + (far * 0.5f))), far < 1 ? 0.85f : 0, level);
        });
    }

    private static Corner CornerAt(Vector2 at, float opacity, float? level = null)
    {
        var (_, part, way) = Brook.Nearest(at);
        return new Corner(new Vector3(at.X, (level ?? part.LevelAt(way)) + Lift, at.Y), Vector3.UnitY, at / Tile, Color.Hex(0xEEF6F4).WithAlpha(opacity), default);
    }
}
