namespace Shoalkin.Engine.Interface;

/// <summary>Something that works on its object's rectangle, and gives the object one if it has none.</summary>
public abstract class CanvasComponent : Component
{
    public RectangleTransform Rectangle { get; private set; } = null!;

    internal override void Attach(SceneObject owner)
    {
        base.Attach(owner);
        Rectangle = owner.Transform.Rectangle ?? owner.Add(new RectangleTransform());
        Join(Rectangle);
    }

    private protected abstract void Join(RectangleTransform rectangle);
}
