/*
 * Compares a rectangle's position with the screen's size, ignoring how far the rectangle extends.
 */
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

public static class RectTransformExt
{
    /// <summary>Whether the rectangle's pivot is on the screen.</summary>
    public static bool IsCenterVisibleOnScreen(this RectangleTransform rectTransform)
    {
        var position = rectTransform.Transform.Position;
        // With a width of 1920, x = 0 passes and x = 1920 fails.
        return position.X >= 0 && position.X < Screen.Width && position.Y >= 0 && position.Y < Screen.Height;
    }
}
