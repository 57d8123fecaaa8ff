namespace Shoalkin.Engine;

public static class TransformTweens
{
    public static Tween ScaleTo(this Transform transform, Vector3 scale, float seconds) =>
        Tween.To(() => transform.LocalScale, value => transform.LocalScale = value, scale, seconds, Vector3.Lerp).BoundTo(transform);

    /// <summary>Swells by <paramref name="punch"/> and swings back to the scale of before.</summary>
    /// <param name="elasticity">How far it shrinks below that scale on its way, as a share of the punch.</param>
    public static Tween PunchScale(this Transform transform, Vector3 punch, float seconds, int vibrations = 1, float elasticity = 1) =>
        Swing(
            () => transform.LocalScale,
            value => transform.LocalScale = value,
            progress => punch * Punch(progress, vibrations, elasticity),
            seconds).BoundTo(transform);

    /// <summary>Jerks to and fro by up to <paramref name="strength"/> along each axis, ever less, and ends in the old place.</summary>
    public static Tween ShakePosition(this Transform transform, Vector3 strength, float seconds, int vibrations = 10)
    {
        // One more than there are jerks, so that the last one leads back.
        var offsets = new Vector3[vibrations + 2];
        for (int i = 1; i <= vibrations; i++)
        {
            float reach = (i % 2 == 0 ? -1 : 1) * (1 - ((i - 1f) / vibrations));
            offsets[i] = strength * reach * new Vector3(Dice.Float(0, 1), Dice.Float(0, 1), Dice.Float(0, 1));
        }
        return Swing(
            () => transform.LocalPosition,
            value => transform.LocalPosition = value,
            progress =>
            {
                float place = progress * (vibrations + 1);
                int jerk = Math.Min((int)place, vibrations);
                return Vector3.Lerp(offsets[jerk], offsets[jerk + 1], place - jerk);
            },
            seconds).BoundTo(transform);
    }

    /// <summary>A fading wave whose first crest is 1.</summary>
    public static float Punch(float progress, int vibrations = 1, float elasticity = 1)
    {
        float wave = MathF.Sin(progress * vibrations * MathF.Tau);
        float crest = 1f / (4 * vibrations);
        float fading = MathF.Min(1, (1 - progress) / (1 - crest));
        return wave * fading * (wave < 0 ? elasticity : 1);
    }

    /// <summary>Adds an offset that is zero in the end to what the value was in the beginning.</summary>
    private static Tween Swing(Func<Vector3> get, Action<Vector3> set, Func<float, Vector3> offset, float seconds) =>
        Tween.To(get, set, default, seconds, (start, _, progress) => progress < 1 ? start + offset(progress) : start).Eased(Ease.Linear);
}
