/// <summary>Lets the player hunger, starve and eat.</summary>
public sealed class PlayerEater : Component, IInitializable
{
    public void Initialize() { }

    /// <param name="callback">Told at the end whether the food was eaten; at once, and without food, when there is nothing to eat.</param>
    public void EatNearestFood(Action<bool, FoodModel?>? callback) => throw new NotImplementedException();

    public void CancelEating() => throw new NotImplementedException();

    /// <summary>Returns the change that there was room for.</summary>
    public float ChangeSatiety(float delta) => throw new NotImplementedException();
}
