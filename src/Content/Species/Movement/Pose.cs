using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>How far each bone of a body is from its place at rest. Bones that a body lacks may be moved without effect.</summary>
internal sealed class Pose(Skeleton skeleton)
{
    private const float FramesPerSecond = 30;

    /// <summary>One more than there are bones: the last is for those that the body lacks.</summary>
    private readonly Vector3[] turns = new Vector3[skeleton.Bones.Count + 1];
    private readonly Vector3[] moves = new Vector3[skeleton.Bones.Count + 1];

    /// <summary>Pitch, yaw and roll in degrees.</summary>
    public ref Vector3 Turn(string bone) => ref turns[IndexOf(bone)];

    /// <summary>In metres.</summary>
    public ref Vector3 Move(string bone) => ref moves[IndexOf(bone)];

    /// <summary>Makes a clip from a function that poses the body at each part of it, 0..1.</summary>
    public static AnimationClip Clip(Skeleton skeleton, string name, float seconds, bool loop, Action<Pose, float> act)
    {
        var clip = new AnimationClip(name, seconds, loop);
        Tell(clip, skeleton, act);
        return clip;
    }

    /// <summary>Tells a clip what each bone does when a function poses the body at each part of it, 0..1.</summary>
    public static void Tell(AnimationClip clip, Skeleton skeleton, Action<Pose, float> act)
    {
        int last = (int)MathF.Ceiling(clip.Length * FramesPerSecond);
        var frames = new Pose[last + 1];
        for (int i = 0; i <= last; i++)
        {
            frames[i] = new Pose(skeleton);
            act(frames[i], i / (float)last);
        }

        Pose At(float time) => frames[(int)((time * last) + 0.5f)];
        for (int i = 0; i < skeleton.Bones.Count; i++)
        {
            int bone = i;
            if (Array.Exists(frames, frame => frame.turns[bone] != default)) { clip.Turn(skeleton.Bones[i].Name, time => At(time).turns[bone]); }
            if (Array.Exists(frames, frame => frame.moves[bone] != default)) { clip.Move(skeleton.Bones[i].Name, time => At(time).moves[bone]); }
        }
    }

    private int IndexOf(string bone)
    {
        int index = skeleton.IndexOf(bone);
        return index < 0 ? turns.Length - 1 : index;
    }
}
