/// <summary>How the older generation's player feeds its family.</summary>
public sealed class PlayerFlockFeeder_Legacy : Component
{
    /// <summary>Somebody has finished the meal that the player brought.</summary>
    public static event EventHandler? Fed;
}
