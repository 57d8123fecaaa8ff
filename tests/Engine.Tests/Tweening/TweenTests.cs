/*
 * Covers the timing, order and ending of tweens and sequences, and the shape of eases, punches and
 * shakes. Callbacks write to a diary, frames of a fixed length move time on, and Diary() hands
 * over the entries since it was last asked. Tweens begin to play without being started, so a test
 * just creates them and runs frames.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine.Tests;

public class TweenTests : WorldTest
{
    /// <summary>
    /// A sixteenth is exact in binary, so sums of frames meet a duration exactly and progress such
    /// as 0.25 can be compared as text.
    /// </summary>
    private const float Frame = 1 / 16f;

    private readonly List<string> diary = [];

    /// <summary>
    /// Reading empties the diary, so a later assertion sees only what came after.
    /// </summary>
    private string Diary()
    {
        string text = string.Join(" ", diary);
        diary.Clear();
        return text;
    }

    [Fact]
    public void A_value_moves_from_where_it_is_after_the_delay_to_its_exact_end()
    {
        float value = 0;
        Tween.To(() => value, next => value = next, 0.3f, 2 * Frame).Delayed(2 * Frame).Eased(Ease.Linear).Then(() => diary.Add("there"));
        Frames(1, Frame);
        // Changed during the delay, to show that the start is read when the movement begins. Half
        // way, after frame 3, the value is 0.1 + (0.3 - 0.1) / 2 = 0.2.
        value = 0.1f;
        Frames(2, Frame);
        Assert.Equal(0.2f, value, 5);
        Assert.Equal("", Diary());
        Frames(2, Frame);
        Assert.Equal(0.3f, value);
        Assert.Equal("there", Diary());
    }

    [Fact]
    public void The_pause_stops_scaled_tweens_and_no_others()
    {
        var scaled = Tween.Run(10 * Frame, _ => diary.Add("scaled"));
        Tween.Run(10 * Frame, _ => diary.Add("unscaled")).Unscaled();
        // Ticks during the pause too, without being told to be unscaled.
        var ticker = Tween.EveryFrame(() => diary.Add("tick"));
        Time.Scale = 0;
        Frames(2, Frame);
        Assert.Equal("unscaled tick unscaled tick", Diary());
        Time.Scale = 1;
        ticker.Kill();
        Frames(1, Frame);
        Assert.Equal("scaled unscaled", Diary());
        Assert.True(scaled.IsPlaying);
        Assert.False(ticker.IsPlaying);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(100)]
    public void A_sequence_keeps_its_order_however_long_a_frame_is(int framesAtOnce)
    {
        // The long case runs one frame of 6.25 seconds, which must not be cut short.
        Time.MaxDelta = 100;
        var sequence = new Sequence()
            .Append(Tween.Run(3 * Frame, _ => { }).Then(() => diary.Add("first")))
            .Join(Tween.After(Frame, () => diary.Add("beside")))
            .AppendCall(() => diary.Add("call"))
            .Append(Tween.Run(0.1f, _ => { }).Then(() => diary.Add("second")))
            .Then(() => diary.Add("end"));
        Frames(100 / framesAtOnce, Frame * framesAtOnce);
        // Within one long frame, what stands side by side ends in the order in which it was added.
        Assert.Equal(framesAtOnce == 1 ? "beside first call second end" : "first beside call second end", Diary());
        Assert.False(sequence.IsPlaying);
    }

    [Fact]
    public void Completing_takes_the_last_steps_and_calls_even_out_of_a_step_while_killing_calls_nothing()
    {
        Sequence Flight() => new Sequence()
            .Append(Tween.Run(4 * Frame, progress => diary.Add($"rise {progress}")).Eased(Ease.Linear))
            .Append(Tween.Run(4 * Frame, progress => diary.Add($"fly {progress}")).Eased(Ease.Linear))
            .AppendCall(() => diary.Add("unpack"));

        var killed = Flight();
        Frames(1, Frame);
        // Neither the rest of the rise nor the flight nor the call may follow.
        killed.Kill();
        Frames(20, Frame);
        Assert.Equal("rise 0.25", Diary());

        var completed = Flight();
        Frames(1, Frame);
        completed.Complete();
        // The second call finds the sequence ended and adds nothing. The first brings the rise to
        // 1, then the flight, then makes the call.
        completed.Complete();
        Assert.Equal("rise 0.25 rise 1 fly 1 unpack", Diary());

        // Declared before it is assigned, because the step refers to the sequence it belongs to.
        Sequence? hasty = null;
        hasty = new Sequence()
            .Append(Tween.Run(4 * Frame, progress =>
            {
                diary.Add($"near {progress}");
                // Completing here runs the same step again with progress 1, which calls Complete
                // once more from the inside. That call must be ignored, or "unpack" would come
                // twice.
                hasty!.Complete();
            }).Eased(Ease.Linear))
            .AppendCall(() => diary.Add("unpack"));
        Frames(3, Frame);
        Assert.Equal("near 0.25 near 1 unpack", Diary());
    }

    [Fact]
    public void A_looped_sequence_begins_anew_from_the_same_values_and_can_be_rewound_and_restarted()
    {
        float value = 0;
        var sequence = new Sequence()
            .Append(Tween.To(() => value, next => value = next, 4, 4 * Frame).Eased(Ease.Linear))
            .AppendCall(() => diary.Add("round"));
        sequence.Looped(2);
        Frames(4, Frame);
        Assert.Equal((4, "round"), (value, Diary()));
        Frames(1, Frame);
        // The second round starts from 0 again, although the value stood at 4 when the first
        // ended.
        Assert.Equal((1, ""), (value, Diary()));
        sequence.Rewind();
        Frames(2, Frame);
        // Rewinding puts the start value back and also halts the sequence, since two frames leave
        // it at 0.
        Assert.Equal((0, ""), (value, Diary()));
        // Restart brings back both rounds, not just the one that was broken off; 20 frames are
        // ample for their 8.
        sequence.Restart();
        Frames(20, Frame);
        Assert.Equal((4, "round round"), (value, Diary()));
    }

    [Fact]
    public void It_survives_an_inactive_object_and_ends_quietly_with_a_destroyed_one()
    {
        var panel = new SceneObject("panel", active: false);
        var group = panel.Add(new CanvasGroup());
        var fade = group.FadeTo(0, 8 * Frame).Then(() => diary.Add("never"));
        Frames(1, Frame);
        float alpha = group.Alpha;
        // The fade has moved although the panel is inactive.
        Assert.InRange(alpha, 0.5f, 0.99f);
        panel.DestroyNow();
        Frames(20, Frame);
        // Destruction ends the fade where it stands, without the callback and without a fault.
        Assert.Equal((alpha, false, ""), (group.Alpha, fade.IsPlaying, Diary()));
    }

    [Fact]
    public void A_failing_step_is_logged_and_the_rest_goes_on()
    {
        Tween.Run(Frame, _ => throw new InvalidOperationException("slip")).Then(() => diary.Add("end"));
        Tween.EveryFrame(() => diary.Add("tick"));
        Frames(1, Frame);
        // The throwing step still counts as done, so its Then is called, and the other tween ticks
        // in the same frame.
        Assert.Equal("end tick", Diary());
        Assert.Single(TakeFaults());
    }

    [Fact]
    public void A_punch_swells_to_its_peak_swings_below_and_ends_where_it_began()
    {
        var transform = new SceneObject("notice").Transform;
        transform.LocalScale = new Vector3(2);
        transform.PunchScale(new Vector3(0.5f), 16 * Frame);
        // Both begin outside the range that the scale can reach, so the first frame replaces them.
        float most = 0, least = 9;
        for (int i = 0; i < 16; i++)
        {
            Frames(1, Frame);
            most = MathF.Max(most, transform.LocalScale.X);
            least = MathF.Min(least, transform.LocalScale.X);
        }
        // The peak is the full strength on top of the old scale, 2 + 0.5. The swing back goes
        // below 2 but by less than 0.5.
        Assert.Equal(2.5f, most, 3);
        Assert.InRange(least, 1.5f, 1.9f);
        Assert.Equal(new Vector3(2), transform.LocalScale);
    }

    [Fact]
    public void A_shake_stays_within_its_strength_and_ends_in_the_old_place()
    {
        var place = new Vector3(1, 2, 3);
        var transform = new SceneObject("bubble").Transform;
        transform.LocalPosition = place;
        transform.ShakePosition(new Vector3(1, 0, 0.1f), 30 * Frame);
        float most = 0;
        for (int i = 0; i < 30; i++)
        {
            Frames(1, Frame);
            var offset = transform.LocalPosition - place;
            most = MathF.Max(most, MathF.Abs(offset.X));
            // An axis of strength 0 must not move at all. Z has a little room for the rounding
            // that comes from adding to 3 and subtracting again.
            Assert.True(MathF.Abs(offset.X) <= 1 && offset.Y == 0 && MathF.Abs(offset.Z) <= 0.101f, $"{offset}");
        }
        // Without this a shake that never moves would pass.
        Assert.True(most > 0.2f, $"{most}");
        Assert.Equal(place, transform.LocalPosition);
    }

    [Fact]
    public void Every_ease_rises_from_exactly_0_to_exactly_1()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal((0, 1), (ease.At(0), ease.At(1)));
            for (int i = 1; i <= 50; i++)
            {
                // Strictly rising samples that end at exactly 1 rule out standing still and
                // overshooting at these points.
                Assert.True(ease.At(i / 50f) > ease.At((i - 1) / 50f), $"{ease} at {i}");
            }
        }
        // Half way the quadratic eases give 0.5 * 0.5 = 0.25 and its mirror 1 - 0.25; an in-out
        // ease passes through the middle.
        Assert.Equal((0.25f, 0.75f, 0.5f), (Ease.InQuadratic.At(0.5f), Ease.OutQuadratic.At(0.5f), Ease.InOutExponential.At(0.5f)));
    }

    [Fact]
    public void Steady_ticking_allocates_nothing()
    {
        int ticks = 0;
        Tween.EveryFrame(() => ticks++);
        Tween.Run(1, _ => ticks++).Looped();
        Frames(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Two calls a frame over 200 frames, the 100 for warming up included.
        Assert.Equal(400, ticks);
    }
}
