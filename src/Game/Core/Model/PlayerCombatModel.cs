using System.Runtime.Serialization;
using Newtonsoft.Json;

/// <summary>The player as a combatant, and how it sees the others.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class PlayerCombatModel(PlayerCombatConfig combatConfig) : ICombatStateModel, IDeserializationCallback
{
    [JsonProperty] public readonly DamageDealerModel damageDealer = new(combatConfig.attackPower);
    [JsonProperty] public readonly DamageTakerModel damageTaker = new(combatConfig.maxHealth);
    public readonly IncapacitationModel incapacitation = new();
    public readonly StunModel stun = new();

    /// <summary>Who may be attacked from where the player is.</summary>
    public List<DamageTakerModel> attackRangeTargets = [];

    public Dictionary<DamageTakerModel, float> targetToPriority = [];

    /// <summary>Degrees between the player's forward direction and the way to the other.</summary>
    public Dictionary<DamageTakerModel, float> targetToAngle = [];

    /// <summary>Who is in the sector behind the player.</summary>
    public HashSet<DamageTakerModel> escapeSectorTargets = [];

    /// <summary>Whom the player fights or is about to, within reach or not. Only <see cref="PlayerOpponent"/> decides that.</summary>
    public DamageTakerModel? opponent;

    public PlayerOpponent.Reason opponentReason;

    /// <summary>Percentage of their hearing distance at which enemies hear the player.</summary>
    public float detectability;

    /// <summary>The next hit kills outright.</summary>
    public bool isInstantKillReady;

    /// <summary>Who has missed the player and shows its weak spot.</summary>
    public DamageTakerModel? exposed;

    /// <summary>When somebody last struck at somebody else near the player, or the player did.</summary>
    public float lastBlowTime = float.NegativeInfinity;

    private DamageTakerModel? attackTarget;

    public event EventHandler<IsInCombatStateChangedArgs>? IsInCombatStateChanged;

    public event EventHandler? AttackTargetChanged;

    public enum ChangeCombatStateCause
    {
        EnteredFight = 0,
        EscapedFight = 1,
        WonFight = 2,
        Died = 3,
    }

    /// <summary>Announced apart from the change, by <see cref="NotifyIsInCombatStateChanged"/>, with its cause.</summary>
    public bool IsInCombat { get; set; }

    /// <summary>What squads and family go by. It is the same one: the player bites nobody else.</summary>
    public DamageTakerModel? priorityTarget => attackTarget;

    public bool HasPriorityTarget => HasAttackTarget;

    public bool HasAttackTarget => attackTarget is not null;

    /// <summary>The opponent, if it is within attack range.</summary>
    public DamageTakerModel? AttackTarget
    {
        get => attackTarget;
        set
        {
            if (attackTarget == value) { return; }
            attackTarget = value;
            AttackTargetChanged?.Invoke(this, EventArgs.Empty);
        }
    }

    public void NotifyIsInCombatStateChanged(ChangeCombatStateCause cause) =>
        IsInCombatStateChanged?.Invoke(this, new IsInCombatStateChangedArgs(cause));

    public void OnDeserialization(object? sender)
    {
        attackRangeTargets = [];
        targetToPriority = [];
        targetToAngle = [];
        escapeSectorTargets = [];
    }

    public readonly record struct IsInCombatStateChangedArgs(ChangeCombatStateCause cause);
}
