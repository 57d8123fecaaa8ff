using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine;

/// <summary>The ground of a scene. Its object stands at the field's low corner.</summary>
public sealed class Terrain : Component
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

    public Bounds WorldBounds
    {
        get
        {
            var (lowest, highest) = range ??= FindRange();
            var corner = Transform.Position;
            return Bounds.Between(corner + new Vector3(0, lowest, 0), corner + new Vector3(Field.Size.X, highest, Field.Size.Y));
        }
    }

    public float HeightAt(Vector3 place)
    {
        var origin = Transform.Position;
        return origin.Y + Field.HeightAt(place.X - origin.X, place.Z - origin.Z);
    }

    protected override void OnEnable() => Active.Add(this);

    protected override void OnDisable() => Active.Remove(this);

    private (float Lowest, float Highest) FindRange()
    {
        float lowest = float.MaxValue, highest = float.MinValue;
        foreach (float height in Field.Heights)
        {
            lowest = Math.Min(lowest, height);
            highest = Math.Max(highest, height);
        }
        return (lowest, highest);
    }
}
