/// <summary>Knows whether a member of the family stands in water.</summary>
public sealed class FamilyMemberWaterFinder : WaterFinder
{
    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    public override bool IsVisible => true;

    public override LayerMask WaterLayerMask => PlayerManager_Legacy.Required.WaterLayerMask;

    /// <summary>
    /// A cub uses its own joint if it has one; adults, and cubs without one, use SwimJoint. Asked
    /// at each read, so growing up needs no extra step.
    /// </summary>
    public override Transform SwimJoint => FamilyMember is { SaveData.IsAdult: false, CubSwimJoint: { } shallow } ? shallow : FamilyMember.SwimJoint;

    public override Vector3 Position => FamilyMember.GraphicGO.Transform.Position;
}
