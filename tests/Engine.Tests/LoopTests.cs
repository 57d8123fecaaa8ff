/*
 * Pins down the order of work within one frame, from input to destruction. Each participant writes
 * a word to the static diary: a ticked service, components, an animator state, an asynchronous
 * task and a loop event. The test sets them up, lets one frame pass so that starts are over,
 * empties the diary and compares the second frame as a whole.
 */
using System.Threading.Tasks;
using Shoalkin.Engine.Animation;

namespace Shoalkin.Engine.Tests;

public class LoopTests : WorldTest
{
    private static readonly List<string> diary = [];

    /// <summary>
    /// Reaches the loop through the container: ClockInstaller binds it with its interfaces, among
    /// them ITickedService.
    /// </summary>
    private sealed class Clock : ITickedService
    {
        public void Tick() => diary.Add("service");
    }

    private sealed class ClockInstaller : Installer
    {
        public override void InstallBindings() => Container.Bind<Clock>().WithInterfaces();
    }

    private sealed class Swimmer : Component
    {
        /// <summary>
        /// The position at the update. If it differs at the late update, the agent moved the object
        /// in between.
        /// </summary>
        private Vector3 place;

        protected override void OnPhysicsStep() => diary.Add("physics");

        protected override void OnUpdate()
        {
            diary.Add("update");
            place = Transform.Position;
        }

        protected override void OnLateUpdate() => diary.Add(Transform.Position == place ? "late, not moved" : "late, moved by its agent");

        protected override void OnDestroy() => diary.Add("destroyed");
    }

    private sealed class Earlier : Component
    {
        protected override void OnUpdate() => diary.Add("earlier update");
    }

    private sealed class Beat : StateBehaviour
    {
        public override void OnUpdate(Animator animator, StateInfo state) => diary.Add("animator");
    }

    [Fact]
    public void A_frame_has_one_order_from_input_to_destruction()
    {
        // Earlier is added after Swimmer below, so its place in front comes from this order and
        // not from the sequence of adding.
        ExecutionOrder.Set(typeof(Earlier), -1);
        Scenes.Register("sea", _ =>
        {
            var context = new SceneObject("context");
            context.Add<ProjectContext>();
            context.Add<ClockInstaller>();
        });
        Scenes.Active = Scenes.Load("sea");
        var ground = new NavGeometry();
        ground.AddGround(new HeightField(21, 21, 1), default);
        Navigation.Bake(ground, new NavSettings());

        var fish = TestFish.Create(TestFish.Controller(attack: [static () => new Beat()]));
        fish.Play("Bite");
        fish.SceneObject.Transform.Position = new Vector3(5, 0, 5);
        fish.SceneObject.Add<Swimmer>();
        new SceneObject("earlier").Add<Earlier>();
        fish.SceneObject.Add<NavAgent>().SetDestination(new Vector3(15, 0, 15));
        Loop.FrameBegins += () => diary.Add("input");
        Frames(1, 0.02f);
        diary.Clear();

        using (GameThread.Enter())
        {
            // Runs at once up to its first await, so "task" is written when the coming frame
            // resumes it.
            Task().Forget();
        }
        // Called before the frame, yet the fish takes part in it to the end, and "destroyed" comes
        // last.
        fish.SceneObject.Destroy();
        Frames(1, 0.02f);
        Assert.Equal(
            ["input", "task", "service", "physics", "earlier update", "update", "animator", "late, moved by its agent", "end of frame", "destroyed"],
            diary);
    }

    private static async Task Task()
    {
        await Wait.Frame();
        diary.Add("task");
        await Wait.EndOfFrame();
        diary.Add("end of frame");
    }
}
