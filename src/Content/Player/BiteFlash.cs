/*
 * Listens to the hits the player's damage dealer inflicts and makes the body of the creature hit
 * flash. Construct has to come before OnStart, which already reads the player to subscribe;
 * OnDestroy ends the subscription.
 */
namespace Shoalkin.Content;

/// <summary>Whoever the player bites is white for a moment: red light is a warning, and never a wound.</summary>
internal sealed class BiteFlash : Component
{
    private PlayerModel player = null!;
    private NpcSystemModel creatures = null!;
    private NpcRegistry bodies = null!;

    public void Construct(PlayerModel player, NpcSystemModel creatures, NpcRegistry bodies) =>
        (this.player, this.creatures, this.bodies) = (player, creatures, bodies);

    protected override void OnStart() => player.combat.damageDealer.HitInflicted += OnHitInflicted;

    protected override void OnDestroy() => player.combat.damageDealer.HitInflicted -= OnHitInflicted;

    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        // Leads from the damage taker to its model and on to its body; a hit without a taker, or
        // on one missing from either table, passes without a flash.
        if (args.damageInfo.damageTaker is { } bitten && creatures.DamageTakerToNpcModel.TryGetValue(bitten, out var npc) && bodies.NpcModelToController.TryGetValue(npc, out var body))
        {
            body.SceneObject.Get<Threat>().Flash();
        }
    }
}
