/// <summary>A place where food grows, as wide as the object's scale. With a scale of 0 it grows exactly here.</summary>
public sealed class FoodSpawnPoint : OwnableObject<FoodModel, FoodSpawnPoint>
{
    /// <summary>The kinds that grow here.</summary>
    public FoodType FoodMask { get; set; } = FoodType.AllMask;

    public override Vector3 Position => Transform.Position;
}
