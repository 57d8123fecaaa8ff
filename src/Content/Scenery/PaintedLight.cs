namespace Shoalkin.Content;

/// <summary>Paints light onto what grows, as no lamp could lay it there: warm and bright on the tips, cool and dark at the foot and between branches.</summary>
internal static class PaintedLight
{
    private static readonly Vector3 cool = new(0.46f, 0.5f, 0.72f);
    private static readonly Vector3 warm = new(1.15f, 1.02f, 0.96f);

    public static Mesh Paint(Mesh mesh)
    {
        var (low, size) = (mesh.Bounds.Min, mesh.Bounds.Max);
        float height = size.Y - low.Y, reach = MathF.Max(size.X, size.Z);
        for (int i = 0; i < mesh.Colors.Length; i++)
        {
            var place = mesh.Vertices[i];
            float outside = new Vector2(place.X, place.Z).Length() / reach;
            float open = Smooth.Step(0, 0.85f, ((place.Y - low.Y) / height * 0.8f) + (outside * 0.25f));
            var light = Vector3.Lerp(cool, warm, open) * (0.93f + (0.1f * mesh.Normals[i].Y));
            Color color = mesh.Colors[i];
            var lit = new Vector3(color.R, color.G, color.B) * light;
            // What is too bright is to keep its hue.
            lit /= MathF.Max(MathF.Max(lit.X, lit.Y), MathF.Max(lit.Z, 1));
            mesh.Colors[i] = new Color(lit.X, lit.Y, lit.Z, color.A);
        }
        return mesh;
    }
}
