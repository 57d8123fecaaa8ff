using System.Linq;

namespace Shoalkin.Content;

/// <summary>Takes meshes apart.</summary>
internal static class MeshParts
{
    /// <summary>Some triangles of a mesh, with no corners but theirs.</summary>
    public static Mesh Take(Mesh mesh, IEnumerable<int> triangles)
    {
        var corners = new List<int>();
        var numbers = new Dictionary<int, int>();
        var own = new List<int>();
        foreach (int corner in triangles)
        {
            if (!numbers.TryGetValue(corner, out int number))
            {
                numbers[corner] = number = corners.Count;
                corners.Add(corner);
            }
            own.Add(number);
        }
        T[] Of<T>(T[] all) => all.Length == 0 ? [] : [.. corners.Select(corner => all[corner])];
        return new Mesh
        {
            Name = mesh.Name,
            Vertices = Of(mesh.Vertices),
            Normals = Of(mesh.Normals),
            TextureCoordinates = Of(mesh.TextureCoordinates),
            Colors = Of(mesh.Colors),
            BoneWeights = Of(mesh.BoneWeights),
            Triangles = [.. own],
        };
    }

    /// <summary>Cuts a wide mesh along its triangles into pieces of about this side, so that those out of sight cost nothing.</summary>
    public static IEnumerable<Mesh> Cut(Mesh mesh, float side)
    {
        return mesh.Triangles.Chunk(3).GroupBy(SquareOf).Select(square => Take(mesh, square.SelectMany(static triangle => triangle)));

        (int, int) SquareOf(int[] triangle)
        {
            var middle = (mesh.Vertices[triangle[0]] + mesh.Vertices[triangle[1]] + mesh.Vertices[triangle[2]]) / (3 * side);
            return ((int)MathF.Floor(middle.X), (int)MathF.Floor(middle.Z));
        }
    }
}
