namespace Shoalkin.Content;

/// <summary>Puts a mesh together from bent sheets: leaves, tubes, balls. Light runs smoothly over their seams.</summary>
internal sealed class Sheets
{
    private readonly List<Vector3> vertices = [];
    private readonly List<Vector2> pictures = [];
    private readonly List<FourBytes> colors = [];
    private readonly List<int> sharpSheets = [];
    private readonly List<int> triangles = [];

    /// <summary>Where a sheet is in space. As u goes on, it goes round clockwise as seen from the end of v.</summary>
    public delegate Vector3 Shape(float u, float v);

    public delegate Color Paint(float u, float v);

    /// <summary>Which column of the picture the next sheets show where, 0..1. Mostly it is u.</summary>
    public Func<float, float, float> ColumnAt { get; set; } = static (u, _) => u;

    /// <summary>Adds a sheet whose u and v go from 0 to 1 in so many steps.</summary>
    /// <param name="isSharp">It meets other sheets at an edge.</param>
    public void Add(int columns, int rows, Shape shape, Paint paint, bool isSharp = false)
    {
        int first = vertices.Count;
        int sheet = isSharp ? first + 1 : 0;
        for (int row = 0; row <= rows; row++)
        {
            for (int column = 0; column <= columns; column++)
            {
                var (u, v) = (column / (float)columns, row / (float)rows);
                vertices.Add(shape(u, v));
                pictures.Add(new Vector2(ColumnAt(u, v), 1 - v));
                colors.Add(paint(u, v));
                sharpSheets.Add(sheet);
            }
        }
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                int corner = first + (row * (columns + 1)) + column;
                int above = corner + columns + 1;
                Join(corner, corner + 1, above);
                Join(corner + 1, above + 1, above);
            }
        }
    }

    /// <summary>Adds a flat face with so many corners, which go round clockwise as seen from its front.</summary>
    public void AddFace(IReadOnlyList<Vector3> corners, Converter<Vector3, Color> paint)
    {
        int first = vertices.Count;
        for (int i = 0; i < corners.Count; i++)
        {
            vertices.Add(corners[i]);
            pictures.Add(default);
            colors.Add(paint(corners[i]));
            sharpSheets.Add(first + 1);
            if (i > 1) { Join(first, first + i - 1, first + i); }
        }
    }

    /// <summary>Adds a tube along a line, as thick as told at each of its points.</summary>
    public void AddTube(int sides, ReadOnlySpan<Vector4> line, Paint paint)
    {
        var points = line.ToArray();
        var side = Vector3.Normalize(Vector3.Cross((points[^1] - points[0]).AsVector3(), MathF.Abs(points[^1].Y - points[0].Y) > 0.1f ? Vector3.UnitX : Vector3.UnitY));
        Add(sides, points.Length - 1, (u, v) =>
        {
            int point = (int)MathF.Round(v * (points.Length - 1));
            var along = Vector3.Normalize((points[Math.Min(point + 1, points.Length - 1)] - points[Math.Max(point - 1, 0)]).AsVector3());
            var across = Vector3.Normalize(side - (along * Vector3.Dot(side, along)));
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            return points[point].AsVector3() + (((across * cos) + (Vector3.Cross(along, across) * sin)) * points[point].W);
        }, paint);
    }

    /// <summary>Adds a box with flat sides.</summary>
    public void AddBlock(Vector3 middle, Vector3 size, Color color)
    {
        for (int side = 0; side < 3; side++)
        {
            var (way, right, up) = (Axis(side), Axis((side + 1) % 3), Axis((side + 2) % 3));
            AddSide(way, right, up);
            AddSide(-way, up, right);
        }

        static Vector3 Axis(int number) => new(number == 0 ? 1 : 0, number == 1 ? 1 : 0, number == 2 ? 1 : 0);

        void AddSide(Vector3 facing, Vector3 right, Vector3 up) => Add(
            1, 1, (u, v) => middle + (size * (facing + (right * ((u * 2) - 1)) + (up * ((v * 2) - 1))) / 2), (_, _) => color, isSharp: true);
    }

    /// <param name="softness">0 lights each sheet by its own bends; towards 1 all of it is lit like one round thing, as is best for leaves.</param>
    public Mesh Finish(string name, float softness = 0)
    {
        var normals = FindNormals();
        if (softness > 0)
        {
            var middle = Bounds.Around(vertices.ToArray()).Center;
            for (int i = 0; i < normals.Length; i++)
            {
                var outwards = vertices[i] - middle with { Y = middle.Y * 0.6f };
                outwards = outwards == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(outwards);
                normals[i] = Vector3.Normalize(Vector3.Lerp(normals[i], outwards, softness) + new Vector3(0, 0.01f, 0));
            }
        }
        return new Mesh
        {
            Name = name,
            Vertices = [.. vertices],
            Normals = normals,
            TextureCoordinates = [.. pictures],
            Colors = [.. colors],
            Triangles = [.. triangles],
        };
    }

    private void Join(int a, int b, int c)
    {
        // Where a sheet ends in a point, half of its triangles have no area.
        if (Vector3.Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]).LengthSquared() < 1e-14f) { return; }
        triangles.AddRange([a, b, c]);
    }

    /// <summary>Vertices at one place share their normal, so that no seam shows.</summary>
    private Vector3[] FindNormals()
    {
        var sums = new Dictionary<(Vector3, int), Vector3>(vertices.Count);
        for (int i = 0; i < triangles.Count; i += 3)
        {
            var (a, b, c) = (vertices[triangles[i]], vertices[triangles[i + 1]], vertices[triangles[i + 2]]);
            var facing = Vector3.Cross(b - a, c - a);
            for (int corner = i; corner < i + 3; corner++)
            {
                var key = Key(triangles[corner]);
                sums[key] = sums.GetValueOrDefault(key) + facing;
            }
        }
        var normals = new Vector3[vertices.Count];
        for (int i = 0; i < normals.Length; i++)
        {
            var sum = sums.GetValueOrDefault(Key(i));
            normals[i] = sum.LengthSquared() < 1e-12f ? Vector3.UnitY : Vector3.Normalize(sum);
        }
        return normals;

        (Vector3, int) Key(int vertex)
        {
            var place = vertices[vertex];
            return (new Vector3(MathF.Round(place.X, 3), MathF.Round(place.Y, 3), MathF.Round(place.Z, 3)), sharpSheets[vertex]);
        }
    }
}
