/*
 * Plays through the game's windows the way a player would. Two tables, for the reef and the
 * forest, pair each window with the action that brings it up and the buttons expected to lead
 * elsewhere. A test enters one of the worlds first and then hands the rows to FindWays, which taps
 * the buttons one by one and notes where each led, so that the result can be compared with the
 * table as text. The other tests hold a key while a window leaves and look for unreadable text on
 * the reef's windows.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

/// <summary>A player presses whatever there is to press, and always finds the way back.</summary>
public class WindowWayTests : WorldTest
{
    /// <summary>Each window with where its buttons lead. All other buttons leave it open.</summary>
    private static readonly (string Window, string Ways, Action Open)[] reef =
    [
        ("Game", "Menu > Menu, Map > Map", static () => Go(inMenu: false, GameWindow.Required)),
        ("Map", "Close > Game", static () => Go(inMenu: false, MapWindow.Required)),
        ("Hints", "Close > Game", static () => Go(inMenu: false, HintsWindow.Required)),
        ("Menu", "Play > Game, Skins > Skin, Talents > Talents, Achievements > Achievements, Settings > Settings, Privacy > Privacy", static () => Go(inMenu: true, MenuWindow.Required)),
        ("Skin", "Back > Menu", static () => Go(inMenu: true, SkinWindow.Required)),
        ("Talents", "Close > Menu", static () => Go(inMenu: true, TalentsWindow.Required)),
        ("Achievements", "Close > Menu", static () => Go(inMenu: true, AchievementsWindow.Required)),
        ("Settings", "Close > Menu", static () => Go(inMenu: true, SettingsWindow.Required)),
        ("Privacy", "Back > Menu", static () => Go(inMenu: true, PrivacyPolicyWindow.Required)),
        ("Level", "Take > Game, Both > Game", static () =>
        {
            Go(inMenu: false, GameWindow.Required);
            // The level window is not opened directly: a hundred percent of experience has to
            // bring it up, and 60 frames of 0.1 seconds leave it six seconds to do so.
            Model.Resolve<PlayerLevelController>().AddXpPercent(100, XpOrigin.Quest, allowBonusXp: false);
            Frames(60, 0.1f);
        }),
        ("Death", "Return > Game", static () =>
        {
            Go(inMenu: false, GameWindow.Required);
            // Health and life state are set together, so the death window has to follow from the
            // player's state.
            var health = Model.Resolve<PlayerModel>().combat.damageTaker;
            (health.CurHealth, health.CurLifeState) = (0, EntityLifeState.Destroyed);
            Frames(60, 0.1f);
        }),
    ];

    /// <summary>
    /// The rows hold lambdas so that `Required` is looked up when a row is opened and not when the
    /// table is built. The order of the buttons in a row counts, since the comparison is plain
    /// text.
    /// </summary>
    private static readonly (string Window, string Ways, Action Open)[] forest =
    [
        ("Game", "Buff > Effect, Menu > Menu, Map > Map", static () => Go(inMenu: false, GameWindow_Legacy.Required)),
        ("Map", "Close > Game", static () => Go(inMenu: false, MapWindow.Required)),
        ("Hints", "Close > Game", static () =>
        {
            Go(inMenu: false, GameWindow_Legacy.Required);
            HintsWindow.Required.Open("Introduction");
        }),
        ("Menu", "Play > Game, Skins > Skin, Talents > Talents, Achievements > Achievements, Settings > Settings, Privacy > Privacy", static () => Go(inMenu: true, MenuWindow_Legacy.Required)),
        ("Skin", "Back > Menu", static () => Go(inMenu: true, SkinWindow.Required)),
        ("Talents", "Close > Menu", static () => Go(inMenu: true, TalentsWindow.Required)),
        ("Achievements", "Close > Menu", static () => Go(inMenu: true, AchievementsWindow.Required)),
        ("Settings", "Close > Menu", static () => Go(inMenu: true, SettingsWindow.Required)),
        ("Privacy", "Back > Menu", static () => Go(inMenu: true, PrivacyPolicyWindow.Required)),
        ("Chest", "Back > Game", static () =>
        {
            Go(inMenu: false, GameWindow_Legacy.Required);
            CheatManager.Required.GetKeyAndChest();
            Frames(10);
            ChestWindow.Required.Open();
        }),
        ("Effect", "Return > Game", static () =>
        {
            Go(inMenu: false, GameWindow_Legacy.Required);
            EffectWindow.Required.OpenBySpell(Clearing.Wolf.SpellController.Spells[0], isOpeningByPlayer: true);
        }),
        ("Child offer", "Yes > New child, No > Game", static () => Go(inMenu: false, ChildOfferWindow.Required)),
        ("Extra child", "Yes > New child, No > Game", static () => Go(inMenu: false, ExtraChildWindow.Required)),
        ("Cheerfulness", "Back > Game, Menu > Menu", static () => Go(inMenu: false, CheerfulEndWindow.Required)),
        ("Level", "Take > Game, Both > Game", static () =>
        {
            Go(inMenu: false, GameWindow_Legacy.Required);
            // Visits raise the level, so the last choice is moved up to the present level first
            // and each visit starts from the same distance.
            TalentManager_Legacy.Required.lastTalentChooseLevel = PlayerManager_Legacy.Required.level;
            PlayerManager_Legacy.Required.AddExperiencePercent(100, PlayerManager_Legacy.ExperienceOrigin.Other, allowBonusExperience: false);
            Frames(60, 0.1f);
        }),
        ("Second breath", "Get up > Game, Give up > Death", static () =>
        {
            Go(inMenu: false, GameWindow_Legacy.Required);
            // FindWays opens this row once for each button, and a cooldown left from the visit
            // before would keep the offer away.
            AdManager_Legacy.Required.secondBreathCooldown = 0;
            Clearing.Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.None, 1000, null);
            Frames(60, 0.1f);
        }),
        ("Death", "Return > Game", static () =>
        {
            Go(inMenu: false, GameWindow_Legacy.Required);
            // Dies outright, where the row above takes damage and is offered a second breath
            // first.
            Clearing.Wolf.DamageTaker.Die(withAnimation: false);
            Frames(60, 0.1f);
        }),
    ];

    private static Container Model => ProjectContext.Container!;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_button_does_what_it_says_and_all_ways_lead_home(bool isForest)
    {
        if (isForest)
        {
            EnterForest();
            // Many of its buttons want a new card.
            Scenes.FindFirst<TipCards>()!.RewardPause = 0;
        }
        else { EnterReef(); }
        LevelWindow.Required.LevelsBetweenBoth = 1;
        var rows = isForest ? forest : reef;
        var found = new List<string>();
        foreach (var (name, _, open) in rows) { found.Add($"{name}: {FindWays(name, open)}"); }
        // Joined into one text, so that a failure shows the ways of all windows and not just the
        // first that differs.
        Assert.Equal(string.Join("\n", rows.Select(static row => $"{row.Window}: {row.Ways}")), string.Join("\n", found));
    }

    /// <summary>Whoever comes back into a fight is in a hurry: the key goes down while the window still leaves.</summary>
    [Theory]
    [InlineData(false, KeyCode.M, 0)]
    [InlineData(false, KeyCode.M, 1)]
    [InlineData(false, KeyCode.Escape, 0)]
    [InlineData(false, KeyCode.Escape, 1)]
    [InlineData(false, KeyCode.Escape, 5)]
    [InlineData(true, KeyCode.M, 1)]
    [InlineData(true, KeyCode.Escape, 1)]
    public void A_key_held_on_the_way_back_from_a_window_steers(bool isForest, KeyCode window, int framesLater)
    {
        if (isForest) { EnterForest(); }
        else { EnterReef(); }
        // The first press opens the window and the second sends it away; framesLater then picks
        // the moment of its leaving at which W goes down.
        Press(window);
        Frames(60);
        Press(window);
        Frames(framesLater);
        Keys.Press(KeyCode.W);
        // W stays down throughout and is not pressed again, so a press swallowed by the leaving
        // window would still show here as no movement.
        Frames(90);
        Assert.Equal(Vector2.UnitY, Tovik.Input.MoveInput);
        Keys.Release(KeyCode.W);
        Frames(30);
        Assert.Equal(Vector2.Zero, Tovik.Input.MoveInput);
    }

    [Theory]
    [MemberData(nameof(Readability.Screens), MemberType = typeof(Readability))]
    public void Everything_on_the_screen_of_the_reef_can_be_read(string language, int width, int height)
    {
        Screen.Resize(width, height);
        EnterReef();
        Texts.Language = language;
        var faults = new List<string>();
        foreach (var (name, _, open) in reef)
        {
            open();
            Frames(40);
            // Faults are gathered from all windows under their names before anything is asserted,
            // so one run lists them together.
            faults.AddRange(Readability.FindFaults().Select(fault => $"{name}: {fault}"));
        }
        Assert.Equal("", string.Join("\n", faults));
    }

    /// <summary>
    /// Returns the ways out of one window, such as "Menu &gt; Menu, Map &gt; Map". A button that
    /// leaves the window open adds nothing. The window is opened afresh for each button, because
    /// the tap before may have led away from it.
    /// </summary>
    private static string FindWays(string name, Action open)
    {
        var ways = new List<string>();
        // The number of buttons is known only once the window is open, so 1 lets the first round
        // start. With three buttons the loop runs for i = 0, 1 and 2; with none it breaks off in
        // the first round.
        int count = 1;
        for (int i = 0; i < count; i++)
        {
            open();
            // One comes with a flash that keeps everybody from its buttons.
            Frames(60);
            var window = Window.CurWindow!;
            // The wrong window ends the search, and this text then stands in the result in place
            // of the ways.
            if (NameOf(window) != name) { return $"{NameOf(window)} in its place"; }
            // Only buttons that can be used at this moment count. "Quit" is passed over, which is
            // why no table names it.
            var buttons = window.SceneObject.FindAllInChildren<Button>().FindAll(static button => button is { IsActiveAndEnabled: true, IsInteractable: true } && button.Name != "Quit");
            count = buttons.Count;
            if (i >= count) { break; }
            var place = buttons[i].Rectangle.ScreenRect.Center;
            // The tap below aims at a place on the screen and not at the button, so whatever
            // covers the button is reported first.
            if (Pointers.AreaAt(place) != buttons[i]) { ways.Add($"{buttons[i].Name} is covered"); }
            Pointers.Tap(place);
            Frames(5, 0.1f);
            if (Scenes.FindFirst<TipCard>() is not null) { ReadTip(); }
            // Half a second is enough between two windows of one scene. If none is open yet, or
            // the loading window still stands, four more seconds pass before the result is read.
            if (Window.CurWindow is not { IsOpened: true } or LoadingWindow) { Frames(40, 0.1f); }
            if (Window.CurWindow != window) { ways.Add($"{buttons[i].Name} > {NameOf(Window.CurWindow!)}"); }
            // Wherever the tap led, exactly one window may be open, and it has to be the current
            // one.
            if (!Window.CurWindow!.IsOpened || Window.Instances.Count(static window => window.IsOpened) != 1) { ways.Add("not one window"); }
        }
        // Buttons that share a name and a target become one entry, and a complaint without a
        // button's name appears once.
        return string.Join(", ", ways.Distinct());
    }

    private static void ReadTip()
    {
        Frames(60, 0.1f);
        Press(KeyCode.Enter);
        Frames(5, 0.1f);
    }

    private static string NameOf(Window window) => window.Name.Replace(" window", "");

    /// <summary>
    /// Opens a window in the scene it belongs to. The scene is changed only if another is active,
    /// and not asynchronously, so five frames are enough before the window opens.
    /// </summary>
    private static void Go(bool inMenu, Window window)
    {
        var scene = inMenu ? SceneChanger.SceneId.Menu : SceneChanger.SceneId.Main;
        if (SceneChanger.Required.CurActiveScene.Id != scene)
        {
            SceneChanger.Required.ChangeActiveScene(scene, async: false);
            Frames(5);
        }
        // After a visit to the death window the player may still be dead; without the respawn that
        // window would be due again during the next row.
        if (DeathWindow.Required.IsDue) { DeathWindow.Required.RespawnPlayer(); }
        window.Open();
    }

    private static void EnterReef()
    {
        GameScenes.Register();
        // Comes after GameScenes.Register because it puts a small scene in the place of Main: the
        // rules, a player and a map. Play then leads from the menu into it.
        Scenes.Register(GameScenes.Main, static _ =>
        {
            MainScene.BuildRules();
            PlayerBody.AddSpawner();
            AddMap();
        });
        Scenes.Active = Scenes.Load(GameScenes.Menu);
        Frames(5);
        MenuWindow.Required.Play();
        Frames(30);
    }

    private static void EnterForest() => Clearing.Start(fill: static () =>
    {
        AddMap();
        ForestLife.AddSpawners();
        ForestChests.AddSpawner();
        var points = new SceneObject("Chest points").Transform;
        // Four rows of five points, ten apart. The division is a whole one: i = 7 gives x = 2 * 10
        // - 20 = 0 and z = 1 * 10 - 15 = -5.
        for (int i = 0; i < 20; i++) { new SceneObject("Point", points) { Transform = { Position = new Vector3((i % 5 * 10) - 20, 0, (i / 5 * 10) - 15) } }.Add<ChestSpawnPoint>(); }
    });

    private static void AddMap() => new SceneObject("Map box") { Transform = { LocalScale = new Vector3(60) } }.Add<MapBox>();
}
