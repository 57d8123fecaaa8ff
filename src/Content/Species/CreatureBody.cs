using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// The visible body of a creature: what no clip can know of. It bends as it turns, blinks, grows up, and is drawn with
/// fewer triangles far away.
/// </summary>
public sealed class CreatureBody : Component
{
    /// <summary>Metres from the camera, for a body of a metre.</summary>
    private const float DetailRange = 9;

    /// <summary>Turning that bends the body as far as it goes, in degrees a second.</summary>
    private const float SharpTurn = 200;

    private static readonly int steering = Animator.Hash(CreatureController.Steering);
    private static readonly int blinking = Animator.Hash(CreatureController.Blinking);
    private static readonly int childhood = Animator.Hash(CreatureController.Childhood);

    private Species species = null!;
    private Looks looks = null!;
    private float heading;
    private float bend;
    private float untilBlink;
    private bool isDetailed;

    public Species Species
    {
        get => species;
        set
        {
            species = value;
            looks = Looks.Of(value);
            Renderer.Material = looks.Material;
            ShowDetail(true);
        }
    }

    /// <summary>1 for a new-born, 0 for a grown-up.</summary>
    public float Childhood { get; set; }

    public required Animator Animator { get; init; }

    public required SkinnedMeshRenderer Renderer { get; init; }

    /// <summary>Puts a body with all that moves it on an object.</summary>
    public static CreatureBody AddTo(SceneObject owner, Species species, AnimationController controller)
    {
        var animator = owner.Add(new Animator { Controller = controller });
        // The game lifts the skin by the object between, so that its middle is where the creature is.
        var renderer = owner.AddChild("Middle").AddChild("Skin").Add(new SkinnedMeshRenderer { Skeleton = Looks.Of(species).Skeleton });
        return owner.Add(new CreatureBody { Animator = animator, Renderer = renderer, Species = species });
    }

    protected override void OnEnable()
    {
        heading = HeadingNow;
        bend = 0;
        untilBlink = Dice.Float(0.5f, 5);
    }

    protected override void OnUpdate()
    {
        float seconds = Time.Delta;
        if (seconds <= 0) { return; }

        float now = HeadingNow;
        float turning = Math.Clamp(Angles.Delta(heading, now) / seconds / SharpTurn, -1, 1);
        heading = now;
        bend += (turning - bend) * (1 - MathF.Exp(-7 * seconds));
        Animator.SetFloat(steering, bend);

        untilBlink -= seconds;
        if (untilBlink < -0.2f) { untilBlink = Dice.Float(2, 6); }
        Animator.SetFloat(blinking, untilBlink < 0 ? 1 - MathF.Abs((untilBlink / 0.1f) + 1) : 0);
        Animator.SetFloat(childhood, Childhood);
    }

    protected override void OnLateUpdate()
    {
        if (Camera.Main is not { } camera) { return; }
        float range = DetailRange * species.Length * Transform.Scale.X;
        bool isNear = Vector3.DistanceSquared(camera.Transform.Position, Transform.Position) < range * range;
        if (isNear != isDetailed) { ShowDetail(isNear); }
    }

    private void ShowDetail(bool value)
    {
        isDetailed = value;
        Renderer.Mesh = value ? looks.Mesh : looks.DistantMesh;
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
