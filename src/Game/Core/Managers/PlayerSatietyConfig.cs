/// <summary>How the player hungers and eats.</summary>
public sealed class PlayerSatietyConfig
{
    public FloatPBI maxSatiety = new(100, 170);

    /// <summary>Seconds from full to empty.</summary>
    public ModChar satietyTime = new(300);

    /// <summary>Seconds in which hunger alone takes the maximum health.</summary>
    public ModChar hungerTime = new(300);

    /// <summary>Seconds of one meal.</summary>
    public ModChar eatTime = new(3);

    /// <summary>Degrees per second towards the food.</summary>
    public float eatRotationSpeed = 120;

    /// <summary>Reach beyond the zone of meat that creatures left.</summary>
    public float eatDistance = 1;
}
