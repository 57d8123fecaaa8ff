using System.Runtime.CompilerServices;

namespace Shoalkin.Content;

/// <summary>
/// Chance that belongs to places in space: the same place always gets the same number. The reef has its hills from here,
/// so other numbers would make another reef.
/// </summary>
internal static class Noise
{
    // Textures ask for millions of these while the program starts, when the runtime has not yet sped up what is called often.
    private const MethodImplOptions Fast = MethodImplOptions.AggressiveOptimization;

    /// <summary>Smooth hills and hollows, 0..1, about one to a unit.</summary>
    [MethodImpl(Fast)]
    public static float At(Vector3 place)
    {
        float floorX = MathF.Floor(place.X), floorY = MathF.Floor(place.Y), floorZ = MathF.Floor(place.Z);
        int x = (int)floorX, y = (int)floorY, z = (int)floorZ;
        float partX = place.X - floorX, partY = place.Y - floorY, partZ = place.Z - floorZ;
        partX *= partX * (3 - (2 * partX));
        partY *= partY * (3 - (2 * partY));
        partZ *= partZ * (3 - (2 * partZ));
        float near = Mix(Mix(Corner(x, y, z), Corner(x + 1, y, z), partX), Mix(Corner(x, y + 1, z), Corner(x + 1, y + 1, z), partX), partY);
        float far = Mix(Mix(Corner(x, y, z + 1), Corner(x + 1, y, z + 1), partX), Mix(Corner(x, y + 1, z + 1), Corner(x + 1, y + 1, z + 1), partX), partY);
        return Mix(near, far, partZ);
    }

    /// <summary>Hills with smaller hills on them, 0..1.</summary>
    [MethodImpl(Fast)]
    public static float Rough(Vector3 place) =>
        (At(place) * 0.57f) + (At((place * 2.03f) + new Vector3(17.3f)) * 0.29f) + (At((place * 4.11f) + new Vector3(5.7f)) * 0.14f);

    /// <summary>Points strewn about, one to a unit of space.</summary>
    /// <returns>
    /// The distance to the nearest, exact up to half a unit and never less than that beyond, and a number that belongs to it.
    /// </returns>
    [MethodImpl(Fast)]
    public static (float Distance, float Number) Nearest(Vector3 place)
    {
        int x = (int)MathF.Floor(place.X - 0.5f), y = (int)MathF.Floor(place.Y - 0.5f), z = (int)MathF.Floor(place.Z - 0.5f);
        float nearest = float.MaxValue, number = 0;
        for (int cell = 0; cell < 8; cell++)
        {
            var (cellX, cellY, cellZ) = (x + (cell & 1), y + ((cell >> 1) & 1), z + (cell >> 2));
            var point = PointIn(cellX, cellY, cellZ);
            float wayX = cellX + point.X - place.X, wayY = cellY + point.Y - place.Y, wayZ = cellZ + point.Z - place.Z;
            float distance = (wayX * wayX) + (wayY * wayY) + (wayZ * wayZ);
            if (distance < nearest) { (nearest, number) = (distance, point.W); }
        }
        return (MathF.Sqrt(nearest), number);
    }

    /// <summary>How much nearer the nearest of those points is than the next: 0 on the borders between them.</summary>
    [MethodImpl(Fast)]
    public static float Border(Vector3 place)
    {
        int x = (int)MathF.Floor(place.X), y = (int)MathF.Floor(place.Y), z = (int)MathF.Floor(place.Z);
        float nearest = float.MaxValue, second = float.MaxValue;
        // From the middle outwards, so that most of the cells further off need no look.
        for (int layer = 0; layer < 3; layer++)
        {
            int cellZ = z + (layer == 2 ? -1 : layer);
            float toLayer = layer == 0 ? 0 : layer == 1 ? cellZ - place.Z : place.Z - z;
            if (toLayer * toLayer > second) { continue; }
            for (int row = 0; row < 3; row++)
            {
                int cellY = y + (row == 2 ? -1 : row);
                float toRow = row == 0 ? 0 : row == 1 ? cellY - place.Y : place.Y - y;
                if ((toLayer * toLayer) + (toRow * toRow) > second) { continue; }
                for (int cellX = x - 1; cellX <= x + 1; cellX++)
                {
                    var point = PointIn(cellX, cellY, cellZ);
                    float wayX = cellX + point.X - place.X, wayY = cellY + point.Y - place.Y, wayZ = cellZ + point.Z - place.Z;
                    float distance = (wayX * wayX) + (wayY * wayY) + (wayZ * wayZ);
                    if (distance < nearest) { (second, nearest) = (nearest, distance); }
                    else if (distance < second) { second = distance; }
                }
            }
        }
        return MathF.Sqrt(second) - MathF.Sqrt(nearest);
    }

    /// <summary>The point of a cell, and a number that belongs to it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector4 PointIn(int x, int y, int z)
    {
        uint hash = Hash(x, y, z);
        return new Vector4(hash & 1023, (hash >> 10) & 1023, (hash >> 20) & 1023, (hash >> 7) & 1023) / 1023;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float Corner(int x, int y, int z) => (Hash(x, y, z) & 0xFFFF) / 65535f;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Hash(int x, int y, int z)
    {
        uint hash = ((uint)x * 0x8DA6B343u) ^ ((uint)y * 0xD8163841u) ^ ((uint)z * 0xCB1AB31Fu);
        hash = (hash ^ (hash >> 15)) * 0x2C1B3C6Du;
        hash = (hash ^ (hash >> 12)) * 0x297A2D39u;
        return hash ^ (hash >> 15);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float Mix(float a, float b, float part) => a + ((b - a) * part);
}
