/// <summary>Goes with the player.</summary>
public sealed class CompanionFollowState_Legacy : SquadState_Legacy;
