/// <summary>A piece of food in the world.</summary>
public sealed class Food : Component
{
    /// <summary>Where the panel over the food stands.</summary>
    public Vector3 panelOffset;

    public FoodTemplate FoodTemplate { get; private set; } = null!;

    public FoodModel FoodModel { get; private set; } = null!;

    public bool IsSetuped { get; private set; }

    public void Setup(FoodTemplate foodTemplate, FoodModel foodModel) => throw new NotImplementedException();

    public void Despawn(bool destroyModel) => throw new NotImplementedException();
}
