namespace Shoalkin.Engine.Interface;

/// <summary>Makes its rectangle as large as the text or the layout in it.</summary>
public sealed class SizeFitter : CanvasComponent
{
    public bool FitsWidth { get; set; }

    public bool FitsHeight { get; set; } = true;

    /// <summary>What needs more width than its parent has gets more lines instead.</summary>
    public bool StaysInParent { get; set; }

    /// <summary>Also called at the end of each frame.</summary>
    public void Fit()
    {
        if (FitsWidth) { Rectangle.SetSize(0, StaysInParent ? MathF.Min(Rectangle.PreferredWidth, Rectangle.ParentRect.Width) : Rectangle.PreferredWidth); }
        if (FitsHeight) { Rectangle.SetSize(1, Rectangle.PreferredHeight(Rectangle.Rect.Width)); }
    }

    private protected override void Join(RectangleTransform rectangle) => rectangle.SizeFitter = this;
}
