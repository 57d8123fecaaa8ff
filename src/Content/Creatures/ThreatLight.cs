using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Red light along the outline of whoever is about to strike the player: among many bodies a pose alone is overlooked.</summary>
internal sealed class ThreatLight : Component
{
    private static readonly Color red = new(3, 0.25f, 0.1f);

    /// <summary>Share of the light that comes in a second: it grows while the creature draws back.</summary>
    private const float Rise = 5;

    private float strength;

    public required Func<SkinnedMeshRenderer> FindBody { get; init; }

    public required Func<bool> IsAboutToStrike { get; init; }

    protected override void OnLateUpdate()
    {
        float wanted = IsAboutToStrike() ? MathF.Min(strength + (Rise * Time.Delta), 1) : 0;
        if (wanted == strength) { return; }
        strength = wanted;
        FindBody().OwnMaterial.Rim = red * strength;
    }
}
