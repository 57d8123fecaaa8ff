using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// What food looks like: up close a swarm of little bodies in a glittering haze, from afar a haze with flashes of light
/// that somebody hungry sees at forty metres. It counts for a lot, since ninety of them may be in sight.
/// </summary>
public static class FoodLooks
{
    /// <summary>Plankton lies on the seabed, and whoever eats it swims above.</summary>
    private const float Lift = 1.8f;

    /// <summary>Up to here the single bodies can be told apart.</summary>
    private const float NearRange = 20;

    /// <summary>Farther than any food is shown.</summary>
    private const float FarRange = 200;

    private static readonly Material bodies = new() { Name = "Plankton", Glow = 0.8f, Gloss = 0.4f };

    /// <summary>A soft round cloud.</summary>
    internal static readonly Material Haze = new()
    {
        Name = "Haze",
        Shading = Shading.Unlit,
        Blend = Blend.Fade,
        Texture = Texture.Paint(32, 32, static (x, y) => Color.White.WithAlpha(Nearness(x, y, 1))),
    };

    /// <summary>A spark of light.</summary>
    internal static readonly Material Flash = new(Haze)
    {
        Name = "Flash",
        Blend = Blend.Add,
        Texture = Texture.Paint(64, 64, static (x, y) =>
        {
            var (u, v) = (MathF.Abs((x * 2) - 1), MathF.Abs((y * 2) - 1));
            return Color.White.WithAlpha(Math.Clamp(Ray(u, v) + Ray(v, u) + (Nearness(x, y, 1.7f) * 1.2f), 0, 1));
            static float Ray(float across, float along) => MathF.Max(1 - (across * 9 / (1.05f - along)), 0) * (1 - along);
        }),
    };

    public static Template Diatoms { get; } = Plankton("Diatoms", PlanktonMeshes.Diatoms, 14, Color.Hex(0x14C86A), Color.Hex(0xE6FF8A));

    public static Template Stars { get; } = Plankton("Stars", PlanktonMeshes.Stars, 9, Color.Hex(0x08C8B0), Color.Hex(0xD0FFC0));

    public static Template Krill { get; } = Plankton("Krill", PlanktonMeshes.Krill, 46, Color.Hex(0xFF4A2C), Color.Hex(0xFFE0A0));

    public static Template Medusae { get; } = Plankton("Medusae", PlanktonMeshes.Medusae, 20, Color.Hex(0xF03CB0), Color.Hex(0xFFD8F4));

    /// <summary>What is left of a creature. Whoever puts it into the world gives it the creature's body and skin.</summary>
    public static Template Meat { get; } = new("Meat", static food =>
    {
        var graphic = AddFood(food, lift: 0);
        graphic.AddChild("Body").Add<MeshRenderer>();
        graphic.Add<NearEye>();
        var crumbs = graphic.AddChild("Crumbs").Add(Glitter(Color.Hex(0xFFD0A0)));
        var flashes = graphic.AddChild("Flashes", new Vector3(0, 1, 0)).Add(Flashes(Color.Hex(0xFFD0A0)));
        graphic.Add(new LevelOfDetail { Levels = [new DetailLevel(NearRange, crumbs), new DetailLevel(FarRange, flashes)] });
    });

    private static Template Plankton(string name, Mesh mesh, float degreesPerSecond, Color hazeColor, Color lightColor) => new(name, food =>
    {
        var graphic = AddFood(food, Lift);
        var swarm = graphic.AddChild("Swarm").Add(new MeshRenderer { Mesh = mesh, Material = bodies });
        swarm.SceneObject.Add(new Rotator_XYZ { YRotation = true, ZRotation = false, YAngularSpeed = degreesPerSecond });
        var nearHaze = graphic.AddChild("Haze").Add(Cloud(hazeColor.WithAlpha(0.55f), new Spread(1.8f, 2.4f)));
        var glitter = graphic.AddChild("Glitter").Add(Glitter(lightColor));
        var farHaze = graphic.AddChild("Far haze").Add(Cloud(hazeColor.WithAlpha(0.7f), new Spread(2.5f, 3.2f)));
        var flashes = graphic.AddChild("Flashes", new Vector3(0, 0.8f, 0)).Add(Flashes(lightColor));
        graphic.Add(new LevelOfDetail
        {
            Levels = [new DetailLevel(NearRange, swarm, nearHaze, glitter), new DetailLevel(FarRange, farHaze, flashes)],
        });
    });

    private static SceneObject AddFood(SceneObject food, float lift)
    {
        food.Layer = Layers.Food;
        food.Add(new SphereCollider { IsTrigger = true, Center = new Vector3(0, lift, 0), Radius = 1.75f });
        food.Add(new global::Food { panelOffset = new Vector3(0, lift + 0.7f, 0) });
        return food.AddChild("Graphic", new Vector3(0, lift, 0));
    }

    private static ParticleSystem Cloud(Color color, Spread size) => new()
    {
        Material = Haze,
        PlaysOnEnable = true,
        ShapeSize = new Vector3(0.45f),
        Rate = 0.8f,
        Limit = 3,
        Lifetime = new Spread(3.5f, 4),
        Speed = new Spread(0.02f, 0.08f),
        Size = size,
        Color = color,
        ColorOverLife = [Color.Clear, Color.White, Color.White, Color.Clear],
    };

    private static ParticleSystem Glitter(Color color) => new()
    {
        Material = Flash,
        PlaysOnEnable = true,
        ShapeSize = new Vector3(0.9f),
        Rate = 4,
        Limit = 14,
        Lifetime = new Spread(2, 5),
        Speed = new Spread(0.02f, 0.12f),
        Size = new Spread(0.2f, 0.6f),
        SizeOverLife = [0.4f, 1, 0.8f, 0.5f],
        Force = new Vector3(0, 0.22f, 0),
        Drift = 0.25f,
        Color = color,
        ColorOverLife = [Color.Clear, Color.White, Color.White.WithAlpha(0.3f), Color.White, Color.Clear],
    };

    private static ParticleSystem Flashes(Color color) => new()
    {
        Material = Flash,
        PlaysOnEnable = true,
        ShapeSize = new Vector3(1.3f),
        Rate = 2,
        Limit = 3,
        Lifetime = new Spread(1, 1.8f),
        Speed = 0,
        Size = new Spread(1.6f, 3),
        Color = color,
        ColorOverLife = [Color.Clear, Color.White, Color.White, Color.Clear],
    };

    /// <summary>1 in the middle of a picture, 0 at its edge or nearer by a factor.</summary>
    private static float Nearness(float x, float y, float steepness)
    {
        float near = Math.Clamp(1 - (Vector2.Distance(new Vector2(x, y), new Vector2(0.5f)) * 2 * steepness), 0, 1);
        return near * near;
    }
}
