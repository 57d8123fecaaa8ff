/// <summary>Tuning of the lightning.</summary>
public sealed class LightningData : SpellData
{
    public FloatPBI damage = new(25, 50);

    /// <summary>Seconds between two strikes.</summary>
    public FloatPBI hitCooldown = new(5, 2.5f);

    /// <summary>Of what is seen of a strike.</summary>
    public FloatPBI radius = new(2, 4);

    /// <summary>Around the player, metres.</summary>
    public float hitRadius = 20;

    // Where a strike comes down that only shows the spell: so many metres ahead, and within so many degrees.
    public FloatRange demoOffsetRange = new(4, 6);
    public float demoSectorAngle = 90;

    public Template? lightningVFX;

    public override int BonusLevel => (int)SpellManager.Required.lightningBonusLevel;

    public float Damage => GetValue(damage);

    public float HitCooldown => GetValue(hitCooldown);

    public float Radius => GetValue(radius);
}
