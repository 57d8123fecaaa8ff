/*
 * Writes the purse's amounts into a list of labels, one entry for each kind. It fills them once at
 * initialisation and again whenever something is added or spent. Both events lead to UpdatePanels,
 * which reads the whole purse and ignores what the event says.
 */
using Shoalkin.Engine.Interface;

/// <summary>What is in the older generation's purse, kind by kind.</summary>
public sealed class ResourcesPanel : Component, IInitializableUI
{
    public List<ResourcePanel> resourcePanels = [];

    public void OnInitializeUI()
    {
        ResourceManager_Legacy.ResourceAdded += OnResourceAdded;
        ResourceManager_Legacy.ResourceSpent += OnResourceSpent;
        // The events tell only of later changes, so the first numbers have to be fetched here.
        UpdatePanels();
    }

    protected override void OnDestroy()
    {
        // The events are static and would keep calling a destroyed panel.
        ResourceManager_Legacy.ResourceAdded -= OnResourceAdded;
        ResourceManager_Legacy.ResourceSpent -= OnResourceSpent;
    }

    private void UpdatePanels()
    {
        var resources = ResourceManager_Legacy.Required._accumulatedResources;
        foreach (var panel in resourcePanels)
        {
            // Entries without a label are skipped, and a kind missing from the purse reads 0.
            if (panel.AmountText is { } text) { text.Text = $"{resources.GetValueOrDefault(panel.Type)}"; }
        }
    }

    private void OnResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args) => UpdatePanels();

    private void OnResourceSpent(object? sender, ResourceManager_Legacy.ResourceSpentEventArgs args) => UpdatePanels();

    /// <param name="Type">What is counted.</param>
    /// <param name="AmountText">Where its number is shown, if anywhere.</param>
    public sealed record ResourcePanel(ResourceType Type, Label? AmountText = null);
}
