/// <summary>The values that fighters of one sort share in the older generation. The object's name is its id.</summary>
public sealed class FighterArchetype : Component
{
    public string Id => Name;

    public float HealthMax { get; init; } = 100;

    /// <summary>Damage of a hit.</summary>
    public float AttackPower { get; init; } = 5;

    /// <summary>Attacks per second.</summary>
    public float AttackSpeed { get; init; } = 1;

    /// <summary>Percent.</summary>
    public float CritChance { get; init; } = 3;

    /// <summary>Percent.</summary>
    public float StunChance { get; init; } = 3;
}
