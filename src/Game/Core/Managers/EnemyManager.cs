/// <summary>What defeated enemies are worth.</summary>
public sealed class EnemyManager : ManagerSingleton<EnemyManager>
{
    /// <summary>Experience for each unit of a defeated creature's might.</summary>
    public float xpPerMight = 2;

    [Save] public int curMinibossLimit;
    [Save] public bool areMinibossesInitialized;

    /// <summary>Of their usual strength, what enemies have by how the player has fared.</summary>
    [Save] public float rivalry = 1;

    /// <summary>After so many kills a drop has <see cref="extraGemCount"/> more coins.</summary>
    public ModChar killsForExtraGem = new(0);

    public ModChar extraGemCount = new(0);

    [Save] public DateTime minibossSpawnCooldownStartTime;

    /// <summary>Coins that a champion leaves.</summary>
    public int championHoard = 15;

    /// <summary>Kinds whose champion was beaten at least once.</summary>
    [Save] public HashSet<string> beatenChampions = [];

    public List<DropResource> DropResources { get; set; } = [];

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
