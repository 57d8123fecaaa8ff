namespace Shoalkin.Engine;

/// <summary>
/// Marks the object whose installers fill the container of its scene. What that container does not know, the
/// project's does.
/// </summary>
public sealed class SceneContext : Component
{
    public Container Container { get; internal set; } = null!;

    protected override void OnDestroy() => Container?.Dispose();
}
