using Shoalkin.Engine.Animation;

/// <summary>What the older generation's player strikes with, and whom it is about to strike.</summary>
public sealed class PlayerDamageDealer_Legacy : DamageDealer_Legacy, IInitializable
{
    // Triggers of the attacks while the player stands, walks and runs.
    public AnimatorTriggerSelector attackTriggerSelector = new();
    public AnimatorTriggerSelector walkAttackTriggerSelector = new();
    public AnimatorTriggerSelector runAttackTriggerSelector = new();

    /// <summary>What can be hit.</summary>
    public LayerMask targetLayerMask;

    public bool isInCombat;

    public static event EventHandler<InCombatStateChangedArgs>? InCombatStateChanged;

    public static event EventHandler<TargetChangedArgs>? PriorityTargetChanged;

    public static event EventHandler<TargetChangedArgs>? AttackTargetChanged;

    /// <summary>A hit has landed on somebody who did not expect any.</summary>
    public static event EventHandler? StealthHit;

    public enum ChangeCombatStateCause
    {
        EnteredFight = 0,
        EscapedFight = 1,
        EscapedSkirmish = 2,
        WonFight = 3,
        Died = 4,
    }

    public override bool IsInCombat => isInCombat;

    public Dictionary<NPC_Legacy, TargetInfo> NPCToTargetInfo { get; } = [];

    public Dictionary<DamageTaker_Legacy, TargetInfo> DamageTakerToInfo { get; } = [];

    public Dictionary<Collider, TargetInfo> TriggerToTargetInfo { get; } = [];

    /// <summary>All creatures in the world.</summary>
    public List<TargetInfo> TargetInfos { get; } = [];

    /// <summary>Those within reach.</summary>
    public List<TargetInfo> AttackBoxTargetInfos { get; } = [];

    /// <summary>Whom the player faces.</summary>
    public DamageTaker_Legacy? PriorityTarget { get; internal set; }

    /// <summary>The same if it is within reach.</summary>
    public DamageTaker_Legacy? AttackTarget { get; internal set; }

    public bool HasPriorityTarget => PriorityTarget.Exists();

    public bool HasAttackTarget => AttackTarget.Exists();

    /// <summary>Its last hit surprised its target.</summary>
    public bool WasStealthHit { get; private set; }

    public bool CanAutoAttack { get; private set; }

    /// <summary>All who fight the player are behind it.</summary>
    public bool IsEscaping { get; private set; }

    public Vector3 FightCenter => throw new NotImplementedException();

    public override float AttackPower => PlayerManager_Legacy.Instance.attackPower;

    public override float AttackSpeed => PlayerManager_Legacy.Instance.attackSpeed;

    public override Animator? Animator => FindInChildren<Animator>();

    public override float CritDamageMod => PlayerManager_Legacy.Instance.critDamage - 100;

    public override bool IsStunned => Find<PlayerStunController_Legacy>() is { IsStunned: true };

    public void Initialize() { }

    /// <summary>Strikes whoever is within reach.</summary>
    public void Attack(Action? animationEndCallback) => throw new NotImplementedException();

    public bool IsBossFight() => throw new NotImplementedException();

    public bool IsTargetAlive(DamageTaker_Legacy damageTaker) => damageTaker.CurLifeState == DamageTaker_Legacy.LifeState.Alive;

    public bool IsInFront(DamageTaker_Legacy damageTaker) => throw new NotImplementedException();

    public bool CanBePriorityTarget(DamageTaker_Legacy damageTaker) => throw new NotImplementedException();

    public bool CanAttackTarget(TargetInfo info) => throw new NotImplementedException();

    /// <summary>Somebody is after the player itself.</summary>
    public bool IsPlayerBeingTargeted() => throw new NotImplementedException();

    protected override void OnDealerUpdate() { }

    protected override string? GetAttackTrigger() => throw new NotImplementedException();

    protected override float CalculateCritChancePercent(DamageTaker_Legacy target) => PlayerManager_Legacy.Instance.critChance;

    /// <summary>What the player knows of a creature.</summary>
    public sealed class TargetInfo(NPC_Legacy npc)
    {
        public NPC_Legacy NPC { get; } = npc;

        public DamageTaker_Legacy DamageTaker => NPC.DamageTaker;

        public float Priority { get; private set; }

        /// <summary>Height left out.</summary>
        public float SqrDistance { get; private set; } = float.MaxValue;

        /// <summary>From where the player looks, degrees.</summary>
        public float Angle { get; private set; } = float.MaxValue;

        public bool IsInAttackBox { get; private set; }

        public bool InCombatSector { get; private set; }

        public bool InEscapeSector { get; private set; }

        public bool InStartAttackSector { get; private set; }
    }

    public readonly record struct InCombatStateChangedArgs(ChangeCombatStateCause cause);

    public readonly record struct TargetChangedArgs(DamageTaker_Legacy? newTarget);
}
