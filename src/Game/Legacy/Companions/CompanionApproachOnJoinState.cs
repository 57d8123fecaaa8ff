/// <summary>Greets the player whom it has just joined.</summary>
public sealed class CompanionApproachOnJoinState : SquadState_Legacy;
