/// <summary>Lets the growing child grow.</summary>
public sealed class ChildLevelController(PlayerModel playerModel, FamilyManager familyManager)
{
    public void AddXp(float xp)
    {
        // While nobody is growing up, the experience is lost and not saved for the next child.
        if (playerModel.family.GrowingChild is not { } child) { return; }
        child.xp = Math.Min(child.xp + xp, familyManager.childXpMaximum);
        // With a maximum of 100, 95 + 10 stops at 100, and the child is grown up at once.
        if (child.xp < familyManager.childXpMaximum) { return; }
        child.scheme = FamilyMemberScheme.AdultChild;
        child.BeGlad();
        playerModel.family.NotifyChildRaised(child);
    }
}
