namespace Shoalkin.Content;

/// <summary>Invisible walls at the foot of the slopes around the forest.</summary>
internal static class LandBorder
{
    private const int Sides = 96;

    public static void Build(Transform place)
    {
        var border = new SceneObject("Border", place) { Layer = Layers.Border };
        border.Add(new MeshCollider { Mesh = MakeMesh() });
    }

    /// <summary>A ring, solid from within.</summary>
    private static Mesh MakeMesh()
    {
        var vertices = new Vector3[Sides * 2];
        var triangles = new List<int>();
        for (int i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            var way = new Vector2(sin, cos);
            var place = way * (ForestMap.Reach / ForestMap.DistanceFromMiddle(way));
            vertices[i * 2] = new Vector3(place.X, -10, place.Y);
            vertices[(i * 2) + 1] = new Vector3(place.X, 90, place.Y);
            int next = (i + 1) % Sides * 2;
            triangles.AddRange([i * 2, (i * 2) + 1, next + 1, i * 2, next + 1, next]);
        }
        return new Mesh { Name = "Border", Vertices = vertices, Triangles = [.. triangles] };
    }
}
