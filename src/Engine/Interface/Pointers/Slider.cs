namespace Shoalkin.Engine.Interface;

/// <summary>Sets a number by dragging along a track from left to right.</summary>
public sealed class Slider : PointerArea
{
    private float minimum;
    private float maximum = 1;
    private float value;

    /// <summary>Raised with the new value, by whoever set it; an equal value raises nothing.</summary>
    public event Action<float>? ValueChanged;

    public bool Interactable { get; set; } = true;

    public float Minimum
    {
        get => minimum;
        set { minimum = value; Value = this.value; }
    }

    public float Maximum
    {
        get => maximum;
        set { maximum = value; Value = this.value; }
    }

    public float Value
    {
        get => value;
        set
        {
            float allowed = Math.Clamp(value, minimum, MathF.Max(minimum, maximum));
            if (allowed == this.value) { return; }
            this.value = allowed;
            ShowValue();
            ValueChanged?.Invoke(allowed);
        }
    }

    /// <summary>Shows the value by its fill amount.</summary>
    public Image? FillImage
    {
        get;
        set { field = value; ShowValue(); }
    }

    /// <summary>A child of the slider that stands where the value is.</summary>
    public RectangleTransform? Handle
    {
        get;
        set { field = value; ShowValue(); }
    }

    protected internal override bool TakesDrags => true;

    protected internal override void OnDown(PointerEvent pointer)
    {
        Follow(pointer);
        base.OnDown(pointer);
    }

    protected internal override void OnDrag(PointerEvent pointer)
    {
        Follow(pointer);
        base.OnDrag(pointer);
    }

    private void Follow(PointerEvent pointer)
    {
        if (!Interactable || !CanvasGroup.Allows(Transform)) { return; }
        var track = Rectangle.Rect;
        float along = (Rectangle.ToLocal(pointer.Position).X - track.X) / track.Width;
        Value = minimum + (Math.Clamp(along, 0, 1) * (maximum - minimum));
    }

    private void ShowValue()
    {
        float part = maximum > minimum ? (value - minimum) / (maximum - minimum) : 0;
        if (FillImage.Exists()) { FillImage.FillAmount = part; }
        if (Handle.Exists())
        {
            Handle.AnchorMin = new Vector2(part, Handle.AnchorMin.Y);
            Handle.AnchorMax = new Vector2(part, Handle.AnchorMax.Y);
        }
    }
}
