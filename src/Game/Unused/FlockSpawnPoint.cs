/// <summary>A place where enemies come into the older generation's world, unless the player is near.</summary>
public sealed class FlockSpawnPoint : Component
{
    public float spawnBlockRadius = 100;

    public bool CanSpawn() => (Transform.Position - PlayerSpawner_Legacy.Player!.Transform.Position).IsLonger(spawnBlockRadius);
}
