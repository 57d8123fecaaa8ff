using Tovik;

/// <summary>
/// While the key to bite is held, the player swims up to whom it fights and keeps its mouth on it, also with the stick pushed
/// as before: it would swim past, and be bitten from behind. Whoever steers away is let go at once.
/// </summary>
public sealed class Pursuit(
    Player player,
    NpcSystemModel npcSystemModel,
    NpcRegistry npcRegistry,
    DualStickControlManager controls,
    PlayerMovementConfig movementConfig)
{
    /// <summary>Seconds between two presses that count as one key held down.</summary>
    private const float pressTime = 0.4f;

    /// <summary>Seconds from which on a press is no tap any more: whoever lets go then wants to stop.</summary>
    public const float TapTime = 0.3f;

    /// <summary>Seconds without the key that only mean that another button takes its turn.</summary>
    private const float slip = 0.1f;

    /// <summary>Metres that the player swims by itself: to whoever fights, to whom it sees, and to another than before. The last is right before it.</summary>
    private const float charge = 18, ambush = 40, stride = 8, bite = 4;

    /// <summary>Whoever is this far ahead comes before whoever is as far away to the side, metres.</summary>
    private const float focus = 3;

    /// <summary>Metres from which on an opponent is given up.</summary>
    private const float farewell = 24;

    /// <summary>Seconds without a press after which an opponent is forgotten.</summary>
    private const float memory = 3;

    /// <summary>Seconds after a drag of the camera in which the view chooses the opponent.</summary>
    private const float lookTime = 1;

    /// <summary>Metres before its target at which it begins to slow down.</summary>
    private const float brakingDistance = 1;

    /// <summary>Metres of difference in height that it does not make up for.</summary>
    private const float sameHeight = 0.6f;

    /// <summary>Degrees from the way to the target within which the stick does not steer away from it.</summary>
    private const float sector = 60;

    /// <summary>The same for a stick pushed straight ahead: the player wants to get on to its opponent, and not past it.</summary>
    private const float sectorAhead = 110;

    /// <summary>Degrees by which the stick may turn and still count as pushed the same way.</summary>
    private const float steadiness = 15;

    /// <summary>Degrees from where the player looks or steers within which it means somebody.</summary>
    private const float aim = 45;

    /// <summary>Seconds for which the player has to mean another before that becomes its opponent.</summary>
    private const float resolve = 0.3f;

    private readonly WayRound wayRound = new(movementConfig.colliderLayerMask) { Step = 1.5f };
    private readonly Timer looking = new(0.2f, Timer.StartState.Expired);
    private float pressStart;
    private float lastPress = float.NegativeInfinity;
    private float lastLook = float.NegativeInfinity;
    private Vector2 lastPush;
    private bool isNewPress;
    private bool isSteeredAway;

    /// <summary>Where the player looks or steers, as a push of the stick.</summary>
    private Vector2 wish;

    /// <summary>Where it swims first, with a rock between it and its target.</summary>
    private Vector3? bend;

    /// <summary>Whom it has set out for since the key went down.</summary>
    private NpcModel? prey;

    private Func<NpcModel, bool>? isWished;
    private Func<NpcModel, bool>? isLookedAt;
    private Func<NpcModel, bool>? isSeen;
    private Func<NpcModel, bool>? isAtMouth;
    private float glance;

    /// <summary>There is a target, but not within reach yet. A bite into the water now would delay the one that counts.</summary>
    public bool IsOnTheWay => FindTarget() is { } target && !Combat.attackRangeTargets.Contains(target.combat.damageTaker);

    /// <summary>The pursuit moves the body, and not the stick.</summary>
    public bool IsLeading { get; private set; }

    /// <summary>Whoever lets go in the middle of a bite wants it to land all the same.</summary>
    private bool IsHeld => Time.Now - lastPress <= (IsTapped || player.DamageDealer.IsAttackingWithHit ? pressTime : slip);

    private bool IsTapped => lastPress - pressStart < TapTime;

    private PlayerMovement Movement => player.Movement;

    private PlayerCombatModel Combat => player.PlayerModel.combat;

    private Vector3 Place => player.PlayerModel.movement.Position;

    private Vector3 Focus => Place + (Movement.WayOf(Vector2.UnitY).Normalized() * focus);

    /// <summary>To be called in each frame in which the key is held.</summary>
    public void Press()
    {
        float pause = Time.Now - lastPress;
        isNewPress |= pause > pressTime;
        lastPress = Time.Now;
        if (pause > slip) { pressStart = lastPress; }
        // The first bite comes at once.
        if (isNewPress) { ChooseOpponent(Input.MoveInput); }
    }

    /// <summary>Moves the body for this frame, unless the player does.</summary>
    /// <param name="push">The stick.</param>
    /// <param name="depthInput">Above 0 to rise, below 0 to sink.</param>
    public bool TryMove(Vector2 push, float depthInput)
    {
        ChooseOpponent(push);
        var target = prey = IsHeld ? FindTarget() : null;
        if (target is not null) { FollowStick(push, target.movement.Position - Place); }
        IsLeading = target is not null && !isSteeredAway;
        (lastPush, isNewPress) = (push, false);
        if (!IsLeading) { return false; }

        looking.Tick(Time.Delta);
        if (looking.Expired)
        {
            looking.Restart();
            bend = FindBend(target!);
        }
        if (bend is { } place) { SwimAlong(place - Place, ((place - Place) with { Y = 0 }).Length(), depthInput); }
        else { SwimAlong(target!.movement.Position - Place, FindGap(target), depthInput); }
        return true;
    }

    /// <summary>Moves the body for this frame, whatever the player does.</summary>
    /// <param name="way">To whom or what it goes for.</param>
    /// <param name="gap">Metres that are left of it.</param>
    /// <param name="depthInput">Above 0 to rise, below 0 to sink, 0 to come to the same height.</param>
    public void SwimAlong(Vector3 way, float gap, float depthInput = 0)
    {
        var stick = Movement.PushTowards(way) * Math.Clamp(gap / brakingDistance, 0, 1);
        // Nobody backs up to its opponent.
        if (!Movement.IsSteeredByCamera && stick.Y < 0) { stick = new Vector2(MathF.CopySign(1, stick.X), 0); }
        if (depthInput == 0 && MathF.Abs(way.Y) > sameHeight) { depthInput = MathF.Sign(way.Y); }
        Movement.ApplyMovement(stick.Y, stick.X, depthInput);
        if (stick == Vector2.Zero) { Movement.RotateToward(way, Time.Delta, controls.AutoTurnSpeed); }
    }

    /// <summary>Whom the player bites first stays its opponent until that is dead or gone, or the player plainly turns to another.</summary>
    private void ChooseOpponent(Vector2 push)
    {
        if (Combat.chosenOpponent is { } chosen && (IsGone(chosen) || Time.Now - lastPress > memory)) { Combat.chosenOpponent = null; }
        if (!Combat.IsInCombat || !IsHeld || FindTarget() is not { } target) { return; }
        if (Combat.chosenOpponent is null || (isNewPress && push == Vector2.Zero && !IsFaced(target)))
        {
            Combat.chosenOpponent = npcSystemModel.FindNearestFighter(Focus, isAtMouth ??= npc => IsWithin(bite, npc) && IsFaced(npc)) ?? target;
        }
        wish = FindWish(push);
        bool isTurnedAway = wish != Vector2.Zero && Angles.Between(wish, PushTo(target)) > sector;
        var other = isTurnedAway ? npcSystemModel.FindNearestFighter(Place, isWished ??= npc => IsWithin(stride, npc) && Angles.Between(wish, PushTo(npc)) < aim) : null;
        glance = other is null ? 0 : glance + Time.Delta;
        if (other is not null && (isNewPress || glance > resolve)) { Combat.chosenOpponent = other; }
    }

    /// <summary>Where the player means to go, as a push of the stick. With the old push it only wanted to get to its opponent.</summary>
    private Vector2 FindWish(Vector2 push)
    {
        if (Input.isTouchActive || Input.smoothTouchDragDelta != Vector2.Zero) { lastLook = Time.Now; }
        if (push != Vector2.Zero && (isNewPress || isSteeredAway)) { return push; }
        return Time.Now - lastLook < lookTime ? Vector2.UnitY : Vector2.Zero;
    }

    private bool IsGone(NpcModel npc) =>
        npc.combat.damageTaker.CurLifeState != EntityLifeState.Active || !npcRegistry.NpcModelToController.ContainsKey(npc) || !IsWithin(farewell, npc);

    private bool IsWithin(float distance, NpcModel npc) => (npc.movement.Position - Place).IsShorter(distance);

    private bool IsFaced(NpcModel npc) => Glance.IsOn(player, npc.movement.Position);

    private Vector2 PushTo(NpcModel npc) => Movement.PushTowards(npc.movement.Position - Place);

    private NpcModel? FindTarget()
    {
        if (Combat.chosenOpponent is { } chosen) { return chosen; }
        if (Combat.AttackTarget is { } target) { return npcSystemModel.DamageTakerToNpcModel.GetValueOrDefault(target); }
        if (!Combat.IsInCombat) { return FindPrey(); }
        return npcSystemModel.FindNearestFighter(Place) is { } fighter && IsWithin(charge, fighter) ? fighter : null;
    }

    /// <summary>Whoever flees is followed. Otherwise it is the nearest enemy that the player looks at, or sees beside it.</summary>
    private NpcModel? FindPrey() =>
        prey is { } same && !IsGone(same) ? same
            : npcSystemModel.FindNearestEnemy(Focus, isLookedAt ??= npc => Glance.Means(player, npc.movement.Position, ambush, movementConfig.colliderLayerMask))
            ?? npcSystemModel.FindNearestEnemy(Focus, isSeen ??= npc => Glance.Means(player, npc.movement.Position, ambush, movementConfig.colliderLayerMask, isMiddleFree: true));

    /// <summary>Only a new push leads away from the target: with the old one the player wanted to get there.</summary>
    private void FollowStick(Vector2 push, Vector3 way)
    {
        float angle = Angles.Between(push, Movement.PushTowards(way));
        if (isNewPress || push == Vector2.Zero || angle < sector)
        {
            isSteeredAway = false;
            return;
        }
        bool isNewPush = lastPush == Vector2.Zero || Angles.Between(push, lastPush) > steadiness;
        if (!isNewPush) { return; }
        bool isAhead = Angles.Between(push, Vector2.UnitY) <= steadiness;
        isSteeredAway = !isAhead || angle > sectorAhead;
    }

    /// <summary>Where to swim first, if a rock lies between the two.</summary>
    private Vector3? FindBend(NpcModel target)
    {
        var goal = target.movement.Position;
        if (!Cover.IsBetween(player.PlayerModel.movement, target.movement, movementConfig.colliderLayerMask)) { return null; }
        if (!wayRound.Find(Place, goal)) { return wayRound.FindWayDown(Place, goal, Movement.Forward, bend); }
        return wayRound.FindLowBend(Place, goal);
    }

    /// <summary>From its mouth to the other's skin, metres.</summary>
    private float FindGap(NpcModel target)
    {
        var body = npcRegistry.NpcModelToController[target].MeshRenderer;
        var way = BodyStick.WayFrom(body, Place + Lunge.OffsetOf(body), out float girth);
        return (way with { Y = 0 }).Length() - girth - player.Graphic.HalfLength;
    }
}
