/*
 * Value noise: At hashes the eight whole-numbered corners around a point and blends them, and
 * Rough adds several octaves of it. The same point gives the same value, as no state is kept.
 */
namespace Shoalkin.Gallery;

/// <summary>Smooth random hills between 0 and 1.</summary>
internal static class Noise
{
    public static float At(float x, float y, float z = 0)
    {
        var (fx, fy, fz) = (MathF.Floor(x), MathF.Floor(y), MathF.Floor(z));
        var (ix, iy, iz) = ((int)fx, (int)fy, (int)fz);
        var (u, v, w) = (Smooth(x - fx), Smooth(y - fy), Smooth(z - fz));
        float Layer(int level) => Mix(Mix(Hash(ix, iy, level), Hash(ix + 1, iy, level), u), Mix(Hash(ix, iy + 1, level), Hash(ix + 1, iy + 1, level), u), v);
        return Mix(Layer(iz), Layer(iz + 1), w);
    }

    /// <summary>Hills upon hills, each octave half as high and half as wide.</summary>
    public static float Rough(float x, float y, float z = 0, int octaves = 4)
    {
        // Four octaves weigh 0.5, 0.25, 0.125 and 0.0625, so the sum stays at or below 0.9375.
        float sum = 0, height = 0.5f;
        for (int i = 0; i < octaves; i++)
        {
            sum += At(x, y, z) * height;
            (x, y, z, height) = ((x * 2) + 17.3f, (y * 2) + 5.1f, (z * 2) + 9.7f, height / 2);
        }
        return sum;
    }

    /// <summary>
    /// The slope is 0 at both ends, so neighbouring cells join without a crease.
    /// </summary>
    private static float Smooth(float t) => t * t * (3 - (2 * t));

    private static float Mix(float a, float b, float t) => a + ((b - a) * t);

    private static float Hash(int x, int y, int z)
    {
        // The products are meant to wrap around, so this needs unchecked arithmetic; negative
        // coordinates work too.
        uint h = ((uint)x * 374761393) + ((uint)y * 668265263) + ((uint)z * 2147483647);
        h = (h ^ (h >> 13)) * 1274126177;
        return ((h ^ (h >> 16)) & 0xFFFF) / 65535f;
    }
}
