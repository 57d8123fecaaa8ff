/// <summary>Plays any of its clips with an effect, each as likely as the others.</summary>
public sealed class RandomSoundPlayerVFXA : Component, IVFXAction
{
    public List<AudioClip?> sounds = [];

    /// <summary>
    /// Refilled at each Play, so changes to the sounds take effect the next time.
    /// </summary>
    private readonly List<AudioClip?> filteredSounds = [];
    private AudioSource? audioSource;

    public event EventHandler? Stopped;

    /// <summary>
    /// A source halted midway still counts as playing: at 1.2 of 3 seconds the effect is not over,
    /// at 0 or at the full length it is.
    /// </summary>
    public bool IsPlaying =>
        audioSource is { } source && (source.IsPlaying || (source.Clip is { } clip && source.Time > 0 && source.Time < clip.Length));

    public void Initialize(VFXEffect parentEffect) { }

    public void Play(VFXTarget? sender, VFXTarget? target, VFXEffect effect)
    {
        filteredSounds.Clear();
        foreach (var clip in sounds)
        {
            if (clip is not null) { filteredSounds.Add(clip); }
        }
        if (audioSource is null || filteredSounds.Count == 0) { return; }
        audioSource.Clip = filteredSounds.Random();
        audioSource.Play();
    }

    public void Stop(VFXEffect effect, bool force)
    {
        // May come before OnCreate has found the source, which is then looked for below the
        // effect. Stopped is raised even if there is none, so listeners need not wait in vain.
        audioSource ??= effect.FindInChildren<AudioSource>(inactive: true);
        audioSource?.Stop();
        Stopped?.Invoke(this, EventArgs.Empty);
    }

    public bool IsHierarchyOwner() => false;

    protected override void OnCreate() => audioSource = FindInChildren<AudioSource>(inactive: true);
}
