using System.Globalization;
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>
/// Offers talents for each level that the player has gained. It opens by itself, a moment after the new level and when the
/// player does nothing, and closes when nothing is left to choose.
/// </summary>
public sealed class LevelWindow : WindowSingleton<LevelWindow>
{
    /// <summary>Seconds for which it lets the player swim or run on, who is told that it waits.</summary>
    private const float patience = 60;

    /// <summary>Seconds without a key or a finger after which nobody is in the middle of something.</summary>
    private const float calm = 0.8f;

    private PlayerProgressModel progress = null!;
    private Timer levelUpWindowDelay = null!;
    private float secondsOnTheWay;
    private float secondsAtRest;
    private Tween? offerCheck;
    private TalentBase? talent1;
    private TalentBase? talent2;

    public required Label LevelText { get; init; }

    /// <summary>For an offer of one talent.</summary>
    public required EntityViewActionPanel SignelTalentPanel { get; init; }

    public required EntityViewActionPanel Talent1Panel { get; init; }

    public required EntityViewActionPanel Talent2Panel { get; init; }

    /// <summary>Holds all that belongs to an offer of two talents.</summary>
    public required SceneObject TwoTalentsPanel { get; init; }

    /// <summary>Greys out the button that takes both talents.</summary>
    public required CanvasGroup GetAllButtonCanvasGroup { get; init; }

    /// <summary>Says why the button is not there.</summary>
    public SceneObject? GetAllLaterNote { get; init; }

    /// <summary>Brings an offer into view, and keeps keys and fingers from it until then: they were meant for something else.</summary>
    public required Timeline Arrival { get; init; }

    /// <summary>Both can be had at every so many levels: else there would be nothing to choose.</summary>
    public int LevelsBetweenBoth { get; set; } = 1;

    /// <summary>It would open if the player held still.</summary>
    public bool IsWaiting { get; private set; }

    private static ITalentTeacher Teacher => ITalentTeacher.Current;

    private static bool IsAdReady => AdsController.Required.AdLoadStates[AdsController.AdPlacement.rewarded];

    public void Construct(PlayerProgressModel progress) => this.progress = progress;

    public void GetTalent1() => GetTalent(talent1, talent2);

    public void GetTalent2() => GetTalent(talent2, talent1);

    /// <summary>The player pays for both with an advertisement.</summary>
    public void GetBothTalents()
    {
        if (talent1 is null || talent2 is null) { return; }
        Teacher.ChooseBoth(talent1, talent2, isChosen =>
        {
            if (isChosen) { ShowNextOffer(); }
        });
    }

    protected override void OnWindowInitialize()
    {
        progress.LevelUpOccurred += OnLevelUp;
        PlayerManager_Legacy.LevelUpOccurred += OnOlderLevelUp;
        levelUpWindowDelay = new Timer(Teacher.OfferDelay, Timer.StartState.Expired);
        // The window's own updates stand still while it is closed.
        offerCheck = Tween.EveryFrame(CheckOffer).BoundTo(this);
    }

    protected override void OnWindowDestroy()
    {
        if (progress is not null) { progress.LevelUpOccurred -= OnLevelUp; }
        PlayerManager_Legacy.LevelUpOccurred -= OnOlderLevelUp;
        offerCheck?.Kill();
    }

    protected override void OnOpen()
    {
        ShowOffer();
        if (SaveManager.Required.IsTimeToCloudSave()) { SaveManager.Required.SaveToCloud(null, withoutGamePause: true); }
    }

    protected override void OnClose() => (talent1, talent2) = (null, null);

    private void OnLevelUp(object? sender, PlayerProgressModel.LevelUpArgs args) => Wait();

    private void OnOlderLevelUp(object? sender, PlayerManager_Legacy.LevelUpEventArgs args) => Wait();

    private void Wait()
    {
        if (!Teacher.NeedToChooseTalent) { return; }
        levelUpWindowDelay.Restart();
        secondsOnTheWay = 0;
    }

    private void CheckOffer()
    {
        IsWaiting = false;
        if (!Teacher.IsPlaying || !Teacher.NeedToChooseTalent || Teacher.AreAllTalentsLearned)
        {
            secondsAtRest = 0;
            return;
        }
        levelUpWindowDelay.Tick(Time.Delta);
        secondsAtRest = Keys.AreAnyHeld || Pointers.AreDown ? 0 : secondsAtRest + Time.Delta;
        if (!levelUpWindowDelay.Expired) { return; }
        if (secondsAtRest < calm)
        {
            // Beside somebody who would attack nobody is told to hold still, or stopped on the way.
            if (Teacher.IsInDanger) { return; }
            IsWaiting = secondsOnTheWay < patience;
            if (IsWaiting)
            {
                secondsOnTheWay += Time.Delta;
                return;
            }
        }
        if (FindOffer()) { Open(); }
    }

    private bool FindOffer()
    {
        (talent1, talent2) = Teacher.FindOffer();
        return talent1 is not null || talent2 is not null;
    }

    private void GetTalent(TalentBase? chosen, TalentBase? other)
    {
        // An offer of one shows it on the first panel, whichever it is.
        if ((chosen ?? other) is not { } talent) { return; }
        Teacher.Choose(talent, talent == chosen ? other : null);
        ShowNextOffer();
    }

    private void ShowNextOffer()
    {
        if (Teacher.NeedToChooseTalent && FindOffer()) { ShowOffer(); }
        else { PlayWindow.Open(); }
    }

    private void ShowOffer()
    {
        Arrival.Play();
        bool hasTwo = talent1 is not null && talent2 is not null;
        TwoTalentsPanel.SetActive(hasTwo);
        SignelTalentPanel.SceneObject.SetActive(!hasTwo);
        LevelText.Text = Teacher.OfferedLevel.ToString(CultureInfo.InvariantCulture);
        if (hasTwo)
        {
            Fill(Talent1Panel, talent1!);
            Fill(Talent2Panel, talent2!);
        }
        else if ((talent1 ?? talent2) is { } single) { Fill(SignelTalentPanel, single); }
        bool offersBoth = IsAdReady && Teacher.OfferedLevel % LevelsBetweenBoth == 0;
        GetAllButtonCanvasGroup.Enabled = !offersBoth;
        GetAllLaterNote?.SetActive(!offersBoth);
    }

    private static void Fill(EntityViewActionPanel panel, TalentBase talent) => panel.Setup(
        talent.Quality,
        Texts.Translate(talent.NameTerm) ?? talent.Name,
        talent.DescribeNext(panel.DescriptionLocParams),
        talent.OfferText,
        talent.icon,
        isTalent: true);
}
