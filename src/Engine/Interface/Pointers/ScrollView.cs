namespace Shoalkin.Engine.Interface;

/// <summary>
/// Moves a content that is larger than its window, the viewport: by dragging, by the wheel, by a bar or by code. Positions
/// are shares of the hidden length, from the left and from the bottom.
/// </summary>
public sealed class ScrollView : PointerArea
{
    private const float WheelStep = 90;
    private const float Friction = 5;

    // How far the content is moved left and up from where its beginning is in view.
    private Vector2 shift;
    private Vector2 speed;
    private bool isHeld;

    /// <summary>A child of the viewport.</summary>
    public RectangleTransform Content { get; set; } = null!;

    /// <summary>The window; it usually has a <see cref="ClipArea"/>.</summary>
    public RectangleTransform Viewport { get; set; } = null!;

    public bool ScrollsHorizontally { get; set; }

    public bool ScrollsVertically { get; set; } = true;

    public Scrollbar? VerticalScrollbar
    {
        get;
        set
        {
            field = value;
            if (value is not null) { value.ValueChanged += position => VerticalNormalizedPosition = position; }
        }
    }

    /// <summary>0 shows the left end, 1 the right one.</summary>
    public float HorizontalNormalizedPosition
    {
        get => Hidden.X > 0 ? shift.X / Hidden.X : 0;
        set => Show(shift with { X = value * Hidden.X });
    }

    /// <summary>0 shows the lower end, 1 the upper one. What fits whole is at its upper end.</summary>
    public float VerticalNormalizedPosition
    {
        get => Hidden.Y > 0 ? 1 - (shift.Y / Hidden.Y) : 1;
        set => Show(shift with { Y = (1 - value) * Hidden.Y });
    }

    protected internal override bool TakesDrags => true;

    protected internal override float DragThreshold => 10;

    protected internal override void OnDragBegin(PointerEvent pointer)
    {
        isHeld = true;
        base.OnDragBegin(pointer);
    }

    protected internal override void OnDrag(PointerEvent pointer)
    {
        var way = pointer.Delta / new Vector2(Viewport.Transform.Scale.X, Viewport.Transform.Scale.Y);
        Show(shift + (way * Directions));
        if (Time.UnscaledDelta > 0) { speed = Vector2.Lerp(speed, way / Time.UnscaledDelta, 0.5f); }
        base.OnDrag(pointer);
    }

    protected internal override void OnDragEnd(PointerEvent pointer)
    {
        isHeld = false;
        base.OnDragEnd(pointer);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        (isHeld, speed) = (false, Vector2.Zero);
    }

    /// <summary>Rolls on after the pointer has let go, also while the game is paused.</summary>
    protected override void OnUpdate()
    {
        if (speed == Vector2.Zero) { return; }
        speed *= MathF.Exp(-Friction * Time.UnscaledDelta);
        if (speed.LengthSquared() < 25) { speed = Vector2.Zero; }
        if (!isHeld) { Show(shift + (speed * Directions * Time.UnscaledDelta)); }
    }

    /// <summary>False if there is nothing to scroll, so that a view around this one may.</summary>
    internal bool Turn(float notches)
    {
        if (ScrollsVertically && Hidden.Y > 0) { Show(shift - new Vector2(0, notches * WheelStep)); }
        else if (ScrollsHorizontally && Hidden.X > 0) { Show(shift - new Vector2(notches * WheelStep, 0)); }
        else { return false; }
        return true;
    }

    /// <summary>Content and viewport may have new sizes: keeps the window filled and the bar right.</summary>
    internal void Settle()
    {
        if (!Content.Exists() || !Viewport.Exists()) { return; }
        Show(shift);
        if (VerticalScrollbar.Exists())
        {
            VerticalScrollbar.Size = Content.Rect.Height > 0 ? Viewport.Rect.Height / Content.Rect.Height : 1;
            VerticalScrollbar.Value = VerticalNormalizedPosition;
        }
    }

    /// <summary>How much longer the content is than the window.</summary>
    private Vector2 Hidden => Vector2.Max(Vector2.Zero, Content.Rect.Size - Viewport.Rect.Size);

    /// <summary>A pointer that moves right and up shows what lies further left and further down.</summary>
    private Vector2 Directions => new(ScrollsHorizontally ? -1 : 0, ScrollsVertically ? 1 : 0);

    private void Show(Vector2 newShift)
    {
        shift = Vector2.Clamp(newShift, Vector2.Zero, Hidden);
        var window = Viewport.Rect;
        var corner = new Vector2(window.X - shift.X, window.Top + shift.Y - Content.Rect.Height);
        var way = corner - Content.Rect.Min - new Vector2(Content.Transform.LocalPosition.X, Content.Transform.LocalPosition.Y);
        if (way != Vector2.Zero) { Content.AnchoredPosition += way; }
    }
}
