namespace Shoalkin.Content;

/// <summary>
/// A muscle or a bone below the skin, which sections alone cannot tell: a brow, a cheek, a shoulder. Sizes are in hundredths
/// of the body's length.
/// </summary>
/// <param name="Place">How far behind the snout.</param>
/// <param name="Around">From 0 on the back to 1 on the belly.</param>
/// <param name="Length">From its middle to its end, along the body.</param>
/// <param name="Width">The same around the body.</param>
/// <param name="Height">How far it stands out; a hollow is less than 0.</param>
public readonly record struct Swelling(float Place, float Around, float Length, float Width, float Height)
{
    internal float At(float place, float around)
    {
        float along = (place - Place) / Length, across = (around - Around) / Width;
        float inside = 1 - (along * along) - (across * across);
        return inside > 0 ? Height * inside * inside : 0;
    }
}
