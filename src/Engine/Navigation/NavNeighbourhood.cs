namespace Shoalkin.Engine;

/// <summary>Finds the bodies near a body without looking at all of them: they are kept by the square they are in.</summary>
internal sealed class NavNeighbourhood
{
    /// <summary>The side of a square in metres.</summary>
    private const float Square = 5;

    private NavBody[] bodies = new NavBody[256];
    private int[] sorted = new int[256];
    private int[] ends = [];
    private int count;
    private int columns;
    private int rows;
    private float largest;
    private float fastest;

    public ref readonly NavBody this[int body] => ref bodies[body];

    public void Clear() => (count, largest, fastest) = (0, 0, 0);

    public void Add(in NavBody body)
    {
        if (count == bodies.Length)
        {
            Array.Resize(ref bodies, count * 2);
            Array.Resize(ref sorted, count * 2);
        }
        bodies[count++] = body;
        largest = MathF.Max(largest, body.Radius);
        fastest = MathF.Max(fastest, body.Velocity.Length());
    }

    /// <summary>Puts all bodies in order. They lie between the origin and a far corner.</summary>
    public void Sort(Vector2 size)
    {
        columns = (int)(size.X / Square) + 1;
        rows = (int)(size.Y / Square) + 1;
        if (ends.Length < columns * rows) { ends = new int[columns * rows]; }
        Array.Clear(ends);

        for (int i = 0; i < count; i++) { ends[SquareOf(bodies[i].Position)]++; }
        int end = 0;
        for (int i = 0; i < columns * rows; i++)
        {
            end += ends[i];
            ends[i] = end - ends[i];
        }
        for (int i = 0; i < count; i++) { sorted[ends[SquareOf(bodies[i].Position)]++] = i; }
    }

    /// <summary>Fills the span with those that are nearest, as far as they can be met within a time.</summary>
    public int FindNear(int number, float seconds, Span<int> found)
    {
        ref readonly var body = ref bodies[number];
        float reach = body.Radius + largest + ((body.Velocity.Length() + fastest) * seconds);
        Span<float> gaps = stackalloc float[found.Length];
        int foundCount = 0;

        int lowColumn = Math.Max(0, (int)((body.Position.X - reach) / Square));
        int highColumn = Math.Min(columns - 1, (int)((body.Position.X + reach) / Square));
        int lowRow = Math.Max(0, (int)((body.Position.Y - reach) / Square));
        int highRow = Math.Min(rows - 1, (int)((body.Position.Y + reach) / Square));
        for (int row = lowRow; row <= highRow; row++)
        {
            // Squares side by side follow each other in the order as well.
            int first = (row * columns) + lowColumn;
            int from = first == 0 ? 0 : ends[first - 1];
            int to = ends[(row * columns) + highColumn];
            foreach (int other in sorted.AsSpan(from, to - from))
            {
                if (other == number) { continue; }
                float gap = Vector2.Distance(body.Position, bodies[other].Position) - bodies[other].Radius;
                if (gap > reach || (foundCount == found.Length && gap >= gaps[^1])) { continue; }

                int place = foundCount < found.Length ? foundCount++ : foundCount - 1;
                for (; place > 0 && gaps[place - 1] > gap; place--)
                {
                    (gaps[place], found[place]) = (gaps[place - 1], found[place - 1]);
                }
                (gaps[place], found[place]) = (gap, other);
            }
        }
        return foundCount;
    }

    private int SquareOf(Vector2 position) =>
        (Math.Clamp((int)(position.Y / Square), 0, rows - 1) * columns) + Math.Clamp((int)(position.X / Square), 0, columns - 1);
}
