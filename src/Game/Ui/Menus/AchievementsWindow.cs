using Shoalkin.Engine.Interface;

/// <summary>Where the player sees what there is to achieve.</summary>
public sealed class AchievementsWindow : WindowSingleton<AchievementsWindow>
{
    public void Back() => MainWindow.Open();

    protected override void OnWindowInitialize() { }

    protected override void OnWindowDestroy() { }

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape)) { Back(); }
    }
}
