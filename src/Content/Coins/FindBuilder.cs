using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What coins and all other finds have in common: they hang above the ground, turn, bob and glitter.</summary>
internal static class FindBuilder
{
    /// <summary>Up to here the find needs no help to be seen.</summary>
    private const float NearRange = 10;

    /// <summary>What is seen of a find. Its meshes stand below it.</summary>
    public static SceneObject AddGraphic(this SceneObject find)
    {
        find.Layer = Layers.Item;
        var graphic = find.AddChild("Graphic");
        graphic.Add(new NearEye { Nearest = 2.4f });
        // Several that come at once do not turn in step.
        graphic.Transform.LocalRotation = Angles.FromEuler(0, Dice.Float(0, 360));
        return graphic;
    }

    /// <param name="graphic">Which gets the light.</param>
    /// <param name="body">What glitters.</param>
    /// <param name="glow">Around it, from afar.</param>
    /// <param name="glints">On its surface.</param>
    /// <param name="size">Half of its height.</param>
    public static void AddGlitter(this SceneObject graphic, Renderer body, Color glow, Color glints, float size)
    {
        // Distance takes the warmth out of everything.
        var halo = graphic.AddChild("Glow").Add(Glow(glow));
        var sparks = graphic.AddChild("Glints").Add(Glints(glints, size, new Spread(0.35f, 0.8f), rate: 2.2f));
        var flashes = graphic.AddChild("Flashes").Add(Glints(glints, size, new Spread(2.6f, 4.2f), rate: 2));
        graphic.Add(new LevelOfDetail
        {
            Levels =
            [
                new DetailLevel(NearRange, body, sparks),
                new DetailLevel(float.MaxValue, body, halo, flashes),
            ],
        });
    }

    /// <summary>Makes it something that can be dropped and picked up.</summary>
    /// <param name="find">It hangs so high above the ground that its graphic is in its middle.</param>
    /// <param name="type">What it is in a purse.</param>
    /// <param name="graphic">What turns and bobs.</param>
    /// <param name="width">Of the room that it takes.</param>
    /// <param name="lift">Metres above the ground.</param>
    public static T AddFind<T>(this SceneObject find, ResourceType type, SceneObject graphic, float width, float lift) where T : Resource, new() => find.Add(new T
    {
        Type = type,
        PickVfxTemplate = Effects.CoinPicked,
        GraphicGO = graphic,
        // It lands on its lower edge, and the graphic then hangs in the middle.
        Collider = find.Add(new BoxCollider
        {
            Size = new Vector3(width, lift * 2, width),
            ExcludedLayers = ~(Layers.Solid | LayerMask.Of(Layers.Border)),
        }),
        ColliderEvents = find.Add<ColliderEvents>(),
        Hovering = find.Add(new Hovering { maximum = 0.3f, cycleTime = 3.2f }),
    });

    private static ParticleSystem Glow(Color color) => new()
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
        Color = color,
        ColorOverLife = [Color.Clear, Color.White, Color.Clear],
    };

    /// <summary>Points of light that come and go.</summary>
    public static ParticleSystem Glints(Color color, float reach, Spread size, float rate) => new()
    {
        Material = FoodLooks.Flash,
        PlaysOnEnable = true,
        HasShadow = false,
        ShapeSize = new Vector3(reach * 0.9f),
        Rate = rate,
        Limit = 4,
        Lifetime = new Spread(0.5f, 0.9f),
        Speed = 0,
        Size = size,
        SizeOverLife = [0.2f, 1, 0.2f],
        Color = color,
        ColorOverLife = [Color.Clear, Color.White, Color.Clear],
    };
}
