/*
 * Drives an AdsController by hand from both sides: the tests ask it for shows as the game would
 * and report the outcome to its listener as an advertising service would. Exchange only notes what
 * the controller asks for, so nothing happens until a test reports it. The list of answers shows
 * who was told what, and how often.
 */
namespace Shoalkin.Game.Tests.Core.Services;

public class AdsControllerTests : WorldTest
{
    private readonly Exchange exchange = new();
    private readonly AdsController ads;
    private readonly List<bool> answers = [];

    public AdsControllerTests()
    {
        ads = new SceneObject("Ads").Add<AdsController>();
        ads.Construct(exchange);
    }

    private IAdvertisingListener Listener => ads;

    private void Begin()
    {
        ads.Initialize();
        Listener.OnInitializationComplete();
        Listener.OnAdLoaded(AdsController.InterstitialId);
        Listener.OnAdLoaded(AdsController.RewardedId);
        // Forgets the loads asked for during the start, so that the lists compared later hold only
        // what the test itself brings about.
        exchange.Asked.Clear();
    }

    [Theory]
    [InlineData(false, ShowCompletionState.Skipped, true)]
    [InlineData(false, ShowCompletionState.Completed, true)]
    [InlineData(false, ShowCompletionState.Unknown, false)]
    [InlineData(true, ShowCompletionState.Skipped, false)]
    [InlineData(true, ShowCompletionState.Completed, true)]
    public void Only_a_reward_asks_for_the_end_to_be_seen(bool isRewarded, ShowCompletionState state, bool isWatched)
    {
        // A show without a reward counts as watched even when skipped, one with a reward only when
        // completed. An Unknown end does not count.
        Begin();
        var shown = new List<bool>();
        AdsController.AdShown += (_, e) => shown.Add(e.isRewarded);
        string id = isRewarded ? AdsController.RewardedId : AdsController.InterstitialId;

        ads.ShowAd(isRewarded, answers.Add);
        // ShowAd only starts the show; the answer has to wait for the report of its end.
        Assert.Empty(answers);
        Listener.OnShowCompleted(id, state);
        Assert.Equal([isWatched], answers);
        Assert.Equal([isRewarded], shown);
        Assert.Equal([$"show {id}", $"load {id}"], exchange.Asked);
    }

    [Fact]
    public void Whoever_waits_for_a_show_that_fails_is_told_once()
    {
        Begin();
        ads.ShowAd(true, answers.Add);
        Listener.OnShowFailed(AdsController.RewardedId, "torn", "the film");
        Assert.Equal([false], answers);
        Assert.Equal($"load {AdsController.RewardedId}", exchange.Asked[^1]);

        // Shown without anybody waiting. Were the earlier callback still held, this end would add
        // a second answer.
        ads.ShowAd(false);
        Listener.OnShowCompleted(AdsController.InterstitialId, ShowCompletionState.Completed);
        Assert.Equal([false], answers);
    }

    [Fact]
    public void The_one_who_was_told_can_show_the_next_at_once()
    {
        Begin();
        // The callback asks for the next show while the first is still being reported. The
        // controller must let go of the old callback before it calls it, or it would drop the new
        // one and the second end would reach nobody.
        ads.ShowAd(true, _ => ads.ShowAd(true, answers.Add));
        Listener.OnShowCompleted(AdsController.RewardedId, ShowCompletionState.Completed);
        Assert.Empty(answers);
        Listener.OnShowCompleted(AdsController.RewardedId, ShowCompletionState.Completed);
        Assert.Equal([true], answers);
    }

    [Fact]
    public void What_could_not_be_loaded_is_tried_again_after_half_a_minute_of_play()
    {
        Begin();
        Listener.OnAdFailedToLoad(AdsController.RewardedId, "none", "left");
        ads.ShowAd(true, answers.Add);
        Assert.Equal([false], answers);

        Time.Scale = 0;
        // 40 seconds with time halted must not count. Then 299 frames make 29.9 seconds and bring
        // no load, and three more pass the 30.
        Frames(400, 0.1f);
        Time.Scale = 1;
        Frames(299, 0.1f);
        // Also shows that the refused ShowAd never reached the service.
        Assert.Empty(exchange.Asked);
        Frames(3, 0.1f);
        Assert.Equal([$"load {AdsController.RewardedId}"], exchange.Asked);
    }

    /// <summary>Answers nothing by itself.</summary>
    private sealed class Exchange : IAdvertisingService
    {
        public List<string> Asked { get; } = [];

        public void Initialize(string gameId, IAdvertisingListener listener) { }

        public void Load(string placementId) => Asked.Add($"load {placementId}");

        public void Show(string placementId) => Asked.Add($"show {placementId}");
    }
}
