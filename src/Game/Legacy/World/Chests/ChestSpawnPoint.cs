/// <summary>A place where a chest may lie. Saved games know it by its place among its siblings.</summary>
public sealed class ChestSpawnPoint : OwnableObject<ChestSpawner.ChestSpawnData, ChestSpawnPoint>
{
    public override Vector3 Position => Transform.Position;
}
