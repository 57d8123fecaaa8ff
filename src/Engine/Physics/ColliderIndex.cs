namespace Shoalkin.Engine;

/// <summary>
/// All live colliders, found by place. Whatever moves reports itself, and is filed anew before the next question: what
/// stands still costs nothing.
/// </summary>
internal static class ColliderIndex
{
    /// <summary>How far a moving collider can go before it is filed anew.</summary>
    private const float Leeway = 1;

    private static readonly BoundsTree<Collider> solids = new();
    private static readonly BoundsTree<Collider> triggers = new();
    private static readonly List<Collider> stale = [];

    /// <summary>Triggers that came, moved or changed since contacts were last looked for.</summary>
    public static readonly List<VolumeCollider> Restless = [];

    public static void Add(Collider collider)
    {
        collider.Measure(out var min, out var max);
        collider.Leaf = TreeOf(collider).Add(min, max, collider);
        Disturb(collider);
    }

    public static void Remove(Collider collider)
    {
        if (collider.Leaf == Collider.Nowhere) { return; }
        TreeOf(collider).Remove(collider.Leaf);
        collider.Leaf = Collider.Nowhere;
    }

    /// <summary>The collider's pose or size may have changed.</summary>
    public static void Follow(Collider collider)
    {
        if (collider.IsStale || collider.Leaf == Collider.Nowhere) { return; }
        collider.IsStale = true;
        stale.Add(collider);
    }

    public static void Find(Vector3 min, Vector3 max, bool withTriggers, List<Collider> found)
    {
        Refresh();
        solids.Find(min, max, found);
        if (withTriggers) { triggers.Find(min, max, found); }
    }

    public static void FindTriggers(in RoundedBox body, List<Collider> found) =>
        triggers.Find(body.Center - body.Extents, body.Center + body.Extents, found);

    public static void FindAlong(Vector3 start, Vector3 direction, float length, Vector3 extents, bool withTriggers, List<Collider> found)
    {
        Refresh();
        solids.FindAlong(start, direction, length, extents, found);
        if (withTriggers) { triggers.FindAlong(start, direction, length, extents, found); }
    }

    public static void Refresh()
    {
        if (stale.Count == 0) { return; }
        foreach (var collider in stale)
        {
            collider.IsStale = false;
            if (collider.Leaf == Collider.Nowhere) { continue; }
            collider.Measure(out var min, out var max);
            Disturb(collider);

            var tree = TreeOf(collider);
            if (tree.Holds(collider.Leaf, min, max)) { continue; }
            tree.Remove(collider.Leaf);
            collider.Leaf = tree.Add(min - new Vector3(Leeway), max + new Vector3(Leeway), collider);
        }
        stale.Clear();
    }

    private static void Disturb(Collider collider)
    {
        if (collider is not VolumeCollider { IsTrigger: true, IsRestless: false } trigger) { return; }
        trigger.IsRestless = true;
        Restless.Add(trigger);
    }

    private static BoundsTree<Collider> TreeOf(Collider collider) => collider.IsTrigger ? triggers : solids;
}
