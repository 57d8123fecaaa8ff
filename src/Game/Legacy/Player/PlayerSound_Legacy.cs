/// <summary>Steps, growls, meals and falls of the older generation's player.</summary>
public sealed class PlayerSound_Legacy : ActorSound, IInitializable
{
    /// <summary>So many seconds ahead a step is given to the loudspeaker, which then is exact.</summary>
    private const double foresight = 0.1;

    /// <summary>
    /// Played at the start of every attack that is not a growl, whether it will hit or not; a miss
    /// adds its own sound on top.
    /// </summary>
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

    private Player_Legacy? player;
    /// <summary>
    /// Looked up once by the water tag. Stays null if no entry has that tag, and then wading is
    /// silent.
    /// </summary>
    private MoveSoundsByTags? waterMoveSounds;
    /// <summary>
    /// UpdateMoveSoundsType sets these two whenever the surface changes; null means that steps make
    /// no sound.
    /// </summary>
    private SoundEffectsList? curWalkSounds;
    private SoundEffectsList? curRunSounds;
    /// <summary>
    /// On the audio clock, the time for which the last step was scheduled. It can lie up to the
    /// foresight in the future.
    /// </summary>
    private double prevMoveSoundTime;

    /// <summary>The two sources of the steps take turns.</summary>
    private bool isSecondSourceNext;

    private PlayerAudioSources Sources => player!.AudioSources;

    /// <summary>
    /// The absolute value lets walking backwards count as well. In the air there are no steps.
    /// </summary>
    private bool NeedMoveSound =>
        MathF.Abs(player!.Movement.CurForwardMoveSpeed) >= stepsSoundSpeedThreshold && (player.Movement.IsGrounded || player.WaterFinder.IsSwimming);

    /// <summary>Seconds between two steps.</summary>
    private float StepTime
    {
        // A faster animation shortens the pause: a delay of 0.5 at animation speed 1.25 gives 0.4
        // seconds. A speed of zero or less would make the division useless, so the plain walking
        // delay stands in. Swimming without a walk or run animation has a fixed delay.
        get
        {
            var animator = player!.AnimationController;
            if (animator is { IsWalking: false, IsRunning: false } && player.WaterFinder.IsSwimming) { return swimSoundDelay; }
            float speed = animator.MoveAnimationSpeed;
            return speed <= 0 ? walkSoundDelay : (animator.IsRunning ? runSoundDelay : walkSoundDelay) / speed;
        }
    }

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        string water = PlayerManager_Legacy.Required.waterTagName;
        waterMoveSounds = moveSoundsByTags.Find(sounds => sounds.tags.Contains(water));
        player.DamageDealer.AttackStarted += OnAttackStarted;
        PlayerMovement.jumpEvent += OnJump;
        PlayerMovement.Landed += OnLanded;
        PlayerCollider.CollisionCollidersChanged += OnSurfaceChanged;
        PlayerWaterFinder.InWaterStateChanged += OnSurfaceChanged;
        PlayerWaterFinder.SwimStateChanged += UpdateMoveSoundsType;
        PlayerWaterFinder.FellIntoWater += OnFellIntoWater;
        // A player without a picker is allowed; OnDestroy makes the same check before it
        // unsubscribes.
        if (player.Picker is { } picker)
        {
            picker.pickEvent += OnPick;
            picker.dropEvent += OnDrop;
        }
    }

    protected override void OnUpdate()
    {
        if (player is null) { return; }
        PlayStep(player.AnimationController.IsRunning ? curRunSounds : curWalkSounds);

        var source = Sources.ContinuousAction;
        // Once no command is being executed, the sound of eating or drinking is cut off, even in
        // the middle of a clip.
        if (player.InputHandler.CurCommand is not { IsExecuting: true } command)
        {
            if (source.IsPlaying) { source.Stop(); }
            return;
        }
        // Only strictly between start and end is a sound asked for. Outside of that, or without a
        // value, nothing new begins, but what already plays is left alone.
        if (command.GetExecutedTimePart() is not (> 0 and < 1)) { return; }
        if (command.Id == PlayerCommandId.Drink) { PlayContinuousAction(source, drinkingSounds, 1); }
        else if (command.Id == PlayerCommandId.Eat) { PlayContinuousAction(source, eatingSounds, eatingPitch); }
    }

    /// <summary>
    /// The static events come first, since they have to be released even if Initialize never ran
    /// and there is no player; removing a handler that was not added does no harm.
    /// </summary>
    protected override void OnDestroy()
    {
        PlayerMovement.jumpEvent -= OnJump;
        PlayerMovement.Landed -= OnLanded;
        PlayerCollider.CollisionCollidersChanged -= OnSurfaceChanged;
        PlayerWaterFinder.InWaterStateChanged -= OnSurfaceChanged;
        PlayerWaterFinder.SwimStateChanged -= UpdateMoveSoundsType;
        PlayerWaterFinder.FellIntoWater -= OnFellIntoWater;
        if (player is null) { return; }
        player.DamageDealer.AttackStarted -= OnAttackStarted;
        if (player.Picker is not { } picker) { return; }
        picker.pickEvent -= OnPick;
        picker.dropEvent -= OnDrop;
    }

    private void PlayStep(SoundEffectsList? steps)
    {
        if (steps is null || !NeedMoveSound) { return; }
        // Normally one pause after the last step, but never in the past. Last step at 10.0 with a
        // pause of 0.4 gives 10.4, which is scheduled in the first frame after 10.3. After a long
        // rest, at 15.0, the step is due at once.
        double next = Math.Max(prevMoveSoundTime + StepTime, Audio.Now);
        // If no sound is found, neither the time nor the turn of the sources moves on, so the next
        // frame tries again.
        if (Audio.Now <= next - foresight || GetRandomSound(steps.sounds) is not { } sound) { return; }
        // Taking turns leaves the previous step its own source, so that it can fade out while the
        // next one is already scheduled.
        var source = isSecondSourceNext ? Sources.Move2 : Sources.Move1;
        isSecondSourceNext = !isSecondSourceNext;
        source.Clip = sound.audioClip;
        SetVolume(source, steps.Volume);
        source.PlayAt(next);
        // Keeps the scheduled time and not the current one; otherwise each step would come early
        // by the foresight and the rhythm would depend on the frame rate.
        prevMoveSoundTime = next;
    }

    private void UpdateMoveSoundsType()
    {
        // The order of the cases matters: swimming goes before wading, and wading before the
        // ground, so the ground's tags are searched only on dry land.
        bool isSwimming = player!.WaterFinder.IsSwimming;
        (curWalkSounds, curRunSounds) =
            isSwimming ? (swimSounds, swimSounds)
            : player.WaterFinder.IsInWater ? (waterMoveSounds?.walkSounds, waterMoveSounds?.runSounds)
            : FindSoundsOfGround() is { } sounds ? (sounds.walkSounds, sounds.runSounds)
            : (null, null);
        Sources.Move1.Pitch = Sources.Move2.Pitch = isSwimming ? swimPitch : 1;
    }

    /// <summary>
    /// The first collision whose tag has an entry wins, and for the same tag the earlier entry in
    /// the list. Null if nothing matches, which silences the steps.
    /// </summary>
    private MoveSoundsByTags? FindSoundsOfGround()
    {
        foreach (var collision in player!.Collider.Collisions)
        {
            foreach (var sounds in moveSoundsByTags)
            {
                if (sounds.tags.Contains(collision.collider.SceneObject.Tag)) { return sounds; }
            }
        }
        return null;
    }

    /// <param name="sounds">One of these.</param>
    /// <param name="speed">Of the fall.</param>
    /// <param name="fullSpeed">As loud as it gets.</param>
    /// <param name="volumes">Percent.</param>
    private void PlayFall(List<SoundEffect> sounds, float speed, float fullSpeed, FloatRange volumes) =>
        PlayRandomOneShot(sounds, Sources.Common, float.Lerp(volumes.min, volumes.max, Math.Clamp(speed / fullSpeed, 0, 1)) / 100);

    private void OnAttackStarted(DamageDealer_Legacy dealer, DamageTaker_Legacy? target, bool willHit, DamageDealer_Legacy.HitEventArgs? delayedHit)
    {
        // Without a trigger the attack counts as an ordinary one. A growl is heard only if it will
        // hit; a growl that misses gives just the miss sound.
        bool isGrowl = dealer.LastAttackTrigger is { } trigger && growlAttackTriggers.Contains(trigger);
        if (!isGrowl) { PlayRandomOneShot(hitAttackSounds.sounds, Sources.Common, hitAttackSounds.Volume); }
        else if (willHit) { PlayRandomOneShot(growlAttackSounds.sounds, Sources.Common, growlAttackSounds.Volume); }
        if (!willHit) { PlayRandomOneShot(missAttackSounds.sounds, Sources.Common, missAttackSounds.Volume); }
    }

    private void OnJump() => PlayRandomOneShot(jumpSounds.sounds, Sources.Common, jumpSounds.Volume);

    private void OnLanded(object? sender, PlayerMovement.LandedArgs args)
    {
        // Teleports and falls that are not marked as exceeding the jump height stay silent.
        if (args.byTeleport || !args.jumpHeightExceded) { return; }
        // The speed is taken as a share of the full speed and limited to 0 to 1. With volumes from
        // 20 to 60, half the full speed gives 40 percent, played as 0.4; anything beyond full
        // speed stays at 60.
        PlayFall(fallGroundSounds, MathF.Abs(args.fallSpeed), VFXManager_Legacy.Required.fallGroundVfxFallSpeed, fallGroundVolumeRange);
    }

    /// <summary>
    /// Falling has a negative vertical speed, hence the sign. A body moving upwards comes out below
    /// zero and gets the lowest volume.
    /// </summary>
    private void OnFellIntoWater(object? sender, EventArgs args) =>
        PlayFall(fallWaterSounds, -player!.Movement.CurVerticalSpeed, VFXManager_Legacy.Required.fallWaterVfxFallSpeed, fallWaterVolumeRange);

    private void OnSurfaceChanged(object? sender, EventArgs args) => UpdateMoveSoundsType();

    private void OnPick(Item item) => PlayOnce(foodPickSound);

    private void OnDrop(Item item) => PlayOnce(foodDropSound);

    private void PlayOnce(SoundEffectVolume? sound)
    {
        if (sound is not null) { PlayOneShot(sound.audioClip, Sources.Common, sound.Volume); }
    }

    /// <summary>What steps sound like on ground with one of these tags.</summary>
    public sealed class MoveSoundsByTags
    {
        public List<string> tags = [];
        public SoundEffectsList walkSounds = new();
        public SoundEffectsList runSounds = new();
    }
}
