/// <summary>Brings the family of the older generation into the world.</summary>
public sealed class FamilySpawner_Legacy : Singleton<FamilySpawner_Legacy>
{
    /// <summary>Whatever its age, a member is a copy of this.</summary>
    public Template? spouseTemplate;

    public Transform? spawnedObsParent;

    public static event Action<FamilyMember>? spawnEvent;

    /// <summary>A member is about to leave the world.</summary>
    public static event Action<FamilyMember>? unspawnEvent;

    public FamilyMember? SpawnedSpouse { get; private set; }

    public bool IsSpouseSpawned => SpawnedSpouse.Exists();

    public List<FamilyMember> SpawnedChildren { get; } = [];

    /// <summary>All of them, in the order in which they came.</summary>
    public List<FamilyMember> SpawnedFamily { get; } = [];

    public Dictionary<FamilyMember, FamilyManager_Legacy.FamilyMemberData> FamilyMemberToSaveData { get; } = [];

    public Dictionary<FamilyManager_Legacy.FamilyMemberData, FamilyMember> SaveDataToFamilyMember { get; } = [];

    public Dictionary<SceneObject, FamilyMember> GOToFamilyMember { get; } = [];

    public void SpawnAllFamilyMembers() => throw new NotImplementedException();

    public void SpawnFamilyMember(FamilyManager_Legacy.FamilyMemberData familyMemberData) => throw new NotImplementedException();

    public void Unspawn(FamilyMember familyMember)
    {
        unspawnEvent?.Invoke(familyMember);
        familyMember.SceneObject.Destroy();
        SpawnedChildren.Remove(familyMember);
        SpawnedFamily.Remove(familyMember);
        GOToFamilyMember.Remove(familyMember.SceneObject);
        if (FamilyMemberToSaveData.Remove(familyMember, out var data)) { SaveDataToFamilyMember.Remove(data); }
    }

    /// <summary>Where a member appears beside somebody.</summary>
    public (Vector3 Position, Quaternion Rotation) GetSpawnTransform(SceneObject spawnPoint) => throw new NotImplementedException();

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
