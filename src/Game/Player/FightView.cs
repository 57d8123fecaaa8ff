using Tovik;

/// <summary>
/// Helps the player to see its opponent: steps aside and back until both are in the picture, and turns slowly as far as that does
/// not do or one hides the other. Who steers or looks around is not turned.
/// </summary>
public sealed class FightView
{
    /// <summary>Seconds after the last drag in which the player's own view stays.</summary>
    private const float respect = 2;

    /// <summary>Nearer than this the body would hide its opponent, metres.</summary>
    private const float hidingDistance = 5;

    /// <summary>Who is farther away is out of the fight, metres.</summary>
    private const float farthest = 16;

    /// <summary>How quickly a turn begins and ends.</summary>
    private const float softness = 5;

    /// <summary>Degrees per second: whoever has not asked for a turn takes a quicker one for its own mistake.</summary>
    private const float gentle = 40;

    /// <summary>An opponent is seen beside the body from so far to its side, metres.</summary>
    private const float clearance = 1.05f;

    /// <summary>Farther from the middle of the picture than this nobody is seen well, degrees.</summary>
    private const float edgeOfView = 32;

    /// <summary>Nothing of either body is to be seen farther from the middle of the picture, degrees: there are the buttons.</summary>
    private const float edgeOfFight = 36;

    /// <summary>So much of a large opponent is to be seen to either side of its middle, metres.</summary>
    private const float opponentShare = 1;

    /// <summary>An opponent's skin is to be so far from the camera, metres.</summary>
    private const float nearest = 3;

    /// <summary>Bars, buttons and cards begin so many degrees above and below the middle of the picture.</summary>
    private const float clearHeight = 18;

    /// <summary>So far the player may look up or down from a fight: up to the edges themselves.</summary>
    private const float edgeAbove = 25;

    /// <summary>An opponent that is so much nearer to the camera than the body may hide it, metres.</summary>
    private const float overlap = 0.5f;

    /// <summary>So much more than half of the body is to be seen beside it, metres.</summary>
    private const float sliver = 0.5f;

    /// <summary>A large opponent is to stand its whole width aside, less so much, metres.</summary>
    private const float leftover = 0.6f;

    /// <summary>The largest opponents are turned so many times as far aside as others before they count as out of the way.</summary>
    private const float largestShare = 1.6f;

    /// <summary>It goes so much farther to see the body past an opponent, of which less is in the picture then, metres.</summary>
    private const float leeway = 1.5f;

    /// <summary>Of two sides from which it may look past an opponent, the camera keeps to the one on which it is if that shows so much of what the other does.</summary>
    private const float loyalty = 0.7f;

    /// <summary>Of the stick, 0..1.</summary>
    public const float LeastPush = 0.3f;

    /// <summary>How quickly the camera rises in a fight, and sinks after it.</summary>
    private const float liftRate = 3;

    /// <summary>Seconds for which whoever has let go of the stick still flees: ahead must not become back.</summary>
    private const float flightTime = 3;

    /// <summary>Nobody strikes from farther behind, metres.</summary>
    private const float outOfReach = 10;

    /// <summary>Seconds for which one keeps an eye on whom one has fought at close quarters: after a leap past it one comes back.</summary>
    private const float gripTime = 3.5f;

    /// <summary>The same as <see cref="outOfReach"/> in that time, metres.</summary>
    private const float outOfGrip = 14;

    /// <summary>How quickly the camera makes room for an opponent and comes back, and the most in a second, metres.</summary>
    private const float stepRate = 6, fastestStep = 9;

    private readonly Timer handTimer = new(respect, Timer.StartState.Expired);
    private float flight;
    private float speed;

    /// <summary>From where the camera usually is to where it sees both, to the right and back.</summary>
    private Vector2 step;

    /// <summary>So many degrees to the right of the middle of the picture the body is for that.</summary>
    private float bodyAside;

    /// <summary>Runs from when it was last close to its opponent.</summary>
    private readonly Timer gripTimer = new(gripTime, Timer.StartState.Expired);

    /// <summary>Rocks keep the camera nearer to the body than it would like to be.</summary>
    private bool isHeld;

    /// <summary>Degrees to the side by which a close opponent is seen past the body: less from farther off, and never more.</summary>
    public FloatRange Sector { get; init; } = new(15, 44);

    /// <summary>So far the opponent reaches to either side in the picture, metres.</summary>
    public float OpponentReach { get; set; } = 1;

    /// <summary>Degrees by which it looks further down at a close fight: over the body as well as past it.</summary>
    public float MostLift { get; init; }

    /// <summary>By so many degrees it does now.</summary>
    public float Lift { get; private set; }

    /// <summary>Metres by which it goes back at most to see whoever it does not turn to.</summary>
    public float MostRetreat { get; init; }

    /// <summary>By so many metres it is farther from the body than usual now.</summary>
    public float Retreat => step.Y;

    /// <summary>From the body to the camera, level, metres.</summary>
    public float Distance { get; set; }

    /// <summary>The player moves where it looks, and not because it is led to whom it fights.</summary>
    public bool IsHeadingOn { get; private set; }

    /// <summary>Degrees per second, for whoever has turned round. At 0 the camera never turns by itself.</summary>
    public float TurnSpeed { get; init; }

    /// <summary>The player has looked around by itself, and the view stays as it is.</summary>
    public bool IsLeftToHand => !handTimer.Expired;

    /// <summary>The player looks around.</summary>
    public void LeaveToHand()
    {
        handTimer.Restart();
        speed = 0;
    }

    /// <summary>Somebody is near enough to be fought.</summary>
    /// <param name="way">From the body to its opponent, if there is one.</param>
    public static bool IsOn(Vector3? way) => way is { } found && found.IsShorter(farthest);

    /// <summary>It makes room for whoever is nearer than this, metres.</summary>
    private float Reach => gripTimer.Expired ? outOfReach : outOfGrip;

    /// <summary>Degrees by which the camera turns in this frame, to the right.</summary>
    /// <param name="ahead">Where the camera looks.</param>
    /// <param name="way">From the body to its opponent, if there is one.</param>
    /// <param name="push">The stick's forward axis. It goes by the camera: whoever pushes it ahead must not be turned off its way.</param>
    /// <param name="isBiting">Whoever does that has stopped fleeing.</param>
    /// <param name="wanted">Degrees to turn if the player has no other plans.</param>
    /// <param name="hurry">0..1: it does not stay within a rock for long.</param>
    /// <param name="deltaTime">Seconds.</param>
    public float FindTurn(Vector3 ahead, Vector3? way, float push, bool isBiting, float wanted, float hurry, float deltaTime)
    {
        handTimer.Tick(deltaTime);
        IsHeadingOn = push > LeastPush;
        bool isBehind = IsOn(way) && Vector3.Dot(way!.Value, ahead) < 0;
        flight = !isBehind || isBiting ? 0 : IsHeadingOn ? flightTime : flight - deltaTime;
        float rest = IsHeadingOn || flight > 0 || !handTimer.Expired ? 0 : wanted;
        Lift = MathUtils.LerpByExpDecay(Lift, way is { } found && found.IsShorter(hidingDistance) ? MostLift : 0, liftRate, deltaTime);
        return TurnBy(rest, float.Lerp(MathF.Min(gentle, TurnSpeed), TurnSpeed, hurry), deltaTime);
    }

    /// <summary>The player has turned round and wants to see where it goes.</summary>
    /// <inheritdoc cref="TurnBy(float, float, float)"/>
    public float TurnBy(float rest, float deltaTime) => TurnBy(rest, TurnSpeed, deltaTime);

    /// <summary>Degrees by which the camera turns in this frame, to the right, if there are so many left.</summary>
    private float TurnBy(float rest, float fastest, float deltaTime)
    {
        speed = MathUtils.LerpByExpDecay(speed, Math.Clamp(rest * 3, -fastest, fastest), softness, deltaTime);
        return speed * deltaTime;
    }

    /// <summary>
    /// Lets the camera step aside and back until both bodies are in the picture. It does not turn: whoever swims on or looks around
    /// keeps the view, and still sees whom it fights or who is after it.
    /// </summary>
    /// <param name="ahead">Where the camera looks, level.</param>
    /// <param name="way">From the body to its opponent, if there is one.</param>
    /// <param name="reach">So far the body reaches to either side, metres.</param>
    /// <param name="usual">So far the camera is from the body, metres.</param>
    /// <param name="deltaTime">Seconds.</param>
    /// <returns>The way from where the camera usually is.</returns>
    public Vector3 MakeRoom(Vector3 ahead, Vector3? way, float reach, float usual, float deltaTime)
    {
        var right = ahead.Rotate(90, Vector3.UnitY);
        var rest = -step;
        gripTimer.Tick(deltaTime);
        if (way is { } gap && gap.IsShorter(hidingDistance)) { gripTimer.Restart(); }
        if (IsOn(way))
        {
            var opponent = new Vector2(Vector3.Dot(way!.Value, right), Vector3.Dot(way.Value, ahead));
            rest += FindStep(opponent, reach, usual) * NearnessOf(way.Value);
        }
        rest *= MathF.Min(fastestStep / stepRate / MathF.Max(rest.Length(), 0.01f), 1);
        step += rest * (1 - MathF.Exp(-stepRate * deltaTime));
        bodyAside = -MathF.Atan2(step.X, usual + Retreat) * Angles.ToDegrees;
        isHeld = Distance < (usual + Retreat) * 0.8f;
        return (right * step.X) - (ahead * step.Y);
    }

    /// <summary>How far round the body the camera may go without turning, of so many degrees to the right: the body stays in the picture.</summary>
    public float LimitAside(float angle) => Math.Clamp(angle, MathF.Min(-edgeOfFight - bodyAside, 0), MathF.Max(edgeOfFight - bodyAside, 0));

    /// <summary>By how many degrees to look down for both to be clear of what stands at the upper and the lower edge.</summary>
    /// <param name="pitch">By so many it would.</param>
    /// <param name="bodyBelow">The body is seen so many degrees below the horizon.</param>
    /// <param name="way">From the camera to the opponent.</param>
    /// <param name="ahead">Where the camera looks, level.</param>
    public float ShowBoth(float pitch, float bodyBelow, Vector3 way, Vector3 ahead)
    {
        // To look down at somebody close behind the body would show nothing but the ground.
        if (!IsOn(way) || Vector3.Dot(way, ahead) < nearest) { return pitch; }
        float below = AngleBelow(way, ahead);
        float room = handTimer.Expired ? clearHeight : edgeAbove;
        var (least, most) = (MathF.Max(below, bodyBelow) - room, MathF.Min(below, bodyBelow) + room);
        return least < most ? Math.Clamp(pitch, least, most) : (least + most) / 2;
    }

    /// <summary>Degrees below the horizon at which a picture that is tilted, but not turned, shows something.</summary>
    /// <param name="way">From the camera.</param>
    /// <param name="ahead">Where the camera looks, level.</param>
    public static float AngleBelow(Vector3 way, Vector3 ahead) => -MathF.Atan2(way.Y, Vector3.Dot(way, ahead)) * Angles.ToDegrees;

    /// <summary>Degrees to turn until the opponent, if there is one, is within the sector, on the side on which it is.</summary>
    /// <param name="ahead">Where the camera looks.</param>
    /// <param name="way">From the body to its opponent.</param>
    public float FindRest(Vector3 ahead, Vector3? way)
    {
        if (!IsOn(way)) { return 0; }
        float aside = Angles.Delta(YawOf(ahead), YawOf(way!.Value));
        float distance = (way.Value with { Y = 0 }).Length();
        // The closer it is, the farther aside it has to be.
        float least = distance > hidingDistance ? 0 : Math.Clamp(MathF.Asin(MathF.Min(clearance / distance, 1)) * Angles.ToDegrees, Sector.min, Sector.max);
        // Whoever is far behind is pointed at.
        if (distance > Reach && MathF.Abs(aside) > 90) { return 0; }
        // From far enough behind the body one sees all who are near it, also those on this side.
        float share = MathF.Min(Distance / distance * MathF.Sin(edgeOfView * Angles.ToRadians), 1);
        float farthestBack = FindFarthestBack(distance);
        float most = Math.Clamp(edgeOfView + (MathF.Asin(share) * Angles.ToDegrees), least, farthestBack);
        if (!isHeld) { most = float.Lerp(most, farthestBack, NearnessOf(way.Value)); }
        return aside - MathF.CopySign(Math.Clamp(MathF.Abs(aside), least, most), aside);
    }

    /// <summary>How much the camera does to show somebody without turning, 0..1.</summary>
    public float NearnessOf(Vector3? way) => way is { } found ? Math.Clamp((Reach - found.Length()) / 3, 0, 1) : 0;

    /// <summary>Degrees from straight ahead to where an opponent behind the body would hide it: a small one hides little of it.</summary>
    /// <param name="distance">Of the two.</param>
    private float FindFarthestBack(float distance)
    {
        float room = MathF.Max((OpponentReach * 2) - leftover, OpponentReach + sliver);
        float aside = MathF.Asin(MathF.Min(room / MathF.Max(distance, 0.01f), 1)) * Angles.ToDegrees;
        return 180 - MathF.Min(aside, Sector.max * Math.Clamp(OpponentReach, 1, largestShare));
    }

    /// <summary>The least that the camera has to go to the right and back.</summary>
    /// <param name="opponent">Its place to the right of the body and ahead of it.</param>
    private Vector2 FindStep(Vector2 opponent, float reach, float usual)
    {
        // Each body leaves the camera room between two lines, which are farther apart the farther back it is.
        var (slope, slant) = (MathF.Tan(edgeOfFight * Angles.ToRadians), 1 / MathF.Cos(edgeOfFight * Angles.ToRadians));
        float left = MathF.Max(reach * slant, opponent.X + (opponentShare * slant) - (opponent.Y * slope));
        float right = MathF.Min(-reach * slant, opponent.X - (opponentShare * slant) + (opponent.Y * slope));
        float distance = MathF.Max((left - right) / (2 * slope), nearest + opponentShare - opponent.Y);
        distance = Math.Clamp(distance, usual, usual + MostRetreat);
        (left, right) = (left - (distance * slope), right + (distance * slope));
        float aside = left < right ? Math.Clamp(0, left, right) : (left + right) / 2;
        float farthest = MathF.Max((distance * slope) - (reach * slant), MathF.Abs(aside));
        aside += Math.Clamp(LookPast(opponent, aside, distance, farthest) - aside, -leeway, leeway);
        return new Vector2(aside, distance - usual);
    }

    /// <summary>How far to the right to go for the body to be seen beside an opponent that stands before it.</summary>
    /// <param name="opponent">Its place to the right of the body and ahead of it.</param>
    /// <param name="aside">So far it would go to see both.</param>
    /// <param name="distance">From the body.</param>
    /// <param name="farthest">Farther aside the body itself would leave the picture.</param>
    private float LookPast(Vector2 opponent, float aside, float distance, float farthest)
    {
        float between = -opponent.Y;
        if (between < overlap || between > distance) { return aside; }
        // Seen from the camera it stands that much larger before the body.
        float scale = distance / between;
        var (middle, half) = (opponent.X * scale, (OpponentReach + sliver) * scale);
        if (MathF.Abs(aside - middle) >= half) { return aside; }
        half = MathF.CopySign(half, step.X - middle);
        float here = Math.Clamp(middle + half, -farthest, farthest);
        float there = Math.Clamp(middle - half, -farthest, farthest);
        float best = MathF.Abs(here - middle) > MathF.Abs(there - middle) * loyalty ? here : there;
        return float.Lerp(aside, best, MathF.Min(between - overlap, 1));
    }

    private static float YawOf(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * Angles.ToDegrees;
}
