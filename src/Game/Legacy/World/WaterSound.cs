/// <summary>The sound of water, louder the nearer the older generation's player comes to any. Without that player it is silent.</summary>
public sealed class WaterSound : Component
{
    private float targetVolume;

    /// <summary>Water further away than this is not heard, metres.</summary>
    public float SearchRadius { get; init; } = 30;

    /// <summary>At the water's edge.</summary>
    public float Volume { get; init; } = 1;

    /// <summary>Per second.</summary>
    public float VolumeChangeSpeed { get; init; } = 0.33f;

    public FloatRange PitchRange { get; init; } = new(0.5f, 1.5f);

    /// <summary>How fast the pitch changes as the camera moves over the map.</summary>
    public float PitchDistributionSpread { get; init; } = 0.005f;

    /// <summary>Plays the water all the time.</summary>
    public required AudioSource AudioSource { get; init; }

    protected override void OnStart()
    {
        PlayerMovement.teleportEvent += OnPlayerTeleported;
        AudioSource.Volume = 0;
    }

    protected override void OnDestroy() => PlayerMovement.teleportEvent -= OnPlayerTeleported;

    protected override void OnUpdate()
    {
        UpdateTargetVolume();
        UpdateCurVolume();
        UpdatePitch();
    }

    private void OnPlayerTeleported() => UpdateTargetVolume();

    private void UpdateTargetVolume()
    {
        targetVolume = 0;
        if (!PlayerSpawner_Legacy.IsPlayerSpawned || SearchRadius <= 0) { return; }
        if (!Navigation.FindNearest(CameraUtils.CameraPosition, SearchRadius, out var water, NPCManager_Legacy.Required.WaterNavArea)) { return; }
        targetVolume = Math.Clamp((SearchRadius - water.Distance) / SearchRadius, 0, 1) * Volume;
    }

    private void UpdateCurVolume()
    {
        float step = VolumeChangeSpeed * Time.Delta;
        AudioSource.Volume += Math.Clamp(targetVolume - AudioSource.Volume, -step, step);
    }

    private void UpdatePitch()
    {
        var place = CameraUtils.CameraPosition * PitchDistributionSpread;
        AudioSource.Pitch = float.Lerp(PitchRange.min, PitchRange.max, Perlin.At(place.X, place.Z));
    }
}
