/// <summary>Steps, growls, meals and falls of the older generation's player.</summary>
public sealed class PlayerSound_Legacy : ActorSound, IInitializable
{
    public SoundEffectsList hitAttackSounds = new();
    public SoundEffectsList missAttackSounds = new();
    public SoundEffectsList growlAttackSounds = new();

    /// <summary>Attacks with a growl in place of a swing.</summary>
    public List<string> growlAttackTriggers = [];

    /// <summary>Whoever is slower makes no noise.</summary>
    public float stepsSoundSpeedThreshold = 9;

    public List<MoveSoundsByTags> moveSoundsByTags = [];

    // Seconds between two steps, when they are shown at their own speed.
    public float walkSoundDelay = 0.1f;
    public float runSoundDelay = 0.1f;

    public SoundEffectsList swimSounds = new();
    public float swimSoundDelay = 0.1f;
    public float swimPitch = 1;
    public SoundEffectsList jumpSounds = new();

    // The harder the fall the louder, in percent.
    public List<SoundEffect> fallGroundSounds = [];
    public FloatRange fallGroundVolumeRange = new(20, 60);
    public List<SoundEffect> fallWaterSounds = [];
    public FloatRange fallWaterVolumeRange = new(20, 60);

    public SoundEffectVolume? foodPickSound;
    public SoundEffectVolume? foodDropSound;
    public SoundEffectsList eatingSounds = new();
    public float eatingPitch = 0.75f;
    public SoundEffectsList drinkingSounds = new();

    public void Initialize() => throw new NotImplementedException();

    /// <summary>What steps sound like on ground with one of these tags.</summary>
    public sealed class MoveSoundsByTags
    {
        public List<string> tags = [];
        public SoundEffectsList walkSounds = new();
        public SoundEffectsList runSounds = new();
    }
}
