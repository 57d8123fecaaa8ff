using Shoalkin.Engine.Interface;

public static class ScrollRectExt
{
    public static void CenterPosition(this ScrollView scrollRect, RectangleTransform element) =>
        scrollRect.CenterPosition(element.AnchoredPosition);

    /// <summary>Brings a place of the content to the middle of the viewport, as far as the content reaches.</summary>
    /// <param name="scrollRect">The view to move.</param>
    /// <param name="relativeToContentPosition">Counted from the content's upper right corner.</param>
    public static void CenterPosition(this ScrollView scrollRect, Vector2 relativeToContentPosition)
    {
        var (content, viewport, place) = (scrollRect.Content.Rect, scrollRect.Viewport.Rect, Vector2.Abs(relativeToContentPosition));
        if (content.Width > 0) { scrollRect.HorizontalNormalizedPosition = PositionFor(place.X, viewport.Width, content.Width); }
        if (content.Height > 0) { scrollRect.VerticalNormalizedPosition = PositionFor(place.Y, viewport.Height, content.Height); }
    }

    private static float PositionFor(float place, float viewport, float content) =>
        content == viewport ? 1 : 1 - Math.Clamp((place - (viewport / 2)) / (content - viewport), 0, 1);
}
