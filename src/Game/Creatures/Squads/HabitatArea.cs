/// <summary>Where a squad of the reef lives.</summary>
public sealed class HabitatArea() : Habitat<SquadModel, HabitatArea>(countsInactiveZones: true);
