using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>A tree on two upright squares that cross in its trunk: four triangles, which from far away look like all of it.</summary>
internal sealed class TreePicture
{
    /// <summary>Pixels of each of the two pictures.</summary>
    private const int Across = 256;
    private const int Down = 320;

    private const int Strips = 5;

    /// <summary>Points on each side of a pixel.</summary>
    private const int Fine = 2;

    private readonly float reach;
    private readonly float top;

    public TreePicture(string name, Mesh wood, Mesh leaves, Material bark, Material foliage)
    {
        var bounds = Bounds.Between(Vector3.Min(wood.Bounds.Min, leaves.Bounds.Min), Vector3.Max(wood.Bounds.Max, leaves.Bounds.Max));
        reach = MathF.Max(MathF.Max(bounds.Max.X, -bounds.Min.X), MathF.Max(bounds.Max.Z, -bounds.Min.Z));
        top = bounds.Max.Y;
        Mesh = Cross(name, wood, leaves);
        var picture = new Texture(Across * 2, Down, name, () => Take(wood, leaves, bark, foliage).Pixels) { Repeats = false, FadesMipMaps = false };
        Material = new Material { Name = name, Texture = picture, Blend = Blend.Cutout, Cutoff = 0.62f, IsTwoSided = true, IsFoliage = true };
    }

    public Mesh Mesh { get; }

    public Material Material { get; }

    /// <summary>Each square is cut to the tree's shape, since also what is see-through takes time.</summary>
    private Mesh Cross(string name, Mesh wood, Mesh leaves)
    {
        var draft = new MeshDraft();
        for (int view = 0; view < 2; view++)
        {
            var side = view == 0 ? Vector3.UnitX : Vector3.UnitZ;
            for (int strip = 0; strip < Strips; strip++)
            {
                float low = top * strip / Strips, high = top * (strip + 1) / Strips;
                var width = Vector2.Min(WidthOf(wood, side, low, high), WidthOf(leaves, side, low, high));
                if (width.X > -width.Y) { continue; }
                int[] corners = new int[4];
                for (int i = 0; i < 4; i++)
                {
                    float aside = i % 2 == 0 ? width.X : -width.Y, height = i < 2 ? low : high;
                    // Its sides look aside, so that the sun makes it round.
                    var normal = Vector3.Normalize((side * (aside / reach)) + new Vector3(0, 0.3f + (0.6f * height / top), 0));
                    corners[i] = draft.Add((side * aside) + new Vector3(0, height, 0), normal, new Vector2((((aside / reach) + 1) / 4) + (view * 0.5f), 1 - (height / top)), Color.White.WithAlpha(0.8f), default);
                }
                draft.Quad(corners[0], corners[1], corners[3], corners[2]);
            }
        }
        return draft.Finish(name);
    }

    /// <summary>How far a mesh reaches between two heights: to the one side, and less than 0 to the other.</summary>
    private static Vector2 WidthOf(Mesh mesh, Vector3 side, float low, float high)
    {
        var width = new Vector2(float.MaxValue);
        for (int i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (mesh.Vertices[mesh.Triangles[i]], mesh.Vertices[mesh.Triangles[i + 1]], mesh.Vertices[mesh.Triangles[i + 2]]);
            if (MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) < low || MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) > high) { continue; }
            foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
            {
                float aside = Vector3.Dot(corner, side);
                width = Vector2.Min(width, new Vector2(aside, -aside));
            }
        }
        return width;
    }

    private Texture Take(Mesh wood, Mesh leaves, Material bark, Material foliage)
    {
        var picture = new Texture(Across * 2, Down);
        var sum = Vector4.Zero;
        for (int view = 0; view < 2; view++)
        {
            var raster = new Raster(Across * Fine, Down * Fine);
            Draw(raster, wood, bark, view, isLeaf: false);
            Draw(raster, leaves, foliage, view, isLeaf: true);
            for (int i = 0; i < Across * Down; i++)
            {
                var pixel = Vector4.Zero;
                for (int k = 0; k < Fine * Fine; k++)
                {
                    int point = (((i / Across * Fine) + (k / Fine)) * Across * Fine) + (i % Across * Fine) + (k % Fine);
                    if (raster.IsDrawn(point)) { pixel += new Vector4(raster.Colors[point].R, raster.Colors[point].G, raster.Colors[point].B, 1); }
                }
                sum += pixel;
                if (pixel.W > 0) { picture[(view * Across) + (i % Across), i / Across] = new Color(pixel.X / pixel.W, pixel.Y / pixel.W, pixel.Z / pixel.W, pixel.W / (Fine * Fine)); }
            }
        }
        FillGaps(picture, new Color(sum.X / sum.W, sum.Y / sum.W, sum.Z / sum.W, 0));
        return picture;
    }

    private void Draw(Raster raster, Mesh mesh, Material material, int view, bool isLeaf)
    {
        var seen = Array.ConvertAll(mesh.Vertices, place => new Vector3(
            ((view == 0 ? place.X : place.Z) + reach) / (reach * 2) * Across * Fine,
            (top - place.Y) / top * Down * Fine,
            view == 0 ? place.Z : place.X));
        var paint = material.Texture!;
        raster.Draw(seen, mesh.Triangles, isTwoSided: true, (corners, shares) =>
        {
            var at = (mesh.TextureCoordinates[corners[0]] * shares.X) + (mesh.TextureCoordinates[corners[1]] * shares.Y) + (mesh.TextureCoordinates[corners[2]] * shares.Z);
            var texel = paint[(int)((at.X - MathF.Floor(at.X)) * paint.Width) % paint.Width, (int)((at.Y - MathF.Floor(at.Y)) * paint.Height) % paint.Height];
            if (isLeaf && texel.A < material.Cutoff) { return Color.Clear; }
            var (first, second, third) = (mesh.Colors[corners[0]], mesh.Colors[corners[1]], mesh.Colors[corners[2]]);
            var tint = Color.Lerp(Color.Lerp(first, second, shares.Y / MathF.Max(shares.X + shares.Y, 1e-6f)), third, shares.Z);
            // Where little of the sun gets in it is darker; nearby the light itself takes care of that.
            float light = isLeaf ? MathF.Sqrt(0.22f + (0.78f * tint.A)) : 0.8f;
            return new Color(texel.R * tint.R * light, texel.G * tint.G * light, texel.B * tint.B * light);
        });
    }

    /// <summary>Between the leaves the colour is theirs, so that smaller copies of the picture have no dark seams.</summary>
    private static void FillGaps(Texture picture, Color mean)
    {
        for (int i = 0; i < picture.Width * picture.Height; i++)
        {
            var (x, y) = (i % picture.Width, i / picture.Width);
            if (picture[x, y].A == 0) { picture[x, y] = mean; }
        }
    }
}
