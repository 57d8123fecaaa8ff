using Tovik;

/// <summary>
/// A squad's sense of the player. Enemies do not see, they hear: who is near and in front of one of them is noticed, and
/// from then on heard from all sides. A player who flees for a while is lost, and then has to come nearer to be heard again.
/// The family joins in once the player has bitten or somebody was attacked: before that the player may still want to hide.
/// </summary>
public sealed class SquadTargetDetector : Component, ISpawnable
{
    /// <summary>So many seconds after a blow the family still comes because of it.</summary>
    private const float outrage = 3;

    /// <summary>Of the distance at which a squad hears: so much earlier one sees that it looks this way.</summary>
    private const float outlook = 1.6f;

    private PlayerMovementModel playerMovementModel = null!;
    private NpcTargetDetectionConfig targetDetectionConfig = null!;
    private PlayerCombatModel playerCombatModel = null!;
    private PlayerProgressModel playerProgressModel = null!;
    private MightManager mightManager = null!;
    private Squad squad = null!;
    private SquadModel squadModel = null!;
    private Timer combatExitTimer = null!;

    /// <summary>Runs while the squad is about to join a fight.</summary>
    private Timer joiningTimer = null!;

    private bool hasHeardFight;

    /// <summary>The squad has lost the player and is hard of hearing until the player is out of its reach.</summary>
    private bool useCombatExitHearingDistance;

    private float combatExitHearingDistance;

    public Vector3 PlayerPosition => playerMovementModel.Position;

    /// <summary>Squads hear alike at all levels of the player.</summary>
    public float StandardHearingDistance =>
        targetDetectionConfig.hearing.Minimum * (squad.IsEnemy ? playerCombatModel.detectability / 100 : 1);

    public float HearingDistance =>
        squad.CurStateId == SquadState.Id.Combat ? targetDetectionConfig.hearingMaximum.Minimum
        : useCombatExitHearingDistance ? combatExitHearingDistance
        : StandardHearingDistance;

    private bool IsPlayerActive => playerCombatModel.damageTaker.CurLifeState == EntityLifeState.Active;

    public void Construct(
        PlayerMovementModel playerMovementModel,
        NpcTargetDetectionConfig targetDetectionConfig,
        PlayerCombatModel playerCombatModel,
        PlayerProgressModel playerProgressModel,
        MightManager mightManager)
    {
        this.mightManager = mightManager;
        this.playerProgressModel = playerProgressModel;
        this.playerMovementModel = playerMovementModel;
        this.targetDetectionConfig = targetDetectionConfig;
        this.playerCombatModel = playerCombatModel;
        squad = SceneObject.Get<Squad>();
    }

    public void Spawn()
    {
        squadModel = squad.SquadModel;
        combatExitTimer = new Timer(targetDetectionConfig.combatExitTime, Timer.StartState.Full);
        joiningTimer = new Timer(targetDetectionConfig.joiningTime, Timer.StartState.Full);
        hasHeardFight = squadModel.isJoining = squadModel.hearsPlayer = false;
        squadModel.SquadMemberRemoved += OnSquadMemberRemoved;
        foreach (var member in squadModel.members)
        {
            member.combat.damageTaker.DamageTaken += OnMemberDamaged;
        }
    }

    public void Despawn()
    {
        squadModel.SquadMemberRemoved -= OnSquadMemberRemoved;
        foreach (var member in squadModel.members)
        {
            member.combat.damageTaker.DamageTaken -= OnMemberDamaged;
        }
    }

    protected override void OnUpdate()
    {
        if (squad.AliveMembers.Count == 0 || Time.Delta == 0) { return; }
        squadModel.hearsPlayer = HearsPlayer(squad.IsEnemy);
        bool isNear = squad.IsEnemy && IsPlayerWithin(HearingDistance * outlook, onlyAhead: false);
        squadModel.isDanger = isNear && !IsPlayerBeneathIt() && !IsFearful();
        UpdateCombatExitHearingDistance();
        squadModel.hasDetectedCombatTarget = Detects();
        // Whoever has noticed the player and flees, or lets it be, goes on watching: it cannot be surprised.
        squadModel.isWatching = isNear && !squadModel.hasDetectedCombatTarget
            && (squadModel.hearsPlayer || IsPlayerWithin(HearingDistance * outlook, onlyAhead: true));
        ExitCombatIfPlayerEscapes();
    }

    private bool HearsPlayer(bool isEnemy) => (isEnemy || squad.IsAlly) && IsPlayerWithin(HearingDistance, onlyAhead: isEnemy && !squadModel.hearsPlayer);

    private bool IsPlayerWithin(float distance, bool onlyAhead)
    {
        foreach (var member in squad.AliveMembers)
        {
            var way = PlayerPosition - member.NpcModel.movement.Position;
            if (way.IsShorter(distance) && (!onlyAhead || IsAhead(member, way))) { return true; }
        }
        return false;
    }

    private bool IsAhead(Npc member, Vector3 way)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, member.NpcModel.movement.Rotation);
        way.Y = 0;
        float lengths = forward.Length() * way.Length();
        if (lengths < 1e-15f) { return true; }
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(forward, way) / lengths, -1, 1)) * Angles.ToDegrees;
        return angle < targetDetectionConfig.hearingSectorAngle / 2;
    }

    private bool Detects()
    {
        if (squad.IsFamilyMember)
        {
            bool isProvoked = squadModel.hasDetectedCombatTarget || Time.Now - playerCombatModel.lastBlowTime < outrage;
            return playerCombatModel.IsInCombat && IsPlayerActive && isProvoked;
        }
        bool canFight = squadModel.hearsPlayer && IsPlayerActive;
        if (!squad.IsEnemy) { return canFight && playerCombatModel.IsInCombat; }
        squadModel.isAfraid = canFight && !squadModel.hasDetectedCombatTarget && IsFearful();
        if (squadModel.isAfraid) { return false; }
        if (canFight && !squadModel.hasDetectedCombatTarget) { return !IsPlayerBeneathIt() && !HoldsBack(); }
        hasHeardFight = squadModel.isJoining = false;
        return canFight;
    }

    private bool IsPlayerBeneathIt()
    {
        int level = playerProgressModel.level;
        return level < squad.AliveMembers[0].Archetype.huntsFromLevel || (level < targetDetectionConfig.championMinLevel && squadModel.HasChampion);
    }

    private bool IsFearful()
    {
        if (!squadModel.IsOutgrown) { return false; }
        var combat = squadModel.members[0].combat;
        float might = mightManager.MightOf(playerCombatModel.damageTaker, playerCombatModel.damageDealer);
        return mightManager.MightOf(combat.damageTaker, combat.damageDealer) < might * targetDetectionConfig.fearfulMight / 100;
    }

    /// <summary>Whoever hears the player fight with others leaves it some time, and a beginner until the end of that fight.</summary>
    private bool HoldsBack()
    {
        bool isFight = playerCombatModel.IsInCombat;
        if (!isFight && !hasHeardFight) { return false; }
        bool hasToWait = isFight && playerProgressModel.level < targetDetectionConfig.joiningMinLevel;
        if (hasToWait || !hasHeardFight) { joiningTimer.Restart(); }
        if (!hasToWait) { joiningTimer.Tick(Time.Delta); }
        squadModel.isJoining = !hasToWait && !joiningTimer.Expired;
        return hasHeardFight = hasToWait || squadModel.isJoining;
    }

    private void ExitCombatIfPlayerEscapes()
    {
        if (!squad.IsEnemy || !squadModel.hasDetectedCombatTarget)
        {
            combatExitTimer.Restart();
            return;
        }
        if (!IsPlayerEscaping())
        {
            combatExitTimer.Tick(-Time.Delta);
            return;
        }
        float rate = targetDetectionConfig.combatExitTimeMultiplyBySpeed
            ? Math.Clamp(Input.VertAxis, targetDetectionConfig.combatExitTimeMinMult, 1)
            : 1;
        combatExitTimer.Tick(Time.Delta * rate);
        if (!combatExitTimer.Expired) { return; }
        combatExitTimer.Restart();
        squadModel.hasDetectedCombatTarget = false;
        useCombatExitHearingDistance = true;
        combatExitHearingDistance = CalculateCombaxExitHearingDistance();
    }

    /// <summary>Swims, and has everybody behind.</summary>
    private bool IsPlayerEscaping()
    {
        if (playerMovementModel.CurSpeed <= 0) { return false; }
        foreach (var member in squadModel.members)
        {
            if (!playerCombatModel.escapeSectorTargets.Contains(member.combat.damageTaker)) { return false; }
        }
        return true;
    }

    /// <summary>Grows as the player goes away, until the squad has forgotten it.</summary>
    private void UpdateCombatExitHearingDistance()
    {
        if (!useCombatExitHearingDistance) { return; }
        combatExitHearingDistance = Math.Max(combatExitHearingDistance, CalculateCombaxExitHearingDistance());
        if (DistanceToPlayer() > StandardHearingDistance + 1) { useCombatExitHearingDistance = false; }
    }

    private float CalculateCombaxExitHearingDistance() =>
        Math.Min(DistanceToPlayer() * targetDetectionConfig.combatExitTempHearingRadius / 100, StandardHearingDistance);

    /// <summary>From the nearest member.</summary>
    private float DistanceToPlayer()
    {
        float nearest = float.MaxValue;
        foreach (var member in squadModel.members)
        {
            nearest = Math.Min(nearest, Vector3.Distance(member.movement.Position, PlayerPosition));
        }
        return nearest;
    }

    private void OnSquadMemberRemoved(object? sender, SquadModel.SquadMemberRemovedArgs args) =>
        args.squadMember.combat.damageTaker.DamageTaken -= OnMemberDamaged;

    /// <summary>Whoever is hurt knows that somebody is there.</summary>
    private void OnMemberDamaged(object? sender, DamageTakerModel.DamageTakenArgs args)
    {
        if (args.damageInfo.damageDealer is null) { return; }
        squadModel.hearsPlayer = true;
        squadModel.hasDetectedCombatTarget = true;
    }
}
