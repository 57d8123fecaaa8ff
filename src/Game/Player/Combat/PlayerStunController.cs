/// <summary>The player's stuns.</summary>
public sealed class PlayerStunController : StunController
{
    private PlayerCombatConfig playerCombatConfig = null!;
    private PlayerCombatModel playerCombatModel = null!;

    public override float StunChance => playerCombatConfig.stunChance;

    public override float StunDuration => playerCombatConfig.stunDuration;

    public void Construct(PlayerManager playerManager, PlayerCombatModel playerCombatModel)
    {
        playerCombatConfig = playerManager.combatConfig;
        this.playerCombatModel = playerCombatModel;
    }

    /// <summary>
    /// Setup needs the combat model, so Construct has to come before the component starts. From
    /// then on each hit the player's damage dealer inflicts can stun, and the player itself can be
    /// stunned.
    /// </summary>
    protected override void OnStart() => Setup(playerCombatModel.stun, playerCombatModel.damageTaker, playerCombatModel.damageDealer);
}
