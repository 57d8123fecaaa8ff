/*
 * Follows effects through delay, play and stop, and records the two signals of their end: the
 * callback given to Play and the Stopped event. Both write into diary, which is new for each test,
 * so its order shows who was told first. Make builds a root with one part below it, the helper
 * Play connects the diary and starts the effect, and Frames lets time pass at 60 frames a second
 * unless told otherwise. Tests that need deeper trees build them by hand, to see what an effect or
 * a SimpleEffectsController leaves to others.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

public class EffectTests : WorldTest
{
    private readonly List<string> diary = [];

    [Fact]
    public void It_waits_for_its_delay_plays_for_its_duration_and_tells_its_caller_first()
    {
        var (effect, sparks) = Make(new VFXEffect { delay = 0.5f, hasDuration = true, duration = 2 }, Endless());
        Play(effect, "caller");
        var playing = new List<bool>();
        for (int i = 0; i < 300; i++)
        {
            Frames(1);
            playing.Add(sparks.IsPlaying);
        }
        // Index 0 is the state after the first frame, so a delay of 0.5 s shows up near index 30.
        // The 300 frames are 5 s, twice the delay and duration together, so an effect that failed
        // to stop would be counted as too long.
        Assert.InRange(playing.IndexOf(true) / 60f, 0.48f, 0.55f);
        Assert.InRange(playing.Count(static isPlaying => isPlaying) / 60f, 1.95f, 2.05f);
        Assert.Equal(["caller", "stopped"], diary);
    }

    [Fact]
    public void It_ends_when_its_last_particle_is_gone_and_at_once_when_nothing_plays()
    {
        // The particles of the burst live for 0.5 s: after 24 frames (0.4 s) they are still there,
        // after 36 (0.6 s) they are gone. The system's own duration of 0.1 s must not end the
        // effect.
        var (effect, _) = Make(new VFXEffect(), new ParticleSystem { Rate = 0, Bursts = [new Burst(0, 3)], Loops = false, Duration = 0.1f, Lifetime = 0.5f });
        Play(effect, "caller");
        Frames(24);
        Assert.True(effect.IsPlaying);
        Frames(12);
        Assert.Equal(["caller", "stopped"], diary);

        // A source without a clip has nothing to play, so the effect ends within the call to Play,
        // with no frame in between.
        var (mute, _) = Make(new VFXEffect(), new AudioSource());
        Play(mute, "mute");
        Assert.Equal(["caller", "stopped", "mute", "stopped"], diary);
    }

    [Theory]
    [InlineData(true, new[] { "first", "stopped" })]
    [InlineData(false, new string[0])]
    public void Played_again_it_begins_anew_or_plays_on(bool restarts, string[] expected)
    {
        var (effect, _) = Make(new VFXEffect { restartOnPlay = restarts }, Endless());
        Play(effect, "first");
        Frames(5);
        Play(effect, "second");
        // A restart ends the first run properly, so its caller and the event are told at once.
        // Without it the second call leaves the first run alone, and nobody is told anything.
        Assert.Equal(expected, diary);
        Assert.True(effect.IsPlaying);
    }

    /// <summary>
    /// An action that needs 0.5 s gets it. One that needs 60 s is given up after 10 s, which is
    /// logged as an error with the type of the action and the path to its effect.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.5f, false)]
    [InlineData(60, 10, true)]
    public void A_stop_waits_for_what_is_inside_but_not_for_ever(float needed, float expected, bool isReported)
    {
        var errors = new List<string>();
        Log.Written += entry => errors.Add(entry.Message);
        var action = new SlowAction(needed);
        var (effect, _) = Make(new VFXEffect { loop = true }, action);
        Play(effect, "caller");
        Frames(10);
        effect.Stop();

        int frames = 0;
        // The bound of 1000 frames (16.7 s) lies beyond the limit of 10 s, so an effect that does
        // not end fails the range check below and cannot hang the test.
        for (; effect.IsPlaying && frames < 1000; frames++) { Frames(1); }
        Assert.InRange(frames / 60f, expected - 0.05f, expected + 0.05f);
        Assert.Equal(isReported ? [$@"Таймаут остановки IVFXAction (SlowAction. Полный путь до эффекта Effect)"] : [], errors);
        Assert.Equal(["caller", "stopped"], diary);
        Assert.Equal(1, action.Plays);
        // Updates go on while the action is stopping: about ten from before the stop, and one for
        // each frame counted in the loop.
        Assert.InRange(action.Updates, frames + 8, frames + 10);
    }

    [Fact]
    public void A_stop_that_waited_too_long_ends_with_the_effect_inside()
    {
        var root = new SceneObject("Effect");
        VFXEffect outer, inner;
        using (Lifecycle.Build())
        {
            outer = root.Add(new VFXEffect { loop = true });
            var child = root.AddChild("Inner");
            inner = child.Add(new VFXEffect());
            child.AddChild("Action").Add(new SlowAction(60));
        }
        outer.Play();
        outer.Stop();
        // MaxDelta is raised so that a single frame can last 11 s and pass the limit of 10 s in
        // one go.
        Time.MaxDelta = 20;
        Frames(1, 11);
        // The inner effect ends in the long frame, while the outer one needs another frame to end
        // as well.
        Assert.Equal((true, false), (outer.IsPlaying, inner.IsPlaying));
        Frames(1);
        Assert.False(outer.IsPlaying || inner.IsPlaying);
    }

    [Fact]
    public void Switched_off_it_ends_also_while_the_game_is_paused()
    {
        var (effect, sparks) = Make(new VFXEffect(), Endless());
        Play(effect, "caller");
        Time.Scale = 0;
        effect.SceneObject.SetActive(false);
        // Switching the object off tells nobody yet. The end is reported in the first frame after
        // it is on again, although Time.Scale is still 0.
        Assert.Empty(diary);
        effect.SceneObject.SetActive(true);
        Frames(1);
        Assert.Equal(["caller", "stopped"], diary);
        Assert.False(sparks.IsPlaying);
    }

    [Fact]
    public void What_belongs_to_an_action_or_to_an_effect_inside_is_left_to_them()
    {
        var sparks = Enumerable.Range(0, 5).Select(_ => Endless()).ToArray();
        var root = new SceneObject("Effect");
        using (Lifecycle.Build())
        {
            root.Add(new VFXEffect { useFullHeirarchy = true });
            var direct = root.AddChild("Direct");
            direct.Add(sparks[0]);
            direct.AddChild("Deep").Add(sparks[1]);
            var managed = root.AddChild("Managed");
            managed.Add(new SlowAction(0));
            managed.AddChild("Deep").Add(sparks[2]);
            var inner = root.AddChild("Inner");
            inner.Add(new VFXEffect { delay = 1 });
            inner.AddChild("Deep").Add(sparks[3]);
            root.AddChild("Off", active: false).Add(sparks[4]);
        }
        root.Get<VFXEffect>().Play();
        // The order is: on a child, deeper down, below an action, below an inner effect, on an
        // inactive object. The full hierarchy reaches index 1, but index 2 is left to the
        // SlowAction, which does not start it, and index 3 to the inner effect, which is still in
        // its delay.
        Assert.Equal([true, true, false, false, false], sparks.Select(static system => system.IsPlaying));
        // 70 frames are 1.17 s, past the inner effect's delay of 1 s, so index 3 joins in.
        Frames(70);
        Assert.Equal([true, true, false, true, false], sparks.Select(static system => system.IsPlaying));
    }

    [Fact]
    public void A_part_can_be_switched_for_itself_without_what_others_manage()
    {
        var sparks = Enumerable.Range(0, 4).Select(_ => Endless()).ToArray();
        var root = new SceneObject("Effect");
        var part = root.AddChild("Part");
        using (Lifecycle.Build())
        {
            root.Add(new VFXEffect { useFullHeirarchy = true });
            part.Add(sparks[0]);
            part.AddChild("Deep").AddChild("Deeper").Add(sparks[1]);
            part.AddChild("Managed").Add(new SlowAction(0)).SceneObject.AddChild("Deep").Add(sparks[2]);
            part.AddChild("Inner").Add(new VFXEffect()).SceneObject.AddChild("Deep").Add(sparks[3]);
        }
        Frames(1);
        var controller = new SimpleEffectsController();
        controller.Initialize(part.Transform);
        controller.Initialize(root.Transform);
        controller.TurnOn();
        Frames(30);
        Assert.Equal([true, true, false, false], sparks.Select(static system => system.IsPlaying));

        controller.TurnOff();
        Frames(30);
        // Turning off does not clear the scene at once: after 0.5 s something still plays, and
        // after 2.5 s nothing does.
        Assert.True(controller.IsAnyContinuousEffectPlaying());
        Frames(120);
        Assert.False(controller.IsAnyContinuousEffectPlaying() || controller.CurActiveState);
    }

    internal static ParticleSystem Endless() => new() { Rate = 20 };

    private static (VFXEffect Effect, T Part) Make<T>(VFXEffect effect, T part) where T : Component
    {
        var root = new SceneObject("Effect");
        // The part goes in first, so that it already hangs below the root when the effect is
        // added.
        root.AddChild("Part").Add(part);
        return (root.Add(effect), part);
    }

    private void Play(VFXEffect effect, string caller)
    {
        // Taking the handler off first keeps it attached once when the same effect is played
        // twice; otherwise one end would write "stopped" twice.
        effect.Stopped -= OnStopped;
        effect.Stopped += OnStopped;
        effect.Play(null, null, _ => diary.Add(caller));
    }

    private void OnStopped(object? sender, EventArgs args) => diary.Add("stopped");
}
