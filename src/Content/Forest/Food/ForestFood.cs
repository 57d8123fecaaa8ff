using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What there is to eat in the forest, and how much of it grows there.</summary>
public static class ForestFood
{
    /// <summary>Things are this much smaller in a mouth than where they grow.</summary>
    private const float CarriedSize = 0.42f;

    /// <param name="managers">Each manager is a child of it.</param>
    internal static void Tune(SceneObject managers)
    {
        var food = managers.FindInChildren<FoodManager_Legacy>(inactive: true)!.SceneObject;
        Add(ItemTypeId.Flower, 25, 6, true, Look("Daisies", ForestFoodMeshes.Daisies, 0.3f), Look("Bluebells", ForestFoodMeshes.Bluebells, 0.3f));
        Add(ItemTypeId.Berries, 30, 10, true, Look("Raspberries", ForestFoodMeshes.Raspberries, 0.28f), Look("Blueberries", ForestFoodMeshes.Blueberries, 0.2f));
        Add(ItemTypeId.Mushroom, 40, 15, true, Look("Boletes", ForestFoodMeshes.Boletes, 0.16f), Look("Chanterelles", ForestFoodMeshes.Chanterelles, 0.14f));
        Add(ItemTypeId.InedibleMushroom, 10, -20, false, Look("Fly agarics", ForestFoodMeshes.FlyAgarics, 0.18f), Look("Death caps", ForestFoodMeshes.DeathCaps, 0.18f));
        Add(ItemTypeId.Meat, 40, 25, true);

        void Add(ItemTypeId kind, float experience, float health, bool edible, params List<Template> looks) =>
            food.AddChild(kind.ToString()).Add(new FoodTemplate_Legacy { id = kind, experience = experience, health = health, edible = edible, objectTemplates = looks });
    }

    /// <summary>Needs spawn points and <see cref="SpawnBounds"/> in its scene.</summary>
    public static FoodSpawner_Legacy AddSpawner()
    {
        var spawner = new SceneObject("Food");
        spawner.AddChild("Spawned");
        spawner.AddChild("Pool");
        return spawner.Add(new FoodSpawner_Legacy
        {
            spawnSurfaceLayerMask = LayerMask.Of(Layers.Ground),
            spawnSurfaceTags = [Tags.Ground],
            targetFoodPriorities = [new(ItemTypeId.Mushroom, 30), new(ItemTypeId.Berries, 30), new(ItemTypeId.Flower, 25), new(ItemTypeId.InedibleMushroom, 15)],
        });
    }

    /// <param name="name">Of the template.</param>
    /// <param name="mesh">Stands on the ground.</param>
    /// <param name="grip">Metres above the ground at which teeth close on it.</param>
    private static Template Look(string name, Mesh mesh, float grip) => new(name, root => Build(root, mesh, grip));

    private static void Build(SceneObject root, Mesh mesh, float grip)
    {
        root.Layer = Layers.Item;
        root.AddChild("Graphic").Add(new MeshRenderer { Mesh = mesh, Material = ForestFoodMeshes.Material });
        var ground = root.AddChild(ItemJoints.spawnJointName);
        ground.Add(new JointAngleModifiers { GlobalYSpread = 180, LocalAnglesSpread = new Vector3(4, 0, 4) });
        ground.Add(new JointScaleOverride { Minimum = 0.85f, Maximum = 1.2f });
        // It hangs out of the mouth sideways.
        var mouth = root.AddChild(ItemJoints.pickJointName, new Vector3(0, grip, 0));
        mouth.Transform.LocalRotation = Angles.FromEuler(0, 0, 125);
        mouth.Transform.LocalScale = new Vector3(1 / CarriedSize);
        var dropped = root.AddChild(ItemJoints.dropJointName);
        dropped.Add(new JointAngleModifiers { GlobalYSpread = 180 });
        // Whoever stands with its side to a bush has it within reach, too, and from behind a step more is not seen.
        root.Add(new SphereCollider { IsTrigger = true, Radius = 1.8f, Center = new Vector3(0, 0.3f, 0) });
        root.Add(new Food_Legacy { panelOffsetOnSpawn = new Vector3(0, 0.9f, 0), panelOffsetOnDrop = new Vector3(0, 0.9f, 0) });
    }
}
