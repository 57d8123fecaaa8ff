using Tovik;

namespace Shoalkin.Content;

/// <summary>How much the family steps back in the picture because the player fights. It comes and goes softly, in steps that nobody sees.</summary>
internal struct StepBack
{
    /// <summary>How quickly it changes, in a second.</summary>
    private const float ChangeRate = 3;

    private const int Steps = 20;

    private float strength;

    /// <returns>From 0 to 1.</returns>
    public float Update(bool isFighting)
    {
        strength = MathUtils.LerpByExpDecay(strength, isFighting ? 1 : 0, ChangeRate, Time.Delta);
        return MathF.Round(strength * Steps) / Steps;
    }
}
