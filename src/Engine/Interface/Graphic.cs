namespace Shoalkin.Engine.Interface;

/// <summary>
/// Something seen on a canvas. What is fully transparent costs no drawing. A derived class that paints nothing makes an
/// invisible area.
/// </summary>
public abstract class Graphic : CanvasComponent
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Pointers stop here instead of reaching what lies behind. Buttons and the like do so without it.</summary>
    public bool CatchesPointers { get; set; }

    /// <summary>Puts shapes, pictures and letters into this object's rectangle.</summary>
    protected internal virtual void Paint(Painter painter) { }

    /// <summary>The width at which all is seen; null where any will do.</summary>
    internal virtual float? PreferredWidth => null;

    internal virtual float? PreferredHeight(float width) => null;

    private protected override void Join(RectangleTransform rectangle) => rectangle.Graphic = this;
}
