namespace Shoalkin.Engine.Interface;

/// <summary>
/// Something to press. It gives way under the pointer and turns grey while it cannot be pressed; neither changes its
/// transform.
/// </summary>
public class Button : PointerArea
{
    private const float PushTime = 0.08f;
    private const float PushDepth = 0.07f;

    private int pointers;
    private float turnedAt = float.NegativeInfinity;

    /// <summary>Pressed and let go on the button, while it can be pressed.</summary>
    public event Action? Clicked;

    /// <summary>The button's own switch, apart from the groups around it.</summary>
    public bool Interactable { get; set; } = true;

    public bool IsInteractable => Interactable && CanvasGroup.Allows(Transform);

    protected internal override void OnDown(PointerEvent pointer)
    {
        if (pointers++ == 0) { turnedAt = Time.UnscaledNow; }
        base.OnDown(pointer);
    }

    protected internal override void OnUp(PointerEvent pointer)
    {
        if (--pointers == 0) { turnedAt = Time.UnscaledNow; }
        base.OnUp(pointer);
    }

    protected internal override void OnClick(PointerEvent pointer)
    {
        if (!IsInteractable) { return; }
        base.OnClick(pointer);
        Clicked?.Invoke();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        (pointers, turnedAt) = (0, float.NegativeInfinity);
    }

    /// <summary>Draws everything on the button a little smaller while it is held.</summary>
    internal Matrix3x2 Push(Matrix3x2 adjustment)
    {
        float way = Math.Clamp((Time.UnscaledNow - turnedAt) / PushTime, 0, 1);
        float depth = pointers > 0 ? way : 1 - way;
        if (depth == 0 || !IsInteractable) { return adjustment; }
        var center = Transform.ToWorld(new Vector3(Rectangle.Rect.Center, 0));
        return Matrix3x2.CreateScale(1 - (PushDepth * depth), new Vector2(center.X, center.Y)) * adjustment;
    }
}
