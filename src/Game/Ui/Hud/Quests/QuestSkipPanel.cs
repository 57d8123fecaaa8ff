/*
 * Shows a skip button or, while skipping is locked, a bar with the time left. The quest events and
 * both folding events lead to UpdatePanelActiveState, which decides whether the object is seen at
 * all. Apart from that, the spawner's timer events switch between button and bar through
 * ShowCooldown, and OnUpdate moves the bar.
 */
using Tovik.UI;

/// <summary>Offers to skip the quest while the panel around it is open. After that it counts down to the next time.</summary>
public sealed class QuestSkipPanel : Component, IInitializableUI
{
    public required Bar SkipCooldownBar { get; init; }

    public required SceneObject SkipButton { get; init; }

    public required FoldingPanel FoldingPanel { get; init; }

    /// <summary>
    /// Needs a spawner, which is why OnEnable looks for one before reading it.
    /// </summary>
    private static Tovik.Timer SkipTimer => QuestSpawner.Required.SkipQuestTimer;

    private static bool HasQuest => QuestSpawner.Instance is { HasActiveQuest: true };

    public void OnInitializeUI()
    {
        // The object starts hidden and is woken by the handlers below, so they are subscribed here
        // and removed only in OnDestroy, not when it is disabled.
        SceneObject.SetActive(false);
        ShowCooldown(false);
        FoldingPanel.CurStateChanged += OnFoldingChanged;
        FoldingPanel.TargetStateChanged += OnFoldingChanged;
        Quest.Started += OnQuestChanged;
        Quest.Completed += OnQuestChanged;
        Quest.Skipped += OnQuestChanged;
        QuestSpawner.SkipTimerStarted += OnSkipTimerStarted;
        QuestSpawner.SkipTimerExpired += OnSkipTimerExpired;
    }

    /// <summary>
    /// The button isn't locked here; that waits for SkipTimerStarted.
    /// </summary>
    public void SkipQuest() => QuestSpawner.Required.SkipQuest(restartSkipTimer: true);

    protected override void OnEnable()
    {
        // The bar stood still while the object was off, so it jumps to the present time instead of
        // sliding there.
        if (QuestSpawner.Instance is not null) { SkipCooldownBar.SetValueInstantly(SkipTimer.TimeLeft, SkipTimer.Interval); }
    }

    protected override void OnUpdate()
    {
        if (SkipCooldownBar.SceneObject.IsActiveSelf) { SkipCooldownBar.SetValue(SkipTimer.TimeLeft, SkipTimer.Interval); }
    }

    protected override void OnDestroy()
    {
        FoldingPanel.CurStateChanged -= OnFoldingChanged;
        FoldingPanel.TargetStateChanged -= OnFoldingChanged;
        Quest.Started -= OnQuestChanged;
        Quest.Completed -= OnQuestChanged;
        Quest.Skipped -= OnQuestChanged;
        QuestSpawner.SkipTimerStarted -= OnSkipTimerStarted;
        QuestSpawner.SkipTimerExpired -= OnSkipTimerExpired;
    }

    private void OnFoldingChanged(object? sender, EventArgs args) => UpdatePanelActiveState();

    private void OnQuestChanged(Quest quest) => UpdatePanelActiveState();

    /// <summary>
    /// Both states have to be open: the offer comes once unfolding is finished and goes as soon as
    /// closing begins.
    /// </summary>
    private void UpdatePanelActiveState() => SceneObject.SetActive(
        HasQuest && FoldingPanel is { TargetState: FoldingPanel.State.Opened, CurState: FoldingPanel.State.Opened });

    private void OnSkipTimerStarted(object? sender, EventArgs args)
    {
        ShowCooldown(true);
        // Set at once, so that the bar doesn't slide up from where the last countdown ended.
        SkipCooldownBar.SetValueInstantly(SkipTimer.TimeLeft, SkipTimer.Interval);
    }

    private void OnSkipTimerExpired(object? sender, EventArgs args) => ShowCooldown(false);

    /// <summary>
    /// Keeps the rule that either the bar or the button is active, never both.
    /// </summary>
    private void ShowCooldown(bool isLocked)
    {
        SkipCooldownBar.SceneObject.SetActive(isLocked);
        SkipButton.SetActive(!isLocked);
    }
}
