/// <summary>Tuning of the shield.</summary>
public sealed class ShieldData : SpellData
{
    /// <summary>Percentage of each hit that it keeps off.</summary>
    public FloatPBI absorption = new(20, 60);

    public FloatPBI scale = new(1, 1.5f);

    /// <summary>Seconds in which it appears.</summary>
    public float effectTime = 1;

    // It flashes when the player is hurt.
    public float blinkAlpha = 1;
    public float blinkTime = 1;

    /// <summary>Of the effect on a companion that is shielded, too.</summary>
    public string vFXTag = "";

    public bool appearSFXOnScrollOnly = true;
    public Template? appearSfxTemplate;

    public override int BonusLevel => (int)SpellManager.Required.iceShieldBonusLevel;

    public float Absorption => GetValue(absorption);

    public float Scale => GetValue(scale);
}
