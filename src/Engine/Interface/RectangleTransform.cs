namespace Shoalkin.Engine.Interface;

/// <summary>
/// The rectangle of something on a canvas. Its anchors are two points of the parent's rectangle, as shares of it; where
/// they lie apart, the rectangle grows with the parent. On screen, <see cref="Transform.Position"/> of the pivot is a
/// pixel counted from the lower left.
/// </summary>
public sealed class RectangleTransform : Component
{
    private Vector2 anchorMin = new(0.5f);
    private Vector2 anchorMax = new(0.5f);
    private Vector2 pivot = new(0.5f);
    private Vector2 sizeDelta = new(100);
    private Vector2 size;
    // The point of the parent's space from which the anchored position counts.
    private Vector2 origin;
    private Vector2 positionBeforeAttaching;

    // What else the object carries, found without a search. At most one of each has an effect.
    internal Graphic? Graphic;
    internal CanvasGroup? Group;
    internal ClipArea? ClipArea;
    internal PointerArea? PointerArea;
    internal LayoutGroup? LayoutGroup;
    internal LayoutElement? LayoutElement;
    internal SizeFitter? SizeFitter;

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set { anchorMin = value; Place(); }
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set { anchorMax = value; Place(); }
    }

    /// <summary>The point of the rectangle, as shares of it, about which it turns and grows and whose place is its position.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value) { return; }
            pivot = value;
            Place();
            PlaceChildren();
        }
    }

    /// <summary>The size, less the distance between the anchors.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set { sizeDelta = value; Place(); }
    }

    /// <summary>The pivot, seen from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => SceneObject is null ? positionBeforeAttaching : LocalPosition - origin;
        set
        {
            if (SceneObject is null) { positionBeforeAttaching = value; }
            else { LocalPosition = origin + value; }
        }
    }

    /// <summary>The rectangle in its own space: the pivot is at zero.</summary>
    public Rect Rect => new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);

    /// <summary>The rectangle on screen in pixels, for one that is not turned.</summary>
    public Rect ScreenRect => ToScreen(Rect);

    /// <summary>A point of the screen, in the rectangle's own space.</summary>
    public Vector2 ToLocal(Vector2 screenPoint)
    {
        var local = Transform.ToLocal(new Vector3(screenPoint, Transform.Position.Z));
        return new Vector2(local.X, local.Y);
    }

    /// <summary>A part of the rectangle's own space on screen, if it is not turned.</summary>
    public Rect ToScreen(Rect part)
    {
        var min = Transform.ToWorld(new Vector3(part.Min, 0));
        var max = Transform.ToWorld(new Vector3(part.Max, 0));
        return Rect.Between(new Vector2(min.X, min.Y), new Vector2(max.X, max.Y));
    }

    public bool Contains(Vector2 screenPoint) => Transform.Scale is { X: not 0, Y: not 0 } && Rect.Contains(ToLocal(screenPoint));

    /// <summary>Fixes the rectangle to one point of the parent, given as shares of it; the same point of its own becomes the pivot.</summary>
    public RectangleTransform PinTo(Vector2 anchor, Vector2 position, Vector2 newSize)
    {
        (anchorMin, anchorMax, sizeDelta) = (anchor, anchor, newSize);
        Pivot = anchor;
        Place();
        AnchoredPosition = position;
        return this;
    }

    /// <summary>Covers the parent, less a distance at each side.</summary>
    public RectangleTransform Fill(Edges margins = default)
    {
        (anchorMin, anchorMax, sizeDelta) = (Vector2.Zero, Vector2.One, -margins.Size);
        Place();
        AnchoredPosition = new Vector2(
            (margins.Left * (1 - pivot.X)) - (margins.Right * pivot.X),
            (margins.Bottom * (1 - pivot.Y)) - (margins.Top * pivot.Y));
        return this;
    }

    /// <summary>Lays out everything in this rectangle now instead of at the end of the frame.</summary>
    public void RebuildLayout()
    {
        if (SizeFitter is { Enabled: true }) { SizeFitter.Fit(); }
        ActiveGroup?.Arrange();
        foreach (var child in Transform.ChildList)
        {
            if (child.SceneObject.IsActiveSelf) { child.Rectangle?.RebuildLayout(); }
        }
        if (PointerArea is ScrollView scrollView) { scrollView.Settle(); }
    }

    internal override void Attach(SceneObject owner)
    {
        base.Attach(owner);
        owner.Transform.Rectangle = this;
        Place();
        if (positionBeforeAttaching != default) { AnchoredPosition = positionBeforeAttaching; }
        PlaceChildren();
    }

    /// <summary>The object has a new parent. Where it stayed in place, its anchored position is another now.</summary>
    internal void Reparent(bool staysInPlace)
    {
        if (staysInPlace) { origin = FindOrigin(); }
        Place();
    }

    /// <summary>Takes a place given in the parent's space, whatever the anchors are.</summary>
    internal void Cover(Rect place)
    {
        var newDelta = place.Size - ((anchorMax - anchorMin) * ParentRect.Size);
        if (newDelta != sizeDelta) { SizeDelta = newDelta; }
        var newPosition = place.Min + (pivot * place.Size);
        if (newPosition != LocalPosition) { LocalPosition = newPosition; }
    }

    /// <summary>The width that the content needs: what a layout around this object gives it.</summary>
    internal float PreferredWidth =>
        ActiveElement?.Width
        ?? ActiveGroup?.PreferredWidth
        ?? Graphic?.PreferredWidth
        ?? size.X;

    internal float PreferredHeight(float width) =>
        ActiveElement?.Height
        ?? ActiveGroup?.PreferredHeight(width)
        ?? Graphic?.PreferredHeight(width)
        ?? size.Y;

    internal LayoutElement? ActiveElement => LayoutElement is { Enabled: true } ? LayoutElement : null;

    internal void SetSize(int axis, float length)
    {
        if (size[axis] == length) { return; }
        var newDelta = sizeDelta;
        newDelta[axis] += length - size[axis];
        SizeDelta = newDelta;
    }

    private LayoutGroup? ActiveGroup => LayoutGroup is { Enabled: true } ? LayoutGroup : null;

    internal Rect ParentRect => Transform.Parent?.Rectangle?.Rect ?? default;

    private Vector2 LocalPosition
    {
        get => new(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        set => Transform.LocalPosition = new Vector3(value, Transform.LocalPosition.Z);
    }

    private Vector2 FindOrigin()
    {
        var parent = ParentRect;
        return parent.Min + (parent.Size * (anchorMin + ((anchorMax - anchorMin) * pivot)));
    }

    /// <summary>Brings size and position in line with the parent, and the children with this.</summary>
    private void Place()
    {
        if (SceneObject is null) { return; }
        var newOrigin = FindOrigin();
        if (newOrigin != origin)
        {
            var position = AnchoredPosition;
            origin = newOrigin;
            AnchoredPosition = position;
        }
        var newSize = sizeDelta + ((anchorMax - anchorMin) * ParentRect.Size);
        if (newSize == size) { return; }
        size = newSize;
        PlaceChildren();
    }

    private void PlaceChildren()
    {
        if (SceneObject is null) { return; }
        foreach (var child in Transform.ChildList)
        {
            child.Rectangle?.Place();
        }
    }
}
