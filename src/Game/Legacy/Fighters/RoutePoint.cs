/// <summary>Where a phase of a route ends.</summary>
/// <param name="time">Seconds from the start of the route.</param>
/// <param name="speed">The speed that was reached.</param>
/// <param name="position">The place that was reached.</param>
/// <param name="direction">Of the way there.</param>
/// <param name="type">What the phase was.</param>
public sealed record RoutePoint(double time, float speed, Vector3 position, Vector3 direction, RoutePoint.Type type)
{
    public enum Type
    {
        Waiting = 0,
        UniformMotion = 1,
        Acceleration = 2,
        Deceleration = 3,
    }
}
