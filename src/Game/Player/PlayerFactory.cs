/// <summary>Makes the player's creature and its camera.</summary>
public sealed class PlayerFactory
{
    public (Player Player, PlayerCamera Camera) Create(
        Template playerTemplate,
        Template cameraTemplate,
        Vector3 position,
        Quaternion rotation,
        Transform parent) => throw new NotImplementedException();
}
