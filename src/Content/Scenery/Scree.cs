namespace Shoalkin.Content;

/// <summary>What has fallen off a wall.</summary>
internal static class Scree
{
    /// <summary>A large stone and smaller ones around it, broken along flat sides and half sunk into the sand.</summary>
    public static Mesh Stones(float fineness, Color top, Color foot, int seed = 6)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f, isClose = fineness > Plant.Between;
        for (int i = 0; i < (isClose ? 7 : isNear ? 5 : 3); i++)
        {
            float size = 0.46f / (1 + (i * 0.42f));
            float far = i == 0 ? 0 : 0.42f + (0.52f * random.NextSingle());
            var middle = new Vector3(MathF.Cos(i * 2.4f) * far, size * 0.2f, MathF.Sin(i * 2.4f) * far);
            var sides = new Vector4[7];
            for (int j = 0; j < sides.Length; j++)
            {
                var way = Corals.Direction((j * 2.4f) + random.NextSingle(), 0.25f + (1.5f * j / sides.Length));
                sides[j] = new Vector4(way, 0.55f + (0.4f * random.NextSingle()));
            }
            float light = 0.82f + (0.36f * random.NextSingle());
            sheets.Add(isClose && i < 3 ? 7 : isNear ? 5 : 4, isClose && i < 3 ? 3 : 2, (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                var (ring, height) = MathF.SinCos((1 - v) * 2);
                var way = new Vector3(cos * ring, height, -sin * ring);
                float reach = 1;
                foreach (var side in sides) { reach = MathF.Min(reach, side.W / MathF.Max(Vector3.Dot(way, side.AsVector3()), 0.01f)); }
                return middle + (way * (reach * size) * new Vector3(1.15f, 0.85f, 1));
            }, (_, v) => Color.Lerp(foot, top, v) * light);
        }
        return sheets.Finish("Scree");
    }
}
