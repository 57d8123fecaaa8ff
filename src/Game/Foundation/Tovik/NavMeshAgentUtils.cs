using System.Runtime.CompilerServices;

namespace Tovik;

/// <summary>Finer control over how agents speed up, turn and come to rest.</summary>
public static class NavMeshAgentUtils
{
    /// <summary>How much a turn slows an agent down, for each second and half circle.</summary>
    private const float corneringRate = 22.222f;

    /// <summary>The frame in which an agent's speed was last set here. It forgets agents that are gone.</summary>
    private static readonly ConditionalWeakTable<NavAgent, StrongBox<int>> agentMaxSpeedUpdateFrame = [];

    /// <summary>Steers the agent by hand: it turns evenly towards where it wants to go, and slows down in turns.</summary>
    /// <param name="navAgent">The agent, whose velocity is set.</param>
    /// <param name="curVelocity">Kept by the caller from call to call.</param>
    /// <param name="curSpeed">Kept by the caller from call to call.</param>
    /// <param name="deltaTime">Seconds.</param>
    /// <param name="rotationSpeed">Degrees a second.</param>
    /// <param name="corneringSlowingPerc">How much turns slow the agent down, in percent.</param>
    /// <param name="clampSpeedOnCloseDistance">Close to its destination the agent goes there straight, so that it does not circle around it.</param>
    public static void UpdateVelocity(
        NavAgent navAgent,
        ref Vector3 curVelocity,
        ref float curSpeed,
        float deltaTime,
        float rotationSpeed,
        float corneringSlowingPerc,
        bool clampSpeedOnCloseDistance = true)
    {
        if (deltaTime.NearlyEqual(0)) { return; }
        if (navAgent.Acceleration.NearlyEqual(0) || rotationSpeed.NearlyEqual(0))
        {
            Log.Error("CalculateVelocity невалидные аргументы");
            return;
        }
        // Something else brought the agent to rest.
        if (navAgent.Velocity == Vector3.Zero && curSpeed > 0) { (curSpeed, curVelocity) = (0, Vector3.Zero); }

        var desired = navAgent.DesiredVelocity;
        if (curVelocity == desired)
        {
            navAgent.Velocity = curVelocity;
            return;
        }

        float desiredSpeed = desired.Length();
        var heading = curVelocity == Vector3.Zero ? navAgent.Transform.Forward : curVelocity;
        heading = Vector3.Transform(heading, QuaternionUtils.GetRotation(heading, desired, rotationSpeed * deltaTime)).Normalized();
        bool isAligned = Vector3.Dot(heading, desired.Normalized()).NearlyEqual(1);
        if (clampSpeedOnCloseDistance && !isAligned && navAgent.Enabled && navAgent.RemainingDistance < navAgent.Radius)
        {
            var velocity = curVelocity + ((desired - curVelocity).Normalized() * navAgent.Acceleration * deltaTime);
            curSpeed = Math.Min(velocity.Length(), desiredSpeed);
            curVelocity = velocity.Normalized() * curSpeed;
            navAgent.Velocity = curVelocity;
            return;
        }

        float acceleration = desiredSpeed >= curSpeed ? navAgent.Acceleration : -navAgent.Acceleration;
        var (slowest, fastest) = (Math.Min(desiredSpeed, curSpeed), Math.Max(desiredSpeed, curSpeed));
        MovementUtils.CalculateSpeed(ref curSpeed, out float frameSpeed, deltaTime, acceleration, slowest, fastest);
        float slowing = deltaTime * corneringSlowingPerc / 100 * LevelAngle(heading, desired) / 180 * corneringRate;
        float kept = 1 - Math.Clamp(slowing, 0, 1);
        curSpeed *= kept;
        curVelocity = heading * curSpeed;
        navAgent.Velocity = heading * frameSpeed * kept;
    }

    /// <summary>Sets the agent's speed: it accelerates up to the maximum and brakes in time for its destination.</summary>
    public static void UpdateSpeedCustom(NavAgent agent, float speedMaximum, float acceleration, float deceleration, float deltaTime)
    {
        agentMaxSpeedUpdateFrame.GetOrCreateValue(agent).Value = Time.Frame;

        float brakingDistance = speedMaximum / deceleration * speedMaximum / 2;
        float distance = Math.Max(agent.RemainingDistance - agent.StoppingDistance, 0);
        float speed = distance > brakingDistance
            ? Approach(agent.Speed, speedMaximum, acceleration * deltaTime)
            : speedMaximum * distance / brakingDistance;
        // Never quite at rest before the end of the way.
        agent.Speed = distance > 0 ? Math.Max(Math.Min(speed, speedMaximum), 0.1f) : 0;
    }

    /// <summary>Brings an agent that is faster than <see cref="UpdateSpeedCustom"/> now wants it down to that speed, softly.</summary>
    /// <param name="rate">Part of what is too much that goes in a second, at first.</param>
    public static void SlowDown(NavAgent agent, float rate, float deltaTime)
    {
        if (deltaTime == 0 || !CheckForCustomSpeedControl(agent)) { return; }
        float speed = agent.Velocity.Length();
        if (speed <= agent.Speed) { return; }
        float slower = Math.Min(
            MathUtils.LerpByExpDecay(speed, agent.Speed, rate, deltaTime), Approach(speed, agent.Speed, agent.Acceleration * deltaTime));
        agent.Velocity = agent.Velocity.Normalized() * slower;
    }

    /// <summary>Whether <see cref="UpdateSpeedCustom"/> set this agent's speed in this frame or the one before.</summary>
    public static bool CheckForCustomSpeedControl(NavAgent agent) =>
        agentMaxSpeedUpdateFrame.TryGetValue(agent, out var frame) && frame.Value >= Time.Frame - 1;

    /// <summary>Stops the agent and turns its object to a point, as seen from above. To be called every frame. Says whether it looks there.</summary>
    public static bool LookAt(NavAgent agent, Vector3 target, float degrees)
    {
        agent.IsStopped = true;
        return TurnTo(agent.Transform, target - agent.Transform.Position, degrees);
    }

    /// <summary>Turns an object about the world's up, by so many degrees at most. Says whether it looks along the way.</summary>
    public static bool TurnTo(Transform transform, Vector3 way, float degrees)
    {
        if (way.X == 0 && way.Z == 0) { return true; }
        float yaw = transform.Yaw;
        float rest = Angles.Delta(yaw, Angles.HeadingOf(way));
        transform.Rotation = Angles.FromEuler(0, yaw + Math.Clamp(rest, -degrees, degrees));
        return Math.Abs(rest) < 1;
    }

    /// <summary>Whether the agent has nothing left to go. One that cannot go anywhere has reached its destination, too.</summary>
    public static bool HasReachedDestination(NavAgent navAgent)
    {
        bool isOffMesh = !navAgent.IsOnMesh && !navAgent.IsOnLink;
        if (isOffMesh || navAgent.IsStopped) { return true; }
        if (!navAgent.IsPathPending && (!navAgent.HasPath || navAgent.RemainingDistance <= navAgent.StoppingDistance)) { return true; }
        return (navAgent.Destination - navAgent.Transform.Position).IsShorter(Math.Max(navAgent.StoppingDistance, 0.01f));
    }

    private static float Approach(float value, float target, float step) =>
        Math.Abs(target - value) <= step ? target : value + MathF.CopySign(step, target - value);

    /// <summary>The angle between two directions seen from above, 0..180.</summary>
    private static float LevelAngle(Vector3 one, Vector3 other) =>
        MathF.Atan2(Math.Abs((one.X * other.Z) - (one.Z * other.X)), (one.X * other.X) + (one.Z * other.Z)) * Angles.ToDegrees;
}
