using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Interface;

/// <summary>
/// The root of an interface that lies over the picture of the world. What stands later among its siblings is drawn
/// on top and is the first to meet a pointer.
/// </summary>
public sealed class Canvas : CanvasComponent
{
    private static readonly List<Canvas> active = [];
    private Vector2 referenceResolution = new(1920, 1080);
    private int drawingOrder;

    /// <summary>Those switched on, in drawing order.</summary>
    public static IReadOnlyList<Canvas> Active => active;

    /// <summary>
    /// The smallest size, in the canvas's own units, that the screen shows. A smaller one makes the interface larger.
    /// </summary>
    public Vector2 ReferenceResolution
    {
        get => referenceResolution;
        set
        {
            referenceResolution = value;
            FitScreen();
        }
    }

    /// <summary>As long as it is there, keys are for what lies on it, and for nobody else.</summary>
    public bool TakesAllKeys { get; init; }

    /// <summary>Pixels for each unit of the canvas.</summary>
    public float ScaleFactor { get; private set; } = 1;

    /// <summary>Canvases with a higher number are drawn on top.</summary>
    public int DrawingOrder
    {
        get => drawingOrder;
        set
        {
            drawingOrder = value;
            if (active.Remove(this)) { Insert(); }
        }
    }

    internal override void Attach(SceneObject owner)
    {
        base.Attach(owner);
        FitScreen();
    }

    private protected override void Join(RectangleTransform rectangle) { }

    protected override void OnEnable()
    {
        FitScreen();
        Insert();
    }

    protected override void OnDisable() => active.Remove(this);

    /// <summary>The window may have another size since the last frame.</summary>
    internal static void FitAll()
    {
        foreach (var canvas in active)
        {
            canvas.FitScreen();
        }
    }

    internal static void LayOutAll()
    {
        foreach (var canvas in active)
        {
            canvas.Rectangle.RebuildLayout();
        }
    }

    private void FitScreen()
    {
        if (SceneObject is null) { return; }
        var screen = new Vector2(Screen.Width, Screen.Height);
        ScaleFactor = MathF.Max(0.01f, MathF.Min(screen.X / referenceResolution.X, screen.Y / referenceResolution.Y));
        var scale = new Vector3(ScaleFactor, ScaleFactor, 1);
        if (Transform.LocalScale != scale) { Transform.LocalScale = scale; }
        if (Rectangle.SizeDelta != screen / ScaleFactor) { Rectangle.SizeDelta = screen / ScaleFactor; }
        if (Rectangle.AnchoredPosition != screen * Rectangle.Pivot) { Rectangle.AnchoredPosition = screen * Rectangle.Pivot; }
    }

    private void Insert()
    {
        int place = active.FindIndex(other => other.drawingOrder > drawingOrder);
        active.Insert(place < 0 ? active.Count : place, this);
    }
}
