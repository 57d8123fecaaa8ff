namespace Shoalkin.Content;

/// <summary>
/// Tells how badly a corner would fit the triangles that have met here: the mean square of its distance from their
/// planes. Light, colour and picture are further directions of space, so that an even change of them costs nothing.
/// </summary>
/// <param name="numbers">Where it is kept: as many as <see cref="Length"/>, all 0 at first.</param>
internal readonly ref struct ErrorQuadric(Span<double> numbers)
{
    /// <summary>Numbers that one takes.</summary>
    public const int Length = Half + (Size * 2) + 2;

    private const int Size = 12;

    /// <summary>Each row is as long as its number, for the other half of the square would be the same mirrored.</summary>
    private const int Half = Size * (Size + 1) / 2;

    private readonly Span<double> corner = numbers[..Size];

    // What is summed up over all planes, so that one look tells the distance from all of them.
    private readonly Span<double> squares = numbers.Slice(Size * 2, Half);
    private readonly Span<double> lines = numbers.Slice(Size, Size);
    private readonly ref double rest = ref numbers[Length - 2];
    private readonly ref double weight = ref numbers[Length - 1];

    public void Place(Vector3 place, Vector3 light, Color color, float shade, Vector2 picture)
    {
        ReadOnlySpan<double> all = [place.X, place.Y, place.Z, light.X, light.Y, light.Z, color.R * shade, color.G * shade, color.B * shade, color.A * shade, picture.X, picture.Y];
        all.CopyTo(corner);
    }

    public static void AddPlane(ErrorQuadric a, ErrorQuadric b, ErrorQuadric c, double weight)
    {
        Span<double> first = stackalloc double[Size], second = stackalloc double[Size];
        FindDirection(first, a.corner, b.corner, []);
        FindDirection(second, a.corner, c.corner, first);
        a.Add(a.corner, first, second, weight);
        b.Add(a.corner, first, second, weight);
        c.Add(a.corner, first, second, weight);
    }

    public static void AddLine(ErrorQuadric a, ErrorQuadric b, double weight)
    {
        Span<double> along = stackalloc double[Size], nowhere = stackalloc double[Size];
        nowhere.Clear();
        FindDirection(along, a.corner, b.corner, []);
        a.Add(a.corner, along, nowhere, weight);
        b.Add(a.corner, along, nowhere, weight);
    }

    public void Add(ErrorQuadric other)
    {
        for (int i = 0; i < squares.Length; i++) { squares[i] += other.squares[i]; }
        for (int i = 0; i < Size; i++) { lines[i] += other.lines[i]; }
        rest += other.rest;
        weight += other.weight;
    }

    public double At(ErrorQuadric other)
    {
        var place = other.corner;
        double sum = rest;
        for (int i = 0; i < Size; i++)
        {
            double row = 2 * lines[i];
            int at = i * (i + 1) / 2;
            for (int k = 0; k < Size; k++)
            {
                row += squares[at] * place[k];
                at += k < i ? 1 : k + 1;
            }
            sum += row * place[i];
        }
        return weight > 0 ? Math.Max(sum, 0) / weight : 0;
    }

    /// <summary>The way from one place to another, of length 1 and without its part along a third.</summary>
    private static void FindDirection(Span<double> way, ReadOnlySpan<double> from, ReadOnlySpan<double> to, ReadOnlySpan<double> without)
    {
        for (int i = 0; i < Size; i++) { way[i] = to[i] - from[i]; }
        double along = without.Length > 0 ? Dot(way, without) : 0;
        for (int i = 0; i < Size && along != 0; i++) { way[i] -= without[i] * along; }
        double length = Math.Sqrt(Dot(way, way));
        for (int i = 0; i < Size && length > 0; i++) { way[i] /= length; }
    }

    private static double Dot(ReadOnlySpan<double> a, ReadOnlySpan<double> b)
    {
        double sum = 0;
        for (int i = 0; i < Size; i++) { sum += a[i] * b[i]; }
        return sum;
    }

    private void Add(ReadOnlySpan<double> origin, ReadOnlySpan<double> first, ReadOnlySpan<double> second, double share)
    {
        var (atFirst, atSecond) = (Dot(origin, first), Dot(origin, second));
        for (int i = 0; i < Size; i++)
        {
            var row = squares.Slice(i * (i + 1) / 2, i + 1);
            row[i] += share;
            for (int k = 0; k < row.Length; k++) { row[k] -= share * ((first[i] * first[k]) + (second[i] * second[k])); }
            lines[i] += share * ((first[i] * atFirst) + (second[i] * atSecond) - origin[i]);
        }
        rest += share * (Dot(origin, origin) - (atFirst * atFirst) - (atSecond * atSecond));
        weight += share;
    }
}
