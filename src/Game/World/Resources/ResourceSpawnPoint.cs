/// <summary>A place where coins and other finds lie.</summary>
public class ResourceSpawnPoint : OwnableObject<ResourceSpawnData, ResourceSpawnPoint>
{
    /// <summary>Hard to reach.</summary>
    public bool isHardPlace;

    /// <summary>A quest lays it where it wants to lead: nothing lies there by itself.</summary>
    public bool IsOfLine { get; init; }

    public bool HasCoin => Owner is { type: ResourceType.Coin };

    public override Vector3 Position => Transform.Position;
}
