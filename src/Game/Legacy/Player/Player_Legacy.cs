using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

/// <summary>
/// The older generation's player in the world: the root through which its parts and everybody else reach each other. A
/// part that it does not have is empty.
/// </summary>
public sealed class Player_Legacy : Component, IPlayerBody, IShadowOwner, IInitializable
{
    private bool isInitialized;

    public static event Action? connectCameraEvent;

    /// <summary>From here the camera looks for what is in its way.</summary>
    public SceneObject ClosesCamPos { get; init; } = null!;

    /// <summary>The visible body.</summary>
    public SceneObject GraphicGO { get; init; } = null!;

    /// <summary>What is within its reach can be hit.</summary>
    public Transform AttackSphere { get; init; } = null!;

    /// <summary>Where a carried item hangs.</summary>
    public Transform PickSlot { get; init; } = null!;

    /// <summary>Wings grow from here.</summary>
    public Transform Spine { get; init; } = null!;

    /// <summary>No item is put down farther below.</summary>
    public Transform LowestDropPosition { get; init; } = null!;

    public Transform MouthDrinkPosition { get; init; } = null!;

    public Transform Center { get; init; } = null!;

    /// <summary>As high above the feet as the water that it swims in.</summary>
    public Transform SwimJoint { get; init; } = null!;

    /// <summary>What others hit, and what touches triggers in the world.</summary>
    public Collider Trigger { get; init; } = null!;

    public SkinnedMeshRenderer? MeshRenderer => field ??= FindInChildren<SkinnedMeshRenderer>(inactive: true);

    public Animator? Animator => field ??= FindInChildren<Animator>(inactive: true);

    public CharacterController CharacterController => field ??= Find<CharacterController>()!;

    public PlayerMovement Movement => field ??= Find<PlayerMovement>()!;

    public PlayerWalkControl WalkControl => field ??= Find<PlayerWalkControl>()!;

    public PlayerGraphic Graphic => field ??= Find<PlayerGraphic>()!;

    public PlayerCamera PersonCamera { get; private set; } = null!;

    public PlayerDamageDealer_Legacy DamageDealer => field ??= Find<PlayerDamageDealer_Legacy>()!;

    public PlayerDamageTaker_Legacy DamageTaker => field ??= Find<PlayerDamageTaker_Legacy>()!;

    public PlayerStunController_Legacy StunController => field ??= Find<PlayerStunController_Legacy>()!;

    public PlayerInputHandler_Legacy InputHandler => field ??= Find<PlayerInputHandler_Legacy>()!;

    public PlayerSpellController SpellController => field ??= Find<PlayerSpellController>()!;

    public PlayerWaterFinder WaterFinder => field ??= Find<PlayerWaterFinder>()!;

    public PlayerAnimator_Legacy AnimationController => field ??= Find<PlayerAnimator_Legacy>()!;

    public PlayerCollider Collider => field ??= Find<PlayerCollider>()!;

    public TriggerEvents TriggerEvents => field ??= FindInChildren<TriggerEvents>(inactive: true)!;

    /// <summary>Keeps those who follow paths from walking through the player.</summary>
    public NavObstacle NavMeshObstacle => field ??= Find<NavObstacle>()!;

    public Holder Holder => field ??= Find<Holder>()!;

    public PlayerEater_Legacy Eater => field ??= Find<PlayerEater_Legacy>()!;

    public PlayerDrinker Drinker => field ??= Find<PlayerDrinker>()!;

    public PlayerDigger Digger => field ??= Find<PlayerDigger>()!;

    /// <summary>It eats, drinks or digs, which goes on without a key.</summary>
    public bool IsBusy => this is { Eater.IsEating: true } or { Drinker.IsDrinking: true } or { Digger.IsDigging: true };

    public bool IsAbsorbed => Digger.IsDigging || IsWatchingGrownChild;

    public PlayerItemPicker Picker => field ??= Find<PlayerItemPicker>()!;

    public PlayerItemFinder ItemFinder => field ??= Find<PlayerItemFinder>()!;

    public PlayerGiftGiver GiftGiver => field ??= Find<PlayerGiftGiver>()!;

    public PlayerChestController ChestController => field ??= Find<PlayerChestController>()!;

    public PlayerSleepController SleepController => field ??= Find<PlayerSleepController>()!;

    public PlayerFoodFinder_Legacy FoodFinder => field ??= Find<PlayerFoodFinder_Legacy>()!;

    public PlayerFollowerPositionDistributor FollowerPositions => field ??= Find<PlayerFollowerPositionDistributor>()!;

    public FamilySleepPositionsDistributor SleepPositions => field ??= Find<FamilySleepPositionsDistributor>()!;

    public PlayerFlockFeeder_Legacy FlockFeeder => field ??= Find<PlayerFlockFeeder_Legacy>()!;

    public PlayerFamilyCreator_Legacy FamilyCreator => field ??= Find<PlayerFamilyCreator_Legacy>()!;

    public PlayerSecondBreath SecondBreath => field ??= Find<PlayerSecondBreath>()!;

    public VFXTarget VfxTarget => field ??= FindInChildren<VFXTarget>(inactive: true)!;

    public PlayerAudioSources AudioSources => field ??= FindInChildren<PlayerAudioSources>(inactive: true)!;

    public float NavObstacleScaledRadius => NavMeshObstacle.Radius * LargestScale;

    public bool IsAlive => DamageTaker.IsAlive;

    public bool CanMove => DamageTaker is { IsAlive: true, IsInjured: false } && !StunController.IsStunned;

    public bool NeedToStop => false;

    public PlayerOpponent_Legacy Opponent => field ??= new(this);

    public bool HasOpponent => DamageDealer.IsInCombat || DamageDealer.HasAttackTarget;

    public bool IsLed => InputHandler.attackCommand.Approach is not null;

    public Vector3? OpponentPosition => Foe?.Position;

    public SkinnedMeshRenderer? OpponentSkin => Foe?.MeshRenderer;

    SceneObject IPlayerBody.GraphicGo => GraphicGO;

    SkinnedMeshRenderer IShadowOwner.Renderer => MeshRenderer!;

    Vector3 IShadowOwner.Forward => Movement.Forward;

    /// <summary>A hunt is no fight before the wolf has reached its prey.</summary>
    private NPC_Legacy? Foe => HasOpponent && Opponent.Why < PlayerOpponent_Legacy.Reason.Seen ? Opponent.Current : null;

    /// <summary>Only while it stands: whoever goes on wants to see where.</summary>
    private static bool IsWatchingGrownChild =>
        Tovik.Input.MoveInput == Vector2.Zero
        && FamilySpawner_Legacy.Instance?.Greeter is { SaveData.IsAdult: true, StateController.CurState: FamilyMemberGreetState { HasBegun: true } };

    private float LargestScale => MathF.Max(Transform.Scale.X, MathF.Max(Transform.Scale.Y, Transform.Scale.Z));

    /// <summary>Sets all parts up, once. They know this one as the player by then.</summary>
    public void Initialize()
    {
        if (isInitialized) { return; }
        isInitialized = true;
        foreach (var part in SceneObject.FindAllInChildren<IInitializable>())
        {
            part.Initialize();
        }
    }

    /// <summary>Lets go of whatever it carries.</summary>
    public void PutDown() => Picker?.PutDown();

    public void ConnectCamera(PlayerCamera playerCamera)
    {
        PersonCamera = playerCamera;
        connectCameraEvent?.Invoke();
    }
}
