/// <summary>Lets a member of the family grow.</summary>
public sealed class FamilyMemberScaleController_Legacy : Component;
