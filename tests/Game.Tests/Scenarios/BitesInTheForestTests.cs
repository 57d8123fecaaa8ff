/*
 * Checks that holding the bite key is enough to reach an enemy on difficult ground. For each place
 * CountBites removes the ordinary squads, sets the wolf down, spawns one enemy and counts the hits
 * it takes while WolfPilot keeps biting. All the fights share one forest, so each cleans up after
 * itself.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Whoever does no more than hold the key to bite gets at its enemy, wherever that stands.</summary>
public class BitesInTheForestTests : WorldTest
{
    /// <summary>
    /// Both the length of a fight and the measure for its result: from 3 up to 8 * 2 = 16 bites are
    /// accepted.
    /// </summary>
    private const float Seconds = 8;

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    [Fact]
    public void Neither_a_slope_nor_a_bank_nor_a_fallen_tree_keeps_the_wolf_from_its_enemy()
    {
        Wilds.EnterForest(1);
        Wilds.Run(4);
        // The link with the smallest z is the tree used here. Wolf and lynx stand on opposite
        // sides of it.
        var tree = Scenes.FindAll<NavLink>().ConvertAll(static link => link.Transform).MinBy(static tree => tree.Position.Z)!;
        Assert.All(
            new (string Kind, Vector3 Place, Vector3 Enemy)[]
            {
                ("Bear", new(72.1f, 10.4f, 17.5f), new(72.2f, 11.4f, 20.3f)),
                ("Bear", new(84.1f, 10.9f, -42.2f), new(85.4f, 12.3f, -39.7f)),
                ("Tusker", new(60.3f, 8.4f, -34.9f), new(58.1f, 9.7f, -36.5f)),
                // It is too steep to run up there straight on.
                ("Boar", new(46.6f, 10.5f, 36), new(41.9f, 13.1f, 38.1f)),
                ("Lynx", tree.Position - (tree.Right * 1.5f), tree.Position + (tree.Right * 2.5f)),
            },
            static fight => Assert.InRange(CountBites(fight.Kind, fight.Place, fight.Enemy), 3, Seconds * 2));
    }

    /// <summary>With nobody else about.</summary>
    private static int CountBites(string kind, Vector3 place, Vector3 enemyPlace)
    {
        // Copied into an array first, because destroying a squad changes the collection that is
        // being gone through.
        foreach (var squad in EnemySpawner_Legacy.Required.SpawnDatas.Where(static squad => squad is { IsBossSquad: false, IsConvoySquad: false }).ToArray()) { EnemySpawner_Legacy.Required.Destroy(squad); }
        Wolf.Movement.TeleportAndGround(place + Vector3.UnitY, Angles.Look(enemyPlace - place));
        Wilds.Run(0.5f);
        var scheme = EnemyManager_Legacy.Required.Schemes.First(scheme => scheme.Id == kind);
        // A squad needs a home, so the nearest one is taken. Where the enemy appears does not
        // matter, as it is moved below.
        var home = HabitatArea_Legacy.Instances.MinBy(home => Vector3.DistanceSquared(home.Transform.Position, place))!;
        var record = EnemySpawner_Legacy.Required.SpawnSquad([(scheme, 0)], home, forSkirmish: false);
        Assert.True(Wilds.Until(() => record.spawnedObject is { AliveMembers.Count: 1 }, 5), $"No {kind} comes.");
        var enemy = record.spawnedObject!.AliveMembers[0];
        int bites = 0;
        // Counts only hits on this enemy. A named function, so that the same handler can be taken
        // off again.
        void Count(object? sender, DamageDealer_Legacy.HitEventArgs hit) => bites += hit.target == enemy.DamageTaker ? 1 : 0;
        Wolf.DamageDealer.HitOccured += Count;
        Wilds.Run(Seconds, () =>
        {
            // Repeated throughout the run: the enemy stays on its spot, cannot die and does not
            // get to attack, so the count depends on the wolf's approach alone.
            enemy.NavMeshAgent_Legacy.Warp(enemyPlace);
            enemy.DamageTaker.HealFully();
            enemy.DamageDealer.CancelAttack();
            WolfPilot.Bite();
        });
        // Key, handler and squad are all released, or they would carry over into the next fight.
        WolfPilot.Stop();
        Wolf.DamageDealer.HitOccured -= Count;
        EnemySpawner_Legacy.Required.Destroy(record);
        return bites;
    }
}
