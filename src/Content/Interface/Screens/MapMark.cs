using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Keeps a mark on the map in view: if its place is not, it stands at that edge of the picture behind which it is.</summary>
internal sealed class MapMark : Component
{
    private Vector2? home;

    /// <summary>Seen at the edge only, where it points to the place.</summary>
    public required Image Pointer { get; init; }

    protected override void OnLateUpdate()
    {
        var (mark, map) = (Transform.Rectangle!, Transform.Parent!.Rectangle!);
        var place = home ??= mark.AnchoredPosition;
        var window = MapWindow.Required.MapScrollRect.Viewport.ScreenRect;
        var room = Rect.Between(map.ToLocal(window.Min), map.ToLocal(window.Max)).Grown(-mark.Rect.Width * 0.75f);
        var seen = Vector2.Clamp(place, room.Min - map.Rect.Min, room.Max - map.Rect.Min);
        var way = place - seen;
        mark.AnchoredPosition = seen;
        // What is only just out of view needs no pointer.
        Pointer.Enabled = way.Length() > mark.Rect.Width / 2;
        Pointer.Transform.LocalRotation = Angles.FromEuler(0, 0, -MathF.Atan2(way.X, way.Y) * Angles.ToDegrees);
    }
}
