/*
 * Models four kinds of heap and the crumbs strewn around them, as meshes with their materials.
 * Earth, sand and sticks start from AddMound, and clods, leaves or boughs are then laid on it;
 * stones are piled up without a mound. Both ways end in Finish, which prepares the mesh and adds a
 * flat disc of crumbs in the heap's own colours. Each kind has a Random with a fixed seed, so it
 * comes out the same every time, but one more or one fewer draw changes all that is drawn after
 * it. What lies on a mound gets its height from HeightOn, so the height passed there has to go
 * with that of the mound.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What a heap looks like.</summary>
/// <param name="Around">What has rolled off it and lies on the ground.</param>
internal sealed record HeapLook(Mesh Mesh, Material Material, Mesh Around)
{
    /// <returns>What lies around it.</returns>
    public SceneObject Show(SceneObject heap)
    {
        // The heap's renderer sits on the object passed in, and the crumbs get a child of their
        // own, so that the caller can handle them separately.
        heap.Add(new MeshRenderer { Mesh = Mesh, Material = Material });
        var around = heap.AddChild(Around.Name);
        around.Add(new MeshRenderer { Mesh = Around, Material = HeapLooks.Strewn, HasShadow = false });
        return around;
    }
}

/// <summary>What lies about in heaps: each about two metres wide, and knee-high to a wolf.</summary>
internal static class HeapLooks
{
    /// <summary>So far the foot of a heap goes on below the ground, which is never quite even.</summary>
    private const float Foot = 0.25f;

    /// <summary>So far crumbs have rolled, metres from the middle.</summary>
    private const float Reach = 1.8f;

    /// <summary>
    /// Pixels along each side. It covers 3.6 m, twice Reach, so that a pixel is about 7 mm.
    /// </summary>
    private const int PictureSize = 512;

    /// <summary>Loose earth from above: thick in the middle, and single crumbs towards the edge.</summary>
    private static readonly Texture crumbs = ReadyMade.Get("Crumbs", PaintCrumbs);

    /// <summary>
    /// Takes the crumbs field, as Strewn does. Static fields are set in the order in which they are
    /// written, so crumbs has to stay above both. Finish also compares with this very object to
    /// decide whether to lay the picture of crumbs over a heap.
    /// </summary>
    private static readonly Material loose = new() { Name = "Loose earth", Texture = crumbs };
    /// <summary>
    /// Its texture is projected, so meshes that wear it need no texture coordinates; Finish tells
    /// the simplifier so.
    /// </summary>
    private static readonly Material fine = new() { Name = "Heap", Texture = Crags.Picture, IsTextureProjected = true, TextureScale = new Vector2(0.7f), IsTwoSided = true };
    private static readonly Material stone = new() { Name = "Stones", Texture = Cobbles.Picture };

    /// <summary>The middle of the hole that somebody has begun to dig.</summary>
    private static readonly Vector2 pit = new(0.06f, -0.08f);

    private static readonly Color[] leaves = [Color.Hex(0xC08A3C), Color.Hex(0xA8642C), Color.Hex(0x8E7A3A), Color.Hex(0xD2A448)];

    /// <summary>
    /// Cutout shows a pixel or drops it: of the soft edge in the picture's alpha, what is below one
    /// half vanishes.
    /// </summary>
    public static Material Strewn { get; } = new() { Name = "Crumbs", Texture = crumbs, Blend = Blend.Cutout, Cutoff = 0.5f };

    /// <summary>Freshly turned earth with clods on it.</summary>
    public static HeapLook Earth()
    {
        var (sheets, random) = (new Sheets(), new Random(1));
        var (low, high) = (Color.Hex(0x4C3A2C), Color.Hex(0x8C6E54));
        // The height 0.62 stands in the call of OnMound below and in OnRim, too. Changed in one
        // place only, clods would hang in the air or sink in.
        AddMound(sheets, 0.62f, 0.3f, 1, low, high, hole: 0.32f);
        for (int i = 0; i < 46; i++)
        {
            // The largest lie around the hole, as the paws have thrown them up; others have rolled down.
            var place = i < 14 ? OnRim(i / 14f, random) : OnMound(random, 0.62f, 1.3f);
            // Clods that fell into the hole are left out, which makes fewer than 46. The hole ends
            // 0.4 m from its middle.
            if (i >= 14 && ToHole(place) < 0.4f) { continue; }
            // On the rim 0.06 to 0.13 m. For the others two draws are multiplied, so that most
            // stay near 0.022 m and few come close to 0.08 m.
            AddClod(sheets, place, i < 14 ? 0.06f + (0.07f * random.NextSingle()) : 0.022f + (0.06f * random.NextSingle() * random.NextSingle()), random, low, high);
        }
        return Finish(sheets, "Heap of earth", loose, low, high);
    }

    public static HeapLook Sand()
    {
        var (sheets, random) = (new Sheets(), new Random(2));
        var (low, high) = (Color.Hex(0xC8AC74), Color.Hex(0xFFF0C0));
        AddMound(sheets, 0.5f, 0.08f, 2, low, high);
        for (int i = 0; i < 9; i++) { AddClod(sheets, OnMound(random, 0.5f, 1), 0.025f + (random.NextSingle() * 0.05f), random, Color.Hex(0xA8A498), Color.Hex(0xE0D8C4)); }
        return Finish(sheets, "Heap of sand", fine, low, high);
    }

    /// <summary>Fallen leaves, and boughs that somebody has dragged over them.</summary>
    public static HeapLook Sticks()
    {
        // The leaves below are placed for a height of 0.44, slightly more than the mound's 0.42,
        // so that they lie on top of it.
        var (sheets, random) = (new Sheets(), new Random(3));
        var (low, high) = (Color.Hex(0x4C3E2C), Color.Hex(0x84704C));
        AddMound(sheets, 0.42f, 0.16f, 3, low, high);
        for (int i = 0; i < 90; i++) { AddLeaf(sheets, OnMound(random, 0.44f, 1.3f), random); }
        for (int i = 0; i < 15; i++)
        {
            // Steps of 2.4 radians, about 137.5 degrees, spread the boughs around without any two
            // lying in line, however many there are.
            float turn = (i * 2.4f) + (random.NextSingle() * 0.6f);
            var (sin, cos) = MathF.SinCos(turn);
            // The bough reaches this length to both sides of its middle, so it is 1.3 to 2.3 m
            // long in all. It is moved aside at right angles to its own way, and the farther
            // aside, the lower it lies, as the mound falls off there.
            float aside = (random.NextSingle() - 0.5f) * 0.8f, length = 0.65f + (random.NextSingle() * 0.5f), thickness = 0.022f + (random.NextSingle() * 0.03f);
            var middle = new Vector3(-sin * aside, 0.46f + (random.NextSingle() * 0.14f) - (MathF.Abs(aside) * 0.25f), cos * aside);
            var way = new Vector3(cos, 0, sin) * length;
            var bark = Color.Lerp(Color.Hex(0x6A4E36), Color.Hex(0xA88C6A), random.NextSingle());
            // The ends hang down to the ground.
            sheets.AddTube(5, [new(middle - way - new Vector3(0, 0.4f, 0), thickness), new(middle - (way * 0.3f), thickness), new(middle + (way * 0.4f), thickness * 0.8f), new(middle + way - new Vector3(0, 0.34f, 0), thickness * 0.4f)],
                (u, _) => (bark * (0.75f + (0.25f * MathF.Cos(u * MathF.Tau)))).WithAlpha(1));
        }
        return Finish(sheets, "Heap of sticks", fine, low, high);
    }

    public static HeapLook Stones()
    {
        // Cobbles.Pile gets one matrix per stone. Scale comes first, then turn, then place: in
        // another order the stones would be skewed or swung around the middle of the heap.
        var random = new Random(4);
        var places = new Matrix4x4[24];
        for (int i = 0; i < places.Length; i++)
        {
            // From the rim to the top, where the last ones lie.
            float far = 0.9f * MathF.Sqrt(1 - (i / (float)places.Length));
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            places[i] = Matrix4x4.CreateScale(new Vector3(0.24f + (random.NextSingle() * 0.12f), 0.16f + (random.NextSingle() * 0.08f), 0.2f + (random.NextSingle() * 0.1f)))
                * Matrix4x4.CreateFromQuaternion(Angles.FromEuler((random.NextSingle() - 0.5f) * 50, random.NextSingle() * 360, (random.NextSingle() - 0.5f) * 50))
                * Matrix4x4.CreateTranslation(cos * far, (0.46f * (1 - (far * far))) + 0.06f, sin * far);
        }
        return Finish(Cobbles.Pile(places), stone, Color.Hex(0x5C5040), Color.Hex(0x968670));
    }

    private static HeapLook Finish(Sheets sheets, string name, Material material, Color low, Color high)
    {
        var heap = sheets.Finish(name);
        // Only loose earth wears the picture of crumbs, and its coordinates have to be there
        // before the mesh is prepared. The middle of the heap falls on 0.5 and a place 1.8 m out
        // at ground level on 1, the picture's edge.
        if (material == loose) { for (int i = 0; i < heap.Vertices.Length; i++) { heap.TextureCoordinates[i] = OnPicture(heap.Vertices[i]); } }
        return Finish(heap, material, low, high);
    }

    private static HeapLook Finish(Mesh heap, Material material, Color low, Color high)
    {
        MeshSimplifier.Prepare(heap, hasPicture: material != fine, shade: 0.05f, 0.015f, 0.03f, 0.06f, 0.12f);
        var draft = new MeshDraft();
        // A disc with its middle at down = 0 and its rim at Reach, 0.045 m above the ground in the
        // middle and 0.025 m at the rim, so that it does not flicker with the ground.
        draft.Sheet(2, 12, (down, across) =>
        {
            var (sin, cos) = MathF.SinCos(across * MathF.Tau);
            var place = new Vector3(sin, 0, cos) * (Reach * down);
            // It bends down with the heap's weight, or it would hang over uneven ground.
            place.Y = 0.045f - (0.02f * down);
            return new Corner(place, Vector3.UnitY, OnPicture(place), Color.Lerp(low, high, 0.4f), default);
        });
        return new HeapLook(heap, material, draft.Finish("Crumbs"));
    }

    /// <summary>Where the picture of crumbs shows a place. Seen from above steep sides would be drawn out, so that height counts, too.</summary>
    private static Vector2 OnPicture(Vector3 place) => (new Vector2(place.X + (0.6f * place.Y), place.Z + (0.6f * place.Y)) / (Reach * 2)) + new Vector2(0.5f);

    /// <summary>
    /// Full height in the middle, and 0 from 1.05 m outwards: the limits are given from large to
    /// small, so that the step falls.
    /// </summary>
    private static float HeightOn(float far, float height) => height * Smooth.Step(1.05f, 0, far);

    private static Vector3 OnMound(Random random, float height, float reach)
    {
        // The root spreads places evenly over the disc; without it they would crowd in the middle.
        // With a reach of 1.3 about a third land beyond 1.05 m, on flat ground.
        float far = MathF.Sqrt(random.NextSingle()) * reach;
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector3(cos * far, HeightOn(far, height) + 0.02f, sin * far);
    }

    /// <summary>
    /// Turn is a share of the full round. Places lie 0.4 to 0.52 m from the middle of the hole,
    /// just outside of where it begins to go down.
    /// </summary>
    private static Vector3 OnRim(float turn, Random random)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        var place = pit + (new Vector2(cos, sin) * (0.4f + (0.12f * random.NextSingle())));
        return new Vector3(place.X, HeightOn(place.Length(), 0.62f) + 0.02f, place.Y);
    }

    /// <summary>From the middle of the hole.</summary>
    private static float ToHole(Vector3 place) => Vector2.Distance(new Vector2(place.X, place.Z), pit);

    /// <param name="hole">How deep it goes down into the mound.</param>
    private static void AddMound(Sheets sheets, float height, float lumps, int seed, Color low, Color high, float hole = 0) => sheets.Add(32, 16, (u, v) =>
    {
        // From the rim, 1.15 m out at v = 0, to the middle at v = 1. With 16 rows the second ring
        // is at 1.08 m, so that just the outermost passes 1.1 and drops to the foot.
        float far = 1.15f * (1 - v);
        // The sine of a full round is not quite 0 in floating point. Left so, the seam would gape
        // a little.
        var (sin, cos) = MathF.SinCos(u * MathF.Tau);
        // Both ends of a round are one place.
        var level = new Vector3(u == 1 ? 1 : cos, 0, u is 0 or 1 ? 0 : -sin) * far;
        // Up and down by the same measure, as one half is taken off. The seed moves each kind to
        // another part of the noise. Towards the rim the bumps fade out, so that the edge meets
        // the ground.
        float bumps = (Noise.Rough((level * 2.6f) + new Vector3(seed * 31.7f)) - 0.5f) * lumps * 2;
        return level + new Vector3(0, far > 1.1f ? -Foot : HeightOn(far, height) + (bumps * Smooth.Step(1.05f, 0.6f, far)) - (hole * Smooth.Step(0.4f, 0.16f, ToHole(level))), 0);
    }, (u, v) =>
    {
        // The shade in the hole has to work out its place as the shape above does, with the
        // negative sine and 1.15, or it would lie beside the hole.
        var (sin, cos) = MathF.SinCos(u * MathF.Tau);
        float tone = Noise.Rough(new Vector3(cos * (1 - v) * 5, seed * 7, sin * (1 - v) * 5));
        // Little light gets down there.
        float dark = hole > 0 ? 0.85f * Smooth.Step(0.42f, 0.16f, ToHole(new Vector3(cos, 0, -sin) * (1.15f * (1 - v)))) : 0;
        return (Color.Lerp(low, high, Math.Clamp((v * 0.6f) + (tone * 0.7f) - 0.1f, 0, 1)) * (1 - dark)).WithAlpha(1);
    });

    /// <summary>A lump that has crumbled at its edges and lies half in what is below it.</summary>
    private static void AddClod(Sheets sheets, Vector3 middle, float size, Random random, Color low, Color high)
    {
        // One of a hundred broken shapes, as a function from a direction to a point on the
        // surface.
        var surface = Cobbles.Break(random.Next(100));
        var shape = new Vector3(1 + (random.NextSingle() * 0.4f), 0.75f + (random.NextSingle() * 0.3f), 0.8f + (random.NextSingle() * 0.3f)) * size;
        var turn = Angles.FromEuler((random.NextSingle() - 0.5f) * 60, random.NextSingle() * 360, (random.NextSingle() - 0.5f) * 60);
        float light = 0.8f + (random.NextSingle() * 0.3f);
        // Small clods get a coarser grid, since there are many of them and their corners are
        // hardly seen.
        bool isSmall = size < 0.05f;
        middle.Y -= size * 0.25f;
        sheets.Add(isSmall ? 5 : 9, isSmall ? 3 : 6, (u, v) => middle + At(u, v), (u, v) =>
            (Color.Lerp(low, high, Math.Clamp((At(u, v).Y / size * 0.4f) + 0.65f, 0, 1)) * light).WithAlpha(1));

        Vector3 At(float u, float v)
        {
            // At u = 1 the angle goes back to 0, so that both ends of the round meet exactly. The
            // clod's own place goes into the noise, so that two of the same shape crumble
            // differently. The turn comes last; colour is taken from the height after it, so the
            // upper side is light whichever way the clod lies.
            var way = Cobbles.WayTo((1 - v) * MathF.PI, u == 1 ? 0 : u * MathF.Tau);
            return Vector3.Transform(surface(way) * shape * (0.75f + (0.5f * Noise.At((way * 2.2f) + (middle * 50)))), turn);
        }
    }

    private static void AddLeaf(Sheets sheets, Vector3 place, Random random)
    {
        var turn = Angles.FromEuler((random.NextSingle() - 0.5f) * 70, random.NextSingle() * 360, (random.NextSingle() - 0.5f) * 70);
        float length = 0.1f + (random.NextSingle() * 0.07f);
        var color = leaves[random.Next(leaves.Length)] * (0.75f + (random.NextSingle() * 0.35f));
        sheets.Add(2, 2, (u, v) =>
        {
            // The width is greatest at half the length, 0.6 of it, and about a sixth of that at
            // both ends. Two columns give u = 0, 0.5 and 1: the edges are raised by 0.015 m and
            // the middle is darker, which makes a fold. An odd number of columns would lose it.
            float half = MathF.Sin(((v * 0.9f) + 0.05f) * MathF.PI) * length * 0.6f * (u - 0.5f);
            return place + new Vector3(0, 0.02f, 0) + Vector3.Transform(new Vector3(half, MathF.Abs(u - 0.5f) * 0.03f, (v - 0.5f) * length), turn);
        }, (u, _) => (color * (u == 0.5f ? 0.82f : 1)).WithAlpha(1), isSharp: true);
    }

    private static Texture PaintCrumbs()
    {
        // Of crumbs: how many to a metre, how far they stand out, and how much of the ground they take.
        (float Density, float Height, float Share)[] sizes = [(46, 0.16f, 1), (22, 0.26f, 0.7f), (10, 0.42f, 0.3f)];
        float[] heights = new float[PictureSize * PictureSize], covers = new float[PictureSize * PictureSize];
        // Heights and covers first, light afterwards: the second pass reads heights from
        // neighbouring rows, so the first has to be complete. Within a pass each row writes only
        // its own pixels, so rows can run side by side.
        ParallelWork.For(0, PictureSize, row =>
        {
            for (int column = 0; column < PictureSize; column++)
            {
                // The middle of the pixel in metres, the reverse of OnPicture at ground level:
                // column 0 is at about -1.8.
                var place = new Vector3(column + 0.5f - (PictureSize / 2), 0, row + 0.5f - (PictureSize / 2)) * (Reach * 2 / PictureSize);
                // Noise shifts the distance by up to about 0.45 m, so that the border is ragged
                // and not a circle.
                float far = place.Length() + ((Noise.Rough((place * 1.6f) + new Vector3(8)) - 0.5f) * 0.9f);
                float ground = Noise.Rough(place * 5) * 0.3f, cover = Smooth.Step(0.94f, 0.9f, far);
                // The farther, the fewer and the smaller.
                foreach (var (density, height, share) in sizes)
                {
                    var (distance, number) = Noise.Nearest(place * density);
                    // 1 in the middle of a crumb and 0 at its edge. For numbers below share the
                    // squared radius is between 0.1 and 0.24, so a crumb stays under half the
                    // spacing and does not run into its neighbour.
                    float round = 1 - (distance * distance / (0.2f * (0.5f + (0.7f * number / share))));
                    // Farther out only low numbers pass, and a low number also means a small
                    // radius, so one test thins crumbs out and shrinks them.
                    if (number < share * Smooth.Step(1.65f, 0.8f, far) && round > 0)
                    {
                        ground = MathF.Max(ground, (MathF.Sqrt(round) * height) + (cover * 0.1f));
                        cover = 1;
                    }
                }
                heights[(row * PictureSize) + column] = ground + (Noise.At(place * 70) * 0.1f);
                covers[(row * PictureSize) + column] = cover;
            }
        });
        var texture = new Texture(PictureSize, PictureSize, "Crumbs") { Repeats = false, FadesMipMaps = false, HasHoles = true };
        ParallelWork.For(0, PictureSize, row =>
        {
            for (int column = 0; column < PictureSize; column++)
            {
                float here = HeightAt(column, row);
                // Compared with a pixel one column and two rows before: slopes that rise from
                // there are light, those that fall are dark.
                float light = here - HeightAt(column - 1, row - 2);
                // Compared with the mean of four pixels about 3 cm away: what stands out gets
                // lighter, and gaps between crumbs get darker.
                float hollow = here - ((HeightAt(column - 4, row) + HeightAt(column + 4, row) + HeightAt(column, row - 4) + HeightAt(column, row + 4)) / 4);
                texture[column, row] = (Color.White * Math.Clamp(0.62f + (here * 0.3f) + (light * 0.7f) + (hollow * 0.8f), 0.25f, 1)).WithAlpha(covers[(row * PictureSize) + column]);
            }
        });
        return texture;

        // Beyond the edge the nearest pixel counts, so that the neighbours of border pixels can be
        // read, too.
        float HeightAt(int column, int row) => heights[(Math.Clamp(row, 0, PictureSize - 1) * PictureSize) + Math.Clamp(column, 0, PictureSize - 1)];
    }
}
