/// <summary>Where a squad of the reef lives.</summary>
public sealed class HabitatArea() : Habitat<SquadModel, HabitatArea>(countsInactiveZones: true)
{
    /// <summary>Nobody lives here whom the player cannot stand up to: no miniboss, and no kind that is too mighty for it.</summary>
    public bool IsCalm { get; init; }
}
