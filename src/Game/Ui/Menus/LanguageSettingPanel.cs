using System.Linq;
using Shoalkin.Engine.Localisation;

/// <summary>Goes through the languages of the game. At the first start it takes the player's own, if the game speaks it.</summary>
public sealed class LanguageSettingPanel : Component, IInitializableUI
{
    private List<string> languages = [];
    private int curLanguageIndex;

    public static event EventHandler? LanguageChanged;

    /// <summary>Shows the name of the language.</summary>
    public required LocalisedLabel LanguageLoc { get; init; }

    private static string StoredLanguage
    {
        get => SettingsManager.Instance.language;
        set => SettingsManager.Instance.language = value;
    }

    public void SelectNextLanguage(bool next)
    {
        curLanguageIndex = (curLanguageIndex + (next ? 1 : languages.Count - 1)) % languages.Count;
        SelectLanguage();
    }

    void IInitializableUI.OnInitializeUI()
    {
        languages = [.. Texts.Languages];
        SelectStoredLanguage();
        SaveManager_Legacy.LoadEnded += OnLoadEnd;
    }

    protected override void OnDestroy() => SaveManager_Legacy.LoadEnded -= OnLoadEnd;

    private void SelectStoredLanguage()
    {
        // A game saved by another version may speak a language that this one does not.
        if (!languages.Contains(StoredLanguage)) { DetectLanguage(); }
        curLanguageIndex = languages.IndexOf(StoredLanguage);
        SelectLanguage();
    }

    private static void DetectLanguage()
    {
        string system = Texts.SystemLanguage;
        if (system is "Ukrainian" or "Belarusian") { StoredLanguage = "Russian"; }
        else { StoredLanguage = Texts.Languages.Contains(system) ? system : "English"; }
    }

    private void SelectLanguage()
    {
        StoredLanguage = Texts.Language = languages[curLanguageIndex];
        LanguageLoc.Term = "SettingsWindow/Language_" + StoredLanguage;
        LanguageChanged?.Invoke(this, EventArgs.Empty);
    }

    private void OnLoadEnd(object? sender, SaveManager_Legacy.LoadEndedArgs args) => SelectStoredLanguage();
}
