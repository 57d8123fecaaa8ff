/// <summary>
/// The records of all squads of the older generation. Its members are counted from its making on, until they die or the squad
/// has gone for good.
/// </summary>
public sealed class SquadRecords(EnemyCensus census, Transform spawnedParent)
{
    /// <summary>Raised with an object that stands for a miniboss, also while nobody sees that.</summary>
    public event Action<SceneObject>? FakeGOSpawned;

    /// <summary>The object is still there.</summary>
    public event Action<SceneObject>? FakeGOUnspawned;

    public Dictionary<Guid, SquadSpawnData> MinibossToRecord { get; } = [];

    public Dictionary<SceneObject, Guid> FakeGOToGuid { get; } = [];

    public Dictionary<Guid, SceneObject> GuidToFakeGO { get; } = [];

    public static void MoveIn(SquadSpawnData record, HabitatArea_Legacy? habitat)
    {
        record.habitat = habitat;
        habitat?.SetOwner(record);
    }

    /// <summary>The squad's kind must be known by now.</summary>
    public void AddEnemy(SquadSpawnData record, EnemyScheme scheme, int reinforce, Vector3 position, Quaternion rotation)
    {
        var guid = Guid.NewGuid();
        record.squadMembersData.Add(new SquadSpawnData.NPCSpawnData(scheme, position)
        {
            guid = guid,
            reinforce = reinforce,
            rotation = rotation,
            curHealth = scheme.GetMaxHealth(reinforce),
        });
        census.Count(scheme, record.IsSimple, 1);
        if (scheme.rank != EnemyRank.MiniBoss) { return; }

        MinibossToRecord.Add(guid, record);
        var fakeGO = new SceneObject($"{scheme.Id} (fake)", spawnedParent);
        fakeGO.Transform.Position = position;
        FakeGOToGuid.Add(fakeGO, guid);
        GuidToFakeGO.Add(guid, fakeGO);
        FakeGOSpawned?.Invoke(fakeGO);
    }

    public static void AddAlly(SquadSpawnData record, AllyScheme scheme, Vector3 position) =>
        record.squadMembersData.Add(new SquadSpawnData.NPCSpawnData(null, position)
        {
            guid = Guid.NewGuid(),
            allyScheme = scheme,
            curHealth = scheme.MaxHealth,
        });

    /// <param name="guid">Who has died or left for good.</param>
    /// <param name="scheme">Its kind.</param>
    /// <param name="isSimple">It belonged to a simple squad.</param>
    public void CountOut(Guid guid, EnemyScheme scheme, bool isSimple)
    {
        census.Count(scheme, isSimple, -1);
        MinibossToRecord.Remove(guid);
        if (!GuidToFakeGO.Remove(guid, out var fakeGO)) { return; }
        FakeGOToGuid.Remove(fakeGO);
        FakeGOUnspawned?.Invoke(fakeGO);
        fakeGO.Destroy();
    }

    /// <summary>To be called every frame: they go where their creatures go.</summary>
    public void UpdateFakeNPCs(Dictionary<Guid, NPC_Legacy> guidToNpc)
    {
        foreach (var (fakeGO, guid) in FakeGOToGuid)
        {
            if (guidToNpc.TryGetValue(guid, out var npc)) { fakeGO.Transform.Position = npc.Position; }
        }
    }
}
