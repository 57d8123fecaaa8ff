namespace Shoalkin.Gallery;

/// <summary>Carries the camera slowly through the scene.</summary>
internal sealed class Stroll : Component
{
    protected override void OnLateUpdate() => Transform.Position += Transform.Forward with { Y = 0 } * (Time.Delta * 0.5f);
}
