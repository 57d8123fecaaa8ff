/*
 * Checks how a Timeline drives a curve, timed calls and a clip, moved either by frames of the
 * world or directly by Advance. Most tests share the three-second timeline from Make, which writes
 * into calls and volume. xUnit makes a new instance of the class for each test, so both records
 * start empty.
 */
using Shoalkin.Engine.Animation;

namespace Shoalkin.Engine.Tests;

public class TimelineTests : WorldTest
{
    private readonly List<string> calls = [];
    private float volume;

    /// <summary>
    /// The calls are added from last to first, so a list in the right order shows that time decides
    /// and not the order of adding. The volume falls by 0.3 a second.
    /// </summary>
    private Timeline Make(bool loop = false) => new Timeline(3, loop)
        .Follow(new Curve((0, 1), (3, 0.1f)), value => volume = value)
        .Call(3, () => calls.Add("end"))
        .Call(1, () => calls.Add("middle"))
        .Call(0, () => calls.Add("start"));

    [Fact]
    public void Plays_through_a_pause_and_makes_each_call_once_in_order()
    {
        // With the world's time stopped, only unscaled time can move the timeline.
        Time.Scale = 0;
        var timeline = new SceneObject("window").Add(Make());
        Frames(1, 0.1f);
        Assert.Equal(["start"], calls);
        // 0.1 s at 0.3 a second: 1 - 0.03.
        Assert.Equal(0.97f, volume, 4);
        timeline.Advance(2);
        Assert.Equal(["start", "middle"], calls);
        // Goes from 2.1 s to 3.3 s, past the end, where time and volume must stop exactly at their
        // last values.
        Frames(12, 0.1f);
        Assert.Equal(["start", "middle", "end"], calls);
        Assert.Equal((false, 1f, 0.1f), (timeline.IsPlaying, timeline.NormalizedTime, volume));
    }

    [Fact]
    public void Goes_on_from_where_a_call_closed_it_without_calling_again()
    {
        var window = new SceneObject("window");
        float closedAt = 0;
        // Declared first because the lambda reads it; the call runs only later, in Advance.
        Timeline timeline = null!;
        timeline = window.Add(Make().Call(2, () =>
        {
            calls.Add("close");
            closedAt = timeline.NormalizedTime;
            window.SetActive(false);
        }));
        timeline.Advance(2.5f);
        // During a call the time is that of the call, 2 of 3 s, and not the 2.5 s asked for.
        Assert.Equal(2 / 3f, closedAt, 4);
        // A closed timeline must stand still: if it moved here, "end" would be in the list twice.
        timeline.Advance(5);

        window.SetActive(true);
        timeline.Play(closedAt);
        // Play sets the volume at once, before any time passes: 1 - 0.3 * 2.
        Assert.Equal(0.4f, volume, 4);
        timeline.Advance(5);
        Assert.Equal(["start", "middle", "close", "end"], calls);
    }

    [Fact]
    public void A_loop_makes_its_calls_in_every_round()
    {
        var timeline = new SceneObject("window").Add(Make(loop: true));
        // Two rounds of 3 s and half a third in a single step; no call may be lost on the way.
        timeline.Advance(7.5f);
        Assert.Equal(["start", "middle", "end", "start", "middle", "end", "start", "middle"], calls);
        Assert.Equal(0.5f, timeline.NormalizedTime, 4);
    }

    [Fact]
    public void Turns_the_object_that_its_clip_names_and_leaves_the_rest_to_others()
    {
        var chest = new SceneObject("chest", active: false);
        var lid = chest.AddChild("lid", new Vector3(0, 1, 0)).Transform;
        var open = new AnimationClip("Open", 1).Turn("lid", pitch: new Curve((0, 0), (1, -90)));
        var timeline = chest.Add(new Timeline(open) { PlaysWhenEnabled = false });

        // Enabling alone must not start it, hence the unturned lid after five frames.
        chest.SetActive(true);
        Frames(5, 0.1f);
        Assert.Equal(Quaternion.Identity, lid.LocalRotation);
        timeline.Play();
        // Moved while the clip plays; the clip only turns the lid, so this place must survive.
        lid.LocalPosition = new Vector3(0, 2, 0);
        // 1.1 s, to be past the end of the one-second clip. A pitch of -90 degrees points forward
        // straight up.
        Frames(11, 0.1f);
        Assert.True(Vector3.Distance(Vector3.UnitY, lid.Forward) < 1e-4f, $"{lid.Forward}");
        Assert.Equal(new Vector3(0, 2, 0), lid.LocalPosition);
        Assert.False(timeline.IsPlaying);
    }
}
