/// <summary>
/// Flings a thing out: it grows on its way, falls, and comes to rest on whatever is below. The owner advances it every frame.
/// </summary>
public sealed class Dropping
{
    /// <summary>Seconds after which a thing that found no rest has failed.</summary>
    private const float longestFlight = 5;

    /// <summary>Slower than this, a thing that lies on something is at rest. Below a roof it falls again.</summary>
    private const float restSpeed = 1;

    private SetupArgs setupArgs = null!;
    private RigidBody? rigidbody;
    private State curState;
    private float time;
    private float flyEndTime;
    private DropHandler? dropEndCallback;
    private Vector3 startPosition;
    private int curCollisionsCount;

    public delegate void DropHandler(bool success);

    public enum State
    {
        None = 0,
        Setuped = 1,
        Flying = 2,

        /// <summary>It lies, and may still be growing.</summary>
        FlyEnding = 3,
    }

    public bool IsStarted => curState is State.Flying or State.FlyEnding;

    public Vector3 Velocity => rigidbody?.Velocity ?? Vector3.Zero;

    private Transform Root => setupArgs.Root.Transform;

    public void Setup(SetupArgs args)
    {
        setupArgs = args;
        curState = State.Setuped;
        rigidbody ??= args.Root.Add(new RigidBody { IsKinematic = true });
        if (!args.ExcludeLayers.IsEmpty) { args.Collider.ExcludedLayers = args.ExcludeLayers; }
    }

    /// <summary>Fails at once when the thing is not ready or flies already.</summary>
    public void Start(Vector3 velocity, DropHandler endCallback)
    {
        if (curState != State.Setuped)
        {
            endCallback(false);
            return;
        }
        time = 0;
        dropEndCallback = endCallback;
        if (setupArgs.Scaling) { Root.LocalScale = Vector3.Zero; }
        setupArgs.ColliderEvents.CollisionStarted += OnCollisionStarted;
        setupArgs.ColliderEvents.CollisionStopped += OnCollisionStopped;
        setupArgs.Collider.Enabled = true;
        rigidbody!.IsKinematic = false;
        rigidbody.Velocity = velocity;
        startPosition = Root.Position;
        curState = State.Flying;
    }

    public void Update(float deltaTime)
    {
        if (deltaTime == 0 || !IsStarted) { return; }
        if (curState == State.Flying && time >= longestFlight)
        {
            Complete(false);
            return;
        }
        time += deltaTime;
        if (curState == State.Flying && IsAtRest()) { StopFlying(); }
        if (curState == State.Flying) { rigidbody!.Velocity -= Vector3.UnitY * (MathF.Abs(setupArgs.Gravity) * deltaTime); }
        bool isGrown = Grow();
        if (curState == State.FlyEnding && isGrown && time >= flyEndTime) { Complete(true); }
    }

    /// <summary>Ends a flight early, or does nothing when there is none.</summary>
    public void Complete(bool success)
    {
        if (!IsStarted) { return; }
        setupArgs.ColliderEvents.CollisionStarted -= OnCollisionStarted;
        setupArgs.ColliderEvents.CollisionStopped -= OnCollisionStopped;
        Settle();
        // It would lie there as small as it was when it was left behind.
        if (setupArgs.Scaling) { Root.LocalScale = setupArgs.MaxScale; }
        curState = State.Setuped;
        time = 0;
        var callback = dropEndCallback;
        dropEndCallback = null;
        callback?.Invoke(success);
    }

    private bool IsAtRest() =>
        curCollisionsCount > 0 && rigidbody!.IsSupported && Velocity.IsShorter(restSpeed) && Vector3.DistanceSquared(Root.Position, startPosition) >= 1e-10f;

    private void StopFlying()
    {
        Settle();
        curState = State.FlyEnding;
        flyEndTime = time;
    }

    private void Settle()
    {
        setupArgs.Collider.Enabled = false;
        curCollisionsCount = 0;
        rigidbody!.Velocity = Vector3.Zero;
        rigidbody.IsKinematic = true;
    }

    /// <summary>Says whether the thing has its full size.</summary>
    private bool Grow()
    {
        if (!setupArgs.Scaling) { return true; }
        float grown = setupArgs.ScalingDuration > 0 ? Math.Clamp(time / setupArgs.ScalingDuration, 0, 1) : 1;
        Root.LocalScale = setupArgs.MaxScale * grown;
        return grown == 1;
    }

    private void OnCollisionStarted(ColliderEvents sender, Collider other) => curCollisionsCount++;

    private void OnCollisionStopped(ColliderEvents sender, Collider other) => curCollisionsCount = Math.Max(curCollisionsCount - 1, 0);

    /// <summary>What flies, and how.</summary>
    public sealed record SetupArgs
    {
        /// <summary>The object that moves.</summary>
        public required SceneObject Root { get; init; }

        /// <summary>Solid only during the flight.</summary>
        public required Collider Collider { get; init; }

        public required ColliderEvents ColliderEvents { get; init; }

        /// <summary>The thing grows out of nothing on its way.</summary>
        public bool Scaling { get; init; } = true;

        public Vector3 MaxScale { get; init; } = Vector3.One;

        /// <summary>Seconds.</summary>
        public float ScalingDuration { get; init; } = 1;

        /// <summary>Only its size counts: things fall.</summary>
        public float Gravity { get; init; } = -9.8f;

        /// <summary>What the thing flies through. Left empty, the collider keeps its own.</summary>
        public LayerMask ExcludeLayers { get; init; }
    }
}
