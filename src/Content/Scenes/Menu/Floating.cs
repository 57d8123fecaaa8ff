namespace Shoalkin.Content;

/// <summary>Lets an object hang in the water as a fish does that is going nowhere. Goes on while the game is paused.</summary>
internal sealed class Floating : Component
{
    private Vector3 home;

    protected override void OnCreate() => home = Transform.LocalPosition;

    protected override void OnUpdate()
    {
        float time = Time.UnscaledNow;
        Transform.LocalPosition = home + new Vector3(MathF.Sin(time * 0.31f) * 0.1f, (MathF.Sin(time * 0.83f) * 0.05f) + (MathF.Sin(time * 0.47f) * 0.04f), MathF.Sin(time * 0.37f) * 0.08f);
        Transform.LocalRotation = Angles.FromEuler(MathF.Sin(time * 0.59f) * 2.5f, MathF.Sin(time * 0.29f) * 9, MathF.Sin(time * 0.43f) * 2.5f);
    }
}
