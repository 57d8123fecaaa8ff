/// <summary>Brings the family of the older generation into the world.</summary>
public sealed class FamilySpawner_Legacy : Singleton<FamilySpawner_Legacy>
{
    public static event Action<FamilyMember>? spawnEvent;

    /// <summary>A member is about to leave the world.</summary>
    public static event Action<FamilyMember>? unspawnEvent;

    /// <summary>The members that are in the world.</summary>
    public Dictionary<FamilyManager_Legacy.FamilyMemberData, FamilyMember> SaveDataToFamilyMember { get; } = [];

    /// <summary>Takes a member out of the world, if it is there.</summary>
    public void Unspawn(FamilyManager_Legacy.FamilyMemberData data)
    {
        if (!SaveDataToFamilyMember.TryGetValue(data, out var member)) { return; }
        unspawnEvent?.Invoke(member);
        member.SceneObject.Destroy();
        SaveDataToFamilyMember.Remove(data);
    }

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
