using Shoalkin.Engine.Graphics;

/// <summary>
/// A piece of food in the world, swaying in the water. It shows one <see cref="global::FoodModel"/> from
/// <see cref="Setup"/> to <see cref="Despawn"/>, and nothing of it is there before and after. The graphic is the first child.
/// </summary>
public sealed class Food : Component
{
    /// <summary>Where the panel over the food stands.</summary>
    public Vector3 panelOffset;

    private readonly List<MeshRenderer> meshRenderers = [];
    private FoodManager foodManager = null!;
    private FoodModelFactory foodModelFactory = null!;
    private FoodSystemModel foodSystemModel = null!;
    private FoodRegistry foodRegistry = null!;
    private SphereCollider trigger = null!;
    private float swingStartY;
    private float swingTimer;

    /// <summary>Unset while the food is out of the world.</summary>
    public FoodModel FoodModel { get; private set; } = null!;

    public bool IsSetuped { get; private set; }

    public SceneObject GraphicGO => Transform.Children[0].SceneObject;

    /// <summary>Radius of the zone in which it can be eaten, before scaling.</summary>
    public float TriggerRadius
    {
        get => trigger.Radius;
        set => trigger.Radius = value;
    }

    public List<MeshRenderer> MeshRenderers
    {
        get
        {
            if (meshRenderers.Count == 0) { GraphicGO.FindAllInChildren(meshRenderers, inactive: true); }
            return meshRenderers;
        }
    }

    public void Construct(FoodManager foodManager, FoodModelFactory foodModelFactory, FoodSystemModel foodSystemModel, FoodRegistry foodRegistry)
    {
        this.foodManager = foodManager;
        this.foodModelFactory = foodModelFactory;
        this.foodSystemModel = foodSystemModel;
        this.foodRegistry = foodRegistry;
        trigger = SceneObject.Get<SphereCollider>();
        SceneObject.SetActive(false);
    }

    /// <summary>To be called when the object stands at its place: it sways about the height that it has now.</summary>
    public void Setup(FoodTemplate foodTemplate, FoodModel foodModel)
    {
        FoodModel = foodModel;
        SceneObject.SetActive(true);
        swingStartY = Transform.Position.Y;
        swingTimer = 0;
        if (foodSystemModel.SpawnedFood.Add(foodModel)) { foodSystemModel.NotifyFoodSpawned(foodModel); }
        foodRegistry.Register(this, foodModel);
        IsSetuped = true;
    }

    /// <param name="destroyModel">The food is gone for good, not just out of sight.</param>
    public void Despawn(bool destroyModel)
    {
        if (!IsSetuped) { return; }
        // Those who touch the food are told here that it is gone, while the model can still be found.
        SceneObject.SetActive(false);
        IsSetuped = false;

        var model = FoodModel;
        // Seen again, it must not have drifted by where it happened to be.
        Place(model, Transform.Position with { Y = swingStartY });
        foodRegistry.Unregister(model);
        if (foodSystemModel.SpawnedFood.Remove(model)) { foodSystemModel.NotifyFoodDespawned(model); }
        if (destroyModel) { foodModelFactory.Destroy(model); }
        FoodModel = null!;
    }

    protected override void OnUpdate()
    {
        if (!foodSystemModel.IsBeingHeld(FoodModel))
        {
            swingTimer += Time.Delta;
            float offset = foodManager.swingScale * MathF.Sin(swingTimer * foodManager.swingSpeed);
            Transform.Position = Transform.Position with { Y = swingStartY + offset };
        }
        Place(FoodModel, Transform.Position);
    }

    protected override void OnDestroy() => Despawn(true);

    /// <summary>Its middle may be high above the place where it stands.</summary>
    private void Place(FoodModel model, Vector3 position) =>
        (model.Position, model.Center) = (position, position + Transform.ToWorld(trigger.Center) - Transform.Position);
}
