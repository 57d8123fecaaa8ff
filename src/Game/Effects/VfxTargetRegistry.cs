/// <summary>Leads from a combatant's models to where effects hold on to it.</summary>
public sealed class VfxTargetRegistry
{
    public HashSet<VFXTarget> VfxTargets { get; } = [];

    public Dictionary<Collider, VFXTarget> HitBoxToVfxTarget { get; } = [];

    public Dictionary<DamageTakerModel, VFXTarget> DamageTakerToVfxTarget { get; } = [];

    public Dictionary<DamageDealerModel, VFXTarget> DamageDealerToVfxTarget { get; } = [];

    public Dictionary<StunModel, VFXTarget> StunToVfxTarget { get; } = [];

    /// <summary>
    /// Fills all five collections together, so a target found by one key can be found by the
    /// others. A key that is already there is pointed at the new target instead of throwing.
    /// </summary>
    public void Register(VFXTarget vfxTarget, in SkinWearer wearer)
    {
        VfxTargets.Add(vfxTarget);
        HitBoxToVfxTarget[wearer.HitBox] = vfxTarget;
        DamageTakerToVfxTarget[wearer.DamageTaker] = vfxTarget;
        DamageDealerToVfxTarget[wearer.DamageDealer] = vfxTarget;
        StunToVfxTarget[wearer.Stun] = vfxTarget;
    }

    /// <summary>
    /// Removes by the wearer's keys without looking at which target they lead to. When a wearer
    /// changes targets, unregister the old one before registering the new, or the new entries go
    /// too.
    /// </summary>
    public void Unregister(VFXTarget vfxTarget, in SkinWearer wearer)
    {
        VfxTargets.Remove(vfxTarget);
        HitBoxToVfxTarget.Remove(wearer.HitBox);
        DamageTakerToVfxTarget.Remove(wearer.DamageTaker);
        DamageDealerToVfxTarget.Remove(wearer.DamageDealer);
        StunToVfxTarget.Remove(wearer.Stun);
    }
}

/// <summary>By what effects find the one who wears a skin.</summary>
public readonly record struct SkinWearer(Collider HitBox, DamageTakerModel DamageTaker, DamageDealerModel DamageDealer, StunModel Stun)
{
    /// <summary>
    /// Equal keys come out for Register and Unregister only while the npc keeps the same model and
    /// hit box.
    /// </summary>
    public static SkinWearer Of(Npc npc)
    {
        var combat = npc.NpcModel.combat;
        return new SkinWearer(npc.HitBox, combat.damageTaker, combat.damageDealer, combat.stun);
    }
}
