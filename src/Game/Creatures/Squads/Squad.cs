using System.Linq;
using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

/// <summary>
/// A squad in the world, with the creatures that belong to it. One that was placed in a scene makes its models itself and
/// follows the activity of its object; all others come from <see cref="SquadFactory"/>.
/// </summary>
public sealed class Squad : Component
{
    /// <summary>Beside and behind the eye nobody farther away than this is watched, metres. When the eye turns round, they wake up at once.</summary>
    private const float farAside = 50;

    /// <summary>Cosine of an angle at which nothing is in the picture any more, however wide the window.</summary>
    private const float pictureEdge = 0.4f;

    /// <summary>The largest creatures are seen a little longer than their middles, metres.</summary>
    private const float sightMargin = 10;

    private NpcModelFactory npcModelFactory = null!;
    private SquadModelFactory squadModelFactory = null!;
    private NpcManager npcManager = null!;
    private NpcSystemModel npcSystemModel = null!;
    private PlayerModel playerModel = null!;
    private SquadFactory squadFactory = null!;
    private SquadStateMachine stateMachine = null!;
    private ISpawnable[] spawnables = [];
    private Vector3 lastCenterPosition;
    private bool hasBeenAutoSetuped;
    private bool isBackstage;

    public SquadModel SquadModel { get; private set; } = null!;

    public List<Npc> AliveMembers { get; private set; } = [];

    /// <summary>Those whose death is playing.</summary>
    public List<Npc> DyingMembers { get; } = [];

    /// <summary>None for the family's squads.</summary>
    public HabitatArea? Habitat { get; private set; }

    /// <summary>One of the squads of one that the player's family is made of.</summary>
    public bool IsFamilyMember { get; private set; }

    /// <summary>Set up and not taken out of the world since.</summary>
    public bool IsSetuped { get; private set; }

    public SquadState.Id CurStateId => stateMachine.CurrentStateId;

    public bool IsEnemy => !IsFamilyMember && HasMemberOf(NpcRelation.Enemy);

    public bool IsAlly => !IsFamilyMember && HasMemberOf(NpcRelation.Ally);

    /// <summary>The middle of all members; after the last has gone, where that was.</summary>
    public Vector3 Center
    {
        get
        {
            var members = SquadModel.members;
            if (members.Count == 0) { return lastCenterPosition; }
            lastCenterPosition = Vector3.Zero;
            foreach (var member in members)
            {
                lastCenterPosition += member.movement.Position / members.Count;
            }
            return lastCenterPosition;
        }
    }

    public void Construct(
        NpcModelFactory npcModelFactory,
        SquadModelFactory squadModelFactory,
        NpcManager npcManager,
        NpcSystemModel npcSystemModel,
        PlayerModel playerModel,
        SquadFactory squadFactory)
    {
        this.npcModelFactory = npcModelFactory;
        this.squadModelFactory = squadModelFactory;
        this.npcManager = npcManager;
        this.npcSystemModel = npcSystemModel;
        this.playerModel = playerModel;
        this.squadFactory = squadFactory;
        stateMachine = SceneObject.Get<SquadStateMachine>();
        spawnables = [.. SceneObject.Components.OfType<ISpawnable>()];
    }

    /// <param name="squadModel">The squad's model.</param>
    /// <param name="members">Its creatures, in the order of their models; the squad keeps and edits this list.</param>
    /// <param name="habitat">Where it roams.</param>
    /// <param name="isAutoSetup">The squad was placed in the scene and spawns its members itself.</param>
    public void Setup(SquadModel squadModel, List<Npc> members, HabitatArea? habitat, bool isAutoSetup)
    {
        SquadModel = squadModel;
        AliveMembers = members;
        DyingMembers.Clear();
        Habitat = habitat;
        IsFamilyMember = squadModel.members.Exists(playerModel.family.npcToFamilyMemberModel.ContainsKey);
        if (isAutoSetup)
        {
            if (!IsFamilyMember) { Habitat = FindNearestHabitat(); }
            SpawnMembers();
        }
        foreach (var member in squadModel.members)
        {
            member.combat.damageTaker.LifeStateChanged += OnLifeStateChanged;
        }
        foreach (var part in spawnables)
        {
            part.Spawn();
        }
        stateMachine.Launch();
        npcSystemModel.SpawnedSquads.Add(squadModel);
        npcSystemModel.NotifySquadSpawned(squadModel);
        SceneObject.SetActive(true);
        IsSetuped = true;
    }

    /// <summary>Takes the squad out of the world for good. From its model it can come back as another object.</summary>
    public void Despawn(bool needDestroyModel)
    {
        if (!IsSetuped) { return; }
        IsSetuped = false;
        foreach (var part in spawnables)
        {
            part.Despawn();
        }
        if (npcSystemModel.SpawnedSquads.Remove(SquadModel)) { npcSystemModel.NotifySquadDespawned(SquadModel); }

        RemoveTheDying();
        if (needDestroyModel || SquadModel.members.Count == 0) { DestroySquad(); }
        foreach (var member in AliveMembers.Concat(DyingMembers))
        {
            member.NpcModel.combat.damageTaker.LifeStateChanged -= OnLifeStateChanged;
            member.Despawn(withDestroy: false);
        }
        squadFactory.Destroy(this);
    }

    /// <summary>Of the living, else of the dying.</summary>
    public Npc? GetSquadMemberByModel(NpcModel npcModel) =>
        AliveMembers.Find(member => member.NpcModel == npcModel) ?? DyingMembers.Find(member => member.NpcModel == npcModel);

    public void RemoveSquadMember(NpcModel npcModel)
    {
        if (GetSquadMemberByModel(npcModel) is { } member)
        {
            AliveMembers.Remove(member);
            DyingMembers.Remove(member);
        }
        npcModel.combat.damageTaker.LifeStateChanged -= OnLifeStateChanged;
        if (SquadModel.members.Remove(npcModel)) { SquadModel.NotifySquadMemberRemoved(npcModel); }
    }

    /// <summary>Ends the existence of the squad and all its members.</summary>
    public void DestroySquad()
    {
        if (!npcSystemModel.Squads.Contains(SquadModel)) { return; }
        while (SquadModel.members is [.., var last])
        {
            DestroyMember(last);
        }
        squadModelFactory.Destroy(SquadModel);
    }

    /// <summary>The kind of a creature that was placed in a scene: its object is named after it.</summary>
    public NpcArchetype DefineCharacterArchetype(Npc npc) =>
        npcManager.Archetypes.Find(archetype => npc.Name.StartsWith(archetype.Id, StringComparison.Ordinal)) ?? npcManager.Archetypes[0];

    protected override void OnStart()
    {
        if (!IsSetuped) { SetupFromScene(); }
    }

    protected override void OnEnable()
    {
        if (!hasBeenAutoSetuped || !IsSetuped) { return; }
        if (npcSystemModel.SpawnedSquads.Add(SquadModel)) { npcSystemModel.NotifySquadSpawned(SquadModel); }
        SpawnMembers();
    }

    protected override void OnDisable()
    {
        if (!hasBeenAutoSetuped || !IsSetuped) { return; }
        if (npcSystemModel.SpawnedSquads.Remove(SquadModel)) { npcSystemModel.NotifySquadDespawned(SquadModel); }
        RemoveTheDying();
        if (SquadModel.members.Count == 0)
        {
            Despawn(needDestroyModel: true);
            return;
        }
        foreach (var member in AliveMembers)
        {
            member.Despawn(withDestroy: false);
        }
    }

    protected override void OnUpdate()
    {
        bool shouldBe = IsSetuped && !IsFamilyMember && !SquadModel.IsInCombat && !IsWatched();
        if (shouldBe == isBackstage) { return; }
        isBackstage = shouldBe;
        if (isBackstage) { TimeSlicing.Enter(SceneObject); }
        else { TimeSlicing.Leave(SceneObject); }
    }

    protected override void OnDestroy()
    {
        if (hasBeenAutoSetuped && IsSetuped) { Despawn(needDestroyModel: true); }
    }

    /// <summary>Somebody is near the eye or may come into the picture.</summary>
    private bool IsWatched()
    {
        if (Camera.Main is not { } camera) { return true; }
        var (eye, forward) = (camera.Transform.Position, camera.Transform.Forward);
        float sight = Atmosphere.Current is { Air: null } sea ? sea.FogEnd + sightMargin : float.MaxValue;
        foreach (var member in SquadModel.members)
        {
            var way = member.movement.Position - eye;
            bool isAhead = Vector3.Dot(way, forward) > way.Length() * pictureEdge;
            if (way.IsShorter(isAhead ? sight : farAside)) { return true; }
        }
        return false;
    }

    private bool HasMemberOf(NpcRelation relation)
    {
        foreach (var member in AliveMembers)
        {
            if (npcSystemModel.ArchetypeIdToRelation.GetValueOrDefault(member.Archetype.Id) == relation) { return true; }
        }
        return false;
    }

    private void SetupFromScene()
    {
        var members = SceneObject.FindAllInChildren<Npc>();
        var composition = members.ConvertAll(npc => new NpcScheme(DefineCharacterArchetype(npc).Id, NpcRank.Simple, reinforceLevel: 0, reinforceCoeff: 1));
        var models = new List<NpcModel>();
        foreach (var (npc, scheme) in members.Zip(composition))
        {
            models.Add(npcModelFactory.Create(scheme, npc.Transform.Position, npc.Transform.Rotation));
        }
        AliveMembers = members;
        Setup(squadModelFactory.Create(models, composition, NpcRank.Simple), members, habitat: null, isAutoSetup: true);
        hasBeenAutoSetuped = true;
    }

    /// <summary>Those that were placed in the scene, each as what its model says.</summary>
    private void SpawnMembers()
    {
        for (int i = 0; i < AliveMembers.Count; i++)
        {
            var model = SquadModel.members[i];
            AliveMembers[i].Spawn(npcManager.ArchetypeIdToConfig[model.ArchetypeId], model, SquadModel, this);
        }
    }

    private HabitatArea? FindNearestHabitat() =>
        Scenes.FindAll<HabitatArea>().Min(habitat => Vector3.DistanceSquared(habitat.Position, Center));

    private void OnLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        if (SquadModel.members.Find(member => member.combat.damageTaker == sender) is not { } model) { return; }
        if (args.newState == EntityLifeState.Destroyed) { RemoveInNextFrame(model).Forget(); }
        if (args.newState != EntityLifeState.Collapsing || AliveMembers.Find(member => member.NpcModel == model) is not { } dying) { return; }
        AliveMembers.Remove(dying);
        DyingMembers.Add(dying);
    }

    /// <summary>Others still have to hear of the death.</summary>
    private async Task RemoveInNextFrame(NpcModel npcModel)
    {
        await Wait.Frame(UntilDestroyed);
        // The squad may have gone in the meantime, and the creature's object may stand for another one.
        if (!SquadModel.members.Contains(npcModel)) { return; }
        DestroyMember(npcModel);
        if (SquadModel.members.Count == 0) { Despawn(needDestroyModel: true); }
    }

    /// <summary>Out of sight they would come back as creatures that seem to live and can never die.</summary>
    private void RemoveTheDying()
    {
        while (SquadModel.members.Find(static member => member.combat.damageTaker.CurLifeState != EntityLifeState.Active) is { } dying)
        {
            DestroyMember(dying);
        }
    }

    private void DestroyMember(NpcModel npcModel)
    {
        var member = GetSquadMemberByModel(npcModel);
        RemoveSquadMember(npcModel);
        member?.Despawn(withDestroy: true);
    }
}
