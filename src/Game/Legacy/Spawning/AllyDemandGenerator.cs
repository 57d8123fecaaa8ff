/// <summary>Knows what each squad of allies would like to have.</summary>
public sealed class AllyDemandGenerator : Singleton<AllyDemandGenerator>
{
    public static event EventHandler<DemandChangedArgs>? DemandChanged;

    public Dictionary<SquadSpawnData, ItemTypeId> AllyToDemand { get; } = [];

    public bool GenerateDemand(SquadSpawnData allySpawnData, bool isAllySpawnWithExcludeInGraphicRange) => throw new NotImplementedException();

    public void RemoveDemand(SquadSpawnData allySpawnData) => throw new NotImplementedException();

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }

    /// <param name="allySpawnData">Whose wish it is.</param>
    /// <param name="demand">None when it wants nothing any more.</param>
    /// <param name="isAllySpawnWithExcludeInGraphicRange">Nothing may change before the player's eyes.</param>
    public readonly record struct DemandChangedArgs(SquadSpawnData allySpawnData, ItemTypeId demand, bool isAllySpawnWithExcludeInGraphicRange);
}
