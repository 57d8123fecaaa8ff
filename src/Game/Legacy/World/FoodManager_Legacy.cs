/// <summary>Tuning of the older generation's food.</summary>
public sealed class FoodManager_Legacy : ManagerSingleton<FoodManager_Legacy>
{
    /// <summary>What lies about grows as it appears and shrinks as it disappears.</summary>
    public bool appearDisappearScaleEffect;

    public float scaleEffectDuration = 0.5f;

    /// <summary>Seconds for which dropped things and dead bodies lie about.</summary>
    public float DropUnspawnTime { get; set; } = 60;

    public float ScaleEffectDuration => appearDisappearScaleEffect ? scaleEffectDuration : 0;

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
