using Tovik;

/// <summary>
/// Turns the camera round the body until the opponent is in the picture as well, beside the body and not behind it. Who steers
/// or looks around is left alone.
/// </summary>
public sealed class FightView
{
    /// <summary>Seconds after the last drag in which the player's own view stays.</summary>
    private const float respect = 4;

    /// <summary>Nearer than this the body would hide its opponent, metres.</summary>
    private const float hidingDistance = 5;

    /// <summary>Who is farther away is out of the fight, metres.</summary>
    private const float farthest = 16;

    /// <summary>How quickly a turn begins and ends.</summary>
    private const float softness = 5;

    private readonly Timer handTimer = new(respect, Timer.StartState.Expired);
    private float speed;

    /// <summary>Degrees from straight ahead within which the opponent is seen well.</summary>
    public FloatRange Sector { get; init; } = new(20, 50);

    /// <summary>Degrees per second. At 0 the camera never turns by itself.</summary>
    public float TurnSpeed { get; init; }

    /// <summary>The player looks around.</summary>
    public void LeaveToHand() => handTimer.Restart();

    /// <summary>Degrees by which the camera turns in this frame, to the right.</summary>
    /// <param name="ahead">Where the camera looks.</param>
    /// <param name="way">From the body to its opponent, if there is one.</param>
    /// <param name="isSteered">The stick goes by the camera: whoever pushes it must not be turned off its way.</param>
    /// <param name="deltaTime">Seconds.</param>
    public float FindTurn(Vector3 ahead, Vector3? way, bool isSteered, float deltaTime)
    {
        handTimer.Tick(deltaTime);
        float wanted = way is { } found && found.IsShorter(farthest) && !isSteered && handTimer.Expired ? FindRest(ahead, found) : 0;
        speed = MathUtils.LerpByExpDecay(speed, Math.Clamp(wanted * 3, -TurnSpeed, TurnSpeed), softness, deltaTime);
        return speed * deltaTime;
    }

    /// <summary>Degrees to turn until the opponent is within the sector, on the side on which it is.</summary>
    private float FindRest(Vector3 ahead, Vector3 way)
    {
        float aside = Angles.Delta(YawOf(ahead), YawOf(way));
        float least = (way with { Y = 0 }).IsShorter(hidingDistance) ? Sector.min : 0;
        return aside - MathF.CopySign(Math.Clamp(MathF.Abs(aside), least, Sector.max), aside);
    }

    private static float YawOf(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * Angles.ToDegrees;
}
