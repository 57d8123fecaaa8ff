/*
 * Builds four swarm meshes once, before the first of them is read, since each property holds a
 * finished mesh. Each property gives Cloud a count, a seed and a function that adds a single body.
 * Cloud scatters poses over a flattened ball and calls that function for each pose, all into one
 * draft. Every body consists of tubes from AddTube, modelled with its front along +z and scaled
 * down by the pose. The fixed seeds yield the same swarm in every run.
 */
namespace Shoalkin.Content;

/// <summary>Clouds of little bodies that hang in the water, all facing the way in which the cloud turns.</summary>
internal static class PlanktonMeshes
{
    /// <summary>Soft round drops with a light within, some in chains. No two are alike.</summary>
    public static Mesh Diatoms { get; } = Cloud("Diatoms", 30, 1, (draft, pose, random) =>
    {
        // About one in five is a chain of four.
        int links = random.Next(5) == 0 ? 4 : 1;
        float length = links > 1 ? 0.45f : 0.55f + (0.5f * random.NextSingle()), ripe = random.NextSingle();
        var (dark, light) = (Color.Lerp(Color.Hex(0x1FA86A), Color.Hex(0x5CC850), ripe), Color.Lerp(Color.Hex(0xB8FFD0), Color.Hex(0xF8FFB0), ripe));
        for (int i = 0; i < links; i++)
        {
            // Links lie 0.84 apart but are 0.9 long, so that they overlap a little. They taper
            // from 0.75 to 0.48.
            float z = i * 0.84f, width = 0.75f - (0.09f * i);
            AddTube(draft, pose, [new(0, 0, z - length, 0), new(0, 0, z - (0.7f * length), 0.7f * width), new(0, 0, z, width), new(0, 0, z + (0.7f * length), 0.7f * width), new(0, 0, z + length, 0)], 7, dark, light);
        }
    });

    /// <summary>Needles that meet in a star.</summary>
    public static Mesh Stars { get; } = Cloud("Stars", 26, 2, (draft, pose, _) =>
    {
        for (int i = 0; i < 7; i++)
        {
            // The turn comes before the pose, so the needles fan out in the body's own XZ plane,
            // about 51 degrees apart.
            var needle = Matrix4x4.CreateRotationY(i * MathF.Tau / 7) * pose;
            AddTube(draft, needle, [new(0, 0, 0.1f, 0.06f), new(0, 0, 1.5f, 0.17f), new(0, 0, 1.7f, 0)], 3, Color.Hex(0x2FD0B0), Color.Hex(0xE8FFB0));
        }
    });

    /// <summary>Bent little shrimps.</summary>
    public static Mesh Krill { get; } = Cloud("Krill", 30, 3, (draft, pose, _) =>
    {
        // From tail to head: the radius of 0.34 before the narrow 0.13 makes the tail fan, and the
        // changing y bends the back.
        Span<Vector4> body =
        [
            new(0, -0.75f, -1.5f, 0), new(0, -0.62f, -1.25f, 0.34f), new(0, -0.38f, -1.05f, 0.13f), new(0, 0.05f, -0.4f, 0.27f),
            new(0, 0.1f, 0.5f, 0.35f), new(0, -0.1f, 1.25f, 0),
        ];
        AddTube(draft, pose, body, 3, Color.Hex(0xFF6A5E), Color.Hex(0xFFC48A));
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
        {
            AddTube(draft, pose, [new(0.2f * side, 0.08f, 0.95f, 0), new(0.24f * side, 0.1f, 1.05f, 0.1f), new(0.2f * side, 0.1f, 1.16f, 0)], 3, Color.Hex(0x30102A), Color.Hex(0x30102A));
            AddTube(draft, pose, [new(0.1f * side, 0.05f, 1.1f, 0.03f), new(0.5f * side, 0.25f, 2.4f, 0)], 3, Color.Hex(0xFF9A80), Color.Hex(0xFFE0C0));
        }
    });

    /// <summary>Tiny jellyfish that trail their threads.</summary>
    public static Mesh Medusae { get; } = Cloud("Medusae", 22, 4, (draft, pose, _) =>
    {
        // The bell runs from its crown down to the rim at z = 0, then back up to 0.3 inside, which
        // closes it from below with a hollow.
        AddTube(draft, pose, [new(0, 0, 1.1f, 0), new(0, 0, 0.95f, 0.55f), new(0, 0, 0.5f, 0.95f), new(0, 0, 0, 1), new(0, 0, 0.3f, 0)], 7, Color.Hex(0xFFE3F4), Color.Hex(0xD8509C));
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3);
            AddTube(draft, pose, [new(cos * 0.6f, sin * 0.6f, 0.1f, 0.16f), new(cos * 0.45f, sin * 0.45f, -0.8f, 0.12f), new(cos * 0.65f, sin * 0.65f, -1.7f, 0)], 3, Color.Hex(0xFF7FC2), Color.Hex(0xFFD0F0));
        }
    });

    private static Mesh Cloud(string name, int count, int seed, Action<MeshDraft, Matrix4x4, Random> addBody)
    {
        const float Width = 0.85f, Height = 0.6f;

        // Poses and bodies draw from the same sequence: one draw more or less in either changes
        // everything after it.
        var random = new Random(seed);
        var draft = new MeshDraft();
        for (int i = 0; i < count; i++)
        {
            float turn = random.NextSingle() * 360;
            // The root spreads bodies evenly over the disc instead of crowding them in the middle.
            float far = 0.2f + (0.8f * MathF.Sqrt(random.NextSingle()));
            // The farther out, the flatter: at 1 the root is 0.22, at 0.2 it is about 1. With 1.05
            // it never gets a negative number.
            float level = ((random.NextSingle() * 2) - 1) * MathF.Sqrt(1.05f - (far * far));
            var place = new Vector3(0, level * Height, far * Width).Turned(turn);
            // A quarter turn from the way outwards points along the circle; the rest is scatter.
            var facing = Angles.FromEuler((random.NextSingle() - 0.5f) * 60, turn + 90 + ((random.NextSingle() - 0.5f) * 50), random.NextSingle() * 40);
            float size = 0.035f + (0.03f * random.NextSingle());
            addBody(draft, Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(facing) * Matrix4x4.CreateTranslation(place), random);
        }
        var mesh = draft.Finish(name);
        MeshSimplifier.Prepare(mesh, hasPicture: false, shade: 0.03f, 0.012f, 0.025f);
        return mesh;
    }

    private static Vector3 Turned(this Vector3 place, float degrees) => Vector3.Transform(place, Angles.FromEuler(0, degrees));

    /// <param name="rings">Middles of the rings, and their radius as w.</param>
    private static void AddTube(MeshDraft draft, Matrix4x4 pose, ReadOnlySpan<Vector4> rings, int sides, Color first, Color last)
    {
        // Needs at least two rings, and neighbours at different places, or it divides by zero.
        // Rings stay parallel to the XY plane, so a tube has to run mainly along z.
        int start = -1;
        for (int ring = 0; ring < rings.Length; ring++)
        {
            var middle = new Vector3(rings[ring].X, rings[ring].Y, rings[ring].Z);
            var color = Color.Lerp(first, last, ring / (float)(rings.Length - 1));
            // Round at its ends, too.
            var along = rings[Math.Min(ring + 1, rings.Length - 1)] - rings[Math.Max(ring - 1, 0)];
            float length = along.AsVector3().Length();
            // Leans the normal against the change of radius: where that shrinks by 1 over a length
            // of 1, it points 45 degrees forwards.
            var tilt = along.AsVector3() / length * -along.W;
            // The last vertex of a ring repeats the place of the first, to close the tube.
            for (int side = 0; side <= sides; side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
                var outwards = new Vector3(cos, sin, 0);
                int vertex = draft.Add(
                    Vector3.Transform(middle + (outwards * rings[ring].W), pose),
                    Vector3.Normalize(Vector3.TransformNormal((outwards * length) + tilt, pose)),
                    default, color, default);
                // The draft already holds earlier tubes, so the sheet has to begin at this one's
                // first vertex.
                if (start < 0) { start = vertex; }
            }
        }
        draft.Sheet(start, rings.Length, sides + 1);
    }
}
