namespace Shoalkin.Engine;

/// <summary>Gentle hills and hollows over a plane, about one to a unit: for what changes softly from place to place.</summary>
public static class Perlin
{
    /// <summary>0..1, and a half wherever both coordinates are whole.</summary>
    public static float At(float x, float y)
    {
        float left = MathF.Floor(x), low = MathF.Floor(y);
        var (column, row) = ((int)left, (int)low);
        var place = new Vector2(x - left, y - low);
        float lower = float.Lerp(Slope(column, row, place), Slope(column + 1, row, place - Vector2.UnitX), Fade(place.X));
        float upper = float.Lerp(Slope(column, row + 1, place - Vector2.UnitY), Slope(column + 1, row + 1, place - Vector2.One), Fade(place.X));
        // The middle between four corners that all rise towards it is the highest there can be.
        return Math.Clamp(0.5f + (float.Lerp(lower, upper, Fade(place.Y)) * MathF.Sqrt(0.5f)), 0, 1);
    }

    /// <summary>The height that one corner's slope gives to a place beside it.</summary>
    private static float Slope(int column, int row, Vector2 way)
    {
        uint hash = ((uint)column * 0x9E3779B1u) ^ ((uint)row * 0x85EBCA77u);
        hash = (hash ^ (hash >> 15)) * 0xC2B2AE3Du;
        var (sin, cos) = MathF.SinCos((hash >> 8) * (MathF.Tau / (1 << 24)));
        return (way.X * cos) + (way.Y * sin);
    }

    private static float Fade(float part) => part * part * part * (10 + (part * ((part * 6) - 15)));
}
