/// <summary>Comes round to the player's front to show how glad it is.</summary>
public sealed class FamilyMemberGreetState : FamilyMemberState
{
    /// <summary>Between the two bodies, metres.</summary>
    private const float distance = 1.6f;

    /// <summary>So near to its place it is there, metres.</summary>
    private const float precision = 0.5f;

    /// <summary>Seconds for which whoever has grown up shows itself, and everybody else.</summary>
    private const float grownTime = 3.4f, usualTime = 2.4f;

    /// <summary>Seconds after which it is glad wherever it is: there is no room before the player.</summary>
    private readonly Timer patience = new(5, Timer.StartState.Full);

    private readonly Timer joy = new(usualTime, Timer.StartState.Full);
    private readonly Timer searchTimer = new(0.3f, Timer.StartState.Expired);
    private bool isThere;

    /// <summary>The player sees it.</summary>
    public bool HasBegun { get; private set; }

    public bool IsOver => joy.Expired;

    public override Id GetId() => Id.Greet;

    public override void Update(float deltaTime)
    {
        if (HasBegun)
        {
            joy.Tick(deltaTime);
            return;
        }
        patience.Tick(deltaTime);
        if (!isThere) { Approach(deltaTime); }
        else if (patience.Expired || IsLookingAtPlayer(deltaTime)) { ShowJoy(); }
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
        isThere = patience.Expired || ((place - Position) with { Y = 0 }).IsShorter(precision);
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

    private bool IsLookingAtPlayer(float deltaTime)
    {
        if (!IsAtRest) { return false; }
        NavMeshAgentUtils.LookAt(Agent, FollowedPlayer.Position, Agent.AngularSpeed * deltaTime);
        return Angles.Between(Agent.Transform.Forward, (FollowedPlayer.Position - Position) with { Y = 0 }) < 20;
    }

    private void ShowJoy()
    {
        HasBegun = true;
        joy.Restart(FamilyMember.SaveData.IsAdult ? grownTime : usualTime);
        Animator.PlayGreeting();
        FamilyMember.StateController.NotifyGreeted();
    }
}
