/// <summary>An area in which food grows. Half its largest side is its radius.</summary>
public sealed class FoodSpawnPoint_Legacy : OwnableObject<FoodSpawner_Legacy.ItemSpawnData, FoodSpawnPoint_Legacy>
{
    /// <summary>What may grow here.</summary>
    public ItemTypeId ItemIdMask { get; init; } = ItemTypeId.AllMask;

    public override Vector3 Position => Transform.Position;
}
