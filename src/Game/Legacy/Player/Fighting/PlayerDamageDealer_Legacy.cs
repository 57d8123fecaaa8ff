/// <summary>What the older generation's player strikes with.</summary>
public sealed class PlayerDamageDealer_Legacy : DamageDealer_Legacy
{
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

    public bool IsInCombat { get; set; }

    public bool HasAttackTarget { get; set; }

    public readonly record struct ChangeCombatStateEventArgs(ChangeCombatStateCause cause);
}
