/// <summary>
/// Tells where somebody is who walks along the same points again and again: it speeds up, walks on, and brakes for those
/// points at which it waits.
/// </summary>
public sealed class RouteSolver
{
    /// <summary>
    /// Each entry closes a segment: it holds the time, speed and place at its end, and the
    /// direction and type of the movement that leads there. Solve therefore reads a segment from
    /// two neighbouring entries.
    /// </summary>
    private readonly List<RoutePoint> route = [];
    private readonly float maxMoveSpeed;
    private readonly float acceleration;

    /// <param name="waypoints">At least one. The last leads back to the first.</param>
    /// <param name="maxMoveSpeed">A second.</param>
    /// <param name="acceleration">A second, also for braking; 0 for one that is at its speed at once.</param>
    public RouteSolver(IReadOnlyList<IWaypoint> waypoints, float maxMoveSpeed, float acceleration)
    {
        this.maxMoveSpeed = maxMoveSpeed;
        this.acceleration = acceleration;
        var first = waypoints[0].Position;
        // At rest at time 0, so that the first leg has an entry to build on. The wait at this
        // waypoint comes at the end of the last leg.
        route.Add(new RoutePoint(0, 0, first, (first - waypoints[^1].Position).Normalized(), RoutePoint.Type.Waiting));
        for (int i = 0; i < waypoints.Count; i++)
        {
            AddLeg(waypoints[i].Position, waypoints[(i + 1) % waypoints.Count]);
        }
    }

    public interface IWaypoint
    {
        /// <summary>Seconds.</summary>
        float WaitTime { get; }

        Vector3 Position { get; }
    }

    public (Vector3 Position, Vector3 Direction) Solve(double time)
    {
        double total = route[^1].time;
        // A single waypoint without a wait gives a total of 0, and the remainder below would be
        // NaN.
        if (!(total > 0)) { return (route[0].position, route[0].direction); }
        time %= total;
        int next = 1;
        // The remainder is less than the total, so the search ends at the last entry at the
        // latest.
        while (route[next].time < time) { next++; }
        var (from, to) = (route[next - 1], route[next]);
        float passed = (float)(time - from.time);
        float distance = to.type switch
        {
            RoutePoint.Type.UniformMotion => maxMoveSpeed * passed,
            RoutePoint.Type.Acceleration => (from.speed * passed) + (acceleration * passed * passed / 2),
            RoutePoint.Type.Deceleration => (from.speed * passed) - (acceleration * passed * passed / 2),
            _ => 0,
        };
        return (MathUtils.MoveTowards(from.position, to.position, distance), to.direction);
    }

    private void AddLeg(Vector3 start, IWaypoint end)
    {
        var direction = (end.Position - start).Normalized();
        float length = Vector3.Distance(start, end.Position);
        float covered = 0;
        bool stops = end.WaitTime > 0;
        // From v² / 2a. With speed 2, acceleration 1 and a leg of 10 from rest to a stop, speeding
        // up takes 2 s over 2, braking the same, and the 6 between them take 3 s.
        float brakingDistance = acceleration > 0 ? maxMoveSpeed * maxMoveSpeed / (2 * acceleration) : 0;

        // A leg without a stop hands its final speed to the next, which goes on speeding up from
        // there if the limit was not reached.
        if (acceleration > 0 && route[^1].speed < maxMoveSpeed) { ChangeSpeed(maxMoveSpeed, acceleration, RoutePoint.Type.Acceleration); }
        if (length - covered > 0 && (brakingDistance < length - covered || !stops))
        {
            float distance = length - covered - (stops ? brakingDistance : 0);
            Add(distance / maxMoveSpeed, distance, maxMoveSpeed, RoutePoint.Type.UniformMotion);
        }
        // Without acceleration the steady part has covered the whole leg, so this is skipped and
        // nothing is divided by zero.
        if (stops && length - covered > 0) { ChangeSpeed(0, -acceleration, RoutePoint.Type.Deceleration); }
        if (stops) { Add(end.WaitTime, length - covered, 0, RoutePoint.Type.Waiting); }

        void ChangeSpeed(float target, float change, RoutePoint.Type type)
        {
            float speed = route[^1].speed;
            float time = (target - speed) / change;
            float distance = (speed * time) + (change * time * time / 2);
            float rest = length - covered;
            if (rest < distance)
            {
                // The leg ends before the target speed is reached, so the time comes from the
                // distance left. From rest with acceleration 1 and 0.5 to go, that is 1 s and a
                // final speed of 1.
                time = speed.NearlyEqual(0) ? MathF.Sqrt(rest / (change / 2)) : FirstPositive(MathUtils.SolveQuadraticEquation(change / 2, speed, -rest));
                distance = rest;
            }
            Add(time, distance, Math.Clamp(speed + (change * time), 0, maxMoveSpeed), type);
        }

        void Add(float time, float distance, float speed, RoutePoint.Type type)
        {
            covered += distance;
            route.Add(new RoutePoint(route[^1].time + time, speed, start + (direction * covered), direction, type));
        }
    }

    private static float FirstPositive(float[] roots) => Array.Find(roots, static root => root > 0);
}
