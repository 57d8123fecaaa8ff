using Shoalkin.Engine.Graphics;

/// <summary>A scroll of the older generation, which grants a spell.</summary>
public sealed class Scroll : Resource_Legacy
{
    /// <summary>Shows which spell it is.</summary>
    public Renderer scrollIconRenderer = null!;

    /// <summary>The spell of a new scroll; none where there are no spells.</summary>
    public static SpellManager.ScrollData? SelectSpell(ResourceOrigin origin)
    {
        var spells = SpellManager.Required;
        return origin == ResourceOrigin.Heap && !spells.heapScrollByPriorities
            ? spells.scrollDatas.Random()
            : spells.scrollDatas.Random(static scroll => scroll.Priority);
    }

    public override void Spawn(ResourceSpawnData spawnData, ResourceSpawnPoint? spawnPoint, UnspawnHandler unspawnCallback, ResourceOrigin origin)
    {
        if (spawnData.scrollData?.material is { } material) { scrollIconRenderer.Material = material; }
        base.Spawn(spawnData, spawnPoint, unspawnCallback, origin);
    }
}
