/// <summary>Watches the player dig.</summary>
public sealed class FamilyMemberLearnDigState : FamilyMemberState
{
    /// <summary>
    /// One below the default of 50, which OnExit puts back.
    /// </summary>
    private const int moveAvoidancePriority = 49;

    /// <summary>
    /// Looked up anew at each call; without a heap the player's own position stands in.
    /// </summary>
    private static Vector3 HeapPosition => Player.Digger.DiggingHeap.OrNull()?.Transform.Position ?? Player.Transform.Position;

    public override Id GetId() => Id.LearnDig;

    public override void Update(float deltaTime)
    {
        if (!NavMeshAgentUtils.HasReachedDestination(Agent)) { return; }
        StopWithoutPath();
        // Turns only once it has stopped sliding, by a frame's share: at 120 degrees a second and
        // 0.02 s, 2.4 degrees.
        if (IsAtRest) { NavMeshAgentUtils.LookAt(Agent, HeapPosition, Agent.AngularSpeed * deltaTime); }
    }

    protected override void OnEnter()
    {
        Agent.StoppingDistance = 0.1f;
        Agent.AutoBraking = true;
        Agent.AreaMask = FamilyMember.StateController.MoveNavAreaMask;
        Agent.AvoidancePriority = moveAvoidancePriority;
        Agent.Speed = PlayerManager_Legacy.Required.speedMaximum;
        var way = (HeapPosition - Position) with { Y = 0 };
        // Height is left out of the distance. Being near is not enough: a member standing where
        // room is needed for digging has to move as well.
        if (way.IsShorter(Manager.childTeachTargetDistance) && !RoomToDig.IsTakenBy(Position))
        {
            StopWithoutPath();
            return;
        }
        var point = RoomToDig.FindPlaceBeside(Position);
        Agent.IsStopped = false;
        // If no ground is found around the point, the agent is sent to the point itself.
        Agent.SetDestination(NavMeshUtils.SamplePositionIterative(point, out var place, 1, 5, 3, NPCManager_Legacy.Required.GroundNavArea) ? place.Position : point);
    }

    protected override void OnExit()
    {
        Agent.AvoidancePriority = defaultAvoidancePriority;
        Agent.StoppingDistance = 0;
    }
}
