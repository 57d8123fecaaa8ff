namespace Shoalkin.Content;

/// <summary>Chance that belongs to places in space: the same place always gets the same number.</summary>
internal static class Noise
{
    /// <summary>Smooth hills and hollows, 0..1, about one to a unit.</summary>
    public static float At(Vector3 place)
    {
        var (x, y, z) = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y), (int)MathF.Floor(place.Z));
        var part = place - new Vector3(x, y, z);
        part = part * part * (new Vector3(3) - (2 * part));
        float Edge(int dy, int dz) => Mix(Corner(x, y + dy, z + dz), Corner(x + 1, y + dy, z + dz), part.X);
        return Mix(Mix(Edge(0, 0), Edge(1, 0), part.Y), Mix(Edge(0, 1), Edge(1, 1), part.Y), part.Z);
    }

    /// <summary>Hills with smaller hills on them, 0..1.</summary>
    public static float Rough(Vector3 place) =>
        (At(place) * 0.57f) + (At((place * 2.03f) + new Vector3(17.3f)) * 0.29f) + (At((place * 4.11f) + new Vector3(5.7f)) * 0.14f);

    /// <summary>Points strewn about, one to a unit of space.</summary>
    /// <returns>The distances to the nearest and to the second nearest, and a number that belongs to the nearest.</returns>
    public static (float Nearest, float Second, float Number) Cells(Vector3 place)
    {
        var (x, y, z) = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y), (int)MathF.Floor(place.Z));
        float nearest = float.MaxValue, second = float.MaxValue, number = 0;
        for (int dx = -1; dx <= 1; dx++)
        {
            for (int dy = -1; dy <= 1; dy++)
            {
                for (int dz = -1; dz <= 1; dz++)
                {
                    uint hash = Hash(x + dx, y + dy, z + dz);
                    var point = new Vector3(x + dx, y + dy, z + dz) + (new Vector3(hash & 1023, (hash >> 10) & 1023, (hash >> 20) & 1023) / 1023);
                    float distance = Vector3.DistanceSquared(point, place);
                    if (distance < nearest) { (second, nearest, number) = (nearest, distance, (hash >> 7 & 255) / 255f); }
                    else if (distance < second) { second = distance; }
                }
            }
        }
        return (MathF.Sqrt(nearest), MathF.Sqrt(second), number);
    }

    private static float Corner(int x, int y, int z) => (Hash(x, y, z) & 0xFFFF) / 65535f;

    private static uint Hash(int x, int y, int z)
    {
        uint hash = ((uint)x * 0x8DA6B343u) ^ ((uint)y * 0xD8163841u) ^ ((uint)z * 0xCB1AB31Fu);
        hash = (hash ^ (hash >> 15)) * 0x2C1B3C6Du;
        hash = (hash ^ (hash >> 12)) * 0x297A2D39u;
        return hash ^ (hash >> 15);
    }

    private static float Mix(float a, float b, float part) => a + ((b - a) * part);
}
