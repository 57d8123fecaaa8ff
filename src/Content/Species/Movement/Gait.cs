namespace Shoalkin.Content;

/// <summary>A way of swimming: which bones a body has along its spine, and how a wave runs through them.</summary>
/// <param name="Root">The joint that the others hang on.</param>
/// <param name="Spine">Joints from the head to the tail, each in hundredths of the body's length behind the snout.</param>
public sealed record Gait(string Root, params (string Name, float At)[] Spine)
{
    /// <summary>Waves that a body has room for at once.</summary>
    public float Waves { get; init; } = 0.9f;

    /// <summary>How far the body swings to each side when cruising, in hundredths of its length: at the head, at its stillest place, at the tail.</summary>
    public (float Head, float Middle, float Tail) Swing { get; init; } = (1.6f, 0.8f, 9.5f);

    /// <summary>How much of the wave is left while the body stays in its place.</summary>
    public float Calm { get; init; } = 0.4f;

    /// <summary>How much of the wave also goes up and down.</summary>
    public float Rise { get; init; }

    /// <summary>How far the dead are bent, and their ends hang down: a long body is not stiff.</summary>
    public float Limp { get; init; }

    /// <summary>Seconds that a stroke takes: hovering, cruising, fleeing.</summary>
    public (float Idle, float Cruise, float Dash) Stroke { get; init; } = (2.4f, 0.9f, 0.4f);

    /// <summary>Pairs of fins with bones of their own.</summary>
    public int Limbs { get; init; } = 1;

    /// <summary>The flanks themselves beat up and down.</summary>
    public bool HasWings { get; init; }

    public static readonly Gait Fish = new("Body", ("Head", 27), ("Body", 44), ("Belly", 56), ("Hip", 70), ("Stem", 84), ("Tail", 98));

    public static readonly Gait Shark = new("Body", ("Head", 22), ("Body", 42), ("Belly", 55), ("Hip", 68), ("Stem", 82), ("Tail", 96))
    {
        Waves = 0.8f,
        Swing = (3.4f, 0.8f, 14),
        Stroke = (3.2f, 1.3f, 0.55f),
    };

    /// <summary>A shark's, behind a saw that takes up a quarter of the body.</summary>
    public static readonly Gait Sawfish = new("Body", ("Head", 39), ("Body", 52), ("Belly", 62), ("Hip", 73), ("Stem", 84), ("Tail", 96))
    {
        Waves = 0.8f,
        Swing = (3.2f, 0.8f, 12),
        Stroke = (3.2f, 1.3f, 0.6f),
    };

    /// <summary>The root's joint lies in its middle, between those before and behind it: all bend alike, or there would be a kink.</summary>
    public static readonly Gait Eel = new("Body", ("Head", 9), ("Neck", 19), ("Body", 25), ("Belly", 31), ("Loin", 42), ("Hip", 54), ("Stem", 66), ("Rump", 77), ("Tail", 88))
    {
        Waves = 1.4f,
        Swing = (2, 8, 11),
        Calm = 0.55f,
        Rise = 0.5f,
        Limp = 0.7f,
        Stroke = (3.4f, 1.3f, 0.6f),
        Limbs = 0,
    };

    /// <summary>Its arms do the work: see <see cref="ArmMovements"/>.</summary>
    public static readonly Gait Octopus = new("Body", ("Head", 56), ("Body", 66), ("Tail", 84))
    {
        Waves = 0.5f,
        Swing = (0, 0, 2),
        Stroke = (4, 2, 1.1f),
        Limbs = 0,
    };

    public static readonly Gait Ray = new("Body", ("Head", 14), ("Body", 25), ("Hip", 50), ("Stem", 64), ("Tail", 78), ("TailTip", 90))
    {
        Waves = 0.7f,
        Swing = (0, 0, 5),
        Stroke = (3, 1.5f, 0.8f),
        Limbs = 0,
        HasWings = true,
    };

    public static readonly Gait Turtle = new("Body", ("Head", 24), ("Body", 50), ("Tail", 90))
    {
        Waves = 0.5f,
        Swing = (0, 0, 1),
        Stroke = (3.4f, 1.9f, 1),
        Limbs = 2,
    };
}
