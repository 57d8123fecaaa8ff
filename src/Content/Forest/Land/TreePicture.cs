using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>A tree on an upright sheet that turns to the eye: eight triangles, which from far away look like all of it.</summary>
internal sealed class TreePicture
{
    private const int Sides = 3;

    /// <summary>Pixels of the picture from each side.</summary>
    private const int Across = 256;
    private const int Down = 320;

    private const int Strips = 4;

    /// <summary>Points on each side of the picture from which the outline is found.</summary>
    private const int Coarse = 128;

    /// <summary>Points on each side of a pixel.</summary>
    private const int Fine = 2;

    private readonly float reach;
    private readonly float top;

    /// <summary>The roots below the ground belong to it, too: where that falls away the tree would hover.</summary>
    private readonly float foot;

    public TreePicture(string name, Mesh wood, Mesh leaves, Material bark, Material foliage)
    {
        reach = wood.Vertices.Concat(leaves.Vertices).Select(static place => new Vector2(place.X, place.Z).Length()).Max();
        (foot, top) = (wood.Bounds.Min.Y, MathF.Max(wood.Bounds.Max.Y, leaves.Bounds.Max.Y));
        for (int side = 0; side < Sides; side++) { Views[side] = Cut(name, wood, leaves, bark, foliage, side); }
        var picture = new Texture(Across * Sides, Down, name, () => Take(wood, leaves, bark, foliage).Pixels) { Repeats = false, FadesMipMaps = false };
        Material = new Material { Name = name, Texture = picture, Blend = Blend.Cutout, Cutoff = 0.62f, IsTwoSided = true, IsFoliage = true, ShowsWood = true };
    }

    /// <summary>The tree as it is seen from each side.</summary>
    public Mesh[] Views { get; } = new Mesh[Sides];

    public Material Material { get; }

    /// <summary>What is seen of the tree so many metres beside its trunk and above its foot.</summary>
    public Color At(float aside, float height)
    {
        float across = ((aside / reach) + 1) / 2, down = (top - height) / (top - foot);
        return across is < 0 or >= 1 || down is < 0 or >= 1 ? Color.Clear : Material.Texture![(int)(across * Across), (int)(down * Down)];
    }

    /// <summary>Cut to the tree's outline, since also what is see-through takes time.</summary>
    private Mesh Cut(string name, Mesh wood, Mesh leaves, Material bark, Material foliage, int view)
    {
        var raster = new Raster(Coarse, Coarse);
        Draw(raster, wood, bark, view, isLeaf: false);
        Draw(raster, leaves, foliage, view, isLeaf: true);
        var outline = new SheetOutline(Strips, Coarse, Coarse, (column, row) => IsSeen(raster, column, Coarse - 1 - row));
        float crownFoot = (leaves.Bounds.Min.Y - foot) / (top - foot);
        var draft = new MeshDraft();
        outline.Cut(draft, (high, across) =>
        {
            float aside = (across * 2) - 1;
            // Its sides look aside, so that the sun makes it round.
            var normal = Vector3.Normalize(new Vector3(aside, 0.3f + (0.6f * high), -0.6f));
            // The sun shines yellow through leaves, and the trunk below them must not take on that colour.
            float sun = float.Lerp(0.1f, 0.8f, Smooth.Step(crownFoot - 0.15f, crownFoot + 0.2f, high));
            return new Corner(new Vector3(aside * reach, float.Lerp(foot, top, high), 0), normal, new Vector2((view + across) / Sides, 1 - high), Color.White.WithAlpha(sun), default);
        });
        return draft.Finish(name);
    }

    /// <summary>Also beside what is drawn, for what lies between the points.</summary>
    private static bool IsSeen(Raster raster, int column, int row)
    {
        for (int y = Math.Max(row - 1, 0); y <= Math.Min(row + 1, Coarse - 1); y++)
        {
            for (int x = Math.Max(column - 1, 0); x <= Math.Min(column + 1, Coarse - 1); x++)
            {
                if (raster.IsDrawn((y * Coarse) + x)) { return true; }
            }
        }
        return false;
    }

    private Texture Take(Mesh wood, Mesh leaves, Material bark, Material foliage)
    {
        var picture = new Texture(Across * Sides, Down);
        var sum = Vector4.Zero;
        for (int view = 0; view < Sides; view++)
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
        var (sin, cos) = MathF.SinCos(MathF.PI * view / Sides);
        var seen = Array.ConvertAll(mesh.Vertices, place => new Vector3(
            ((place.X * cos) + (place.Z * sin) + reach) / (reach * 2) * raster.Width,
            (top - place.Y) / (top - foot) * raster.Height,
            (place.Z * cos) - (place.X * sin)));
        var paint = material.Texture!;
        raster.Draw(seen, mesh.Triangles, isTwoSided: true, (corners, shares) =>
        {
            var at = (mesh.TextureCoordinates[corners[0]] * shares.X) + (mesh.TextureCoordinates[corners[1]] * shares.Y) + (mesh.TextureCoordinates[corners[2]] * shares.Z);
            var texel = paint[(int)((at.X - MathF.Floor(at.X)) * paint.Width) % paint.Width, (int)((at.Y - MathF.Floor(at.Y)) * paint.Height) % paint.Height];
            if (isLeaf && texel.A < material.Cutoff) { return Color.Clear; }
            var (first, second, third) = (mesh.Colors[corners[0]], mesh.Colors[corners[1]], mesh.Colors[corners[2]]);
            var tint = Color.Lerp(Color.Lerp(first, second, shares.Y / MathF.Max(shares.X + shares.Y, 1e-6f)), third, shares.Z);
            // Where little of the sun gets in it is darker; nearby the light itself takes care of that.
            float light = isLeaf ? MathF.Sqrt(0.22f + (0.78f * tint.A)) : 1;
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
