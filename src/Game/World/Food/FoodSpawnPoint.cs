/// <summary>A place where food grows, as wide as the object's scale. With a scale of 0 it grows exactly here.</summary>
public sealed class FoodSpawnPoint : OwnableObject<FoodModel, FoodSpawnPoint>
{
    /// <summary>The kinds that grow here.</summary>
    public FoodType FoodMask { get; set; } = FoodType.AllMask;

    /// <summary>How far from the middle food may lie.</summary>
    public float Radius
    {
        get
        {
            var scale = Transform.Scale;
            return Math.Max(scale.X, Math.Max(scale.Y, scale.Z)) / 2;
        }
    }

    public override Vector3 Position => Transform.Position;
}
