/*
 * Runs small controllers, and the fish of TestFish, through their states and checks names, times,
 * poses and what behaviours are told. Frames moves the whole world on, while Advance moves a
 * single animator, also by 0 seconds to let it look at its parameters again. Diarist behaviours
 * and clip events write into one shared diary, which Diary reads and empties. Comparing its text
 * therefore checks the order of calls as well as their number since the last reading.
 */
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;
using static Shoalkin.Engine.Animation.Condition;

namespace Shoalkin.Engine.Tests;

public class AnimatorTests : WorldTest
{
    /// <summary>
    /// Static, because behaviours are made by the controller's factories and have no way back to
    /// the test. What is not read stays for whoever reads next.
    /// </summary>
    private static readonly List<string> diary = [];

    private static readonly Func<StateBehaviour>[] diarist = [() => new Diarist()];

    private sealed class Diarist : StateBehaviour
    {
        /// <summary>
        /// Lets a test act from within the animator's own update. Where it is unset, an update
        /// leaves no entry.
        /// </summary>
        public Action<Animator>? Update;

        public override void OnEnter(Animator animator, StateInfo state) => diary.Add($"enter {state.State!.Name}");
        public override void OnUpdate(Animator animator, StateInfo state) => Update?.Invoke(animator);
        public override void OnExit(Animator animator, StateInfo state) => diary.Add($"exit {state.State!.Name}");
        public override void OnInterrupt(Animator animator, StateInfo state) => diary.Add($"interrupt {state.State!.Name}");
    }

    private static string Diary()
    {
        string text = string.Join(", ", diary);
        diary.Clear();
        return text;
    }

    /// <summary>
    /// A clip that moves nothing by itself; tests add curves, events or values where they need
    /// them.
    /// </summary>
    private static AnimationClip Still(string name, float seconds = 1, bool loop = true) => new(name, seconds, loop);

    private static Animator Make(AnimationController controller) => new SceneObject("thing").Add(new Animator { Controller = controller });

    [Fact]
    public void An_attack_runs_at_its_speed_and_ends_with_its_fade()
    {
        var fish = TestFish.Create(TestFish.Controller(attack: diarist));
        fish.SetFloat("AttackSpeed", 1.5f);
        Frames(1, 0.01f);
        Assert.Equal(Animator.Hash("Swim"), fish.CurrentState.NameHash);

        fish.SetTrigger("Bite");
        Frames(1, 0.01f);
        Assert.Equal("enter Bite", Diary());
        Assert.Equal((Animator.Hash("Swim"), Animator.Hash("Bite")), (fish.CurrentState.NameHash, fish.NextState.NameHash));
        Assert.Equal(Animator.Hash("AnyState -> Bite"), fish.TransitionHash);
        // Starting the transition has used the trigger up, so it cannot start a second bite.
        Assert.False(fish.GetBool("Bite"));

        Frames(30, 0.01f);
        var bite = fish.CurrentState;
        Assert.Equal((Animator.Hash("Attack"), 0), (bite.TagHash, fish.TransitionHash));
        // The length is what remains at the current speed: 30 frames of 0.01 s are 0.3 of a length
        // of 1 s, without multiplying by 1.5 again.
        Assert.Equal((1f, 1.5f, 0.3f), (bite.Length, bite.Speed, MathF.Round(bite.NormalizedTime, 4)));

        Frames(68, 0.01f);
        // At 98 frames the bite is still on. Four more take it past its end, and only then is it
        // told to exit and the next state empty again.
        Assert.Equal("", Diary());
        Frames(4, 0.01f);
        Assert.Equal("exit Bite", Diary());
        Assert.Equal((Animator.Hash("Swim"), default(StateInfo)), (fish.CurrentState.NameHash, fish.NextState));
    }

    [Fact]
    public void Triggers_wait_for_their_turn_and_death_is_left_by_its_own_way_alone()
    {
        var fish = TestFish.Create();
        fish.SetTrigger("Die");
        fish.SetTrigger("TakeDamage");
        Frames(1);
        // Die was set first, yet Hurt is taken: the order in which triggers are set does not
        // decide. Die stays set meanwhile and is taken in the second that follows.
        Assert.Equal(Animator.Hash("Hurt"), fish.NextState.NameHash);
        fish.Advance(1);
        Assert.Equal(Animator.Hash("Die"), fish.CurrentState.NameHash);

        fish.SetTrigger("Bite");
        fish.SetBool("IsStunned", true);
        fish.Advance(5);
        Assert.Equal(Animator.Hash("Die"), fish.CurrentState.NameHash);
        // The time goes on counting after the end of the clip, which shows that neither the bite
        // nor the stun has led out of the state.
        Assert.True(fish.CurrentState.NormalizedTime > 2);

        fish.SetBool("IsStunned", false);
        // An unused trigger stays set, so without this the bite would still be waiting after the
        // respawn.
        fish.ResetTrigger("Bite");
        fish.SetTrigger("Respawn");
        Frames(1);
        Assert.Equal(Animator.Hash("Swim"), fish.CurrentState.NameHash);
    }

    /// <summary>
    /// Bite comes about half way through the 0.4 s from Rest to Walk. If that transition yields,
    /// Walk becomes the current state at once and fades to Bite. Otherwise it runs to its end
    /// first. The diary reads the same in both cases, since Rest is left before Bite is entered.
    /// </summary>
    [Theory]
    [InlineData(true, "Walk -> Bite", "exit Rest, enter Bite, exit Walk")]
    [InlineData(false, "Rest -> Walk", "exit Rest, enter Bite, exit Walk")]
    public void A_transition_that_yields_lets_an_urgent_one_in_without_a_jump_in_the_pose(bool yields, string then, string told)
    {
        var thing = Make(new AnimationController("c",
            states:
            [
                new("Rest", Still("r").Move("thing", x: new Curve((0, 0))), behaviours: diarist),
                new("Walk", Still("w").Move("thing", x: new Curve((0, 10))), behaviours: diarist),
                new("Bite", Still("b").Move("thing", x: new Curve((0, 10))), behaviours: diarist),
            ],
            transitions: [new("AnyState", "Bite", 0.1f, When("Bite")), new("Rest", "Walk", 0.4f, When("Go")) { Yields = yields }],
            triggers: ["Bite", "Go"]));
        Frames(1, 0.01f);
        thing.SetTrigger("Go");
        Frames(20, 0.01f);
        Assert.Equal("enter Rest, enter Walk", Diary());

        thing.SetTrigger("Bite");
        float place = thing.Transform.LocalPosition.X;
        Frames(1, 0.01f);
        Assert.Equal(then, $"{thing.CurrentState.State!.Name} -> {thing.NextState.State!.Name}");
        for (int i = 0; i < 50; i++)
        {
            // Rest holds x at 0 and the others at 10, so the place may only rise, and by small
            // steps. Dropping the half-finished mix would throw it from about 5 straight to 10.
            Assert.InRange(thing.Transform.LocalPosition.X, place - 1e-4f, place + 2);
            place = thing.Transform.LocalPosition.X;
            Frames(1, 0.01f);
        }
        Assert.Equal(told, Diary());
        Assert.Equal((10f, "Bite"), (place, thing.CurrentState.State!.Name));
    }

    [Theory]
    [InlineData("switched off")]
    [InlineData("deactivated")]
    [InlineData("destroyed")]
    [InlineData("destroyed now")]
    public void A_state_is_always_ended_when_the_animator_goes(string how)
    {
        var fish = TestFish.Create(TestFish.Controller(attack: diarist));
        fish.SetTrigger("Bite");
        Frames(10);
        Assert.Equal("enter Bite", Diary());

        switch (how)
        {
            case "switched off": fish.Enabled = false; break;
            case "deactivated": fish.SceneObject.SetActive(false); break;
            case "destroyed": fish.SceneObject.Destroy(); break;
            case "destroyed now": fish.SceneObject.DestroyNow(); break;
        }
        // Nothing is told at the moment of going, whichever way it goes. The interrupt follows in
        // the next frame.
        Assert.Equal("", Diary());
        Frames(1);
        Assert.Equal("interrupt Bite", Diary());
        Assert.Equal(0, fish.CurrentState.TagHash);

        // What is asked of an animator that is off leaves no trace: it begins in Swim later, not
        // in Slap.
        fish.SetTrigger("Slap");
        fish.Play("Slap");
        fish.Advance(1);
        fish.Enabled = true;
        fish.SceneObject.SetActive(true);
        Frames(2);
        Assert.Equal("", Diary());
        // A destroyed fish cannot be turned on again and stays without a state.
        Assert.Equal(fish.Exists() ? Animator.Hash("Swim") : 0, fish.CurrentState.NameHash);
    }

    [Fact]
    public void Off_and_on_within_a_frame_ends_the_old_state_and_begins_anew()
    {
        var fish = TestFish.Create(TestFish.Controller(death: diarist));
        fish.SetFloat("AttackSpeed", 3);
        fish.SetTrigger("Die");
        Frames(60);
        fish.SceneObject.SetActive(false);
        fish.SceneObject.SetActive(true);
        // Here the interrupt comes without waiting for a frame, because the old state has to be
        // over before the animator begins anew.
        Assert.Equal("enter Die, interrupt Die", Diary());
        Frames(1);
        // The parameters begin anew too: the speed is back at 1 from the 3 set above.
        Assert.Equal((Animator.Hash("Swim"), 1f), (fish.CurrentState.NameHash, fish.GetFloat("AttackSpeed")));
        Assert.Equal("", Diary());
    }

    [Fact]
    public void A_behaviour_may_advance_replay_or_end_its_own_animator()
    {
        var deeds = new Queue<Action<Animator>>(
        [
            animator => animator.Advance(5),
            animator => animator.Play("Bite"),
            animator => throw new InvalidOperationException("ouch"),
            animator => animator.SceneObject.DestroyNow(),
        ]);
        Action<Animator> next = animator =>
        {
            // The deed leaves the queue before it runs. If it advances the animator and so comes
            // back here, it meets the next deed and not itself.
            if (animator.CurrentState.NormalizedTime >= 1 && deeds.TryDequeue(out var deed)) { deed(animator); }
        };
        var fish = TestFish.Create(TestFish.Controller(attack: diarist, death: [() => new Diarist { Update = next }]));

        // Starts just before the end, so the first deed is soon due. Play then replaces Die
        // without a fade, which is why the exit is told before the next enter.
        fish.Play("Die", 0.9f);
        Frames(20);
        Assert.Equal("enter Die, exit Die, enter Bite, exit Bite", Diary());
        // Starts at the end, so the two remaining deeds follow in two frames. The exception
        // becomes one fault and does not stop the animator, which lives to be destroyed by its own
        // behaviour.
        fish.Play("Die", 1);
        Frames(2);
        Assert.Equal("enter Die, interrupt Die", Diary());
        Assert.Single(TakeFaults());
        Assert.Empty(deeds);
    }

    [Fact]
    public void A_state_that_follows_itself_is_entered_again_before_it_is_left()
    {
        var animator = Make(new AnimationController("c",
            states: [new("A", Still("a"), behaviours: diarist)],
            transitions: [new("A", "A", 0.1f, When("Again"))],
            triggers: ["Again"]));
        Frames(1);
        animator.SetTrigger("Again");
        Frames(1);
        Assert.Equal("enter A, enter A", Diary());
        animator.SceneObject.DestroyNow();
        Frames(1);
        // During the fade A is both the current and the next state, and each of the two is
        // interrupted.
        Assert.Equal("interrupt A, interrupt A", Diary());
    }

    [Fact]
    public void Conditions_compare_parameters_and_time()
    {
        var animator = Make(new AnimationController("c",
            states: [new("Rest", Still("r")), new("Fast", Still("f")), new("Yawn", Still("y", 1, loop: false))],
            transitions:
            [
                new("Rest", "Fast", 0, Above("Speed", 2)),
                new("Fast", "Rest", 0, Below("Speed", 1), Unless("Hurry")),
                new("Rest", "Yawn", 0, Is("IdleType", 2)),
                new("Yawn", "Rest", 0, After(0.5f)),
            ],
            parameters: ["Speed", "Hurry", "IdleType"]));

        // Makes one change, lets the animator look at its conditions and names the state it is in.
        // The transitions take no time, so even 0 seconds are enough to arrive.
        string Next(Action change, float seconds = 0)
        {
            change();
            animator.Advance(seconds);
            return animator.CurrentState.State!.Name;
        }
        // The limits themselves do not count: 2 is not above 2, and further down 1 is not below 1.
        Assert.Equal("Rest", Next(() => animator.SetFloat("Speed", 2)));
        Assert.Equal("Fast", Next(() => animator.SetFloat("Speed", 2.1f)));
        Assert.Equal("Fast", Next(() => animator.SetFloat("Speed", 1)));
        // The speed alone would do now, but a transition needs all its conditions, and Hurry still
        // holds it back.
        Assert.Equal("Fast", Next(() => { animator.SetFloat("Speed", 0); animator.SetBool("Hurry", true); }));
        Assert.Equal("Rest", Next(() => animator.SetBool("Hurry", false)));
        Assert.Equal("Yawn", Next(() => animator.SetInt("IdleType", 2)));
        // Back to 0, or Rest would lead straight into Yawn again. 0.09 s is short of the half that
        // After asks for, and 0.59 s is past it.
        Assert.Equal("Yawn", Next(() => animator.SetInt("IdleType", 0), 0.09f));
        Assert.Equal("Rest", Next(() => { }, 0.5f));
    }

    [Fact]
    public void A_loop_counts_its_rounds_passes_its_events_once_each_and_goes_on_where_a_parameter_says()
    {
        var beat = Still("beat").Event(0, "down").Event(0.5f, "up").Write("Reach", time => time < 0.5f ? 1 : 3);
        var animator = Make(new AnimationController("c", states: [new("Beat", beat, offset: "Offset")], parameters: ["Offset", "Reach"]));
        animator.ClipEvent += diary.Add;

        // 2.4 rounds pass the start three times and the half twice. They end at 0.4 within the
        // clip, where Reach is still 1.
        Frames(24, 0.1f);
        Assert.Equal("down, up, down, up, down", Diary());
        Assert.Equal((2.4f, 1f), (MathF.Round(animator.CurrentState.NormalizedTime, 4), animator.GetFloat("Reach")));

        // The clip starts at 0.45 and gets to 0.55, which passes "up" but not "down" and lies
        // where Reach is 3. The state's own time does not include the offset and reads 0.1.
        animator.SetFloat("Offset", 0.45f);
        animator.Play("Beat");
        Frames(1, 0.1f);
        Assert.Equal("up", Diary());
        Assert.Equal((0.1f, 3f), (animator.CurrentState.NormalizedTime, animator.GetFloat("Reach")));
    }

    [Fact]
    public void Mixed_clips_keep_step_and_mix_their_poses()
    {
        static AnimationClip Lift(string name, float seconds, float height) =>
            new AnimationClip(name, seconds, loop: true).Move("thing", _ => new Vector3(0, height, 0));

        var animator = Make(new AnimationController("c",
            states:
            [
                new("Line", ClipBlend.Over("X", (0, Lift("a", 1, 0)), (2, Lift("b", 3, 4)), (4, Lift("c", 3, 0)))),
                new("Plane", ClipBlend.Over("X", "Y", (0, 0, Lift("d", 1, 0)), (1, 0, Lift("e", 1, 1)), (0, 1, Lift("f", 1, 2)))),
            ],
            parameters: ["X", "Y"]));

        float HeightAt(float x, float y = 0)
        {
            animator.SetFloat("X", x);
            animator.SetFloat("Y", y);
            animator.Advance(0);
            return MathF.Round(animator.Transform.LocalPosition.Y, 4);
        }
        // Between two points the heights mix evenly, so 0.5 is a quarter of the way from 0 to 4.
        // Beyond the first and last point the nearest clip stands alone.
        Assert.Equal((0f, 1f, 4f, 2f, 0f), (HeightAt(-1), HeightAt(0.5f), HeightAt(2), HeightAt(3), HeightAt(9)));
        HeightAt(1);
        // The lengths mix as well, which keeps the clips in step: half way between 1 s and 3 s is
        // 2 s.
        Assert.Equal(2, animator.CurrentState.Length);
        animator.Play("Plane");
        // In the plane 0.5 lies between the first two clips. (1, 1) is outside the triangle and
        // falls on the middle of its far side, half of 1 and half of 2.
        Assert.Equal((0f, 1f, 2f, 0.5f, 1.5f), (HeightAt(0), HeightAt(1), HeightAt(0, 1), HeightAt(0.5f), HeightAt(1, 1)));
    }

    [Fact]
    public void A_skin_bends_with_its_bones_and_can_be_baked_as_it_is()
    {
        var fish = TestFish.Create();
        var skin = fish.FindInChildren<SkinnedMeshRenderer>()!;
        fish.SetFloat("SmoothNormalizedRotationSpeed", 1);
        fish.SetTrigger("Die");
        Frames(1);
        fish.Advance(5);

        // Dead it lies on its back, and the turning still bends its rear: 30 degrees at the belly, 60 from the stem on.
        int tail = TestFish.Skeleton.IndexOf("Tail") * 3;
        // The way from the body's middle to the tail, bone by bone: 0.2 m straight back, 0.4 m at
        // 30 degrees and 0.2 m at 60.
        var way = new Vector3(0, 0, -0.2f) + (0.4f * To(30)) + (0.2f * To(60));
        var baked = skin.Bake();
        Assert.True(Vector3.Distance(way, baked.Vertices[tail]) < 1e-4f, $"{baked.Vertices[tail]} instead of {way}");
        Assert.True(Vector3.Distance(-Vector3.UnitY, baked.Normals[tail]) < 1e-4f);
        // Baking leaves the skin's own mesh in its resting pose.
        Assert.NotEqual(skin.Mesh!.Vertices[tail], baked.Vertices[tail]);

        var before = baked.Vertices[tail];
        fish.SetTrigger("Respawn");
        Frames(10);
        // A baked mesh is a copy of one moment. The fish moves on, and only a new one shows that.
        Assert.Equal(before, baked.Vertices[tail]);
        Assert.NotEqual(before, skin.Bake().Vertices[tail]);

        // The tail bends to the fish's right, which is on the left now that it lies on its back.
        static Vector3 To(float degrees) => Vector3.Transform(-Vector3.UnitZ, Angles.FromEuler(0, degrees));
    }

    [Fact]
    public void A_skin_that_is_added_after_the_animator_is_found()
    {
        var fish = new SceneObject("fish");
        fish.Add(new Animator { Controller = TestFish.Controller() });
        // The animator is already there when the skin comes, so it has to find it later than when
        // it was added itself.
        var skin = fish.AddChild("skin").Add(new SkinnedMeshRenderer { Skeleton = TestFish.Skeleton });
        Frames(1);
        Assert.Equal(TestFish.Skeleton.Bones.Count, skin.BoneMatrices.Length);
    }

    [Fact]
    public void In_a_pause_only_unscaled_animators_go_on()
    {
        var (still, lively) = (TestFish.Create(), TestFish.Create());
        lively.IsUnscaled = true;
        Time.Scale = 0;
        Frames(3, 0.1f);
        // 0.3 s of real time are 0.15 of a round of Swim, which thus takes 2 s. The other fish has
        // not moved at all.
        Assert.Equal((0f, 0.15f), (still.CurrentState.NormalizedTime, MathF.Round(lively.CurrentState.NormalizedTime, 4)));
    }

    [Fact]
    public void Without_a_controller_everything_is_harmless()
    {
        var animator = new SceneObject("thing").Add<Animator>();
        animator.SetTrigger("Die");
        animator.Play("Die");
        animator.Advance(1);
        Frames(1);
        // Without a controller no name is known, and asking gives zeros instead of an exception.
        Assert.Equal((0, 0f, false), (animator.CurrentState.TagHash, animator.GetFloat("Speed"), animator.IsInTransition));
    }

    [Fact]
    public void A_controller_with_a_wrong_name_in_a_row_is_refused()
    {
        // A speed that is no parameter, a way to a state that does not exist and a trigger that
        // was not declared. All are refused on construction, before an animator can run into them.
        Assert.Throws<ArgumentException>(() => new AnimationController("c", [new("A", Still("a"), speed: "Sped")], parameters: ["Speed"]));
        Assert.Throws<ArgumentException>(() => new AnimationController("c", [new("A", Still("a"))], [new("A", "B", 0, AtEnd)]));
        Assert.Throws<ArgumentException>(() => new AnimationController("c", [new("A", Still("a"))], [new("A", "A", 0, When("Now"))]));
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        var shoal = new List<SkinnedMeshRenderer>();
        for (int i = 0; i < 10; i++)
        {
            var fish = TestFish.Create();
            // Speeds from 0 to 3, so that the fish are not all in the same mix of clips.
            fish.SetFloat("MovementSpeed", i / 3f);
            shoal.Add(fish.FindInChildren<SkinnedMeshRenderer>()!);
        }
        void Show()
        {
            Frames(1);
            foreach (var skin in shoal) { _ = skin.BoneMatrices; }
        }
        // The first rounds may allocate what is kept and used again afterwards, so they are not
        // measured.
        Show();
        Show();
        long before = GC.GetAllocatedBytesForCurrentThread();
        Show();
        // Counts this thread only, so work elsewhere in the process does not disturb the result.
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
