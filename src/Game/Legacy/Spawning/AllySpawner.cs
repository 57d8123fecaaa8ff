/// <summary>Brings the allies of the older generation into the world.</summary>
public sealed class AllySpawner : Singleton<AllySpawner>
{
    /// <summary>How long each squad of companions will stay.</summary>
    public Dictionary<Squad_Legacy, Timer> CompanionSquadTimers { get; } = [];

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
