using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>
/// All that a body of one species does. The attack of a quick one lands when three tenths of it are over, which is when the
/// game counts the player's hit. The others draw back for a while, and land theirs when the game counts a creature's.
/// </summary>
internal sealed partial class Movements
{
    /// <summary>When the blow of a wild creature lands, as a part of its attack.</summary>
    public const float WildHit = 0.6f;

    private const float Hit = 0.3f;

    /// <summary>Seconds for which the most patient attack draws back. Whoever darts in and out by the clock is back by then.</summary>
    private const float LongestWarning = 1.65f;

    /// <summary>Where bodies move least.</summary>
    private const float Still = 35;

    private readonly Gait gait;
    private readonly Skeleton skeleton;
    private readonly float length;
    private readonly float gape;
    private readonly float lid;
    private readonly bool hasArms;

    /// <summary>Degrees by which the dead have turned over. With more, one would see a pale belly and nothing of their pattern.</summary>
    private readonly float fall;

    private readonly int root;

    public Movements(Species species, Skeleton skeleton)
    {
        gait = species.Gait;
        length = species.Length;
        gape = species.Mouth.Gape;
        lid = species.Eyes.Lid;
        hasArms = species.Arms is not null;
        fall = gait.HasWings || gait.Limbs == 2 ? 25 : 52;
        this.skeleton = skeleton;
        root = Array.FindIndex(gait.Spine, joint => joint.Name == gait.Root);

        Idle = Clip("Idle", gait.Stroke.Idle * 2, true, (pose, time) => Hover(pose, time * 2));
        Cruise = Clip("Cruise", gait.Stroke.Cruise, true, (pose, time) => Swim(pose, time, 1));
        Dash = Clip("Dash", gait.Stroke.Dash, true, (pose, time) =>
        {
            Swim(pose, time, 1.35f);
            // Who hunts shows its teeth.
            if (species.Mouth.Teeth > 3) { pose.Turn("Jaw").X += 34; }
        });
        LookAround = Clip("LookAround", 3.2f, false, ActLookAround);
        Attacks =
        [
            Attack("Bite", 0.9f, species.IsQuick, ActBite, poised: 0.17f, patience: 0),
            Attack("Ram", 1, species.IsQuick, ActRam, poised: 0.17f, patience: 0.75f),
            Attack("TailSlap", 1, species.IsQuick, ActTailSlap, poised: 0.12f, patience: 1),
        ];
        if (!species.IsQuick)
        {
            Attacks =
            [
                .. Attacks,
                Warn("Gnash", 1.05f + (0.07f * length), ActBite, poised: 0.17f, chatter: 1),
                Warn("Snap", 0.36f, ActBite, poised: 0.17f),
                Clip("Whirl", LongestWarning / WildHit, false, ActWhirl),
                Clip("Rush", LongestWarning / WildHit, false, ActRush),
            ];
        }
        if (hasArms) { Attacks = [.. Attacks, Clip("Lash", LongestWarning / WildHit, false, ActLash)]; }
        if (gait == Gait.Sawfish)
        {
            Attacks =
            [
                .. Attacks,
                Clip("Saw", LongestWarning / WildHit, false, (pose, time) => ActSaw(pose, time, side: -1)),
                Clip("SawBack", 1 / WildHit, false, (pose, time) => ActSaw(pose, time, side: 1)),
            ];
        }
        Flinch = Clip("Flinch", 0.5f, false, ActFlinch);
        Feed = Clip("Feed", 0.8f, true, ActFeed);
        Reel = Clip("Reel", 3, true, ActReel);
        Growl = Clip("Growl", 1.1f, false, ActGrowl);
        Die = Clip("Die", 2.4f, false, ActDie);
        Sink = Clip("Sink", 2.6f, false, ActSink);
        Steer = Clip("Steer", 1, false, ActSteer);
        Blink = Clip("Blink", 1, false, (pose, time) => Close(pose, time));
        Childhood = MakeChildhood();
    }

    public AnimationClip Idle { get; }

    public AnimationClip Cruise { get; }

    public AnimationClip Dash { get; }

    public AnimationClip LookAround { get; }

    /// <summary>Each is called after its trigger. Those of <see cref="Blows"/> only the wild have.</summary>
    public AnimationClip[] Attacks { get; }

    public AnimationClip Flinch { get; }

    public AnimationClip Feed { get; }

    public AnimationClip Reel { get; }

    public AnimationClip Growl { get; }

    public AnimationClip Die { get; }

    public AnimationClip Sink { get; }

    /// <summary>From a full turn to the left to one to the right.</summary>
    public AnimationClip Steer { get; }

    /// <summary>From open to closed.</summary>
    public AnimationClip Blink { get; }

    /// <summary>From grown up to new-born: head and eyes are large at first.</summary>
    public AnimationClip Childhood { get; }

    /// <summary>How far aside of its way a part of the swimming body is at one moment, in metres.</summary>
    /// <param name="at">From 0 at the snout to 1 at the root of the tail fin.</param>
    public float Course(float at) => Swing(at * 100) * Wheel(0.55f - (gait.Waves * at)) * length / 100;

    /// <summary>A short, plump body behind a large head with larger eyes.</summary>
    private static AnimationClip MakeChildhood()
    {
        var clip = new AnimationClip("Childhood", 1);
        void Grow(float x, float y, float z, params string[] bones)
        {
            foreach (string bone in bones) { clip.Scale(bone, time => Vector3.Lerp(Vector3.One, new Vector3(x, y, z), time)); }
        }
        Grow(1.08f, 1.08f, 0.76f, "Body");
        Grow(1.3f, 1.3f, 1.5f, "Head");
        Grow(1.25f, 1.25f, 1.25f, "LeftEye", "RightEye", "LeftLid", "RightLid");
        Grow(0.85f, 0.85f, 1, "Tail");
        return clip;
    }

    private AnimationClip Clip(string name, float seconds, bool loop, Action<Pose, float> act) => Pose.Clip(skeleton, name, seconds, loop, act);

    /// <param name="seconds">That a quick one takes for it.</param>
    /// <param name="poised">The moment at which it has drawn back farthest, where others wait: the larger, the longer.</param>
    /// <param name="patience">From 0 for those who wait no longer than one needs to get away, to 1.</param>
    private AnimationClip Attack(string name, float seconds, bool isQuick, Action<Pose, float> act, float poised, float patience) => isQuick
        ? Clip(name, seconds, false, act)
        : Warn(name, float.Lerp(1.05f + (0.07f * length), LongestWarning, patience), act, poised);

    /// <param name="warning">Seconds until the blow lands.</param>
    /// <param name="poised">As above.</param>
    /// <param name="chatter">How far its jaws clap meanwhile.</param>
    private AnimationClip Warn(string name, float warning, Action<Pose, float> act, float poised, float chatter = 0)
    {
        var course = new Curve((0, 0), (WildHit * 0.35f, poised), (WildHit * 0.8f, poised), (WildHit, Hit), (1, 1));
        return Clip(name, warning / WildHit, false, (pose, time) =>
        {
            act(pose, course.At(time));
            float tension = Hill(time, 0, WildHit * 0.4f, WildHit * 0.75f, WildHit * 0.97f);
            float seconds = time * warning / WildHit;
            Threaten(pose, tension, seconds);
            pose.Turn("Jaw").X += chatter * tension * 24 * Wheel(seconds * 6);
        });
    }

    /// <summary>It rears up with open jaws and spread fins, and trembles.</summary>
    private void Threaten(Pose pose, float tension, float seconds)
    {
        pose.Turn("Body").X -= 20 * tension;
        pose.Turn("Body").Z += 5 * tension * Wheel(seconds * 7);
        pose.Turn("Jaw").X += 16 * tension;
        Wave(pose, 0, 0, 0.35f * tension);
        Scull(pose, seconds * 3, 6 * tension, -34 * tension);
    }

    private void Hover(Pose pose, float stroke)
    {
        Wave(pose, stroke, gait.Calm);
        pose.Move("Body").Y += 0.012f * length * Wheel(stroke / 2);
        pose.Turn("Jaw").X += gape + (3 * (1 + Wheel(stroke)));
        Scull(pose, stroke * 2, 16, folded: 0);
        Beat(pose, stroke, 0.45f);
    }

    /// <param name="strength">1 when cruising.</param>
    private void Swim(Pose pose, float stroke, float strength)
    {
        Wave(pose, stroke, strength);
        pose.Turn("Jaw").X += gape;
        Scull(pose, stroke, 5, folded: 16 * strength);
        Beat(pose, stroke, strength);
    }

    /// <summary>Sends a wave from head to tail.</summary>
    /// <param name="bend">How far head and tail bend to the right.</param>
    private void Wave(Pose pose, float stroke, float strength, float bend = 0)
    {
        LieAlong(pose, at => (Swing(at) * strength * Wheel(stroke - (gait.Waves * at / 100))) + (bend * 0.01f * (at - Still) * (at - Still)), isUpright: false);
        if (gait.Rise > 0) { LieAlong(pose, at => gait.Rise * Swing(at) * strength * Wheel(stroke + 0.3f - (gait.Waves * 0.7f * at / 100)), isUpright: true); }
    }

    /// <summary>Lays each vertebra along its piece of a line, which is told by how far it is from the middle.</summary>
    private void LieAlong(Pose pose, Func<float, float> aside, bool isUpright)
    {
        Span<float> leans = stackalloc float[gait.Spine.Length];
        for (int i = 0; i < leans.Length; i++)
        {
            float ahead = i == 0 ? 0 : i <= root ? gait.Spine[i - 1].At : gait.Spine[i].At;
            float behind = i < root ? gait.Spine[i].At : i + 1 < leans.Length ? gait.Spine[i + 1].At : gait.Spine[i].At + 20;
            leans[i] = MathF.Atan((aside(ahead) - aside(behind)) / (behind - ahead)) * Angles.ToDegrees;
        }
        var axis = isUpright ? -Vector3.UnitX : Vector3.UnitY;
        for (int i = 0; i < leans.Length; i++)
        {
            float parent = i == root ? 0 : leans[i < root ? i + 1 : i - 1];
            pose.Turn(gait.Spine[i].Name) += axis * (leans[i] - parent);
        }
        pose.Move("Body") += (isUpright ? Vector3.UnitY : Vector3.UnitX) * (aside(gait.Spine[root].At) * length / 100);
    }

    /// <summary>How far a place swings to each side, all in hundredths of the body's length.</summary>
    private float Swing(float at)
    {
        var (head, middle, tail) = gait.Swing;
        return at < Still
            ? head + ((middle - head) * at / Still)
            : middle + ((tail - middle) * MathF.Pow((at - Still) / (100 - Still), 1.5f));
    }

    /// <summary>Small strokes of the side fins, one after the other.</summary>
    /// <param name="folded">Degrees by which they lie closer to the body.</param>
    private void Scull(Pose pose, float stroke, float degrees, float folded)
    {
        if (gait.Limbs != 1) { return; }
        pose.Turn("RightFin").Y += folded + (degrees * Wheel(stroke));
        pose.Turn("LeftFin").Y -= folded + (degrees * Wheel(stroke + 0.35f));
        pose.Turn("RightFin").Z += degrees * 0.5f * Wheel(stroke + 0.2f);
        pose.Turn("LeftFin").Z -= degrees * 0.5f * Wheel(stroke + 0.55f);
    }

    /// <summary>The strokes of wings, flippers and arms, which carry the body up and down with them.</summary>
    private void Beat(Pose pose, float stroke, float strength)
    {
        RowWithArms(pose, stroke, strength);
        if (gait.HasWings)
        {
            float wing = 24 * strength * Wheel(stroke);
            float tip = 46 * strength * Wheel(stroke - 0.2f);
            pose.Turn("RightWing").Z += wing;
            pose.Turn("RightWingTip").Z += tip;
            pose.Turn("LeftWing").Z -= wing;
            pose.Turn("LeftWingTip").Z -= tip;
            pose.Move("Body").Y -= 0.028f * length * strength * Wheel(stroke - 0.05f);
            pose.Turn("Body").X += 3 * strength * Wheel(stroke + 0.2f);
            pose.Turn("Hip").X += 3 * strength * Wheel(stroke - 0.3f);
            pose.Turn("Tail").X += 5 * strength * Wheel(stroke - 0.5f);
        }
        if (gait.Limbs == 2)
        {
            // Down and back with the flat of the flipper, up and forward with its edge.
            float down = Wheel(stroke);
            float back = Wheel(stroke - 0.22f);
            pose.Turn("RightFin") += new Vector3(24 * back, 20 * back, 30 * down) * strength;
            pose.Turn("LeftFin") += new Vector3(24 * back, -20 * back, -30 * down) * strength;
            pose.Turn("RightFoot") += new Vector3(0, 12 * Wheel(stroke + 0.3f), 8 * down) * strength;
            pose.Turn("LeftFoot") += new Vector3(0, 12 * Wheel(stroke + 0.3f), -8 * down) * strength;
            pose.Move("Body").Y -= 0.015f * length * strength * down;
            pose.Turn("Body").X += 3 * strength * back;
            pose.Turn("Head").X -= 4 * strength * back;
        }
    }

    private void ActLookAround(Pose pose, float time)
    {
        Hover(pose, time * 3.2f / gait.Stroke.Idle);
        float calm = Hill(time, 0, 0.1f, 0.9f, 1);
        float aside = new Curve((0, 0), (0.2f, 1), (0.38f, 1), (0.6f, -1), (0.74f, -1), (1, 0)).At(time);
        pose.Turn("Head").Y += 20 * aside;
        pose.Turn("Body").Z -= 8 * aside;
        pose.Turn("Head").X -= 9 * calm;
        Gaze(pose, 16 * aside);
        // A yawn on the way back.
        pose.Turn("Jaw").X += 26 * Hill(time, 0.72f, 0.82f, 0.86f, 0.97f);
        Close(pose, MathF.Max(Hill(time, 0.44f, 0.48f, 0.48f, 0.53f), 0.75f * Hill(time, 0.74f, 0.83f, 0.87f, 0.95f)));
    }

    private void ActBite(Pose pose, float time)
    {
        Swim(pose, time * 1.5f, 0.5f);
        Lunge(pose, time, back: 0.1f, ahead: 0.3f);
        pose.Turn("Jaw").X += new Curve((0, 0), (0.2f, 44), (0.27f, 46), (0.33f, -gape), (0.6f, -gape), (1, 0)).At(time);
        pose.Turn("Head").X -= new Curve((0, 0), (0.2f, 16), (0.34f, -8), (0.6f, 0)).At(time);
        // It shakes what it has got hold of.
        pose.Turn("Head").Y += 15 * Hill(time, 0.34f, 0.4f, 0.6f, 0.8f) * Wheel(time * 5);
    }

    private void ActRam(Pose pose, float time)
    {
        Swim(pose, time * 2, 0.8f * (1 - Hill(time, 0.2f, 0.28f, 0.5f, 0.7f)));
        Lunge(pose, time, back: 0.2f, ahead: 0.42f);
        pose.Turn("Head").X += new Curve((0, 0), (0.22f, 14), (Hit, 10), (0.36f, -16), (0.7f, 0)).At(time);
        pose.Turn("Body").Z += 10 * Hill(time, 0.3f, 0.36f, 0.36f, 0.9f) * Wheel(time * 3);
        Scull(pose, 0, 0, 22 * Hill(time, 0.05f, 0.2f, 0.4f, 0.7f));
        Close(pose, Hill(time, 0.26f, 0.3f, 0.34f, 0.44f));
    }

    private void ActTailSlap(Pose pose, float time)
    {
        Lunge(pose, time, back: 0, ahead: 0.14f);
        pose.Turn("Jaw").X += gape;
        if (hasArms)
        {
            // Like a drill.
            pose.Turn("Body").Z += new Curve((0, 0), (0.17f, -50), (0.7f, 360), (1, 360)).At(time);
            return;
        }
        if (gait.HasWings)
        {
            // Over the back, with the thorn in front.
            float strike = new Curve((0, 0), (0.18f, -0.25f), (Hit, 1), (0.42f, 0.85f), (1, 0)).At(time);
            pose.Turn("Body").X += 26 * strike;
            pose.Turn("Hip").X += 34 * strike;
            pose.Turn("Stem").X += 46 * strike;
            pose.Turn("Tail").X += 40 * strike;
            pose.Turn("TailTip").X += 26 * strike;
            Beat(pose, 0.25f - (0.5f * strike), 1.2f);
            return;
        }

        // Once round: the tail comes past in front when the hit counts.
        pose.Turn("Body").Y += new Curve((0, 0), (0.12f, -24), (Hit, 178), (0.62f, 352), (0.8f, 360), (1, 360)).At(time);
        Wave(pose, 0, 0, 0.55f * new Curve((0, 0), (0.14f, 0.8f), (Hit, -1.2f), (0.6f, -0.3f), (1, 0)).At(time));
        if (gait.Limbs == 2)
        {
            pose.Move("Head").Z -= 0.1f * length * Hill(time, 0, 0.15f, 0.65f, 0.95f);
            pose.Turn("Body").Z += 16 * Hill(time, 0, 0.2f, 0.5f, 0.9f);
        }
    }

    /// <summary>It winds itself up and whirls round, twice.</summary>
    private void ActWhirl(Pose pose, float time)
    {
        float tension = Hill(time, 0, WildHit * 0.4f, WildHit * 0.8f, WildHit);
        float spin = Smooth.Step(WildHit * 0.85f, 0.9f, time);
        Wave(pose, time * 8, 0.4f, 1.1f * tension);
        pose.Turn("Body").Y += (-75 * tension) + (720 * spin);
        pose.Turn("Body").Z += 28 * (tension + Hill(time, WildHit * 0.85f, WildHit, 0.75f, 0.95f));
        pose.Turn("Jaw").X += gape + (14 * tension);
        Scull(pose, time * 6, 6 * tension, -40 * tension);
        Beat(pose, time * 4, 0.8f);
    }

    /// <summary>It trembles from head to tail, ducks, and shoots off like an arrow.</summary>
    private void ActRush(Pose pose, float time)
    {
        float tension = Hill(time, 0, WildHit * 0.3f, WildHit * 0.68f, WildHit * 0.74f);
        float flight = Hill(time, WildHit * 0.7f, WildHit * 0.76f, WildHit, 0.8f);
        Wave(pose, time * 22, 0.35f + (0.5f * tension) - (0.3f * flight));
        pose.Move("Body").Z -= 0.22f * length * tension;
        pose.Turn("Body").X += 16 * tension;
        pose.Turn("Head").X -= 14 * tension;
        pose.Turn("Jaw").X += gape + (46 * Hill(time, WildHit * 0.75f, WildHit * 0.95f, WildHit, WildHit + 0.05f));
        Scull(pose, 0, 0, 34 * (tension + flight));
        Beat(pose, time * 9, 0.6f * tension);
    }

    /// <summary>It draws its blade back to one side, and cuts from there to the middle.</summary>
    /// <param name="side">1 for the right.</param>
    private void ActSaw(Pose pose, float time, int side)
    {
        float drawn = new Curve((0, 0), (WildHit * 0.45f, 1), (WildHit * 0.86f, 1.08f), (WildHit, -0.3f), (0.78f, -0.36f), (1, 0)).At(time);
        float tension = Hill(time, 0, WildHit * 0.4f, WildHit * 0.85f, WildHit);
        float cut = Hill(time, WildHit * 0.84f, WildHit, 0.74f, 0.95f);
        Wave(pose, time * 3, 0.3f, -0.5f * side * drawn);
        pose.Turn("Head").Y += 34 * side * drawn;
        pose.Turn("Body").Y += 16 * side * drawn;
        pose.Turn("Body").Z -= 24 * side * drawn;
        pose.Turn("Head").X -= (12 * tension) + (3 * tension * Wheel(time * 14));
        pose.Move("Body").Z += length * ((0.18f * cut) - (0.08f * tension));
        pose.Turn("Jaw").X += 14 * tension;
        Scull(pose, 0, 0, -24 * tension);
    }

    private void ActFlinch(Pose pose, float time)
    {
        float pain = new Curve((0, 0), (0.22f, 1), (0.5f, -0.35f), (1, 0)).At(time);
        Wave(pose, 0, 0, 0.5f * pain);
        pose.Turn("Body") += new Vector3(-10, 14, 22) * pain;
        pose.Move("Body").Z -= 0.07f * length * MathF.Abs(pain);
        pose.Turn("Jaw").X += gape + (24 * MathF.Abs(pain));
        Scull(pose, 0, 0, -28 * MathF.Abs(pain));
        Close(pose, Hill(time, 0, 0.15f, 0.5f, 0.8f));
    }

    private void ActFeed(Pose pose, float time)
    {
        Wave(pose, time, 0.3f);
        float snap = MathF.Pow((1 + Wheel(time + 0.1f)) / 2, 1.5f);
        pose.Turn("Body").X += 24 + (5 * snap);
        pose.Turn("Head").X += 6 - (12 * snap);
        pose.Turn("Jaw").X += 28 * snap;
        pose.Move("Body").Z += 0.03f * length * Wheel(time);
        pose.Turn("Head").Y += 5 * Wheel(time + 0.3f);
        Scull(pose, time, 12, 0);
        Beat(pose, time, 0.35f);
    }

    private void ActReel(Pose pose, float time)
    {
        Wave(pose, time, 0.3f, 0.16f * Wheel(time + 0.2f));
        pose.Turn("Body") += new Vector3(-12 + (8 * Wheel(time)), 12 * Wheel(time + 0.25f), 28 + (12 * Wheel(time + 0.1f)));
        pose.Turn("Head") += new Vector3(8 * Wheel(time * 2), 10 * Wheel((time * 2) + 0.25f), 0);
        pose.Turn("Jaw").X += gape + 12 + (4 * Wheel(time * 2));
        pose.Move("Body").Y += 0.03f * length * Wheel(time);
        Gaze(pose, 22 * Wheel(time * 2));
        Close(pose, 0.42f + (0.1f * Wheel(time * 3)));
        Scull(pose, time, 8, -14);
    }

    private void ActGrowl(Pose pose, float time)
    {
        float anger = Hill(time, 0, 0.2f, 0.75f, 1);
        Wave(pose, time * 3, 0.25f);
        pose.Turn("Head") += new Vector3(-16 * anger, 5 * anger * Wheel(time * 9), 0);
        pose.Turn("Jaw").X += gape + (36 * anger) + (5 * anger * Wheel(time * 11));
        pose.Move("Body").Z += 0.08f * length * anger;
        Scull(pose, time * 5, 8 * anger, -30 * anger);
        Beat(pose, time * 2, 0.4f);
    }

    private void ActDie(Pose pose, float time)
    {
        float fading = 1 - Smooth.Step(0, 0.5f, time);
        Wave(pose, time * 5, 0.8f * fading, 0.2f * Smooth.Step(0.1f, 0.9f, time));
        // First quickly, then swinging to rest.
        pose.Turn("Body").Z += new Curve((0, 0), (0.1f, -10), (0.55f, fall + 16), (0.78f, fall - 8), (1, fall)).At(time);
        pose.Turn("Body").X += new Curve((0, 0), (0.25f, -14), (1, NpcGraphic.Droop)).At(time);
        pose.Move("Body").Y -= 0.22f * length * Smooth.Step(0.2f, 1, time);
        GoLimp(pose, time);
    }

    private void ActSink(Pose pose, float time)
    {
        Wave(pose, time * 2, 0.3f * (1 - time), 0.16f * time);
        pose.Turn("Body").Z += new Curve((0, 0), (0.5f, fall * 0.76f), (0.75f, fall * 1.07f), (1, fall)).At(time);
        pose.Turn("Body").X += NpcGraphic.Droop * Smooth.Step(0, 0.8f, time);
        pose.Move("Body").Y -= 0.16f * length * Smooth.Step(0, 1, time);
        GoLimp(pose, time);
    }

    private void GoLimp(Pose pose, float time)
    {
        float limp = Smooth.Step(0.1f, 0.7f, time);
        pose.Turn("Jaw").X += gape + (18 * limp);
        Close(pose, 0.8f * limp);
        Scull(pose, 0, 0, -20 * limp);
        Wave(pose, 0, gait.Limp * limp);
        LieAlong(pose, at => -0.01f * gait.Limp * limp * (at - Still) * (at - Still), isUpright: true);
        if (gait.HasWings)
        {
            pose.Turn("RightWing").Z += 20 * limp;
            pose.Turn("LeftWing").Z -= 20 * limp;
        }
        if (gait.Limbs == 2)
        {
            pose.Turn("RightFin").Z += 26 * limp;
            pose.Turn("LeftFin").Z -= 26 * limp;
            pose.Turn("Head").X += 20 * limp;
        }
    }

    /// <summary>In a turn to the right the head leads to the right, and the tail follows on the same side.</summary>
    private void ActSteer(Pose pose, float time)
    {
        float right = (time * 2) - 1;
        Wave(pose, 0, 0, 0.34f * right);
        pose.Turn("Head").Y += 6 * right;
        pose.Turn("Body").Z -= (gait.HasWings || gait.Limbs == 2 ? 24 : 12) * right;
        Gaze(pose, 12 * right);
    }

    private void Lunge(Pose pose, float time, float back, float ahead)
    {
        pose.Move("Body").Z += length * new Curve((0, 0), (0.17f, -back), (Hit, ahead), (0.4f, ahead * 0.9f), (1, 0)).At(time);
        ThrowArms(pose, time);
    }

    /// <summary>Turns both eyes to the right by so many degrees.</summary>
    private static void Gaze(Pose pose, float degrees)
    {
        pose.Turn("LeftEye").Y += degrees;
        pose.Turn("RightEye").Y += degrees;
    }

    /// <param name="part">0 for open eyes, 1 for closed ones.</param>
    private void Close(Pose pose, float part)
    {
        pose.Turn("LeftLid").X += (lid + 48) * part;
        pose.Turn("RightLid").X += (lid + 48) * part;
    }

    private static float Wheel(float turns) => MathF.Sin(turns * MathF.Tau);

    /// <summary>Rises from 0 to 1, stays, and falls again.</summary>
    private static float Hill(float time, float from, float top, float end, float to) =>
        Smooth.Step(from, top, time) * (1 - Smooth.Step(end, to, time));
}
