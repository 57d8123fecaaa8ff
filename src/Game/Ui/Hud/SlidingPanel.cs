/// <summary>Slides sideways by its own width when it opens, and back when it closes.</summary>
public sealed class SlidingPanel : FoldingPanel
{
    public enum Direction
    {
        Left = 0,
        Right = 1,
    }

    /// <summary>Seconds.</summary>
    public float OpenDuration { get; set; } = 0.3f;

    /// <summary>Seconds.</summary>
    public float CloseDuration { get; set; } = 0.3f;

    /// <summary>Where it goes when it opens.</summary>
    public Direction OpeningDirection { get; init; } = Direction.Left;

    protected override void UpdateFolding(float deltaTime, ref State curState)
    {
        if (curState == TargetState) { return; }
        bool isOpening = TargetState == State.Opened;
        float width = RectTransform.Rect.Width;
        // Closed lies at 0 and open at one width to the left or right, so the panel's anchored
        // position must be 0 when folded.
        float target = !isOpening ? 0 : OpeningDirection == Direction.Right ? width : -width;
        var position = RectTransform.AnchoredPosition;
        if (!position.X.NearlyEqual(target))
        {
            float duration = isOpening ? OpenDuration : CloseDuration;
            // A width of 300 and a duration of 0.3 give 16 for a frame of 0.016 seconds. A
            // duration of zero or less covers the whole width in one step, which also avoids
            // dividing by zero.
            float step = duration > 0 ? width * deltaTime / duration : width;
            float way = target - position.X;
            // The last step lands exactly on the target instead of passing it.
            position.X = MathF.Abs(way) <= step ? target : position.X + MathF.CopySign(step, way);
            RectTransform.AnchoredPosition = position;
        }
        // The state follows only on arrival, which may be in this same frame.
        if (position.X.NearlyEqual(target)) { curState = TargetState; }
    }
}
