using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Tovik;

/// <summary>The camera whose picture is shown, the interface over it, and where things of the world are on the screen.</summary>
public static class CameraUtils
{
    /// <summary>Metres from the middle of that body to where hardly anything is left of it.</summary>
    private const float subjectReach = 0.55f;

    private static readonly List<Segment> screenBoundSegments = [];
    private static Vector2 boundedScreen;

    /// <summary>Unset while no camera is switched on.</summary>
    public static Camera? MainCamera => Camera.Main;

    /// <summary>The middle of the world while there is no camera.</summary>
    public static Vector3 CameraPosition => MainCamera?.Transform.Position ?? Vector3.Zero;

    /// <summary>Pixels.</summary>
    public static float ScreenWidth => Screen.Width;

    public static float ScreenHeight => Screen.Height;

    public static BoundingRect ScreenBounds => new(ScreenSize / 2, ScreenSize);

    /// <summary>The edges of the screen: lower, right, upper, left.</summary>
    public static IReadOnlyList<Segment> ScreenBoundSegment
    {
        get
        {
            if (boundedScreen == ScreenSize) { return screenBoundSegments; }
            boundedScreen = ScreenSize;
            Vector3 lowerRight = new(ScreenWidth, 0, 0), upperRight = new(ScreenSize, 0), upperLeft = new(0, ScreenHeight, 0);
            screenBoundSegments.Clear();
            screenBoundSegments.Add(new Segment(Vector3.Zero, lowerRight));
            screenBoundSegments.Add(new Segment(lowerRight, upperRight));
            screenBoundSegments.Add(new Segment(upperRight, upperLeft));
            screenBoundSegments.Add(new Segment(upperLeft, Vector3.Zero));
            return screenBoundSegments;
        }
    }

    /// <summary>The pixels that the body covers which the camera follows, if it follows one.</summary>
    public static Rect? SubjectBounds
    {
        get
        {
            if (MainCamera is not { Subject: { } subject } camera || camera.WorldToScreen(subject) is not { Z: > 0 } seen) { return null; }
            float reach = subjectReach * Screen.Height / (2 * camera.HalfHeight * seen.Z);
            return new Rect(seen.X - reach, seen.Y - reach, reach * 2, reach * 2);
        }
    }

    private static Vector2 ScreenSize => new(Screen.Width, Screen.Height);

    /// <summary>Whether a place is on the screen, or would be without a camera.</summary>
    /// <param name="place">In the world.</param>
    /// <param name="margin">So many widths and heights of the screen beyond its edges count, too.</param>
    public static bool IsInPicture(Vector3 place, float margin = 0) => MainCamera is not { } camera || IsInPictureOf(camera, place, margin);

    /// <summary>The same for a camera that may be switched off.</summary>
    public static bool IsInPictureOf(Camera camera, Vector3 place, float margin = 0)
    {
        var seen = camera.WorldToScreen(place);
        var outside = ScreenSize * margin;
        return seen.Z > 0
            && seen.X > -outside.X && seen.X < ScreenWidth + outside.X
            && seen.Y > -outside.Y && seen.Y < ScreenHeight + outside.Y;
    }

    /// <summary>Whether a body there is on the screen and near enough to be made out, if nothing hides it.</summary>
    /// <param name="place">In the world.</param>
    /// <param name="sight">Metres.</param>
    public static bool CanBeSeen(Vector3 place, float sight) =>
        MainCamera is { } camera && (place - camera.Transform.Position).IsShorter(sight) && IsInPicture(place, margin: 0.1f);

    /// <summary>
    /// The pixel at which a point of the world is seen. One that is off the screen or behind the camera is shown at the
    /// edge of the screen in its direction.
    /// </summary>
    public static Vector3 WorldToScreenBounded(Camera camera, Vector3 worldPosition)
    {
        var way = worldPosition - camera.Transform.Position;
        if (way == Vector3.Zero || Vector3.Dot(way, camera.Transform.Forward) > 0)
        {
            var seen = camera.WorldToScreen(worldPosition) with { Z = 0 };
            if (ScreenBounds.Contains(seen)) { return seen; }
        }

        var aside = (camera.Transform.DirectionToLocal(way) with { Z = 0 }).Normalized();
        // What is straight behind has to be somewhere.
        if (aside == Vector3.Zero) { aside = -Vector3.UnitX; }
        var center = ScreenSize / 2;
        var beyond = center + (new Vector2(aside.X, aside.Y) * Math.Max(ScreenWidth, ScreenHeight));
        foreach (var edge in ScreenBoundSegment)
        {
            var (start, end) = (new Vector2(edge.startPoint.X, edge.startPoint.Y), new Vector2(edge.endPoint.X, edge.endPoint.Y));
            if (VectorUtils.GetSegmentsIntersection(center, beyond, start, end, out var crossing)) { return new Vector3(crossing, 0); }
        }
        return Vector3.Zero;
    }
}
