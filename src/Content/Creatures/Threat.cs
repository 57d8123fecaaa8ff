using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// A creature as a danger to the player. Whoever is about to strike it has red light along its outline: among many bodies a
/// pose alone is overlooked.
/// </summary>
internal sealed class Threat : Component
{
    private static readonly Color red = new(3, 0.25f, 0.1f);

    /// <summary>All that are in the world. Going through them as anything but a list would allocate.</summary>
    public static List<Threat> Active { get; } = [];

    /// <summary>Of the light, within 0..1: it grows while the creature draws back.</summary>
    public float Strength { get; private set; }

    /// <summary>Seconds in which the light comes.</summary>
    public float RiseTime { get; init; } = 0.2f;

    public required Func<SkinnedMeshRenderer> FindBody { get; init; }

    public required Func<Sprite?> FindPortrait { get; init; }

    /// <summary>It has chosen the player to fight with.</summary>
    public required Func<bool> IsAfterPlayer { get; init; }

    public required Func<bool> IsAboutToStrike { get; init; }

    /// <summary>The player is on its way to it.</summary>
    public Func<bool> IsSought { get; init; } = static () => false;

    protected override void OnEnable() => Active.Add(this);

    protected override void OnDisable() => Active.Remove(this);

    protected override void OnLateUpdate()
    {
        float wanted = IsAboutToStrike() ? MathF.Min(Strength + (Time.Delta / RiseTime), 1) : 0;
        if (wanted == Strength) { return; }
        Strength = wanted;
        FindBody().OwnMaterial.Rim = red * Strength;
    }
}
