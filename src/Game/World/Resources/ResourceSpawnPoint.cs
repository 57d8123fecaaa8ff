/// <summary>A place where coins and other finds lie.</summary>
public class ResourceSpawnPoint : OwnableObject<ResourceSpawnData, ResourceSpawnPoint>
{
    /// <summary>Hard to reach.</summary>
    public bool isHardPlace;

    public override Vector3 Position => Transform.Position;
}
