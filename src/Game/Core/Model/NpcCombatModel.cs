/// <summary>A creature as a combatant.</summary>
public sealed class NpcCombatModel
{
    public DamageDealerModel damageDealer = null!;
    public DamageTakerModel damageTaker = null!;
    public IncapacitationModel incapacitation = null!;
    public StunModel stun = null!;

    /// <summary>Whom the creature fights, as the target distributor decided.</summary>
    public DamageTakerModel? combatTarget;
}
