using System.Linq;

namespace Shoalkin.Content;

/// <summary>Takes away pieces that hang in the water where blocks meet: none of these can tell alone that they have no hold.</summary>
internal sealed class HoveringRock
{
    /// <summary>For each corner of all meshes another one of its piece, or itself.</summary>
    private readonly int[] links;

    private HoveringRock(int corners) => links = [.. Enumerable.Range(0, corners)];

    /// <param name="blocks">Each with its middle.</param>
    /// <param name="cellSize">Metres along the side of a cell. In each there is one corner, which neighbouring blocks share.</param>
    /// <param name="groundAt">Its height at a place.</param>
    public static void Remove(Span<(Vector3 Middle, Mesh Mesh)> blocks, float cellSize, Func<Vector3, float> groundAt)
    {
        int count = 0;
        foreach (var (_, mesh) in blocks) { count += mesh.Vertices.Length; }
        var pieces = new HoveringRock(count);
        var cells = new Dictionary<(int, int, int), int>(count);
        var grounded = new List<int>();
        int first = 0;
        foreach (var (middle, mesh) in blocks)
        {
            for (int i = 0; i < mesh.Vertices.Length; i++)
            {
                var place = mesh.Vertices[i] + middle;
                var cell = place / cellSize;
                var key = ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y), (int)MathF.Floor(cell.Z));
                if (!cells.TryAdd(key, first + i)) { pieces.Join(first + i, cells[key]); }
                if (place.Y < groundAt(place)) { grounded.Add(first + i); }
            }
            for (int i = 0; i < mesh.Triangles.Length; i += 3)
            {
                pieces.Join(first + mesh.Triangles[i], first + mesh.Triangles[i + 1]);
                pieces.Join(first + mesh.Triangles[i], first + mesh.Triangles[i + 2]);
            }
            first += mesh.Vertices.Length;
        }

        var held = grounded.Select(pieces.Find).ToHashSet();
        first = 0;
        foreach (ref var block in blocks)
        {
            var mesh = block.Mesh;
            int[] kept = [.. mesh.Triangles.Where(corner => held.Contains(pieces.Find(first + corner)))];
            if (kept.Length < mesh.Triangles.Length) { block.Mesh = MeshParts.Take(mesh, kept); }
            first += mesh.Vertices.Length;
        }
    }

    private void Join(int one, int other) => links[Find(one)] = Find(other);

    /// <summary>The same corner for all of a piece.</summary>
    private int Find(int corner)
    {
        while (links[corner] != corner) { corner = links[corner] = links[links[corner]]; }
        return corner;
    }
}
