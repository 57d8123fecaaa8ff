/// <summary>Tuning of the fireballs.</summary>
public sealed class FireballData : SpellData
{
    /// <summary>At the first level.</summary>
    public int ballsCount = 3;

    public int ballsPerLevel = 1;
    public float damage = 3;

    /// <summary>How far from the player they fly, metres.</summary>
    public float radius = 2;

    public Distribution ballDistribution = Distribution.Angle;

    /// <summary>Between two neighbours, degrees.</summary>
    public float angle = 30;

    /// <summary>Percentage of a round after which a ball may hit the same creature again.</summary>
    public float hitTurnover = 50;

    /// <summary>Seconds for a round, by the level.</summary>
    public FloatPBI circleTime = new(0.5f, 0.15f);

    /// <summary>Seconds in which a ball grows to its size.</summary>
    public float scaleTime = 0.5f;

    /// <summary>The balls turn with the player.</summary>
    public bool isSelfSpace;

    public bool appearSFXOnScrollOnly = true;

    public Template? ballTemplate;
    public Template? ballVfxTemplate;
    public Template? explosionTemplate;
    public Template? appearSfxTemplate;

    public enum Distribution
    {
        Uniform = 0,
        Angle = 1,
    }

    public override int BonusLevel => (int)SpellManager.Required.fireballBonusLevel;

    public int CurBallsCount =>
        levelCurrent == 0 ? 0 : ballsCount + ((levelCurrent - 1) * ballsPerLevel) + (int)SpellManager.Required.extraFireBallCount;

    public float CircleTime => Math.Max(circleTime.GetValue(lastActiveLevel, levelMaximum, startLevel: 1, overshoot: true), 0.001f);
}
