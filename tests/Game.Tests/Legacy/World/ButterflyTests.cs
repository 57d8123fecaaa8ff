/*
 * Checks how the butterfly spawner fills its places, replaces old butterflies and respects places
 * that are taken or unusable. Start scatters the places, adds the spawner and lets a test tune it
 * before the first frames run. The tests then compare the spawner's records, not just the visible
 * objects, because a butterfly out of sight has a record but no object.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The butterflies of a wide clearing.</summary>
public class ButterflyTests : WorldTest
{
    private static ButterflySpawner Spawner => ButterflySpawner.Required;

    [Fact]
    public void They_grow_old_and_others_come_where_nobody_looks()
    {
        // Sixty places are enough for each butterfly to have one of its own.
        Start(places: 60);
        Assert.Equal(Spawner.maximum, Spawner.SpawnDatas.Select(static butterfly => butterfly.spawnPoint).Distinct().Count());
        var first = Births();
        // 7200 steps of a twentieth of a second make six minutes.
        Frames(20 * 60 * 6, 1 / 20f);
        // Whoever is in sight stays, however old.
        var others = Spawner.SpawnDatas.Where(butterfly => !first.Contains((butterfly.spawnPoint, butterfly.spawnTime))).ToList();
        // A butterfly is known by place and birth time, so a new one at an old place counts as
        // another. With a maximum of 30 and 4 in sight, for example, 26 must be new.
        Assert.Equal((Spawner.maximum, Spawner.maximum - Spawner.SpawnedObjects.Count), (Spawner.SpawnDatas.Count, others.Count));
        Assert.All(others, static butterfly => Assert.InRange(butterfly.spawnPosition.Length(), Spawner.processRangeDefault, 400));
        Assert.NotEmpty(Spawner.SpawnedObjects);
        Assert.All(Spawner.SpawnedObjects, static butterfly => Assert.InRange(butterfly.Transform.Position.Y, 0, 3));

        PlayerSpawner_Legacy.Required.Respawn();
        // A respawn of the player replaces even those that were in sight.
        Assert.Empty(Births().Intersect(first));
        Ledger.Check(Spawner, static ButterflySpawnPoint? (_) => null);

        static HashSet<(ButterflySpawnPoint, float)> Births() => [.. Spawner.SpawnDatas.Select(static butterfly => (butterfly.spawnPoint, butterfly.spawnTime))];
    }

    /// <summary>Picked at random or one after another, with places to share or without.</summary>
    [Theory]
    [InlineData(0, false, 5)]
    [InlineData(100, false, 5)]
    [InlineData(100, true, 30)]
    public void Few_places_bear_few_and_bad_ground_none(float randomPointChance, bool allowBusy, int expected)
    {
        // Five usable places give five butterflies, or thirty when they may be shared; the sixth
        // place, at x = 900, lies far outside the ground and must add none.
        Start(places: 5, spawner =>
        {
            (spawner.randomPointChance, spawner.allowBusySpawnPoints) = (randomPointChance, allowBusy);
            // Over the edge of the world.
            new SceneObject("Point") { Transform = { Position = new Vector3(900, 0, 0) } }.Add<ButterflySpawnPoint>();
        });
        Assert.Equal(expected, Spawner.SpawnDatas.Count);
        Frames(700);
        Assert.Equal(expected, Spawner.SpawnDatas.Count);
    }

    private static void Start(int places, Action<ButterflySpawner>? tune = null)
    {
        // The fixed seed gives the same places in every run.
        var random = new Random(6);
        Clearing.Start(side: 300, fill: () =>
        {
            for (int i = 0; i < places; i++)
            {
                new SceneObject("Point") { Transform = { Position = new Vector3(random.Next(-140, 140), 0, random.Next(-140, 140)), LocalScale = new Vector3(6) } }.Add<ButterflySpawnPoint>();
            }
            Butterflies.AddSpawner();
            // Runs while the world is still being filled, so the settings and extra places are
            // there before the frames below.
            tune?.Invoke(Scenes.FindFirst<ButterflySpawner>()!);
        });
        Frames(30);
    }
}
