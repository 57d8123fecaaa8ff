using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Bites whoever is within reach before there is a fight: nobody else begins one with the harmless, or with who has noticed
/// nothing. It also leads up to the player's opponent, past food that lies there.
/// </summary>
internal sealed class FirstBiteButton : HeldButton
{
    private PlayerModel player = null!;

    public void Construct(PlayerModel playerModel) => player = playerModel;

    public override bool NeedToBeEnabled() => !player.IsMealNext && (player.satiety.CanEat || player.combat.opponent is not null);

    protected override void OnUpdate()
    {
        UpdateActiveState();
        base.OnUpdate();
    }

    protected override void Act() => Input.OnAttack();
}
