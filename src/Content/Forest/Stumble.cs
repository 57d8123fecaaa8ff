namespace Shoalkin.Content;

/// <summary>Whoever strikes at the player's wolf and hits the air loses its balance: for a moment it can be bitten and does not strike.</summary>
internal sealed class Stumble : Component
{
    /// <summary>Seconds. Mighty ones are back on their feet in half of that, as after any stun.</summary>
    private const float Duration = 1.6f;

    /// <summary>The same for whoever has run past it, which has to be caught up with.</summary>
    private const float AfterRun = 5;

    protected override void OnCreate() => DamageDealer_Legacy.Missed += OnMissed;

    protected override void OnDestroy() => DamageDealer_Legacy.Missed -= OnMissed;

    private static void OnMissed(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (hit is { target: PlayerDamageTaker_Legacy, attacker: NPCDamageDealer_Legacy { Npc: var animal, Blow: var blow } })
        {
            PlayerSpawner_Legacy.Player!.StunController.Stun(animal.DamageTaker, isMiniStun: true, blow.Run > 0 ? AfterRun : Duration);
        }
    }
}
