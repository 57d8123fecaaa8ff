using System.Linq;

namespace Shoalkin.Content;

/// <summary>Invisible walls at the foot of the bank around the forest, with a roof over all that lies behind: no way leads there.</summary>
internal static class LandBorder
{
    private const int Sides = 96;

    public static void Build(Transform place)
    {
        var border = new SceneObject("Border", place) { Layer = Layers.Border };
        border.Add(new MeshCollider { Mesh = MakeMesh() });
    }

    /// <summary>Along the bank, out of which rain has washed them.</summary>
    public static IEnumerable<Matrix4x4> Stones(HeightField ground)
    {
        const float Spacing = 0.7f;
        var random = new Random(83);
        for (float angle = 0; angle < MathF.Tau;)
        {
            var (sin, cos) = MathF.SinCos(angle);
            var way = new Vector2(sin, cos);
            float far = ForestMap.Reach / ForestMap.DistanceFromMiddle(way), chance = random.NextSingle();
            angle += Spacing / far;
            // In the brook they lie side by side: the bank has a gap there.
            bool isInBrook = Brook.Nearest(way * (far + 1.5f)).Distance < Brook.HalfWidth + 1.2f;
            float size = isInBrook ? 0.85f + (0.3f * chance) : 0.3f + (0.8f * chance * chance);
            var (turn, lean) = (random.NextSingle() * MathF.Tau, random.NextSingle() - 0.5f);
            var place = way * (far + 0.6f + size);
            // Elsewhere in heaps, with bare earth between them.
            if (!isInBrook && Noise.Rough(new Vector3(place * 0.16f, 83)) < 0.38f + (0.2f * random.NextSingle())) { continue; }
            // At the bank's foot, with their backs in the earth.
            var foot = ForestMap.OnGround(ground, place) with { Y = ForestMap.HeightAt(ground, way * (far + 0.5f)) + (size * (isInBrook ? 0.45f : 0.2f)) };
            yield return Matrix4x4.CreateScale(size * 1.2f, size, size) * Matrix4x4.CreateRotationX(lean) * Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(foot);
        }
    }

    /// <summary>A ring, solid from within and from above.</summary>
    private static Mesh MakeMesh()
    {
        // The roof in narrow rings: what is made from long triangles takes long.
        ReadOnlySpan<(float Way, float Height)> rings = [(1, -10), (1, 90), (1.08f, 90), (1.17f, 90), (1.28f, 90), (1.42f, 90), (1.6f, 90)];
        Vector2[] corners = [.. FindCorners().OrderBy(static corner => MathF.Atan2(corner.X, corner.Y))];
        var vertices = new Vector3[corners.Length * rings.Length];
        var triangles = new List<int>();
        for (int i = 0; i < corners.Length; i++)
        {
            for (int ring = 0; ring < rings.Length; ring++)
            {
                int here = (i * rings.Length) + ring, next = ((i + 1) % corners.Length * rings.Length) + ring;
                vertices[here] = new Vector3(corners[i].X * rings[ring].Way, rings[ring].Height, corners[i].Y * rings[ring].Way);
                if (ring > 0) { triangles.AddRange([here - 1, here, next, here - 1, next, next - 1]); }
            }
        }
        return new Mesh { Name = "Border", Vertices = vertices, Triangles = [.. triangles] };
    }

    private static IEnumerable<Vector2> FindCorners()
    {
        // Up the step beside the falling water it would be too steep to stand.
        Vector2[] pool = [Waterfall.AtBorder.FootAt(3), Waterfall.AtBorder.FootAt(-2)];
        for (int i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            var way = new Vector2(sin, cos);
            var corner = way * (ForestMap.Reach / ForestMap.DistanceFromMiddle(way));
            if (Vector2.Distance(corner, pool[0]) > 3) { yield return corner; }
        }
        yield return pool[0];
        yield return pool[1];
    }
}
