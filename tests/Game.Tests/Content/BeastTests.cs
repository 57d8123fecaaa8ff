/*
 * Tests a beast's animator, body and head by driving the real Beast component frame by frame. Most
 * tests set triggers, flags or positions on the wolf that the constructor places, let time pass
 * with Frames or Watch, and then check the current state, the diary or the bone matrices. Watch
 * fills the diary, which is compared as a whole course of states. Sixty frames count as a second,
 * so the frame counts are also times.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

public class BeastTests : WorldTest
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so the diary starts empty and the wolf is a
    /// fresh one.
    /// </summary>
    private readonly List<string> diary = [];
    private readonly Beast wolf;

    public BeastTests()
    {
        // Knows how long a bite lasts.
        new SceneObject("Player manager").Add<PlayerManager>();
        wolf = Beast.AddTo(new SceneObject("Wolf"), ForestKinds.Wolf);
        Frames(1);
    }

    private string State => wolf.Animator.CurrentState.State!.Name;

    [Theory]
    [InlineData("Bite", "Bite", "Attack")]
    [InlineData("Lunge", "Lunge", "Attack")]
    [InlineData("Swipe", "Swipe", "Attack")]
    [InlineData("DashAttack", "DashAttack", "DashAttack")]
    [InlineData("TakeDamage", "TakeDamage", "TakeDamage")]
    [InlineData("Defeat", "Defeat", "Defeat")]
    [InlineData("Greet", "Greet", "Greet")]
    [InlineData("DangerGrowl", "DangerGrowl", "")]
    public void A_trigger_leads_into_a_movement_and_back(string trigger, string state, string tag)
    {
        // After 20 frames, a third of a second, the movement must be under way; 300 more must
        // bring it back to Idle without another trigger.
        wolf.Animator.SetTrigger(trigger);
        Frames(20);
        Assert.Equal((state, tag), (State, wolf.Animator.CurrentState.State!.Tag));
        Frames(300);
        Assert.Equal("Idle", State);
    }

    [Fact]
    public void It_has_fewer_triangles_far_away()
    {
        float blur = new SceneObject("Camera").Add<Camera>().Blur;
        int Triangles(float away) => wolf.Renderer.Mesh!.Within(away * blur).Triangles.Length;
        // Distance times the camera's Blur selects the mesh. At 40 metres, less than a quarter of
        // the triangles shown at 2 metres may be left.
        Assert.True(Triangles(away: 40) < Triangles(away: 2) / 4);
    }

    [Theory]
    [InlineData("Eat", "IsEating", "EatEnter, Eat, Idle")]
    [InlineData("Drink", "IsDrinking", "DrinkEnter, Drink, Idle")]
    [InlineData("Dig", "IsDigging", "Dig, Idle")]
    [InlineData("Sleep", "IsSleeping", "SleepEnter, Sleep, SleepExit, Idle")]
    public void A_need_is_met_until_the_game_says_so(string trigger, string flag, string course)
    {
        // The flag goes up before the trigger and holds the lasting state through all 300 frames;
        // only its fall lets the beast go on. The diary opens with Idle because the first frame
        // after the trigger still reads as Idle.
        wolf.Animator.SetBool(flag, true);
        wolf.Animator.SetTrigger(trigger);
        Watch(300);
        wolf.Animator.SetBool(flag, false);
        Watch(300);
        Assert.Equal($"Idle, {course}", string.Join(", ", diary));
    }

    /// <summary>Feet may be on land or in the water, which is as steep as all banks of the brook.</summary>
    [Theory]
    [InlineData("Wolf", 0)]
    [InlineData("Wolf", 0.2f)]
    [InlineData("Deer", 0)]
    [InlineData("Deer", 0.2f)]
    public void Who_drinks_on_a_steep_bank_has_its_mouth_at_the_water(string id, float depth)
    {
        var part = Brook.Parts[0];
        var (middle, next) = (part.Points[8], part.Points[9]);
        // The direction of the brook turned by a quarter: points (0, 0) and (1, 0) give (0, 1),
        // straight across the water.
        var across = Vector2.Normalize(new Vector2(middle.Y - next.Y, next.X - middle.X));
        var kind = ForestKinds.All.First(kind => kind.Id == id);
        var shore = middle - (across * (kind.Length * 0.6f));
        float level = Brook.LevelAt(shore);
        // The beast's origin is 0.2 above the water at depth 0 and level with it at depth 0.2. The
        // -0.45 tilts the body down by about 24 degrees, as on a bank.
        var beast = Beast.AddTo(new SceneObject(id) { Transform = { Position = new Vector3(shore.X, level + 0.2f - depth, shore.Y), Rotation = Angles.Look(new Vector3(across.X, -0.45f, across.Y)) } }, kind);
        beast.Animator.SetBool("IsDrinking", true);
        beast.Animator.SetTrigger("Drink");
        Frames(120);
        // Bone matrices lie in the renderer's space, so the renderer's matrix has to follow to
        // bring the mouth into the world, where the water level is measured.
        var head = beast.Renderer.BoneMatrices[beast.Renderer.Skeleton!.IndexOf("Head")] * beast.Renderer.Matrix;
        Assert.InRange(Vector3.Transform(beast.Mouth.LocalPosition, head).Y - level, -0.1f, 0.1f);
    }

    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(-0.2f, false)]
    public void Rings_spread_on_the_water_from_whoever_stands_in_it(float depth, bool hasRings)
    {
        var water = new SceneObject("Water").Add(new WaterRings());
        var middle = Brook.Parts[0].Points[8];
        float level = Brook.LevelAt(middle);
        // A depth of -0.2 holds the beast above the water, where no ring may appear; the height
        // check below then has nothing to go through.
        Beast.AddTo(new SceneObject("Wader") { Transform = { Position = new Vector3(middle.X, level - depth, middle.Y) } }, ForestKinds.Wolf);
        Frames(60);
        var rings = water.SceneObject.Get<ParticleSystem>().Particles;
        Assert.Equal(hasRings, rings.Length > 0);
        foreach (var ring in rings) { Assert.InRange(ring.Position.Y, level, level + 0.05f); }
    }

    [Fact]
    public void One_who_is_woken_while_it_lies_down_gets_up_again()
    {
        wolf.Animator.SetBool("IsSleeping", true);
        wolf.Animator.SetTrigger("Sleep");
        // Half a second in, it is still lying down, so the flag falls before the sleep proper has
        // begun.
        Frames(30);
        wolf.Animator.SetBool("IsSleeping", false);
        Frames(300);
        Assert.Equal("Idle", State);
    }

    [Theory]
    [InlineData("IsInCombat")]
    [InlineData("NeedCombatIdle")]
    public void Between_two_blows_it_stands_ready_and_goes_on_shifting_its_weight(string flag)
    {
        wolf.Animator.SetBool(flag, true);
        Watch(70);
        wolf.Animator.SetTrigger("Bite");
        Watch(120);
        // From here it went on after the bite.
        Assert.InRange(wolf.Animator.GetFloat("CombatCycleOffset"), 0.3f, 0.6f);
        wolf.Animator.SetBool(flag, false);
        Watch(60);
        Assert.Equal("Idle, CombatIdle, Bite, CombatIdle, Idle", string.Join(", ", diary));
    }

    [Fact]
    public void One_who_lies_awake_yawns_now_and_then_until_a_fight_wakes_it()
    {
        wolf.Animator.SetInt("IdleType", (int)PlayerAnimator_Legacy.IdleType.LyingBelly);
        Watch(60 * 60);
        Assert.Equal(["Idle", "LieBelly", "LieYawn", "LieBelly"], diary[..4]);
        // 3 to 12 yawns in 3600 frames mean one in about 5 to 20 seconds, which leaves room for
        // chance.
        Assert.InRange(diary.Count(static state => state == "LieYawn"), 3, 12);

        wolf.Animator.SetTrigger("Yawn");
        Frames(60);
        wolf.Animator.SetBool("IsInCombat", true);
        Frames(30);
        Assert.Equal("CombatIdle", State);
    }

    /// <summary>In the menu one saw the back of its head.</summary>
    [Fact]
    public void One_who_looks_past_its_viewer_still_shows_its_face()
    {
        var way = Vector3.UnitZ.Rotate(-36, Vector3.UnitY);
        wolf.Viewer = new SceneObject("Viewer") { Transform = { Position = way * 4 } }.Transform;
        int head = wolf.Renderer.Skeleton!.IndexOf("Head");
        float farthest = 0;
        for (int second = 0; second < 120; second++)
        {
            Frames(60);
            // The wolf stands unturned, so the bone matrix alone gives the head's direction in the
            // world. Y is dropped to measure only the sideways turn.
            farthest = MathF.Max(farthest, Angles.Between(way, Vector3.TransformNormal(Vector3.UnitZ, wolf.Renderer.BoneMatrices[head]) with { Y = 0 }));
        }
        // At least 20 proves that it does look away at times; at most 70 keeps the face in view.
        Assert.InRange(farthest, 20, 70);
    }

    [Fact]
    public void It_stretches_once_however_long_it_stands_about()
    {
        wolf.Animator.SetInt("IdleType", (int)PlayerAnimator_Legacy.IdleType.Stretch);
        Watch(60 * 12);
        Assert.Equal("Idle, Stretch, Idle", string.Join(", ", diary));
    }

    [Fact]
    public void Legs_go_as_fast_as_whoever_moves_the_body()
    {
        Move(1.2f, "Walk");
        Move(8, "Run");
        wolf.Animator.SetBool("IsLame", true);
        Move(1, "Limp");
        Move(0, "Lame");
        wolf.Animator.SetBool("IsLame", false);
        // It has begun to lie down.
        Move(0, "LameStandUp");
        Move(0, "Idle");

        void Move(float speed, string state)
        {
            for (int i = 0; i < 60; i++)
            {
                // The body is moved from outside and the animator is told no speed, so the state
                // checked below has to come from the distance covered per frame.
                wolf.Transform.Position += wolf.Transform.Forward * speed * Time.Delta;
                Frames(1);
            }
            Assert.Equal(state, State);
        }
    }

    [Fact]
    public void A_jump_lasts_until_the_ground_is_back()
    {
        // Here false means that it is in the air: the jump holds until the flag turns true, and
        // then it lands.
        wolf.Animator.SetBool("IsJumpHeight", false);
        wolf.Animator.SetTrigger("Jump");
        Watch(100);
        wolf.Animator.SetBool("IsJumpHeight", true);
        Watch(100);
        Assert.Equal("Idle, JumpStart, Jump, JumpLand, Idle", string.Join(", ", diary));
    }

    [Fact]
    public void The_dead_stay_where_they_are_until_they_return()
    {
        wolf.Animator.SetTrigger("Die");
        Frames(200);
        wolf.Animator.SetTrigger("Bite");
        wolf.Animator.SetBool("IsStunned", true);
        Frames(60);
        Assert.Equal("Die", State);
        wolf.Animator.SetBool("IsStunned", false);
        // The Bite that the dead wolf ignored could still be waiting and fire once it stands
        // again, so it is cleared before the return.
        wolf.Animator.ResetTrigger("Bite");
        wolf.Animator.SetTrigger("Respawn");
        Frames(200);
        Assert.Equal("Idle", State);
    }

    public static TheoryData<string> Kinds => [.. ForestKinds.All.Select(kind => kind.Id)];

    /// <summary>Tails may trail, and hair and a slipping leg may touch it.</summary>
    [Theory]
    [MemberData(nameof(Kinds))]
    public void No_movement_takes_an_animal_below_the_ground_that_it_stands_on(string id)
    {
        var kind = ForestKinds.All.First(kind => kind.Id == id);
        var beast = Beast.AddTo(new SceneObject(id), kind);
        Frames(1);
        var sunk = new List<string>();
        int tail = beast.Renderer.Skeleton!.IndexOf("Tail");
        foreach (var state in beast.Animator.Controller!.States)
        {
            for (float time = 0; time < 1; time += 0.1f)
            {
                beast.Animator.Play(state.Name, time);
                float depth = -LowestOf(beast, tail) / kind.Height;
                // Depth is a share of the kind's height, and a tenth is allowed: 0.15 below at a
                // height of 1 is written down. Failures are gathered, so one run names all of the
                // kind's bad poses.
                if (depth > 0.1f) { sunk.Add($"{state.Name} at {time:0.0}: {depth:0.00}"); }
            }
        }
        Assert.True(sunk.Count == 0, string.Join("; ", sunk));

        static float LowestOf(Beast beast, int tail)
        {
            var mesh = beast.Renderer.Mesh!;
            var baked = beast.Renderer.Bake();
            float lowest = 0;
            for (int i = 0; i < baked.Vertices.Length; i++)
            {
                // Leaves out vertices whose Bone2 is the tail or a bone after it, so the check
                // rests on the order of bones in the skeleton.
                if (mesh.BoneWeights[i].Bone2 < tail) { lowest = MathF.Min(lowest, baked.Vertices[i].Y); }
            }
            return lowest;
        }
    }

    [Fact]
    public void Who_steps_on_remains_lifts_its_forefeet_and_keeps_its_hind_feet_on_the_ground()
    {
        var boar = Beast.AddTo(new SceneObject("Boar") { Transform = { Position = new Vector3(0, 0, 9) } }, ForestKinds.Boar);
        Frames(1);
        // Almost the end of Die, baked below into a still mesh that serves as the remains under
        // the wolf's forefeet.
        boar.Animator.Play("Die", 0.99f);
        var remains = new SceneObject("Remains") { Transform = { Position = new Vector3(0, 0, 0.5f), Rotation = Angles.FromEuler(0, -90) } };
        remains.Add(new Underfoot { Body = remains.Add(new MeshRenderer { Mesh = boar.Renderer.Bake(), Material = boar.Renderer.Material }) });
        Frames(90);
        float[] heights = [.. wolf.Renderer.Feet.Select(foot => Vector3.Transform(foot.Place, wolf.Renderer.BoneMatrices[foot.Bone]).Y)];
        Assert.All(heights[..2], height => Assert.InRange(height, 0.2f, 0.45f));
        Assert.All(heights[2..], height => Assert.InRange(height, -0.04f, 0.04f));
    }

    [Fact]
    public void A_cub_has_a_larger_head_and_shorter_legs_than_its_mother()
    {
        var cub = Beast.AddTo(new SceneObject("Cub") { Transform = { LocalScale = new Vector3(0.45f) } }, ForestKinds.Mate);
        Frames(2);
        // Bone matrices leave out the object's scale of 0.45, so this compares proportions: a wolf
        // merely shrunk would give equal values.
        Assert.True(SizeOf(cub, "Head") > 1.2f * SizeOf(wolf, "Head"));
        Assert.True(SizeOf(cub, "LeftFore") < 0.9f * SizeOf(wolf, "LeftFore"));

        static float SizeOf(Beast beast, string bone)
        {
            var matrix = beast.Renderer.BoneMatrices[beast.Renderer.Skeleton!.IndexOf(bone)];
            return Vector3.TransformNormal(Vector3.UnitY, matrix).Length();
        }
    }

    /// <summary>Writes down each state that it comes through.</summary>
    private void Watch(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            Frames(1);
            // Only changes are written: Idle, Idle, Bite, Idle gives three entries. The last entry
            // of an empty diary is null, so the first state is written too.
            if (diary.LastOrDefault() != State) { diary.Add(State); }
        }
    }
}
