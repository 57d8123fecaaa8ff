using System.Linq;
using System.Runtime.CompilerServices;

namespace Shoalkin.Engine.Animation;

/// <summary>
/// A movement of bones, or of objects by their names, told as how far each leaves its place at rest: bodies of other
/// proportions can share it. Time runs from 0 to 1 over the clip. The functions are asked once, when they are given.
/// </summary>
[OutlivesWorld]
public sealed class AnimationClip
{
    private const float FramesPerSecond = 30;

    private readonly Dictionary<string, BoneTrack> tracks = [];
    private readonly ConditionalWeakTable<Skeleton, BoneTrack?[]> tracksOfSkeletons = [];
    private readonly int lastFrame;
    private volatile Action<AnimationClip>? tell;

    /// <param name="tell">Tells the movement when it is first shown: an animal that is made has many that it may never need.</param>
    public AnimationClip(string name, float seconds, bool loop = false, Action<AnimationClip>? tell = null)
    {
        this.tell = tell;
        if (!(seconds > 0)) { throw new ArgumentException($"The clip \"{name}\" has no length."); }
        Name = name;
        Length = seconds;
        IsLoop = loop;
        lastFrame = (int)MathF.Ceiling(seconds * FramesPerSecond);
    }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    public bool IsLoop { get; }

    /// <summary>Tells the movement now, on whatever thread, so that nobody waits for it when it is first shown.</summary>
    public void Prepare()
    {
        if (tell is not null) { Tell(); }
    }

    /// <summary>Turns a bone about its joint: pitch, yaw and roll in degrees.</summary>
    public AnimationClip Turn(string bone, Func<float, Vector3> degrees)
    {
        var turns = Frames(time => Angles.FromEuler(degrees(time)).AsVector4());
        for (int i = 1; i < turns.Length; i++)
        {
            // Of the two numbers for one rotation take the nearer, so that the way between frames is the short one.
            if (Vector4.Dot(turns[i], turns[i - 1]) < 0) { turns[i] = -turns[i]; }
        }
        Track(bone).Turns = SharedFrames<Vector4>.Of(turns);
        return this;
    }

    public AnimationClip Turn(string bone, Curve? pitch = null, Curve? yaw = null, Curve? roll = null) =>
        Turn(bone, time => At(time, pitch, yaw, roll));

    /// <summary>Moves a bone away from its place, in the space of its parent.</summary>
    public AnimationClip Move(string bone, Func<float, Vector3> offset)
    {
        Track(bone).Moves = SharedFrames<Vector3>.Of(Frames(offset));
        return this;
    }

    public AnimationClip Move(string bone, Curve? x = null, Curve? y = null, Curve? z = null) =>
        Move(bone, time => At(time, x, y, z));

    /// <summary>Makes a bone, and all below it, so many times as large.</summary>
    public AnimationClip Scale(string bone, Func<float, Vector3> factor)
    {
        Track(bone).Scales = SharedFrames<Vector3>.Of(Frames(factor));
        return this;
    }

    public AnimationClip Scale(string bone, Curve factor) => Scale(bone, time => new Vector3(factor.At(time)));

    /// <summary>Writes a parameter of the controller while the clip plays, for the game to read.</summary>
    public AnimationClip Write(string parameter, Func<float, float> value)
    {
        Writes.Add((parameter, Animator.Hash(parameter), value));
        return this;
    }

    /// <summary>Has the animator raise <see cref="Animator.ClipEvent"/> each time the clip passes a moment.</summary>
    /// <param name="time">From 0 to 1.</param>
    public AnimationClip Event(float time, string name)
    {
        Events.Add((time, name));
        return this;
    }

    internal List<(string Name, int Hash, Func<float, float> Value)> Writes { get; } = [];

    internal List<(float Time, string Name)> Events { get; } = [];

    /// <summary>What each bone does that the clip moves. To be set in place of telling it, if it has not been told yet.</summary>
    internal (string Bone, BoneTrack Track)[] Tracks
    {
        get
        {
            Prepare();
            return [.. tracks.Select(static track => (track.Key, track.Value))];
        }
        set
        {
            lock (tracks)
            {
                if (tell is null) { return; }
                foreach (var (bone, track) in value)
                {
                    // Each animal's were read for themselves.
                    if (track.Turns is { } turns) { track.Turns = SharedFrames<Vector4>.Of(turns); }
                    if (track.Moves is { } moves) { track.Moves = SharedFrames<Vector3>.Of(moves); }
                    tracks.Add(bone, track);
                }
                tell = null;
            }
        }
    }

    internal BoneTrack? TrackOf(string bone)
    {
        Prepare();
        return tracks.GetValueOrDefault(bone);
    }

    /// <summary>For each bone of a skeleton its track, or null where the clip leaves it at rest.</summary>
    internal BoneTrack?[] TracksOf(Skeleton skeleton)
    {
        if (tracksOfSkeletons.TryGetValue(skeleton, out var known)) { return known; }
        var found = new BoneTrack?[skeleton.Bones.Count];
        for (int i = 0; i < found.Length; i++)
        {
            found[i] = TrackOf(skeleton.Bones[i].Name);
        }
        tracksOfSkeletons.Add(skeleton, found);
        return found;
    }

    /// <summary>The part of the clip, 0 to 1, that shows after so many rounds.</summary>
    internal float Phase(double time) => (float)(IsLoop ? time - Math.Floor(time) : Math.Clamp(time, 0, 1));

    /// <summary>How often the clip passes one of its moments on the way from after one time to another, in rounds.</summary>
    internal int Passes(float moment, double from, double to)
    {
        if (!IsLoop) { return from < moment && moment <= to ? 1 : 0; }
        return (int)(Math.Floor(to - moment) - Math.Max(Math.Floor(from - moment), -1));
    }

    /// <summary>The frame before a moment and how far the moment is on the way to the next one.</summary>
    internal (int Frame, float Part) FrameAt(float phase)
    {
        float place = phase * lastFrame;
        int frame = Math.Min((int)place, lastFrame - 1);
        return (frame, place - frame);
    }

    private void Tell()
    {
        lock (tracks)
        {
            tell?.Invoke(this);
            tell = null;
        }
    }

    private BoneTrack Track(string bone)
    {
        if (!tracks.TryGetValue(bone, out var track)) { tracks.Add(bone, track = new BoneTrack()); }
        return track;
    }

    private T[] Frames<T>(Func<float, T> value)
    {
        var frames = new T[lastFrame + 1];
        for (int i = 0; i < frames.Length; i++)
        {
            frames[i] = value(i / (float)lastFrame);
        }
        return frames;
    }

    private static Vector3 At(float time, Curve? x, Curve? y, Curve? z) =>
        new(x?.At(time) ?? 0, y?.At(time) ?? 0, z?.At(time) ?? 0);
}

/// <summary>One bone's frames in a clip; null where the clip leaves it as it is.</summary>
internal sealed class BoneTrack
{
    public Vector4[]? Turns;
    public Vector3[]? Moves;
    public Vector3[]? Scales;
}
