using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The forest's own food, in a clearing.</summary>
internal static class Larder
{
    public static FoodSpawner_Legacy Spawner => FoodSpawner_Legacy.Required;

    /// <summary>To be called while the place is built.</summary>
    /// <param name="places">Where something may grow.</param>
    /// <param name="kinds">What may grow there.</param>
    /// <param name="width">Of each place.</param>
    public static void Add(IEnumerable<Vector3> places, ItemTypeId kinds = ItemTypeId.AllMask, float width = 4)
    {
        foreach (var place in places)
        {
            new SceneObject("Point") { Transform = { Position = place, LocalScale = new Vector3(width) } }.Add(new FoodSpawnPoint_Legacy { ItemIdMask = kinds });
        }
        if (Scenes.FindFirst<FoodSpawner_Legacy>(inactive: true) is null) { ForestFood.AddSpawner(); }
    }

    /// <summary>Puts something before the wolf, or wherever it is wanted.</summary>
    public static Food_Legacy Serve(ItemTypeId kind, Vector3 place) => (Food_Legacy)Spawner.SpawnAtPosition(kind, place, Quaternion.Identity);

    /// <summary>Points, records and things in the world agree, and only what is there is reserved.</summary>
    public static void Check()
    {
        Ledger.Check(Spawner, static record => record.spawnPoint, Spawner.SpawnedItems.Where(static item => !Spawner.SpawnObjectToData.ContainsKey(item)));
        Assert.Equal(Spawner.SpawnedItems, Scenes.FindAll<Item>().ToHashSet());
        Assert.All(Holder.HeldTotal.Keys.OfType<Item>(), static item => Assert.Contains(item, Spawner.SpawnedItems));
        Assert.All(Scenes.FindAll<Item>(inactive: true), static item => Assert.Equal(item.IsHeld, Holder.HeldTotal.ContainsKey(item)));
    }
}
