/// <summary>What a squad of the older generation is doing.</summary>
public abstract class SquadState_Legacy;
