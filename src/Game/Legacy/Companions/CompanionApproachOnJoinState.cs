/// <summary>Greets the player whom it has just joined.</summary>
public sealed class CompanionApproachOnJoinState : CompanionState
{
    /// <summary>The part of the greeting distance that it goes up to, so that it is surely there.</summary>
    private const float approachPart = 0.85f;

    private readonly NavPath path = new();
    private Timer? greetingTimer;

    /// <summary>However far it got.</summary>
    public override bool IsOver => greetingTimer is { Expired: true };

    private static AllyManager Tuning => AllyManager.Required;

    /// <summary>The room between the two that their bodies take.</summary>
    private float Bodies => Companion.NavAgentScaledRadius + FollowedPlayer.Radius;

    public override Id GetId() => Id.ApproachPlayerOnJoin;

    protected override void OnBegin(DefaultStateEnterArgs enterArgs)
    {
        greetingTimer = new Timer(Tuning.CompanionApproachTime, Timer.StartState.Full);
        Agent.AreaMask = Squad.MoveNavAreaMask;
        Agent.Speed = Companion.SpeedMaximum;
    }

    protected override void OnUpdate(float deltaTime)
    {
        greetingTimer!.Tick(deltaTime);
        float reach = Tuning.CompanionApproachRange + Bodies;
        if ((FollowedPlayer.Position - Companion.Position).IsLonger(reach))
        {
            bool leadsThere = Agent.HasPath && (Agent.PathEnd - FollowedPlayer.Position).IsShorter(reach);
            if (!leadsThere) { FindPath(); }
            if (!NavMeshAgentUtils.HasReachedDestination(Agent)) { return; }
        }
        Agent.IsStopped = true;
        if (Agent.Velocity == Vector3.Zero) { Companion.StateController.LookAt(FollowedPlayer.Position, deltaTime); }
    }

    protected override void OnExit() { }

    private void FindPath()
    {
        var way = (FollowedPlayer.Position - Companion.Position).Normalized();
        var point = FollowedPlayer.Position - (way * ((Tuning.CompanionApproachRange * approachPart) + Bodies)) + new Vector3(0, 2, 0);
        if (!NavMeshUtils.SamplePositionIterative(point, out var place, 4, 20, 4, Squad.MoveNavAreaMask)) { return; }
        if ((place.Position - Companion.Position).IsShorter(Agent.StoppingDistance))
        {
            StopWithoutPath();
            return;
        }
        Navigation.FindPath(Companion.Position, place.Position, Squad.MoveNavAreaMask, path);
        Agent.IsStopped = false;
        Agent.SetPath(path);
    }
}
