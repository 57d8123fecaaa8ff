/*
 * Turns a creature into edible meat at the moment its life state becomes Destroyed. Spawn events
 * attach a listener to each creature's health; that listener finds the creature's controller and
 * has its body baked into a still mesh on a pooled or new view. From then on a food model and its
 * view live as a pair. Being eaten, destroyed elsewhere, left too far behind or outlived by this
 * component all end in the same clean-up, which gives the view back to the pool.
 */
using Shoalkin.Engine.Graphics;

/// <summary>
/// Lets every dead creature lie as a piece of meat, in its last pose and its own skin, until somebody eats it or the player
/// is far away. The views stand below the child "Spawned", and wait below "Pool".
/// </summary>
public sealed class MeatSpawner : Component
{
    /// <summary>
    /// Holds exactly the meat that still lies about. Being a key here is what lets Despawn act, so
    /// a second call for the same meat does nothing.
    /// </summary>
    private readonly Dictionary<FoodModel, Food> spawnedMeat = [];
    /// <summary>
    /// Gathers the far meat first, so that spawnedMeat is not changed while its keys are walked.
    /// </summary>
    private readonly List<FoodModel> meatToDespawn = [];
    private readonly Timer despawnAttemptTimer = new(1, Timer.StartState.Full);
    private NpcSystemModel npcSystemModel = null!;
    private NpcRegistry npcRegistry = null!;
    private FoodManager foodManager = null!;
    private MightManager mightManager = null!;
    private FoodModelFactory foodModelFactory = null!;
    private FoodSystemModel foodSystemModel = null!;
    private FoodFactory foodFactory = null!;
    private PlayerMovementModel playerMovement = null!;
    private PlayerSatietyConfig playerSatietyConfig = null!;
    private Transform spawnedParent = null!;
    private ViewPool<Food> meatPool = null!;

    private FoodTemplate Template => foodManager.FoodTypeToTemplate[FoodType.FishMeat];

    public void Construct(
        NpcSystemModel npcSystemModel,
        NpcRegistry npcRegistry,
        FoodManager foodManager,
        MightManager mightManager,
        FoodModelFactory foodModelFactory,
        FoodSystemModel foodSystemModel,
        FoodFactory foodFactory,
        PlayerMovementModel playerMovement,
        PlayerSatietyConfig playerSatietyConfig)
    {
        this.npcSystemModel = npcSystemModel;
        this.npcRegistry = npcRegistry;
        this.foodManager = foodManager;
        this.mightManager = mightManager;
        this.foodModelFactory = foodModelFactory;
        this.foodSystemModel = foodSystemModel;
        this.foodFactory = foodFactory;
        this.playerMovement = playerMovement;
        this.playerSatietyConfig = playerSatietyConfig;
    }

    /// <summary>To be called while the dead creature is still there.</summary>
    public void SpawnFromNpc(Npc npc)
    {
        // Must come before Bake below, which takes the mesh in the pose prepared here.
        npc.AnimatorController.PrepareToBakeDeadBody();
        var body = npc.MeshRenderer;
        var scale = npc.Transform.LocalScale;
        // The wider horizontal scale counts: an agent radius of 0.5 at scale (2, 1, 3) gives 1.5.
        float radius = npc.NavAgent.Radius * MathF.Max(scale.X, scale.Z);
        var combat = npc.NpcModel.combat;
        float satiety = mightManager.CalculateMight(combat.damageTaker.MaxHealth, combat.damageDealer.attackPower) * foodManager.MeatSatietyPerMight;
        // The model sits at the centre of the body's bounds, which may be away from the creature's
        // own origin.
        var model = foodModelFactory.Create(Template.Id, satiety, body.WorldBounds.Center, body.Transform.Rotation, scale, radius);

        // The template must have at least one look; only the first is used.
        var view = meatPool.Take() ?? foodFactory.Create(Template.ObjectTemplates[0]);
        view.Transform.SetParent(spawnedParent);
        view.Transform.SetPose(model.Position, model.Rotation);
        var remains = view.MeshRenderers[0];
        remains.Mesh = body.Bake();
        // A copy: the body itself will live again, and have its colours back.
        remains.Material = new Material(body.Material);
        // Exactly where the creature lay.
        remains.Transform.SetPose(body.Transform.Position, body.Transform.Rotation);
        remains.Transform.LocalScale = body.Transform.Scale;
        // Eating range is counted from the body's edge: radius 1.5 and eat distance 2 give 3.5.
        view.TriggerRadius = radius + playerSatietyConfig.eatDistance;

        spawnedMeat.Add(model, view);
        npcRegistry.Remains.Add(remains);
        view.Setup(Template, model);
        model.Eaten += OnMeatEaten;
    }

    public void Despawn(FoodModel meat)
    {
        // Removal comes first, so if destroying the model raises FoodDestroyed, the nested call
        // ends here.
        if (!spawnedMeat.Remove(meat, out var view)) { return; }
        meat.Eaten -= OnMeatEaten;
        // The view leaves the model alone, because the factory destroys it next.
        view.Despawn(destroyModel: false);
        foodModelFactory.Destroy(meat);
        var remains = view.MeshRenderers[0];
        npcRegistry.Remains.Remove(remains);
        // The baked mesh belongs to this one piece, so it goes before the view is pooled; the next
        // death sets another.
        remains.Mesh?.Release();
        remains.Mesh = null;
        meatPool.Put(view);
    }

    protected override void OnCreate()
    {
        spawnedParent = Transform.FindChild("Spawned")!;
        meatPool = new ViewPool<Food>(Transform.FindChild("Pool")!);
        npcSystemModel.NpcSpawned += OnNpcSpawned;
        npcSystemModel.NpcDespawned += OnNpcDespawned;
        foodSystemModel.FoodDestroyed += OnFoodDestroyed;
    }

    protected override void OnUpdate()
    {
        despawnAttemptTimer.Tick(Time.Delta);
        if (!despawnAttemptTimer.Expired) { return; }
        despawnAttemptTimer.Restart();
        foreach (var meat in spawnedMeat.Keys)
        {
            bool isFar = (meat.Position - playerMovement.Position).IsLonger(foodManager.GraphicRange);
            // Meat that is being held stays however far it is, and is looked at again when the
            // timer next expires.
            if (isFar && !foodSystemModel.IsBeingHeld(meat)) { meatToDespawn.Add(meat); }
        }
        DespawnAll(meatToDespawn);
    }

    protected override void OnDestroy()
    {
        npcSystemModel.NpcSpawned -= OnNpcSpawned;
        npcSystemModel.NpcDespawned -= OnNpcDespawned;
        foodSystemModel.FoodDestroyed -= OnFoodDestroyed;
        // Takes a copy of the keys, since Despawn removes entries and DespawnAll empties the list
        // it gets.
        if (!ApplicationQuittingChecker.IsQuitting) { DespawnAll([.. spawnedMeat.Keys]); }
    }

    private void DespawnAll(List<FoodModel> meats)
    {
        foreach (var meat in meats)
        {
            Despawn(meat);
        }
        // Leaves the shared list empty for the next check.
        meats.Clear();
    }

    private void OnNpcSpawned(object? sender, NpcSystemModel.NpcSpawnedArgs args) =>
        args.npc.combat.damageTaker.LifeStateChanged += OnNpcLifeStateChanged;

    private void OnNpcDespawned(object? sender, NpcSystemModel.NpcDespawnedArgs args) =>
        args.npc.combat.damageTaker.LifeStateChanged -= OnNpcLifeStateChanged;

    private void OnNpcLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        if (args.newState != EntityLifeState.Destroyed || sender is not DamageTakerModel health) { return; }
        // Goes from health to model to controller; a creature missing from either map leaves no
        // meat.
        if (npcSystemModel.DamageTakerToNpcModel.TryGetValue(health, out var model) && npcRegistry.NpcModelToController.TryGetValue(model, out var npc))
        {
            SpawnFromNpc(npc);
        }
    }

    private void OnMeatEaten(object? sender, FoodModel.EatenEventArgs args) => Despawn(args.food);

    /// <summary>
    /// The event can also name food that did not come from here, which Despawn ignores.
    /// </summary>
    private void OnFoodDestroyed(object? sender, FoodSystemModel.FoodDestoyedArgs args) => Despawn(args.food);
}
