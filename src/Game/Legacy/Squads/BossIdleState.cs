/// <summary>A boss and its convoy stand at their posts.</summary>
public sealed class BossIdleState : SquadState_Legacy;
