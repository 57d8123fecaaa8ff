using Shoalkin.Engine.Graphics;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Puts a light along the player's outline: its family may wear the same look, and swarm around it.</summary>
internal sealed class OwnLight : Component
{
    private static readonly Color warm = new(1, 0.85f, 0.5f);

    /// <summary>Under trees, where grey is grey, it is stronger by up to this part of it.</summary>
    private const float InShade = 1.4f;

    /// <summary>How quickly it changes between shade and sun, in a second.</summary>
    private const float ChangeRate = 3;

    private IPlayerBody body = null!;
    private float shade;
    private float tangle;

    /// <summary>See <see cref="Engine.Graphics.Material.Rim"/>. A smooth body shows less of it than a shaggy one.</summary>
    public required float Strength { get; init; }

    /// <summary>How thin a line it is: it leaves the colours alone that the player has paid for. On a smooth body a thin one is hardly seen.</summary>
    public float Sharpness { get; init; } = 1.8f;

    /// <summary>In a fight, where all swarm about, it is stronger by this part of it.</summary>
    public float InFight { get; init; }

    protected override void OnStart() => body = SceneObject.Get<IPlayerBody>();

    /// <summary>Each new look comes with a material of its own.</summary>
    protected override void OnLateUpdate()
    {
        if (body.MeshRenderer is not { } skin) { return; }
        if (Atmosphere.Current?.Air is { } air) { shade = MathUtils.LerpByExpDecay(shade, air.ShadeAt(Transform.Position), ChangeRate, Time.Delta); }
        tangle = MathUtils.LerpByExpDecay(tangle, body is { IsAlive: true, HasOpponent: true } ? InFight : 0, ChangeRate, Time.Delta);
        // In steps that nobody sees.
        var light = warm * (Strength * (1 + (MathF.Round(((InShade * shade) + tangle) * 20) / 20)));
        if (skin.Material.Rim != light) { skin.OwnMaterial.Rim = light; }
        if (Camera.Main is { } camera) { (skin.OwnMaterial.RimSharpness, skin.OwnMaterial.RimAcross) = (Sharpness, WayAcross(Transform, camera.Transform.Position)); }
    }

    /// <summary>See <see cref="Material.RimAcross"/>.</summary>
    internal static Vector3 WayAcross(Transform body, Vector3 eye)
    {
        var (toEye, ahead) = (eye - body.Position, body.Forward);
        var across = toEye - (ahead * Vector3.Dot(toEye, ahead));
        return across.LengthSquared() > 0.0001f ? Vector3.Normalize(across) : Vector3.Zero;
    }
}
