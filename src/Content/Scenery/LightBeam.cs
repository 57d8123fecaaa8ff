namespace Shoalkin.Content;

/// <summary>Light that falls through an opening: it lights up what drifts in the water.</summary>
internal static class LightBeam
{
    /// <summary>A beam along the z axis that ends at the origin, a metre long and wide, softer towards its sides and its end.</summary>
    /// <param name="sheetCount">More make it rounder, and cost more.</param>
    public static Mesh Make(int sheetCount)
    {
        var sheets = new Sheets();
        for (int i = 0; i < sheetCount; i++)
        {
            // Sheets through the middle, like the pages of an open book: seen from anywhere, some of them face the eye.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / sheetCount);
            var side = new Vector3(cos, sin, 0);
            // Nothing is left of them where they cut into the ground.
            sheets.Add(4, 7, (u, v) => (side * ((u - 0.5f) * (1.6f + (v * 0.5f)))) - new Vector3(0, 0, 1 - v),
                (u, v) => Color.White.WithAlpha(MathF.Sin(u * MathF.PI) * (1 - (v * 0.75f)) * Smooth.Step(0, 0.15f, v) * MathF.Min((1 - v) * 4, 1)));
        }
        return sheets.Finish("Light beam");
    }
}
