/// <summary>Brings the allies of the older generation into the world: hungry ones, some in a skirmish, and those who go with the player.</summary>
public sealed class AllySpawner : Singleton<AllySpawner>
{
    public int hungryCountMax = 6;

    /// <summary>Seconds.</summary>
    public float hungryCooldown = 60;

    public int skirmishCountMax = 2;

    public float skirmishCooldown = 60;

    /// <summary>What the enemies of a skirmish are worth besides.</summary>
    public FloatPBI skirmishEnemyExtraMight = new(5, 20);

    /// <summary>Percentages of health that fighters of a skirmish have left.</summary>
    public Vector2 skirmishHealthRange = new(10, 90);

    /// <summary>Within it a skirmish becomes serious, metres.</summary>
    public float skirmishRadius = 10;

    // They keep apart by this much.
    public float hungryNeighborRadius = 200;
    public float skirmishNeighborRadius = 130;

    public static event EventHandler<SquadEventArgs>? AllySquadSpawned;

    /// <summary>Also when a squad joins the player.</summary>
    public static event EventHandler<SquadEventArgs>? AllySquadUnspawned;

    /// <summary>A squad goes with the player from now on.</summary>
    public static event EventHandler<SquadEventArgs>? CompanionJoined;

    public static event EventHandler<CompanionLeftEventArgs>? CompanionLeft;

    /// <summary>A squad has been with the player for as long as it wanted.</summary>
    public static event EventHandler<SquadEventArgs>? CompanionTimerExpired;

    public static event EventHandler<SquadEventArgs>? CompanionUnspawned;

    public static event EventHandler<DataSpawnedEventArgs>? AllySquadDataSpawned;

    public static event EventHandler<DataUnspawnedEventArgs>? AllySquadDataUnspawned;

    public static event EventHandler<FakeGOEventArgs>? AllyFakeGOSpawned;

    /// <summary>The object is still there.</summary>
    public static event EventHandler<FakeGOEventArgs>? AllyFakeGOUnspawned;

    /// <summary>Those in the world that have not joined the player.</summary>
    public HashSet<Squad_Legacy> AllySquads { get; } = [];

    public HashSet<Squad_Legacy> HungryAllySquads { get; } = [];

    public HashSet<Squad_Legacy> SkirmishAllySquads { get; } = [];

    /// <summary>Squads of allies, in the world or not.</summary>
    public HashSet<SquadSpawnData> AllySpawnDatas { get; } = [];

    public HashSet<SquadSpawnData> HungryAllySpawnDatas { get; } = [];

    public HashSet<SquadSpawnData> SkirmishAllySpawnDatas { get; } = [];

    public HashSet<SquadSpawnData> SkirmishEnemySpawnDatas { get; } = [];

    /// <summary>How long each squad of companions will stay.</summary>
    public Dictionary<Squad_Legacy, Timer> CompanionSquadTimers { get; } = [];

    // Objects that stand for hungry allies nobody sees.
    public Dictionary<SquadSpawnData, SceneObject> AllySpawnDataToFakeGO { get; } = [];

    public Dictionary<SceneObject, SquadSpawnData> AllyFakeGOToSpawnData { get; } = [];

    public bool PlayerHasCompanions => CompanionSquadTimers.Count > 0;

    public bool SpawnHungryAlly(bool excludeInGraphicRange) => throw new NotImplementedException();

    public bool SpawnSkirmish(bool excludeInGraphicRange) => throw new NotImplementedException();

    public void FullRespawn(bool withCompanions) => throw new NotImplementedException();

    public bool CanAddCompanion(Squad_Legacy squad) => throw new NotImplementedException();

    /// <summary>Does nothing unless <see cref="CanAddCompanion"/>.</summary>
    public void AddCompanion(Squad_Legacy allySquad) => throw new NotImplementedException();

    /// <summary>Lets a squad go before its time.</summary>
    public void ReleaseCompanion(Squad_Legacy squad)
    {
        if (!CompanionSquadTimers.TryGetValue(squad, out var timer) || timer.Expired) { return; }
        timer.SetToZero();
        CompanionTimerExpired?.Invoke(this, new SquadEventArgs(squad));
    }

    /// <summary>Brings back those who were there when the game was saved.</summary>
    public void LoadCompanions() => throw new NotImplementedException();

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }

    public readonly record struct SquadEventArgs(Squad_Legacy squad);

    /// <param name="squad">Who has left.</param>
    /// <param name="timer">How long it would have stayed.</param>
    public readonly record struct CompanionLeftEventArgs(Squad_Legacy squad, Timer timer);

    /// <param name="squadSpawnData">Who is there from now on.</param>
    /// <param name="excludeInGraphicRange">Nobody may see where it comes from.</param>
    public readonly record struct DataSpawnedEventArgs(SquadSpawnData squadSpawnData, bool excludeInGraphicRange);

    public readonly record struct DataUnspawnedEventArgs(SquadSpawnData squadSpawnData);

    public readonly record struct FakeGOEventArgs(SceneObject fakeGO);
}
