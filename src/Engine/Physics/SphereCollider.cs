namespace Shoalkin.Engine;

/// <summary>A ball. On a stretched object its radius follows the largest scale.</summary>
public sealed class SphereCollider : VolumeCollider
{
    private float radius = 0.5f;

    public float Radius
    {
        get => radius;
        set { radius = value; Reshape(); }
    }

    private protected override RoundedBox Shape(Vector3 center, Quaternion rotation, Vector3 scale) =>
        new(center, radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
}
