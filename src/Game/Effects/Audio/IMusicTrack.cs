/// <summary>Clips that sound together for a while.</summary>
public interface IMusicTrack
{
    ClipData[] Clips { get; }

    MusicTrackState CurState { get; }

    float Volume { get; }

    /// <summary>Weight in the random choice; a track without any is never chosen.</summary>
    float Priority { get; }

    bool HasReachedEnd { get; }

    int MinPlayerLevel { get; }

    bool IsAllowed { get; }

    void Play();

    void Pause();

    void Stop();

    void Update(float deltaTime);
}

public enum MusicTrackState
{
    Active = 0,
    Paused = 1,
    Stopped = 2,
}
