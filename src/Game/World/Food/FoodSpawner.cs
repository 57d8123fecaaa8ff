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

    private readonly Dictionary<FoodModel, Growth> foodToGrowth = [];
    private readonly Dictionary<Template, ViewPool<Food>> pools = [];
    private Stocking<FoodTemplate, FoodSpawnPoint> growth = null!;
    private SpawnGround ground = null!;
    private Transform spawnedParent = null!;
    private FoodManager foodManager = null!;
    private FoodModelFactory foodModelFactory = null!;
    private FoodSystemModel foodSystemModel = null!;
    private FoodFactory foodFactory = null!;
    private PlayerMovementModel playerMovement = null!;
    private bool isInitialSpawnCompleted;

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
        using var chance = Dice.Of(this);
        growth.Fill();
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
        spawnedParent = Transform.FindChild("Spawned")!;
        var pool = Transform.FindChild("Pool")!;
        var targets = targetFoodPriorities.ConvertAll(target => (foodManager.FoodTypeToTemplate[target.Type], target.Priority));
        foreach (var (kind, _) in targets)
        {
            foreach (var look in kind.ObjectTemplates) { pools.TryAdd(look, new ViewPool<Food>(pool)); }
        }
        ground = new SpawnGround { Surface = spawnSurfaceLayerMask, Tags = spawnSurfaceTags };
        var rules = new Stocking<FoodTemplate, FoodSpawnPoint>.Rules(minimum, maximum, cooldown, spawnPointsCooldown, useOneGrid);
        growth = new(rules, targets, FoodSpawnPoint.Instances, Timer.StartState.Expired)
        {
            Suits = static (kind, point) => point.IsFree && (point.FoodMask & kind.Id) != 0,
            IsNextToPlayer = IsNextToPlayer,
            TryGrow = TryGrow,
        };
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
        if (isInitialSpawnCompleted && Time.Delta > 0) { growth.Update(Time.Delta); }
    }

    protected override Food SpawnObject(FoodModel model)
    {
        var (kind, look, _) = foodToGrowth[model];
        var view = pools[look].Take() ?? foodFactory.Create(look);
        view.Transform.SetParent(spawnedParent);
        view.Transform.SetPose(model.Position, model.Rotation);
        view.Transform.LocalScale = model.LocalScale;
        view.Setup(kind, model);
        return view;
    }

    protected override void DespawnObject(Food view)
    {
        var look = foodToGrowth[SpawnObjectToData[view].model].Look;
        view.Despawn(destroyModel: false);
        pools[look].Put(view);
    }

    private bool TryGrow(FoodTemplate kind, FoodSpawnPoint point)
    {
        var look = kind.ObjectTemplates.Random()!;
        var place = point.Position;
        if (point.Radius > 0)
        {
            var body = look.Original.Get<Food>().MeshRenderers[0];
            var extents = body.LocalBounds.Extents * body.Transform.Scale;
            if (!ground.TryFindAround(place, point.Radius, maxSpawnAttempts, extents, Quaternion.Identity, out place)) { return false; }
        }
        var food = foodModelFactory.Create(
            kind.Id, kind.Satiety, place, Quaternion.Identity, look.Original.Transform.LocalScale, scaledTriggerRadius: 1);
        food.Eaten += OnEaten;
        point.SetOwner(food);
        foodToGrowth.Add(food, new Growth(kind, look, point));
        RegisterSpawnObjectModel(food);
        return true;
    }

    private bool IsNextToPlayer(FoodSpawnPoint point) =>
        PlayerSpawner.IsPlayerSpawned && (point.Position - playerMovement.Position).IsShorter(point.Radius + foodManager.GraphicRange);

    private void Unregister(FoodModel food)
    {
        if (!foodToGrowth.TryGetValue(food, out var grown)) { return; }
        if (FindView(food) is { } view) { DespawnObject(view); }
        UnregisterSpawnObjectModel(food);
        foodToGrowth.Remove(food);
        food.Eaten -= OnEaten;
        grown.Point.Free();
        growth.Remove(grown.Kind, grown.Point);
    }

    private void OnEaten(object? sender, FoodModel.EatenEventArgs args) => Despawn(args.food);

    private void OnFoodDestroyed(object? sender, FoodSystemModel.FoodDestoyedArgs args) => Unregister(args.food);

    /// <param name="Type">A single kind.</param>
    /// <param name="Priority">Its share, compared with that of the others.</param>
    public readonly record struct FoodPriority(FoodType Type, float Priority = 25);

    /// <summary>What stands behind one food.</summary>
    private readonly record struct Growth(FoodTemplate Kind, Template Look, FoodSpawnPoint Point);
}
