/// <summary>Brings the members of the family into the world, each as a squad of its own, and lets the dead return with the player.</summary>
public sealed class FamilySpawner : Component
{
    /// <summary>
    /// The squads of those in FamilyModel.spawnedMembers, kept so that Despawn can get from a
    /// squad's model to the squad itself.
    /// </summary>
    private readonly List<Squad> spawnedFamily = [];
    private SquadFactory squadFactory = null!;
    private SquadModelFactory squadModelFactory = null!;
    private NpcModelFactory npcModelFactory = null!;
    private PlayerModel playerModel = null!;
    private NpcSystemModel npcSystemModel = null!;
    private FamilyManager familyManager = null!;
    /// <summary>
    /// Tells OnDestroy whether there is anything to undo.
    /// </summary>
    private bool isInitialized;

    public required Template SquadTemplate { get; init; }

    /// <summary>Holds the family's squads.</summary>
    public required Transform SpawnedObsParent { get; init; }

    public FamilyModel FamilyModel => playerModel.family;

    /// <summary>
    /// Has to come before Initialize, which already reaches for the family through the player's
    /// model.
    /// </summary>
    public void Construct(
        SquadFactory squadFactory,
        SquadModelFactory squadModelFactory,
        NpcModelFactory npcModelFactory,
        PlayerModel playerModel,
        NpcSystemModel npcSystemModel,
        FamilyManager familyManager)
    {
        this.squadFactory = squadFactory;
        this.squadModelFactory = squadModelFactory;
        this.npcModelFactory = npcModelFactory;
        this.playerModel = playerModel;
        this.npcSystemModel = npcSystemModel;
        this.familyManager = familyManager;
    }

    /// <summary>From now on whoever is born is in the world at once.</summary>
    public void Initialize()
    {
        if (isInitialized) { return; }
        isInitialized = true;
        FamilyModel.FamilyMemberCreated += OnFamilyMemberCreated;
        npcSystemModel.SquadDestroyed += OnSquadDestroyed;
        PlayerSpawner.PlayerRespawned += OnPlayerRespawned;
    }

    /// <summary>
    /// Those who are in the world already are passed over by Spawn, so this can be called again at
    /// any time to bring back the missing ones.
    /// </summary>
    public void SpawnFamily()
    {
        foreach (var member in FamilyModel.members)
        {
            Spawn(member);
        }
    }

    public void Spawn(FamilyMemberModel familyMember)
    {
        using var chance = Dice.Of(this);
        if (FamilyModel.spawnedMembers.Contains(familyMember)) { return; }
        var (position, rotation) = GetSpawnTransform(playerModel.movement.Position, playerModel.movement.Rotation);
        // The kind of creature depends on the member's scheme at this moment, so the list needs an
        // entry for it.
        string archetypeId = familyManager.schemeArchetypes.Find(entry => entry.scheme == familyMember.scheme).archetypeId;
        var scheme = new NpcScheme(archetypeId, NpcRank.Simple, reinforceLevel: 0, reinforceCoeff: 1);
        var npc = npcModelFactory.Create(scheme, position, rotation);
        npc.satiety = familyMember.satiety;
        npc.combat.incapacitation.CanBeIncapacitated = true;
        npc.combat.incapacitation.IncapacitateHealthThreshold = 1;
        var squadModel = squadModelFactory.Create([npc], [scheme], NpcRank.Simple);

        // The squad and its creature ask for their family while they are being made.
        FamilyModel.familyMemberToSquadModel[familyMember] = squadModel;
        // Two pairs of maps, each leading there and back. They are filled together here and
        // emptied together in OnSquadDestroyed; an entry left out on either side would let them
        // disagree.
        FamilyModel.familyMemberToNpcModel[familyMember] = npc;
        FamilyModel.npcToFamilyMemberModel[npc] = familyMember;
        FamilyModel.squadToFamilyMemberModel[squadModel] = familyMember;

        var squad = squadFactory.Create(SquadTemplate, squadModel, habitat: null, SpawnedObsParent, poolParent: null);
        squad.SceneObject.Name = familyMember.scheme == FamilyMemberScheme.Spouse ? "Spouse" : "Child";
        spawnedFamily.Add(squad);
        FamilyModel.spawnedMembers.Add(familyMember);
        // Comes last, so that listeners find the member among the spawned ones and in the maps.
        FamilyModel.NotifyFamilyMemberSpawned(familyMember);
    }

    /// <summary>
    /// Only sets it going: the lists and maps are cleared by OnSquadDestroyed when the squad's
    /// model is destroyed, just as after a death.
    /// </summary>
    public void Despawn(FamilyMemberModel familyMember)
    {
        if (!FamilyModel.spawnedMembers.Contains(familyMember)) { return; }
        var squadModel = FamilyModel.familyMemberToSquadModel[familyMember];
        spawnedFamily.Find(squad => squad.SquadModel == squadModel)?.Despawn(needDestroyModel: true);
    }

    /// <summary>Somewhere beside the player, looking where the player looks.</summary>
    public (Vector3 Position, Quaternion Rotation) GetSpawnTransform(Vector3 playerPosition, Quaternion playerRotation)
    {
        var direction = new Vector3(Dice.Float(-1, 1), 0, Dice.Float(-1, 1)).Normalized();
        // Two radii and a little more from the player's middle: with a radius of 0.5 that is 1.1.
        float distance = (playerModel.navigation.NavObstacleRadius * 2) + 0.1f;
        var place = playerPosition + (direction * distance);
        // Where no ground is found, the place beside the player is taken as it is.
        return (Tovik.NavMeshUtils.SamplePositionIterative(place, out var ground, 1, 100, 5) ? ground.Position : place, playerRotation);
    }

    protected override void OnDestroy()
    {
        // Without Initialize no handler was attached and nobody was spawned from here by an event.
        if (!isInitialized) { return; }
        FamilyModel.FamilyMemberCreated -= OnFamilyMemberCreated;
        PlayerSpawner.PlayerRespawned -= OnPlayerRespawned;
        // Each round shortens the list, which a foreach would not bear, so the last one is taken
        // until none is left.
        while (FamilyModel.spawnedMembers is [.., var last])
        {
            Despawn(last);
        }
        // Must stay attached until the loop is through: its handler is what takes members out of
        // spawnedMembers, and without it the loop would not end.
        npcSystemModel.SquadDestroyed -= OnSquadDestroyed;
    }

    private void OnFamilyMemberCreated(object? sender, FamilyModel.FamilyMemberCreatedArgs args) => Spawn(args.familyMember);

    /// <summary>The whole family begins anew with the player.</summary>
    private void OnPlayerRespawned()
    {
        foreach (var member in FamilyModel.members)
        {
            // Whoever has no creature in the world does not count as dying and needs no Despawn.
            bool isDying = FamilyModel.familyMemberToNpcModel.TryGetValue(member, out var npc) && npc.combat.damageTaker.CurLifeState != EntityLifeState.Active;
            if (isDying) { Despawn(member); }
        }
        // Brings back those just removed and those who were gone before. Of one active, one dying
        // and one missing member, the first stays where it is and the other two come anew beside
        // the player.
        SpawnFamily();
    }

    /// <summary>A member has died or was taken out of the world.</summary>
    private void OnSquadDestroyed(object? sender, NpcSystemModel.SquadDestoyedArgs args)
    {
        // The event comes for other squads, too; those that are not the family's have no entry
        // here.
        if (!FamilyModel.squadToFamilyMemberModel.TryGetValue(args.squad, out var member)) { return; }
        // Goes out before anything is cleared, so that listeners can still look up the member's
        // creature and squad.
        FamilyModel.NotifyFamilyMemberDespawned(member);
        spawnedFamily.RemoveAll(squad => squad.SquadModel == args.squad);
        FamilyModel.spawnedMembers.Remove(member);
        // The creature taken out here is the key to the opposite map. It is there because Spawn
        // fills all four maps at once.
        FamilyModel.familyMemberToNpcModel.Remove(member, out var npc);
        FamilyModel.npcToFamilyMemberModel.Remove(npc!);
        FamilyModel.familyMemberToSquadModel.Remove(member);
        FamilyModel.squadToFamilyMemberModel.Remove(args.squad);
    }
}
