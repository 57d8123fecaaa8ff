/*
 * Follows coins from lying on the seabed or being flung out of a defeated creature, through the
 * flight to the player, to the purse. Start comes first: it builds a field with the player, the
 * given spawn points and a coin spawner limited to fifty, and notes the picks in a list. The tests
 * then move the player with Swim or Go, run frames and compare the coins' states, the spawner's
 * records and the purse. A record in SpawnDatas can outlive its view in SpawnedObjects, which goes
 * when the player is far away.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The game's own coins on a flat seabed, with the real player among them.</summary>
public class CoinTests : WorldTest
{
    private const float Side = 600;
    private const int Most = 50;

    private readonly List<PlayerResourcePicker.ResourcePickedEventArgs> picked = [];

    private static ResourceSpawner Spawner => ResourceSpawner.Required;

    private static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    private static PlayerModel Player => Model.player;

    private static int Purse => Model.currencySystem.CurCoins;

    /// <summary>
    /// Evaluated anew at each use, so a test that needs the points of one moment has to copy them
    /// into a list.
    /// </summary>
    private static IEnumerable<ResourceSpawnPoint> BusyPoints => ResourceSpawnPoint.Instances.Where(static point => point.IsBusy);

    [Fact]
    public void A_coin_flies_to_whoever_comes_near_and_is_paid_once()
    {
        Start(new(0, 1.4f, 12), new(200, 1.4f, 0));
        ResourceManager.Required.forestGemAmount.StartValue = 3;
        // Only the point 12 metres off is in sight; the one at 200 has no view, or Single would
        // throw.
        var coin = Spawner.SpawnedObjects.Single();
        Frames(60);
        Assert.Equal((Resource.State.Idle, 0), (coin.CurState, Purse));

        // Even somebody who swims on is caught up with.
        Tovik.Input.MoveInput = new Vector2(0, 1);
        int frames = 0;
        // The frame limits end both loops if the coin does not set off or does not arrive; the
        // checks after them then fail instead of the test hanging.
        while (coin.CurState != Resource.State.Picking && frames++ < 200) { Swim(1); }
        Assert.InRange(Vector3.Distance(coin.PlayerPosition, coin.Transform.Position), 4.5f, 5.2f);
        frames = 0;
        while (Purse == 0 && frames++ < 60) { Swim(1); }
        Assert.Equal(3, Purse);
        Swim(60);

        Assert.Equal([new(ResourceType.Coin, 3, ResourceOrigin.Forest)], picked);
        Assert.Equal(3, Purse);
        Assert.Equal(1, Spawner.GetSpawnedCount(ResourceType.Coin));
        Assert.Equal((Resource.State.Unspawned, false, 1), (coin.CurState, coin.SceneObject.IsActive, coin.Transform.LocalScale.X));
    }

    [Fact]
    public void A_coin_that_is_left_behind_in_flight_is_as_large_as_ever_when_it_lies_there_again()
    {
        Start();
        var coin = Spawner.Spawn(null, new Vector3(0, 1.4f, 4), Quaternion.Identity, ResourceType.Coin, forDrop: false, ResourceOrigin.Other).spawnedObject!;
        for (int frames = 0; frames < 60 && coin.Transform.LocalScale.X > 0.8f; frames++) { Frames(1); }
        // Caught while partly shrunk: above 0.8 the flight has hardly begun, below 0.1 it is
        // almost over. In between, leaving is sure to interrupt it.
        Assert.InRange(coin.Transform.LocalScale.X, 0.1f, 0.8f);
        Go(new Vector3(150, 0, 0));
        Assert.Equal((Resource.State.Unspawned, 1f), (coin.CurState, coin.Transform.LocalScale.X));
    }

    [Fact]
    public void A_coin_that_is_left_behind_as_it_falls_is_as_large_as_ever_next_time()
    {
        Start();
        Spawner.DropGems(1, new Vector3(0, 2, 10), new Vector3(0, 2, 10));
        var coin = Spawner.SpawnedObjects.Single();
        // A single frame, so that the coin is still falling when the player leaves.
        Frames(1);
        Go(new Vector3(150, 0, 0));
        Assert.Equal((Resource.State.Unspawned, 1f), (coin.CurState, coin.Transform.LocalScale.X));
    }

    [Fact]
    public void Coins_come_back_where_nobody_looks_and_places_rest()
    {
        var random = new Random(4);
        Start([.. Enumerable.Range(0, 90).Select(_ => new Vector3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.5f) * Side)]);
        Assert.Equal(Most, BusyPoints.Count());

        List<ResourceSpawnPoint> emptied = [.. BusyPoints.Take(40)];
        var nearest = float.MaxValue;
        // The handler reads the list itself, so clearing it later lifts the ban on the emptied
        // places.
        ResourceSpawner.resourceDataSpawned += (_, args) =>
        {
            Assert.DoesNotContain(args.spawnData.spawnPoint, emptied);
            nearest = MathF.Min(nearest, Vector3.Distance(args.spawnData.spawnPosition, Player.movement.Position));
        };
        TakeAway(emptied);
        Assert.Equal(10, BusyPoints.Count());
        Frames(1);
        // One frame brings ten coins back together, from 10 to 20. The 46 seconds after that hold
        // three spells of fifteen, which gives 23.
        Assert.Equal(20, BusyPoints.Count());
        // Then one every fifteen seconds.
        Frames(20 * 46, 1 / 20f);
        Assert.Equal(23, BusyPoints.Count());
        Assert.InRange(nearest, 50, Side);

        emptied.Clear();
        // 450 seconds leave time for 30 more coins where 27 are wanted, so it is the limit that
        // stops the count at fifty.
        Frames(20 * 15 * 30, 1 / 20f);
        Assert.Equal(Most, BusyPoints.Count());
        Assert.Equal(Most, Spawner.ResourcesAtSpawnPointsCount[ResourceType.Coin]);
        Assert.Equal(Most, Spawner.SpawnDatas.Count);
    }

    [Fact]
    public void Defeated_creatures_fling_coins_towards_the_victor()
    {
        Start();
        EnemyManager.Required.DropResources = [new(ResourceType.Coin, 2, 100)];
        (EnemyManager.Required.killsForExtraGem.StartValue, EnemyManager.Required.extraGemCount.StartValue) = (3, 2);
        // A new level would stop the game until a talent is chosen.
        PlayerManager.Required.levelUpExperience = new(10000, 10000);
        // Nothing is picked up before it has been looked at.
        ResourceManager.Required.PickStartDistance = 0;
        for (int kill = 0; kill < 3; kill++) { Kill("Shark", new Vector3(0, 2, 10)); }
        // Three sharks with five of their own each, and the third kill has two more.
        Assert.Equal(23, Spawner.SpawnedObjects.Count);
        Assert.All(Spawner.SpawnedObjects, static coin => Assert.Equal(Resource.State.Dropping, coin.CurState));

        Frames(200);
        Assert.All(Spawner.SpawnedObjects, static coin =>
        {
            Assert.Equal((Resource.State.Idle, Vector3.One), (coin.CurState, coin.Transform.LocalScale));
            Assert.InRange(coin.GetPosition().Y, 1.3f, 1.5f);
            // The sharks died at z = 10, so lying between -4 and 6 means having been flung towards
            // the player.
            Assert.InRange(coin.Transform.Position.Z, -4, 6);
        });
        Assert.Equal(23, Spawner.SpawnedObjects.Select(static coin => coin.Transform.Position).Distinct().Count());

        ResourceManager.Required.PickStartDistance = 20;
        // Dropped coins pay one each whatever a forest coin is worth, hence 23 and not 69.
        ResourceManager.Required.forestGemAmount.StartValue = 3;
        Frames(200);
        Assert.Equal((23, 23), (Purse, picked.Count));
        Assert.Empty(Spawner.SpawnDatas);
    }

    [Fact]
    public void A_drop_that_hits_a_roof_falls_to_the_ground()
    {
        Start();
        var roof = new SceneObject("Roof") { Layer = Layers.Obstacle, Transform = { Position = new Vector3(0, 5, 30) } };
        // The roof's underside is at 4.5, so coins that start at 2 are below it and must come down
        // again rather than stay up there.
        roof.Add(new BoxCollider { Size = new Vector3(40, 1, 40) });
        Spawner.DropResourcesFromCenter(new() { [ResourceType.Coin] = 20 }, new Vector3(0, 2, 30), ResourceOrigin.Other, 1, 8, 6, isRewardForBoss: true);
        Frames(200);
        Assert.All(Spawner.SpawnedObjects, static coin => Assert.InRange(coin.GetPosition().Y, 1.3f, 1.5f));
    }

    [Fact]
    public void A_drop_waits_out_of_sight_for_two_minutes_and_a_reward_for_ever()
    {
        Start();
        Spawner.DropGems(3, new Vector3(0, 2, 30), new Vector3(0, 2, 30));
        Spawner.DropResourcesFromCenter(new() { [ResourceType.Coin] = 2 }, new Vector3(0, 2, 30), ResourceOrigin.Other, 1, 2, 1, isRewardForBoss: true);
        Frames(60 * 130);
        // As long as somebody looks they stay.
        Assert.Equal(5, Spawner.SpawnedObjects.Count);
        var places = Spawner.SpawnedObjects.Select(static coin => coin.GetPosition()).ToHashSet();

        Go(new Vector3(0, 2, -100));
        Assert.Empty(Spawner.SpawnedObjects);
        // The three ordinary drops are past their time but may still have records here; the two
        // rewards must have theirs.
        Assert.InRange(Spawner.SpawnDatas.Count, 2, 5);
        Go(new Vector3(0, 2, 0));
        Assert.Equal(2, Spawner.SpawnedObjects.Count);
        Assert.Equal(2, Spawner.SpawnDatas.Count);
        Assert.All(Spawner.SpawnedObjects, coin => Assert.Contains(places, place => Vector3.Distance(place, coin.GetPosition()) < 0.001f));
    }

    [Fact]
    public void The_dead_draw_no_coins_and_what_falls_out_of_the_world_is_lost()
    {
        Start();
        PlayerSpawner.Player!.DamageTaker.Die();
        Frames(1);
        var coin = Spawner.Spawn(null, new Vector3(0, 1, 2), Quaternion.Identity, ResourceType.Coin, forDrop: false, ResourceOrigin.Other);
        Frames(30);
        Assert.Equal((Resource.State.Idle, 0), (coin.spawnedObject!.CurState, Purse));

        PlayerSpawner.Player.DamageTaker.Revive();
        Frames(60);
        Assert.Equal(1, Purse);

        Go(new Vector3((Side / 2) - 5, 0, 0));
        // The seabed ends at x = 300 and both places given lie beyond it, so nothing stops the
        // fall. The record is still there after four seconds and gone by about 5.2.
        Spawner.DropGems(1, new Vector3((Side / 2) + 5, 0, 0), new Vector3((Side / 2) + 10, 0, 0));
        Frames(60 * 4);
        Assert.Single(Spawner.SpawnDatas);
        Frames(70);
        Assert.Empty(Spawner.SpawnDatas);
        Assert.Equal(1, Purse);
    }

    private static void Swim(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            Tovik.Input.MoveInput = new Vector2(0, 1);
            Frames(1);
        }
    }

    private static void Go(Vector3 place)
    {
        // Body and camera jump together, and the second that follows lets the spawner hide and
        // show coins for the new place.
        PlayerSpawner.Player!.Movement.Teleport(place, Quaternion.Identity);
        PlayerSpawner.Player.PersonCamera.Teleport();
        Frames(60);
    }

    private static void TakeAway(List<ResourceSpawnPoint> points)
    {
        // A range of 1200 exceeds the field's diagonal of about 849, so each coin gets a view that
        // can be unspawned. The grid is recalculated for the new range, and the frames give the
        // views time to appear.
        ResourceManager.Required.GraphicRange = 2 * Side;
        Spawner.RecalculateMapGrid();
        Frames(20);
        foreach (var point in points)
        {
            // Set before the view goes, so that Unspawn ends the coin for good and frees its point
            // instead of merely hiding it.
            point.Owner!.needDestroy = true;
            point.Owner.spawnedObject!.Unspawn();
        }
        ResourceManager.Required.GraphicRange = 50;
    }

    private static void Kill(string kind, Vector3 place)
    {
        var npc = Newcomer.Add(kind, place);
        var (dealer, taker) = (Player.combat.damageDealer, npc.NpcModel.combat.damageTaker);
        // No blow is struck: the player's dealer is told of a destroyed target, which is enough
        // for the spoils to be thrown.
        dealer.NotifyTargetDestroyed(new(new DamageInfo(1, DamageType.Physical, dealer, taker)));
    }

    private void Start(params Vector3[] places)
    {
        Field.Start(Side, () =>
        {
            PlayerBody.AddSpawner();
            foreach (var place in places)
            {
                new SceneObject("Coin") { Transform = { Position = place } }.Add<ResourceSpawnPoint>();
            }
            Coins.AddSpawner().resourceSpawnSettings[0].maximum = Most;
        });
        PlayerResourcePicker.ResourcePicked += (_, args) => picked.Add(args);
    }
}
