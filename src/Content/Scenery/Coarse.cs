namespace Shoalkin.Content;

/// <summary>Makes simpler copies of meshes that meet at the borders of square blocks, for the distance.</summary>
internal static class Coarse
{
    /// <summary>Melts all vertices within a cube of this width into one.</summary>
    /// <param name="middle">Where the mesh is in the world, in the middle of its block.</param>
    /// <param name="side">Of the block. Blocks begin at whole cubes.</param>
    /// <param name="seam">Width of the strip at each border that the neighbour's mesh has too: it stays as it is, so that no gap opens, whichever of its meshes the neighbour shows.</param>
    public static Mesh Copy(Mesh mesh, Vector3 middle, float width, float side, float seam)
    {
        var numbers = new Dictionary<(int, int, int), int>();
        var sums = new List<(Vector3 Place, Vector3 Normal, Vector4 Color, int Count)>();
        int[] cubes = new int[mesh.Vertices.Length];
        for (int i = 0; i < cubes.Length; i++)
        {
            var vertex = mesh.Vertices[i];
            var cube = (vertex + middle) / width;
            var key = ((int)MathF.Floor(cube.X), (int)MathF.Floor(cube.Y), (int)MathF.Floor(cube.Z));
            bool isOnSeam = IsOnSeam(vertex.X) || IsOnSeam(vertex.Z);
            if (isOnSeam || !numbers.TryGetValue(key, out cubes[i]))
            {
                cubes[i] = sums.Count;
                sums.Add(default);
                if (!isOnSeam) { numbers.Add(key, cubes[i]); }
            }
            var (place, normal, color, count) = sums[cubes[i]];
            Vector4 own = mesh.Colors[i];
            sums[cubes[i]] = (place + mesh.Vertices[i], normal + mesh.Normals[i], color + own, count + 1);
        }

        var triangles = new List<int>();
        for (int i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (cubes[mesh.Triangles[i]], cubes[mesh.Triangles[i + 1]], cubes[mesh.Triangles[i + 2]]);
            if (a != b && b != c && c != a) { triangles.AddRange([a, b, c]); }
        }
        var copy = new Mesh
        {
            Name = mesh.Name,
            Vertices = new Vector3[sums.Count],
            Normals = new Vector3[sums.Count],
            Colors = new FourBytes[sums.Count],
            Triangles = [.. triangles],
        };
        for (int i = 0; i < sums.Count; i++)
        {
            var (place, normal, color, count) = sums[i];
            color /= count;
            copy.Vertices[i] = place / count;
            copy.Normals[i] = normal == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(normal);
            copy.Colors[i] = color;
        }
        return copy;

        bool IsOnSeam(float along) => along < -side / 2 || along > (side / 2) - seam;
    }
}
