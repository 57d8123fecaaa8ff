namespace Shoalkin.Content;

/// <summary>What the arms of an octopus do while its body moves like everybody's. No two do the same at once.</summary>
internal sealed partial class Movements
{
    /// <summary>They open and close like an umbrella, and what is left of each stroke runs down to their tips.</summary>
    /// <param name="strength">1 when cruising: the quicker it is, the farther its head leans over, with the arms behind.</param>
    private void RowWithArms(Pose pose, float stroke, float strength)
    {
        if (!hasArms) { return; }
        float lean = Smooth.Step(0.5f, 1.5f, strength);
        pose.Turn("Body").X += 95 * lean;
        for (int arm = 0; arm < Arms.Count; arm++)
        {
            Bend(pose, arm, (20 * strength * Wheel(stroke - (0.02f * arm))) - (34 * lean), (6 * strength * Wheel(stroke - 0.22f)) + (10 * lean));
        }
        Ripple(pose, stroke, 7);
        pose.Move("Body").Y += 0.02f * length * strength * Wheel(stroke - 0.25f);
    }

    /// <summary>Drawn back they stand open, with their tips curled; then all shoot out to where it looks.</summary>
    private void ThrowArms(Pose pose, float time)
    {
        if (!hasArms) { return; }
        float drawn = new Curve((0, 0), (0.17f, 1), (0.24f, 0.7f), (Hit, 0), (1, 0)).At(time);
        float thrown = new Curve((0, 0), (0.17f, 0), (Hit, 1), (0.42f, 0.9f), (1, 0)).At(time);
        pose.Turn(Arms.Crown).X -= 40 * thrown;
        for (int arm = 0; arm < Arms.Count; arm++) { Bend(pose, arm, (34 * drawn) - (48 * thrown), (-14 * drawn) + (15 * thrown)); }
    }

    /// <summary>It winds its arms up like springs, and all lash out at once, level with the ground.</summary>
    private void ActLash(Pose pose, float time)
    {
        float coiled = new Curve((0, 0), (WildHit * 0.45f, 1), (WildHit * 0.84f, 1.06f), (WildHit, 0), (1, 0)).At(time);
        float lashed = new Curve((0, 0), (WildHit * 0.84f, 0), (WildHit, 1), (0.74f, 0.9f), (1, 0)).At(time);
        float upright = Hill(time, 0, WildHit * 0.4f, 0.74f, 1);
        pose.Turn("Body").X += 48 * upright;
        pose.Turn("Body").Y += (-60 * coiled) + (360 * Smooth.Step(WildHit * 0.84f, 0.9f, time));
        pose.Move("Body").Y -= length * ((0.1f * coiled) - (0.08f * lashed));
        pose.Turn("Tail").X += 12 * coiled * Wheel(time * 9);
        for (int arm = 0; arm < Arms.Count; arm++) { Bend(pose, arm, (-30 * coiled) + (26 * lashed), (46 * coiled) + (14 * lashed)); }
        Ripple(pose, time * 2, 5 * (1 - lashed));
    }

    /// <param name="open">Degrees by which its root opens.</param>
    /// <param name="curl">Degrees by which it curls inwards at each joint, most at the last.</param>
    private static void Bend(Pose pose, int arm, float open, float curl)
    {
        pose.Turn(Arms.NameOf(arm, 0)).X -= open;
        for (int joint = 1; joint < Arms.Joints; joint++) { pose.Turn(Arms.NameOf(arm, joint)).X += curl * (0.4f + (0.3f * joint)); }
    }

    /// <summary>Sends waves from the roots to the tips.</summary>
    private static void Ripple(Pose pose, float stroke, float degrees)
    {
        for (int arm = 0; arm < Arms.Count; arm++)
        {
            for (int joint = 0; joint < Arms.Joints; joint++)
            {
                float phase = stroke + (arm * 0.37f) - (joint * 0.17f);
                pose.Turn(Arms.NameOf(arm, joint)) += new Vector3(degrees * Wheel(phase), degrees * 0.8f * Wheel(phase + 0.3f + (arm * 0.21f)), 0);
            }
        }
    }
}
