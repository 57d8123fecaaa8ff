/*
 * Poses the beaten animal at one moment of a clip: each method turns the time into weights and
 * hands the Puppet offsets for body, head and feet. ActLame and ActLimp keep it standing with the
 * left forefoot raised. Fall, ActLameDie and ActRise share LieOnSide, steered by one number from
 * 0, upright, to 1, on its side. What LooseLegs leaves over goes to Stand or Lie, so that the legs
 * pass from planted to loose in step with the roll.
 */
namespace Shoalkin.Content;

/// <content>Beaten, it limps or falls, and gets up again.</content>
internal sealed partial class BeastMovements
{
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
        const float Duty = 0.62f;
        float halt = Hill(time, 0.1f, 0.3f, 0.4f, 0.6f);
        puppet.Body(up: -0.04f - (0.03f * halt), pitch: 2 + (4 * halt), roll: 4 * halt);
        puppet.Neck(24 - (12 * halt));
        puppet.Jaw(8);
        puppet.Ears(30);
        puppet.Tail(-8, 5 * Wheel(time));
        // Grows with the pace and with Duty: a pace of 1 gives 0.8 * 0.62 / 2 = 0.248.
        float reach = 0.8f * pace * Duty / 2;
        puppet.Stand(
            puppet.Foot(0, 0.09f + (0.03f * Wheel(time)), 0.08f * Wheel(time + 0.25f), 40, 30),
            Tread(time - 0.75f, Duty, reach, 0.1f),
            Tread(time, Duty, reach, 0.08f),
            Tread(time - 0.5f, Duty, reach, 0.08f));
    }

    /// <summary>
    /// Lie fades out while the roll comes in. Both are done by 0.7, and the pose is held from
    /// there.
    /// </summary>
    private void ActLameDie(Puppet puppet, float time)
    {
        float part = Smooth.Step(0, 0.7f, time);
        Lie(puppet, 1 - part, 16 * (1 - part), gasp: 1 - part, share: 1 - LooseLegs(part));
        puppet.Close(0.75f * part);
        puppet.Neck(0, -build.Droop * part);
        LieOnSide(puppet, part);
    }

    /// <summary>
    /// The ways into Respawn have no fade, so this starts on its side: part is 1 at 0 and gone by
    /// 0.45, when Lie is at its fullest.
    /// </summary>
    private void ActRise(Puppet puppet, float time)
    {
        float part = 1 - Smooth.Step(0, 0.45f, time);
        Lie(puppet, Hill(time, 0, 0.45f, 0.45f, 1), share: 1 - LooseLegs(part));
        puppet.Neck(0, -build.Droop * part);
        LieOnSide(puppet, part);
    }

    /// <summary>Its legs give way, and it falls on its side.</summary>
    private void Fall(Puppet puppet, float time)
    {
        // It bounces once: the roll is 94 degrees at 0.55, 88.4 at 0.66 and 94 again at 0.78.
        float part = new Curve((0, 0), (0.16f, 0.06f), (0.55f, 1), (0.66f, 0.94f), (0.78f, 1)).At(time);
        float shock = Hill(time, 0, 0.12f, 0.2f, 0.5f);
        puppet.Neck((-12 * shock) + (8 * part), -build.Droop * part);
        puppet.Jaw((20 * shock) + (9 * part));
        puppet.Close(0.75f * Smooth.Step(0.3f, 0.9f, time));
        puppet.Ears(30 * shock);
        LieOnSide(puppet, part);
        puppet.Stand(share: 1 - LooseLegs(part));
    }

    private void LieOnSide(Puppet puppet, float part)
    {
        // Its middle comes down the more, the further it has turned: until then its legs are below it.
        puppet.Body(up: -build.Fall * (1 - MathF.Cos(part * MathF.PI / 2)), roll: 94 * part);
        puppet.Loosen("Fore", 30, -110, 70, 6, LooseLegs(part));
        puppet.Loosen("Hind", 28, -10, 12, 8, LooseLegs(part));
        puppet.Tail(12 * part, -4 * part, 0);
    }

    /// <summary>Legs carry it until it has all but fallen.</summary>
    private static float LooseLegs(float fallen) => Smooth.Step(0.5f, 0.95f, fallen);
}
