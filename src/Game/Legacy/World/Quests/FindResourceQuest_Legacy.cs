/*
 * Between BeforeStart and OnEnd it listens for added resources and counts one step for each event
 * of the wanted type whose origin LostFind accepts, whatever the amount. The way leads to the
 * nearest such resource of forest origin.
 */
using System.Linq;

/// <summary>To find what lies in the forest. What others lose or pay does not count.</summary>
public sealed class FindResourceQuest_Legacy : Quest_Legacy
{
    public ResourceType resourceType;

    /// <summary>
    /// Sets no limit by what lies in the forest at the moment.
    /// </summary>
    protected override int MaxTargetValueAvailable => int.MaxValue;

    public override Vector3? FindNearest(Vector3 place) =>
        FindNearest(ResourceSpawner_Legacy.Instance?.SpawnDatas.Where(find => find.type == resourceType && find.resourceOrigin == ResourceOrigin.Forest), place);

    protected override void BeforeStart() => ResourceManager_Legacy.ResourceAdded += OnResourceAdded;

    protected override void OnEnd() => ResourceManager_Legacy.ResourceAdded -= OnResourceAdded;

    private void OnResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args)
    {
        if (args.type == resourceType && LostFind.Counts(args.origin)) { CurProgress++; }
    }
}
