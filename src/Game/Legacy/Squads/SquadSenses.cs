/// <summary>What a squad of the older generation perceives of the player. One that nobody sees is deaf and blind.</summary>
public sealed class SquadSenses(Squad_Legacy squad)
{
    private readonly NavPath pathToPlayer = new();

    /// <summary>For a while after a fight it hears as far as it had lost the player, if that is less than usual.</summary>
    private float? hearingAfterCombat;

    /// <summary>A hit is heard, too.</summary>
    public bool HearsPlayer { get; set; }

    public bool SeesPlayer { get; private set; }

    /// <summary>It is noticed by somebody who would stand a chance. A hare would have none: it begins no fight, for a boar in its squad neither.</summary>
    public bool IsProvoked { get; private set; }

    public float SqrDistanceToPlayer { get; private set; } = float.MaxValue;

    /// <summary>It need only turn round to see the player.</summary>
    public bool IsNearPlayer => SqrDistanceToPlayer < VisionDistance * VisionDistance;

    public bool IsInSkirmishRadius { get; private set; }

    /// <summary>Runs down while a fighting squad loses the player.</summary>
    public Timer CombatExitTimer { get; } = new(0, Timer.StartState.Full);

    /// <summary>After a fight it hears the player from all sides.</summary>
    public Timer VigilanceTimer { get; } = new(0, Timer.StartState.Expired);

    public float StandardHearingDistance => Tuning.Hearing.GetValue(squad.Level) * Noticeability;

    public float HearingDistance => squad.IsEscaping || squad.CurrentStateId == SquadState_Legacy.Id.Combat
        ? Tuning.HearingMaximum.GetValue(squad.Level)
        : hearingAfterCombat ?? StandardHearingDistance;

    public float VisionDistance =>
        (Tuning.VisionDistance.GetValue(squad.Level) + (squad.IsInCombat ? Tuning.CombatVisionDistanceModifier : 0)) * Noticeability;

    public float VisionAngle => Tuning.VisionAngle.GetValue(squad.Level) * Noticeability;

    public float VigilanceRadius => Enemies.vigilanceRadius / 100 * HearingDistance;

    public float SkirmishRadius =>
        Math.Clamp(AllySpawner.Instance?.skirmishRadius ?? 0, 0, Tuning.HearingMaximum.GetValue(squad.Level));

    private static NPCManager_Legacy Tuning => NPCManager_Legacy.Required;

    private static EnemyManager_Legacy Enemies => EnemyManager_Legacy.Required;

    private static Vector3 PlayerPosition => FollowedPlayer.Position;

    /// <summary>Friends look out for the player, enemies have to find it.</summary>
    private float Noticeability => squad.IsEnemy ? PlayerManager_Legacy.Required.visibility / 100 : 1;

    /// <summary>For a squad that comes into the world.</summary>
    public void Reset()
    {
        HearsPlayer = false;
        hearingAfterCombat = null;
        CombatExitTimer.Restart(Enemies.combatExitTime);
        VigilanceTimer.Interval = Enemies.vigilanceDuration;
        VigilanceTimer.SetToZero();
    }

    /// <summary>To be called every frame.</summary>
    public void Update(float deltaTime)
    {
        IsProvoked = false;
        Listen(deltaTime);
        Look();
        IsInSkirmishRadius = squad is { IsInSkirmish: true, SkirmishTarget: { } other }
            && (squad.IsAlly ? SqrDistanceToPlayer < SkirmishRadius * SkirmishRadius : other.IsInSkirmishRadius);
    }

    /// <summary>To be called every frame. Only a player that runs away is lost.</summary>
    public void UpdateCombatExit(float deltaTime)
    {
        if (!squad.IsEnemy || !squad.IsInCombat) { CombatExitTimer.Restart(); }
        else if (FollowedPlayer.ForwardSpeed > 0 && !IsPlayerWithinHearing())
        {
            float haste = Enemies.combatExitTimeMultiplyBySpeed ? Math.Clamp(Tovik.Input.VertAxis, Enemies.combatExitTimeMinMult, 1) : 1;
            CombatExitTimer.Tick(deltaTime * haste);
        }
        else { CombatExitTimer.Tick(-deltaTime); }
    }

    /// <summary>The squad goes back to its own affairs, and keeps an ear open.</summary>
    public void LeaveCombat()
    {
        if (CombatExitTimer.Expired) { hearingAfterCombat = HearingFrom(FindSqrDistance()); }
        CombatExitTimer.Restart();
        VigilanceTimer.Restart();
    }

    /// <summary>On foot. Whom the player can hit can hit the player.</summary>
    public bool IsPlayerReachable()
    {
        var player = squad.Player;
        if (squad.CurrentStateId == SquadState_Legacy.Id.Combat)
        {
            foreach (var member in squad.AliveMembers)
            {
                if (player.DamageDealer.NPCToTargetInfo.GetValueOrDefault(member) is { IsInAttackBox: true }) { return true; }
            }
        }
        if (player.WaterFinder.IsSwimming || !TryFind(Tuning.GroundNavArea, out var ground)) { return false; }
        if (!TryFind(Tuning.WaterNavArea, out var water)) { return true; }
        return ground.Distance < water.Distance
            && squad.AliveMembers is [var first, ..]
            && Navigation.FindPath(first.Position, ground.Position, Tuning.GroundNavArea, pathToPlayer)
            && pathToPlayer.Status == PathStatus.Complete;

        static bool TryFind(int area, out NavHit hit) => NavMeshUtils.SamplePositionIterative(PlayerPosition, out hit, 1, 10, 3, area);
    }

    private void Listen(float deltaTime)
    {
        bool heardPlayer = HearsPlayer;
        HearsPlayer = false;
        if (!squad.IsVisible) { return; }

        float nearest = float.MaxValue;
        bool isEnemy = squad.IsEnemy;
        float distance = HearingDistance;
        float vigilanceRadius = VigilanceTimer.Expired ? 0 : VigilanceRadius;
        foreach (var member in squad.AliveMembers)
        {
            float sqrDistance = Vector3.DistanceSquared(member.Position, PlayerPosition);
            nearest = Math.Min(nearest, sqrDistance);
            if ((HearsPlayer && IsProvoked) || squad.IsCompanion) { continue; }
            float reach = distance + member.NavAgentScaledRadius;
            // Before it has noticed the player it only hears what is in front of it.
            bool isAttentive = !isEnemy || heardPlayer || SeesPlayer || IsPlayerWithin(member, Tuning.hearingSectorAngle);
            if ((isAttentive && sqrDistance < reach * reach) || (isEnemy && sqrDistance < vigilanceRadius * vigilanceRadius))
            {
                HearsPlayer = true;
                IsProvoked |= !member.IsPrey;
            }
        }
        if (hearingAfterCombat is { } shorter)
        {
            float standard = StandardHearingDistance + 1;
            hearingAfterCombat = nearest > standard * standard ? null : Math.Max(shorter, HearingFrom(nearest));
        }
        VigilanceTimer.Tick(deltaTime);
    }

    private void Look()
    {
        SeesPlayer = false;
        SqrDistanceToPlayer = float.MaxValue;
        if (!squad.IsVisible) { return; }
        float distance = VisionDistance, angle = VisionAngle;
        foreach (var member in squad.AliveMembers)
        {
            float sqrDistance = ((PlayerPosition - member.Position) with { Y = 0 }).LengthSquared();
            SqrDistanceToPlayer = Math.Min(SqrDistanceToPlayer, sqrDistance);
            float reach = distance + member.NavAgentScaledRadius;
            if ((SeesPlayer && IsProvoked) || sqrDistance >= reach * reach || !IsPlayerWithin(member, angle)) { continue; }
            SeesPlayer = true;
            IsProvoked |= !member.IsPrey;
        }
    }

    /// <summary>Of somebody whom it does not run away from.</summary>
    private bool IsPlayerWithinHearing()
    {
        float distance = HearingDistance;
        foreach (var member in squad.AliveMembers)
        {
            bool isBehind = squad.Player.DamageDealer.NPCToTargetInfo.GetValueOrDefault(member) is { InEscapeSector: true };
            if (!isBehind && (member.Position - PlayerPosition).IsShorter(distance)) { return true; }
        }
        return false;
    }

    private float FindSqrDistance()
    {
        float nearest = float.MaxValue;
        foreach (var member in squad.AliveMembers)
        {
            nearest = Math.Min(nearest, Vector3.DistanceSquared(member.Position, PlayerPosition));
        }
        return nearest;
    }

    private float HearingFrom(float sqrDistance) =>
        Math.Min(MathF.Sqrt(sqrDistance) * Enemies.combatExitTempHearingRadius / 100, StandardHearingDistance);

    /// <summary>Within a sector before a member, seen from above.</summary>
    private static bool IsPlayerWithin(NPC_Legacy member, float angle)
    {
        var way = (PlayerPosition - member.Position) with { Y = 0 };
        float lengths = MathF.Sqrt(member.Forward.LengthSquared() * way.LengthSquared());
        float between = lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(member.Forward, way) / lengths, -1, 1)) * Angles.ToDegrees;
        return between < angle / 2;
    }
}
