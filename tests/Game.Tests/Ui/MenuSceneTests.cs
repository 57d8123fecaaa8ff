/*
 * Checks the scene behind the main menu: the creature on show and the scenery around it. The first
 * test switches skin browsing on and off in the skin manager and looks up the body after each
 * change. The second starts a game and returns, noting at two events whether the scenery is still
 * active.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

public class MenuSceneTests : MenuTest
{
    private static SkinManager Skins => SkinManager.Required;

    [Fact]
    public void The_creature_wears_what_is_tried_on_and_moves_though_time_stands_still()
    {
        Assert.Equal("Garibaldi", FindBody().Name);
        // Kept to the end of the test, where the same animator must be back: browsing hides this
        // body and does not replace it.
        var body = FindBody().SceneObject.Get<Animator>();
        float before = body.CurrentState.NormalizedTime;
        Frames(10);
        Assert.Equal(0, Time.Scale);
        Assert.NotEqual(before, body.CurrentState.NormalizedTime);

        Skins.IsBrowsingSkins = true;
        Skins.BrowsedSkin = (PlayerManager.Instance, Skins.IdToSkin["Lionfish"]);
        Frames(1);
        Assert.Equal("Lionfish", FindBody().Name);
        Skins.IsBrowsingSkins = false;
        Frames(1);
        Assert.Same(body, FindBody().Animator);
    }

    [Fact]
    public void The_scenery_stays_until_there_is_a_player_and_comes_back_with_the_menu()
    {
        var switcher = MenuObjectsSwitcher.Required;
        var seen = new List<bool>();
        // Both handlers write into one list, so it holds the order as well: the scenery is still
        // there when the scene changes and gone when the player appears.
        SceneChanger.activeSceneChanged += _ => seen.Add(switcher.SceneObject.IsActive);
        PlayerSpawner.PlayerSpawned += () => seen.Add(switcher.SceneObject.IsActive);
        var sun = switcher.SceneObject.FindInChildren<Light>()!;

        Input.OnStartGamePressed();
        Frames(10);
        Assert.Equal([true, false], seen);
        Assert.False(sun.Enabled);
        Input.OnToMainMenuPressed();
        Assert.True(switcher.SceneObject.IsActive && sun.Enabled);
    }

    /// <summary>
    /// Fails on two bodies as well as on none, so each lookup also proves that the former skin has
    /// left the stage.
    /// </summary>
    private static CreatureBody FindBody() => Assert.Single(MenuObjectsSwitcher.Required.SceneObject.FindAllInChildren<CreatureBody>());
}
