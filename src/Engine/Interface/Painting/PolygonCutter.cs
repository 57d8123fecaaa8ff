namespace Shoalkin.Engine.Interface;

/// <summary>Cuts quads to what is open: a rectangle of the screen, and for dials a sector around a point.</summary>
internal sealed class PolygonCutter
{
    private readonly record struct Line(Vector2 Inwards, float Offset)
    {
        public static Line Through(Vector2 point, Vector2 inwards) => new(inwards, Vector2.Dot(inwards, point));

        public float Depth(Vector2 point) => Vector2.Dot(Inwards, point) - Offset;
    }

    private readonly Line[] sector = new Line[4];
    private int halves;
    private CanvasVertex[] polygon = new CanvasVertex[12];
    private CanvasVertex[] spare = new CanvasVertex[12];
    private int count;

    /// <summary>How many pieces a quad may fall into: more than half a turn is no longer one convex piece.</summary>
    public int Pieces => Math.Max(1, halves);

    public void ClearSector() => halves = 0;

    /// <param name="turns">Part of a turn that is open, from up on; negative the other way round.</param>
    public void SetSector(Vector2 center, Vector2 up, float turns)
    {
        float side = turns < 0 ? -1 : 1;
        var right = new Vector2(up.Y, -up.X) * side;
        float open = MathF.Abs(turns);
        var (sin, cos) = MathF.SinCos(open * 2 * MathF.PI);
        // From the hand of the clock back to where it came from.
        var behind = (up * sin) - (right * cos);

        halves = open > 0.5f ? 2 : 1;
        sector[0] = Line.Through(center, right);
        sector[1] = open > 0.5f ? sector[0] : Line.Through(center, behind);
        sector[2] = Line.Through(center, -right);
        sector[3] = Line.Through(center, behind);
    }

    public bool IsWhole(ReadOnlySpan<CanvasVertex> quad, Rect clip)
    {
        if (halves > 0) { return false; }
        foreach (ref readonly var corner in quad)
        {
            if (corner.Position.X < clip.X || corner.Position.Y < clip.Y || corner.Position.X > clip.Right || corner.Position.Y > clip.Top) { return false; }
        }
        return true;
    }

    /// <summary>What is open of a quad: a convex polygon, or nothing.</summary>
    public ReadOnlySpan<CanvasVertex> Cut(ReadOnlySpan<CanvasVertex> quad, Rect clip, int piece)
    {
        quad.CopyTo(polygon);
        count = quad.Length;
        Cut(Line.Through(clip.Min, Vector2.UnitX));
        Cut(Line.Through(clip.Min, Vector2.UnitY));
        Cut(Line.Through(clip.Max, -Vector2.UnitX));
        Cut(Line.Through(clip.Max, -Vector2.UnitY));
        if (halves > 0)
        {
            Cut(sector[piece * 2]);
            Cut(sector[(piece * 2) + 1]);
        }
        return polygon.AsSpan(0, count);
    }

    private void Cut(Line line)
    {
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            ref var here = ref polygon[i];
            ref var next = ref polygon[(i + 1) % count];
            float depth = line.Depth(here.Position);
            float nextDepth = line.Depth(next.Position);
            if (depth >= 0) { spare[kept++] = here; }
            if (depth >= 0 != nextDepth >= 0) { spare[kept++] = CanvasVertex.Between(here, next, depth / (depth - nextDepth)); }
        }
        (polygon, spare, count) = (spare, polygon, kept);
    }
}
