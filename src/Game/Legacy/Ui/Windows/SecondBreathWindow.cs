using System.Globalization;
using Shoalkin.Engine.Interface;

/// <summary>Offers the older generation's player to get up again for an advertisement, as long as it has not counted to the end.</summary>
public sealed class SecondBreathWindow : WindowSingleton<SecondBreathWindow>
{
    private readonly Timer secondBreathTimer = new();
    private int shownTimeLeft;

    public required Label CountText { get; init; }

    private static PlayerSecondBreath PlayerSecondBreath => PlayerSpawner_Legacy.Player!.SecondBreath;

    public void ActivateSecondBreath()
    {
        // Whoever reads the tip slowly is not counted out meanwhile.
        secondBreathTimer.SetToZero();
        AdsController.Required.ShowAd(isRewarded: true, isWatched =>
        {
            if (!isWatched)
            {
                Back();
                return;
            }
            PlayerSecondBreath.AcceptSecondBreath();
            GameWindow_Legacy.Required.Open();
        });
    }

    /// <summary>The player dies, and that opens the next window.</summary>
    public void Back() => PlayerSecondBreath.DeclineSecondBreath();

    protected override void OnWindowInitialize() => PlayerSecondBreath.SecondBreathAttempting += OnSecondBreathAttempting;

    protected override void OnWindowDestroy() => PlayerSecondBreath.SecondBreathAttempting -= OnSecondBreathAttempting;

    protected override void OnUpdate()
    {
        if (secondBreathTimer.Expired) { return; }
        // The game stands still meanwhile, and a frame that took long should not cost the chance.
        secondBreathTimer.Tick(Math.Min(Time.UnscaledDelta, Time.MaxDelta));
        ShowTimeLeft();
        if (secondBreathTimer.Expired || Keys.WentDownUnused(KeyCode.Escape)) { Back(); }
    }

    private void ShowTimeLeft()
    {
        int timeLeft = (int)MathF.Ceiling(secondBreathTimer.TimeLeft);
        if (shownTimeLeft == timeLeft) { return; }
        shownTimeLeft = timeLeft;
        CountText.Text = timeLeft.ToString(CultureInfo.InvariantCulture);
    }

    private void OnSecondBreathAttempting(object? sender, EventArgs args)
    {
        secondBreathTimer.Restart(PlayerManager_Legacy.Required.secondBreathTime);
        ShowTimeLeft();
        Open();
    }
}
