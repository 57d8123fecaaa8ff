using System.Linq;
using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>All that a four-legged body does. An attack lands when three tenths of it are over, which is when the game counts the hit.</summary>
internal sealed partial class BeastMovements
{
    private const float Hit = 0.3f;

    /// <summary>How high feet go up on what lies below them, as a share of the animal's height.</summary>
    public const float HighestStep = 0.34f;

    /// <summary>How far above the ground it can drink, as a share of its height.</summary>
    public const float HighestSip = 0.34f;

    /// <summary>Degrees that its head turns aside at most when it looks about.</summary>
    public const float FarthestGlance = 68;

    /// <summary>Degrees that its eyes turn aside at most.</summary>
    public const float FarthestGaze = 20;

    private readonly BeastBuild build;
    private readonly Manner manner;

    /// <summary>How far one step carries it compared with a wolf.</summary>
    private readonly float pace;

    public BeastMovements(BeastBuild build)
    {
        this.build = build;
        manner = build.Manner;
        pace = MathF.Pow(build.Footwork.LegLength / 0.8f, 0.8f);

        Stand = Clip("Stand", 8, true, ActStand, breaths: 3);
        Menace = Clip("Menace", 2.4f, true, ActMenace, breaths: 2);
        Step = Clip("Step", 0.5f * pace, true, (puppet, time) => Walk4(puppet, time, 0.5f, 0.7f, 0.09f));
        Walk = Clip("Walk", 1 * pace, true, (puppet, time) => Walk4(puppet, time, 1, 0.64f, 0.12f));
        Trot = Clip("Trot", 1.5f * pace, true, ActTrot);
        Run = Clip("Run", 2.8f * pace, true, ActRun);
        Swim = Clip("Swim", 1.1f, true, ActSwim);
        Pastimes = BeastController.Idles.ToDictionary(static type => type, MakePastime);
        LieYawn = Low("LieYawn", 3, false, ActLieYawn);

        JumpStart = Low("JumpStart", 0.15f, false, (puppet, time) => Crouch(puppet, time, -6));
        Fly = Clip("Fly", 0.8f, true, ActFly);
        Land = Low("Land", 0.3f, false, (puppet, time) => Crouch(puppet, 1 - Smooth.Step(0.2f, 1, time), 9));

        Bite = Clip("Bite", 0.8f, false, ActBite);
        Lunge = Low("Lunge", 1, false, ActLunge);
        Swipe = Low("Swipe", 0.9f, false, manner.Gores ? ActGore : ActSwipe);
        Sweep = Low("Sweep", 1.1f, false, ActSweep);
        DashAttack = Clip("DashAttack", 0.9f, false, ActDashAttack);
        Draws = new()
        {
            ["Bite"] = Low("DrawBite", 1, false, ActDraw),
            ["Lunge"] = Low("DrawLunge", 1, false, (puppet, time) => ActLunge(puppet, Drawn(puppet, time))),
            ["Swipe"] = Low("DrawSwipe", 1, false, (puppet, time) => (manner.Gores ? (Action<Puppet, float>)ActGore : ActSwipe)(puppet, Drawn(puppet, time))),
            ["Sweep"] = Low("DrawSweep", 1, false, (puppet, time) => ActSweep(puppet, Drawn(puppet, time))),
            ["RunDown"] = Clip("DrawRunDown", 1, false, ActScrape),
        };
        Flinch = Clip("Flinch", 0.45f, false, ActFlinch);
        Reel = Clip("Reel", 2.4f, true, ActReel);

        EatEnter = Low("EatEnter", 0.5f, false, (puppet, time) => Bow(puppet, Smooth.Step(0, 1, time)));
        Eat = Low("Eat", 0.9f, true, ActEat);
        DrinkEnter = Low("DrinkEnter", 0.5f, false, (puppet, time) => Bow(puppet, Smooth.Step(0, 1, time)));
        Drink = Low("Drink", 0.7f, true, ActDrink);
        Dig = Low("Dig", 0.5f, true, ActDig);
        SleepEnter = Low("SleepEnter", 1.8f, false, (puppet, time) => Curl(puppet, time, 0));
        Sleep = Low("Sleep", 4, true, (puppet, time) => Curl(puppet, 1, Wheel(time)), breaths: 1);
        SleepExit = Low("SleepExit", 1.4f, false, (puppet, time) => Curl(puppet, 1 - time, 0));
        Greet = Clip("Greet", 1.8f, false, ActGreet);
        Howl = Clip("Howl", 3.2f, false, ActHowl);
        Growl = Clip("Growl", 1.4f, false, ActGrowl);

        Lame = Clip("Lame", 2, true, ActLame);
        Limp = Clip("Limp", 0.8f * pace, true, ActLimp);
        LameLie = Low("LameLie", 2, true, (puppet, time) => Lie(puppet, 1, 16 + (3 * Wheel(time)), gasp: 1), breaths: 2);
        LameStandUp = Low("LameStandUp", 1.4f, false, (puppet, time) => Lie(puppet, 1 - time, 16 * (1 - time), gasp: 1 - time)).Write("LameStandUpTime", static time => time);
        Defeat = Low("Defeat", 3, false, (puppet, time) => Lie(puppet, Hill(time, 0, 0.3f, 0.7f, 1), 20 * Hill(time, 0, 0.3f, 0.7f, 1), gasp: 0.4f));
        Die = Low("Die", 1.6f, false, Fall);
        LameDie = Low("LameDie", 1.6f, false, ActLameDie);
        SwimDie = Low("SwimDie", 1.6f, false, Fall);
        Rise = Low("Rise", 1.6f, false, ActRise);
        Steer = Clip("Steer", 1, false, ActSteer);
        Blink = Clip("Blink", 1, false, static (puppet, time) => puppet.Close(time));
        Glance = Clip("Glance", 1, false, ActGlance);
        Gaze = Clip("Gaze", 1, false, ActGaze);
        Carriage = Clip("Carriage", 1, false, ActCarriage);
        Stance = Clip("Stance", 1, false, ActStance);
        Sip = Clip("Sip", 1, false, ActSip);
        ForeStep = Clip("ForeStep", 1, false, (puppet, time) => ActStep(puppet, time, 0));
        HindStep = Clip("HindStep", 1, false, (puppet, time) => ActStep(puppet, 0, time));
        Shake = Clip("Shake", 1.1f, false, static (puppet, time) => ActShake(puppet, Hill(time, 0, 0.12f, 0.7f, 1), time * 6));
        Childhood = MakeChildhood();
    }

    /// <summary>How far before its middle it eats off the ground, in metres.</summary>
    public float MouthAhead => build.MouthAhead;

    public AnimationClip Stand { get; }

    /// <summary>Between two blows: low, and ready to leap.</summary>
    public AnimationClip Menace { get; }

    /// <summary>On the spot, as in a slow turn.</summary>
    public AnimationClip Step { get; }

    public AnimationClip Walk { get; }

    public AnimationClip Trot { get; }

    public AnimationClip Run { get; }

    public AnimationClip Swim { get; }

    /// <summary>What it does when it has nothing to do.</summary>
    public Dictionary<string, AnimationClip> Pastimes { get; }

    public AnimationClip LieYawn { get; }

    public AnimationClip JumpStart { get; }

    public AnimationClip Fly { get; }

    public AnimationClip Land { get; }

    public AnimationClip Bite { get; }

    public AnimationClip Lunge { get; }

    public AnimationClip Swipe { get; }

    public AnimationClip Sweep { get; }

    public AnimationClip DashAttack { get; }

    /// <summary>What shows that an attack is coming.</summary>
    public Dictionary<string, AnimationClip> Draws { get; }

    public AnimationClip Flinch { get; }

    public AnimationClip Reel { get; }

    public AnimationClip EatEnter { get; }

    public AnimationClip Eat { get; }

    public AnimationClip DrinkEnter { get; }

    public AnimationClip Drink { get; }

    public AnimationClip Dig { get; }

    public AnimationClip SleepEnter { get; }

    public AnimationClip Sleep { get; }

    public AnimationClip SleepExit { get; }

    public AnimationClip Greet { get; }

    public AnimationClip Howl { get; }

    public AnimationClip Growl { get; }

    public AnimationClip Lame { get; }

    public AnimationClip Limp { get; }

    public AnimationClip LameLie { get; }

    public AnimationClip LameStandUp { get; }

    public AnimationClip Defeat { get; }

    public AnimationClip Die { get; }

    public AnimationClip LameDie { get; }

    public AnimationClip SwimDie { get; }

    public AnimationClip Rise { get; }

    /// <summary>From a full turn to the left to one to the right.</summary>
    public AnimationClip Steer { get; }

    /// <summary>From open to closed.</summary>
    public AnimationClip Blink { get; }

    /// <summary>From a look over the left shoulder to one over the right.</summary>
    public AnimationClip Glance { get; }

    /// <summary>From eyes turned to the left to eyes turned to the right.</summary>
    public AnimationClip Gaze { get; }

    /// <summary>From a hanging head to one that scents the wind.</summary>
    public AnimationClip Carriage { get; }

    /// <summary>From weight on the left legs to weight on the right ones.</summary>
    public AnimationClip Stance { get; }

    /// <summary>For one that drinks, from the ground up to <see cref="HighestSip"/>.</summary>
    public AnimationClip Sip { get; }

    /// <summary>Forefeet, from the ground up to <see cref="HighestStep"/>.</summary>
    public AnimationClip ForeStep { get; }

    public AnimationClip HindStep { get; }

    /// <summary>The water flies from its coat.</summary>
    public AnimationClip Shake { get; }

    /// <summary>From grown up to new-born: a large head with large eyes on short legs.</summary>
    public AnimationClip Childhood { get; }

    /// <summary>Whether one who does this has time to look about.</summary>
    public bool IsWatchful(AnimationClip? clip) => clip == Stand || clip == Pastimes["Sit"] || clip == Pastimes["LieBelly"];

    /// <param name="breaths">How often the chest is seen to rise.</param>
    private AnimationClip Clip(string name, float seconds, bool loop, Action<Puppet, float> act, int breaths = 0) =>
        new(name, seconds, loop, clip =>
        {
            Pose.Tell(clip, build.Skeleton, (pose, time) => act(new Puppet(pose, build), time));
            Breathe(clip, breaths);
        });

    private static void Breathe(AnimationClip clip, int times)
    {
        if (times > 0) { clip.Scale("Ribs", time => Vector3.One + (new Vector3(0.07f, 0.04f, 0) * Wheel(time * times))); }
    }

    /// <summary>One that lies, sits or falls, for which every build has another height.</summary>
    private AnimationClip Low(string name, float seconds, bool loop, Action<Puppet, float> act, int breaths = 0) =>
        new(name, seconds, loop, clip =>
        {
            // Who rests presses the grass down, and so do the dead, or they would seem to hang above their shadow. Who falls would be seen to sink in.
            bool ends = name.EndsWith("Die", StringComparison.Ordinal);
            var lift = LiftOutOfGround(act, time => (loop ? 0.05f : ends ? float.Lerp(0.015f, 0.07f, Smooth.Step(0.6f, 1, time)) : 0.015f) * build.Height);
            Pose.Tell(clip, build.Skeleton, (pose, time) =>
            {
                pose.Move("Body").Y += lift.At(time);
                act(new Puppet(pose, build), time);
            });
            Breathe(clip, breaths);
        });

    /// <summary>How much higher a body has to be than a movement puts it, over the time of the movement.</summary>
    /// <param name="allowance">Metres that it may be in the ground, by time.</param>
    private Curve LiftOutOfGround(Action<Puppet, float> act, Func<float, float> allowance)
    {
        const int Steps = 28;
        var lifts = new (float, float)[Steps + 1];
        for (int step = 0; step <= Steps; step++)
        {
            float lift = 0, give = allowance(step / (float)Steps);
            for (int i = 0; i < 4; i++)
            {
                var trial = new Pose(build.Skeleton);
                trial.Move("Body").Y = lift;
                act(new Puppet(trial, build), step / (float)Steps);
                float depth = build.DepthOf(trial);
                if (depth < give) { break; }
                lift += (depth * 1.1f) - (give * 0.6f);
            }
            lifts[step] = (step / (float)Steps, lift);
        }
        return new Curve(lifts);
    }

    private AnimationClip MakeChildhood()
    {
        var (head, ears, legs) = build.Newborn;
        var clip = new AnimationClip("Childhood", 1);
        void Grow(float x, float y, float z, params string[] bones)
        {
            foreach (string bone in bones) { clip.Scale(bone, time => Vector3.Lerp(Vector3.One, new Vector3(x, y, z), time)); }
        }
        Grow(1.08f, 1, 0.8f, "Body");
        Grow(head, head * 1.05f, head * 0.97f, "Head");
        Grow((ears + 1) / 2, ears, (ears + 1) / 2, "LeftEar", "RightEar");
        // Eyes grow with the head alone, or they would come out of their sockets.
        Grow(1.15f, legs, 1.15f, "LeftFore", "RightFore", "LeftHind", "RightHind");
        Grow(0.85f, 0.8f, 0.8f, "Tail");
        return clip.Move("Body", time => new Vector3(0, -build.Footwork.LegLength * (1 - legs) * time, 0));
    }

    /// <summary>The head leads, the rump follows, and all of it leans into the bend.</summary>
    private static void ActSteer(Puppet puppet, float time)
    {
        float right = (time * 2) - 1;
        puppet.Body(roll: -5 * right);
        puppet.Bend(9 * right);
        puppet.Neck(0, 14 * right);
        puppet.Tail(0, -12 * right, -10 * right);
    }

    private static float Wheel(float turns) => MathF.Sin(turns * MathF.Tau);

    /// <summary>Rises from 0 to 1, stays, and falls again.</summary>
    private static float Hill(float time, float from, float top, float end, float to) =>
        Smooth.Step(from, top, time) * (1 - Smooth.Step(end, to, time));
}
