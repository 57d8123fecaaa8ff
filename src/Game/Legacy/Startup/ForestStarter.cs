using System.Threading.Tasks;

/// <summary>Begins the older generation's game when the saved state is there and the forest is active for the first time.</summary>
public sealed class ForestStarter(GameSessionCoordinator sessionCoordinator) : IInitializedService
{
    public void Initialize() => StartGame().Forget();

    private async Task StartGame()
    {
        await Wait.Until(() => sessionCoordinator.IsReady);
        await Wait.Until(static () => SceneChanger.Required.CurActiveScene.Id == SceneChanger.SceneId.Main);
        // Everybody else comes when the player has come.
        PlayerSpawner_Legacy.Instance?.Spawn();
        ResourceSpawner_Legacy.Instance?.PerformInitialSpawn();
    }
}
