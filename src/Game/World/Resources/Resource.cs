/// <summary>
/// A coin or another find. It hovers and spins where it lies, falls there first if somebody dropped it, and flies into the
/// player that picks it up. The same object serves many finds, one after another.
/// </summary>
public class Resource : Component
{
    private readonly RotatingBehaviour rotatingBehaviour = new();
    private readonly Dropping droppingBehaviour = new();
    private readonly PickingBehaviour pickingBehaviour = new();
    private readonly Dropping.DropHandler dropEnded;
    private readonly PickingBehaviour.PickHandler pickEnded;
    private readonly Func<Vector3> getPickEndPosition;
    private IResourceManager resourceManager = null!;
    private PlayerMovementModel playerMovement = null!;
    private ResourceSpawnPoint? spawnPoint;
    private UnspawnHandler? unspawnCallback;
    private PickEndCallback? successfulPickCallback;
    private State curState;

    public Resource()
    {
        dropEnded = OnDropEnded;
        pickEnded = OnPickEnded;
        getPickEndPosition = () => PickEndPosition;
    }

    public delegate void PickEndCallback(Resource resource);

    public delegate void UnspawnHandler(Resource resource, ResourceSpawnPoint? spawnPoint);

    /// <summary>Told after every real change.</summary>
    public event Action? StateChanged;

    public event EventHandler? Spawned;

    public enum State : byte
    {
        Unspawned = 0,
        Dropping = 1,
        Picking = 2,
        Idle = 3,
    }

    public ResourceType Type { get; init; }

    /// <summary>Plays on the player that has picked the find up.</summary>
    public Template? PickVfxTemplate { get; init; }

    /// <summary>What is seen: it spins, and grows and shrinks with the distance.</summary>
    public SceneObject GraphicGO { get; init; } = null!;

    /// <summary>Solid only while the find falls.</summary>
    public BoxCollider Collider { get; init; } = null!;

    public ColliderEvents ColliderEvents { get; init; } = null!;

    public Hovering Hovering { get; init; } = null!;

    public ResourceOrigin Origin { get; private set; }

    /// <summary>What the spawner remembers of the find that this object shows now.</summary>
    public ResourceSpawnData? SpawnObjectData { get; private set; }

    public State CurState
    {
        get => curState;
        private set
        {
            if (curState == value) { return; }
            curState = value;
            StateChanged?.Invoke();
        }
    }

    public ScaleVisibilityController GraphicSwitcher { get; private set; } = null!;

    /// <summary>It came out of somebody and was not found at a spawn point.</summary>
    public bool WasDropped { get; private set; }

    public bool IsPickerAlive => resourceManager.Picker.OrNull() is { IsAlive: true };

    public Vector3 PlayerPosition => playerMovement.Position;

    public Vector3 PickEndPosition => playerMovement.Center;

    public float PickStartDistance => resourceManager.PickStartDistance + resourceManager.PickExtraDistance;

    /// <summary>A drop that nobody fetched vanishes, but not before somebody's eyes.</summary>
    private bool IsExpired =>
        WasDropped && CurState == State.Idle && !GraphicSwitcher.CurIsVisible && SpawnObjectData!.IsExpired(resourceManager.DroppedResourceLifetime);

    public void Construct(IResourceManager resourceManager, PlayerMovementModel playerMovement, VisibilityControllerFactory visibilityControllerFactory)
    {
        (this.resourceManager, this.playerMovement) = (resourceManager, playerMovement);
        Collider.Enabled = false;
        GraphicSwitcher = visibilityControllerFactory.Create<ScaleVisibilityController>(new ScaleVisibilityController.InitializeArgs(
            () => resourceManager.GraphicRange, resourceManager.ScaleEffectDuration, UpdateTargetStateFrequency: 0, GetPosition, GetMaximumScale, GraphicGO));
        droppingBehaviour.Setup(new Dropping.SetupArgs
        {
            Root = SceneObject,
            Collider = Collider,
            ColliderEvents = ColliderEvents,
            ScalingDuration = resourceManager.DropScalingDuration,
            Gravity = resourceManager.DropGravity,
        });
        pickingBehaviour.Setup(new PickingBehaviour.SetupArgs
        {
            Item = SceneObject,
            EndScale = resourceManager.PickEndScale,
            StartMoveSpeed = resourceManager.PickStartSpeed,
            Acceleration = resourceManager.PickAcceleration,
            CompleteDistance = resourceManager.PickCompleteDistance,
        });
    }

    /// <summary>To be called when the object stands at its place.</summary>
    /// <param name="unspawnCallback">Called once, when the find leaves the world.</param>
    public virtual void Spawn(
        ResourceSpawnData spawnData, ResourceSpawnPoint? spawnPoint, UnspawnHandler unspawnCallback, ResourceOrigin origin)
    {
        Origin = origin;
        SpawnObjectData = spawnData;
        this.spawnPoint = spawnPoint;
        this.unspawnCallback = unspawnCallback;
        WasDropped = spawnData.wasDropped;
        CurState = State.Idle;
        GraphicGO.SetActive(true);
        // It bobs only while it lies.
        Hovering.Enabled = false;
        Hovering.SetToStartPosition();
        rotatingBehaviour.Setup(GraphicGO, Vector3.UnitY * resourceManager.RotationSpeed);
        GraphicSwitcher.SetStateInstantly(false);
        GraphicSwitcher.Update(0, setTargetStateInstantly: true);
        Spawned?.Invoke(this, EventArgs.Empty);
    }

    public void Unspawn()
    {
        if (CurState == State.Unspawned) { return; }
        // Somebody has it, or it got lost on its way: it will not lie here again.
        if (CurState != State.Idle) { SpawnObjectData!.needDestroy = true; }
        CurState = State.Unspawned;
        GraphicGO.SetActive(false);
        Hovering.SetToStartPosition();
        droppingBehaviour.Complete(false);
        // It would lie there as small as it had become on its way.
        pickingBehaviour.Complete(false);
        var (callback, point) = (unspawnCallback!, spawnPoint);
        (unspawnCallback, spawnPoint, SpawnObjectData) = (null, null, null);
        callback(this, point);
        WasDropped = false;
    }

    /// <summary>Flings out what was spawned a moment ago.</summary>
    public void DropOnSpawn(Vector3 velocity)
    {
        WasDropped = true;
        GraphicSwitcher.SetStateInstantly(true);
        Drop(velocity);
    }

    public void Drop(Vector3 velocity)
    {
        CurState = State.Dropping;
        droppingBehaviour.Start(velocity, dropEnded);
    }

    public bool CanBePicked() => CurState == State.Idle;

    public bool AtPickDistance() => (PlayerPosition - Transform.Position).IsShorter(PickStartDistance);

    /// <summary>Lets it fly to the player, unless it is on its way somewhere already.</summary>
    public void Pick(PickEndCallback successfulPickCallback)
    {
        if (!CanBePicked()) { return; }
        this.successfulPickCallback = successfulPickCallback;
        CurState = State.Picking;
        pickingBehaviour.Start(getPickEndPosition, pickEnded);
    }

    /// <summary>The place above which it hovers.</summary>
    public Vector3 GetPosition() => Transform.Position - (Vector3.UnitY * Hovering.CurHoveringHeight);

    public float GetMaximumScale() => 1;

    protected override void OnUpdate()
    {
        if (CurState == State.Unspawned) { return; }
        GraphicSwitcher.Update(Time.Delta);
        if (IsExpired) { Unspawn(); }
        if (!GraphicSwitcher.CurIsVisible) { return; }

        switch (CurState)
        {
            case State.Dropping: droppingBehaviour.Update(Time.Delta); break;
            case State.Picking when IsPickerAlive: pickingBehaviour.Update(Time.Delta); break;
            case State.Picking: pickingBehaviour.Complete(false); break;
            case State.Idle when resourceManager.Hovering && GraphicGO.IsActive: Hovering.Update(Time.Delta); break;
        }
        if (resourceManager.Rotation && GraphicGO.IsActive) { rotatingBehaviour.Update(Time.Delta); }
    }

    private void OnDropEnded(bool success)
    {
        if (!success)
        {
            Unspawn();
            return;
        }
        CurState = State.Idle;
        Hovering.SetToStartPosition();
        SpawnObjectData!.dropEndTime = Time.Now;
    }

    private void OnPickEnded(bool success)
    {
        if (success)
        {
            resourceManager.Picker.OrNull()?.VfxTarget.Apply(PickVfxTemplate);
            successfulPickCallback!(this);
        }
        Unspawn();
    }
}
