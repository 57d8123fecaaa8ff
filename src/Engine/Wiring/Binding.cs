namespace Shoalkin.Engine;

/// <summary>How a container comes by the one instance that it hands out for a type.</summary>
public abstract class Binding
{
    private readonly Container container;
    private bool isBeingMade;

    private protected Binding(Container container, Type type)
    {
        this.container = container;
        Type = type;
        Made = type;
    }

    internal Type Type { get; }

    /// <summary>The class that is constructed when nothing else tells where the instance comes from.</summary>
    private protected Type Made { get; set; }

    private protected Func<object?>? Source { get; set; }

    internal object? Instance { get; private protected set; }

    internal bool HasInterfaces { get; private set; }

    /// <summary>Made when the container starts, even if nobody asks for it.</summary>
    internal bool IsEager { get; private protected set; }

    internal object Get(string asker)
    {
        if (Instance is null)
        {
            if (isBeingMade) { throw new InvalidOperationException($"{Type.Name} cannot be made: {asker} needs it, and it needs {asker}."); }
            isBeingMade = true;
            try
            {
                Instance = Source is null ? container.Create(Made) : Source();
            }
            finally
            {
                isBeingMade = false;
            }
        }
        if (Instance is null) { throw new InvalidOperationException($"{asker} needs {Type.Name}, which is bound but was not there."); }

        // A component is constructed before it is handed out, even if its own turn has not come.
        if (Instance is Component component) { container.Inject(component); }
        return Instance;
    }

    private protected void BindInterfaces()
    {
        HasInterfaces = true;
        IsEager |= typeof(IInitializedService).IsAssignableFrom(Made) || typeof(ITickedService).IsAssignableFrom(Made);
        container.BindInterfaces(this, Made);
    }
}

public sealed class Binding<T> : Binding where T : class
{
    internal Binding(Container container) : base(container, typeof(T)) { }

    /// <summary>The class that serves an interface or a base.</summary>
    public Binding<T> To<TMade>() where TMade : class, T
    {
        Made = typeof(TMade);
        return this;
    }

    /// <summary>An object that exists already. Nothing is told of a missing one until somebody needs it.</summary>
    public Binding<T> From(T? instance)
    {
        Instance = instance;
        Source = static () => null;
        return this;
    }

    /// <summary>A function that is called once, at the first request.</summary>
    public Binding<T> From(Func<T?> make)
    {
        Source = make;
        return this;
    }

    /// <summary>The first component of the type that is active now in the loaded scenes.</summary>
    public Binding<T> FromScenes() => From(Scenes.FindFirst<T>());

    /// <summary>
    /// Hands the instance out for every interface that it has, too, and honours <see cref="IInitializedService"/>,
    /// <see cref="ITickedService"/> and <see cref="IDisposable"/>.
    /// </summary>
    public Binding<T> WithInterfaces()
    {
        BindInterfaces();
        return this;
    }

    public Binding<T> AtStart()
    {
        IsEager = true;
        return this;
    }
}
