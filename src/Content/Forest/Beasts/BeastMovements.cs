using System.Linq;
using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>All that a four-legged body does. An attack lands when three tenths of it are over, which is when the game counts the hit.</summary>
internal sealed class BeastMovements
{
    private const float Hit = 0.3f;

    private readonly BeastBuild build;
    private readonly Manner manner;

    /// <summary>How far one step carries it compared with a wolf.</summary>
    private readonly float pace;

    public BeastMovements(BeastBuild build)
    {
        this.build = build;
        manner = build.Manner;
        pace = MathF.Pow(build.Footwork.LegLength / 0.8f, 0.8f);

        Stand = Clip("Stand", 8, true, ActStand);
        Menace = Clip("Menace", 2.4f, true, ActMenace);
        Step = Clip("Step", 0.5f * pace, true, (puppet, time) => Walk4(puppet, time, 0.5f, 0.7f, 0.09f));
        Walk = Clip("Walk", 1 * pace, true, (puppet, time) => Walk4(puppet, time, 1, 0.64f, 0.12f));
        Trot = Clip("Trot", 1.5f * pace, true, ActTrot);
        Run = Clip("Run", 2.8f * pace, true, ActRun);
        Swim = Clip("Swim", 1.1f, true, ActSwim);
        Pastimes = BeastController.Idles.ToDictionary(static type => type, MakePastime);
        LieYawn = Low("LieYawn", 3, false, ActLieYawn);

        JumpStart = Clip("JumpStart", 0.15f, false, (puppet, time) => Crouch(puppet, time, -6));
        Fly = Clip("Fly", 0.8f, true, ActFly);
        Land = Clip("Land", 0.3f, false, (puppet, time) => Crouch(puppet, 1 - Smooth.Step(0.2f, 1, time), 9));

        Bite = Clip("Bite", 0.8f, false, ActBite);
        Lunge = Low("Lunge", 1, false, ActLunge);
        Swipe = Low("Swipe", 0.9f, false, manner.Gores ? ActGore : ActSwipe);
        DashAttack = Clip("DashAttack", 0.9f, false, ActDashAttack);
        Flinch = Clip("Flinch", 0.45f, false, ActFlinch);
        Reel = Clip("Reel", 2.4f, true, ActReel);

        EatEnter = Clip("EatEnter", 0.5f, false, (puppet, time) => Bow(puppet, Smooth.Step(0, 1, time)));
        Eat = Low("Eat", 0.9f, true, ActEat);
        DrinkEnter = Clip("DrinkEnter", 0.5f, false, (puppet, time) => Bow(puppet, Smooth.Step(0, 1, time)));
        Drink = Low("Drink", 0.7f, true, ActDrink);
        Dig = Low("Dig", 0.5f, true, ActDig);
        SleepEnter = Low("SleepEnter", 1.8f, false, (puppet, time) => Curl(puppet, time, 0));
        Sleep = Low("Sleep", 4, true, (puppet, time) => Curl(puppet, 1, Wheel(time)));
        SleepExit = Low("SleepExit", 1.4f, false, (puppet, time) => Curl(puppet, 1 - time, 0));
        Greet = Clip("Greet", 1.8f, false, ActGreet);
        Growl = Clip("Growl", 1.4f, false, ActGrowl);

        Lame = Clip("Lame", 2, true, ActLame);
        Limp = Clip("Limp", 0.8f * pace, true, ActLimp);
        LameLie = Low("LameLie", 2, true, (puppet, time) => Lie(puppet, 1, 16 + (3 * Wheel(time)), gasp: 1));
        LameStandUp = Low("LameStandUp", 1.4f, false, (puppet, time) => Lie(puppet, 1 - time, 16 * (1 - time), gasp: 1 - time)).Write("LameStandUpTime", static time => time);
        Defeat = Low("Defeat", 3, false, (puppet, time) => Lie(puppet, Hill(time, 0, 0.3f, 0.7f, 1), 20 * Hill(time, 0, 0.3f, 0.7f, 1), gasp: 0.4f));
        Die = Low("Die", 1.6f, false, Fall);
        LameDie = Low("LameDie", 1.6f, false, ActLameDie);
        SwimDie = Low("SwimDie", 1.6f, false, Fall);
        Rise = Low("Rise", 1.6f, false, ActRise);
        Steer = Clip("Steer", 1, false, ActSteer);
        Blink = Clip("Blink", 1, false, static (puppet, time) => puppet.Close(time));
        Childhood = MakeChildhood();
    }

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

    public AnimationClip DashAttack { get; }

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

    /// <summary>From grown up to new-born: a large head with large eyes on short legs.</summary>
    public AnimationClip Childhood { get; }

    private AnimationClip Clip(string name, float seconds, bool loop, Action<Puppet, float> act) =>
        new(name, seconds, loop, clip => Pose.Tell(clip, build.Skeleton, (pose, time) => act(new Puppet(pose, build), time)));

    /// <summary>One that lies, sits or falls, for which every build has another height.</summary>
    private AnimationClip Low(string name, float seconds, bool loop, Action<Puppet, float> act) =>
        new(name, seconds, loop, clip =>
        {
            var lift = LiftOutOfGround(act);
            Pose.Tell(clip, build.Skeleton, (pose, time) =>
            {
                pose.Move("Body").Y += lift.At(time);
                act(new Puppet(pose, build), time);
            });
        });

    /// <summary>How much higher a body has to be than a movement puts it, over the time of the movement.</summary>
    private Curve LiftOutOfGround(Action<Puppet, float> act)
    {
        const int steps = 28;
        var lifts = new (float, float)[steps + 1];
        for (int step = 0; step <= steps; step++)
        {
            float lift = 0;
            for (int i = 0; i < 4; i++)
            {
                var trial = new Pose(build.Skeleton);
                trial.Move("Body").Y = lift;
                act(new Puppet(trial, build), step / (float)steps);
                float depth = build.DepthOf(trial);
                if (depth < 0.015f * build.Height) { break; }
                lift += depth * 1.1f;
            }
            lifts[step] = (step / (float)steps, lift);
        }
        return new Curve(lifts);
    }

    private AnimationClip MakeChildhood()
    {
        const float legs = 0.72f;
        var clip = new AnimationClip("Childhood", 1);
        void Grow(float x, float y, float z, params string[] bones)
        {
            foreach (string bone in bones) { clip.Scale(bone, time => Vector3.Lerp(Vector3.One, new Vector3(x, y, z), time)); }
        }
        Grow(1.08f, 1, 0.8f, "Body");
        Grow(1.85f, 1.95f, 1.8f, "Head");
        Grow(0.8f, 0.7f, 0.8f, "LeftEar", "RightEar");
        Grow(1.25f, 1.25f, 1.25f, "LeftEye", "RightEye", "LeftLid", "RightLid");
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

    private void ActStand(Puppet puppet, float time)
    {
        float breath = Wheel(time * 3);
        puppet.Body(up: 0.004f * breath, roll: 0.8f * Wheel(time));
        puppet.Neck(manner.Neck.Stand + (1.2f * breath), 5 * Wheel(time) * Hill(time, 0.3f, 0.4f, 0.8f, 0.9f));
        puppet.Ears(0, left: 26 * Hill(time, 0.2f, 0.23f, 0.26f, 0.3f), right: 22 * Hill(time, 0.62f, 0.65f, 0.7f, 0.74f));
        puppet.Tail(manner.Tail.Stand, 5 * Wheel(time * 2), 6 * Wheel((time * 2) - 0.15f));
        if (manner.Hops)
        {
            // Always ready to leap: it sits on its long hind feet.
            puppet.Body(up: -0.17f, pitch: -9);
            puppet.Neck(8);
            puppet.Stand(puppet.Foot(ahead: -0.05f), puppet.Foot(0.02f, 0, 0.16f, -64));
            return;
        }
        puppet.Stand();
    }

    /// <summary>It shifts its weight from one forepaw to the other. Whoever fights with its head shows what grows there.</summary>
    private void ActMenace(Puppet puppet, float time)
    {
        if (manner.Hops)
        {
            // It has nothing to threaten with.
            ActStand(puppet, time);
            puppet.Ears(40);
            return;
        }
        float weight = Wheel(time);
        float left = Hill(time, 0.12f, 0.22f, 0.28f, 0.4f), right = Hill(time, 0.62f, 0.72f, 0.78f, 0.9f);
        puppet.Body(up: -0.06f + (0.008f * Wheel(time * 2)), ahead: 0.02f * Wheel(time * 2), pitch: 3, roll: 1.5f * weight);
        puppet.Arch(6);
        puppet.Neck(manner.Gores ? 30 : 20 + (2 * Wheel(time * 2)), 5 * weight);
        puppet.Head(down: manner.Gores ? 18 : -3);
        puppet.Jaw(manner.Gores ? 0 : 9 + (3 * Wheel(time * 4)));
        puppet.Ears(38);
        puppet.Tail(manner.Tail.Stand + 18, 5 * weight, 6 * Wheel(time - 0.15f));
        puppet.Stand(
            puppet.Foot(0.03f, 0.04f * left, 0.05f, 20 * left),
            puppet.Foot(0.03f, 0.04f * right, 0.02f, 20 * right),
            puppet.Foot(0.02f, 0, -0.02f),
            puppet.Foot(0.02f, 0, 0.03f));
    }

    /// <summary>One foot after the other, three of them always on the ground.</summary>
    /// <param name="stride">Metres that a round carries a wolf.</param>
    private void Walk4(Puppet puppet, float time, float stride, float duty, float lift)
    {
        if (manner.Hops)
        {
            Bound(puppet, time, stride * pace, 0.5f, 0.5f);
            return;
        }
        float heavy = 0.6f + manner.Weight;
        puppet.Body(up: -0.012f + (0.008f * Wheel((time * 2) + 0.1f)), pitch: 0.6f * Wheel(time * 2), roll: 2.4f * heavy * Wheel(time + 0.1f));
        puppet.Pose.Turn("Hips") += new Vector3(0, 3.5f * Wheel(time), 2.5f * heavy * Wheel(time + 0.15f));
        puppet.Pose.Turn("Chest") += new Vector3(0, 2.5f * Wheel(time + 0.5f), -2 * heavy * Wheel(time + 0.4f));
        puppet.Neck(manner.Neck.Walk + (2.2f * Wheel((time * 2) + 0.2f)), -2 * Wheel(time + 0.5f));
        puppet.Tail(manner.Tail.Walk, 7 * Wheel(time + 0.5f), 9 * Wheel(time + 0.3f));
        puppet.Ears(4 * Wheel(time * 2));
        float reach = stride * pace * duty / 2;
        puppet.Stand(
            Tread(puppet, time - 0.25f, duty, reach, lift),
            Tread(puppet, time - 0.75f, duty, reach, lift),
            Tread(puppet, time, duty, reach, lift),
            Tread(puppet, time - 0.5f, duty, reach, lift));
    }

    /// <summary>Two feet across at a time, with a spring between.</summary>
    private void ActTrot(Puppet puppet, float time)
    {
        if (manner.Hops)
        {
            Bound(puppet, time, 1.5f * pace, 0.75f, 0.38f);
            return;
        }
        const float duty = 0.44f;
        float spring = -MathF.Cos(((time * 2) - duty) * MathF.Tau);
        puppet.Body(up: -0.02f + (0.022f * (1.2f - manner.Weight) * spring), pitch: -1, roll: 1.5f * Wheel(time));
        puppet.Pose.Turn("Hips") += new Vector3(1.5f * spring, 4 * Wheel(time), 0);
        puppet.Pose.Turn("Chest").Y -= 3 * Wheel(time);
        puppet.Neck((manner.Neck.Walk + manner.Neck.Run) / 2 + (2 * spring));
        puppet.Ears(6 + (4 * spring));
        puppet.Tail((manner.Tail.Walk + manner.Tail.Run) / 2 + (5 * spring), 5 * Wheel(time), 6 * Wheel(time - 0.1f));
        float reach = 1.5f * pace * duty / 2;
        var (one, other) = (Tread(puppet, time, duty, reach, 0.17f), Tread(puppet, time - 0.5f, duty, reach, 0.17f));
        puppet.Stand(one, other, other, one);
    }

    private void ActRun(Puppet puppet, float time) => Bound(puppet, time, 2.8f * pace, 1, 0.24f);

    /// <summary>
    /// Hind legs push, the body flies stretched out, forelegs catch it, and it gathers itself above them for the next push.
    /// </summary>
    /// <param name="strength">1 at full speed.</param>
    /// <param name="duty">The part of the round that a foot is on the ground.</param>
    private void Bound(Puppet puppet, float time, float stride, float strength, float duty)
    {
        float gathered = -MathF.Cos((time - 0.38f) * MathF.Tau);
        float flight = -MathF.Cos(((time * 2) - 0.26f) * MathF.Tau);
        float light = 1.2f - (0.7f * manner.Weight);
        puppet.Body(
            up: (-0.03f + (0.035f * flight * light) + (0.02f * gathered)) * strength,
            pitch: -6 * light * strength * Wheel(time + 0.04f) * (manner.Hops ? 1.6f : 1));
        puppet.Arch((3 + (13 * gathered)) * light * strength);
        puppet.Neck((manner.Neck.Run * strength) + (5 * strength * Wheel(time + 0.3f)));
        puppet.Ears((manner.Hops ? 34 : 26) * strength);
        puppet.Tail((manner.Tail.Run * strength) + (9 * strength * Wheel(time - 0.1f)), 3 * Wheel(time), 4 * Wheel(time - 0.15f));
        float reach = stride * duty / 2;
        // One of a pair leads a little.
        float lead = manner.Hops ? 0.02f : 0.11f;
        puppet.Stand(
            Tread(puppet, time - 0.42f, duty, reach, 0.26f * strength, -0.03f),
            Tread(puppet, time - 0.42f - (lead * 1.3f), duty, reach, 0.26f * strength, -0.03f),
            Tread(puppet, time - lead, duty, reach, 0.22f * strength, manner.Hops ? 0.04f : -0.02f),
            Tread(puppet, time, duty, reach, 0.22f * strength, manner.Hops ? 0.04f : -0.02f));
    }

    /// <summary>One round of a foot: on the ground it stays where it is while the body passes above it.</summary>
    /// <param name="turn">0 when it comes down.</param>
    /// <param name="reach">Metres that it comes down ahead of its place, and leaves behind it.</param>
    private Foot Tread(Puppet puppet, float turn, float duty, float reach, float lift, float aside = 0)
    {
        turn -= MathF.Floor(turn);
        if (turn < duty)
        {
            float passed = turn / duty;
            float push = 34 * passed * passed * passed;
            return new Foot(new Vector3(aside * build.Height, 0, reach * (1 - (2 * passed))), push - (6 * (1 - passed)));
        }
        float swing = (turn - duty) / (1 - duty);
        float ahead = new Curve((0, -1), (0.12f, -1.12f), (0.85f, 1.1f), (1, 1)).At(swing);
        float fold = new Curve((0, 34), (0.35f, 78), (0.8f, 6), (1, -6)).At(swing);
        float up = new Curve((0, 0), (0.4f, 1), (0.8f, 0.35f), (1, 0)).At(swing);
        return new Foot(new Vector3(aside * build.Height, lift * build.Height * up, reach * ahead), fold, fold * 0.5f * up);
    }

    private void ActSwim(Puppet puppet, float time)
    {
        puppet.Body(up: 0.012f * Wheel(time * 2), pitch: -7, roll: 2 * Wheel(time));
        puppet.Neck(-14 + (2 * Wheel(time * 2)));
        puppet.Ears(18);
        puppet.Tail(34, 10 * Wheel(time), 14 * Wheel(time - 0.2f));
        Foot Paddle(float turn, float ahead) => puppet.Foot(0, 0.2f + (0.09f * Wheel(turn + 0.25f)), ahead + (0.2f * Wheel(turn)), 40 - (34 * Wheel(turn + 0.1f)), 20);
        puppet.Stand(Paddle(time, 0.08f), Paddle(time + 0.5f, 0.08f), Paddle(time + 0.6f, -0.06f), Paddle(time + 0.1f, -0.06f));
    }

    private static void Crouch(Puppet puppet, float part, float pitch)
    {
        puppet.Body(up: -0.17f * part, pitch: pitch * part);
        puppet.Arch(10 * part);
        puppet.Ears(16 * part);
        puppet.Tail(18 * part);
        puppet.Stand();
    }

    private static void ActFly(Puppet puppet, float time)
    {
        puppet.Body(pitch: -7 + (2 * Wheel(time)));
        puppet.Arch(-8);
        puppet.Neck(8);
        puppet.Ears(30);
        puppet.Tail(48 + (6 * Wheel(time)));
        puppet.Stand(puppet.Foot(0, 0.34f, 0.34f, 60, 40), puppet.Foot(0, 0.3f, 0.4f, 50, 34), puppet.Foot(0, 0.14f, -0.42f, 74, 60), puppet.Foot(0, 0.16f, -0.36f, 70, 56));
    }

    private void ActBite(Puppet puppet, float time)
    {
        float strike = Strike(time);
        Spring(puppet, time, 0.3f, 0.05f);
        puppet.Neck((14 * strike) + manner.Neck.Stand);
        puppet.Head(down: -8 * Hill(time, 0, 0.15f, 0.22f, 0.34f), yaw: 20 * Hill(time, 0.34f, 0.4f, 0.55f, 0.8f) * Wheel(time * 5));
        puppet.Jaw(new Curve((0, 0), (0.2f, 38), (0.27f, 40), (0.33f, 0)).At(time));
        puppet.Ears(40 * Hill(time, 0, 0.12f, 0.6f, 1));
        puppet.Tail(22 * Hill(time, 0, 0.2f, 0.6f, 1));
    }

    /// <summary>Rises on its hind legs and comes down with its whole weight.</summary>
    private void ActLunge(Puppet puppet, float time)
    {
        float rise = Hill(time, 0, 0.18f, 0.22f, 0.36f);
        float strike = Strike(time);
        float after = Hill(time, 0.28f, 0.36f, 0.5f, 0.95f);
        puppet.Body(up: (0.1f * rise) - (0.05f * after), ahead: (0.55f * MathF.Max(strike, 0)) - (0.12f * rise), pitch: (-24 * rise) + (8 * after));
        puppet.Arch((-10 * rise) + (8 * after));
        puppet.Neck((-6 * rise) + (20 * after));
        puppet.Jaw(new Curve((0, 0), (0.16f, 36), (0.27f, 42), (0.34f, 2), (1, 0)).At(time));
        puppet.Ears(42 * Hill(time, 0, 0.12f, 0.7f, 1));
        puppet.Tail(30 * rise);
        float ahead = 0.55f * MathF.Max(strike, 0);
        var fore = puppet.Foot(0, 0.34f * rise, ahead + (0.2f * rise), 56 * rise, 30 * rise);
        puppet.Stand(fore, fore, puppet.Foot(ahead: ahead * 0.8f, heel: 20 * rise), puppet.Foot(ahead: ahead * 0.7f, heel: 24 * rise));
    }

    /// <summary>A blow with the right paw.</summary>
    private void ActSwipe(Puppet puppet, float time)
    {
        float raised = Hill(time, 0, 0.16f, 0.22f, 0.4f), strike = Hill(time, 0.2f, Hit, 0.36f, 0.6f);
        puppet.Body(up: 0.04f * raised, ahead: 0.16f * strike, pitch: (-12 * raised) - (4 * strike), yaw: (10 * raised) - (18 * strike), roll: (7 * raised) - (6 * strike));
        puppet.Neck(manner.Neck.Stand + (6 * strike), 12 * strike);
        puppet.Jaw(16 * Hill(time, 0.05f, 0.2f, 0.5f, 0.8f));
        puppet.Ears(40 * Hill(time, 0, 0.12f, 0.6f, 1));
        puppet.Tail(20 * raised, 16 * strike, 10 * strike);
        var paw = puppet.Foot((0.16f * raised) - (0.22f * strike), (0.46f * raised) + (0.4f * strike), (0.2f * raised) + (0.5f * strike), (40 * raised) - (10 * strike), 10 * raised);
        puppet.Stand(puppet.Foot(ahead: 0.1f * strike), paw, puppet.Foot(ahead: -0.04f * raised), puppet.Foot(ahead: 0.06f * strike));
    }

    /// <summary>The head goes down and tears up whatever stands before it.</summary>
    private void ActGore(Puppet puppet, float time)
    {
        float down = Hill(time, 0, 0.16f, 0.2f, 0.34f), up = Hill(time, 0.22f, 0.34f, 0.4f, 0.8f);
        Spring(puppet, time, 0.34f, (0.08f * down) - (0.02f * up));
        puppet.Bow(build.Reach * 0.5f * down);
        puppet.Pose.Turn("Chest").X -= 7 * up;
        puppet.Pose.Turn("Neck").X -= 16 * up;
        puppet.Head(down: (24 * down) - (22 * up), roll: 14 * up);
        puppet.Ears(36 * Hill(time, 0, 0.12f, 0.6f, 1));
        puppet.Tail(24 * Hill(time, 0, 0.1f, 0.6f, 1));
    }

    private void ActDashAttack(Puppet puppet, float time)
    {
        float leap = Hill(time, 0, 0.16f, 0.3f, 0.5f), land = Hill(time, 0.36f, 0.5f, 0.56f, 0.95f);
        float ahead = 0.6f * MathF.Max(Strike(time), 0);
        puppet.Body(up: (0.16f * leap) - (0.12f * land), ahead: ahead, pitch: (-10 * leap) + (9 * land));
        puppet.Arch((-12 * leap) + (14 * land));
        puppet.Neck((16 * leap) + (10 * land));
        puppet.Jaw(new Curve((0, 0), (0.16f, 40), (0.28f, 44), (0.34f, 2), (1, 0)).At(time));
        puppet.Ears(44 * Hill(time, 0, 0.1f, 0.6f, 1));
        puppet.Tail(52 * leap);
        var fore = puppet.Foot(0, 0.34f * leap, ahead + (0.34f * leap), 44 * leap, 30 * leap);
        var hind = puppet.Foot(0, 0.1f * leap, ahead - (0.44f * leap), 70 * leap, 54 * leap);
        puppet.Stand(fore, fore, hind, hind);
    }

    private void ActFlinch(Puppet puppet, float time)
    {
        float pain = new Curve((0, 0), (0.25f, 1), (0.6f, 0.4f), (1, 0)).At(time);
        puppet.Body(up: -0.09f * pain, ahead: -0.1f * pain, pitch: -5 * pain, roll: 7 * pain);
        puppet.Bend(9 * pain);
        puppet.Arch(9 * pain);
        puppet.Neck(-6 * pain, 24 * pain);
        puppet.Jaw(22 * pain);
        puppet.Close(0.8f * pain);
        puppet.Ears(48 * pain);
        puppet.Tail(-16 * pain);
        puppet.Stand(puppet.Foot(ahead: -0.05f * pain), puppet.Foot(0, 0.07f * pain, -0.06f * pain, 24 * pain), puppet.Foot(), puppet.Foot(ahead: -0.08f * pain));
    }

    private static void ActReel(Puppet puppet, float time)
    {
        puppet.Body(up: -0.07f, ahead: 0.02f * Wheel(time), pitch: 3, yaw: 5 * Wheel(time + 0.3f), roll: 7 * Wheel(time));
        puppet.Neck(26 + (8 * Wheel(time * 2)), 16 * Wheel(time + 0.25f));
        puppet.Head(roll: 16 * Wheel(time + 0.1f));
        puppet.Jaw(9 + (4 * Wheel(time * 2)));
        puppet.Close(0.45f + (0.15f * Wheel(time * 3)));
        puppet.Ears(26, 14 * Wheel(time), -14 * Wheel(time));
        puppet.Tail(-8, 10 * Wheel(time), 12 * Wheel(time - 0.2f));
        var wide = puppet.Foot(aside: 0.07f);
        puppet.Stand(wide, wide, wide, wide);
    }

    /// <summary>Brings the mouth to the ground.</summary>
    private void Bow(Puppet puppet, float part, float more = 0)
    {
        puppet.Bow((build.Reach * part) + more);
        puppet.Tail(manner.Tail.Stand * (1 - part));
        puppet.Stand(puppet.Foot(0.02f * part, 0, 0.1f * part), puppet.Foot(0.02f * part, 0, -0.05f * part), default, default);
    }

    private void ActEat(Puppet puppet, float time)
    {
        // It bites off, and chews with its head a little higher.
        float tear = Hill(time, 0.1f, 0.25f, 0.35f, 0.6f);
        Bow(puppet, 1, -9 * tear);
        puppet.Head(yaw: 12 * tear * Wheel(time * 2), roll: 9 * tear);
        puppet.Jaw(13 + (13 * Wheel(time * 3)));
        puppet.Ears(8, 8 * Wheel(time));
    }

    private void ActDrink(Puppet puppet, float time)
    {
        Bow(puppet, 1, 1.5f * Wheel(time * 2));
        puppet.Jaw(7 + (6 * Wheel(time * 2)));
        puppet.Ears(6);
    }

    private void ActDig(Puppet puppet, float time)
    {
        puppet.Body(up: -0.1f, pitch: 9, roll: 3 * Wheel(time));
        puppet.Neck(30 + (4 * Wheel(time * 2)));
        puppet.Head(down: 18);
        puppet.Ears(24);
        puppet.Tail(24, 12 * Wheel(time), 14 * Wheel(time - 0.2f));
        Foot Scrape(float turn) => puppet.Foot(-0.02f, 0.1f * MathF.Max(Wheel(turn), 0), 0.12f + (0.17f * MathF.Cos(turn * MathF.Tau)), 22 - (30 * MathF.Cos(turn * MathF.Tau)));
        puppet.Stand(Scrape(time), Scrape(time + 0.5f), puppet.Foot(0.05f, 0, -0.04f), puppet.Foot(0.05f, 0, 0.04f));
    }

    /// <summary>Lies down on its belly, forelegs stretched out.</summary>
    /// <param name="down">How far the neck hangs.</param>
    /// <param name="share">How much its legs have to do with it.</param>
    private void Lie(Puppet puppet, float part, float down = 0, float gasp = 0, float share = 1)
    {
        float low = Smooth.Step(0, 1, part);
        // Forelegs give way first.
        float front = Smooth.Step(0, 0.6f, part) - low;
        puppet.Body(up: (0.015f - build.Belly) * low, pitch: 22 * front);
        puppet.Neck((manner.Neck.Stand * (1 - part)) + down);
        puppet.Jaw(12 * gasp);
        puppet.Ears(30 * gasp);
        puppet.Tail(build.Manner.Tail.Stand * (1 - low) + (34 * low), 10 * low, 24 * low);
        var fore = puppet.Foot(0.01f * low, 0, 0.34f * low, -80 * Smooth.Step(0.3f, 1, part));
        var hind = puppet.Foot(0.09f * low, 0, 0.16f * low, -72 * low);
        puppet.Stand(fore, fore, hind, hind, share);
    }

    /// <summary>Lies down in a ring, nose to tail.</summary>
    private void Curl(Puppet puppet, float part, float breath)
    {
        float round = Smooth.Step(0.45f, 1, part);
        puppet.Bend(24 * round);
        puppet.Neck(12 * round, 44 * round);
        puppet.Head(down: 16 * round, yaw: 16 * round, roll: -10 * round);
        puppet.Body(up: 0.006f * breath * round, roll: -5 * round);
        puppet.Close(Smooth.Step(0.5f, 0.9f, part));
        puppet.Ears(18 * round);
        puppet.Tail(0, 34 * round, 40 * round);
        Lie(puppet, part);
    }

    private void ActGreet(Puppet puppet, float time)
    {
        float joy = Hill(time, 0, 0.15f, 0.8f, 1);
        puppet.Body(up: -0.08f * joy, pitch: 8 * joy, roll: 3 * joy * Wheel(time * 4));
        puppet.Pose.Turn("Hips").Y += 9 * joy * Wheel(time * 5);
        puppet.Neck((manner.Neck.Stand * (1 - joy)) - (8 * joy), 9 * joy * Wheel(time * 2));
        puppet.Jaw(12 * joy);
        puppet.Ears(22 * joy);
        puppet.Tail(36 * joy, 34 * joy * Wheel(time * 5), 36 * joy * Wheel((time * 5) - 0.15f));
        puppet.Stand(puppet.Foot(ahead: 0.1f * joy), puppet.Foot(ahead: 0.06f * joy), default, default);
    }

    private static void ActGrowl(Puppet puppet, float time)
    {
        float anger = Hill(time, 0, 0.18f, 0.75f, 1);
        puppet.Body(up: -0.05f * anger, ahead: 0.04f * anger, pitch: 3 * anger);
        puppet.Arch(6 * anger);
        puppet.Neck(20 * anger);
        puppet.Head(down: -3 * anger, yaw: 2 * anger * Wheel(time * 9));
        puppet.Jaw((13 * anger) + (3 * anger * Wheel(time * 11)));
        puppet.Ears(44 * anger);
        puppet.Tail(30 * anger);
        puppet.Stand(puppet.Foot(0.03f * anger, 0, 0.05f * anger), puppet.Foot(0.03f * anger), puppet.Foot(0.02f * anger), puppet.Foot(0.02f * anger));
    }

    private static void ActLame(Puppet puppet, float time)
    {
        puppet.Body(up: -0.05f + (0.01f * Wheel(time)), pitch: 3, roll: 4);
        puppet.Neck(26 + (3 * Wheel(time)));
        puppet.Jaw(8 + (4 * Wheel(time * 2)));
        puppet.Close(0.3f);
        puppet.Ears(30);
        puppet.Tail(-8);
        puppet.Stand(puppet.Foot(0, 0.11f + (0.01f * Wheel(time)), 0.02f, 44, 30), default, default, puppet.Foot(ahead: 0.05f));
    }

    /// <summary>Walks on three legs and hardly sets down the fourth.</summary>
    private void ActLimp(Puppet puppet, float time)
    {
        const float duty = 0.62f;
        float halt = Hill(time, 0.1f, 0.3f, 0.4f, 0.6f);
        puppet.Body(up: -0.04f - (0.03f * halt), pitch: 2 + (4 * halt), roll: 4 * halt);
        puppet.Neck(24 - (12 * halt));
        puppet.Jaw(8);
        puppet.Ears(30);
        puppet.Tail(-8, 5 * Wheel(time));
        float reach = 0.8f * pace * duty / 2;
        puppet.Stand(
            puppet.Foot(0, 0.09f + (0.03f * Wheel(time)), 0.08f * Wheel(time + 0.25f), 40, 30),
            Tread(puppet, time - 0.75f, duty, reach, 0.1f),
            Tread(puppet, time, duty, reach, 0.08f),
            Tread(puppet, time - 0.5f, duty, reach, 0.08f));
    }

    private void ActLameDie(Puppet puppet, float time)
    {
        float part = Smooth.Step(0, 0.7f, time);
        Lie(puppet, 1 - part, 16 * (1 - part), gasp: 1 - part, share: 1 - LooseLegs(part));
        puppet.Close(0.75f * part);
        LieOnSide(puppet, part);
    }

    private void ActRise(Puppet puppet, float time)
    {
        float part = 1 - Smooth.Step(0, 0.45f, time);
        Lie(puppet, Hill(time, 0, 0.45f, 0.45f, 1), share: 1 - LooseLegs(part));
        LieOnSide(puppet, part);
    }

    /// <summary>Its legs give way, and it falls on its side.</summary>
    private void Fall(Puppet puppet, float time)
    {
        float part = new Curve((0, 0), (0.16f, 0.06f), (0.55f, 1), (0.66f, 0.94f), (0.78f, 1)).At(time);
        float shock = Hill(time, 0, 0.12f, 0.2f, 0.5f);
        puppet.Neck((-12 * shock) + (8 * part), 10 * part);
        puppet.Jaw((20 * shock) + (9 * part));
        puppet.Close(0.75f * Smooth.Step(0.3f, 0.9f, time));
        puppet.Ears(30 * shock);
        LieOnSide(puppet, part);
        puppet.Stand(share: 1 - LooseLegs(part));
    }

    private void LieOnSide(Puppet puppet, float part)
    {
        // Its middle comes down the more, the further it has turned: until then its legs are below it.
        puppet.Body(up: -build.Fall * (1 - MathF.Cos(part * MathF.PI / 2)), roll: 86 * part);
        puppet.Loosen("Fore", -16, 26, 22, 8, LooseLegs(part));
        puppet.Loosen("Hind", 12, -10, 12, 8, LooseLegs(part));
        puppet.Tail(12 * part, -14 * part, -10 * part);
    }

    /// <summary>Legs carry it until it has all but fallen.</summary>
    private static float LooseLegs(float fallen) => Smooth.Step(0.5f, 0.95f, fallen);

    private AnimationClip MakePastime(string type) => type switch
    {
        "LieSide" => Low(type, 4, true, (puppet, time) =>
        {
            // The head stays up: nobody should take it for dead.
            LieOnSide(puppet, 1);
            puppet.Neck(0, 52 + (3 * Wheel(time)));
            puppet.Head(yaw: -68, roll: -75);
            puppet.Close(0.45f);
            puppet.Tail(0, 12 * Wheel(time * 2), 12 * Wheel((time * 2) - 0.15f));
            puppet.Loosen("Fore", -22, 60, 30, -8, 1);
            puppet.Loosen("Hind", -24, 50, -30, -8, 1);
        }),
        "LieBelly" => Low(type, 5, true, (puppet, time) =>
        {
            puppet.Ears(0, 20 * Hill(time, 0.3f, 0.34f, 0.4f, 0.46f));
            puppet.Head(yaw: 12 * Wheel(time));
            Lie(puppet, 1, Wheel(time * 2));
        }),
        "Doze" => Low(type, 5, true, (puppet, time) =>
        {
            // The head sinks, and starts up again.
            float nod = new Curve((0, 0), (0.7f, 1), (0.78f, 0), (1, 0)).At(time);
            puppet.Close(0.55f + (0.45f * nod));
            Lie(puppet, 1, 22 * nod);
        }),
        "Sit" => Low(type, 4, true, (puppet, time) => Sit(puppet, Wheel(time))),
        "LookAround" => Clip(type, 4, true, (puppet, time) =>
        {
            float aside = new Curve((0, 0), (0.16f, 1), (0.36f, 1), (0.56f, -1), (0.8f, -1), (1, 0)).At(time);
            puppet.Neck(-6, 26 * aside);
            puppet.Head(yaw: 18 * aside, roll: -5 * aside);
            puppet.Ears(-6);
            puppet.Tail(manner.Tail.Stand + 8, -6 * aside, -8 * aside);
            puppet.Stand();
        }),
        "Stretch" => Clip(type, 3, true, ActStretch),
        "Lick" => Low(type, 3, true, (puppet, time) =>
        {
            puppet.Neck(0, 10);
            puppet.Head(down: 20 + (7 * Wheel(time * 4)), yaw: 8);
            puppet.Jaw(9 + (6 * Wheel((time * 4) + 0.2f)));
            puppet.Close(0.5f);
            Lie(puppet, 1, 20);
        }),
        _ => Stand,
    };

    /// <summary>The head goes up and back, the mouth opens wide, and it licks its nose.</summary>
    private void ActLieYawn(Puppet puppet, float time)
    {
        float yawn = Hill(time, 0.1f, 0.35f, 0.55f, 0.72f), lick = Hill(time, 0.76f, 0.8f, 0.9f, 0.95f);
        puppet.Head(down: -24 * yawn, yaw: 6 * yawn);
        puppet.Jaw((42 * yawn) + (7 * lick));
        puppet.Close(0.95f * yawn);
        puppet.Ears(26 * yawn);
        Lie(puppet, 1, -8 * yawn);
    }

    private void Sit(Puppet puppet, float breath)
    {
        puppet.Body(up: -0.2f, ahead: -0.06f, pitch: -34);
        puppet.Pose.Turn("Hips").X += 4;
        puppet.Pose.Turn("Chest").X += 6;
        puppet.Neck(16 + breath);
        puppet.Head(down: 10);
        puppet.Tail(58, 12, 16);
        var hind = puppet.Foot(0.07f, 0, 0.12f, -66);
        var fore = puppet.Foot(0, 0, -0.16f);
        puppet.Stand(fore, fore, hind, hind);
    }

    /// <summary>First the front goes down with a yawn, then a shake from head to tail.</summary>
    private void ActStretch(Puppet puppet, float time)
    {
        float low = Hill(time, 0, 0.2f, 0.45f, 0.62f), shake = Hill(time, 0.64f, 0.7f, 0.84f, 0.96f);
        puppet.Body(up: -0.14f * low, ahead: -0.08f * low, pitch: 17 * low, roll: 7 * shake * Wheel(time * 14));
        puppet.Arch(-12 * low);
        puppet.Neck(-10 * low);
        puppet.Head(down: -10 * low, roll: 22 * shake * Wheel((time * 14) + 0.15f));
        puppet.Jaw(34 * Hill(time, 0.16f, 0.26f, 0.36f, 0.46f));
        puppet.Close(MathF.Max(0.9f * Hill(time, 0.16f, 0.24f, 0.38f, 0.48f), 0.7f * shake));
        puppet.Ears(24 * low, 20 * shake * Wheel(time * 14), 20 * shake * Wheel(time * 14));
        puppet.Tail(30 * low, 12 * shake * Wheel(time * 14), -12 * shake * Wheel(time * 14));
        var fore = puppet.Foot(0, 0, 0.3f * low, -34 * low);
        puppet.Stand(fore, fore, default, default);
    }

    /// <summary>The body shoots forward, and the feet follow it in a leap.</summary>
    private static void Spring(Puppet puppet, float time, float reach, float down)
    {
        float ahead = reach * Strike(time);
        float step = Hill(time, 0.18f, 0.25f, 0.26f, 0.34f) + Hill(time, 0.5f, 0.62f, 0.66f, 0.8f);
        puppet.Body(up: -down - (0.04f * Hill(time, 0, 0.14f, 0.2f, 0.3f)), ahead: ahead, pitch: 5 * Strike(time));
        var fore = puppet.Foot(0, 0.1f * step, 0.9f * MathF.Max(ahead, 0), 30 * step, 16 * step);
        puppet.Stand(fore, fore, puppet.Foot(ahead: 0.3f * MathF.Max(ahead, 0), heel: 60 * MathF.Max(ahead, 0)), puppet.Foot(ahead: 0.5f * MathF.Max(ahead, 0), heel: 40 * MathF.Max(ahead, 0)));
    }

    /// <summary>Draws back, is out at its furthest when the hit counts, and comes home.</summary>
    private static float Strike(float time) => new Curve((0, 0), (0.15f, -0.3f), (Hit, 1), (0.42f, 0.9f), (1, 0)).At(time);

    private static float Wheel(float turns) => MathF.Sin(turns * MathF.Tau);

    /// <summary>Rises from 0 to 1, stays, and falls again.</summary>
    private static float Hill(float time, float from, float top, float end, float to) =>
        Smooth.Step(from, top, time) * (1 - Smooth.Step(end, to, time));
}
