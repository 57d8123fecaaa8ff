using Newtonsoft.Json.Linq;

/// <summary>Brings the saved family back to life, member by member.</summary>
public sealed class FamilySaveApplyService
{
    public void ApplyFamily(JArray? familyMembers, FamilyModel model) => throw new NotImplementedException();
}
