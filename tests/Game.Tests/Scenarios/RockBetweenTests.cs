/*
 * Puts rock between the player and an enemy and checks both sides of the rule: no bite or shot
 * lands through it, and the attack key still brings the player round it to its target. The tests
 * hold the fighters in place by setting their positions again before a frame, then step the world
 * at 30 frames a second and watch hits or health. FindThinnest chooses the spot for the cave test,
 * where the two can get closest without touching.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Rock keeps those from biting each other who are on either side of it.</summary>
public class RockBetweenTests : ReefDuelTest
{
    /// <summary>Somebody swims over a cave in which an enemy lives.</summary>
    [Theory, Seeds(3)]
    public void Nobody_bites_through_the_roof_of_a_cave(int seed)
    {
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var cave = Cave.SimpleCaves.Find(static cave => cave.Name == "Deep cave")!.Transform.Position;
        var (ceiling, roof) = FindThinnest(cave);
        PlayerSpawner.Player!.Movement.Teleport(roof + (Vector3.UnitY * 0.5f), Quaternion.Identity);
        var enemy = LoneEnemy.Bring("Anglerfish", cave);
        int bites = 0;
        Player.combat.damageTaker.DamageTaken += (_, _) => bites++;
        enemy.NpcModel.combat.damageTaker.DamageTaken += (_, _) => bites++;
        for (float time = 0; time < 10; time += 1 / 30f)
        {
            // As near as they can be with the rock between them.
            var place = ceiling - (Vector3.UnitY * 0.6f);
            // Set again before each frame, since the enemy would otherwise swim off and a count of
            // zero bites would only show that it was far away.
            enemy.Transform.Position = place;
            // Whichever way it looks.
            enemy.SquadModel.hearsPlayer = true;
            PlayerSpawner.Player!.Movement.Teleport(roof + (Vector3.UnitY * 0.5f), Quaternion.Identity);
            Tovik.Input.OnAttack();
            Frames(1, 1 / 30f);
        }
        // Being in combat is part of the check: without it, zero bites could also mean that the
        // two had never taken notice of each other.
        Assert.Equal((0, true), (bites, Player.combat.IsInCombat));
    }

    /// <summary>It has kept away from somebody who shoots at it then.</summary>
    [Theory, Seeds(3)]
    public void Whoever_has_got_behind_a_rock_is_not_shot_at_through_it(int seed)
    {
        var enemy = Meet("Barracuda", isChampion: true, children: 0, level: 14, seed).MaxBy(static npc => npc.combat.damageTaker.MaxHealth)!;
        var body = Scenes.FindAll<Npc>().Find(npc => npc.NpcModel == enemy)!;
        var (player, dealer) = (PlayerSpawner.Player!, body.DamageDealer);
        for (int i = 0; i < 900 && !IsShooting(); i++)
        {
            body.SquadModel.hearsPlayer = true;
            Player.combat.damageTaker.CurHealth = Player.combat.damageTaker.MaxHealth;
            // Two metres until the fight has begun, then six, which leaves room for a rush and for
            // the rock that is put in its way.
            float distance = Player.combat.IsInCombat ? 6 : 2;
            var way = (Player.movement.Position - enemy.movement.Position) with { Y = 0 };
            // The player is moved only while the enemy is free to attack and the distance is off
            // by more than a metre, so an attack under way is not disturbed.
            if (dealer.CanAttack && MathF.Abs(way.Length() - distance) > 1) { player.Movement.TeleportAndGround(enemy.movement.Position + (way.Normalized() * distance), Quaternion.Identity); }
            Frames(1, 1 / 30f);
        }
        Assert.True(IsShooting());

        bool wasHit = false;
        enemy.combat.damageDealer.HitInflicted += (_, _) => wasHit = true;
        // Both are taken before the rock exists and the rush goes on, as the rock's place and the
        // distance covered are measured from them.
        var (start, direction) = (enemy.movement.Position, dealer.Lane!.Value.Direction);
        // At 0.6 of the way to the player: with 6 m between them it stands 3.6 m from the enemy,
        // its thin side along the lane.
        var rock = new SceneObject("Rock") { Layer = Layers.Obstacle, Transform = { Position = Vector3.Lerp(start, Player.movement.Position, 0.6f), Rotation = Angles.Look(direction) } };
        rock.Add(new BoxCollider { Size = new Vector3(6, 8, 0.6f) });
        while (IsShooting()) { Frames(1, 1 / 30f); }
        Assert.False(wasHit);
        // It came as far as the rock.
        Assert.InRange(Vector3.Dot(enemy.movement.Position - start, direction), 0.5f, Vector3.Dot(rock.Transform.Position - start, direction));

        // A rush at the player in particular; one at another victim does not count. It turns false
        // when the blow is over, which ends the loop above.
        bool IsShooting() => dealer.Blow is { Rush: > 0 } && dealer.Victim == Player.combat.damageTaker;
    }

    /// <summary>It cannot sink any more to see the way.</summary>
    [Theory]
    [InlineData(184.73f, 43.27f, -26.78f, 196.8f, 42.54f, -10.26f)]
    // Between ledges over which it keeps its height.
    [InlineData(-153.13f, 42.4f, 37.51f, -134.55f, 40.07f, 41.46f)]
    [InlineData(-177, 49, -166, -188.64f, 47.11f, -163.1f)]
    public void Nobody_hangs_behind_a_rock_on_the_ground_on_its_way_to_an_enemy(float x, float y, float z, float enemyX, float enemyY, float enemyZ)
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var start = new Vector3(x, y, z);
        var enemy = Newcomer.Add("Stingray", new Vector3(enemyX, enemyY, enemyZ));
        Model.npcSystem.SpawnedSquads.Add(enemy.SquadModel);
        PlayerSpawner.Player!.Movement.Teleport(start, Angles.Look(enemy.Transform.Position - start));
        enemy.SquadModel.IsInCombat = true;
        // Twelve seconds at most, and the first wound ends it.
        for (int i = 0; i < 360 && enemy.DamageTaker.CurHealth == enemy.DamageTaker.MaxHealth; i++)
        {
            Tovik.Input.OnAttack();
            Frames(1, 1 / 30f);
        }
        Assert.InRange(enemy.DamageTaker.CurHealth, 0, enemy.DamageTaker.MaxHealth - 1);
    }

    /// <summary>Over caves and ledges, at the rim of a canyon and at the border of the sea: it hung there, or swam to and fro on the roof.</summary>
    [Fact]
    public void The_key_leads_round_the_edge_at_once_to_whoever_is_below()
    {
        Dice.Seed(1);
        EmptySea.Enter();
        var enemy = Newcomer.Add("Moray", Vector3.Zero);
        Model.npcSystem.SpawnedSquads.Add(enemy.SquadModel);
        var health = enemy.NpcModel.combat.damageTaker;
        // Each pair is the player's start and the enemy's place, 8 to 16 m lower and at most about
        // 14 m aside.
        foreach (var (start, below) in new (Vector3, Vector3)[]
        {
            (new(-28, 56, 44), new(-33, 46, 40)),
            (new(182, 26, 189), new(182, 10, 189)),
            (new(169, 47, 103), new(169, 31, 113)),
            (new(184, 51, -22), new(189, 41, -35)),
            (new(-180, 57, 62), new(-180, 44, 62)),
            (new(180, 38, 134), new(174, 30, 128)),
            (new(-94, 62, -116), new(-94, 49, -111)),
            (new(-132, 21, 212), new(-133, 8, 213)),
        })
        {
            health.CurHealth = health.MaxHealth;
            PlayerSpawner.Player!.Movement.Teleport(start, Angles.Look((below - start) with { Y = 0 }));
            var (place, since) = (start, Time.Now);
            // Only a wound ends this loop; a player that gets nowhere is caught by the assertion
            // at its end.
            for (float time = 0; health.CurHealth == health.MaxHealth; time += 1 / 30f)
            {
                enemy.SquadModel.IsInCombat = true;
                // Model and body are both put back each frame, so the goal stays where it is
                // however the enemy moves.
                enemy.NpcModel.movement.Position = enemy.Transform.Position = below;
                SimplePlayer.TakeTalents();
                Tovik.Input.OnAttack();
                Frames(1, 1 / 30f);
                // Headway counts only once the player is over half a metre from the last noted
                // place. Trembling on the spot leaves the old time standing, and after 1.5 s of
                // that the test fails.
                if (Vector3.Distance(place, Player.movement.Position) > 0.5f) { (place, since) = (Player.movement.Position, Time.Now); }
                Assert.True(time < 13 && Time.Now - since < 1.5f, $"From {start} it got to {place} in {time:0} s.");
            }
        }
    }

    /// <summary>Where least rock is between the cave and the sea above it.</summary>
    private static (Vector3 Ceiling, Vector3 Roof) FindThinnest(Vector3 cave)
    {
        // Starts with a gap of 1000 m, so the first usable spot beats it. If no spot is usable,
        // these values are returned as they are.
        var thinnest = (Ceiling: default(Vector3), Roof: new Vector3(0, 1000, 0));
        for (int i = 0; i < 400; i++)
        {
            // A grid of 20 by 20 spots a metre apart, from -10 to 9 on both axes and 2 m above the
            // cave's position. For i = 45 the offset is (-5, 2, -8).
            var place = cave + new Vector3((i % 20) - 10, 2, (i / 20) - 10);
            if (!Physics.CastRay(place, Vector3.UnitY, 20, Layers.Solid, out var ceiling)) { continue; }
            // Cast down from 40 m above the spot, so it meets the top of the rock, where the first
            // ray met its underside.
            if (!Physics.CastRay(place + (Vector3.UnitY * 40), -Vector3.UnitY, 40, Layers.Solid, out var roof)) { continue; }
            // A ceiling within a metre leaves no room for the enemy, and a gap of 0.3 m or less is
            // passed over. A ceiling at 30 under a roof at 30.5 gives a thickness of 0.5, which
            // replaces any greater one.
            if (ceiling.Point.Y - place.Y > 1 && roof.Point.Y - ceiling.Point.Y is > 0.3f and var thickness && thickness < thinnest.Roof.Y - thinnest.Ceiling.Y) { thinnest = (ceiling.Point, roof.Point); }
        }
        return thinnest;
    }
}
