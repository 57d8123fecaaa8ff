namespace Shoalkin.Engine;

/// <summary>One run of a clip as the game sees it. What is heard of it, if anything, is its <see cref="Voice"/>.</summary>
internal sealed class Playback
{
    public AudioSource Source = null!;
    public AudioClip Clip = null!;
    public float Volume = 1;
    public bool IsOnce;

    public bool IsPlaying;
    public double StartsAt;
    public Voice? Voice;

    public double Time { get; private set; }

    public bool IsLooping => Source.Loop && !IsOnce;

    public bool IsHalted => !(Source.Pitch > 0) || (AudioListener.IsPaused && !Source.IgnoreListenerPause);

    /// <summary>The voice that sings another place fades, and a new one begins here.</summary>
    public void JumpTo(double time)
    {
        Time = time;
        Voice = null;
    }

    /// <summary>Moves on to a moment of the audio clock. False when the clip is over.</summary>
    public bool Advance(double now, double seconds)
    {
        if (IsHalted || now <= StartsAt) { return true; }
        Time += Math.Min(seconds, now - StartsAt) * Source.Pitch;

        double end = IsLooping ? Clip.LoopEnd / (double)Clip.Rate : Clip.Length;
        if (Time < end) { return true; }
        double start = Clip.LoopStart / (double)Clip.Rate;
        if (!IsLooping || end <= start) { return false; }
        Time = start + (Time - end) % (end - start);
        return true;
    }
}
