/*
 * Keeps a panel on each companion and decides by its opacity whether it is seen. Spawn hands the
 * first squad member's health to the nested health panels, which OnCreate must have collected
 * before, and Unspawn releases them again.
 */
using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>The panel over somebody who goes with the player: seen in a fight and at low health.</summary>
public sealed class CompanionPanel : SquadPanel_Legacy
{
    private readonly List<ActorHealthPanel_Legacy> healthPanels = [];

    public required Image CompanionIcon { get; init; }

    public required Bar HealthBar { get; init; }

    /// <summary>
    /// Fully visible or not at all; health exactly at the blink threshold already counts as low,
    /// and without a first member the panel stays invisible.
    /// </summary>
    protected override float CustomAlphaMultiplier =>
        First is { } companion && (companion.DamageDealer.IsInCombat || companion.DamageTaker.CurHealthPerc <= HealthBar.BlinkThresholdPerc) ? 1 : 0;

    public override void Spawn(SceneObject target)
    {
        base.Spawn(target);
        // Relies on the squad having a first member, which is what DefineTargetActiveState asks
        // for.
        var companion = FindFirst(target)!;
        foreach (var panel in healthPanels) { panel.Spawn(companion.DamageTaker); }
        CompanionIcon.Sprite = UIManager_Legacy.Required.GetAllySprite(companion.AllyScheme!) ?? UIManager_Legacy.Required.GetNPCIcon(UIManager_Legacy.NPCIconType.Companion).Sprite;
        UpdatePanelInstantly();
    }

    public override void Unspawn()
    {
        foreach (var panel in healthPanels) { panel.Unspawn(); }
        base.Unspawn();
    }

    public override bool DefineTargetActiveState(SceneObject target) => FindFirst(target) is not null;

    /// <summary>
    /// Includes inactive children, so health panels that are switched off at creation are found as
    /// well.
    /// </summary>
    protected override void OnCreate() => SceneObject.FindAllInChildren(healthPanels, inactive: true);
}
