namespace Shoalkin.Content;

/// <summary>The ledges of the walls around the reef: who swims up along a wall comes under one of them and turns back.</summary>
internal static class Overhangs
{
    private const int Parts = 60;

    public static IEnumerable<Stone> Stones(HeightField ground)
    {
        var random = new Random(13);
        for (int i = 0; i < Parts; i++)
        {
            var (from, to) = (At(i), At(i + 1));
            yield return new Limb(Ledge(from, i), Ledge(to, i + 1));
            // Thicker here and there, or it would look built.
            yield return new Boulder(Ledge(Vector2.Lerp(from, to, random.NextSingle()), i).AsVector3() + new Vector3(0, 2, 0), new Vector3(7, 4 + (random.NextSingle() * 3), 7));
        }

        Vector4 Ledge(Vector2 place, int part)
        {
            // High enough above what lies before it to swim under, too high to be reached from there.
            float floor = ReefMap.OnGround(ground, place * (1 - (14 / place.Length()))).Y;
            float height = MathF.Min(floor + 12 + (2 * MathF.Sin(part * 1.7f)), ReefMap.SurfaceHeight - 6);
            return new Vector4(place.X, height, place.Y, 4.2f + MathF.Sin(part * 2.3f));
        }
    }

    private static Vector2 At(int part)
    {
        var (sin, cos) = MathF.SinCos(part * MathF.Tau / Parts);
        return new Vector2(sin, cos) * ((ReefMap.Reach + 9) / ReefMap.DistanceFromMiddle(new Vector3(sin, 0, cos)));
    }
}
