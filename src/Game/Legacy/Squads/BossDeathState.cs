/// <summary>The last boss goes where it will die.</summary>
public sealed class BossDeathState : SquadState_Legacy
{
    private readonly DefeatAnimation defeat = new();
    private NPC_Legacy boss = null!;
    private AvoidanceQuality prevAvoidance;
    private bool isOnItsWay;

    /// <summary>It has arrived.</summary>
    public bool IsReadyToDie { get; private set; }

    public override void Update(float deltaTime, float time)
    {
        var agent = boss.NavMeshAgent_Legacy;
        if (!agent.IsActiveAndEnabled) { return; }
        // The animation has to be polled before IsOver is read, because it counts as over only
        // after it has once been seen playing.
        defeat.Update();
        if (!defeat.IsOver) { return; }
        // The boss is sent off once. From the next frame on its distance is checked, and a path
        // that is still being computed does not count as arrival.
        if (!isOnItsWay)
        {
            isOnItsWay = true;
            // Where it cannot go anywhere it dies on the spot.
            IsReadyToDie = BossDeathPoint.Instances is not [var point, ..] || !Send(boss, point.Position);
        }
        else if (!agent.IsPathPending && agent.RemainingDistance <= agent.StoppingDistance) { IsReadyToDie = true; }
    }

    public override Id GetId() => Id.BossDeath;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs)
    {
        // Needs a living member at entry. It is kept in a field so that OnExit gives the avoidance
        // back to the same creature, whatever the list holds by then.
        boss = Squad.AliveMembers[0];
        prevAvoidance = boss.NavMeshAgent_Legacy.Avoidance;
        boss.NavMeshAgent_Legacy.Avoidance = AvoidanceQuality.None;
        defeat.Begin(boss);
    }

    protected override void OnExit() => boss.NavMeshAgent_Legacy.Avoidance = prevAvoidance;
}
