/*
 * Furnishes two loaded scenes alike and checks that SceneGraphicSwitcher shows the graphics of the
 * active one alone. Each scene has a lamp that should follow the changes and a ghost that was
 * disabled beforehand and must stay so. The switcher reaches them through the
 * SceneSwitchGraphicTag on their common root.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

public class SceneGraphicSwitcherTests : WorldTest
{
    [Fact]
    public void Of_two_loaded_scenes_only_the_active_one_shows_and_what_was_off_stays_off()
    {
        var (menuLamp, menuGhost) = Furnish(Scenes.Active = Scenes.Create(SceneChanger.SceneData.menuSceneName));
        var (seaLamp, seaGhost) = Furnish(Scenes.Create("Sea"));
        new SceneObject("Scenes").Add(new SceneChanger
        {
            AllScenes = [new("Sea", SceneChanger.SceneId.Main), new(SceneChanger.SceneData.menuSceneName, SceneChanger.SceneId.Menu)],
        });
        new SceneObject("Graphics").Add<SceneGraphicSwitcher>();

        Frames(1);
        Assert.Equal((false, true), (menuLamp.Enabled, seaLamp.Enabled));
        Input.OnToMainMenuPressed();
        Assert.Equal((true, false), (menuLamp.Enabled, seaLamp.Enabled));
        Input.OnStartGamePressed();
        Assert.Equal((false, true), (menuLamp.Enabled, seaLamp.Enabled));
        Assert.False(menuGhost.Enabled || seaGhost.Enabled);
    }

    private static (Light Lamp, Renderer Ghost) Furnish(Scene scene)
    {
        var root = new SceneObject("Things");
        root.MoveTo(scene);
        root.Add<SceneSwitchGraphicTag>();
        // The lamp sits on an inactive object, so the switcher has to find components there as
        // well.
        return (root.AddChild("Lamp", active: false).Add<Light>(), root.AddChild("Ghost").Add(new MeshRenderer { Enabled = false }));
    }
}
