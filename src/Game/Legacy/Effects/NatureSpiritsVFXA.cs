/*
 * Lets a flock of particles with sound appear around a target while the spell finds that it needs
 * healing, or around the player while the spell is demonstrated. OnPlay begins silent and with
 * isActive false, and OnPlayingUpdate compares that flag with TargetActiveState. Where they differ
 * it flips the flag and hurries the particles until a timer has expired; emission and volume
 * follow the flag. Level changes refit count and size until stopping or destruction ends the
 * subscription.
 */
using Shoalkin.Engine.Graphics;

/// <summary>Spirits around somebody, as long as there is something to heal.</summary>
public sealed class NatureSpiritsVFXA : VFXSimpleAction
{
    /// <summary>How much faster the spirits come and go than they fly.</summary>
    private const float hurry = 3;

    private readonly Timer appearDisappearTimer = new(1, Timer.StartState.Expired);
    private NatureSpiritsSpell spell = null!;
    private DamageTaker_Legacy? damageTaker;
    private float soundDefaultVolume;
    private Vector3 startScale;
    private bool isActive;

    public required ParticleSystem MainParticles { get; init; }

    public required ParticleSystem ChildParticles { get; init; }

    public required AudioSource Sound { get; init; }

    /// <summary>
    /// Hurried particles live a third as long: with a longest lifetime of 6 seconds the flock is
    /// gone after 2.
    /// </summary>
    protected override float StopDuration => MainParticles.Lifetime.Max / hurry;

    protected override bool TargetActiveState =>
        (damageTaker is not null && spell.NeedHeal(damageTaker)) || (spell.IsDemonstrationActive && IsOnPlayer);

    private bool IsOnPlayer => Target == PlayerSpawner_Legacy.Player!.VfxTarget;

    protected override void OnInitialize(VFXEffect parentEffect)
    {
        soundDefaultVolume = Sound.Volume;
        startScale = Transform.LocalScale;
    }

    protected override void OnPlay(VFXTarget? sender, VFXTarget? target, VFXEffect effect)
    {
        spell = PlayerSpawner_Legacy.Player!.SpellController.NatureSpirits!;
        damageTaker = target?.Find<DamageTaker_Legacy>();
        isActive = false;
        Sound.Volume = 0;
        FitLevel();
        Emit(true);
        Spell.LevelChanged += OnLevelChanged;
    }

    protected override void OnPlayingUpdate()
    {
        if (isActive != TargetActiveState)
        {
            isActive = !isActive;
            // A change of mind halfway starts the full time anew, so the hurry lasts until the
            // latest change is done.
            appearDisappearTimer.Restart(StopDuration);
            SetSpeed(hurry);
        }
        if (!appearDisappearTimer.Expired)
        {
            appearDisappearTimer.Tick(Time.Delta);
            if (appearDisappearTimer.Expired) { SetSpeed(1); }
        }
        Emit(isActive);
        UpdateSound();
    }

    protected override void OnStartStopping(VFXEffect effect) => Spell.LevelChanged -= OnLevelChanged;

    protected override void OnFinishStopping() { }

    protected override void OnDestroy() => Spell.LevelChanged -= OnLevelChanged;

    private void UpdateSound()
    {
        // Stopped only when the fade below has reached 0, so that the sound is not cut off.
        if (Sound.IsPlaying && !isActive && Sound.Volume == 0) { Sound.Stop(); }
        if (!Sound.IsPlaying && isActive) { Sound.Play(); }
        float full = soundDefaultVolume * (IsOnPlayer ? 1 : spell.NatureSpiritsData.flockVolumeMult);
        // The step is a share of volume 1, not of the full volume: with a StopDuration of 2
        // seconds, a full volume of 0.5 is reached after 1.
        Sound.Volume = MathUtils.MoveTowards(Sound.Volume, isActive ? full : 0, Time.Delta / StopDuration);
    }

    private void FitLevel()
    {
        MainParticles.Rate = ChildParticles.Rate = spell.NatureSpiritsData.ParticlesCount;
        // Reckoned from startScale and not from the present scale, or each new level would
        // multiply the one before.
        Transform.LocalScale = startScale * spell.NatureSpiritsData.ScaleMultiplier;
    }

    private void SetSpeed(float speed) => MainParticles.SimulationSpeed = ChildParticles.SimulationSpeed = speed;

    private void Emit(bool emits) => MainParticles.Emits = ChildParticles.Emits = emits;

    private void OnLevelChanged(object? sender, Spell.LevelChangedArgs args)
    {
        if (args.spell == spell) { FitLevel(); }
    }
}
