public static class Vector2Ext
{
    /// <summary>Turned counterclockwise by an angle in degrees.</summary>
    public static Vector2 Rotate(this Vector2 source, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * Angles.ToRadians);
        return new Vector2((source.X * cos) - (source.Y * sin), (source.X * sin) + (source.Y * cos));
    }
}
