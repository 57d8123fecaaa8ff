/// <summary>Comes round to the player's front to show how glad it is.</summary>
public sealed class FamilyMemberGreetState : FamilyMemberState
{
    /// <summary>Between the two bodies, metres.</summary>
    private const float distance = 1.6f;

    /// <summary>So near to its place it is there, metres.</summary>
    private const float precision = 0.5f;

    /// <summary>Seconds after which it gives up: the player runs on, or there is no room.</summary>
    private readonly Timer patience = new(8, Timer.StartState.Full);

    private readonly Timer joy = new(2.4f, Timer.StartState.Full);
    private readonly Timer searchTimer = new(0.3f, Timer.StartState.Expired);
    private bool isThere;

    public bool IsOver => joy.Expired || patience.Expired;

    public override Id GetId() => Id.Greet;

    public override void Update(float deltaTime)
    {
        patience.Tick(deltaTime);
        if (isThere) { ShowJoy(deltaTime); }
        else { Approach(deltaTime); }
    }

    protected override void OnEnter()
    {
        Agent.StoppingDistance = 0;
        Agent.AutoBraking = true;
        Agent.AreaMask = FamilyMember.StateController.MoveNavAreaMask;
        Agent.IsStopped = false;
    }

    protected override void OnExit() => Agent.IsStopped = false;

    private void Approach(float deltaTime)
    {
        var player = FollowedPlayer.Position;
        var place = BeforeTheEyes.FindPlace(player, Position, distance + FamilyMember.NavAgentScaledRadius + FollowedPlayer.Radius);
        isThere = ((place - Position) with { Y = 0 }).IsShorter(precision);
        if (isThere)
        {
            StopWithoutPath();
            return;
        }
        searchTimer.Tick(deltaTime);
        if (searchTimer.Expired)
        {
            searchTimer.Restart();
            if (NavMeshUtils.SamplePositionIterative(place, out var ground, 1, 4, 3, NPCManager_Legacy.Required.GroundNavArea)) { Agent.SetDestination(ground.Position); }
        }
        UpdateSpeed(PlayerManager_Legacy.Required.speedMaximum, deltaTime);
    }

    /// <summary>It looks at the player first.</summary>
    private void ShowJoy(float deltaTime)
    {
        if (joy.TimeLeftNormalized == 1)
        {
            if (!IsAtRest) { return; }
            NavMeshAgentUtils.LookAt(Agent, FollowedPlayer.Position, Agent.AngularSpeed * deltaTime);
            if (Angles.Between(Agent.Transform.Forward, (FollowedPlayer.Position - Position) with { Y = 0 }) > 20) { return; }
            Animator.PlayGreeting();
            FamilyMember.StateController.NotifyGreeted();
        }
        joy.Tick(deltaTime);
    }
}
