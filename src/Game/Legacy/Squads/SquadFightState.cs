/// <summary>
/// What a fight and a skirmish have in common: each member goes to its opponent, turns to it and strikes, and those who have
/// not struck for long push through the others.
/// </summary>
public abstract class SquadFightState : SquadState_Legacy
{
    // Of two agents the one with the lower number goes first.
    private const int restingPriority = 50;
    private const int urgentPriority = 40;

    private readonly Dictionary<NPC_Legacy, Fighter> fighters = [];

    protected static NPCManager_Legacy Tuning => NPCManager_Legacy.Required;

    protected sealed override void OnEnter(DefaultStateEnterArgs enterArgs)
    {
        OnBegin(enterArgs);
        foreach (var member in Squad.AliveMembers)
        {
            fighters[member] = new Fighter { LastAttackTime = Time.Now };
            member.NavMeshAgent_Legacy.Speed = member.SpeedMaximum;
            member.NavMeshAgent_Legacy.StoppingDistance = 0;
        }
        Squad.removeSquadMemberEvent += Release;
    }

    public sealed override void Update(float deltaTime, float time)
    {
        foreach (var member in Squad.AliveMembers)
        {
            var fighter = fighters[member];
            var agent = member.NavMeshAgent_Legacy;
            if (member.StunController.IsStunned)
            {
                if (agent.HasPath) { agent.ResetPath(); }
            }
            else if (member.DamageDealer.HasAimed)
            {
                member.StateController.LookAt(member.Position + member.DamageDealer.Aim, deltaTime);
                continue;
            }
            else if (FindTarget(member) is { } target) { Fight(member, fighter, target, deltaTime, time); }
            UpdateSpeed(member, deltaTime);
        }
    }

    protected sealed override void OnExit()
    {
        foreach (var member in Squad.AliveMembers)
        {
            Release(member);
        }
        Squad.removeSquadMemberEvent -= Release;
    }

    protected virtual void OnBegin(DefaultStateEnterArgs enterArgs) { }

    protected abstract DamageTaker_Legacy? FindTarget(NPC_Legacy member);

    /// <summary>Says whether it did.</summary>
    protected abstract bool TryStrike(NPC_Legacy member, DamageTaker_Legacy target, float deltaTime);

    /// <summary>Where it goes, seen from its opponent, as a part of its reach.</summary>
    protected abstract float ApproachPart { get; }

    protected abstract void UpdateSpeed(NPC_Legacy member, float deltaTime);

    /// <summary>Says whether it did. Its opponent is out of its usual reach.</summary>
    protected virtual bool TryStrikeFromAfar(NPC_Legacy member, DamageTaker_Legacy target) => false;

    /// <summary>The target can hit it, so it can hit the target.</summary>
    protected virtual bool IsWithinReachOf(DamageTaker_Legacy target, NPC_Legacy member) => false;

    private void Fight(NPC_Legacy member, Fighter fighter, DamageTaker_Legacy target, float deltaTime, float time)
    {
        var agent = member.NavMeshAgent_Legacy;
        var place = target.Transform.Position;
        float reach = FindReach(member, fighter, target);
        // Nobody strikes while it swims: it comes ashore first.
        bool isAshore = !member.WaterFinder.IsSwimming;
        bool isInReach = isAshore && ((place - member.Position).IsShorter(reach) || Melee.Touch(member.MeshRenderer, target) || IsWithinReachOf(target, member));
        if (isAshore && member.DamageDealer.CanAttack() && (isInReach ? TryStrike(member, target, deltaTime) : TryStrikeFromAfar(member, target)))
        {
            agent.IsStopped = true;
            fighter.LastAttackTime = time;
        }
        else if (isInReach || member.DamageDealer.IsAttackAnimationPlaying || member.DamageDealer.IsAttackingWithHit || !fighter.PathCooldown.Expired)
        {
            if (member.StateController.LookAt(place, deltaTime)) { member.DamageDealer.TakeAim(); }
        }
        else { Approach(member, fighter, place, reach); }
        fighter.PathCooldown.Tick(deltaTime);
        float urgency = time - fighter.LastAttackTime - (1 / member.DamageDealer.AttackSpeed);
        agent.AvoidancePriority = (int)Math.Clamp(restingPriority - urgency, urgentPriority, restingPriority);
    }

    /// <summary>It only changes with the target.</summary>
    private static float FindReach(NPC_Legacy member, Fighter fighter, DamageTaker_Legacy target)
    {
        if (fighter.Target != target) { (fighter.Target, fighter.Reach) = (target, member.DamageDealer.FindReach(target)); }
        return fighter.Reach;
    }

    /// <summary>Goes to the near side of its opponent, or to the opponent itself where that is no place to be.</summary>
    private void Approach(NPC_Legacy member, Fighter fighter, Vector3 target, float reach)
    {
        var agent = member.NavMeshAgent_Legacy;
        if (agent.IsPathPending || !member.IsSetPathAndWarpAllowed) { return; }
        if (agent.PathStatus == PathStatus.Partial)
        {
            agent.ResetPath();
            fighter.PathCooldown.Restart();
            return;
        }
        int areas = Squad.MoveNavAreaMask;
        var direction = (target - member.Position).Normalized();
        if (!NavMeshUtils.SamplePositionIterative(target - (direction * reach * ApproachPart), out var place, 1, 20, 5, areas)) { return; }
        bool isTooFar = (place.Position - target).IsLonger(reach);
        if (isTooFar && !NavMeshUtils.SamplePositionIterative(target, out place, 2, 20, 4, Tuning.GroundNavArea)) { return; }
        agent.IsStopped = false;
        agent.AreaMask = areas;
        bool isOnItsWay = agent.HasPath && (agent.Destination - place.Position).IsShorter(reach * 0.1f);
        if (!isOnItsWay) { agent.SetDestination(place.Position); }
    }

    private static void Release(NPC_Legacy member)
    {
        member.NavMeshAgent_Legacy.AutoBraking = true;
        member.NavMeshAgent_Legacy.AvoidancePriority = restingPriority;
    }

    private sealed class Fighter
    {
        public float LastAttackTime { get; set; }

        public DamageTaker_Legacy? Target { get; set; }

        public float Reach { get; set; }

        /// <summary>Runs after a way that did not lead to the target.</summary>
        public Timer PathCooldown { get; } = new(2, Timer.StartState.Expired);
    }
}
