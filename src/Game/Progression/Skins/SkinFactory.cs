using Shoalkin.Engine.Graphics;

/// <summary>Puts skins on whoever can wear one, and lets effects find them there.</summary>
public abstract class SkinFactory(Container container, VfxTargetRegistry vfxTargetRegistry)
{
    /// <param name="skin">What to wear.</param>
    /// <param name="wearer">Who wears it.</param>
    /// <param name="graphic">The wearer's visible body.</param>
    /// <param name="curSkin">What was worn so far; the new skin takes its pose.</param>
    protected SceneObject Create(Skin skin, in SkinWearer wearer, SceneObject graphic, SceneObject? curSkin)
    {
        var pose = (curSkin.OrNull() ?? graphic).Transform;
        var skinGo = container.Create(skin.model, graphic.Transform, pose.Position, pose.Rotation);
        vfxTargetRegistry.Register(skinGo.Get<VFXTarget>(), wearer);
        return skinGo;
    }

    protected void Destroy(SceneObject skinGo, in SkinWearer wearer)
    {
        vfxTargetRegistry.Unregister(skinGo.Get<VFXTarget>(), wearer);
        skinGo.SetActive(false);
        skinGo.Destroy();
    }

    /// <summary>Brings the middle of the mesh to the wearer's height.</summary>
    public static void Align(SceneObject skinGo, float height)
    {
        if (skinGo.FindInChildren<SkinnedMeshRenderer>() is not { } renderer) { return; }
        renderer.Transform.Parent!.Position += new Vector3(0, height - renderer.WorldBounds.Center.Y, 0);
    }
}
