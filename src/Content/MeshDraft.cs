namespace Shoalkin.Content;

/// <summary>One vertex of a mesh.</summary>
/// <param name="Picture">The place in the texture.</param>
/// <param name="Color">Multiplies the texture; its opacity is how little light shines through.</param>
internal readonly record struct Corner(Vector3 Place, Vector3 Normal, Vector2 Picture, Color Color, BoneWeights Bones);

/// <summary>A mesh that is being put together.</summary>
internal sealed class MeshDraft
{
    private readonly List<Corner> corners = [];
    private readonly List<int> triangles = [];

    public int Add(Corner corner)
    {
        corners.Add(corner);
        return corners.Count - 1;
    }

    public int Add(Vector3 place, Vector3 normal, Vector2 picture, Color color, BoneWeights bones) =>
        Add(new Corner(place, normal, picture, color, bones));

    /// <summary>Changes all corners that have been added so far.</summary>
    public void Change(Converter<Corner, Corner> change)
    {
        for (int i = 0; i < corners.Count; i++) { corners[i] = change(corners[i]); }
    }

    /// <summary>Adds a triangle that faces the way of its corners' normals.</summary>
    public void Triangle(int a, int b, int c)
    {
        var facing = Vector3.Cross(corners[b].Place - corners[a].Place, corners[c].Place - corners[a].Place);
        if (facing.LengthSquared() < 1e-14f) { return; }
        bool isRound = Vector3.Dot(facing, corners[a].Normal + corners[b].Normal + corners[c].Normal) >= 0;
        triangles.AddRange(isRound ? [a, b, c] : [a, c, b]);
    }

    public void Quad(int a, int b, int c, int d)
    {
        // Cut along the shorter way across, which follows a bent surface better.
        if (Vector3.DistanceSquared(corners[a].Place, corners[c].Place) <= Vector3.DistanceSquared(corners[b].Place, corners[d].Place))
        {
            Triangle(a, b, c);
            Triangle(a, c, d);
        }
        else
        {
            Triangle(a, b, d);
            Triangle(b, c, d);
        }
    }

    /// <summary>Adds a bent sheet of so many squares.</summary>
    /// <param name="cornerAt">Gets the parts of the way down and across, 0..1.</param>
    public void Sheet(int rows, int columns, Func<float, float, Corner> cornerAt)
    {
        int first = corners.Count;
        for (int row = 0; row <= rows; row++)
        {
            for (int column = 0; column <= columns; column++) { Add(cornerAt(row / (float)rows, column / (float)columns)); }
        }
        Sheet(first, rows + 1, columns + 1);
    }

    /// <summary>Joins the corners of a grid that were added row by row.</summary>
    public void Sheet(int first, int rows, int columns)
    {
        for (int row = 0; row + 1 < rows; row++)
        {
            for (int column = 0; column + 1 < columns; column++)
            {
                int corner = first + (row * columns) + column;
                Quad(corner, corner + 1, corner + columns + 1, corner + columns);
            }
        }
    }

    /// <summary>Adds a tooth or a spine, open at its root.</summary>
    /// <param name="way">From the root to the tip.</param>
    /// <param name="picture">A white spot of the texture.</param>
    public void Thorn(Vector3 root, Vector3 way, float radius, int sides, Color color, Vector2 picture, BoneWeights bones)
    {
        var up = Vector3.Normalize(way);
        var aside = Vector3.Normalize(Vector3.Cross(up, MathF.Abs(up.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ));
        var across = Vector3.Cross(up, aside);
        Sheet(1, sides, (height, turn) =>
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            var outwards = (aside * cos) + (across * sin);
            return height == 0
                ? new Corner(root + (outwards * radius), outwards, picture, color * 0.7f, bones)
                : new Corner(root + way, Vector3.Normalize(outwards + up), picture, color, bones);
        });
    }

    public Mesh Finish(string name)
    {
        T[] Each<T>(Converter<Corner, T> part) => [.. corners.ConvertAll(part)];
        return new Mesh
        {
            Name = name,
            Vertices = Each(corner => corner.Place),
            Normals = Each(corner => corner.Normal),
            TextureCoordinates = Each(corner => corner.Picture),
            Colors = Each<FourBytes>(corner => corner.Color),
            BoneWeights = Each(corner => corner.Bones),
            Triangles = [.. triangles],
        };
    }
}
