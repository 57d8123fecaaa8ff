namespace Shoalkin.Engine.Graphics;

/// <summary>Something that can be seen. The drawing side walks the active ones and reads what they say.</summary>
public abstract class Renderer : Component
{
    public Material Material { get; set; } = Material.Default;

    /// <summary>The box around what is drawn, in the object's own space.</summary>
    public abstract Bounds LocalBounds { get; }

    public Bounds WorldBounds => LocalBounds.Transformed(Transform.Matrix);
}
