/// <summary>Adds members to the family, full and in the player's skin.</summary>
public sealed class FamilyMemberModelFactory(SkinManager skinManager, FamilyManager familyManager)
{
    public FamilyMemberModel Create(PlayerModel playerModel, FamilyMemberScheme scheme)
    {
        // An adult child, too, gets the child's satiety; only a spouse differs.
        float satiety = scheme == FamilyMemberScheme.Spouse ? familyManager.spouseSatiety : familyManager.childSatiety;
        var member = new FamilyMemberModel
        {
            scheme = scheme,
            skinId = skinManager.playerSkinId,
            satiety = new NpcSatietyModel { maxSatiety = satiety, CurSatiety = satiety },
        };
        // The family takes its first member for the spouse, so create the spouse before any child.
        // Adding precedes the event so that listeners already find the member in the list.
        playerModel.family.members.Add(member);
        playerModel.family.NotifyFamilyMemberCreated(member);
        return member;
    }
}
