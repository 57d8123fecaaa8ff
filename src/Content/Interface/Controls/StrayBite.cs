using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Answers the key to act where nothing is within reach of it: the fish swims up to whoever is near and bites, or snaps at the
/// water. Held, the key goes on with that after a fight or a meal.
/// </summary>
internal sealed class StrayBite : Component
{
    /// <summary>Seconds in which something may still come within reach, and in which the fish gets to whoever is near.</summary>
    private const float Patience = 0.25f, Way = 2.5f;

    private PlayerModel player = null!;
    private float pressedAt = float.PositiveInfinity;

    /// <summary>The last press is still to be answered: there was neither a meal nor anybody within reach.</summary>
    private bool isStray;

    /// <summary>Other buttons take over.</summary>
    private bool IsBusy => player.IsMealNext || player.satiety.consumedFood is not null || player.combat.IsInCombat;

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnUpdate()
    {
        if (Keys.WentDown(KeyCode.F)) { (pressedAt, isStray) = (Time.Now, !IsBusy && !player.combat.HasAttackTarget); }
        float waited = Time.Now - pressedAt;
        if (waited < Patience) { return; }
        bool isHeld = Keys.IsHeld(KeyCode.F);
        isStray &= !IsBusy && (isHeld || (waited < Way && player.combat.damageDealer.curAttackDamageInfo is null));
        if (isStray || (isHeld && !IsBusy && !player.combat.HasAttackTarget)) { Input.OnAttack(); }
    }
}
