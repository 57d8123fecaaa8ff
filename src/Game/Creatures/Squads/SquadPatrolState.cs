using Tovik;

/// <summary>
/// Peace: the members swim about a part of their habitat, each for itself, and rest here and there. From time to time all go
/// to another part of it together.
/// </summary>
public sealed class SquadPatrolState(NpcPatrolConfig npcPatrolConfig, NpcMoveConfig npcMoveConfig) : SquadState
{
    /// <summary>Seconds of the rest that some take when they come to a new area.</summary>
    private static readonly FloatRange shortIdleTimeRange = new(3, 4);

    private readonly Dictionary<Npc, Timer> squadMemberToIdleTimer = [];

    /// <summary>On their way to a new area.</summary>
    private readonly HashSet<Npc> movingToNewPatrolArea = [];

    private readonly Timer changePatrolAreaTimer = new(npcPatrolConfig.changePatrolAreaFrequency, Timer.StartState.Expired);

    /// <summary>Flat, and turned by <see cref="patrolAreaRotation"/>.</summary>
    private Bounds patrolArea;

    private Quaternion patrolAreaRotation;

    /// <summary>Without a place to roam the squad stays where it is.</summary>
    private bool CanPatrol => Squad.Habitat.Exists();

    public override Id GetId() => Id.Patroling;

    public override void Update(float deltaTime, float time)
    {
        if (!CanPatrol || deltaTime == 0) { return; }
        changePatrolAreaTimer.Tick(deltaTime);
        if (changePatrolAreaTimer.Expired) { ChangePatrolArea(); }
        foreach (var member in Squad.AliveMembers)
        {
            UpdateWalking(member, deltaTime);
        }
    }

    protected override void OnEnter()
    {
        if (!CanPatrol) { return; }
        float largestRadius = 0;
        foreach (var member in Squad.AliveMembers)
        {
            largestRadius = Math.Max(largestRadius, member.NpcModel.navigation.NavObstacleRadius);
        }
        foreach (var member in Squad.AliveMembers)
        {
            squadMemberToIdleTimer[member] = new Timer(RandomIn(npcPatrolConfig.idleTimeRange), Timer.StartState.Expired);
            var agent = member.NavAgent;
            agent.StoppingDistance = Math.Max(largestRadius * 2, 0.1f);
            agent.AutoBraking = true;
            agent.AngularSpeed = npcMoveConfig.rotationSpeed;
            agent.MaxGroundingSpeed = agent.Speed;
            agent.Speed = member.SpeedMinimum;
        }
        AssignRandomGroundOffsets();
    }

    /// <summary>Each has a height of its own, but the squad keeps together.</summary>
    private void AssignRandomGroundOffsets()
    {
        float lowest = float.MaxValue, highest = float.MinValue;
        foreach (var member in Squad.AliveMembers)
        {
            float offset = member.NavAgent.TargetGroundOffset = RandomIn(npcPatrolConfig.groundOffsetRange);
            (lowest, highest) = (Math.Min(lowest, offset), Math.Max(highest, offset));
        }
        float spread = highest - lowest;
        if (spread <= npcPatrolConfig.maxGroundOffsetDiff) { return; }
        float middle = (lowest + highest) / 2;
        foreach (var member in Squad.AliveMembers)
        {
            float fromMiddle = member.NavAgent.TargetGroundOffset - middle;
            member.NavAgent.TargetGroundOffset = middle + (fromMiddle * npcPatrolConfig.maxGroundOffsetDiff / spread);
        }
    }

    private void ChangePatrolArea()
    {
        changePatrolAreaTimer.Restart();
        ChooseNewPatrolArea();
        foreach (var member in Squad.AliveMembers)
        {
            movingToNewPatrolArea.Add(member);
            MoveToNewWalkingPoint(member);
        }
    }

    /// <summary>
    /// A square of the wanted size somewhere in one of the zones. Where the zone is too narrow for it, the area is the longer.
    /// </summary>
    private void ChooseNewPatrolArea()
    {
        var zone = Squad.Habitat!.PatrolZones.Random()!;
        var box = zone.Box;
        float size = npcPatrolConfig.patrolRectSize;
        // A little smaller than the zone, so that rounding never makes it too large.
        const float gap = 0.01f;
        float width = size < box.Size.X ? size : box.Size.X - gap;
        float depth = size < box.Size.Z ? size : box.Size.Z - gap;
        float narrowSide = Math.Min(box.Size.X, box.Size.Z);
        float extra = (Math.Min(size * size, box.Size.X * box.Size.Z) - (width * depth)) / narrowSide;
        if (box.Size.X.NearlyEqual(narrowSide)) { depth = Math.Min(depth + extra, box.Size.Z) - gap; }
        else { width = Math.Min(width + extra, box.Size.X) - gap; }

        patrolArea = new Bounds(zone.GetRandomPoint() with { Y = box.Center.Y }, new Vector3(width, 0, depth));
        patrolAreaRotation = zone.Transform.Rotation;
        BoundsUtils.BoundByParent(ref patrolArea, box, patrolAreaRotation);
    }

    private void UpdateWalking(Npc member, float deltaTime)
    {
        if (member.NavAgent.HasArrived) { Rest(member, deltaTime); }
        if (member.AnimatorController.IsInExtraIdle)
        {
            member.NavAgent.Speed = 0;
            return;
        }
        member.NavAgent.Speed = member.SpeedMinimum;
        member.NavAgent.UpdateSpeedWithSmoothTurn(member.SpeedMinimum, member.Acceleration, member.Acceleration, deltaTime);
    }

    private void Rest(Npc member, float deltaTime)
    {
        var idleTimer = squadMemberToIdleTimer[member];
        if (idleTimer.Expired) { StartIdle(member, npcPatrolConfig.idleTimeRange); }
        else if (movingToNewPatrolArea.Contains(member) && member.NavAgent.Velocity.IsShorter(1e-5f))
        {
            movingToNewPatrolArea.Remove(member);
            bool isShort = Squad.AliveMembers.Count > 1 && Dice.Float(0, 1) < npcPatrolConfig.resolvePatrolDirectionChance;
            if (isShort) { StartIdle(member, shortIdleTimeRange); }
        }
        idleTimer.Tick(deltaTime);
        if (idleTimer.Expired) { MoveToNewWalkingPoint(member); }
    }

    private void StartIdle(Npc member, FloatRange timeRange)
    {
        member.NavAgent.CurAvoidancePriority = NavAgentMover.AvoidancePriority.LowPriority;
        member.NavAgent.Stop(withResetPath: true);
        squadMemberToIdleTimer[member].Restart(RandomIn(timeRange));
    }

    /// <summary>Sends a member somewhere within the patrol area; it will rest there.</summary>
    private void MoveToNewWalkingPoint(Npc member)
    {
        member.NavAgent.CurAvoidancePriority = NavAgentMover.AvoidancePriority.MediumPriority;
        member.NavAgent.SetDestination(GetNextPatrolPosition(member), asyncPathCalculation: true, samplePosition: false);
        squadMemberToIdleTimer[member].SetToZero();
    }

    private Vector3 GetNextPatrolPosition(Npc member)
    {
        var point = BoundsUtils.RandomPoint(patrolArea, patrolAreaRotation);
        return member.NavAgent.SamplePosition(point, out var position) ? position : member.NavAgent.Destination;
    }

    private static float RandomIn(FloatRange range) => Dice.Float(range.min, range.max);
}
