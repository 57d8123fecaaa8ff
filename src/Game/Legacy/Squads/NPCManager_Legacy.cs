/// <summary>Tuning of the older generation's creatures.</summary>
public sealed class NPCManager_Legacy : ManagerSingleton<NPCManager_Legacy>
{
    public float playerFlockAttackPowerMult = 1;

    /// <summary>Enemy squads of each size that were defeated in their first fight.</summary>
    [Save] public Dictionary<int, int> squadSizeToKills = [];

    /// <summary>The mask of the ground under water.</summary>
    public int WaterNavArea { get; } = 1 << NavAreas.Water;

    public Dictionary<string, FighterArchetype> IdToArchetype { get; } = [];

    protected override void OnManagerInitialize()
    {
        foreach (var archetype in SceneObject.FindAllInChildren<FighterArchetype>()) { IdToArchetype[archetype.Id] = archetype; }
    }

    protected override void OnManagerDestroy() { }
}
