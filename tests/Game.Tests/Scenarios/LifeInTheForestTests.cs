/*
 * Plays the forest scene with a real wolf and checks its rules: who may enter the boss's land,
 * what spawns where, how fights, deaths, gifts and rewards end. Each test begins with Enter, which
 * loads the forest for a seed and lets it settle, then changes the game's managers directly and
 * moves the wolf by teleport, by WolfPilot and WolfWalker, or by input. Time passes only in calls
 * such as Wilds.Run and Wilds.Until, so a change has to be followed by one of them before its
 * effect can be asserted. Outcomes are often caught by event handlers or by flags that stay set
 * once a frame has raised them.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

/// <summary>The forest as it ships, played by somebody who knows little more than to run up to things and bite.</summary>
public class LifeInTheForestTests : WorldTest
{
    /// <summary>
    /// Asks the spawner anew at each use, so it is the current wolf after a respawn as well.
    /// </summary>
    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    [Theory, Seeds(2)]
    public void Thorns_keep_a_newcomer_out_of_the_land_of_the_boss_until_it_has_grown(int seed)
    {
        Enter(seed);
        var block = BossBlock.Instances[0].Transform;
        // In the middle of one side, a few steps before the thorns.
        var outside = block.Position + Vector3.Transform(new Vector3(0, 0, 32), block.Rotation);
        // Puts the wolf down outside, walks it straight at the block for six seconds and tells
        // where it ended. It is called twice, before and after the wolf has grown, so only the
        // level differs between the two results.
        bool GetsIn()
        {
            Wolf.Movement.TeleportAndGround(outside + new Vector3(0, 6, 0), Quaternion.Identity);
            Wilds.Run(0.3f);
            Walk(block.Position - outside);
            return BossZone.Required.IsPlayerInside;
        }

        Assert.False(GetsIn());
        var label = BossBlock.Instances[0].CanvasGroup!;
        Assert.True(label.IsActiveAndEnabled);
        Assert.InRange(label.Alpha, 0.7f, 1);
        // The sign has to end in the very level that opens the thorns, whatever number the spawner
        // is set to.
        Assert.EndsWith($" {EnemySpawner_Legacy.Required.BossUnlockLevel}", label.FindInChildren<Label>()!.Text);
        // Nor is it sent there, or can slip in at a corner.
        var land = BossZone.Required.FindInChildren<BoxCollider>()!;
        // From -0.45 to 0.45 in steps of 0.1, on both axes, gives a grid of 100 points over the
        // land. The limit of 0.5 lies midway between the last step and the next one, so rounding
        // can't add or drop a row.
        for (float x = -0.45f; x < 0.5f; x += 0.1f)
        {
            for (float z = -0.45f; z < 0.5f; z += 0.1f) { Assert.False(Quest_Legacy.IsOpen(land.Transform.ToWorld(land.Size * new Vector3(x, 0, z)))); }
        }
        foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(-1, 0), (1, 0), (0, -1), (0, 1)])
        {
            // A unit step towards one side. Half the size times it is the middle of that edge; 1.5
            // further must be closed on all four sides, while 4 further must be open except where
            // z is -1.
            var way = new Vector3(x, 0, z);
            // To what lies under the thorns neither, but to what lies before them. Behind the den there are none: the land goes on to the forest's border.
            Assert.False(Quest_Legacy.IsOpen(land.Transform.ToWorld((land.Size / 2 * way) + (way * 1.5f))));
            Assert.Equal(z >= 0, Quest_Legacy.IsOpen(land.Transform.ToWorld((land.Size / 2 * way) + (way * 4))));
        }
        foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(-1, -1), (-1, 1), (1, -1), (1, 1)])
        {
            // At each corner a ray starts 20 outside on the diagonal and runs back to the corner.
            // It has to meet the border layer on its way, or there would be a gap between two
            // sides.
            var corner = land.Transform.ToWorld(new Vector3(x * land.Size.X / 2, 0, z * land.Size.Z / 2));
            var wayOut = (corner - land.Transform.Position).Normalized();
            Assert.True(Physics.CastRay(corner + (wayOut * 20), -wayOut, 20, LayerMask.Of(Layers.Border), out _));
        }
        // The unlock level itself is enough; the wolf needn't be above it.
        PlayerManager_Legacy.Required.level = EnemySpawner_Legacy.Required.BossUnlockLevel;
        Assert.True(GetsIn());
        Assert.False(label.IsActiveAndEnabled);

        // A newcomer that got in all the same is no prisoner.
        PlayerManager_Legacy.Required.level = 1;
        // 0.72 of the 32 between the block and the place outside is about 23 from the block, which
        // is still within the zone, as the assertion below confirms before the wolf walks out.
        Wolf.Movement.TeleportAndGround(Vector3.Lerp(block.Position, outside, 0.72f) + new Vector3(0, 6, 0), Quaternion.Identity);
        Wilds.Run(0.3f);
        Assert.True(BossZone.Required.IsPlayerInside);
        Walk(outside - block.Position);
        Assert.False(BossZone.Required.IsPlayerInside);
        Ledger.CheckForest();
    }

    /// <summary>Each kind strikes in its own way: whoever had learnt the first one's knew all that came in its first half an hour.</summary>
    [Theory, Seeds(2)]
    public void A_newcomer_meets_several_kinds_one_at_a_time_and_nobody_mighty(int seed)
    {
        Enter(seed);
        for (int filling = 0; filling < 3; filling++)
        {
            // Each turn draws the whole population anew, so the limits have to hold for three
            // fillings and not for one lucky one.
            Wilds.Enemies.FullRespawn(withCompanions: false);
            // The stag and its guard stay behind the thorns.
            var squads = Wilds.Enemies.SpawnDatas.Where(static squad => squad is { combination: not null, IsBossSquad: false, IsConvoySquad: false }).ToList();
            // Assert.Single fails unless a squad has exactly one member, so this checks both that
            // nobody comes in a group and that the one who comes is of the simple rank.
            Assert.All(squads, static squad => Assert.Equal(EnemyRank.Simple, Assert.Single(squad.combination!).scheme.rank));
            var kinds = squads.CountBy(static squad => squad.combination![0].scheme.Id).ToDictionary();
            // Hares are left out of the count, so three to five other kinds are needed.
            Assert.InRange(kinds.Count(static kind => kind.Key != "Hare"), 3, 5);
            // No kind may make up more than 70 percent: of 20 squads, at most 14 may be alike.
            Assert.InRange(kinds.Values.Max(), 1, squads.Count * 0.7f);
        }
    }

    /// <summary>It takes a while to get home, and whoever has won goes straight to its chest.</summary>
    [Fact]
    public void What_a_boss_has_guarded_is_of_the_best_as_soon_as_it_is_beaten()
    {
        Enter(seed: 1);
        PlayerManager_Legacy.Required.level = EnemySpawner_Legacy.Required.BossUnlockLevel;
        PlayerManager_Legacy.Required.deadpool = true;
        var land = BossZone.Required.Transform;
        // The offset is turned with the land, so the wolf comes down 12 from its centre on the
        // same side however the land is rotated.
        Wolf.Movement.TeleportAndGround(land.Position + Vector3.Transform(new Vector3(0, 6, 12), land.Rotation), Quaternion.Identity);
        Assert.True(Wilds.Until(static () => EnemySpawner_Legacy.Required.BossSquad is { IsInCombat: true }));
        // Far more than a boss should bear, so one blow decides the fight.
        Wilds.Hit(EnemySpawner_Legacy.Required.Boss!, 1e6f);
        // Chests lie all over the forest; the one wanted is the first whose place is within the
        // boss's zone.
        var chest = ChestSpawner.Required.SpawnDatas.First(static chest => BossZone.Required.Contains(chest.spawnPosition));
        Wolf.Movement.TeleportAndGround(chest.spawnPosition + new Vector3(0.8f, 2, 0.8f), Quaternion.Identity);
        Wilds.Run(0.2f);
        // The chest is opened with a key below, so the wolf must own one first.
        ResourceManager_Legacy.Required.AddResource(ResourceType.Key, 1, ResourceOrigin.Other);
        Quality? quality = null;
        // The callback hands over the reward. Quality stays null if there is none, and the
        // comparison below then fails.
        Wolf.ChestController.OpenChest(withKey: true, (reward, _) => quality = reward?.quality);
        // The boss must still count as spawned here: the chest has to give its best while the
        // beaten one is on its way home, not only after it has gone.
        Assert.Equal((Quality.Hero, true), (quality, EnemySpawner_Legacy.Required.IsBossSpawned));
    }

    /// <summary>
    /// Follows one defeat from the blow to the next boss. The steps build on each other: the boss
    /// goes down in view, the sign comes and fades, the boss escapes, the hint waits for the end of
    /// the fight, and the successor waits until the wolf is elsewhere.
    /// </summary>
    [Theory, Seeds(2)]
    public void A_beaten_boss_goes_into_its_den_before_the_eyes_of_the_wolf(int seed)
    {
        Enter(seed);
        PlayerManager_Legacy.Required.level = EnemySpawner_Legacy.Required.BossUnlockLevel;
        PlayerManager_Legacy.Required.deadpool = true;
        // The game would wait until somebody has read what it teaches.
        TalentManager_Legacy.Required.victoryTalentNames.Clear();
        var land = BossZone.Required.Transform;
        Wolf.Movement.TeleportAndGround(land.Position + Vector3.Transform(new Vector3(0, 6, 12), land.Rotation), Quaternion.Identity);
        Assert.True(Wilds.Until(static () => EnemySpawner_Legacy.Required.BossSquad is { IsInCombat: true }));
        var stag = EnemySpawner_Legacy.Required.Boss!;
        bool hasEscaped = false;
        Squad_Legacy.BossEscaped += (_, _) => hasEscaped = true;
        Wilds.Hit(stag, stag.MaxHealth);
        // Taken right after the blow, before a frame has passed, to compare with where the boss is
        // when it disappears.
        var place = stag.Position;
        bool isCovered = false;
        // Looked at in each step of the two seconds, so a window that covers the game only briefly
        // is noticed too.
        Wilds.Run(2, () => isCovered |= GameWindow_Legacy.Required is { IsOpened: false });
        Assert.False(isCovered);
        Assert.True(Wilds.Until(() => stag.Squad!.CurrentStateId == SquadState_Legacy.Id.Disappear));
        // It has to vanish where it was beaten; 0.3 leaves room for small shifts.
        Assert.InRange(Vector3.Distance(stag.Position, place), 0, 0.3f);
        var sign = Scenes.FindFirst<BeatenSign>()!.Group;
        Assert.Equal(1, sign.Alpha);
        Assert.True(Wilds.Until(() => sign.Alpha == 0, 12));
        Assert.True(Wilds.Until(() => hasEscaped));
        // The number has already moved on to the second boss, though that one has not been
        // spawned.
        Assert.Equal((2, false), (EnemySpawner_Legacy.Required.CurBossNumber, EnemySpawner_Legacy.Required.IsBossSpawned));
        // Its guard fights on, and nobody reads in a fight.
        foreach (var guard in EnemySpawner_Legacy.Required.SpawnedSquads.Where(static squad => squad.IsInCombat).SelectMany(static squad => squad.AliveMembers).ToList()) { Wilds.Hit(guard, guard.MaxHealth); }
        // It can only come once the guards killed above have ended the fight, so this has to stay
        // after that loop.
        Assert.True(Wilds.Until(static () => GuideManager_Legacy.Required.shownHints.Contains(GuideManager_Legacy.Required.bossFirstWinHint)));

        // The next one comes while nobody looks, and the forest is wide enough for that.
        EnemyManager_Legacy.Required.bossRespawnTime = DateTime.Now.AddSeconds(-1);
        // The time of return has already passed, yet with the wolf still in the land no boss may
        // appear. Only the move to the cave below lets it come, which shows that the place of the
        // wolf decides and not the clock alone.
        Wilds.Run(1);
        Assert.False(EnemySpawner_Legacy.Required.IsBossSpawned);
        Wolf.Movement.TeleportAndGround(Cave.SimpleCaves[0].Transform.Position + new Vector3(0, 1, 0), Quaternion.Identity);
        Wilds.Run(1);
        Assert.True(EnemySpawner_Legacy.Required.IsBossSpawned);
        Ledger.CheckForest();
    }

    [Theory, Seeds(2)]
    public void Each_few_bosses_are_harder_to_beat(int seed)
    {
        Enter(seed);
        var family = FamilyManager_Legacy.Required;
        // The experience below needs a child to go to, so one is made if none is growing.
        if (family.GrowingChild is null) { family.MakeChild(); }
        family.AddExperience(100_000, family.GrowingChild!);
        var bosses = EnemySpawner_Legacy.Required;
        float health = 0;
        // In rising order, because the loop below only steps forward with NextBoss and can't
        // return to an earlier boss.
        foreach (int number in (int[])[1, 4, 8, 12, bosses.bossCount])
        {
            while (bosses.CurBossNumber < number) { bosses.NextBoss(); }
            var combination = bosses.BossSquadSpawnData!.combination!;
            // None comes alone.
            Assert.True(combination.Count > 1, $"boss {number}");
            // The health of the whole squad counts, guards included, each with its own
            // reinforcement.
            float next = combination.Sum(static member => member.scheme.GetMaxHealth(member.reinforce));
            // More than a tenth above the boss checked before: after 1000 it takes more than 1100.
            // Health begins at 0, so the first boss only has to have some.
            Assert.True(next > health * 1.1f, $"boss {number} with {next} after {health}");
            health = next;
        }
    }

    /// <summary>Otherwise those who want help come last, and after a while not at all.</summary>
    [Theory, Seeds(2)]
    public void There_is_a_home_for_everybody_who_may_come(int seed)
    {
        Enter(seed);
        var (enemies, allies) = (Wilds.Enemies, Wilds.Allies);
        // The most squads that could ask for a home at one time: the upper end of each range, with
        // the extra minibosses of the end game and both sorts of allies. Whoever raises one of
        // these limits may have to add habitats.
        int squads = enemies.squadCountMax.Max + enemies.minibossCountMax.Max + enemies.minibossExtraEndGame + allies.hungryCountMax + allies.skirmishCountMax;
        Assert.True(HabitatArea_Legacy.Instances.Count >= squads, $"{HabitatArea_Legacy.Instances.Count} homes for {squads} squads");
    }

    /// <summary>
    /// Gathers whatever marks a home, a patrol or a find, and looks for the border between it and
    /// the middle of the forest.
    /// </summary>
    [Fact]
    public void Nobody_lives_and_nothing_lies_behind_the_border()
    {
        Enter(seed: 1);
        IEnumerable<Component> places =
        [
            .. HabitatArea_Legacy.Instances, .. Scenes.FindAll<NPCPatrolZone>(), .. Scenes.FindAll<ChestSpawnPoint>(), .. Scenes.FindAll<FoodSpawnPoint_Legacy>(),
            .. Scenes.FindAll<HeapSpawnPoint>(), .. Scenes.FindAll<ResourceSpawnPoint_Legacy>(), .. Scenes.FindAll<ButterflySpawnPoint>(),
        ];
        var middle = new Vector3(0, 80, 0);
        // Each place is lifted to the height of the middle, so the ray runs level and hills don't
        // tilt it. A hit on the border means that the place lies behind it. The pattern with var
        // matches whatever it gets and only gives the vector a name; the offenders' type and
        // position then show in the failure.
        Assert.Equal([], places.Where(place => (place.Transform.Position with { Y = middle.Y } - middle) is var way && Physics.CastRay(middle, way.Normalized(), way.Length(), LayerMask.Of(Layers.Border), out _))
            .Select(static place => $"{place.GetType().Name} at {place.Transform.Position}"));
    }

    [Theory, Seeds(2)]
    public void After_the_last_boss_there_is_more_to_meet_than_the_mighty(int seed)
    {
        Enter(seed);
        var player = PlayerManager_Legacy.Required;
        player.level = player.endLevel;
        // NextBoss is called until the last one counts as defeated, without a fight.
        while (!Wilds.Enemies.IsBossDefeated) { Wilds.Enemies.NextBoss(); }
        Wilds.Run(1);
        Wilds.Enemies.FullRespawnEditor();
        // At least three minibosses, but no more than half as many as there are simple squads:
        // with 20 of those, at most 10.
        Assert.InRange(Wilds.Enemies.SpawnedMinibossGuidToData.Count, 3, Wilds.Enemies.SimpleEnemySquadsCount / 2);
    }

    [Theory, Seeds(2)]
    public void Nobody_begins_to_hunt_a_wolf_in_its_burrow(int seed)
    {
        Enter(seed);
        PlayerManager_Legacy.Required.deadpool = true;
        // The array is a copy, so the loop doesn't depend on a collection that Destroy may change.
        // Nobody but the lynx below is left to start a fight.
        foreach (var record in Wilds.Enemies.SpawnDatas.ToArray()) { Wilds.Enemies.Destroy(record); }
        var burrow = Cave.SimpleCaves.MinBy(static cave => cave.MinPlayerLevel)!.Transform;
        Assert.False(IsHuntedAt(0));
        // The counterpart to the line above: the same lynx does hunt a wolf that stands in the
        // open, so the peace in the burrow isn't due to a lynx that never attacks.
        Assert.True(IsHuntedAt(14));

        // By somebody who comes by nine steps before the burrow, and looks at the wolf.
        bool IsHuntedAt(float steps)
        {
            var home = HabitatArea_Legacy.Instances.MinBy(home => Vector3.Distance(home.Transform.Position, burrow.Position));
            var record = Wilds.Enemies.SpawnSquad([(EnemyManager_Legacy.Required.IdToScheme["Lynx"], 0)], PlaceAhead(9), home, forSkirmish: false);
            Wolf.Movement.TeleportAndGround(PlaceAhead(steps) + new Vector3(0, 0.5f, 0), burrow.Rotation);
            bool isHunted = false;
            Wilds.Run(3, () =>
            {
                // Turned towards the wolf in each step, level with the ground, so that it can't
                // miss the wolf merely by looking elsewhere. The pattern skips steps in which the
                // squad isn't spawned or has nobody alive.
                if (record.spawnedObject is { AliveMembers: [var lynx, ..] }) { lynx.Transform.Rotation = Angles.Look((Wolf.Transform.Position - lynx.Position) with { Y = 0 }); }
                isHunted |= Wolf.DamageDealer.IsInCombat;
            });
            // The next call must not find this lynx still about.
            Wilds.Enemies.Destroy(record);
            return isHunted;
        }

        // A point on the line out of the burrow's mouth, moved to walkable ground at most 6 away.
        // The test stops here if there is none.
        Vector3 PlaceAhead(float steps)
        {
            Assert.True(Navigation.FindNearest(burrow.Position + (burrow.Forward * steps), 6, out var place));
            return place.Position;
        }
    }

    [Fact]
    public void Whoever_was_beaten_wakes_in_a_burrow_that_it_knows()
    {
        Enter(seed: 1);
        var (first, second) = (FindBurrow("Oak burrow"), FindBurrow("Spruce burrow"));
        PlayerManager_Legacy.Required.level = 20;
        // The wolf falls 15 steps from the second burrow but has not been in it, so it wakes in
        // the first.
        Assert.Equal(first, WakeNear(second, 15));
        // At 0 steps the wolf stands in the second burrow itself. The result doesn't matter; the
        // visit is what makes the burrow known for the next line.
        WakeNear(second, 0);
        Assert.Equal(second, WakeNear(second, 15));

        static Cave FindBurrow(string name) => Cave.SimpleCaves.Find(cave => cave.Name == name)!;

        // Respawns without a death and returns the burrow nearest to where the wolf then stands.
        // The short run before it gives the game time to notice where the wolf has been.
        static Cave WakeNear(Cave burrow, float steps)
        {
            Wolf.Movement.TeleportAndGround(burrow.Transform.Position + (burrow.Transform.Forward * steps) + new Vector3(0, 1, 0), Quaternion.Identity);
            Wilds.Run(0.1f);
            PlayerSpawner_Legacy.Required.Respawn();
            return Cave.SimpleCaves.MinBy(static cave => Vector3.Distance(cave.Transform.Position, Wolf.Transform.Position))!;
        }
    }

    [Fact]
    public void Wherever_a_wolf_is_beaten_it_wakes_near_by_and_in_peace()
    {
        Enter(seed: 1);
        var unrest = new List<string>();
        // Each habitat serves once as the place of defeat, so the whole forest is covered in one
        // run, and the failures are gathered instead of ending the test at the first.
        foreach (var habitat in HabitatArea_Legacy.Instances)
        {
            var fight = habitat.Transform.Position;
            Wolf.Movement.TeleportAndGround(fight + Vector3.UnitY, Quaternion.Identity);
            Wilds.Run(0.1f);
            Wolf.DamageTaker.SetupCurHealth(0.1f);
            Wolf.DamageTaker.Die(withAnimation: false);
            PlayerSpawner_Legacy.Required.Respawn();
            var place = Wolf.Transform.Position;
            // The distance to the nearest squad that isn't an ally. Min throws on an empty
            // sequence, so at least one such squad must exist.
            float room = Wilds.Enemies.SpawnDatas.Where(static squad => !squad.isAlly).Select(squad => Vector3.Distance(squad.GetWorldPosition(), place)).Min();
            // Waking is bad if others are nearer than 20 or the fight is more than 80 away. Others
            // at 25 and a fight at 60 are fine; others at 25 and a fight at 95 go on the list.
            if (room < 20 || (place - fight).IsLonger(80)) { unrest.Add($"{fight}: woke at {place}, {room:0} m from others"); }
        }
        // In the forest's corners there is little choice.
        Assert.True(unrest.Count < 3, string.Join("\n", unrest));
    }

    [Theory, Seeds(2)]
    public void The_last_boss_walks_home_to_die(int seed)
    {
        Enter(seed);
        var player = PlayerManager_Legacy.Required;
        player.level = player.endLevel;
        player.deadpool = true;
        // One below the highest number, so that the single call to NextBoss brings the last boss.
        Wilds.Enemies.CurBossNumber = Wilds.Enemies.MaxBossNumber - 1;
        Wilds.Enemies.NextBoss();
        var land = BossZone.Required.Transform;
        Wolf.Movement.TeleportAndGround(land.Position + Vector3.Transform(new Vector3(0, 6, 12), land.Rotation), Quaternion.Identity);
        Assert.True(Wilds.Until(static () => Wilds.Enemies.BossSquad is { IsInCombat: true }));
        var stag = Wilds.Enemies.Boss!;
        Wilds.Hit(stag, 1e6f);
        // No time has passed since the blow, so the change of state must happen within the hit
        // itself.
        Assert.Equal(SquadState_Legacy.Id.BossDeath, stag.Squad!.CurrentStateId);
        bool isOver = false;
        // Subscribed before time runs on, so the event can't slip by. Only when it has come are
        // the resting place and the phase compared.
        EnemySpawner_Legacy.BossDied += (_, _) => isOver = true;
        Assert.True(Wilds.Until(() => isOver));
        Assert.InRange(Vector3.Distance(stag.Position, BossDeathPoint.Instances[0].Position), 0, 0.5f);
        Assert.Equal(EnemySpawner_Legacy.BossPhase.Defeated, Wilds.Enemies.CurBossPhase);
    }

    [Theory, Seeds(2)]
    public void A_skirmish_is_met_joined_won_and_thanked_for(int seed)
    {
        Enter(seed);
        PlayerManager_Legacy.Required.deadpool = true;
        // Each child brings a new world with it.
        Wolf.FamilyCreator.Enabled = false;
        var (ally, enemies) = (AllySpawner.Required.SkirmishAllySpawnDatas.First(), AllySpawner.Required.SkirmishEnemySpawnDatas.First());
        bool isWon = false;
        Squad_Legacy.SkirmishResolved += (_, _) => isWon = true;
        // The wolf starts 28 to the side of the first enemy, on ground it can walk on, so that it
        // comes upon a fight already going on.
        Assert.True(NavMeshUtils.SamplePositionIterative(enemies.squadMembersData[0].position + new Vector3(28, 0, 0), out var start, 1, 10, 4, NPCManager_Legacy.Required.GroundNavArea));
        Wolf.Movement.TeleportAndGround(start.Position + new Vector3(0, 2, 0), Quaternion.Identity);

        // They go on without the wolf, and nobody wins.
        Wilds.Run(6);
        Assert.Equal((SquadState_Legacy.Id.Skirmish, SquadState_Legacy.Id.Skirmish), (ally.spawnedObject!.CurrentStateId, enemies.spawnedObject!.CurrentStateId));
        Wilds.Run(40, () =>
        {
            // The first one alive is attacked in each step, and when it falls the next takes its
            // place. With nobody left the pattern doesn't match and the wolf lets go of its
            // controls.
            if (enemies.spawnedObject is { AliveMembers: [var prey, ..] }) { Attack(prey); }
            else { WolfPilot.Stop(); }
        });
        Assert.True(isWon);
        Assert.InRange(ResourceManager_Legacy.Required.AcquiredResourcesTotally[ResourceType.Coin], 5, 100);
        // Afterwards the allies are either gone already or about to disappear; both are right,
        // depending on how early in the 40 seconds the fight was won.
        Assert.True(ally.spawnedObject is null or { CurrentStateId: SquadState_Legacy.Id.Disappear });
        Ledger.CheckForest();
    }

    [Theory, Seeds(2)]
    public void A_friend_won_by_a_gift_follows_fights_eats_and_leaves(int seed)
    {
        Enter(seed);
        PlayerManager_Legacy.Required.deadpool = true;
        Wolf.FamilyCreator.Enabled = false;
        var record = Wilds.Allies.HungryAllySpawnDatas.First();
        // Sets what the ally wants, so that the test knows which food to bring.
        AllyDemandGenerator.Required.AllyToDemand[record] = ItemTypeId.Berries;
        GoTo(record.squadMembersData[0].position + new Vector3(0, 0, -5));
        Wilds.Run(1);
        Find(ItemTypeId.Berries);
        Tovik.Input.OnPick();
        Assert.True(Wilds.Until(static () => Wolf.Picker.HasPickedItem));
        GoTo(record.spawnedObject!.Center + new Vector3(0, 0, -3));
        // Gifts are only given to whom one looks at.
        Assert.True(Wilds.Until(() =>
        {
            // The condition also steers: the wolf is turned to the ally at each try until the gift
            // can be given, for at most 5 seconds.
            WolfWalker.Head(record.spawnedObject.Center - Wolf.Transform.Position);
            return Wolf.GiftGiver.CanGiveGift;
        }, 5));
        WolfWalker.Stop();
        Tovik.Input.OnGiveGift();
        Wilds.Run(2);
        // Exactly one squad may have joined, and its first member is the friend followed from here
        // on.
        var friend = Assert.Single(Wilds.Allies.CompanionSquadTimers.Keys).AliveMembers[0];

        // Small prey would not live until the friend is there, and nobody helps against whoever swims.
        var prey = Wilds.Enemies.SpawnDatas.Where(static one => one.IsSimple && one.combination!.TrueForAll(static foe => foe.scheme.archetypeId != "AWeak") && !IsAtWater(one.squadMembersData[0].position))
            .OrderBy(static one => Vector3.Distance(one.squadMembersData[0].position, Wolf.Transform.Position)).ToList();
        bool hasBitten = false;
        friend.DamageDealer.HitOccured += (_, _) => hasBitten = true;
        // A fight may move into a brook, where the friend has to swim.
        Assert.Contains(prey.Take(3), hunted =>
        {
            // Tried with up to three squads, nearest first, until the friend has bitten in one of
            // the hunts. The wolf begins 12 to the side of the prey.
            GoTo(hunted.squadMembersData[0].position + new Vector3(12, 0, 0));
            // It walks, and the wolf has leapt ahead.
            Assert.True(Wilds.Until(() => (friend.Position - Wolf.Transform.Position).IsShorter(12), 120));
            return Wilds.Until(() =>
            {
                if (hunted.spawnedObject is { AliveMembers: [var victim, ..] })
                {
                    Attack(victim);
                    // Healed after each attack, or the wolf would kill the prey before the friend
                    // gets its bite in.
                    victim.DamageTaker.HealFully();
                }
                return hasBitten;
            }, 30);
        });
        WolfPilot.Stop();
        // The remaining enemies go, so that no fight disturbs the meal.
        Wilds.Enemies.SpawnDatas.Where(static one => !one.isAlly).ToList().ForEach(Wilds.Enemies.Destroy);

        // Whoever is nearest to the food eats it.
        IEater? fed = null;
        // Keeps only the latest eater. It may be somebody else who stood nearer, which is why the
        // loop below tries up to five times.
        PlayerFlockFeeder_Legacy.Fed += (_, args) => fed = args.eater;
        for (int i = 0; i < 5 && fed != friend; i++)
        {
            // Brought down to half its health before each try: of 200, 100 are left.
            friend.DamageTaker.SetupCurHealth(friend.DamageTaker.MaxHealth / 2);
            GoTo(friend.Position - new Vector3(0, 0, 0.8f));
            Find(ItemTypeId.Mushroom);
            Tovik.Input.OnFeedFlock();
            Wilds.Run(10);
        }
        Assert.Equal<object?>(friend, fed);

        Wilds.Allies.ReleaseCompanion(friend.Squad!);
        Assert.True(Wilds.Until(static () => !Wilds.Allies.PlayerHasCompanions));

        // True if there is ground of the water area within 15 of the place.
        static bool IsAtWater(Vector3 place) => Navigation.FindNearest(place, 15, out _, NPCManager_Legacy.Required.WaterNavArea);

        static void Find(ItemTypeId food)
        {
            FoodSpawner_Legacy.Required.SpawnAtPosition(food, Wolf.Transform.Position + new Vector3(0, 0, 0.8f), Quaternion.Identity);
            Wilds.Run(0.5f);
        }

        static void GoTo(Vector3 place)
        {
            Assert.True(NavMeshUtils.SamplePositionIterative(place, out var ground, 1, 10, 4, NPCManager_Legacy.Required.GroundNavArea));
            Wolf.Movement.TeleportAndGround(ground.Position + new Vector3(0, 2, 0), Quaternion.Identity);
        }
    }

    [Fact]
    public void Whoever_brings_a_present_is_led_to_the_hungry_to_what_they_like_and_back()
    {
        Enter(seed: 1);
        var present = QuestManager.Required.NameToQuest["Present"];
        var host = Wilds.Allies.HungryAllySpawnDatas.First();
        // With all the others wanting flowers, a mushroom can only be meant for the host, and the
        // answers below have just one right value.
        foreach (var other in Wilds.Allies.HungryAllySpawnDatas.Skip(1)) { AllyDemandGenerator.Required.AllyToDemand[other] = ItemTypeId.Flower; }
        AllyDemandGenerator.Required.AllyToDemand[host] = ItemTypeId.Mushroom;
        var home = host.GetWorldPosition();
        // Asked from 17 away with nothing in its mouth, the quest leads to the hungry one first.
        Assert.Equal(home, present.FindNearest(home + new Vector3(17, 0, 0)));

        var way = present.FindNearest(home);
        // The positions are compared exactly, so the answer must be the place of a mushroom that
        // is lying there and not a point near it.
        Assert.Contains(FoodSpawner_Legacy.Required.SpawnDatas, food => food.id == ItemTypeId.Mushroom && food.GetPosition() == way);
        // Also on the way there.
        Assert.Equal(way, present.FindNearest(Vector3.Lerp(home, way!.Value, 0.8f)));

        FoodSpawner_Legacy.Required.SpawnAtPosition(ItemTypeId.Mushroom, Wolf.Transform.Position + new Vector3(0, 0, 0.8f), Quaternion.Identity);
        Wilds.Run(0.5f);
        Tovik.Input.OnPick();
        Assert.True(Wilds.Until(static () => Wolf.Picker.HasPickedItem));
        // Now that the wolf carries the mushroom, the same place leads back to the host.
        Assert.Equal(host.GetWorldPosition(), present.FindNearest(way.Value));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_beaten_wolf_gets_its_second_breath_or_begins_anew(bool isReader)
    {
        Enter(seed: 1);
        // One level of the shield, so that the wolf has magic to lose; the text of the death
        // window looked for below depends on it.
        Wolf.SpellController.Shield!.LevelUp(1, ResourceOrigin.Other);
        Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.None, 1000, null);
        Assert.True(Wilds.Until(static () => SecondBreathWindow.Required.IsOpened));
        // The two cases part here. The reader confirms the tip and, after the 12 seconds, confirms
        // once more; the other does nothing, is counted out in that time and finds the death
        // window open.
        if (isReader) { Press(KeyCode.Enter); }
        // A tip has to be read for a while; whoever does not want one is counted out.
        Wilds.Run(12);
        if (isReader) { Press(KeyCode.Enter); }
        else
        {
            Assert.True(DeathWindow.Required.IsOpened);
            // Where has the shield gone?
            Assert.Contains(DeathWindow.Required.SceneObject.FindAllInChildren<LocalisedLabel>(), static label => label.Term == "ForestDeath/TextWithMagic");
            Press(KeyCode.Enter);
        }
        Wilds.Run(3);
        Assert.Equal((DamageTaker_Legacy.LifeState.Alive, true, true), (Wolf.DamageTaker.CurLifeState, Wolf.CanMove, GameWindow_Legacy.Required.IsOpened));
        // The second breath gives back all health, while whoever begins anew may have as little as
        // 74 percent.
        Assert.InRange(Wolf.DamageTaker.CurHealthPerc, isReader ? 99 : 74, 100);
        Ledger.CheckForest();

        // Time runs between pressing and releasing, so the game sees the key held, and again after
        // it, so a window can react before the next line looks.
        static void Press(KeyCode key)
        {
            Keys.Press(key);
            Wilds.Run(0.1f);
            Keys.Release(key);
            Wilds.Run(0.1f);
        }
    }

    [Theory, Seeds(2)]
    public void The_wolf_hunts_what_lives_there_and_learns_from_it(int seed)
    {
        Enter(seed);
        var kills = new List<string>();
        var causes = new List<PlayerDamageDealer_Legacy.ChangeCombatStateCause>();
        DamageDealer_Legacy.Killed += (killer, target) => kills.Add($"{killer.Name} > {target.Name}");
        PlayerDamageDealer_Legacy.InCombatStateChanged += (_, args) => causes.Add(args.cause);
        float experience = 0;
        PlayerManager_Legacy.GotExperience += (_, args) => experience += args.experience;
        var allocations = new List<long>();

        // Each step is a thirtieth of a second. It goes on for at least a minute, 1800 steps, and
        // then until three are killed, but for no more than four minutes.
        for (int i = 0; i < 30 * 240 && (kills.Count < 3 || i < 30 * 60); i++)
        {
            // Whoever goes from prey to prey without a rest is beaten in the end.
            if (i % 30 == 0) { Wolf.DamageTaker.HealFully(); }
            // The nearest living one of the simple rank. Whoever has no enemy scheme doesn't match
            // the pattern and is passed over.
            var prey = EnemySpawner_Legacy.Required.SpawnedNPCs
                .Where(static npc => npc.EnemyScheme is { rank: EnemyRank.Simple } && npc.DamageTaker.IsAlive)
                .MinBy(static npc => Vector3.DistanceSquared(npc.Transform.Position, Wolf.Transform.Position));
            if (prey is null)
            {
                // Nobody is near enough to be seen: perhaps in the next home, a second later.
                var home = HabitatArea_Legacy.Instances[i / 30 % HabitatArea_Legacy.Instances.Count];
                // The index moves on by one every 30 steps and starts over at the end: at step 95
                // it is the home with index 3.
                Wolf.Movement.Teleport(home.Transform.Position, Quaternion.Identity);
            }
            else if (Vector3.Distance(prey.Transform.Position, Wolf.Transform.Position) > 3)
            {
                // Points from the prey to the wolf, 1.5 long, so the wolf lands on the side it
                // came from and, turned by the opposite vector, faces its prey.
                var way = (Wolf.Transform.Position - prey.Transform.Position).Normalized() * 1.5f;
                Wolf.Movement.TeleportAndGround(prey.Transform.Position + way + new Vector3(0, 3, 0), Angles.Look(-way with { Y = 0 }));
            }
            else if (i % 10 == 0)
            {
                Keys.Press(KeyCode.F);
                Keys.Release(KeyCode.F);
            }
            // Only the step itself is measured; what the test allocates above, in its queries,
            // stays out of the sum.
            long before = GC.GetAllocatedBytesForCurrentThread();
            Wilds.Run(1 / 30f);
            allocations.Add(GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Ledger.CheckForest();
        Assert.True(kills.Count >= 3, string.Join(", ", kills));
        // The middle value of the sorted list must be 0: with 1800 steps, at least 901 of them
        // allocated nothing. Single steps may allocate, as when somebody spawns.
        Assert.Equal(0, allocations.Order().ElementAt(allocations.Count / 2));
        Assert.True(experience > 0);
        // The first change of state has to be the entry into a fight; without any change the index
        // would throw.
        Assert.Equal(PlayerDamageDealer_Legacy.ChangeCombatStateCause.EnteredFight, causes[0]);
    }

    /// <summary>Nobody is enticed by what lies between rocks and trees where no wolf gets through.</summary>
    [Theory, Seeds(2)]
    public void What_lies_in_the_forest_can_be_reached(int seed)
    {
        Enter(seed);
        // At this level the thorns give way, so what lies in the boss's land can be reached too.
        PlayerManager_Legacy.Required.level = EnemySpawner_Legacy.Required.BossUnlockLevel;
        var walker = new WolfWalker();
        var (things, lost) = (0, new List<string>());
        // Each kind has its own sign of arrival: a chest that could be opened, a heap that could
        // be dug, a find being picked up. Copies of the lists are walked, since time runs on in
        // GoTo and the game may change them.
        foreach (var chest in ChestSpawner.Required.SpawnDatas.ToArray()) { GoTo("chest", chest.spawnPosition, static () => Wolf.ChestController.HasChestToOpen); }
        foreach (var heap in HeapSpawner.Required.SpawnDatas.ToArray()) { GoTo($"{heap.heapType}", heap.spawnPosition, static () => Wolf.Digger.CanDig); }
        foreach (var find in ResourceSpawner_Legacy.Required.SpawnDatas.ToArray()) { GoTo($"{find.type}", find.spawnPosition, () => find.IsInPool || find.spawnedObject is { CurState: Resource.State.Picking }); }
        // Checked before the food, because not one chest, heap or find may be out of reach, while
        // a few pieces of food may.
        Assert.True(lost.Count == 0, string.Join("\n", lost));
        foreach (var food in FoodSpawner_Legacy.Required.SpawnDatas.ToArray()) { GoTo($"{food.id}", food.GetPosition(), () => food.spawnedObject is { } item && Wolf.ItemFinder.IsNearItem(item)); }
        // A mushroom or two may grow in a hollow tree.
        Assert.True(things > 200 && lost.Count <= 3, string.Join("\n", lost));
        Ledger.CheckForest();

        void GoTo(string name, Vector3 place, Func<bool> isThere)
        {
            // Nobody else keeps the wolf from it.
            foreach (var enemies in EnemySpawner_Legacy.Required.SpawnDatas.Where(static record => !record.isAlly).ToArray()) { EnemySpawner_Legacy.Required.Destroy(enemies); }
            // Each thing turns the start by a further 2.4 radians, about 137 degrees, so the wolf
            // comes from ever other sides. The start lies 7 away from the thing before it is moved
            // to walkable ground.
            var (sin, cos) = MathF.SinCos(++things * 2.4f);
            Navigation.FindNearest(place + new Vector3(sin * 7, 0, cos * 7), 6, out var start);
            Wolf.Movement.TeleportAndGround(start.Position + new Vector3(0, 1, 0), Quaternion.Identity);
            Wilds.Run(0.3f);
            bool isReached = false;
            for (float time = 0; time < 40 && !isReached; time += 1 / 30f)
            {
                // Once the walker has come as far as it can, the wolf heads straight for the thing
                // to cover the last bit.
                if (walker.GoTo(place)) { WolfWalker.Head(place - Wolf.Transform.Position); }
                Wilds.Run(1 / 30f);
                // Asked after the step has run, so it sees what the move has brought about. After
                // 40 seconds without success the thing counts as lost.
                isReached = isThere();
            }
            WolfWalker.Stop();
            if (!isReached) { lost.Add($"{name} at {place} from {start.Position}"); }
        }
    }

    /// <summary>For one frame. Trees and rocks between them do not matter.</summary>
    private static void Attack(NPC_Legacy prey)
    {
        bool isFar = (prey.Position - Wolf.Transform.Position).IsLonger(8);
        // More than 8 away, the wolf leaps to ground beside the prey. If there is none within 5 of
        // that spot it stays where it is, and hunts from there.
        if (isFar && Navigation.FindNearest(prey.Position + new Vector3(3, 0, 0), 5, out var place, NPCManager_Legacy.Required.GroundNavArea)) { Wolf.Movement.TeleportAndGround(place.Position + new Vector3(0, 2, 0), Quaternion.Identity); }
        WolfPilot.Hunt(prey);
    }

    /// <summary>Some seconds straight on.</summary>
    private static void Walk(Vector3 way)
    {
        // Steered anew in each step; the stop afterwards keeps the wolf from walking on in
        // whatever the test does next.
        Wilds.Run(6, () => WolfPilot.Steer(way));
        WolfPilot.Stop();
    }

    /// <summary>
    /// The four seconds let the forest fill and the wolf come to rest before a test counts or moves
    /// anything.
    /// </summary>
    private static void Enter(int seed)
    {
        Wilds.EnterForest(seed);
        Wilds.Run(4);
    }
}
