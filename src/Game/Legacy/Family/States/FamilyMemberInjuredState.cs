/// <summary>Limps away from a fight.</summary>
public sealed class FamilyMemberInjuredState : FamilyMemberState
{
    /// <summary>Those who fight let it through: it could not get out from between them.</summary>
    private const int moveAvoidancePriority = 39;

    public override Id GetId() => Id.Injured;

    public override void Update(float deltaTime) { }

    protected override void OnEnter()
    {
        var npcs = NPCManager_Legacy.Required;
        var away = (Position - Player.Transform.Position).Normalized();
        if (!NavMeshUtils.SamplePositionIterative(Position + (away * Manager.RetreatDistance), out var place, 5, 20, 5, npcs.GroundNavArea)) { return; }
        Agent.AreaMask = npcs.GroundNavArea | npcs.WaterNavArea;
        Agent.IsStopped = false;
        Agent.AvoidancePriority = moveAvoidancePriority;
        Agent.Speed = Manager.LameSpeed;
        Agent.SetDestination(place.Position);
    }

    protected override void OnExit() => Agent.AvoidancePriority = defaultAvoidancePriority;
}
