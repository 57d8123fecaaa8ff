using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The marks with which the guide shows a newcomer what to do, and how patient it is.</summary>
internal static class GuideMarks
{
    /// <summary>On a desktop the written hints tell most of it. A hand goes as soon as they do, and is not back at every start.</summary>
    public static void Tune<T>(GuideManagerBase<T> guide) where T : GuideManagerBase<T>
    {
        (guide.tutorialSessionLimit, guide.tutorialGlobalLimit, guide.fingerNoticeTime) = (0.3f, 0.3f, 1);
        (guide.sessionJoystickTime, guide.sessionTouchTime, guide.touchGuideMaxCount) = (1.2f, 0.1f, 1);
        guide.questPanelOpenWithFingerMaxCount = 2;
    }

    /// <summary>A finger that pushes a stick round and round.</summary>
    public static void AddCirclingFinger(this SceneObject parent, GuideElementId id, float radius)
    {
        var finger = AddFinger(parent, id, new Timeline(2.4f, loop: true), out var icon);
        finger.Follow(new Curve((0, 0), (2.4f, MathF.Tau)), angle => Place(icon, new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * radius));
    }

    /// <summary>A finger that taps on the lower rim of the parent, which stays in sight.</summary>
    public static void AddTappingFinger(this SceneObject parent, GuideElementId id)
    {
        var finger = AddFinger(parent, id, new Timeline(1.2f, loop: true), out var icon);
        (icon.Rectangle.AnchorMin, icon.Rectangle.AnchorMax) = (new Vector2(0.5f, 0), new Vector2(0.5f, 0));
        finger.Follow(new Curve((0, -26), (0.4f, 0), (0.7f, 0), (1.2f, -26)), way => Place(icon, new Vector2(-way * 0.4f, way + 4)));
    }

    /// <summary>A finger that draws something aside.</summary>
    public static void AddSwipingFinger(this SceneObject parent, GuideElementId id, Vector2 place)
    {
        var finger = AddFinger(parent, id, new Timeline(2, loop: true), out var icon);
        finger.Follow(new Curve((0, -90), (0.3f, -90), (1.3f, 90), (2, 90)), x => Place(icon, place + new Vector2(x, 0)));
        finger.Follow(new Curve((0, 0), (0.3f, 1), (1.3f, 1), (1.7f, 0), (2, 0)), alpha => icon.Color = Color.White.WithAlpha(alpha));
    }

    /// <summary>A ring about the whole parent.</summary>
    public static void AddGuideRing(this SceneObject parent, GuideElementId id)
    {
        var ring = parent.AddImage("Guide ring", Theme.BrokenRing, Theme.Sun);
        ring.Rectangle.Fill(new Edges(-10));
        // What is written on the parent stays readable.
        ring.Transform.SiblingIndex = 0;
        var rotator = ring.SceneObject.Add(new Rotator_XYZ { ZAngularSpeed = 90 });
        ring.SceneObject.Add(new RingGuide { Id = id, Ring = ring, Rotator = rotator });
    }

    private static Timeline AddFinger(SceneObject parent, GuideElementId id, Timeline timeline, out Image icon)
    {
        var mark = parent.AddRectangle("Guide finger").SceneObject;
        icon = mark.AddImage("Finger", Icons.Hand, size: 84);
        // The finger's tip is what moves.
        icon.Rectangle.Pivot = new Vector2(0.3f, 0.9f);
        icon.SceneObject.Add(timeline);
        mark.Add(new FingerGuide { Id = id, FingerIcon = icon.SceneObject, Animation = timeline });
        return timeline;
    }

    private static void Place(Image icon, Vector2 place) => icon.Rectangle.AnchoredPosition = place;
}
