/*
 * Fixes when awaited tasks go on within the game's frame, on which thread, and how they end. Tasks
 * write to a diary together with the frame number, so one comparison checks both order and timing.
 * Forget starts a task without awaiting it, Frames drives it on, and TakeFaults hands over what
 * was logged on the way.
 */
using System.Threading;
using System.Threading.Tasks;

namespace Shoalkin.Engine.Tests;

public class WaitTests : WorldTest
{
    private readonly List<string> diary = [];

    private void Write(string what) => diary.Add($"{what} {Time.Frame}");

    /// <summary>
    /// Lets a test put its own code into the update and late update of a component.
    /// </summary>
    private sealed class Script : Component
    {
        public Action? Update;
        public Action? Late;

        protected override void OnUpdate() => Update?.Invoke();
        protected override void OnLateUpdate() => Late?.Invoke();
    }

    [Fact]
    public void A_task_runs_at_once_up_to_its_first_wait_and_goes_on_before_the_updates()
    {
        var script = new SceneObject("s").Add<Script>();
        script.Update = () => Write("update");
        script.Late = () => Write("late");

        async Task Inner()
        {
            Write("first");
            await Wait.Frame();
            Write("second");
            await Wait.EndOfFrame();
            Write("end");
        }

        async Task Outer()
        {
            await Inner();
            Write("outer");
        }

        Outer().Forget();
        // Nothing has run a frame yet: the call itself carried both methods up to the first wait.
        Assert.Equal(["first 0"], diary);
        Frames(1);
        // The order within a frame is waits for the frame, updates, late updates, waits for its
        // end. Outer goes on in the same frame in which Inner ends.
        Assert.Equal(["first 0", "second 1", "update 1", "late 1", "end 1", "outer 1"], diary);
    }

    [Fact]
    public void Each_clock_keeps_its_own_time_and_a_condition_is_met_in_the_frame_in_which_it_holds()
    {
        bool isOpen = false;
        async Task After(FrameWait wait, string name)
        {
            await wait;
            Write(name);
        }

        Time.Scale = 0.5f;
        After(Wait.Seconds(0.1f), "scaled").Forget();
        After(Wait.UnscaledSeconds(0.2f), "unscaled").Forget();
        After(Wait.RealSeconds(1), "real").Forget();
        After(Wait.Until(() => isOpen), "open").Forget();
        Frames(1, 1);
        // A frame of one second ends the real wait alone. The others still fall short of 0.1 and
        // 0.2, so their clocks count less than the full second.
        Assert.Equal(["real 1"], diary);
        Frames(1, 0.1f);
        isOpen = true;
        Frames(1, 0.1f);
        // Frame 2 adds 0.05 scaled and 0.1 unscaled seconds, which is enough for both waits. The
        // condition turns true before frame 3 and is met there.
        Assert.Equal(["real 1", "scaled 2", "unscaled 2", "open 3"], diary);
    }

    [Fact]
    public void Errors_are_logged_with_the_name_of_the_task_and_being_cancelled_is_no_error()
    {
        async Task Sink(CancellationToken cancellation)
        {
            await Wait.Frame(cancellation);
            throw new InvalidOperationException("glub");
        }

        async Task AskBadly() => await Wait.Until(() => throw new InvalidOperationException("who?"));

        var source = new CancellationTokenSource();
        Sink(source.Token).Forget();
        // Cancelled while it waits, the first Sink never reaches its throw and logs nothing, so
        // three tasks leave two faults.
        source.Cancel();
        Sink(default).Forget();
        AskBadly().Forget();
        Frames(2);
        string[] faults = TakeFaults();
        Assert.Equal(2, faults.Length);
        // Without a name given to Forget, the fault begins with the expression on which it was
        // called.
        Assert.StartsWith("Sink(default): InvalidOperationException: glub", faults[0]);
        Assert.StartsWith("AskBadly(): InvalidOperationException: who?", faults[1]);
    }

    [Fact]
    public void A_task_can_end_with_its_component()
    {
        var owner = new SceneObject("s").Add<Script>();
        async Task Breathe()
        {
            while (true)
            {
                await Wait.Frame(owner.UntilDestroyed);
                Write("breath");
            }
        }

        Breathe().Forget();
        Frames(1);
        owner.SceneObject.Destroy();
        Frames(3);
        // Destroy is called after frame 1, yet the wait for frame 2 still ends normally. The token
        // stops the loop after that.
        Assert.Equal(["breath 1", "breath 2"], diary);
    }

    [Fact]
    public void A_scene_can_be_awaited_and_a_broken_one_throws()
    {
        Scenes.Register("sea", _ => { });
        async Task Dive(string name) => Write((await Wait.For(Scenes.LoadAsync(name))).Name);

        Dive("sea").Forget();
        Dive("desert").Forget();
        Frames(1);
        Assert.Equal(["sea 1"], diary);
        // Loading an unregistered scene fails inside the task that awaits it, so the fault carries
        // the name of Dive.
        Assert.Contains(TakeFaults(), fault => fault.StartsWith("Dive(\"desert\")"));
    }

    [Fact]
    public void Work_that_ends_on_another_thread_comes_back_to_the_games()
    {
        int game = Environment.CurrentManagedThreadId;
        var elsewhere = new TaskCompletionSource();
        async Task Download()
        {
            await elsewhere.Task;
            Write(Environment.CurrentManagedThreadId == game ? "home" : "lost");
        }

        // As in the program, where no test runner has a context of its own.
        SynchronizationContext.SetSynchronizationContext(null);
        var script = new SceneObject("s").Add<Script>();
        script.Update = () =>
        {
            // Switches the script off so that a later frame does not start a second download.
            script.Enabled = false;
            Download().Forget();
        };
        Frames(1);
        var thread = new Thread(elsewhere.SetResult);
        thread.Start();
        thread.Join();
        // The result was set on the other thread, and Join has waited for it, but the rest of
        // Download is held back until the game runs its next frame.
        Assert.Empty(diary);
        Frames(1);
        Assert.Equal(["home 2"], diary);
    }

    [Fact]
    public void A_task_of_a_scene_that_a_fixture_loaded_stays_on_the_thread_of_the_test()
    {
        async Task Tide() => await Wait.Frame();
        async Task Moon()
        {
            int thread = Environment.CurrentManagedThreadId;
            // Awaiting a Task picks up the synchronization context current at that moment, which
            // decides where Moon goes on.
            await Tide();
            Write(Environment.CurrentManagedThreadId == thread ? "home" : "lost");
        }

        var runner = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(null);
        Scenes.Register("sea", _ => Moon().Forget());
        // Moon starts inside the scene's builder here and comes home, although the thread has no
        // context. Started outside, as below, the same task ends in a fault.
        Scenes.Load("sea");
        Moon().Forget("moon in nowhere");
        // The runner's context has to be back before the frames and assertions that follow.
        SynchronizationContext.SetSynchronizationContext(runner);
        Frames(1);
        Assert.Equal(["home 1"], diary);
        Assert.StartsWith("moon in nowhere: InvalidOperationException: Tasks of the game begin within", Assert.Single(TakeFaults()));
    }

    [Fact]
    public void Steady_waiting_allocates_nothing()
    {
        int rounds = 0;
        async Task Row()
        {
            while (true)
            {
                await Wait.Frame();
                await Wait.EndOfFrame();
                rounds++;
            }
        }

        Row().Forget();
        // Lets whatever is allocated once come about before the measuring starts.
        Frames(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // One round takes one frame, so the 100 frames before and the 100 measured make 200.
        Assert.Equal(200, rounds);
    }

    [Fact]
    public void A_restarted_task_replaces_the_running_one_and_stays_cancelable()
    {
        var task = new CancelableTask();
        Func<CancellationToken, Task> Row(string name) => async cancellation =>
        {
            for (int i = 0; i < 2; i++)
            {
                await Wait.Frame(cancellation);
                Write(name);
            }
        };

        // Cancelling before any start is allowed and changes nothing.
        task.Cancel();
        Assert.False(task.IsRunning);
        task.Start(Row("a"));
        Frames(1);
        // Row "a" has written once and waits for its second frame; starting "b" cancels that wait,
        // so "a 2" never appears.
        task.Start(Row("b"));
        Frames(1);
        Assert.True(task.IsRunning);
        Frames(1);
        Assert.False(task.IsRunning);
        Assert.Equal(["a 1", "b 2", "b 3"], diary);

        task.Start(Row("c"));
        // Cancelled before a frame has passed, "c" writes nothing and the diary stays at three
        // entries.
        task.Cancel();
        Assert.False(task.IsRunning);
        Frames(3);
        Assert.Equal(3, diary.Count);
    }
}
