/// <summary>A creature's voice: picks from lists of sounds so that none comes again before all the others were heard.</summary>
public abstract class ActorSound : Component
{
    private static readonly List<SoundEffect> filteredSounds = [];

    public void PlayRandomOneShot(List<SoundEffect> sounds, AudioSource? source, float volume = 1)
    {
        if (source.Exists() && GetRandomSound(sounds) is { } sound) { PlayOneShot(sound.audioClip, source, volume); }
    }

    public void PlayOneShot(AudioClip audioClip, AudioSource source, float volume = 1) => source.PlayOneShot(audioClip, volume);

    public void SetVolume(AudioSource source, float volume) => source.Volume = volume;

    /// <summary>Unset for an empty list.</summary>
    public SoundEffect? GetRandomSound(List<SoundEffect> sounds)
    {
        if (sounds.Count == 0) { return null; }
        filteredSounds.Clear();
        foreach (var sound in sounds)
        {
            if (!sound.isUsed) { filteredSounds.Add(sound); }
        }

        var picked = filteredSounds[Dice.Int(0, filteredSounds.Count)];
        picked.isUsed = true;
        if (filteredSounds.Count == 1)
        {
            foreach (var sound in sounds)
            {
                sound.isUsed = false;
            }
        }
        return picked;
    }

    /// <summary>Begins one of the list, unless one of it plays already.</summary>
    protected void PlayContinuousAction(AudioSource source, SoundEffectsList list, float pitch)
    {
        if (source.IsPlaying && IsFrom(list, source.Clip)) { return; }
        if (GetRandomSound(list.sounds) is not { } sound) { return; }
        SetVolume(source, list.Volume);
        source.Clip = sound.audioClip;
        source.Play();
        source.Pitch = pitch;
    }

    private static bool IsFrom(SoundEffectsList list, AudioClip? clip)
    {
        foreach (var sound in list.sounds)
        {
            if (sound.audioClip == clip) { return true; }
        }
        return false;
    }

    public class SoundEffect(AudioClip audioClip)
    {
        public readonly AudioClip audioClip = audioClip;

        /// <summary>Was heard in this round.</summary>
        public bool isUsed;
    }

    /// <summary>A sound with a volume of its own.</summary>
    public sealed class SoundEffectVolume(AudioClip audioClip) : SoundEffect(audioClip)
    {
        /// <summary>Percent.</summary>
        public int volume = 100;

        public float Volume => volume / 100f;
    }

    /// <summary>Alternatives of one volume.</summary>
    public sealed class SoundEffectsList(params IEnumerable<AudioClip> clips)
    {
        /// <summary>Percent.</summary>
        public int volume = 100;

        public readonly List<SoundEffect> sounds = [.. System.Linq.Enumerable.Select(clips, clip => new SoundEffect(clip))];

        public float Volume => volume / 100f;
    }
}
