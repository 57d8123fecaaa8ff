using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

/// <summary>Something that stands fixed on the screen: signs over the world are not to lie below it.</summary>
public sealed class SignFreeArea : Component
{
    /// <summary>Out of one area a sign may come into the next, and out of that one too.</summary>
    private const int mostSteps = 3;

    private static readonly List<SignFreeArea> active = [];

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

    /// <summary>The shortest way on which a sign gets out from below whatever stands there, without leaving the screen.</summary>
    public static Vector2 FindWayOut(Rect sign)
    {
        var way = Vector2.Zero;
        for (int i = 0; i < mostSteps && FindOver(Moved(sign, way)) is { } area; i++)
        {
            way += StepOutOf(area.place, Moved(sign, way));
        }
        return way;
    }

    protected override void OnEnable() => active.Add(this);

    protected override void OnStart() => group = FindInParents<CanvasGroup>(inactive: true);

    protected override void OnDisable() => active.Remove(this);

    protected override void OnUpdate() => place = Transform.Rectangle!.ScreenRect;

    private static Vector2 StepOutOf(Rect area, Rect sign)
    {
        var (best, least) = (Vector2.Zero, float.MaxValue);
        ReadOnlySpan<Vector2> steps = [new(area.X - sign.Right, 0), new(area.Right - sign.X, 0), new(0, area.Y - sign.Top), new(0, area.Top - sign.Y)];
        foreach (var step in steps)
        {
            var there = Moved(sign, step);
            if (there.X < 0 || there.Y < 0 || there.Right > Screen.Width || there.Top > Screen.Height) { continue; }
            // Rather a little farther than below the next one.
            float length = step.Length() * (FindOver(there) is null ? 1 : 3);
            if (length < least) { (best, least) = (step, length); }
        }
        return best;
    }

    private static SignFreeArea? FindOver(Rect sign)
    {
        foreach (var area in active)
        {
            if (area.IsSeen && sign.Intersection(area.place) is { Width: > 0.01f, Height: > 0.01f }) { return area; }
        }
        return null;
    }

    private static Rect Moved(Rect sign, Vector2 way) => sign with { X = sign.X + way.X, Y = sign.Y + way.Y };
}
