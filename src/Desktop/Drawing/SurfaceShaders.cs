using System.Numerics;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>One shader for each combination of what materials can do, made when it is first needed.</summary>
internal sealed class SurfaceShaders(SceneLighting light) : IDisposable
{
    /// <summary>Bones of one skeleton at most, the number that every card has room for.</summary>
    public const int MostBones = 64;

    private const int Lit = 1;
    private const int Textured = 2;
    private const int TwoSided = 4;
    private const int Skinned = 8;
    private const int Lamps = 16;
    private const int Projected = 32;
    private const int Skin = 64;
    private const int Matt = 128;
    private const int Foliage = 256;
    private const int InAir = 512;
    private const int Faded = 1024;
    private const int Wood = 2048;
    private const int Mirror = 4096;

    /// <summary>A highlight this faded may be worked out at the corners of a mesh, like all other light on it.</summary>
    private const float FaintGloss = 0.2f;

    /// <summary>Without a program as long as one is only known to be needed.</summary>
    private readonly Dictionary<Variant, (ShaderProgram? Program, int ToldIn)> shaders = [];

    private int frame = 1;

    /// <summary>The light has changed: each shader is told of it when it is next used.</summary>
    public void BeginFrame() => frame++;

    /// <summary>The shader for a look, in use and told of the light.</summary>
    public ShaderProgram Use(in Look look)
    {
        var variant = VariantOf(look);
        var (known, toldIn) = shaders.GetValueOrDefault(variant);
        var program = known ?? Make(variant);
        program.Use();
        if (toldIn != frame)
        {
            shaders[variant] = (program, frame);
            light.Apply(program);
        }
        return program;
    }

    /// <summary>Whether a look is the first that needs its shader. Says so once.</summary>
    public bool IsFirst(in Look look) => shaders.TryAdd(VariantOf(look), default);

    /// <returns>Differs if a software renderer compiles a shader anew to look at such a picture.</returns>
    public static int KindOf(Texture? picture) =>
        picture is null ? 0
        : (picture.HasMipMaps ? 1 : 0)
            + (picture.FadesMipMaps ? 2 : 0)
            + (picture.Repeats ? 4 : 0)
            + (picture.IsSmooth ? 8 : 0)
            + (BitOperations.IsPow2(picture.Width) ? 16 : 0)
            + (BitOperations.IsPow2(picture.Height) ? 32 : 0);

    public void Dispose()
    {
        foreach (var (program, _) in shaders.Values) { program?.Dispose(); }
        shaders.Clear();
    }

    private Variant VariantOf(in Look look) => new(look.Material.Blend, OptionsOf(look), KindOf(look.Material.Texture), KindOf(look.Material.Mirror), KindOf(look.Material.Bed), look.Pass);

    /// <remarks>In air there are always lamps: the first spell that shines must not wait for a new shader for everything.</remarks>
    private int OptionsOf(in Look look)
    {
        var material = look.Material;
        return (material.Shading == Shading.Lit ? Lit : 0)
            + (material.Texture is not null ? Textured : 0)
            + (material is { Texture: not null, IsTextureProjected: true } ? Projected : 0)
            + (material is { IsTwoSided: true, Shading: Shading.Lit } ? TwoSided : 0)
            + (material.IsSkin ? Skin : 0)
            + (look.IsSkinned ? Skinned : 0)
            + (IsMatt(material) && !look.IsSkinned ? Matt : 0)
            + (material.Shading == Shading.Lit && (light.HasLamps || light.IsAir) ? Lamps : 0)
            + (light.IsAir ? InAir : 0)
            + (light.IsAir && material.IsFoliage && !look.IsSkinned ? Foliage : 0)
            + (light.IsAir && material.ShowsWood ? Wood : 0)
            + (light.IsAir && material.Mirror is not null ? Mirror : 0)
            + (look.Pass is SurfacePass.Faded or SurfacePass.CutAway ? Faded : 0);
    }

    private static bool IsMatt(Material material) =>
        material is { Shading: Shading.Lit, IsSkin: false } && (material.Gloss <= FaintGloss || material.IsTextureProjected || material.Blend == Blend.Fade);

    private static ShaderProgram Make(in Variant variant)
    {
        int index = variant.Options;
        var options = new List<string> { $"BONES {MostBones}", $"BLEND_{variant.Blend}".ToUpperInvariant() };
        if ((index & Lit) != 0) { options.Add("LIT"); }
        if ((index & Textured) != 0) { options.Add("TEXTURED"); }
        if ((index & Projected) != 0) { options.Add("PROJECTED"); }
        if ((index & TwoSided) != 0) { options.Add("TWO_SIDED"); }
        if ((index & Skin) != 0) { options.Add("SKIN"); }
        if ((index & Skinned) != 0) { options.Add("SKINNED"); }
        if ((index & Lamps) != 0) { options.Add("LAMPS"); }
        if ((index & InAir) != 0) { options.Add("AIR"); }
        if ((index & Faded) != 0) { options.Add("FADED"); }
        if ((index & Wood) != 0) { options.Add("WOOD"); }
        if ((index & (Lit | Skinned)) == 0) { options.Add("WATER_FROM_CORNERS"); }
        if ((index & Mirror) != 0)
        {
            options.Add("MIRROR");
            return new ShaderProgram("matt.vert", "mirror.frag", [.. options]);
        }
        string name = (index & Foliage) != 0 ? "foliage" : (index & Matt) != 0 ? "matt" : "surface";
        return new ShaderProgram($"{name}.vert", $"{name}.frag", [.. options]);
    }

    /// <summary>
    /// All that a software renderer compiles a shader anew for. Each has a program of its own, since what the renderer keeps of one
    /// for later starts is found again only if it was the first to be made of its program.
    /// </summary>
    private readonly record struct Variant(Blend Blend, int Options, int Picture, int Mirror, int Bed, SurfacePass Pass);
}
