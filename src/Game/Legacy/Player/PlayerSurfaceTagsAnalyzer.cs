/// <summary>Knows what the player stands on, walks through and could jump from.</summary>
public sealed class PlayerSurfaceTagsAnalyzer : Component;
