using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Stones that lie about: they broke along flat faces once, and have been worn round and grown over since.</summary>
internal static class Cobbles
{
    private const int Size = 768;

    /// <summary>One skin for all of them, laid over each from the top. It has the light of the sky on its cracks and cushions of moss.</summary>
    public static readonly Texture Picture = ReadyMade.Get("Cobble", Paint);

    /// <summary>About two metres wide, with the ground at its middle.</summary>
    /// <param name="isRaised">It does not lie in damp earth, and may be seen from below.</param>
    public static Mesh Boulder(int rows, int columns, int seed, bool isRaised = false)
    {
        var draft = new MeshDraft();
        // What is deeper in the earth nobody sees.
        Add(draft, rows, columns, Break(seed), seed, isRaised ? MathF.PI : MathF.PI * 0.64f, isDamp: !isRaised);
        return draft.Finish("Stone");
    }

    /// <summary>Many that lie on each other.</summary>
    public static Mesh Pile(IReadOnlyList<Matrix4x4> places)
    {
        var draft = new MeshDraft();
        foreach (var (i, place) in places.Index()) { Add(draft, 8, 12, Break(i), i, MathF.PI, place: place); }
        return draft.Finish("Stones");
    }

    /// <summary>With steep sides, to be drawn out to its height.</summary>
    public static Mesh Pillar(int rows, int columns, int seed)
    {
        const int Sides = 5;
        var random = new Random(seed);
        var faces = new Plane[Sides + 1];
        for (int i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos((i + (0.5f * random.NextSingle())) * MathF.Tau / Sides);
            faces[i] = Face(new Vector3(sin, 0.1f + (0.3f * random.NextSingle()), cos), 0.62f + (0.25f * random.NextSingle()));
        }
        faces[Sides] = Face(new Vector3(random.NextSingle() - 0.5f, 1, random.NextSingle() - 0.5f), 0.8f);
        var draft = new MeshDraft();
        Add(draft, rows, columns, WearRound(faces, seed), seed, MathF.PI * 0.75f, skin: 1.3f);
        return draft.Finish("Pillar");
    }

    /// <summary>The surface of a stone about two metres wide: how far it reaches to each side.</summary>
    public static Func<Vector3, Vector3> Break(int seed)
    {
        const int Faces = 11;
        var random = new Random(seed);
        var faces = new Plane[Faces];
        for (int i = 0; i < Faces; i++)
        {
            float up = 1 - ((i + 0.5f) * 2 / Faces), ring = MathF.Sqrt(1 - (up * up));
            var (sin, cos) = MathF.SinCos((i * 2.4f) + (random.NextSingle() * 0.7f));
            faces[i] = Face(new Vector3(sin * ring, up + (0.3f * (random.NextSingle() - 0.5f)), cos * ring), 0.58f + (0.42f * random.NextSingle()));
        }
        return WearRound(faces, seed);
    }

    private static Plane Face(Vector3 way, float far) => new(Vector3.Normalize(way), -far);

    /// <summary>All faces have a say in how far it reaches, and a ball around them: so it has no sharp edge.</summary>
    private static Func<Vector3, Vector3> WearRound(Plane[] faces, int seed) => way =>
    {
        float sum = 0.2f;
        foreach (var face in faces) { sum += MathF.Pow(MathF.Max(Plane.DotNormal(face, way), 0) / -face.D, 18); }
        return way * (MathF.Pow(sum, -1 / 18f) * (0.96f + (0.14f * Noise.Rough((way * 1.7f) + new Vector3(seed * 9.1f))))) * new Vector3(1, 0.85f, 1);
    };

    /// <param name="lowest">How far down it goes, as an angle from straight up.</param>
    /// <param name="skin">How much more of the picture it takes.</param>
    private static void Add(MeshDraft draft, int rows, int columns, Func<Vector3, Vector3> surface, int seed, float lowest, float skin = 1, bool isDamp = false, Matrix4x4? place = null)
    {
        const float Step = 0.05f;
        draft.Sheet(rows, columns, (down, across) =>
        {
            float angle = down * lowest, turn = across * MathF.Tau;
            var at = surface(WayTo(angle, turn));
            // Over the poles there is no way across.
            float steep = Math.Clamp(angle, Step, MathF.PI - Step);
            var normal = Vector3.Cross(surface(WayTo(steep + Step, turn)) - surface(WayTo(steep - Step, turn)), surface(WayTo(steep, turn + Step)) - surface(WayTo(steep, turn - Step)));
            normal = angle == 0 ? Vector3.UnitY : Vector3.Normalize(normal);
            var (sin, cos) = MathF.SinCos(turn + (seed * 2.4f));
            var picture = new Vector2(0.5f) + (new Vector2(sin, cos) * (MathF.Sin(MathF.Min(angle * skin, MathF.PI) / 2) * 0.5f));
            // Where it is damp, it has the colour of the earth around it, or of the bed that the water shows.
            float damp = isDamp ? Smooth.Step(0.3f, 0, at.Y) : 0;
            if (place is { } matrix) { (at, normal) = (Vector3.Transform(at, matrix), Vector3.Normalize(Vector3.TransformNormal(normal, matrix))); }
            // The ground throws some light back.
            return new Corner(at, Vector3.Normalize(normal + new Vector3(0, 0.25f, 0)), picture, Color.Lerp(Color.White, Color.Hex(0xA08C70), damp), default);
        });
    }

    public static Vector3 WayTo(float angle, float turn)
    {
        var (ring, up) = MathF.SinCos(angle);
        var (sin, cos) = MathF.SinCos(turn);
        return new Vector3(sin * ring, up, cos * ring);
    }

    private static Texture Paint()
    {
        float[] heights = new float[Size * Size], mosses = new float[Size * Size];
        ParallelWork.For(0, Size, row =>
        {
            for (int column = 0; column < Size; column++)
            {
                var way = WayAt(column, row);
                float lumps = Noise.Rough(way * 2.6f), pits = Noise.At(way * 15), grain = Noise.At(way * 62);
                // No crack runs straight, nor all the way round.
                float crack = Smooth.Step(0.45f, 0.65f, Noise.At((way * 2.3f) + new Vector3(40)));
                if (crack > 0)
                {
                    var bent = new Vector3(Noise.Rough(way * 3.1f), Noise.Rough((way * 3.1f) + new Vector3(50)), Noise.Rough((way * 3.1f) + new Vector3(60)));
                    crack *= Smooth.Step(0.03f, 0, Noise.Border((way * 1.3f) + (bent * 1.5f)));
                }
                // Pits have sharp rims.
                float height = (lumps * 0.9f) + (Smooth.Step(0.2f, 0.36f, pits) * 0.1f) + (pits * 0.12f) + (grain * 0.1f) - (crack * 0.2f);
                // It begins on top and in what is hollow, and ends in small cushions.
                float moss = (way.Y * 0.55f) + ((Noise.Rough((way * 1.9f) + new Vector3(70)) - 0.5f) * 2) + ((0.5f - lumps) * 0.5f) + (crack * 0.2f) + ((Noise.At(way * 11) - 0.5f) * 0.34f) - 0.3f;
                moss = Smooth.Step(0, 0.16f, moss) * (0.7f + (0.3f * Smooth.Step(0.1f, 0.7f, moss)));
                float fine = Noise.At(way * 125), tufts = (Noise.At(way * 24) * 0.4f) + (Noise.At(way * 75) * 0.35f) + (fine * 0.25f);
                heights[(row * Size) + column] = height + (fine * 0.07f) + (moss * (0.2f + (0.42f * tufts)));
                mosses[(row * Size) + column] = moss;
            }
        });
        var texture = new Texture(Size, Size, "Cobble") { Repeats = false };
        ParallelWork.For(0, Size, row =>
        {
            for (int column = 0; column < Size; column++)
            {
                var way = WayAt(column, row);
                var upwards = new Vector2((Size / 2f) - column, (Size / 2f) - row);
                upwards = upwards / MathF.Max(upwards.Length(), 1) * Smooth.Step(0, 0.5f, 1 - way.Y);
                float here = HeightAt(column, row);
                // What stands out is light above and dark below; and on top, lit from one side.
                float light = here - HeightAt(column + (upwards.X * 2) + 0.9f, row + (upwards.Y * 2) + 1.2f);
                float hollow = here - ((HeightAt(column - 9, row) + HeightAt(column + 9, row) + HeightAt(column, row - 9) + HeightAt(column, row + 9)) / 4);
                float moss = mosses[(row * Size) + column];
                float tone = Noise.Rough((way * 1.4f) + new Vector3(20));
                var stone = Color.Lerp(Color.Hex(0x7C7872), Color.Hex(0x9C9484), Smooth.Step(0.3f, 0.7f, tone));
                // Lichen.
                float spots = Smooth.Step(0.6f, 0.72f, Noise.Rough((way * 5) + new Vector3(33)));
                stone = Color.Lerp(stone, Color.Hex(0xB4B69C), spots * 0.6f);
                var green = Color.Lerp(Color.Hex(0x3C5020), Color.Hex(0x7C923C), Smooth.Step(0.55f, 1.25f, here));
                texture[column, row] = (Color.Lerp(stone, green, Smooth.Step(0.1f, 0.5f, moss)) * Math.Clamp(0.93f + Math.Clamp(light * 3.6f, -0.4f, 0.26f) + (hollow * 1.5f), 0.35f, 1.4f)) with { A = 1 };
            }
        });
        return texture;

        float HeightAt(float column, float row) => heights[(Math.Clamp((int)row, 0, Size - 1) * Size) + Math.Clamp((int)column, 0, Size - 1)];
    }

    /// <summary>The way from the middle of a stone to what a place of the picture covers: as much room for each part of it.</summary>
    private static Vector3 WayAt(int column, int row)
    {
        var flat = (new Vector2(column + 0.5f, row + 0.5f) / (Size / 2f)) - Vector2.One;
        float far = MathF.Min(flat.LengthSquared(), 1);
        flat *= 2 * MathF.Sqrt(1 - far);
        return new Vector3(flat.X, 1 - (2 * far), flat.Y);
    }
}
