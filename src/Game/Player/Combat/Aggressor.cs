/// <summary>One who can fight, as <see cref="TargetDistributor"/> sees it.</summary>
public sealed class Aggressor : AggressorBase<Aggressor>
{
    private Aggressor? _target;

    /// <summary>None for the player.</summary>
    public NpcModel? Npc { get; init; }

    /// <summary>None for wild creatures and the player.</summary>
    public FamilyMemberModel? FamilyMember { get; init; }

    public NpcRelation Relation { get; init; }

    public required DamageDealerModel DamageDealer { get; init; }

    public required DamageTakerModel DamageTaker { get; init; }

    public required IncapacitationModel Incapacitation { get; init; }

    public required IMovementModel Movement { get; init; }

    public required ICombatStateModel CombatState { get; init; }

    /// <summary>
    /// Setting it on a creature also hands the new target's DamageTaker, or null, to its Npc. The
    /// player has no Npc, so there only the field changes.
    /// </summary>
    public override Aggressor? Target
    {
        get => _target;
        set
        {
            _target = value;
            if (Npc is not null) { Npc.combat.combatTarget = value?.DamageTaker; }
        }
    }

    public override Vector3 Position => Movement.Position;

    public override bool IsPlayer => Npc is null;

    /// <summary>Neutral creatures are not.</summary>
    public override bool IsFriendly => IsPlayer || FamilyMember is not null || Relation == NpcRelation.Ally;

    /// <summary>
    /// Not the opposite of IsFriendly: a wild creature whose Relation is neither Ally nor Enemy is
    /// neither. A family member is no enemy, whatever its Relation.
    /// </summary>
    public override bool IsEnemy => !IsPlayer && FamilyMember is null && Relation == NpcRelation.Enemy;

    public override bool IsInCombat => CombatState.IsInCombat;

    /// <summary>
    /// Being incapacitated takes the target from a creature but not from the player. The last
    /// pattern fails only for a family member that may not attack; without a FamilyMember it holds.
    /// </summary>
    public override bool CanHaveTarget =>
        IsInCombat
        && DamageTaker.IsAlive
        && (IsPlayer || !Incapacitation.IsIncapacitated)
        && FamilyMember is not { CanAttack: false };
}
