using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The kinds of ground in the forest, and where each of them shows.</summary>
internal static class ForestGround
{
    private const int Size = 512;
    private const float TileSize = 4.5f;

    public static IReadOnlyList<GroundLayer> PaintLayers()
    {
        var pictures = new Texture[4];
        ParallelWork.For(0, 4, i => pictures[i] = i switch { 0 => Grass(), 1 => Litter(), 2 => Earth(), _ => Moss() });
        return
        [
            new GroundLayer(pictures[0], TileSize, Color.Hex(0x8FA05A)),
            new GroundLayer(pictures[1], TileSize, Color.Hex(0xA07A50)),
            new GroundLayer(pictures[2], TileSize, Color.Hex(0x9A8264)),
            new GroundLayer(pictures[3], TileSize, Color.Hex(0x6E8C3C)),
        ];
    }

    /// <summary>Grass where the sun comes through, moss and fallen leaves under the trees, bare earth where many walk and on banks.</summary>
    public static Texture PaintCover(HeightField field, TreeShade shade)
    {
        var cover = new Texture(field.Columns, field.Rows);
        ParallelWork.For(0, field.Rows, row =>
        {
            for (int column = 0; column < field.Columns; column++)
            {
                var corner = new Vector2(column, row) * field.CellSize;
                var place = corner - new Vector2(ForestMap.Side / 2);
                var wood = ForestMap.WoodlandAt(place);
                float patches = Noise.Rough(new Vector3(place * 0.12f, 5)) - 0.5f;
                float steep = Smooth.Step(0.12f, 0.3f, 1 - field.NormalAt(corner.X, corner.Y).Y + (patches * 0.1f));
                float path = Smooth.Step(1.9f, 0.7f, ForestMap.DistanceToPath(place) + (patches * 1.5f));
                float shore = Smooth.Step(1.12f, 0.98f, LandShape.PondAt(place) + (patches * 0.1f));
                var (toBrook, _, _) = Brook.Nearest(place);
                shore = MathF.Max(shore, Smooth.Step(Brook.HalfWidth + 1.1f, Brook.HalfWidth - 0.2f, toBrook));
                float den = Smooth.Step(0.5f, -1.5f, Burrows.DistanceTo(place) + patches);
                float earth = MathF.Max(MathF.Max(steep * 0.8f, path * 0.9f), MathF.Max(shore, den * 0.6f));
                float litter = Smooth.Step(0.25f, 0.75f, shade.At(place) + (wood.Oak * 0.2f) + (wood.Pine * 0.35f) + (wood.Spruce * 0.25f) - (wood.Meadow * 0.3f) + (patches * 0.9f) + den);
                float moss = Smooth.Step(0.45f, 0.62f, Noise.Rough(new Vector3(place * 0.09f, 8)) + (wood.Spruce * 0.16f) + (wood.Swamp * 0.3f) + (wood.Oak * 0.04f) - (wood.Meadow * 0.2f)) * 0.85f * (1 - den);
                float left = 1 - earth;
                cover[column, row] = new Color(left * (1 - moss) * (1 - litter), left * (1 - moss) * litter, earth, left * moss);
            }
        });
        return cover;
    }

    /// <summary>The layer of which there is most at a place; the first where there is no forest.</summary>
    public static int KindAt(Vector3 place)
    {
        if (ForestPlan.Made is not { } plan) { return 0; }
        int Cell(float way) => Math.Clamp((int)MathF.Round((way + (ForestMap.Side / 2)) / plan.Field.CellSize), 0, plan.Cover.Width - 1);
        var cover = plan.Cover[Cell(place.X), Cell(place.Z)];
        ReadOnlySpan<float> shares = [cover.R, cover.G, cover.B, cover.A];
        int most = 0;
        for (int i = 1; i < shares.Length; i++) { if (shares[i] > shares[most]) { most = i; } }
        return most;
    }

    private static Texture Grass()
    {
        var random = new Random(1);
        var painter = new LeafPainter(Size, isTile: true);
        painter.Fill(static (x, y) => Color.White * (0.4f + (0.25f * GroundPictures.Hills(x, y, 10))));
        for (int i = 0; i < 6000; i++)
        {
            painter.Add(AnyPlace(random), random.NextSingle() * MathF.Tau, 0.028f + (random.NextSingle() * 0.024f), 0.0058f, Color.White * (0.55f + (random.NextSingle() * 0.45f)), LeafPainter.Slim);
        }
        return painter.Finish("Grass");
    }

    private static Texture Litter()
    {
        var random = new Random(2);
        var painter = new LeafPainter(Size, isTile: true);
        painter.Fill(static (x, y) => Color.White * (0.35f + (0.3f * GroundPictures.Hills(x, y, 14))));
        for (int i = 0; i < 1100; i++)
        {
            painter.Add(AnyPlace(random), random.NextSingle() * MathF.Tau, 0.032f + (random.NextSingle() * 0.016f), 0.02f, Color.White * (0.5f + (random.NextSingle() * 0.5f)), LeafPainter.Pointed);
        }
        return painter.Finish("Litter");
    }

    private static Texture Earth()
    {
        var painter = new LeafPainter(Size, isTile: true);
        painter.Fill(static (x, y) =>
        {
            float pebbles = MathF.Abs(GroundPictures.Hills(x, y, 26) - 0.5f) + MathF.Abs(GroundPictures.Hills(y, x, 34) - 0.5f);
            return Color.White * (0.5f + (Smooth.Step(0.02f, 0.25f, pebbles) * 0.2f) + (GroundPictures.Hills(x, y, 7) * 0.35f));
        });
        return painter.Finish("Earth");
    }

    private static Texture Moss()
    {
        var painter = new LeafPainter(Size, isTile: true);
        painter.Fill(static (x, y) => Color.White * (0.35f + (GroundPictures.Hills(x, y, 9) * 0.45f) + (GroundPictures.Hills(x, y, 50) * 0.35f)));
        return painter.Finish("Moss");
    }

    private static Vector2 AnyPlace(Random random) => new(random.NextSingle(), random.NextSingle());
}
