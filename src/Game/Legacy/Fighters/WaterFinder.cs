/// <summary>Knows whether a creature stands in water, and whether it swims there.</summary>
public abstract class WaterFinder : Component, ISwimmer
{
    /// <summary>Water is looked for from so high above the feet, and as far below.</summary>
    private const float searchHeight = 2;

    private readonly Timer checkWaterTimer = new(0.2f, Timer.StartState.Expired);
    private Collider? waterCollider;
    private VFXEffect? swimVfx;
    private bool prevIsVisible;

    /// <summary>That of the creature where there is none.</summary>
    public float WaterSurfaceY { get; private set; }

    public float DepthPerc => NormalizedDepth * 100;

    public bool IsSwimming { get; private set; }

    public abstract bool IsVisible { get; }

    public abstract LayerMask WaterLayerMask { get; }

    public virtual LayerMask ColliderLayerMask => PlayerManager_Legacy.Required.ColliderLayerMask;

    /// <summary>As high above the feet as the water that it swims in.</summary>
    public abstract Transform SwimJoint { get; }

    public abstract Vector3 Position { get; }

    /// <summary>Of the water above its feet.</summary>
    public float Depth { get; private set; }

    public bool IsInWater => waterCollider.Exists();

    /// <summary>From which depth on it swims.</summary>
    public float SwimDepth => SwimJoint.LocalPosition.Y * (SwimJoint.Parent?.Scale.Y ?? 1);

    public float NormalizedDepth => Math.Clamp(Depth / SwimDepth, 0, 1);

    protected override void OnUpdate()
    {
        if (IsVisible)
        {
            checkWaterTimer.Tick(Time.Delta);
            if (checkWaterTimer.Expired || !prevIsVisible || IsInWater)
            {
                checkWaterTimer.Restart();
                CheckWater();
            }
            UpdateSwimming();
        }
        prevIsVisible = IsVisible;
    }

    private void CheckWater()
    {
        bool wasInWater = IsInWater;
        waterCollider = FindWater();
        if (IsInWater == wasInWater) { return; }
        var anchor = Find<VFXTarget>();
        if (IsInWater)
        {
            swimVfx = anchor?.Apply(VFXManager_Legacy.Required.SwimVfxTemplate);
            return;
        }
        // It may be with somebody else by now.
        if (swimVfx?.Target == anchor) { swimVfx?.Stop(); }
        swimVfx = null;
    }

    /// <summary>Water under a bridge does not count.</summary>
    private Collider? FindWater()
    {
        var top = Transform.Position + new Vector3(0, searchHeight, 0);
        if (!Physics.CastRay(top, -Vector3.UnitY, searchHeight * 2, WaterLayerMask, out var water, triggers: true)) { return null; }
        var ground = new LayerMask(ColliderLayerMask.Bits & ~WaterLayerMask.Bits);
        return Physics.CastRay(top, -Vector3.UnitY, water.Distance, ground, out _) ? null : water.Collider;
    }

    private void UpdateSwimming()
    {
        WaterSurfaceY = IsInWater ? waterCollider!.Transform.Position.Y : Position.Y;
        Depth = IsInWater ? WaterSurfaceY - Position.Y : 0;
        IsSwimming = IsInWater && Depth >= SwimDepth;
    }
}
