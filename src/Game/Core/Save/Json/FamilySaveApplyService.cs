using System.Linq;
using Game.Application;
using Newtonsoft.Json.Linq;

/// <summary>Brings the saved family back to life, member by member.</summary>
public sealed class FamilySaveApplyService(FamilyMemberModelFactory factory, IJsonPopulateService json, PlayerModel playerModel)
{
    /// <summary>No family grows as large; a damaged file can claim one that fills the sea.</summary>
    private const int mostMembers = 50;

    public void ApplyFamily(JArray? familyMembers, FamilyModel model)
    {
        if (familyMembers is null) { return; }
        // The factory adds the member to the family itself.
        json.MergeByIndex(Repair(familyMembers), model.members, (_, item) => factory.Create(playerModel, SchemeOf(item)), autoAdd: false);
    }

    /// <summary>A member keeps its place among the others, however little is left of its record.</summary>
    private static JArray Repair(JArray familyMembers)
    {
        var repaired = new JArray();
        foreach (var item in familyMembers.Take(mostMembers))
        {
            var member = item is JObject record ? (JObject)record.DeepClone() : [];
            if (member["scheme"] is { } scheme && !IsScheme(scheme)) { member.Remove("scheme"); }
            repaired.Add(member);
        }
        return repaired;
    }

    private static bool IsScheme(JToken value) =>
        value is JValue { Value: long number and >= 0 and <= int.MaxValue } && Enum.IsDefined((FamilyMemberScheme)number);

    private static FamilyMemberScheme SchemeOf(JToken item) => (FamilyMemberScheme)((int?)item["scheme"] ?? 0);
}
