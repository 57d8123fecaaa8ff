/// <summary>Leads from a combatant's models to where effects hold on to it.</summary>
public sealed class VfxTargetRegistry
{
    public HashSet<VFXTarget> VfxTargets { get; } = [];

    public Dictionary<Collider, VFXTarget> HitBoxToVfxTarget { get; } = [];

    public Dictionary<DamageTakerModel, VFXTarget> DamageTakerToVfxTarget { get; } = [];

    public Dictionary<DamageDealerModel, VFXTarget> DamageDealerToVfxTarget { get; } = [];

    public Dictionary<StunModel, VFXTarget> StunToVfxTarget { get; } = [];
}
