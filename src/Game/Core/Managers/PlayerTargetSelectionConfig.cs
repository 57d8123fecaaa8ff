/// <summary>What makes a creature the player's preferred target.</summary>
public sealed class PlayerTargetSelectionConfig
{
    /// <summary>Weight of being straight ahead.</summary>
    public float angleWeight = 1;

    /// <summary>Weight of being near.</summary>
    public float distanceWeight = 2;
}
