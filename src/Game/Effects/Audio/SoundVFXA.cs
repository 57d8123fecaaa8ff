/// <summary>
/// Plays one of several sounds with an effect: on the source beside it, or once over a source that many share and find by
/// its tag.
/// </summary>
public sealed class SoundVFXA : Component, IVFXAction
{
    public float volume = 1;

    /// <summary>Percent of the plays that stay silent.</summary>
    public float bypassChance;

    public bool pitchRandomize;
    public FloatRange pitchMultRange = new(0.75f, 1.25f);

    /// <summary>Such sounds keep their pitch: the source belongs to others too.</summary>
    public bool audioSourceByTag;

    public string audioSourceTag = "UI_Audio";

    public List<Sound> sounds = [];

    /// <summary>Slower than this a clip is not worth starting.</summary>
    private const float lowestPitch = 0.01f;

    private static readonly List<SoundVFXA> instances = [];
    private static readonly List<Sound> filteredSounds = [];
    private static Tween? staticUpdate;

    private readonly Timer playTimer = new(1, Timer.StartState.Expired);
    private VFXEffect parentEffect = null!;
    private AudioSource? localAudioSource;
    private AudioSource? taggedAudioSource;
    private bool internalPause;
    private float internalPauseTime;

    /// <summary>Raised at each stop, also when nothing played.</summary>
    public event EventHandler? Stopped;

    public AudioSource? AudioSource => audioSourceByTag ? taggedAudioSource : localAudioSource;

    public bool IsPlaying => audioSourceByTag ? !playTimer.Expired : localAudioSource.Exists() && (localAudioSource.IsPlaying || IsPaused);

    /// <summary>Somewhere in the middle of its clip, or too far away to be heard.</summary>
    public bool IsPaused =>
        AudioSource.OrNull() is { IsPlaying: false, Clip: { } clip } source && ((source.Time > 0 && source.Time < clip.Length) || internalPause);

    public void Initialize(VFXEffect parentEffect)
    {
        this.parentEffect = parentEffect;
        instances.Add(this);
        staticUpdate ??= Tween.EveryFrame(StaticUpdate);
        localAudioSource = Find<AudioSource>();
        if (!audioSourceByTag) { return; }
        taggedAudioSource = SFXManager.Required.TagToAudioSource.GetValueOrDefault(audioSourceTag);
        if (taggedAudioSource is null) { Log.Error($"{Transform.GetFullPath()}: no audio source is tagged \"{audioSourceTag}\"."); }
        if (!ValidatePitch()) { Log.Error($"{Transform.GetFullPath()}: a sound on a shared source cannot change its pitch."); }
    }

    public void Play(VFXTarget? sender, VFXTarget? target, VFXEffect effect)
    {
        if (Dice.Float(0, 100) < bypassChance) { return; }
        if (GetRandomSound() is { } sound && AudioSource is { } source) { Play(sound, source); }
    }

    /// <summary>What plays on a shared source is not cut off.</summary>
    public void Stop(VFXEffect effect, bool force)
    {
        internalPause = false;
        if (!audioSourceByTag) { localAudioSource?.Stop(); }
        playTimer.SetToZero();
        Stopped?.Invoke(this, EventArgs.Empty);
    }

    public bool IsHierarchyOwner() => true;

    public bool ValidatePitch() => !audioSourceByTag || (!pitchRandomize && sounds.TrueForAll(static sound => sound.pitch.NearlyEqual(1)));

    protected override void OnUpdate()
    {
        if (audioSourceByTag || localAudioSource is not { Loop: true, SpatialBlend: > 0 } source || AudioListener.Current is not { } listener) { return; }
        bool isHeard = Vector3.Distance(listener.Transform.Position, source.Transform.Position) <= source.MaxDistance;
        if (isHeard && internalPause)
        {
            internalPause = false;
            source.Time = internalPauseTime;
            source.Play();
        }
        else if (!isHeard && !internalPause && source.IsPlaying)
        {
            internalPause = true;
            internalPauseTime = source.Time;
            source.Stop();
        }
    }

    protected override void OnDestroy() => instances.Remove(this);

    private static void StaticUpdate()
    {
        // By index, the last first: whoever hears of a stop may destroy it or make others.
        for (int i = instances.Count - 1; i >= 0; i--)
        {
            if (i < instances.Count && instances[i] is { audioSourceByTag: true, playTimer.Expired: false } action) { action.UpdatePlayTimer(); }
        }
    }

    private void UpdatePlayTimer()
    {
        if (AudioListener.IsPaused && taggedAudioSource is { IgnoreListenerPause: false }) { return; }
        playTimer.Tick(Time.UnscaledDelta);
        if (playTimer.Expired) { Stop(parentEffect, force: false); }
    }

    private Sound? GetRandomSound()
    {
        filteredSounds.Clear();
        foreach (var sound in sounds)
        {
            if (sound.clip is null || sound.mute) { continue; }
            if (sound.solo) { return sound; }
            filteredSounds.Add(sound);
        }
        return filteredSounds.Random(static sound => sound.priority);
    }

    private void Play(Sound sound, AudioSource source)
    {
        if (audioSourceByTag)
        {
            playTimer.Restart(sound.clip!.Length);
            source.PlayOneShot(sound.clip, volume * sound.volume);
            return;
        }
        source.Clip = sound.clip;
        source.Pitch = sound.pitch * (pitchRandomize ? Dice.Float(pitchMultRange.min, pitchMultRange.max) : 1);
        source.Volume = volume * sound.volume;
        if (source.Pitch > lowestPitch) { source.Play(); }
    }

    public sealed class Sound(AudioClip? clip)
    {
        public readonly AudioClip? clip = clip;
        public float volume = 1;
        public float pitch = 1;

        /// <summary>How likely it is played, compared with the others.</summary>
        public float priority = 1;

        public bool mute;

        /// <summary>The only one that is played.</summary>
        public bool solo;
    }
}
