namespace Shoalkin.Content;

/// <summary>
/// Tells how badly a corner would fit the triangles that have met here: the mean square of its distance from their
/// planes. Light, colour and picture are further directions of space, so that an even change of them costs nothing.
/// </summary>
internal sealed class ErrorQuadric
{
    private const int Size = 12;

    private readonly double[] corner;

    // What is summed up over all planes, so that one look tells the distance from all of them.
    private readonly double[] squares = new double[Size * Size];
    private readonly double[] lines = new double[Size];
    private double rest;
    private double weight;

    public ErrorQuadric(Vector3 place, Vector3 light, Color color, float shade, Vector2 picture) => corner =
        [place.X, place.Y, place.Z, light.X, light.Y, light.Z, color.R * shade, color.G * shade, color.B * shade, color.A * shade, picture.X, picture.Y];

    public static void AddPlane(ErrorQuadric a, ErrorQuadric b, ErrorQuadric c, double weight)
    {
        double[] first = Direction(a.corner, b.corner, []);
        double[] second = Direction(a.corner, c.corner, first);
        foreach (var quadric in (ReadOnlySpan<ErrorQuadric>)[a, b, c]) { quadric.Add(a.corner, first, second, weight); }
    }

    public static void AddLine(ErrorQuadric a, ErrorQuadric b, double weight)
    {
        double[] along = Direction(a.corner, b.corner, []);
        a.Add(a.corner, along, new double[Size], weight);
        b.Add(a.corner, along, new double[Size], weight);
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
        double[] place = other.corner;
        double sum = rest;
        for (int i = 0; i < Size; i++)
        {
            double row = 2 * lines[i];
            for (int k = 0; k < Size; k++) { row += squares[(i * Size) + k] * place[k]; }
            sum += row * place[i];
        }
        return weight > 0 ? Math.Max(sum, 0) / weight : 0;
    }

    /// <summary>The way from one place to another, of length 1 and without its part along a third.</summary>
    private static double[] Direction(double[] from, double[] to, double[] without)
    {
        double[] way = new double[Size];
        for (int i = 0; i < Size; i++) { way[i] = to[i] - from[i]; }
        double along = without.Length > 0 ? Dot(way, without) : 0;
        for (int i = 0; i < Size && along != 0; i++) { way[i] -= without[i] * along; }
        double length = Math.Sqrt(Dot(way, way));
        for (int i = 0; i < Size && length > 0; i++) { way[i] /= length; }
        return way;
    }

    private static double Dot(double[] a, double[] b)
    {
        double sum = 0;
        for (int i = 0; i < Size; i++) { sum += a[i] * b[i]; }
        return sum;
    }

    private void Add(double[] origin, double[] first, double[] second, double share)
    {
        var (atFirst, atSecond) = (Dot(origin, first), Dot(origin, second));
        for (int i = 0; i < Size; i++)
        {
            squares[(i * Size) + i] += share;
            for (int k = 0; k < Size; k++) { squares[(i * Size) + k] -= share * ((first[i] * first[k]) + (second[i] * second[k])); }
            lines[i] += share * ((first[i] * atFirst) + (second[i] * atSecond) - origin[i]);
        }
        rest += share * (Dot(origin, origin) - (atFirst * atFirst) - (atSecond * atSecond));
        weight += share;
    }
}
