/// <summary>Knows the older generation's camera. There is nothing to change: each scene has a camera of its own.</summary>
public sealed class CameraChanger : Component
{
    /// <summary>None while the older generation's player is not in the world.</summary>
    public static PlayerCamera? PlayerCamera => PlayerSpawner_Legacy.IsPlayerSpawned ? Scenes.FindFirst<PlayerCamera>() : null;

    public static bool IsMenuActive => false;
}
