using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

/// <summary>A member of the older generation's family in the world: the root through which its parts reach each other.</summary>
public sealed class FamilyMember : Component, IEater, IShadowOwner
{
    public static Dictionary<VFXTarget, FamilyMember> VfxTargetToFamilyMember { get; } = [];

    /// <summary>As high as the water that it swims in.</summary>
    public Transform SwimJoint { get; init; } = null!;

    /// <summary>Cubs are light: their backs stay dry, or one would see no more than ears.</summary>
    public Transform? CubSwimJoint { get; init; }

    /// <summary>The visible body, of whatever age.</summary>
    public SceneObject GraphicGO { get; init; } = null!;

    public SceneObject WolfAdultGO { get; init; } = null!;

    public SceneObject WolfCubGO { get; init; } = null!;

    /// <summary>What hits have to touch.</summary>
    public Collider? Trigger { get; init; }

    public VFXEffect? AttackSfx { get; init; }

    /// <summary>It keeps it until the last frame in the world is over, though it may have left the family in it.</summary>
    public FamilyManager_Legacy.FamilyMemberData SaveData => field ??= FamilySpawner_Legacy.Required.FamilyMemberToSaveData[this];

    public FamilyMemberScheme_Legacy Scheme => SaveData.Scheme;

    public NavAgent NavMeshAgent => field ??= Find<NavAgent>()!;

    public FamilyMemberStateController StateController => field ??= Find<FamilyMemberStateController>()!;

    public FamilyMemberDamageDealer DamageDealer => field ??= Find<FamilyMemberDamageDealer>()!;

    public FamilyMemberDamageTaker DamageTaker => field ??= Find<FamilyMemberDamageTaker>()!;

    public FamilyMemberStunController StunController => field ??= Find<FamilyMemberStunController>()!;

    public FamilyMemberWaterFinder WaterFinder => field ??= Find<FamilyMemberWaterFinder>()!;

    public FamilyMemberThirstController ThirstController => field ??= Find<FamilyMemberThirstController>()!;

    public FamilyMemberDemandsController DemandsController => field ??= Find<FamilyMemberDemandsController>()!;

    public FamilyMemberAnimator AnimatorController => field ??= Find<FamilyMemberAnimator>()!;

    public FamilyMemberGraphic Graphic => field ??= Find<FamilyMemberGraphic>()!;

    public Holder Holder => field ??= Find<Holder>()!;

    public VFXTarget? VfxTarget => field ??= Find<VFXTarget>();

    public SkinnedMeshRenderer AdultRenderer => field ??= WolfAdultGO.FindInChildren<SkinnedMeshRenderer>(inactive: true)!;

    public SkinnedMeshRenderer CubRenderer => field ??= WolfCubGO.FindInChildren<SkinnedMeshRenderer>(inactive: true)!;

    /// <summary>That of its present age.</summary>
    public SkinnedMeshRenderer MeshRenderer => SaveData.IsAdult ? AdultRenderer : CubRenderer;

    /// <summary>That of its present age.</summary>
    public Animator? Animator => SaveData.IsAdult ? AdultAnimator : CubAnimator;

    /// <summary>Not while it crosses a gap.</summary>
    public bool IsSetPathAndWarpAllowed => !NavMeshAgent.IsOnLink && !StateController.IsTraversingNavLink;

    public float NavAgentScaledRadius => NavMeshAgent.Radius * MathF.Max(Transform.Scale.X, Transform.Scale.Z);

    public float QueuedFoodTotalHealth => StateController.GetQueuedFoodTotalHealth();

    public Vector3 Position => Transform.Position;

    public float HealthPart => DamageTaker.CurHealthPart;

    SkinnedMeshRenderer IShadowOwner.Renderer => MeshRenderer;

    public Vector3 Forward => Transform.Forward;

    private Animator? AdultAnimator => field ??= WolfAdultGO.FindInChildren<Animator>(inactive: true);

    private Animator? CubAnimator => field ??= WolfCubGO.FindInChildren<Animator>(inactive: true);

    public void Eat(IFood food, Action<bool, IFood>? endCallback) => StateController.Eat(food, endCallback);

    public void RestoreHealthByFood(float healthDeltaPart) => DamageTaker.Heal(DamageTaker.MaxHealth * healthDeltaPart);

    public IEnumerable<IFood> GetEatQueue() => StateController.GetEatQueue();

    protected override void OnCreate()
    {
        if (VfxTarget is not null) { VfxTargetToFamilyMember.Add(VfxTarget, this); }
    }

    protected override void OnDestroy()
    {
        if (VfxTarget is not null) { VfxTargetToFamilyMember.Remove(VfxTarget); }
    }
}
