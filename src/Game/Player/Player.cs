/*
 * Joins the model of the player's creature to the components on its scene object. OnCreate
 * collects the component references, Construct hands in the model and the combat registry, and
 * Initialize registers the creature, sets the skin view up and then the other parts. ConnectSkin
 * and ConnectCamera store what they are given before they raise their static event, so a listener
 * can read it from the sender. State such as CanMove or TurnLeft is not kept here but asked of the
 * model or a part at each call.
 */
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

/// <summary>The player's creature in the world: the root through which its parts and everybody else reach each other.</summary>
public sealed class Player : Component, IPlayerBody, IShadowOwner
{
    private CombatEntityRegistry combatEntityRegistry = null!;
    /// <summary>
    /// Keeps a second call of Initialize from registering twice, and tells OnDestroy whether there
    /// is a registration to undo.
    /// </summary>
    private bool isInitialized;

    /// <summary>
    /// Static, so a handler outlives the player that raised it and has to be removed by its
    /// subscriber. The sender is the player.
    /// </summary>
    public static event EventHandler? CameraConnected;

    public static event EventHandler? SkinConnected;

    public PlayerModel PlayerModel { get; private set; } = null!;

    public required SceneObject GraphicGo { get; init; }

    public required SceneObject ClosesCamPos { get; init; }

    /// <summary>What others hit, and what touches triggers in the world.</summary>
    public required SphereCollider Trigger { get; init; }

    public Animator EngineAnimator { get; private set; } = null!;

    public SkinnedMeshRenderer? MeshRenderer { get; private set; }

    public CharacterController CharacterController { get; private set; } = null!;

    /// <summary>
    /// Null until ConnectCamera has run, though the type does not say so.
    /// </summary>
    public PlayerCamera PersonCamera { get; private set; } = null!;

    /// <summary>Keeps those who follow paths from swimming through the player.</summary>
    public NavObstacle AvoidanceObstacle { get; private set; } = null!;

    public PlayerGraphic Graphic { get; private set; } = null!;

    public PlayerMovement Movement { get; private set; } = null!;

    public PlayerDamageDealer DamageDealer { get; private set; } = null!;

    public PlayerDamageTaker DamageTaker { get; private set; } = null!;

    /// <summary>Whom it bites, and why.</summary>
    public PlayerOpponent Opponent { get; private set; } = null!;

    /// <summary>What the body touches.</summary>
    public PlayerCollider Collider { get; private set; } = null!;

    public TriggerEvents TriggerEvents { get; private set; } = null!;

    public PlayerAudioSources AudioSources { get; private set; } = null!;

    public VFXTarget VfxTarget { get; private set; } = null!;

    public PlayerInputHandler InputHandler { get; private set; } = null!;

    /// <summary>
    /// False while the body shows only the look that FindRefs found. Nothing sets it back once a
    /// skin has come.
    /// </summary>
    public bool IsSkinConnected { get; private set; }

    public float NavObstacleScaledRadius => AvoidanceObstacle.Radius * LargestScale;

    public float ColliderScaledRadius => CharacterController.Radius * LargestScale;

    public bool IsAlive => PlayerModel.combat.damageTaker.IsAlive;

    public bool CanMove =>
        IsAlive
        && !PlayerModel.combat.incapacitation.IsIncapacitated
        && !PlayerModel.combat.stun.IsStunned;

    public bool NeedToStop => PlayerModel.satiety.isEating;

    /// <summary>The first blow of a fight is struck before there is one.</summary>
    public bool HasOpponent => PlayerModel.combat.IsInCombat || PlayerModel.combat.HasAttackTarget;

    /// <summary>
    /// Null when the opponent part has no movement to offer. HasOpponent asks the combat model
    /// instead, so test this for null even when that is true.
    /// </summary>
    public Vector3? OpponentPosition => Opponent.Movement?.Position;

    public SkinnedMeshRenderer? OpponentSkin => Opponent.Skin;

    public bool IsLed => InputHandler.IsLed;

    public float? TurnLeft => InputHandler.TurnLeft;

    SkinnedMeshRenderer IShadowOwner.Renderer => MeshRenderer!;

    Vector3 IShadowOwner.Forward => Movement.Forward;

    /// <summary>
    /// A round shape has a single radius, so the longest axis decides: a scale of (1, 1.5, 1.2)
    /// gives 1.5, and a radius of 0.4 counts as 0.6.
    /// </summary>
    private float LargestScale => MathF.Max(Transform.Scale.X, MathF.Max(Transform.Scale.Y, Transform.Scale.Z));

    /// <summary>
    /// Has to come before Initialize and before any property that reads PlayerModel, such as
    /// IsAlive.
    /// </summary>
    public void Construct(PlayerModel playerModel, CombatEntityRegistry combatEntityRegistry)
    {
        PlayerModel = playerModel;
        this.combatEntityRegistry = combatEntityRegistry;
    }

    /// <summary>Sets all parts up, once. Whoever brings the player into the world calls this.</summary>
    public void Initialize()
    {
        // OnStart calls this too, after whoever brought the player into the world may have done
        // so.
        if (isInitialized) { return; }
        var combat = PlayerModel.combat;
        // Comes before the parts are set up, so that they can already find the creature in the
        // registry. The movement model fills two parameters.
        combatEntityRegistry.Register(
            combat.damageTaker, combat.damageDealer, PlayerModel.movement, PlayerModel.movement, PlayerModel.navigation, DamageTaker, Trigger);
        // The others find the skin in its place.
        SceneObject.Get<PlayerSkinView>().Initialize();
        foreach (var part in SceneObject.FindAllInChildren<IInitializable>())
        {
            part.Initialize();
        }
        isInitialized = true;
    }

    public void ConnectCamera(PlayerCamera playerCamera)
    {
        PersonCamera = playerCamera;
        CameraConnected?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>To be called with a skin that is in its place already.</summary>
    public void ConnectSkin(SceneObject skinGo)
    {
        MeshRenderer = skinGo.FindInChildren<SkinnedMeshRenderer>();
        EngineAnimator = skinGo.Get<Animator>();
        VfxTarget = skinGo.Get<VFXTarget>();
        // Set before the event, so that handlers see the skin as connected.
        IsSkinConnected = true;
        SkinConnected?.Invoke(this, EventArgs.Empty);
    }

    protected override void OnCreate()
    {
        Transform.LocalScale = Vector3.One;
        FindRefs();
    }

    protected override void OnStart() => Initialize();

    protected override void OnDestroy()
    {
        // Without Initialize nothing was registered, and PlayerModel may still be null.
        if (!isInitialized) { return; }
        var combat = PlayerModel.combat;
        combatEntityRegistry.Unregister(combat.damageTaker, combat.damageDealer, PlayerModel.movement, Trigger);
    }

    private void FindRefs()
    {
        // Until it wears a skin, the body may have a look of its own.
        MeshRenderer = SceneObject.FindInChildren<SkinnedMeshRenderer>();
        // The body may have no animator of its own. The null then stays until ConnectSkin, which
        // is why PlayerAnimator tests for existence first.
        EngineAnimator = SceneObject.Find<Animator>()!;
        VfxTarget = SceneObject.Find<VFXTarget>()!;
        CharacterController = SceneObject.Get<CharacterController>();
        Movement = SceneObject.Get<PlayerMovement>();
        Graphic = SceneObject.Get<PlayerGraphic>();
        DamageDealer = SceneObject.Get<PlayerDamageDealer>();
        DamageTaker = SceneObject.Get<PlayerDamageTaker>();
        Opponent = SceneObject.Get<PlayerOpponent>();
        AvoidanceObstacle = SceneObject.Get<NavObstacle>();
        Collider = SceneObject.Get<PlayerCollider>();
        InputHandler = SceneObject.Get<PlayerInputHandler>();
        TriggerEvents = SceneObject.FindInChildren<TriggerEvents>()!;
        AudioSources = SceneObject.FindInChildren<PlayerAudioSources>()!;
    }
}
