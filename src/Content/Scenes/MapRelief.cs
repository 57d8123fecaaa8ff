namespace Shoalkin.Content;

/// <summary>How high a land is with all that stands on it, without any corner: a map's shades and lines follow it.</summary>
internal sealed class MapRelief
{
    private const int Size = 512;

    private readonly float reach;
    private readonly float cellsPerMetre;
    private readonly float[] heights = new float[Size * Size];

    /// <param name="reach">Metres from the middle to each edge.</param>
    /// <param name="groundAt">Its height at a place, east and north of the middle.</param>
    /// <param name="rocks">Whatever lies below the ground or another mesh is hidden by it.</param>
    public MapRelief(float reach, Func<Vector2, float> groundAt, IEnumerable<(Vector3 Place, Mesh Mesh)> rocks)
    {
        (this.reach, cellsPerMetre) = (reach, Size / (reach * 2));
        ParallelWork.For(0, Size, row =>
        {
            for (int column = 0; column < Size; column++) { heights[(row * Size) + column] = groundAt((new Vector2(column + 0.5f, row + 0.5f) / cellsPerMetre) - new Vector2(reach)); }
        });
        foreach (var (place, mesh) in rocks)
        {
            for (int i = 0; i < mesh.Triangles.Length; i += 3)
            {
                Raise(InCells(place + mesh.Vertices[mesh.Triangles[i]]), InCells(place + mesh.Vertices[mesh.Triangles[i + 1]]), InCells(place + mesh.Vertices[mesh.Triangles[i + 2]]));
            }
        }
        ParallelWork.For(0, Size, row => Soften(row * Size, 1));
        ParallelWork.For(0, Size, column => Soften(column, Size));
    }

    /// <summary>The height of a place, and by how much it rises for each metre east and north.</summary>
    public (float Height, Vector2 Slope) At(Vector2 place)
    {
        var cell = Vector2.Clamp(((place + new Vector2(reach)) * cellsPerMetre) - new Vector2(0.5f), Vector2.One, new Vector2(Size - 2));
        var (column, row) = ((int)(cell.X + 0.5f), (int)(cell.Y + 0.5f));
        var (x, y) = (cell.X - column, cell.Y - row);
        // Three cells each way share in it, so that even the slope changes gently.
        var (sharesX, sharesY) = (Shares(x), Shares(y));
        var (risesX, risesY) = (new Vector3(x - 0.5f, -2 * x, x + 0.5f), new Vector3(y - 0.5f, -2 * y, y + 0.5f));
        int corner = ((row - 1) * Size) + column - 1;
        var (first, second, third) = (Three(corner), Three(corner + Size), Three(corner + (2 * Size)));
        var along = new Vector3(Vector3.Dot(first, sharesX), Vector3.Dot(second, sharesX), Vector3.Dot(third, sharesX));
        var rising = new Vector3(Vector3.Dot(first, risesX), Vector3.Dot(second, risesX), Vector3.Dot(third, risesX));
        return (Vector3.Dot(along, sharesY), new Vector2(Vector3.Dot(rising, sharesY), Vector3.Dot(along, risesY)) * cellsPerMetre);

        static Vector3 Shares(float way) => new((0.5f - way) * (0.5f - way) / 2, 0.75f - (way * way), (0.5f + way) * (0.5f + way) / 2);
    }

    private Vector3 Three(int first) => new(heights[first], heights[first + 1], heights[first + 2]);

    private Vector3 InCells(Vector3 place) => new((place.X + reach) * cellsPerMetre, (place.Z + reach) * cellsPerMetre, place.Y);

    private void Raise(Vector3 a, Vector3 b, Vector3 c)
    {
        float area = ((b.X - a.X) * (c.Y - a.Y)) - ((b.Y - a.Y) * (c.X - a.X));
        if (area == 0) { return; }
        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (int row = Math.Max((int)min.Y, 0); row <= Math.Min(max.Y, Size - 1); row++)
        {
            for (int column = Math.Max((int)min.X, 0); column <= Math.Min(max.X, Size - 1); column++)
            {
                var (x, y) = (column + 0.5f, row + 0.5f);
                float partB = (((x - a.X) * (c.Y - a.Y)) - ((y - a.Y) * (c.X - a.X))) / area;
                float partC = (((b.X - a.X) * (y - a.Y)) - ((b.Y - a.Y) * (x - a.X))) / area;
                if (partB < 0 || partC < 0 || partB + partC > 1) { continue; }
                ref float height = ref heights[(row * Size) + column];
                height = MathF.Max(height, a.Z + (partB * (b.Z - a.Z)) + (partC * (c.Z - a.Z)));
            }
        }
    }

    /// <summary>Mixes each height of a line with its neighbours.</summary>
    private void Soften(int start, int step)
    {
        const int Times = 3;
        for (int time = 0; time < Times; time++)
        {
            float before = heights[start];
            for (int i = 1; i < Size - 1; i++)
            {
                ref float height = ref heights[start + (i * step)];
                float own = height;
                height = (before + (2 * own) + heights[start + ((i + 1) * step)]) / 4;
                before = own;
            }
        }
    }
}
