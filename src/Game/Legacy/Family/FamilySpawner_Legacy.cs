/// <summary>Brings the family of the older generation into the world.</summary>
public sealed class FamilySpawner_Legacy : Singleton<FamilySpawner_Legacy>
{
    /// <summary>Whatever its age, a member is a copy of this.</summary>
    public Template? spouseTemplate;

    public Transform? spawnedObsParent;

    /// <summary>
    /// Set by Construct, which must run before the first member is spawned.
    /// </summary>
    private Container container = null!;

    public static event Action<FamilyMember>? spawnEvent;

    /// <summary>A member is about to leave the world.</summary>
    public static event Action<FamilyMember>? unspawnEvent;

    public FamilyMember? SpawnedSpouse { get; private set; }

    /// <summary>
    /// Ask this rather than compare SpawnedSpouse with null: Unspawn does not clear that property.
    /// </summary>
    public bool IsSpouseSpawned => SpawnedSpouse.Exists();

    public List<FamilyMember> SpawnedChildren { get; } = [];

    /// <summary>All of them, in the order in which they came.</summary>
    public List<FamilyMember> SpawnedFamily { get; } = [];

    /// <summary>
    /// This and the next two dictionaries are filled together in SpawnFamilyMember and emptied
    /// together in Unspawn. Change them only there, or they will disagree.
    /// </summary>
    public Dictionary<FamilyMember, FamilyManager_Legacy.FamilyMemberData> FamilyMemberToSaveData { get; } = [];

    public Dictionary<FamilyManager_Legacy.FamilyMemberData, FamilyMember> SaveDataToFamilyMember { get; } = [];

    public Dictionary<SceneObject, FamilyMember> GOToFamilyMember { get; } = [];

    /// <summary>Who is showing the player its joy, or on its way there.</summary>
    public FamilyMember? Greeter
    {
        // Members ask this before they greet, so that one comes after the other.
        get
        {
            foreach (var member in SpawnedFamily)
            {
                if (member.StateController.CurStateId == FamilyMemberState.Id.Greet) { return member; }
            }
            return null;
        }
    }

    private static FamilyManager_Legacy Manager => FamilyManager_Legacy.Required;

    public void SpawnAllFamilyMembers()
    {
        // Needs to run once for the player's first appearance. When called directly, there may be
        // no subscription, and removing it then does nothing.
        PlayerSpawner_Legacy.PlayerSpawned -= SpawnAllFamilyMembers;
        // A large pack need not wait until one coat after the other is painted.
        foreach (var data in Manager.familySaveData)
        {
            // Only adults wear a skin, so cubs are left out. Nothing waits for these tasks: the
            // bodies below may be created before a texture is ready.
            if (data is { IsAdult: true, SeenSkin.material: { } coat }) { BackgroundThreads.Run(() => coat.Value.Texture?.Prepare()).Forget(); }
        }
        foreach (var data in Manager.familySaveData)
        {
            SpawnFamilyMember(data);
        }
    }

    /// <summary>A child that begins its life anew keeps its body.</summary>
    public void SpawnFamilyMember(FamilyManager_Legacy.FamilyMemberData familyMemberData)
    {
        // Makes repeated calls harmless for members already in the world.
        if (SaveDataToFamilyMember.ContainsKey(familyMemberData) || spouseTemplate is null) { return; }
        var (position, rotation) = GetSpawnTransform(PlayerSpawner_Legacy.Player!.SceneObject);
        var body = container.Create(spouseTemplate, spawnedObsParent, position, rotation);
        var member = body.Get<FamilyMember>();
        if (familyMemberData.schemeId == FamilyMemberScheme_Legacy.Id.Spouse) { SpawnedSpouse = member; }
        else { SpawnedChildren.Add(member); }
        // The member is entered everywhere before Spawn initializes its parts, so they can already
        // find it. spawnEvent comes last and hands out a member that is set up.
        SpawnedFamily.Add(member);
        FamilyMemberToSaveData.Add(member, familyMemberData);
        SaveDataToFamilyMember.Add(familyMemberData, member);
        GOToFamilyMember.Add(body, member);
        member.StateController.Spawn();
        spawnEvent?.Invoke(member);
    }

    public void Unspawn(FamilyMember familyMember)
    {
        // Raised first, while the member is still in all lists and its state is untouched, so
        // listeners can look it up.
        unspawnEvent?.Invoke(familyMember);
        familyMember.StateController.Unspawn();
        // From here on it has no place in the family: none of its parts may look for it.
        familyMember.SceneObject.SetActive(false);
        familyMember.SceneObject.Destroy();
        SpawnedChildren.Remove(familyMember);
        SpawnedFamily.Remove(familyMember);
        GOToFamilyMember.Remove(familyMember.SceneObject);
        // The data found under the member is the key to the opposite dictionary. If that entry
        // stayed, SpawnFamilyMember would take this data for spawned and skip it.
        if (FamilyMemberToSaveData.Remove(familyMember, out var data)) { SaveDataToFamilyMember.Remove(data); }
    }

    /// <summary>Where a member appears beside somebody.</summary>
    public static (Vector3 Position, Quaternion Rotation) GetSpawnTransform(SceneObject spawnPoint)
    {
        var place = spawnPoint.Transform.Position;
        // If no ground is found, the member appears exactly where the other one stands.
        bool isFound = NavMeshUtils.SamplePositionIterative(place, out var ground, 2, 100, 5, NPCManager_Legacy.Required.GroundNavArea);
        return (isFound ? ground.Position : place, spawnPoint.Transform.Rotation);
    }

    public void Construct(Container container) => this.container = container;

    protected override void OnSingletonInitialize()
    {
        FamilyManager_Legacy.FamilyMemberAdded += OnFamilyMemberAdded;
        FamilyManager_Legacy.ChildRaised += OnChildRaised;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        // The player may have come before this spawner or may come later; members are placed
        // beside it, so they have to wait for it.
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { SpawnAllFamilyMembers(); }
        else { PlayerSpawner_Legacy.PlayerSpawned += SpawnAllFamilyMembers; }
    }

    protected override void OnSingletonDestroy()
    {
        FamilyManager_Legacy.FamilyMemberAdded -= OnFamilyMemberAdded;
        FamilyManager_Legacy.ChildRaised -= OnChildRaised;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
        // Matters when the spawner goes before the player has come; otherwise the subscription is
        // already gone.
        PlayerSpawner_Legacy.PlayerSpawned -= SpawnAllFamilyMembers;
    }

    private void OnFamilyMemberAdded(object? sender, FamilyManager_Legacy.FamilyMemberAddedEventArgs args)
    {
        // Without a player there is no place to appear. SpawnAllFamilyMembers goes through the
        // saved family once the player is there.
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return; }
        SpawnFamilyMember(args.familyMemberData);
        // Looks the member up by its data, so this also works when the body was there before and
        // nothing was spawned.
        ShowJoyOf(args.familyMemberData);
    }

    private void OnChildRaised(object? sender, FamilyManager_Legacy.ChildRaisedEventArgs args) => ShowJoyOf(args.childData);

    private void ShowJoyOf(FamilyManager_Legacy.FamilyMemberData data)
    {
        if (SaveDataToFamilyMember.TryGetValue(data, out var member)) { member.StateController.BeGlad(); }
    }

    /// <summary>Another family has come from the cloud.</summary>
    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args)
    {
        // After a failed load the present family stays. Without a player there are no bodies to
        // replace, and the first spawn will read the loaded data.
        if (!args.success || !PlayerSpawner_Legacy.IsPlayerSpawned) { return; }
        // Works on a copy, because Unspawn removes members from SpawnedFamily during the loop.
        foreach (var member in SpawnedFamily.ToArray()) { Unspawn(member); }
        SpawnAllFamilyMembers();
    }
}
