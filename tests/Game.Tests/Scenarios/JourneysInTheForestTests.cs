using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>Quests that lead the wolf to the sights of the forest.</summary>
public class JourneysInTheForestTests : WorldTest
{
    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    [Theory, Seeds(2)]
    public void Coins_lead_on_foot_to_each_sight_and_treasure_waits_there(int seed)
    {
        Wilds.EnterForest(seed);
        Wilds.Run(1);
        PlayerManager_Legacy.Required.level = 16;
        PlayerManager_Legacy.Required.deadpool = true;
        var way = new NavPath();
        var trails = QuestManager.Required.Quests.OfType<FindCoinsQuest_Legacy>().Where(static quest => quest.Sight is not null).ToList();
        Assert.NotEmpty(trails);
        int treasure = 0;
        ResourceSpawner_Legacy.resourceDataSpawned += (_, args) => treasure += args.spawnData.resourceOrigin == ResourceOrigin.Quest ? 1 : 0;
        foreach (var trail in trails)
        {
            treasure = 0;
            QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
            var home = Cave.SimpleCaves.Select(static cave => cave.Transform.Position + Vector3.UnitY).First(place =>
            {
                Wolf.Movement.TeleportAndGround(place, Quaternion.Identity);
                Wilds.Run(0.1f);
                return trail.CanBeStarted;
            });
            QuestSpawner.Required.StartNewQuest(trail);
            Assert.True(trail.IsInProgress, trail.Name);
            var last = home;
            for (int step = 0; step < 20 && trail.IsInProgress; step++)
            {
                var next = trail.FindNearest(Wolf.Transform.Position);
                Assert.True(next is not null, $"{trail.Name}: nothing after {trail.CurProgress} coins of {trail.MaxProgress}");
                last = next.Value;
                Assert.True(Navigation.FindPath(home, last, 1 << NavAreas.Walkable, way) && way.Status == PathStatus.Complete, $"{trail.Name}: no way to {last}");
                Wolf.Movement.TeleportAndGround(last + Vector3.UnitY, Quaternion.Identity);
                Wilds.Run(2);
            }
            Assert.False(trail.IsInProgress, trail.Name);
            Assert.InRange(Vector2.Distance(new Vector2(last.X, last.Z), trail.Sight!.Value), 0, trail.Arrival);
            Assert.True(treasure > 0, $"{trail.Name}: no treasure");
        }
    }

    /// <summary>Forty metres before a beaver that called for help the card led to a badger 160 metres behind: all animals are new then.</summary>
    [Theory]
    [InlineData("Rescue")]
    [InlineData("Present")]
    [InlineData("Stumble")]
    public void The_birth_of_a_cub_takes_nobody_away_to_whom_a_quest_leads(string name)
    {
        Wilds.EnterForest(1);
        Wilds.Run(1);
        PlayerManager_Legacy.Required.level = 6;
        var quest = QuestManager.Required.NameToQuest[name];
        QuestSpawner.Required.StartNewQuest(quest);
        var goal = quest.FindNearest(Wolf.Transform.Position);
        var places = FindPlaces();
        FamilyManager_Legacy.Required.familySaveData.RemoveAll(static member => !member.IsAdult);
        FamilyManager_Legacy.Required.MakeChild();
        Assert.NotNull(goal);
        Assert.Equal(goal, quest.FindNearest(Wolf.Transform.Position));
        Assert.InRange(FindPlaces().Intersect(places).Count(), 1, 4);

        static List<Vector3> FindPlaces() => [.. Wilds.Enemies.SpawnDatas.Select(static squad => squad.GetWorldPosition())];
    }

    /// <summary>The card led to the present that it would like.</summary>
    [Fact]
    public void The_birth_of_a_cub_takes_nobody_away_who_waits_for_a_present()
    {
        Wilds.EnterForest(1);
        Wilds.Run(1);
        PlayerManager_Legacy.Required.level = 6;
        var host = Wilds.Allies.HungryAllySpawnDatas.First().GetWorldPosition();
        var present = QuestManager.Required.NameToQuest["Present"];
        QuestSpawner.Required.StartNewQuest(present);
        Assert.NotEqual(host, present.FindNearest(host));
        FamilyManager_Legacy.Required.familySaveData.RemoveAll(static member => !member.IsAdult);
        FamilyManager_Legacy.Required.MakeChild();
        Assert.Contains(Wilds.Allies.HungryAllySpawnDatas, ally => ally.GetWorldPosition() == host);
    }

    /// <summary>The card sent it to and fro between the falls, and up banks that it could not climb.</summary>
    [Theory]
    [InlineData(58, 88, 24, 92)]
    [InlineData(41, 95, 24, 92)]
    [InlineData(28, 108, 58, 88)]
    [InlineData(37, 84, 52, 104)]
    [InlineData(46, 72, 28, 108)]
    [InlineData(18, 74, 52, 104)]
    public void Whoever_goes_by_the_card_gets_through_the_ravine_of_the_waterfalls(float fromX, float fromZ, float toX, float toZ) =>
        GoByTheCard(fromX, fromZ, toX, toZ, detour: 1);

    /// <summary>The card sent it into them, to whoever lives beyond.</summary>
    [Theory]
    [InlineData(102, 53, 57, 99)]
    [InlineData(57, 99, 102, 53)]
    public void Whoever_goes_by_the_card_gets_round_the_thorns(float fromX, float fromZ, float toX, float toZ) =>
        GoByTheCard(fromX, fromZ, toX, toZ, detour: 1.8f);

    /// <summary>Trees grew out of the thorns, and between the two it hung for as long as the key was held.</summary>
    [Fact]
    public void Whoever_brushes_along_the_thorns_gets_on()
    {
        Enter();
        var stuck = new List<string>();
        foreach (var (x, z, heading) in (ReadOnlySpan<(float, float, float)>)[(53.4f, 87.4f, 86), (60.3f, 94.1f, -174), (106.9f, 89.7f, 176)])
        {
            var way = Vector3.UnitZ.Rotate(heading, Vector3.UnitY);
            Put(OnGround(x, z), way);
            Wilds.Run(1.6f, () => WolfWalker.Head(way));
            var place = Wolf.Transform.Position;
            Wilds.Run(1.5f, () => WolfWalker.Head(way));
            WolfWalker.Stop();
            if ((Wolf.Transform.Position - place).IsShorter(1)) { stuck.Add($"from {x}, {z}: ends at {place:0.0}"); }
        }
        Assert.Equal([], stuck);
    }

    /// <summary>In the pine wood each trunk was a turn: "5 m ahead of you, then turn", and a few steps on again.</summary>
    [Theory]
    [InlineData(-34, -53, -33, -31)]
    [InlineData(22, 54, 33, 42)]
    [InlineData(72, 46, 90, 56)]
    public void The_card_leaves_it_to_the_wolf_to_go_round_trunks(float fromX, float fromZ, float toX, float toZ)
    {
        Enter();
        var (start, goal) = (OnGround(fromX, fromZ), OnGround(toX, toZ));
        Put(start, goal - start);
        ReadCard(new SceneObject("Earthworks").Add(new Errand { Goal = goal }));
        Assert.False(QuestRegion.IsLeadingRound);
    }

    /// <param name="detour">How many times as long as the straight line the way is.</param>
    private static void GoByTheCard(float fromX, float fromZ, float toX, float toZ, float detour)
    {
        Enter();
        // A fight would close the card.
        SendEnemiesAway();
        var (start, goal) = (OnGround(fromX, fromZ), OnGround(toX, toZ));
        Put(start, goal - start);
        var line = ReadCard(new SceneObject("Earthworks").Add(new Errand { Goal = goal }));

        int turns = 0;
        bool wasBehind = false;
        float time = 0;
        for (; time < 25 * detour && ((goal - Wolf.Transform.Position) with { Y = 0 }).IsLonger(4); time += 1 / 30f)
        {
            string words = line.Text;
            bool isBehind = WolfPilot.Obey(words);
            turns += isBehind && !wasBehind ? 1 : 0;
            wasBehind = isBehind;
            Wilds.Run(1 / 30f);
        }
        WolfPilot.Stop();
        float length = Vector3.Distance(start, goal) * detour;
        Assert.True(time < 3 + (length / 4) && turns < 3, $"{time:0.0} s for {length:0} m, sent back {turns} times, ends at {Wolf.Transform.Position:0}");
    }

    /// <summary>To win unhurt against an equal the card sent it to the great stag.</summary>
    [Fact]
    public void No_quest_leads_to_the_boss()
    {
        Enter();
        PlayerManager_Legacy.Required.level = 12;
        var enemies = EnemySpawner_Legacy.Required;
        foreach (var squad in enemies.SpawnDatas.Where(static squad => !squad.IsBossSquad).ToArray()) { enemies.Destroy(squad); }
        Assert.NotEmpty(enemies.SpawnDatas);
        Assert.All(QuestManager.Required.Quests.OfType<HuntQuest_Legacy>(), static quest => Assert.Null(quest.FindNearest(Wolf.Transform.Position)));
    }

    /// <summary>Others came in its place every three seconds, and the card of a hunt led now to one end of the forest and now to the other.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(8)]
    public void Whoever_has_come_to_the_forest_waits_for_its_hunter(int level)
    {
        Enter();
        PlayerManager_Legacy.Required.Level = level;
        // Whom the wolf has outgrown leaves first.
        Wilds.Run(60);
        int left = 0;
        EnemySpawner_Legacy.SquadDataUnspawned += (_, _) => left++;
        Wilds.Run(60);
        Assert.Equal(0, left);
    }

    /// <summary>Beside a fall the ground was too steep to get out of its pool, and it hung there.</summary>
    [Fact]
    public void Whoever_runs_against_a_bank_below_a_waterfall_gets_up_it()
    {
        Enter();
        var stuck = new List<string>();
        int falls = 0;
        foreach (var (lip, along) in Falls())
        {
            falls++;
            var right = new Vector2(-along.Y, along.X);
            foreach (var (ahead, side, turn) in from ahead in (float[])[1.2f, 2.4f] from side in (int[])[-1, 1] from turn in (int[])[-60, -30, 0, 30, 60] select (ahead, side, turn))
            {
                var foot = lip + (along * ahead) + (right * side * 1.5f);
                var (start, way) = (OnGround(foot.X, foot.Y), new Vector3(right.X * side, 0, right.Y * side).Rotate(turn, Vector3.UnitY));
                Put(start, way);
                Wilds.Run(2, () => WolfPilot.Steer(way));
                WolfPilot.Stop();
                if (((Wolf.Transform.Position - start) with { Y = 0 }).Length() < 4) { stuck.Add($"fall {falls}, {ahead} m from its edge, {(side < 0 ? "left" : "right")} bank, {turn}°: ends at {Wolf.Transform.Position:0.0}"); }
            }
        }
        Assert.InRange(falls, 8, 12);
        Assert.Equal([], stuck);
    }

    /// <summary>It ran up the falling water as if that were a ramp, and hung in it as soon as the key was let go.</summary>
    [Fact]
    public void Whoever_runs_against_a_waterfall_leaps_over_it_or_ends_in_the_pool()
    {
        Enter();
        var wrong = new List<string>();
        foreach (var (lip, along) in Falls())
        {
            var right = new Vector2(-along.Y, along.X);
            foreach (var (side, held) in from side in (float[])[-1.5f, 0, 1.5f] from held in (float[])[0.8f, 1, 1.3f, 3] select (side, held))
            {
                var foot = lip + (along * 4.5f) + (right * side);
                var way = new Vector3(-along.X, 0, -along.Y);
                Put(OnGround(foot.X, foot.Y), way);
                Wilds.Run(held, () => WolfWalker.Head(way));
                WolfWalker.Stop();
                Wilds.Run(2);
                var end = new Vector2(Wolf.Transform.Position.X, Wolf.Transform.Position.Z) - lip;
                float below = Vector2.Dot(end, along);
                bool isInFall = below is > -0.4f and < 2.1f && MathF.Abs(Vector2.Dot(end, right)) < Brook.HalfWidth;
                if (isInFall || (held > 2 && below > 0)) { wrong.Add($"fall at {lip:0}, {side} m aside, key held for {held} s: ends {below:0.0} m below its edge"); }
            }
        }
        Assert.Equal([], wrong);
    }

    /// <summary>It came down just below the edge and hung there, and at the forest's border it leapt up and dropped back again and again.</summary>
    [Fact]
    public void Whoever_leaps_up_a_waterfall_by_itself_comes_down_above_it()
    {
        Enter();
        var wrong = new List<string>();
        foreach (var (lip, along) in Falls(ForestMap.Reach + 5))
        {
            var way = new Vector3(-along.X, 0, -along.Y);
            foreach (var (side, turn) in from side in (int[])[-1, 0, 1] from turn in (int[])[-15, 0, 15] select (side, turn))
            {
                var foot = lip + (along * 4) + (new Vector2(-along.Y, along.X) * side);
                Put(OnGround(foot.X, foot.Y), way);
                Wilds.Run(0.1f);
                bool wasFlying = false;
                Wilds.Run(2, () =>
                {
                    float below = Vector2.Dot(new Vector2(Wolf.Transform.Position.X, Wolf.Transform.Position.Z) - lip, along);
                    if (wasFlying && !Wolf.Movement.IsFlying && below is > 0.1f and < 2) { wrong.Add($"fall at {lip:0}, {side} m aside, {turn}°: {below:0.0} m below its edge"); }
                    wasFlying = Wolf.Movement.IsFlying;
                    WolfWalker.Head(way.Rotate(turn, Vector3.UnitY));
                });
                WolfWalker.Stop();
            }
        }
        Assert.Equal([], wrong);
    }

    /// <summary>A goal behind the next hill is seen from one step and hidden from the other.</summary>
    [Fact]
    public void The_card_keeps_to_its_way_while_one_treads_on_the_spot()
    {
        Enter();
        var errand = new SceneObject("Earthworks").Add(new Errand());
        var line = ReadCard(errand);
        var random = new Random(7);
        var unsteady = new List<string>();
        foreach (var (lip, along) in Falls())
        {
            var foot = lip + (along * 1.7f) + (new Vector2(along.Y, -along.X) * 1.8f);
            foreach (var way in (Vector2[])[new(-80, 0), new(-57, -57), new(57, -57)])
            {
                if (ForestMap.DistanceFromMiddle(foot + way) > ForestMap.Reach - 8) { continue; }
                var words = new HashSet<string>();
                for (int step = 0; step < 10; step++)
                {
                    var (place, goal) = (foot + Aside(0.4f), foot + way + Aside(1.5f));
                    errand.Goal = OnGround(goal.X, goal.Y);
                    Put(OnGround(place.X, place.Y), new Vector3(-along.X, 0, -along.Y));
                    Wilds.Run(0.55f);
                    // At first it is still about the last goal.
                    if (step > 1) { words.Add(QuestRegion.IsLeadingRound ? "round" : "straight on"); }
                }
                if (words.Count > 1) { unsteady.Add($"from {foot:0} to {foot + way:0}"); }
            }
        }
        Assert.Equal([], unsteady);

        Vector2 Aside(float most) => new Vector2((random.NextSingle() * 2) - 1, (random.NextSingle() * 2) - 1) * most;
    }

    /// <summary>Up the step beside the water it got as far as the border, and stood there on end for as long as the key was held.</summary>
    [Fact]
    public void Whoever_runs_against_the_fall_at_the_border_stays_below_its_step()
    {
        Enter();
        var (foot, left) = (Waterfall.AtBorder.FootAt(0), Waterfall.AtBorder.FootAt(1) - Waterfall.AtBorder.FootAt(0));
        var along = new Vector2(-left.Y, left.X);
        var wrong = new List<string>();
        foreach (var (side, turn) in from side in (int[])[-4, -2, 0, 2, 4] from turn in (int[])[-50, -25, 0, 25, 50] select (side, turn))
        {
            var start = foot + (along * 3) + (left * side);
            var way = new Vector3(-along.X, 0, -along.Y).Rotate(turn, Vector3.UnitY);
            Put(OnGround(start.X, start.Y), way);
            Wilds.Run(3, () => WolfWalker.Head(way));
            WolfWalker.Stop();
            var end = new Vector2(Wolf.Transform.Position.X, Wolf.Transform.Position.Z) - foot;
            if (Vector2.Dot(end, along) < 0 && MathF.Abs(Vector2.Dot(end, left)) < 2) { wrong.Add($"{side} m aside, {turn}°: ends at {Wolf.Transform.Position:0.0}"); }
        }
        Assert.Equal([], wrong);
    }

    /// <summary>Beaten, it lay on its side within the bank of the ravine, and was not to be seen until it had got up.</summary>
    [Fact]
    public void Nobody_wakes_with_a_slope_beside()
    {
        Enter();
        var ground = Scenes.FindFirst<Terrain>()!;
        var beds = Cave.SimpleCaves.FindAll(static cave => cave.Name == Hideouts.Name).ConvertAll(static cave => cave.PlayerSpawnPoint.Transform);
        Assert.NotEmpty(beds);
        Assert.Equal([], beds.FindAll(bed => SlopeBeside(bed) > 0.3f).ConvertAll(bed => $"{bed.Position:0.0}: {SlopeBeside(bed):0.00}"));

        float SlopeBeside(Transform bed) => MathF.Abs(ground.HeightAt(bed.Position + (bed.Right * 0.5f)) - ground.HeightAt(bed.Position - (bed.Right * 0.5f)));
    }

    /// <summary>The opened chest was air, and whoever still stepped up to it stood there with the lid through its head.</summary>
    [Fact]
    public void Whoever_opens_a_chest_keeps_its_head_out_of_the_lid()
    {
        Enter();
        SendEnemiesAway();
        int inLid = 0;
        foreach (var (angle, side) in from angle in (int[])[0, 30, 300, 330] from side in (float[])[-0.5f, 0, 0.5f] select (angle, side))
        {
            var way = Vector3.UnitZ.Rotate(angle, Vector3.UnitY);
            var lid = OpenChest(new Vector3(side, 0, -1.6f).Rotate(angle, Vector3.UnitY), way, () => Wilds.Run(0.25f, () => WolfWalker.Head(way)));
            Wilds.Run(1.5f, () => inLid += IsWithin(lid.ToLocal(Wolf.PickSlot.Position), 0, ChestMeshes.LidHeight, ChestMeshes.Depth / 2) ? 1 : 0);
            Wilds.Run(1);
        }
        // Some give way only when it has come up to them.
        Assert.InRange(inLid, 0, 6);
    }

    /// <summary>Cubs ran after the wolf through the opened chest, and one stood still in it.</summary>
    [Fact]
    public void The_pack_runs_round_an_opened_chest()
    {
        Enter();
        int inChest = 0;
        for (int angle = 0; angle < 360; angle += 30)
        {
            var way = Vector3.UnitZ.Rotate(angle, Vector3.UnitY);
            var chest = OpenChest(way * -2, way, () =>
            {
                FamilySpawner_Legacy.Required.SpawnedFamily.ForEach(static member => member.StateController.TeleportToPlayer());
                Wilds.Run(3);
            }).Parent!;
            Wilds.Run(1.5f, () =>
            {
                WolfWalker.Head(way.Rotate(60, Vector3.UnitY));
                inChest += FamilySpawner_Legacy.Required.SpawnedFamily.Count(member => IsWithin(chest.ToLocal(member.GraphicGO.Transform.Position), -0.2f, 0.2f, 0));
            });
            WolfWalker.Stop();
            Wilds.Run(1.5f);
        }
        Assert.Equal(0, inChest);
    }

    /// <summary>A chest comes out of a heap, and the wolf is put beside it.</summary>
    /// <returns>The lid, which begins to open.</returns>
    private static Transform OpenChest(Vector3 aside, Vector3 way, Action comeUp)
    {
        var place = OnGround(-6, -12);
        Put(place + new Vector3(0, 0, 6), Vector3.UnitZ);
        Wilds.Run(0.3f);
        Assert.NotNull(ChestSpawner.Required.SpawnInHeap(place));
        Wilds.Run(0.5f);
        Put(place + aside, way);
        comeUp();
        WolfWalker.Stop();
        ChestSpawner.Required.GOToChest.Values.MinBy(chest => Vector3.Distance(chest.Transform.Position, place))!.OpenAndUnspawn();
        return Scenes.FindAll<MeshRenderer>().Single(static part => part.Mesh == ChestMeshes.Lid && part.FindInParents<VFXEffect>() is { IsPlaying: true }).Transform;
    }

    /// <param name="place">In the own space of a chest or its lid.</param>
    private static bool IsWithin(Vector3 place, float bottom, float top, float middle) =>
        MathF.Abs(place.X) < ChestMeshes.Width / 2 && place.Y > bottom && place.Y < top && MathF.Abs(place.Z - middle) < ChestMeshes.Depth / 2;

    private static void Enter()
    {
        Wilds.EnterForest(3);
        Clearing.SkipIntroduction();
        QuestManager.Required.FirstQuestDelay = 0;
        PlayerManager_Legacy.Required.deadpool = true;
        Wilds.Run(1);
    }

    private static void SendEnemiesAway()
    {
        var enemies = EnemySpawner_Legacy.Required;
        foreach (var squad in enemies.SpawnDatas.ToArray()) { enemies.Destroy(squad); }
        enemies.Enabled = false;
    }

    private static void Put(Vector3 place, Vector3 way)
    {
        Wolf.Movement.TeleportAndGround(place + Vector3.UnitY, Angles.Look(way with { Y = 0 }));
        Wolf.PersonCamera.Teleport();
    }

    /// <summary>The line of the quest's card that tells the way.</summary>
    private static Label ReadCard(Quest quest)
    {
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        QuestSpawner.Required.StartNewQuest(quest);
        Wilds.Run(1);
        var line = Errand.OpenCard();
        Wilds.Run(0.1f);
        return line;
    }

    private static IEnumerable<(Vector2 Lip, Vector2 Along)> Falls(float reach = ForestMap.Reach) =>
        Brook.Parts[0].Falls().Where(fall => ForestMap.DistanceFromMiddle(fall.Place) < reach && LandShape.PondAt(fall.Place) > 1.3f);

    private static Vector3 OnGround(float x, float z) => new(x, Scenes.FindFirst<Terrain>()!.HeightAt(new Vector3(x, 0, z)), z);
}
