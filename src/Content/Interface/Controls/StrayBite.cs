using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Answers the key to act where nothing is within reach of it: the fish swims up to whoever is near and bites, or snaps at the
/// water.
/// </summary>
internal sealed class StrayBite : Component
{
    /// <summary>Seconds in which something may still come within reach, and in which the fish gets to whoever is near.</summary>
    private const float Patience = 0.25f, Way = 1.5f;

    private PlayerModel player = null!;
    private float pressedAt = float.PositiveInfinity;

    /// <summary>Other buttons take over, or it has snapped. Whoever holds the key on wants whoever comes next.</summary>
    private bool IsAnswered =>
        player.satiety is { CanEat: true } or { isEating: true } || player.combat.IsInCombat
        || (player.combat.damageDealer.curAttackDamageInfo is not null && !Keys.IsHeld(KeyCode.F));

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.F)) { pressedAt = Time.Now; }
        float waited = Time.Now - pressedAt;
        if (waited < Patience || (waited > Way && !Keys.IsHeld(KeyCode.F))) { return; }
        if (IsAnswered) { pressedAt = float.PositiveInfinity; }
        else { Input.OnAttack(); }
    }
}
