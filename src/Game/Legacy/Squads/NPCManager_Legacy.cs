/// <summary>Tuning of the older generation's creatures.</summary>
public sealed class NPCManager_Legacy : ManagerSingleton<NPCManager_Legacy>
{
    public float playerFlockAttackPowerMult = 1;

    /// <summary>Enemy squads of each size that were defeated in their first fight.</summary>
    [Save] public Dictionary<int, int> squadSizeToKills = [];

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
