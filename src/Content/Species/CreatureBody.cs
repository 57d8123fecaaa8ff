using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// The visible body of a creature: what no clip can know of. It bends as it turns, blinks, has a child's proportions
/// while it is small and a champion's looks if it is one, and is drawn with fewer triangles far away.
/// </summary>
public sealed class CreatureBody : Component, ISpawnable
{
    /// <summary>Metres from the camera, for a body of a metre.</summary>
    private const float DetailRange = 9;

    /// <summary>Turning that bends the body as far as it goes, in degrees a second.</summary>
    private const float SharpTurn = 200;

    private static readonly int steering = Animator.Hash(CreatureController.Steering);
    private static readonly int blinking = Animator.Hash(CreatureController.Blinking);
    private static readonly int childhood = Animator.Hash(CreatureController.Childhood);

    // Sizes of a new-born and of the smallest grown-up, as shares of their kind's.
    private const float NewBorn = 0.4f;
    private const float GrownUp = 0.75f;

    private bool isChampion;
    private Looks looks = null!;
    private float heading;
    private float bend;
    private float untilBlink;
    private bool isDetailed;

    public required Species Species { get; init; }

    /// <summary>Looks like the champion of its kind.</summary>
    public bool IsChampion
    {
        get => isChampion;
        set
        {
            if (isChampion == value) { return; }
            isChampion = value;
            Dress();
        }
    }

    public required Animator Animator { get; init; }

    public required SkinnedMeshRenderer Renderer { get; init; }

    /// <summary>Puts a body with all that moves it on an object.</summary>
    public static CreatureBody AddTo(SceneObject owner, Species species, AnimationController controller)
    {
        var animator = owner.Add(new Animator { Controller = controller });
        // The game lifts the skin by the object between, so that its middle is where the creature is.
        var renderer = owner.AddChild("Middle").AddChild("Skin").Add(new SkinnedMeshRenderer { Skeleton = Looks.Of(species).Skeleton });
        var body = new CreatureBody { Animator = animator, Renderer = renderer, Species = species };
        body.Dress();
        return owner.Add(body);
    }

    /// <summary>Each time that a creature comes into the world it may be another one.</summary>
    public void Spawn() => IsChampion = FindInParents<Npc>()!.NpcModel.scheme.rank == NpcRank.MiniBoss;

    public void Despawn() { }

    protected override void OnEnable()
    {
        heading = HeadingNow;
        bend = 0;
        untilBlink = Dice.Float(0.5f, 5);
    }

    protected override void OnUpdate()
    {
        float seconds = Animator.IsUnscaled ? Time.UnscaledDelta : Time.Delta;
        if (seconds <= 0) { return; }

        float now = HeadingNow;
        float turning = Math.Clamp(Angles.Delta(heading, now) / seconds / SharpTurn, -1, 1);
        heading = now;
        bend += (turning - bend) * (1 - MathF.Exp(-7 * seconds));
        Animator.SetFloat(steering, bend);

        untilBlink -= seconds;
        if (untilBlink < -0.2f) { untilBlink = Dice.Float(2, 6); }
        Animator.SetFloat(blinking, untilBlink < 0 ? 1 - MathF.Abs((untilBlink / 0.1f) + 1) : 0);
        Animator.SetFloat(childhood, Math.Clamp((GrownUp - Transform.Scale.X) / (GrownUp - NewBorn), 0, 1));
    }

    protected override void OnLateUpdate()
    {
        if (Camera.Main is not { } camera) { return; }
        float range = DetailRange * Species.Length * Transform.Scale.X;
        bool isNear = Vector3.DistanceSquared(camera.Transform.Position, Transform.Position) < range * range;
        if (isNear != isDetailed) { ShowDetail(isNear); }
    }

    private void Dress()
    {
        looks = Looks.Of(isChampion ? Champions.Of(Species) : Species);
        Renderer.Material = looks.Material;
        ShowDetail(true);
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
