namespace Tovik;

/// <summary>A box that is turned.</summary>
public readonly record struct OrientedBoundingBox(Vector3 center, Vector3 size, Quaternion rotation)
{
    private readonly Bounds bounds = new(Vector3.Zero, size);
    private readonly Quaternion inverseRotation = Quaternion.Inverse(rotation);

    public Vector3 WorldToLocal(Vector3 position) => Vector3.Transform(position - center, inverseRotation);

    /// <summary>Faces count as inside.</summary>
    public bool Contains(Vector3 point) => bounds.Contains(WorldToLocal(point));

    /// <param name="origin">Where the ray begins.</param>
    /// <param name="direction">Of any length.</param>
    /// <param name="distance">How far the ray goes until it enters the box.</param>
    public bool IntersectRay(Vector3 origin, Vector3 direction, out float distance) =>
        bounds.MeetsRay(WorldToLocal(origin), Vector3.Transform(direction, inverseRotation).Normalized(), out distance);
}
