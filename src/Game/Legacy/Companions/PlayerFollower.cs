/// <summary>Keeps somebody who walks to its place beside the older generation's player, and at the player's pace.</summary>
public sealed class PlayerFollower(NavAgent agent)
{
    /// <summary>The longest time between two looks for the way, in seconds.</summary>
    private const float pathRecalcMinFrequency = 0.5f;

    /// <summary>Metres from the player from which on that time holds.</summary>
    private const float distanceToMinRecalcFrequency = 20;

    /// <summary>Seconds from full speed to rest.</summary>
    private const float preferredBrakeTime = 0.34f;

    /// <summary>Metres from which nobody makes out a wolf between the trees.</summary>
    private const float sight = 60;

    /// <summary>Metres from its paws to its ears: near the eye one may be out of the picture and the other in it.</summary>
    private const float height = 1.2f;

    private static readonly Vector3 sampleOffset = new(0, 2, 0);

    private readonly NavPath path = new();
    private float pathRecalcTime = float.MaxValue;

    private Vector3 Position => agent.Transform.Position;

    /// <summary>To be called every frame.</summary>
    /// <param name="deltaTime">Seconds.</param>
    /// <param name="areaMask">Where it may walk.</param>
    /// <param name="speedMaximum">Its own. It is always quick enough to catch up.</param>
    /// <param name="radius">The room that it takes.</param>
    /// <param name="isFree">Not while it crosses a gap.</param>
    public void Update(float deltaTime, int areaMask, float speedMaximum, float radius, bool isFree)
    {
        speedMaximum = Math.Max(speedMaximum, Math.Abs(FollowedPlayer.ForwardSpeed) + 2);
        pathRecalcTime += deltaTime;
        if (isFree) { UpdatePath(areaMask, speedMaximum); }

        bool isPlayerStopped = FollowedPlayer.IsStopped;
        agent.AutoBraking = isPlayerStopped;
        agent.StoppingDistance = isPlayerStopped ? radius * 2 : 0;
        NavMeshAgentUtils.UpdateSpeedCustom(
            agent, speedMaximum, FamilyManager_Legacy.Required.Acceleration, speedMaximum / preferredBrakeTime, deltaTime);
    }

    private static bool CanBeSeen(Vector3 place) =>
        CameraUtils.CanBeSeen(place, sight) || CameraUtils.CanBeSeen(place + new Vector3(0, height, 0), sight);

    private void UpdatePath(int areaMask, float speedMaximum)
    {
        var followPosition = FollowPositionDistributor_Legacy.Required.GetFollowPosition(agent);
        bool isLost = !(followPosition - Position).IsShorter(NPCManager_Legacy.Required.teleportDistance);
        // Whoever would be seen to vanish has to run.
        if (isLost && !CanBeSeen(Position) && TeleportBehindPlayer(areaMask)) { return; }
        if (!NavMeshUtils.SamplePositionIterative(followPosition + sampleOffset, out var place, 4, 20, 4, areaMask)) { return; }

        // The nearer it is to its place, the more often it looks for the way.
        float distance = Vector3.Distance(place.Position, Position);
        float brakingDistance = speedMaximum * preferredBrakeTime / 2;
        float rest = distanceToMinRecalcFrequency - brakingDistance;
        float frequency = rest == 0 ? 0 : pathRecalcMinFrequency * Math.Clamp((distance - brakingDistance) / rest, 0, 1);
        if (pathRecalcTime > frequency) { GoTo(place.Position, distance, areaMask); }
    }

    private void GoTo(Vector3 place, float distance, int areaMask)
    {
        pathRecalcTime = 0;
        if (distance < agent.StoppingDistance)
        {
            agent.IsStopped = true;
            agent.ResetPath();
            return;
        }
        agent.IsStopped = false;
        agent.AreaMask = areaMask;
        if (agent.HasPath && (place - agent.Destination).IsShorter(0.01f)) { return; }
        Navigation.FindPath(Position, place, areaMask, path);
        agent.SetPath(path);
    }

    /// <summary>Only to where it can come after the player from, and where nobody sees it appear.</summary>
    private bool TeleportBehindPlayer(int areaMask)
    {
        var player = FollowedPlayer.Position;
        var ahead = (FollowedPlayer.View with { Y = 0 }) * NPCManager_Legacy.Required.teleportBackOffset;
        if (!NavMeshUtils.SamplePositionIterative(player - ahead + sampleOffset, out var place, 4, 20, 4, areaMask) || CanBeSeen(place.Position)) { return false; }
        if (!Navigation.FindPath(place.Position, player, areaMask, path) || path.Status != PathStatus.Complete) { return false; }
        agent.AreaMask = areaMask;
        agent.Warp(place.Position);
        return true;
    }
}
