using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>Brings the saved state into the living models, then waits for the services that play needs.</summary>
public sealed class GameSessionCoordinator(
    RootModel rootModel,
    SaveManager saveManager,
    FamilySaveApplyService familySaveApplyService,
    PlayerModelFactory playerModelFactory) : IInitializedService, IDisposable
{
    /// <summary>True once the saved state is applied and the services have finished, whatever became of either.</summary>
    public bool IsReady { get; private set; }

    public void Initialize() => InitAsync().Forget();

    public void Dispose() { }

    /// <summary>
    /// The saved state is in the models before this first waits: services and components that start afterwards
    /// see the loaded game. A step that fails is logged and the start goes on, for it must always end.
    /// </summary>
    public async Task InitAsync()
    {
        await Try(() =>
        {
            saveManager.Initialize(rootModel);
            return Task.CompletedTask;
        }, "Loading the managers");
        await Try(ApplyModelSave, "Loading the state of the game");
        saveManager.EndStart();
        await Try(static () => ServiceLoader.Required.LoadServices(), "Starting the services");
        IsReady = true;
    }

    private async Task ApplyModelSave()
    {
        var (text, json) = await saveManager.LoadModelJsonAsync();
        if (text.Length == 0) { return; }
        saveManager.ApplyJsonToModel(text, rootModel);
        familySaveApplyService.ApplyFamily(json?.SelectToken("player.family.members") as JArray, rootModel.player.family);
        playerModelFactory.FitToLoadedModel();
    }

    private static async Task Try(Func<Task> step, string name)
    {
        try
        {
            await step();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, name);
        }
    }
}
