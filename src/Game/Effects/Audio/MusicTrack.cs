/// <summary>Keeps the time of a track. Its clips are started and faded by the <see cref="MSXManager"/>.</summary>
public abstract class MusicTrack<T> : IMusicTrack where T : ClipData
{
    /// <summary>
    /// Copied into an array when Clips is first read; clips added afterwards are not played.
    /// </summary>
    public List<T> clips = [];
    public float volume = 1;
    public float priority = 1;

    /// <summary>Ends after a time drawn from <see cref="duration"/>, otherwise when a clip begins again.</summary>
    public bool specialDuration = true;

    /// <summary>In seconds.</summary>
    public FloatRange duration = new(200, 300);

    public int minPlayerLevel = 1;

    private ClipData[]? entries;
    /// <summary>
    /// Drawn anew at each start from Stopped, and kept over a pause.
    /// </summary>
    private float curSpecialDuration;
    private float curTime;

    public ClipData[] Clips => entries ??= [.. clips];

    public MusicTrackState CurState { get; private set; } = MusicTrackState.Stopped;

    public float Volume => volume;

    public float Priority => priority;

    /// <summary>
    /// True until the first Play, and reset only by a start from Stopped.
    /// </summary>
    public bool HasReachedEnd { get; private set; } = true;

    public int MinPlayerLevel => minPlayerLevel;

    public virtual bool IsAllowed => true;

    public void Play()
    {
        if (CurState == MusicTrackState.Active || !IsAllowed) { return; }
        // A paused track skips this and keeps its time: paused after 100 of 240 seconds, it has
        // 140 left.
        if (CurState == MusicTrackState.Stopped)
        {
            HasReachedEnd = false;
            curTime = 0;
            if (specialDuration) { curSpecialDuration = Dice.Float(duration.min, duration.max); }
        }
        CurState = MusicTrackState.Active;
    }

    public void Pause() => CurState = MusicTrackState.Paused;

    public void Stop() => CurState = MusicTrackState.Stopped;

    public void Update(float deltaTime)
    {
        // Time stands still while the track is paused, so only audible time counts towards the
        // duration.
        if (CurState != MusicTrackState.Active || HasReachedEnd) { return; }
        if (specialDuration)
        {
            curTime += deltaTime;
            HasReachedEnd = curTime >= curSpecialDuration;
        }
        else
        {
            HasReachedEnd = HasWrapped();
        }
    }

    /// <summary>
    /// A looping clip has begun again when its time is less than at the end of the last frame, as
    /// in 0.1 after 179.9. If some clips restart with the track, only those are asked, since the
    /// others may be anywhere in their loop. A track without clips never ends this way.
    /// </summary>
    private bool HasWrapped()
    {
        bool onlyRestarting = Array.Exists(Clips, static entry => entry.restartOnActivate);
        foreach (var entry in Clips)
        {
            if ((entry.restartOnActivate || !onlyRestarting) && entry.clip.CurTime < entry.clip.PrevTime) { return true; }
        }
        return false;
    }
}

public sealed class MenuTrack : MusicTrack<ClipData>;

public sealed class BattleTrack : MusicTrack<ClipData>;

public sealed class GameTrack : MusicTrack<GameTrack.GameClip>
{
    /// <summary>May be the first that a player hears in the sea.</summary>
    public bool firstLevelStartTrack;

    public sealed class GameClip : ClipData
    {
        public float battleVolume = 0.5f;

        /// <summary>
        /// Asks only for the older generation's player; a fight of the newer one leaves the normal
        /// volume.
        /// </summary>
        public override float Volume => MSXManager.IsOlderPlayerFighting ? battleVolume : volume;

        /// <summary>
        /// The manager pauses a game track in a fight if this is false for all its clips.
        /// </summary>
        public bool IsAllowedInBattle => battleVolume > 0;
    }
}
