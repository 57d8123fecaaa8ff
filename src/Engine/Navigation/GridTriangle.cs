namespace Shoalkin.Engine;

/// <summary>A triangle seen from above on a grid: x and z count cells, heights are metres.</summary>
internal readonly struct GridTriangle
{
    private readonly Vector2 a;
    private readonly Vector2 b;
    private readonly Vector2 c;
    private readonly float lowest;
    private readonly float highest;
    private readonly float height;
    private readonly Vector2 slope;

    public GridTriangle(Vector3 a, Vector3 b, Vector3 c, float cellSize)
    {
        this.a = new Vector2(a.X, a.Z) / cellSize;
        this.b = new Vector2(b.X, b.Z) / cellSize;
        this.c = new Vector2(c.X, c.Z) / cellSize;
        lowest = MathF.Min(a.Y, MathF.Min(b.Y, c.Y));
        highest = MathF.Max(a.Y, MathF.Max(b.Y, c.Y));
        var low = Vector2.Min(this.a, Vector2.Min(this.b, this.c));
        var high = Vector2.Max(this.a, Vector2.Max(this.b, this.c));
        (LowColumn, LowRow) = (Math.Max(0, (int)MathF.Floor(low.X)), Math.Max(0, (int)MathF.Floor(low.Y)));
        (HighColumn, HighRow) = ((int)MathF.Floor(high.X), (int)MathF.Floor(high.Y));

        var (toB, toC) = (this.b - this.a, this.c - this.a);
        float area = Cross(toC, toB);
        Facing = MathF.Abs(area) < 1e-6f ? 0 : MathF.Sign(area);
        if (Facing == 0) { return; }
        var (riseB, riseC) = (b.Y - a.Y, c.Y - a.Y);
        slope = new Vector2((riseC * toB.Y) - (riseB * toC.Y), (riseB * toC.X) - (riseC * toB.X)) / area;
        height = a.Y - Vector2.Dot(slope, this.a);
    }

    /// <summary>1 for an upper side, -1 for a lower one, 0 for a wall.</summary>
    public int Facing { get; }

    public int LowColumn { get; }

    public int LowRow { get; }

    public int HighColumn { get; }

    public int HighRow { get; }

    public float HeightAt(float x, float z) => height + (slope.X * x) + (slope.Y * z);

    /// <param name="slack">How far outside still counts, for triangles that share an edge.</param>
    public bool Covers(float x, float z, float slack)
    {
        var point = new Vector2(x, z);
        return IsInside(a, b, point, slack) && IsInside(b, c, point, slack) && IsInside(c, a, point, slack);
    }

    /// <summary>Whether any of the triangle lies over a cell.</summary>
    public bool Touches(int column, int row)
    {
        var middle = new Vector2(column + 0.5f, row + 0.5f);
        return !Parts(b - a, middle) && !Parts(c - b, middle) && !Parts(a - c, middle);
    }

    /// <summary>The least and the greatest height over a cell that the triangle touches, at worst a little too far apart.</summary>
    public (float Lowest, float Highest) HeightsOver(int column, int row)
    {
        if (Facing == 0) { return (lowest, highest); }
        float middle = HeightAt(column + 0.5f, row + 0.5f);
        float reach = (MathF.Abs(slope.X) + MathF.Abs(slope.Y)) / 2;
        return (MathF.Max(lowest, middle - reach), MathF.Min(highest, middle + reach));
    }

    private static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);

    private bool IsInside(Vector2 from, Vector2 to, Vector2 point, float slack) =>
        Cross(point - from, to - from) * Facing >= -slack * (to - from).Length();

    /// <summary>Whether a line along an edge has the cell wholly on one side and the triangle on the other.</summary>
    private bool Parts(Vector2 edge, Vector2 middle)
    {
        var across = new Vector2(-edge.Y, edge.X);
        float reach = (MathF.Abs(across.X) + MathF.Abs(across.Y)) / 2;
        float first = Vector2.Dot(across, a - middle);
        float second = Vector2.Dot(across, b - middle);
        float third = Vector2.Dot(across, c - middle);
        return MathF.Max(first, MathF.Max(second, third)) < -reach || MathF.Min(first, MathF.Min(second, third)) > reach;
    }
}
