/// <summary>How the older generation's player stuns others, and is stunned.</summary>
public sealed class PlayerStunController_Legacy : StunController_Legacy
{
    public override DamageDealer_Legacy DamageDealer => PlayerSpawner_Legacy.Player!.DamageDealer;

    public override DamageTaker_Legacy DamageTaker => PlayerSpawner_Legacy.Player!.DamageTaker;

    public override float StunChance =>
        PlayerSpawner_Legacy.Player!.DamageDealer.WasStealthHit && Tuning.stealthAlwaysStun > 0.5f ? 100 : Tuning.stunChance;

    public override float StunDuration => Tuning.stunDuration;

    public override bool HasImmunity => base.HasImmunity || Tuning.stunImmunity;

    public float MiniStunDuration => Tuning.miniStunDuration;

    /// <summary>Percent.</summary>
    public float MiniStunOnCritChance => Tuning.miniStunOnCritChance;

    /// <summary>How likely whoever stuns the player is stunned in return, in percent.</summary>
    public float CounterMiniStunChance => Tuning.counterMiniStunChance;

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Required;

    /// <summary>Dazes all who fight within so many metres, for so many seconds. Says whether there was anybody.</summary>
    public bool StunAround(float radius, float duration)
    {
        if (EnemySpawner_Legacy.Instance is not { } spawner) { return false; }
        bool hasHit = false;
        foreach (var squad in spawner.SpawnedSquads)
        {
            if (squad is not { IsEnemy: true, IsInCombat: true }) { continue; }
            foreach (var member in squad.AliveMembers)
            {
                if (!(member.Position - Transform.Position).IsShorter(radius)) { continue; }
                Stun(member.DamageTaker, isMiniStun: true, duration);
                hasHit = true;
            }
        }
        return hasHit;
    }

    // After the base, which rolls for an ordinary stun first.
    protected override void OnInitialize() => DamageDealer.HitOccured += OnOwnHitOccured;

    protected override void OnReceiveStun(StunController_Legacy sender, bool isMiniStun, float time)
    {
        if (Dice.Float(0, 100) < CounterMiniStunChance) { Stun(sender.DamageTaker, true, MiniStunDuration); }
    }

    private void OnOwnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (MiniStunOnCritChance <= 0 || hit.target is null) { return; }
        if (Dice.Float(0, 100) < MiniStunOnCritChance && hit.isCritical) { Stun(hit.target, true, MiniStunDuration); }
    }
}
