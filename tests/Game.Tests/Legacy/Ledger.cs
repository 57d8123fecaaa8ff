using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>What a spawner says of the world must be what the world looks like, whatever has happened there.</summary>
internal static class Ledger
{
    /// <param name="spawner">Whose records are checked.</param>
    /// <param name="pointOf">The spawn point that a record says it lies on.</param>
    /// <param name="guests">Views that the spawner put into the world without a record.</param>
    public static void Check<TSpawner, TRecord, TView, TPoint>(
        Spawner_Legacy<TSpawner, TRecord, TView> spawner, Func<TRecord, TPoint?> pointOf, params IEnumerable<TView> guests)
        where TSpawner : Spawner_Legacy<TSpawner, TRecord, TView>
        where TRecord : SpawnObjectData<TView>, new()
        where TView : Component
        where TPoint : OwnableObject<TRecord, TPoint>
    {
        var records = spawner.SpawnDatas;
        Assert.DoesNotContain(records, static record => record.IsInPool);

        // Each point belongs to the record that lies on it, and no other is taken.
        var taken = records.Where(record => pointOf(record) is not null).ToHashSet();
        Assert.All(taken, record => Assert.Same(record, pointOf(record)!.Owner));
        Assert.Equal(taken.Count, OwnableObject<TRecord, TPoint>.Instances.Count(static point => point.IsBusy));

        // Each view shows one record, and there is nothing in the world that nobody knows of.
        Assert.Equal(records.Count(static record => record.IsObjectSpawned), spawner.SpawnObjectToData.Count);
        Assert.All(spawner.SpawnObjectToData, static pair => Assert.Same(pair.Key, pair.Value.spawnedObject));
        var shown = Scenes.FindAll<TView>().ToHashSet();
        Assert.Equal(spawner.SpawnedObjects.Concat(guests).ToHashSet(), shown);
    }

    /// <summary>All that lies about in the forest, as far as the place has it.</summary>
    public static void CheckForest()
    {
        if (FoodSpawner_Legacy.Instance is not null) { Larder.Check(); }
        Assert.All(Holder.HeldTotal.Keys.OfType<FoodSource>(), static source => Assert.True(source.IsActive));
        if (EnemySpawner_Legacy.Instance is { SpawnedSquads.Count: > 0 } squads)
        {
            Check(squads, static record => record.habitat);
            Assert.Equal(squads.SpawnedSquads.SelectMany(static squad => squad.SquadMembers).ToHashSet(), squads.SpawnedNPCs);
            Assert.Equal(squads.SpawnedNPCs, Scenes.FindAll<NPC_Legacy>().ToHashSet());
        }
        if (HeapSpawner.Instance is { } heaps)
        {
            Check(heaps, static record => record.spawnPoint);
            Assert.Equal(heaps.SpawnedObjects.ToHashSet(), heaps.GOToHeap.Values.ToHashSet());
        }
        if (ButterflySpawner.Instance is { } butterflies) { Check(butterflies, static ButterflySpawnPoint? (_) => null); }
        if (ChestSpawner.Instance is { } chests)
        {
            Check(chests, static record => record.spawnPoint);
            Assert.Equal(chests.SpawnedObjects.Count, chests.GOToChest.Count);
            Assert.InRange(chests.SpawnDatas.Count(static record => record.spawnPoint is not null), 0, chests.maximum);
        }
        if (ResourceSpawner_Legacy.Instance is not { } finds) { return; }
        Check(finds, static record => record.spawnPoint);
        foreach (var settings in finds.resourceSpawnSettings)
        {
            int count = finds.SpawnDatas.Count(record => record.type == settings.type && record.spawnPoint is not null);
            Assert.Equal(count, finds.ResourcesAtSpawnPointsCount[settings.type]);
            // On the way to a sight some more are laid out, and those of the last way stay while the player sees them.
            Assert.InRange(count, 0, settings.maximum + (settings.type == ResourceType.Coin ? 7 : 0));
        }
    }
}
