using Shoalkin.Engine.Animation;

/// <summary>Celebrates a new child with a little scene and a melody of its own, and leads back to the sea.</summary>
public sealed class MakingChildWindow : WindowSingleton<MakingChildWindow>
{
    private float melodyTargetVolume;

    /// <summary>Real time.</summary>
    private float melodyStartTime;

    private bool isAnimationPlaying;

    /// <summary>Stands on the window's own object, so that it begins with each opening.</summary>
    public required Timeline Animation { get; init; }

    public required VFXEffect MelodySFX { get; init; }

    private AudioSource AudioSource => field ??= MelodySFX.FindInChildren<AudioSource>(inactive: true)!;

    /// <summary>In place of all other music.</summary>
    public void PlayMakeChildMusic()
    {
        MelodySFX.Play();
        MSXManager.Required.Pause();
        melodyStartTime = Time.UnscaledNow;
        melodyTargetVolume = AudioSource.Volume;
        UpdateMelodyVolume();
    }

    public void OnEndMakingChildAnimation()
    {
        if (!isAnimationPlaying) { return; }
        EndMelody();
        PlayWindow.Open();
    }

    protected override void OnWindowInitialize() => Input.makeChildPressedEvent += OnMakeChildPressed;

    protected override void OnWindowDestroy() => Input.makeChildPressedEvent -= OnMakeChildPressed;

    protected override void OnUpdate()
    {
        if (MelodySFX.IsPlaying) { UpdateMelodyVolume(); }
    }

    /// <summary>Whatever has come in between, the music goes on.</summary>
    protected override void OnDisable()
    {
        if (isAnimationPlaying && !ApplicationQuittingChecker.IsQuitting) { EndMelody(); }
    }

    /// <summary>It swells and fades as fast as all music does.</summary>
    private void UpdateMelodyVolume()
    {
        float passed = Time.UnscaledNow - melodyStartTime;
        float left = Animation.Length * (1 - Animation.NormalizedTime);
        AudioSource.Volume = Math.Min(Math.Min(passed, left) * MSXManager.Required.ClipVolumeChangeSpeed, melodyTargetVolume);
    }

    private void EndMelody()
    {
        isAnimationPlaying = false;
        MelodySFX.ForceStop();
        MSXManager.Required.UnPause();
    }

    private void OnMakeChildPressed()
    {
        isAnimationPlaying = true;
        Open();
    }
}
