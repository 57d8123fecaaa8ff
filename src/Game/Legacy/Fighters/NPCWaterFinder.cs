/// <summary>Knows whether a creature of the older generation stands in water.</summary>
public sealed class NPCWaterFinder : WaterFinder
{
    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    public override bool IsVisible => Npc.IsVisible;

    public override LayerMask WaterLayerMask => PlayerManager_Legacy.Required.WaterLayerMask;

    public override Transform SwimJoint => Npc.SwimJoint;

    public override Vector3 Position => Npc.GraphicGO.Transform.Position;
}
