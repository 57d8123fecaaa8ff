using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>Explains by pictures and a few words: the quest that runs, or whatever the tutorial has a hint for.</summary>
public sealed class HintsWindow : WindowSingleton<HintsWindow>
{
    private Hint? curSimpleHint;

    public static event EventHandler<SimpleHintArgs>? OpenedSimpleHint;

    /// <summary>Raised whenever the window closes; the hint is missing if it explained a quest.</summary>
    public static event EventHandler<SimpleHintArgs>? ClosedSimpleHint;

    public required SceneObject SingleHintPanel { get; init; }

    public required Image SingleHintImage { get; init; }

    public required SceneObject TwoHintsPanel { get; init; }

    public required Image HintLeftImage { get; init; }

    public required Image HintRightImage { get; init; }

    public required LocalisedLabel HintLoc { get; init; }

    /// <summary>Does nothing if there is no such hint.</summary>
    public void Open(string hintName)
    {
        if (!GuideManager_Legacy.Required.NameToHint.TryGetValue(hintName, out var hint)) { return; }
        Open();
        Setup(hint.Sprites, hint.Term);
        curSimpleHint = hint;
        OpenedSimpleHint?.Invoke(this, new SimpleHintArgs(hint));
    }

    public void CloseWindow() => PlayWindow.Open();

    protected override void OnWindowInitialize() => Input.questHintPressedEvent += OnQuestHintPressed;

    protected override void OnWindowDestroy() => Input.questHintPressedEvent -= OnQuestHintPressed;

    protected override void OnClose()
    {
        ClosedSimpleHint?.Invoke(this, new SimpleHintArgs(curSimpleHint));
        curSimpleHint = null;
    }

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape)) { CloseWindow(); }
    }

    private void OnQuestHintPressed()
    {
        if (QuestSpawner.Instance is not { } quests || quests.ActiveQuest is not { } quest) { return; }
        // Which of several kinds a hunt is for is settled as it begins.
        Setup(quest is HuntArchetypeQuest { ArchetypeSprite: { } prey } ? [prey] : quest.HintSprites, quest.DescriptionTerm);
        Open();
    }

    private void Setup(List<Sprite> sprites, string term)
    {
        HintLoc.Term = term;
        bool hasTwo = sprites.Count == 2;
        SingleHintPanel.SetActive(!hasTwo);
        TwoHintsPanel.SetActive(hasTwo);
        if (hasTwo) { (HintLeftImage.Sprite, HintRightImage.Sprite) = (sprites[0], sprites[1]); }
        else
        {
            SingleHintImage.Sprite = sprites.Count == 1 ? sprites[0] : null;
            // Without a picture an image is a plain area.
            SingleHintImage.Enabled = sprites.Count == 1;
        }
    }

    public readonly record struct SimpleHintArgs(Hint? hint);
}
