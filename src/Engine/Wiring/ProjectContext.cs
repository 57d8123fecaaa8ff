namespace Shoalkin.Engine;

/// <summary>
/// Marks the object whose installers fill the container of the whole program. The first one that a scene brings
/// counts; it stays in force until the program ends, whatever becomes of that scene.
/// </summary>
public sealed class ProjectContext : Component
{
    /// <summary>Unset until a scene with a project context has been built.</summary>
    public static Container? Container { get; internal set; }
}
