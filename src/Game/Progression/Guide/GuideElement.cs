/// <summary>A mark with which the guide points at something on the screen. It shows itself when it is wanted.</summary>
public abstract class GuideElement : Component
{
    private IGuideIdContainer? idContainer;
    private bool isStarted;

    /// <summary>All that have started.</summary>
    public static List<GuideElement> Instances { get; } = [];

    public required GuideElementId Id { get; init; }

    /// <summary>It is shown, unless the screen that it stands on is not.</summary>
    public bool IsActive { get; private set; }

    public void UpdateState() => SetActive(CheckNeedToShow());

    protected virtual bool CheckNeedToShow() => GuideSystem.Required.IsActive(Id, idContainer?.GuideStrIds);

    protected virtual void SetActive(bool state) => IsActive = state;

    protected override void OnStart()
    {
        isStarted = true;
        idContainer = FindInParents<IGuideIdContainer>(inactive: true);
        if (idContainer is not null) { idContainer.GuideStrIdsChanged += OnChanged; }
        GuideSystem.ActiveIdsChanged += OnChanged;
        Instances.Add(this);
        UpdateState();
    }

    protected override void OnEnable()
    {
        if (isStarted) { UpdateState(); }
    }

    protected override void OnDestroy()
    {
        Instances.Remove(this);
        GuideSystem.ActiveIdsChanged -= OnChanged;
        if (idContainer is not null) { idContainer.GuideStrIdsChanged -= OnChanged; }
    }

    private void OnChanged(object? sender, EventArgs args) => UpdateState();
}
