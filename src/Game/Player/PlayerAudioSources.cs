/// <summary>What the player's sounds come from.</summary>
public sealed class PlayerAudioSources : Component
{
    /// <summary>For short sounds, which may overlap.</summary>
    public required AudioSource Common { get; init; }

    public required AudioSource Move1 { get; init; }

    public required AudioSource Move2 { get; init; }

    /// <summary>For what lasts, such as eating.</summary>
    public required AudioSource ContinuousAction { get; init; }
}
