/*
 * Plays the quests of the reef and checks how far they lead, whether they can be done and whether
 * the card and the help tell the right way. Some tests swim with SimplePlayer or by the words on
 * the card, others teleport from goal to goal or add coins directly. BeginWithQuest loads the sea
 * and waits for the first quest, and BeginTrail goes on from there to a trail of a given name.
 * MoveCoins lays the goal where a test wants it, and FollowCard and Steer turn the card's text
 * into input, so that bad advice shows as a turn back or as time run out.
 */
using System.Linq;
using System.Text.RegularExpressions;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>
/// Somebody in the real reef who does whatever it is asked to do. It is never hungry and cannot die. What it is asked, and how
/// far away that is, is printed: PACE_MINUTES=60 SEEDS=4 ./test --filter Ten_minutes --logger "console;verbosity=detailed"
/// </summary>
public class QuestsInTheReefTests(ITestOutputHelper output) : WorldTest
{
    /// <summary>
    /// Counts of frames can be reckoned in seconds with this only where Frames gets 1f /
    /// FramesPerSecond as its step.
    /// </summary>
    private const int FramesPerSecond = 20;

    /// <summary>
    /// In the order of completion, since neighbours are compared to see whether the kinds take
    /// turns.
    /// </summary>
    private readonly List<Quest> done = [];

    /// <summary>Metres from where the player is when a quest or its next deed begins.</summary>
    private readonly List<float> ways = [];

    /// <summary>
    /// Coins from the rewards alone. What is picked up on the way comes on top, so this is the
    /// least that the purse must hold.
    /// </summary>
    private int earned;

    /// <summary>
    /// Resolved anew at each use: KeepUp ends and loads the world several times in one test, and a
    /// stored model could belong to the world before.
    /// </summary>
    private static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    /// <summary>
    /// Where the player is at this moment. Whoever needs an earlier place has to keep it in a
    /// variable before moving on.
    /// </summary>
    private static Vector3 Place => Model.player.movement.Position;

    [Theory, Seeds(1)]
    public void Ten_minutes_bring_many_quests_that_can_all_be_done(int seed)
    {
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        PlayerManager.Required.deadpool = true;
        var somebody = new SimplePlayer(Model);
        var waysOfQuest = new List<float>();
        Quest.Completed += quest =>
        {
            done.Add(quest);
            earned += quest.Reward.Coins;
            output.WriteLine($"{Time.Now / 60,5:0.0}  level {Model.player.progress.level}: {quest.Name} {quest.Subject}, {string.Join(" + ", waysOfQuest.Select(static way => $"{way:0}"))} m");
            // These are the legs of one quest and begin anew with the next, while the field keeps
            // all of them for the averages at the end.
            waysOfQuest.Clear();
        };

        int minutes = Chronicle.ReadNumber("PACE_MINUTES", 10);
        (Quest? Quest, float Progress) last = default;
        // Ten minutes are 12000 frames. In each the input is set first, then the frame runs, and
        // then a new leg is noted if there is one.
        for (int i = 0; i < minutes * 60 * FramesPerSecond; i++)
        {
            SimplePlayer.TakeTalents();
            Model.player.satiety.CurSatiety = Model.player.satiety.maxSatiety;
            // Cleared in each frame: where there is neither a refuge nor a goal nobody calls
            // SwimTo, and the direction of the frame before would go on.
            Tovik.Input.MoveInput = Vector2.Zero;
            if (Model.player.combat.HasAttackTarget) { Tovik.Input.OnAttack(); }
            // The escape comes before the goal, as a blow that is about to fall will not wait.
            // With no refuge to seek the quest has its turn.
            if (FindEscape() is { } refuge) { somebody.SwimTo(refuge); }
            else if (NextGoal() is { } goal) { somebody.SwimTo(goal); }
            Frames(1, 1f / FramesPerSecond);
            // A leg begins when the quest or its progress changes, so a quest that goes from 0
            // over 1 to 2 can bring three. If no place is found the pair is not remembered, and
            // the next frame asks again.
            if (QuestSpawner.Required.ActiveQuest is { IsInProgress: true } quest && last != (quest, quest.CurProgress) && quest.FindNearest(Place) is { } next)
            {
                last = (quest, quest.CurProgress);
                waysOfQuest.Add(Vector3.Distance(next, Place));
                ways.Add(waysOfQuest[^1]);
            }
        }

        // The bounds grow with the time: ten minutes must bring 7 to 30 quests.
        Assert.InRange(done.Count, 0.7f * minutes, 3 * minutes);
        // Finds, skills and hunts take turns, unless nothing else is near. Journeys lead to many sights, and never a long way through empty water.
        Assert.InRange(done.Zip(done.Skip(1)).Count(static pair => pair.First.Kind == pair.Second.Kind), 0, 1);
        // At least one trail, and not many more than half of all: of 12 quests at most 7.
        Assert.InRange(done.OfType<FindCoinsQuest>().Count(), 1, (done.Count / 2) + 1);
        // A trail that was done twice counts once here, so there must be two different ones with a
        // sight.
        Assert.InRange(done.OfType<FindCoinsQuest>().Where(static quest => quest.Sight is not null).Distinct().Count(), 2, 20);
        Assert.InRange(ways.Average(), 20, 75);
        // One leg in six may be longer than 100 m; of 30 that is 5.
        Assert.InRange(ways.Count(static way => way > 100), 0, ways.Count / 6);
        Assert.True(done.OfType<HuntArchetypeQuest>().Any() && done.OfType<HuntMinibossQuest>().Any());
        Assert.InRange(Model.currencySystem.CurCoins, earned, int.MaxValue);
        Assert.InRange(Model.player.progress.level, 3, 6 + minutes);
        Assert.Equal([], Faults);
    }

    /// <summary>Also where most creatures are too weak or too strong for the player, and whatever the same quest led to last time.</summary>
    [Theory]
    [InlineData(6, 1)]
    [InlineData(14, 2)]
    [InlineData(23, 4)]
    public void No_quest_sends_the_player_across_the_sea(int level, int children)
    {
        // The level serves as the seed, so each row has its own world and the same one in every
        // run.
        Dice.Seed(level);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        ReefDuelTest.GrowUp(level, children);
        var sea = Scenes.FindFirst<EnemySpawner>()!;
        float longest = 0;
        // Somebody else lives in each place every time.
        for (int filling = 0; filling < 6; filling++)
        {
            sea.FullRespawn();
            // Every third area, with indices 0, 3, 6 and so on, keeps the number of places down
            // and still spreads them over the sea.
            foreach (var area in HabitatArea.Instances.Where(static (_, i) => i % 3 == 0))
            {
                PlayerSpawner.Player!.Movement.TeleportAndGround(area.Center + new Vector3(0, 3, 0), Quaternion.Identity);
                Frames(2);
                // The filter is asked as the loop goes on, so CanBeStarted is read for each quest
                // only after the one before it has been cancelled. Without the cancelling, a quest
                // under way could change the answer for those that follow.
                foreach (var quest in QuestManager.Required.Quests.Where(static quest => quest.CanBeStarted))
                {
                    quest.StartQuest();
                    // A quest that says it can be started has to know a place; if it finds none,
                    // reading the value throws and the test fails.
                    ways.Add(Vector3.Distance(quest.FindNearest(Place)!.Value, Place));
                    // Where nothing else can be done, one is led away from there, however far.
                    if (quest is not HuntArchetypeQuest { IsLastResort: true }) { longest = MathF.Max(longest, ways[^1]); }
                    quest.CancelQuest();
                }
            }
        }
        // Sorted so that an index is a rank: of 200 ways the one at 180 has nine tenths of them
        // before it, and the last is the longest. From here on the order of the visits is lost.
        ways.Sort();
        int far = ways.Count(static way => way > 150);
        output.WriteLine($"level {level}: {ways.Count} ways, most of them below {ways[ways.Count * 9 / 10]:0} m, {far} above 150 m, the longest {ways[^1]:0} m");
        Assert.InRange(ways[ways.Count * 9 / 10], 20, 100);
        // Whole numbers: of 250 ways two may be longer than 150 m, and of fewer than 100 none.
        Assert.InRange(far, 0, ways.Count / 100);
        Assert.InRange(longest, 50, 220);
    }

    /// <summary>The last of them is beaten, and there are only weak ones left.</summary>
    [Theory, Seeds(1)]
    public void Whom_a_lesson_or_a_fight_names_does_not_die_out(int seed)
    {
        // Each call loads the sea afresh and adds three ways to the list, so twelve of them are
        // judged at the end.
        KeepUp("Gnash", level: 8, seed);
        KeepUp("Rush", level: 14, seed);
        KeepUp("Spinners", level: 14, seed);
        // Any kind will do.
        KeepUp("Riposte", level: 9, seed);
        // Nobody comes before the player's eyes, and hardly anybody far away.
        Assert.InRange(ways.Min(), 45, 100);
        Assert.InRange(ways.Average(), 60, 130);
    }

    /// <summary>The card led to one that was too strong, and three seconds later to a newcomer on the other side.</summary>
    [Theory, Seeds(3)]
    public void Whoever_is_sent_to_hunt_is_not_sent_elsewhere_after_a_moment(int seed)
    {
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        ReefDuelTest.GrowUp(level: 8, children: 1);
        Model.player.combat.detectability = 0;
        Scenes.FindFirst<EnemySpawner>()!.FullRespawn();
        foreach (string name in (string[])["Octopus", "Nest", "Feast"])
        {
            var hunt = (HuntQuest)QuestManager.Required.NameToQuest[name];
            hunt.StartQuest();
            Frames(1);
            // Called for the Goal it settles on, which is read right after. The place itself is
            // not needed.
            hunt.FindNearest(Place);
            var first = hunt.Goal;
            // Five seconds in steps of a tenth, which is longer than the three after which the
            // card had changed its mind.
            Frames(50, 0.1f);
            hunt.FindNearest(Place);
            output.WriteLine($"{hunt.Subject}: {Vector3.Distance(first!.movement.Position, Place):0} m, then {Vector3.Distance(hunt.Goal!.movement.Position, Place):0} m");
            Assert.Equal(first, hunt.Goal);
            hunt.CancelQuest();
        }
    }

    /// <summary>
    /// Removes the prey of a hunt three times over and checks each time that a newcomer turns up
    /// which is not too weak for the player. Its distance goes into the shared list. At the end
    /// only the squad of the present goal is left with living prey, and that goal is made to
    /// collapse.
    /// </summary>
    private void KeepUp(string name, int level, int seed)
    {
        // One test calls this several times, so the world of the last call has to end before the
        // next is loaded.
        EndProgram();
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        ReefDuelTest.GrowUp(level, children: 2);
        Scenes.FindFirst<EnemySpawner>()!.FullRespawn();
        var quest = (HuntQuest)QuestManager.Required.NameToQuest[name];
        quest.StartQuest();
        var squads = Newcomer.Container.Resolve<SquadModelFactory>();
        for (int beaten = 0; beaten < 3; beaten++)
        {
            // The squads are gathered in a list first, since destroying them while running through
            // the model's own collection could upset the loop. A squad goes as a whole even if
            // only one member is prey.
            foreach (var squad in Model.npcSystem.Squads.Where(squad => squad.members.Exists(quest.IsLivingPrey)).ToList()) { squads.Destroy(squad); }
            // Proves that no prey is left, so that whatever is found 150 frames later must have
            // come in the meantime.
            Assert.Null(quest.FindNearest(Place));
            Frames(150);
            float way = Vector3.Distance(quest.FindNearest(Place)!.Value, Place);
            output.WriteLine($"{quest.Goal!.ArchetypeId}, {way:0} m");
            ways.Add(way);
            Assert.False(quest.Goal.scheme.IsOutgrown);
        }
        // The card had told of one 190 m ahead, and then of the newcomer behind.
        foreach (var squad in Model.npcSystem.Squads.Where(squad => !squad.members.Contains(quest.Goal!) && squad.members.Exists(quest.IsLivingPrey)).ToList()) { squads.Destroy(squad); }
        // No other squad has living prey any more. Even while the goal is collapsing the quest
        // must name a place and not leave the card without one.
        quest.Goal!.combat.damageTaker.CurLifeState = EntityLifeState.Collapsing;
        Assert.NotNull(quest.FindNearest(Place));
    }

    /// <summary>Who is to let blows miss gets out of their way.</summary>
    private static Vector3? FindEscape()
    {
        // For any other quest, or none, there is no escape, and the caller goes on to the goal.
        if (QuestSpawner.Required.ActiveQuest is not SkillQuest { Wanted: SkillQuest.Deed.Dodge or SkillQuest.Deed.Riposte }) { return null; }
        var threat = Scenes.FindAll<Threat>().Find(static threat => threat.IsAboutToStrike);
        // Ten metres from the player, straight away from the threat: if that is 3 m to the east,
        // the refuge lies 10 m to the west. It is reckoned anew in each frame and so moves along
        // with both.
        return threat is null ? null : Place + ((Place - threat.Transform.Position).Normalized() * 10);
    }

    [Theory, Seeds(2)]
    public void The_help_says_where_a_quest_can_be_done(int seed)
    {
        BeginWithQuest(seed);
        Tovik.Input.OnQuestHintPressed();
        Frames(2);
        Assert.True(HintsWindow.Required.IsOpened);
        string text = HintsWindow.Required.HintLoc.SceneObject.Get<Label>().Text;
        Assert.Matches("(Coral Garden|Kelp Forest|Sand Plain|Red Canyon|The Deep), [0-9]+ m ", text);
        // A brace would be left over from a placeholder that nobody had filled in.
        Assert.DoesNotContain("{", text, StringComparison.Ordinal);

        // While one swims the card says so, too.
        HintsWindow.Required.CloseWindow();
        QuestPanel.Required.SwitchPanelState();
        Frames(30);
        var line = FindLineOfCard();
        string before = line.Text;
        Assert.NotEqual("", before);
        Tovik.Input.OnQuestHintPressed();
        Frames(2);
        HintsWindow.Required.CloseWindow();
        // The player has not moved, so the line must read as it did before the help was opened.
        Frames(60);
        Assert.Equal(before, line.Text);
        for (int i = 0; i < 240; i++)
        {
            // Held anew in each frame while the player swims forward; after 240 frames the way has
            // changed, and the line has to show it.
            Tovik.Input.MoveInput = Vector2.UnitY;
            Frames(1);
        }
        Assert.NotEqual(before, line.Text);
        // Metres first and then a side, as in "12 m ahead" or "12 m to your left".
        Assert.Matches("^[0-9]+ m (ahead|behind|to your (left|right))", line.Text);
    }

    /// <summary>Though the help is read beside the creature in the menu, whose camera looks elsewhere.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_help_and_the_card_agree_on_the_way(bool isBehindRock)
    {
        Dice.Seed(1);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.First);
        Frames(10);
        Press(KeyCode.Enter);
        // Instance and not Required, because the spawner may not be there yet while the game is
        // still on its way from the first scene. The limit keeps the test from waiting for ever.
        for (int i = 0; i < 3000 && QuestSpawner.Instance is not { HasActiveQuest: true }; i++) { Frames(1); }
        var goal = OnGround(new Vector3(0, 0, -20));
        MoveCoins(goal);
        // One begins in a cave.
        var place = isBehindRock ? Place : goal + new Vector3(0, 12, 33);
        QuestPanel.Required.SwitchPanelState();
        var told = new HashSet<string>();
        // The card gets time to unfold and to settle before its first line is read.
        Look(0);
        Frames(45);
        // Eight views, 45 degrees apart. In each the line of the card is read first and then
        // sought word for word in the help.
        for (int turn = 0; turn < 360; turn += 45)
        {
            Look(turn);
            // At once: whoever had turned to its goal was still told for half a second that it is behind.
            Frames(2);
            string way = FindLineOfCard().Text;
            Tovik.Input.OnQuestHintPressed();
            Frames(2);
            string help = HintsWindow.Required.HintLoc.SceneObject.Get<Label>().Text;
            HintsWindow.Required.CloseWindow();
            Frames(2);
            output.WriteLine($"{way} | {help}");
            // Checks the case itself: behind the rock the way must really be a roundabout one, or
            // the comparison below would show nothing about it.
            Assert.True(QuestRegion.IsLeadingRound || !isBehindRock);
            // Round a rock, too, the help tells of the whole way and of the side on which it begins.
            Assert.Contains($", {way}.", help, StringComparison.Ordinal);
            told.Add(way);
        }
        // The set drops repeated lines, so at least four of the eight views must read differently.
        // A line that ignored the turn would give one.
        Assert.InRange(told.Count, 4, 8);

        void Look(float turn)
        {
            // The camera is moved along at once; otherwise it would still be swinging round when
            // the line is read two frames later.
            PlayerSpawner.Player!.Movement.Teleport(place, Angles.FromEuler(0, turn));
            PlayerSpawner.Player.PersonCamera.Teleport();
        }
    }

    [Fact]
    public void Whoever_follows_the_card_has_the_next_quest_on_it_too()
    {
        // SwitchPanelState turns the card over from whatever state it is in, so the three checks
        // depend on their order: closed, then opened by the player, then closed again.
        BeginWithQuest(seed: 1);
        Assert.False(IsOpenInNextQuest());
        QuestPanel.Required.SwitchPanelState();
        Frames(60);
        Assert.True(IsOpenInNextQuest());
        QuestPanel.Required.SwitchPanelState();
        Frames(60);
        Assert.False(IsOpenInNextQuest());

        static bool IsOpenInNextQuest()
        {
            QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
            for (int i = 0; i < 3000 && !QuestSpawner.Required.HasActiveQuest; i++) { Frames(1); }
            // Time for the card of the new quest to come to rest, since its state is read right
            // after.
            Frames(120);
            return QuestPanel.Required.FoldingPanel.CurState == FoldingPanel.State.Opened;
        }
    }

    [Theory, Seeds(2)]
    public void The_first_quest_is_easy_and_whoever_skips_it_gets_something_else(int seed)
    {
        BeginWithQuest(seed);
        Assert.IsType<FindCoinsQuest>(QuestSpawner.Required.ActiveQuest);
        QuestSpawner.Required.SkipQuest(restartSkipTimer: true);
        // The loop itself does not fail when its frames run out. Then there is no quest, and the
        // check of the type below does.
        for (int i = 0; i < 3000 && !QuestSpawner.Required.HasActiveQuest; i++) { Frames(1); }
        Assert.IsType<HuntArchetypeQuest>(QuestSpawner.Required.ActiveQuest);
    }

    [Theory]
    [InlineData("Arch")]
    [InlineData("Needles")]
    [InlineData("Ring")]
    [InlineData("Dance")]
    [InlineData("Hideout")]
    [InlineData("Necklace")]
    [InlineData("Hoard")]
    public void A_trail_of_coins_ends_at_its_sight_in_a_treasure(string name)
    {
        var trail = BeginTrail(name);
        // Also when somebody has been there before.
        TakeAway(CoinsAt(trail));
        // How far apart the coins would lie if they were spread evenly on the way: 120 m and 8
        // coins give 15 m. The next one may be 45 m farther than that, here 60 m.
        float stretch = ToSight(trail, Place) / trail.MaxProgress;
        // Stops one short, because the last coin is looked at by itself before it is picked up.
        while (trail.CurProgress < trail.MaxProgress - 1)
        {
            var next = trail.FindNearest(Place)!.Value;
            Assert.InRange(Vector3.Distance(next, Place), 0, stretch + 45);
            float progress = trail.CurProgress;
            PlayerSpawner.Player!.Movement.Teleport(next + Vector3.UnitY, Quaternion.Identity);
            // Waits until the coin under the player has been counted. If 200 frames do not do it,
            // the check after the loop fails and the test does not run on for ever.
            for (int i = 0; i < 200 && trail.CurProgress == progress; i++) { Frames(1); }
            Assert.NotEqual(progress, trail.CurProgress);
        }

        var last = trail.FindNearest(Place)!.Value;
        Assert.InRange(ToSight(trail, last), 0, trail.Arrival);
        // In a cave, or below the arch that one was to swim through.
        Assert.Equal(name is not ("Dance" or "Ring"), Physics.CastRay(last, Vector3.UnitY, 25, Layers.Solid, out _));
        if (name == "Ring")
        {
            // It lies right before that, and one sees the water behind.
            var eye = last + Vector3.UnitY;
            // The sight's place on the map at the height of the eye. Something solid must be
            // within 6 m above it, while the line from the eye through it stays free for 15 m: one
            // looks through below the arch.
            var middle = new Vector3(trail.Sight!.Value.X, eye.Y, trail.Sight.Value.Y);
            Assert.True(Physics.CastRay(middle, Vector3.UnitY, 6, Layers.Solid, out _));
            Assert.False(Physics.CastRay(eye, (middle - eye).Normalized(), 15, Layers.Solid, out _));
        }
        // Counted before the last coin is picked up, so that the difference is what the treasure
        // brings, between 10 and 55 pieces.
        int before = ResourceSpawner.Required.SpawnDatas.Count;
        PlayerSpawner.Player!.Movement.Teleport(last + Vector3.UnitY, Quaternion.Identity);
        for (int i = 0; i < 200 && trail.IsInProgress; i++) { Frames(1); }
        Assert.False(trail.IsInProgress);
        Assert.InRange(ResourceSpawner.Required.SpawnDatas.Count, before + 10, before + 55);
    }

    /// <summary>They lay to both sides of the way, and all around its sight.</summary>
    [Theory, Seeds(1)]
    public void The_coins_of_a_trail_lead_on_and_not_to_and_fro(int seed)
    {
        BeginWithQuest(seed);
        Model.player.combat.detectability = 0;
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        int turns = 0, coins = 0;
        // From each sight to the next.
        foreach (string name in (string[])["Columns", "Arch", "Purse", "Needles", "Hall", "Hideout"])
        {
            var trail = (FindCoinsQuest)QuestManager.Required.NameToQuest[name];
            trail.StartQuest();
            // No direction yet. The product with it is 0, so the first coin of a trail never
            // counts as a turn.
            var course = Vector3.Zero;
            for (; trail.IsInProgress && trail.FindNearest(Place) is { } next; coins++)
            {
                var way = (next - Place) with { Y = 0 };
                // Negative when the way to the next coin points backwards, more than 90 degrees
                // off the last one. After 5 m to the north, 3 m to the south give -15 and count as
                // a turn. Height was taken out before, so climbing does not matter.
                turns += Vector3.Dot(way, course) < 0 ? 1 : 0;
                course = way;
                PlayerSpawner.Player!.Movement.Teleport(next + Vector3.UnitY, Angles.Look(way));
                float progress = trail.CurProgress;
                for (int i = 0; i < 200 && trail.IsInProgress && trail.CurProgress == progress; i++) { Frames(1); }
            }
        }
        output.WriteLine($"{turns} turns, {coins} coins");
        // Six to ten coins for each of the six trails on average. A trail that loses its way early
        // ends its loop and would show here as too few.
        Assert.InRange(coins, 36, 60);
        Assert.InRange(turns, 0, 3);
    }

    [Fact]
    public void Each_coin_that_lies_in_the_sea_counts_on_a_trail_wherever_it_leads()
    {
        var trail = BeginTrail("Hoard");
        // A coin from a beaten enemy does not lie in the sea, so the trail must not count it.
        Model.currencySystem.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.KilledEnemy);
        Assert.Equal(0, trail.CurProgress);
        // Stops one before the end, so that the trail is still under way when its last goal is
        // looked at. Coin by coin the progress must follow.
        for (int found = 1; found < trail.MaxProgress; found++)
        {
            Model.currencySystem.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.Forest);
            Assert.Equal(found, trail.CurProgress);
        }
        // The way still leads there.
        Assert.InRange(ToSight(trail, trail.FindNearest(Place)!.Value), 0, trail.Arrival);
        Model.currencySystem.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.Forest);
        Assert.False(trail.IsInProgress);
    }

    /// <summary>Also without a quest.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_comes_to_a_sight_or_into_a_cave_finds_coins(int seed)
    {
        BeginWithQuest(seed);
        // Asked after the first quest has come, with no trail started for it: between two and nine
        // coins must lie at each sight.
        Assert.All(QuestManager.Required.Quests.OfType<FindCoinsQuest>().Where(static trail => trail.Sight is not null), static trail => Assert.InRange(CoinsAt(trail).Count, 2, 9));
    }

    [Fact]
    public void Whoever_picks_up_the_only_coin_at_a_sight_before_its_turn_finds_another_there()
    {
        var trail = BeginTrail("Arch");
        Frames(1);
        // Any free point near enough to the sight to pass for the end of the trail.
        var coin = ResourceSpawnPoint.Instances.First(point => point.IsFree && ToSight(trail, point.Position) <= trail.Arrival);
        ResourceSpawner.Required.SpawnAt(coin, ResourceType.Coin);
        // Two are missing now, so the coin that is picked up next is the last but one. With 8 to
        // find, progress goes from 6 to 7, and the final one is still to come.
        trail.CurProgress = trail.MaxProgress - 2;

        PlayerSpawner.Player!.Movement.Teleport(coin.Position + Vector3.UnitY, Quaternion.Identity);
        for (int i = 0; i < 200 && trail.CurProgress < trail.MaxProgress - 1; i++) { Frames(1); }
        Assert.Equal(trail.MaxProgress - 1, trail.CurProgress);
        // A few frames for another coin to come; without one the trail would have no place to name
        // and could not be finished by following it.
        Frames(5);
        Assert.NotNull(trail.FindNearest(Place));
    }

    [Fact]
    public void Nobody_is_sent_back_to_a_sight_for_the_last_coin()
    {
        var trail = BeginTrail("Necklace");
        var start = Place;
        // A short visit high above the sight, where no coin is reached, and back to the start. The
        // trail has seen the player at its sight by then, though nothing was picked up there.
        PlayerSpawner.Player!.Movement.Teleport(new Vector3(trail.Sight!.Value.X, 30, trail.Sight.Value.Y), Quaternion.Identity);
        Frames(2);
        PlayerSpawner.Player!.Movement.Teleport(start, Quaternion.Identity);
        Frames(2);
        while (trail.CurProgress < trail.MaxProgress - 1) { Model.currencySystem.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.Forest); }
        // With one coin missing, the next has to lie within 60 m of the start and not back at the
        // sight.
        Assert.InRange(Vector3.Distance(trail.FindNearest(Place)!.Value, Place), 0, 60);
        Model.currencySystem.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.Forest);
        Assert.False(trail.IsInProgress);
    }

    /// <summary>One begins in a cave, behind whose wall the first coins lie.</summary>
    [Theory, Seeds(4)]
    public void Whoever_follows_the_card_comes_to_the_goal(int seed)
    {
        BeginWithQuest(seed);
        PlayerManager.Required.deadpool = true;
        var quest = QuestSpawner.Required.ActiveQuest!;
        // A single coin is enough. FollowCard itself fails the test when the minute is over, and
        // the count of turns is of no interest here.
        FollowCard(seconds: 60, isThere: () => quest.CurProgress > 0);
    }

    /// <summary>At its mouth the straight way leads back into it, and over its roof one is not in it.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, -70)]
    [InlineData(1, 0)]
    [InlineData(2, 0)]
    [InlineData(3, 0)]
    [InlineData(3, 35)]
    public void Whoever_follows_the_card_to_what_lies_behind_its_cave_is_not_sent_to_and_fro(int cave, float side)
    {
        BeginWithQuest(seed: 1);
        // A fight would close the card.
        Model.player.combat.detectability = 0;
        var plan = Caves.Plans[cave];
        // Three times the size of the cave away from it. With a side of 0 that is straight behind
        // its back; other angles swing the goal round the cave.
        var goal = OnGround(new Vector3(plan.Place.X, 0, plan.Place.Y) - (Vector3.UnitZ.Rotate(plan.Yaw + side, Vector3.UnitY) * plan.Size * 3));
        MoveCoins(goal);
        // Two metres above the ground in the cave, looking along its Yaw, so with a side of 0 the
        // goal is right behind the player.
        PlayerSpawner.Player!.Movement.Teleport(OnGround(new Vector3(plan.Place.X, 0, plan.Place.Y)) + (Vector3.UnitY * 2), Angles.FromEuler(0, plan.Yaw));
        // Up to three turns back pass. Being sent to and fro adds one after another, or lets the
        // 25 seconds run out.
        Assert.InRange(FollowCard(seconds: 25, isThere: () => Vector3.Distance(Place, goal) < 5), 0, 3);
    }

    /// <summary>Else it would send whoever hunts a turtle against the wall of its cave.</summary>
    [Fact]
    public void The_card_leads_out_of_a_cave_to_whoever_swims_high_above_the_ground_too()
    {
        BeginWithQuest(seed: 1);
        QuestPanel.Required.closeByMoveTime = float.MaxValue;
        QuestPanel.Required.SwitchPanelState();
        var line = FindLineOfCard();
        Frames(60);
        string way = Side(line.Text);
        // All points go up by the same 10 m, with or without a coin, so that which one is nearest
        // on the map stays the same and only the height changes.
        foreach (var coin in ResourceSpawnPoint.Instances) { coin.Transform.Position += new Vector3(0, 10, 0); }
        Frames(60);
        // Two empty lines would be equal as well, and the comparison below would pass without a
        // word on the card.
        Assert.NotEqual("", way);
        Assert.Equal(way, Side(line.Text));
    }

    /// <summary>Those who live on the ground go north round a ledge first. Whoever swims sees the gate over it, and on the map.</summary>
    [Theory]
    [InlineData(86, 38)]
    [InlineData(90, 38)]
    [InlineData(86, 32)]
    public void The_card_leads_into_the_canyon_by_its_gate_and_not_round_a_ledge_before_it(float x, float z)
    {
        BeginWithQuest(seed: 1);
        Model.player.combat.detectability = 0;
        MoveCoins(OnGround(new Vector3(164, 0, -7)));
        PlayerSpawner.Player!.Movement.Teleport(OnGround(new Vector3(x, 0, z)) + (Vector3.UnitY * 2), Quaternion.Identity);
        // GreatArch is a point on the map, so its Y is held against the Z of the world. A detour
        // round the ledge does not get there in 8 seconds.
        FollowCard(seconds: 8, isThere: () => Place.Z < ReefMap.GreatArch.Y + 15);
    }

    /// <summary>"35 m, first 15 behind you" it said to whoever was held up by a column, with the coin shining beside that.</summary>
    [Fact]
    public void Nobody_is_led_round_a_column_to_what_it_sees_beside_that()
    {
        EmptySea.Enter();
        var player = PlayerSpawner.Player!;
        var ledRound = new List<string>();
        int seen = 0;
        // Only columns that stand upright, within about 8 degrees, and no more than twelve of them
        // to keep the test short.
        foreach (var column in Scenes.FindAll<MeshCollider>().FindAll(static part => part.Name == "Column" && part.Transform.Up.Y > 0.99f).Take(12))
        {
            // On one side of the column, 0.7 m from its surface, so that it stands right in the
            // way to the north.
            var place = column.Transform.Position + new Vector3(0, 1.5f, -Masonry.Radius - 0.7f);
            player.Movement.Teleport(place, Quaternion.Identity);
            Frames(2);
            for (int side = -80; side <= 80; side += 4)
            {
                var way = (Vector3.UnitZ * 5).Rotate(side, Vector3.UnitY);
                // What is hidden says nothing here: to that one may well be led round. Only
                // directions with a free line count.
                if (Physics.CastRay(Place, way.Normalized(), way.Length(), Layers.Solid, out _)) { continue; }
                seen++;
                // A new one for each question, so that no way remembered from the last direction
                // can colour the answer.
                if (new SwimmersWay().FindTurn(Model.player.movement, Place + way) is not null) { ledRound.Add($"{place:0}, {side}"); }
            }
        }
        // Twelve columns give at most 492 directions. If nearly all were hidden, the empty list
        // below would prove nothing.
        Assert.True(seen > 50);
        Assert.Equal([], ledRound);
    }

    /// <summary>"10 m below you" it said, and there one stayed.</summary>
    [Theory]
    [InlineData(182.1f, 50, -24.5f, 187.7f, 40.8f, -29.9f)]
    [InlineData(-176.7f, 53, 58.8f, -185.5f, 43.9f, 62.5f)]
    [InlineData(-78.9f, 19.6f, 187.9f, -88.5f, 8.2f, 191.8f)]
    [InlineData(-94.9f, 60.3f, -108.5f, -98, 48.6f, -112)]
    public void The_card_leads_whoever_is_on_a_roof_to_what_lies_below_it(float x, float y, float z, float toX, float toY, float toZ)
    {
        const int Sides = 8;
        BeginWithQuest(seed: 1);
        Model.player.combat.detectability = 0;
        var goal = new Vector3(toX, toY, toZ);
        MoveCoins(goal);
        var player = PlayerSpawner.Player!;
        QuestPanel.Required.closeByMoveTime = float.MaxValue;
        QuestPanel.Required.SwitchPanelState();
        var line = FindLineOfCard();
        int lost = 0;
        for (int side = 0; side < Sides; side++)
        {
            // Each round begins at the same place with another view, 45 degrees on, since the
            // words of the card depend on where one looks.
            player.Movement.Teleport(new Vector3(x, y - 1.8f, z), Angles.FromEuler(0, side * 360 / Sides));
            player.Graphic.UpdateTransformInstantly();
            player.PersonCamera.Teleport();
            // The goal must be out of sight at first; otherwise the loop below would end at once
            // and the round would count as won.
            Assert.True(IsHidden());
            int frame = 0;
            // Ends as soon as the goal comes into view or after 25 seconds, which are 500 frames.
            // Seeing it is enough; it need not be reached.
            for (; frame < 25 * FramesPerSecond && IsHidden(); frame++)
            {
                // No help for whoever is held up: only the words of the card may bring the player
                // off the roof.
                Steer(line.Text, isHeldUp: false);
                Frames(1, 1f / FramesPerSecond);
            }
            lost += IsHidden() ? 1 : 0;
        }
        // Whoever only does what it says may go to and fro on an edge.
        Assert.InRange(lost, 0, Sides / 4);

        // The line ends a metre before the goal, so that the ground right at the goal does not
        // pass for something that hides it.
        bool IsHidden() => Physics.CastRay(Place, (goal - Place).Normalized(), Vector3.Distance(goal, Place) - 1, Layers.Solid, out _);
    }

    /// <summary>It sent it off the roof to one side, and a second later to the other.</summary>
    [Theory]
    [InlineData(-185, 59, 65.9f, -191.4f, 43.7f, 60.9f)]
    [InlineData(-178.6f, 56.6f, 52.9f, -179.7f, 43.7f, 60.9f)]
    [InlineData(181.9f, 52.3f, -22.3f, 189.8f, 40.6f, -33)]
    public void The_card_keeps_to_its_way_for_whoever_hangs_above_a_cave(float x, float y, float z, float toX, float toY, float toZ)
    {
        BeginWithQuest(seed: 1);
        Model.player.combat.detectability = 0;
        QuestPanel.Required.SwitchPanelState();
        MoveCoins(new Vector3(toX, toY, toZ));
        PlayerSpawner.Player!.Movement.Teleport(new Vector3(x, y, z), Quaternion.Identity);
        Frames(60);
        string before = FindLineOfCard().Text;
        // Without a roundabout way there would be no turn to keep to, and the loop below would
        // test something else.
        Assert.True(QuestRegion.IsLeadingRound);
        // Ten looks at the card, 30 frames apart. The metres may change, the words for the side
        // may not.
        for (int i = 0; i < 10; i++)
        {
            Frames(30);
            Assert.Equal(Side(before), Side(FindLineOfCard().Text));
        }
    }

    /// <summary>Its walls are as steep there: the straight way ends at them.</summary>
    [Fact]
    public void The_card_leads_out_of_the_canyon_to_whoever_swims_far_above_its_ground()
    {
        BeginWithQuest(seed: 1);
        Model.player.combat.detectability = 0;
        QuestPanel.Required.closeByMoveTime = float.MaxValue;
        QuestPanel.Required.SwitchPanelState();
        MoveCoins(OnGround(new Vector3(86, 0, 60)));
        // 18 m above the canyon's ground, which is high enough to seem free of it, though the
        // walls still stand between the player and the goal.
        PlayerSpawner.Player!.Movement.Teleport(OnGround(new Vector3(146.9f, 0, 7)) + new Vector3(0, 18, 0), Quaternion.Identity);
        Frames(60);
        Assert.True(QuestRegion.IsLeadingRound);
    }

    /// <summary>It said now "ahead to the right" and now "to your left".</summary>
    [Fact]
    public void The_card_keeps_to_its_way_though_something_hides_the_goal_for_a_moment()
    {
        BeginWithQuest(seed: 1);
        Model.player.combat.detectability = 0;
        QuestPanel.Required.SwitchPanelState();
        var goal = OnGround(new Vector3(0, 0, -120));
        // Another one might be nearer behind the wall.
        MoveCoins(goal);
        // 33 m before the goal and 12 m above it, looking towards it.
        PlayerSpawner.Player!.Movement.Teleport(goal + new Vector3(0, 12, -33), Quaternion.Identity);
        Frames(90);
        string before = FindLineOfCard().Text;
        Assert.False(QuestRegion.IsLeadingRound);

        // 80 m wide and high, and 16 m before the goal, so it cuts the straight line about halfway
        // and cannot be looked past.
        var wall = new SceneObject("Wall") { Layer = Layers.Obstacle, Transform = { Position = goal - new Vector3(0, 0, 16) } };
        wall.Add(new BoxCollider { Size = new Vector3(80, 80, 1) });
        // For these 40 frames the old words must stay, as the wall might be gone again in a
        // moment. After 120 more it has to be taken for lasting, and the card leads round.
        Frames(40);
        Assert.Equal(before, FindLineOfCard().Text);
        Frames(120);
        Assert.True(QuestRegion.IsLeadingRound);
    }

    [Fact]
    public void Whoever_has_picked_up_a_coin_reads_of_the_next_one_at_once()
    {
        BeginWithQuest(seed: 1);
        QuestPanel.Required.SwitchPanelState();
        MoveCoins(Place + new Vector3(0, 0, 3));
        Frames(90);
        Assert.Contains("5 m ", FindLineOfCard().Text, StringComparison.Ordinal);
        // Moved before the coin is credited, so that the next goal already lies far off when the
        // progress changes.
        MoveCoins(Place + new Vector3(0, 0, 60));
        Model.currencySystem.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.Forest);
        // Two frames are far less than the half second after which the line would change anyway,
        // so only an update at once passes.
        Frames(2);
        Assert.Matches("[1-9][0-9] m", FindLineOfCard().Text);
    }

    /// <summary>Its way winds between stones that one swims over.</summary>
    [Theory]
    [InlineData(0, -20, 60, -110)]
    [InlineData(30, 20, -140, 10)]
    [InlineData(-60, -150, 20, 20)]
    public void The_card_does_not_send_whoever_swims_to_a_far_goal_now_left_and_now_right(float fromX, float fromZ, float toX, float toZ)
    {
        BeginWithQuest(seed: 1);
        PlayerManager.Required.deadpool = true;
        QuestPanel.Required.closeByMoveTime = float.MaxValue;
        QuestPanel.Required.SwitchPanelState();
        MoveCoins(OnGround(new Vector3(toX, 0, toZ)));
        PlayerSpawner.Player!.Movement.Teleport(OnGround(new Vector3(fromX, 0, fromZ)) + (Vector3.UnitY * 2), Angles.Look(new Vector3(toX - fromX, 0, toZ - fromZ)));
        var line = FindLineOfCard();
        Frames(FramesPerSecond, 1f / FramesPerSecond);
        var goal = OnGround(new Vector3(toX, 0, toZ));
        var astray = new List<string>();
        int seen = 0;
        for (int second = 0; second < 12; second++)
        {
            for (int i = 0; i < FramesPerSecond; i++)
            {
                var (way, view) = (goal - Place, Model.player.movement.cameraForward);
                // The angle from the view to the goal, seen from above. Its sine and cosine give
                // the input that swims straight there wherever the camera looks: with the goal 90
                // degrees to the right that is (1, 0). The card is not followed here, only judged.
                float turn = MathF.Atan2(way.X, way.Z) - MathF.Atan2(view.X, view.Z);
                Tovik.Input.MoveInput = new Vector2(MathF.Sin(turn), MathF.Cos(turn));
                Frames(1, 1f / FramesPerSecond);
            }
            // In the beginning the camera still comes round.
            bool isSeen = Vector3.Dot((goal - Place).Normalized(), Model.player.movement.cameraForward) > 0.7f;
            // Once a second the goal is within about 45 degrees of the view, and then the card has
            // to say "ahead". One lapse in twelve seconds is let pass.
            if (isSeen && !line.Text.Contains("ahead", StringComparison.Ordinal)) { astray.Add(line.Text); }
            seen += isSeen ? 1 : 0;
        }
        Assert.True(astray.Count < 2, string.Join(", ", astray));
        // If the goal had hardly been in view, nothing would have been judged, so at least half of
        // the seconds must count.
        Assert.InRange(seen, 6, 12);
    }

    /// <summary>It turned too pale to read just when one was nearly there.</summary>
    [Fact]
    public void The_card_can_be_read_though_its_goal_is_behind_it()
    {
        BeginWithQuest(seed: 1);
        QuestPanel.Required.SwitchPanelState();
        Frames(60);
        var card = QuestPanel.Required.SceneObject;
        var place = card.Transform.Rectangle!.ScreenRect;
        for (int i = 0; i < 600; i++)
        {
            // The ray through the middle of the card, 12 m into the sea, puts the goal right
            // behind it. It is cast anew in each frame because the camera may move.
            var (eye, way) = Camera.Main!.ScreenToRay(place.Center);
            MoveCoins(eye + (way * 12));
            Frames(1);
            // Neither paler nor moved aside, in any of the 600 frames.
            Assert.Equal((1, place), (card.Get<CanvasGroup>().Alpha, card.Transform.Rectangle!.ScreenRect));
        }
    }

    /// <summary>What the card says, without the metres.</summary>
    private static string Side(string text) => string.Concat(text.Where(char.IsLetter));

    /// <summary>
    /// Brings the goal of a coin quest to a chosen place. Only points that are in use move, so it
    /// has to be called after the coins have come, and points that fill later keep their own
    /// places.
    /// </summary>
    private static void MoveCoins(Vector3 place)
    {
        foreach (var coin in ResourceSpawnPoint.Instances)
        {
            if (coin.IsBusy) { coin.Transform.Position = place; }
        }
    }

    /// <summary>
    /// The walkable ground nearest to the place, up to 70 m away. Callers give a height of 0 and
    /// take the real one from here; it throws where there is none, so that no test goes on with a
    /// wrong place.
    /// </summary>
    private static Vector3 OnGround(Vector3 place) => Navigation.FindNearest(place, 70, out var ground) ? ground.Position : throw new InvalidOperationException("There is no ground.");

    /// <summary>Swims as the card says until it is there, and tells how often it was sent back to where it came from.</summary>
    private static int FollowCard(int seconds, Func<bool> isThere)
    {
        // With the greatest possible time, swimming does not close the card, whose line is read in
        // every frame.
        QuestPanel.Required.closeByMoveTime = float.MaxValue;
        QuestPanel.Required.SwitchPanelState();
        var line = FindLineOfCard();
        int turns = 0;
        var (before, lastWay) = (Place, Vector3.Zero);
        for (int frame = 0; !isThere(); frame++)
        {
            // The only way out of the loop besides arriving, so a card that leads nowhere fails
            // the test with its last words.
            Assert.True(frame < seconds * FramesPerSecond, $"{line.Text} after {seconds} s");
            string words = line.Text;
            // The card says something new twice a second.
            if (frame % (FramesPerSecond / 2) == 0)
            {
                // The way of the last half second, or ten frames. If it points against the one
                // before, as (0, 0, -1) after (0, 0, 2), that is a turn. Less than half a metre
                // counts as being held up, and the player then rises, though not in the first
                // second, when it is only starting.
                var way = Place - before;
                if (Vector3.Dot(way, lastWay) < 0) { turns++; }
                (before, lastWay) = (Place, way);
            }
            // Over low rocks one swims without being told.
            Steer(words, isHeldUp: frame > FramesPerSecond && !lastWay.IsLonger(0.5f));
            Frames(1, 1f / FramesPerSecond);
        }
        return turns;
    }

    /// <summary>As the card says, for one frame.</summary>
    private static void Steer(string words, bool isHeldUp)
    {
        // Opposite words cancel each other, and "ahead to the right" gives (1, 1). All inputs are
        // written anew in each call, so nothing stays pressed from the line before.
        Tovik.Input.MoveInput = new Vector2((Says("right") ? 1 : 0) - (Says("left") ? 1 : 0), (Says("ahead") ? 1 : 0) - (Says("behind") ? 1 : 0));
        Tovik.Input.isDescending = Says("below");
        Tovik.Input.isAscending = Says("above") || isHeldUp;

        bool Says(string word) => words.Contains(word, StringComparison.Ordinal);
    }

    private static void BeginWithQuest(int seed)
    {
        // Seeded before the scene is loaded, so that whatever chance decides while it loads is the
        // same in every run.
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        // Gives up after 3000 frames without failing; whoever needs the quest notices when it is
        // missing.
        for (int i = 0; i < 3000 && !QuestSpawner.Required.HasActiveQuest; i++) { Frames(1); }
    }

    /// <summary>The line on the quest's card that tells the way.</summary>
    private static Label FindLineOfCard() => Scenes.FindAll<QuestRegion>().Single(static region => region.Card is not null).SceneObject.Get<Label>();

    /// <summary>Where there is something for the quest.</summary>
    private FindCoinsQuest BeginTrail(string name)
    {
        BeginWithQuest(seed: 1);
        Model.player.combat.detectability = 0;
        // The quest that came by itself has to go before the trail is started by hand.
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        var trail = (FindCoinsQuest)QuestManager.Required.NameToQuest[name];
        trail.StartQuest();
        return trail;
    }

    /// <summary>
    /// Measured on the map, without height: the sight's Y is the Z of the world. It throws for a
    /// trail without a sight, so callers leave those out.
    /// </summary>
    private static float ToSight(FindCoinsQuest trail, Vector3 place) => Vector2.Distance(new Vector2(place.X, place.Z), trail.Sight!.Value);

    /// <summary>
    /// Coins that belong to a spawn point, within the arrival distance or 20 m, whichever is more.
    /// One that TakeAway has cut loose has no point and is not found again.
    /// </summary>
    private static List<ResourceSpawnData> CoinsAt(FindCoinsQuest trail) =>
        [.. ResourceSpawner.Required.SpawnDatas.Where(coin => coin.spawnPoint is not null && ToSight(trail, coin.spawnPosition) <= MathF.Max(trail.Arrival, 20))];

    private static void TakeAway(IEnumerable<ResourceSpawnData> coins)
    {
        foreach (var coin in coins)
        {
            // The point is freed while the coin still knows it, and only then is the link cut. The
            // coin itself stays in the list, 500 m up where nobody reaches it.
            coin.spawnPoint!.Free();
            (coin.spawnPoint, coin.spawnPosition) = (null, new Vector3(0, 500, 0));
        }
    }

    /// <summary>
    /// Where the simple player should swim, or null if it should stay: without a quest, without a
    /// place for it, or within 2.5 m.
    /// </summary>
    private static Vector3? NextGoal()
    {
        // In a fight the quest waits, and the nearest wild creature is the goal, so that the
        // player stays close enough to bite.
        var nearest = Model.player.combat.IsInCombat ? NearestCreature() : QuestSpawner.Required.ActiveQuest?.FindNearest(Place);
        return nearest is { } place && Vector3.Distance(place, Place) > 2.5f ? place : null;
    }

    /// <summary>Alive and wild.</summary>
    private static Vector3? NearestCreature() => Model.npcSystem.Npcs
        .Where(static npc => npc.combat.damageTaker.IsAlive && !Model.player.family.npcToFamilyMemberModel.ContainsKey(npc))
        .MinBy(static npc => Vector3.DistanceSquared(npc.movement.Position, Place))?.movement.Position;
}
