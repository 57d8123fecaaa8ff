/*
 * Builds meshes from formulas. Each public method makes a fresh Shapes, lets Grid append one or
 * more bent sheets to its lists, and ends with Finish, which works out normals and colours and
 * hands over the mesh. Finish must come last and run once, because it needs the complete triangles
 * and appends to the lists.
 */
namespace Shoalkin.Gallery;

/// <summary>Plain shapes to look at until the real ones are there.</summary>
internal sealed class Shapes
{
    /// <summary>
    /// Vertices, normals, places and colours belong together by index, and triangles holds three
    /// such indices for each face. Normals and colours stay empty until Finish.
    /// </summary>
    private readonly List<Vector3> vertices = [];
    private readonly List<Vector3> normals = [];
    private readonly List<Vector2> places = [];
    private readonly List<Color> colors = [];
    private readonly List<int> triangles = [];

    /// <summary>A ball whose surface is pushed in and out.</summary>
    public static Mesh Ball(int rings, Func<Vector3, Vector3> shape, Func<Vector3, Vector3, Color> paint)
    {
        var shapes = new Shapes();
        // u goes round and v runs from the top pole to the bottom one. With 4 rings this makes 8
        // columns and 4 rows, so 45 vertices.
        shapes.Grid(rings * 2, rings, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            var (ring, height) = MathF.SinCos(v * MathF.PI);
            return shape(new Vector3(cos * ring, height, sin * ring));
        });
        return shapes.Finish(paint);
    }

    /// <summary>Blades of weed that grow from one foot.</summary>
    public static Mesh Weed(int blades, int joints, float height, float width, Color foot, Color tip)
    {
        var shapes = new Shapes();
        for (int i = 0; i < blades; i++)
        {
            // 2.4 radians is about 137 degrees, so neighbouring blades do not line up.
            float angle = i * 2.4f;
            var side = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            var lean = new Vector3(side.Z, 0, -side.X) * (0.25f + (0.1f * (i % 3)));
            var start = lean * (0.3f + (0.15f * i));
            float length = height * (0.65f + (0.35f * Noise.At(i * 3.7f, 1)));
            // The width is 0.42 of the full one at the foot, 0.85 at v = 0.2 and 0.05 at the tip.
            // The lean grows with the square of v, so a blade leaves the ground upright and bends
            // higher up.
            shapes.Grid(1, joints, (u, v) => start + (side * ((u - 0.5f) * width * (1.05f - v) * MathF.Min(1, 0.4f + (v * 3)))) + (lean * (v * v * length * 0.5f)) + new Vector3(0, v * length, 0));
        }
        return shapes.Finish((place, _) => Color.Lerp(foot, tip, place.Y / height));
    }

    /// <summary>Branches that fork again and again.</summary>
    public static Mesh Branches(int forks, int sides, float length, float thickness, Color foot, Color tip)
    {
        var shapes = new Shapes();
        shapes.Branch(Vector3.Zero, Vector3.UnitY, length, thickness, forks, sides, 1);
        // The height is not known beforehand, so the highest vertex is found first and the colours
        // run from foot to tip over it.
        float top = 0;
        foreach (var vertex in shapes.vertices)
        {
            top = MathF.Max(top, vertex.Y);
        }
        return shapes.Finish((place, _) => Color.Lerp(foot, tip, place.Y / top));
    }

    /// <summary>
    /// Draws one tube and then three smaller ones from its end until forks is 0, so 3 forks make 1
    /// + 3 + 9 + 27 = 40 tubes. The way must have length 1.
    /// </summary>
    private void Branch(Vector3 from, Vector3 way, float length, float thickness, int forks, int sides, int seed)
    {
        // Near the vertical, a cross product with the Y axis would shrink towards zero and could
        // not be normalized, so X is used there.
        var side = Vector3.Normalize(Vector3.Cross(way, MathF.Abs(way.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        var other = Vector3.Cross(way, side);
        var to = from + (way * length);
        Grid(sides, 1, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            // A tube narrows to 0.65 of its thickness, and the next starts at 0.66, so they nearly
            // fit. The last twigs end at 0.13, almost a point.
            return Vector3.Lerp(from, to, v) + (((side * cos) + (other * sin)) * (thickness * (1 - (v * 0.35f)) * (forks == 0 && v == 1 ? 0.2f : 1)));
        });
        if (forks == 0) { return; }
        for (int i = 0; i < 3; i++)
        {
            float angle = (i * 2.1f) + seed;
            var lean = ((side * MathF.Cos(angle)) + (other * MathF.Sin(angle))) * 0.75f;
            // The changed seed turns each fork differently: from 1 come 3, 4 and 5. The added 0.25
            // bends growth upwards.
            Branch(to, Vector3.Normalize(way + lean + new Vector3(0, 0.25f, 0)), length * 0.72f, thickness * 0.66f, forks - 1, sides, (seed * 3) + i);
        }
    }

    /// <summary>A bent sheet; u goes round clockwise as seen from outside while v goes on.</summary>
    private void Grid(int columns, int rows, Func<float, float, Vector3> place)
    {
        // Offsets the indices, so that several sheets can share the lists. Columns and rows must
        // be at least 1, since u and v are divided by them.
        int first = vertices.Count;
        for (int row = 0; row <= rows; row++)
        {
            for (int column = 0; column <= columns; column++)
            {
                var (u, v) = (column / (float)columns, row / (float)rows);
                vertices.Add(place(u, v));
                places.Add(new Vector2(u, v));
            }
        }
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                int a = first + (row * (columns + 1)) + column;
                // The vertex below a in the next row. A row holds columns + 1 vertices, because
                // the closing edge is kept twice with its own u.
                int b = a + columns + 1;
                triangles.AddRange([a, a + 1, b, a + 1, b + 1, b]);
            }
        }
    }

    private Mesh Finish(Func<Vector3, Vector3, Color> paint)
    {
        // Vertices at one place share their normal, so that seams do not show.
        var sums = new Dictionary<Vector3, Vector3>();
        // Rounding to four decimals joins points that differ by tiny errors, such as the start and
        // end of a circle.
        static Vector3 Key(Vector3 v) => new(MathF.Round(v.X, 4), MathF.Round(v.Y, 4), MathF.Round(v.Z, 4));
        for (int i = 0; i < triangles.Count; i += 3)
        {
            var (a, b, c) = (vertices[triangles[i]], vertices[triangles[i + 1]], vertices[triangles[i + 2]]);
            // Left at its own length, which is twice the triangle's area, so large faces weigh
            // more. Collapsed triangles at a ball's poles add nothing.
            var normal = Vector3.Cross(b - a, c - a);
            foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
            {
                sums[Key(corner)] = sums.GetValueOrDefault(Key(corner)) + normal;
            }
        }
        foreach (var vertex in vertices)
        {
            var sum = sums.GetValueOrDefault(Key(vertex));
            // Where the sum is zero, normalizing would give no number, so the normal points up.
            var normal = sum.LengthSquared() > 0 ? Vector3.Normalize(sum) : Vector3.UnitY;
            normals.Add(normal);
            colors.Add(paint(vertex, normal));
        }
        return new Mesh
        {
            Vertices = [.. vertices],
            Normals = [.. normals],
            TextureCoordinates = [.. places],
            Colors = [.. colors],
            Triangles = [.. triangles],
        };
    }
}
