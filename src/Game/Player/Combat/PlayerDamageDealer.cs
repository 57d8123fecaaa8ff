/// <summary>The player's attacks.</summary>
public sealed class PlayerDamageDealer : DamageDealer
{
    private PlayerCombatModel combatModel = null!;

    public override DamageDealerModel DamageDealerModel => combatModel.damageDealer;

    /// <summary>There is a target that the player would strike without being told to.</summary>
    public bool CanAutoAttack => combatModel.HasAttackTarget ? throw new NotImplementedException() : false;

    public void Construct(PlayerCombatModel combatModel) => this.combatModel = combatModel;
}
