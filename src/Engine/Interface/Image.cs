namespace Shoalkin.Engine.Interface;

/// <summary>How much of an image is shown, and from where on.</summary>
public enum ImageFill
{
    Whole,
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>Like a clock's hand, from twelve on.</summary>
    Clockwise,
    CounterClockwise,
}

/// <summary>A picture, or a plain rectangle if it has no sprite.</summary>
public class Image : Graphic
{
    private float fillAmount = 1;

    public Sprite? Sprite { get; set; }

    /// <summary>Keeps the sprite's proportions within the rectangle instead of stretching it.</summary>
    public bool KeepsShape { get; set; }

    public ImageFill Fill { get; set; }

    /// <summary>The share that is shown, 0..1; without effect for a whole image.</summary>
    public float FillAmount
    {
        get => fillAmount;
        set => fillAmount = Math.Clamp(value, 0, 1);
    }

    /// <summary>Units that are seen of any share above 0, however small it is.</summary>
    public float SmallestFill { get; set; }

    protected internal override void Paint(Painter painter)
    {
        var rect = Rectangle.Rect;
        if (KeepsShape && Sprite is not null) { rect = Fit(rect, Sprite.Size); }

        if (Fill is ImageFill.Clockwise or ImageFill.CounterClockwise)
        {
            painter.CutToSector(rect.Center, Fill == ImageFill.Clockwise ? fillAmount : -fillAmount);
        }
        else if (Fill != ImageFill.Whole)
        {
            painter.CutTo(FilledPart(rect));
        }
        painter.Draw(Sprite ?? Sprite.Plain, rect, Color);
    }

    internal Rect FilledPart(Rect rect) => Fill switch
    {
        ImageFill.FromLeft => rect with { Width = PartOf(rect.Width) },
        ImageFill.FromRight => rect with { X = rect.Right - PartOf(rect.Width), Width = PartOf(rect.Width) },
        ImageFill.FromBottom => rect with { Height = PartOf(rect.Height) },
        ImageFill.FromTop => rect with { Y = rect.Top - PartOf(rect.Height), Height = PartOf(rect.Height) },
        _ => rect,
    };

    private float PartOf(float length) => fillAmount == 0 ? 0 : MathF.Min(MathF.Max(length * fillAmount, SmallestFill), length);

    private static Rect Fit(Rect rect, Vector2 shape)
    {
        float scale = MathF.Min(rect.Width / shape.X, rect.Height / shape.Y);
        var size = shape * scale;
        return new Rect(rect.Center.X - (size.X / 2), rect.Center.Y - (size.Y / 2), size.X, size.Y);
    }
}
