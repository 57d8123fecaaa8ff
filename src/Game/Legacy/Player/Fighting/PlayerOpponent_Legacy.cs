using static PlayerDamageDealer_Legacy;

/// <summary>
/// Whom the wolf bites if the key to bite is pressed now, and why. All animals are weighed once in a frame: the first
/// <see cref="Reason"/> that holds for any of them decides, and of several for whom it holds the nearest is meant.
/// </summary>
public sealed class PlayerOpponent_Legacy(Player_Legacy player)
{
    /// <summary>Metres to which the wolf runs up by itself, to anybody.</summary>
    private const float stride = 4.5f;

    /// <summary>The same to who is ahead in the picture or looked at.</summary>
    private const float spurt = 10;

    /// <summary>The same to whoever is out of the picture while nobody is in it. With less the wolf stands there and bites the air.</summary>
    private const float search = 18;

    /// <summary>The same to who fights. Whoever does so farther away is no danger, and keeps nobody from prey.</summary>
    private const float charge = 22;

    /// <summary>The same to who is in the picture.</summary>
    private const float ambush = 40;

    /// <summary>Degrees from its nose within which the wolf looks at somebody.</summary>
    private const float gaze = 25;

    /// <summary>Seconds of going straight up to another after which the player does not just run past it.</summary>
    private const float resolve = 0.3f;

    /// <summary>Seconds after a victory, for each metre to the next animal, in which whoever still holds the key may be about to let go.</summary>
    private const float restPerMetre = 0.15f;

    /// <summary>To the nearest who fights and is no prey, metres.</summary>
    private float danger = float.MaxValue;

    /// <summary>The one bitten last lives.</summary>
    private bool hasVictim;

    /// <summary>The fight is over for which the key went down, or its prey is dead, and the key is still held.</summary>
    private bool isFightOver;

    /// <summary>Seconds since the last fight or kill.</summary>
    private float pause = float.MaxValue;

    /// <summary>For how long the player has gone straight up to another than the one bitten last, seconds.</summary>
    private float approach;

    private bool isDodging;

    /// <summary>Why somebody is meant, the strongest reason first. Prey and whoever is at peace have to wait as long as somebody who bites back fights near by.</summary>
    public enum Reason
    {
        /// <summary>The wolf has set out for it. It turns round if the player lets go of the key, or on its way to such a one if somebody attacks who is about as near.</summary>
        Pursued,

        /// <summary>The wolf bit it last, and it fights on. Whoever goes straight up to another and reaches it means that one.</summary>
        BittenLast,

        /// <summary>The wolf's teeth reach it.</summary>
        WithinReach,

        /// <summary>It fights the wolf or its pack, and is no prey.</summary>
        Fighting,

        /// <summary>It is close, or not far and ahead. So is prey that fights, however it stands.</summary>
        Near,

        /// <summary>It is in the picture, and looked at if it is mighty. Nothing marks it before the key goes down.</summary>
        Seen,

        /// <summary>It is not far, but out of the picture. Whoever runs on does not mean it.</summary>
        Unseen,

        /// <summary>Nobody is meant: the wolf bites the air.</summary>
        None,

        /// <summary>Nobody is meant, and the wolf waits: a key held since a fight or a kill leads to others only after a moment, the later the farther off they are, and to nobody mighty who leaves it alone.</summary>
        FightOver,
    }

    public Reason Why { get; private set; } = Reason.None;

    public NPC_Legacy? Current { get; private set; }

    /// <summary>The same if the player is shown who it is.</summary>
    public NPC_Legacy? Marked => Why >= Reason.Seen || player.DamageTaker.IsBeaten ? null : Current;

    private PlayerDamageDealer_Legacy Dealer => player.DamageDealer;

    private PlayerAttackCommand_Legacy Bite => player.InputHandler.attackCommand;

    /// <summary>To be called when it is known where everybody is.</summary>
    public void Update(float deltaTime)
    {
        LookForDanger(deltaTime);
        WatchSteps(deltaTime);
        (Current, Why) = (null, isFightOver ? Reason.FightOver : Reason.None);
        float least = float.MaxValue;
        foreach (var animal in Dealer.TargetInfos)
        {
            var reason = FindReason(animal);
            if (reason == Reason.None || reason > Why) { continue; }
            float remoteness = FindRemoteness(animal, reason);
            if (reason < Why || remoteness < least) { (Current, Why, least) = (animal.NPC, reason, remoteness); }
        }
    }

    /// <summary>To be called when an animal leaves the world.</summary>
    public void Forget(NPC_Legacy animal)
    {
        if (Current == animal) { (Current, Why) = (null, Reason.None); }
    }

    private void LookForDanger(float deltaTime)
    {
        bool wasInDanger = danger < charge;
        danger = float.MaxValue;
        foreach (var animal in Dealer.TargetInfos)
        {
            if (animal.IsFighting && !animal.NPC.IsPrey) { danger = MathF.Min(danger, MathF.Sqrt(animal.SqrDistance)); }
        }
        // Prey, and whoever is surprised, may die without a fight.
        bool hadVictim = hasVictim;
        hasVictim = Dealer.LastAttackTarget is { IsAlive: true };
        bool hasCalmedDown = wasInDanger || (hadVictim && !hasVictim);
        pause = hasCalmedDown ? 0 : pause + deltaTime;
        isFightOver = danger >= charge && player.InputHandler.IsAttackHeld && (isFightOver || hasCalmedDown);
    }

    /// <summary>Whoever gets out of the way of a blow does not choose where to.</summary>
    private void WatchSteps(float deltaTime)
    {
        var (last, faced) = (Dealer.LastAttackTarget, Dealer.PriorityTarget);
        bool isSteered = Bite.Steering != Vector2.Zero;
        isDodging = isSteered && (isDodging || last is NPCDamageTaker_Legacy { Npc.DamageDealer.IsDangerForPlayer: true });
        bool isOther = faced is not null && faced != last && Dealer.DamageTakerToInfo[faced].InStartAttackSector;
        if (Bite.IsBlowComing || isDodging) { approach = 0; }
        else if (isSteered) { approach = isOther ? approach + deltaTime : 0; }
    }

    private Reason FindReason(TargetInfo animal)
    {
        float distance = MathF.Sqrt(animal.SqrDistance);
        if (!animal.CanBeBitten || distance > ambush) { return Reason.None; }
        // Its last stride it makes in any case.
        bool isPursued = Bite.Prey == animal.NPC && (distance < stride || !player.InputHandler.HasLetGoOfAttack);
        if ((animal.NPC.IsPrey || !animal.IsFighting) && danger < (isPursued ? distance + stride : charge)) { return Reason.None; }
        if (isPursued) { return Reason.Pursued; }

        bool isFighting = animal.IsFighting && distance < charge && !IsLeftBehind(animal);
        bool isLeftForOther = approach > resolve && Dealer.HasAttackTarget;
        if (isFighting && animal.DamageTaker == Dealer.LastAttackTarget && !isLeftForOther) { return Reason.BittenLast; }
        if (Dealer.CanAttackTarget(animal)) { return Reason.WithinReach; }
        if (isFighting && !animal.NPC.IsPrey) { return Reason.Fighting; }
        bool isMighty = IsMighty(animal.NPC);
        bool isEarly = pause < distance * restPerMetre;
        // To the mighty leads neither a key held since a victory nor one pressed right after it.
        if (!isFighting && (isMighty ? isFightOver || isEarly : isFightOver && isEarly)) { return Reason.None; }

        // A tree hides nobody: its sign is seen above it, and the wolf runs round.
        var place = animal.NPC.Position;
        bool isSeen = Glance.Means(player, place, ambush, LayerMask.None, isMiddleFree: true);
        bool isEyed = Glance.IsOn(player, place) || (isSeen && IsWanted(animal.NPC));
        bool isAhead = animal.Angle < 90, isLookedAt = isEyed || animal.Angle < gaze;
        bool isStanding = Input.MoveInput == Vector2.Zero;
        bool isClose = distance < stride ? isSeen || isAhead || isStanding : distance < spurt && (isLookedAt || (isSeen && isAhead));
        if (isFighting || isClose) { return Reason.Near; }
        if (isMighty && !isEyed) { return Reason.None; }
        if (isSeen) { return Reason.Seen; }
        return distance < search && isStanding ? Reason.Unseen : Reason.None;
    }

    /// <summary>Who is not faced counts as farther away.</summary>
    private float FindRemoteness(TargetInfo animal, Reason reason)
    {
        if (reason == Reason.WithinReach) { return animal.Angle; }
        if (reason is Reason.Fighting or Reason.Unseen) { return animal.SqrDistance * (1 + (animal.Angle / 60)); }
        float timesAsFar = IsWanted(animal.NPC) ? 1 : Glance.CountTimesAsFar(player, animal.NPC.Position);
        return animal.SqrDistance * timesAsFar * timesAsFar;
    }

    /// <summary>Nobody runs into it by mistake.</summary>
    private static bool IsMighty(NPC_Legacy animal) => animal is { IsStrongerThanPlayer: true } or { Rank: not EnemyRank.Simple };

    /// <summary>The quest leads to it: one has an eye on that, wherever it is in the picture.</summary>
    private static bool IsWanted(NPC_Legacy animal) => Quest_Legacy.IsGoal(animal.Squad!.SquadSpawnData) && !IsMighty(animal);

    /// <summary>Nobody turns round for a hare that it runs away from.</summary>
    private static bool IsLeftBehind(TargetInfo animal) => animal.NPC.DamageDealer.IsHarmless && animal.Angle > 90 && Input.MoveInput != Vector2.Zero;
}
