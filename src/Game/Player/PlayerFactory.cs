/// <summary>Makes the player's creature and its camera.</summary>
public sealed class PlayerFactory(Container container)
{
    public (Player Player, PlayerCamera Camera) Create(
        Template playerTemplate,
        Template cameraTemplate,
        Vector3 position,
        Quaternion rotation,
        Transform parent)
    {
        var player = container.Create(playerTemplate, parent, position, rotation).Get<Player>();
        var camera = container.Create(cameraTemplate, parent, Vector3.Zero, Quaternion.Identity).Get<PlayerCamera>();
        return (player, camera);
    }
}
