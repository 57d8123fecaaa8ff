namespace Shoalkin.Engine.Interface;

/// <summary>Clips quads to what is open: a rectangle of the screen, and for dials a sector around a point.</summary>
internal sealed class QuadClipper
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

    /// <summary>What is open of a quad: a convex polygon, or nothing. Most are whole or gone, which is seen at once.</summary>
    public ReadOnlySpan<CanvasVertex> Cut(ReadOnlySpan<CanvasVertex> quad, Rect clip, int piece)
    {
        var min = Vector2.Min(Vector2.Min(quad[0].Position, quad[1].Position), Vector2.Min(quad[2].Position, quad[3].Position));
        var max = Vector2.Max(Vector2.Max(quad[0].Position, quad[1].Position), Vector2.Max(quad[2].Position, quad[3].Position));
        if (min.X >= clip.Right || min.Y >= clip.Top || max.X <= clip.X || max.Y <= clip.Y) { return []; }
        if (halves == 0 && min.X >= clip.X && min.Y >= clip.Y && max.X <= clip.Right && max.Y <= clip.Top) { return quad; }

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
