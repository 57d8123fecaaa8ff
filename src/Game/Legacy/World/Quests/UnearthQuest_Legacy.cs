/// <summary>To dig out heaps.</summary>
public sealed class UnearthQuest_Legacy : Quest_Legacy
{
    /// <summary>
    /// Without a spawner this is 0; otherwise a target is limited by the heaps there are now.
    /// </summary>
    protected override int MaxTargetValueAvailable => HeapSpawner.Instance?.SpawnDatas.Count ?? 0;

    public override Vector3? FindNearest(Vector3 place) => FindNearest(HeapSpawner.Instance?.SpawnDatas, place);

    protected override void BeforeStart() => PlayerDigger.Dug += OnDug;

    protected override void OnEnd() => PlayerDigger.Dug -= OnDug;

    private void OnDug(Heap heap, bool isDugOut)
    {
        // Digging that leaves the heap unfinished also arrives here, and counts for nothing.
        if (isDugOut) { CurProgress++; }
    }
}
