/// <summary>A place where a find may lie.</summary>
public sealed class ResourceSpawnPoint_Legacy : OwnableObject<ResourceSpawner_Legacy.ResourceSpawnData, ResourceSpawnPoint_Legacy>
{
    /// <summary>Not everybody gets there.</summary>
    public bool isHardPlace;

    public override Vector3 Position => Transform.Position;
}
