namespace Shoalkin.Content;

/// <summary>All food there is, and where it grows.</summary>
public static class FoodKinds
{
    /// <summary>Tells the food manager on this object, which finds the kinds below itself.</summary>
    public static void AddTo(FoodManager foodManager)
    {
        // Plankton is small: one sees enough of it without what is farther off.
        foodManager.GraphicRange = 62;
        // An equal's meat heals about a third of the player: else no wound would outlast the fight. The family needs all that it gets.
        (foodManager.hpPerSatiety, foodManager.FamilyHpMul) = (0.7f, 2.9f);
        Add(FoodType.Phytoplankton, 20, FoodLooks.Diatoms, FoodLooks.Stars);
        Add(FoodType.Zooplankton, 30, FoodLooks.Krill, FoodLooks.Medusae);
        // Its satiety follows from the creature that it was.
        Add(FoodType.FishMeat, 0, FoodLooks.Meat);

        void Add(FoodType kind, float satiety, params List<Template> looks) =>
            foodManager.SceneObject.AddChild(kind.ToString()).Add(new FoodTemplate { Id = kind, Satiety = satiety, ObjectTemplates = looks });
    }

    /// <summary>Lets the dead become food.</summary>
    public static void AddMeatSpawner()
    {
        var spawner = new SceneObject("Meat");
        spawner.AddChild("Spawned");
        spawner.AddChild("Pool");
        spawner.Add<MeatSpawner>();
    }

    /// <summary>Needs spawn points and <see cref="SpawnBounds"/> in its scene.</summary>
    public static FoodSpawner AddSpawner()
    {
        var spawner = new SceneObject("Food");
        spawner.AddChild("Spawned");
        spawner.AddChild("Pool");
        return spawner.Add(new FoodSpawner
        {
            minimum = 120,
            // Something to eat lies on nearly every way.
            maximum = 210,
            targetFoodPriorities = [new(FoodType.Phytoplankton, 60), new(FoodType.Zooplankton, 40)],
            spawnSurfaceLayerMask = Layers.Solid,
            spawnSurfaceTags = [Tags.Ground],
        });
    }
}
