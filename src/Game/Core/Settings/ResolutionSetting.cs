using Shoalkin.Engine.Graphics;

/// <summary>
/// Chooses in which size the world is drawn. A quality that is tried out in the settings counts for the next start only
/// once the player is back in the game, or has left it in the ordinary way: then it was seen to work.
/// </summary>
public sealed class ResolutionSetting : Singleton<ResolutionSetting>
{
    private readonly Dictionary<Quality, Resolution> qualityToResolution = [];
    private IReadOnlyList<Resolution>? matchedResolutions;
    private bool hasDelayedNewResolutionSave;

    /// <summary>Write to the log what the screen offers and what is chosen.</summary>
    public bool logging;

    public static event EventHandler? QualityChanged;

    public enum Quality
    {
        Low = 0,
        Medium = 1,
        High = 2,
    }

    /// <summary>The size that each quality stands for. A screen that offers few sizes lacks the lower qualities.</summary>
    public IReadOnlyDictionary<Quality, Resolution> QualityToResolution
    {
        get
        {
            // The sizes are others once the window has changed its own.
            if (matchedResolutions != Screen.Resolutions) { MatchQualityToResolutions(Screen.Resolutions); }
            return qualityToResolution;
        }
    }

    private static Quality CurResolutionQuality
    {
        get => SettingsManager.Required.curResolutionQuality;
        set => SettingsManager.Required.curResolutionQuality = value;
    }

    private static Quality DisplayedResolutionQuality
    {
        get => SettingsManager.Required.displayedResolutionQuality;
        set => SettingsManager.Required.displayedResolutionQuality = value;
    }

    public bool CanIncreaseQuality() => FindNextQuality(IncreaseQuality) is not null;

    public bool CanDecreaseQuality() => FindNextQuality(DecreaseQuality) is not null;

    public static Quality IncreaseQuality(Quality quality) => quality < Quality.High ? quality + 1 : Quality.High;

    public static Quality DecreaseQuality(Quality quality) => quality > Quality.Low ? quality - 1 : Quality.Low;

    public void SetResolution(Quality quality)
    {
        var resolution = QualityToResolution[quality];
        if (logging) { Log.Info($"SET resolution width: {resolution.Width}, height: {resolution.Height}"); }
        Screen.Resolution = resolution;
        DisplayedResolutionQuality = quality;
        hasDelayedNewResolutionSave = true;
        QualityChanged?.Invoke(this, EventArgs.Empty);
    }

    protected override void OnSingletonInitialize()
    {
        ApplySavedQuality();
        Input.NextResolutionPressed += OnNextResolutionPressed;
        Input.PrevResolutionPressed += OnPrevResolutionPressed;
        Window.Opened += OnWindowOpened;
        Loop.Quitting += KeepQuality;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
    }

    protected override void OnSingletonDestroy()
    {
        Input.NextResolutionPressed -= OnNextResolutionPressed;
        Input.PrevResolutionPressed -= OnPrevResolutionPressed;
        Window.Opened -= OnWindowOpened;
        Loop.Quitting -= KeepQuality;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    private void ApplySavedQuality()
    {
        if (!QualityToResolution.ContainsKey(CurResolutionQuality)) { CurResolutionQuality = Quality.High; }
        SetResolution(CurResolutionQuality);
    }

    /// <summary>The largest size becomes the highest quality, the others those below it.</summary>
    private void MatchQualityToResolutions(IReadOnlyList<Resolution> resolutions)
    {
        matchedResolutions = resolutions;
        qualityToResolution.Clear();
        if (logging) { Log.Info("SUPPORTED RESOLUTIONS"); }
        int index = resolutions.Count - 1;
        for (var quality = Quality.High; quality >= Quality.Low && index >= 0; quality--, index--)
        {
            var resolution = resolutions[index];
            qualityToResolution[quality] = resolution;
            if (logging) { Log.Info($"{quality} {resolution.Width}:{resolution.Height}"); }
        }
    }

    private Quality? FindNextQuality(Func<Quality, Quality> step)
    {
        var quality = DisplayedResolutionQuality;
        while (step(quality) != quality)
        {
            quality = step(quality);
            if (QualityToResolution.ContainsKey(quality)) { return quality; }
        }
        return null;
    }

    private void OnNextResolutionPressed(object? sender, EventArgs e)
    {
        if (FindNextQuality(IncreaseQuality) is { } higher) { SetResolution(higher); }
    }

    private void OnPrevResolutionPressed(object? sender, EventArgs e)
    {
        if (FindNextQuality(DecreaseQuality) is { } lower) { SetResolution(lower); }
    }

    private void OnWindowOpened(Window? prevWindow)
    {
        if (GameWindow.Instance is { IsOpened: true } || GameWindow_Legacy.Instance is { IsOpened: true }) { KeepQuality(); }
    }

    private void KeepQuality()
    {
        if (!hasDelayedNewResolutionSave) { return; }
        CurResolutionQuality = DisplayedResolutionQuality;
        hasDelayedNewResolutionSave = false;
    }

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs e) => ApplySavedQuality();
}
