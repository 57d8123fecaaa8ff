using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>The ways in which surfaces come into a picture. <see cref="SurfacePainter"/> says what each is like.</summary>
internal enum SurfacePass
{
    Solid,

    /// <summary>Solid, but for what is left out before whom the eye must see.</summary>
    CutAway,

    /// <summary>Shows what was drawn before, though its material is not see-through.</summary>
    Faded,

    /// <summary>Of <see cref="RenderQueue.Transparent"/>.</summary>
    Transparent,
}

/// <summary>A material as one part of a picture draws it.</summary>
internal readonly record struct Look(Material Material, SurfacePass Pass, bool IsBody = false)
{
    /// <summary>Remains keep their skin though they move no more, and share the shader of the living.</summary>
    public bool IsSkinned => IsBody || Material.IsSkin;
}

/// <summary>
/// Finds what needs shaders that were never used, though nobody may see it yet. Under the curtain it costs nothing to make
/// one; later it would hold up the picture into which the thing swims.
/// </summary>
internal sealed class ShaderWarmUp(SurfaceShaders shaders)
{
    private readonly List<Renderer> all = [];
    private readonly Dictionary<int, Texture> samples = [];

    /// <summary>What was found and has not been tried out. Small pictures stand in for those that may not be painted yet.</summary>
    public Queue<Look> Looks { get; } = [];

    public void Find()
    {
        foreach (var renderer in Renderer.Active) { Add(renderer); }
        if (!Curtain.IsClosed) { return; }
        // Wings of light and the like are there from the beginning, but switched off.
        all.Clear();
        Scenes.FindAll(all, inactive: true);
        foreach (var renderer in all) { Add(renderer); }
    }

    private void Add(Renderer renderer)
    {
        var material = renderer.Material;
        bool isBody = renderer is SkinnedMeshRenderer { Mesh.BoneWeights.Length: > 0 };
        if (RenderQueue.IsTransparent(renderer))
        {
            Add(new Look(material, SurfacePass.Transparent, isBody));
            return;
        }
        Add(new Look(material, SurfacePass.Solid, isBody));
        if (material.IsCutAway) { Add(new Look(material, SurfacePass.CutAway)); }
        // What comes before the eye makes room.
        if (material.IsCutAway || renderer is not ScatterRenderer { GivesWay: false }) { Add(new Look(material, SurfacePass.Faded, isBody)); }
    }

    private void Add(in Look look)
    {
        if (!shaders.IsFirst(look)) { return; }
        var material = look.Material;
        Looks.Enqueue(look with { Material = new Material(material) { Texture = SampleOf(material.Texture), Mirror = SampleOf(material.Mirror), Bed = SampleOf(material.Bed) } });
    }

    private Texture? SampleOf(Texture? picture)
    {
        if (picture is null) { return null; }
        int kind = SurfaceShaders.KindOf(picture);
        if (!samples.TryGetValue(kind, out var sample))
        {
            sample = new Texture(Shrink(picture.Width), Shrink(picture.Height))
            {
                HasMipMaps = picture.HasMipMaps,
                FadesMipMaps = picture.FadesMipMaps,
                Repeats = picture.Repeats,
                IsSmooth = picture.IsSmooth,
            };
            samples.Add(kind, sample);
        }
        return sample;

        static int Shrink(int side) => BitOperations.IsPow2(side) ? 4 : 3;
    }
}
