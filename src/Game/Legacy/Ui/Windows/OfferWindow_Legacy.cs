/// <summary>Has something for the older generation's player, and waits with it until the player has nothing else to do.</summary>
public abstract class OfferWindow_Legacy<T> : WindowSingleton<T> where T : OfferWindow_Legacy<T>
{
    private Tween? check;

    protected bool NeedToBeShown { get; set; }

    /// <summary>Seconds for which the player must have had nothing to do.</summary>
    protected virtual float FreeTime => 0;

    /// <summary>What is offered can still be had. Otherwise it is forgotten.</summary>
    protected virtual bool IsAvailable => true;

    public void Back() => GameWindow_Legacy.Required.Open();

    // The window's own updates stand still while it is closed.
    protected override void OnWindowInitialize() => check = Tween.EveryFrame(OpenIfNeeded).BoundTo(this);

    protected override void OnWindowDestroy() => check?.Kill();

    private void OpenIfNeeded()
    {
        if (!NeedToBeShown || GameWindow_Legacy.Instance is not { IsOpened: true }) { return; }
        // Nothing covers the fall of the great.
        if (EnemySpawner_Legacy.Instance is { IsBossGivingUp: true }) { return; }
        // Nobody is woken for it, nor can a sleeper take it.
        if (PlayerManager_Legacy.Required.isSleeping || !GuideManager_Legacy.Required.PlayerIsFree(GuideManager_Legacy.Situation.AllMask, FreeTime)) { return; }
        NeedToBeShown = false;
        if (IsAvailable) { Open(); }
    }
}
