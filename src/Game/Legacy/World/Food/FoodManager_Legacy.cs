/// <summary>Tuning of the older generation's food.</summary>
public sealed class FoodManager_Legacy : ManagerSingleton<FoodManager_Legacy>
{
    /// <summary>What lies about grows as it appears and shrinks as it disappears.</summary>
    public bool appearDisappearScaleEffect;

    public float scaleEffectDuration = 0.5f;

    /// <summary>Seconds for which dropped things and dead bodies lie about.</summary>
    public float DropUnspawnTime { get; set; } = 60;

    /// <summary>Food is seen within this distance.</summary>
    public float GraphicRange { get; set; } = 70;

    public float ScaleEffectDuration => appearDisappearScaleEffect ? scaleEffectDuration : 0;

    // Waves: how fast they pass, and how long they are.
    public float SwimSpeed { get; set; } = 0.3f;

    public float SwimSync { get => 1 / field; set; } = 5;

    /// <summary>How much more health food gives to those who are with the player.</summary>
    public float NPCSatietyMult { get; set; } = 2;

    /// <summary>Those that stand below this manager.</summary>
    public List<FoodTemplate_Legacy> FoodTemplates { get; private set; } = [];

    public Dictionary<ItemTypeId, FoodTemplate_Legacy> IdToFoodTemplate { get; } = [];

    protected override void OnManagerInitialize()
    {
        FoodTemplates = SceneObject.FindAllInChildren<FoodTemplate_Legacy>();
        foreach (var template in FoodTemplates)
        {
            if (!IdToFoodTemplate.TryAdd(template.Id, template)) { Log.Error($"Вид пищи {template.Id} задан дважды"); }
        }
    }

    protected override void OnManagerDestroy() { }
}
