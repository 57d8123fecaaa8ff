/// <summary>Kinds of food that the player has made a present of.</summary>
public sealed class GiftAllFoodKindsAchievement : Achievement
{
    /// <summary>
    /// The set belongs to the manager, so what it holds outlasts this object and gives the starting
    /// progress.
    /// </summary>
    private static HashSet<ItemTypeId> GiftedFoodTypes => AchievementManager.Required.giftedFoodTypes;

    protected override void OnInitializeAchievement()
    {
        CurProgress = GiftedFoodTypes.Count;
        PlayerGiftGiver.GaveGift += OnGaveGift;
    }

    protected override void OnDestroyAchievement() => PlayerGiftGiver.GaveGift -= OnGaveGift;

    private void OnGaveGift(object? sender, PlayerGiftGiver.GiftEventArgs args)
    {
        // A kind given before leaves the set unchanged, and progress, taken from its size, stays
        // the same.
        GiftedFoodTypes.Add(args.gift.Id);
        CurProgress = GiftedFoodTypes.Count;
    }
}
