/// <summary>Presents made.</summary>
public sealed class GiftResidentAchievement : Achievement
{
    protected override void OnInitializeAchievement() => PlayerGiftGiver.GaveGift += OnGaveGift;

    protected override void OnDestroyAchievement() => PlayerGiftGiver.GaveGift -= OnGaveGift;

    /// <summary>
    /// Counts presents and not kinds: the same item given twice adds two.
    /// </summary>
    private void OnGaveGift(object? sender, PlayerGiftGiver.GiftEventArgs args) => CurProgress++;
}
