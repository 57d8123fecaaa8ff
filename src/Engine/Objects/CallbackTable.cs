/*
 * Looks up by reflection, once per component type, which frame callbacks it overrides;
 * Component.Attach stores the flags, and Lifecycle uses them to pick the update lists a component
 * enters.
 */
using System.Reflection;

namespace Shoalkin.Engine;

[Flags]
internal enum Callbacks
{
    None = 0,
    Create = 1,
    Enable = 2,
    Start = 4,
    Update = 8,
    LateUpdate = 16,
    PhysicsStep = 32,
    Disable = 64,
    Destroy = 128,
    Pause = 256,
    Resume = 512,
    Quit = 1024,
}

/// <summary>Which per-frame callbacks a component type really overrides, so that no frame is spent on empty ones.</summary>
internal static class CallbackTable
{
    private static readonly Dictionary<Type, Callbacks> known = [];

    public static Callbacks Of(Type type)
    {
        if (known.TryGetValue(type, out var callbacks)) { return callbacks; }

        // Overriding OnUpdate and OnPhysicsStep, for example, gives 8 | 32 = 40.
        callbacks = Overridden(type, "OnUpdate", Callbacks.Update)
            | Overridden(type, "OnLateUpdate", Callbacks.LateUpdate)
            | Overridden(type, "OnPhysicsStep", Callbacks.PhysicsStep);
        known.Add(type, callbacks);
        return callbacks;
    }

    private static Callbacks Overridden(Type type, string method, Callbacks callback)
    {
        // Inherited overrides are found too, so a type counts when a class between it and
        // Component overrides the method. The name must match Component's, or this yields null and
        // the next line throws.
        var declared = type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes);
        return declared!.DeclaringType == typeof(Component) ? Callbacks.None : callback;
    }
}
