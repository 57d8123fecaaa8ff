/// <summary>Fights beside the player; a child that cannot growls from where it is safe.</summary>
public sealed class FamilyMemberCombatState : FamilyMemberState
{
    /// <summary>Degrees per second.</summary>
    private const float rotationSpeedInCombat = 300;

    /// <summary>Degrees between its head and whom it strikes.</summary>
    private const float maxAttackAngle = 5;

    private const int minAvoidancePriority = 40;

    /// <summary>Degrees between its place at the player's enemy and the eye: where it goes, and where it hides that enemy.</summary>
    private const float besideView = 100, beforeView = 60;

    /// <summary>Seconds after which it strikes from where it is.</summary>
    private const float politeness = 3;

    /// <summary>Of the distance at which a child stays, so that it comes within it.</summary>
    private const float lookOffset = 0.85f;

    private readonly List<DamageDealer_Legacy> playerAttackers = [];
    private readonly Timer childTargetUpdateTimer = new(1, Timer.StartState.Expired);
    private readonly Timer warningTimer = new(Dice.Float(0, Manager.DangerGrowlFrequency.max), Timer.StartState.Full);
    private readonly NavPath path = new();
    private DamageTaker_Legacy? growingChildTarget;
    private float lastAttackTime;

    private FamilyMemberDamageDealer Dealer => FamilyMember.DamageDealer;

    public override Id GetId() => Id.Combat;

    public override void Update(float deltaTime)
    {
        if (!FamilyMember.Scheme.canAttack) { Watch(deltaTime); }
        else if (TargetDistributor_Legacy.Required.GetTarget(Dealer) is { } target) { Fight(target, deltaTime); }
        UpdateSpeed(PlayerManager_Legacy.Required.speedMaximum, deltaTime);
    }

    protected override void OnEnter()
    {
        Agent.StoppingDistance = 0;
        Agent.AutoBraking = true;
        Agent.AreaMask = FamilyMember.StateController.MoveNavAreaMask;
        lastAttackTime = Time.Now;
    }

    protected override void OnExit() => Agent.AvoidancePriority = defaultAvoidancePriority;

    private static float RadiusOf(DamageTaker_Legacy target) => target switch
    {
        PlayerDamageTaker_Legacy => FollowedPlayer.Radius,
        FamilyMemberDamageTaker member => member.FamilyMember.NavAgentScaledRadius,
        NPCDamageTaker_Legacy npc => npc.Npc.StateController.ScaledNavAgentRadius,
        _ => 0,
    };

    private void Fight(DamageTaker_Legacy target, float deltaTime)
    {
        float distance = RadiusOf(target) + Dealer.AttackRange + FamilyMember.NavAgentScaledRadius;
        var way = target.Transform.Position - Position;
        bool isInRange = (way.IsShorter(distance) || Melee.Touch(FamilyMember.MeshRenderer, target)) && (Time.Now - lastAttackTime > politeness || !HidesFromPlayer(target));
        bool isAimed = Angles.Between(FamilyMember.Forward, way with { Y = 0 }) <= maxAttackAngle;
        if (isInRange && isAimed && !FamilyMember.WaterFinder.IsSwimming && Dealer.CanAttack() && !SkillQuest_Legacy.IsLeftToPlayer(target))
        {
            StopWithoutPath();
            Dealer.Attack(target, DamageTaker_Legacy.DamageTypes.Physical);
            lastAttackTime = Time.Now;
        }
        else if (isInRange || Dealer.IsAttackAnimationPlaying) { RotateTo(target, deltaTime); }
        else { GoTo(target, distance * 0.7f, distance); }

        // Whoever has not struck for a while pushes through.
        float patience = defaultAvoidancePriority + lastAttackTime - Time.Now + (1 / Math.Max(Dealer.AttackSpeed, 0.01f));
        Agent.AvoidancePriority = Math.Clamp((int)patience, minAvoidancePriority, defaultAvoidancePriority);
    }

    private void Watch(float deltaTime)
    {
        childTargetUpdateTimer.Tick(deltaTime);
        if (childTargetUpdateTimer.Expired)
        {
            childTargetUpdateTimer.Restart();
            growingChildTarget = SelectGrowingChildTarget();
        }
        if (!growingChildTarget.Exists()) { return; }
        float distance = Manager.childTeachTargetDistance;
        if (!((growingChildTarget.Transform.Position - Position) with { Y = 0 }).IsShorter(distance))
        {
            GoTo(growingChildTarget, distance * lookOffset, float.MaxValue);
            return;
        }
        StopWithoutPath();
        if (!IsAtRest) { return; }
        RotateTo(growingChildTarget, deltaTime);
        warningTimer.Tick(deltaTime);
        if (!warningTimer.Expired) { return; }
        warningTimer.Restart(Dice.Float(Manager.DangerGrowlFrequency.min, Manager.DangerGrowlFrequency.max));
        Animator.PlayChildWarning();
    }

    /// <summary>Whom the player strikes, else who strikes the player, else the nearest who fights at all.</summary>
    private DamageTaker_Legacy? SelectGrowingChildTarget()
    {
        TargetDistributor_Legacy.Required.GetPlayerAttackers(playerAttackers);
        var lastTarget = Player.DamageDealer.LastAttackTarget;
        foreach (var attacker in playerAttackers)
        {
            if (attacker.Find<NPC_Legacy>()?.DamageTaker is { } taker && (lastTarget is null || taker == lastTarget)) { return taker; }
        }

        DamageTaker_Legacy? nearest = null;
        float nearestDistance = float.MaxValue;
        foreach (var squad in EnemySpawner_Legacy.Required.SpawnedSquads)
        {
            if (!squad.IsInCombat || !squad.IsEnemy) { continue; }
            foreach (var npc in squad.AliveMembers)
            {
                float distance = Vector3.DistanceSquared(npc.Position, Position);
                if (distance < nearestDistance) { (nearest, nearestDistance) = (npc.DamageTaker, distance); }
            }
        }
        return nearest;
    }

    private void RotateTo(DamageTaker_Legacy target, float deltaTime)
    {
        StopWithoutPath();
        if (IsAtRest) { NavMeshAgentUtils.LookAt(Agent, target.Transform.Position, rotationSpeedInCombat * deltaTime); }
    }

    /// <summary>From which side it comes: its own, or past the player, who would see nothing of its enemy behind a friend's back.</summary>
    private Vector3 FindSide(DamageTaker_Legacy target)
    {
        float aside = FindAngleToEye(target, out float toEye);
        float side = MathF.CopySign(MathF.Max(MathF.Abs(aside), target == Player.Opponent.Marked?.DamageTaker ? besideView : 0), aside);
        return Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, toEye + side));
    }

    private bool HidesFromPlayer(DamageTaker_Legacy target) => target == Player.Opponent.Marked?.DamageTaker && MathF.Abs(FindAngleToEye(target, out _)) < beforeView;

    /// <summary>Degrees between its place and the eye, as seen from whom it fights.</summary>
    private float FindAngleToEye(DamageTaker_Legacy target, out float toEye)
    {
        var middle = target.Transform.Position;
        toEye = Angles.HeadingOf((CameraUtils.MainCamera?.Transform.Position ?? Player.Transform.Position) - middle);
        return Angles.Delta(toEye, Angles.HeadingOf(Position - middle));
    }

    /// <param name="target">Where it goes.</param>
    /// <param name="offset">How far from there it wants to stay.</param>
    /// <param name="reach">A place that is farther from the target is of no use.</param>
    private void GoTo(DamageTaker_Legacy target, float offset, float reach)
    {
        if (Agent.IsPathPending || !FamilyMember.IsSetPathAndWarpAllowed) { return; }
        int ground = NPCManager_Legacy.Required.GroundNavArea;
        var goal = target.Transform.Position;
        var point = goal + (FindSide(target) * offset);
        if (!NavMeshUtils.SamplePositionIterative(point + sampleOffset, out var place, 4, 20, 4, ground)) { return; }
        bool isUseless = !(place.Position - goal).IsShorter(reach);
        if (isUseless && !NavMeshUtils.SamplePositionIterative(goal, out place, 4, 20, 4, ground)) { return; }
        int areas = FamilyMember.StateController.MoveNavAreaMask;
        Agent.AreaMask = areas;
        Navigation.FindPath(Position, place.Position, areas, path);
        Agent.SetPath(path);
        Agent.IsStopped = false;
    }
}
