namespace Shoalkin.Engine.Interface;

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
    // The first texels are all inside: plain areas are drawn with them.
    private int x = 4;
    private int y;
    private int rowHeight = 4;

    public FieldAtlas()
    {
        for (int row = 0; row < 4; row++)
        {
            Pixels.AsSpan(row * Width, 4).Fill(255);
        }
        (DirtyFrom, DirtyTo) = (0, 4);
    }

    /// <summary>One byte a texel, row by row.</summary>
    public byte[] Pixels { get; } = new byte[Width * Height];

    /// <summary>The rows written since <see cref="Clean"/>, for the copy on the graphics card.</summary>
    public int DirtyFrom { get; private set; }

    public int DirtyTo { get; private set; }

    /// <summary>Texture coordinate of a place that is inside of everything.</summary>
    public static Vector2 Inside => new Vector2(2) / Size;

    public void Clean() => (DirtyFrom, DirtyTo) = (Height, 0);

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

        byte[] texels = field.Measure();
        for (int row = 0; row < height; row++)
        {
            texels.AsSpan(row * width, width).CopyTo(Pixels.AsSpan(((y + row) * Width) + x));
        }
        var place = new Vector2(x + DistanceField.Rim, y + DistanceField.Rim);
        (DirtyFrom, DirtyTo) = (Math.Min(DirtyFrom, y), Math.Max(DirtyTo, y + height));
        (x, rowHeight) = (x + width, Math.Max(rowHeight, height));
        return place;
    }
}
