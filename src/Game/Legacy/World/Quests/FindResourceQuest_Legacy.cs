using System.Linq;

/// <summary>To find what lies in the forest. What others lose or pay does not count.</summary>
public sealed class FindResourceQuest_Legacy : Quest_Legacy
{
    public ResourceType resourceType;

    private readonly LostFind lostFind = new();

    protected override int MaxTargetValueAvailable => int.MaxValue;

    public override Vector3? FindNearest(Vector3 place) =>
        FindNearest(ResourceSpawner_Legacy.Instance?.SpawnDatas.Where(find => find.type == resourceType && find.resourceOrigin == ResourceOrigin.Forest), place);

    protected override void BeforeStart()
    {
        PlayerResourcePicker_Legacy.ResourcePicked += OnResourcePicked;
        lostFind.Begin();
    }

    protected override void OnEnd() => PlayerResourcePicker_Legacy.ResourcePicked -= OnResourcePicked;

    private void OnResourcePicked(object? sender, PlayerResourcePicker_Legacy.ResourcePickedEventArgs args)
    {
        if (args.type == resourceType && lostFind.Counts(args.origin)) { CurProgress++; }
    }
}
