/*
 * Initialize starts StartGame without waiting for it; that polls two conditions and then has the
 * spawners of the main scene do their first work, one after another. The player comes first, then
 * family, enemies, food, resources and quests.
 */
using System.Threading.Tasks;

/// <summary>Fills the sea when the saved state is there and the main scene is active for the first time.</summary>
public sealed class GameStarter(GameSessionCoordinator sessionCoordinator) : IInitializedService, ITickedService, IDisposable
{
    public void Initialize() => StartGame().Forget();

    public void Tick() { }

    public void Dispose() { }

    public async Task StartGame()
    {
        // IsReady is set even when loading failed, so a broken save does not hold the game here.
        await Wait.Until(() => sessionCoordinator.IsReady);
        await Wait.Until(static () => SceneChanger.Required.CurActiveScene.Id == SceneChanger.SceneId.Main);
        await InitializeMainScene();
    }

    /// <summary>What a scene does not have is passed over.</summary>
    public static async Task InitializeMainScene()
    {
        if (Scenes.FindFirst<PlayerSpawner>() is { } playerSpawner) { playerSpawner.Spawn(); }
        else { Scenes.FindFirst<Player>()?.Initialize(); }

        if (Scenes.FindFirst<FamilySpawner>() is { } familySpawner)
        {
            familySpawner.Initialize();
            familySpawner.SpawnFamily();
        }

        if (Scenes.FindFirst<EnemySpawner>() is { } enemySpawner)
        {
            enemySpawner.Initialize();
            enemySpawner.PerformInitialSpawn();
        }

        if (Scenes.FindFirst<FoodSpawner>() is { } foodSpawner)
        {
            foodSpawner.Initialize();
            foodSpawner.SpawnToMaximum();
        }

        if (ResourceSpawner.Instance is { } resources)
        {
            // This spawner is not initialised here, only waited for; until it reports that it is
            // ready, the quest spawner below does not start either.
            await Wait.Until(() => resources.IsInitialized);
            resources.PerformInitialSpawn();
        }

        QuestSpawner.Instance?.Initialize();
    }
}
