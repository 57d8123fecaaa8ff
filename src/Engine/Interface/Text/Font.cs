using System.Collections.Concurrent;

namespace Shoalkin.Engine.Interface;

/// <summary>A typeface in one weight. Lengths are shares of the font size.</summary>
public sealed class Font
{
    private const int TexelsPerEm = 48;

    private readonly FontFile file;
    private readonly Dictionary<(int First, int Second), float> kerning = [];
    private readonly ConcurrentDictionary<int, DistanceField?> fields = [];

    public Font(string name, byte[] data)
    {
        Name = name;
        file = new FontFile(data);
        Ascent = file.Ascent / (float)file.UnitsPerEm;
        Descent = file.Descent / (float)file.UnitsPerEm;
        CapHeight = Field(Glyph('H'))?.Bounds.Top ?? Ascent;
    }

    public string Name { get; }

    /// <summary>Room above the base line.</summary>
    public float Ascent { get; }

    /// <summary>Room below the base line.</summary>
    public float Descent { get; }

    /// <summary>Height of capital letters.</summary>
    public float CapHeight { get; }

    public bool Has(int character) => file.Glyph(character) != 0;

    public int Glyph(int character) => file.Glyph(character);

    public float Advance(int glyph) => file.Advance(glyph) / (float)file.UnitsPerEm;

    /// <summary>What to add to the first glyph's width when the second follows it.</summary>
    public float Kerning(int first, int second)
    {
        if (file.Kerning is null) { return 0; }
        if (!kerning.TryGetValue((first, second), out float distance))
        {
            distance = file.Kerning.Between(first, second) / (float)file.UnitsPerEm;
            kerning.Add((first, second), distance);
        }
        return distance;
    }

    /// <summary>The form of a glyph, from its start on the base line; null for a blank.</summary>
    internal DistanceField? Field(int glyph) => fields.TryGetValue(glyph, out var field) ? field : fields.GetOrAdd(glyph, ReadField);

    private DistanceField? ReadField(int glyph)
    {
        var contours = new List<Vector2[]>();
        file.ReadOutline(glyph, contours);
        if (contours.Count == 0) { return null; }
        foreach (var contour in contours)
        {
            for (int i = 0; i < contour.Length; i++) { contour[i] /= file.UnitsPerEm; }
        }
        var shape = new OutlineShape(contours);
        return new DistanceField(shape, shape.Bounds, TexelsPerEm);
    }

    public override string ToString() => Name;
}
