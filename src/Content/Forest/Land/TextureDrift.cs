using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Lets the picture of a material wander: ripples, falling water, foam, mist.</summary>
/// <param name="speed">In pictures a second.</param>
internal sealed class TextureDrift(Vector2 speed, Material water) : Component
{
    protected override void OnUpdate() => water.TextureOffset = new Vector2(Time.Now * speed.X % 1, Time.Now * speed.Y % 1);
}
