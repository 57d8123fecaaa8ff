/*
 * Describes itself to its base class as a RoundedBox with radius 0, and reports size changes
 * through Reshape.
 */
namespace Shoalkin.Engine;

/// <summary>A box that turns with its object.</summary>
public sealed class BoxCollider : VolumeCollider
{
    private Vector3 size = Vector3.One;

    public Vector3 Size
    {
        get => size;
        set { size = value; Reshape(); }
    }

    /// <summary>
    /// Extents are half sizes: size 2 at scale 3 gives 3.
    /// </summary>
    private protected override RoundedBox Shape(Vector3 center, Quaternion rotation, Vector3 scale) =>
        new(center, size * scale / 2, rotation, 0);
}
