/// <summary>Brings the player into the world, and back to life.</summary>
public sealed class PlayerSpawner : Singleton<PlayerSpawner>
{
    public static event Action? PlayerSpawned;

    public static event Action? PlayerRespawning;

    public static event Action? PlayerRespawned;

    public static Player? Player { get; private set; }

    public static bool IsPlayerSpawned => Player.Exists();

    public void Spawn() => throw new NotImplementedException();

    public void Respawn() => throw new NotImplementedException();

    protected override void OnSingletonInitialize() => throw new NotImplementedException();

    protected override void OnSingletonDestroy() => throw new NotImplementedException();
}
