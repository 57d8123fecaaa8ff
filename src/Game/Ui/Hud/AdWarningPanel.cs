/*
 * Fills a bar with the normalized progress of the advertisement warning, read anew in each update.
 * The panel hides itself on initialization and is shown by the start event, which first empties
 * the bar. Either the end event or a full bar hides it again.
 */
using Tovik.UI;

/// <summary>Counts down to an advertisement that is about to interrupt the game.</summary>
public sealed class AdWarningPanel : Component, IInitializableUI
{
    public required Bar Bar { get; init; }

    public void OnInitializeUI()
    {
        SceneObject.SetActive(false);
        AdManager.SkippableAdWarningStarted += OnWarningStarted;
        AdManager.SkippableAdWarningEnded += OnWarningEnded;
    }

    protected override void OnUpdate()
    {
        float part = AdManager.Required.SkippableAdWarningNormalized;
        Bar.SetValueInstantly(part, 1);
        if (part.NearlyEqual(1)) { SceneObject.SetActive(false); }
    }

    protected override void OnDestroy()
    {
        // The events are static and would otherwise keep calling a destroyed panel.
        AdManager.SkippableAdWarningStarted -= OnWarningStarted;
        AdManager.SkippableAdWarningEnded -= OnWarningEnded;
    }

    private void OnWarningStarted(object? sender, EventArgs args)
    {
        Bar.SetValueInstantly(0, 1);
        SceneObject.SetActive(true);
    }

    private void OnWarningEnded(object? sender, EventArgs args) => SceneObject.SetActive(false);
}
