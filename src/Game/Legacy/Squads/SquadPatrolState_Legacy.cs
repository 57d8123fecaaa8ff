/// <summary>Walks about its habitat.</summary>
public sealed class SquadPatrolState_Legacy : SquadState_Legacy;
