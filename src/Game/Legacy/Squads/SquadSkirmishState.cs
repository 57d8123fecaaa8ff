/// <summary>Allies and enemies spar until the player comes near enough to matter.</summary>
public sealed class SquadSkirmishState : SquadState_Legacy;
