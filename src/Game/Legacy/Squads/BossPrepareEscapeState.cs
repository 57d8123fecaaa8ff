/// <summary>A boss has had enough, and gathers its strength to leave.</summary>
public sealed class BossPrepareEscapeState : SquadState_Legacy;
