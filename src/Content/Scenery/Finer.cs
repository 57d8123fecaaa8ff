using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Rounds a mesh off for a look from close by: four triangles for each one, bent after the normals at its corners.</summary>
internal static class Finer
{
    public static Mesh Copy(Mesh mesh)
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
            triangles.AddRange([a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca]);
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
