/// <summary>Brings the allies of the older generation into the world.</summary>
public sealed class AllySpawner : Singleton<AllySpawner>
{
    /// <summary>A squad goes with the player from now on.</summary>
    public static event EventHandler<SquadEventArgs>? CompanionJoined;

    public static event EventHandler<SquadEventArgs>? CompanionLeft;

    /// <summary>A squad has been with the player for as long as it wanted.</summary>
    public static event EventHandler<SquadEventArgs>? CompanionTimerExpired;

    /// <summary>Squads of allies, in the world or not.</summary>
    public HashSet<SquadSpawnData> AllySpawnDatas { get; } = [];

    /// <summary>How long each squad of companions will stay.</summary>
    public Dictionary<Squad_Legacy, Timer> CompanionSquadTimers { get; } = [];

    /// <summary>Lets a squad go before its time.</summary>
    public void ReleaseCompanion(Squad_Legacy squad)
    {
        if (!CompanionSquadTimers.TryGetValue(squad, out var timer) || timer.Expired) { return; }
        timer.SetToZero();
        CompanionTimerExpired?.Invoke(this, new SquadEventArgs(squad));
    }

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }

    public readonly record struct SquadEventArgs(Squad_Legacy squad);
}
