using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

/// <summary>
/// A creature in the world, wild or of the family: the root through which its parts and everybody else reach each other.
/// Pooled: its model is another one after each spawn.
/// </summary>
public sealed class Npc : Component
{
    private readonly List<ISpawnable> spawnables = [];
    private CombatEntityRegistry combatEntityRegistry = null!;
    private NpcSystemModel npcSystemModel = null!;
    private NpcMoveConfig npcMoveConfig = null!;
    private NpcRegistry npcRegistry = null!;
    private PlayerModel playerModel = null!;
    private NpcManager npcManager = null!;
    private NavAgent agent = null!;
    private bool isInitialized;

    /// <summary>Whose animator it is: how others tell a creature's animation from the player's.</summary>
    public static Dictionary<Animator, Npc> AnimatorToNpc { get; } = [];

    public NpcArchetype Archetype { get; private set; } = null!;

    public NpcModel NpcModel { get; private set; } = null!;

    public SquadModel SquadModel { get; private set; } = null!;

    public Squad Squad { get; private set; } = null!;

    /// <summary>Which member of the player's family it is; unset for wild creatures.</summary>
    public FamilyMemberModel? FamilyMember { get; private set; }

    /// <summary>The visible body; the skin is placed below it.</summary>
    public required SceneObject GraphicGo { get; init; }

    /// <summary>Stands below the visible body and moves with it.</summary>
    public required SphereCollider HitBox { get; init; }

    public NavAgentMover NavAgent { get; private set; } = null!;

    public NpcAnimator AnimatorController { get; private set; } = null!;

    public NpcDamageDealer DamageDealer { get; private set; } = null!;

    public NpcDamageTaker DamageTaker { get; private set; } = null!;

    public AudioSource AudioSource { get; private set; } = null!;

    public SkinnedMeshRenderer MeshRenderer { get; private set; } = null!;

    public Animator EngineAnimator { get; private set; } = null!;

    public VFXTarget VfxTarget { get; private set; } = null!;

    /// <summary>Creatures grow with the player.</summary>
    public int Level => playerModel.progress.level;

    public float SpeedMinimum => npcMoveConfig.speedMinimum * Archetype.speedMult;

    public float SpeedMaximum => npcMoveConfig.speedMaximum.GetValue(Level) * Archetype.speedMult;

    public float Acceleration => npcMoveConfig.acceleration.GetValue(Level);

    /// <summary>Degrees per second in peace.</summary>
    public float RotationSpeed => npcMoveConfig.rotationSpeed * Nimbleness;

    /// <summary>Degrees per second in a fight.</summary>
    public float RotationSpeedFight => npcMoveConfig.rotationSpeedFight * Nimbleness;

    /// <summary>How much larger than its kind a wild creature is, by its rank and reinforcement.</summary>
    public float ScaleMult
    {
        get
        {
            if (NpcModel.scheme.rank == NpcRank.MiniBoss) { return npcManager.minibossScale * Archetype.minibossScaleMult; }
            if (NpcModel.scheme.IsOutgrown) { return npcManager.outgrownScale; }
            var scales = npcManager.simpleReinforceScales;
            return scales[Math.Clamp(NpcModel.scheme.reinforceLevel, 0, scales.Count - 1)];
        }
    }

    /// <summary>What is long turns slowly: that is how one sees its weight.</summary>
    private float Nimbleness => MathF.Min(1, npcMoveConfig.nimbleLength / (MeshRenderer.LocalBounds.Size.Z * ScaleMult));

    public void Construct(
        CombatEntityRegistry combatEntityRegistry,
        NpcSystemModel npcSystemModel,
        NpcMoveConfig npcMoveConfig,
        NpcRegistry npcRegistry,
        PlayerModel playerModel,
        NpcManager npcManager)
    {
        this.combatEntityRegistry = combatEntityRegistry;
        this.npcSystemModel = npcSystemModel;
        this.npcMoveConfig = npcMoveConfig;
        this.npcRegistry = npcRegistry;
        this.playerModel = playerModel;
        this.npcManager = npcManager;
    }

    /// <summary>Lets the object stand for a creature, and shows it.</summary>
    public void Spawn(NpcArchetype characterTemplate, NpcModel npcModel, SquadModel squadModel, Squad squad)
    {
        // The end of the last creature's death must not be taken for this one's.
        if (isInitialized && npcModel != NpcModel) { DamageTaker.ForgetDying(); }
        Archetype = characterTemplate;
        NpcModel = npcModel;
        SquadModel = squadModel;
        Squad = squad;
        FamilyMember = playerModel.family.npcToFamilyMemberModel.GetValueOrDefault(npcModel);
        Initialize();
        SceneObject.SetActive(true);
        if (npcSystemModel.SpawnedNpcs.Contains(npcModel)) { return; }
        foreach (var part in spawnables)
        {
            part.Spawn();
        }
        Register();
    }

    /// <summary>Hides the creature. While its model lives, it can be spawned again from that.</summary>
    /// <param name="withDestroy">Give up the model even if the creature lives.</param>
    public void Despawn(bool withDestroy)
    {
        if (NpcModel is null) { return; }
        SceneObject.SetActive(false);
        Unregister();
        bool isOver = withDestroy || NpcModel.combat.damageTaker.CurLifeState != EntityLifeState.Active;
        if (!isOver || !npcSystemModel.Npcs.Remove(NpcModel)) { return; }
        npcSystemModel.NpcToSquad.Remove(NpcModel);
        npcSystemModel.NotifyNpcDestroyed(NpcModel, SquadModel);
    }

    /// <summary>To be called with a skin that is in its place already.</summary>
    public void ConnectSkin(SceneObject skinGo)
    {
        ForgetAnimator();
        MeshRenderer = skinGo.FindInChildren<SkinnedMeshRenderer>(inactive: true)!;
        EngineAnimator = skinGo.FindInChildren<Animator>(inactive: true)!;
        VfxTarget = skinGo.FindInChildren<VFXTarget>(inactive: true)!;
        AnimatorToNpc[EngineAnimator] = this;
        UpdateNavObstacleRadius();
    }

    /// <summary>Tells the model how much room the creature takes.</summary>
    public void UpdateNavObstacleRadius()
    {
        var scale = Transform.Scale;
        float radius = agent.Radius * MathF.Max(scale.X, scale.Z);
        NpcModel.navigation.avoidanceRadius = radius;
        NpcModel.navigation.colliderRadius = radius;
    }

    protected override void OnStart() => Initialize();

    protected override void OnUpdate()
    {
        if (NpcModel is null) { return; }
        UpdateNavObstacleRadius();
        if (NavAgent.IsTraversingNavLink) { NavAgent.Speed = MathF.Max(NavAgent.Speed, SpeedMaximum); }
        if (NavAgent.MaxGroundingSpeed.NearlyEqual(0)) { NavAgent.MaxGroundingSpeed = SpeedMinimum; }
    }

    protected override void OnDestroy() => ForgetAnimator();

    private void Initialize()
    {
        if (isInitialized) { return; }
        isInitialized = true;
        agent = SceneObject.Get<NavAgent>();
        NavAgent = SceneObject.Get<NavAgentMover>();
        AnimatorController = SceneObject.Get<NpcAnimator>();
        DamageDealer = SceneObject.Get<NpcDamageDealer>();
        DamageTaker = SceneObject.Get<NpcDamageTaker>();
        AudioSource = SceneObject.Get<AudioSource>();
        SceneObject.Find<INpcSkinView>()?.Initialize();
        foreach (var part in SceneObject.FindAllInChildren<IInitializable>(inactive: true))
        {
            part.Initialize();
        }
        SceneObject.FindAllInChildren(spawnables, inactive: true);
    }

    private void Register()
    {
        var combat = NpcModel.combat;
        UpdateNavObstacleRadius();
        combatEntityRegistry.Register(
            combat.damageTaker, combat.damageDealer, NpcModel.movement, NpcModel.movement, NpcModel.navigation, DamageTaker, HitBox);
        npcRegistry.Register(this, NpcModel);
        npcSystemModel.DamageTakerToNpcModel[combat.damageTaker] = NpcModel;
        npcSystemModel.SpawnedNpcs.Add(NpcModel);
        npcSystemModel.NotifyNpcSpawned(NpcModel, SquadModel);
    }

    private void Unregister()
    {
        if (!npcSystemModel.SpawnedNpcs.Contains(NpcModel)) { return; }
        foreach (var part in spawnables)
        {
            part.Despawn();
        }
        npcSystemModel.NotifyNpcDespawned(NpcModel, SquadModel);
        var combat = NpcModel.combat;
        combatEntityRegistry.Unregister(combat.damageTaker, combat.damageDealer, NpcModel.movement, HitBox);
        npcRegistry.Unregister(NpcModel);
        npcSystemModel.DamageTakerToNpcModel.Remove(combat.damageTaker);
        npcSystemModel.SpawnedNpcs.Remove(NpcModel);
    }

    private void ForgetAnimator()
    {
        if (EngineAnimator is not null) { AnimatorToNpc.Remove(EngineAnimator); }
    }
}
