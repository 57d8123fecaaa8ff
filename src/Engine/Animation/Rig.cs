using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Animation;

/// <summary>
/// What clips move: the bones of the skinned meshes below an object or, where there are none, the objects that the clips
/// name. Every bone begins at rest, and each clip pulls it away by its weight.
/// </summary>
internal sealed class Rig
{
    private static readonly Vector4 unturned = new(0, 0, 0, 1);

    private readonly SkinnedMeshRenderer? skin;
    private readonly List<MovedObject> objects = [];
    private readonly Skeleton skeleton;
    private readonly Displacement[] bones;
    private readonly Matrix4x4[] toMesh = [];
    private readonly Matrix4x4[] matrices = [];

    private struct Displacement
    {
        public Vector4 Turn;
        public Vector3 Move;
        public Vector3 Scale;
    }

    /// <summary>What no clip touches stays as the game or the layout of a canvas puts it.</summary>
    private readonly record struct MovedObject(Transform Transform, bool Turns, bool Moves, bool Scales);

    /// <param name="animator">Asked for the pose when somebody looks at the skin; else the pose has to be shown in time.</param>
    public Rig(SceneObject root, IEnumerable<AnimationClip> clips, Animator? animator = null)
    {
        foreach (var candidate in root.FindAllInChildren<SkinnedMeshRenderer>(inactive: true))
        {
            if (candidate.Skeleton is null || (skin is not null && candidate.Skeleton != skin.Skeleton)) { continue; }
            if (skin is null)
            {
                skin = candidate;
                matrices = new Matrix4x4[candidate.Skeleton.Bones.Count];
                toMesh = new Matrix4x4[matrices.Length];
            }
            candidate.Animator = animator;
            candidate.BoneMatrices = matrices;
        }
        if (skin is null) { Collect(root.Transform, clips); }
        skeleton = skin?.Skeleton ?? new Skeleton(objects.ConvertAll(PlaceOf));
        bones = new Displacement[skeleton.Bones.Count];
    }

    /// <summary>The pose is seen without anybody asking for it.</summary>
    public bool MovesObjects => objects.Count > 0;

    /// <summary>The skin has been given another skeleton.</summary>
    public bool IsOutdated => skin is not null && skin.Skeleton != skeleton;

    public void Rest() => Array.Fill(bones, new Displacement { Turn = unturned, Scale = Vector3.One });

    /// <summary>Gives a clip its part in the pose. The parts of all clips together are 1.</summary>
    public void Mix(AnimationClip clip, float phase, float weight)
    {
        if (weight <= 0) { return; }
        var tracks = clip.TracksOf(skeleton);
        var (frame, part) = clip.FrameAt(phase);
        for (int i = 0; i < bones.Length; i++)
        {
            if (tracks[i] is not { } track) { continue; }
            ref var bone = ref bones[i];
            if (track.Turns is { } turns)
            {
                var turn = Vector4.Lerp(turns[frame], turns[frame + 1], part);
                // Two clips must agree which of the two numbers for a rotation they mean.
                if (turn.W < 0 && weight < 1) { turn = -turn; }
                bone.Turn += weight * (turn - unturned);
            }
            if (track.Moves is { } moves) { bone.Move += weight * Vector3.Lerp(moves[frame], moves[frame + 1], part); }
            if (track.Scales is { } scales) { bone.Scale += weight * (Vector3.Lerp(scales[frame], scales[frame + 1], part) - Vector3.One); }
        }
    }

    /// <summary>Adds a clip to the pose that the others have made.</summary>
    public void Add(AnimationClip clip, float phase)
    {
        var tracks = clip.TracksOf(skeleton);
        var (frame, part) = clip.FrameAt(phase);
        for (int i = 0; i < bones.Length; i++)
        {
            if (tracks[i] is not { } track) { continue; }
            ref var bone = ref bones[i];
            if (track.Turns is { } turns)
            {
                var turn = Vector4.Lerp(turns[frame], turns[frame + 1], part);
                bone.Turn = (bone.Turn.AsQuaternion() * turn.AsQuaternion()).AsVector4();
            }
            if (track.Moves is { } moves) { bone.Move += Vector3.Lerp(moves[frame], moves[frame + 1], part); }
            if (track.Scales is { } scales) { bone.Scale *= Vector3.Lerp(scales[frame], scales[frame + 1], part); }
        }
    }

    public void Show()
    {
        if (skin is null) { PlaceObjects(); }
        else { WriteMatrices(); }
    }

    private void WriteMatrices()
    {
        var parents = skeleton.Parents;
        var fromMesh = skeleton.FromMesh;
        for (int i = 0; i < bones.Length; i++)
        {
            var (position, rotation, scale) = PoseOf(i);
            var matrix = Matrix4x4.CreateFromQuaternion(rotation);
            matrix.X *= scale.X;
            matrix.Y *= scale.Y;
            matrix.Z *= scale.Z;
            matrix.Translation = position;
            if (parents[i] >= 0) { matrix *= toMesh[parents[i]]; }
            toMesh[i] = matrix;
            matrices[i] = fromMesh[i] * matrix;
        }
    }

    private void PlaceObjects()
    {
        for (int i = 0; i < bones.Length; i++)
        {
            var (transform, turns, moves, scales) = objects[i];
            var (position, rotation, scale) = PoseOf(i);
            if (moves) { transform.LocalPosition = position; }
            if (turns) { transform.LocalRotation = rotation; }
            if (scales) { transform.LocalScale = scale; }
        }
    }

    private BonePose PoseOf(int index)
    {
        ref var bone = ref bones[index];
        ref var rest = ref skeleton.Rests[index];
        return new BonePose(
            rest.Position + bone.Move,
            rest.Rotation * Vector4.Normalize(bone.Turn).AsQuaternion(),
            rest.Scale * bone.Scale);
    }

    private void Collect(Transform candidate, IEnumerable<AnimationClip> clips)
    {
        var (turns, moves, scales) = (false, false, false);
        foreach (var clip in clips)
        {
            if (clip.TrackOf(candidate.Name) is not { } track) { continue; }
            turns |= track.Turns is not null;
            moves |= track.Moves is not null;
            scales |= track.Scales is not null;
        }
        if (turns || moves || scales) { objects.Add(new MovedObject(candidate, turns, moves, scales)); }
        foreach (var child in candidate.Children)
        {
            Collect(child, clips);
        }
    }

    private static Bone PlaceOf(MovedObject moved) =>
        new(moved.Transform.Name, -1, new BonePose(moved.Transform.LocalPosition, moved.Transform.LocalRotation, moved.Transform.LocalScale));
}
