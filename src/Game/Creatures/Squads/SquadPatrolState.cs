/// <summary>Peace: the squad roams its habitat. Whoever is about to join a fight stares at the player meanwhile, and the afraid swim away from it.</summary>
public sealed class SquadPatrolState : SquadState, IRoamer<Npc>
{
    /// <summary>Metres that the afraid swim at a stretch.</summary>
    private const float flightLength = 10;

    /// <summary>Metres from its post within which a guard stands.</summary>
    private const float atPost = 3;

    private readonly NpcPatrolConfig npcPatrolConfig;
    private readonly NpcMoveConfig npcMoveConfig;
    private readonly PlayerMovementModel playerMovementModel;
    /// <summary>
    /// OnEnter tells it who takes part, and it moves them by calling back the IRoamer methods
    /// below.
    /// </summary>
    private readonly Roaming<Npc> roaming;

    public SquadPatrolState(NpcPatrolConfig npcPatrolConfig, NpcMoveConfig npcMoveConfig, PlayerMovementModel playerMovementModel)
    {
        this.playerMovementModel = playerMovementModel;
        this.npcPatrolConfig = npcPatrolConfig;
        this.npcMoveConfig = npcMoveConfig;
        roaming = new Roaming<Npc>(this, npcPatrolConfig);
    }

    /// <summary>Without a place to roam the squad stays where it is.</summary>
    private bool CanPatrol => Squad.Habitat.Exists();

    public override Id GetId() => Id.Patroling;

    /// <summary>
    /// Joining overrides everything else, and fear overrides roaming: each of the two returns
    /// before the code below it can set another destination.
    /// </summary>
    public override void Update(float deltaTime, float time)
    {
        if (deltaTime == 0) { return; }
        if (Squad.SquadModel.isJoining)
        {
            foreach (var member in Squad.AliveMembers)
            {
                // The path is dropped again every frame, so that nobody drifts on towards an older
                // destination while it turns to the player.
                member.NavAgent.Stop(withResetPath: true);
                member.NavAgent.RotateToward(playerMovementModel.Center, deltaTime);
            }
            return;
        }
        // Comes before the habitat check, so that a guard goes to its post and holds it even in a
        // squad without a habitat.
        if (Squad.SquadModel.post is { } post) { KeepWatch(post.Place, post.View, deltaTime); }
        if (!CanPatrol) { return; }
        if (Squad.SquadModel.isAfraid)
        {
            foreach (var member in Squad.AliveMembers)
            {
                Flee(member);
            }
            return;
        }
        roaming.Update(Squad.Habitat!.PatrolZones, Squad.AliveMembers, deltaTime);
        foreach (var member in Squad.AliveMembers)
        {
            UpdateSpeed(member, deltaTime);
        }
    }

    bool IRoamer<Npc>.HasArrived(Npc member) => member.NavAgent.HasArrived;

    /// <summary>
    /// Compares with a tiny length instead of zero, since a velocity worked out in floats may keep
    /// a remainder.
    /// </summary>
    bool IRoamer<Npc>.IsStill(Npc member) => member.NavAgent.Velocity.IsShorter(1e-5f);

    /// <summary>
    /// Whoever stands gets a lower avoidance priority than whoever is under way; GoTo raises it
    /// again.
    /// </summary>
    void IRoamer<Npc>.Stop(Npc member)
    {
        member.NavAgent.CurAvoidancePriority = NavAgentMover.AvoidancePriority.LowPriority;
        member.NavAgent.Stop(withResetPath: true);
    }

    void IRoamer<Npc>.GoTo(Npc member, Vector3 place)
    {
        member.NavAgent.CurAvoidancePriority = NavAgentMover.AvoidancePriority.MediumPriority;
        // If the navigation finds no point near the place, the member keeps the destination it
        // has. Either way the position needs no further sampling, hence the false in the next
        // call.
        if (!member.NavAgent.SamplePosition(place, out var position)) { position = member.NavAgent.Destination; }
        member.NavAgent.SetDestination(position, asyncPathCalculation: true, samplePosition: false);
    }

    /// <summary>
    /// Without a habitat nobody is added to the roaming and the agents keep the settings they came
    /// with, which is enough because Update then never reaches the roaming either.
    /// </summary>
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
            roaming.Add(member);
            var agent = member.NavAgent;
            // Everyone stops at the same distance, twice the largest radius in the squad: radii of
            // 0.5 and 1.5 give 3 for both. The floor of 0.1 keeps the distance above zero for tiny
            // creatures.
            agent.StoppingDistance = Math.Max(largestRadius * 2, 0.1f);
            agent.AutoBraking = true;
            agent.AngularSpeed = npcMoveConfig.rotationSpeed;
            // Takes over the speed that the agent had on entering, so it has to come before the
            // next line, which lowers that speed to the minimum.
            agent.MaxGroundingSpeed = agent.Speed;
            agent.Speed = member.SpeedMinimum;
        }
        AssignRandomGroundOffsets();
        // The height of what is larger than its kind grows along. A champion is not to live above the player's head.
        foreach (var member in Squad.AliveMembers) { member.NavAgent.TargetGroundOffset /= MathF.Max(member.Transform.Scale.Y, 1); }
    }

    /// <summary>Each has a height of its own, but the squad keeps together.</summary>
    private void AssignRandomGroundOffsets()
    {
        // The extremes start out reversed so that the first member sets both. With no members the
        // spread is negative, and the method returns before it divides.
        float lowest = float.MaxValue, highest = float.MinValue;
        foreach (var member in Squad.AliveMembers)
        {
            float offset = member.NavAgent.TargetGroundOffset = Dice.Float(npcPatrolConfig.groundOffsetRange.min, npcPatrolConfig.groundOffsetRange.max);
            (lowest, highest) = (Math.Min(lowest, offset), Math.Max(highest, offset));
        }
        float spread = highest - lowest;
        if (spread <= npcPatrolConfig.maxGroundOffsetDiff) { return; }
        float middle = (lowest + highest) / 2;
        foreach (var member in Squad.AliveMembers)
        {
            // Squeezes all heights towards the middle by the same factor, which keeps their order.
            // With heights of 2, 5 and 10 and a permitted difference of 4, the spread is 8 and the
            // middle 6, so they become 4, 5.5 and 8.
            float fromMiddle = member.NavAgent.TargetGroundOffset - middle;
            member.NavAgent.TargetGroundOffset = middle + (fromMiddle * npcPatrolConfig.maxGroundOffsetDiff / spread);
        }
    }

    private void KeepWatch(Vector3 place, Vector3 view, float deltaTime)
    {
        foreach (var member in Squad.AliveMembers)
        {
            var agent = member.NavAgent;
            // Height is left out, because a member keeps its own offset above the ground and might
            // otherwise never count as being at its post.
            if (((place - member.Transform.Position) with { Y = 0 }).IsShorter(atPost))
            {
                agent.Stop(withResetPath: true);
                // The view is a direction, while RotateToward wants a point, so it is added to the
                // member's own position.
                agent.RotateToward(member.Transform.Position + view, deltaTime);
            }
            else if (!agent.IsPathPending && agent.HasArrived && agent.SamplePosition(place, out var post))
            {
                // Reached only when no path is pending and the last one is done, so a guard on its
                // way is not sent off anew every frame.
                agent.Speed = member.SpeedMinimum;
                agent.SetDestination(post, asyncPathCalculation: true, samplePosition: false);
            }
        }
    }

    private void Flee(Npc member)
    {
        var place = member.NpcModel.movement.Position;
        // Slow enough to be caught.
        member.NavAgent.Speed = (member.SpeedMinimum + member.SpeedMaximum) / 2;
        // It thinks again only on the way's last metres.
        bool isOnItsWay = member.NavAgent.IsPathPending || (member.NavAgent.Destination - place).IsLonger(flightLength / 2);
        // With stretches of 10 metres a new refuge is sought once less than 5 are left. Having
        // arrived counts more than the distance, so a member that has stopped far from its
        // destination does not get stuck.
        if (isOnItsWay && !member.NavAgent.HasArrived) { return; }
        var away = ((place - playerMovementModel.Position) with { Y = 0 }).Normalized();
        // Where no refuge is found the old destination stays, and the next frame tries again from
        // wherever the member is then.
        if (!member.NavAgent.SamplePosition(place + (away * flightLength), out var refuge)) { return; }
        member.NavAgent.SetDestination(refuge, asyncPathCalculation: true, samplePosition: false);
    }

    private static void UpdateSpeed(Npc member, float deltaTime)
    {
        if (member.AnimatorController.IsInExtraIdle)
        {
            member.NavAgent.Speed = 0;
            return;
        }
        // Lifts the zero that an extra idle left behind, before the speed is adapted to the turn.
        member.NavAgent.Speed = member.SpeedMinimum;
        member.NavAgent.UpdateSpeedWithSmoothTurn(member.SpeedMinimum, member.Acceleration, member.Acceleration, deltaTime);
    }
}
