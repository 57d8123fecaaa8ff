using System.Reflection;
using System.Runtime.CompilerServices;

namespace Shoalkin.Engine;

/// <summary>Marks a static field whose value is the same for every world, such as a cache of reflection.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class OutlivesWorldAttribute : Attribute;

/// <summary>
/// Puts all class-wide state back to what it was when the program began, so that tests do not meet each other's events,
/// registries and singletons. No class has to sign up: every static field of the game's assemblies is remembered, with
/// the contents of its collections and of the game's own objects behind it.
/// </summary>
[OutlivesWorld]
public static class ClassState
{
    private const BindingFlags StaticFields = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private const BindingFlags InstanceFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly List<(FieldInfo Field, object? Value)> statics = [];
    private static readonly List<(object Owner, FieldInfo Field, object? Value)> members = [];
    private static readonly List<(Array Owner, Array Values)> arrays = [];
    private static readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
    private static bool isCaptured;

    /// <summary>Call this before anything else has happened; the first <see cref="Reset"/> does it too.</summary>
    /// <param name="start">The assembly that leads to all others of the game.</param>
    public static void Capture(Assembly start)
    {
        if (isCaptured) { return; }
        isCaptured = true;
        foreach (var type in TypesWithState(start))
        {
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
            foreach (var field in type.GetFields(StaticFields))
            {
                if (field.IsLiteral || field.IsDefined(typeof(OutlivesWorldAttribute))) { continue; }
                object? value = field.GetValue(null);
                if (!field.IsInitOnly) { statics.Add((field, value)); }
                Remember(value);
            }
        }
        seen.Clear();
    }

    public static void Reset()
    {
        Capture(Assembly.GetCallingAssembly());
        foreach (var (field, value) in statics)
        {
            field.SetValue(null, value);
        }
        foreach (var (owner, field, value) in members)
        {
            field.SetValue(owner, value);
        }
        foreach (var (owner, values) in arrays)
        {
            Array.Copy(values, owner, values.Length);
        }
    }

    private static void Remember(object? value)
    {
        if (value is null || !HasMemory(value.GetType()) || !seen.Add(value)) { return; }
        if (value is Array array)
        {
            arrays.Add((array, (Array)array.Clone()));
            if (array.GetType().GetElementType()!.IsPrimitive) { return; }
            foreach (object? element in array)
            {
                Remember(element);
            }
            return;
        }
        for (var type = value.GetType(); type is not null && type != typeof(object); type = type.BaseType)
        {
            foreach (var field in type.GetFields(InstanceFields))
            {
                object? member = field.GetValue(value);
                // A boxed copy of a structure cannot be written back, but what it refers to is remembered.
                if (!value.GetType().IsValueType) { members.Add((value, field, member)); }
                Remember(member);
            }
        }
    }

    /// <summary>Collections and the game's own classes change from within; all else is a plain value or none of our business.</summary>
    private static bool HasMemory(Type type)
    {
        if (type.IsArray) { return true; }
        if (type.IsPrimitive || type.IsEnum || typeof(Delegate).IsAssignableFrom(type) || typeof(MemberInfo).IsAssignableFrom(type)) { return false; }
        if (type.IsDefined(typeof(OutlivesWorldAttribute))) { return false; }
        return IsOurs(type.Assembly) || type.Namespace == "System.Collections.Generic" || typeof(ITuple).IsAssignableFrom(type);
    }

    private static IEnumerable<Type> TypesWithState(Assembly start)
    {
        var types = new HashSet<Type>();
        foreach (var assembly in OurAssemblies(start))
        {
            foreach (var type in assembly.GetTypes())
            {
                // Closed forms of generic classes are found as bases of the classes that use them.
                for (var candidate = type; candidate is not null && IsOurs(candidate.Assembly); candidate = candidate.BaseType)
                {
                    bool isCompilers = candidate.Name.StartsWith('<');
                    if (!candidate.ContainsGenericParameters && !isCompilers && !candidate.IsDefined(typeof(OutlivesWorldAttribute)))
                    {
                        types.Add(candidate);
                    }
                }
            }
        }
        return types;
    }

    private static HashSet<Assembly> OurAssemblies(Assembly start)
    {
        var found = new HashSet<Assembly> { start, typeof(ClassState).Assembly };
        var waiting = new Queue<Assembly>(found);
        while (waiting.TryDequeue(out var assembly))
        {
            foreach (var name in assembly.GetReferencedAssemblies())
            {
                if (!IsOurs(name.Name)) { continue; }
                var reference = Assembly.Load(name);
                if (found.Add(reference)) { waiting.Enqueue(reference); }
            }
        }
        return found;
    }

    private static bool IsOurs(Assembly assembly) => IsOurs(assembly.GetName().Name);

    private static bool IsOurs(string? name) => name is not null && name.StartsWith("shoalkin", StringComparison.OrdinalIgnoreCase);
}
