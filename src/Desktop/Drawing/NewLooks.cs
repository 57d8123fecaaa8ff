using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>A material on a body that moves, or on something rigid.</summary>
internal readonly record struct Look(Material Material, bool IsSkinned);

/// <summary>
/// Finds what needs shaders that were never used, though nobody may see it yet. Under the curtain it costs nothing to make
/// one; later it would hold up the picture into which the thing swims.
/// </summary>
internal sealed class NewLooks(SurfaceShaders shaders)
{
    private readonly List<Renderer> all = [];

    public List<Look> Solid { get; } = [];

    /// <summary>Of veils.</summary>
    public List<Look> Sheer { get; } = [];

    /// <summary>Of ghosts.</summary>
    public List<Look> Faint { get; } = [];

    public void Find()
    {
        Solid.Clear();
        Sheer.Clear();
        Faint.Clear();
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
        if (Scenery.IsSheer(renderer))
        {
            Add(Sheer, renderer.Material, isBody);
            return;
        }
        Add(Solid, renderer.Material, isBody);
        // Whoever dies leaves a body that no longer moves.
        if (isBody) { Add(Solid, renderer.Material, isSkinned: false); }
        // What comes before the eye makes room.
        if (isBody || renderer is ScatterRenderer { GivesWay: true }) { Add(Faint, renderer.Material, isBody, isFaint: true); }
    }

    private void Add(List<Look> looks, Material material, bool isSkinned, bool isFaint = false)
    {
        if (shaders.IsFirst(material, isSkinned, isFaint)) { looks.Add(new Look(material, isSkinned)); }
    }
}
