namespace Shoalkin.Engine;

/// <summary>Tweens and calls that follow each other and are killed, completed and repeated as one.</summary>
public sealed class Sequence : Tween
{
    private readonly List<(float Start, float End, Tween Tween)> parts = [];
    private float lastStart;
    private float shown;

    public Sequence() : base(0, null) { }

    /// <summary>Begins when everything added so far has ended.</summary>
    public Sequence Append(Tween tween)
    {
        lastStart = Length;
        return Join(tween);
    }

    /// <summary>Begins together with what was appended last.</summary>
    public Sequence Join(Tween tween)
    {
        tween.BecomePart();
        float end = lastStart + tween.TotalLength;
        parts.Add((lastStart, end, tween));
        Length = MathF.Max(Length, end);
        return this;
    }

    public Sequence AppendCall(Action action) => Append(After(0, action));

    private protected override void Show(float position)
    {
        // A new round has begun.
        if (position < shown) { RestartParts(); }
        shown = position;
        foreach (var (start, end, part) in parts)
        {
            if (position >= end) { part.Complete(); }
            else if (position >= start) { part.AdvanceTo(position - start); }
            // The part may have ended the whole.
            if (!IsPlaying) { return; }
        }
    }

    private protected override void Reset()
    {
        base.Reset();
        shown = 0;
        RestartParts();
    }

    private void RestartParts()
    {
        for (int i = parts.Count - 1; i >= 0; i--)
        {
            parts[i].Tween.Restart();
        }
    }
}
