using Shoalkin.Engine.Graphics;

namespace Tovik;

/// <summary>Lets the texture of its object drift: running water, glittering plankton.</summary>
public sealed class TextureScroll : Component
{
    private Renderer? renderer;

    /// <summary>Moves with the physics steps, else with the frames.</summary>
    public bool useFixedUpdate = true;

    /// <summary>Widths of the texture a second.</summary>
    public float speedX = 0.05f;

    /// <summary>Heights of the texture a second.</summary>
    public float speedY = 0.05f;

    protected override void OnEnable() => renderer = Find<Renderer>();

    protected override void OnUpdate()
    {
        if (!useFixedUpdate) { Scroll(Time.Delta); }
    }

    protected override void OnPhysicsStep()
    {
        if (useFixedUpdate) { Scroll(Time.PhysicsStep); }
    }

    private void Scroll(float seconds)
    {
        if (renderer.Exists()) { renderer.OwnMaterial.TextureOffset += new Vector2(speedX, speedY) * seconds; }
    }
}
