/// <summary>A panel that follows something of the older generation's world by its object.</summary>
public abstract class ExternalPanel_Legacy : ExternalPanelBase<SceneObject>
{
    protected override LayerMask ColliderLayerMask => PlayerManager_Legacy.Required.ColliderLayerMask;

    protected override Vector3 TargetPosition => ExternalTarget!.Transform.Position;

    protected override float CustomAlphaMultiplier => OlderPanels.FightAlpha;

    public override float GetSqrDistanceToCamera(SceneObject target) => SqrDistanceToCamera(target.Transform.Position);
}
