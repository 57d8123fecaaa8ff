/// <summary>Makes and ends food.</summary>
public sealed class FoodModelFactory(FoodSystemModel foodSystemModel, FoodManager foodManager)
{
    public FoodModel Create(FoodType foodType, float satiety, Vector3 position, Quaternion rotation, Vector3 scale, float scaledTriggerRadius)
    {
        // Experience and health grow with satiety: at 2 experience per satiety, a piece of 10
        // gives 20.
        var food = new FoodModel
        {
            foodType = foodType,
            satiety = satiety,
            xp = foodManager.xpPerSatiety * satiety,
            hp = foodManager.hpPerSatiety * satiety,
            scaledTriggerRadius = scaledTriggerRadius,
            Position = position,
            Center = position,
            Rotation = rotation,
            LocalScale = scale,
        };
        // Registered before the event, so listeners already find the food in the set.
        foodSystemModel.Food.Add(food);
        foodSystemModel.NotifyFoodCreated(food);
        return food;
    }

    public void Destroy(FoodModel foodModel)
    {
        // Remove is false for food that is not registered, so a second call for the same piece
        // does nothing and listeners hear of its end once.
        if (foodSystemModel.Food.Remove(foodModel)) { foodSystemModel.NotifyFoodDestroyed(foodModel); }
    }
}
