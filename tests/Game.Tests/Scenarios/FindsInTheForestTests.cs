/*
 * Plays about an hour of the forest in one go and checks the accounts at the end. Clearing.Start
 * sets up a wolf among random points and three spawners; 900 turns then move it, drop gems, heap
 * up chests, kill it now and then and open what it can reach. Handlers on the two resource events
 * keep a second account in found, which has to match the purse once the turns are over.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The wolf goes about for an hour, and finds, opens, defeats and dies.</summary>
public class FindsInTheForestTests : WorldTest
{
    private const int Side = 300;

    /// <summary>
    /// Places and waiting times come from this one sequence, so a draw added or moved changes all
    /// that follow.
    /// </summary>
    private readonly Random random = new(11);
    private readonly Dictionary<ResourceType, int> found = [];

    private static ResourceSpawner_Legacy Finds => ResourceSpawner_Legacy.Required;

    private static ChestSpawner Chests => ChestSpawner.Required;

    [Fact]
    public void Nothing_is_lost_or_left_over_after_an_hour()
    {
        var wolf = Clearing.Start(side: Side, fill: () =>
        {
            AddPlaces<ResourceSpawnPoint_Legacy>(80, 0.75f);
            AddPlaces<ChestSpawnPoint>(25, 0);
            AddPlaces<ButterflySpawnPoint>(25, 0);
            Treasure.AddSpawner();
            ForestChests.AddSpawner();
            Butterflies.AddSpawner();
        });
        var purse = ResourceManager_Legacy.Required;
        ResourceManager_Legacy.ResourceAdded += (_, args) => Count(args.type, args.amount);
        // What is spent goes into the same sum, so it has to arrive negative for found to match
        // the purse.
        ResourceManager_Legacy.ResourceSpent += (_, args) => Count(args.type, args.amount);
        // The handlers are already listening, so these 60 keys are in found too; given earlier,
        // they would leave its count of keys 60 short.
        purse.AddResource(ResourceType.Key, 60, ResourceOrigin.Cheat);
        int opened = 0;
        PlayerChestController.ChestLooted += (_, _) => opened++;
        for (int turn = 0; turn < 900; turn++)
        {
            wolf.Movement.Teleport(turn % 9 == 0 ? Chests.SpawnDatas.First().spawnPosition + new Vector3(2, 0, 0) : SomePlace(), Quaternion.Identity);
            if (turn % 4 == 0) { Finds.DropGems(3, wolf.Transform.Position + new Vector3(0, 0, 8), wolf.Transform.Position); }
            if (turn % 30 == 0) { Chests.SpawnInHeap(wolf.Transform.Position + new Vector3(3, 0, 0)); }
            // About 20 frames on average and 20 more below make some 4 s a turn, so 900 turns are
            // about an hour.
            Frames(random.Next(1, 40), 0.1f);
            if (turn % 50 == 7)
            {
                wolf.DamageTaker.Die(withAnimation: false);
                Frames(random.Next(1, 4), 0.1f);
                PlayerSpawner_Legacy.Required.Respawn();
            }
            if (wolf.ChestController.CanOpenChest(withKey: true)) { wolf.ChestController.OpenChest(withKey: true, static (_, _) => { }); }
            Frames(20, 0.1f);
            if (turn % 15 == 0) { Ledger.CheckForest(); }
        }
        Assert.True(found[ResourceType.Coin] > 200 && opened > 50, $"{found[ResourceType.Coin]} coins, {opened} chests");
        foreach (var (type, count) in found) { Assert.Equal(count, purse._accumulatedResources[type]); }
    }

    private void Count(ResourceType type, int amount) => found[type] = found.GetValueOrDefault(type) + amount;

    /// <summary>
    /// With Side at 300 both coordinates are whole numbers from -138 to 137, since Next leaves out
    /// its upper bound.
    /// </summary>
    private Vector3 SomePlace() => new(random.Next(-Side / 2 + 12, Side / 2 - 12), 0, random.Next(-Side / 2 + 12, Side / 2 - 12));

    private void AddPlaces<T>(int count, float height) where T : Component, new()
    {
        var group = new SceneObject(typeof(T).Name).Transform;
        for (int i = 0; i < count; i++) { new SceneObject("Point", group) { Transform = { Position = SomePlace() + new Vector3(0, height, 0), LocalScale = new Vector3(3) } }.Add<T>(); }
    }
}
