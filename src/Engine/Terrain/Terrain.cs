namespace Shoalkin.Engine;

/// <summary>The ground of a scene. Its object stands at the field's low corner.</summary>
public sealed class Terrain : Component
{
    public required HeightField Field { get; init; }

    public Bounds WorldBounds
    {
        get
        {
            float lowest = float.MaxValue, highest = float.MinValue;
            foreach (float height in Field.Heights)
            {
                lowest = Math.Min(lowest, height);
                highest = Math.Max(highest, height);
            }
            var min = Transform.Position + new Vector3(0, lowest, 0);
            return Bounds.Between(min, Transform.Position + new Vector3(Field.Size.X, highest, Field.Size.Y));
        }
    }

    public float HeightAt(Vector3 place)
    {
        var origin = Transform.Position;
        return origin.Y + Field.HeightAt(place.X - origin.X, place.Z - origin.Z);
    }
}
