/// <summary>
/// Keeps the sea stocked with plankton. It grows at free spawn points all over the map, in the wanted shares; a point
/// rests when its food is gone. Only food near the camera has a view. The views stand below the child "Spawned", and
/// wait below "Pool".
/// </summary>
public sealed class FoodSpawner : Spawner<FoodModel, Food>
{
    /// <summary>Seconds after which one more grows, between <see cref="minimum"/> and <see cref="maximum"/>.</summary>
    public float cooldown = 60;

    /// <summary>Below this number it grows again at once.</summary>
    public int minimum = 90;

    public int maximum = 170;

    public List<FoodPriority> targetFoodPriorities = [];

    /// <summary>What food lies on and must not stick in.</summary>
    public LayerMask spawnSurfaceLayerMask;

    /// <summary>Tags of the ground that food may lie on.</summary>
    public List<string> spawnSurfaceTags = [];

    /// <summary>Seconds that a spawn point rests after its food is gone.</summary>
    public float spawnPointsCooldown = 300;

    /// <summary>Places to try around one spawn point.</summary>
    public int maxSpawnAttempts = 5;

    /// <summary>All kinds spread over the map together, instead of each for itself.</summary>
    public bool useOneGrid = true;

    private readonly List<Kind> kinds = [];
    private readonly Lowest<Kind> laggingKinds = new();
    private readonly Dictionary<FoodModel, Growth> foodToGrowth = [];
    private readonly PointCooldowns<FoodSpawnPoint> resting = new();

    /// <summary>Around these no place was found since the last filling began.</summary>
    private readonly HashSet<FoodSpawnPoint> failedSpawnPoints = [];

    private Timer spawnTimer = null!;
    private Transform spawnedParent = null!;
    private FoodManager foodManager = null!;
    private FoodModelFactory foodModelFactory = null!;
    private FoodSystemModel foodSystemModel = null!;
    private FoodFactory foodFactory = null!;
    private PlayerMovementModel playerMovement = null!;
    private bool isInitialSpawnCompleted;

    /// <summary>No kind found a place: there is no use in trying again before a point has rested or the cooldown is over.</summary>
    private bool isExhausted;

    public void Construct(
        FoodManager foodManager,
        FoodModelFactory foodModelFactory,
        FoodSystemModel foodSystemModel,
        FoodFactory foodFactory,
        PlayerMovementModel playerMovement)
    {
        this.foodManager = foodManager;
        this.foodModelFactory = foodModelFactory;
        this.foodSystemModel = foodSystemModel;
        this.foodFactory = foodFactory;
        this.playerMovement = playerMovement;
    }

    /// <summary>The first filling. Until it has happened nothing grows.</summary>
    public void SpawnToMaximum()
    {
        failedSpawnPoints.Clear();
        while (foodToGrowth.Count < maximum && ChooseKind() is { } kind)
        {
            Grow(kind, awayFromPlayer: false);
        }
        UnblockKinds();
        isInitialSpawnCompleted = true;
    }

    /// <summary>Takes food out of the world for good.</summary>
    public void Despawn(FoodModel food)
    {
        Unregister(food);
        foodModelFactory.Destroy(food);
    }

    protected override void OnInitializeSpawner()
    {
        spawnTimer = new Timer(cooldown, Timer.StartState.Expired);
        spawnedParent = Transform.FindChild("Spawned")!;
        var pool = Transform.FindChild("Pool")!;

        var points = FoodSpawnPoint.Instances;
        var bounds = SpawnBounds.Instance.Bounds;
        var commonDistributor = new GridPointDistributor<FoodSpawnPoint>(points, maximum, bounds);
        float sum = 0;
        foreach (var target in targetFoodPriorities)
        {
            sum += target.Priority;
        }
        foreach (var target in targetFoodPriorities)
        {
            var template = foodManager.FoodTypeToTemplate[target.Type];
            var looks = template.ObjectTemplates.ConvertAll(look => new Look(look, new ViewPool<Food>(pool)));
            var distributor = useOneGrid
                ? commonDistributor
                : new GridPointDistributor<FoodSpawnPoint>(points, (int)(target.Priority / sum * maximum), bounds);
            kinds.Add(new Kind(template, target.Priority, looks, distributor));
        }
        foodSystemModel.FoodDestroyed += OnFoodDestroyed;
    }

    protected override void OnDestroySpawner()
    {
        if (!IsInitialized || ApplicationQuittingChecker.IsQuitting) { return; }
        foreach (var food in new List<FoodModel>(foodToGrowth.Keys))
        {
            Despawn(food);
        }
        foodSystemModel.FoodDestroyed -= OnFoodDestroyed;
    }

    protected override int GetMaxObjectsCount() => maximum;

    protected override float GetGraphicRangeMaximum() => foodManager.GraphicRange;

    protected override bool IsVisible(FoodModel model) =>
        (CameraPosition - model.Position).IsShorter(foodManager.GraphicRange);

    protected override void FillPositions(FoodModel model, List<Vector3> positions) => positions.Add(model.Position);

    protected override void OnSpawnerUpdate()
    {
        if (!isInitialSpawnCompleted || Time.Delta == 0) { return; }
        spawnTimer.Tick(Time.Delta);
        bool isShort = foodToGrowth.Count < minimum && !isExhausted;
        if (isShort || (foodToGrowth.Count < maximum && spawnTimer.Expired)) { TopUp(); }
        foreach (var point in resting.Tick(Time.Delta))
        {
            FreeInDistributors(point);
            isExhausted = false;
        }
    }

    protected override Food SpawnObject(FoodModel model)
    {
        var (kind, look, _) = foodToGrowth[model];
        var view = look.Pool.Take() ?? foodFactory.Create(look.Template);
        view.Transform.SetParent(spawnedParent);
        view.Transform.SetPose(model.Position, model.Rotation);
        view.Transform.LocalScale = model.LocalScale;
        view.Setup(kind.Template, model);
        return view;
    }

    protected override void DespawnObject(Food view)
    {
        var look = foodToGrowth[SpawnObjectToData[view].model].Look;
        view.Despawn(destroyModel: false);
        look.Pool.Put(view);
    }

    /// <summary>Up to the minimum at once, beyond it one for each cooldown.</summary>
    private void TopUp()
    {
        if (spawnTimer.Expired) { spawnTimer.Restart(); }
        failedSpawnPoints.Clear();
        do
        {
            var kind = ChooseKind();
            isExhausted = kind is null;
            if (kind is null) { break; }
            Grow(kind, awayFromPlayer: true);
        }
        while (foodToGrowth.Count < minimum);
        UnblockKinds();
    }

    /// <summary>The kind that is farthest behind its share; null when no kind finds a place any more.</summary>
    private Kind? ChooseKind()
    {
        float sum = 0;
        foreach (var kind in kinds)
        {
            if (!kind.IsBlocked) { sum += kind.Priority; }
        }

        laggingKinds.Clear();
        foreach (var kind in kinds)
        {
            if (!kind.IsBlocked && kind.Priority > 0) { laggingKinds.Offer(kind, kind.SpawnedCount / (kind.Priority / sum)); }
        }
        return laggingKinds.Items.Random();
    }

    /// <summary>Lets one food grow. A kind that finds no spawn point is blocked, a point without a place has failed.</summary>
    private void Grow(Kind kind, bool awayFromPlayer)
    {
        if (PullSpawnPoint(kind, awayFromPlayer) is not { } point)
        {
            kind.IsBlocked = true;
            return;
        }
        var look = kind.Looks.Random()!;
        if (!TryFindPlace(point, look, out var place))
        {
            failedSpawnPoints.Add(point);
            FreeInDistributors(point);
            return;
        }
        var food = foodModelFactory.Create(
            kind.Template.Id, kind.Template.Satiety, place, Quaternion.Identity, look.Template.Original.Transform.LocalScale, scaledTriggerRadius: 1);
        food.Eaten += OnEaten;
        point.SetOwner(food);
        kind.SpawnedCount++;
        foodToGrowth.Add(food, new Growth(kind, look, point));
        RegisterSpawnObjectModel(food);
    }

    /// <summary>Rather far from the player than rested, rather rested than not at all.</summary>
    private FoodSpawnPoint? PullSpawnPoint(Kind kind, bool awayFromPlayer)
    {
        var point = kind.Distributor.GetPoint(point => Suits(point) && !resting.IsResting(point) && !(awayFromPlayer && IsNextToPlayer(point)))
            ?? kind.Distributor.GetPoint(point => Suits(point) && !(awayFromPlayer && IsNextToPlayer(point)))
            ?? kind.Distributor.GetPoint(Suits);
        if (point is not null) { resting.End(point); }
        return point;

        bool Suits(FoodSpawnPoint point) => point.IsFree && (point.FoodMask & kind.Template.Id) != 0 && !failedSpawnPoints.Contains(point);
    }

    private bool IsNextToPlayer(FoodSpawnPoint point) =>
        PlayerSpawner.IsPlayerSpawned && (point.Position - playerMovement.Position).IsShorter(point.Radius + foodManager.GraphicRange);

    private bool TryFindPlace(FoodSpawnPoint point, Look look, out Vector3 place)
    {
        place = point.Position;
        float radius = point.Radius;
        if (radius == 0) { return true; }
        for (int i = 0; i < Math.Max(maxSpawnAttempts, 1); i++)
        {
            var way = Vector3.UnitZ.Rotate(Dice.Float(0, 360), Vector3.UnitY) * (radius * Dice.Float(0, 1));
            if (TryAttachToGround(point.Position + way, radius, look, out place)) { return true; }
        }
        return false;
    }

    /// <summary>There must be room above the ground, and it must be the right ground.</summary>
    private bool TryAttachToGround(Vector3 origin, float radius, Look look, out Vector3 place)
    {
        place = default;
        var body = look.Template.Original.Get<Food>().MeshRenderers[0];
        var middle = origin + new Vector3(0, radius, 0);
        if (Physics.AnyInBox(middle, body.LocalBounds.Extents * body.Transform.Scale, Quaternion.Identity, spawnSurfaceLayerMask)) { return false; }
        if (!Physics.CastRay(middle, -Vector3.UnitY, 2 * radius, spawnSurfaceLayerMask, out var ground)) { return false; }
        place = ground.Point;
        return spawnSurfaceTags.Contains(ground.Collider.SceneObject.Tag);
    }

    private void Unregister(FoodModel food)
    {
        if (!foodToGrowth.TryGetValue(food, out var growth)) { return; }
        if (FindView(food) is { } view) { DespawnObject(view); }
        UnregisterSpawnObjectModel(food);
        foodToGrowth.Remove(food);
        food.Eaten -= OnEaten;
        growth.Kind.SpawnedCount--;
        growth.Point.Free();
        resting.Start(growth.Point, spawnPointsCooldown);
    }

    private void OnEaten(object? sender, FoodModel.EatenEventArgs args) => Despawn(args.food);

    private void OnFoodDestroyed(object? sender, FoodSystemModel.FoodDestoyedArgs args) => Unregister(args.food);

    private void FreeInDistributors(FoodSpawnPoint point)
    {
        foreach (var kind in kinds)
        {
            kind.Distributor.FreePoint(point);
        }
    }

    private void UnblockKinds()
    {
        foreach (var kind in kinds)
        {
            kind.IsBlocked = false;
        }
    }

    /// <param name="Type">A single kind.</param>
    /// <param name="Priority">Its share, compared with that of the others.</param>
    public readonly record struct FoodPriority(FoodType Type, float Priority = 25);

    /// <summary>What stands behind one food.</summary>
    private readonly record struct Growth(Kind Kind, Look Look, FoodSpawnPoint Point);

    private sealed record Look(Template Template, ViewPool<Food> Pool);

    private sealed class Kind(FoodTemplate template, float priority, List<Look> looks, GridPointDistributor<FoodSpawnPoint> distributor)
    {
        public FoodTemplate Template => template;

        public float Priority => priority;

        public List<Look> Looks => looks;

        public GridPointDistributor<FoodSpawnPoint> Distributor => distributor;

        public int SpawnedCount { get; set; }

        /// <summary>Finds no spawn point any more in this filling.</summary>
        public bool IsBlocked { get; set; }
    }
}
