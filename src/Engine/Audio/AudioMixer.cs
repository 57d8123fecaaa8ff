namespace Shoalkin.Engine;

public enum AudioGroup
{
    Effects,
    Music,
}

/// <summary>The volumes that the player sets, in decibels: 0 leaves a sound as it is, -80 is silence.</summary>
public sealed class AudioMixer
{
    private const float Silence = -80;

    private readonly Dictionary<string, float> volumes = new()
    {
        ["masterVolume"] = 0,
        ["musicVolume"] = 0,
        ["sfxVolume"] = 0,
    };

    public static AudioMixer Main { get; } = new();

    /// <summary>False when there is no volume of that name.</summary>
    public bool SetVolume(string name, float decibels)
    {
        if (!volumes.ContainsKey(name)) { return false; }
        volumes[name] = decibels;
        return true;
    }

    /// <summary>False, and 0 decibels, when there is no volume of that name.</summary>
    public bool TryGetVolume(string name, out float decibels) => volumes.TryGetValue(name, out decibels);

    internal float FactorOf(AudioGroup group) =>
        Factor(volumes["masterVolume"]) * Factor(volumes[group == AudioGroup.Music ? "musicVolume" : "sfxVolume"]);

    private static float Factor(float decibels) => decibels <= Silence ? 0 : MathF.Pow(10, decibels / 20);
}
