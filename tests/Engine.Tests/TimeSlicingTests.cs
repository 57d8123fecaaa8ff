/*
 * Compares a sliced swimmer, which gets fewer but longer steps, with one that is updated every
 * frame. Both follow parallel paths, and a Diary on each records its steps, so that time, place
 * and animation can be compared after the sliced one has left. TimeSlicing.Enter and Leave act on
 * the whole scene object.
 */
using Shoalkin.Engine.Animation;

namespace Shoalkin.Engine.Tests;

public class TimeSlicingTests : WorldTest
{
    private sealed class Diary : Component
    {
        public List<float> Steps { get; } = [];

        public float LateTime { get; private set; }

        public bool IsLeaving { get; set; }

        protected override void OnUpdate()
        {
            Steps.Add(Time.Delta);
            // Leaves from within its own step, where the change is most likely to upset the sum of
            // its times.
            if (IsLeaving) { TimeSlicing.Leave(SceneObject); }
            IsLeaving = false;
        }

        protected override void OnLateUpdate() => LateTime += Time.Delta;
    }

    /// <summary>
    /// A step gathers 6, 3 or 1 frames, which makes 0.1, 0.09 or 0.08 seconds.
    /// </summary>
    [Theory]
    [InlineData(1 / 60f, 6)]
    [InlineData(0.03f, 3)]
    [InlineData(0.08f, 1)]
    public void Whoever_is_there_gets_as_far_as_all_others_in_fewer_steps(float frame, int framesInStep)
    {
        var ground = new NavGeometry();
        ground.AddGround(new HeightField(101, 101, 1), default);
        Navigation.Bake(ground, new NavSettings());
        var (seen, unseen) = (Swimmer(10), Swimmer(50));
        Frames(10, frame);

        TimeSlicing.Enter(unseen.SceneObject);
        Frames(10, frame);
        unseen.Steps.Clear();
        Frames(24, frame);
        // 24 divides evenly by 6, 3 and 1, giving 4, 8 and 24 steps wherever in its cycle the
        // swimmer stands.
        Assert.Equal(24 / framesInStep, unseen.Steps.Count);
        Assert.All(unseen.Steps, step => Assert.Equal(frame * framesInStep, step, 1e-4f));

        // A pause is nobody's turn.
        Time.Scale = 0;
        unseen.Steps.Clear();
        Frames(10, frame);
        Assert.Empty(unseen.Steps);
        Time.Scale = 1;

        unseen.IsLeaving = true;
        // Six frames cover even the longest step, so the swimmer's turn comes and it leaves. The
        // five after that must bring one update each.
        Frames(6, frame);
        unseen.Steps.Clear();
        Frames(5, frame);
        Assert.Equal(5, unseen.Steps.Count);
        Assert.Equal(seen.LateTime, unseen.LateTime, 1e-3f);
        Assert.Equal(seen.Transform.Position.Z, unseen.Transform.Position.Z, 0.2f);
        Assert.Equal(seen.Find<Animator>()!.CurrentState.NormalizedTime, unseen.Find<Animator>()!.CurrentState.NormalizedTime, 1e-3f);
    }

    [Fact]
    public void Whoever_goes_and_comes_at_once_or_is_switched_off_there_lives_like_all_others()
    {
        var (hasty, dormant) = (Swimmer(10), Swimmer(50));
        TimeSlicing.Enter(hasty.SceneObject);
        TimeSlicing.Leave(hasty.SceneObject);
        TimeSlicing.Enter(dormant.SceneObject);
        Frames(10);
        // Switching the object off and on ends the slicing without a call of Leave, as the ten
        // steps in ten frames show.
        dormant.SceneObject.SetActive(false);
        dormant.SceneObject.SetActive(true);
        hasty.Steps.Clear();
        dormant.Steps.Clear();
        Frames(10);
        Assert.Equal((10, 10), (hasty.Steps.Count, dormant.Steps.Count));
    }

    /// <summary>
    /// Both swim along Z at their own X. The 80 units take 20 seconds at speed 4, while the longest
    /// case runs about 4.4 unpaused seconds, so nobody arrives early.
    /// </summary>
    private static Diary Swimmer(float x)
    {
        var fish = TestFish.Create(TestFish.Controller());
        fish.SceneObject.Transform.Position = new Vector3(x, 0, 10);
        fish.SceneObject.Add(new NavAgent { Speed = 4 }).SetDestination(new Vector3(x, 0, 90));
        return fish.SceneObject.Add<Diary>();
    }
}
