namespace Shoalkin.Engine;

/// <summary>A column with round ends along the object's own upward direction.</summary>
public sealed class CapsuleCollider : VolumeCollider
{
    private float radius = 0.5f;
    private float height = 2;

    public float Radius
    {
        get => radius;
        set { radius = value; Reshape(); }
    }

    /// <summary>The whole height, both ends included; never less than a ball of the radius.</summary>
    public float Height
    {
        get => height;
        set { height = value; Reshape(); }
    }

    private protected override RoundedBox Shape(Vector3 center, Quaternion rotation, Vector3 scale)
    {
        float worldRadius = radius * MathF.Max(scale.X, scale.Z);
        float straight = MathF.Max((height * scale.Y / 2) - worldRadius, 0);
        return new RoundedBox(center, new Vector3(0, straight, 0), rotation, worldRadius);
    }
}
