/// <summary>What is on the screen while the older generation's player is in the world.</summary>
public sealed class GameWindow_Legacy : WindowSingleton<GameWindow_Legacy>
{
    protected override void OnWindowInitialize() { }

    protected override void OnWindowDestroy() { }
}
