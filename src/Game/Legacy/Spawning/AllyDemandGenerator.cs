/// <summary>Knows what each squad of allies would like to have.</summary>
public sealed class AllyDemandGenerator : Singleton<AllyDemandGenerator>
{
    public Dictionary<SquadSpawnData, ItemTypeId> AllyToDemand { get; } = [];

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
