using System.Globalization;
using Shoalkin.Engine.Localisation;

/// <summary>
/// What cheerfulness brings the older generation's player, or what brings cheerfulness back: an advertisement if there is one,
/// otherwise so much rest.
/// </summary>
public sealed class CheerfulPanel : Component, IInitializableUI
{
    private int timeLeftToFullRestore;
    private (int Hours, int Minutes) shownTimeLeft;

    public required SceneObject CheerfulTextPanel { get; init; }

    public required SceneObject BonusTextPanel { get; init; }

    /// <summary>Offers the advertisement.</summary>
    public required SceneObject CheerfulUpPanel { get; init; }

    public required SceneObject NoBonusPanel { get; init; }

    public required SceneObject CheerfulIcon { get; init; }

    public required SceneObject CheerfulEndIcon { get; init; }

    /// <summary>Of the text with the rest that is missing: "var" hours and "var1" minutes.</summary>
    public required TextParameters NoBonusLocParams { get; init; }

    /// <summary>Of the text with the bonus: "var" percent.</summary>
    public required TextParameters BonusLocParams { get; init; }

    private static CheerfulBuff CheerfulBuff => CheerfulBuff.Required;

    public void OnInitializeUI()
    {
        PlayerManager_Legacy.LevelChanged += OnPlayerLevelChanged;
        UpdateActiveState();
    }

    public void ShowCheerfulAd() => AdsController.Required.ShowAd(isRewarded: true, isWatched =>
    {
        if (isWatched) { Input.InvokeCheeredUp(this); }
    });

    protected override void OnUpdate()
    {
        bool isCheerful = CheerfulBuff.IsTurnedOn;
        bool isAdReady = !isCheerful && AdManager_Legacy.Required.IsCheerUpAdReady;
        CheerfulTextPanel.SetActive(!isAdReady);
        BonusTextPanel.SetActive(isCheerful);
        CheerfulUpPanel.SetActive(isAdReady);
        NoBonusPanel.SetActive(!isCheerful);
        CheerfulIcon.SetActive(isCheerful);
        CheerfulEndIcon.SetActive(!isCheerful);
        if (isCheerful) { BonusLocParams.Set("var", Format((int)PlayerManager_Legacy.Required.experienceBonusPerc)); }
        else { UpdateTimeLeft(); }
    }

    protected override void OnDestroy() => PlayerManager_Legacy.LevelChanged -= OnPlayerLevelChanged;

    private void UpdateTimeLeft()
    {
        int timeLeft = (int)CheerfulBuff.TimeLeftToFullRestore;
        if (timeLeftToFullRestore == timeLeft) { return; }
        timeLeftToFullRestore = timeLeft;
        TimeUtils.SecondsToHMS(timeLeft, out int hours, out int minutes, out _);
        if (shownTimeLeft == (hours, minutes)) { return; }
        shownTimeLeft = (hours, minutes);
        NoBonusLocParams.Set("var", Format(hours));
        NoBonusLocParams.Set("var1", Format(minutes));
    }

    private static string Format(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>At the highest level there is nothing left to be cheerful for.</summary>
    private void UpdateActiveState() => SceneObject.SetActive(!PlayerManager_Legacy.Required.IsMaxLevel);

    private void OnPlayerLevelChanged(object? sender, EventArgs args) => UpdateActiveState();
}
