using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

/// <summary>A creature of the older generation: an enemy or an ally, by the scheme that it was made from.</summary>
public sealed class NPC_Legacy : Component, IEater, IShadowOwner
{
    public static Dictionary<VFXTarget, NPC_Legacy> VfxTargetToNPC { get; } = [];

    /// <summary>The first of those who look at the player says it.</summary>
    public VFXEffect? GreetNPCVoiceSFX { get; init; }

    public VFXEffect? AttackSfx { get; init; }

    /// <summary>The visible body.</summary>
    public SceneObject GraphicGO { get; init; } = null!;

    /// <summary>As high as the water that it swims in.</summary>
    public Transform SwimJoint { get; init; } = null!;

    /// <summary>What hits have to touch.</summary>
    public Collider? Trigger { get; init; }

    /// <summary>What kind of enemy it is, if it is one.</summary>
    public EnemyScheme? EnemyScheme { get; set; }

    /// <summary>What kind of ally it is, if it is one.</summary>
    public AllyScheme? AllyScheme { get; set; }

    public Squad_Legacy? Squad { get; private set; }

    public float Might { get; private set; }

    public SkinnedMeshRenderer MeshRenderer => field ??= GraphicGO.FindInChildren<SkinnedMeshRenderer>(inactive: true)!;

    public Animator? Animator => field ??= FindInChildren<Animator>(inactive: true);

    public AudioSource? AudioSource => field ??= Find<AudioSource>();

    public NPCController StateController => field ??= Find<NPCController>()!;

    public NPCAnimator_Legacy AnimatorController => field ??= Find<NPCAnimator_Legacy>()!;

    public NavAgent NavMeshAgent_Legacy => field ??= Find<NavAgent>()!;

    public NPCDamageDealer_Legacy DamageDealer => field ??= Find<NPCDamageDealer_Legacy>()!;

    public NPCDamageTaker_Legacy DamageTaker => field ??= Find<NPCDamageTaker_Legacy>()!;

    public NPCWaterFinder WaterFinder => field ??= Find<NPCWaterFinder>()!;

    public NPCGraphic_Legacy Graphic => field ??= Find<NPCGraphic_Legacy>()!;

    public NPCStunController_Legacy StunController => field ??= Find<NPCStunController_Legacy>()!;

    public Holder Holder => field ??= Find<Holder>()!;

    public VFXTarget? VfxTarget => field ??= Find<VFXTarget>();

    public bool IsEnemy => EnemyScheme is not null;

    public bool IsAlly => AllyScheme is not null;

    public string SchemeId => EnemyScheme?.Id ?? Ally.Id;

    public Template? Template => IsEnemy ? EnemyScheme!.template : Ally.template;

    public EnemyRank Rank => EnemyScheme?.rank ?? EnemyRank.Simple;

    public FighterArchetype Archetype => EnemyScheme?.Archetype ?? Ally.Archetype;

    /// <summary>How often it was made stronger than its kind.</summary>
    public int Reinforce { get; private set; }

    public float MaxHealth => EnemyScheme?.GetMaxHealth(Reinforce) ?? Ally.MaxHealth;

    public float AttackPower => EnemyScheme?.GetAttackPower(Reinforce) ?? Ally.AttackPower;

    public float AttackSpeed => EnemyScheme?.GetAttackSpeed(Reinforce) ?? Ally.AttackSpeed;

    /// <summary>An enemy that would mostly win against a player who does nothing but bite.</summary>
    public bool IsStrongerThanPlayer => EnemyScheme is { } kind && kind.IsStrongerThanPlayer(Reinforce);

    /// <summary>An enemy that is no match for the player.</summary>
    public bool IsPrey => EnemyScheme is { } kind && kind.IsPrey(Reinforce);

    public float ScaleMult => EnemyScheme?.GetScaleMult(Reinforce) ?? Ally.scaleMult;

    /// <summary>None where the body's own will do. That of an ally is another one each time.</summary>
    public Material? Material => IsEnemy ? EnemyScheme!.GetMaterial(Reinforce) : Ally.materials.Random();

    public Vector3 InfoPanelOffset => EnemyScheme?.infoPanelOffset ?? Ally.infoPanelOffset;

    /// <summary>The level at which its numbers are read that grow with the player.</summary>
    public int Level => EnemySpawner_Legacy.Required.FixedPBILevel;

    /// <summary>What killing it teaches. Only for enemies.</summary>
    public float Experience
    {
        get
        {
            var archetype = EnemyScheme!.Archetype;
            return EnemyManager_Legacy.Required.ArchetypeExperiences.Find(entry => entry.Archetype == archetype)!.experience * EnemyScheme.experienceMult;
        }
    }

    public bool IsVisible => Graphic.IsVisible;

    /// <summary>Not while it crosses a gap.</summary>
    public bool IsSetPathAndWarpAllowed => !NavMeshAgent_Legacy.IsOnLink && !StateController.IsTraversingNavLink;

    // All creatures take the same room and walk at the same pace, whatever their size.
    public float NavAgentScaledRadius => 1;

    public float NavAgentScaledHeight => 1;

    public float SpeedMaximum => 1;

    public float SpeedMinimum => 1;

    public float QueuedFoodTotalHealth => Squad!.GetQueuedFoodTotalHealth();

    public Vector3 Position => Transform.Position;

    public float HealthPart => DamageTaker.CurHealthPart;

    SkinnedMeshRenderer IShadowOwner.Renderer => MeshRenderer;

    public Vector3 Forward => Transform.Forward;

    private AllyScheme Ally => AllyScheme!;

    /// <summary>Makes it one of a squad. One of the schemes is none.</summary>
    public void Setup(Squad_Legacy squad, EnemyScheme? enemyScheme, AllyScheme? allyScheme)
    {
        (Squad, EnemyScheme, AllyScheme) = (squad, enemyScheme, allyScheme);
        // Kept here, since those who hear of its death ask when its spawner has forgotten it already.
        Reinforce = IsEnemy ? EnemySpawner_Legacy.Required.NPCToReinforce.GetValueOrDefault(this) : 0;
        Might = EnemySpawner_Legacy.GetMight(Archetype, Reinforce);
    }

    public void Eat(IFood food, Action<bool, IFood>? endCallback) => Squad!.Eat(food, endCallback);

    public void RestoreHealthByFood(float healthDeltaPart) => DamageTaker.Heal(DamageTaker.MaxHealth * healthDeltaPart);

    public IEnumerable<IFood> GetEatQueue() => Squad!.GetEatQueue();

    protected override void OnCreate()
    {
        if (VfxTarget is not null) { VfxTargetToNPC.Add(VfxTarget, this); }
    }

    protected override void OnDestroy()
    {
        if (VfxTarget is not null) { VfxTargetToNPC.Remove(VfxTarget); }
    }
}
