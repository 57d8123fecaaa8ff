/*
 * Works with two layers: a HeapSpawnData record stands for a heap in the world, and a Heap view is
 * taken from a pool when that record is to be shown. The stocking picks kind and area and calls
 * TrySpawn, which finds the ground and fills a record. SpawnObject gives a record its view, and
 * PushToPool takes the view back and retires the record if the heap is really gone. Construct and
 * InitialzeSpawner must come before FillPool, which needs the container and the pool's parent.
 * Restocking over time begins only after SpawnToMaximum has filled the forest once.
 */
using Shoalkin.Engine.Graphics;

/// <summary>Keeps heaps in the forest, of each kind its share. Where one was dug out there is none for a while.</summary>
public sealed class HeapSpawner : Spawner_Legacy<HeapSpawner, HeapSpawner.HeapSpawnData, Heap>
{
    /// <summary>Heaps of each kind that wait for their turn.</summary>
    private const int prewarmCount = 4;

    /// <summary>Below this number heaps appear at once.</summary>
    public int minimum;

    /// <summary>
    /// Copied into the stocking's rules at initialization, so a later change reaches
    /// GetMaxObjectsCount but not the rules.
    /// </summary>
    public int maximum = 20;
    /// <summary>
    /// Each kind named here needs a HeapTemplate below the HeapManager, or the lookup in
    /// InitialzeSpawner throws.
    /// </summary>
    public List<HeapPriority> heapPriorities = [];

    /// <summary>Seconds between two new heaps.</summary>
    public float spawnCooldown = 15;

    /// <summary>Seconds that an area rests after its heap is gone.</summary>
    public float spawnPointCooldown = 30;

    /// <summary>Steepest ground that bears a heap, degrees.</summary>
    public float maxSpawnAngle = 15;

    public int maxSpawnAttempts = 5;

    /// <summary>Only where somebody can walk.</summary>
    public bool checkNavMesh;

    /// <summary>
    /// Serves both the search for ground and the ray that reads the slope under a new heap.
    /// </summary>
    public LayerMask spawnSurfaceLayerMask;
    public List<string> spawnSurfaceTags = [];

    /// <summary>
    /// One pool for each kind, since a view is built from its kind's template and cannot stand in
    /// for another.
    /// </summary>
    private readonly Dictionary<HeapType, ViewPool<Heap>> pools = [];
    private readonly Action<Heap> takeBack;
    private Stocking<HeapTemplate, HeapSpawnPoint> stocking = null!;
    private SpawnGround ground = null!;
    private Container container = null!;
    private Transform spawnedObjectsParent = null!;
    private Transform poolParent = null!;
    /// <summary>
    /// Holds back OnSpawnerUpdate until the first filling is done.
    /// </summary>
    private bool isInitialized;

    /// <summary>
    /// The delegate is made once, so handing it to every heap in SpawnObject allocates nothing.
    /// </summary>
    public HeapSpawner() => takeBack = PushToPool;

    /// <summary>A heap has come into sight.</summary>
    public static event Action<Heap>? heapSpawned;

    /// <summary>A heap has gone out of sight or out of the world.</summary>
    public static event Action<Heap>? heapUnspawned;

    /// <summary>There is a new heap in the world, in sight or not.</summary>
    public static event EventHandler<SpawnDataEventArgs>? heapDataSpawned;

    /// <summary>A heap is gone for good.</summary>
    public static event EventHandler<SpawnDataEventArgs>? heapDataUnspawned;

    /// <summary>
    /// Holds only heaps that have a view now: SpawnObject adds them, PushToPool removes them.
    /// </summary>
    public Dictionary<SceneObject, Heap> GOToHeap { get; } = [];

    private static HeapManager Tuning => HeapManager.Required;

    public void Construct(Container container) => this.container = container;

    protected override void InitialzeSpawner()
    {
        spawnedObjectsParent = Transform.FindChild("Spawned")!;
        poolParent = Transform.FindChild("Pool")!;
        ground = SpawnGround.OnLand(spawnSurfaceLayerMask, spawnSurfaceTags, maxSpawnAngle);
        var rules = new Stocking<HeapTemplate, HeapSpawnPoint>.Rules(minimum, maximum, spawnCooldown, spawnPointCooldown, UseOneGrid: true);
        var targets = heapPriorities.ConvertAll(static entry => (Tuning.TypeToTemplate[entry.type], entry.priority));
        // A kind suits a free point whose mask has its bit: a mask of 5 (Sand and Stick) takes
        // Sand, as 5 & 1 is 1, but not Stone, as 5 & 8 is 0. A mask of None takes nothing.
        stocking = new(rules, targets, HeapSpawnPoint.Instances, Timer.StartState.Full)
        {
            Suits = static (kind, point) => point.IsFree && (point.AllowedHeapsMask & kind.Type) != 0,
            IsNextToPlayer = IsNextToPlayer,
            TryGrow = TrySpawn,
            RestsFirst = true,
        };
    }

    protected override void FillPool()
    {
        foreach (var (type, template) in Tuning.TypeToTemplate)
        {
            var pool = pools[type] = new ViewPool<Heap>(poolParent);
            for (int i = 0; i < prewarmCount; i++) { pool.Put(Create(template)); }
        }
    }

    protected override void OnInitialized()
    {
        // If the player is not there yet, the filling waits for it. SpawnToMaximum unsubscribes
        // itself, so a later spawn of the player does not fill the forest again.
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { SpawnToMaximum(); }
        else { PlayerSpawner_Legacy.PlayerSpawned += SpawnToMaximum; }
    }

    protected override void OnSpawnerDestroy()
    {
        // The event is static and would otherwise keep calling a destroyed spawner. Removing a
        // handler that was never added does nothing.
        PlayerSpawner_Legacy.PlayerSpawned -= SpawnToMaximum;
        if (ApplicationQuittingChecker.IsQuitting) { return; }
        // The points are objects of their own, so they must not stay owned by the records of a
        // spawner that is gone.
        foreach (var record in SpawnDatas) { record.spawnPoint.Free(); }
    }

    protected override int GetMaxObjectsCount() => maximum;

    protected override float GetGraphicRangeMaximum() => Tuning.GraphicRange;

    protected override void OnSpawnerUpdate()
    {
        if (isInitialized && Time.Delta > 0) { stocking.Update(Time.Delta); }
    }

    protected override Heap SpawnObject(HeapSpawnData record)
    {
        // With four prewarmed, a fifth heap of one kind in sight at the same time is created here
        // and joins the pool later.
        var heap = pools[record.heapType].Take() ?? Create(Tuning.TypeToTemplate[record.heapType]);
        heap.Transform.SetParent(spawnedObjectsParent);
        heap.Transform.SetPose(record.spawnPosition, record.spawnRotation);
        heap.SceneObject.SetActive(true);
        // Registered before the event, so that whoever hears heapSpawned can already look the heap
        // up.
        GOToHeap[heap.SceneObject] = heap;
        heap.Spawn(record, takeBack);
        heapSpawned?.Invoke(heap);
        return heap;
    }

    protected override void UnspawnObject(Heap view) => view.Unspawn();

    /// <summary>
    /// A heap may lie anywhere within the point's radius, so that is added to the range: radius 10
    /// and range 90 make 100. Without a player no point is near.
    /// </summary>
    private static bool IsNextToPlayer(HeapSpawnPoint point) =>
        PlayerSpawner_Legacy.Player.OrNull() is { } player
        && (point.Position - player.Transform.Position).IsShorter(point.Radius + Tuning.GraphicRange);

    private Heap Create(HeapTemplate template) => container.Create(template.objectTemplate, poolParent).Get<Heap>();

    private void SpawnToMaximum()
    {
        using var chance = Dice.Of(this);
        PlayerSpawner_Legacy.PlayerSpawned -= SpawnToMaximum;
        stocking.Fill();
        isInitialized = true;
    }

    /// <summary>
    /// Every test that can fail comes before a record is pulled or the point is owned, so a failed
    /// attempt leaves nothing to undo.
    /// </summary>
    private bool TrySpawn(HeapTemplate kind, HeapSpawnPoint point)
    {
        var rotation = Angles.FromEuler(0, Dice.Float(0, 360));
        // Inactive children are searched too. A template without a mesh counts as having no
        // extent.
        var extents = kind.objectTemplate.Original.FindInChildren<MeshRenderer>(inactive: true)?.LocalBounds.Extents ?? default;
        if (!ground.TryFindAround(point.Position, point.Radius, maxSpawnAttempts, extents, rotation, out var place)) { return false; }
        if (checkNavMesh && !NavMeshUtils.SamplePositionIterative(place, out _, 1, 1, 1, NPCManager_Legacy.Required.GroundNavArea)) { return false; }
        // The ray starts 1 above the place and is 2 long, so it ends 1 below. Its normal tilts the
        // heap to the slope, on top of the random turn.
        Physics.CastRay(place + Vector3.UnitY, -Vector3.UnitY, 2, spawnSurfaceLayerMask, out var surface);

        // Records are reused, so each field is set anew. A needDestroy left true would make
        // PushToPool retire the new heap the first time it went out of sight.
        var record = PullFromPool();
        (record.spawnPoint, record.heapType, record.needDestroy) = (point, kind.Type, false);
        (record.spawnPosition, record.spawnRotation) = (place, QuaternionUtils.GetRotation(Vector3.UnitY, surface.Normal, 180) * rotation);
        point.SetOwner(record);
        heapDataSpawned?.Invoke(this, new SpawnDataEventArgs(record));
        return true;
    }

    private void PushToPool(Heap heap)
    {
        // A heap that was dug out, or whose view did not go merely for being out of range, is
        // retired. Otherwise the record keeps its point, and only the view returns to the pool.
        var record = SpawnObjectToData[heap];
        // Out of sight is not gone.
        if (record.needDestroy || !record.IsObjectUnspawnedInRange) { Retire(record); }
        GOToHeap.Remove(heap.SceneObject);
        pools[record.heapType].Put(heap);
        heapUnspawned?.Invoke(heap);
    }

    /// <summary>
    /// The record goes back last, because the stocking and the listeners still need its kind and
    /// point.
    /// </summary>
    private void Retire(HeapSpawnData record)
    {
        record.spawnPoint.Free();
        stocking.Remove(Tuning.TypeToTemplate[record.heapType], record.spawnPoint);
        heapDataUnspawned?.Invoke(this, new SpawnDataEventArgs(record));
        PushToPool(record);
    }

    /// <summary>How much of all heaps should be of one kind, compared with the others.</summary>
    public readonly record struct HeapPriority(HeapType type, float priority = 10);

    /// <summary>One heap in the world, in sight or not.</summary>
    public sealed class HeapSpawnData : SpawnObjectData<Heap>, IMapObject
    {
        public HeapSpawnPoint spawnPoint = null!;
        public Vector3 spawnPosition;
        public Quaternion spawnRotation;
        public HeapType heapType;

        /// <summary>It has been dug out.</summary>
        public bool needDestroy;

        /// <summary>
        /// With a view its switcher decides, and a heap still fading in or out counts as visible.
        /// Without one the distance to the camera does.
        /// </summary>
        public override bool CheckVisibility() => spawnedObject is { GraphicSwitcher: var switcher }
            ? switcher.CurIsVisible || switcher.TargetIsVisible
            : (CameraPosition - spawnPosition).IsShorter(Tuning.GraphicRange);

        public override void FillPositions(List<Vector3> positions) => positions.Add(spawnPosition);

        public Vector3 GetWorldPosition() => spawnPosition;
    }

    public readonly record struct SpawnDataEventArgs(HeapSpawnData spawnData);
}
