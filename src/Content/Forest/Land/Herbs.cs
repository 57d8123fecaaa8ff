using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The shapes of what grows below the trees. All of them stand on the origin and are about a metre high; few triangles each, since there are thousands.</summary>
internal static class Herbs
{
    /// <summary>So deep in the ground, which is nowhere quite flat, turf goes that no foot hangs in the air. As a share of its height.</summary>
    private const float Root = 0.3f;

    /// <summary>Blades that part from one root.</summary>
    /// <param name="spread">How far their tips lean out, as a share of their length.</param>
    public static Mesh Grass(int blades, float width, float spread, Color foot, Color tip, int seed)
    {
        var random = new Random(seed);
        var draft = new MeshDraft();
        AddBlades(draft, random, blades, width, spread, foot, tip);
        return draft.Finish("Grass");
    }

    /// <summary>Grass as it covers the ground: strips of it that stand within a metre, each an upright sheet with all its blades in the picture.</summary>
    /// <param name="blades">Where they are in the picture.</param>
    /// <param name="width">Of a strip, metres.</param>
    /// <param name="isCombed">All of them lean ahead.</param>
    public static Mesh Sward(SheetOutline blades, int strips, float width, float height, Color foot, Color tip, int seed, bool isCombed = false)
    {
        var random = new Random(seed);
        var draft = new MeshDraft();
        for (int i = 0; i < strips; i++)
        {
            var middle = AnyPlace(random, i, strips);
            // Every way, or whoever comes from the side would see all of them as thin lines.
            float turn = (i * 1.9f) + random.NextSingle();
            float high = height * (0.7f + (0.6f * random.NextSingle())), tone = 0.9f + (0.2f * random.NextSingle());
            // Some stand and others hang over.
            float hang = isCombed ? 0.55f : 0.2f + (0.5f * random.NextSingle());
            blades.Cut(draft, (up, across) =>
            {
                // Its tips are turned against its foot: an upright one would be a line to whoever looks down on it.
                var (sin, cos) = MathF.SinCos(turn + (0.5f * up));
                var lean = (isCombed ? Vector3.UnitZ : new Vector3(-sin, 0, cos)) * (high * up * hang);
                return new Corner(
                    middle + (new Vector3(cos, 0, sin) * (width * (across - 0.5f))) + lean + new Vector3(0, high * ((1 + Root) * up - Root), 0),
                    Vector3.UnitY,
                    new Vector2(up, across),
                    (Color.Lerp(foot, tip, up) * tone).WithAlpha(0.8f + (0.2f * up)),
                    default);
            });
        }
        return draft.Finish("Sward");
    }

    /// <summary>Grass that has room between the roots of a tree whose trunk is a metre thick at each side.</summary>
    public static Mesh Skirt(SheetOutline blades, Color foot, Color tip)
    {
        const int Roots = 5;
        var random = new Random(15);
        var draft = new MeshDraft();
        for (int i = 0; i < Roots; i++)
        {
            var (sin, cos) = MathF.SinCos(((i + 0.5f) * MathF.Tau / Roots) - 0.2f);
            var outwards = new Vector3(sin, 0, cos);
            var side = new Vector3(cos, 0, -sin);
            float high = 0.65f + (0.4f * random.NextSingle()), tone = 0.88f + (0.12f * random.NextSingle());
            blades.Cut(draft, (up, across) => new Corner(
                (outwards * (1.55f + (0.5f * up))) + (side * ((across - 0.5f) * 2.3f)) + new Vector3(0, high * ((1 + Root) * up - Root), 0),
                Vector3.UnitY,
                new Vector2(up, across),
                (Color.Lerp(foot, tip, up) * tone).WithAlpha(0.7f + (0.3f * up)),
                default));
        }
        return draft.Finish("Skirt");
    }

    /// <summary>A flat picture of much that is small, a metre and a half wide.</summary>
    public static Mesh Carpet()
    {
        var draft = new MeshDraft();
        draft.Sheet(1, 1, static (ahead, aside) => new Corner(new Vector3((aside - 0.5f) * 1.6f, 0, (ahead - 0.5f) * 1.6f), Vector3.UnitY, new Vector2(aside, ahead), Color.White.WithAlpha(0.6f), default));
        return draft.Finish("Carpet");
    }

    /// <summary>Pebbles as water leaves them: worn round, large and small ones together.</summary>
    public static Mesh Gravel(int pebbles, int sides, int seed)
    {
        var random = new Random(seed);
        float Any(float least, float most) => float.Lerp(least, most, random.NextSingle());
        var draft = new MeshDraft();
        for (int i = 0; i < pebbles; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float size = float.Lerp(0.1f, 0.022f, MathF.Sqrt((i + 0.5f) / pebbles)) * Any(0.8f, 1.2f), turn = Any(0, MathF.Tau), length = Any(1, 1.5f);
            var middle = new Vector3(sin, 0, cos) * (0.55f * MathF.Sqrt(((i * 7 % pebbles) + 0.5f) / pebbles));
            var color = Color.Lerp(Color.Hex(0x5E625E), Color.Hex(0x7E6E58), random.NextSingle()) * Any(0.6f, 1.1f);
            int top = draft.Add(middle + new Vector3(0, size * 0.55f, 0), Vector3.UnitY, default, (color * 1.12f).WithAlpha(1), default);
            for (int side = 0; side <= sides; side++)
            {
                var (x, z) = MathF.SinCos(side * MathF.Tau / sides);
                var out_ = new Vector3((x * length * MathF.Cos(turn)) + (z * MathF.Sin(turn)), 0, (z * MathF.Cos(turn)) - (x * length * MathF.Sin(turn)));
                int shoulder = draft.Add(middle + (out_ * (size * 0.68f)) + new Vector3(0, size * 0.38f, 0), Vector3.Normalize(out_ + new Vector3(0, 1.1f, 0)), default, color.WithAlpha(1), default);
                int foot = draft.Add(middle + (out_ * size) - new Vector3(0, 0.04f, 0), Vector3.Normalize(out_ + new Vector3(0, 0.1f, 0)), default, (color * 0.6f).WithAlpha(1), default);
                if (side == 0) { continue; }
                draft.Triangle(top, shoulder - 2, shoulder);
                draft.Quad(shoulder - 2, foot - 2, foot, shoulder);
            }
        }
        return draft.Finish("Gravel");
    }

    /// <summary>Leaves that the wind has blown against a wall, which stands ahead.</summary>
    public static Mesh Drift()
    {
        var draft = new MeshDraft();
        draft.Sheet(3, 2, static (ahead, aside) => new Corner(
            new Vector3((aside - 0.5f) * 1.7f, 0.5f * ahead * ahead * (1.3f - MathF.Abs(aside - 0.5f)), (ahead - 0.5f) * 1.3f),
            Vector3.UnitY,
            new Vector2(aside, ahead),
            (Color.White * (0.85f + (0.2f * ahead))).WithAlpha(0.6f),
            default));
        return draft.Finish("Drift");
    }

    /// <summary>What is left of meals: two bones of a leg, ribs, and a stick for the teeth, all of them gnawed.</summary>
    public static Mesh Bones()
    {
        var random = new Random(16);
        var draft = new MeshDraft();
        for (int i = 0; i < 6; i++)
        {
            var middle = AnyPlace(random, i, 6) * 0.5f;
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var (isStick, isRib) = (i == 5, i is 2 or 3 or 4);
            float half = isStick ? 0.34f : 0.12f + (0.05f * random.NextSingle()), thickness = isStick ? 0.02f : isRib ? 0.009f : 0.016f;
            var color = Color.Lerp(Color.Hex(0xDCCCA8), Color.Hex(0xAC9A78), random.NextSingle());
            draft.Sheet(10, 6, (along, around) =>
            {
                var (up, aside) = MathF.SinCos(around * MathF.Tau);
                float way = MathF.Sin((along - 0.5f) * MathF.PI), end = Smooth.Step(0.6f, 0.9f, MathF.Abs(way));
                // A leg's bone ends in two knobs, side by side.
                float width = along is 0 or 1 ? 0 : thickness * (isStick ? 1 - (0.4f * end) - (0.3f * along) : isRib ? 1 - (0.4f * along) : 0.8f + (end * (0.4f + (1.3f * MathF.Abs(aside)))));
                float bow = isRib ? half * 0.6f * way * way : isStick ? 0.03f * MathF.Sin(way * 4) : 0;
                var place = new Vector3((width * aside) + bow, (width * up) + thickness, way * half);
                // Teeth have taken the bark off its ends.
                var skin = isStick ? Color.Lerp(Color.Hex(0x6E523A), Color.Hex(0xE0C698), Smooth.Step(0.55f, 0.7f, MathF.Abs(way + 0.1f))) : color;
                return new Corner(
                    middle + new Vector3((place.X * cos) + (place.Z * sin), place.Y, (place.Z * cos) - (place.X * sin)),
                    Vector3.Normalize(new Vector3(aside * cos, up, -aside * sin)),
                    default,
                    (skin * (0.78f + (0.22f * up))).WithAlpha(1),
                    default);
            });
        }
        return draft.Finish("Bones");
    }

    /// <summary>What has fallen from the trees: leaves that begin to curl, twigs, and cones or acorns.</summary>
    public static Mesh Fallen(int leaves, int twigs, int cones, Color[] colors, int seed)
    {
        var random = new Random(seed);
        var draft = new MeshDraft();
        for (int i = 0; i < leaves; i++)
        {
            var middle = AnyPlace(random, i, leaves);
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            float size = 0.035f + (0.03f * random.NextSingle()), curl = size * 0.4f * random.NextSingle();
            var (along, aside) = (new Vector3(sin, 0, cos) * size, new Vector3(cos, 0, -sin) * size);
            var color = colors[random.Next(colors.Length)] * (0.8f + (0.35f * random.NextSingle()));
            int stem = Add(-1, 0, 0), end = Add(1, 0, 0.5f);
            for (int side = -1; side <= 1; side += 2)
            {
                int belly = Add(-0.2f, 0.56f * side, 1), shoulder = Add(0.5f, 0.42f * side, 1);
                draft.Triangle(stem, belly, shoulder);
                draft.Triangle(stem, shoulder, end);
            }

            // Hardly any light comes through: it is dry.
            int Add(float far, float wide, float up) =>
                draft.Add(middle + (along * far) + (aside * wide) + new Vector3(0, 0.012f + (up * curl), 0), Vector3.UnitY, default, (color * (1 + (0.16f * wide))).WithAlpha(0.3f), default);
        }
        for (int i = 0; i < twigs; i++)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            float length = 0.25f + (0.3f * random.NextSingle());
            draft.Thorn(AnyPlace(random, i, twigs) + new Vector3(0, 0.014f, 0), new Vector3(sin * length, 0.03f, cos * length), 0.013f, 3, Color.Hex(0x6A5442), default, default);
        }
        for (int i = 0; i < cones; i++)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var (middle, half) = (AnyPlace(random, i, cones) + new Vector3(0, 0.025f, 0), new Vector3(sin, 0.1f, cos) * 0.05f);
            draft.Thorn(middle, half, 0.026f, 5, Color.Hex(0x7E5C3E), default, default);
            draft.Thorn(middle, half * -0.7f, 0.026f, 5, Color.Hex(0x64462E), default, default);
        }
        return draft.Finish("Fallen");
    }

    /// <summary>Within a metre, and closer together towards its middle.</summary>
    private static Vector3 AnyPlace(Random random, int number, int count)
    {
        float far = 0.95f * MathF.Pow((number + random.NextSingle()) / count, 0.75f);
        var (sin, cos) = MathF.SinCos((number * 2.4f) + random.NextSingle());
        return new Vector3(sin * far, 0, cos * far);
    }

    /// <summary>Tall blades in the water, some with a brown club.</summary>
    public static Mesh Reeds(int blades, int clubs, int seed)
    {
        var (foot, leaf, tip) = (Color.Hex(0x3A3220), Color.Hex(0x5E7A38), Color.Hex(0xACB862));
        var random = new Random(seed);
        var draft = new MeshDraft();
        for (int i = 0; i < blades; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var outwards = new Vector3(sin, 0, cos);
            var root = outwards * (0.2f * MathF.Sqrt((i + 0.5f) / blades));
            var side = new Vector3(cos, 0, -sin) * 0.024f;
            float length = 0.55f + (0.45f * random.NextSingle()), tone = 0.85f + (0.3f * random.NextSingle());
            var lean = outwards * (length * 0.24f * ((random.NextSingle() * 1.6f) - 0.4f));
            var belly = root + (lean * 0.1f) + new Vector3(0, length * 0.24f, 0);
            var normal = Vector3.Normalize(new Vector3(0, 1, 0) + (outwards * 0.35f));
            int Add(Vector3 place, Color color, float open) => draft.Add(place, normal, default, (color * tone).WithAlpha(open), default);
            var sheath = Color.Lerp(foot, leaf, 0.6f);
            // Old dark leaves sheathe it where it stands in the water.
            int left = Add(belly - side, sheath, 0.6f), right = Add(belly + side, sheath, 0.6f);
            root.Y = -0.06f;
            draft.Quad(Add(root - (side * 0.4f), foot, 0.3f), Add(root + (side * 0.4f), foot, 0.3f), right, left);
            draft.Triangle(left, right, Add(root + lean + new Vector3(0, length, 0), tip, 1));
        }
        for (int i = 0; i < clubs; i++)
        {
            var (sin, cos) = MathF.SinCos((i * 2.1f) + 1);
            var root = new Vector3(sin * 0.16f, 0, cos * 0.16f);
            var top = new Vector3(sin * 0.24f, 0.92f + (0.12f * random.NextSingle()), cos * 0.24f);
            // So thick that from across the pond no club seems to hang in the air.
            draft.Thorn(root, (top - root) * 1.15f, 0.017f, 3, tip, default, default);
            var club = Vector3.Lerp(root, top, 0.8f);
            draft.Sheet(2, 4, (high, turn) =>
            {
                var (aside, ahead) = MathF.SinCos(turn * MathF.Tau);
                var out_ = new Vector3(aside, 0, ahead);
                return new Corner(club + (out_ * (0.022f * MathF.Sin((0.15f + (high * 0.75f)) * MathF.PI))) + new Vector3(0, high * 0.15f, 0), out_, default, Color.Hex(0x5E3A20), default);
            });
        }
        return draft.Finish("Reeds");
    }

    /// <summary>Fronds that bow outwards from one heart; their leaflets are in the picture.</summary>
    public static Mesh Fern(SheetOutline frond, int fronds, Color shade, Color sun)
    {
        var random = new Random(6);
        var draft = new MeshDraft();
        for (int i = 0; i < fronds; i++)
        {
            float angle = (i * MathF.Tau / fronds) + (random.NextSingle() * 0.5f);
            var outwards = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            var side = new Vector3(-outwards.Z, 0, outwards.X);
            float length = 0.85f + (0.3f * random.NextSingle()), rise = 0.75f + (0.35f * random.NextSingle());
            frond.Cut(draft, (along, across) =>
            {
                float wide = (across - 0.5f) * 0.46f * length;
                var place = (outwards * (length * ((along * 0.55f) + (along * along * 0.45f)))) + new Vector3(0, length * rise * ((along * 1.35f) - (along * along * 1.05f)) - (MathF.Abs(wide) * 0.3f), 0) + (side * wide);
                var normal = Vector3.Normalize(new Vector3(0, 1, 0) + (outwards * (along - 0.3f)));
                return new Corner(place, normal, new Vector2(along, across), Color.Lerp(shade, sun, 0.15f + (along * 0.85f)).WithAlpha(0.35f + (0.65f * along)), default);
            });
        }
        return draft.Finish("Fern");
    }

    /// <summary>Leaves down to the ground.</summary>
    public static Mesh Bush(Color shade, Color sun)
    {
        var crown = new Crown(new Vector3(0, 0.3f, 0), new Vector3(0.9f, 0.9f, 0.9f), shade, sun, new Random(5));
        crown.AddPuff(new Vector3(0.25f, 0.4f, 0), 0.55f, 6, 0.9f);
        crown.AddPuff(new Vector3(-0.45f, 0.25f, 0.1f), 0.35f, 4, 0.7f);
        return crown.Finish("Bush");
    }

    /// <summary>Stems with a blossom on each; from far away only the blossoms are seen.</summary>
    /// <param name="cup">How far the petals rise, as a share of their length.</param>
    /// <param name="corners">Of a blossom that is seen from afar, 3 or 4; 0 shows its petals.</param>
    public static Mesh Flowers(int stems, float size, int petals, float cup, Color petal, Color heart, int seed, int corners)
    {
        var random = new Random(seed);
        var draft = new MeshDraft();
        var (leaf, tip) = (Color.Hex(0x3E5E28), Color.Hex(0x8CA648));
        for (int i = 0; i < stems; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var root = new Vector3(sin, 0, cos) * (0.12f + (0.75f * MathF.Sqrt(i / (float)stems)));
            var head = root + new Vector3(sin * 0.08f, 0.55f + (0.45f * random.NextSingle()), cos * 0.08f);
            // Also where the ground falls away.
            root.Y = -0.2f;
            var facing = Vector3.Normalize(new Vector3(sin * 0.6f, 1, cos * 0.6f));
            var right = Vector3.Normalize(Vector3.Cross(facing, Vector3.UnitX));
            var ahead = Vector3.Cross(facing, right);
            if (corners > 0)
            {
                if (corners == 4) { draft.Quad(Rim(0, 1), Rim(0.25f, 1), Rim(0.5f, 1), Rim(0.75f, 1)); }
                else { draft.Triangle(Rim(0, 1, 1.2f), Rim(0.33f, 1, 1.2f), Rim(0.67f, 1, 1.2f)); }
                continue;
            }
            // Broadest under the blossom, which would hang in the air: the foot is hidden by grass.
            var side = new Vector3(cos, 0, -sin) * 0.02f;
            int foot = Add(root - side, leaf, 0.4f);
            draft.Triangle(foot, Add(head - (side * 0.45f), tip, 0.9f), Add(head + (side * 0.45f), tip, 0.9f));
            draft.Triangle(foot, Add(root + (side * 4) + new Vector3(0, 0.16f, 0), tip, 0.8f), Add(root + (side * 9) + new Vector3(0, 0.3f, 0), tip, 0.9f));
            float half = 0.5f / petals;
            for (int k = 0; k < petals; k++)
            {
                // Each lies over the next one, which is in its shade.
                float turn = (k + (i * 0.3f)) / petals, tone = k % 2 == 0 ? 1 : 0.82f;
                int bottom = Add(head, Color.Lerp(petal, heart, 0.5f) * 0.8f, 1);
                int left = Rim(turn - (half * 0.45f), tone), right_ = Rim(turn + (half * 0.45f), tone);
                draft.Triangle(bottom, Rim(turn - half, tone * 0.9f, 0.7f), left);
                draft.Triangle(bottom, left, right_);
                draft.Triangle(bottom, right_, Rim(turn + half, tone * 0.9f, 0.7f));
            }
            var middle = head + (facing * (size * cup * 0.4f));
            int Heart(float x, float y) => Add(middle + (((right * x) + (ahead * y)) * (size * 0.28f)), heart, 1);
            int side1 = Heart(0.5f, 0.87f), side2 = Heart(-0.5f, -0.87f);
            draft.Quad(Heart(1, 0), side1, Heart(-1, 0), side2);
            draft.Triangle(side1, Heart(-0.5f, 0.87f), Heart(-1, 0));
            draft.Triangle(side2, Heart(0.5f, -0.87f), Heart(1, 0));

            int Rim(float turn, float tone, float far = 1)
            {
                var (y, x) = MathF.SinCos(turn * MathF.Tau);
                return Add(head + (((right * x) + (ahead * y) + (facing * cup)) * (far * size)), petal * tone, 1);
            }
        }
        return draft.Finish("Flowers");

        int Add(Vector3 place, Color color, float open) => draft.Add(place, Vector3.UnitY, default, color.WithAlpha(open), default);
    }

    /// <summary>Leaves that lie on the water, and a flower among them.</summary>
    public static Mesh Lilies(int seed)
    {
        var random = new Random(seed);
        var draft = new MeshDraft();
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float far = 0.62f * MathF.Sqrt(i), size = 0.28f + (0.2f * random.NextSingle()), turn = random.NextSingle() * 6;
            var middle = new Vector3(sin * far, 0.012f + (0.004f * i), cos * far);
            var tone = Color.Lerp(Color.Hex(0x4E7A34), Color.Hex(0x86A84A), random.NextSingle());
            int heart = draft.Add(middle, Vector3.UnitY, default, tone * 1.1f, default);
            // One piece is missing, as in all of them.
            for (int k = 0; k < 6; k++)
            {
                int a = Rim(k), b = Rim(k + 1);
                draft.Triangle(heart, a, b);
            }
            int Rim(int k)
            {
                var (y, x) = MathF.SinCos(turn + (k * 0.98f));
                return draft.Add(middle + (new Vector3(x, 0, y) * size), Vector3.UnitY, default, tone * 0.85f, default);
            }
        }
        var bloom = new Vector3(0.34f, 0.05f, 0.2f);
        for (int k = 0; k < 7; k++)
        {
            var (y, x) = MathF.SinCos(k * MathF.Tau / 7);
            var (side, out_) = (new Vector3(-y, 0, x) * 0.05f, new Vector3(x, 0, y));
            draft.Triangle(
                draft.Add(bloom - side, Vector3.UnitY, default, Color.Hex(0xFFE9A0), default),
                draft.Add(bloom + side, Vector3.UnitY, default, Color.Hex(0xFFE9A0), default),
                draft.Add(bloom + (out_ * 0.14f) + new Vector3(0, 0.1f, 0), Vector3.UnitY, default, Color.Hex(0xFFF6FA), default));
        }
        return draft.Finish("Lilies");
    }

    /// <summary>Small mushrooms with a light of their own.</summary>
    public static Mesh Glowcaps()
    {
        var draft = new MeshDraft();
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var foot = new Vector3(sin, 0, cos) * (0.12f * i);
            float height = 0.75f - (0.14f * i), width = 0.26f - (0.04f * i);
            draft.Thorn(foot, new Vector3(0, height, 0), 0.05f, 4, Color.Hex(0xA8C8B0), default, default);
            draft.Sheet(2, 7, (down, turn) =>
            {
                var (aside, ahead) = MathF.SinCos(turn * MathF.Tau);
                var out_ = new Vector3(aside, 0, ahead);
                var place = foot + (out_ * (width * MathF.Sin(down * 1.5f))) + new Vector3(0, height + (width * 0.7f * MathF.Cos(down * 1.5f)), 0);
                return new Corner(place, Vector3.Normalize(out_ * down + Vector3.UnitY), default, Color.Lerp(Color.Hex(0xE8FFE0), Color.Hex(0x48D0B0), down), default);
            });
        }
        return draft.Finish("Glowcaps");
    }

    /// <summary>Neighbours share a corner at their feet: in air each corner takes more time than the pixels of a blade.</summary>
    /// <param name="width">Of each foot.</param>
    private static void AddBlades(MeshDraft draft, Random random, int count, float width, float spread, Color foot, Color tip, Vector3 middle = default, float size = 1)
    {
        float ring = count * width / MathF.Tau;
        int previous = 0;
        for (int i = 0; i <= count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            var out_ = new Vector3(sin, 0, cos);
            var normal = Vector3.Normalize(new Vector3(0, 1, 0) + (out_ * 0.35f));
            // Every other foot stands within the ring, or it would be a basket.
            int root = draft.Add(middle + (out_ * (ring * size * (i % 2 == 0 ? 1 : 0.35f))), normal, default, foot.WithAlpha(0.45f), default);
            if (i > 0)
            {
                float length = 0.55f + (0.45f * random.NextSingle());
                // Some lean inwards, or all would be a crown.
                float lean = length * spread * ((random.NextSingle() * 1.7f) - 0.3f);
                float tone = 0.85f + (0.3f * random.NextSingle());
                draft.Triangle(previous, root, draft.Add(middle + (((out_ * lean) + new Vector3(0, length, 0)) * size), normal, default, (tip * tone).WithAlpha(1), default));
            }
            previous = root;
        }
    }
}
