namespace Shoalkin.Engine.Graphics;

/// <summary>What a surface does with the light of the world.</summary>
public enum Shading
{
    /// <summary>Lit by the sun, by the water around and by caustics.</summary>
    Lit,

    /// <summary>Shows its own colours: glowing and painted things.</summary>
    Unlit,
}

/// <summary>How a surface covers what is behind it.</summary>
public enum Blend
{
    Opaque,

    /// <summary>Holes where the texture is less opaque than <see cref="Material.Cutoff"/>.</summary>
    Cutout,

    /// <summary>See-through by its opacity, highlights included.</summary>
    Fade,

    /// <summary>See-through like glass: the colour is already multiplied by the opacity.</summary>
    Transparent,

    /// <summary>Adds its light to what is behind it.</summary>
    Add,
}

/// <summary>
/// How a surface looks. Shared by all that wear it: for one renderer alone change <see cref="Renderer.OwnMaterial"/>.
/// </summary>
public sealed class Material
{
    public static readonly Material Default = new();

    public Material() { }

    public Material(Material other)
    {
        Name = other.Name;
        Shading = other.Shading;
        Blend = other.Blend;
        Cutoff = other.Cutoff;
        Color = other.Color;
        Texture = other.Texture;
        TextureScale = other.TextureScale;
        TextureOffset = other.TextureOffset;
        IsTextureProjected = other.IsTextureProjected;
        IsCutAway = other.IsCutAway;
        Glow = other.Glow;
        Gloss = other.Gloss;
        Rim = other.Rim;
        RimSharpness = other.RimSharpness;
        RimAcross = other.RimAcross;
        Sway = other.Sway;
        IsTwoSided = other.IsTwoSided;
        IsSkin = other.IsSkin;
        HasFins = other.HasFins;
        IsFoliage = other.IsFoliage;
        ShowsWood = other.ShowsWood;
        Mirror = other.Mirror;
        MirrorShore = other.MirrorShore;
        Bed = other.Bed;
        queue = other.queue;
    }

    private int queue = -1;

    public string Name { get; set; } = "";

    public Shading Shading { get; set; }

    public Blend Blend { get; set; }

    public float Cutoff { get; set; } = 0.5f;

    /// <summary>Multiplies the texture and the mesh's own colours.</summary>
    public Color Color { get; set; } = Color.White;

    public Texture? Texture { get; set; }

    public Vector2 TextureScale { get; set; } = Vector2.One;

    /// <summary>Of a projected texture Y moves it up and down the walls.</summary>
    public Vector2 TextureOffset { get; set; }

    /// <summary>
    /// Lays the texture on from above and from the sides instead of by the mesh's coordinates, a tile to the metre at
    /// scale 1. For rocks and other things that stand still.
    /// </summary>
    public bool IsTextureProjected { get; set; }

    /// <summary>Rock that is solid all through: where it comes between the eye and its subject, it is cut away.</summary>
    public bool IsCutAway { get; set; }

    /// <summary>Share of its colour, 0..1, that a lit surface shows even in the dark.</summary>
    public float Glow { get; set; }

    /// <summary>Strength of the sun's highlight, 0..1.</summary>
    public float Gloss { get; set; }

    /// <summary>Light along the outline of a skin, which sets it off from others like it.</summary>
    public Color Rim { get; set; }

    /// <summary>With 1 the light reaches far in from the outline; the higher, the thinner it is.</summary>
    public float RimSharpness { get; set; } = 1;

    /// <summary>
    /// The way to the eye without its part along the body, of length 1: keeps the light to the outline of a long body that is
    /// seen from behind. Zero for any other.
    /// </summary>
    public Vector3 RimAcross { get; set; }

    /// <summary>How far the current bends what stands a metre above the foot of its mesh, in metres.</summary>
    public float Sway { get; set; }

    /// <summary>Shows its triangles from behind too: leaves, fins, fans.</summary>
    public bool IsTwoSided { get; set; }

    /// <summary>
    /// The skin of an animal, soft in the light. Where the mesh's colours are less opaque, light and water shine through
    /// it, as through fins; where the texture is, it glows.
    /// </summary>
    public bool IsSkin { get; set; }

    /// <summary>A skin that shows what lies behind it, where light shines through.</summary>
    public bool HasFins { get; set; }

    /// <summary>
    /// Leaves and grass: lit as the one round thing that all of them make, by the mesh's normals, and aglow before the sun.
    /// Where the mesh's colours are less opaque, other leaves keep the sun off.
    /// </summary>
    public bool IsFoliage { get; set; }

    /// <summary>Foliage whose texture shows wood as well: there all that is not green keeps the sun off.</summary>
    public bool ShowsWood { get; set; }

    /// <summary>
    /// What level water throws back from all around: the zenith in the middle of the picture, the horizon on the circle that
    /// touches its edges. Its texture then holds the slopes of the ripples in red and green, and their light in blue.
    /// </summary>
    public Texture? Mirror { get; set; }

    /// <summary>East and north of the place from which <see cref="Mirror"/> was painted, and how many metres from there stands what it shows.</summary>
    public Vector3 MirrorShore { get; set; } = new(0, 0, 10000);

    /// <summary>The stones that one sees through water with a <see cref="Mirror"/> where it is shallow: ripples bend them.</summary>
    public Texture? Bed { get; set; }

    /// <summary>Lower is drawn first. Set to -1 the blending decides: 2000 opaque, 2450 cut out, 3000 see-through.</summary>
    public int Queue
    {
        get => queue >= 0 ? queue : Blend switch { Blend.Opaque => 2000, Blend.Cutout => 2450, _ => 3000 };
        set => queue = value;
    }

    public bool IsTransparent => Blend >= Blend.Fade;

    /// <summary>For code whose data names the colour to change. A surface has one, known by two names.</summary>
    public static bool HasColor(string property) => property is "_Color" or "_TintColor";
}
