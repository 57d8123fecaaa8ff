/// <summary>Heaps dug out.</summary>
public sealed class DigHeapAchievement : Achievement
{
    protected override void OnInitializeAchievement() => PlayerDigger.Dug += OnDug;

    protected override void OnDestroyAchievement() => PlayerDigger.Dug -= OnDug;

    private void OnDug(Heap heap, bool isDugOut)
    {
        // A dig reported with isDugOut false leaves the progress as it is; only a finished heap
        // counts.
        if (isDugOut) { CurProgress++; }
    }
}
