/// <summary>Puts what the older generation's player finds into its purse; a scroll brings its spell.</summary>
public sealed class PlayerResourcePicker_Legacy : PlayerResourcePickerBase<PlayerResourcePicker_Legacy>
{
    protected override Dictionary<Resource, ResourceSpawnData>.KeyCollection? Finds => ResourceSpawner_Legacy.Instance?.SpawnedObjects;

    protected override void Credit(Resource resource, int amount) =>
        ResourceManager_Legacy.Required.AddResource(resource.Type, amount, resource.Origin, resource);
}
