/*
 * Starts tweens that fade a canvas group or move a rectangle from the value it has when the change
 * begins, and that end silently once it is destroyed.
 */
namespace Shoalkin.Engine.Interface;

public static class InterfaceTweens
{
    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds) =>
        Tween.To(() => group.Alpha, value => group.Alpha = value, alpha, seconds).BoundTo(group);

    public static Tween MoveTo(this RectangleTransform rectangle, Vector2 anchoredPosition, float seconds) =>
        Tween.To(() => rectangle.AnchoredPosition, value => rectangle.AnchoredPosition = value, anchoredPosition, seconds, Vector2.Lerp)
            .BoundTo(rectangle);
}
