/// <summary>Brings the allies of the older generation into the world.</summary>
public sealed class AllySpawner : Singleton<AllySpawner>
{
    /// <summary>A squad goes with the player from now on.</summary>
    public static event EventHandler<SquadEventArgs>? CompanionJoined;

    /// <summary>How long each squad of companions will stay.</summary>
    public Dictionary<Squad_Legacy, Timer> CompanionSquadTimers { get; } = [];

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }

    public readonly record struct SquadEventArgs(Squad_Legacy squad);
}
