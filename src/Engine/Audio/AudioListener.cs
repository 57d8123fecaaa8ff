namespace Shoalkin.Engine;

/// <summary>The ears of the player, usually on the camera. The one switched on last hears.</summary>
public sealed class AudioListener : Component
{
    private static readonly List<AudioListener> live = [];

    public static AudioListener? Current => live.Count > 0 ? live[^1] : null;

    /// <summary>Halts every source but those that ignore it. Halted sources count as playing and go on from where they were.</summary>
    public static bool IsPaused { get; set; }

    /// <summary>The highest notes that pass from the greatest distance, in hertz: few in water, most in air.</summary>
    public float FarTone { get; set; } = 900;

    protected override void OnEnable() => live.Add(this);

    protected override void OnDisable() => live.Remove(this);
}
