/*
 * Shows the talents of one quality at a time in a scrolling list, latest learned first. OnOpen
 * sorts them, and the first update after it presses the button of the Simple quality; from then on
 * each button leads to SelectTalentType, which fills the lines and restores the scroll position
 * kept for that quality. Lines are created as needed and reused. The flag isTalentQualityChosen
 * tells whether the scroll position belongs to a quality chosen since opening, and so may be
 * remembered.
 */
using System.Linq;
using Shoalkin.Engine.Interface;

/// <summary>
/// Lists the player's talents, one quality at a time, with what was learned last on top. Each quality keeps its place in the
/// list.
/// </summary>
public sealed class TalentsWindow : WindowSingleton<TalentsWindow>
{
    private readonly List<TalentRow> talentRows = [];
    private readonly Dictionary<Quality, float> qualityToScrollbarValue = [];
    private List<TalentBase> talentsSortedByLastLevelUpLevel = [];
    private Quality curTalentsQuality;
    private bool isTalentQualityChosen;

    public required List<QualityAndTalentTypeButton> TalentTypeButtons { get; init; }

    /// <summary>Each is shown with its quality.</summary>
    public required List<QualityBackground> Backgrounds { get; init; }

    /// <summary>Has a <see cref="TalentRow"/>.</summary>
    public required Template TalentRowTemplate { get; init; }

    /// <summary>Its content holds the lines.</summary>
    public required ScrollView ScrollRect { get; init; }

    private SceneObject TableContentGO => ScrollRect.Content.SceneObject;

    public void SelectTalentType(TalentTypeButton talentTypeButton)
    {
        // Must come before the quality changes, or the old list's position would be stored under
        // the new quality.
        RememberPlace();
        curTalentsQuality = TalentTypeButtons.Find(entry => entry.talentTypeButton == talentTypeButton)!.quality;
        foreach (var (quality, button) in TalentTypeButtons)
        {
            button.SetSelectState(quality == curTalentsQuality);
        }
        ShowTalents();
        // The position is a fraction of the scrollable height, so the layout has to fit the new
        // lines before it is set. A quality without a remembered place starts at 1, the top.
        ScrollRect.Rectangle.RebuildLayout();
        ScrollRect.VerticalNormalizedPosition = qualityToScrollbarValue.GetValueOrDefault(curTalentsQuality, 1);
        foreach (var (quality, background) in Backgrounds)
        {
            background.SetActive(quality == curTalentsQuality);
        }
        isTalentQualityChosen = true;
    }

    public void Back() => MainWindow.Open();

    protected override void OnWindowInitialize()
    {
        // Lines already in the content are not in talentRows, so ShowTalents would never hide
        // them.
        foreach (var line in TableContentGO.Transform.Children)
        {
            line.SceneObject.SetActive(false);
        }
    }

    protected override void OnWindowDestroy() { }

    protected override void OnOpen()
    {
        // Until a quality is selected again, RememberPlace stores nothing and the kept positions
        // stay untouched.
        isTalentQualityChosen = false;
        // Kept to compare with the new order: any difference drops all remembered positions, while
        // an unchanged list lets the player return to the same place.
        var before = talentsSortedByLastLevelUpLevel;
        talentsSortedByLastLevelUpLevel = PlayerSpawner_Legacy.IsPlayerSpawned
            ? Sort(TalentManager_Legacy.Required.Talents, TalentManager_Legacy.Required.TalentToLastLevelUpLevel)
            : Sort(TalentManager.Required.Talents, TalentManager.Required.TalentToLastLevelUpLevel);
        // What is new stands on top.
        if (!before.SequenceEqual(talentsSortedByLastLevelUpLevel)) { qualityToScrollbarValue.Clear(); }
    }

    protected override void OnClose() => RememberPlace();

    protected override void OnUpdate()
    {
        if (!isTalentQualityChosen) { TalentTypeButtons.Find(static entry => entry.quality == Quality.Simple)!.talentTypeButton.Select(); }
        if (Keys.WentDownUnused(KeyCode.Escape)) { Back(); }
    }

    /// <summary>
    /// A talent without an entry counts as level 0: levels 3, none and 7 come out as 7, 3, none.
    /// Equal levels keep the order of the given list, because the sort is stable.
    /// </summary>
    private static List<TalentBase> Sort<T>(List<T> talents, Dictionary<T, int> talentToLastLevelUpLevel) where T : TalentBase =>
        [.. talents.OrderByDescending(talent => talentToLastLevelUpLevel.GetValueOrDefault(talent))];

    private void RememberPlace()
    {
        if (isTalentQualityChosen) { qualityToScrollbarValue[curTalentsQuality] = ScrollRect.VerticalNormalizedPosition; }
    }

    private void ShowTalents()
    {
        var talents = talentsSortedByLastLevelUpLevel.FindAll(talent => talent.Quality == curTalentsQuality);
        // Lines are only added, never removed. If 5 exist and 3 talents are listed, none is
        // created and the last 2 are turned off below.
        while (talentRows.Count < talents.Count)
        {
            talentRows.Add(TalentRowTemplate.Create(TableContentGO.Transform).Get<TalentRow>());
        }
        foreach (var (index, row) in talentRows.Index())
        {
            if (index < talents.Count) { row.TurnOn(talents[index]); }
            else { row.TurnOff(); }
        }
    }

    public sealed record QualityAndTalentTypeButton(Quality quality, TalentTypeButton talentTypeButton);

    public sealed record QualityBackground(Quality quality, SceneObject backgroundGO);
}
