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

    private Vector3 place;
    private float speed;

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
        var renderer = owner.AddChild("Skin").Add(new SkinnedMeshRenderer { Skeleton = looks.Skeleton, Mesh = looks.Mesh, Material = looks.Material });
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

    protected override void OnEnable()
    {
        base.OnEnable();
        place = Transform.Position;
        speed = 0;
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
        // The heavier it is, the longer one sees its blow coming.
        Animator.SetFloat(drawSpeed, 1 / (0.35f + (0.35f * Kind.Height * scale)));
    }
}
