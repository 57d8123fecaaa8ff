using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Puts a light along the player's outline: its family may wear the same look, and swarm around it.</summary>
internal sealed class OwnLight : Component
{
    private static readonly Color warm = new(1, 0.85f, 0.5f);

    private IPlayerBody body = null!;

    /// <summary>See <see cref="Engine.Graphics.Material.Rim"/>. A smooth body shows less of it than a shaggy one.</summary>
    public required float Strength { get; init; }

    private Color Light => warm * Strength;

    protected override void OnStart() => body = SceneObject.Get<IPlayerBody>();

    /// <summary>Each new look comes with a material of its own.</summary>
    protected override void OnLateUpdate()
    {
        if (body.MeshRenderer is { } skin && skin.Material.Rim != Light) { skin.OwnMaterial.Rim = Light; }
    }
}
