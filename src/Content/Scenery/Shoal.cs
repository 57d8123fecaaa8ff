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

    private static readonly Vector3[] places = MakePlaces();

    private readonly Matrix4x4[] bones = new Matrix4x4[Count];
    private SkinnedMeshRenderer renderer = null!;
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
        return Crowd(sheets.Finish("Shoal"));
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
    }

    protected override void OnLateUpdate()
    {
        way += Speed * (IsUnscaled ? Time.UnscaledDelta : Time.Delta);
        if (Camera.Main is not { } camera) { return; }
        var eye = camera.Transform.Position - Transform.Position;
        renderer.Enabled = eye.IsShorter(VisibleRange);
        if (!renderer.Enabled) { return; }
        renderer.Mesh = FarMesh is null || eye.IsShorter(FarFrom) ? near : FarMesh;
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

    private static Mesh Crowd(Mesh fish)
    {
        int corners = fish.Vertices.Length;
        var crowd = new Mesh
        {
            Name = fish.Name,
            Vertices = new Vector3[corners * Count],
            Normals = new Vector3[corners * Count],
            Colors = new Color[corners * Count],
            BoneWeights = new BoneWeights[corners * Count],
            Triangles = new int[fish.Triangles.Length * Count],
        };
        for (byte i = 0; i < Count; i++)
        {
            fish.Vertices.CopyTo(crowd.Vertices, i * corners);
            fish.Normals.CopyTo(crowd.Normals, i * corners);
            fish.Colors.CopyTo(crowd.Colors, i * corners);
            Array.Fill(crowd.BoneWeights, new BoneWeights(i, 0, 0, 0, Vector4.UnitX), i * corners, corners);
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
