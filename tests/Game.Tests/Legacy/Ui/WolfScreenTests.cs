/*
 * Checks that the bars, numbers and pictures on the wolf's screen follow experience and damage.
 * Both tests change the game through a manager or a damage taker, let frames pass for the display
 * to catch up, and read the panels fetched with Find.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class WolfScreenTests : WorldTest
{
    [Fact]
    public void Each_new_level_fills_the_bar_once()
    {
        Clearing.Start();
        var bar = Find<PlayerExperiencePanel>().ExperienceBar;
        int start = PlayerManager_Legacy.Required.level;
        PlayerManager_Legacy.Required.AddExperiencePercent(250, PlayerManager_Legacy.ExperienceOrigin.Other, allowBonusExperience: false);
        int falls = 0;
        float before = 0;
        for (int i = 0; i < 300; i++)
        {
            Frames(1);
            // 250 percent are two whole levels and a half. The bar starts over at each level, seen
            // as a drop of more than half between two frames, so two drops and a final 0.5 are
            // expected.
            if (bar.CurValuePart < before - 0.5f) { falls++; }
            before = bar.CurValuePart;
        }
        Assert.Equal((start + 2, 2), (PlayerManager_Legacy.Required.level, falls));
        Assert.Equal(0.5f, bar.CurValuePart, 2);
        Assert.Equal($"{start + 2}", Find<PlayerLevelPanel_Legacy>().LevelText!.Text);
    }

    [Fact]
    public void The_screen_tells_how_the_wolf_and_its_pack_are()
    {
        var wolf = Clearing.Start(fill: ForestLife.AddSpawners);
        Frames(2);
        var pack = Find<FlockHealthPanel_Legacy>();
        Assert.Equal("1", pack.FlockCountText.Text);

        wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.None, 40, null);
        var mate = FamilySpawner_Legacy.Required.SpawnedSpouse!.DamageTaker;
        mate.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.None, mate.MaxHealth / 2, null);
        Frames(3);
        Assert.True(Find<ChangeHealthPanel_Legacy>().Find<Image>()!.Enabled);
        Assert.Equal(60, Find<PlayerHealthPanel_Legacy>().HealthBar.TargetValue, 0);
        // The wolf stands at 60, but the pack's bar reads 0.5, the share of the mate alone.
        Assert.Equal(0.5f, pack.FlockHealthBar.TargetValuePart, 2);
    }

    private static T Find<T>() where T : Component => Scenes.FindFirst<T>(inactive: true)!;
}
