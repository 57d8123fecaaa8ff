/// <summary>Somebody who is in a fight or not: the player, or a squad as a whole.</summary>
public interface ICombatStateModel
{
    bool IsInCombat { get; set; }
}
