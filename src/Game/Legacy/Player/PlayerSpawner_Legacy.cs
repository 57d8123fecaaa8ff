/// <summary>Holds the older generation's player, if there ever is one.</summary>
public sealed class PlayerSpawner_Legacy : Singleton<PlayerSpawner_Legacy>
{
    public static event Action? PlayerSpawned;

    public static bool IsPlayerSpawned { get; private set; }

    protected override void OnSingletonInitialize() => throw new NotImplementedException();

    protected override void OnSingletonDestroy() => throw new NotImplementedException();
}
