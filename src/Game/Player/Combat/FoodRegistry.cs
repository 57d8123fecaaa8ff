/// <summary>Leads from the model of a food to its component.</summary>
public sealed class FoodRegistry
{
    public Dictionary<FoodModel, Food> FoodModelToController { get; } = [];

    public void Register(Food food, FoodModel foodModel) => FoodModelToController[foodModel] = food;

    public void Unregister(FoodModel foodModel) => FoodModelToController.Remove(foodModel);
}
