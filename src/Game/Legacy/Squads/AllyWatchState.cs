/// <summary>Stands still and looks at the player.</summary>
public sealed class AllyWatchState : SquadState_Legacy;
