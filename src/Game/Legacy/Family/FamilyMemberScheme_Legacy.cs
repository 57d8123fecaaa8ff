/// <summary>One stage in the life of the older generation's family members.</summary>
public sealed class FamilyMemberScheme_Legacy : Component
{
    public enum Id
    {
        ChildStartStage = 0,
        ChildMidStage = 1,
        ChildEndStage = 2,
        Spouse = 3,
    }
}
