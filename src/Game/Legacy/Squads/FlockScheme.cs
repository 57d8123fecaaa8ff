/// <summary>One kind of those who are with the older generation's player. They grow with its level, up to the strength of the most reinforced enemies.</summary>
public abstract class FlockScheme : FighterScheme
{
    /// <summary>Kept from food besides the creature's own radius, so that its head stays above it.</summary>
    public float eatDistanceOffset;

    public virtual float MaxHealth => Grow(Archetype.HealthMax * healthMaxMult, Tuning.ReinforceHealthMax);

    public float AttackPower => OwnAttackPower * Tuning.playerFlockAttackPowerMult;

    public float AttackSpeed => Grow(Archetype.AttackSpeed, Tuning.ReinforceAttackSpeed);

    /// <summary>What its own strength is worth, without what the whole flock gets.</summary>
    public virtual float Might => Tuning.CalculateMight(MaxHealth, OwnAttackPower * AttackSpeed);

    protected virtual float OwnAttackPower => Grow(Archetype.AttackPower * attackPowerMult, Tuning.ReinforceAttackPower);

    private static float Grow(float value, float reinforcePercent)
    {
        var player = PlayerManager_Legacy.Required;
        return FloatPBI.Calculate(player.level, player.endLevel, value, Reinforce(value, reinforcePercent, Tuning.ReinforceMax), 1, false);
    }
}
