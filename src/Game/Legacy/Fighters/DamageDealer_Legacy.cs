/// <summary>What a fighter of the older generation strikes with.</summary>
public class DamageDealer_Legacy : Component
{
    public delegate void KillHandler(DamageDealer_Legacy killer, DamageTaker_Legacy target);

    public static event KillHandler? Killed;
}
