namespace Shoalkin.Content;

/// <summary>Hewn stone that the sea took long ago: fluted columns of drums, and blocks of any size. In metres.</summary>
internal static class Masonry
{
    /// <summary>Of a column at its foot.</summary>
    public const float Radius = 1.3f;

    /// <summary>The height of one of its drums.</summary>
    public const float Drum = 1.9f;

    /// <summary>Drums in a whole column.</summary>
    public const int Drums = 6;

    /// <summary>From the foot of a whole column to where beams lie.</summary>
    public const float ColumnHeight = (Drums * Drum) + CapitalHeight;

    private const float CapitalHeight = 1.45f;

    private const float BeamHeight = 1.7f;

    private const int Flutes = 14;

    private static readonly Color stone = Color.Hex(0xE9DFCB);
    private static readonly Color crack = Color.Hex(0x4A4A50);

    /// <summary>What the sea has painted it with.</summary>
    private static readonly Color[] crusts = [Color.Hex(0xB86A8A), Color.Hex(0x7E8E4A), Color.Hex(0xD89A5A)];

    /// <summary>Some drums of a column, from the origin up.</summary>
    /// <param name="from">The lowest of them: a column grows thinner upwards.</param>
    /// <param name="drums">A part of one is broken off.</param>
    /// <param name="hasCapital">It ends in a cushion and a slab instead.</param>
    /// <param name="isFluted">Otherwise it is as round as it feels.</param>
    public static Mesh Column(float fineness, int from, float drums, bool hasCapital, int seed, bool isFluted = true)
    {
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f, isClose = fineness > Plant.Between;
        int sides = isNear ? Flutes * 2 : 9;
        float top = drums * Drum;
        bool isBroken = drums % 1 > 0;
        var rings = FindRings();
        int last = rings.Count - 1;
        float slant = seed * 2.4f;

        sheets.Add(sides, last, (u, v) => PlaceAt((int)MathF.Round(u * sides) % sides, (int)MathF.Round(v * last)), (u, v) => PaintAt((int)MathF.Round(u * sides) % sides, (int)MathF.Round(v * last)));
        if (hasCapital) { AddBlock(sheets, fineness, new Vector3(0, top + CapitalHeight - 0.32f, 0), new Vector3(1.62f, 0.32f, 1.62f), seed); }
        else { AddEnd(last, 1); }
        if (from > 0) { AddEnd(0, -1); }
        return sheets.Finish("Column");

        // Height, width, how deep the flutes are, how light it is.
        List<(float Height, float Reach, float Flute, float Light)> FindRings()
        {
            var all = new List<(float, float, float, float)>();
            int count = (int)MathF.Ceiling(drums);
            for (int i = 0; i < count; i++)
            {
                float low = i * Drum, high = MathF.Min(low + Drum, top);
                // Each was cut from another part of the quarry, and none stands exactly on the one below.
                float light = 0.9f + (0.14f * Noise.At(new Vector3(i * 5.3f, seed * 3.1f, 0)));
                if (isClose || i == 0) { all.Add((low + (i == 0 ? 0 : 0.05f), ReachAt(low), 1, light)); }
                if (!isNear && i < count - 1) { continue; }
                all.Add((high - (isClose ? 0.05f : 0), ReachAt(high), 1, light));
                if (isClose && i < count - 1) { all.Add((high, ReachAt(high) * 0.95f, 0.4f, 0)); }
            }
            if (hasCapital)
            {
                float neck = ReachAt(top);
                if (isClose) { all.Add((top, neck * 0.95f, 0, 0.3f)); }
                all.Add((top + 0.12f, neck * 1.04f, 0, 1));
                if (isNear) { all.Add((top + 0.5f, neck * 1.32f, 0, 1.04f)); }
                // Well into the slab: where its edges have broken off one would look through.
                all.Add(isClose ? (top + CapitalHeight - 0.45f, Radius * 1.16f, 0, 0.9f) : (top + CapitalHeight - 0.62f, Radius * 1.2f, 0, 0.9f));
            }
            return all;
        }

        float ReachAt(float height)
        {
            float share = ((from * Drum) + height) / (Drums * Drum);
            return Radius * (1 - (0.2f * share * share));
        }

        Vector3 PlaceAt(int side, int ring)
        {
            var (height, reach, flute, light) = rings[ring];
            float angle = side * MathF.Tau / sides;
            var (sin, cos) = MathF.SinCos(angle);
            bool isFurrow = isFluted && isNear && side % 2 == 1;
            float far = reach * (isFurrow ? 1 - (0.085f * flute) : 1);
            // Edges of drums have chipped here and there.
            if (isClose && flute == 1)
            {
                float chip = Smooth.Step(0.62f, 0.8f, Noise.At(new Vector3(cos * 1.7f, (height * 2.3f) + seed, sin * 1.7f)));
                far *= 1 - (0.14f * chip);
            }
            if (isBroken && ring == last)
            {
                height += MathF.Min(drums, 2) * ((0.36f * MathF.Cos(angle - slant)) + (0.5f * (Noise.At(new Vector3(cos * 2.2f, seed * 7, sin * 2.2f)) - 0.5f)));
            }
            return new Vector3(cos * far, height, -sin * far);
        }

        Color PaintAt(int side, int ring)
        {
            var (_, _, flute, light) = rings[ring];
            bool isFurrow = isNear && side % 2 == 1;
            var bare = light == 0 ? crack : stone * (light * (isFurrow ? 1 - (0.42f * flute) : 1) * (isNear ? 1 : 0.88f));
            return Grown(bare, PlaceAt(side, ring), seed);
        }

        void AddEnd(int ring, int way) => sheets.Add(sides, 1, (u, v) =>
        {
            int side = (int)MathF.Round(u * sides) % sides;
            var rim = PlaceAt(way > 0 ? side : (sides - side) % sides, ring);
            return Vector3.Lerp(rim, new Vector3(0.1f, rings[ring].Height - (way * 0.1f), 0.1f), v);
        }, (_, v) => Grown(stone * (0.78f - (v * 0.1f)), new Vector3(v, rings[ring].Height, 0), seed), isSharp: true);
    }

    /// <summary>A block around the origin.</summary>
    /// <param name="size">From its middle to its sides.</param>
    public static Mesh Block(float fineness, Vector3 size, int seed, bool isBroken = false)
    {
        var sheets = new Sheets();
        AddBlock(sheets, fineness, Vector3.Zero, size, seed, isBroken);
        return sheets.Finish("Block");
    }

    /// <summary>What lies across two columns, with a ledge along its upper edge.</summary>
    public static Mesh Beam(float fineness, float length, int seed, bool isBroken = false)
    {
        var sheets = new Sheets();
        AddBlock(sheets, fineness, new Vector3(0, BeamHeight * 0.36f, 0), new Vector3(length / 2, BeamHeight * 0.36f, 1.05f), seed, isBroken);
        AddBlock(sheets, fineness, new Vector3(0, BeamHeight * 0.86f, 0), new Vector3(length / 2, BeamHeight * 0.14f, 1.3f), seed + 1, isBroken);
        return sheets.Finish("Beam");
    }

    /// <param name="isBroken">At its +X end.</param>
    private static void AddBlock(Sheets sheets, float fineness, Vector3 middle, Vector3 size, int seed, bool isBroken = false)
    {
        for (int side = 0; side < 3; side++)
        {
            var (way, right, up) = (Axis(side), Axis((side + 1) % 3), Axis((side + 2) % 3));
            AddSide(way, right, up);
            AddSide(-way, up, right);
        }

        static Vector3 Axis(int number) => new(number == 0 ? 1 : 0, number == 1 ? 1 : 0, number == 2 ? 1 : 0);

        void AddSide(Vector3 facing, Vector3 right, Vector3 up)
        {
            sheets.Add(StepsAlong(right), StepsAlong(up), Place, (u, v) =>
            {
                var place = Place(u, v);
                // Worn edges are lighter than what lies between them.
                bool isEdge = u is 0 or 1 || v is 0 or 1;
                float light = (isEdge ? 1 : 0.86f) * (0.8f + (facing.Y * 0.2f));
                return Grown(stone * light, place, seed);
            }, isSharp: true);

            Vector3 Place(float u, float v) => middle + Worn(facing + (right * ((u * 2) - 1)) + (up * ((v * 2) - 1)));
        }

        int StepsAlong(Vector3 way) => fineness > 0.5f ? Math.Clamp((int)(Vector3.Dot(way, size) * 1.6f), 1, 5) : 1;

        // Edges and corners are what breaks off.
        Vector3 Worn(Vector3 corner)
        {
            var place = corner * size;
            var outer = Vector3.Abs(corner);
            int edges = (outer.X > 0.99f ? 1 : 0) + (outer.Y > 0.99f ? 1 : 0) + (outer.Z > 0.99f ? 1 : 0);
            float loss = Smooth.Step(0.5f, 0.85f, Noise.At((place * 1.1f) + new Vector3(seed * 3.7f))) * (edges - 1) * 0.24f * MathF.Min(size.X, MathF.Min(size.Y, size.Z));
            if (edges > 1) { place -= corner * loss; }
            if (isBroken && corner.X > 0.99f) { place.X -= (0.5f + (corner.Y * 0.4f) + (Noise.At(place + new Vector3(seed)) * 0.8f)) * MathF.Min(size.X, 1); }
            return place;
        }
    }

    private static Color Grown(Color bare, Vector3 place, int seed)
    {
        var at = place + new Vector3(seed * 13);
        float patches = Noise.Rough(at * 0.55f);
        var crust = crusts[(int)(Noise.At(at * 0.23f) * 2.99f)];
        return Color.Lerp(bare, crust * (0.6f + (bare.G * 0.5f)), Smooth.Step(0.5f, 0.64f, patches) * 0.75f);
    }
}
