/// <summary>A main menu. Every way out of play and of the other menus leads here.</summary>
public abstract class MenuWindowBase<T> : WindowSingleton<T> where T : MenuWindowBase<T>
{
    private SaveManager saveManager = null!;

    /// <summary>
    /// Quit saves through this manager, so it has to be handed over before the button can be used.
    /// </summary>
    public void Construct(SaveManager saveManager) => this.saveManager = saveManager;

    /// <summary>
    /// Goes through Input, whereas the Show methods below open their windows directly.
    /// </summary>
    public void Play() => Input.OnStartGamePressed();

    public void ShowSkins() => SkinWindow.Required.Open();

    public void ShowTalents() => TalentsWindow.Required.Open();

    public virtual void ShowAchievements() => AchievementsWindow.Required.Open();

    public void OpenPrivacyPolicy() => PrivacyPolicyWindow.Required.Open();

    public void Quit()
    {
        // Comes before the quit call, so that progress is written while the application still
        // runs.
        saveManager.SaveToLocal();
        Application.Quit();
    }

    protected override void OnWindowInitialize() { }

    protected override void OnWindowDestroy() { }
}
