/// <summary>Lets finds near the player fly to it.</summary>
public sealed class PlayerResourcePicker_Legacy : Component
{
    /// <summary>A find has reached the player.</summary>
    public static event EventHandler<ResourcePickedEventArgs>? ResourcePicked;

    public readonly record struct ResourcePickedEventArgs(ResourceType type, int amount, ResourceOrigin origin);
}
