/// <summary>The main menu of the older generation.</summary>
public sealed class MenuWindow_Legacy : MenuWindowBase<MenuWindow_Legacy>
{
    public static event EventHandler? AchievementsButtonPressed;

    public override void ShowAchievements()
    {
        base.ShowAchievements();
        AchievementsButtonPressed?.Invoke(this, EventArgs.Empty);
    }
}
