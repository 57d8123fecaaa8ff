using System.Reflection;

namespace Shoalkin.Game.Tests;

/// <summary>Raises events of the older generation in place of what has happened there.</summary>
internal static class OlderEvents
{
    /// <summary>An event of one object is raised on the first argument.</summary>
    public static void Raise<T>(string name, params object?[] arguments) => RaiseOn<T>(arguments.Length > 0 ? arguments[0] : null, name, arguments);

    public static void RaiseOn<T>(object? owner, string name, params object?[] arguments)
    {
        FieldInfo? field = null;
        // A base's event is nobody else's business, says the language.
        for (var type = typeof(T); field is null; type = type!.BaseType)
        {
            field = type!.GetField(name, BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance);
        }
        ((Delegate)field.GetValue(field.IsStatic ? null : owner)!).DynamicInvoke(arguments);
    }
}
