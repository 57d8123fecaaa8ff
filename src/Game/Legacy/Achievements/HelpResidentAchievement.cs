/// <summary>Both to make a present to somebody and to save somebody from a fight.</summary>
public sealed class HelpResidentAchievement : Achievement
{
    private static AchievementManager Manager => AchievementManager.Required;

    protected override void OnInitializeAchievement()
    {
        // Takes over flags that the manager holds from before, so the progress is right even if no
        // further event comes.
        Count();
        PlayerGiftGiver.GaveGift += OnGaveGift;
        Squad_Legacy.SkirmishResolved += OnSkirmishResolved;
    }

    protected override void OnDestroyAchievement()
    {
        PlayerGiftGiver.GaveGift -= OnGaveGift;
        Squad_Legacy.SkirmishResolved -= OnSkirmishResolved;
    }

    /// <summary>
    /// Progress is 1 only when both flags are set, otherwise 0. It is worked out anew each time, so
    /// the order of the two deeds does not matter and repeating one adds nothing.
    /// </summary>
    private void Count() => CurProgress = Manager is { hasGivenGiftToResident: true, hasSavedResidentFromSkirmish: true } ? 1 : 0;

    private void OnGaveGift(object? sender, PlayerGiftGiver.GiftEventArgs args)
    {
        Manager.hasGivenGiftToResident = true;
        Count();
    }

    private void OnSkirmishResolved(object? sender, EventArgs args)
    {
        Manager.hasSavedResidentFromSkirmish = true;
        Count();
    }
}
