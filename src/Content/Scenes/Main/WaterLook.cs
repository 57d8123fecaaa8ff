using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// Colours the water by the region that the camera is in: golden green among the kelp, dark blue in the deep, and clearest
/// between the red walls of the canyon, which light each other up.
/// </summary>
internal sealed class WaterLook(Atmosphere sea, Light sun) : Component
{
    /// <param name="Sight">Metres until everything has dissolved in the water.</param>
    /// <param name="Reflected">See <see cref="Atmosphere.ReflectedLight"/>.</param>
    /// <param name="Caustics">See <see cref="Atmosphere.Caustics"/>: they do not reach far down.</param>
    private sealed record Look(Region Region, Color Shallow, Color Horizon, Color Deep, float Sight, float Shafts, float Sun, Color Reflected = default, float Caustics = 0.8f);

    /// <summary>Share of the way to a new look that is left after a second.</summary>
    private const float Slowness = 0.3f;

    private static readonly Look[] looks =
    [
        new(Region.Garden, Color.Hex(0x8FE0F2), Color.Hex(0x2A98CC), Color.Hex(0x0A4A86), 125, 0.85f, 1.15f),
        new(Region.Kelp, Color.Hex(0xC4E09A), Color.Hex(0x2F8E86), Color.Hex(0x0B4248), 95, 0.95f, 1.8f, Caustics: 1),
        new(Region.Sand, Color.Hex(0xA4F2F4), Color.Hex(0x40B4DA), Color.Hex(0x1672AC), 150, 0.75f, 1.25f),
        new(Region.Canyon, Color.Hex(0x9AE0FA), Color.Hex(0x327CD0), Color.Hex(0x1C3474), 270, 1, 1.8f, Color.Hex(0x8A4A44)),
        new(Region.Deep, Color.Hex(0x6AB4EC), Color.Hex(0x1658A8), Color.Hex(0x04163E), 115, 0.85f, 0.62f, Caustics: 0),
    ];

    private Shares shares;
    private bool hasLooked;

    protected override void OnLateUpdate()
    {
        if (Camera.Main is not { } camera) { return; }
        var here = ReefMap.SharesAt(new Vector2(camera.Transform.Position.X, camera.Transform.Position.Z));
        float change = hasLooked ? 1 - MathF.Pow(Slowness, Time.Delta) : 1;
        shares = Shares.Lerp(shares, here, change);
        hasLooked = true;
        Mix();
        // Eyes get used to the dark slowly, but never are they dazzled by pale sand that a canyon's sun would burn out.
        sun.Intensity = MathF.Min(SunAt(shares), SunAt(here));
    }

    private static float SunAt(Shares place)
    {
        float light = 0;
        foreach (var look in looks) { light += look.Sun * place[look.Region]; }
        return light;
    }

    private void Mix()
    {
        var (shallow, horizon, deep, reflected) = (Color.Clear, Color.Clear, Color.Clear, Color.Clear);
        float sight = 0, shafts = 0, caustics = 0;
        foreach (var look in looks)
        {
            float share = shares[look.Region];
            shallow = Add(shallow, look.Shallow, share);
            horizon = Add(horizon, look.Horizon, share);
            deep = Add(deep, look.Deep, share);
            reflected = Add(reflected, look.Reflected, share);
            sight += look.Sight * share;
            shafts += look.Shafts * share;
            caustics += look.Caustics * share;
        }
        (sea.ShallowColor, sea.HorizonColor, sea.DeepColor, sea.ReflectedLight) = (shallow, horizon, deep, reflected);
        (sea.FogEnd, sea.LightShafts, sea.Caustics) = (sight, shafts, caustics);
    }

    private static Color Add(Color sum, Color color, float share) => new(sum.R + (color.R * share), sum.G + (color.G * share), sum.B + (color.B * share));
}
