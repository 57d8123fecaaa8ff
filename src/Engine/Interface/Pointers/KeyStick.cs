namespace Shoalkin.Engine.Interface;

/// <summary>
/// Lets the arrow keys push an on-screen stick, as a finger would that goes down in its middle and leans into a direction.
/// </summary>
public sealed class KeyStick : CanvasComponent
{
    /// <summary>No mouse and no finger has this number.</summary>
    internal const int PointerId = 1000;

    private Vector2 direction;

    private protected override void Join(RectangleTransform rectangle) { }

    protected override void OnUpdate()
    {
        var wanted = new Vector2(Keys.Horizontal, Keys.Vertical);
        if (wanted == direction) { return; }
        var place = Rectangle.ScreenRect;
        if (direction == Vector2.Zero)
        {
            // A window that is just going away still takes what is pressed there. Whoever holds the keys means the stick.
            if (Pointers.AreaAt(place.Center) is not { } area || !Transform.IsWithin(area.Transform)) { return; }
            Pointers.Press(PointerId, place.Center);
        }
        if (wanted == Vector2.Zero) { Pointers.Release(PointerId, place.Center); }
        else { Pointers.Move(PointerId, place.Center + (Vector2.Normalize(wanted) * place.Size / 2)); }
        direction = wanted;
    }

    protected override void OnDisable()
    {
        if (direction != Vector2.Zero) { Pointers.Release(PointerId, Rectangle.ScreenRect.Center); }
        direction = Vector2.Zero;
    }
}
