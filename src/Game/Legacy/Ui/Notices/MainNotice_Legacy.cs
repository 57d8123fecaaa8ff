using Shoalkin.Engine.Interface;

/// <summary>
/// A counter on the older generation's screen. One that is seen from the beginning stays; the others are there for a moment
/// when they are turned on.
/// </summary>
public abstract class MainNotice_Legacy : Component, IInitializableUI
{
    private MainNoticesPanel_Legacy mainNoticesPanel = null!;
    private Timer showTimer = null!;
    private bool enabledByDefault;

    /// <summary>Keeps its distance to the next one, and goes with it.</summary>
    public SceneObject? SpaceGO { get; init; }

    public required Label CountText { get; init; }

    public bool IsTurnedOn { get; private set; }

    /// <summary>The part of its time that is over.</summary>
    public float NormalizedShowTime => 1 - showTimer.TimeLeftNormalized;

    public void OnInitializeUI()
    {
        mainNoticesPanel = SceneObject.FindInParents<MainNoticesPanel_Legacy>(inactive: true)!;
        showTimer = new Timer(mainNoticesPanel.showTime, Timer.StartState.Full);
        enabledByDefault = SceneObject.IsActiveSelf;
        if (!enabledByDefault) { return; }
        OnNoticeInitialize();
        OnTurnOn();
    }

    public void TurnOn()
    {
        showTimer.Restart();
        Show(true);
        OnTurnOn();
    }

    public void TurnOff() => Show(false);

    protected override void OnUpdate()
    {
        if (enabledByDefault) { return; }
        if (!showTimer.Expired) { showTimer.Tick(Time.Delta); }
        else if (!mainNoticesPanel.disappearAltogether || mainNoticesPanel.IsDisappearStartSynced) { TurnOff(); }
    }

    protected override void OnDestroy() => OnNoticeDestroy();

    protected abstract void OnNoticeInitialize();

    protected abstract void OnNoticeDestroy();

    /// <summary>Shows the number of now.</summary>
    protected abstract void OnTurnOn();

    private void Show(bool isShown)
    {
        IsTurnedOn = isShown;
        SceneObject.SetActive(isShown);
        SpaceGO?.SetActive(isShown);
    }
}
