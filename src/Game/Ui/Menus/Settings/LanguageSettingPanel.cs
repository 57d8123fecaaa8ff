using System.Linq;
using Shoalkin.Engine.Localisation;

/// <summary>Goes through the languages of the game. At the first start it takes the player's own, if the game speaks it.</summary>
public sealed class LanguageSettingPanel : Component, IInitializableUI
{
    private List<string> languages = [];

    public static event EventHandler? LanguageChanged;

    /// <summary>Shows the name of the language.</summary>
    public required LocalisedLabel LanguageLoc { get; init; }

    private static string StoredLanguage
    {
        get => SettingsManager.Required.language;
        set => SettingsManager.Required.language = value;
    }

    public void SelectNextLanguage(bool next)
    {
        int index = languages.IndexOf(StoredLanguage) + (next ? 1 : languages.Count - 1);
        SelectLanguage(languages[index % languages.Count]);
    }

    void IInitializableUI.OnInitializeUI()
    {
        languages = [.. Texts.Languages];
        // Another panel may change it as well.
        LanguageChanged += ShowLanguage;
        SelectStoredLanguage();
        SaveManager_Legacy.LoadEnded += OnLoadEnd;
    }

    protected override void OnDestroy()
    {
        LanguageChanged -= ShowLanguage;
        SaveManager_Legacy.LoadEnded -= OnLoadEnd;
    }

    /// <summary>A game saved by another version may speak a language that this one does not.</summary>
    private void SelectStoredLanguage() => SelectLanguage(languages.Contains(StoredLanguage) ? StoredLanguage : DetectLanguage());

    /// <summary>The player's own language, if the game speaks it.</summary>
    public static string DetectLanguage()
    {
        string system = Texts.SystemLanguage;
        if (system is "Ukrainian" or "Belarusian") { return "Russian"; }
        return Texts.Languages.Contains(system) ? system : "English";
    }

    private void SelectLanguage(string language)
    {
        StoredLanguage = Texts.Language = language;
        LanguageChanged?.Invoke(this, EventArgs.Empty);
    }

    private void ShowLanguage(object? sender, EventArgs args) => LanguageLoc.Term = "SettingsWindow/Language_" + StoredLanguage;

    private void OnLoadEnd(object? sender, SaveManager_Legacy.LoadEndedArgs args) => SelectStoredLanguage();
}
