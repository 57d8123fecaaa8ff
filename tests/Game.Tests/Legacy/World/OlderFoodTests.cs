/*
 * Checks where the food spawner lets food grow and how its records keep up with the items in the
 * world. A record in SpawnDatas lasts while its food exists, but its object is there only while
 * the wolf is near, so the tests teleport the wolf to make objects come and go. Larder.Add
 * supplies the places while Clearing.Start fills the land, and Spread scatters them. Larder.Check
 * is called after the changes to see that the bookkeeping still agrees.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>Where food grows in the forest, and what becomes of it.</summary>
public class OlderFoodTests : WorldTest
{
    /// <summary>
    /// The length of the land's edge. Spread uses it as well, so that its places always lie on the
    /// land, which reaches 150 m from the middle.
    /// </summary>
    private const float Side = 300;

    private static FoodSpawner_Legacy Spawner => Larder.Spawner;

    private static int CountOf(ItemTypeId kind) => Spawner.SpawnDatas.Count(record => record.id == kind);

    [Fact]
    public void Kinds_grow_in_their_shares_where_they_may()
    {
        Clearing.Start(side: Side, fill: () =>
        {
            // These places take mushrooms only, in addition to 300 others. The kind also seeds
            // Spread, so the two sets do not fall on the same spots.
            Larder.Add(Spread(60, ItemTypeId.Mushroom), ItemTypeId.Mushroom);
            Larder.Add(Spread(300, ItemTypeId.None));
        });
        Assert.Equal(Spawner.maximum, Spawner.SpawnDatas.Count);
        // Mushrooms get no more than berries, although 60 places are open to them alone.
        Assert.Equal((51, 51), (CountOf(ItemTypeId.Mushroom), CountOf(ItemTypeId.Berries)));
        // As many different points as records means that no point bears two foods.
        Assert.Equal(Spawner.maximum, Spawner.SpawnDatas.Select(static record => record.spawnPoint).Distinct().Count());
        // The kinds are bits. A record's kind must share one with the mask of its point, or it
        // grows where it may not.
        Assert.All(Spawner.SpawnDatas, static record => Assert.NotEqual(0, (int)(record.id & record.spawnPoint!.ItemIdMask)));
        Larder.Check();
    }

    [Fact]
    public void Nothing_grows_in_water_on_slopes_and_under_rocks()
    {
        // One place in the open, one in a pond, one on a slope, one under a rock.
        Vector3[] places = [new(10, 0, 10), new(-10, 0, 10), new(25, 0, 0), new(0, 0, -15)];
        // The ground is flat up to x = 20 and then climbs a metre for each metre, so the place at
        // x = 25 lies on a slope of 45 degrees.
        Clearing.Start(height: static (x, _) => Math.Max(x - 20, 0), fill: () =>
        {
            Larder.Add(places);
            Clearing.AddPond(places[1] + new Vector3(0, 1, 0), new Vector3(10, 1, 10));
            // The rock reaches six metres to each side and the pond five. Food may stray two
            // metres from its point, as the range below allows, so it cannot slip out beside them.
            new SceneObject("Rock") { Layer = Shoalkin.Content.Layers.Obstacle, Transform = { Position = places[3] } }.Add(new BoxCollider { Size = new Vector3(12) });
        });
        Frames(60);
        var food = Assert.Single(Spawner.SpawnDatas);
        Assert.InRange(Vector3.Distance(places[0], food.spawnPosition), 0, 2.01f);
        Larder.Check();
    }

    /// <summary>The wolf roams; things are eaten, carried off, thrown and moved, and the land stays filled.</summary>
    [Fact]
    public void A_quarter_of_an_hour_of_everything_at_once_leaves_no_loose_ends()
    {
        var wolf = Clearing.Start(side: Side, fill: static () => Larder.Add(Spread(200, ItemTypeId.None)));
        // The seed is fixed, so a failure comes again in the same second.
        var chance = new Random(3);
        var mouth = wolf.PickSlot;
        int gone = 0;
        FoodSpawner_Legacy.DataUnspawned += (_, _) => gone++;
        // Each round is ten frames of a tenth of a second, so 900 rounds make the quarter of an
        // hour.
        for (int second = 0; second < 900; second++)
        {
            if (second % 5 == 0)
            {
                wolf.Movement.Teleport(new Vector3(chance.Next(-120, 120), 0, chance.Next(-120, 120)), Quaternion.Identity);
            }
            Frames(10, 0.1f);
            // Whatever happened in the round before, the spawner must have kept the number of
            // foods within its limits.
            Assert.InRange(Spawner.SpawnDatas.Count, Spawner.minimum, Spawner.maximum);
            // A copy, since the deeds below add and remove items.
            var items = Spawner.SpawnedItems.ToArray();
            if (items.Length > 0)
            {
                var item = items[chance.Next(items.Length)];
                // An item may have no record any more. The cases that need one are guarded, and
                // the draw then does nothing in that round.
                var record = Spawner.SpawnObjectToData.GetValueOrDefault(item);
                switch (chance.Next(7))
                {
                    case 0: ((Food_Legacy)item).CountAsEaten(); break;
                    case 1: item.Pick(mouth); break;
                    case 2: item.Drop(mouth.Position, Quaternion.Identity); break;
                    case 3: item.Transfer(() => mouth.Position, item.Unspawn); break;
                    case 4 when record is not null: Spawner.MoveFood(record, Vector3.UnitX, 20, excludeInGraphicRange: false); break;
                    case 5: Larder.Serve(ItemTypeId.Flower, mouth.Position); break;
                    case 6 when record is not null: Spawner.Unspawn(record); break;
                }
            }
            Larder.Check();
        }
        // This guards the test itself: had hardly anything vanished, the checks above would have
        // proved little.
        Assert.True(gone > 200);
    }

    [Fact]
    public void What_was_dropped_and_forgotten_is_gone_when_the_wolf_comes_back()
    {
        var wolf = Clearing.Start(side: Side, fill: static () => Larder.Add([new(5, 0, 5), new(-5, 0, 5)]));
        Frames(10);
        var (dropped, lying) = (Spawner.SpawnedItems.First(), Spawner.SpawnedItems.Last());
        dropped.Pick(wolf.PickSlot);
        dropped.Drop(new Vector3(1, 0, 1), Quaternion.Identity);
        // The record outlives the object. After the return it leads to the object that was spawned
        // anew.
        var record = Spawner.SpawnObjectToData[dropped];

        Leave();
        Assert.Empty(Spawner.SpawnedItems);
        Return();
        // The new object must take its state and place from the record, and not lie at its spawn
        // point again.
        Assert.Equal((Item.ItemState.Dropped, 2), (record.spawnedObject!.CurState, Spawner.SpawnedItems.Count));
        Assert.Equal((1, 1), (record.spawnedObject.Transform.Position.X, record.spawnedObject.Transform.Position.Z));

        Leave();
        // Another 75 seconds without the wolf are enough for the dropped one to be forgotten. The
        // other, which was never touched, stays at its start.
        Frames(750, 0.1f);
        Return();
        Assert.Equal(Item.ItemState.OnStartPosition, Assert.Single(Spawner.SpawnedItems).CurState);
        Larder.Check();

        void Leave() => Go(new Vector3(140, 0, 140));
        void Return() => Go(default);
        // The thirty frames give the spawner time to remove or bring back the objects around the
        // new place.
        void Go(Vector3 place)
        {
            wolf.Movement.Teleport(place, Quaternion.Identity);
            Frames(30);
        }
    }

    [Fact]
    public void Food_moves_behind_the_wolfs_back_alone_and_is_found_where_it_went()
    {
        var wolf = Clearing.Start(side: Side, fill: static () => Larder.Add([new(5, 0, 5), new(110, 0, 110)]));
        Frames(10);
        var seen = Spawner.SpawnDatas.Single(static record => record.IsObjectSpawned);
        var unseen = Spawner.SpawnDatas.Single(static record => !record.IsObjectSpawned);
        var (before, hidden) = (seen.GetPosition(), unseen.GetPosition());
        // Three moves that must be refused. The first food has its object near the wolf. The
        // second would go 140 of its roughly 156 metres towards the middle, and so come near the
        // wolf. The third would end at about x = 210, beyond the edge at 150.
        Spawner.MoveFood(seen, Vector3.UnitX, 90, excludeInGraphicRange: true);
        Spawner.MoveFood(unseen, -hidden, 140, excludeInGraphicRange: true);
        Spawner.MoveFood(unseen, Vector3.UnitX, 100, excludeInGraphicRange: true);
        Assert.Equal((before, hidden), (seen.GetPosition(), unseen.GetPosition()));

        // From about 110 to about -110 it stays on the land and out of the wolf's range, so this
        // move is carried out.
        Spawner.MoveFood(unseen, -Vector3.UnitX, 220, excludeInGraphicRange: true);
        Assert.Equal(hidden.X - 220, unseen.GetPosition().X, 0.1f);
        // Three metres away its object must appear at the new place, while the food left behind
        // loses its own.
        wolf.Movement.Teleport(unseen.GetPosition() + new Vector3(0, 0, -3), Quaternion.Identity);
        Frames(30);
        Assert.True(unseen.IsObjectSpawned && !seen.IsObjectSpawned);
        Larder.Check();
    }

    /// <summary>
    /// Scatters places up to 135 m from the middle on both axes, which leaves 15 m to the edge. The
    /// same salt gives the same places. The sequence is lazy and draws from one Random, so going
    /// through it a second time would yield others.
    /// </summary>
    private static IEnumerable<Vector3> Spread(int count, ItemTypeId salt)
    {
        var random = new Random((int)salt);
        return Enumerable.Range(0, count).Select(_ => new Vector3((random.NextSingle() - 0.5f) * 0.9f * Side, 0, (random.NextSingle() - 0.5f) * 0.9f * Side));
    }
}
