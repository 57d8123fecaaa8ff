using Shoalkin.Engine.Animation;

/// <summary>What the older generation's player strikes with.</summary>
public sealed class PlayerDamageDealer_Legacy : DamageDealer_Legacy
{
    public bool isInCombat;

    public static event EventHandler<ChangeCombatStateEventArgs>? InCombatStateChanged;

    public static event EventHandler? AttackTargetChanged;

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

    public bool HasAttackTarget { get; set; }

    /// <summary>Its last hit surprised its target.</summary>
    public bool WasStealthHit { get; private set; }

    public override float AttackPower => PlayerManager_Legacy.Instance.attackPower;

    public override float AttackSpeed => PlayerManager_Legacy.Instance.attackSpeed;

    public override Animator? Animator => FindInChildren<Animator>();

    public override float CritDamageMod => PlayerManager_Legacy.Instance.critDamage - 100;

    public override bool IsStunned => Find<PlayerStunController_Legacy>() is { IsStunned: true };

    protected override void OnDealerUpdate() { }

    protected override string? GetAttackTrigger() => throw new NotImplementedException();

    protected override float CalculateCritChancePercent(DamageTaker_Legacy target) => PlayerManager_Legacy.Instance.critChance;

    public readonly record struct ChangeCombatStateEventArgs(ChangeCombatStateCause cause);
}
