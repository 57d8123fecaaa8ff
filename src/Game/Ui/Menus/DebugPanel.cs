/*
 * Switches its child objects by debug mode and, outside release mode, writes might and satiety to
 * three labels. OnInitializeUI gathers the children and follows the mode event until OnDestroy.
 * OnUpdate compares the current values with the last ones shown and rewrites all three labels
 * together when one differs, so Construct has to come before the first such update.
 */
using Shoalkin.Engine.Interface;

/// <summary>Holds what only developers see, testers a part of it, and players nothing.</summary>
public sealed class DebugPanel : Component, IInitializableUI
{
    private readonly List<SceneObject> allDebugObjects = [];
    private FamilyModel familyModel = null!;
    /// <summary>
    /// Starts at -1 throughout, so that real values from 0 upwards differ on the first update and
    /// get written.
    /// </summary>
    private (float Player, float Family, float Satiety, float MaxSatiety) shown = (-1, -1, -1, -1);

    /// <summary>Those that testers see.</summary>
    public List<SceneObject> PublicTestObjects { get; init; } = [];

    public required Label PlayerMightText { get; init; }

    public required Label PlayerAndFamilyMightText { get; init; }

    public required Label FamilySatietyText { get; init; }

    private static DebugManager.Mode DebugState => DebugManager.Instance.DebugMode;

    public void Construct(FamilyModel familyModel) => this.familyModel = familyModel;

    public void OnInitializeUI()
    {
        foreach (var child in Transform.Children)
        {
            // Only children active at this moment are managed, so this has to precede the
            // switching below; one that starts inactive stays as it is in each mode.
            if (child.SceneObject.IsActiveSelf) { allDebugObjects.Add(child.SceneObject); }
        }
        SetupParamsActiveState();
        DebugManager.DebugModeChanged += OnDebugModeChanged;
    }

    protected override void OnUpdate()
    {
        if (DebugState == DebugManager.Mode.Release) { return; }
        var might = MightManager.Instance;
        // Satiety is rounded before the comparison, so a move from 12.1 to 12.4 alone rewrites
        // nothing. Might is compared unrounded and rounded only for display.
        var current = (might.PlayerMight, might.PlayerFamilyMight, MathF.Round(familyModel.CurSatiety), familyModel.MaxSatiety);
        if (shown == current) { return; }
        shown = current;
        PlayerMightText.Text = FormattableString.Invariant($"Player {MathF.Round(shown.Player)}");
        PlayerAndFamilyMightText.Text = FormattableString.Invariant($"Player+Family {MathF.Round(shown.Player + shown.Family)}");
        // Divides the unrounded satiety: 12.4 of 50 gives 25, where the shown 12 would give 24.
        float percent = MathF.Round(familyModel.CurSatiety / shown.MaxSatiety * 100);
        FamilySatietyText.Text = FormattableString.Invariant($"Family Satiety {shown.Satiety}/{shown.MaxSatiety} ({percent}%)");
    }

    protected override void OnDestroy() => DebugManager.DebugModeChanged -= OnDebugModeChanged;

    private void SetupParamsActiveState()
    {
        foreach (var part in allDebugObjects)
        {
            part.SetActive(DebugState == DebugManager.Mode.Development || (DebugState == DebugManager.Mode.PublicTest && PublicTestObjects.Contains(part)));
        }
    }

    private void OnDebugModeChanged(object? sender, EventArgs args) => SetupParamsActiveState();
}
