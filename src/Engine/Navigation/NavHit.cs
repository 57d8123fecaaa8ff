namespace Shoalkin.Engine;

/// <summary>A point on the navigation mesh that was found near another one. The empty hit found nothing.</summary>
/// <param name="Distance">Between the two points, heights included.</param>
/// <param name="AreaMask">The bit of the area that the point lies in.</param>
public readonly record struct NavHit(Vector3 Position, float Distance, int AreaMask)
{
    public bool IsFound => AreaMask != 0;
}
