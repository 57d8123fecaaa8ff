/// <summary>Where a squad of the older generation lives.</summary>
public sealed class HabitatArea_Legacy() : Habitat<SquadSpawnData, HabitatArea_Legacy>(countsInactiveZones: false);
