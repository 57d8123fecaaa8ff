using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>The parts of a picture in which surfaces are drawn.</summary>
internal enum SurfacePass
{
    Solid,

    /// <summary>Of <see cref="RenderQueue.Transparent"/>.</summary>
    Transparent,

    /// <summary>Of <see cref="RenderQueue.Faded"/>, whose depth is drawn first.</summary>
    FadedDepth,
    Faded,

    /// <summary>Rock between the eye and its subject.</summary>
    CutAway,
}

/// <summary>A material on a body that moves, or on something rigid, as one part of a picture draws it.</summary>
internal readonly record struct Look(Material Material, bool IsSkinned, SurfacePass Pass);

/// <summary>
/// Finds what needs shaders that were never used, though nobody may see it yet. Under the curtain it costs nothing to make
/// one; later it would hold up the picture into which the thing swims.
/// </summary>
internal sealed class ShaderWarmUp(SurfaceShaders shaders)
{
    private readonly List<Renderer> all = [];

    /// <summary>What was found last.</summary>
    public List<Look> Looks { get; } = [];

    public void Find()
    {
        Looks.Clear();
        foreach (var renderer in Renderer.Active) { Add(renderer); }
        if (!Curtain.IsClosed) { return; }
        // Wings of light and the like are there from the beginning, but switched off.
        all.Clear();
        Scenes.FindAll(all, inactive: true);
        foreach (var renderer in all) { Add(renderer); }
    }

    private void Add(Renderer renderer)
    {
        bool isBody = renderer is SkinnedMeshRenderer { Mesh.BoneWeights.Length: > 0 };
        if (RenderQueue.IsTransparent(renderer))
        {
            Add(new Look(renderer.Material, isBody, SurfacePass.Transparent));
            return;
        }
        Add(new Look(renderer.Material, isBody, SurfacePass.Solid));
        if (renderer.Material.IsCutAway) { Add(new Look(renderer.Material, false, SurfacePass.CutAway)); }
        // Whoever dies leaves a body that no longer moves.
        if (isBody) { Add(new Look(renderer.Material, false, SurfacePass.Solid)); }
        // What comes before the eye makes room.
        if (isBody || renderer is ScatterRenderer { GivesWay: true }) { Add(new Look(renderer.Material, isBody, SurfacePass.Faded)); }
    }

    private void Add(in Look look)
    {
        if (!shaders.IsFirst(look)) { return; }
        if (look.Pass == SurfacePass.Faded) { Looks.Add(look with { Pass = SurfacePass.FadedDepth }); }
        Looks.Add(look);
    }
}
