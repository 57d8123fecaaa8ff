/// <summary>A point of a route.</summary>
public sealed class NPCWaypoint : Component;
