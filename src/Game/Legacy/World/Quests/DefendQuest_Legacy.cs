/// <summary>To help allies in their skirmishes.</summary>
public sealed class DefendQuest_Legacy : Quest_Legacy
{
    protected override int MaxTargetValueAvailable => AllySpawner.Instance?.SkirmishAllySpawnDatas.Count ?? 0;

    public override Vector3? FindNearest(Vector3 place) => FindNearest(AllySpawner.Instance?.SkirmishAllySpawnDatas, place);

    protected override void BeforeStart() => Squad_Legacy.SkirmishResolved += OnSkirmishResolved;

    protected override void OnEnd() => Squad_Legacy.SkirmishResolved -= OnSkirmishResolved;

    private void OnSkirmishResolved(object? sender, EventArgs args) => CurProgress++;
}
