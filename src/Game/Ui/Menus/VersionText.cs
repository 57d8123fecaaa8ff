/*
 * Writes the version label and rewrites it whole whenever a service load attempt ends, the debug
 * mode changes or the connection is checked. Outside Release mode it adds the module status and
 * two ping times.
 */
using System.Text;
using Shoalkin.Engine.Interface;

/// <summary>The game's version. Developers also read how the services started and how long the internet took to answer.</summary>
public sealed class VersionText : Component, IInitializableUI
{
    public required Label Text { get; init; }

    void IInitializableUI.OnInitializeUI()
    {
        // Fills the label at once, without waiting for the first event.
        UpdateVersionText(this, EventArgs.Empty);
        ServiceLoader.ModuleLoadAttemptEnded += UpdateVersionText;
        DebugManager.DebugModeChanged += UpdateVersionText;
        InternetUtils.InternetConnectionChecked += UpdateVersionText;
    }

    protected override void OnDestroy()
    {
        // Mirrors the subscriptions above; these static events would otherwise go on calling a
        // destroyed label.
        ServiceLoader.ModuleLoadAttemptEnded -= UpdateVersionText;
        DebugManager.DebugModeChanged -= UpdateVersionText;
        InternetUtils.InternetConnectionChecked -= UpdateVersionText;
    }

    private void UpdateVersionText(object? sender, EventArgs args)
    {
        var text = new StringBuilder($"v{Application.Version}");
        if (DebugManager.Required.DebugMode != DebugManager.Mode.Release)
        {
            text.Append(' ');
            ModuleStatus.Describe(text);
            // A is the secondary site and B the primary. Invariant format keeps the decimal point
            // in every language.
            text.Append(FormattableString.Invariant($" A.Ping: {InternetUtils.LastSecondarySitePingTime:F2} B.Ping: {InternetUtils.LastPrimarySitePingTime:F2}"));
        }
        Text.Text = text.ToString();
    }
}
