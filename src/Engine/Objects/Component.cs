using System.Threading;

namespace Shoalkin.Engine;

/// <summary>
/// A piece of behaviour or data on a <see cref="SceneObject"/>. The callbacks run on the one game thread; an
/// exception in one of them is logged and the frame goes on.
/// </summary>
public abstract class Component : ILifetime
{
    private bool enabled = true;
    private bool isDestroyed;
    private CancellationTokenSource? life;

    /// <summary>The object that carries this component. Set before any callback, and kept after destruction.</summary>
    public SceneObject SceneObject { get; private set; } = null!;

    public Transform Transform => SceneObject.Transform;

    public string Name => SceneObject.Name;

    public bool IsDestroyed
    {
        get => isDestroyed;
        internal set
        {
            isDestroyed = value;
            life?.Cancel();
        }
    }

    /// <summary>Cancelled when the component is destroyed: for the waits of a task that must end with it.</summary>
    public CancellationToken UntilDestroyed => isDestroyed ? new CancellationToken(true) : (life ??= new CancellationTokenSource()).Token;

    /// <summary>The component's own switch, apart from the activity of its object.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) { return; }
            enabled = value;
            Lifecycle.Refresh(this);
        }
    }

    /// <summary>Switched on, on an object that is active in the hierarchy.</summary>
    public bool IsActiveAndEnabled => enabled && !IsDestroyed && SceneObject is { IsActive: true };

    /// <summary>Called once, when the object is active for the first time; everything injected is set by then.</summary>
    protected virtual void OnCreate() { }

    /// <summary>Called each time the component becomes active and enabled.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Called once, before the first update, after the code that instantiated the object has finished.</summary>
    protected virtual void OnStart() { }

    /// <summary>Called every frame, in the order that <see cref="ExecutionOrder"/> tells.</summary>
    protected virtual void OnUpdate() { }

    /// <summary>Called every frame after all updates, agents and animators.</summary>
    protected virtual void OnLateUpdate() { }

    /// <summary>Called at a fixed rate of simulated time, before that frame's updates.</summary>
    protected virtual void OnPhysicsStep() { }

    protected virtual void OnDisable() { }

    /// <summary>Called when the component or its object is destroyed, even if it was never active.</summary>
    protected virtual void OnDestroy() { }

    /// <summary>The application went to the background (true) or came back (false).</summary>
    protected virtual void OnPause(bool paused) { }

    protected virtual void OnQuit() { }

    /// <summary>Destroys this component alone, at the end of the frame.</summary>
    public void Destroy() => Lifecycle.Destroy(this);

    public T? Find<T>() where T : class => SceneObject.Find<T>();

    public T? FindInChildren<T>(bool inactive = false) where T : class => SceneObject.FindInChildren<T>(inactive);

    public T? FindInParents<T>(bool inactive = false) where T : class => SceneObject.FindInParents<T>(inactive);

    public override string ToString() => SceneObject is null ? GetType().Name : $"{SceneObject.Name} ({GetType().Name})";

    // What the life cycle remembers of a component.
    internal bool IsInjected;
    internal bool IsCreated;
    internal bool IsLive;
    internal bool IsStarted;
    internal bool IsWaitingForStart;
    internal Callbacks Callbacks;
    internal int Order;
    internal int TimeSlice;
    internal int UpdateSlot = -1;
    internal int LateSlot = -1;
    internal int PhysicsSlot = -1;

    /// <summary>Where its stream of chance stands; see <see cref="Dice"/>.</summary>
    internal ulong Chance;

    internal virtual void Attach(SceneObject owner)
    {
        SceneObject = owner;
        Callbacks = CallbackTable.Of(GetType());
        Order = ExecutionOrder.Of(GetType());
    }

    /// <summary>Calls what comes again and again, for one component after another; gaps are passed over.</summary>
    internal static void CallEach(ReadOnlySpan<Component?> components, Callbacks callback)
    {
        for (int i = 0; i < components.Length; i++)
        {
            var component = components[i];
            try
            {
                // Thousands are called in each frame, so nothing is set up for a single one.
                if (callback == Callbacks.Update)
                {
                    for (; i < components.Length; i++) { (Dice.Drawer = component = components[i])?.OnUpdate(); }
                }
                else if (callback == Callbacks.LateUpdate)
                {
                    for (; i < components.Length; i++) { (Dice.Drawer = component = components[i])?.OnLateUpdate(); }
                }
                else
                {
                    Dice.Drawer = component;
                    component?.OnPhysicsStep();
                }
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"{callback} of {component}");
            }
        }
        Dice.Drawer = null;
    }

    internal void Call(Callbacks callback)
    {
        using var chance = Dice.Of(this);
        try
        {
            switch (callback)
            {
                case Callbacks.Create: OnCreate(); break;
                case Callbacks.Enable: OnEnable(); break;
                case Callbacks.Start: OnStart(); break;
                case Callbacks.Disable: OnDisable(); break;
                case Callbacks.Destroy: OnDestroy(); break;
                case Callbacks.Pause: OnPause(true); break;
                case Callbacks.Resume: OnPause(false); break;
                case Callbacks.Quit: OnQuit(); break;
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"{callback} of {this}");
        }
    }
}
