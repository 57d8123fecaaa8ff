/// <summary>Walks about its habitat.</summary>
public sealed class SquadPatrolState_Legacy : SquadState_Legacy, IRoamer<NPC_Legacy>
{
    /// <summary>Metres that it stays away from where it cannot go.</summary>
    private const float ashore = 3;

    private readonly Roaming<NPC_Legacy> roaming;

    public SquadPatrolState_Legacy() => roaming = new Roaming<NPC_Legacy>(this, NpcManager.Required.patrolConfig);

    /// <summary>The first look of an ally squad at a player who comes near.</summary>
    public static event EventHandler? AllyStartedLookingAtPlayer;

    /// <summary>Until then its members stay about where they are.</summary>
    public Timer ChangePatrolAreaTimer => roaming.ChangeAreaTimer;

    /// <summary>To be called when the squad stops for a player.</summary>
    public void Greet() => AllyStartedLookingAtPlayer?.Invoke(this, EventArgs.Empty);

    public override void Update(float deltaTime, float time)
    {
        if (!Squad.Habitat.Exists()) { return; }
        roaming.Update(Squad.Habitat.PatrolZones, Squad.AliveMembers, deltaTime);
        foreach (var member in Squad.AliveMembers)
        {
            bool isResting = member.AnimatorController.IsInExtraIdle;
            member.NavMeshAgent_Legacy.Speed = isResting ? 0 : member.SpeedMinimum;
            // Prey begins no fight: only so it is seen that the player can no longer surprise it.
            if (!isResting && Squad.HearsPlayer && member.IsPrey) { LookAtPlayer(member, deltaTime); }
        }
    }

    public override Id GetId() => Id.Patrol;

    bool IRoamer<NPC_Legacy>.HasArrived(NPC_Legacy member) => NavMeshAgentUtils.HasReachedDestination(member.NavMeshAgent_Legacy);

    bool IRoamer<NPC_Legacy>.IsStill(NPC_Legacy member) => member.NavMeshAgent_Legacy.Velocity == Vector3.Zero;

    void IRoamer<NPC_Legacy>.Stop(NPC_Legacy member)
    {
        member.NavMeshAgent_Legacy.ResetPath();
        member.NavMeshAgent_Legacy.IsStopped = true;
    }

    void IRoamer<NPC_Legacy>.GoTo(NPC_Legacy member, Vector3 place)
    {
        var agent = member.NavMeshAgent_Legacy;
        agent.IsStopped = false;
        if (!TryFind(place, out var ground)) { return; }
        // The nearest ground to a pond is its brink, where no wolf can bite.
        var wayAshore = (ground.Position - place) with { Y = 0 };
        if (wayAshore.IsLonger(1) && TryFind(ground.Position + (wayAshore.Normalized() * ashore), out var dry)) { ground = dry; }
        agent.SetDestination(ground.Position);

        bool TryFind(Vector3 near, out NavHit found) => NavMeshUtils.SamplePositionIterative(near, out found, 1, 20, 4, agent.AreaMask);
    }

    private static void LookAtPlayer(NPC_Legacy member, float deltaTime)
    {
        member.NavMeshAgent_Legacy.ResetPath();
        member.StateController.LookAt(FollowedPlayer.Position, deltaTime);
    }

    protected override void OnEnter(DefaultStateEnterArgs enterArgs)
    {
        foreach (var member in Squad.AliveMembers)
        {
            roaming.Add(member);
            var agent = member.NavMeshAgent_Legacy;
            agent.ResetPath();
            agent.AreaMask = Squad.MoveNavAreaMask;
            agent.AutoBraking = true;
            agent.StoppingDistance = member.StateController.ScaledNavAgentRadius;
        }
    }

    protected override void OnExit()
    {
        foreach (var member in Squad.AliveMembers)
        {
            member.NavMeshAgent_Legacy.StoppingDistance = 0;
        }
    }
}
