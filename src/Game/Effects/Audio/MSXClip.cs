/// <summary>Plays one clip of the music. It never cuts: it fades, and rests in place while it is silent.</summary>
public sealed class MSXClip : Component
{
    public float volume = 1;
    public required AudioSource audioSource;

    private float targetVolume = 1;

    /// <summary>Where the clip was at the end of the last frame, in seconds.</summary>
    public float PrevTime { get; private set; }

    public bool IsPlaying => audioSource.IsPlaying;

    public float CurTime => audioSource.Time;

    public float CurVolume => audioSource.Volume;

    public static float ClipVolumeChangeSpeed => MSXManager.Required.ClipVolumeChangeSpeed;

    public void Play(bool restart)
    {
        PrevTime = CurTime;
        if (!IsPlaying) { audioSource.Volume = 0; }
        if (CurTime > 0 && !restart) { return; }
        PrevTime = 0;
        audioSource.Play();
    }

    public void Stop() => targetVolume = 0;

    public void SetTargetVolume(float part) => targetVolume = volume * part;

    protected override void OnUpdate()
    {
        float before = CurVolume;
        float step = ClipVolumeChangeSpeed * Time.UnscaledDelta;
        audioSource.Volume = before + Math.Clamp(targetVolume - before, -step, step);
        if (before > 0 && CurVolume <= 0)
        {
            audioSource.Pause();
        }
        else if (before <= 0 && CurVolume > 0)
        {
            audioSource.Unpause();
        }
    }

    protected override void OnLateUpdate() => PrevTime = CurTime;
}
