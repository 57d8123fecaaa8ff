namespace Shoalkin.Engine.Interface;

/// <summary>
/// A shape within a rectangle, to be kept as distances instead of colours: so it stays sharp at every size, and can get
/// outlines, soft edges and shadows while it is drawn.
/// </summary>
public sealed class DistanceField(Shape shape, Rect bounds, float texelsPerUnit)
{
    public Shape Shape { get; } = shape;

    public Rect Bounds { get; } = bounds;

    public float TexelsPerUnit { get; } = texelsPerUnit;

    /// <summary>How far from the edge distances are known, in the shape's units.</summary>
    public float Reach => FieldAtlas.Spread / TexelsPerUnit;
}
