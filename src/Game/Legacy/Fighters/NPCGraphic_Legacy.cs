using Shoalkin.Engine.Graphics;

/// <summary>The visible body of a creature of the older generation. It falls the way the ground slopes, and darkens when it dies.</summary>
public sealed class NPCGraphic_Legacy : NavAgentGraphic, IReleasable
{
    /// <summary>The share of the way off another body on which a dying one slides in a second.</summary>
    private const float slideRate = 4;

    public float groundingLerp = 4;
    public bool align = true;
    public bool alignOnlyPitch = true;
    public float alignLerp = 0.1f;
    public float maxAlignAngle = 10;

    private readonly Timer dieAlignTimer = new(0.5f, Timer.StartState.Full);
    private Material? defaultMaterial;
    private Quaternion startDyingRotation;
    private Quaternion endDyingRotation;
    private float prevTime;
    private bool isDetailForced;

    /// <summary>The body is ready, in its material and size.</summary>
    public event Action? Initialized;

    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    public override bool IsVisible => Npc.Squad is { IsVisible: true };

    public override SkinnedMeshRenderer MeshRenderer => Npc.MeshRenderer;

    public override bool Align => align;

    public override float AlignLerp => alignLerp;

    public override float MaxAlignAngle => maxAlignAngle;

    public override bool AlignOnlyPitch => alignOnlyPitch;

    public override float RotationSpeed => Npc.Squad is { IsInCombat: true } or { IsEscaping: true }
        ? NPCManager_Legacy.Required.RotationSpeedFight
        : NPCManager_Legacy.Required.RotationSpeed;

    public override LayerMask ColliderLayerMask => PlayerManager_Legacy.Required.ColliderLayerMask;

    public override bool IsHarmless => Npc.Squad is not { IsEnemy: true };

    public override Timer UpdateGroundDataTimer { get; } = new(0.2f, Timer.StartState.Expired);

    public override float GroundingLerp => groundingLerp;

    public override WaterFinder WaterFinder => Npc.WaterFinder;

    public override SceneObject GraphicGO => Npc.GraphicGO;

    public override NavAgent NavMeshAgent => Npc.NavMeshAgent_Legacy;

    public override DamageTaker_Legacy.LifeState CurLifeState => Npc.DamageTaker.CurLifeState;

    public override bool IsTraversingNavLink => Npc.StateController.IsTraversingNavLink;

    public bool IsInitialized { get; private set; }

    /// <summary>The creature's own, before its kind's.</summary>
    public Vector3 DefaultScale { get; private set; } = Vector3.One;

    public void Release()
    {
        Npc.DamageTaker.changeLifeStateEvent -= OnChangeLifeState;
        IsInitialized = false;
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        // Whoever turns into a body that stays is seen closely.
        bool isDying = CurLifeState == DamageTaker_Legacy.LifeState.Dying;
        // Within each other they would be one heap.
        if (isDying) { Transform.Position += NPCDeadBody.FindWayOff(MeshRenderer) * MathF.Min(slideRate * Time.Delta, 1); }
        if (isDying == isDetailForced || LevelOfDetail is null) { return; }
        isDetailForced = isDying;
        if (isDying) { LevelOfDetail.Force(0); }
        else { LevelOfDetail.SwitchByDistance(); }
    }

    protected override void OnGraphicInitialize(bool isFirstInitialization)
    {
        if (isFirstInitialization)
        {
            defaultMaterial = MeshRenderer.Material;
            DefaultScale = Transform.LocalScale;
        }
        prevTime = Time.Now;
        MeshRenderer.Material = Npc.Material ?? defaultMaterial!;
        Transform.LocalScale = DefaultScale * Npc.ScaleMult;
        Npc.DamageTaker.changeLifeStateEvent += OnChangeLifeState;
        IsInitialized = true;
        Initialized?.Invoke();
    }

    protected override void OnGraphicDestroy() => Npc.DamageTaker.changeLifeStateEvent -= OnChangeLifeState;

    protected override void UpdateRotation(float alignLerp, bool instantHorRot)
    {
        if (CurLifeState == DamageTaker_Legacy.LifeState.Alive)
        {
            base.UpdateRotation(alignLerp, instantHorRot);
            MeshRenderer.Pressure = 0;
        }
        else
        {
            // It went on falling while nobody saw it.
            dieAlignTimer.Tick(Time.Now - prevTime);
            MeshRenderer.Pressure = dieAlignTimer.TimePassedNormalized;
            GraphicGO.Transform.Rotation = Quaternion.Slerp(startDyingRotation, endDyingRotation, dieAlignTimer.TimePassedNormalized);
            PrevRotation = GraphicGO.Transform.Rotation;
        }
        prevTime = Time.Now;
    }

    private void OnChangeLifeState(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        if (newState != DamageTaker_Legacy.LifeState.Dying) { return; }
        // Others wear the same material, and this creature will again in its next life.
        if (Npc.IsEnemy) { MeshRenderer.OwnMaterial.Color = EnemyManager_Legacy.Required.deathEmissionColor; }
        startDyingRotation = GraphicGO.Transform.Rotation;
        endDyingRotation = FindLeaning(TargetHorRotation, 1, onlyPitch: false) * TargetHorRotation;
        dieAlignTimer.Restart();
    }
}
