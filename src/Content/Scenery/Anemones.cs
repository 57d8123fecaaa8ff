namespace Shoalkin.Content;

/// <summary>Flowers that are animals: a foot and a crown of arms that the current plays with.</summary>
internal static class Anemones
{
    public static Mesh Crown(float fineness, Color foot, Color arm, Color tip)
    {
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f;
        sheets.AddTube(fineness > 1 ? 14 : isNear ? 8 : 4, isNear ? [new Vector4(0, -0.1f, 0, 0.3f), new Vector4(0, 0.2f, 0, 0.27f), new Vector4(0, 0.36f, 0, 0.44f), new Vector4(0, 0.38f, 0, 0)] : [new Vector4(0, -0.1f, 0, 0.3f), new Vector4(0, 0.36f, 0, 0.44f)],
            (_, v) => v < 0.9f || !isNear ? foot * (0.7f + (v * 0.4f)) : arm * 0.6f);
        (float Along, float Radius)[] profile = [(0, 0.024f), (0.4f, 0.024f), (0.78f, 0.031f), (0.95f, 0.026f), (1, 0)];
        int arms = isNear ? 42 : 13;
        float width = isNear ? 0.06f : 0.13f;
        for (int i = 0; i < arms; i++)
        {
            float ring = MathF.Sqrt((i + 0.5f) / arms);
            float angle = i * 2.39996f;
            var outwards = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            var side = new Vector3(-outwards.Z, 0, outwards.X);
            float length = 0.42f + (0.12f * MathF.Sin(i * 1.7f));
            float lean = ring * 0.95f;
            Vector3 At(float v)
            {
                float droop = lean * (0.35f + (v * 0.75f));
                return (outwards * (ring * 0.4f)) + new Vector3(0, 0.36f, 0) + (outwards * (MathF.Sin(droop) * length * v)) + new Vector3(0, MathF.Cos(droop) * length * v, 0);
            }
            Color PaintAt(float v) => Color.Lerp(arm * (0.55f + (v * 0.5f)), tip, Smooth.Step(0.6f, 1, v));

            // Blunt, a little swollen tips. From some way off nobody sees that the arms are flat.
            if (fineness > 1) { sheets.AddTube(4, Array.ConvertAll(profile, point => new Vector4(At(point.Along), point.Radius)), (_, v) => PaintAt(profile[(int)MathF.Round(v * (profile.Length - 1))].Along)); }
            else { sheets.Add(1, isNear ? 3 : 1, (u, v) => At(v) + (side * ((u - 0.5f) * width * (v == 1 && isNear ? 0.4f : v > 0.6f ? 1.15f : 0.9f))), (_, v) => PaintAt(v)); }
        }
        return sheets.Finish("Anemone", 0.7f);
    }
}
