/*
 * Checks how the game guides a player through quests: fingers that point at controls, the card of
 * first hints, marks on prey and the help window. Tests act through keys, input calls or the
 * models' own notifications, let frames pass, and then read which guide elements are active or
 * which term the card shows. Some end the program and begin it again to see what is remembered. A
 * hint counts as shown when its card is more than half opaque, as the label may keep its term
 * while the card is faded out.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

public class QuestGuideTests : QuestScreenTest
{
    private static GuideManager Guide => GuideManager.Required;

    private static HintsWindow Hints => HintsWindow.Required;

    /// <summary>
    /// Several elements may share an id. One active element among them is enough.
    /// </summary>
    private static bool IsPointedAt(GuideElementId id) => GuideElement.Instances.Exists(element => element.Id == id && element.IsActive);

    [Fact]
    public void A_finger_leads_to_new_quests_until_the_player_knows_the_way()
    {
        // Swimming comes first: until it is learnt the finger is at the joystick and none is at
        // the quest.
        Assert.Equal((true, false), (IsPointedAt(GuideElementId.JoystickFinger), IsPointedAt(GuideElementId.QuestFinger)));
        LearnToSwim();
        // In each round the finger shows, goes when the card is opened and stays away once it is
        // closed. A new quest brings it back once. After two openings the way counts as known, so
        // the third quest gets no finger.
        for (int opened = 0; opened < 2; opened++)
        {
            Assert.True(IsPointedAt(GuideElementId.QuestFinger));
            Press(KeyCode.Tab, after: 30);
            Assert.False(IsPointedAt(GuideElementId.QuestFinger));
            Press(KeyCode.Tab, after: 30);
            Assert.False(IsPointedAt(GuideElementId.QuestFinger));
            QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
            QuestSpawner.Required.StartNewQuest();
            Frames(2);
        }
        Assert.Equal((false, 2), (IsPointedAt(GuideElementId.QuestFinger), Guide.questPanelOpenWithFingerCurCount));
    }

    [Fact]
    public void While_a_finger_taps_on_the_quest_the_words_speak_of_nothing_else()
    {
        LearnToSwim();
        var hint = Find<FirstSteps>().SceneObject.FindInChildren<LocalisedLabel>()!;
        Assert.Equal((true, "Hints/Quest"), (IsPointedAt(GuideElementId.QuestFinger), hint.Term));
        // Opening the card does what the hint asked for. The 90 frames give the words time to
        // change to the next one.
        Press(KeyCode.Tab, after: 90);
        Assert.Equal((false, "Hints/Look"), (IsPointedAt(GuideElementId.QuestFinger), hint.Term));
    }

    /// <summary>Neither in words nor by a finger.</summary>
    [Fact]
    public void Who_comes_back_is_not_told_again_what_it_has_shown_to_know()
    {
        // From here to the quitting the player does once what the first steps ask for: swim, open
        // the quest, look around, rise, eat and bite. Eating and biting are just reported to the
        // models, without food or prey.
        LearnToSwim();
        Press(KeyCode.Tab, after: 30);
        Press(KeyCode.Tab, after: 30);
        Drag(new Vector2(640, 500), new Vector2(840, 500), frames: 40);
        Press(KeyCode.Space, 30);
        Player.satiety.NotifyEatingFinished(new FoodModel { foodType = FoodType.Zooplankton }, 10);
        Player.combat.damageDealer.NotifyHitInflicted(new(new DamageInfo(1, DamageType.Physical, Player.combat.damageDealer, new DamageTakerModel(10)), 1));
        Loop.Quit();

        EndProgram();
        Begin();
        AddQuests();
        // Looked up after the restart, since the card of the first run went with it.
        var card = Find<FirstSteps>().SceneObject;
        var said = new HashSet<string>();
        bool isPointedAt = false;
        for (int i = 0; i < 40; i++)
        {
            // The first two rounds swim for 60 frames, the others only wait. Together that is 2 ×
            // 120 + 38 × 60 = 2520 frames, or 42 seconds in which a hint could come up.
            Press(KeyCode.W, i < 2 ? 60 : 0, after: 60);
            isPointedAt |= IsPointedAt(GuideElementId.QuestFinger);
            // Terms are collected in a set and not just counted, so a failure names the hints that
            // were repeated.
            if (card.Get<CanvasGroup>().Alpha > 0.5f) { said.Add(card.FindInChildren<LocalisedLabel>()!.Term); }
        }
        Assert.Equal((1, false), (Player.progress.level, isPointedAt));
        Assert.Empty(said);
    }

    [Fact]
    public void Whoever_followed_the_card_finds_it_open_after_a_restart()
    {
        LearnToSwim();
        Press(KeyCode.Tab, after: 30);
        Loop.Quit();
        EndProgram();
        Begin();
        AddQuests();
        Frames(60);
        // Asks for the state the panel is heading for, so the test does not depend on how long the
        // card takes to slide.
        Assert.Equal(FoldingPanel.State.Opened, QuestPanel.Required.FoldingPanel.TargetState);
    }

    [Fact]
    public void The_prey_of_a_hunt_is_marked_while_the_hunt_lasts()
    {
        Player.progress.level = 3;
        Newcomer.Add("Turtle", new Vector3(3, 0, 9));
        QuestSpawner.Required.StartNewQuest(QuestManager.Required.Quests.OfType<HuntArchetypeQuest>().First());
        var guide = GuideSystem.Required;
        // The mark belongs to a kind of creature, given by its id. The turtle is the one added
        // here and becomes the prey, while a shark stays unmarked.
        Assert.Equal((true, false), (guide.IsActive(GuideElementId.Enemy, ["Turtle"]), guide.IsActive(GuideElementId.Enemy, ["Shark"])));
        Quest.CompleteQuest();
        Assert.False(guide.IsActive(GuideElementId.Enemy, ["Turtle"]));
        // The id of the prey has to be taken out when the hunt ends, or later hunts would mark the
        // old prey too.
        Assert.Empty(guide.ActiveIdToStrIds[GuideElementId.Enemy]);
    }

    /// <summary>
    /// Once in a quest. Of what a fight has just left in three quests: one was told of it six times in half an hour. What lies there later
    /// looks like any other coin, and after a minute one has to be told again.
    /// </summary>
    [Fact]
    public void Whoever_picks_up_coins_of_the_defeated_hears_that_they_do_not_count()
    {
        LearnToSwim();
        Press(KeyCode.Tab, after: 30);
        var enemy = Newcomer.Add("Turtle", new Vector3(3, 0, 60)).SquadModel;
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(enemy);
        // Rounds 1, 3 and 4 use up the three quests in which fresh prizes are explained, so round
        // 5 is silent. Round 6 picks up a coin long after the fight and is told of it. Round 7
        // comes too soon after that, and round 8, 70 seconds later, is told again.
        foreach (var (isNew, isPrize, isTold, pause) in new[]
        {
            (false, true, true, 10), (false, false, false, 10), (true, true, true, 10), (true, true, true, 10), (true, true, false, 10), (false, false, true, 10), (false, false, false, 70), (false, false, true, 0),
        })
        {
            if (isNew)
            {
                // The same quest, cancelled and started afresh, counts as another one for the
                // hints.
                var quest = Quest;
                quest.CancelQuest();
                QuestSpawner.Required.StartNewQuest(quest);
            }
            // Each state lasts two frames so that both changes are noticed. The coin then comes
            // right after the end of a fight. In the other rounds the last fight is more than ten
            // seconds past.
            enemy.IsInCombat = isPrize;
            Frames(2);
            enemy.IsInCombat = false;
            Frames(2);
            Newcomer.Container.Resolve<CurrencySystemModel>().AddCurrency(ResourceType.Coin, 1, ResourceOrigin.KilledEnemy);
            Frames(90);
            var card = Find<FirstSteps>().SceneObject;
            Assert.Equal(isTold, card.Get<CanvasGroup>().Alpha > 0.5f && card.FindInChildren<LocalisedLabel>()!.Term == "Hints/LostFind");
            Frames(pause * 60);
        }
        // Eight coins were picked up, yet none counts for the quest: coins of the defeated have an
        // origin that it does not take.
        Assert.Equal(0, Quest.CurProgress);
    }

    /// <summary>Of the first bite of each fight, and only while a quest asks for it.</summary>
    [Fact]
    public void Whoever_is_to_bite_unnoticed_hears_why_a_bite_did_not_count()
    {
        var fish = Newcomer.Add("Bannerfish", new Vector3(3, 0, 9));
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(fish.SquadModel);
        // What else is new can wait: it will happen again.
        PlayerManager.Required.combatConfig.stunChance.StartValue = 100;
        // The same bite as below, but before the quest for unnoticed bites has begun: there is
        // nothing to explain.
        Assert.False(IsExplained(DamageType.Physical));
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        var stalk = QuestManager.Required.NameToQuest["Stalk"];
        // Lowered so that the level of a new player does not stand in the way of the quest.
        stalk.minLevel = 1;
        QuestSpawner.Required.StartNewQuest(stalk);
        EndFight();
        Assert.True(IsExplained(DamageType.Physical));
        // The first explanation must have left the card by now, or it would be taken for a second
        // one. The fight goes on meanwhile, so the next bite is not its first.
        Frames(6 * 60);
        Assert.False(IsExplained(DamageType.Physical));
        // Unlike the hint on coins, this one does not wear off after three: the fourth fight is
        // explained like the first.
        for (int fight = 2; fight <= 4; fight++)
        {
            EndFight();
            Assert.True(IsExplained(DamageType.Physical));
        }
        // It would be taken for this one.
        Assert.False(IsExplained(DamageType.Physical | DamageType.Stealth));

        void EndFight()
        {
            fish.SquadModel.IsInCombat = false;
            Frames(4 * 60);
        }

        // Puts the fish into combat before the hit is reported, as a bite would. The hit is just
        // reported and not dealt, so the same fish serves for all the fights.
        bool IsExplained(DamageType kind)
        {
            fish.SquadModel.IsInCombat = true;
            Player.combat.damageDealer.NotifyHitInflicted(new(new DamageInfo(1, kind, Player.combat.damageDealer, fish.NpcModel.combat.damageTaker), 1));
            // The last hint fades out, then this one in.
            Frames(60);
            var card = Find<FirstSteps>().SceneObject;
            return card.Get<CanvasGroup>().Alpha > 0.5f && card.FindInChildren<LocalisedLabel>()!.Term == "Hints/Noticed";
        }
    }

    /// <summary>The bite that ends a fight does not begin the next one. Whoever comes in the middle of one is another ambush.</summary>
    [Theory]
    [InlineData(DamageType.Physical, 0, 1)]
    [InlineData(DamageType.Physical | DamageType.Stealth, 1, 0)]
    public void Only_of_the_first_bite_of_a_fight_it_is_said_that_it_was_noticed(DamageType first, float expected, int explanations)
    {
        int told = 0;
        FailedAmbush.Happened += () => told++;
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        var stalk = QuestManager.Required.NameToQuest["Stalk"];
        // Nine bites are more than the two fights can bring, so the quest cannot be completed
        // halfway through the test.
        stalk.targetValue = new(9, 9);
        stalk.StartQuest();
        for (int fight = 1; fight <= 2; fight++)
        {
            var fish = Newcomer.Add("Bannerfish", new Vector3(3, 0, 9));
            Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(fish.SquadModel);
            Bite(fish, first, 1);
            // Both numbers grow by one fight at a time. With stealth they are (1, 0) and then (2,
            // 0), without it (0, 1) and then (0, 2).
            Assert.Equal((expected * fight, explanations * fight), (stalk.CurProgress, told));
            // It answers.
            fish.SquadModel.IsInCombat = true;
            Frames(120);
            Assert.True(Player.combat.IsInCombat);
            Bite(fish, DamageType.Physical, 1);
            // The second bite is a plain one in both cases and must change neither number, as the
            // fight is already on.
            Assert.Equal((expected * fight, explanations * fight), (stalk.CurProgress, told));
            if (fight == 2)
            {
                var other = Newcomer.Add("Bannerfish", new Vector3(-3, 0, 9));
                Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(other.SquadModel);
                Bite(other, DamageType.Physical, 1);
                // A fish that was not yet in the fight is bitten openly, which is told of once
                // more: 2 + 1 = 3 for plain bites, 0 + 1 = 1 for those by stealth.
                Assert.Equal((explanations * fight) + 1, told);
                return;
            }
            // This bite kills and so ends the fight. If it were taken for the first of another,
            // the numbers checked at the start of the second round would be one too high.
            Bite(fish, DamageType.Physical, 100_000);
            Assert.Equal((false, false), (fish.DamageTaker.IsAlive, Player.combat.IsInCombat));
            Frames(120);
        }

        // The damage is dealt before the hit is reported, so by the time of the report a deadly
        // bite has already killed. This order is what the case of the last bite depends on.
        static void Bite(Npc prey, DamageType kind, float damage)
        {
            var hit = new DamageInfo(damage, kind, Player.combat.damageDealer, prey.NpcModel.combat.damageTaker);
            PlayerSpawner.Player!.DamageDealer.DealDamage(hit);
            Player.combat.damageDealer.NotifyHitInflicted(new(hit, damage));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_is_to_win_unhurt_hears_why_a_victory_did_not_count(bool isHurt)
    {
        var fish = Newcomer.Add("Turtle", new Vector3(3, 0, 9));
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(fish.SquadModel);
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        var unhurt = QuestManager.Required.NameToQuest["Untouched"];
        unhurt.StartQuest();
        fish.SquadModel.IsInCombat = true;
        Frames(2);
        var bite = new DamageInfo(1, DamageType.Physical, fish.NpcModel.combat.damageDealer, Player.combat.damageTaker);
        // Hurts the player during the fight, which is all that sets the two cases apart. The
        // victory below is the same.
        if (isHurt) { PlayerSpawner.Player!.DamageTaker.TakeDamage(ref bite); }
        var answer = new DamageInfo(100_000, DamageType.Physical, Player.combat.damageDealer, fish.NpcModel.combat.damageTaker);
        fish.DamageTaker.TakeDamage(ref answer);
        // A note on the first victory has its turn before.
        Frames(310);
        var card = Find<FirstSteps>().SceneObject;
        // Hurt, the player reads the reason and the quest goes on. Unhurt, no such hint shows and
        // the quest is no longer in progress, as the victory has fulfilled it.
        Assert.Equal((isHurt, isHurt), (card.Get<CanvasGroup>().Alpha > 0.5f && card.FindInChildren<LocalisedLabel>()!.Term == "Hints/Hurt", unhurt.IsInProgress));
    }

    [Fact]
    public void The_help_shows_what_a_quest_is_about()
    {
        var quests = QuestManager.Required.Quests;
        // The window has room for two.
        Assert.All(quests, static quest => Assert.True(quest is HuntArchetypeQuest || quest.HintSprites.Count is 1 or 2, quest.Name));
        Player.progress.level = 20;
        Newcomer.Add("Shark", new Vector3(3, 0, 9));
        QuestSpawner.Required.StartNewQuest(quests.Find(static quest => quest.Name == "GreatHunt")!);
        Tovik.Input.OnQuestHintPressed();
        // A hunt shows the icon of its prey instead of pictures of its own, which is why hunts are
        // let off the count above.
        Assert.Equal((true, NpcManager.Required.ArchetypeIdToConfig["Shark"].icon), (Hints.SingleHintImage.Enabled, Hints.SingleHintImage.Sprite));
    }

    [Fact]
    public void Whoever_has_just_won_something_is_not_free_yet()
    {
        Assert.True(Guide.PlayerIsFree(GuideManager.Situation.AllMask, Guide.playerFreeDefaultTime));
        // A new level would halt the game.
        PlayerManager.Required.levelUpExperience = new(10000, 10000);
        Quest.CompleteQuest();
        Frames(2);
        // A time of 0 asks only about this moment, while the 7 below also asks for that many
        // seconds since. The completed quest has just given experience, so both say no, but
        // fighting is not affected.
        Assert.False(Guide.PlayerIsFree(GuideManager.Situation.LongTermMask, 0));
        Assert.False(Guide.PlayerIsFree(GuideManager.Situation.XpGained, 7));
        Assert.True(Guide.PlayerIsFree(GuideManager.Situation.Fighting, 7));
        // 440 frames are about 7.3 seconds, just over the 7 that are asked for.
        Frames(440);
        Assert.True(Guide.PlayerIsFree(GuideManager.Situation.XpGained, 7));
    }

    [Fact]
    public void A_key_explains_the_quest_and_another_leads_back_to_it()
    {
        Press(KeyCode.Tab, after: 30);
        Press(KeyCode.H);
        Assert.Equal((true, 0f, Quest.DescriptionTerm), (Hints.IsOpened, Time.Scale, Hints.HintLoc.Term));
        Assert.Equal((true, Quest.HintSprites[0]), (Hints.SingleHintPanel.IsActive, Hints.SingleHintImage.Sprite));
        Press(KeyCode.Escape);
        Assert.Equal((false, true), (Hints.IsOpened, GameWindow.Required.IsOpened));

        // Without a quest there is nothing to explain, so the key must leave the help window shut.
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        Input.OnQuestHintPressed();
        Assert.False(Hints.IsOpened);
    }

    [Fact]
    public void A_hint_is_found_by_its_name_and_told_of()
    {
        var news = new List<string>();
        HintsWindow.OpenedSimpleHint += (_, args) => news.Add($"opened {args.hint!.Name}");
        HintsWindow.ClosedSimpleHint += (_, args) => news.Add($"closed {args.hint?.Name}");
        // Two pictures call for the panel with two places. The second of them, the map, belongs on
        // the right.
        var hint = new SceneObject("Currents").Add(new Hint { Sprites = [Icons.Fish, Icons.Map], HintLoc = new LocalisedLabel { Term = "Tips/Meat" } });
        GuideManager_Legacy.Required.NameToHint.Add(hint.Name, hint);

        // No hint has this name, so nothing is reported as opened.
        Hints.Open("Tides");
        Assert.Empty(news);
        Hints.Open("Currents");
        Assert.Equal(("Tips/Meat", true, Icons.Map), (Hints.HintLoc.Term, Hints.TwoHintsPanel.IsActive, Hints.HintRightImage.Sprite));
        Hints.CloseWindow();
        // The help on a quest uses the same window without a named hint. It reports no opening,
        // and its closing comes with a null hint, hence the empty name at the end of the list.
        Input.OnQuestHintPressed();
        Hints.CloseWindow();
        Assert.Equal(["opened Currents", "closed Currents", "closed "], news);
    }

    /// <summary>
    /// Swims for 90 frames and waits 60 more for the guide to move on. Fingers and hints about
    /// quests come after this step, so tests on them call it first.
    /// </summary>
    private static void LearnToSwim()
    {
        Press(KeyCode.W, 90, after: 60);
    }
}
