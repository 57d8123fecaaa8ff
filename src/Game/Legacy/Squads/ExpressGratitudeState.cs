/// <summary>Thanks the player, and waits a moment.</summary>
public sealed class ExpressGratitudeState : SquadState_Legacy;
