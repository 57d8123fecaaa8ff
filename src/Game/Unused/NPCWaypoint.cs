/// <summary>A point of a route.</summary>
public sealed class NPCWaypoint : Component, RouteSolver.IWaypoint
{
    public float WaitTime { get; init; }

    public Vector3 Position => Transform.Position;
}
