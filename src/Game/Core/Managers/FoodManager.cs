/// <summary>What food is worth and how it looks.</summary>
public sealed class FoodManager : ManagerSingleton<FoodManager>
{
    /// <summary>Satiety of the meat that a creature leaves, for each unit of its might.</summary>
    public float MeatSatietyPerMight = 1;

    public float hpPerSatiety = 1;

    /// <summary>Food heals the family by this factor more.</summary>
    public float FamilyHpMul = 2;

    public float xpPerSatiety = 1;

    /// <summary>Panels of richer food are larger.</summary>
    public bool panelScale;

    public Vector2 panelScaleRange = new(1, 3);

    /// <summary>The satieties that belong to the ends of <see cref="panelScaleRange"/>.</summary>
    public Vector2 panelScaleSatietyRange = new(10, 30);

    public float swingSpeed = 1;

    public float swingScale = 0.1f;

    /// <summary>The distance within which food is in the world.</summary>
    public float GraphicRange { get; set; } = 70;

    public Dictionary<FoodType, FoodTemplate> FoodTypeToTemplate { get; } = [];

    public List<FoodTemplate> FoodTemplates { get; private set; } = [];

    public void Construct()
    {
        FoodTemplates = SceneObject.FindAllInChildren<FoodTemplate>();
        foreach (var template in FoodTemplates)
        {
            if (!FoodTypeToTemplate.TryAdd(template.Id, template)) { Log.Error($"{template} is a second template of {template.Id}."); }
        }
    }

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
