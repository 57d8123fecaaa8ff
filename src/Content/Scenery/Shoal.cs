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
    private const float FarFrom = 20;

    /// <summary>Metres from where most of them are within which one looks its fish in the eye.</summary>
    private const float CloseTo = 10;

    /// <summary>So many fish have a bone for the front and one for the rear in one mesh: they bend.</summary>
    private const int CloseCount = Count / 2;

    /// <summary>Where the body bends, in lengths of the fish.</summary>
    private const float Waist = -0.08f;

    private static readonly Vector3[] places = MakePlaces();

    private readonly Matrix4x4[] bones = new Matrix4x4[Count];
    private SkinnedMeshRenderer renderer = null!;
    private SkinnedMeshRenderer[] closeRenderers = [];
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

    /// <summary>The shape of half of them, from <see cref="MakeCloseMesh"/>, for when the eye is close.</summary>
    public Mesh? CloseMesh { get; init; }

    /// <summary>They swim on while the game is paused.</summary>
    public bool IsUnscaled { get; init; }

    /// <summary>How the fish of a shoal look.</summary>
    /// <param name="Length">In metres, without the tail fin.</param>
    /// <param name="Stripe">Along the upper side, from the eye to the tail.</param>
    public sealed record Look(float Length, Color Back, Color Stripe, Color Side, Color Belly, Color Fins);

    public static Mesh MakeMesh(float fineness, Look look)
    {
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f;
        (float Along, float Width, float Height)[] sections = isNear
            ? [(0.5f, 0, 0), (0.22f, 0.09f, 0.16f), (-0.16f, 0.06f, 0.12f), (-0.42f, 0, 0.03f)]
            : [(0.5f, 0, 0), (0.14f, 0.08f, 0.15f), (-0.46f, 0, 0.02f)];
        int last = sections.Length - 1;
        sheets.Add(4, last, (u, v) =>
        {
            var (along, width, height) = sections[(int)MathF.Round(v * last)];
            var (sin, cos) = MathF.SinCos((u * MathF.Tau) + (MathF.PI / 2));
            return new Vector3(cos * width, sin * height, along) * look.Length;
        }, (u, _) => MathF.Round(u * 4) switch { 0 or 4 => look.Back, 2 => look.Belly, _ => Color.Lerp(Color.Lerp(look.Side, look.Stripe, 0.3f), look.Back, isNear ? 0.15f : 0.4f) });
        // The tail is what makes it a fish from afar, so it is seen from both sides.
        for (int side = -1; side <= 1; side += 2)
        {
            float way = side;
            sheets.Add(isNear ? 2 : 1, 1, (u, v) => new Vector3(0, way * (u - 0.5f) * (0.04f + (v * 0.44f)), -0.38f - (v * (0.14f + (0.28f * MathF.Abs(u - 0.5f))))) * look.Length, (_, v) => Color.Lerp(look.Back, look.Fins, v), isSharp: true);
        }
        return Crowd(sheets.Finish("Shoal"), Count, static (_, fish) => new BoneWeights(fish, 0, 0, 0, Vector4.UnitX));
    }

    /// <summary>The same fish for a look from a few metres: with eyes, fins and a body that bends.</summary>
    public static Mesh MakeCloseMesh(Look look)
    {
        var sheets = new Sheets();
        (float Along, float Width, float Top, float Bottom)[] sections =
        [
            (0.5f, 0, 0.005f, 0.005f), (0.46f, 0.032f, 0.045f, -0.035f), (0.36f, 0.068f, 0.11f, -0.095f), (0.16f, 0.088f, 0.17f, -0.155f),
            (-0.08f, 0.07f, 0.15f, -0.135f), (-0.3f, 0.028f, 0.062f, -0.058f), (-0.43f, 0.012f, 0.034f, -0.034f),
        ];
        int last = sections.Length - 1;
        // From the back over the side to the belly.
        Color[] colors = [look.Back, look.Stripe, look.Side, look.Belly, look.Belly];
        sheets.Add(8, last, (u, v) =>
        {
            var (along, width, top, bottom) = sections[(int)MathF.Round(v * last)];
            var (sin, cos) = MathF.SinCos((u * MathF.Tau) + (MathF.PI / 2));
            return new Vector3(cos * width, sin * (sin > 0 ? top : -bottom), along) * look.Length;
        }, (u, v) =>
        {
            int column = (int)MathF.Round(u * 8), row = (int)MathF.Round(v * last);
            var color = colors[Math.Min(column, 8 - column)];
            // The face is darker, and so is the edge of the gills.
            return row < 2 ? Color.Lerp(color, look.Back, 0.6f) : row == 3 ? color * 0.86f : color;
        });

        // A forked tail, a sail on the back and one below, a small fin behind each gill.
        AddFin(2, (u, v) => new Vector3(0, (u - 0.5f) * (0.06f + (v * 0.46f)), -0.4f - (v * (0.09f + (0.38f * MathF.Abs(u - 0.5f))))), v => Color.Lerp(Color.Lerp(look.Side, look.Fins, 0.6f), look.Fins, v));
        AddFin(3, (u, v) => new Vector3(0, 0.1f + (0.05f * MathF.Sin(u * 2.6f)) + (v * (0.13f - (0.07f * u))), 0.2f - (u * 0.46f) - (v * 0.09f)), v => Color.Lerp(look.Back, look.Fins, v));
        AddFin(2, (u, v) => new Vector3(0, -0.11f + (0.06f * u) - (v * (0.11f - (0.04f * u))), -0.04f - (u * 0.24f) - (v * 0.09f)), v => Color.Lerp(look.Belly, look.Fins, v));
        for (int side = -1; side <= 1; side += 2)
        {
            float way = side;
            AddFin(1, (u, v) => new Vector3(way * (0.078f + (v * 0.06f)), -0.035f - (u * 0.035f) - (v * 0.06f), 0.2f - (u * 0.04f) - (v * 0.15f)), _ => look.Fins);
            // A pupil in a pale ring, with a glint: each of one colour, so that it stays round when it is a few pixels large.
            AddDisc(way, 0, 0, 0.062f, 8, Color.Hex(0xFFF6DC));
            AddDisc(way, 0.006f, 0, 0.042f, 8, Color.Hex(0x08080E));
            AddDisc(way, 0.01f, 0.016f, 0.012f, 4, Color.White);
        }
        return Crowd(sheets.Finish("Fish of a shoal"), CloseCount, (corner, fish) =>
        {
            float rear = Smooth.Step(0.2f, -0.34f, corner.Z / look.Length);
            return new BoneWeights((byte)(fish * 2), (byte)((fish * 2) + 1), 0, 0, new Vector4(1 - rear, rear, 0, 0));
        });

        // On the side of the head, which grows narrower towards the mouth.
        void AddDisc(float way, float outwards, float aside, float radius, int corners, Color color) => sheets.Add(corners, 1, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau * way);
            float ahead = aside + (cos * radius * v);
            return new Vector3(way * (0.078f + outwards - (ahead * 0.15f)), 0.028f + aside + (sin * radius * v), 0.345f + ahead) * look.Length;
        }, (_, _) => color, isSharp: true);

        // Both of its sides are to be seen.
        void AddFin(int columns, Sheets.Shape shape, Func<float, Color> paint)
        {
            sheets.Add(columns, 1, (u, v) => shape(u, v) * look.Length, (_, v) => paint(v), isSharp: true);
            sheets.Add(columns, 1, (u, v) => shape(1 - u, v) * look.Length, (_, v) => paint(v), isSharp: true);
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
        closeRenderers = new SkinnedMeshRenderer[Count / CloseCount];
        for (int i = 0; i < closeRenderers.Length; i++)
        {
            closeRenderers[i] = SceneObject.AddChild("Fish").Add(new SkinnedMeshRenderer { Mesh = CloseMesh, Material = renderer.Material, HasShadow = false, BoneMatrices = new Matrix4x4[CloseCount * 2], Pose = Pose, Enabled = false });
        }
    }

    protected override void OnLateUpdate()
    {
        way += Speed * (IsUnscaled ? Time.UnscaledDelta : Time.Delta);
        if (Camera.Main is not { } camera) { return; }
        var eye = camera.Transform.Position - Transform.Position;
        bool isSeen = eye.IsShorter(VisibleRange);
        bool isClose = isSeen && closeRenderers.Length > 0 && (eye - PlaceAt(way / Reach, Reach)).IsShorter(CloseTo);
        renderer.Enabled = isSeen && !isClose;
        renderer.Mesh = FarMesh is null || eye.IsShorter(FarFrom) ? near : FarMesh;
        foreach (var close in closeRenderers)
        {
            // They have not moved with the others.
            if (isClose && !close.Enabled) { shownWay = float.NaN; }
            close.Enabled = isClose;
        }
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
            var at = here + (right * (place.X * spread)) + (up * (place.Y * spread));
            // One after the other leans over, so that a glint runs through the shoal.
            up = Vector3.Normalize(up + (right * (0.45f * MathF.Sin((way * 0.8f) + (place.Z * 1.3f) + place.X))));
            right = Vector3.Cross(up, forward);
            // The beat of the tail swings the whole small body.
            forward = Vector3.Normalize(forward + (right * (0.2f * MathF.Sin(BeatOf(i)))));
            right = Vector3.Cross(up, forward);
            at = MakeWay(MakeWay(at, subject, 4.5f), eye, 5);
            bones[i] = new Matrix4x4(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, forward.X, forward.Y, forward.Z, 0, at.X, at.Y, at.Z, 1);
        }
        if (closeRenderers is [{ Enabled: true }, ..]) { Bend(); }
    }

    /// <summary>The rear swings out where the head has just come from.</summary>
    private void Bend()
    {
        var waist = new Vector3(0, 0, Waist);
        for (int i = 0; i < Count; i++)
        {
            var pair = closeRenderers[i / CloseCount].BoneMatrices.AsSpan(i % CloseCount * 2, 2);
            pair[0] = bones[i];
            pair[1] = Matrix4x4.CreateTranslation(-waist) * Matrix4x4.CreateRotationY(0.55f * MathF.Sin(BeatOf(i) - 1.1f)) * Matrix4x4.CreateTranslation(waist) * bones[i];
        }
    }

    private float BeatOf(int fish) => (way * 5.5f) + (fish * 1.9f);

    /// <summary>They part before whoever comes near: nobody gets closer to them than half the room that they keep.</summary>
    private static Vector3 MakeWay(Vector3 place, Vector3 intruder, float room)
    {
        var way = place - intruder;
        float distance = way.Length();
        return distance >= room || distance == 0 ? place : intruder + (way * ((room + distance) / (2 * distance)));
    }

    /// <summary>A ring that is nowhere quite round or level.</summary>
    internal static Vector3 PlaceAt(float angle, float reach)
    {
        var (sin, cos) = MathF.SinCos(angle);
        float far = reach * (0.85f + (0.15f * MathF.Sin((angle * 2) + 1)));
        return new Vector3(cos * far, reach * 0.12f * MathF.Sin(angle * 3), sin * far);
    }

    /// <summary>Each keeps its distance from those beside it, and more from those ahead.</summary>
    private static Vector3[] MakePlaces()
    {
        var random = new Random(3);
        var places = new Vector3[Count];
        for (int i = 0; i < Count; i++)
        {
            float most = -1;
            for (int attempt = 0; attempt < 16; attempt++)
            {
                var place = new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * 2;
                if (place.LengthSquared() > 1) { continue; }
                place *= new Vector3(1.6f, 1.1f, 3.4f);
                float nearest = float.MaxValue;
                foreach (var other in places.AsSpan(0, i)) { nearest = MathF.Min(nearest, ((place - other) * new Vector3(1, 1.3f, 0.6f)).LengthSquared()); }
                if (nearest > most) { (most, places[i]) = (nearest, place); }
            }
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
            Colors = new FourBytes[corners * count],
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
