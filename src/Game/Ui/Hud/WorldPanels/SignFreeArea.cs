using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

/// <summary>Something that stands fixed on the screen: signs over the world are not to lie below it.</summary>
public sealed class SignFreeArea : Component
{
    private static readonly List<SignFreeArea> active = [];

    /// <summary>It is read on the way to something that may be behind it: no sign vanishes there.</summary>
    public bool IsReadOnTheWay { get; init; }

    private CanvasGroup? group;
    private Rect place;

    /// <summary>What can hardly be seen hides nothing.</summary>
    private bool IsSeen => group is not { Enabled: true, Alpha: < 0.2f };

    /// <summary>Adds the places of all that is seen at present.</summary>
    public static void AddPlacesTo(List<Rect> places)
    {
        foreach (var area in active)
        {
            if (area.IsSeen) { places.Add(area.place); }
        }
    }

    /// <summary>Whether something that is seen at a pixel lies below what stands there.</summary>
    public static bool Covers(Vector2 pixel)
    {
        foreach (var area in active)
        {
            if (area.IsSeen && area.place.Contains(pixel)) { return true; }
        }
        return false;
    }

    /// <summary>Whether a sign lies below what is read on the way.</summary>
    public static bool HidesGoal(Rect sign)
    {
        foreach (var area in active)
        {
            if (area.IsReadOnTheWay && area.IsSeen && sign.Intersection(area.place) is { Width: > 0, Height: > 0 }) { return true; }
        }
        return false;
    }

    /// <summary>The way on which a sign of which something is seen comes wholly onto the screen, and out from below whatever stands there.</summary>
    public static Vector2 FindWayOut(Rect sign)
    {
        var screen = new Vector2(Screen.Width, Screen.Height);
        if (sign.Intersection(new Rect(0, 0, screen.X, screen.Y)) is not { Width: > 0, Height: > 0 }) { return Vector2.Zero; }
        var (lowest, highest) = (Vector2.Zero, Vector2.Max(screen - sign.Size, Vector2.Zero));
        var start = Vector2.Clamp(sign.Min, lowest, highest);
        if (IsFree(start, sign.Size)) { return start - sign.Min; }
        // The nearest free place is beside one of the areas.
        var (best, least) = (start, float.MaxValue);
        foreach (var area in active)
        {
            var (from, to) = (area.place.Min - sign.Size, area.place.Max);
            foreach (var place in (ReadOnlySpan<Vector2>)[start with { X = from.X }, start with { X = to.X }, start with { Y = from.Y }, start with { Y = to.Y }])
            {
                float way = Vector2.Distance(place, start);
                if (way < least && place == Vector2.Clamp(place, lowest, highest) && IsFree(place, sign.Size)) { (best, least) = (place, way); }
            }
        }
        return best - sign.Min;
    }

    protected override void OnEnable() => active.Add(this);

    protected override void OnStart() => group = FindInParents<CanvasGroup>(inactive: true);

    protected override void OnDisable() => active.Remove(this);

    protected override void OnUpdate() => place = Transform.Rectangle!.ScreenRect;

    private static bool IsFree(Vector2 place, Vector2 size)
    {
        var sign = new Rect(place.X, place.Y, size.X, size.Y);
        foreach (var area in active)
        {
            // Those that only touch are apart.
            if (area.IsSeen && sign.Intersection(area.place) is { Width: > 0.1f, Height: > 0.1f }) { return false; }
        }
        return true;
    }
}
