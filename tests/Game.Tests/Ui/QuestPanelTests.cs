/*
 * Checks the card that shows the current quest: how it opens and closes, what it says, and how it
 * gives way to fights, windows and completed quests. Tests fold it with Tab, with the panel's own
 * state or by setting the player's combat flag, and let time pass through Seconds. They then
 * compare the folding state, the visible words and the place of the card. Several waits are 0.4
 * seconds, in which the card finishes its slide.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

public class QuestPanelTests : QuestScreenTest
{
    private static QuestPanel Panel => QuestPanel.Required;

    /// <summary>
    /// Takes the labels in the order of the tree and leaves out empty ones. Comparing the whole
    /// list therefore also proves that nothing else is written on the card.
    /// </summary>
    private static string[] Words =>
    [
        .. Panel.SceneObject.FindAllInChildren<Label>().Select(static label => label.Text).Where(static text => text.Length > 0),
    ];

    [Fact]
    public void A_new_quest_calls_until_it_is_looked_at_and_whoever_swims_on_has_read_it()
    {
        Assert.True(Panel.ShowPanelButtonGO.IsActive);
        Assert.True(Panel.BlinkingQuestIconGO.IsActive);
        Press(KeyCode.Tab);
        Seconds(0.4f);
        Assert.Equal(FoldingPanel.State.Opened, Panel.FoldingPanel.CurState);
        Assert.Equal(["Coins on the seabed", "None about: explore!", $"0/{Quest.MaxProgress}", "Skip (once in 5 min)"], Words);
        Assert.True(Panel.HidePanelButtonGO.IsActive);

        Panel.closeByMoveTime = 1;
        // Three stretches of 0.6 seconds make 1.8, more than the 1 second allowed, but the card
        // stays open: the pauses start the count again. The 1.1 seconds without a break below do
        // close it.
        for (int i = 0; i < 3; i++)
        {
            Swim(0.6f);
            Seconds(0.3f);
        }
        Assert.Equal(FoldingPanel.State.Opened, Panel.FoldingPanel.TargetState);
        Swim(1.1f);
        Seconds(0.4f);
        // The button to open the card is back, but it no longer blinks, since the quest has been
        // looked at.
        Assert.Equal((true, false), (Panel.ShowPanelButtonGO.IsActive, Panel.BlinkingQuestIconGO.IsActive));
    }

    /// <summary>A second line lay half under the button above it.</summary>
    [Theory]
    [InlineData("English")]
    [InlineData("Russian")]
    public void The_longest_way_has_room_in_one_line(string language)
    {
        Texts.Language = language;
        // The card is closed here, so the line has to be searched among hidden objects too.
        var line = Panel.SceneObject.FindAllInChildren<QuestRegion>(inactive: true).Single().SceneObject.Get<Label>();
        string[] sides = ["Ahead", "AheadRight", "Right", "BehindRight", "Behind", "BehindLeft", "Left", "AheadLeft"];
        foreach (string side in sides)
        {
            // Fills in the translated text with a distance of three digits. Each of the eight
            // sides is tried, as the longest word differs between languages.
            line.Text = Texts.Translate("Quests/Way")!.Replace("{metres}", "205").Replace("{side}", Texts.Translate($"Map/{side}"));
            Assert.True(line.PreferredWidth <= line.Rectangle.Rect.Width, line.Text);
        }
    }

    [Fact]
    public void A_completed_quest_shows_itself_and_goes()
    {
        Quest.CurProgress = 1;
        Assert.Equal(1, Panel.Bar.TargetValue);
        Quest.CompleteQuest();
        // After 1 second the card has come out by itself with the news and both buttons are gone.
        // After 3.5 in all it has left with its effect.
        Seconds(1);
        Assert.Equal(["Quest completed!", "Coins on the seabed"], Words);
        Assert.Equal((false, false), (Panel.ShowPanelButtonGO.IsActive, Panel.HidePanelButtonGO.IsActive));
        Assert.True(Panel.QuestCompleteVfx.IsPlaying);
        Seconds(2.5f);
        Assert.Equal((false, false), (Panel.SceneObject.IsActiveSelf, Panel.QuestCompleteVfx.IsPlaying));
    }

    [Theory]
    [InlineData("Dart")]
    [InlineData("Columns")]
    public void A_defeat_undoes_nothing_that_was_done_for_a_quest(string name)
    {
        Player.progress.level = 2;
        Newcomer.Add("Bannerfish", new Vector3(60, 0, 0));
        QuestSpawner.Required.StartNewQuest(QuestManager.Required.NameToQuest[name]);
        Quest.CurProgress = 1;
        var health = Player.combat.damageTaker;
        (health.CurHealth, health.CurLifeState) = (0, EntityLifeState.Destroyed);
        // Gives the defeat 2.5 seconds to run its course before Enter brings the player back to
        // life.
        Frames(25, 0.1f);
        Press(KeyCode.Enter);
        Assert.True(health.IsAlive);
        Assert.Equal((name, 1), (Quest.Name, Quest.CurProgress));
    }

    /// <summary>Whoever plays by keys sees them at no other time, and had forgotten which they were.</summary>
    [Fact]
    public void The_buttons_to_rise_and_sink_come_back_when_the_card_leads_up_or_down()
    {
        // Using the key once makes the buttons fade, so the test starts from the state in which
        // they have to come back.
        Press(KeyCode.Space, 10, after: 60);
        var depth = Scenes.FindAll<KeyedControl>().Find(static control => control.Name == "Depth")!.Group;
        Assert.InRange(depth.Alpha, 0, 0.1f);
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        var errand = new SceneObject("Glitter").Add(new Errand());
        QuestSpawner.Required.StartNewQuest(errand);
        Errand.OpenCard();
        AssertLeads(height: 0, isByDepth: false);
        AssertLeads(height: 12, isByDepth: true);
        // It lies on the ground: down a slope it gets only by swimming on.
        AssertLeads(height: -12, isByDepth: false);
        // Rising first puts more water below the player. Even so, a goal 12 metres down and 10
        // aside does not call for sinking, while one 4 down and just 3 aside does.
        Press(KeyCode.Space, 60, after: 0);
        AssertLeads(height: -12, isByDepth: false);
        Press(KeyCode.Space, 60, after: 0);
        AssertLeads(height: -4, isByDepth: true, aside: 3);
        // What is done leads nowhere.
        errand.CompleteQuest();
        Seconds(4.5f);
        Assert.InRange(depth.Alpha, 0, 0.1f);

        // The goal is set from where the player is now, so the heights are differences and hold
        // after the player has risen. Two seconds let the buttons fade in or out.
        void AssertLeads(float height, bool isByDepth, float aside = 10)
        {
            errand.Goal = Player.movement.Position + new Vector3(aside, height, 0);
            Seconds(2);
            Assert.Equal(isByDepth, depth.Alpha > 0.9f);
        }
    }

    /// <summary>One wants to see whether a blow has counted.</summary>
    [Fact]
    public void The_card_stays_in_a_fight_whose_blows_it_counts()
    {
        PlayerSpawner.Player!.SceneObject.SetActive(false);
        Player.progress.level = 2;
        Newcomer.Add("Bannerfish", new Vector3(60, 0, 0));
        QuestSpawner.Required.StartNewQuest(QuestManager.Required.NameToQuest["Dart"]);
        Panel.FoldingPanel.SetState(FoldingPanel.State.Opened);
        Seconds(0.4f);
        Player.combat.IsInCombat = true;
        Seconds(1);
        // For another quest the card would be closed 0.4 seconds into the fight, as the next test
        // shows. This one counts hits, so it is still open after a whole second.
        Assert.Equal(FoldingPanel.State.Opened, Panel.FoldingPanel.CurState);
    }

    [Fact]
    public void The_card_makes_room_for_a_fight_and_comes_back_after_it()
    {
        // Its senses would end the fight.
        PlayerSpawner.Player!.SceneObject.SetActive(false);
        // Opened by hand before the fight, so there is an open card to come back to.
        Press(KeyCode.Tab);
        Seconds(0.4f);
        Player.combat.IsInCombat = true;
        Seconds(0.4f);
        Assert.Equal(FoldingPanel.State.Closed, Panel.FoldingPanel.CurState);
        Player.combat.IsInCombat = false;
        Seconds(0.4f);
        Assert.Equal(FoldingPanel.State.Opened, Panel.FoldingPanel.CurState);

        // One fight may follow the other faster than the card slides.
        var card = Panel.Transform.Rectangle!;
        // Each change comes after 0.15 seconds, while the card is still on its way, so it turns
        // round four times. The last one is a fight, and the card has to end closed at exactly 0,
        // with nothing left over from the broken slides.
        foreach (bool isFighting in (ReadOnlySpan<bool>)[true, false, true, false, true])
        {
            Player.combat.IsInCombat = isFighting;
            Seconds(0.15f);
        }
        Seconds(0.4f);
        Assert.Equal((FoldingPanel.State.Closed, 0f), (Panel.FoldingPanel.CurState, card.AnchoredPosition.X));
        Player.combat.IsInCombat = false;
        Seconds(0.4f);
        // Open, the card stands its own width to the left of its closed place.
        Assert.Equal((FoldingPanel.State.Opened, -card.Rect.Width), (Panel.FoldingPanel.CurState, card.AnchoredPosition.X));

        // A window may come while it is on its way.
        Player.combat.IsInCombat = true;
        // Stops the slide halfway by opening the settings. After the return to the game the card
        // must still find its way to the fully open place.
        Seconds(0.15f);
        SettingsWindow.Required.Open();
        Seconds(1);
        GameWindow.Required.Open();
        Assert.Equal(1, Time.Scale);
        Player.combat.IsInCombat = false;
        Seconds(0.8f);
        Assert.Equal((FoldingPanel.State.Opened, -card.Rect.Width), (Panel.FoldingPanel.CurState, card.AnchoredPosition.X));

        // What is done in a fight is told at once, but not until its end.
        Player.combat.IsInCombat = true;
        Seconds(0.4f);
        Quest.CompleteQuest();
        // The news of the completed quest keeps the card open for 3 seconds of the fight, and by 5
        // it has closed. The end of the fight does not bring it back, as the quest is done.
        Seconds(3);
        Assert.Equal(FoldingPanel.State.Opened, Panel.FoldingPanel.CurState);
        Seconds(2);
        Assert.Equal(FoldingPanel.State.Closed, Panel.FoldingPanel.CurState);
        Player.combat.IsInCombat = false;
        Seconds(0.4f);
        Assert.Equal(FoldingPanel.State.Closed, Panel.FoldingPanel.CurState);
    }

    [Fact]
    public void The_key_to_read_the_card_does_not_shut_one_that_has_just_opened_by_itself()
    {
        Press(KeyCode.Tab);
        Seconds(0.4f);
        // Its senses would end the fight.
        PlayerSpawner.Player!.SceneObject.SetActive(false);
        Player.combat.IsInCombat = true;
        Seconds(0.4f);
        Player.combat.IsInCombat = false;
        // The card has come back by itself 0.6 seconds ago. A Tab this soon was probably meant to
        // open it, so it changes nothing. The next one, a second later, closes it.
        Seconds(0.6f);
        Press(KeyCode.Tab);
        Seconds(1);
        Assert.Equal(FoldingPanel.State.Opened, Panel.FoldingPanel.CurState);
        Press(KeyCode.Tab);
        Seconds(0.4f);
        Assert.Equal(FoldingPanel.State.Closed, Panel.FoldingPanel.CurState);
        // Opened by hand it is shut by hand at once.
        Press(KeyCode.Tab);
        Seconds(0.4f);
        Press(KeyCode.Tab);
        Seconds(0.4f);
        Assert.Equal(FoldingPanel.State.Closed, Panel.FoldingPanel.CurState);
    }

    /// <summary>The card hides the body, but not that there is somebody.</summary>
    [Fact]
    public void The_sign_of_whoever_is_behind_the_card_stands_beside_it()
    {
        Press(KeyCode.Tab);
        Seconds(0.4f);
        Player.combat.detectability = 0;
        var fish = Newcomer.Add("Bannerfish", new Vector3(0, 2, 12));
        var card = Panel.Transform.Rectangle!.ScreenRect;
        // Leads the fish behind the card from its left edge towards the right, at a tenth of its
        // height and 20 metres from the camera. At i = 60 it is behind the middle.
        for (int i = 0; i < 120; i++)
        {
            var (eye, way) = Camera.Main!.ScreenToRay(card.Min + (card.Size * new Vector2(i / 120f, 0.1f)));
            fish.Transform.Position = eye + (way * 20);
            Frames(1);
            // It comes softly.
            if (i < 40) { continue; }
            var sign = Scenes.FindFirst<NpcPanel>()!;
            Assert.InRange(sign.CurAlpha, 0.5f, 1);
            // An overlap of up to 1 unit in width or height is let pass, so a sign that just
            // touches the card is not counted as hidden.
            Assert.False(sign.ScreenPlace.Intersection(card) is { Width: > 1, Height: > 1 }, $"{sign.ScreenPlace} is below {card}");
        }
    }

    [Fact]
    public void To_skip_is_offered_again_only_after_a_while()
    {
        // With 6 seconds to wait, the bar still runs about 3.9 seconds after the tap, and after
        // 2.5 more, at about 6.4, the button is back.
        QuestManager.Required.SkipQuestCooldown = 6;
        Press(KeyCode.Tab);
        Seconds(0.4f);
        var skip = Find<QuestSkipPanel>();
        Pointers.Tap(CenterOf(skip.SkipButton.Get<Button>()));
        Seconds(0.5f);
        // Skipping leaves no quest at all for the moment, and the panel is hidden with it.
        Assert.Equal((null, false), (QuestSpawner.Required.ActiveQuest, Panel.SceneObject.IsActive));

        Seconds(3);
        Press(KeyCode.Tab);
        Seconds(0.4f);
        Assert.Equal((false, true), (skip.SkipButton.IsActive, skip.SkipCooldownBar.SceneObject.IsActive));
        Seconds(2.5f);
        Assert.Equal((true, false), (skip.SkipButton.IsActive, skip.SkipCooldownBar.SceneObject.IsActive));
    }

    [Fact]
    public void A_hunt_shows_its_prey_in_the_players_language()
    {
        Newcomer.Add("Turtle", new Vector3(30, 0, 30));
        var hunt = QuestManager.Required.NameToQuest["Hunt"];
        // Lowered so that a new player may get the hunt. The turtle added above becomes its prey.
        hunt.minLevel = 1;
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        QuestSpawner.Required.StartNewQuest(hunt);
        Assert.Contains("Hunt: Turtle", Words);
        Assert.True(Panel.ArchetypeIcon.SceneObject.IsActive);
        // The language changes while the card is showing, and its words have to follow without a
        // new quest.
        Texts.Language = "Russian";
        Assert.Contains("Охота: Черепаха", Words);
        hunt.CompleteQuest();
        Assert.Equal(["Задание выполнено!", "Охота: Черепаха"], Words);
    }

    /// <summary>
    /// Holds the key down for the whole time and lets it go, so each call is one unbroken stretch
    /// of swimming.
    /// </summary>
    private static void Swim(float seconds)
    {
        Keys.Press(KeyCode.W);
        Seconds(seconds);
        Keys.Release(KeyCode.W);
    }

    /// <summary>
    /// Counts 60 frames to the second, so 0.15 seconds are 9 frames. Rounding comes before the
    /// cast, which would otherwise cut a product just below a whole number down by one frame.
    /// </summary>
    private static void Seconds(float seconds) => Frames((int)MathF.Round(seconds * 60));
}
