/*
 * Base of pooled notices that appear, fade and go back for reuse. Spawn keeps the callback that
 * takes the notice back, starts the swelling and calls ExtendLifetime, which starts the fade and
 * the timer that ends in Unspawn. Unspawn may also be called early.
 */
using Shoalkin.Engine.Interface;

/// <summary>Something worth knowing that pops up in the list of notices, stays for a moment and fades.</summary>
public abstract class Notice : Component
{
    private Action<Notice>? unspawnCallback;
    private Tween? punchScaleAnimation;
    private Tween? fadeAnimation;
    private Tween? lifetimeAnimation;

    public required CanvasGroup CanvasGroup { get; init; }

    private static NoticeSpawner Spawner => NoticeSpawner.Required;

    public void Spawn(Action<Notice> unspawnCallback)
    {
        this.unspawnCallback = unspawnCallback;
        punchScaleAnimation = Transform.PunchScale(new Vector3(Spawner.punchScale - 1), Spawner.punchDuration);
        ExtendLifetime();
    }

    /// <summary>The whole time begins anew.</summary>
    public void ExtendLifetime()
    {
        // The old fade and timer must end first, or they would still run against the new ones.
        // With the spawner's defaults the fade lasts from 2.5 to 2.8 seconds and Unspawn comes at
        // 3.
        fadeAnimation?.Kill();
        lifetimeAnimation?.Kill();
        CanvasGroup.Alpha = 1;
        fadeAnimation = CanvasGroup.FadeTo(0, Spawner.fadeTime).Delayed(Spawner.fadeDelay);
        lifetimeAnimation = Tween.After(Spawner.lifetime, Unspawn).BoundTo(this);
    }

    public void Unspawn()
    {
        punchScaleAnimation?.Kill();
        fadeAnimation?.Kill();
        lifetimeAnimation?.Kill();
        // A punch cut off midway leaves an odd size, which the next use would inherit.
        Transform.LocalScale = Vector3.One;
        OnUnspawn();
        unspawnCallback?.Invoke(this);
    }

    protected virtual void OnUnspawn() { }
}
