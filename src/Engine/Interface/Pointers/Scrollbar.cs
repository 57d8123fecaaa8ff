namespace Shoalkin.Engine.Interface;

/// <summary>Shows which part of something long is in view, and moves it: from the bottom (0) to the top (1).</summary>
public sealed class Scrollbar : PointerArea
{
    private float value = 1;
    private float size = 1;

    /// <summary>Raised with the new value when the player drags the handle.</summary>
    public event Action<float>? ValueChanged;

    /// <summary>A child of the bar that fills the part of it that is in view.</summary>
    public RectangleTransform? Handle { get; set; }

    public float Value
    {
        get => value;
        set
        {
            this.value = Math.Clamp(value, 0, 1);
            PlaceHandle();
        }
    }

    /// <summary>The share that is in view.</summary>
    public float Size
    {
        get => size;
        set
        {
            size = Math.Clamp(value, 0, 1);
            PlaceHandle();
        }
    }

    protected internal override bool TakesDrags => true;

    protected internal override void OnDrag(PointerEvent pointer)
    {
        float way = Rectangle.ScreenRect.Height * (1 - size);
        if (way > 0)
        {
            Value += pointer.Delta.Y / way;
            ValueChanged?.Invoke(value);
        }
        base.OnDrag(pointer);
    }

    private void PlaceHandle()
    {
        if (!Handle.Exists()) { return; }
        float bottom = value * (1 - size);
        if (Handle.AnchorMin.Y == bottom && Handle.AnchorMax.Y == bottom + size) { return; }
        Handle.AnchorMin = new Vector2(Handle.AnchorMin.X, bottom);
        Handle.AnchorMax = new Vector2(Handle.AnchorMax.X, bottom + size);
    }
}
