using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// The visible body of a four-legged animal. Its legs go as fast as the ground passes below them, whoever moves it.
/// </summary>
public sealed class Beast : AnimalBody
{
    private static readonly int pace = Animator.Hash(BeastController.Pace);
    private static readonly int stride = Animator.Hash(BeastController.Stride);
    private static readonly int drawSpeed = Animator.Hash(BeastController.DrawSpeed);

    /// <summary>Seconds from the end of drawing back to the moment at which the blow lands.</summary>
    private const float StrikeTime = 0.18f;

    private Vector3 place;
    private float speed;
    private float foreHeight;
    private float hindHeight;
    private float ahead;

    public required BeastKind Kind { get; init; }

    /// <summary>Where it carries things, drinks and bites.</summary>
    public required Transform Mouth { get; init; }

    /// <summary>Between the shoulders.</summary>
    public required Transform Back { get; init; }

    public required Transform Middle { get; init; }

    /// <summary>Puts a body with all that moves it on an object that stands on the ground.</summary>
    public static Beast AddTo(SceneObject owner, BeastKind kind)
    {
        var looks = BeastLooks.Of(kind);
        var animator = owner.Add(new Animator { Controller = looks.Controller });
        var renderer = owner.AddChild("Skin").Add(new SkinnedMeshRenderer { Skeleton = looks.Skeleton, Mesh = looks.Mesh, Material = looks.Material, Feet = looks.Feet });
        Transform Anchor(string name, Vector3 at) => owner.AddChild(name, at).Transform;
        return owner.Add(new Beast
        {
            Kind = kind,
            Animator = animator,
            Renderer = renderer,
            Mouth = Anchor("Mouth", looks.Mouth),
            Back = Anchor("Back", new Vector3(0, 1, 0.3f) * kind.Height),
            Middle = Anchor("Middle", new Vector3(0, 0.7f, 0) * kind.Height),
        });
    }

    /// <summary>Seconds for which one sees a blow coming.</summary>
    public static float WarningTime(float height) => DrawTime(height) + StrikeTime;

    protected override void OnEnable()
    {
        base.OnEnable();
        place = Transform.Position;
        (speed, foreHeight, hindHeight, ahead) = (0, 0, 0, 0);
    }

    protected override void Live(float seconds)
    {
        base.Live(seconds);
        var now = Transform.Position;
        var way = (now - place) with { Y = 0 } / seconds;
        place = now;
        float measured = way.Length() * (Vector3.Dot(way, Transform.Forward) < 0 ? -1 : 1);
        speed += (measured - speed) * (1 - MathF.Exp(-12 * seconds));
        float scale = MathF.Max(Transform.Scale.Y, 0.01f);
        Animator.SetFloat(pace, MathF.Abs(speed) / scale);
        Animator.SetFloat(stride, speed / scale);
        Animator.SetFloat(drawSpeed, 1 / DrawTime(Kind.Height * scale));
        StepOnRemains(seconds);
    }

    private bool IsIn(string tag) => Animator.CurrentState.State?.Tag == tag;

    /// <summary>The heavier an animal is, the longer it draws back for a blow.</summary>
    private static float DrawTime(float height) => 0.45f + (0.35f * height);

    /// <summary>Lifts the body where its feet would be within somebody's remains.</summary>
    private void StepOnRemains(float seconds)
    {
        var (fore, hind) = (Renderer.Feet[0].Place.Z, Renderer.Feet[^1].Place.Z);
        float part = 1 - MathF.Exp(-9 * seconds);
        foreHeight += (HeightBelow(fore) - foreHeight) * part;
        hindHeight += (HeightBelow(hind) - hindHeight) * part;
        ahead += ((IsIn("Eat") ? WayToMeat() : 0) - ahead) * part;
        var skin = Renderer.Transform;
        if (foreHeight + hindHeight + MathF.Abs(ahead) < 0.002f)
        {
            if (skin.LocalPosition != Vector3.Zero) { (skin.LocalPosition, skin.LocalRotation) = (Vector3.Zero, Quaternion.Identity); }
            return;
        }
        float slope = (foreHeight - hindHeight) / (fore - hind);
        skin.LocalPosition = new Vector3(0, foreHeight - (slope * fore), ahead);
        skin.LocalRotation = Angles.FromEuler(-MathF.Atan(slope) * Angles.ToDegrees, 0);
    }

    /// <summary>How far a body of full size has to come forward, or back, to have its teeth in the flank of what lies before it.</summary>
    private float WayToMeat()
    {
        const float Step = 0.06f;
        float mouth = BeastLooks.Of(Kind).Movements.MouthAhead;
        for (float way = -0.9f * mouth; way < 0.6f * mouth; way += Step)
        {
            if (Underfoot.HeightAbove(Transform.ToWorld(new Vector3(0, 0, mouth + way))) > 0.12f) { return way + Step; }
        }
        return 0;
    }

    /// <summary>Of whatever lies under a pair of feet, for a body of full size.</summary>
    private float HeightBelow(float ahead)
    {
        // A dead animal falls down beside it, so that it does not hang in the air when the other has gone.
        // Who eats stands before it.
        if (IsIn("Die") || IsIn("Eat")) { return 0; }
        // On a bear's feet sink in a little, or it would climb like a goat.
        float height = Underfoot.HeightAbove(Transform.ToWorld(new Vector3(0, 0, ahead)));
        return MathF.Min(height / MathF.Max(Transform.Scale.Y, 0.01f), Kind.Height * 0.26f);
    }
}
