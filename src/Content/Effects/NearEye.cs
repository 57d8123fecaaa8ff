using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Lets a thing that flies or lies before the eye fade: a coin there is larger than the player.</summary>
internal sealed class NearEye : Component
{
    private readonly List<MeshRenderer> parts = [];

    /// <summary>Nothing is left of it so near to the eye, metres from its skin.</summary>
    public float Nearest { get; init; } = CloseUp.NearestToEye;

    /// <summary>So much is left of it wherever it is, 0..1.</summary>
    public float Least { get; init; }

    protected override void OnStart() => SceneObject.FindAllInChildren(parts, inactive: true);

    protected override void OnLateUpdate()
    {
        foreach (var part in parts)
        {
            CloseUp.KeepClear(part, isHarmless: true, Nearest);
            part.Opacity = MathF.Max(part.Opacity, Least);
        }
    }
}
