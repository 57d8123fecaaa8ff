namespace Shoalkin.Content;

/// <summary>Takes away pieces that hang in the water where blocks meet: none of these can tell alone that they have no hold.</summary>
internal sealed class HoveringRock
{
    /// <summary>For each corner of all meshes another one of its piece, or itself.</summary>
    private readonly int[] links;

    /// <summary>Whether a piece reaches into the ground, at the corner that the others lead to.</summary>
    private readonly bool[] isHeld;

    private HoveringRock(int corners) => (links, isHeld) = (new int[corners], new bool[corners]);

    /// <param name="blocks">Each with its middle.</param>
    /// <param name="cellSize">Metres along the side of a cell. In each there is one corner, which neighbouring blocks share.</param>
    /// <param name="isShared">Whether a neighbour may have a corner of a block, too.</param>
    /// <param name="groundAt">Its height at a place.</param>
    public static void Remove((Vector3 Middle, Mesh Mesh)[] blocks, float cellSize, Func<Vector3, bool> isShared, Func<Vector3, float> groundAt)
    {
        int[] firsts = new int[blocks.Length + 1];
        for (int i = 0; i < blocks.Length; i++) { firsts[i + 1] = firsts[i] + blocks[i].Mesh.Vertices.Length; }
        var pieces = new HoveringRock(firsts[^1]);
        var loose = new int[blocks.Length][];
        ParallelWork.For(0, blocks.Length, i => loose[i] = pieces.FindLoose(blocks[i], firsts[i], groundAt));

        var cells = new Dictionary<(int, int, int), int>();
        for (int i = 0; i < blocks.Length; i++)
        {
            var (middle, mesh) = blocks[i];
            for (int corner = 0; corner < mesh.Vertices.Length; corner++)
            {
                if (!isShared(mesh.Vertices[corner])) { continue; }
                var cell = (mesh.Vertices[corner] + middle) / cellSize;
                var key = ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y), (int)MathF.Floor(cell.Z));
                if (!cells.TryAdd(key, firsts[i] + corner)) { pieces.Join(firsts[i] + corner, cells[key]); }
            }
        }

        for (int i = 0; i < blocks.Length; i++)
        {
            if (Array.TrueForAll(loose[i], pieces.IsHeld)) { continue; }
            var (mesh, first) = (blocks[i].Mesh, firsts[i]);
            blocks[i].Mesh = MeshParts.Take(mesh, Array.FindAll(mesh.Triangles, corner => pieces.IsHeld(first + corner)));
        }
    }

    /// <returns>A corner of each piece that has no hold within its block.</returns>
    private int[] FindLoose((Vector3 Middle, Mesh Mesh) block, int first, Func<Vector3, float> groundAt)
    {
        var (middle, mesh) = block;
        for (int i = 0; i < mesh.Vertices.Length; i++) { links[first + i] = first + i; }
        for (int i = 0; i < mesh.Triangles.Length; i += 3)
        {
            Join(first + mesh.Triangles[i], first + mesh.Triangles[i + 1]);
            Join(first + mesh.Triangles[i], first + mesh.Triangles[i + 2]);
        }
        var loose = new List<int>();
        for (int i = 0; i < mesh.Vertices.Length; i++)
        {
            var place = mesh.Vertices[i] + middle;
            int piece = Find(first + i);
            if (piece == first + i) { loose.Add(piece); }
            if (!isHeld[piece]) { isHeld[piece] = place.Y < groundAt(place); }
        }
        loose.RemoveAll(IsHeld);
        return [.. loose];
    }

    private bool IsHeld(int corner) => isHeld[Find(corner)];

    private void Join(int one, int other)
    {
        (one, other) = (Find(one), Find(other));
        isHeld[other] |= isHeld[one];
        links[one] = other;
    }

    /// <summary>The same corner for all of a piece.</summary>
    private int Find(int corner)
    {
        while (links[corner] != corner) { corner = links[corner] = links[links[corner]]; }
        return corner;
    }
}
