/// <summary>Goes wherever another object is, without turning with it.</summary>
public sealed class TransformFromTarget : Component
{
    public required SceneObject Target { get; set; }

    protected override void OnUpdate() => Transform.Position = Target.Transform.Position;
}
