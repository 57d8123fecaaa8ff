using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Bites whoever is within reach before there is a fight: nobody else begins one with the harmless, or with who has noticed
/// nothing. In a fight it leads back to the foe whoever has darted off. Food that lies there comes first, unless the player goes
/// for somebody.
/// </summary>
internal sealed class FirstBiteButton : HeldButton
{
    private PlayerModel player = null!;
    private NpcSystemModel creatures = null!;

    /// <summary>The player's opponent is chosen only after a fight has begun, and nobody tells of it.</summary>
    private bool IsFoeAbout => creatures.FindNearestFighter(player.movement.Position) is not null;

    public void Construct(PlayerModel playerModel, NpcSystemModel npcSystemModel) => (player, creatures) = (playerModel, npcSystemModel);

    /// <summary>Food is there, but the key is for somebody.</summary>
    private bool IsFoodLeft => player.satiety is { NearestFoodToEat: not null, consumedFood: null } && player.combat.damageTaker.IsAlive;

    public override bool NeedToBeEnabled() =>
        !player.satiety.CanEat && (player.combat.IsInCombat ? !player.combat.HasAttackTarget && IsFoeAbout : player.combat.HasAttackTarget || IsFoodLeft);

    protected override void OnUpdate()
    {
        UpdateActiveState();
        base.OnUpdate();
    }

    protected override void Act() => Input.OnAttack();
}
