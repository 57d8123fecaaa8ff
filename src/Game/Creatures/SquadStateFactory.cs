/// <summary>Makes the states of squads.</summary>
public sealed class SquadStateFactory;
