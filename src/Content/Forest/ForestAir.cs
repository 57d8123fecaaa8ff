using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Air, sky and sun of the forest.</summary>
internal static class ForestAir
{
    public static readonly Color Zenith = Color.Hex(0xA9CDEB);
    public static readonly Color Horizon = Color.Hex(0xC3D6DC);

    private static readonly Quaternion sunRotation = Angles.FromEuler(44, 40);

    /// <summary>The way the sunlight goes.</summary>
    public static readonly Vector3 SunDirection = Vector3.Transform(Vector3.UnitZ, sunRotation);

    /// <param name="shade">Of the trees, over the whole map; there are none without it.</param>
    public static void Build(Transform place, Texture? shade = null)
    {
        // The sea with its surface far below is a sky.
        new SceneObject("Air", place).Add(new Atmosphere
        {
            SurfaceHeight = -500,
            FogStart = 10,
            FogEnd = 170,
            HalfLightDepth = 1000,
            ShallowColor = Zenith,
            HorizonColor = Horizon,
            DeepColor = Color.Hex(0x8FA58C),
            Caustics = 0,
            LightShafts = 0,
            Air = new Air
            {
                Sky = new Texture(4, 4),
                Shade = shade ?? new Texture(4, 4),
                ShadeCorner = new Vector2(-ForestMap.Side / 2),
                ShadeSide = ForestMap.Side,
            },
        });
        var sun = new SceneObject("Sun", place);
        sun.Transform.Rotation = sunRotation;
        sun.Add(new Light { Kind = LightKind.Sun, Color = Color.Hex(0xFFEBCB), Intensity = 0.95f });
        new SceneObject("Daylight", place).Add(new Light { Kind = LightKind.Ambient, Color = Color.Hex(0xA8C4E8), Intensity = 0.24f });
    }
}
