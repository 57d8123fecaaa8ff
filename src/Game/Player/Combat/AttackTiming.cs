using Shoalkin.Engine.Animation;
using Tovik;

/// <summary>
/// Times an attack against its animation: the blow lands at a moment of it, and the next attack has to wait for both the
/// animation and the pause that the attack speed asks for.
/// </summary>
public sealed class AttackTiming
{
    private float pause;
    private Animator? animator;
    private string? trigger;

    public event Action? HitMoment;

    /// <summary>The pause is over and no animation has come, for want of a trigger or because the body was changed. The end follows.</summary>
    public event Action? NeverCame;

    public event Action? Ended;

    /// <summary>From the start of an attack to its end.</summary>
    public bool IsUnderWay { get; private set; }

    public bool IsAnimationPlaying { get; private set; }

    /// <summary>The next attack may begin.</summary>
    public bool IsReady => pause.NearlyEqual(0) && !IsUnderWay;

    public string? LastTrigger { get; private set; }

    /// <summary>A heavy one may take longer for that than the pause is.</summary>
    private bool IsDrawingBack => animator.Exists()
        && (animator.IsPlaying(AnimationHashes.attack, AnimatorCheckObject.Tag) || animator.IsPlayingNext(AnimationHashes.attack, AnimatorCheckObject.Tag));

    /// <summary>Everybody hears of every attack and knows its own by the animator.</summary>
    public void Listen()
    {
        AttackAnimationController.startAnimationEvent += OnStartAnimation;
        AttackAnimationController.hitRegistrationEvent += OnHitRegistration;
        AttackAnimationController.endAnimationEvent += OnEndAnimation;
    }

    public void StopListening()
    {
        AttackAnimationController.startAnimationEvent -= OnStartAnimation;
        AttackAnimationController.hitRegistrationEvent -= OnHitRegistration;
        AttackAnimationController.endAnimationEvent -= OnEndAnimation;
    }

    public void Begin(Animator? animator, string? trigger)
    {
        (this.animator, this.trigger) = (animator, trigger);
        IsUnderWay = true;
        if (string.IsNullOrEmpty(trigger)) { return; }
        animator?.SetTrigger(trigger);
        LastTrigger = trigger;
    }

    /// <summary>No other attack for so many seconds.</summary>
    public void Rest(float seconds) => pause = seconds;

    /// <summary>To be called every frame.</summary>
    /// <param name="current">The animator that the body has now.</param>
    /// <param name="isPaused">The pause does not pass, for a stun.</param>
    public void Update(Animator? current, bool isPaused)
    {
        if (pause > 0 && !isPaused) { pause = MathF.Max(0, pause - Time.Delta); }
        if (IsAnimationPlaying)
        {
            // Another body has another animator, which knows nothing of this attack.
            if (current != animator) { End(); }
        }
        else if (IsUnderWay && pause == 0 && !IsDrawingBack)
        {
            // Nobody may wait for it for ever.
            if (!string.IsNullOrEmpty(trigger) && animator.Exists()) { animator.ResetTrigger(trigger); }
            NeverCame?.Invoke();
            End();
        }
    }

    public void End()
    {
        if (!IsUnderWay) { return; }
        IsUnderWay = IsAnimationPlaying = false;
        animator = null;
        Ended?.Invoke();
    }

    private void OnStartAnimation(AttackStartEventArgs args)
    {
        if (!IsUnderWay || args.animator != animator) { return; }
        IsAnimationPlaying = true;
        // Whoever was hit a moment before would flinch in the middle of its attack.
        args.animator.ResetTrigger(AnimationHashes.takeDamage);
    }

    private void OnHitRegistration(Animator animator)
    {
        if (IsUnderWay && animator == this.animator) { HitMoment?.Invoke(); }
    }

    private void OnEndAnimation(Animator animator)
    {
        if (IsUnderWay && animator == this.animator) { End(); }
    }
}
