/*
 * Plays the program through key presses and frames, to check that the ways between the menu scene
 * and the sea scene keep the creature, its health, its dying and the picture in order. A test
 * registers the scenes, loads the first scene or goes straight to the main one, and lets ten
 * frames pass before it acts. Keys then open and close windows, and AssertMenuShows and
 * AssertSeaShows say what must be true at either end: active scene, open window, speed of time and
 * what is in sight. Scenes, windows and models are reached through static members, so a test holds
 * little state of its own.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>The program as it starts, and the ways between its menu and the sea.</summary>
public class MenuAndSeaTests : WorldTest
{
    /// <summary>
    /// Resolved anew at each use, so after EndProgram and another start it is the model of the
    /// running program.
    /// </summary>
    private static PlayerModel Player => ProjectContext.Container!.Resolve<PlayerModel>();

    private static string ActiveScene => Scenes.Active.Name;

    [Fact]
    public void The_player_goes_from_the_menu_to_the_sea_and_back_as_often_as_it_likes()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.First);
        Frames(10);
        AssertMenuShows();
        Assert.False(PlayerSpawner.IsPlayerSpawned);

        Press(KeyCode.Enter);
        // Asked before any further frames are run, so the loading window has to open with the key
        // itself.
        Assert.True(LoadingWindow.Required.IsOpened);
        Frames(10);
        AssertSeaShows();
        var creature = PlayerSpawner.Player;
        // Nothing in this test lets the key go: the check in each round that the position has
        // changed counts on the creature still moving.
        Keys.Press(KeyCode.W);
        Frames(60);

        int objects = 0;
        for (int round = 0; round < 3; round++)
        {
            Press(KeyCode.Escape);
            AssertMenuShows();
            // Taken together and compared exactly after 120 frames: in the menu neither place,
            // hunger nor clock may move by even the smallest step.
            var before = (Player.movement.Position, Player.satiety.CurSatiety, Time.Now);
            Frames(120);
            Assert.Equal(before, (Player.movement.Position, Player.satiety.CurSatiety, Time.Now));

            // Both keys that lead back are tried: Enter in rounds 0 and 2, Escape in round 1.
            Press(round == 1 ? KeyCode.Escape : KeyCode.Enter);
            Assert.Equal(before.Now, Time.Now);
            // Nothing happens before it can be seen.
            Frames(20);
            AssertSeaShows();
            Assert.Same(creature, PlayerSpawner.Player);
            Frames(30);
            Assert.NotEqual(before.Position, Player.movement.Position);

            // Inactive components count too, so whatever a round leaves behind hidden is noticed.
            // The limit moves along: if round 0 counts 5000, round 1 may have 5100 at most, and
            // round 2 at most 100 more than round 1. Round 0 has nothing to be compared with.
            int now = Scenes.FindAll<Component>(inactive: true).Count;
            // A few creatures may have come into sight meanwhile.
            Assert.InRange(now, 1, round == 0 ? int.MaxValue : objects + 100);
            objects = now;
        }
    }

    /// <param name="frames">Between the deadly bite and the way to the menu.</param>
    /// <param name="isBusy">It bites itself in that moment.</param>
    [Theory]
    [InlineData(0, false)]
    [InlineData(2, true)]
    [InlineData(60, false)]
    public void Whoever_changes_its_look_while_it_dies_dies_in_the_new_one_and_lives_again(int frames, bool isBusy)
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var skins = SkinManager.Required;
        skins.CheatGetAllSkins();
        var health = PlayerSpawner.Player!.DamageTaker;
        if (isBusy) { Press(KeyCode.F); }
        health.Die();
        Frames(frames);

        Press(KeyCode.Escape);
        skins.SetSkinForAll(skins.Skins[1]);
        Frames(10);
        AssertMenuShows();
        // Time stands still in the menu, so the ten frames there must not carry the dying on, and
        // the new look must not end it either.
        Assert.Equal(EntityLifeState.Collapsing, health.CurLifeState);

        Press(KeyCode.Enter);
        Frames(240);
        Assert.True(DeathWindow.Required.IsOpened);
        Frames(120);
        Press(KeyCode.Enter);
        Assert.Equal(EntityLifeState.Active, health.CurLifeState);
    }

    /// <summary>The first look gives more health than the next one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_screen_lights_up_for_who_is_hurt_and_not_for_who_puts_on_another_look(bool isHurt)
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        // Health with the first look. The change has to take at least one point from it, say from
        // 100 to 99 or less, or the case without a wound would prove nothing about the panel.
        float before = Player.combat.damageTaker.MaxHealth;
        SkinManager.Required.CheatGetAllSkins();
        Press(KeyCode.Escape);
        SkinManager.Required.SetSkinForAll(SkinManager.Required.Skins[1]);
        Frames(10);
        Press(KeyCode.Enter);
        Assert.InRange(Player.combat.damageTaker.MaxHealth, 1, before - 1);
        if (isHurt) { Player.combat.damageTaker.CurHealth *= 0.9f; }
        bool isLit = false;
        // The light may be short, so it is looked for in each of 30 frames, and one sighting is
        // enough. The search takes in inactive panels, since a hidden one is the expected case.
        for (int i = 0; i < 30; i++)
        {
            Frames(1);
            isLit |= Scenes.FindFirst<ChangeHealthPanel>(inactive: true)!.Find<Image>()!.Enabled;
        }
        Assert.Equal(isHurt, isLit);
    }

    [Fact]
    public void Whoever_dies_on_the_way_to_the_menu_learns_it_back_in_the_sea_and_a_restart_revives_it()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        Press(KeyCode.Escape);
        // Sets the last state directly, with no collapse before it, while the menu is open. The
        // menu has to stay, and the defeat is told only after the way back.
        PlayerSpawner.Player!.DamageTaker.ChangeState(EntityLifeState.Destroyed);
        AssertMenuShows();
        Press(KeyCode.Enter);
        Assert.True(DeathWindow.Required.IsOpened);
        Loop.Quit();

        // A second start within the same test: scenes are registered and loaded again, and the
        // creature must then be alive although it was destroyed before.
        EndProgram();
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.First);
        Frames(10);
        AssertMenuShows();
        Press(KeyCode.Enter);
        Frames(10);
        AssertSeaShows();
        Assert.Equal(EntityLifeState.Active, Player.combat.damageTaker.CurLifeState);
    }

    /// <summary>Something may come up or go away with the deadly bite, or while the body still sinks.</summary>
    [Fact]
    public void A_defeat_always_leads_to_its_window_and_back_to_life()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var health = PlayerSpawner.Player!.DamageTaker;
        var levels = ProjectContext.Container!.Resolve<PlayerLevelController>();
        (string Name, Action Begin, KeyCode End)[] surprises =
        [
            ("tip", static () => AdsController.Required.ShowAd(isRewarded: true), KeyCode.Enter),
            ("map", static () => Press(KeyCode.M), KeyCode.M),
            ("menu", static () => Press(KeyCode.Escape), KeyCode.Enter),
            ("quest", static () => Press(KeyCode.Tab), KeyCode.Tab),
            // Its talents can wait.
            ("level", () => levels.AddXpPercent(100, XpOrigin.Quest, allowBonusXp: false), KeyCode.None),
        ];
        // Gathered instead of asserted at once, so that one run names all that fail among the 35
        // pairs of 5 surprises and 7 moments.
        var faults = new List<string>();
        foreach (var (name, begin, end) in surprises)
        {
            // Negative numbers put the surprise before the bite, the others after it. With -3 it
            // begins, three frames pass and the bite follows; with 20 the bite comes first and the
            // surprise 20 frames later; with 0 it follows the bite with no frames run between.
            foreach (int framesAfterBite in (ReadOnlySpan<int>)[-250, -3, -1, 0, 1, 20, 100])
            {
                if (framesAfterBite < 0) { begin(); }
                Frames(Math.Max(-framesAfterBite, 0));
                var bite = new DamageInfo(100_000, default, null, null);
                health.TakeDamage(ref bite);
                Frames(Math.Max(framesAfterBite, 0));
                if (framesAfterBite >= 0) { begin(); }
                Frames(3);
                // Dying cannot go on while time stands still, so a surprise that stops it is
                // closed with its own key. One that lets time run is left as it is.
                if (Time.Scale == 0) { Press(end); }
                Frames(240);
                if (!DeathWindow.Required.IsOpened) { faults.Add($"{name} {framesAfterBite}: {Window.CurWindow}"); }

                Frames(60);
                Press(KeyCode.Enter);
                if (!health.IsAlive) { faults.Add($"{name} {framesAfterBite}: dead for good"); }
                // A tip may tell what to do better.
                Press(KeyCode.Enter);
            }
        }
        Assert.Equal("", string.Join("\n", faults));
    }

    [Fact]
    public void Talents_are_chosen_beside_the_creature_and_then_the_sea_is_there_as_before()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.First);
        Frames(10);
        Press(KeyCode.Enter);
        Frames(10);
        ProjectContext.Container!.Resolve<PlayerLevelController>().AddXpPercent(100, XpOrigin.Other, allowBonusXp: false);
        Frames(400);
        Assert.True(LevelWindow.Required.IsOpened);
        // The window came up in the sea, yet the picture behind it has to be that of the menu
        // scene.
        AssertAllIsSeenIn(GameScenes.Menu);
        Press(KeyCode.D1);
        AssertSeaShows();
    }

    /// <summary>It says what is to the left and right of what one sees.</summary>
    [Fact]
    public void Help_with_a_quest_lies_over_the_sea()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.First);
        Frames(10);
        Press(KeyCode.Enter);
        Frames(10);
        HintsWindow.Required.Open();
        Frames(2);
        // AssertSeaShows would not do here, as it also asks for the game window and running time.
        AssertAllIsSeenIn(GameScenes.Main);
    }

    /// <summary>It closes over the sea, and the window shows the creature in the menu.</summary>
    [Fact]
    public void Whoever_comes_back_with_a_talent_to_choose_does_not_wait_behind_the_curtain()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.First);
        Frames(10);
        // Given while the menu still shows, so that the choice is already waiting when the sea is
        // entered.
        ProjectContext.Container!.Resolve<PlayerLevelController>().AddXpPercent(100, XpOrigin.Other, allowBonusXp: false);
        Press(KeyCode.Enter);
        Frames(600);
        Assert.True(LevelWindow.Required.IsOpened);
        Assert.False(Curtain.IsClosed);
    }

    private static void AssertMenuShows()
    {
        Assert.Equal((GameScenes.Menu, true, 0f), (ActiveScene, MenuWindow.Required.IsOpened, Time.Scale));
        AssertAllIsSeenIn(GameScenes.Menu);
        // A single body, so that neither a new look nor a repeated visit leaves a second creature
        // standing in the menu.
        Assert.Single(MenuObjectsSwitcher.Required.SceneObject.FindAllInChildren<CreatureBody>());
    }

    private static void AssertSeaShows()
    {
        Assert.Equal((GameScenes.Main, true, 1f), (ActiveScene, GameWindow.Required.IsOpened, Time.Scale));
        AssertAllIsSeenIn(GameScenes.Main);
    }

    /// <summary>Camera, ears, water and sun are those of the scene, and nothing of the other one is in sight.</summary>
    private static void AssertAllIsSeenIn(string scene)
    {
        Assert.Equal((scene, scene, scene), (Camera.Main!.SceneObject.Scene.Name, AudioListener.Current!.SceneObject.Scene.Name, Shoalkin.Engine.Graphics.Atmosphere.Current!.SceneObject.Scene.Name));
        foreach (var light in Light.Active) { Assert.Equal(scene, light.SceneObject.Scene.Name); }
        foreach (var renderer in Renderer.Active)
        {
            // Renderers of the other scene may stay active as long as their position is no nearer
            // than the far plane. Lights get no such allowance, as they are checked at any
            // distance.
            bool isInSight = Vector3.Distance(renderer.Transform.Position, Camera.Main.Transform.Position) < Camera.Main.Far;
            if (isInSight) { Assert.Equal(scene, renderer.SceneObject.Scene.Name); }
        }
    }
}
