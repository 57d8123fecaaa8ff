/// <summary>Brings the parts of a creature of the older generation to life, and looks after its way of walking: its room, its braking, its jumps.</summary>
public sealed class NPCController : Component
{
    private EnemySpawner_Legacy.SpawnHandler? unspawnCallback;
    private List<IInitializable>? initializables;

    /// <summary>None until the body was ready for the first time.</summary>
    private float? startNavAgentRadius;

    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    public float ScaledNavAgentRadius => Agent.Radius * LargestScale;

    /// <summary>What it was when the body was first ready.</summary>
    public float StartScaledNavAgentRadius => (startNavAgentRadius ?? Agent.Radius) * LargestScale;

    /// <summary>It crosses a gap, or turns to do so.</summary>
    public bool IsTraversingNavLink => Jumper.IsTraversing;

    public bool IsJumping => Jumper.IsJumping;

    public float Acceleration => NPCManager_Legacy.Required.Acceleration.GetValue(Npc.Level);

    private NavAgent Agent => Npc.NavMeshAgent_Legacy;

    private GapJumper Jumper => field ??= new GapJumper(Agent);

    private float LargestScale
    {
        get
        {
            var scale = Transform.Scale;
            return Math.Max(scale.X, scale.Z);
        }
    }

    /// <param name="unspawnCallback">Called once, when it leaves the world.</param>
    public void Spawn(EnemySpawner_Legacy.SpawnHandler unspawnCallback)
    {
        Agent.CrossesLinks = false;
        Npc.Graphic.Initialized += RecalculateRadius;
        RecalculateRadius();
        AllySpawner.CompanionJoined += OnCompanionJoined;
        AllySpawner.CompanionLeft += OnCompanionLeft;
        this.unspawnCallback = unspawnCallback;
        Agent.Acceleration = Acceleration;
        foreach (var part in initializables ??= SceneObject.FindAllInChildren<IInitializable>(inactive: true))
        {
            part.Initialize();
        }
    }

    public void Unspawn()
    {
        Unsubscribe();
        Npc.Graphic.Initialized -= RecalculateRadius;
        Npc.Holder.UnholdAll();
        foreach (var part in SceneObject.Components)
        {
            if (part is IReleasable releasable) { releasable.Release(); }
        }
        StopTraverseNavLink();
        var callback = unspawnCallback;
        unspawnCallback = null;
        callback?.Invoke(Npc);
    }

    public void StopTraverseNavLink() => Jumper.Stop();

    /// <summary>Stops and turns to a point, to be called every frame. Says whether it looks there.</summary>
    public bool LookAt(Vector3 target, float deltaTime) => NavMeshAgentUtils.LookAt(Agent, target, Agent.AngularSpeed * deltaTime);

    protected override void OnUpdate()
    {
        if (Npc.DamageTaker.IsAlive) { Jumper.Update(Time.Delta, Npc.Squad?.MoveNavAreaMask ?? NavAreas.All, NPCManager_Legacy.Required.jumpExtraHeight); }
        else { Jumper.Fall(Time.Delta); }
        NavMeshAgentUtils.SlowDown(Agent, FamilyManager_Legacy.Required.stopDeceleration, Time.Delta);
    }

    protected override void OnDestroy()
    {
        if (!ApplicationQuittingChecker.IsQuitting) { Unsubscribe(); }
    }

    private void Unsubscribe()
    {
        AllySpawner.CompanionJoined -= OnCompanionJoined;
        AllySpawner.CompanionLeft -= OnCompanionLeft;
    }

    private void OnCompanionJoined(object? sender, AllySpawner.SquadEventArgs args)
    {
        if (args.squad == Npc.Squad) { RecalculateRadius(); }
    }

    private void OnCompanionLeft(object? sender, AllySpawner.CompanionLeftEventArgs args)
    {
        if (args.squad == Npc.Squad) { RecalculateRadius(); }
    }

    /// <summary>Companions leave the family its room.</summary>
    private void RecalculateRadius()
    {
        if (startNavAgentRadius is null && !Npc.Graphic.IsInitialized) { return; }
        float radius = startNavAgentRadius ??= Agent.Radius;
        float scale = Transform.Scale.X;
        Agent.Radius = Npc.Squad is { IsCompanion: true }
            ? Math.Clamp(radius * scale, 0, AllyManager.Required.CompanionMaxRadius / scale)
            : radius;
    }
}
