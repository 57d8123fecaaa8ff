/// <summary>
/// A member of the family accompanies the player: it keeps to its place in the formation, at the player's height and speed,
/// and appears behind the player when it has fallen too far behind.
/// </summary>
public sealed class SquadEscortPlayerState(
    PlayerMovementModel playerMovement, EscortPlayerConfig escortPlayerConfig, NpcSystemModel npcSystemModel, FamilyModel familyModel) : SquadState
{
    /// <summary>The longest time between two looks for the way, in seconds.</summary>
    private const float pathRecalcMinFrequency = 0.5f;

    /// <summary>The distance from which on that time holds.</summary>
    private const float distanceToMinRecalcFrequency = 20;

    /// <summary>Seconds from full speed to rest.</summary>
    private const float preferredBrakeTime = 0.34f;

    /// <summary>Who is farther from its place than this hurries, in metres.</summary>
    private const float hurryDistance = 4;

    /// <summary>Metres by which its place has to move on before a resting companion follows.</summary>
    private const float restingRange = 0.8f;

    /// <summary>Farther away nobody makes out a fish, in metres.</summary>
    private const float sight = 45;

    /// <summary>Nobody is moved for less than this, in metres.</summary>
    private const float leastGain = 2;

    /// <summary>Where to look for room behind the player, in degrees from straight behind.</summary>
    private static readonly float[] teleportTurns = [0, 40, -40, 80, -80];

    private readonly Greeting greeting = new(playerMovement, familyModel);
    private float hurrySpeed;
    private float pathRecalcFrequency;
    private float pathRecalcTime;

    /// <summary>Rising and sinking take nobody out of place.</summary>
    private bool IsPlayerStopped => playerMovement.CurForwardMoveSpeed.NearlyEqual(0);

    /// <summary>Always enough to catch up.</summary>
    private float SpeedMaximum => MathF.Max(playerMovement.MaxSpeed, playerMovement.CurSpeed + 2) + hurrySpeed;

    public override Id GetId() => Id.EscortingPlayer;

    public override void Update(float deltaTime, float time)
    {
        if (Squad.AliveMembers is not [var member, ..] || deltaTime == 0) { return; }
        UpdateGroundOffset(member);
        if (!greeting.Update(member, IsPlayerStopped, deltaTime))
        {
            UpdateFollowPath(member, deltaTime);
            UpdateStoppingParams(member);
        }
        UpdateSpeed(member.NavAgent, deltaTime);
    }

    protected override void OnEnter()
    {
        if (Squad.AliveMembers is not [var member, ..]) { return; }
        member.NavAgent.AngularSpeed = escortPlayerConfig.rotationSpeed;
        // Who comes from limping away is slow only for a moment.
        member.NavAgent.MaxGroundingSpeed = MathF.Max(member.NavAgent.Speed, member.SpeedMinimum);
    }

    /// <summary>A small body has to swim more of its own lengths above the ground to be as high as the player.</summary>
    private void UpdateGroundOffset(Npc member) =>
        member.NavAgent.TargetGroundOffset = playerMovement.CurGroundOffset / member.Transform.Scale.Y;

    private void UpdateFollowPath(Npc member, float deltaTime)
    {
        var agent = member.NavAgent;
        if (agent.IsTraversingNavLink) { return; }
        var position = member.Transform.Position;
        var followPos = npcSystemModel.PlayerEscortToEscortPos.GetValueOrDefault(member.NpcModel.movement, playerMovement.Position);
        if (!agent.SamplePosition(followPos, out var place)) { return; }
        float distance = ((place - position) with { Y = 0 }).Length();
        hurrySpeed = Math.Clamp(distance - hurryDistance, 0, escortPlayerConfig.hurrySpeed);
        UpdatePathRecalcTime(distance, deltaTime);
        if (IsPlayerStopped && agent.HasArrived && distance < agent.StoppingDistance + restingRange) { return; }
        bool isLost = (followPos - position).IsLonger(escortPlayerConfig.teleportDistance);
        bool hasNewWay = (place - agent.Destination).IsLonger(0.01f) || agent.HasArrived;
        if (pathRecalcTime <= pathRecalcFrequency || !(hasNewWay || isLost)) { return; }
        pathRecalcTime = 0;
        agent.SetDestination(place, asyncPathCalculation: false, samplePosition: false);
        // The player went straight over rocks that have to be gone round.
        bool isCutOff = distance > escortPlayerConfig.teleportBackOffset && agent.RemainingDistance > escortPlayerConfig.teleportDistance;
        if (isLost || isCutOff) { TeleportBehindPlayer(member, distance); }
    }

    /// <summary>The nearer the member is to its place, the more often it looks for the way.</summary>
    private void UpdatePathRecalcTime(float distance, float deltaTime)
    {
        float brakingDistance = SpeedMaximum * preferredBrakeTime / 2;
        float rest = distanceToMinRecalcFrequency - brakingDistance;
        pathRecalcFrequency = rest == 0 ? 0 : pathRecalcMinFrequency * Math.Clamp((distance - brakingDistance) / rest, 0, 1);
        pathRecalcTime += deltaTime;
    }

    private void UpdateStoppingParams(Npc member)
    {
        member.NavAgent.AutoBraking = IsPlayerStopped;
        member.NavAgent.StoppingDistance = IsPlayerStopped ? member.NpcModel.navigation.NavObstacleRadius * 2 : 0;
    }

    private void UpdateSpeed(NavAgentMover agent, float deltaTime)
    {
        agent.Acceleration = escortPlayerConfig.followAngularAcceleration;
        agent.UpdateSpeedWithSmoothTurn(SpeedMaximum, escortPlayerConfig.acceleration, SpeedMaximum / preferredBrakeTime, deltaTime);
    }

    /// <summary>Unless somebody would see it vanish or appear: then it has to swim.</summary>
    /// <param name="distance">From its place.</param>
    private void TeleportBehindPlayer(Npc member, float distance)
    {
        var agent = member.NavAgent;
        var player = playerMovement.Position;
        float offset = escortPlayerConfig.teleportBackOffset;
        if (distance < offset + leastGain || IsSeen(member.Transform.Position) || !agent.SamplePosition(player, out var ground)) { return; }
        var back = (-playerMovement.cameraForward with { Y = 0 }).Normalized() * offset;
        foreach (float turn in teleportTurns)
        {
            if (!agent.SamplePosition(player + back.Rotate(turn, Vector3.UnitY), out var place)) { continue; }
            if (IsSeen(place) || !agent.CheckHasPath(place, ground, offset * 2)) { continue; }
            agent.Teleport(place);
            return;
        }
    }

    private static bool IsSeen(Vector3 place) => Tovik.CameraUtils.CanBeSeen(place, sight);
}
