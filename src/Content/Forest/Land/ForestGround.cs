using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The kinds of ground in the forest, and where each of them shows.</summary>
internal static class ForestGround
{
    private const int Size = 1024;
    private const float TileSize = 2.6f;

    public static IReadOnlyList<GroundLayer> PaintLayers()
    {
        var pictures = new Texture[4];
        ParallelWork.For(0, 4, i => pictures[i] = i switch { 0 => Grass(), 1 => Litter(), 2 => Earth(), _ => Moss() });
        return
        [
            new GroundLayer(pictures[0], TileSize, Color.Hex(0xD9F584)),
            new GroundLayer(pictures[1], TileSize, Color.Hex(0xA09858)),
            new GroundLayer(pictures[2], TileSize, Color.Hex(0xDFC5A4)),
            new GroundLayer(pictures[3], TileSize, Color.Hex(0xA8D45C)),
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
                var (patches, spots) = UnevennessAt(place);
                float lean = 1 - field.NormalAt(corner.X, corner.Y).Y;
                float steep = Smooth.Step(0.12f, 0.3f, lean + (patches * 0.1f));
                // Leaves slide off a slope, and something green holds on in most.
                float slope = steep;
                float hold = Noise.Rough(new Vector3(place * 0.3f, 6));
                steep *= 0.5f - (0.4f * Smooth.Step(0.24f, 0.38f, hold));
                // Where nobody can climb, less does.
                steep = MathF.Max(steep, (0.85f - (0.5f * Smooth.Step(0.45f, 0.62f, hold))) * Smooth.Step(0.28f, 0.42f, lean + (spots * 0.2f)));
                float path = PathAt(place, patches, spots);
                float shore = ShoreAt(place, patches);
                var (toBrook, _, _) = Brook.Nearest(place);
                shore = MathF.Max(shore, Smooth.Step(Brook.HalfWidth + 0.8f, Brook.HalfWidth - 0.2f, toBrook + (patches * 1.5f) + spots));
                float den = Smooth.Step(0.5f, -1.5f, Burrows.DistanceTo(place) + patches);
                float earth = MathF.Max(MathF.Max(steep, path * (0.9f - (0.55f * den))), MathF.Max(shore, den * 0.85f));
                float litter = 0.8f * Smooth.Step(0.55f, 1.35f, shade.At(place) + (wood.Oak * 0.2f) + (wood.Pine * 0.35f) + (wood.Spruce * 0.25f) - (wood.Meadow * 0.5f) + (patches * 0.9f) + (spots * 1.1f) + den - (slope * (1 - den)));
                float moss = Smooth.Step(0.45f, 0.62f, Noise.Rough(new Vector3(place * 0.09f, 8)) - (spots * 0.5f) + (wood.Spruce * 0.16f) + (wood.Swamp * 0.3f) + (wood.Oak * 0.04f) - (wood.Meadow * 0.2f)) * 0.85f * (1 - den);
                // Some lie everywhere.
                litter = MathF.Max(litter, 0.3f * spots);
                float soft = den > 0 ? 0.6f * Burrows.MossAt(place) : 0;
                (earth, moss) = (earth * (1 - soft), MathF.Max(moss, soft));
                float left = 1 - earth;
                cover[column, row] = new Color(left * (1 - moss) * (1 - litter), left * (1 - moss) * litter, earth, left * moss);
            }
        });
        return cover;
    }

    /// <summary>How bare feet and waves leave the ground, 0..1.</summary>
    public static float BareAt(Vector2 place, bool isInWater)
    {
        var (patches, spots) = UnevennessAt(place);
        return MathF.Max(PathAt(place, patches, spots), isInWater ? 0 : ShoreAt(place, patches));
    }

    /// <summary>What makes one kind of ground look different from place to place: sand is pale on a shore and dark where it is wet, and no two meadows are equally green.</summary>
    public static Texture PaintTint(HeightField field, Texture cover)
    {
        var (path, wet, bed) = (Color.Hex(0xC4B299), Color.Hex(0x74685A), Color.Hex(0xD4E0CC));
        var (soil, shadow, sill) = (Color.Hex(0x8C7460), new Color(0.7f, 0.8f, 0.72f), Color.Hex(0x34363A));
        var tint = new Texture(field.Columns, field.Rows);
        ParallelWork.For(0, field.Rows, row =>
        {
            for (int column = 0; column < field.Columns; column++)
            {
                var place = (new Vector2(column, row) * field.CellSize) - new Vector2(ForestMap.Side / 2);
                float level = Brook.StillLevelAt(place), rocky = 0;
                // The brook runs over bare earth, and to look for it takes long.
                if (cover[column, row].B > 0 && Brook.Nearest(place) is var (toBrook, part, way) && toBrook < Brook.HalfWidth + 2.5f)
                {
                    level = part.LevelAt(way);
                    rocky = MathF.Max(part.SillAt(way), part.AirborneAt(way)) * Smooth.Step(Brook.HalfWidth + 1.6f, Brook.HalfWidth + 0.4f, toBrook);
                }
                float height = field[column, row] - level;
                float shore = Smooth.Step(1.1f, 0.4f, height);
                // From afar one sees grass by the shade between its tufts.
                float slope = 1 - field.NormalAt(column * field.CellSize, row * field.CellSize).Y;
                float tufts = MathF.Max(Smooth.Step(0.35f, 0.65f, Noise.Rough(new Vector3(place * 0.43f, 52))), 0.5f * Smooth.Step(0.08f, 0.16f, slope)) * (1 - cover[column, row].B);
                var color = Color.Lerp(Color.Lerp(Color.White, path, cover[column, row].B), Color.White, shore);
                color = Color.Lerp(color, Color.Lerp(soil, Color.White, Burrows.LightAt(place)), Smooth.Step(-3, -5, Burrows.DistanceTo(place)));
                color = Color.Lerp(color, wet, Smooth.Step(0.32f, 0.1f, height));
                color *= Color.Lerp(Color.White, shadow, tufts);
                tint[column, row] = Color.Lerp(Color.Lerp(color, bed, Smooth.Step(0, -0.35f, height)), sill, rocky);
            }
        });
        return tint;
    }

    /// <summary>How dark and cool the green is at a place, 0..1: broad patches, as a painter would lay them on, with smaller ones in them.</summary>
    public static float LushnessAt(Vector2 place) =>
        Smooth.Step(0.36f, 0.64f, (Noise.Rough(new Vector3(place * 0.05f, 31)) * 0.45f) + (Noise.Rough(new Vector3(place * 0.16f, 32)) * 0.55f));

    /// <summary>Little light gets to where trunks stand on the ground.</summary>
    public static void Darken(Texture tint, float cellSize, Tree tree, Matrix4x4[] copies)
    {
        foreach (var copy in copies)
        {
            float trunk = tree.TrunkRadius * new Vector3(copy.M11, copy.M12, copy.M13).Length();
            var foot = (new Vector2(copy.M41, copy.M43) + new Vector2(ForestMap.Side / 2)) / cellSize;
            float root = trunk * 1.7f / cellSize, reach = ((trunk * 2.3f) + 1.4f) / cellSize;
            for (int row = Math.Max((int)(foot.Y - reach), 0); row <= Math.Min(foot.Y + reach, tint.Height - 1); row++)
            {
                for (int column = Math.Max((int)(foot.X - reach), 0); column <= Math.Min(foot.X + reach, tint.Width - 1); column++)
                {
                    float near = Smooth.Step(reach, root, Vector2.Distance(new Vector2(column, row), foot)) * MathF.Min(trunk * 4, 1);
                    tint[column, row] *= 1 - (0.7f * near);
                }
            }
        }
    }

    /// <summary>No light at all gets to the ground below a mound. One sees it where the camera has to go into a wall.</summary>
    public static void Darken(Texture tint, HeightField field, Crag mound)
    {
        var (middle, reach) = (new Vector2(mound.Foot.X, mound.Foot.Z) + new Vector2(ForestMap.Side / 2), mound.Reach);
        ParallelWork.For((int)((middle.Y - reach) / field.CellSize), (int)((middle.Y + reach) / field.CellSize) + 1, row =>
        {
            for (int column = (int)((middle.X - reach) / field.CellSize); column <= (middle.X + reach) / field.CellSize; column++)
            {
                var place = (new Vector2(column, row) * field.CellSize) - new Vector2(ForestMap.Side / 2);
                float toWall = mound.DistanceTo(new Vector3(place.X, field[column, row], place.Y));
                // Beside a wall half of the sky is hidden.
                tint[column, row] *= (1 - (0.94f * Smooth.Step(0.1f, -0.5f, toWall))) * (1 - (0.35f * Smooth.Step(1.5f, 0.1f, toWall)));
            }
        });
    }

    /// <summary>Writes into the map of shade how dark the ground is: what grows there would shine on it otherwise.</summary>
    public static void TellGloom(Texture cover, Texture tint, Texture shade) => ParallelWork.For(0, shade.Height, row =>
    {
        for (int column = 0; column < shade.Width; column++)
        {
            var (x, y) = (column * cover.Width / shade.Width, row * cover.Height / shade.Height);
            // Fallen leaves are half as bright as grass.
            float light = tint[x, y].G * (1 - (0.45f * cover[x, y].G));
            // In burrows the leaves are dry, and what light there is falls on them.
            float open = Smooth.Step(-3, -1, Burrows.DistanceTo((new Vector2(column, row) * (ForestMap.Side / shade.Width)) - new Vector2(ForestMap.Side / 2)));
            var here = shade[column, row];
            shade[column, row] = here with { B = float.Lerp(0.1f, here.B, open), A = open * Math.Clamp(1 - light, 0, 0.5f) };
        }
    });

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

    /// <summary>Grass comes back in the middle of it, too.</summary>
    private static float PathAt(Vector2 place, float patches, float spots) =>
        MathF.Max(Smooth.Step(1.5f, 0.5f, ForestMap.DistanceToPath(place) + (patches * 1.5f) + (MathF.Max(spots, 0) * 6)), Burrows.TrodAt(place + new Vector2(patches, spots)));

    private static float ShoreAt(Vector2 place, float patches) => Smooth.Step(0.98f, 0.9f, LandShape.PondAt(place) + (patches * 0.16f));

    private static (float Patches, float Spots) UnevennessAt(Vector2 place) =>
        (Noise.Rough(new Vector3(place * 0.12f, 5)) - 0.5f, Noise.Rough(new Vector3(place * 0.37f, 9)) - 0.5f);

    /// <summary>Tufts whose blades lie over each other like hair, each tuft a little lighter or darker than the next.</summary>
    private static Texture Grass()
    {
        var random = new Random(1);
        var painter = new LeafPainter(Size, isTile: true);
        painter.Fill(static (_, _) => Color.White * 0.34f);
        for (int tuft = 0; tuft < 620; tuft++)
        {
            // Evenly strewn, or bare spots would be seen again and again.
            var middle = new Vector2(tuft * 0.7549f % 1, tuft * 0.5698f % 1);
            float tone = 0.5f + (0.18f * random.NextSingle()), way = random.NextSingle() * MathF.Tau;
            for (int i = 0; i < 20; i++)
            {
                var place = middle + ((AnyPlace(random) - new Vector2(0.5f)) * 0.05f);
                painter.Add(place, way + ((random.NextSingle() - 0.5f) * 2.2f), 0.026f + (random.NextSingle() * 0.026f), 0.0056f, Color.White * (tone * (0.8f + (random.NextSingle() * 0.4f))), LeafPainter.Slim);
            }
        }
        return painter.Finish("Grass", 0.75f);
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

    /// <summary>Trodden, crumbly earth with pebbles, which lie together where water or feet have left them.</summary>
    private static Texture Earth()
    {
        const int Crumbs = 7000, Pebbles = 6500;
        var random = new Random(3);
        var painter = new LeafPainter(Size, isTile: true);
        float[] lumps = new float[Size * Size];
        ParallelWork.For(0, Size, row =>
        {
            float y = (row + 0.5f) / Size;
            for (int column = 0; column < Size; column++)
            {
                float x = (column + 0.5f) / Size;
                var (broad, small) = (GroundPictures.Hills(x, y, 13), GroundPictures.Hills(x, y, 90));
                // Where it has dried, it has cracked, and each piece is worn round.
                float dry = Smooth.Step(0.2f, 0.8f, (MathF.Sin((x * 2 * MathF.Tau) + 1) * MathF.Sin((y + x) * MathF.Tau)) + ((broad - 0.5f) * 1.6f));
                float crack = dry > 0 ? dry * Smooth.Step(0.17f, 0.02f, GroundPictures.Edges(x + (0.014f * broad), y + (0.014f * small), 17)) : 0;
                lumps[(row * Size) + column] = (broad * 0.7f) + (small * 0.5f) - (crack * 0.4f);
            }
        });
        painter.Fill((x, y) =>
        {
            // Each of them is lit from one side.
            int at = ((int)(y * Size) * Size) + (int)(x * Size);
            float here = lumps[at], light = here - lumps[(at + (2 * Size) + 2) & (lumps.Length - 1)];
            return Color.White * Math.Clamp(0.3f + (GroundPictures.Hills(x, y, 6) * 0.14f) + (here * 0.4f) + Math.Clamp(light * 2.2f, -0.28f, 0.28f), 0.1f, 1);
        });
        for (int i = 0; i < Crumbs; i++)
        {
            var place = AnyPlace(random);
            painter.AddPebble(place, random.NextSingle() * 6, 0.0018f + (0.0044f * random.NextSingle() * random.NextSingle()), Color.White * (0.5f + (0.24f * GroundPictures.Hills(place.X, place.Y, 6)) + (0.12f * random.NextSingle())));
        }
        for (int i = 0; i < Pebbles; i++)
        {
            var place = AnyPlace(random);
            float heap = Smooth.Step(0.4f, 0.7f, GroundPictures.Hills(place.X, place.Y, 4));
            // The largest come last, and lie on top.
            float size = (0.0024f + (0.0115f * MathF.Pow(i / (float)Pebbles, 6))) * (0.7f + (0.6f * random.NextSingle()));
            var (turn, tone) = (random.NextSingle() * MathF.Tau, 0.42f + (random.NextSingle() * 0.52f));
            if (random.NextSingle() < 0.12f + heap) { painter.AddPebble(place, turn, size, Color.White * tone); }
        }
        return painter.Finish("Earth");
    }

    /// <summary>Pebbles as water leaves them, one beside the other, with silt between them.</summary>
    public static Texture Bed()
    {
        const int Pebbles = 2400;
        ReadOnlySpan<Color> kinds = [Color.Hex(0x8E8C86), Color.Hex(0xA89474), Color.Hex(0x74787C), Color.Hex(0xC4BCA8), Color.Hex(0x96745A), Color.Hex(0x6E6A58)];
        var random = new Random(5);
        var painter = new LeafPainter(512, isTile: true);
        painter.Fill(static (x, y) => Color.Hex(0x6C6450) * (0.6f + (0.4f * GroundPictures.Hills(x, y, 40))));
        for (int i = 0; i < Pebbles; i++)
        {
            // The largest come last, and lie on top.
            float size = 0.007f + (0.034f * MathF.Pow(i / (float)Pebbles, 9)) + (0.006f * random.NextSingle());
            painter.AddPebble(AnyPlace(random), random.NextSingle() * MathF.Tau, size, kinds[random.Next(kinds.Length)] * (0.75f + (0.4f * random.NextSingle())));
        }
        return painter.Finish("Bed");
    }

    /// <summary>Cushions of tiny leaves.</summary>
    private static Texture Moss()
    {
        var random = new Random(4);
        var painter = new LeafPainter(Size, isTile: true);
        painter.Fill(static (x, y) => Color.White * (0.4f + (GroundPictures.Hills(x, y, 9) * 0.4f)));
        for (int i = 0; i < 4200; i++)
        {
            var place = AnyPlace(random);
            float cushion = GroundPictures.Hills(place.X, place.Y, 9);
            painter.Add(place, random.NextSingle() * MathF.Tau, 0.013f + (random.NextSingle() * 0.009f), 0.01f, Color.White * (0.32f + (cushion * 0.48f) + (random.NextSingle() * 0.14f)), LeafPainter.Pointed);
        }
        return painter.Finish("Moss", 0.95f);
    }

    private static Vector2 AnyPlace(Random random) => new(random.NextSingle(), random.NextSingle());
}
