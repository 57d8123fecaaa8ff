namespace Tovik;

public static class GUIUtils
{
    /// <summary>The pixel at which the main camera sees a point of the world, counted from the upper left.</summary>
    public static Vector2 WorldToGUIPoint(Vector3 position)
    {
        if (CameraUtils.MainCamera is not { } camera) { return Vector2.Zero; }
        var seen = camera.WorldToScreen(position);
        return new Vector2(seen.X, CameraUtils.ScreenHeight - seen.Y);
    }
}
