using Shoalkin.Engine.Graphics;

/// <summary>Goes with a bone of a body however that moves, such as the place between its teeth.</summary>
public sealed class BoneAnchor : Component
{
    private int bone;
    private Vector3 place;

    public required SkinnedMeshRenderer Body { get; init; }

    public required string Bone { get; init; }

    /// <summary>It is where it shall be while the body is at rest.</summary>
    protected override void OnCreate()
    {
        bone = Body.Skeleton!.IndexOf(Bone);
        place = Body.Transform.ToLocal(Transform.Position);
    }

    protected override void OnLateUpdate()
    {
        if (Body.BoneMatrices is not { Length: > 0 } bones) { return; }
        Transform.Position = Body.Transform.ToWorld(Vector3.Transform(place, bones[bone]));
        Transform.Rotation = Body.Transform.Rotation * Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(bones[bone]));
    }
}
