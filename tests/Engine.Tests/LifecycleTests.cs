/*
 * Puts small trees of recording components through creation, frames, switching and destruction,
 * and compares the exact order of their callbacks. Diarist writes its object's name and the
 * callback to the static diary; Diary() returns that text and empties the list, so an assertion
 * covers what happened since the list was last emptied. Script and Farewell instead run a delegate
 * from inside a callback, to change the world in mid-frame or in mid-destruction. Frames drives
 * the loop, and TakeFaults hands over the exceptions that were logged on the way.
 */
namespace Shoalkin.Engine.Tests;

public class LifecycleTests : WorldTest
{
    /// <summary>
    /// Static, so that the nested components can write to it without a reference to the test.
    /// ClassState.Reset empties it as well, as the last test shows.
    /// </summary>
    private static readonly List<string> diary = [];

    private class Diarist : Component
    {
        protected override void OnCreate() => Write("create");
        protected override void OnEnable() => Write("enable");
        protected override void OnStart() => Write("start");
        protected override void OnUpdate() => Write("update");
        protected override void OnLateUpdate() => Write("late");
        protected override void OnDisable() => Write("disable");
        protected override void OnDestroy() => Write("destroy");

        protected void Write(string what) => diary.Add($"{Name} {what}");
    }

    /// <summary>
    /// Adds no behaviour. Execution order is set by type, so a second type is needed to give two
    /// diarists in one tree different places.
    /// </summary>
    private sealed class EarlyDiarist : Diarist;

    private sealed class Script : Component
    {
        /// <summary>
        /// May be set after Add, even on an active object, because the first update comes with the
        /// next frame. While it is null the update does nothing.
        /// </summary>
        public Action? Update;

        protected override void OnUpdate() => Update?.Invoke();
    }

    private sealed class Farewell : Component
    {
        /// <summary>
        /// Runs while the object is being disabled, which during a destruction means in the middle
        /// of it.
        /// </summary>
        public required Action Last { get; init; }

        protected override void OnDisable() => Last();
    }

    /// <summary>
    /// The list must be cleared with every reading, or the next expected text would have to repeat
    /// the earlier entries.
    /// </summary>
    private static string Diary()
    {
        string text = string.Join(", ", diary);
        diary.Clear();
        return text;
    }

    [Fact]
    public void A_new_tree_wakes_whole_by_execution_order_and_starts_before_its_first_update()
    {
        // -1 comes before the default order, so the child b is created, enabled and updated before
        // its parent a. Without it the test could not tell execution order from tree order.
        ExecutionOrder.Set(typeof(EarlyDiarist), -1);
        var template = new Template("a", a =>
        {
            a.Add<Diarist>();
            a.AddChild("b").Add<EarlyDiarist>();
            a.AddChild("c", active: false).Add<Diarist>();
        });

        // The prepare callback runs when the copy exists but nothing in it is awake. All creates
        // then come before the first enable, and the inactive c is left out.
        var copy = template.Create(prepare: _ => diary.Add("prepare"));
        Assert.Equal("prepare, b create, a create, b enable, a enable", Diary());

        // Marks the moment after Create has returned. The starts must come behind it, so a caller
        // can still set fields that OnStart reads.
        diary.Add("initialised by the caller");
        Frames(1);
        Assert.Equal("initialised by the caller, b start, a start, b update, a update, b late, a late", Diary());

        // Create and enable run inside SetActive, while start waits for a frame that this test
        // does not run.
        copy.Transform.FindChild("c")!.SceneObject.SetActive(true);
        Assert.Equal("c create, c enable", Diary());
    }

    [Fact]
    public void What_is_switched_on_during_the_updates_starts_in_this_frame_and_updates_in_the_next()
    {
        var sleeper = new SceneObject("s", active: false);
        sleeper.Add<Diarist>();
        // The sleeper wakes in the middle of the updates. It still gets its start and late update
        // in this frame, but its first update in the next one, where no second start follows.
        new SceneObject("script").Add<Script>().Update = () => sleeper.SetActive(true);

        Frames(1);
        Assert.Equal("s create, s enable, s start, s late", Diary());
        Frames(1);
        Assert.Equal("s update, s late", Diary());
    }

    [Fact]
    public void Switching_off_stops_the_tree_inside_the_call_and_destruction_waits_for_the_end_of_the_frame()
    {
        var parent = new SceneObject("p");
        var child = parent.AddChild("c").Add<Diarist>();
        Frames(1);
        // Throws away the entries from create to the first late update.
        Diary();

        parent.SetActive(false);
        Assert.Equal("c disable", Diary());
        // The default search passes over inactive objects, so the same call without the argument
        // gives null.
        Assert.Same(child, parent.FindInChildren<Diarist>(inactive: true));
        Assert.Null(parent.FindInChildren<Diarist>());

        parent.SetActive(true);
        // The component serves as a key, so its hash and equality must outlast its destruction;
        // the last assertion looks it up again.
        var registry = new Dictionary<Component, int> { [child] = 7 };
        // Destroy takes effect at the end of the frame. The child therefore still exists here and
        // goes through one more update and late update, but has no second start, as it started
        // before it was switched off.
        parent.Destroy();
        Assert.True(child.Exists());
        Frames(1);
        Assert.Equal("c enable, c update, c late, c disable, c destroy", Diary());
        Assert.False(child.Exists());
        // The answer must be the same when the static type is object.
        Assert.False(((object)child).Exists());
        Assert.Equal(7, registry[child]);
    }

    [Fact]
    public void Who_destroys_an_object_that_is_being_destroyed_ends_nothing_twice()
    {
        var shell = new SceneObject("shell");
        shell.Add<Diarist>();
        // When pearl is disabled during the destruction of shell, it calls DestroyNow on shell
        // again. That nested call must not bring a second disable or destroy.
        shell.AddChild("pearl").Add(new Farewell { Last = shell.DestroyNow });
        diary.Clear();

        shell.DestroyNow();
        Assert.Equal("shell disable, shell destroy", Diary());
    }

    [Fact]
    public void Whoever_comes_later_is_found_though_nobody_was_there_before()
    {
        static Diarist? Find() => Scenes.FindFirst<Diarist>(inactive: true);
        var reef = Scenes.Active;
        // Asked before any Diarist exists, so that an empty first answer cannot be remembered and
        // hide the fish added next.
        Assert.Null(Find());
        var fish = new SceneObject("fish", active: false).Add<Diarist>();
        Assert.Same(fish, Find());

        // A scene that is not loaded, as that of the templates.
        fish.SceneObject.MoveTo(new Scene("elsewhere"));
        Assert.Null(Find());
        fish.SceneObject.MoveTo(reef);
        Assert.Same(fish, Find());

        fish.SceneObject.DestroyNow();
        Assert.Null(Find());
        Scenes.Register("sea", static _ => new SceneObject("shark").Add<Diarist>());
        Scenes.Load("sea");
        Assert.NotNull(Find());
    }

    [Fact]
    public void A_destroyed_object_never_comes_back_into_its_scene()
    {
        var scene = Scenes.Create("reef");
        var shell = new SceneObject("shell");
        shell.MoveTo(scene);
        var pearl = shell.AddChild("pearl");
        pearl.DestroyNow();

        // Detaching normally makes an object a root of its scene. For a destroyed one this must
        // not happen, so shell stays the single root.
        pearl.Transform.SetParent(null);
        Assert.Equal([shell.Transform], scene.Roots);
        Scenes.Unload(scene);
        Assert.True(shell.IsDestroyed);
    }

    [Fact]
    public void An_exception_in_one_callback_is_logged_and_the_frame_goes_on()
    {
        // Throws in both frames. Two faults show that the component goes on being called after its
        // first exception, and two updates of the other script show that the frame was not cut
        // short.
        new SceneObject("bad").Add<Script>().Update = () => throw new InvalidOperationException("ouch");
        int updates = 0;
        new SceneObject("good").Add<Script>().Update = () => updates++;
        Frames(2);
        Assert.Equal(2, updates);
        string[] faults = TakeFaults();
        Assert.Equal(2, faults.Length);
        Assert.Contains("bad", faults[0]);
    }

    [Fact]
    public void Time_scale_zero_pauses_the_scaled_clock_while_frames_go_on()
    {
        int updates = 0;
        new SceneObject("s").Add<Script>().Update = () => updates++;
        Time.Scale = 0;
        Frames(3, 0.1f);
        Assert.Equal((3, 0f, 0f), (updates, Time.Delta, Time.Now));
        // Three frames of 0.1 s add up to 0.3 s on the unscaled clock, compared to four decimals
        // because the float sum need not be exact.
        Assert.Equal(0.3f, Time.UnscaledNow, 4);
    }

    [Fact]
    public void A_scene_is_injected_before_anything_in_it_wakes_and_a_failed_one_leaves_nothing()
    {
        Scenes.Register("sea", _ => new SceneObject("fish").Add<Diarist>());
        Scenes.Register("broken", _ =>
        {
            new SceneObject("half").Add<Diarist>();
            throw new InvalidOperationException("no water");
        });
        // Writes between building and waking: "inject sea" has to stand before "fish create". The
        // broken scene raises no such event.
        Scenes.Built += scene => diary.Add($"inject {scene.Name}");

        var good = Scenes.LoadAsync("sea");
        var bad = Scenes.LoadAsync("broken");
        // Neither scene is ready before a frame has run, even though the builders do no waiting.
        Assert.False(good.IsDone);
        Frames(1);
        // The object half was never created or enabled, so its destruction is the one trace it
        // leaves. The start, update and late update of fish follow in the same frame.
        Assert.Equal("inject sea, fish create, fish enable, half destroy, fish start, fish update, fish late", Diary());
        Assert.True(good.Scene!.IsLoaded);
        Assert.NotNull(bad.Fault);
        Assert.Contains("no water", Assert.Single(TakeFaults()));
        Assert.Null(Scenes.Find("broken"));
    }

    [Fact]
    public void A_template_answers_without_a_copy_and_is_none_itself()
    {
        var template = new Template("shark", shark => shark.AddChild("head").AddChild("jaw").Add<Diarist>());
        // The original can be searched although it never woke, while a search of the loaded scenes
        // must not come upon it.
        var jaw = template.Original.FindInChildren<Diarist>(inactive: true)!;
        Assert.Null(Scenes.FindFirst<Diarist>(inactive: true));
        Assert.Equal("", Diary());

        var copy = template.Create(position: new Vector3(1, 2, 3));
        Assert.NotSame(jaw, copy.FindInChildren<Diarist>());
        Assert.Equal(new Vector3(1, 2, 3), copy.Transform.Position);
        Assert.Equal("jaw create, jaw enable", Diary());
    }

    [Fact]
    public void Changing_the_parent_keeps_the_pose_in_the_world()
    {
        var parent = new SceneObject("parent").Transform;
        // A turned and scaled parent forces the child's local values to change. To keep a world
        // scale of 1 under a scale of 2, for instance, its local scale must become 0.5.
        parent.SetPose(new Vector3(3, 0, 0), Angles.FromEuler(0, 90));
        parent.LocalScale = new Vector3(2);
        var child = new SceneObject("child").Transform;
        child.SetPose(new Vector3(0, 1, 5), Angles.FromEuler(10, 200));

        child.SetParent(parent);
        Assert.True(Vector3.Distance(new Vector3(0, 1, 5), child.Position) < 1e-4f);
        // The yaw of 200 has to come back as 200 and not as the equal turn of -160. Angles are in
        // degrees, hence the wider tolerance.
        Assert.True(Vector3.Distance(new Vector3(10, 200, 0), child.EulerAngles) < 1e-2f, $"{child.EulerAngles}");
        Assert.True(Vector3.Distance(Vector3.One, child.Scale) < 1e-4f);

        // The child follows its parent from height 1 to 2.
        parent.Position += Vector3.UnitY;
        Assert.Equal(2, child.Position.Y, 4);
        child.SetParent(parent, keepWorldPose: false);
        // The child still hangs below parent, so this would close a circle and is refused.
        Assert.Throws<InvalidOperationException>(() => parent.SetParent(child));
    }

    [Fact]
    public void Class_wide_state_returns_to_its_beginning()
    {
        // Leaves a trace in three places: a static list of this class, an engine setting and the
        // scene. The scale must return to its starting value 1, not to the default of its type.
        diary.Add("leftover");
        Time.Scale = 0;
        new SceneObject("ghost").Add<Diarist>();
        ClassState.Reset();
        Assert.Empty(diary);
        Assert.Equal(1, Time.Scale);
        Assert.Null(Scenes.FindFirst<Diarist>());
    }
}
