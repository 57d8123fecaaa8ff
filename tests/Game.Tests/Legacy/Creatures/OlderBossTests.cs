/*
 * Follows bosses from rest in their den through combat and defeat to flight, the wait for a
 * successor and the death of the last one, and a miniboss with its escort besides. StartWithBoss
 * sets up two bosses, and Defeat goes to the den, waits for the fight and strikes; the state of
 * the squad it returns tells a flight from a death. Enemies is the spawner that acts in the
 * running world, while Saved keeps what outlasts a restart, such as the boss number and the
 * respawn time. Tests move those saved times instead of waiting for them.
 */
using System.Linq;
using Shoalkin.Content;
using static Shoalkin.Game.Tests.Wilds;

namespace Shoalkin.Game.Tests;

/// <summary>The mighty of the forest.</summary>
public class OlderBossTests : WorldTest
{
    /// <summary>
    /// Looked up at each use, so that after EndProgram and a new start it gives the manager of the
    /// new world and not the old one.
    /// </summary>
    private static EnemyManager_Legacy Saved => EnemyManager_Legacy.Required;

    /// <summary>
    /// With a bossCount of 2 the first boss flees and the second is the last, which is why a single
    /// NextBoss is enough to reach the final fight. The treasure spawner has to be there for the
    /// hoard.
    /// </summary>
    private static void StartWithBoss()
    {
        Start([new Vector3(0, 0, 100)], static (enemies, _) =>
        {
            (enemies.bossCount, enemies.bossSquadMinMight) = (2, 143);
            Treasure.AddSpawner();
        });
        PlayerManager_Legacy.Required.deadpool = true;
        Run(0.5f);
    }

    /// <summary>
    /// The edge of the land lies somewhere between 32 and 45 from the den: at 12 the fight begins,
    /// at 32 it goes on, at 45 both squads return to rest, and at 12 it can begin again.
    /// </summary>
    [Fact]
    public void A_boss_and_its_convoy_fight_together_but_only_in_their_own_land()
    {
        StartWithBoss();
        var (boss, convoy) = (Enemies.BossSquad!, Enemies.ConvoySquadSpawnData!.spawnedObject!);
        Assert.Equal((SquadState_Legacy.Id.BossIdle, SquadState_Legacy.Id.BossIdle, 2), (boss.CurrentStateId, convoy.CurrentStateId, convoy.AliveMembers.Count));
        Run(3);
        Assert.InRange(Vector3.Distance(Enemies.Boss!.Position, Den), 0, 1);
        // The second guard keeps a place of its own about 4 to the side, so the convoy rests in
        // formation.
        Assert.InRange(convoy.AliveMembers[1].Position.X, -4.5f, -3.5f);

        Go(Den + new Vector3(0, 0, 12));
        Assert.True(Until(() => boss.IsInCombat && convoy.IsInCombat));
        // Whoever has run out of the way of its run may be outside.
        Go(Den + new Vector3(0, 0, 32));
        Run(1);
        // Being in combat is not enough; the boss must also still have the player as its target.
        Assert.True(boss.IsInCombat && convoy.IsInCombat && TargetDistributor_Legacy.Required.IsAfterPlayer(Enemies.Boss!.DamageDealer));
        Go(Den + new Vector3(0, 0, 45));
        Assert.True(Until(() => boss.CurrentStateId == SquadState_Legacy.Id.BossIdle && convoy.CurrentStateId == SquadState_Legacy.Id.BossIdle));
        Go(Den + new Vector3(0, 0, 12));
        Assert.True(Until(() => boss.IsInCombat));
    }

    [Fact]
    public void A_boss_that_has_had_enough_leaves_its_hoard_and_makes_room_for_the_next()
    {
        StartWithBoss();
        bool hasEscaped = false;
        Squad_Legacy.BossEscaped += (_, _) => hasEscaped = true;
        Assert.Empty(ResourceSpawner_Legacy.Required.SpawnDatas);
        Enemies.bossGrowth = 4;
        var guard = Enemies.ConvoySquadSpawnData!.spawnedObject!.AliveMembers[0];
        // Taken before the level rises and the boss number moves on. It must be the same at the
        // end, so neither may change a guard that is already alive.
        float health = guard.MaxHealth;
        PlayerManager_Legacy.Required.level = Enemies.BossUnlockLevel + 4;
        var boss = Defeat();
        // The map tells it before the boss has left.
        float wait = Enemies.NextBossCooldown;
        Assert.Equal(SquadState_Legacy.Id.BossPrepareEscape, boss.CurrentStateId);
        // What it has hoarded stays, however long nobody fetches it.
        var hoard = ResourceSpawner_Legacy.Required.SpawnDatas.Where(static record => record.isRewardForBoss).GroupBy(static record => record.type).ToDictionary(static kind => kind.Key, static kind => kind.Count());
        // Each coin or scroll has a record of its own, so the number of records per type is
        // compared with the range set for the hoard.
        Assert.InRange(hoard[ResourceType.Coin], Saved.bossGemsRange.min, Saved.bossGemsRange.max);
        Assert.InRange(hoard[ResourceType.Scroll], Saved.bossScrollsRange.min, Saved.bossScrollsRange.max);
        Assert.True(hoard.ContainsKey(ResourceType.Key));
        Assert.True(Until(() => hasEscaped));
        // The wait announced before the flight must be the one that applies once the number has
        // gone up.
        Assert.Equal(wait, Enemies.BossCooldown);
        Assert.Equal(health, guard.MaxHealth);
        Assert.Equal((2, false, true), (Saved.curBossNumber, Enemies.IsBossSpawned, Saved.bossRespawnTime > DateTime.Now));

        // The power fails just then.
        Frames(2);
        EndProgram();
        StartWithBoss();
        Assert.Equal((2, false, EnemySpawner_Legacy.BossPhase.WaitRespawn), (Saved.curBossNumber, Enemies.IsBossSpawned, Enemies.CurBossPhase));
        // Somebody sets the clock back.
        Saved.bossRespawnTime = DateTime.Now.AddHours(20);
        Run(0.1f);
        // A rest of 20 hours cannot be genuine and is cut down to the cooldown, which is in
        // minutes. The minute of slack covers the time that has passed since.
        Assert.InRange((Saved.bossRespawnTime - DateTime.Now).TotalMinutes, Enemies.BossCooldown - 1, Enemies.BossCooldown);
        Saved.bossRespawnTime = DateTime.Now.AddSeconds(-1);
        Run(1);
        // The time is up, yet nobody comes: the next boss appears only after the wolf has moved
        // off to 60.
        Assert.False(Enemies.IsBossSpawned);
        Go(new Vector3(0, 0, 60));
        Run(1);
        Assert.True(Enemies.IsBossSpawned);
    }

    [Fact]
    public void Nothing_of_a_hoard_stays_up_in_the_trees()
    {
        Clearing.Start(fill: static () =>
        {
            Treasure.AddSpawner();
            // Forty trunks at steps of 9 degrees close the full circle, at distances of 3, 4, 5
            // and 6 in turn, so falling coins are bound to meet them.
            for (int i = 0; i < 40; i++)
            {
                var trunk = new SceneObject("Trunk") { Layer = Layers.Obstacle, Transform = { Position = (Vector3.UnitZ * (3 + (i % 4))).Rotate(i * 9, Vector3.UnitY) } };
                trunk.Add(new CapsuleCollider { Radius = 0.5f, Height = 5, Center = new Vector3(0, 2, 0) });
            }
        });
        Go(new Vector3(0, 0, 25));
        ResourceSpawner_Legacy.Required.DropResourcesFromCenter(
            new() { [ResourceType.Coin] = 200 }, Vector3.Zero, ResourceOrigin.KilledEnemy, Saved.dropMinRadius, Saved.dropMaxRadius, Saved.dropMaxHeight, isRewardForBoss: true);
        Run(6);
        var coins = ResourceSpawner_Legacy.Required.SpawnedObjects;
        Assert.Equal(200, coins.Count);
        // The trunks reach well above 1.5, so a coin caught on top of one would fail here.
        Assert.All(coins, static coin => Assert.InRange(coin.Transform.Position.Y, 0, 1.5f));
    }

    /// <summary>
    /// Three talents take turns, so the fourth victory comes back to the first and raises it to
    /// level 2. Fifteen bosses keep all four fights clear of the last one, which dies instead of
    /// fleeing.
    /// </summary>
    [Fact]
    public void Each_victory_over_a_boss_teaches_something_of_its_own()
    {
        StartWithBoss();
        Enemies.bossCount = 15;
        List<string> learned = [];
        TalentManager_Legacy.VictoryTalentAcquired += talent => learned.Add($"{talent.Name} {talent.CurLevel}");
        for (int i = 0; i < 4; i++)
        {
            var boss = Defeat();
            Assert.False(ChestWindow.Required.IsOpened);
            // Boss and convoy are removed by hand to end the fight without waiting for them to
            // leave. The convoy may already be gone, hence the check for null.
            Enemies.Destroy(boss.SquadSpawnData);
            if (Enemies.ConvoySquadSpawnData is { } convoy) { Enemies.Destroy(convoy); }
            // It is shown when the fight is over.
            Assert.True(Until(static () => ChestWindow.Required.IsOpened, longest: 10));
            // The window is emptied before the next round, which begins by requiring that it is
            // closed after the defeat.
            ChestWindow.Required.ClaimLoot();
            Enemies.NextBoss();
        }
        Assert.Equal(["StagNimbleness 1", "StagStamp 1", "StagCharge 1", "StagNimbleness 2"], learned);
    }

    /// <summary>
    /// NextBoss is called once, which makes the second of two bosses current. The same blow that
    /// sends others into flight now leads to BossDeath.
    /// </summary>
    [Fact]
    public void The_last_boss_dies_and_leaves_something_to_learn()
    {
        StartWithBoss();
        Enemies.NextBoss();
        // Only the most experienced get so far.
        PlayerManager_Legacy.Required.level = PlayerManager_Legacy.Required.endLevel;
        bool hasDied = false;
        EnemySpawner_Legacy.BossDied += (_, _) => hasDied = true;
        Assert.Equal(SquadState_Legacy.Id.BossDeath, Defeat().CurrentStateId);
        Assert.True(Until(() => hasDied));
        Assert.Equal((true, EnemySpawner_Legacy.BossPhase.Defeated), (Enemies.IsBossDefeated, Enemies.CurBossPhase));
        // A word about the victory, and then what it leaves to learn.
        Run(0.2f);
        Assert.True(ChestWindow.Required.IsOpened);
        ChestWindow.Required.ClaimLoot();
        // Going far away lets a waiting boss appear in the flight test; here the same must bring
        // nobody.
        Go(new Vector3(0, 0, 100));
        Run(3);
        Assert.False(Enemies.IsBossSpawned);
    }

    [Fact]
    public void For_one_of_three_blows_it_rears_and_who_stays_near_it_regrets_it()
    {
        StartWithBoss();
        Go(Den + new Vector3(0, 0, 12));
        List<(float Reach, float Damage, string? Trigger)> blows = [];
        // From afar it comes running.
        Enemies.Boss!.DamageDealer.AttackStarted += (dealer, _, _, hit) =>
        {
            // Blows struck while running at the wolf are left out, as they would upset the count
            // of three.
            if (!Enemies.Boss!.DamageDealer.IsRunningDown) { blows.Add((Enemies.Boss!.DamageDealer.BlowReach, hit!.Value.damage, dealer.LastAttackTrigger)); }
        };
        Assert.True(Until(() => blows.Count == 3));
        // Tuples are ordered by their first part, so the blow with the longest reach ends up at
        // index 2, whichever of the three it was. It must be the rearing one, reach more than 1
        // further than the next and do over half as much damage again.
        blows.Sort();
        Assert.Equal(BeastController.RearingAttack, blows[2].Trigger);
        Assert.True(blows[2].Reach > blows[1].Reach + 1 && blows[2].Damage > blows[1].Damage * 1.5f);
    }

    /// <summary>Goes to the boss, and strikes it once it fights.</summary>
    private static Squad_Legacy Defeat()
    {
        Go(Den + new Vector3(0, 0, 12));
        // The pattern also covers a BossSquad that is still null, which just counts as not yet
        // fighting.
        Assert.True(Until(static () => Enemies.BossSquad is { IsInCombat: true }));
        var boss = Enemies.BossSquad!;
        // Nor does it limp that comes in the body of one who left.
        Assert.False(boss.IsBeaten);
        // A blow as large as the full health beats the boss at once, and no frame passes before
        // the return, so callers can check the state that follows directly.
        Hit(Enemies.Boss!, Enemies.Boss!.MaxHealth);
        Assert.True(boss.IsBeaten);
        return boss;
    }

    [Fact]
    public void A_miniboss_lives_with_its_escort_and_is_missed_for_a_while()
    {
        // A range of 1 to 1 allows exactly one miniboss, and the cooldown of 40 is in seconds: 39
        // seconds after its start nobody has come, after 41 the next one is there.
        Start([new Vector3(30, 0, 0)], static (enemies, _) => (enemies.minibossCountMax, enemies.minibossCooldown) = (new(1, 1), 40));
        PlayerManager_Legacy.Required.deadpool = true;
        Run(0.5f);
        var (guid, record) = Assert.Single(Enemies.SpawnedMinibossGuidToData);
        var bear = Enemies.GuidToNPC[guid];
        Assert.Equal(("Bear (fake)", EnemyRank.MiniBoss), (Enemies.NPCGuidToFakeGO[guid].Name, bear.Rank));
        // The whole squad is struck, escort included, since the record goes only when the squad
        // does. A copy is used because the members may change meanwhile.
        foreach (var member in record.spawnedObject!.SquadMembers.ToArray())
        {
            Hit(member, 1000);
        }
        Assert.True(Until(() => Enemies.SpawnedMinibossGuidToData.Count == 0));
        Assert.Equal((0, 0), (Saved.curMinibossLimit, Enemies.NPCFakeGOToGuid.Count));

        Go(new Vector3(-130, 0, 0));
        Saved.minibossSpawnCooldownStartTime = DateTime.Now.AddHours(8);
        Run(0.1f);
        // A start that lies in the future, as after a clock set back, is drawn back to the
        // present; otherwise the miniboss would be missed for 8 hours more.
        Assert.InRange(Saved.minibossSpawnCooldownStartTime, DateTime.Now.AddMinutes(-1), DateTime.Now);
        Saved.minibossSpawnCooldownStartTime = DateTime.Now.AddSeconds(-39);
        Run(0.5f);
        Assert.Empty(Enemies.SpawnedMinibossGuidToData);
        Saved.minibossSpawnCooldownStartTime = DateTime.Now.AddSeconds(-41);
        Run(0.5f);
        Assert.Single(Enemies.SpawnedMinibossGuidToData);
    }
}
