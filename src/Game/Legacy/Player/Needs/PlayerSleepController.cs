/*
 * Counts down to sleep in OnUpdate, first the manager's sleepTimer and then manualSleepTimer, and
 * tells listeners when sleeping becomes possible. It does not start sleep by itself: a caller asks
 * ManualSleepTimerExpired and calls Sleep. Falling asleep, saving and waking up run as
 * asynchronous steps in the one task `sleeping`, and Sleep hands over to WakeUp in the end. The
 * flag IsSleeping lives in the manager, so a game saved during sleep is found asleep when loaded,
 * and WakeUpSaved then wakes everybody.
 */
using System.Threading;
using System.Threading.Tasks;

/// <summary>
/// When the older generation's player sleeps, and its family with it. After some time it may; a little later it does so by
/// itself, as soon as nothing keeps it awake.
/// </summary>
public sealed class PlayerSleepController : Component, IInitializable
{
    /// <summary>
    /// Stands in for the family while there is no spawner. It is shared, so nothing may be added to
    /// it.
    /// </summary>
    private static readonly List<FamilyMember> nobody = [];

    /// <summary>
    /// Runs either Sleep or WakeUp. CanSleep is false while it runs, so no new sleep begins before
    /// the player is up.
    /// </summary>
    private readonly CancelableTask sleeping = new();
    private Player_Legacy player = null!;
    /// <summary>
    /// Kept from Sleep until WakeUp calls it, also when the sleep is broken off.
    /// </summary>
    private Action? sleepEndCallback;
    private bool prevCanSleep;
    private bool prevReadyToAutoSleep;

    /// <summary>Seconds that are left to choose a place.</summary>
    private float manualSleepTimer;

    /// <summary>Everybody lies down.</summary>
    public static event Action? sleepStartEvent;

    /// <summary>Everybody lies.</summary>
    public static event Action? fallingAsleepEvent;

    public static event Action? sleepEvent;

    public static event Action? sleepEndEvent;

    public static event Action? awakeStartEvent;

    public static event Action? awakeEndEvent;

    public static event Action? changeCanSleepStateEvent;

    /// <summary>From now on the player may choose its place.</summary>
    public static event Action? manualSleepTimerStartedEvent;

    public static event Action? manualSleepTimerEndedEvent;

    public bool CanSleep =>
        player is not null
        && Manager.isSleepEnabled
        && !IsSleeping
        && !IsBusy
        && !sleeping.IsRunning
        && !player.DamageDealer.IsInCombat
        && player.DamageTaker.IsAlive
        && !player.WaterFinder.IsInWater
        && player.Movement.IsGrounded
        && !Family.Exists(static member => !member.StateController.CanSleep())
        && Manager.sleepTimer <= 0;

    public bool IsSleeping
    {
        get => Manager.isSleeping;
        private set => Manager.isSleeping = value;
    }

    /// <summary>
    /// Stays true after the time has run out and while something keeps the player awake; only
    /// falling asleep clears it.
    /// </summary>
    public bool ManualSleepTimerStarted { get; private set; }

    /// <summary>It is time to sleep.</summary>
    public bool SleepTimerExpired => Manager.sleepTimer < 0;

    /// <summary>
    /// Also true without any family, which is why WakeUp looks at the count as well.
    /// </summary>
    public bool IsFamilyAsleep => !Family.Exists(static member => !member.StateController.IsAsleep);

    private static PlayerManager_Legacy Manager => PlayerManager_Legacy.Required;

    private static List<FamilyMember> Family => FamilySpawner_Legacy.Instance?.SpawnedFamily ?? nobody;

    /// <summary>With something else than the wish to sleep.</summary>
    private bool IsBusy => player.InputHandler is { IsCommandExecuting: true } handler && handler.CurCommand != handler.sleepCommand;

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        if (!Manager.isSleepEnabled) { return; }
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        UpdateCanSleepState();
        WakeUpSaved();
    }

    /// <param name="endCallback">Called when the player is up again, or at once if it cannot sleep.</param>
    public void Sleep(Action? endCallback)
    {
        if (!CanSleep)
        {
            endCallback?.Invoke();
            return;
        }
        // Stored before the task starts, because WakeUp, which ends each sleep, takes it from
        // here.
        sleepEndCallback = endCallback;
        sleeping.Start(Sleep);
    }

    /// <summary>Something has woken the player.</summary>
    public void CancelSleep()
    {
        if (IsSleeping) { sleeping.Start(WakeUp); }
    }

    /// <summary>The player has had the time to choose its place.</summary>
    public bool ManualSleepTimerExpired() => ManualSleepTimerStarted && manualSleepTimer <= 0 && CanSleep;

    protected override void OnUpdate()
    {
        if (player is null || Time.Delta == 0 || !Manager.isSleepEnabled) { return; }
        if (!IsSleeping)
        {
            // Goes on at exactly 0, so that the timer ends below it, as SleepTimerExpired demands:
            // 0.01 less a step of 0.02 gives -0.01. The next update then counts manualSleepTimer
            // instead.
            if (Manager.sleepTimer >= 0) { Manager.sleepTimer -= Time.Delta; }
            else if (ManualSleepTimerStarted && manualSleepTimer > 0) { manualSleepTimer -= Time.Delta; }
        }
        UpdateCanSleepState();
    }

    protected override void OnDestroy()
    {
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
        // Otherwise the waiting steps could go on with a player that is gone.
        sleeping.Cancel();
    }

    /// <summary>Whoever sleeps saves the game, and is asleep in it.</summary>
    private void WakeUpSaved()
    {
        // Asleep without a running task means that the sleep comes from a saved game. A sleep that
        // is under way here is left alone.
        if (IsSleeping && !sleeping.IsRunning) { sleeping.Start(WakeUp); }
    }

    private void UpdateCanSleepState()
    {
        bool canSleep = CanSleep;
        // Stricter than canSleep, which already allows a sleepTimer of exactly 0.
        bool isReady = canSleep && SleepTimerExpired;
        if (canSleep != prevCanSleep)
        {
            prevCanSleep = canSleep;
            changeCanSleepStateEvent?.Invoke();
        }
        if (isReady == prevReadyToAutoSleep) { return; }
        prevReadyToAutoSleep = isReady;
        // The time to choose a place starts once per sleep. With 20 seconds left, a fight of 5
        // seconds makes this false and then true again, but the timer has run on and stands at 15,
        // not at its full time.
        if (!isReady || ManualSleepTimerStarted) { return; }
        manualSleepTimer = Manager.timeToManualSleepSec;
        ManualSleepTimerStarted = true;
        manualSleepTimerStartedEvent?.Invoke();
    }

    private async Task Sleep(CancellationToken cancellation)
    {
        ManualSleepTimerStarted = false;
        manualSleepTimerEndedEvent?.Invoke();
        IsSleeping = true;
        // IsSleeping has just made CanSleep false, so listeners hear of that before
        // sleepStartEvent.
        UpdateCanSleepState();
        sleepStartEvent?.Invoke();

        if (Family.Count > 0)
        {
            foreach (var (member, place) in player.SleepPositions.DistributeSleepPositions()) { member.StateController.Sleep(place); }
        }
        // Looks again each frame until every family member sleeps and the player's own animation
        // has reached its sleeping state.
        while (!IsFamilyAsleep || !player.AnimationController.IsInSleepCycle)
        {
            // Where one cannot sleep nobody does.
            if (Family.Exists(static member => member.StateController.CurStateId != FamilyMemberState.Id.Sleep))
            {
                // One member that has left its sleep state wakes all. The return skips the saving,
                // and neither fallingAsleepEvent nor sleepEndEvent is raised.
                sleeping.Start(WakeUp);
                return;
            }
            // Only while no sleep animation plays or comes next, or the trigger would be set again
            // in each frame.
            if (player.AnimationController.IsOutOfSleep) { player.AnimationController.PlaySleepAnimation(); }
            await Wait.Frame(cancellation);
        }

        fallingAsleepEvent?.Invoke();
        await Wait.UnscaledSeconds(Manager.sleepBlockingTime, cancellation);
        // IsSleeping is still true here, so the saved game holds it. The sleep goes on only when
        // the saving is done.
        await Save(cancellation);
        sleepEvent?.Invoke();
        await Wait.UnscaledSeconds(Manager.sleepTime, cancellation);
        sleepEndEvent?.Invoke();
        sleeping.Start(WakeUp);
    }

    private static async Task Save(CancellationToken cancellation)
    {
        var saves = SaveManager_Legacy.Required;
        saves.SaveToLocal();
        if (!saves.IsTimeToCloudSave()) { return; }
        bool isSaved = false;
        saves.SaveToCloud(() => isSaved = true, withoutGamePause: false);
        // Turns the callback into something to wait for. If it does not come, only cancelling ends
        // the wait.
        await Wait.Until(() => isSaved, cancellation);
    }

    private async Task WakeUp(CancellationToken cancellation)
    {
        // Set before IsSleeping is cleared, so the player cannot fall asleep again until this has
        // run down.
        Manager.sleepTimer = Manager.SleepFrequencySec;
        foreach (var member in Family)
        {
            member.StateController.ExitSleep();
        }
        player.AnimationController.StopSleepAnimation();
        IsSleeping = false;
        awakeStartEvent?.Invoke();
        // Waits for the player to be up and for at least one family member to be awake, not for
        // all of them. Without the count an empty family, which passes for asleep, would block
        // this for good.
        await Wait.Until(() => player.AnimationController.IsOutOfSleep && (Family.Count == 0 || !IsFamilyAsleep), cancellation);

        // Before the callback and awakeEndEvent, so that a sleep which they start is not cancelled
        // here.
        sleeping.Cancel();
        var callback = sleepEndCallback;
        // Emptied before the call, so that a callback which calls Sleep again does not lose its
        // new callback.
        sleepEndCallback = null;
        callback?.Invoke();
        awakeEndEvent?.Invoke();
    }

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => WakeUpSaved();
}
