namespace Shoalkin.Gallery;

/// <summary>Swims in circles, its body waving.</summary>
internal sealed class Swimmer(Vector3 middle, float radius, float speed, float phase) : Component
{
    private SkinnedMeshRenderer renderer = null!;

    protected override void OnCreate() => renderer = SceneObject.Get<SkinnedMeshRenderer>();

    protected override void OnUpdate()
    {
        float angle = phase + (Time.Now * speed / radius);
        var place = middle + new Vector3(MathF.Cos(angle) * radius, MathF.Sin((angle * 1.7f) + phase) * 0.6f, MathF.Sin(angle) * radius);
        Transform.SetPose(place, Angles.Look(new Vector3(-MathF.Sin(angle), 0, MathF.Cos(angle))));

        // Each bone leans a little more than the one before it; the head hardly at all.
        var matrices = renderer.BoneMatrices;
        float length = renderer.Mesh!.Bounds.Size.Z * 0.8f;
        var joint = new Vector3(0, 0, length / 2);
        for (int i = 0; i < matrices.Length; i++)
        {
            float share = i / (matrices.Length - 1f);
            float turn = MathF.Sin((Time.Now * (3 + speed)) + phase - (share * 3.5f)) * share * 0.55f;
            var rest = new Vector3(0, 0, (0.5f - share) * length);
            matrices[i] = Matrix4x4.CreateTranslation(-rest) * Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(joint);
            joint += Vector3.Transform(new Vector3(0, 0, -length / (matrices.Length - 1)), Matrix4x4.CreateRotationY(turn));
        }
    }
}
