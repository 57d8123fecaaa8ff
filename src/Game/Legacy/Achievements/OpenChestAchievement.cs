/// <summary>Chests opened. To look into one again does not count.</summary>
public sealed class OpenChestAchievement : Achievement
{
    protected override void OnInitializeAchievement() => PlayerChestController.ChestLooted += OnChestLooted;

    protected override void OnDestroyAchievement() => PlayerChestController.ChestLooted -= OnChestLooted;

    private void OnChestLooted(object? sender, PlayerChestController.ChestLootedEventArgs args)
    {
        if (args.curChestLootCount < 2) { CurProgress++; }
    }
}
