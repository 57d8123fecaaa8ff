/// <summary>Where the older generation's player is in the water.</summary>
public sealed class PlayerWaterFinder : Component
{
    public bool IsSwimming { get; set; }
}
