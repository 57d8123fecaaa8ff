using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine;

/// <summary>
/// The ground of a scene, solid down to its lowest height. Its object stands at the field's low corner, neither turned
/// nor scaled. The heights are final once the terrain is active.
/// </summary>
public sealed class Terrain : SurfaceCollider
{
    private (float Lowest, float Highest)? range;

    public static ActiveList<Terrain> Active { get; } = new();

    public required HeightField Field { get; init; }

    /// <summary>Up to four kinds of ground.</summary>
    public IReadOnlyList<GroundLayer> Layers { get; init; } = [];

    /// <summary>
    /// How much of each layer shows where: red for the first, green, blue, opacity for the fourth. The picture is
    /// stretched over the whole field, its first pixel at the low corner. Without it the first layer covers everything.
    /// </summary>
    public Texture? Cover { get; init; }

    /// <summary>What the colours of all layers are multiplied by where, stretched as the cover is.</summary>
    public Texture? Tint { get; init; }

    public float HeightAt(Vector3 place)
    {
        var origin = Transform.Position;
        return origin.Y + Field.HeightAt(place.X - origin.X, place.Z - origin.Z);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Active.Add(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Active.Remove(this);
    }

    internal override void Measure(out Vector3 min, out Vector3 max)
    {
        var (lowest, highest) = range ??= Field.FindRange();
        min = Transform.Position + new Vector3(0, lowest, 0);
        max = Transform.Position + new Vector3(Field.Size.X, highest, Field.Size.Y);
    }

    internal override bool TryMeetRay(Vector3 origin, Vector3 direction, float length, out Impact impact)
    {
        impact = default;
        var start = origin - Transform.Position;
        if (!Field.TryMeetRay(start, direction, length, range!.Value, out impact.Distance)) { return false; }
        impact.Point = origin + (direction * impact.Distance);
        var place = impact.Point - Transform.Position;
        impact.Normal = Field.NormalAt(place.X, place.Z);
        return true;
    }

    private protected override void FindTriangles(Vector3 min, Vector3 max, List<Triangle> found) =>
        Field.FindTriangles(Transform.Position, min, max, found);

    private protected override Vector3 PointNear(Vector3 point)
    {
        var corner = Transform.Position;
        var far = corner + new Vector3(Field.Size.X, 0, Field.Size.Y);
        var place = Vector3.Clamp(point with { Y = 0 }, corner with { Y = 0 }, far with { Y = 0 });
        return place with { Y = HeightAt(place) };
    }

    private protected override float DepthAt(Vector3 point)
    {
        var local = point - Transform.Position;
        bool isAside = local.X < 0 || local.Z < 0 || local.X > Field.Size.X || local.Z > Field.Size.Y;
        return isAside ? 0 : MathF.Max(HeightAt(point) - point.Y, 0);
    }
}
