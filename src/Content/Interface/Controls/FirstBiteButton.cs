using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Bites whoever is within reach before there is a fight: nobody else begins one with the harmless, or with who has noticed
/// nothing. In a fight it leads back to the foe whoever has darted off. Food that lies there comes first.
/// </summary>
internal sealed class FirstBiteButton : HeldButton
{
    private PlayerModel player = null!;

    public void Construct(PlayerModel playerModel) => player = playerModel;

    /// <summary>The buttons beside it tell when that changes.</summary>
    public override bool NeedToBeEnabled() => !player.satiety.CanEat && player.combat.HasAttackTarget != player.combat.IsInCombat && (player.combat.HasAttackTarget || player.combat.opponent is not null);

    protected override void Act() => Input.OnAttack();
}
