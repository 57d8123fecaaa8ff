/// <summary>Comes round to the front of the player whom it has just joined, and greets it.</summary>
public sealed class CompanionApproachOnJoinState : CompanionState
{
    /// <summary>So near to its place it is there, metres.</summary>
    private const float precision = 0.6f;

    private readonly NavPath path = new();
    /// <summary>
    /// Ticks from entry on, also while the companion walks, so it limits the way and the greeting
    /// together.
    /// </summary>
    private Timer? greetingTimer;
    /// <summary>
    /// Never goes back to false: if the player walks on afterwards, the companion only turns
    /// towards it.
    /// </summary>
    private bool isThere;
    private bool hasGreeted;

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
        if (!isThere)
        {
            // Found anew in each update until the companion is there, so the goal moves with the
            // player. Both radii are added because positions are measured from the middle of the
            // bodies.
            var goal = BeforeTheEyes.FindPlace(FollowedPlayer.Position, Companion.Position, Tuning.CompanionApproachRange + Bodies);
            // A goal that has shifted less than 0.6 m from the end of the path keeps that path,
            // which spares a search in every frame.
            if (!Agent.HasPath || !IsNear(Agent.PathEnd, goal)) { FindPath(goal); }
            // The end of the way counts too, since the sampled place can lie farther than 0.6 m
            // from the goal.
            isThere = IsNear(Companion.Position, goal) || NavMeshAgentUtils.HasReachedDestination(Agent);
            if (!isThere) { return; }
            StopWithoutPath();
        }
        if (Agent.Velocity.IsLonger(0.1f)) { return; }
        Companion.StateController.LookAt(FollowedPlayer.Position, deltaTime);
        if (!hasGreeted) { Companion.GreetNPCVoiceSFX?.Play(); }
        hasGreeted = true;
    }

    protected override void OnExit() { }

    /// <summary>
    /// Height is left out: a place 0.5 m aside and 2 m below the goal is near.
    /// </summary>
    private static bool IsNear(Vector3 place, Vector3 goal) => ((place - goal) with { Y = 0 }).IsShorter(precision);

    private void FindPath(Vector3 goal)
    {
        // Without a place to walk on, the agent keeps the path it has, and a later update tries
        // again.
        if (!NavMeshUtils.SamplePositionIterative(goal + new Vector3(0, 2, 0), out var place, 4, 20, 4, Squad.MoveNavAreaMask)) { return; }
        if ((place.Position - Companion.Position).IsShorter(Agent.StoppingDistance))
        {
            StopWithoutPath();
            return;
        }
        Navigation.FindPath(Companion.Position, place.Position, Squad.MoveNavAreaMask, path);
        // StopWithoutPath leaves the agent stopped, and it would not walk the new path without
        // this.
        Agent.IsStopped = false;
        Agent.SetPath(path);
    }
}
