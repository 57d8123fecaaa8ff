/// <summary>Lets a member of the family drink.</summary>
public sealed class FamilyMemberThirstController : Component;
