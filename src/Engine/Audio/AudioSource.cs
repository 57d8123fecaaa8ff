namespace Shoalkin.Engine;

/// <summary>
/// A place that sounds come from. It plays one clip that can be halted and moved about in, and any number of others once
/// over it. Its time runs with the frames, unscaled, whether anybody listens or not.
/// </summary>
public sealed class AudioSource : Component
{
    private readonly Playback main;
    private AudioClip? clip;
    private float volume = 1;
    private float pitch = 1;
    private bool isPaused;

    public AudioSource() => main = new Playback { Source = this };

    /// <summary>Another clip stops the one that plays.</summary>
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value) { return; }
            Halt(0);
            clip = value;
        }
    }

    /// <summary>0..1, also for what is played over the clip.</summary>
    public float Volume
    {
        get => volume;
        set => volume = Math.Clamp(value, 0, 1);
    }

    /// <summary>Speed of the clip: 2 is an octave higher and takes half the time.</summary>
    public float Pitch
    {
        get => pitch;
        set => pitch = Math.Max(value, 0);
    }

    public bool Loop { get; set; }

    /// <summary>0 sounds alike from everywhere, 1 comes from this place in the world.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>Beyond this nothing is heard of a sound that comes from its place.</summary>
    public float MaxDistance { get; set; } = 60;

    public AudioGroup Group { get; set; }

    public bool IgnoreListenerPause { get; set; }

    /// <summary>Plays the clip whenever the source comes to life.</summary>
    public bool PlayOnEnable { get; set; }

    /// <summary>Place in the clip, in seconds: 0 after a stop and after the end.</summary>
    public float Time
    {
        get => (float)main.Time;
        set => main.JumpTo(Math.Clamp(value, 0, clip?.Length ?? 0));
    }

    /// <summary>True as well while the pause of all sounds holds it up.</summary>
    public bool IsPlaying => main.IsPlaying;

    /// <summary>Plays the clip from its beginning, or from a <see cref="Time"/> that was set after it had stopped.</summary>
    public void Play() => PlayAt(0);

    /// <param name="moment">On the clock of <see cref="Audio.Now"/>, exact to the sample when set a tenth of a second ahead.</param>
    public void PlayAt(double moment)
    {
        if (clip is null || !IsActiveAndEnabled) { return; }
        if (IsPlaying || isPaused) { main.JumpTo(0); }
        isPaused = false;
        main.Clip = clip;
        main.StartsAt = moment;
        Audio.Begin(main);
    }

    public void Pause()
    {
        if (!IsPlaying) { return; }
        Halt(main.Time);
        isPaused = true;
    }

    /// <summary>Goes on from where <see cref="Pause"/> left off; a stopped source stays silent.</summary>
    public void Unpause()
    {
        if (!isPaused || !IsActiveAndEnabled) { return; }
        isPaused = false;
        Audio.Begin(main);
    }

    /// <summary>Ends the clip and all that is played over it.</summary>
    public void Stop()
    {
        Halt(0);
        Audio.EndAllOf(this);
    }

    /// <summary>Plays a clip once over whatever the source plays already.</summary>
    public void PlayOneShot(AudioClip? once, float volume = 1)
    {
        if (once is null || !IsActiveAndEnabled) { return; }
        Audio.BeginOnce(this, once, volume);
    }

    protected override void OnEnable()
    {
        if (PlayOnEnable) { Play(); }
    }

    protected override void OnDisable() => Stop();

    private void Halt(double time)
    {
        isPaused = false;
        Audio.End(main);
        main.JumpTo(time);
    }
}
