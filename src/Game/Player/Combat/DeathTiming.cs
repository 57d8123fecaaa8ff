using Shoalkin.Engine.Animation;

/// <summary>Waits for the end of a death animation, and then for the moment at which the death counts.</summary>
public sealed class DeathTiming
{
    private readonly Timer timer = new(0, Timer.StartState.Expired);

    /// <summary>Whose death animation is awaited.</summary>
    private Animator? animator;

    public bool IsAnimating => animator is not null;

    public event Action? AnimationStarted;

    /// <summary>Also when there is none to wait for. What follows is <see cref="CountIn"/>.</summary>
    public event Action? AnimationEnded;

    public event Action? Over;

    public void Begin(Animator? animator, string? trigger)
    {
        Forget();
        if (string.IsNullOrEmpty(trigger) || !animator.Exists())
        {
            AnimationEnded?.Invoke();
            return;
        }
        this.animator = animator;
        DieAnimController.DyingStarted += OnDyingStarted;
        DieAnimController.DyingEnded += OnDyingEnded;
        animator.SetTrigger(trigger);
    }

    /// <param name="seconds">The greatest number for never.</param>
    public void CountIn(float seconds)
    {
        if (seconds == 0) { Over?.Invoke(); }
        else if (seconds != float.MaxValue) { timer.Restart(seconds); }
    }

    /// <summary>To be called every frame.</summary>
    public void Update(float deltaTime)
    {
        if (timer.Expired) { return; }
        timer.Tick(deltaTime);
        if (timer.Expired) { Over?.Invoke(); }
    }

    /// <summary>Whoever lives again must not be killed by the end of its old death.</summary>
    public void Forget()
    {
        animator = null;
        DieAnimController.DyingStarted -= OnDyingStarted;
        DieAnimController.DyingEnded -= OnDyingEnded;
        timer.SetToZero();
    }

    /// <summary>Nobody will see the rest of the animation.</summary>
    public void CutShort()
    {
        if (animator is not null) { OnDyingEnded(animator); }
    }

    private void OnDyingStarted(Animator animator)
    {
        if (animator == this.animator) { AnimationStarted?.Invoke(); }
    }

    private void OnDyingEnded(Animator animator)
    {
        if (animator != this.animator) { return; }
        Forget();
        AnimationEnded?.Invoke();
    }
}
