using Shoalkin.Engine.Interface;

/// <summary>Tuning of the panels and numbers that lie over the world, and the pictures of the kinds of food.</summary>
public sealed class UIManager : ManagerSingleton<UIManager>
{
    /// <summary>Obstacles of these layers hide what a panel belongs to.</summary>
    public LayerMask panelObstacleLayerMask;

    /// <summary>Food has a panel wherever it is drawn, not only within <see cref="foodPanelRange"/>.</summary>
    public bool foodPanelByGraphic = true;

    public float foodPanelRange = 70;

    /// <summary>Creatures have a panel wherever they are drawn, not only within <see cref="enemyPanelRange"/>.</summary>
    public bool enemyPanelByGraphic;

    public float enemyPanelRange = 80;

    /// <summary>How much of a panel is seen that has no part in the player's fight.</summary>
    public float fightAlphaMultiplier = 0.5f;

    private Dictionary<FoodType, Sprite>? foodTypeToSprite;

    /// <summary>Seconds from the appearance of a damage number to its end.</summary>
    public float DamageLifetime { get; set; } = 1.5f;

    /// <summary>For so many seconds a number takes in further hits of its kind.</summary>
    public float DamageAddTime { get; set; } = 0.5f;

    /// <summary>Seconds in which a number rises.</summary>
    public float DamageMoveTime { get; set; } = 1;

    /// <summary>Units of the canvas in a second.</summary>
    public float DamageMoveSpeed { get; set; } = 100;

    public Ease DamageMoveEase { get; set; } = Ease.InQuadratic;

    public float DamageFadeDelay { get; set; } = 0.5f;

    public float DamageFadeTime { get; set; } = 0.5f;

    /// <summary>How far a number swells when a hit is added to it.</summary>
    public float DamageIncScale { get; set; } = 2;

    public float DamageIncDuration { get; set; } = 0.17f;

    /// <summary>The smallest and the largest scale of a number.</summary>
    public FloatRange DamageScaleValueRange { get; set; } = new(1.4f, 2.3f);

    /// <summary>The hits, in multiples of the player's attack power, that have these scales.</summary>
    public FloatRange DamageScalePartRange { get; set; } = new(0.6f, 2);

    /// <summary>One entry for each kind of food.</summary>
    public List<FoodSprite> FoodSprites { get; init; } = [];

    public Dictionary<FoodType, Sprite> FoodTypeToSprite
    {
        get
        {
            if (foodTypeToSprite is not null) { return foodTypeToSprite; }
            foodTypeToSprite = [];
            foreach (var (type, sprite) in FoodSprites)
            {
                foodTypeToSprite.Add(type, sprite);
            }
            return foodTypeToSprite;
        }
    }

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }

    public readonly record struct FoodSprite(FoodType type, Sprite sprite);
}
