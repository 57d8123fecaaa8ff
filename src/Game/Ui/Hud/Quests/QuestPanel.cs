/*
 * Follows the quest events and shows the running or completed quest in a folding panel.
 * OnStartQuest fills in names, icon and bar and turns the object on; OnCompleteQuest swaps in the
 * completed look and opens the panel; skipping, or the end of the completed quest's display,
 * closes it. OnUpdate does what depends on time: closing by movement, the two buttons, the
 * blinking, and turning the object off once it has folded up with no quest left. The time of
 * opening, kept by OnFoldingChanged, decides whether SwitchPanelState obeys.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik.UI;

/// <summary>
/// The quest that runs and how far the player is with it. A new one blinks until the player has opened the panel; a
/// completed one opens it by itself. Whoever swims on has read enough, and the panel closes.
/// </summary>
public sealed class QuestPanel : UISingleton<QuestPanel>
{
    /// <summary>Seconds of swimming on that close the panel.</summary>
    public float closeByMoveTime = 1;

    /// <summary>Seconds from one blink to the next.</summary>
    public float blinkTime = 0.76f;

    /// <summary>Seconds after the panel has opened by itself in which the key that opens it was pressed to read it, and not to close it.</summary>
    private const float slowness = 1.5f;

    /// <summary>
    /// Restarted in each frame without movement, so only unbroken movement uses it up.
    /// </summary>
    private readonly Timer moveCloseTimer = new();

    /// <summary>When it has opened by itself.</summary>
    private float openedAt = float.NegativeInfinity;

    private bool isBlinking;
    private float normalizedBlinkTime;
    private bool isPanelButtonClickedAfterQuestStart;

    public required Bar Bar { get; init; }

    /// <summary>The quest's name while it runs.</summary>
    public required LocalisedLabel NameLoc { get; init; }

    /// <summary>The quest's name when it is completed.</summary>
    public required LocalisedLabel CompleteNameLoc { get; init; }

    /// <summary>The kind that is hunted.</summary>
    public required Image ArchetypeIcon { get; init; }

    public required SceneObject TitlePanel { get; init; }

    public required SceneObject BarPanel { get; init; }

    public required SceneObject QuestCompleteTitlePanel { get; init; }

    public required SceneObject QuestCompletePanel { get; init; }

    public required SceneObject ShowPanelButtonGO { get; init; }

    public required SceneObject HidePanelButtonGO { get; init; }

    public required SceneObject QuestIconGO { get; init; }

    public required SceneObject BlinkingQuestIconGO { get; init; }

    /// <summary>Fades in and out while the icon blinks.</summary>
    public required Image BlinkImage { get; init; }

    public required VFXEffect QuestCompleteVfx { get; init; }

    public FoldingPanel FoldingPanel { get; private set; } = null!;

    /// <summary>
    /// Null while there is no spawner as well as while it has no active quest, so callers need just
    /// one check.
    /// </summary>
    private static Quest? ActiveQuest => QuestSpawner.Instance is { HasActiveQuest: true } quests ? quests.ActiveQuest : null;

    private static bool IsShowingCompletedQuestInfo => QuestSpawner.Instance is { IsShowingCompletedQuestInfo: true };

    private bool IsClosed => FoldingPanel.CurState == FoldingPanel.State.Closed;

    /// <summary>For the button that opens the panel and the one that closes it.</summary>
    public void SwitchPanelState()
    {
        // Set before the check below, so that a press which doesn't fold the panel still ends the
        // blinking.
        isPanelButtonClickedAfterQuestStart = true;
        // If the panel opened by itself at 10 seconds, a press at 11 is ignored and one at 11.6
        // closes it. Negative infinity makes the difference infinite, so the press is obeyed.
        if (Time.Now - openedAt < slowness) { return; }
        FoldingPanel.SwitchState();
        // OnFoldingChanged notes a time for whatever opens the panel. Clearing it after the switch
        // lets a panel opened by hand be closed again at once.
        openedAt = float.NegativeInfinity;
    }

    public void OpenHintWindow() => Input.OnQuestHintPressed();

    protected override void OnSingletonInitialize()
    {
        FoldingPanel = SceneObject.Get<FoldingPanel>();
        FoldingPanel.TargetStateChanged += OnFoldingChanged;
        Quest.Started += OnStartQuest;
        Quest.ProgressUpdated += UpdateProgressUI;
        Quest.Completed += OnCompleteQuest;
        Quest.Skipped += OnSkipQuest;
        QuestSpawner.CompletedQuestInfoShowed += OnCompletedQuestInfoShowed;
        // Hidden until a quest starts. This must precede the next check, which may find a quest
        // and show the object again.
        SceneObject.SetActive(false);
        // Either the first spawn is dealt with now or its event is awaited.
        if (QuestSpawner.Instance is not null) { OnFirstQuestSpawnCompleted(this, EventArgs.Empty); }
        else { QuestSpawner.FirstSpawnCompleted += OnFirstQuestSpawnCompleted; }
    }

    protected override void OnSingletonDestroy()
    {
        Quest.Started -= OnStartQuest;
        Quest.ProgressUpdated -= UpdateProgressUI;
        Quest.Completed -= OnCompleteQuest;
        Quest.Skipped -= OnSkipQuest;
        QuestSpawner.CompletedQuestInfoShowed -= OnCompletedQuestInfoShowed;
        QuestSpawner.FirstSpawnCompleted -= OnFirstQuestSpawnCompleted;
    }

    protected override void OnUpdate()
    {
        if (Time.Delta == 0 || QuestSpawner.Instance is null) { return; }
        bool hasQuest = ActiveQuest is not null;
        CloseByMovement(Time.Delta);
        // Both states must be closed, so that the panel finishes folding before the object
        // vanishes. OnStartQuest turns it on again.
        if (!hasQuest && IsClosed && FoldingPanel.TargetState == FoldingPanel.State.Closed) { SceneObject.SetActive(false); }
        if (QuestCompleteVfx.IsPlaying && !IsShowingCompletedQuestInfo) { QuestCompleteVfx.Stop(); }
        // With a quest, just one of the two buttons is seen; without one, neither.
        ShowPanelButtonGO.SetActive(hasQuest && IsClosed);
        HidePanelButtonGO.SetActive(hasQuest && !IsClosed);
        Blink(hasQuest && IsClosed && !isPanelButtonClickedAfterQuestStart, Time.Delta);
    }

    private void CloseByMovement(float deltaTime)
    {
        // Standing still, a closing panel and the display of a completed quest all start the wait
        // anew. With a time of 1, moving for 0.6 seconds and pausing means a full second is needed
        // again.
        if (FoldingPanel.TargetState == FoldingPanel.State.Closed || IsShowingCompletedQuestInfo || Input.VertAxis == 0)
        {
            moveCloseTimer.Restart(closeByMoveTime);
            return;
        }
        moveCloseTimer.Tick(deltaTime);
        if (moveCloseTimer.Expired) { FoldingPanel.SetState(FoldingPanel.State.Closed); }
    }

    private void Blink(bool isWanted, float deltaTime)
    {
        // Icons and phase are touched only when blinking begins or ends, so each blink starts from
        // transparent.
        if (isBlinking != isWanted)
        {
            isBlinking = isWanted;
            BlinkingQuestIconGO.SetActive(isBlinking);
            QuestIconGO.SetActive(!isBlinking);
            normalizedBlinkTime = 0;
        }
        if (!isBlinking) { return; }
        normalizedBlinkTime += deltaTime / blinkTime;
        // Taking off 1 instead of setting 0 keeps the remainder and so the rhythm.
        if (normalizedBlinkTime > 1) { normalizedBlinkTime -= 1; }
        // Rises to 1 at half time and falls again: 0.25 gives 0.5, and so does 0.75. After a very
        // long frame the time may still be above 1; 1.5 would give -1, which the clamp turns into
        // 0.
        float alpha = normalizedBlinkTime < 0.5f ? 2 * normalizedBlinkTime : 2 * (1 - normalizedBlinkTime);
        BlinkImage.Color = BlinkImage.Color.WithAlpha(Math.Clamp(alpha, 0, 1));
    }

    private void OnFoldingChanged(object? sender, EventArgs args) =>
        openedAt = FoldingPanel.TargetState == FoldingPanel.State.Opened ? Time.Now : float.NegativeInfinity;

    private void OnFirstQuestSpawnCompleted(object? sender, EventArgs args)
    {
        // Without a quest the bar is set to 0 of 1, which is empty and has a goal above zero.
        if (ActiveQuest is { } quest) { OnStartQuest(quest); }
        else { Bar.SetValueInstantly(0, 1); }
    }

    private void OnStartQuest(Quest quest)
    {
        ShowCompletion(false);
        // Both labels are set each time, since OnCompleteQuest puts a general text into NameLoc.
        NameLoc.Term = CompleteNameLoc.Term = $"Quests/{quest.Name}_1Name";
        var hunt = quest as HuntArchetypeQuest;
        ArchetypeIcon.SceneObject.SetActive(hunt is not null);
        if (hunt is not null)
        {
            ArchetypeIcon.Sprite = hunt.ArchetypeSprite;
            foreach (var name in (ReadOnlySpan<LocalisedLabel>)[NameLoc, CompleteNameLoc])
            {
                // A hunt's name has a gap for the kind that is hunted. It is filled with a term,
                // not with finished text, in both labels.
                name.SceneObject.Get<TextParameters>().Set("var", $"Enemies/{hunt.ArchetypeId}", isTerm: true);
            }
        }
        // At once, because sliding would start from the last quest's values.
        Bar.SetValueInstantly(quest.CurProgress, quest.MaxProgress);
        isPanelButtonClickedAfterQuestStart = false;
        SceneObject.SetActive(true);
    }

    private void UpdateProgressUI(Quest quest) => Bar.SetValue(quest.CurProgress, quest.MaxProgress);

    private void OnCompleteQuest(Quest quest)
    {
        NameLoc.Term = "GameWindow/QuestPanel_Completed";
        ShowCompletion(true);
        QuestCompleteVfx.SceneObject.SetActive(true);
        QuestCompleteVfx.Play();
        // Where this changes the target state, OnFoldingChanged notes the time, and a press within
        // the next moments doesn't close what has just appeared.
        FoldingPanel.SetState(FoldingPanel.State.Opened);
    }

    private void OnCompletedQuestInfoShowed(object? sender, EventArgs args)
    {
        // A panel that is closed or already closing is left alone, and its bar with it.
        if (FoldingPanel.TargetState == FoldingPanel.State.Closed) { return; }
        FoldingPanel.SetState(FoldingPanel.State.Closed);
        Bar.SetValueInstantly(0, 1);
    }

    private void OnSkipQuest(Quest quest) => FoldingPanel.SetState(FoldingPanel.State.Closed);

    private void ShowCompletion(bool isCompleted)
    {
        TitlePanel.SetActive(!isCompleted);
        BarPanel.SetActive(!isCompleted);
        QuestCompleteTitlePanel.SetActive(isCompleted);
        QuestCompletePanel.SetActive(isCompleted);
    }
}
