using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// Small fish that swim as one: where the first turns, the others turn after it. All of them are one mesh with a bone for
/// each, so a whole shoal costs little more than one creature.
/// </summary>
internal sealed class Shoal : Component
{
    public const int Count = 56;

    private const float VisibleRange = 55;

    /// <summary>Metres from the middle of a shoal beyond which nobody can tell how round its fish are.</summary>
    private const float FarFrom = 26;

    /// <summary>Metres from where most of them are within which one looks its fish in the eye.</summary>
    private const float CloseTo = 10;

    /// <summary>So many of them, the nearest, have an eye and a body that bends. There is a bone for the front and one for the rear of each.</summary>
    private const int CloseCount = 28;

    /// <summary>Where the body bends, in lengths of the fish.</summary>
    private const float Waist = -0.08f;

    private static readonly Vector3[] places = MakePlaces();

    private readonly Matrix4x4[] bones = new Matrix4x4[Count];
    private readonly float[] distances = new float[Count];
    private readonly int[] nearest = new int[Count];
    private SkinnedMeshRenderer renderer = null!;
    private SkinnedMeshRenderer? closeRenderer;
    private Matrix4x4[] closeBones = [];
    private Mesh near = null!;
    private float way;
    private float shownWay = float.NaN;

    /// <summary>How far from the object's place they go.</summary>
    public required float Reach { get; init; }

    /// <summary>Metres a second.</summary>
    public float Speed { get; init; } = 2.2f;

    /// <summary>Somewhere along their way, in metres.</summary>
    public float Start { get; init; }

    /// <summary>A simpler shape for the distance.</summary>
    public Mesh? FarMesh { get; init; }

    /// <summary>The shape of those that the eye is close to, from <see cref="MakeCloseMesh"/>.</summary>
    public Mesh? CloseMesh { get; init; }

    /// <summary>They swim on while the game is paused.</summary>
    public bool IsUnscaled { get; init; }

    public static Mesh MakeMesh(float fineness, float length, Color back, Color belly, Color tail)
    {
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f;
        (float Along, float Width, float Height)[] sections = isNear
            ? [(0.5f, 0, 0), (0.2f, 0.09f, 0.17f), (-0.2f, 0.06f, 0.13f), (-0.42f, 0, 0.02f)]
            : [(0.5f, 0, 0), (0.03f, 0.08f, 0.17f), (-0.44f, 0, 0)];
        int last = sections.Length - 1;
        sheets.Add(4, last, (u, v) =>
        {
            var (along, width, height) = sections[(int)MathF.Round(v * last)];
            var (sin, cos) = MathF.SinCos((u * MathF.Tau) + (MathF.PI / 2));
            return new Vector3(cos * width, sin * height, along) * length;
        }, (u, _) => MathF.Round(u * 4) is 0 or 4 ? back : MathF.Round(u * 4) == 2 ? belly : Color.Lerp(back, belly, 0.45f));
        sheets.Add(1, 1, (u, v) => new Vector3(0, (u - 0.5f) * (0.04f + (v * 0.3f)), -0.4f - (v * 0.16f)) * length, (_, _) => tail);
        return Crowd(sheets.Finish("Shoal"), Count, static (_, fish) => new BoneWeights(fish, 0, 0, 0, Vector4.UnitX));
    }

    /// <summary>The same fish for a look from a few metres: with eyes, fins and a body that bends.</summary>
    public static Mesh MakeCloseMesh(float length, Color back, Color belly, Color tail)
    {
        var sheets = new Sheets();
        (float Along, float Width, float Top, float Bottom)[] sections =
        [
            (0.5f, 0, 0.005f, 0.005f), (0.46f, 0.03f, 0.045f, -0.035f), (0.36f, 0.064f, 0.11f, -0.095f), (0.16f, 0.085f, 0.168f, -0.16f),
            (-0.08f, 0.068f, 0.145f, -0.14f), (-0.3f, 0.028f, 0.058f, -0.058f), (-0.43f, 0.012f, 0.04f, -0.04f),
        ];
        int last = sections.Length - 1;
        sheets.Add(8, last, (u, v) =>
        {
            var (along, width, top, bottom) = sections[(int)MathF.Round(v * last)];
            var (sin, cos) = MathF.SinCos((u * MathF.Tau) + (MathF.PI / 2));
            return new Vector3(cos * width, sin * (sin > 0 ? top : -bottom), along) * length;
        }, (u, v) =>
        {
            // A dark line from the gill to the tail parts the back from the silver side.
            float down = MathF.Abs(MathF.Round(u * 8) - 4) / 4;
            var side = Color.Lerp(belly, back, Smooth.Step(0.3f, 1, down));
            return MathF.Round(v * last) is 3 ? side * 0.86f : side;
        });

        // A forked tail, a sail on the back and one below, a small fin behind each gill.
        AddFin(2, (u, v) => new Vector3(0, (u - 0.5f) * (0.07f + (v * 0.36f)), -0.41f - (v * (0.1f + (0.2f * MathF.Abs(u - 0.5f))))), v => Color.Lerp(Color.Lerp(back, tail, 0.6f), tail, v));
        AddFin(3, (u, v) => new Vector3(0, 0.1f + (0.05f * MathF.Sin(u * 2.6f)) + (v * (0.1f - (0.05f * u))), 0.2f - (u * 0.46f) - (v * 0.07f)), v => Color.Lerp(back, tail, v * 0.8f));
        AddFin(2, (u, v) => new Vector3(0, -0.11f + (0.06f * u) - (v * (0.09f - (0.03f * u))), -0.04f - (u * 0.24f) - (v * 0.07f)), v => Color.Lerp(belly, tail, v * 0.8f));
        for (int side = -1; side <= 1; side += 2)
        {
            float way = side;
            AddFin(1, (u, v) => new Vector3(way * (0.074f + (v * 0.05f)), -0.035f - (u * 0.03f) - (v * 0.05f), 0.2f - (u * 0.04f) - (v * 0.13f)), _ => tail);
            // White around a large pupil, with a spark of light.
            sheets.Add(6, 2, (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(u * MathF.Tau * way);
                return new Vector3(way * (0.069f - (v * 0.012f)), 0.035f + (sin * v * 0.036f), 0.355f + (cos * v * 0.036f)) * length;
            }, (_, v) => v < 0.9f ? Color.Hex(0x101018) : Color.Hex(0xFFF6D8), isSharp: true);
        }
        return Crowd(sheets.Finish("Fish of a shoal"), CloseCount, (corner, fish) =>
        {
            float rear = Smooth.Step(0.2f, -0.34f, corner.Z / length);
            return new BoneWeights((byte)(fish * 2), (byte)((fish * 2) + 1), 0, 0, new Vector4(1 - rear, rear, 0, 0));
        });

        // Both of its sides are to be seen.
        void AddFin(int columns, Sheets.Shape shape, Func<float, Color> paint)
        {
            sheets.Add(columns, 1, (u, v) => shape(u, v) * length, (_, v) => paint(v), isSharp: true);
            sheets.Add(columns, 1, (u, v) => shape(1 - u, v) * length, (_, v) => paint(v), isSharp: true);
        }
    }

    /// <summary>Whether a shoal could swim there without running into the rock.</summary>
    public static bool HasRoom(Vector3 middle, float reach, Func<Vector3, float> distanceToRock)
    {
        for (float angle = 0; angle < MathF.Tau; angle += 0.3f)
        {
            if (distanceToRock(middle + PlaceAt(angle, reach)) < 2) { return false; }
        }
        return true;
    }

    protected override void OnCreate()
    {
        renderer = SceneObject.Get<SkinnedMeshRenderer>();
        renderer.BoneMatrices = bones;
        renderer.Pose = Pose;
        near = renderer.Mesh!;
        way = Start;
        if (CloseMesh is null) { return; }
        closeBones = new Matrix4x4[CloseCount * 2];
        closeRenderer = SceneObject.AddChild("Nearest fish").Add(new SkinnedMeshRenderer { Mesh = CloseMesh, Material = renderer.Material, HasShadow = false, BoneMatrices = closeBones, Pose = Pose, Enabled = false });
    }

    protected override void OnLateUpdate()
    {
        way += Speed * (IsUnscaled ? Time.UnscaledDelta : Time.Delta);
        if (Camera.Main is not { } camera) { return; }
        var eye = camera.Transform.Position - Transform.Position;
        renderer.Enabled = eye.IsShorter(VisibleRange);
        if (!renderer.Enabled) { return; }
        renderer.Mesh = FarMesh is null || eye.IsShorter(FarFrom) ? near : FarMesh;
        if (closeRenderer is not null) { closeRenderer.Enabled = (eye - PlaceAt(way / Reach, Reach)).IsShorter(CloseTo); }
    }

    /// <summary>Dozens of small fish are turned only where they are seen.</summary>
    private void Pose()
    {
        if (shownWay == way || Camera.Main is not { } camera) { return; }
        shownWay = way;
        var eye = camera.Transform.Position - Transform.Position;
        var subject = (camera.Subject ?? camera.Transform.Position) - Transform.Position;

        // They crowd together and spread out again.
        float spread = 1 + (0.3f * MathF.Sin(way * 0.17f));
        for (int i = 0; i < Count; i++)
        {
            var place = places[i];
            float angle = (way - (place.Z * spread)) / Reach;
            var here = PlaceAt(angle, Reach);
            var forward = Vector3.Normalize(PlaceAt(angle + 0.05f, Reach) - here);
            var right = Vector3.Normalize(new Vector3(forward.Z, 0, -forward.X));
            var up = Vector3.Cross(forward, right);
            // The beat of the tail swings the whole small body.
            forward = Vector3.Normalize(forward + (right * (0.2f * MathF.Sin((way * 5.5f) + (i * 1.9f)))));
            right = Vector3.Cross(up, forward);
            var at = here + (right * (place.X * spread)) + (up * (place.Y * spread));
            at = MakeWay(MakeWay(at, subject, 4.5f), eye, 6);
            bones[i] = new Matrix4x4(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, forward.X, forward.Y, forward.Z, 0, at.X, at.Y, at.Z, 1);
            (distances[i], nearest[i]) = (Vector3.DistanceSquared(at, eye), i);
        }
        if (closeRenderer is { Enabled: true }) { PoseNearest(); }
    }

    /// <summary>The nearest fish change into those that can be looked at.</summary>
    private void PoseNearest()
    {
        Array.Sort(distances, nearest);
        for (int i = 0; i < CloseCount; i++)
        {
            int fish = nearest[i];
            ref var body = ref bones[fish];
            // The rear swings out where the head has just come from.
            float beat = 0.5f * MathF.Sin((way * 5.5f) + (fish * 1.9f) - 1.1f);
            var waist = new Vector3(0, 0, Waist);
            closeBones[i * 2] = body;
            closeBones[(i * 2) + 1] = Matrix4x4.CreateTranslation(-waist) * Matrix4x4.CreateRotationY(beat) * Matrix4x4.CreateTranslation(waist) * body;
            body = default;
        }
    }

    /// <summary>They part before whoever comes near: nobody gets closer to them than half the room that they keep.</summary>
    private static Vector3 MakeWay(Vector3 place, Vector3 intruder, float room)
    {
        var way = place - intruder;
        float distance = way.Length();
        return distance >= room || distance == 0 ? place : intruder + (way * ((room + distance) / (2 * distance)));
    }

    /// <summary>A ring that is nowhere quite round or level.</summary>
    private static Vector3 PlaceAt(float angle, float reach)
    {
        var (sin, cos) = MathF.SinCos(angle);
        float far = reach * (0.85f + (0.15f * MathF.Sin((angle * 2) + 1)));
        return new Vector3(cos * far, reach * 0.12f * MathF.Sin(angle * 3), sin * far);
    }

    private static Vector3[] MakePlaces()
    {
        var random = new Random(3);
        var places = new Vector3[Count];
        for (int i = 0; i < Count; i++)
        {
            Vector3 place;
            do { place = new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * 2; }
            while (place.LengthSquared() > 1);
            places[i] = place * new Vector3(1.5f, 0.9f, 3.2f);
        }
        return places;
    }

    /// <param name="bonesOf">Tells which bones a corner of a fish follows.</param>
    private static Mesh Crowd(Mesh fish, int count, Func<Vector3, byte, BoneWeights> bonesOf)
    {
        int corners = fish.Vertices.Length;
        var crowd = new Mesh
        {
            Name = fish.Name,
            Vertices = new Vector3[corners * count],
            Normals = new Vector3[corners * count],
            Colors = new Color[corners * count],
            BoneWeights = new BoneWeights[corners * count],
            Triangles = new int[fish.Triangles.Length * count],
        };
        for (byte i = 0; i < count; i++)
        {
            fish.Vertices.CopyTo(crowd.Vertices, i * corners);
            fish.Normals.CopyTo(crowd.Normals, i * corners);
            fish.Colors.CopyTo(crowd.Colors, i * corners);
            for (int j = 0; j < corners; j++) { crowd.BoneWeights[(i * corners) + j] = bonesOf(fish.Vertices[j], i); }
            for (int j = 0; j < fish.Triangles.Length; j++)
            {
                crowd.Triangles[(i * fish.Triangles.Length) + j] = fish.Triangles[j] + (i * corners);
            }
        }
        // The bones take the fish away from where the mesh has them.
        crowd.Bounds = new Bounds(Vector3.Zero, new Vector3(34, 10, 34));
        return crowd;
    }
}
