/// <summary>Lets a member of the family grow.</summary>
public sealed class FamilyMemberScaleController_Legacy : Component, IInitializable
{
    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    public void Initialize() => throw new NotImplementedException();

    public void UpdateScale() => throw new NotImplementedException();
}
