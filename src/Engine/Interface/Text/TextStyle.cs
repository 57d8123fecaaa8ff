namespace Shoalkin.Engine.Interface;

/// <summary>
/// What makes letters readable over a moving picture. Lengths are shares of the font size; up to 0.12 is drawn well.
/// </summary>
public sealed record TextStyle
{
    public static readonly TextStyle Plain = new();

    /// <summary>Multiply the text's own colour, from the top of each line to its bottom.</summary>
    public Color Top { get; init; } = Color.White;

    public Color Bottom { get; init; } = Color.White;

    public Color OutlineColor { get; init; } = Color.Black;

    public float OutlineWidth { get; init; }

    public Color ShadowColor { get; init; } = Color.Clear;

    public Vector2 ShadowOffset { get; init; }

    public float ShadowSoftness { get; init; }
}
