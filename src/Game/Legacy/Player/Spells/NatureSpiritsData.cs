/// <summary>Tuning of the nature spirits.</summary>
public sealed class NatureSpiritsData : SpellData
{
    /// <summary>Percentage of the maximum health that comes back in all the spell's time.</summary>
    public FloatPBI healthRegen = new(150, 400);

    /// <summary>How fast it comes back, and the spell's time passes, while the player fights.</summary>
    public float fightPace = 1;

    /// <summary>Each second.</summary>
    public FloatPBI particlesCount = new(8, 16);

    public FloatPBI scaleMult = new(1, 1.4f);
    public bool appearSFXOnScrollOnly = true;

    /// <summary>They are heard around whoever of the flock they heal, too, after so many seconds.</summary>
    public bool appearSFXForFlock = true;

    public float appearSFXFlockDelay = 0.5f;
    public Template? natureSpiritsVFX;
    public Template? prayVFX;
    public Template? appearSFX;
    public float flockVolumeMult = 0.2f;

    public override int BonusLevel => (int)SpellManager.Required.natureSpiritsBonusLevel;

    public float HealthRegen => GetValue(healthRegen);

    public float ParticlesCount => GetValue(particlesCount);

    public float ScaleMultiplier => GetValue(scaleMult);
}
