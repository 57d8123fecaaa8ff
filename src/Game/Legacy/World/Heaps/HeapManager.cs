/// <summary>Heaps that the older generation's player digs out.</summary>
public sealed class HeapManager : ManagerSingleton<HeapManager>
{
    public bool appearDisappearScaleEffect;
    public float scaleEffectDuration = 0.5f;

    /// <summary>Experience for a heap.</summary>
    public ModChar digExperience = new(100);

    /// <summary>Percentage of its height by which a heap sinks while it is dug.</summary>
    public float DigMaximum { get; set; } = 20;

    /// <summary>Seconds in which it then disappears.</summary>
    public float DigDisappearTime { get; set; } = 0.2f;

    public float InteractionRange { get; set; } = 5;

    public float GraphicRange { get; set; } = 90;

    public float ScaleEffectDuration => appearDisappearScaleEffect ? scaleEffectDuration : 0;

    public List<DropResource> DropResources { get; set; } = [];

    public Dictionary<HeapType, HeapTemplate> TypeToTemplate { get; } = [];

    protected override void OnManagerInitialize()
    {
        foreach (var template in SceneObject.FindAllInChildren<HeapTemplate>())
        {
            TypeToTemplate[template.Type] = template;
        }
    }

    protected override void OnManagerDestroy() { }
}
