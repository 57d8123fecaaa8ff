using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The coins of the sea: where they come from, how they look and how they move.</summary>
public static class Coins
{
    /// <summary>Metres above the ground at which coins hang: over most of what grows there, and in the way of whoever swims by.</summary>
    internal const float Lift = 1.4f;

    /// <summary>Of its mesh. A handful of larger ones hides those who fight behind it.</summary>
    private const float Size = 0.65f;

    private static readonly Material gold = new() { Name = "Gold", Glow = 0.85f, Gloss = 1 };

    public static Template Coin { get; } = new("Coin", static coin =>
    {
        var graphic = coin.AddGraphic();
        AddLook(graphic, CoinMesh.Scallop);
        coin.AddFind<Resource>(ResourceType.Coin, graphic, CoinMesh.Radius * 2, Lift);
    });

    /// <summary>What every defeated creature may yield.</summary>
    public static List<DropResource> CommonDrops() => [new(ResourceType.Coin, 1, 100), new(ResourceType.Coin, 1, 40), new(ResourceType.Coin, 2, 10)];

    public static ResourceManager Manager()
    {
        var manager = new ResourceManager
        {
            // Things sink slowly.
            dropGravity = -7,
            DropMinRadius = 1.5f,
            DropMaxRadius = 3.5f,
        };
        Tune(manager);
        return manager;
    }

    /// <summary>What is the same on land and in water.</summary>
    public static void Tune<T>(ResourceManagerBase<T> manager) where T : ResourceManagerBase<T>
    {
        // It overtakes whoever moves on.
        manager.PickAcceleration = 20;
        manager.PickEndScale = 0.3f;
        manager.appearDisappearScaleEffect = true;
        // They hang above the ground already.
        manager.DropYOffset = 0.3f;
        manager.RotationSpeed = 120;
    }

    /// <summary>Needs spawn points and <see cref="SpawnBounds"/> in its scene.</summary>
    public static ResourceSpawner AddSpawner()
    {
        var spawner = new SceneObject("Coins");
        spawner.AddChild("Spawned");
        spawner.AddChild("Pool");
        return spawner.Add(new ResourceSpawner
        {
            // Caves and sights are hard places: a handful lies at each.
            resourceSpawnSettings = [new ResourceSpawner.ResourceSpawnSettings { type = ResourceType.Coin, objectTemplate = Coin, hardPlace = 84, maximum = 102 }],
        });
    }

    /// <param name="graphic">Where it is added.</param>
    /// <param name="mesh">Its shape.</param>
    internal static void AddLook(SceneObject graphic, Mesh mesh)
    {
        var coin = graphic.AddChild("Coin").Add(new MeshRenderer { Mesh = mesh, Material = gold });
        coin.Transform.LocalScale = new Vector3(Size);
        graphic.AddGlitter(coin, Color.Hex(0xFFC020), Color.Hex(0xFFE9A0), CoinMesh.Radius * Size);
    }
}
