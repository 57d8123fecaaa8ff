using Shoalkin.Engine.Graphics;

/// <summary>
/// Something that the older generation carries about: it grows somewhere, is carried in a mouth, dropped, thrown to whom it
/// is for, and bobs on water. Its first child holds what is seen of it, others are its <see cref="ItemJoints"/>.
/// </summary>
public class Item : Component, IHoldable
{
    /// <summary>Metres above and below a dropped thing in which it looks for water.</summary>
    private const float waterSearchHeight = 1;
    private const float waterSearchDepth = 3;

    /// <summary>How deep it sinks in water, in parts of its height.</summary>
    public FloatRange swimDepthRange = new(0.1f, 0.3f);

    public Vector3 panelOffsetOnSpawn;
    public Vector3 panelOffsetOnDrop;

    private readonly List<MeshRenderer> meshRenderers = [];
    private Holder? holder;
    private ItemState curState;
    private FoodSpawner_Legacy.UnspawnHandler? unspawnCallback;
    private FoodSpawnPoint_Legacy? spawnPoint;

    /// <summary>Whoever carries it has it here, in this pose.</summary>
    private Transform? pickSlot;
    private ItemPose poseInSlot;

    private Vector3 transferStart;
    private Vector3 transferStartScale;
    private Func<Vector3>? getTransferDestination;
    private Action? transferEndCallback;
    private float transferProgress;

    private bool isSwimming;
    private float swimYOffset;

    /// <summary>Somebody may be able to pick it up now, or no longer.</summary>
    public static event Action<Item>? updatePickableStateEvent;

    public static event Action<Item>? changeHolderEvent;

    public enum ItemState
    {
        None = 0,
        Unspawned = 1,
        OnStartPosition = 2,
        Picked = 3,
        Dropped = 4,
        Transfering = 5,
    }

    /// <summary>What kind of thing it is. Whoever brings it into the world says so.</summary>
    public FoodTemplate_Legacy FoodTemplate { get; internal set; } = null!;

    public ItemTypeId Id => FoodTemplate.Id;

    public ItemState CurState
    {
        get => curState;
        private set
        {
            if (curState == value) { return; }
            curState = value;
            updatePickableStateEvent?.Invoke(this);
        }
    }

    /// <summary>Who has reserved it.</summary>
    public Holder? Holder
    {
        get => holder;
        private set
        {
            holder = value;
            updatePickableStateEvent?.Invoke(this);
        }
    }

    public bool IsHeld => Holder.Exists();

    /// <summary>Nobody goes for what is no longer there.</summary>
    public int HoldSlotsAvailable => IsHeld || CurState == ItemState.Unspawned ? 0 : 1;

    /// <summary>Game time.</summary>
    public float DropTime { get; private set; }

    public ScaleVisibilityController GraphicSwitcher { get; private set; } = null!;

    /// <summary>What is seen of it.</summary>
    public SceneObject GraphicGO => field ??= Transform.Children[0].SceneObject;

    public List<MeshRenderer> MeshRenderers
    {
        get
        {
            if (meshRenderers.Count == 0) { GraphicGO.FindAllInChildren(meshRenderers, inactive: true); }
            return meshRenderers;
        }
    }

    public Collider? Trigger => field ??= FindInChildren<Collider>(inactive: true);

    public Vector3 ExternalPanelOffset => CurState == ItemState.Dropped ? panelOffsetOnDrop : panelOffsetOnSpawn;

    public ItemJoints Joints => field ??= new ItemJoints(Model);

    /// <summary>What it is a copy of.</summary>
    private Transform Model => SceneObject.Template?.Original.Transform ?? Transform;

    private static FoodManager_Legacy Tuning => FoodManager_Legacy.Required;

    public void Construct(VisibilityControllerFactory visibilityControllerFactory) =>
        GraphicSwitcher = visibilityControllerFactory.Create<ScaleVisibilityController>(new ScaleVisibilityController.InitializeArgs(
            static () => Tuning.GraphicRange, Tuning.ScaleEffectDuration, UpdateTargetStateFrequency: 0, () => Transform.Position, static () => 1, GraphicGO));

    /// <summary>To be called when it lies at its place.</summary>
    /// <param name="spawnPoint">Where it grew, if it did.</param>
    /// <param name="unspawnCallback">Called once, when it leaves the world.</param>
    public virtual void Spawn(FoodSpawnPoint_Legacy? spawnPoint, FoodSpawner_Legacy.UnspawnHandler? unspawnCallback)
    {
        (this.spawnPoint, this.unspawnCallback) = (spawnPoint, unspawnCallback);
        if (Trigger is { } trigger) { trigger.Enabled = true; }
        CurState = ItemState.OnStartPosition;
        SwitchGraphic(true);
        SceneObject.SetActive(true);
        GraphicSwitcher.SetStateInstantly(false);
        GraphicSwitcher.Update(0, setTargetStateInstantly: true);
    }

    /// <summary>Whatever it was doing is over. Doing it twice does no harm.</summary>
    public void Unspawn()
    {
        StopSwimming();
        pickSlot = null;
        EndTransfer();
        if (Trigger is { } trigger) { trigger.Enabled = false; }
        SceneObject.SetActive(false);
        CurState = ItemState.Unspawned;
        var (callback, point) = (unspawnCallback, spawnPoint);
        (unspawnCallback, spawnPoint) = (null, null);
        callback?.Invoke(this, point);
    }

    public bool CanBePicked(Holder picker) =>
        CurState is ItemState.Dropped or ItemState.OnStartPosition && (!IsHeld || Holder == picker);

    public void Hold(Holder itemHolder)
    {
        Holder = itemHolder;
        changeHolderEvent?.Invoke(this);
    }

    public void Unhold(Holder itemHolder)
    {
        if (itemHolder != Holder) { Log.Error($"Освобождение пищи не тем, кто её занимал ({itemHolder.Name})"); }
        Holder = null;
        changeHolderEvent?.Invoke(this);
    }

    /// <summary>From now on it goes where its carrier goes. Whoever carries it has reserved it before.</summary>
    public void Pick(Transform pickJoint)
    {
        StopSwimming();
        pickSlot = pickJoint;
        poseInSlot = Joints.Pick.Use(default, Quaternion.Identity, Model.LocalScale);
        FollowSlot(pickJoint);
        CurState = ItemState.Picked;
    }

    public void Drop(Vector3 dropPosition, Quaternion dropRotation)
    {
        SwitchGraphic(true);
        pickSlot = null;
        Joints.Drop.Use(dropPosition, dropRotation, Model.LocalScale).ApplyTo(Transform);
        LieDropped(Time.Now);
    }

    /// <summary>It was dropped before it went out of sight.</summary>
    /// <param name="dropTime">Game time.</param>
    public void SetupRespawnDropped(float dropTime) => LieDropped(dropTime);

    /// <summary>Puts what lies about elsewhere.</summary>
    public void Move(Vector3 position)
    {
        Transform.Position = position;
        GraphicSwitcher.SetStateInstantly(false);
        GraphicSwitcher.Update(0, setTargetStateInstantly: true, setCurrentStateInstantly: true);
    }

    /// <summary>Out of the way for as long as its carrier needs its mouth.</summary>
    public void SwitchGraphic(bool enabled)
    {
        foreach (var part in MeshRenderers) { part.Enabled = enabled; }
    }

    /// <summary>Throws it to somebody, who takes it out of the world when it has arrived.</summary>
    /// <param name="getDestination">Asked every frame.</param>
    /// <param name="endCallback">Called once, when it has arrived or has left the world.</param>
    public void Transfer(Func<Vector3> getDestination, Action? endCallback)
    {
        pickSlot = null;
        (transferStart, transferStartScale) = (Transform.Position, Transform.LocalScale);
        (getTransferDestination, transferEndCallback) = (getDestination, endCallback);
        transferProgress = 0;
        CurState = ItemState.Transfering;
    }

    protected override void OnUpdate()
    {
        bool isForgotten = CurState == ItemState.Dropped && Time.Now > DropTime + Tuning.DropUnspawnTime;
        if (isForgotten && !GraphicSwitcher.CurIsVisible)
        {
            Unspawn();
            return;
        }
        if (CurState == ItemState.Transfering) { Fly(getTransferDestination!()); }
        GraphicSwitcher.Update(Time.Delta);
        if (isSwimming) { Bob(); }
    }

    protected override void OnLateUpdate()
    {
        if (pickSlot is { } slot) { FollowSlot(slot); }
    }

    private void FollowSlot(Transform slot)
    {
        var place = slot.Position + Vector3.Transform(poseInSlot.Position, slot.Rotation);
        new ItemPose(place, slot.Rotation * poseInSlot.Rotation, poseInSlot.Scale).ApplyTo(Transform);
    }

    private void LieDropped(float dropTime)
    {
        DropTime = dropTime;
        StartSwimming();
        CurState = ItemState.Dropped;
    }

    private void Fly(Vector3 destination)
    {
        var purse = ResourceManager_Legacy.Required;
        transferProgress = Math.Min(transferProgress + (Time.Delta / purse.TransferTime), 1);
        var (place, size) = purse.GetTransferPose(transferStart, destination, transferProgress);
        Transform.Position = place;
        Transform.LocalScale = transferStartScale * size;
        if ((place - destination).IsShorter(purse.TransferEndDistance)) { EndTransfer(); }
    }

    private void EndTransfer()
    {
        var callback = transferEndCallback;
        transferEndCallback = null;
        callback?.Invoke();
    }

    private void StartSwimming()
    {
        var player = PlayerManager_Legacy.Required;
        var top = Transform.Position + new Vector3(0, waterSearchHeight, 0);
        isSwimming |= Physics.CastRay(
                top, -Vector3.UnitY, waterSearchHeight + waterSearchDepth, player.WaterLayerMask | player.ColliderLayerMask, out var hit, triggers: true)
            && player.WaterLayerMask.Contains(hit.Collider.SceneObject.Layer);
    }

    private void StopSwimming()
    {
        if (!isSwimming) { return; }
        isSwimming = false;
        swimYOffset = 0;
        GraphicGO.Transform.LocalPosition = default;
    }

    /// <summary>Neighbours rise and fall together, as on one wave.</summary>
    private void Bob()
    {
        var place = Transform.Position * Tuning.SwimSync;
        float wave = Perlin.At(place.X + (Time.Now * Tuning.SwimSpeed), place.Z);
        float offset = float.Lerp(swimDepthRange.min, swimDepthRange.max, wave) * MeshRenderers[0].WorldBounds.Size.Y;
        GraphicGO.Transform.Position -= new Vector3(0, offset - swimYOffset, 0);
        swimYOffset = offset;
    }
}
