/// <summary>What is on the screen while the player plays.</summary>
public sealed class GameWindow : WindowSingleton<GameWindow>
{
    protected override void OnWindowInitialize() => throw new NotImplementedException();

    protected override void OnWindowDestroy() => throw new NotImplementedException();
}
