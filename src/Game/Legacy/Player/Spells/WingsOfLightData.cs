/// <summary>Tuning of the wings of light.</summary>
public sealed class WingsOfLightData : SpellData
{
    /// <summary>Whoever pushes the stick as far as this runs, for all spells.</summary>
    public float turnOnThreshold = 0.8f;

    // Percentages that they add.
    public FloatPBI moveSpeedMod = new(25, 75);
    public FloatPBI jumpPowerMod = new(10, 15);

    public FloatPBI scaleMult = new(1, 1.5f);

    /// <summary>Seconds in which they spread.</summary>
    public float scaleTime = 0.2f;

    public bool appearSFXOnScrollOnly = true;
    public Template? wingsVfxTemplate;
    public Template? appearSfxTemplate;

    public override int BonusLevel => (int)SpellManager.Required.wingsOfLightBonusLevel;

    public float MoveSpeedMod => GetValue(moveSpeedMod);

    public float JumpPowerMod => GetValue(jumpPowerMod);

    public float ScaleMultiplier => GetValue(scaleMult);
}
