/// <summary>Tells where somebody is who walks along the same points again and again.</summary>
public sealed class RouteSolver
{
    public RouteSolver(IReadOnlyList<IWaypoint> waypoints, float maxMoveSpeed, float acceleration) => throw new NotImplementedException();

    public (Vector3 Position, Vector3 Direction) Solve(double time) => throw new NotImplementedException();

    public interface IWaypoint
    {
        /// <summary>Seconds.</summary>
        float WaitTime { get; }

        Vector3 Position { get; }
    }
}
