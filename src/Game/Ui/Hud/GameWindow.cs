/// <summary>What is on the screen while the player plays.</summary>
public sealed class GameWindow : WindowSingleton<GameWindow>
{
    protected override void OnWindowInitialize() { }

    protected override void OnWindowDestroy() { }
}
