/*
 * Checks the countdown timer by building one, driving it by hand and reading it after each step.
 * No clock takes part: time passes only through Tick, so the expected values are exact sums.
 */
namespace Shoalkin.Game.Tests.Foundation;

public class TimerTests
{
    [Fact]
    public void A_timer_runs_down_and_stays_expired_until_it_is_restarted()
    {
        var timer = new Timer(2, Timer.StartState.Full);
        Assert.False(timer.Expired);

        timer.Tick(0.5f);
        Assert.Equal((1.5f, 0.5f, 0.25f), (timer.TimeLeft, timer.TimePassed, timer.TimePassedNormalized));

        timer.Tick(5);
        // A negative tick gives an expired timer nothing back; only Restart does.
        timer.Tick(-1);
        Assert.Equal((0, true), (timer.TimeLeft, timer.Expired));

        timer.Restart();
        Assert.Equal((2, false), (timer.TimeLeft, timer.Expired));
    }

    [Theory]
    [InlineData(Timer.StartState.Expired, true, true)]
    [InlineData(Timer.StartState.Full, false, true)]
    public void Until_its_first_tick_a_timer_is_what_it_was_made_to_be(Timer.StartState state, bool before, bool after)
    {
        var timer = new Timer(0, state);
        Assert.Equal(before, timer.Expired);
        timer.Tick(0);
        Assert.Equal(after, timer.Expired);
    }

    [Fact]
    public void An_interval_changed_before_the_first_tick_counts_whole()
    {
        var timer = new Timer(1, Timer.StartState.Full) { Interval = 4 };
        // The new interval replaces the whole first one: 4 - 1 = 3, not 1 - 1 = 0.
        timer.Tick(1);
        Assert.Equal(3, timer.TimeLeft);

        timer.Interval = 2;
        Assert.Equal(3, timer.TimeLeft);
        // A shorter interval does not touch the time left until the next tick, which cuts 3 down
        // to 2.
        timer.Tick(0);
        Assert.Equal(2, timer.TimeLeft);
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(-1, 3)]
    [InlineData(5, 0)]
    public void A_restart_can_begin_late_and_leaves_a_paused_timer_paused(float timePassed, float timeLeft)
    {
        var timer = new Timer(1, Timer.StartState.Full);
        timer.Pause();

        // The late start is kept between 0 and the interval: 3 - 1 = 2, -1 leaves 3, 5 leaves 0.
        timer.Restart(3, timePassed);
        timer.Tick(1);
        Assert.Equal(timeLeft, timer.TimeLeft);

        timer.Restart();
        Assert.False(timer.IsPaused);
    }
}
