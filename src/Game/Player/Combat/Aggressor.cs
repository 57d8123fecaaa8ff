/// <summary>One who can fight, as <see cref="TargetDistributor"/> sees it: whom it is angry with and whom it fights.</summary>
public sealed class Aggressor
{
    private const float aggroLimit = 10_000_000;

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

    /// <summary>How much of an opponent it takes up.</summary>
    public required float Weight { get; init; }

    /// <summary>How much of it is taken up by the creatures that go for it.</summary>
    public float WeightTaken { get; set; }

    /// <summary>How much it is angry with each of the others.</summary>
    public Dictionary<Aggressor, float> Aggro { get; } = [];

    /// <summary>A creature is told of its target, the player chooses its own.</summary>
    public Aggressor? Target
    {
        get => _target;
        set
        {
            _target = value;
            if (Npc is not null) { Npc.combat.combatTarget = value?.DamageTaker; }
        }
    }

    /// <summary>Whom it fights and is fought by.</summary>
    public Aggressor? Opponent => Target?.Target == this ? Target : null;

    public Vector3 Position => Movement.Position;

    public bool IsPlayer => Npc is null;

    /// <summary>On the player's side. Neutral creatures are on the other one.</summary>
    public bool IsFriendly => IsPlayer || FamilyMember is not null || Relation == NpcRelation.Ally;

    public bool IsEnemy => !IsPlayer && FamilyMember is null && Relation == NpcRelation.Enemy;

    public bool IsInCombat => CombatState.IsInCombat;

    /// <summary>Able to fight, and in a fight.</summary>
    public bool CanHaveTarget =>
        IsInCombat
        && DamageTaker.CurLifeState == EntityLifeState.Active
        && (IsPlayer || !Incapacitation.IsIncapacitated)
        && FamilyMember is not { CanAttack: false };

    /// <summary>With whom it is most angry, if with anybody.</summary>
    public Aggressor? Angriest
    {
        get
        {
            Aggressor? angriest = null;
            float most = 0;
            foreach (var (other, aggro) in Aggro)
            {
                if (aggro > most) { (angriest, most) = (other, aggro); }
            }
            return angriest;
        }
    }

    /// <summary>Nothing draws it away from its target any more.</summary>
    public bool IsDistracted => Target is not null && AggroToward(Target) >= aggroLimit;

    public float AggroToward(Aggressor other) => Aggro.GetValueOrDefault(other);

    public void AddAggro(Aggressor producer, float delta) =>
        Aggro[producer] = Math.Clamp(AggroToward(producer) + delta, 0, aggroLimit);
}
