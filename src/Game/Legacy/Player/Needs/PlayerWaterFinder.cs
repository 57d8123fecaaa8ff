/// <summary>Knows what water the player can reach, and whether it wades or swims.</summary>
public sealed class PlayerWaterFinder : Component, IInitializable, ISwimmer
{
    /// <summary>Water is looked for from so high above the feet, and as far below.</summary>
    private const float searchHeight = 20;

    /// <summary>So much shallower it still swims.</summary>
    private const float tolerance = 0.01f;

    /// <summary>Metres that a thirsty wolf goes to the water by itself, and by which that may lie lower.</summary>
    private const float nearShore = 1.3f, bank = 0.8f;

    private Player_Legacy player = null!;
    private VFXEffect? swimVfx;

    public delegate void WaterEventHandler(Water water);

    public static event Action? updateNearWaterEvent;

    public static event WaterEventHandler? addNearWaterEvent;

    public static event WaterEventHandler? removeNearWaterEvent;

    public static event Action? SwimStateChanged;

    public static event EventHandler? InWaterStateChanged;

    public static event EventHandler? EnteredWater;

    /// <summary>It came into water in which it cannot stand.</summary>
    public static event EventHandler? FellIntoWater;

    /// <summary>Whatever the body touches, the first met first.</summary>
    public List<Water> NearWater { get; } = [];

    /// <summary>The water that the player is in; both are missing on land.</summary>
    public (Water? Water, Collider? Collider) SwimmingWater { get; private set; }

    public bool IsInWater => SwimmingWater.Water.Exists() || SwimmingWater.Collider.Exists();

    public bool IsSwimming { get; private set; }

    /// <summary>Of the water above its feet.</summary>
    public float Depth { get; private set; }

    /// <summary>On land that of the feet.</summary>
    public float WaterSurfaceY { get; private set; }

    /// <summary>From which depth on it swims.</summary>
    public float SwimDepth => player.SwimJoint.LocalPosition.Y * (player.SwimJoint.Parent?.Scale.Y ?? 1);

    public float NormalizedDepth => Math.Clamp(Depth / SwimDepth, 0, 1);

    public float DepthPerc => NormalizedDepth * 100;

    /// <summary>The water's edge, if its body does not touch it yet and a thirsty wolf has only a step to go there.</summary>
    public Vector3? Shore { get; private set; }

    /// <summary>Nobody drinks from a swamp.</summary>
    public bool HasDrinkWater => Shore is not null || TouchesDrinkWater;

    /// <summary>By a spell, its feet are on the water and not in it.</summary>
    public bool IsWalkingOnWater => IsInWater && Tuning.waterWalking > 0.5f;

    public Vector3 Position => Transform.Position;

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Required;

    private bool TouchesDrinkWater => NearWater.Exists(static water => !water.IsSwamp);

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        UpdateSwimming();
        player.TriggerEvents.TriggerEntered += OnTriggerEntered;
        player.TriggerEvents.TriggerExited += OnTriggerExited;
        PlayerCollider.CollisionCollidersChanged += OnCollisionCollidersChanged;
    }

    protected override void OnUpdate()
    {
        if (player is null) { return; }
        CheckWater();
        UpdateSwimming();
        Shore = player.Drinker is { IsThirsty: true } && !IsInWater && !TouchesDrinkWater ? FindShore() : null;
    }

    protected override void OnDestroy()
    {
        PlayerCollider.CollisionCollidersChanged -= OnCollisionCollidersChanged;
        if (player is null || !player.TriggerEvents.Exists()) { return; }
        player.TriggerEvents.TriggerEntered -= OnTriggerEntered;
        player.TriggerEvents.TriggerExited -= OnTriggerExited;
    }

    /// <summary>It would have to swim there.</summary>
    /// <param name="place">Below the surface, unless it is on land or on a bridge.</param>
    public bool IsDeepAt(Vector3 place) =>
        Tuning.waterWalking < 0.5f
        && Physics.CastRay(place + new Vector3(0, searchHeight, 0), -Vector3.UnitY, searchHeight * 2, Tuning.WaterLayerMask, out var surface, triggers: true)
        && surface.Point.Y > place.Y
        && !Physics.CastRay(surface.Point, -Vector3.UnitY, SwimDepth, Tuning.ColliderLayerMask, out _);

    private void CheckWater()
    {
        bool wasInWater = IsInWater;
        FindWater();
        if (IsInWater == wasInWater) { return; }
        InWaterStateChanged?.Invoke(this, EventArgs.Empty);
        UpdateSwimVfx();
        UpdateSwimming();
        if (!IsInWater) { return; }
        EnteredWater?.Invoke(this, EventArgs.Empty);
        if (!CanStand()) { FellIntoWater?.Invoke(this, EventArgs.Empty); }
    }

    private void FindWater()
    {
        var top = Position + new Vector3(0, searchHeight, 0);
        bool isHit = Physics.CastRay(top, -Vector3.UnitY, searchHeight * 2, Tuning.WaterLayerMask, out var hit, triggers: true);
        if (!isHit || hit.Point.Y <= Position.Y) { SwimmingWater = default; }
        else if (Water.ColliderToWater.TryGetValue(hit.Collider, out var water)) { SwimmingWater = (water, hit.Collider); }
    }

    /// <summary>Ahead of it first, then farther and farther aside.</summary>
    private Vector3? FindShore()
    {
        if (!Physics.AnyInSphere(Position, nearShore + bank, Tuning.WaterLayerMask, triggers: true)) { return null; }
        var ahead = (player.Movement.Forward with { Y = 0 }).Normalized();
        for (int turn = 0; turn < 12; turn++)
        {
            var way = ahead.Rotate((turn + 1) / 2 * (turn % 2 == 0 ? 30 : -30), Vector3.UnitY);
            if (FindDrinkWater(way * nearShore) is not { } water) { continue; }
            for (float distance = 0.1f; distance < nearShore; distance += 0.1f)
            {
                if (FindDrinkWater(way * distance) is { } edge) { return edge; }
            }
            return water;
        }
        return null;
    }

    /// <returns>Its surface, unless there is ground above that.</returns>
    private Vector3? FindDrinkWater(Vector3 way)
    {
        var top = Position + way + new Vector3(0, bank, 0);
        bool isHit = Physics.CastRay(top, -Vector3.UnitY, bank * 2, Tuning.WaterLayerMask | Tuning.ColliderLayerMask, out var hit, triggers: true);
        return isHit && TryGetWater(hit.Collider, out var water) && !water.IsSwamp ? hit.Point : null;
    }

    private bool CanStand() =>
        Depth < SwimDepth && Physics.CastRay(Position, -Vector3.UnitY, SwimDepth - Depth, Tuning.ColliderLayerMask, out _);

    private void UpdateSwimming()
    {
        bool wasSwimming = IsSwimming;
        WaterSurfaceY = SwimmingWater.Water is { } water ? water.SurfaceY : Position.Y;
        Depth = WaterSurfaceY - Position.Y;
        IsSwimming = IsInWater && Depth >= SwimDepth - tolerance;
        if (IsSwimming != wasSwimming) { SwimStateChanged?.Invoke(); }
    }

    private void UpdateSwimVfx()
    {
        bool isPlaying = swimVfx is { IsPlaying: true, IsStopping: false };
        if (isPlaying == IsInWater) { return; }
        if (IsInWater) { swimVfx = player.VfxTarget.Apply(VFXManager_Legacy.Required.SwimVfxTemplate); }
        else
        {
            swimVfx!.Stop();
            swimVfx = null;
        }
    }

    private void OnTriggerEntered(object? sender, TriggerEventArgs args)
    {
        if (!TryGetWater(args.OtherCollider, out var water)) { return; }
        if (!NearWater.Contains(water)) { NearWater.Add(water); }
        addNearWaterEvent?.Invoke(water);
        updateNearWaterEvent?.Invoke();
    }

    private void OnTriggerExited(object? sender, TriggerEventArgs args)
    {
        if (!TryGetWater(args.OtherCollider, out var water)) { return; }
        NearWater.Remove(water);
        removeNearWaterEvent?.Invoke(water);
        updateNearWaterEvent?.Invoke();
    }

    private static bool TryGetWater(Collider collider, out Water water)
    {
        water = Tuning.WaterLayerMask.Contains(collider.SceneObject.Layer) ? collider.Find<Water>()! : null!;
        return water is not null;
    }

    private void OnCollisionCollidersChanged(object? sender, EventArgs args) => UpdateSwimVfx();
}
