/// <summary>Where the older generation's player is in the water.</summary>
public sealed class PlayerWaterFinder : Component
{
    public static event Action? SwimStateChanged;

    public bool IsSwimming { get; set; }

    /// <summary>There is water to drink within reach.</summary>
    public bool HasDrinkWater { get; set; }
}
