/// <summary>Marks a chest nearby.</summary>
public sealed class ChestPanel : ExternalPanel_Legacy
{
    /// <summary>
    /// Made on first use and then kept, so a later replacement of CommonParameters does not reach
    /// this copy.
    /// </summary>
    private ExternalPanelParameters? clearParameters;

    /// <summary>A skilled finder knows of a chest behind trees, too.</summary>
    protected override ExternalPanelParameters Parameters =>
        ChestManager.Required.chestsVisibleThroughObstacles >= 1 ? clearParameters ??= CommonParameters with { DisableByRaycast = false } : CommonParameters;

    protected override Vector3 WorldPositionOffset => new(0, UIManager_Legacy.Required.chestPanelOffset, 0);

    public override bool DefineTargetActiveState(SceneObject target)
    {
        // Squared to match the squared distance and spare a root: a range of 10 admits anything
        // below 100. A chest exactly at the range is left out.
        float range = UIManager_Legacy.Required.chestPanelRange;
        return target.IsActive && GetSqrDistanceToCamera(target) < range * range;
    }

    protected override float GetGraphicRangeOfTarget(SceneObject target) => ChestManager.Required.graphicRange;
}
