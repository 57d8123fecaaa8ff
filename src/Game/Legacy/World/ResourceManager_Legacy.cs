/// <summary>The older generation's purse.</summary>
public sealed class ResourceManager_Legacy : ManagerSingleton<ResourceManager_Legacy>
{
    [Save] public Dictionary<ResourceType, int> _accumulatedResources = [];

    [Save] public Dictionary<ResourceType, int> AcquiredResourcesTotally { get; set; } = [];

    protected override void OnManagerInitialize() => throw new NotImplementedException();

    protected override void OnManagerDestroy() => throw new NotImplementedException();
}
