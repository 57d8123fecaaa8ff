/*
 * Works out by reflection what a type asks for and caches one plan per type, so that the search is
 * not repeated for each object. Make constructs an object and then runs its Construct methods,
 * while components that exist already get only Construct. Both fill their arguments through
 * Collect, which turns to the container, and that may lead into the plans of further types.
 */
using System.Reflection;

namespace Shoalkin.Engine;

/// <summary>What is to be injected into a type: its constructor, and each method named Construct, base classes first.</summary>
[OutlivesWorld]
internal sealed class InjectionPlan
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, InjectionPlan> known = [];

    private readonly Type type;
    private readonly List<(MethodInvoker Invoker, Type[] Parameters)> constructs = [];
    private ConstructorInvoker? constructor;
    private Type[] constructorParameters = [];

    private InjectionPlan(Type type)
    {
        this.type = type;
        for (var candidate = type; candidate is not null && candidate != typeof(Component); candidate = candidate.BaseType)
        {
            // Starting at 0 again for each class puts a base's methods ahead of those already
            // found: the derived Construct goes in at 0, then the base's takes 0 and moves it to
            // 1.
            int place = 0;
            foreach (var method in candidate.GetMethods(Members))
            {
                // An override runs in its base's turn.
                if (method.Name != "Construct" || method.GetBaseDefinition() != method) { continue; }
                constructs.Insert(place++, (MethodInvoker.Create(method), TypesOf(method)));
            }
        }
    }

    public static InjectionPlan Of(Type type)
    {
        if (!known.TryGetValue(type, out var plan)) { known.Add(type, plan = new InjectionPlan(type)); }
        return plan;
    }

    /// <param name="extras">Used before the container is asked, each for the first parameter that it fits.</param>
    public object Make(Container container, ReadOnlySpan<object> extras)
    {
        // Looked up only here, since a plan for an existing component needs no constructor. It
        // must come before Collect, because it also fills constructorParameters.
        constructor ??= FindConstructor();
        object made = constructor.Invoke(Collect(constructorParameters, container, extras));
        Construct(made, container);
        return made;
    }

    public void Construct(object target, Container container)
    {
        foreach (var (invoker, parameters) in constructs)
        {
            invoker.Invoke(target, Collect(parameters, container, []));
        }
    }

    private object?[] Collect(Type[] parameters, Container container, ReadOnlySpan<object> extras)
    {
        if (parameters.Length == 0) { return []; }
        object?[] values = new object?[parameters.Length];
        foreach (object extra in extras)
        {
            // Finds the first parameter that is still empty and accepts the extra. For (object,
            // string), "a" takes the object and "b" the string; a third extra finds no place and
            // throws.
            int place = 0;
            while (place < values.Length && (values[place] is not null || !parameters[place].IsInstanceOfType(extra)))
            {
                place++;
            }
            if (place == values.Length) { throw new ArgumentException($"{type.Name} has no parameter for a {extra.GetType().Name}."); }
            values[place] = extra;
        }
        for (int i = 0; i < values.Length; i++)
        {
            values[i] ??= container.Resolve(parameters[i], type.Name);
        }
        return values;
    }

    private ConstructorInvoker FindConstructor()
    {
        // The most parameters win, whether public or not; of 1, 3 and 3 the first with 3 is kept.
        // An abstract class or an interface offers no candidate and throws.
        ConstructorInfo? longest = null;
        foreach (var candidate in type.IsAbstract ? [] : type.GetConstructors(Members))
        {
            if (longest is null || candidate.GetParameters().Length > longest.GetParameters().Length) { longest = candidate; }
        }
        if (longest is null) { throw new InvalidOperationException($"{type.Name} cannot be constructed: tell the container which class serves it."); }
        constructorParameters = TypesOf(longest);
        return ConstructorInvoker.Create(longest);
    }

    private static Type[] TypesOf(MethodBase method) => Array.ConvertAll(method.GetParameters(), parameter => parameter.ParameterType);
}
