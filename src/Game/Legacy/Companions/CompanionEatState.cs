/// <summary>Eats what the player has given it.</summary>
public sealed class CompanionEatState : SquadState_Legacy;
