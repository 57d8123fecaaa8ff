/// <summary>What a member of the family is.</summary>
public enum FamilyMemberScheme
{
    GrowingChild = 0,
    AdultChild = 1,
    Spouse = 2,
}
