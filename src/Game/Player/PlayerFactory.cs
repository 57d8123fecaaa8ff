/// <summary>Makes the player's creature and its camera.</summary>
public sealed class PlayerFactory(Container container)
{
    public (T Player, PlayerCamera Camera) Create<T>(
        Template playerTemplate,
        Template cameraTemplate,
        Vector3 position,
        Quaternion rotation,
        Transform parent)
        where T : Component, IPlayerBody
    {
        // Position and rotation apply to the player alone; the camera shares the parent but starts
        // at zero, unturned. The player's template has to carry a T for this lookup.
        var player = container.Create(playerTemplate, parent, position, rotation).Get<T>();
        var camera = container.Create(cameraTemplate, parent, Vector3.Zero, Quaternion.Identity).Get<PlayerCamera>();
        return (player, camera);
    }
}
