using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Birds that chase each other above the crowns. All of them are one mesh with two bones for each: its halves, which beat.</summary>
internal sealed class Swallows : Component
{
    private const int Count = 9;

    /// <summary>Metres above the eye at which they pass over it. Right before it a bird would be a dark blot as large as the picture.</summary>
    private const float OverEye = 7;

    private readonly Matrix4x4[] bones = new Matrix4x4[Count * 2];
    private SkinnedMeshRenderer renderer = null!;
    private float way;

    /// <summary>Seen from the middle of their ring.</summary>
    private Vector3? eye;

    /// <summary>Half the width of the ring that they fly, in metres.</summary>
    public required float Reach { get; init; }

    public static void Build(Transform place, HeightField ground)
    {
        var (mesh, material) = (MakeMesh(), new Material { IsTwoSided = true });
        foreach (var (home, reach, height) in (ReadOnlySpan<(Vector2, float, float)>)[(ForestMap.Pond, 24, 9), (ForestMap.Glade, 38, 21), (new Vector2(-64, -84), 26, 12)])
        {
            var flock = new SceneObject("Swallows", place);
            flock.Transform.Position = ForestMap.OnGround(ground, home) + new Vector3(0, height, 0);
            flock.Add(new SkinnedMeshRenderer { Mesh = mesh, Material = material, HasShadow = false });
            flock.Add(new Swallows { Reach = reach });
        }
    }

    protected override void OnCreate()
    {
        renderer = SceneObject.Get<SkinnedMeshRenderer>();
        renderer.BoneMatrices = bones;
    }

    protected override void OnLateUpdate()
    {
        way += Time.Delta * 9;
        eye = Camera.Main is { } camera ? camera.Transform.Position - Transform.Position : null;
        for (int i = 0; i < Count; i++)
        {
            // Each has a ring of its own, and is soon before the others, soon behind.
            float angle = (way / Reach) - (i * 0.11f) + (0.25f * MathF.Sin((way * 0.05f) + (i * 2.1f)));
            var here = PlaceAt(angle, i);
            var forward = Vector3.Normalize(PlaceAt(angle + 0.04f, i) - here);
            // They lean into the bend.
            var right = Vector3.Normalize(Vector3.Cross(new Vector3(-here.X, Reach * 0.9f, -here.Z), forward));
            var up = Vector3.Cross(forward, right);
            // A few beats, and then they glide.
            float rest = Smooth.Step(-0.3f, 0.5f, MathF.Sin((way * 0.16f) + (i * 1.7f)));
            float beat = 0.25f + (rest * 0.75f * MathF.Sin((way * 2.4f) + i));
            for (int side = 0; side < 2; side++)
            {
                var (sin, cos) = MathF.SinCos(side == 0 ? -beat : beat);
                var (x, y) = ((right * cos) + (up * sin), (up * cos) - (right * sin));
                bones[(i * 2) + side] = new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, forward.X, forward.Y, forward.Z, 0, here.X, here.Y, here.Z, 1);
            }
        }
    }

    private Vector3 PlaceAt(float angle, int bird)
    {
        var (sin, cos) = MathF.SinCos(angle);
        float far = Reach * (0.75f + (0.25f * MathF.Sin((angle * 2) + (bird * 0.7f))));
        var place = new Vector3(cos * far, (2.5f * MathF.Sin((angle * 3) + (bird * 1.3f))) + (bird * 0.3f), sin * far);
        if (eye is not { } below || below.Y + OverEye < place.Y) { return place; }
        float distance = ((place - below) with { Y = 0 }).Length();
        return place with { Y = float.Lerp(below.Y + OverEye, place.Y, Smooth.Step(4, 16, distance)) };
    }

    private static Mesh MakeMesh()
    {
        var draft = new MeshDraft();
        var (back, belly) = (Color.Hex(0x2A3450), Color.Hex(0xE8E0D4));
        for (int half = 0; half < Count * 2; half++)
        {
            float side = half % 2 == 0 ? -0.75f : 0.75f;
            int bone = half;
            int Add(float x, float z, Color color) => draft.Add(new Vector3(x * side, 0, z * 0.75f), Vector3.UnitY, default, color, Bones.Only(bone));
            int shoulder = Add(0, 0.3f, back), rump = Add(0, -0.3f, back), elbow = Add(0.5f, 0.22f, back);
            draft.Triangle(Add(0, 0.55f, belly), shoulder, Add(0.1f, 0.25f, back));
            draft.Triangle(shoulder, elbow, rump);
            draft.Triangle(elbow, Add(0.45f, 0, back), Add(1.15f, -0.35f, back));
            // Half of the forked tail.
            draft.Triangle(rump, Add(0.08f, -0.25f, back), Add(0.16f, -0.85f, back));
        }
        var mesh = draft.Finish("Swallows");
        // The bones take the birds away from where the mesh has them.
        mesh.Bounds = new Bounds(Vector3.Zero, new Vector3(90, 14, 90));
        return mesh;
    }
}
