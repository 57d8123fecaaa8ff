/// <summary>Chooses one track after the other out of those for one occasion, and not the latest ones again.</summary>
public sealed class MusicRotation(IReadOnlyList<IMusicTrack> tracks, int excludeCount)
{
    private readonly List<IMusicTrack> previous = [];
    private readonly List<IMusicTrack> candidates = [];

    public IMusicTrack? Current { get; private set; }

    public void RememberCurrent()
    {
        previous.Add(Current!);
        if (previous.Count > tracks.Count) { previous.RemoveAt(0); }
    }

    /// <summary>Leaves no current track if none may be played.</summary>
    public void ChooseNext()
    {
        candidates.Clear();
        foreach (var track in tracks)
        {
            if (track.IsAllowed && track.Priority > 0 && !IsExcluded(track)) { candidates.Add(track); }
        }
        if (Current is null && candidates.Exists(IsStartTrack)) { candidates.RemoveAll(static track => !IsStartTrack(track)); }
        Current = candidates.Random(static track => track.Priority);
    }

    private static bool IsStartTrack(IMusicTrack track) => track is GameTrack { firstLevelStartTrack: true };

    private bool IsExcluded(IMusicTrack track)
    {
        int count = Math.Clamp(excludeCount, 0, Math.Max(tracks.Count - 1, 0));
        return previous.LastIndexOf(track) >= Math.Max(previous.Count - count, 0) && count > 0;
    }
}
