/// <summary>Brings the family of the older generation into the world.</summary>
public sealed class FamilySpawner_Legacy : Singleton<FamilySpawner_Legacy>
{
    /// <summary>A member is about to leave the world.</summary>
    public static event Action<FamilyMember>? unspawnEvent;

    /// <summary>The members that are in the world.</summary>
    public Dictionary<FamilyManager_Legacy.FamilyMemberData, FamilyMember> SaveDataToFamilyMember { get; } = [];

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
