namespace Shoalkin.Engine.Interface;

/// <summary>
/// What lies below is only seen, and only met by pointers, within this rectangle. If the object shows an image that is
/// filled in part, only that part counts.
/// </summary>
public sealed class ClipArea : CanvasComponent
{
    /// <summary>The open part of the rectangle, in its own space.</summary>
    internal Rect Opening => Rectangle.Graphic is Image { Enabled: true } image ? image.FilledPart(Rectangle.Rect) : Rectangle.Rect;

    private protected override void Join(RectangleTransform rectangle) => rectangle.ClipArea = this;
}
