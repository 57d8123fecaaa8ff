using Tovik;

/// <summary>
/// Turns the camera round the body until the opponent is in the picture as well, beside the body and not behind it. Who steers
/// or looks around is left alone.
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

    /// <summary>An opponent is seen beside the body from so far to its side, metres.</summary>
    private const float clearance = 1.1f;

    /// <summary>How quickly the camera rises in a fight, and sinks after it.</summary>
    private const float liftRate = 3;

    private readonly Timer handTimer = new(respect, Timer.StartState.Expired);
    private float speed;

    /// <summary>Degrees from straight ahead within which the opponent is seen well.</summary>
    public FloatRange Sector { get; init; } = new(20, 50);

    /// <summary>Degrees by which it looks further down at a close fight: over the body as well as past it.</summary>
    public float MostLift { get; init; }

    /// <summary>By so many degrees it does now.</summary>
    public float Lift { get; private set; }

    /// <summary>Degrees per second. At 0 the camera never turns by itself.</summary>
    public float TurnSpeed { get; init; }

    /// <summary>The player looks around.</summary>
    public void LeaveToHand() => handTimer.Restart();

    /// <summary>Somebody is near enough to be fought.</summary>
    /// <param name="way">From the body to its opponent, if there is one.</param>
    public static bool IsOn(Vector3? way) => way is { } found && found.IsShorter(farthest);

    /// <summary>Degrees by which the camera turns in this frame, to the right.</summary>
    /// <param name="ahead">Where the camera looks.</param>
    /// <param name="way">From the body to its opponent, if there is one.</param>
    /// <param name="isHeadingOn">The stick goes by the camera: whoever pushes it ahead must not be turned off its way.</param>
    /// <param name="deltaTime">Seconds.</param>
    public float FindTurn(Vector3 ahead, Vector3? way, bool isHeadingOn, float deltaTime)
    {
        handTimer.Tick(deltaTime);
        bool isFree = IsOn(way) && !isHeadingOn && handTimer.Expired;
        speed = MathUtils.LerpByExpDecay(speed, isFree ? Math.Clamp(FindRest(ahead, way!.Value) * 3, -TurnSpeed, TurnSpeed) : 0, softness, deltaTime);
        Lift = MathUtils.LerpByExpDecay(Lift, way is { } found && found.IsShorter(hidingDistance) ? MostLift : 0, liftRate, deltaTime);
        return speed * deltaTime;
    }

    /// <summary>Degrees to turn until the opponent is within the sector, on the side on which it is.</summary>
    private float FindRest(Vector3 ahead, Vector3 way)
    {
        float aside = Angles.Delta(YawOf(ahead), YawOf(way));
        float distance = (way with { Y = 0 }).Length();
        // The closer it is, the farther aside it has to be.
        float least = distance > hidingDistance ? 0 : Math.Clamp(MathF.Asin(MathF.Min(clearance / distance, 1)) * Angles.ToDegrees, Sector.min, Sector.max);
        return aside - MathF.CopySign(Math.Clamp(MathF.Abs(aside), least, Sector.max), aside);
    }

    private static float YawOf(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * Angles.ToDegrees;
}
