using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Shoalkin.Engine;

/// <summary>
/// Dependency injection. Makes the game's services, one instance of each, and hands them to whoever names their type: in a constructor or,
/// on components, in a method named Construct. What it does not know it asks its parent for.
/// </summary>
public sealed class Container(Container? parent = null) : IDisposable
{
    private static readonly List<Container> running = [];
    private static readonly MethodInfo lazyMaker = typeof(Container).GetMethod(nameof(ResolveLazily), BindingFlags.Instance | BindingFlags.NonPublic)!;

    private readonly Container? parent = parent;
    private readonly Dictionary<Type, Binding> bindings = [];
    private readonly List<Binding> inOrder = [];
    private readonly Dictionary<Type, int> orders = [];
    private readonly List<SceneObject> waiting = [];
    private ITickedService[] ticked = [];

    /// <summary>Says that there is a <typeparamref name="T"/>. Unless told otherwise it is constructed at the first request.</summary>
    public Binding<T> Bind<T>() where T : class
    {
        var binding = new Binding<T>(this);
        if (!bindings.TryAdd(typeof(T), binding)) { throw new InvalidOperationException($"{typeof(T).Name} is bound twice."); }
        inOrder.Add(binding);
        return binding;
    }

    /// <summary>Services initialise and tick lowest order first, 0 unless told otherwise, and equals as they were bound.</summary>
    public void SetOrder<T>(int order) => orders[typeof(T)] = order;

    public T Resolve<T>([CallerMemberName] string asker = "") where T : class => (T)Resolve(typeof(T), asker);

    /// <summary>Makes a new object of any class. Constructor parameters that no extra argument fits come from the container.</summary>
    public T Create<T>(params ReadOnlySpan<object> extras) where T : class => (T)Create(typeof(T), extras);

    public object Create(Type type, params ReadOnlySpan<object> extras) => InjectionPlan.Of(type).Make(this, extras);

    /// <summary>Makes a copy of a template, injected before any of its callbacks.</summary>
    public SceneObject Create(Template template, Transform? parent = null, Vector3? position = null, Quaternion? rotation = null) =>
        template.Create(parent, position, rotation, Inject);

    /// <summary>Injects every component of a tree, on inactive objects too.</summary>
    public void Inject(SceneObject root)
    {
        foreach (var component in root.FindAllInChildren<Component>(inactive: true))
        {
            Inject(component);
        }
    }

    /// <summary>Calls the component's Construct methods. Happens once in its life, whoever asks how often.</summary>
    public void Inject(Component component)
    {
        if (component.IsInjected) { return; }
        component.IsInjected = true;
        try
        {
            InjectionPlan.Of(component.GetType()).Construct(component, this);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"Construct of {component}");
        }
    }

    /// <summary>For installers: injects a tree as soon as all bindings are known, whichever scene it is in.</summary>
    public void InjectLater(SceneObject root) => waiting.Add(root);

    /// <summary>Makes what has to be there from the beginning, then initialises it. A service that fails stays out.</summary>
    public void Start()
    {
        using var turn = GameThread.Enter();
        running.Add(this);
        var services = new List<object>();
        foreach (var binding in inOrder.OrderBy(binding => orders.GetValueOrDefault(binding.Type)))
        {
            if (!binding.IsEager) { continue; }
            try
            {
                object service = binding.Get("The start");
                if (binding.HasInterfaces) { services.Add(service); }
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"Making {binding.Type.Name}");
            }
        }
        foreach (var service in services.OfType<IInitializedService>())
        {
            try
            {
                service.Initialize();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"Initialising {service.GetType().Name}");
            }
        }
        ticked = [.. services.OfType<ITickedService>()];
    }

    /// <summary>Disposes of what was bound with its interfaces, last bound first.</summary>
    public void Dispose()
    {
        running.Remove(this);
        ticked = [];
        foreach (var binding in Enumerable.Reverse(inOrder))
        {
            if (!binding.HasInterfaces || binding.Instance is not IDisposable service) { continue; }
            try
            {
                service.Dispose();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"Disposing of {service.GetType().Name}");
            }
        }
        inOrder.Clear();
    }

    internal static void TickAll()
    {
        for (int i = 0; i < running.Count; i++)
        {
            foreach (var service in running[i].ticked)
            {
                try
                {
                    service.Tick();
                }
                catch (Exception exception)
                {
                    Log.Exception(exception, $"Tick of {service.GetType().Name}");
                }
            }
        }
    }

    internal static void DisposeAll()
    {
        while (running.Count > 0)
        {
            running[^1].Dispose();
        }
    }

    internal void InjectWaiting()
    {
        foreach (var root in waiting)
        {
            Inject(root);
        }
        waiting.Clear();
    }

    internal void BindInterfaces(Binding binding, Type type)
    {
        foreach (var contract in type.GetInterfaces())
        {
            bool isForContainer = contract == typeof(IInitializedService) || contract == typeof(ITickedService) || contract == typeof(IDisposable);
            if (!isForContainer) { bindings.TryAdd(contract, binding); }
        }
    }

    internal object Resolve(Type type, string asker)
    {
        if (type == typeof(Container)) { return this; }
        for (var container = this; container is not null; container = container.parent)
        {
            if (container.bindings.TryGetValue(type, out var binding)) { return binding.Get(asker); }
        }
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Lazy<>))
        {
            return lazyMaker.MakeGenericMethod(type.GenericTypeArguments).Invoke(this, [asker])!;
        }
        throw new InvalidOperationException($"{asker} needs {type.Name}, which no installer has bound.");
    }

    private Lazy<T> ResolveLazily<T>(string asker) where T : class => new(() => (T)Resolve(typeof(T), asker), isThreadSafe: false);
}
