using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Rolls a list by the keys that swim up and down in the sea.</summary>
internal sealed class KeyScroll(ScrollView view) : Component
{
    /// <summary>Units of the canvas a second.</summary>
    private const float Speed = 900;

    protected override void OnUpdate()
    {
        float hidden = view.Content.Rect.Height - view.Viewport.Rect.Height;
        if (Keys.Vertical != 0 && hidden > 0) { view.VerticalNormalizedPosition += Keys.Vertical * Speed * Time.UnscaledDelta / hidden; }
    }
}
