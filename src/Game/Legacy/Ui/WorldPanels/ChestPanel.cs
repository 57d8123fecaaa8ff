/// <summary>Marks a chest nearby.</summary>
public sealed class ChestPanel : ExternalPanel_Legacy
{
    protected override Vector3 WorldPositionOffset => new(0, UIManager_Legacy.Instance.chestPanelOffset, 0);

    public override bool DefineTargetActiveState(SceneObject target)
    {
        float range = UIManager_Legacy.Instance.chestPanelRange;
        return target.IsActive && GetSqrDistanceToCamera(target) < range * range;
    }
}
