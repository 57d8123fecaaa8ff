/// <summary>Knows whether a creature stands in water, and whether it swims there.</summary>
public abstract class WaterFinder : Component, ISwimmer
{
    /// <summary>That of the creature where there is none.</summary>
    public virtual float WaterSurfaceY { get; private set; }

    public virtual float DepthPerc => NormalizedDepth * 100;

    public virtual bool IsSwimming { get; private set; }

    public abstract bool IsVisible { get; }

    public abstract LayerMask WaterLayerMask { get; }

    public virtual LayerMask ColliderLayerMask => PlayerManager_Legacy.Instance.ColliderLayerMask;

    /// <summary>As high above the feet as the water that it swims in.</summary>
    public abstract Transform SwimJoint { get; }

    public abstract Vector3 Position { get; }

    /// <summary>Of the water above its feet.</summary>
    public float Depth { get; private set; }

    public bool IsInWater => throw new NotImplementedException();

    /// <summary>From which depth on it swims.</summary>
    public float SwimDepth => SwimJoint.LocalPosition.Y * (SwimJoint.Parent?.Scale.Y ?? 1);

    public float NormalizedDepth => Math.Clamp(Depth / SwimDepth, 0, 1);
}
