using Tovik;

/// <summary>
/// A fight: each member goes for the target that it was given, strikes when it is in reach and ready, and watches its target
/// in between. Two creatures that fight each other sink to the ground together.
/// </summary>
public sealed class SquadCombatState(
    CombatEntityRegistry combatEntityRegistry, NpcManager npcManager, NpcSystemModel npcSystemModel, PlayerModel playerModel, PlayerMovementConfig playerMovementConfig, FamilyManager familyManager) : SquadState
{
    /// <summary>The part of its reach that a member keeps between its place and its target's; the family, which comes from the side, keeps more.</summary>
    private const float nearness = 0.5f, nearnessOfFamily = 0.7f;

    /// <summary>Seconds that a member waits before it tries again to reach somebody who cannot be reached.</summary>
    private const float recalcPartialPathTime = 2;

    /// <summary>How many times as far as on a level it strikes at most at whoever is above or below it.</summary>
    private const float steepness = 1.4f;

    /// <summary>Metres by which those who crowd around the player keep above each other.</summary>
    private const float layerHeight = 0.5f;

    /// <summary>Metres that it reaches farther where a rock keeps it from coming nearer: the player bites it from up there, too.</summary>
    private const float lunge = 2;

    /// <summary>When it leaves its place to rush at somebody, as a part of its warning, and its speed from then on, metres per second.</summary>
    private const float startOfRush = 0.72f, rushSpeed = 32;

    /// <summary>Metres within which it has arrived, and its target has stayed where it was.</summary>
    private const float restingRange = 0.5f;

    /// <summary>Seconds for which a champion shows itself to whoever is out of its reach, before it comes.</summary>
    private const float challengeTime = 1.5f;

    /// <summary>Seconds for which one that darts off after a blow stays away, and how much faster it is meanwhile.</summary>
    private const float dartTime = 1.1f, dartHaste = 1.5f;

    /// <summary>Degrees from its way ahead to that on which it darts off: nothing swims backwards.</summary>
    private const float dartAngle = 75;

    private readonly Flanks flanks = new(playerModel.family, playerModel.movement);
    private readonly Dictionary<Npc, Fighter> fighters = [];

    public override Id GetId() => Id.Combat;

    public override void Update(float deltaTime, float time)
    {
        if (deltaTime == 0) { return; }
        foreach (var member in Squad.DyingMembers)
        {
            member.NavAgent.Stop(withResetPath: true);
        }
        foreach (var member in Squad.AliveMembers)
        {
            var target = member.NpcModel.combat.combatTarget;
            if (target is not null && combatEntityRegistry.DamageTakerToMovementModel.TryGetValue(target, out var movement))
            {
                Fight(fighters[member], target, movement, deltaTime, time);
            }
            member.NavAgent.AutoBraking = false;
            member.NavAgent.Speed = member.AnimatorController.IsInExtraIdle ? 0 : member.SpeedMaximum * (time < fighters[member].EndOfDart ? dartHaste : 1);
        }
    }

    protected override void OnEnter()
    {
        Squad.SquadModel.hasFought = true;
        foreach (var member in Squad.AliveMembers)
        {
            float layer = fighters.Count - ((Squad.AliveMembers.Count - 1) / 2f);
            fighters[member] = new Fighter(member) { LastAttackTime = Time.Now, HeightAbovePlayer = layer * layerHeight };
            var agent = member.NavAgent;
            agent.Speed = member.SpeedMaximum;
            agent.StoppingDistance = 0;
            agent.CurAvoidancePriority = NavAgentMover.AvoidancePriority.MediumPriority;
            agent.AngularSpeed = member.RotationSpeedFight;
            agent.MaxGroundingSpeed = npcManager.moveConfig.groundingSpeedInCombat + Dice.Float(0, 0.1f);
        }
    }

    private void Fight(Fighter fighter, DamageTakerModel target, IMovementModel targetMovement, float deltaTime, float time)
    {
        var member = fighter.Npc;
        var dealer = member.DamageDealer;
        bool isStriking = dealer.IsAttackAnimationPlaying;
        var lane = isStriking ? dealer.Lane : null;
        if (lane is null) { AjustGroundOffset(fighter, target, targetMovement); }
        if (member.NpcModel.combat.stun.IsStunned)
        {
            // Whoever is stunned while it draws back does not strike any more.
            dealer.BreakOff();
            member.NavAgent.Stop(withResetPath: true);
            return;
        }

        float attackRange = GetAttackRange(member, target, targetMovement);
        if (fighter.EndOfWay is { } end && (targetMovement.Position - end).IsLonger(restingRange)) { fighter.EndOfWay = null; }
        float reach = attackRange + (fighter.EndOfWay is null ? 0 : lunge);
        var wayToTarget = targetMovement.Position - member.NpcModel.movement.Position;
        var solid = playerMovementConfig.colliderLayerMask;
        bool isInReach = wayToTarget.IsShorter(reach) && !Cover.IsBetween(member.NpcModel.movement, targetMovement, solid);
        if (IsChallenging(fighter, isInReach, time))
        {
            FaceTarget(member, targetMovement, deltaTime);
            return;
        }

        if (isStriking) { fighter.HasStruck = true; }
        else if (fighter.HasStruck) { DartOff(fighter, target, time); }
        if (time < fighter.EndOfDart) { return; }

        // Enemies come straight on, and the family to the flanks of whom it fights.
        bool isAtItsSide = true, isInTheWay = false;
        var rest = member.FamilyMember is null
            ? (wayToTarget.Normalized() with { Y = 0 }) * nearness * attackRange
            : -flanks.FindSide(member.NpcModel, targetMovement.Position, out isAtItsSide, out isInTheWay) * nearnessOfFamily * attackRange;
        bool canStrike = dealer.HasTurn(target)
            && (member.FamilyMember is null || !SkillQuest.IsLeftToPlayer(target))
            && (isInReach || dealer.IsBitingOn ? !isInTheWay && dealer.CanAttack : dealer.CanRush(target, wayToTarget) && !Cover.IsBetween(member.NpcModel.movement.Position, targetMovement.Position, solid));
        bool stays = isStriking || (isInReach && isAtItsSide) || !fighter.PathCooldown.Expired;
        if (lane is { } open) { Rush(member, open, targetMovement.Position, attackRange, solid, deltaTime); }
        else if (canStrike)
        {
            dealer.Strike(target, wayToTarget, reach);
            fighter.LastAttackTime = time;
            FaceTarget(member, targetMovement, deltaTime);
        }
        else if (stays) { FaceTarget(member, targetMovement, deltaTime); }
        else { MoveToTarget(fighter, targetMovement, rest, attackRange); }

        fighter.PathCooldown.Tick(deltaTime);
        // Who has struck makes way for those who have yet to.
        bool isResting = isStriking || time - fighter.LastAttackTime < 1 / dealer.AttackSpeed;
        member.NavAgent.CurAvoidancePriority =
            isResting ? NavAgentMover.AvoidancePriority.MediumPriority : NavAgentMover.AvoidancePriority.HighPriority;
    }

    /// <summary>It growls, and its friends wait for it: nobody is to be struck by a champion that it has neither heard nor seen.</summary>
    private bool IsChallenging(Fighter fighter, bool isInReach, float time)
    {
        if (isInReach) { fighter.EndOfChallenge = 0; }
        if (fighter.EndOfChallenge is null)
        {
            fighter.EndOfChallenge = time + challengeTime;
            if (fighter.Npc.NpcModel.scheme.rank == NpcRank.MiniBoss) { fighter.Npc.AnimatorController.PlayAnimationByTrigger(familyManager.dangerGrowlTrigger); }
        }
        return time < fighter.EndOfChallenge;
    }

    /// <summary>To the side on which there is room. It has to be met when it comes back.</summary>
    private void DartOff(Fighter fighter, DamageTakerModel target, float time)
    {
        var (member, agent) = (fighter.Npc, fighter.Npc.NavAgent);
        fighter.HasStruck = false;
        if (member.Archetype.dart == 0 || member.NpcModel.scheme.IsOutgrown || member.DamageDealer.BlowsLeft > 0 || target != playerModel.combat.damageTaker) { return; }
        var ahead = Vector3.Transform(Vector3.UnitZ * member.Archetype.dart, member.Transform.Rotation);
        float side = Dice.Float(0, 1) < 0.5f ? dartAngle : -dartAngle;
        foreach (float angle in (ReadOnlySpan<float>)[side, -side])
        {
            if (!agent.SamplePosition(member.Transform.Position + ahead.Rotate(angle, Vector3.UnitY), out var refuge)) { continue; }
            agent.SetDestination(refuge, asyncPathCalculation: true, samplePosition: false);
            fighter.EndOfDart = time + dartTime;
            return;
        }
    }

    /// <summary>Up to its target, or past it if that has made way, but never through a rock. Who strikes from its place only looks down its lane.</summary>
    private static void Rush(Npc member, Lane lane, Vector3 target, float attackRange, LayerMask solid, float deltaTime)
    {
        member.NavAgent.Stop(withResetPath: true);
        member.NavAgent.TargetGroundOffset = member.NavAgent.CurGroundOffset;
        member.NavAgent.RotateToward(lane.Start + (lane.Direction * lane.Length), deltaTime);
        if (member.DamageDealer is not { Blow.Rush: > 0, Warning: >= startOfRush }) { return; }
        float end = lane.Contains(target) ? lane.Along(target) - (attackRange * nearness) : lane.Length;
        float step = Math.Clamp(end - lane.Along(member.Transform.Position), 0, rushSpeed * deltaTime);
        float room = member.NpcModel.navigation.NavObstacleRadius;
        if (Physics.CastRay(member.NpcModel.movement.Center, lane.Direction, step + room, solid, out var rock)) { step = MathF.Max(rock.Distance - room, 0); }
        member.Transform.Position += lane.Direction * step;
    }

    private static void FaceTarget(Npc member, IMovementModel target, float deltaTime)
    {
        // The visible body is beside its place when it has made way for others.
        var aside = member.GraphicGo.Transform.Position - member.Transform.Position;
        member.NavAgent.RotateToward(target.Center - aside, deltaTime);
        member.NavAgent.Stop(withResetPath: true);
    }

    /// <summary>Between the positions of the two. Longer for who is above or below, up to a point: mostly the way over ground counts.</summary>
    private float GetAttackRange(Npc member, DamageTakerModel target, IMovementModel targetMovement)
    {
        float range = npcManager.npcCombatConfig.attackRange + member.NpcModel.navigation.NavObstacleRadius;
        if (combatEntityRegistry.DamageTakerNavigationModelMap.TryGetValue(target, out var room)) { range += room.NavObstacleRadius; }
        var way = targetMovement.Position - member.NpcModel.movement.Position;
        float levelDistance = (way with { Y = 0 }).Length();
        return range * MathF.Min(way.Length() / MathF.Max(levelDistance, 1e-7f), steepness);
    }

    /// <summary>Goes beside the target, or to the target itself where that is no place to be.</summary>
    /// <param name="rest">The way that is left from there to the target.</param>
    private static void MoveToTarget(Fighter fighter, IMovementModel target, Vector3 rest, float attackRange)
    {
        var agent = fighter.Npc.NavAgent;
        if (agent.IsPathPending || agent.IsTraversingNavLink) { return; }
        if (agent.PathStatus == PathStatus.Partial)
        {
            agent.Stop(withResetPath: true);
            fighter.PathCooldown.Restart();
            return;
        }
        if (!agent.SamplePosition(target.Position - rest, out var place)) { return; }
        var height = new Vector3(0, agent.CurGroundOffset * fighter.Npc.Transform.Scale.Y, 0);
        bool isTooFar = (place + height - target.Position).IsLonger(attackRange);
        if (isTooFar && !agent.SamplePosition(target.Position, out place)) { return; }
        bool isThere = ((place - fighter.Npc.Transform.Position) with { Y = 0 }).IsShorter(restingRange);
        if (isTooFar && isThere) { fighter.EndOfWay = target.Position; }
        agent.SetDestination(place, asyncPathCalculation: true, samplePosition: false);
    }

    private void AjustGroundOffset(Fighter fighter, DamageTakerModel target, IMovementModel targetMovement)
    {
        var member = fighter.Npc;
        bool areOpponents = AreOpponents(member, target);
        if (fighter.SinksWith != target || !areOpponents) { fighter.SinksWith = null; }
        bool sinks = fighter.SinksWith is not null
            || (areOpponents && AreAligned(member, targetMovement) && AreCloseEnoughToSubmergeAltogether(member, target, targetMovement));
        if (sinks && npcSystemModel.DamageTakerToNpcModel.TryGetValue(target, out var opponent))
        {
            SubmergeAltogether(member.NpcModel.movement, opponent.movement);
            fighter.SinksWith = target;
        }
        else
        {
            AlignGroundOffsetWithTarget(member, targetMovement);
            if (targetMovement == playerModel.movement) { member.NavAgent.TargetGroundOffset += fighter.HeightAbovePlayer; }
        }
    }

    private bool AreOpponents(Npc member, DamageTakerModel target)
    {
        var targetOfTarget = npcSystemModel.DamageTakerToNpcModel.TryGetValue(target, out var opponent)
            ? opponent.combat.combatTarget
            : playerModel.combat.priorityTarget;
        return targetOfTarget == member.NpcModel.combat.damageTaker;
    }

    private static bool AreAligned(Npc member, IMovementModel target) =>
        MathF.Abs(member.NpcModel.movement.Center.Y - target.Center.Y) < 0.1f;

    private bool AreCloseEnoughToSubmergeAltogether(Npc member, DamageTakerModel target, IMovementModel targetMovement) =>
        (targetMovement.Position - member.NpcModel.movement.Position).IsShorter(GetAttackRange(member, target, targetMovement) + 0.2f);

    /// <summary>Brings the lower one of the two down to the ground and the other one to the same height.</summary>
    private void SubmergeAltogether(NpcMovementModel member, NpcMovementModel target)
    {
        // The height above the ground that each would have at the height between the two.
        float half = (target.Center.Y - member.Center.Y) / 2;
        float difference = target.CurGroundOffset - half - (member.CurGroundOffset + half);
        float lowest = npcManager.patrolConfig.groundOffsetRange.min;
        member.TargetGroundOffset = lowest + MathF.Max(-difference, 0);
        target.TargetGroundOffset = lowest + MathF.Max(difference, 0);
    }

    public static void AlignGroundOffsetWithTarget(Npc member, IMovementModel target) =>
        member.NavAgent.TargetGroundOffset = member.NavAgent.CurGroundOffset + target.Center.Y - member.NpcModel.movement.Center.Y;

    private sealed class Fighter(Npc npc)
    {
        public Npc Npc => npc;

        public float LastAttackTime { get; set; }

        public float HeightAbovePlayer { get; init; }

        /// <summary>A blow of its was under way in the last frame.</summary>
        public bool HasStruck { get; set; }

        /// <summary>Until then it darts off.</summary>
        public float EndOfDart { get; set; }

        /// <summary>Until then a champion shows itself; not set before it has begun to.</summary>
        public float? EndOfChallenge { get; set; } = npc.SquadModel.HasChampion ? null : 0;

        /// <summary>Where its target is that it can get no nearer to.</summary>
        public Vector3? EndOfWay { get; set; }

        /// <summary>Runs after a way that did not lead to the target.</summary>
        public Timer PathCooldown { get; } = new(recalcPartialPathTime, Timer.StartState.Expired);

        public DamageTakerModel? SinksWith { get; set; }
    }
}
