using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// The visible body of an animal: what no clip can know of. It bends as it turns, blinks, and has a child's proportions
/// while it is small.
/// </summary>
public abstract class AnimalBody : Component
{
    /// <summary>Turning that bends the body as far as it goes, in degrees a second.</summary>
    private const float SharpTurn = 200;

    // Parameters of a body's own.
    internal const string Steering = "Steering";
    internal const string Blinking = "Blinking";
    internal const string Childhood = "Childhood";

    // Sizes of a new-born and of the smallest grown-up, as shares of their kind's.
    private const float NewBorn = 0.4f;
    private const float GrownUp = 0.75f;

    private static readonly int steering = Animator.Hash(Steering);
    private static readonly int blinking = Animator.Hash(Blinking);
    private static readonly int childhood = Animator.Hash(Childhood);

    private float heading;
    private float bend;
    private float untilBlink;

    public required Animator Animator { get; init; }

    public required SkinnedMeshRenderer Renderer { get; init; }

    /// <summary>At which it has the size of its kind.</summary>
    public float WholeScale { get; set; } = 1;

    /// <summary>How far its lids hang down between two blinks, 0..1.</summary>
    protected float Lids { get; set; }

    protected override void OnEnable()
    {
        heading = HeadingNow;
        bend = 0;
        untilBlink = Dice.Float(0.5f, 5);
    }

    protected override void OnUpdate()
    {
        float seconds = Animator.IsUnscaled ? Time.UnscaledDelta : Time.Delta;
        if (seconds > 0) { Live(seconds); }
    }

    protected virtual void Live(float seconds)
    {
        float now = HeadingNow;
        float turning = Math.Clamp(Angles.Delta(heading, now) / seconds / SharpTurn, -1, 1);
        heading = now;
        bend += (turning - bend) * (1 - MathF.Exp(-7 * seconds));
        Animator.SetFloat(steering, bend);

        untilBlink -= seconds;
        if (untilBlink < -0.2f) { untilBlink = Dice.Float(2, 6); }
        Animator.SetFloat(blinking, untilBlink < 0 ? MathF.Max(1 - MathF.Abs((untilBlink / 0.1f) + 1), Lids) : Lids);
        Animator.SetFloat(childhood, Math.Clamp((GrownUp - (Transform.Scale.X / WholeScale)) / (GrownUp - NewBorn), 0, 1));
    }

    private float HeadingNow
    {
        get
        {
            var forward = Transform.Forward;
            return MathF.Atan2(forward.X, forward.Z) * Angles.ToDegrees;
        }
    }
}
