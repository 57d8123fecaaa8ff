/// <summary>Holds the older generation's player, if there ever is one.</summary>
public sealed class PlayerSpawner_Legacy : Singleton<PlayerSpawner_Legacy>
{
    public static event Action? PlayerSpawned;

    public static Player_Legacy? Player { get; set; }

    public static bool IsPlayerSpawned => Player.Exists();

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
