namespace Shoalkin.Engine.Interface;

/// <summary>Tells the layout around it what this object wants, in place of what its content needs.</summary>
public sealed class LayoutElement : CanvasComponent
{
    /// <summary>Null leaves the width to the content.</summary>
    public float? Width { get; set; }

    public float? Height { get; set; }

    /// <summary>
    /// With a share above 0 the object takes what the others leave of a row's width or a column's height, instead of what
    /// its content needs. Several divide it by their shares.
    /// </summary>
    public float Stretch { get; set; }

    /// <summary>Stands where it is, as if there were no layout.</summary>
    public bool IsIgnored { get; set; }

    private protected override void Join(RectangleTransform rectangle) => rectangle.LayoutElement = this;
}
