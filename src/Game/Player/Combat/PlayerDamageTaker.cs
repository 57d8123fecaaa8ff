/// <summary>The player's health.</summary>
public sealed class PlayerDamageTaker : DamageTaker
{
    private PlayerCombatModel combatModel = null!;

    public override DamageTakerModel DamageTakerModel => combatModel.damageTaker;

    public void Construct(PlayerCombatModel combatModel) => this.combatModel = combatModel;
}
