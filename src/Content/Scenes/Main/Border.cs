namespace Shoalkin.Content;

/// <summary>
/// What nobody sees and nobody gets through. It stands at the foot of the walls around the reef, which would show how little
/// there is behind them, and lies just below the surface of the sea.
/// </summary>
internal static class Border
{
    private const int Sides = 120;

    private const float Bottom = -20;

    /// <summary>So that no fin and no camera comes out of the water.</summary>
    private const float Top = ReefMap.SurfaceHeight - 1.5f;

    public static void Build(Transform place)
    {
        var border = new SceneObject("Border", place) { Layer = Layers.Border };
        border.Add(new MeshCollider { Mesh = MakeMesh() });
    }

    /// <summary>A drum with a lid, solid from within.</summary>
    private static Mesh MakeMesh()
    {
        var vertices = new Vector3[(Sides * 2) + 1];
        var triangles = new List<int>();
        int middle = Sides * 2;
        vertices[middle] = new Vector3(0, Top, 0);
        for (int i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            var place = FindWall(new Vector2(sin, cos));
            vertices[i * 2] = new Vector3(place.X, Bottom, place.Y);
            vertices[(i * 2) + 1] = new Vector3(place.X, Top, place.Y);

            int next = (i + 1) % Sides * 2;
            triangles.AddRange([i * 2, (i * 2) + 1, next + 1, i * 2, next + 1, next, middle, next + 1, (i * 2) + 1]);
        }
        return new Mesh { Name = "Border", Vertices = vertices, Triangles = [.. triangles] };
    }

    private static Vector2 FindWall(Vector2 direction)
    {
        float distance = ReefMap.Reach - 20;
        while (GroundShape.WallAt(direction * distance) < 0.03f) { distance += 0.25f; }
        return direction * distance;
    }
}
