using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Rounds a mesh off for a look from close by: each edge gets a corner in its middle, bent after the normals at its ends.</summary>
internal static class Finer
{
    /// <param name="isBent">Tells by the numbers of its ends whether an edge needs it. Unset, all do.</param>
    public static Mesh Copy(Mesh mesh, Func<int, int, bool>? isBent = null)
    {
        var vertices = new List<Vector3>(mesh.Vertices);
        var normals = new List<Vector3>(mesh.Normals);
        var pictures = new List<Vector2>(mesh.TextureCoordinates);
        var colors = new List<FourBytes>(mesh.Colors);
        var triangles = new List<int>(mesh.Triangles.Length * 4);
        var middles = new Dictionary<(int, int), int>();
        for (int i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
            var (ab, bc, ca) = (Between(a, b), Between(b, c), Between(c, a));
            int bends = (ab < 0 ? 0 : 1) + (bc < 0 ? 0 : 1) + (ca < 0 ? 0 : 1);
            // Turned so that the edge from a to b is one of those that bend, or the only one that does not.
            while (bends is 1 or 2 && ab < 0 == (bends == 1)) { (a, b, c, ab, bc, ca) = (b, c, a, bc, ca, ab); }
            triangles.AddRange(bends switch
            {
                0 => [a, b, c],
                1 => [a, ab, c, ab, b, c],
                2 => [a, b, bc, a, bc, ca, ca, bc, c],
                _ => [a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca],
            });
        }
        return new Mesh
        {
            Name = mesh.Name + " from close by",
            Vertices = [.. vertices],
            Normals = [.. normals],
            TextureCoordinates = [.. pictures],
            Colors = [.. colors],
            Triangles = [.. triangles],
        };

        int Between(int a, int b)
        {
            var edge = (Math.Min(a, b), Math.Max(a, b));
            if (middles.TryGetValue(edge, out int known)) { return known; }
            if (isBent?.Invoke(a, b) == false) { return -1; }
            (a, b) = edge;
            var way = vertices[b] - vertices[a];
            // The middle of a curve that leaves both ends along the surface there.
            var bend = (normals[b] * Vector3.Dot(way, normals[b])) - (normals[a] * Vector3.Dot(way, normals[a]));
            vertices.Add(((vertices[a] + vertices[b]) / 2) + (bend / 8));
            normals.Add(Vector3.Normalize(normals[a] + normals[b] + new Vector3(0, 1e-4f, 0)));
            if (pictures.Count > 0) { pictures.Add((pictures[a] + pictures[b]) / 2); }
            colors.Add(Color.Lerp(colors[a], colors[b], 0.5f));
            middles[edge] = vertices.Count - 1;
            return vertices.Count - 1;
        }
    }
}
