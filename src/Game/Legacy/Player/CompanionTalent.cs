/// <summary>A talent of the older generation that works in company.</summary>
public class CompanionTalent : Talent_Legacy
{
    public RequiredCompanion requiredCompanion = new("");
}
