namespace Shoalkin.Engine;

/// <summary>The clocks of the simulated world, in seconds. They stand still within a frame.</summary>
public static class Time
{
    /// <summary>Speed of the scaled clock: 0 is the pause. Frames go on, with a <see cref="Delta"/> of 0.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Scaled time since the last frame.</summary>
    public static float Delta { get; internal set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>Scaled time since the start of the program.</summary>
    public static float Now { get; private set; }

    public static float UnscaledNow { get; private set; }

    /// <summary>Time since the start of the program in full, however long a frame took.</summary>
    public static float RealNow { get; private set; }

    public static int Frame { get; private set; }

    /// <summary>A longer frame counts as this long, so that a hitch throws nobody through a wall.</summary>
    public static float MaxDelta { get; set; } = 0.1f;

    /// <summary>Simulated time between two physics steps.</summary>
    public static float PhysicsStep { get; set; } = 0.02f;

    private static double now;
    private static double unscaledNow;
    private static double realNow;

    internal static void Advance(float seconds)
    {
        Frame++;
        UnscaledDelta = Math.Clamp(seconds, 0, MaxDelta);
        Delta = UnscaledDelta * Scale;
        now += Delta;
        unscaledNow += UnscaledDelta;
        realNow += seconds;
        Now = (float)now;
        UnscaledNow = (float)unscaledNow;
        RealNow = (float)realNow;
    }
}
