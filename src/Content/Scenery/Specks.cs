using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What drifts in water or air before one's eyes: a cloud of specks that is always where the camera is.</summary>
internal sealed class Specks : Component
{
    private const float Side = 30;

    private ParticleSystem cloud = null!;
    private Vector3 last;

    private static readonly Material dot = new()
    {
        Shading = Shading.Unlit,
        Blend = Blend.Add,
        Texture = Texture.Paint(32, 32, static (x, y) =>
            Color.White.WithAlpha(MathF.Pow(Math.Clamp(1 - (Vector2.Distance(new Vector2(x, y), new Vector2(0.5f)) * 2), 0, 1), 1.6f))),
    };

    /// <param name="color">Of water's own specks, without one.</param>
    /// <param name="height">Of the cloud, metres.</param>
    public static void AddTo(SceneObject owner, Color? color = null, float height = Side / 2)
    {
        AddCloud(owner, new Vector3(Side, height, Side), 2.8f * height, color ?? Color.Hex(0xE4FBFF, 0.65f));
        owner.Add<Specks>();
    }

    /// <summary>One that stays where it is.</summary>
    /// <param name="rate">How many appear in a second.</param>
    public static ParticleSystem AddCloud(SceneObject owner, Vector3 size, float rate, Color color) => owner.Add(new ParticleSystem
    {
        Material = dot,
        Shape = EmissionShape.Box,
        ShapeSize = size,
        Rate = rate,
        Limit = 340,
        Lifetime = new Spread(5, 9),
        Speed = new Spread(0, 0.12f),
        Size = new Spread(0.025f, 0.075f),
        Drift = 0.14f,
        Color = color,
        ColorOverLife = [Color.Clear, Color.White, Color.White, Color.Clear],
        IsInWorld = true,
    });

    protected override void OnCreate() => cloud = SceneObject.Get<ParticleSystem>();

    protected override void OnUpdate()
    {
        if (Camera.Main is not { } camera) { return; }
        var place = camera.Transform.Position + (camera.Transform.Forward * cloud.ShapeSize * new Vector3(0.35f, 0.7f, 0.35f));
        Transform.Position = place;
        if (Vector3.Distance(place, last) > Side / 2)
        {
            // Somewhere else at once: there have been specks all along.
            cloud.Stop(clear: true);
            cloud.Advance(8);
        }
        last = place;
    }
}
