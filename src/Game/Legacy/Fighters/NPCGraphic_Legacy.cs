using Shoalkin.Engine.Graphics;

/// <summary>The visible body of a creature of the older generation. It falls the way the ground slopes, and darkens when it dies.</summary>
public sealed class NPCGraphic_Legacy : NavAgentGraphic, IReleasable
{
    /// <summary>The share of the way to where there is room that a dying one slides in a second.</summary>
    private const float slideRate = 4;

    /// <summary>Metres per second: a little more than others shove it, and it is not seen to jump.</summary>
    private const float fastestSlide = 6;

    /// <summary>So far away room is looked for, metres: thick trunks and rocks are in the way.</summary>
    private const float farthestSlide = 3;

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
        // Whoever turns into a body that stays is seen closely.
        bool isDying = CurLifeState == DamageTaker_Legacy.LifeState.Dying;
        if (isDying && !IsTraversingNavLink) { Slide(); }
        base.OnLateUpdate();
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
            // Where it slides to, the ground may slope another way.
            endDyingRotation = Quaternion.Slerp(endDyingRotation, FindPoseOnGround(), MathF.Min(slideRate * Time.Delta, 1));
            GraphicGO.Transform.Rotation = Quaternion.Slerp(startDyingRotation, endDyingRotation, dieAlignTimer.TimePassedNormalized);
            PrevRotation = GraphicGO.Transform.Rotation;
        }
        prevTime = Time.Now;
    }

    /// <summary>
    /// Its agent is off, and others push it: it would go into trunks, and stay as high as it was while the ground falls away.
    /// Within another body they would be one heap.
    /// </summary>
    private void Slide()
    {
        var way = NPCDeadBody.FindWayOff(MeshRenderer) + FindWayToRoom();
        var place = Transform.Position + (way * MathF.Min(slideRate * Time.Delta, 1));
        var step = (Navigation.FindNearest(place, farthestSlide, out var ground) ? ground.Position : place) - Transform.Position;
        Transform.Position += step.Normalized() * MathF.Min(step.Length(), fastestSlide * Time.Delta);
    }

    /// <summary>The level way off what is solid, for both ends of the body and its middle.</summary>
    private Vector3 FindWayToRoom()
    {
        var sum = Vector3.Zero;
        for (int end = -1; end <= 1; end++)
        {
            var far = MeshRenderer.WorldBounds.Center + (MeshRenderer.Transform.Forward * (end * 10));
            var place = BodyStick.NearestOn(MeshRenderer, far, out _);
            if (Navigation.FindNearest(place, farthestSlide, out var room)) { sum += (room.Position - place) with { Y = 0 }; }
        }
        return sum;
    }

    private Quaternion FindPoseOnGround() => FindLeaning(TargetHorRotation, 1, onlyPitch: false) * TargetHorRotation;

    private void OnChangeLifeState(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        if (newState != DamageTaker_Legacy.LifeState.Dying) { return; }
        // Others wear the same material, and this creature will again in its next life.
        if (Npc.IsEnemy) { MeshRenderer.OwnMaterial.Color = EnemyManager_Legacy.Required.deathEmissionColor; }
        startDyingRotation = GraphicGO.Transform.Rotation;
        endDyingRotation = FindPoseOnGround();
        dieAlignTimer.Restart();
    }
}
