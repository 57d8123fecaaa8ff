namespace Shoalkin.Engine;

/// <summary>What an obstacle takes out of the mesh: a rectangle with round corners, in cells.</summary>
/// <param name="Along">Direction of the rectangle's first side.</param>
/// <param name="Extents">Half the lengths of its sides; a circle has none.</param>
/// <param name="Radius">How far the hole reaches beyond the rectangle.</param>
internal readonly record struct NavHole(Vector2 Center, Vector2 Along, Vector2 Extents, float Radius)
{
    /// <summary>No part of the hole is farther from its middle, along either axis.</summary>
    public float Reach => Extents.Length() + Radius;

    public bool Contains(Vector2 place)
    {
        var offset = place - Center;
        var inside = new Vector2(Vector2.Dot(offset, Along), Vector2.Dot(offset, new Vector2(-Along.Y, Along.X)));
        return Vector2.Max(Vector2.Abs(inside) - Extents, Vector2.Zero).LengthSquared() < Radius * Radius;
    }

    /// <summary>Whether another hole is so much like this one that the mesh need not change.</summary>
    public bool IsNear(NavHole other) =>
        Vector2.DistanceSquared(Center, other.Center) < 0.1f && Vector2.Dot(Along, other.Along) > 0.999f
        && Vector2.DistanceSquared(Extents, other.Extents) < 0.01f && MathF.Abs(Radius - other.Radius) < 0.1f;
}
