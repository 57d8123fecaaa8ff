using Shoalkin.Engine.Graphics;

/// <summary>The visible body of a creature of the older generation.</summary>
public sealed class NPCGraphic_Legacy : NavAgentGraphic, IReleasable
{
    /// <summary>The body is ready, in its material and size.</summary>
    public event Action? Initialized;

    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    public override bool IsVisible => Npc.Squad is { IsVisible: true };

    public override SkinnedMeshRenderer MeshRenderer => Npc.MeshRenderer;

    public override bool Align => true;

    public override float AlignLerp => 0.1f;

    public override float MaxAlignAngle => 10;

    public override bool AlignOnlyPitch => true;

    public override float RotationSpeed => Npc.Squad is { IsInCombat: true } or { IsEscaping: true }
        ? NPCManager_Legacy.Instance.RotationSpeedFight
        : NPCManager_Legacy.Instance.RotationSpeed;

    public override LayerMask ColliderLayerMask => PlayerManager_Legacy.Instance.ColliderLayerMask;

    public override Timer UpdateGroundDataTimer { get; } = new(0.2f, Timer.StartState.Expired);

    public override float GroundingLerp => 4;

    public override WaterFinder WaterFinder => Npc.WaterFinder;

    public override SceneObject GraphicGO => Npc.GraphicGO;

    public override NavAgent NavMeshAgent => Npc.NavMeshAgent_Legacy;

    public override DamageTaker_Legacy.LifeState CurLifeState => Npc.DamageTaker.CurLifeState;

    public override bool IsTraversingNavLink => Npc.StateController.IsTraversingNavLink;

    public bool IsInitialized { get; private set; }

    /// <summary>The creature's own, before its kind's.</summary>
    public Vector3 DefaultScale { get; private set; } = Vector3.One;

    public void Release() => throw new NotImplementedException();

    protected override void OnGraphicInitialize(bool isFirstInitialization) => throw new NotImplementedException();

    protected override void OnGraphicDestroy() { }
}
