namespace Shoalkin.Content;

/// <summary>The bare end of a snout, which stands out of the fur. Sizes are in hundredths of the body's length.</summary>
/// <param name="At">How far behind the snout's tip its middle is.</param>
/// <param name="Height">Of its middle above the ground.</param>
/// <param name="Width">From its middle to its side.</param>
/// <param name="Tall">From its middle to its top.</param>
public sealed record Nose(float At, float Height, float Width, float Tall)
{
    public Color Color { get; init; } = Color.Hex(0x3C3537);
}
