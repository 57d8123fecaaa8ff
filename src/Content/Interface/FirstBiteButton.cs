using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Bites whoever is within reach before there is a fight: nobody else begins one with the harmless, or with who has noticed
/// nothing. Food that lies there comes first.
/// </summary>
internal sealed class FirstBiteButton : HeldButton
{
    private PlayerModel player = null!;

    public void Construct(PlayerModel playerModel) => player = playerModel;

    /// <summary>The buttons beside it tell when that changes.</summary>
    public override bool NeedToBeEnabled() => player.combat is { IsInCombat: false, HasAttackTarget: true } && !player.satiety.CanEat;

    protected override void Act() => Input.OnAttack();
}
