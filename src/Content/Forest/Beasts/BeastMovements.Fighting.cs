/*
 * Poses threats, blows and the reactions to them, each as a function of the clip's time. A method
 * first makes weights out of Hill, Curve or Strike, then scales the offsets of body, head and feet
 * by them; where the weights are 0, those offsets vanish. Shiver drives the drawing back, Strike
 * the thrust that peaks at Hit, and Spring adds the body and feet that ActBite and ActGore have in
 * common. Stand takes the feet as left fore, right fore and the two hind ones. Hit has to lie
 * between 0.2 and 0.36, or the keys in ActSwipe and Strike fall out of order.
 */
namespace Shoalkin.Content;

/// <content>Blows, and what they do to whoever is hit.</content>
internal sealed partial class BeastMovements
{
    /// <summary>It shifts its weight from one forepaw to the other. Whoever fights with its head shows what grows there.</summary>
    private void ActMenace(Puppet puppet, float time)
    {
        // Such a kind keeps its standing pose and only moves its ears; nothing below is reached.
        if (manner.Hops)
        {
            // It has nothing to threaten with.
            ActStand(puppet, time);
            puppet.Ears(40);
            return;
        }
        float weight = Wheel(time);
        // The same hill half a round apart: the left paw is down again by 0.4 and the right one
        // lifts from 0.62, so that one forepaw stays on the ground.
        float left = Hill(time, 0.12f, 0.22f, 0.28f, 0.4f), right = Hill(time, 0.62f, 0.72f, 0.78f, 0.9f);
        puppet.Body(up: -0.06f + (0.008f * Wheel(time * 2)), ahead: 0.02f * Wheel(time * 2), pitch: 3, roll: 1.5f * weight);
        puppet.Arch(6);
        // Whoever gores holds neck and head lower and the mouth shut, which brings the horns
        // forward; the others show their teeth.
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

    /// <summary>Gathers itself low above its hind legs.</summary>
    private void ActDraw(Puppet puppet, float time)
    {
        float low = Shiver(puppet, time);
        puppet.Body(up: -0.16f * low, ahead: -0.14f * low, pitch: 6 * low);
        puppet.Arch(9 * low);
        puppet.Neck((14 + manner.Neck.Stand) * low);
        puppet.Jaw(28 * low);
        puppet.Ears(42 * low);
        puppet.Tail(26 * low);
        puppet.Stand();
    }

    /// <summary>The moment of an attack at which it is held back.</summary>
    private static float Drawn(Puppet puppet, float time) => 0.17f * Shiver(puppet, time);

    /// <summary>How far it has drawn back by then.</summary>
    private static float Shiver(Puppet puppet, float time)
    {
        // Fully drawn at 0.4 and held from there, while the tremble goes on. Drawn turns this into
        // a moment of the blow itself, 0.17 at most, so whatever a blow shows around 0.17 is also
        // its held pose.
        float held = Smooth.Step(0, 0.4f, time);
        puppet.Body(roll: 1.2f * held * Wheel(time * 7));
        return held;
    }

    private void ActBite(Puppet puppet, float time)
    {
        float strike = Strike(time);
        // Spring sets the body and all four feet; the lines after it only add head, jaw, ears and
        // tail.
        Spring(puppet, time, 0.3f, 0.05f);
        puppet.Neck((14 * strike) + manner.Neck.Stand);
        // The head shakes from side to side only from 0.34 on, once the jaw has closed at 0.33.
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
        // The rise takes it back by 0.12 and tips it up by 24 degrees, then the strike throws it
        // 0.55 ahead. The weight "after" lets it sink and dip as it lands.
        puppet.Body(up: (0.1f * rise) - (0.05f * after), ahead: (0.55f * MathF.Max(strike, 0)) - (0.12f * rise), pitch: (-24 * rise) + (8 * after));
        puppet.Arch((-10 * rise) + (8 * after));
        puppet.Neck((-6 * rise) + (20 * after));
        puppet.Jaw(new Curve((0, 0), (0.16f, 36), (0.27f, 42), (0.34f, 2), (1, 0)).At(time));
        puppet.Ears(42 * Hill(time, 0, 0.12f, 0.7f, 1));
        puppet.Tail(30 * rise);
        // Strike is below 0 while it draws back. Cut off at 0, it leaves the feet where they are
        // until the thrust begins.
        float ahead = 0.55f * MathF.Max(strike, 0);
        var fore = puppet.Foot(0, 0.34f * rise, ahead + (0.2f * rise), 56 * rise, 30 * rise);
        // The hind feet follow only part of the way, 0.44 and 0.385 when the body is 0.55 ahead,
        // so that it ends up stretched.
        puppet.Stand(fore, fore, puppet.Foot(ahead: ahead * 0.8f, heel: 20 * rise), puppet.Foot(ahead: ahead * 0.7f, heel: 24 * rise));
    }

    /// <summary>A blow with the right paw.</summary>
    private void ActSwipe(Puppet puppet, float time)
    {
        // The two overlap between 0.2 and 0.4, so the body swings from a yaw of 10 to one of -18
        // without stopping in the middle.
        float raised = Hill(time, 0, 0.16f, 0.22f, 0.4f), strike = Hill(time, 0.2f, Hit, 0.36f, 0.6f);
        puppet.Body(up: 0.04f * raised, ahead: 0.16f * strike, pitch: (-12 * raised) - (4 * strike), yaw: (10 * raised) - (18 * strike), roll: (7 * raised) - (6 * strike));
        puppet.Neck(manner.Neck.Stand + (6 * strike), 12 * strike);
        puppet.Jaw(16 * Hill(time, 0.05f, 0.2f, 0.5f, 0.8f));
        puppet.Ears(40 * Hill(time, 0, 0.12f, 0.6f, 1));
        puppet.Tail(20 * raised, 16 * strike, 10 * strike);
        // Raised, the paw is 0.16 out to the side; in the strike it crosses to 0.22 on the inner
        // side and reaches 0.5 ahead.
        var paw = puppet.Foot((0.16f * raised) - (0.22f * strike), (0.46f * raised) + (0.4f * strike), (0.2f * raised) + (0.5f * strike), (40 * raised) - (10 * strike), 10 * raised);
        puppet.Stand(puppet.Foot(ahead: 0.1f * strike), paw, puppet.Foot(ahead: -0.04f * raised), puppet.Foot(ahead: 0.06f * strike));
    }

    /// <summary>Rises, and goes round once with its claws out.</summary>
    private void ActSweep(Puppet puppet, float time)
    {
        // Held from 0.16 to 0.5, while the turn runs from -38 to 320 degrees, so that the paws
        // stay out for the round. The turn ends at 360 and not at 0: it faces as before without
        // spinning back.
        float raised = Hill(time, 0, 0.16f, 0.5f, 0.75f);
        puppet.Body(up: 0.05f * raised, pitch: -16 * raised, roll: -7 * raised);
        puppet.Neck(manner.Neck.Stand + (10 * raised));
        puppet.Jaw(30 * raised);
        puppet.Ears(42 * raised);
        var paw = puppet.Foot(0.24f * raised, 0.42f * raised, 0.26f * raised, 30 * raised);
        puppet.Stand(paw, paw, default, default);
        // Last, so that all of it goes round.
        puppet.Pose.Turn("Body").Y += new Curve((0, 0), (0.17f, -38), (Hit, 80), (0.5f, 320), (0.62f, 360)).At(time);
    }

    /// <summary>Its head goes down, and a forefoot tears at the ground.</summary>
    private void ActScrape(Puppet puppet, float time)
    {
        float low = Shiver(puppet, time);
        // Two and a half rounds between 0.15 and the end. The cosine takes the foot to and fro,
        // and Max keeps it from sinking below the ground in the half round where Wheel is
        // negative.
        float scrape = 2.5f * Smooth.Step(0.15f, 1, time);
        puppet.Body(up: -0.06f * low, ahead: -0.1f * low, pitch: 5 * low);
        puppet.Neck((26 + manner.Neck.Stand) * low);
        puppet.Head(down: 24 * low);
        puppet.Ears(42 * low);
        puppet.Tail(50 * low);
        puppet.Stand(puppet.Foot(0, 0.16f * low * MathF.Max(Wheel(scrape), 0), 0.16f * low * MathF.Cos(MathF.Tau * scrape)), default, default, default);
    }

    /// <summary>The head goes down and tears up whatever stands before it.</summary>
    private void ActGore(Puppet puppet, float time)
    {
        // The toss begins at 0.22, before the head has come all the way up at 0.34, so the one
        // flows into the other: the head's angle goes from 24 down to 22 up.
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
        // Landing sets in at 0.36, before the leap is over at 0.5, so the body goes from stretched
        // to crouched without a level moment between.
        float leap = Hill(time, 0, 0.16f, 0.3f, 0.5f), land = Hill(time, 0.36f, 0.5f, 0.56f, 0.95f);
        float ahead = 0.6f * MathF.Max(Strike(time), 0);
        puppet.Body(up: (0.16f * leap) - (0.12f * land), ahead: ahead, pitch: (-10 * leap) + (9 * land));
        puppet.Arch((-12 * leap) + (14 * land));
        puppet.Neck((16 * leap) + (10 * land));
        puppet.Jaw(new Curve((0, 0), (0.16f, 40), (0.28f, 44), (0.34f, 2), (1, 0)).At(time));
        puppet.Ears(44 * Hill(time, 0, 0.1f, 0.6f, 1));
        puppet.Tail(52 * leap);
        // All feet take the body's own way ahead with them, as they are in the air. At the height
        // of the leap the forefeet are 0.34 before that and the hind feet 0.44 behind it.
        var fore = puppet.Foot(0, 0.34f * leap, ahead + (0.34f * leap), 44 * leap, 30 * leap);
        var hind = puppet.Foot(0, 0.1f * leap, ahead - (0.44f * leap), 70 * leap, 54 * leap);
        puppet.Stand(fore, fore, hind, hind);
    }

    private void ActFlinch(Puppet puppet, float time)
    {
        // One weight for the whole body: worst at 0.25, still 0.4 at 0.6, and 0 at both ends.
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

    /// <summary>
    /// Stunned lasts until "IsStunned" is false, so this has to go round without a seam: every
    /// Wheel turns a whole number of times per clip. The shifted phases keep body, neck and head
    /// from swaying as one.
    /// </summary>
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

    private static void ActGrowl(Puppet puppet, float time)
    {
        // Head and jaw tremble at 9 and 11 turns a clip, so they do not keep time with each other,
        // and both die away with the anger.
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

    /// <summary>The body shoots forward, and the feet follow it in a leap.</summary>
    private static void Spring(Puppet puppet, float time, float reach, float down)
    {
        // With a reach of 0.3, the body is 0.09 back at 0.15 and 0.3 ahead at Hit.
        float ahead = reach * Strike(time);
        // Two steps, one out with the thrust and one home from 0.5 to 0.8. They lift the forefeet
        // while these change place, which would otherwise slide over the ground.
        float step = Hill(time, 0.18f, 0.25f, 0.26f, 0.34f) + Hill(time, 0.5f, 0.62f, 0.66f, 0.8f);
        puppet.Body(up: -down - (0.04f * Hill(time, 0, 0.14f, 0.2f, 0.3f)), ahead: ahead, pitch: 5 * Strike(time));
        var fore = puppet.Foot(0, 0.1f * step, 0.9f * MathF.Max(ahead, 0), 30 * step, 16 * step);
        puppet.Stand(fore, fore, puppet.Foot(ahead: 0.3f * MathF.Max(ahead, 0), heel: 60 * MathF.Max(ahead, 0)), puppet.Foot(ahead: 0.5f * MathF.Max(ahead, 0), heel: 40 * MathF.Max(ahead, 0)));
    }

    /// <summary>Draws back, is out at its furthest when the hit counts, and comes home.</summary>
    private static float Strike(float time) => new Curve((0, 0), (0.15f, -0.3f), (Hit, 1), (0.42f, 0.9f), (1, 0)).At(time);
}
