using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Lets a thing that flies or lies before the eye fade: a coin there is larger than the player.</summary>
internal sealed class NearEye : Component
{
    private readonly List<MeshRenderer> parts = [];

    protected override void OnStart() => SceneObject.FindAllInChildren(parts, inactive: true);

    protected override void OnLateUpdate()
    {
        foreach (var part in parts) { CloseUp.KeepClear(part, isHarmless: true); }
    }
}
