using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Draws a card smaller when the interface is set so large that the card would not fit the screen.</summary>
internal sealed class FitsParent : Component
{
    private const float Margin = 12;

    protected override void OnEnable() => Fit();

    protected override void OnUpdate() => Fit();

    private void Fit()
    {
        var (room, card) = (Transform.Parent!.Rectangle!.Rect.Size, Transform.Rectangle!.Rect.Size);
        float scale = MathF.Min(1, MathF.Min((room.X - (2 * Margin)) / card.X, (room.Y - (2 * Margin)) / card.Y));
        if (Transform.LocalScale.X != scale) { Transform.LocalScale = new Vector3(scale, scale, 1); }
    }
}
