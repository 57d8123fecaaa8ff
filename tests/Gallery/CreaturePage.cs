using Shoalkin.Content;

namespace Shoalkin.Gallery;

/// <summary>One kind of creature from all sides.</summary>
internal static class CreaturePage
{
    private static readonly (float Pitch, float Yaw)[] views = [(0, 90), (0, 130), (0, 180), (-35, 60), (-80, 90), (35, 130)];

    public static void Build(Scene scene, Species species)
    {
        Water(distance: 300);
        var looks = Looks.Of(species);
        float size = species.Length * 1.35f;
        for (int i = 0; i < views.Length; i++)
        {
            var place = new Vector3(((i % 3) - 1) * size * 1.02f, (0.5f - (i / 3)) * size * 0.9f, 0);
            var body = new SceneObject($"View {i}") { Transform = { Position = place, Rotation = Angles.FromEuler(views[i].Pitch, 0) * Angles.FromEuler(0, views[i].Yaw) } };
            body.Add(new SkinnedMeshRenderer { Mesh = looks.Mesh, Material = looks.Material, Skeleton = looks.Skeleton, BoneMatrices = Rest(looks.Skeleton.Bones.Count) });
        }
        new SceneObject("Camera") { Transform = { Position = new Vector3(0, 0, -size * 5.2f) } }.Add(new Camera { FieldOfView = 20 });
        Console.WriteLine($"{species.Id}: {looks.Mesh.Triangles.Length / 3} triangles, {looks.DistantMesh.Triangles.Length / 3} far away, {looks.Skeleton.Bones.Count} bones");
    }

    public static void Water(float distance)
    {
        new SceneObject("Water").Add(new Sea { SurfaceHeight = 12, FogStart = distance / 10, FogEnd = distance });
        var sun = new SceneObject("Sun").Add(new Light { Kind = LightKind.Sun, Color = Color.Hex(0xFFF6E0) });
        sun.Transform.Rotation = Angles.FromEuler(55, 25);
    }

    private static Matrix4x4[] Rest(int count)
    {
        var matrices = new Matrix4x4[count];
        Array.Fill(matrices, Matrix4x4.Identity);
        return matrices;
    }
}
