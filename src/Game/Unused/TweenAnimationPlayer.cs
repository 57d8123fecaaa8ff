/// <summary>Plays the tweens of its object one after another.</summary>
public sealed class TweenAnimationPlayer : Component
{
    private Sequence? sequence;

    public bool autoPlay;

    public bool loop = true;

    /// <summary>Begins anew if it is playing already.</summary>
    public void Play()
    {
        if (Find<TweenAnimation>() is not { } animation) { return; }
        sequence?.Kill();
        sequence = new Sequence();
        foreach (var make in animation.Tweens)
        {
            sequence.Append(make());
        }
    }

    /// <summary>Puts everything back to where it was.</summary>
    public void Stop()
    {
        sequence?.Rewind();
        sequence = null;
    }

    protected override void OnStart()
    {
        if (autoPlay) { Play(); }
    }

    protected override void OnUpdate()
    {
        if (loop && sequence is { IsPlaying: false }) { sequence.Restart(); }
    }

    protected override void OnDestroy() => sequence?.Kill();
}
