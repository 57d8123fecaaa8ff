using Shoalkin.Engine.Graphics;

/// <summary>Puts skins on whoever can wear one, and lets effects find them there.</summary>
public abstract class SkinFactory(Container container, VfxTargetRegistry vfxTargetRegistry)
{
    /// <param name="skin">What to wear.</param>
    /// <param name="wearer">Who wears it.</param>
    /// <param name="graphic">The wearer's visible body.</param>
    /// <param name="curSkin">What was worn so far; the new skin takes its pose.</param>
    protected SceneObject Create(Skin skin, in Wearer wearer, SceneObject graphic, SceneObject? curSkin)
    {
        var pose = (curSkin.OrNull() ?? graphic).Transform;
        var skinGo = container.Create(skin.model, graphic.Transform, pose.Position, pose.Rotation);
        var vfxTarget = skinGo.Get<VFXTarget>();
        vfxTargetRegistry.VfxTargets.Add(vfxTarget);
        vfxTargetRegistry.HitBoxToVfxTarget[wearer.HitBox] = vfxTarget;
        vfxTargetRegistry.DamageTakerToVfxTarget[wearer.DamageTaker] = vfxTarget;
        vfxTargetRegistry.DamageDealerToVfxTarget[wearer.DamageDealer] = vfxTarget;
        vfxTargetRegistry.StunToVfxTarget[wearer.Stun] = vfxTarget;
        return skinGo;
    }

    protected void Destroy(SceneObject skinGo, in Wearer wearer)
    {
        vfxTargetRegistry.VfxTargets.Remove(skinGo.Get<VFXTarget>());
        vfxTargetRegistry.HitBoxToVfxTarget.Remove(wearer.HitBox);
        vfxTargetRegistry.DamageTakerToVfxTarget.Remove(wearer.DamageTaker);
        vfxTargetRegistry.DamageDealerToVfxTarget.Remove(wearer.DamageDealer);
        vfxTargetRegistry.StunToVfxTarget.Remove(wearer.Stun);
        skinGo.SetActive(false);
        skinGo.Destroy();
    }

    /// <summary>Brings the middle of the mesh to the wearer's height.</summary>
    protected static void Align(SceneObject skinGo, float height)
    {
        if (skinGo.FindInChildren<SkinnedMeshRenderer>() is not { } renderer) { return; }
        renderer.Transform.Parent!.Position += new Vector3(0, height - renderer.WorldBounds.Center.Y, 0);
    }

    /// <summary>By what effects find the one who wears a skin.</summary>
    protected readonly record struct Wearer(Collider HitBox, DamageTakerModel DamageTaker, DamageDealerModel DamageDealer, StunModel Stun);
}
