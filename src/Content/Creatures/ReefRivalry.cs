namespace Shoalkin.Content;

/// <summary>Blows at the player become as hard as it can stand.</summary>
internal sealed class ReefRivalry : Rivalry
{
    private PlayerModel player = null!;
    private NpcCombatConfig enemies = null!;

    protected override int Level => player.progress.level;

    protected override float Health => player.combat.damageTaker.CurHealthPerc;

    public void Construct(PlayerModel playerModel, NpcManager npcManager) => (player, enemies) = (playerModel, npcManager.npcCombatConfig);

    protected override void OnEnable() => player.combat.IsInCombatStateChanged += OnIsInCombatStateChanged;

    protected override void OnDisable() => player.combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;

    protected override void Match(float share) => enemies.rivalForce = share;

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args)
    {
        OnFightChanged(isWon: args.cause == PlayerCombatModel.ChangeCombatStateCause.WonFight);
        if (args.cause == PlayerCombatModel.ChangeCombatStateCause.Died) { OnDefeat(); }
    }
}
