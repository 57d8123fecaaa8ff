/// <summary>
/// While the key to bite is held, the player swims up to its opponent and keeps its mouth on it, also with the stick pushed as
/// before: it would swim past, and be bitten from behind. Whoever steers away is let go at once.
/// </summary>
public sealed class Pursuit(Player player, DualStickControlManager controls, PlayerMovementConfig movementConfig)
{
    /// <summary>Metres before its opponent at which it begins to slow down.</summary>
    private const float brakingDistance = 1;

    /// <summary>Metres of difference in height that it does not make up for.</summary>
    private const float sameHeight = 0.6f;

    /// <summary>Metres to an edge, or to the place above it, at which it is there.</summary>
    private const float arrival = 1.5f;

    /// <summary>Degrees from the way to the opponent within which the stick does not steer away from it.</summary>
    private const float sector = 60;

    /// <summary>The same for a stick pushed straight ahead: the player wants to get on to its opponent, and not past it.</summary>
    private const float sectorAhead = 110;

    /// <summary>Degrees by which the stick may turn and still count as pushed the same way.</summary>
    private const float steadiness = 15;

    private readonly Timer looking = new(0.2f, Timer.StartState.Expired);
    private bool isSteeredAway;

    /// <summary>How the stick was pushed in the last frame, if the key was held then.</summary>
    private Vector2? lastPush;

    /// <summary>Where it swims first, with a rock between it and its opponent.</summary>
    private Vector3? bend;

    /// <summary>The pursuit moves the body, and not the stick.</summary>
    public bool IsLeading { get; private set; }

    /// <summary>The border of the sea is in its way, too.</summary>
    private WayRound WayRound => field ??= new(~player.CharacterController.ExcludedLayers) { Step = 1.5f };

    private PlayerMovement Movement => player.Movement;

    private Vector3 Place => player.PlayerModel.movement.Position;

    /// <summary>Moves the body for this frame, unless the player does.</summary>
    /// <param name="push">The stick.</param>
    /// <param name="depthInput">Above 0 to rise, below 0 to sink.</param>
    public bool TryMove(Vector2 push, float depthInput)
    {
        var goal = player.Opponent.IsKeyHeld ? player.Opponent.Movement : null;
        isSteeredAway = goal is not null && LeadsAway(push, goal.Position - Place);
        IsLeading = goal is not null && !isSteeredAway;
        lastPush = goal is null ? null : push;
        if (!IsLeading)
        {
            looking.SetToZero();
            bend = null;
            return false;
        }

        looking.Tick(Time.Delta);
        if (looking.Expired)
        {
            looking.Restart();
            bend = FindBend(goal!);
        }
        if (bend is { } place) { SwimAlong(place - Place, ((place - Place) with { Y = 0 }).Length(), depthInput); }
        else { SwimAlong(goal!.Position - Place, FindGap(goal.Position), depthInput); }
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

    /// <summary>Only a new push leads away from the opponent: with the old one the player wanted to get there.</summary>
    private bool LeadsAway(Vector2 push, Vector3 way)
    {
        float angle = Angles.Between(push, Movement.PushTowards(way));
        if (push == Vector2.Zero || angle < sector) { return false; }
        bool isNewPush = lastPush is { } last && (last == Vector2.Zero || Angles.Between(push, last) > steadiness);
        if (!isNewPush) { return isSteeredAway; }
        bool isAhead = Angles.Between(push, Vector2.UnitY) <= steadiness;
        return !isAhead || angle > sectorAhead;
    }

    /// <summary>Where to swim first, if a rock lies between the two.</summary>
    private Vector3? FindBend(IMovementModel opponent)
    {
        var goal = opponent.Position;
        if (!Cover.IsBetween(player.PlayerModel.movement, opponent, movementConfig.colliderLayerMask)) { return IsOnLedgeAbove(goal) ? goal : null; }
        if (WayRound.Find(Place, goal)) { return WayRound.FindShortcut(Place) ?? WayRound.FindLowBend(Place, goal, movementConfig.groundOffsetRange.min); }
        // Over a roof it keeps to what it has found before that.
        bool isOnTheWay = bend is { } last && ((last - Place) with { Y = 0 }).IsLonger(arrival) && WayRound.LeadsIn(Place, last, goal);
        return isOnTheWay ? bend : WayRound.FindWayDown(Place, goal, Movement.Forward, isShortest: true);
    }

    /// <summary>It has to get beyond the edge to sink: right above the opponent's nose it would hang there.</summary>
    private bool IsOnLedgeAbove(Vector3 goal) =>
        !player.PlayerModel.combat.HasAttackTarget && Place.Y - goal.Y > sameHeight && Physics.CastRay(Place, -Vector3.UnitY, Place.Y - goal.Y - sameHeight, movementConfig.colliderLayerMask, out _);

    /// <summary>From its mouth to the opponent's skin, metres.</summary>
    private float FindGap(Vector3 goal)
    {
        if (player.OpponentSkin is not { } body) { return ((goal - Place) with { Y = 0 }).Length(); }
        var way = BodyStick.WayFrom(body, Place + Lunge.OffsetOf(body), out float girth);
        return (way with { Y = 0 }).Length() - girth - player.Graphic.HalfLength;
    }
}
