namespace Shoalkin.Engine.Interface;

/// <param name="Texels">One byte each, row by row.</param>
public readonly record struct AtlasPart(int X, int Y, int Width, int Height, byte[] Texels);

/// <summary>
/// One picture that holds the distance fields of all letters and shapes drawn so far. A value of 128 is the edge, more is
/// inside; it changes from 0 to 255 over twice the <see cref="Spread"/>.
/// </summary>
public sealed class FieldAtlas
{
    /// <summary>Texels around each shape, and the longest distance that is kept.</summary>
    public const int Spread = 8;
    public const int Width = 2048;
    public const int Height = 2048;
    public static readonly Vector2 Size = new(Width, Height);

    private readonly Dictionary<DistanceField, Vector2?> places = [];
    private readonly List<AtlasPart> added = [];
    // The first texels are all inside: plain areas are drawn with them.
    private int x = 4;
    private int y;
    private int rowHeight = 4;

    public FieldAtlas()
    {
        byte[] inside = new byte[4 * 4];
        Array.Fill(inside, (byte)255);
        added.Add(new AtlasPart(0, 0, 4, 4, inside));
    }

    /// <summary>What came in since <see cref="Clean"/>. The whole picture is on the graphics card alone.</summary>
    public IReadOnlyList<AtlasPart> Added => added;

    /// <summary>Texture coordinate of a place that is inside of everything.</summary>
    public static Vector2 Inside => new Vector2(2) / Size;

    public void Clean() => added.Clear();

    /// <summary>
    /// The texel of the lower left corner of the field's bounds, or null if the atlas is full. Upwards in the shape is
    /// onwards in the rows.
    /// </summary>
    public Vector2? Find(DistanceField field)
    {
        if (!places.TryGetValue(field, out var place))
        {
            place = Add(field);
            places.Add(field, place);
            if (place is null) { Log.Warning("The interface has more letters and shapes than its atlas holds."); }
        }
        return place;
    }

    private Vector2? Add(DistanceField field)
    {
        int width = field.Width, height = field.Height;
        if (x + width > Width) { (x, y, rowHeight) = (0, y + rowHeight, 0); }
        if (y + height > Height) { return null; }

        added.Add(new AtlasPart(x, y, width, height, field.Measure()));
        var place = new Vector2(x + DistanceField.Rim, y + DistanceField.Rim);
        (x, rowHeight) = (x + width, Math.Max(rowHeight, height));
        return place;
    }
}
