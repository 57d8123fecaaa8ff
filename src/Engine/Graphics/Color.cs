/*
 * Does colour arithmetic on plain floats without clamping, so parts can leave 0..1 until the
 * conversion to FourBytes clamps them.
 */
namespace Shoalkin.Engine;

/// <summary>A colour with its opacity, each part within 0..1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>From a number such as 0xFF8800.</summary>
    public static Color Hex(uint rgb, float alpha = 1) =>
        new(((rgb >> 16) & 255) / 255f, ((rgb >> 8) & 255) / 255f, (rgb & 255) / 255f, alpha);

    /// <summary>
    /// Opacity is blended too, and t is not clamped: from 0.2 to 0.6, 0.5 gives 0.4 and 2 gives 1.
    /// </summary>
    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + ((b.R - a.R) * t), a.G + ((b.G - a.G) * t), a.B + ((b.B - a.B) * t), a.A + ((b.A - a.A) * t));

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color operator *(Color color, Color filter) =>
        new(color.R * filter.R, color.G * filter.G, color.B * filter.B, color.A * filter.A);

    /// <summary>
    /// Opacity stays as it is, whereas a Color filter multiplies it too.
    /// </summary>
    public static Color operator *(Color color, float factor) => new(color.R * factor, color.G * factor, color.B * factor, color.A);
}
