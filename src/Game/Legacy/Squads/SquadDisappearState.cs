/// <summary>Leaves the world through a cave.</summary>
public sealed class SquadDisappearState : SquadState_Legacy;
