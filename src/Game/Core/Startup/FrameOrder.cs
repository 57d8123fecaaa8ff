using System.Linq;

/// <summary>
/// Whose turn it is within a frame: the update of every component type in this list comes in this order, those that
/// are not listed come between <see cref="early"/> and <see cref="late"/>.
/// </summary>
public static class FrameOrder
{
    private static readonly Type[] early =
    [
    ];

    private static readonly Type[] late =
    [
        // What comes into the world and leaves it, after all that moves.
        typeof(Spawner<,>),
        typeof(Spawner_Legacy<,,>),

        typeof(ServiceLoader),
    ];

    /// <summary>Call this before the first scene is built: components look their order up when they are made.</summary>
    public static void Apply()
    {
        foreach (var (index, type) in early.Index())
        {
            ExecutionOrder.Set(type, index - early.Length);
        }
        foreach (var (index, type) in late.Index())
        {
            ExecutionOrder.Set(type, index + 1);
        }
    }
}
