using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Writes the name of each part of the world that is in view as near to its middle as there is room: whole, and beside the
/// marks and the other names. Names move along while the map is dragged.
/// </summary>
internal sealed class MapNames : Component
{
    /// <summary>Units of the map that stay free around what is written on it.</summary>
    private const float Margin = 14;

    /// <summary>Marks have signs at their corners.</summary>
    private const float MarginOfMarks = 22;

    /// <summary>A region whose middle is so far out of view reaches into it.</summary>
    private const float RegionRadius = 110;

    private const float SearchStep = 16;
    private const int SearchRings = 24;

    private readonly List<Rect> taken = [];
    private bool isFresh;

    public required List<Region> Regions { get; init; }

    /// <summary>What of the map is seen.</summary>
    public required RectangleTransform Viewport { get; init; }

    protected override void OnEnable() => isFresh = true;

    protected override void OnLateUpdate()
    {
        var map = Transform.Parent!.Rectangle!;
        var window = Viewport.ScreenRect;
        var view = Rect.Between(map.ToLocal(window.Min), map.ToLocal(window.Max)).Grown(-Margin);
        taken.Clear();
        foreach (var mark in map.Transform.Children)
        {
            if (mark == Transform || mark.Rectangle is not { } place) { continue; }
            // Turned marks cover no more than others.
            taken.Add(new Rect(mark.LocalPosition.X, mark.LocalPosition.Y, 0, 0).Grown((place.Rect.Width / 2) + MarginOfMarks));
        }
        foreach (var region in Regions) { Write(region, view); }
        isFresh = false;
    }

    private void Write(Region region, Rect view)
    {
        bool isSeen = view.Grown(RegionRadius).Contains(region.Middle);
        region.Group.Alpha = isFresh ? (isSeen ? 1 : 0) : MathUtils.LerpByExpDecay(region.Group.Alpha, isSeen ? 1 : 0, 12, Time.UnscaledDelta);
        if (!isSeen) { return; }
        var size = region.Name.Layout.Size;
        var room = view.Without(new Edges(size.X / 2, size.Y / 2));
        var target = FindPlace(region.Middle, size, room);
        var rectangle = region.Name.Rectangle;
        var place = isFresh ? target : Vector2.Lerp(rectangle.AnchoredPosition, target, MathUtils.LerpByExpDecay(0, 1, 14, Time.UnscaledDelta));
        rectangle.AnchoredPosition = Vector2.Clamp(place, room.Min, room.Max);
        taken.Add(Around(target, size));
    }

    /// <param name="middle">Where the name would stand if it were alone.</param>
    /// <param name="room">For the name's middle.</param>
    private Vector2 FindPlace(Vector2 middle, Vector2 size, Rect room)
    {
        var start = Vector2.Clamp(middle, room.Min, room.Max);
        for (int ring = 0; ring < SearchRings; ring++)
        {
            int turns = ring == 0 ? 1 : 16;
            for (int i = 0; i < turns; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / turns);
                var place = Vector2.Clamp(start + (new Vector2(sin, cos) * ring * SearchStep), room.Min, room.Max);
                if (IsFree(Around(place, size))) { return place; }
            }
        }
        return start;
    }

    private bool IsFree(Rect place)
    {
        foreach (var other in taken)
        {
            if (place.Intersection(other) is { Width: > 0, Height: > 0 }) { return false; }
        }
        return true;
    }

    private static Rect Around(Vector2 middle, Vector2 size) => Rect.Between(middle - (size / 2), middle + (size / 2));

    /// <param name="Middle">Seen from the middle of the map, in its units.</param>
    public readonly record struct Region(Label Name, CanvasGroup Group, Vector2 Middle);
}
