/*
 * Keeps a label on a canvas of its own and moves it every late update to where the object appears
 * on the screen. The box is made the first time the object is in sight, then only switched on and
 * off. It is not a child of this object, so disabling and destroying are passed on to it by hand.
 */
using Shoalkin.Engine.Interface;

/// <summary>Writes a text over its object on the screen.</summary>
public sealed class DG_WorldGUIText : Component
{
    private RectangleTransform? box;
    private Label label = null!;

    public string text = "";

    /// <summary>Not for the game itself.</summary>
    public bool onlyInEditor;

    /// <summary>Farther from the camera than this it is not shown.</summary>
    public float showDistance = 30;

    public Vector3 worldOffset;

    /// <summary>Pixels, to the right and down.</summary>
    public Vector2 screenOffset;

    /// <summary>
    /// Size and colours are read once, in MakeBox; later changes do not reach a box already made,
    /// unlike those of the text and offsets.
    /// </summary>
    public int fontSize = 20;
    public Color textColor = Color.Black;
    public Color backgroundColor = Color.White;

    protected override void OnLateUpdate()
    {
        bool isShown = IsInSight();
        if (isShown) { Write(); }
        if (box.Exists()) { box.SceneObject.SetActive(isShown); }
    }

    protected override void OnDisable()
    {
        if (box.Exists()) { box.SceneObject.SetActive(false); }
    }

    protected override void OnDestroy()
    {
        if (box.Exists()) { box.Transform.Root.SceneObject.Destroy(); }
    }

    private bool IsInSight()
    {
        if (onlyInEditor || CameraUtils.MainCamera is not { } camera) { return false; }
        var way = Transform.Position - camera.Transform.Position;
        // A positive dot product means in front of the camera: looking along (0, 0, 1), an object
        // at (0, 0, -5) from it gives -5 and is hidden.
        return way.IsShorter(showDistance) && Vector3.Dot(way, camera.Transform.Forward) > 0;
    }

    private void Write()
    {
        if (!box.Exists()) { box = MakeBox(); }
        label.Text = text;
        var point = GUIUtils.WorldToGUIPoint(Transform.Position + worldOffset) + screenOffset;
        // Turns y over: with a screen height of 1080, a point 200 down lands at 880.
        box.Transform.Position = new Vector3(point.X, CameraUtils.ScreenHeight - point.Y, 0);
    }

    private RectangleTransform MakeBox()
    {
        var canvas = new SceneObject($"Text of {Name}").Add<Canvas>();
        var ground = canvas.SceneObject.AddChild("Ground").Add(new Image { Color = backgroundColor });
        ground.Rectangle.Pivot = new Vector2(0.5f, 1);
        ground.SceneObject.Add(new HorizontalLayout { Padding = new Edges(4) });
        ground.SceneObject.Add<SizeFitter>();
        label = ground.SceneObject.AddChild("Text").Add(new Label { Color = textColor, FontSize = fontSize, Wraps = false });
        return ground.Rectangle;
    }
}
