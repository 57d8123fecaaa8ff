using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <content>What it does in peace: stand about, eat and drink, dig, greet and lie down.</content>
internal sealed partial class BeastMovements
{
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

    private static void ActGlance(Puppet puppet, float time)
    {
        float right = (time * 2) - 1, far = MathF.Abs(right);
        // The head follows its neck, and goes on.
        puppet.Neck(-4 * far, 0.5f * FarthestGlance * right);
        puppet.Head(yaw: 0.3f * FarthestGlance * right, roll: -6 * right);
        // One ear stays with what it heard behind it.
        puppet.Ears(0, left: 34 * MathF.Max(right, 0), right: 34 * MathF.Max(-right, 0));
        puppet.Tail(0, 7 * right, 5 * right);
    }

    private static void ActGaze(Puppet puppet, float time) => puppet.Look(FarthestGaze * ((time * 2) - 1));

    private static void ActCarriage(Puppet puppet, float time)
    {
        float high = (time * 2) - 1;
        puppet.Neck(high < 0 ? -34 * high : -15 * high);
        puppet.Head(down: high < 0 ? -8 * high : 5 * high);
        puppet.Ears(high < 0 ? -16 * high : -6 * high);
        puppet.Tail(8 * high);
    }

    private void ActStance(Puppet puppet, float time)
    {
        // Hares crouch on all four.
        if (manner.Hops) { return; }
        float right = (time * 2) - 1, far = MathF.Abs(right);
        puppet.Body(up: -0.02f * far, roll: 1.6f * right);
        puppet.Bend(5 * right);
        puppet.Neck(0, -5 * right);
        puppet.Pose.Turn("Hips").Z += 4 * right;
        // One hind leg rests on its toes.
        puppet.Stand(
            puppet.Foot(ahead: 0.11f * right),
            puppet.Foot(ahead: -0.11f * right),
            puppet.Foot(ahead: 0.13f * right, heel: 24 * MathF.Max(right, 0)),
            puppet.Foot(ahead: -0.13f * right, heel: 24 * MathF.Max(-right, 0)));
    }

    private void ActStep(Puppet puppet, float fore, float hind)
    {
        float pitch = MathF.Atan(HighestStep * (hind - fore) / build.Footwork.Spread * build.Height) * Angles.ToDegrees;
        puppet.Body(up: HighestStep * (fore + hind) / 2, pitch: pitch);
        puppet.Neck(-0.6f * pitch);
        puppet.Stand(puppet.Foot(up: HighestStep * fore), puppet.Foot(up: HighestStep * hind));
    }

    /// <summary>Brings the mouth to the ground.</summary>
    private void Bow(Puppet puppet, float part, float more = 0)
    {
        puppet.Bow((build.Reach * part) + more);
        puppet.Tail(manner.Tail.Stand * (1 - part));
        puppet.Stand(puppet.Foot(0.06f * part, 0, 0.12f * part), puppet.Foot(0.06f * part, 0, 0.02f * part), default, puppet.Foot(0, 0, -0.08f * part));
    }

    private void ActEat(Puppet puppet, float time)
    {
        // It bites off, leaning back on spread forelegs, and chews with its head a little higher.
        float tear = Hill(time, 0.1f, 0.25f, 0.35f, 0.6f);
        puppet.Body(ahead: -0.05f * tear);
        Bow(puppet, 0.94f, -9 * tear);
        puppet.Head(yaw: 12 * tear * Wheel(time * 2), roll: 9 * tear);
        puppet.Jaw(13 + (13 * Wheel(time * 3)));
        puppet.Ears(8, 8 * Wheel(time));
    }

    private void ActDrink(Puppet puppet, float time)
    {
        // It looks ahead over the water.
        Bow(puppet, 0.92f, 1.5f * Wheel(time * 2));
        puppet.Head(-12);
        puppet.Jaw(7 + (6 * Wheel(time * 2)));
        puppet.Ears(-8);
    }

    /// <summary>Where the ground falls away below the water, it keeps its rump low.</summary>
    private void ActSip(Puppet puppet, float time)
    {
        puppet.Body(pitch: -0.15f * build.SipTurn * time);
        puppet.Pose.Turn("Neck").X -= 0.85f * build.SipTurn * time;
        puppet.Stand();
    }

    private void ActDig(Puppet puppet, float time)
    {
        // Chest down and rump up, it looks at what its paws do in the hole. With its nose in there one saw no face.
        puppet.Body(up: -0.16f, ahead: -0.14f, pitch: 25, roll: 4 * Wheel(time));
        puppet.Neck(12 + (5 * Wheel(time * 2)));
        puppet.Head(down: 18 + (5 * Wheel(time * 2)));
        puppet.Ears(24);
        puppet.Tail(48, 14 * Wheel(time), 14 * Wheel(time - 0.2f));
        // One paw reaches far ahead while the other throws the earth back below the belly.
        Foot Scrape(float turn) => puppet.Foot(-0.02f, 0.02f + (0.14f * MathF.Max(Wheel(turn), 0)), 0.14f + (0.24f * MathF.Cos(turn * MathF.Tau)), 22 - (34 * MathF.Cos(turn * MathF.Tau)));
        puppet.Stand(Scrape(time), Scrape(time + 0.5f), puppet.Foot(0.08f, 0, -0.04f), puppet.Foot(0.08f, 0, 0.05f));
    }

    /// <summary>Lies down on its belly, forelegs stretched out.</summary>
    /// <param name="down">How far the neck hangs.</param>
    /// <param name="share">How much its legs have to do with it.</param>
    /// <param name="hip">1 for one that has sunk on its left hip, with both hind legs beside it.</param>
    /// <param name="round">1 for one in a ring, with its legs drawn in.</param>
    private void Lie(Puppet puppet, float part, float down = 0, float gasp = 0, float share = 1, float hip = 0, float round = 0)
    {
        float low = Smooth.Step(0, 1, part);
        // Forelegs give way first.
        float front = Smooth.Step(0, 0.6f, part) - low;
        // Hips come down as far as the chest.
        puppet.Body(up: (-0.015f - build.Belly) * low, pitch: (22 * front) - (0.65f * build.Waist * low));
        puppet.Neck((manner.Neck.Stand * (1 - part)) + down);
        puppet.Jaw(12 * gasp);
        puppet.Ears(30 * gasp);
        // Hips that have rolled over take the tail's own up and aside with them.
        float roll = 44 * hip * low;
        puppet.Pose.Turn("Hips").Z += roll;
        var (over, upright) = MathF.SinCos(roll * Angles.ToRadians);
        float raised = 0.69f * (build.TailHang + 15) * low, sway = (10 + (34 * round)) * low;
        puppet.Tail((manner.Tail.Stand * (1 - low)) + (raised * upright) - (sway * over), (sway * upright) + (0.8f * raised * over), (24 + (32 * round)) * low);
        var fore = puppet.Foot(-0.03f * low, 0, (0.25f - (0.16f * round)) * low, -80 * Smooth.Step(0.3f, 1, part));
        puppet.Stand(
            fore,
            fore,
            puppet.Foot((0.12f - (0.3f * hip)) * low, 0, (0.2f + (0.08f * hip)) * low, -80 * low),
            puppet.Foot((0.12f + (0.2f * hip)) * low, 0, (0.2f + (0.16f * hip)) * low, -80 * low),
            share);
    }

    /// <summary>Lies down in a ring, nose to tail.</summary>
    private void Curl(Puppet puppet, float part, float breath)
    {
        float round = Smooth.Step(0.45f, 1, part);
        puppet.Bend(27 * round);
        puppet.Pose.Turn("Chest").Y += 14 * round;
        puppet.Neck(36 * round, 58 * round);
        puppet.Head(down: 26 * round, yaw: 24 * round, roll: -14 * round);
        puppet.Body(up: 0.006f * breath * round);
        puppet.Close(Smooth.Step(0.5f, 0.9f, part));
        puppet.Ears(18 * round);
        Lie(puppet, part, hip: 0.85f * round, round: round);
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

    private void ActHowl(Puppet puppet, float time)
    {
        float high = Hill(time, 0, 0.16f, 0.82f, 1);
        puppet.Body(up: 0.01f * high, pitch: -5 * high);
        puppet.Neck((manner.Neck.Stand * (1 - high)) - (26 * high), 4 * high * Wheel(time * 2));
        puppet.Head(down: -52 * high);
        puppet.Jaw(16 * Hill(time, 0.1f, 0.2f, 0.7f, 0.86f));
        puppet.Ears(34 * high);
        puppet.Close(0.8f * high);
        puppet.Tail(manner.Tail.Stand * (1 - high));
        puppet.Stand();
    }

    private AnimationClip MakePastime(string type) => type switch
    {
        "LieSide" => Low(type, 4, true, (puppet, time) =>
        {
            // Only its hind part lies on the side, and the head stays up: nobody should take it for dead.
            puppet.Body(roll: 10);
            puppet.Bend(10);
            puppet.Neck(0, 14);
            puppet.Head(yaw: 8 * Wheel(time), roll: -8);
            puppet.Ears(0, 24 * Hill(time, 0.5f, 0.54f, 0.6f, 0.66f), 20 * Hill(time, 0.1f, 0.14f, 0.2f, 0.26f));
            puppet.Tail(0, 8 * Wheel(time * 2), 12 * Wheel((time * 2) - 0.15f));
            Lie(puppet, 1, Wheel(time * 2), hip: 1);
        }, breaths: 2),
        "LieBelly" => Low(type, 5, true, (puppet, time) =>
        {
            puppet.Ears(0, 20 * Hill(time, 0.3f, 0.34f, 0.4f, 0.46f));
            puppet.Head(yaw: 12 * Wheel(time));
            Lie(puppet, 1, Wheel(time * 2));
        }, breaths: 2),
        "Doze" => Low(type, 5, true, (puppet, time) =>
        {
            // The head sinks, and starts up again.
            float nod = new Curve((0, 0), (0.7f, 1), (0.78f, 0), (1, 0)).At(time);
            puppet.Close(0.55f + (0.45f * nod));
            Lie(puppet, 1, 22 * nod);
        }, breaths: 2),
        "Sit" => Low(type, 4, true, (puppet, time) => Sit(puppet, Wheel(time)), breaths: 1),
        "LookAround" => Clip(type, 4, true, (puppet, time) =>
        {
            float aside = new Curve((0, 0), (0.16f, 1), (0.36f, 1), (0.56f, -1), (0.8f, -1), (1, 0)).At(time);
            puppet.Neck(-6, 26 * aside);
            puppet.Head(yaw: 18 * aside, roll: -5 * aside);
            puppet.Ears(-6);
            puppet.Tail(manner.Tail.Stand + 8, -6 * aside, -8 * aside);
            puppet.Stand();
        }),
        "Stretch" => Low(type, 3, true, ActStretch),
        "Lick" => Low(type, 3, true, (puppet, time) =>
        {
            puppet.Neck(0, 10);
            puppet.Head(down: 20 + (7 * Wheel(time * 4)), yaw: 8);
            puppet.Jaw(9 + (6 * Wheel((time * 4) + 0.2f)));
            puppet.Close(0.5f);
            Lie(puppet, 1, 20);
        }),
        "Play" => Low(type, 2.4f, true, ActPlay),
        _ => Stand,
    };

    /// <summary>Chest down and rump up, it wags, and pounces on something that is hardly there.</summary>
    private static void ActPlay(Puppet puppet, float time)
    {
        float bow = Hill(time, 0, 0.14f, 0.44f, 0.54f), pounce = Hill(time, 0.46f, 0.58f, 0.62f, 0.76f), bite = Hill(time, 0.62f, 0.74f, 0.84f, 0.98f);
        puppet.Body(up: (-0.13f * bow) + (0.12f * pounce) - (0.08f * bite), ahead: (-0.08f * bow) + (0.14f * pounce) + (0.06f * bite), pitch: (17 * bow) - (12 * pounce) + (8 * bite));
        puppet.Pose.Turn("Hips").Y += 8 * bow * Wheel(time * 7);
        puppet.Neck((-10 * bow) + (30 * bite), 10 * bite * Wheel(time * 8));
        puppet.Head(down: 16 * bite, roll: 9 * bow);
        puppet.Jaw((10 * bow) + (16 * pounce));
        puppet.Ears((12 * pounce) - (6 * bow));
        puppet.Tail((34 * bow) + (16 * pounce), 26 * bow * Wheel(time * 7), 28 * bow * Wheel((time * 7) - 0.15f));
        var fore = puppet.Foot(0.03f * bow, 0.26f * pounce, (0.2f * bow) + (0.22f * pounce) + (0.12f * bite), (-30 * bow) + (40 * pounce), 20 * pounce);
        var hind = puppet.Foot(0.03f * bow, 0, 0.06f * (pounce + bite), 16 * pounce);
        puppet.Stand(fore, fore, hind, hind);
    }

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
        puppet.Body(up: -0.2f, ahead: -0.08f, pitch: -42);
        puppet.Pose.Turn("Hips").X += 2;
        puppet.Pose.Turn("Chest").X += 6;
        puppet.Neck(24 + breath);
        puppet.Head(down: 20);
        puppet.Tail(0.69f * (build.TailHang + 30), 34, 40);
        var hind = puppet.Foot(0.07f, 0, 0.14f, -66);
        // Side by side below the shoulders, which come back the farther the longer the trunk is. A belly that hangs low keeps them ahead.
        var fore = puppet.Foot(-0.04f, 0, -0.29f * build.Footwork.Spread / build.Height * Smooth.Step(0.25f, 0.4f, build.Belly));
        puppet.Stand(fore, fore, hind, hind);
    }

    /// <summary>First the front goes down with a yawn, then a shake from head to tail.</summary>
    private void ActStretch(Puppet puppet, float time)
    {
        float low = Hill(time, 0, 0.2f, 0.45f, 0.62f), shake = Hill(time, 0.64f, 0.7f, 0.84f, 0.96f);
        puppet.Body(up: -0.14f * low, ahead: -0.08f * low, pitch: 17 * low);
        puppet.Arch(-12 * low);
        puppet.Neck(-10 * low);
        puppet.Head(down: -10 * low);
        puppet.Jaw(34 * Hill(time, 0.16f, 0.26f, 0.36f, 0.46f));
        puppet.Close(0.9f * Hill(time, 0.16f, 0.24f, 0.38f, 0.48f));
        puppet.Ears(24 * low);
        puppet.Tail(30 * low);
        ActShake(puppet, shake, time * 14);
        var fore = puppet.Foot(0, 0, 0.3f * low, -34 * low);
        puppet.Stand(fore, fore, default, default);
    }

    private static void ActShake(Puppet puppet, float strength, float turn)
    {
        float aside = strength * Wheel(turn);
        puppet.Body(roll: 7 * aside);
        puppet.Head(roll: 22 * strength * Wheel(turn + 0.15f));
        puppet.Close(0.7f * strength);
        puppet.Ears(0, 20 * aside, 20 * aside);
        puppet.Tail(0, 12 * aside, -12 * aside);
    }
}
