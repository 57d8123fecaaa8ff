namespace Shoalkin.Content;

/// <content>How it gets from place to place: on its feet, in leaps and in the water.</content>
internal sealed partial class BeastMovements
{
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
            Tread(time - 0.25f, duty, reach, lift),
            Tread(time - 0.75f, duty, reach, lift),
            Tread(time, duty, reach, lift),
            Tread(time - 0.5f, duty, reach, lift));
    }

    /// <summary>Two feet across at a time, with a spring between.</summary>
    private void ActTrot(Puppet puppet, float time)
    {
        if (manner.Hops)
        {
            Bound(puppet, time, 1.5f * pace, 0.75f, 0.38f);
            return;
        }
        const float Duty = 0.44f;
        float spring = -MathF.Cos(((time * 2) - Duty) * MathF.Tau);
        puppet.Body(up: -0.02f + (0.022f * (1.2f - manner.Weight) * spring), pitch: -1, roll: 1.5f * Wheel(time));
        puppet.Pose.Turn("Hips") += new Vector3(1.5f * spring, 4 * Wheel(time), 0);
        puppet.Pose.Turn("Chest").Y -= 3 * Wheel(time);
        puppet.Neck((manner.Neck.Walk + manner.Neck.Run) / 2 + (2 * spring));
        puppet.Ears(6 + (4 * spring));
        puppet.Tail((manner.Tail.Walk + manner.Tail.Run) / 2 + (5 * spring), 5 * Wheel(time), 6 * Wheel(time - 0.1f));
        float reach = 1.5f * pace * Duty / 2;
        var (one, other) = (Tread(time, Duty, reach, 0.17f), Tread(time - 0.5f, Duty, reach, 0.17f));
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
        // Hind feet come down close to each other, as far as short legs reach, or the knees would stand out through the flanks.
        float aside = manner.Hops ? 0.04f : -MathF.Min(0.65f * build.Footwork.HalfTrack, 0.11f * build.Footwork.LegLength) / build.Height;
        puppet.Stand(
            Tread(time - 0.42f, duty, reach, 0.26f * strength, -0.03f),
            Tread(time - 0.42f - (lead * 1.3f), duty, reach, 0.26f * strength, -0.03f),
            Tread(time - lead, duty, reach, 0.22f * strength, aside),
            Tread(time, duty, reach, 0.22f * strength, aside));
    }

    /// <summary>One round of a foot: on the ground it stays where it is while the body passes above it.</summary>
    /// <param name="turn">0 when it comes down.</param>
    /// <param name="reach">Metres that it comes down ahead of its place, and leaves behind it.</param>
    private Foot Tread(float turn, float duty, float reach, float lift, float aside = 0)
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
}
