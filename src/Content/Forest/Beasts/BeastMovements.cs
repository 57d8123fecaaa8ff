using System.Linq;
using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>All that a four-legged body does. An attack lands when three tenths of it are over, which is when the game counts the hit.</summary>
internal sealed class BeastMovements
{
    private readonly Skeleton skeleton;

    public BeastMovements(Skeleton skeleton)
    {
        this.skeleton = skeleton;
        Stand = Clip("Stand", 3, true, (pose, time) => Nod(pose, 3 * Wheel(time)));
        Step = Go("Step", 0.3f, 8);
        Walk = Go("Walk", 0.9f, 22);
        Trot = Go("Trot", 1.5f, 32);
        Run = Clip("Run", 2.4f, true, (pose, time) =>
        {
            Legs(pose, 45 * Wheel(time), 45 * Wheel(time + 0.1f), -45 * Wheel(time), -45 * Wheel(time + 0.1f));
            pose.Turn("Body").X += 8 * Wheel(time + 0.25f);
        });
        Swim = Go("Swim", 1, 35);
        Pastimes = BeastController.Idles.ToDictionary(static type => type, type => Clip(type, 3, true, (pose, time) => Rest(pose, type, time)));

        JumpStart = Clip("JumpStart", 0.15f, false, (pose, time) => pose.Move("Body").Y -= 0.1f * time);
        Fly = Clip("Fly", 0.6f, true, static (pose, _) => Legs(pose, -50, -50, 50, 50));
        Land = Clip("Land", 0.25f, false, (pose, time) => pose.Move("Body").Y -= 0.12f * (1 - time));

        Bite = Strike("Bite", 0.8f, 0.3f, -20);
        Lunge = Strike("Lunge", 1, 0.6f, -10);
        Swipe = Strike("Swipe", 0.9f, 0.25f, 10);
        DashAttack = Strike("DashAttack", 0.9f, 0.8f, -10);
        Flinch = Clip("Flinch", 0.45f, false, (pose, time) => pose.Turn("Body") += new Vector3(-12, 8, 10) * MathF.Sin(time * MathF.PI));
        Reel = Clip("Reel", 2, true, (pose, time) => pose.Turn("Head") += new Vector3(20, 20 * Wheel(time), 15 * Wheel(time + 0.25f)));

        EatEnter = Bow("EatEnter", 0.4f);
        Eat = Clip("Eat", 0.7f, true, (pose, time) => Nod(pose, 55 + (8 * Wheel(time))));
        DrinkEnter = Bow("DrinkEnter", 0.4f);
        Drink = Clip("Drink", 0.6f, true, (pose, time) => Nod(pose, 55 + (4 * Wheel(time))));
        Dig = Clip("Dig", 0.4f, true, (pose, time) =>
        {
            Nod(pose, 40);
            Legs(pose, 30 * Wheel(time), -30 * Wheel(time), 0, 0);
        });
        SleepEnter = Clip("SleepEnter", 1.2f, false, (pose, time) => Lie(pose, time));
        Sleep = Clip("Sleep", 4, true, static (pose, _) => Lie(pose, 1));
        SleepExit = Clip("SleepExit", 1.2f, false, (pose, time) => Lie(pose, 1 - time));
        Howl = Clip("Howl", 3, false, (pose, time) => Nod(pose, -50 * MathF.Sin(time * MathF.PI)));
        Greet = Clip("Greet", 1.5f, false, (pose, time) => Nod(pose, 20 * MathF.Sin(time * MathF.PI)));
        Growl = Clip("Growl", 1.2f, false, (pose, time) => Nod(pose, 15 * MathF.Sin(time * MathF.PI)));

        Lame = Clip("Lame", 2, true, static (pose, _) => Nod(pose, 25));
        Limp = Go("Limp", 0.7f, 15);
        LameLie = Clip("LameLie", 3, true, static (pose, _) => Lie(pose, 1));
        LameStandUp = Clip("LameStandUp", 1.2f, false, (pose, time) => Lie(pose, 1 - time)).Write("LameStandUpTime", static time => time);
        Defeat = Clip("Defeat", 3, false, (pose, time) => Lie(pose, MathF.Sin(time * MathF.PI)));
        Die = Clip("Die", 1.6f, false, (pose, time) => Fall(pose, time));
        LameDie = Clip("LameDie", 1.6f, false, (pose, time) => Fall(pose, time));
        SwimDie = Clip("SwimDie", 1.6f, false, (pose, time) => Fall(pose, time));
        Rise = Clip("Rise", 1.2f, false, (pose, time) => Lie(pose, 1 - time));
    }

    public AnimationClip Stand { get; }

    /// <summary>On the spot, as in a slow turn.</summary>
    public AnimationClip Step { get; }

    public AnimationClip Walk { get; }

    public AnimationClip Trot { get; }

    public AnimationClip Run { get; }

    public AnimationClip Swim { get; }

    /// <summary>What it does when it has nothing to do.</summary>
    public Dictionary<string, AnimationClip> Pastimes { get; }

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

    public AnimationClip Howl { get; }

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

    private AnimationClip Clip(string name, float seconds, bool loop, Action<Pose, float> act) => Pose.Clip(skeleton, name, seconds, loop, act);

    /// <param name="stride">Metres that one round carries the body, and the clip's seconds: its speed is that of the body.</param>
    private AnimationClip Go(string name, float stride, float degrees) => Clip(name, stride, true, (pose, time) =>
    {
        float swing = degrees * Wheel(time);
        Legs(pose, swing, -swing, -swing, swing);
        pose.Move("Body").Y += 0.02f * Wheel(time * 2);
    });

    private AnimationClip Strike(string name, float seconds, float reach, float pitch) => Clip(name, seconds, false, (pose, time) =>
    {
        float strike = new Curve((0, 0), (0.15f, -0.3f), (0.3f, 1), (0.4f, 0.9f), (1, 0)).At(time);
        pose.Move("Body").Z += reach * strike;
        pose.Turn("Head").X += pitch * strike;
    });

    private AnimationClip Bow(string name, float seconds) => Clip(name, seconds, false, (pose, time) => Nod(pose, 55 * time));

    private static void Nod(Pose pose, float degrees)
    {
        pose.Turn("Head").X += degrees;
        pose.Turn("Tail").X += degrees / 4;
    }

    private static void Legs(Pose pose, float leftFore, float rightFore, float leftHind, float rightHind)
    {
        pose.Turn("LeftFore").X += leftFore;
        pose.Turn("RightFore").X += rightFore;
        pose.Turn("LeftHind").X += leftHind;
        pose.Turn("RightHind").X += rightHind;
    }

    private static void Rest(Pose pose, string type, float time)
    {
        switch (type)
        {
            case "LieSide": Fall(pose, 1); break;
            case "LieBelly" or "Doze": Lie(pose, 1); break;
            case "Sit": pose.Turn("Body").X -= 30; break;
            case "LookAround": pose.Turn("Head").Y += 40 * Wheel(time); break;
            default: Nod(pose, 20 * Wheel(time)); break;
        }
    }

    private static void Lie(Pose pose, float part)
    {
        pose.Move("Body").Y -= 0.4f * part;
        Legs(pose, -80 * part, -80 * part, -80 * part, -80 * part);
        Nod(pose, 15 * part);
    }

    private static void Fall(Pose pose, float time)
    {
        pose.Turn("Body").Z += 88 * time;
        pose.Move("Body").Y -= 0.4f * time;
    }

    private static float Wheel(float turns) => MathF.Sin(turns * MathF.Tau);
}
