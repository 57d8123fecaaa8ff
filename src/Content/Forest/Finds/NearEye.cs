using Tovik;

namespace Shoalkin.Content;

/// <summary>Keeps what flies past the eye from looking larger than the wolf: the nearer it comes, the smaller it is.</summary>
internal sealed class NearEye : Component
{
    /// <summary>Metres from which on everything has its own size: a little less than to the wolf.</summary>
    private const float FullSizeFrom = 3.5f;

    private float size = 1;

    protected override void OnLateUpdate()
    {
        float wanted = Math.Clamp(Vector3.Distance(Transform.Position, CameraUtils.CameraPosition) / FullSizeFrom, 0.1f, 1);
        if (size == wanted) { return; }
        size = wanted;
        foreach (var part in Transform.Children) { part.LocalScale = new Vector3(size); }
    }
}
