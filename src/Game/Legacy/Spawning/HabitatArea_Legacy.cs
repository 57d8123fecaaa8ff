/// <summary>Where a squad of the older generation lives.</summary>
public sealed class HabitatArea_Legacy() : Habitat<SquadSpawnData, HabitatArea_Legacy>(countsInactiveZones: false)
{
    /// <summary>No miniboss lives here.</summary>
    public bool IsCalm { get; init; }
}
