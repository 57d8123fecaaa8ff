namespace Shoalkin.Content;

/// <summary>A mesh that is being put together.</summary>
internal sealed class MeshDraft
{
    private readonly List<Vector3> vertices = [];
    private readonly List<Vector3> normals = [];
    private readonly List<Vector2> pictures = [];
    private readonly List<Color> colors = [];
    private readonly List<BoneWeights> weights = [];
    private readonly List<int> triangles = [];

    /// <param name="picture">The place in the texture.</param>
    /// <param name="color">Multiplies the texture; its opacity is how little light shines through.</param>
    public int Add(Vector3 place, Vector3 normal, Vector2 picture, Color color, BoneWeights bones)
    {
        vertices.Add(place);
        normals.Add(normal);
        pictures.Add(picture);
        colors.Add(color);
        weights.Add(bones);
        return vertices.Count - 1;
    }

    /// <summary>Adds a triangle that faces the way of its corners' normals.</summary>
    public void Triangle(int a, int b, int c)
    {
        var facing = Vector3.Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);
        if (facing.LengthSquared() < 1e-14f) { return; }
        bool isRound = Vector3.Dot(facing, normals[a] + normals[b] + normals[c]) >= 0;
        triangles.AddRange(isRound ? [a, b, c] : [a, c, b]);
    }

    public void Quad(int a, int b, int c, int d)
    {
        // Cut along the shorter way across, which follows a bent surface better.
        if (Vector3.DistanceSquared(vertices[a], vertices[c]) <= Vector3.DistanceSquared(vertices[b], vertices[d]))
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

    /// <summary>Joins the vertices of a grid that were added row by row.</summary>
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

    public Mesh Finish(string name) => new()
    {
        Name = name,
        Vertices = [.. vertices],
        Normals = [.. normals],
        TextureCoordinates = [.. pictures],
        Colors = [.. colors],
        BoneWeights = [.. weights],
        Triangles = [.. triangles],
    };
}
