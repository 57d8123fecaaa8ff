namespace Shoalkin.Engine;

/// <summary>
/// Tells a container what there is to hand out. Stands on the same object as the <see cref="ProjectContext"/> or
/// <see cref="SceneContext"/> whose container it fills.
/// </summary>
public abstract class Installer : Component
{
    public Container Container { get; internal set; } = null!;

    public abstract void InstallBindings();
}
