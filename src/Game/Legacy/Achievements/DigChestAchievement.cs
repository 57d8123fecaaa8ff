/// <summary>Chests found in heaps.</summary>
public sealed class DigChestAchievement : Achievement
{
    /// <summary>
    /// The event belongs to the type, not to one heap, so a single subscription hears of chests
    /// from any heap.
    /// </summary>
    protected override void OnInitializeAchievement() => Heap.ChestDug += OnChestDug;

    protected override void OnDestroyAchievement() => Heap.ChestDug -= OnChestDug;

    private void OnChestDug(object? sender, EventArgs args) => CurProgress++;
}
