using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>A material on a body that moves, or on something rigid.</summary>
internal readonly record struct Look(Material Material, bool IsSkinned);

/// <summary>
/// Finds what needs shaders that were never used, though nobody may see it yet. Under the curtain it costs nothing to make
/// one; later it would hold up the picture into which the thing swims.
/// </summary>
internal sealed class ShaderWarmUp(SurfaceShaders shaders)
{
    private readonly List<Renderer> all = [];

    public List<Look> Solid { get; } = [];

    /// <summary>Of <see cref="RenderQueue.Transparent"/>.</summary>
    public List<Look> Transparent { get; } = [];

    /// <summary>Of <see cref="RenderQueue.Faded"/>.</summary>
    public List<Look> Faded { get; } = [];

    public void Find()
    {
        Solid.Clear();
        Transparent.Clear();
        Faded.Clear();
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
            Add(Transparent, renderer.Material, isBody);
            return;
        }
        Add(Solid, renderer.Material, isBody);
        // Whoever dies leaves a body that no longer moves.
        if (isBody) { Add(Solid, renderer.Material, isSkinned: false); }
        // What comes before the eye makes room.
        if (isBody || renderer is ScatterRenderer { GivesWay: true }) { Add(Faded, renderer.Material, isBody, isFaded: true); }
    }

    private void Add(List<Look> looks, Material material, bool isSkinned, bool isFaded = false)
    {
        if (shaders.IsFirst(material, isSkinned, isFaded)) { looks.Add(new Look(material, isSkinned)); }
    }
}
