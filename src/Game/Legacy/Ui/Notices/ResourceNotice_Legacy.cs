/// <summary>Counts one kind of what is in the older generation's purse.</summary>
public abstract class ResourceNotice_Legacy : MainNotice_Legacy
{
    protected abstract ResourceType Type { get; }

    /// <summary>
    /// The events are static, so they hold on to this counter until OnNoticeDestroy takes the same
    /// three handlers back.
    /// </summary>
    protected override void OnNoticeInitialize()
    {
        ResourceManager_Legacy.ResourceAdded += OnResourceAdded;
        ResourceManager_Legacy.ResourceSpent += OnResourceSpent;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
    }

    /// <summary>
    /// Runs at every destruction, whether or not anything was subscribed: taking back a handler
    /// that is not there does nothing.
    /// </summary>
    protected override void OnNoticeDestroy()
    {
        ResourceManager_Legacy.ResourceAdded -= OnResourceAdded;
        ResourceManager_Legacy.ResourceSpent -= OnResourceSpent;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    /// <summary>
    /// A kind without an entry in the purse is shown as 0.
    /// </summary>
    protected override void OnTurnOn() => CountText.Text = $"{ResourceManager_Legacy.Required._accumulatedResources.GetValueOrDefault(Type)}";

    /// <summary>Whether a change of something is worth a look at this counter.</summary>
    protected virtual bool IsAbout(ResourceType type) => type == Type;

    private void OnResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args) => TurnOnAt(args.type);

    private void OnResourceSpent(object? sender, ResourceManager_Legacy.ResourceSpentEventArgs args) => TurnOnAt(args.type);

    /// <summary>
    /// Both purse events end here. TurnOn restarts the show time, so a second change keeps a
    /// passing counter up for longer.
    /// </summary>
    private void TurnOnAt(ResourceType type)
    {
        if (IsAbout(type)) { TurnOn(); }
    }

    /// <summary>
    /// A load rewrites the number but neither shows nor hides the counter.
    /// </summary>
    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => OnTurnOn();
}
