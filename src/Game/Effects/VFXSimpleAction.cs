/// <summary>An action that may take some time to stop.</summary>
public abstract class VFXSimpleAction : Component, IVFXAction
{
    public bool isHierarchyOwner = true;

    private readonly Timer stopTimer = new(1, Timer.StartState.Expired);

    /// <summary>Raised at the end of each play.</summary>
    public event EventHandler? Stopped;

    public bool IsPlaying { get; private set; }

    protected bool IsStopping { get; private set; }

    protected VFXEffect ParentEffect { get; private set; } = null!;

    protected VFXTarget? Sender { get; private set; }

    protected VFXTarget? Target { get; private set; }

    /// <summary>Seconds that a stop takes when nobody forces it.</summary>
    protected abstract float StopDuration { get; }

    /// <summary>What the action shows should be seen now. For the action's own use.</summary>
    protected abstract bool TargetActiveState { get; }

    public void Initialize(VFXEffect parentEffect)
    {
        ParentEffect = parentEffect;
        OnInitialize(parentEffect);
    }

    public void Play(VFXTarget? sender, VFXTarget? target, VFXEffect effect)
    {
        IsPlaying = true;
        IsStopping = false;
        stopTimer.SetToZero();
        Sender = sender;
        Target = target;
        OnPlay(sender, target, effect);
    }

    public void Stop(VFXEffect effect, bool force)
    {
        if (!IsPlaying && !force) { return; }
        IsStopping = true;
        OnStartStopping(effect);
        if (force || StopDuration.NearlyEqual(0)) { FinishStopping(); }
        else { stopTimer.Restart(StopDuration); }
    }

    public bool IsHierarchyOwner() => isHierarchyOwner;

    protected abstract void OnInitialize(VFXEffect parentEffect);

    protected abstract void OnPlay(VFXTarget? sender, VFXTarget? target, VFXEffect effect);

    protected abstract void OnStartStopping(VFXEffect effect);

    /// <summary>Called also for an action that never played.</summary>
    protected abstract void OnFinishStopping();

    /// <summary>Called every frame while it plays, also while it is about to stop.</summary>
    protected abstract void OnPlayingUpdate();

    protected sealed override void OnUpdate()
    {
        if (!IsPlaying) { return; }
        if (IsStopping && !stopTimer.Expired)
        {
            stopTimer.Tick(Time.Delta);
            if (stopTimer.Expired) { FinishStopping(); }
        }
        if (IsPlaying) { OnPlayingUpdate(); }
    }

    private void FinishStopping()
    {
        bool wasPlaying = IsPlaying;
        IsPlaying = IsStopping = false;
        stopTimer.SetToZero();
        OnFinishStopping();
        if (wasPlaying) { Stopped?.Invoke(this, EventArgs.Empty); }
    }
}
