/*
 * Gathers the panel's children once, switches them by debug mode, and outside release mode has the
 * derived panel refresh its labels each frame. OnInitializeUI works in order: children, their
 * visibility, the mode event, then the derived OnInitialize. OnDestroy ends the subscription.
 */
using Shoalkin.Engine.Interface;

/// <summary>Holds what only developers see, testers a part of it, and players nothing.</summary>
public abstract class DebugPanelBase : Component, IInitializableUI
{
    private readonly List<SceneObject> allDebugObjects = [];

    /// <summary>Those that testers see.</summary>
    public List<SceneObject> PublicTestObjects { get; init; } = [];

    private static DebugManager.Mode DebugState => DebugManager.Required.DebugMode;

    public void OnInitializeUI()
    {
        foreach (var child in Transform.Children)
        {
            // Has to run before the first switching, which may turn parts off. A child that starts
            // inactive is left out, so no mode turns it on here.
            if (child.SceneObject.IsActiveSelf) { allDebugObjects.Add(child.SceneObject); }
        }
        SetupParamsActiveState();
        DebugManager.DebugModeChanged += OnDebugModeChanged;
        OnInitialize();
    }

    protected virtual void OnInitialize() { }

    /// <summary>Every frame while somebody may read it.</summary>
    protected abstract void UpdateReadouts();

    protected override void OnUpdate()
    {
        if (DebugState != DebugManager.Mode.Release) { UpdateReadouts(); }
    }

    /// <summary>
    /// The event is static and would otherwise go on calling a destroyed panel.
    /// </summary>
    protected override void OnDestroy() => DebugManager.DebugModeChanged -= OnDebugModeChanged;

    private void SetupParamsActiveState()
    {
        foreach (var part in allDebugObjects)
        {
            part.SetActive(DebugState == DebugManager.Mode.Development || (DebugState == DebugManager.Mode.PublicTest && PublicTestObjects.Contains(part)));
        }
    }

    private void OnDebugModeChanged(object? sender, EventArgs args) => SetupParamsActiveState();

    /// <summary>A line that is written when there is something new to read.</summary>
    protected sealed class Readout<T>(Label text, Func<T, FormattableString> format) where T : struct
    {
        /// <summary>
        /// Null until the first Show, so the first value is written even if it is 0.
        /// </summary>
        private T? shown;

        public void Show(T value)
        {
            if (shown is { } last && EqualityComparer<T>.Default.Equals(last, value)) { return; }
            shown = value;
            // Invariant formatting keeps the decimal point whatever the player's culture.
            text.Text = FormattableString.Invariant(format(value));
        }
    }
}
