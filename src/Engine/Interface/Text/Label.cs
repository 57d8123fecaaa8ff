namespace Shoalkin.Engine.Interface;

public enum HorizontalAlignment
{
    Left,
    Center,
    Right,
}

public enum VerticalAlignment
{
    Top,
    Middle,
    Bottom,
}

/// <summary>Text on a canvas, in lines as long as the rectangle is wide.</summary>
public class Label : Graphic
{
    private static readonly TextLayout measure = new();
    private readonly TextLayout layout = new();
    private bool isArranged;
    private Vector2 arrangedFor;
    private float preferredWidth = float.NaN;
    private (float Width, float Height) preferredHeight = (float.NaN, 0);

    private string text = "";
    private Font? font;
    private float fontSize = 32;
    private bool wraps = true;
    private float smallestFontSize;
    private HorizontalAlignment alignment = HorizontalAlignment.Center;

    public string Text
    {
        get => text;
        set
        {
            // Comparing first: many panels write the same number every frame.
            if (text == value) { return; }
            text = value ?? "";
            Forget();
        }
    }

    public Font Font
    {
        get => font ?? Fonts.Default;
        set => Change(ref font, value);
    }

    /// <summary>Height of the letters with their usual room, in units of the canvas.</summary>
    public float FontSize
    {
        get => fontSize;
        set => Change(ref fontSize, value);
    }

    /// <summary>Letters become smaller, down to this size, until the text fits the rectangle. 0 keeps them as they are.</summary>
    public float SmallestFontSize
    {
        get => smallestFontSize;
        set => Change(ref smallestFontSize, value);
    }

    /// <summary>Breaks lines at the rectangle's edge.</summary>
    public bool Wraps
    {
        get => wraps;
        set => Change(ref wraps, value);
    }

    public HorizontalAlignment Alignment
    {
        get => alignment;
        set => Change(ref alignment, value);
    }

    public VerticalAlignment VerticalAlignment { get; set; } = VerticalAlignment.Middle;

    public TextStyle Style { get; set; } = TextStyle.Plain;

    /// <summary>The lines as they are shown.</summary>
    public TextLayout Layout
    {
        get
        {
            var size = Rectangle.Rect.Size;
            if (!isArranged || size != arrangedFor)
            {
                Arrange(size);
                (isArranged, arrangedFor) = (true, size);
            }
            return layout;
        }
    }

    protected internal override void Paint(Painter painter)
    {
        if (text.Length == 0) { return; }
        var rect = Rectangle.Rect;
        float free = rect.Height - Layout.Size.Y;
        float top = rect.Top - (free * (int)VerticalAlignment / 2);
        float left = rect.X;
        // Without wrapping lines know nothing of the rectangle.
        if (!wraps) { left += (rect.Width - layout.Size.X) * (int)alignment / 2; }
        painter.Write(layout, new Vector2(left, top), Color, Style);
    }

    internal override float? PreferredWidth
    {
        get
        {
            if (float.IsNaN(preferredWidth))
            {
                measure.Arrange(text, Font, fontSize);
                preferredWidth = measure.Size.X;
            }
            return preferredWidth;
        }
    }

    internal override float? PreferredHeight(float width)
    {
        if (preferredHeight.Width != width)
        {
            measure.Arrange(text, Font, fontSize, wraps ? width : float.PositiveInfinity);
            preferredHeight = (width, measure.Size.Y);
        }
        return preferredHeight.Height;
    }

    private void Arrange(Vector2 room)
    {
        float size = fontSize;
        ArrangeAt(size, room.X);
        while (size > smallestFontSize && smallestFontSize > 0 && !Fits(room))
        {
            size = MathF.Max(smallestFontSize, size * 0.94f);
            ArrangeAt(size, room.X);
        }
    }

    private void ArrangeAt(float size, float width)
    {
        layout.Arrange(text, Font, size, wraps ? width : float.PositiveInfinity, (int)alignment / 2f);
        // Lines that may run on are aligned with the longest of them.
        if (!wraps && layout.Lines > 1) { layout.Arrange(text, Font, size, layout.Size.X, (int)alignment / 2f); }
    }

    private bool Fits(Vector2 room) => layout.Size.Y <= room.Y + 0.01f && layout.Size.X <= room.X + 0.01f && !layout.BreaksWords;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) { return; }
        field = value;
        Forget();
    }

    private void Forget() => (isArranged, preferredWidth, preferredHeight) = (false, float.NaN, (float.NaN, 0));
}
