namespace Shoalkin.Engine.Interface;

/// <summary>
/// Gives the active children of its object their places, at the end of each frame and whenever
/// <see cref="RectangleTransform.RebuildLayout"/> is called. A child is as large as its text or its own layout needs;
/// others keep the size they have.
/// </summary>
public abstract class LayoutGroup : CanvasComponent
{
    public Edges Padding { get; set; }

    public float Spacing { get; set; }

    /// <summary>Where the children stand in room that they leave: (0, 0) is the lower left, (1, 1) the upper right.</summary>
    public Vector2 Alignment { get; set; } = new(0, 1);

    internal abstract float PreferredWidth { get; }

    internal abstract float PreferredHeight(float width);

    internal abstract void Arrange();

    private protected override void Join(RectangleTransform rectangle) => rectangle.LayoutGroup = this;

    private protected static RectangleTransform? InLayout(Transform child) =>
        child.SceneObject.IsActiveSelf && child.Rectangle is { } rectangle && rectangle.ActiveElement is not { IsIgnored: true } ? rectangle : null;
}
