/// <summary>Finds somebody who walks places to go to around the older generation's player, and ways out where it is stuck.</summary>
/// <param name="agent">Who strolls.</param>
/// <param name="radius">The room that it takes.</param>
/// <param name="getWalkSpace">How far from the player it may go.</param>
public sealed class PlayerStroller(NavAgent agent, float radius, Func<float> getWalkSpace)
{
    private const int maxSpeedMeasurements = 10;

    /// <summary>Metres per second, and metres from where it was, below which it does not get on.</summary>
    private const float restingSpeed = 0.01f;

    /// <summary>By how much farther than the walk space its way may lead from the player.</summary>
    private const float detour = 1.5f;

    private readonly NavPath path = new();
    private readonly Timer unstuckCooldown = new(3, Timer.StartState.Expired);
    private readonly Timer speedMeasureTimer = new(0.5f, Timer.StartState.Expired);
    private readonly Queue<(float Speed, Vector3 Position)> measurements = new(maxSpeedMeasurements + 1);
    private Vector3 startPosition = agent.Transform.Position;

    /// <summary>So near to the player's middle it does not come.</summary>
    public float LeastDistance => radius + Math.Max(radius, FollowedPlayer.Radius);

    private float AverageSpeed
    {
        get
        {
            float sum = 0;
            foreach (var (speed, _) in measurements)
            {
                sum += speed;
            }
            return measurements.Count == 0 ? float.MaxValue : sum / measurements.Count;
        }
    }

    public void GoOn()
    {
        GoTo(FollowedPlayer.IsDigging ? RoomToDig.FindPlaceBeside(agent.Transform.Position) : FindPlace());
        agent.IsStopped = false;
    }

    /// <summary>To be called every frame on the way.</summary>
    public void FreeIfStuck(float deltaTime)
    {
        MeasureSpeed(deltaTime);
        unstuckCooldown.Tick(deltaTime);
        bool isStuck = AverageSpeed <= restingSpeed || (agent.Transform.Position - startPosition).IsShorter(restingSpeed);
        if (!isStuck || !unstuckCooldown.Expired) { return; }

        // To the left or right of the player.
        var side = Vector3.Cross(FollowedPlayer.Position - agent.Transform.Position, Vector3.UnitY).Normalized() * (Dice.Float(-1, 1) >= 0 ? 1 : -1);
        GoTo(FollowedPlayer.Position + (side * Dice.Float(3 * PlayerManager_Legacy.Required.ObstacleRadius, getWalkSpace())));
    }

    /// <summary>Anywhere near the player but between it and its eyes.</summary>
    private Vector3 FindPlace()
    {
        var direction = new Vector3(Dice.Float(-1, 1), 0, Dice.Float(-1, 1)).Normalized();
        return FollowedPlayer.Position + ((Vector3.Dot(direction, FollowedPlayer.View) < -0.5f ? -direction : direction) * Dice.Float(LeastDistance, getWalkSpace()));
    }

    private void GoTo(Vector3 point)
    {
        unstuckCooldown.Restart();
        if (NavMeshUtils.SamplePositionIterative(point, out var place, 2, 20, 4) && StaysNear(place.Position)) { agent.SetDestination(place.Position); }
    }

    /// <summary>To the foot of a cliff the way may lead round the whole hill.</summary>
    private bool StaysNear(Vector3 place)
    {
        if (!Navigation.FindPath(agent.Transform.Position, place, agent.AreaMask, path)) { return false; }
        float reach = getWalkSpace() * detour;
        foreach (var corner in path.Corners[1..])
        {
            if (!(corner - FollowedPlayer.Position).IsShorter(reach)) { return false; }
        }
        return true;
    }

    private void MeasureSpeed(float deltaTime)
    {
        speedMeasureTimer.Tick(deltaTime);
        if (!speedMeasureTimer.Expired) { return; }
        speedMeasureTimer.Restart();
        if (agent.IsOnLink) { return; }
        measurements.Enqueue((agent.Velocity.Length(), agent.Transform.Position));
        if (measurements.Count > maxSpeedMeasurements) { startPosition = measurements.Dequeue().Position; }
    }
}
