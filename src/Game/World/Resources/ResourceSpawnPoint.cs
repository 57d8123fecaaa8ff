/// <summary>A place where coins and other finds lie.</summary>
public sealed class ResourceSpawnPoint : OwnableObject<ResourceSpawner.ResourceSpawnData, ResourceSpawnPoint>
{
    /// <summary>Hard to reach.</summary>
    public bool isHardPlace;

    public override Vector3 Position => Transform.Position;
}
