/// <summary>Somebody whose swimming can be seen.</summary>
public interface ISwimmer
{
    float WaterSurfaceY { get; }

    /// <summary>How deep it stands in water, in percent of the depth in which it swims.</summary>
    float DepthPerc { get; }

    bool IsSwimming { get; }

    Vector3 Position { get; }
}
