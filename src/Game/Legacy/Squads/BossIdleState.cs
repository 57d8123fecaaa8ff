/// <summary>A boss and its convoy stand at their posts.</summary>
public sealed class BossIdleState : SquadState_Legacy
{
    public override void Update(float deltaTime, float time)
    {
        for (int i = 0; i < Squad.AliveMembers.Count; i++)
        {
            var member = Squad.AliveMembers[i];
            var agent = member.NavMeshAgent_Legacy;
            // Whoever still walks or slides is left to its agent; turning begins once it stands
            // still.
            if (!NavMeshAgentUtils.HasReachedDestination(agent) || agent.Velocity != Vector3.Zero) { continue; }
            agent.ResetPath();
            // The post's forward direction is added to the member's own place: with an unrotated
            // post, a member at (4, 0, 2) looks at (4, 0, 3).
            var ahead = Vector3.Transform(Vector3.UnitZ, FindPost(i).Rotation);
            member.StateController.LookAt(member.Position + ahead, deltaTime);
        }
    }

    public override Id GetId() => Id.BossIdle;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs)
    {
        for (int i = 0; i < Squad.AliveMembers.Count; i++)
        {
            var agent = Squad.AliveMembers[i].NavMeshAgent_Legacy;
            agent.Avoidance = AvoidanceQuality.None;
            Send(Squad.AliveMembers[i], FindPost(i).Position);
        }
    }

    protected override void OnExit()
    {
        foreach (var member in Squad.AliveMembers)
        {
            // Medium is set whatever the agents had before entry, since nothing is remembered
            // here.
            member.NavMeshAgent_Legacy.Avoidance = AvoidanceQuality.Medium;
        }
    }

    /// <summary>
    /// The index is the place in AliveMembers. Needs at least one spawn point, of which the first
    /// is used.
    /// </summary>
    private (Vector3 Position, Quaternion Rotation) FindPost(int index)
    {
        var point = BossSpawnPoint.Instances[0];
        return Squad.AliveMembers[index].Rank == EnemyRank.Boss ? (point.Position, point.Transform.Rotation) : point.GetConvoyPoint(index);
    }
}
