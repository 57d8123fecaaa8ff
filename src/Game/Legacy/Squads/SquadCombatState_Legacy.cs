/// <summary>Fights the targets that its members are given.</summary>
public sealed class SquadCombatState_Legacy : SquadState_Legacy;
