using Shoalkin.Engine.Graphics;

/// <summary>What is left of a creature of the older generation: it lies there for a while, then sinks into the ground.</summary>
public sealed class NPCDeadBody : Component
{
    /// <summary>Metres beside the body from which it is still within reach: as far as from what grows, or the wolf would eat that instead.</summary>
    private const float reach = 1.2f;

    /// <summary>Between two that touch, metres.</summary>
    private const float farthest = 4;

    private readonly Timer disappearingTimer = new(2, Timer.StartState.Full);
    private VisibilityControllerFactory visibilityControllerFactory = null!;
    private Timer lifeTimer = new();
    private Vector3 spawnPosition;
    private float buryDepth;
    private bool isBoss;
    private Action<NPCDeadBody>? unspawnCallback;

    /// <summary>All that lie about.</summary>
    public static List<NPCDeadBody> Instances { get; } = [];

    /// <summary>Grows and shrinks as the player comes and goes.</summary>
    public SceneObject GraphicGO { get; init; } = null!;

    public bool IsDisappearingStarted { get; private set; }

    /// <summary>The middle of the body, on the ground.</summary>
    public Vector3 Position { get; private set; }

    public MeshRenderer MeshRenderer => field ??= FindInChildren<MeshRenderer>(inactive: true)!;

    /// <summary>Lies there for whoever is hungry. Eaten up, the body goes.</summary>
    public Carcass? Meat => field ??= Find<Carcass>();

    /// <summary>How it died.</summary>
    public string? DieTrigger { get; private set; }

    private VisibilityController Switcher => field ??= visibilityControllerFactory.Create<ScaleVisibilityController>(
        new ScaleVisibilityController.InitializeArgs(
            static () => NPCManager_Legacy.Required.GraphicRange,
            FoodManager_Legacy.Required.ScaleEffectDuration,
            0,
            () => Transform.Position,
            static () => 1,
            GraphicGO));

    /// <summary>The level way on which somebody who falls comes to lie beside the others, or none.</summary>
    public static Vector3 FindWayOff(MeshRenderer falling)
    {
        var sum = Vector3.Zero;
        foreach (var body in Instances)
        {
            if ((body.Position - falling.Transform.Position).IsLonger(farthest)) { continue; }
            var way = BodyStick.WayBetween(body.MeshRenderer, falling, out float gap);
            if (gap < 0) { sum -= way * gap; }
        }
        return sum;
    }

    public void Construct(VisibilityControllerFactory visibilityControllerFactory) => this.visibilityControllerFactory = visibilityControllerFactory;

    /// <param name="npc">Whose body it is.</param>
    /// <param name="bakedMesh">The body in the pose in which it died. It is released with the remains.</param>
    /// <param name="isBoss">Stays until the next boss comes.</param>
    /// <param name="unspawnCallback">Called when nothing is left of it.</param>
    public void Spawn(NPC_Legacy npc, Mesh bakedMesh, bool isBoss, Action<NPCDeadBody> unspawnCallback)
    {
        this.isBoss = isBoss;
        this.unspawnCallback = unspawnCallback;
        Transform.LocalScale = npc.MeshRenderer.Transform.Scale;
        MeshRenderer.Mesh = bakedMesh;
        MeshRenderer.Material = npc.MeshRenderer.Material;
        MeshRenderer.Pressure = 1;
        DieTrigger = npc.DamageTaker.LastDieTrigger;
        lifeTimer = new Timer(
            FoodManager_Legacy.Required.DropUnspawnTime,
            EnemyManager_Legacy.Required.buryBodyStartInstantly ? Timer.StartState.Expired : Timer.StartState.Full);
        disappearingTimer.Interval = EnemyManager_Legacy.Required.buryTime;
        IsDisappearingStarted = false;
        if (isBoss) { EnemySpawner_Legacy.BossDataSpawned += OnBossDataSpawned; }
        Switcher.SetStateInstantly(true);

        var bounds = MeshRenderer.WorldBounds;
        Position = bounds.Center - new Vector3(0, bounds.Extents.Y, 0);
        if (FindInChildren<CapsuleCollider>(inactive: true) is { } trigger)
        {
            trigger.Center = Transform.ToLocal(bounds.Center with { Y = Transform.Position.Y });
            // Of a bear one may eat at its head, too.
            trigger.Radius = (MathF.Max(bounds.Extents.X, bounds.Extents.Z) + reach) / Transform.LocalScale.X;
        }
        Instances.Add(this);
        spawnPosition = Transform.Position;
        buryDepth = bounds.Size.Y;
        // Nobody eats a friend.
        if (!npc.IsEnemy || Meat is not { } meat) { return; }
        meat.ChangeFoodAmount(1 + (int)MathF.Max(bounds.Size.X, bounds.Size.Z) - meat.CurFoodAmount);
        meat.ChangeActiveState(true);
    }

    public void Unspawn()
    {
        Forget();
        var callback = unspawnCallback;
        unspawnCallback = null;
        callback?.Invoke(this);
    }

    protected override void OnUpdate()
    {
        lifeTimer.Tick(Time.Delta);
        Switcher.Update(Time.Delta);
        if (isBoss) { return; }
        if (!IsDisappearingStarted)
        {
            if (Switcher.CurIsVisible && !lifeTimer.Expired && Meat is not { IsActive: true, CurFoodAmount: 0 }) { return; }
            disappearingTimer.Restart();
            IsDisappearingStarted = true;
            Meat?.ChangeActiveState(false);
        }
        disappearingTimer.Tick(Time.Delta);
        Transform.Position = spawnPosition - new Vector3(0, buryDepth * disappearingTimer.TimePassedNormalized, 0);
        MeshRenderer.Pressure = 1 - disappearingTimer.TimePassedNormalized;
        if (disappearingTimer.Expired) { Unspawn(); }
    }

    protected override void OnDestroy() => Forget();

    private void Forget()
    {
        Instances.Remove(this);
        EnemySpawner_Legacy.BossDataSpawned -= OnBossDataSpawned;
        if (unspawnCallback is null) { return; }
        MeshRenderer.Mesh?.Release();
        MeshRenderer.Mesh = null;
    }

    private void OnBossDataSpawned(object? sender, EventArgs args) => Unspawn();
}
