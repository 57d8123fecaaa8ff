/*
 * Runs the real main scene and follows an advertisement from the event that prompts it, over the
 * warning, to the tip card and its closing. AdManager decides when an unrequested card may come,
 * and AdsController shows it and answers whoever asked for a reward. The tests read the course of
 * events from one list, in which warnings and shows are noted in the order they happen. Each calls
 * Start first, which loads the scene and registers these listeners.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests.Core.Services;

/// <summary>The whole game with its tip cards.</summary>
public class AdvertisingTests : WorldTest
{
    private readonly List<string> heard = [];
    private GameWindow window = null!;

    private static AdManager Pacing => AdManager.Required;

    private static PlayerModel Player => ProjectContext.Container!.Resolve<PlayerModel>();

    private void Start(string settings = "{}")
    {
        // Written before the scene is loaded, so that the services find these settings when they
        // start.
        Application.Data.WriteText(ServiceSettings.FileName, settings);
        GameScenes.Register();
        Scenes.Register(GameScenes.Main, _ => MainScene.BuildRules());
        Scenes.Active = Scenes.Load(GameScenes.Main);
        AdManager.SkippableAdWarningStarted += (_, _) => heard.Add("warning");
        AdManager.SkippableAdWarningEnded += (_, _) => heard.Add("end of warning");
        AdsController.AdStarted += (_, _) => heard.Add("started");
        AdsController.AdShown += (_, _) => heard.Add("shown");
        Frames(10);
        window = GameWindow.Required;
    }

    /// <summary>
    /// Only announces the victory; no fight takes place.
    /// </summary>
    private static void WinFight() => Player.combat.NotifyIsInCombatStateChanged(PlayerCombatModel.ChangeCombatStateCause.WonFight);

    [Fact]
    public void A_won_fight_brings_a_card_after_a_warning_and_not_again_soon()
    {
        Start();
        Pacing.fightWinAd = true;
        // A new game begins with about 300 seconds of waiting, so the first victory brings
        // nothing.
        Assert.Equal(300, Pacing.skippableAdCooldownTimer, 1f);
        WinFight();
        Assert.Empty(heard);

        Pacing.skippableAdCooldownTimer = 0;
        WinFight();
        // 1.5 seconds bring the warning to one half, so it lasts 3 seconds in all.
        Frames(15, 0.1f);
        Assert.Equal(0.5f, Pacing.SkippableAdWarningNormalized, 0.01f);
        window.Close();
        // While the window is closed the warning stands still: these 3 seconds would otherwise
        // have ended it. After reopening, 1.6 seconds cover the 1.5 that were left.
        Frames(30, 0.1f);
        Assert.Equal(["warning"], heard);

        window.Open();
        Frames(16, 0.1f);
        Assert.Equal(["warning", "end of warning", "started"], heard);
        Assert.Equal((0, true), (Time.Scale, AudioListener.IsPaused));
        Press(KeyCode.Escape, held: 0);
        Assert.Equal("shown", heard[^1]);
        Assert.Equal((1, false), (Time.Scale, AudioListener.IsPaused));
        // The wait has begun anew with the card, so this victory adds nothing to the four entries.
        WinFight();
        Assert.Equal(4, heard.Count);
    }

    [Fact]
    public void Each_meal_asks_once()
    {
        Start();
        Pacing.eatAd = true;
        var satiety = Player.satiety;
        (satiety.isEating, satiety.normalizedEatTime) = (true, 0.4f);
        Pacing.skippableAdCooldownTimer = 0;
        // At 0.4 of the meal nothing is asked yet, at 0.6 it is, and further frames of the same
        // meal do not ask again.
        Frames(1);
        Assert.Empty(heard);
        satiety.normalizedEatTime = 0.6f;
        Frames(3);
        Assert.Equal(["warning"], heard);
        // Announces another meal while the eating time still stands at 0.6, which brings exactly
        // one more entry.
        satiety.NotifyEatingStarted(null!);
        Frames(3);
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void A_card_pays_as_soon_as_it_is_closed_and_the_next_comes_much_later()
    {
        Start();
        bool? paid = null;
        AdsController.Required.ShowAd(true, isWatched => paid = isWatched);
        Frames(5);
        // The reward is paid neither on opening nor while the card is up, but by closing it.
        Assert.Null(paid);
        Press(KeyCode.Escape, held: 0);
        Assert.True(paid);
        Assert.False(AdsController.Required.AdLoadStates[AdsController.AdPlacement.rewarded]);
        // 1300 seconds of play are enough for the next rewarded card to be ready.
        Frames(13_000, 0.1f);
        Assert.True(AdsController.Required.AdLoadStates[AdsController.AdPlacement.rewarded]);
    }

    [Fact]
    public void Unasked_for_no_tip_comes_twice()
    {
        Start();
        var seen = new List<string>();
        for (int i = 0; i < 30; i++)
        {
            AdsController.Required.ShowAd(false);
            // Once the tips have run out, ShowAd(false) brings no card and the remaining rounds
            // pass without one. Thirty rounds for 13 tips leave room for a repeat to show up.
            if (Scenes.FindFirst<TipCard>() is not { } card) { continue; }
            seen.Add(card.SceneObject.FindAllInChildren<LocalisedLabel>().Select(static text => text.Term).Single(static term => term.StartsWith("Tips/", StringComparison.Ordinal)));
            Press(KeyCode.Escape, held: 0);
        }
        Assert.Equal(13, seen.Count);
        Assert.Equal(13, seen.Distinct().Count());
    }

    [Fact]
    public void Turned_off_by_the_settings_there_is_never_a_card()
    {
        Start("""{ "advertising": false }""");
        // The attempt counts as ended although nothing was initialized, so whoever waits for its
        // end is not held up.
        Assert.True(AdsController.Required.IsInitializationAttemptEnded);
        Assert.False(AdsController.Required.IsInitialized);
        Assert.DoesNotContain(true, AdsController.Required.AdLoadStates.Values);
        bool? paid = null;
        AdsController.Required.ShowAd(true, isWatched => paid = isWatched);
        // The refusal comes within the call itself, as no frame has run since.
        Assert.False(paid);
        Assert.Null(Scenes.FindFirst<TipCard>());
    }
}
