namespace Shoalkin.Engine.Graphics;

/// <summary>The water that a scene lies in, or the open air: its fog, its colours, and what it does to the light.</summary>
public sealed class Atmosphere : Component
{
    private static readonly ActiveList<Atmosphere> active = new();

    /// <summary>That of the active scene, or of another one if that has none.</summary>
    public static Atmosphere? Current => active.Current;

    /// <summary>Height of the surface in the world.</summary>
    public float SurfaceHeight { get; set; } = 40;

    /// <summary>Up to this distance the water is clear.</summary>
    public float FogStart { get; set; } = 2;

    /// <summary>At this distance everything has dissolved in the water's colour.</summary>
    public float FogEnd { get; set; } = 110;

    /// <summary>Colour of the water towards the light.</summary>
    public Color ShallowColor { get; set; } = Color.Hex(0x7FE3E6);

    /// <summary>Colour of the water straight ahead: what the distance dissolves in.</summary>
    public Color HorizonColor { get; set; } = Color.Hex(0x1C86B8);

    /// <summary>Colour of the water below.</summary>
    public Color DeepColor { get; set; } = Color.Hex(0x06325E);

    /// <summary>What the rock around throws back of the sunlight, from all sides.</summary>
    public Color ReflectedLight { get; set; } = Color.Black;

    /// <summary>Depth in metres at which half of the sunlight is left.</summary>
    public float HalfLightDepth { get; set; } = 45;

    /// <summary>Brightness of the net of light that the waves throw on everything below, 0..1.</summary>
    public float Caustics { get; set; } = 0.8f;

    /// <summary>Brightness of the shafts of light that fall through the surface, 0..1.</summary>
    public float LightShafts { get; set; } = 0.6f;

    /// <summary>Set where there is no water at all: distance, light and colours are then those of open air.</summary>
    public Air? Air { get; set; }

    protected override void OnEnable() => active.Add(this);

    protected override void OnDisable() => active.Remove(this);
}
