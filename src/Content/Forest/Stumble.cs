namespace Shoalkin.Content;

/// <summary>
/// Whoever strikes at the player's wolf and hits the air loses its balance: there is time to run back to it and to bite it twice
/// before it strikes again.
/// </summary>
internal sealed class Stumble : Component
{
    /// <summary>Seconds.</summary>
    private const float Duration = 2.6f;

    /// <summary>The same after a blow from which one has to run farther away.</summary>
    private const float LongDuration = 3.2f;

    protected override void OnCreate() => DamageDealer_Legacy.Missed += OnMissed;

    protected override void OnDestroy() => DamageDealer_Legacy.Missed -= OnMissed;

    private static void OnMissed(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (hit is not { target: PlayerDamageTaker_Legacy, attacker: NPCDamageDealer_Legacy { Npc: var animal, Blow: var blow } }) { return; }
        float duration = blow.Run > 0 || blow.IsSweep ? LongDuration : Duration;
        // From other stuns the mighty recover sooner.
        if (animal.Rank == EnemyRank.MiniBoss) { duration /= EnemyManager_Legacy.Required.minibossReceivedStunMult; }
        PlayerSpawner_Legacy.Player!.StunController.Stun(animal.DamageTaker, isMiniStun: true, duration);
    }
}
