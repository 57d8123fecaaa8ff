using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The coins of the sea: where they come from, how they look and how they move.</summary>
public static class Coins
{
    /// <summary>Metres above the ground at which coins hang: over most of what grows there, and in the way of whoever swims by.</summary>
    internal const float Lift = 1.4f;

    /// <summary>Up to here the coin needs no help to be seen.</summary>
    private const float NearRange = 10;

    /// <summary>Up to here one sees what is on it.</summary>
    private const float MiddleRange = 26;

    private static readonly Material gold = new() { Name = "Gold", Glow = 0.85f, Gloss = 1 };

    public static Template Coin { get; } = new("Coin", static coin =>
    {
        coin.Layer = Layers.Item;
        var graphic = coin.AddChild("Graphic");
        // Several that come at once do not turn in step.
        graphic.Transform.LocalRotation = Angles.FromEuler(0, Dice.Float(0, 360));
        var near = graphic.AddChild("Coin").Add(new MeshRenderer { Mesh = CoinMesh.Fine, Material = gold });
        var far = graphic.AddChild("Far coin").Add(new MeshRenderer { Mesh = CoinMesh.Coarse, Material = gold });
        // The water takes the warmth out of everything that is far away.
        var glow = graphic.AddChild("Glow").Add(Glow());
        var glints = graphic.AddChild("Glints").Add(Glints(new Spread(0.35f, 0.8f), rate: 2.2f));
        var flashes = graphic.AddChild("Flashes").Add(Glints(new Spread(2.6f, 4.2f), rate: 2));
        graphic.Add(new LevelOfDetail
        {
            Levels =
            [
                new DetailLevel(NearRange, near, glints),
                new DetailLevel(MiddleRange, near, glow, flashes),
                new DetailLevel(float.MaxValue, far, glow, flashes),
            ],
        });

        coin.Add(new Resource
        {
            Type = ResourceType.Coin,
            PickVfxTemplate = Effects.CoinPicked,
            GraphicGO = graphic,
            // It lands on its lower edge, and the coin then hangs in the middle.
            Collider = coin.Add(new BoxCollider
            {
                Size = new Vector3(CoinMesh.Radius * 2, Lift * 2, CoinMesh.Radius * 2),
                ExcludedLayers = ~(Layers.Solid | LayerMask.Of(Layers.Border)),
            }),
            ColliderEvents = coin.Add<ColliderEvents>(),
            Hovering = coin.Add(new Hovering { maximum = 0.3f, cycleTime = 3.2f }),
        });
    });

    /// <summary>What every defeated creature may yield.</summary>
    public static List<DropResource> CommonDrops() => [new(ResourceType.Coin, 1, 100), new(ResourceType.Coin, 1, 40), new(ResourceType.Coin, 2, 10)];

    public static ResourceManager Manager() => new()
    {
        // It overtakes whoever swims on.
        PickAcceleration = 20,
        PickEndScale = 0.3f,
        appearDisappearScaleEffect = true,
        // Things sink slowly.
        dropGravity = -7,
        DropMinRadius = 1.5f,
        DropMaxRadius = 3.5f,
        // They hang above the ground already.
        DropYOffset = 0.3f,
        RotationSpeed = 120,
    };

    /// <summary>Needs spawn points and <see cref="SpawnBounds"/> in its scene.</summary>
    public static ResourceSpawner AddSpawner()
    {
        var spawner = new SceneObject("Coins");
        spawner.AddChild("Spawned");
        spawner.AddChild("Pool");
        return spawner.Add(new ResourceSpawner
        {
            resourceSpawnSettings = [new ResourceSpawner.ResourceSpawnSettings { type = ResourceType.Coin, objectTemplate = Coin }],
        });
    }

    private static ParticleSystem Glow() => new()
    {
        Material = FoodLooks.Haze,
        PlaysOnEnable = true,
        HasShadow = false,
        ShapeSize = new Vector3(0.1f),
        Rate = 1.5f,
        Limit = 3,
        Lifetime = 2,
        Speed = 0,
        Size = new Spread(2, 2.4f),
        Color = Color.Hex(0xFFCC30, 0.55f),
        ColorOverLife = [Color.Clear, Color.White, Color.Clear],
    };

    private static ParticleSystem Glints(Spread size, float rate) => new()
    {
        Material = FoodLooks.Flash,
        PlaysOnEnable = true,
        HasShadow = false,
        ShapeSize = new Vector3(CoinMesh.Radius * 0.9f),
        Rate = rate,
        Limit = 4,
        Lifetime = new Spread(0.5f, 0.9f),
        Speed = 0,
        Size = size,
        SizeOverLife = [0.2f, 1, 0.2f],
        Color = Color.Hex(0xFFE9A0),
        ColorOverLife = [Color.Clear, Color.White, Color.Clear],
    };
}
