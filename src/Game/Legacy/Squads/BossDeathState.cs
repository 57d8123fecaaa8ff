/// <summary>The last boss goes where it will die.</summary>
public sealed class BossDeathState : SquadState_Legacy;
