using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Signs over the world are small. In a small window they are drawn larger than all else, or nobody could tell them apart.</summary>
internal sealed class SignSize : Component
{
    /// <summary>Pixels of the window's height from which on nothing needs to be larger.</summary>
    private const float Enough = 720;

    private const float Largest = 1.35f;

    protected override void OnEnable() => Fit();

    protected override void OnUpdate() => Fit();

    private void Fit()
    {
        var scale = new Vector3(Math.Clamp(Enough / MathF.Max(Screen.Height, 1), 1, Largest));
        if (Transform.LocalScale != scale) { Transform.LocalScale = scale; }
    }
}
