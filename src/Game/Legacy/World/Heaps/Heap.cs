using Shoalkin.Engine.Graphics;

/// <summary>
/// Something to dig in, in the older generation. It sinks while it is dug, gives what is in it when it is dug out, and is
/// gone a moment later.
/// </summary>
public sealed class Heap : Component
{
    private readonly Timer disappearTimer = new(0, Timer.StartState.Expired);
    private HeapSpawner.HeapSpawnData record = null!;
    private VFXEffect? dust;
    private Action<Heap> unspawnCallback = null!;
    private Vector3 startPosition;

    /// <summary>There was a chest in a heap.</summary>
    public static event EventHandler? ChestDug;

    /// <summary>What is seen of it.</summary>
    public required SceneObject GraphicGO { get; init; }

    /// <summary>What has rolled off it. It stays where it is while the heap sinks.</summary>
    public SceneObject? Around { get; init; }

    /// <summary>How far it is dug out, 0..1.</summary>
    public float DigProgressPart { get; private set; }

    public bool IsDugOut => DigProgressPart.NearlyEqual(1);

    public HeapTemplate Template => HeapManager.Required.TypeToTemplate[record.heapType];

    public ScaleVisibilityController GraphicSwitcher { get; private set; } = null!;

    /// <summary>Metres, before anybody has dug.</summary>
    public float Height { get; private set; }

    /// <summary>How far it has sunk when it is dug out.</summary>
    private float DugYOffset => Height * HeapManager.Required.DigMaximum / 100;

    public void Construct(VisibilityControllerFactory visibilityControllerFactory)
    {
        GraphicSwitcher = visibilityControllerFactory.Create<ScaleVisibilityController>(new ScaleVisibilityController.InitializeArgs(
            static () => HeapManager.Required.GraphicRange,
            HeapManager.Required.ScaleEffectDuration,
            UpdateTargetStateFrequency: 0,
            () => startPosition,
            static () => 1,
            GraphicGO));
    }

    /// <summary>To be called when the object stands at its place.</summary>
    /// <param name="heapSpawnData">What the spawner remembers of it.</param>
    /// <param name="unspawnCallback">Called once, when it leaves the world.</param>
    public void Spawn(HeapSpawner.HeapSpawnData heapSpawnData, Action<Heap> unspawnCallback)
    {
        (record, this.unspawnCallback) = (heapSpawnData, unspawnCallback);
        startPosition = Transform.Position;
        disappearTimer.SetToZero();
        SetExcavateProgress(0);
        GraphicSwitcher.SetStateInstantly(false);
        GraphicSwitcher.Update(0, setTargetStateInstantly: true);
    }

    public void SetExcavateProgress(float progressPart)
    {
        DigProgressPart = Math.Clamp(progressPart, 0, 1);
        Sink(DugYOffset * DigProgressPart);
    }

    /// <summary>What was dug out comes to light.</summary>
    public void CompleteExcavate()
    {
        if (!IsDugOut || record.needDestroy) { return; }
        record.needDestroy = true;
        if (!TryFindChest()) { DropResources(); }
        disappearTimer.Restart(HeapManager.Required.DigDisappearTime);
        dust?.Play();
    }

    public void Unspawn()
    {
        dust?.Stop();
        unspawnCallback(this);
    }

    protected override void OnCreate()
    {
        Height = FindInChildren<MeshRenderer>(inactive: true) is { } renderer ? renderer.LocalBounds.Size.Y * renderer.Transform.Scale.Y : 0;
        dust = FindInChildren<VFXEffect>(inactive: true);
    }

    protected override void OnUpdate()
    {
        GraphicSwitcher.Update(Time.Delta);
        if (!IsDugOut || disappearTimer.Expired) { return; }
        disappearTimer.Tick(Time.Delta);
        Sink(float.Lerp(DugYOffset, Height, disappearTimer.TimePassedNormalized));
        if (disappearTimer.Expired) { Unspawn(); }
    }

    private void Sink(float depth)
    {
        Transform.Position = startPosition - new Vector3(0, depth, 0);
        if (Around is not null) { Around.Transform.LocalPosition = Vector3.Transform(new Vector3(0, MathF.Min(depth, DugYOffset), 0), Quaternion.Inverse(Transform.Rotation)); }
    }

    /// <summary>Where there is no ground for a chest there was none.</summary>
    private bool TryFindChest()
    {
        if (Dice.Float(0, 100) >= PlayerManager_Legacy.Required.ApplyLuck(Template.ChestChance)) { return false; }
        if (ChestSpawner.Instance?.SpawnInHeap(startPosition) is null) { return false; }
        ChestDug?.Invoke(this, EventArgs.Empty);
        return true;
    }

    private void DropResources()
    {
        var amounts = ResourceManager_Legacy.Required.CalculateAmount([.. HeapManager.Required.DropResources, .. Template.DropResourcesAdd]);
        var player = PlayerSpawner_Legacy.Player!.Transform.Position;
        ResourceSpawner_Legacy.Instance?.DropResourcesInSector(amounts, Transform.Position, player, ResourceOrigin.Heap);
    }
}
