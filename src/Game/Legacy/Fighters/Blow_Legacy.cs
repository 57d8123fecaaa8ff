/// <summary>One way in which a creature of the older generation strikes.</summary>
/// <param name="Trigger">Of the animation in which it draws back.</param>
public sealed record Blow_Legacy(string Trigger)
{
    /// <summary>How many times as much as usual it hurts.</summary>
    public float Power { get; init; } = 1;

    /// <summary>How many times as quickly as usual it comes.</summary>
    public float Haste { get; init; } = 1;

    /// <summary>Of the usual time until the next blow.</summary>
    public float Rest { get; init; } = 1;

    /// <summary>How much farther than others it reaches, metres.</summary>
    public float Stretch { get; init; }

    /// <summary>Metres that it strikes straight ahead, and nowhere else: one steps aside.</summary>
    public float Thrust { get; init; }

    /// <summary>It strikes everybody around it, whomever it is aimed at.</summary>
    public bool IsSweep { get; init; }

    /// <summary>Metres that it runs straight ahead, over whoever stands there.</summary>
    public float Run { get; init; }

    /// <summary>How often a creature has to be reinforced to know it. For a boss it is its number.</summary>
    public int From { get; init; }
}
