/*
 * Builds the window with the map: a scroll view whose content is one large picture, with the way,
 * the names and later the icons as its children, so that all of them move along when it is
 * dragged. A MapSheet says what is drawn, and AddMap turns its metres into units of the map. Icons
 * are templates handed to MapWindow. PlaceIcon gives them the anchor that positions on the map
 * count from, and KeepInView adds a MapMark, which holds an icon at the edge while its place is
 * out of view.
 */
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What there is to draw a map of.</summary>
/// <param name="Title">The term of its name.</param>
/// <param name="Reach">Metres from the middle of the picture to its edges.</param>
/// <param name="Writing">How names are written on it.</param>
/// <param name="Regions">The terms of their names, and where they stand.</param>
internal sealed record MapSheet(string Title, Texture Picture, float Reach, TextStyle Writing, (string Term, Vector2 Place)[] Regions);

/// <summary>A map to be dragged about, with the names of its parts.</summary>
internal static class MapScreen
{
    /// <summary>
    /// The map begins this far from the left edge of the panel when there is a legend, so whatever
    /// addLegend builds has to fit into it.
    /// </summary>
    public const float LegendWidth = 420;

    /// <summary>
    /// Side of the square map in units of the interface. Picture and places of names grow with it,
    /// but icons, letters and the margins in MapNames do not.
    /// </summary>
    private const float MapSize = 1900;

    /// <summary>
    /// A wedge that opens upwards from the middle by about 53 degrees. The far side of the triangle
    /// is 60 away from the middle and the circle reaches only 48, so the outer edge is the circle's
    /// arc.
    /// </summary>
    private static readonly Shape beam = Shape.Circle(50, 50, 48) & Shape.Polygon(new(50, 50), new(20, 110), new(80, 110));

    private static readonly Sprite viewCone = new(
        "view",
        new Vector2(100),
        new SpriteLayer(beam, Color.Hex(0xFF5A30, 0), Color.Hex(0xFF5A30)) { Softness = 3 });

    // With a shaft: of three corners one could not tell which was the point.
    private static readonly Shape wholeArrow = Shape.Polygon(new(50, 91), new(85, 46), new(63, 50), new(60, 11), new(40, 11), new(37, 50), new(15, 46));

    /// <summary>
    /// Later layers lie over earlier ones, so the widest comes first: 9 - 5.5 leaves a dark rim of
    /// 3.5 around a white one of 5.5. The last layer darkens the right half only, from x = 50 on.
    /// </summary>
    private static readonly Sprite arrow = new(
        "player",
        new Vector2(100),
        new SpriteLayer(wholeArrow.Grown(9), Theme.Ink),
        new SpriteLayer(wholeArrow.Grown(5.5f), Color.White),
        new SpriteLayer(wholeArrow, Color.Hex(0xFF6A3C), Color.Hex(0xF6452A)),
        new SpriteLayer(wholeArrow & Shape.Box(new Rect(50, 0, 50, 100)), Color.Hex(0xDE2E1E), Color.Hex(0xC01C18)));

    private static readonly Shape rings = Shape.Circle(50, 50, 46).Rim(8) | Shape.Circle(50, 50, 11);

    public static readonly Sprite Target = new("quest's goal", new Vector2(100), new SpriteLayer(rings.Grown(3), Theme.Ink), new SpriteLayer(rings, Theme.Sun));

    private static readonly Template playerIcon = new("Player", BuildPlayerIcon);

    private static readonly Template goalIcon = new("Goal", static root =>
    {
        // Whoever has a mark of its own fits into it.
        PlaceIcon(root, size: 120);
        root.AddImage("Target", Target, size: 120);
        KeepInView(root, Theme.Sun);
    });

    /// <summary>
    /// Without KeepInView, unlike the goal: this mark leaves the view together with its place.
    /// </summary>
    private static readonly Template foeIcon = new("Foe", static root =>
    {
        PlaceIcon(root, size: 76);
        root.AddImage("Ground", Theme.Disc, Theme.Ink.WithAlpha(0.7f), size: 76);
        root.AddImage("Skull", Icons.Skull, size: 58);
        root.AddTerm("Enemies/Shark", 30, Theme.OverWater).SceneObject.Get<Label>().Rectangle.PinTo(new Vector2(0.5f), new Vector2(0, -56), new Vector2(260, 40));
    });

    /// <summary>
    /// Places are metres from the middle of the picture, with y upwards, and have to stay within
    /// the reach. Each access makes a new sheet.
    /// </summary>
    public static MapSheet Reef => new("Map/Title", MapPicture.Texture, ReefMap.MapReach, Theme.Title,
    [
        ("Map/Garden", new(14, 62)),
        ("Map/Kelp", new(-150, 0)),
        ("Map/Sand", new(-10, -150)),
        ("Map/Canyon", new(150, -4)),
        ("Map/Deep", new(0, 165)),
    ]);

    /// <param name="addLegend">Puts more beside the map, which leaves room for it on the left.</param>
    public static void Build(SceneObject canvas, MapSheet sheet, Func<SceneObject, MapLegend_Legacy>? addLegend = null)
    {
        var screen = canvas.AddRectangle("Map window").SceneObject;
        screen.AddShade();
        var panel = screen.AddPanel("Panel");
        panel.Rectangle.Fill(new Edges(70, 50));

        var view = panel.SceneObject.AddChild("View").Add(new ScrollView { ScrollsHorizontally = true });
        // The 112 at the top keep the row of the title free, which ends at 22 + 70 = 92.
        view.Rectangle.Fill(new Edges(addLegend is null ? 22 : LegendWidth, 22, 22, 112));
        var viewport = view.SceneObject.AddChild("Viewport").Add(new ClipArea()).Rectangle.Fill();
        var (map, names) = AddMap(viewport, sheet);
        (view.Viewport, view.Content) = (viewport, map);

        panel.SceneObject.AddTitle(sheet.Title).Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -22), new Vector2(900, 70));
        var drag = panel.SceneObject.AddTerm("Map/Drag", 28).SceneObject.Get<Label>();
        (drag.Color, drag.Alignment) = (Theme.Mist, HorizontalAlignment.Left);
        drag.Rectangle.PinTo(new Vector2(0, 1), new Vector2(36, -32), new Vector2(420, 50));
        // Comes after the map, which it is given, and before the close button, which is bound to
        // its Back. The legend is built in the course of this, and stays null if none was asked
        // for.
        var window = screen.Add(new MapWindow
        {
            PlayerIconTemplate = playerIcon,
            GoalIconTemplate = goalIcon,
            FoeIconTemplate = foeIcon,
            MapImage = map,
            Names = names,
            MapScrollRect = view,
            OlderLegend = addLegend?.Invoke(panel.SceneObject),
        });
        var close = panel.SceneObject.AddRoundButton("Close", Icons.Close, window.Back, size: 76);
        close.Rectangle.PinTo(Vector2.One, new Vector2(-22, -18), new Vector2(76));
    }

    private static (RectangleTransform Map, RectangleTransform Names) AddMap(RectangleTransform viewport, MapSheet sheet)
    {
        var map = viewport.SceneObject.AddChild("Map").Add(new Image { Sprite = new Sprite(sheet.Picture) });
        map.Rectangle.SizeDelta = new Vector2(MapSize);
        map.SceneObject.Add<PointerArea>();
        map.SceneObject.Add<MapImage>();
        // A point without size in the lower left corner of the map. MapWay anchors its dots there,
        // so they can take what WorldToMap returns as it is.
        map.SceneObject.AddRectangle("Way").PinTo(Vector2.Zero, Vector2.Zero, Vector2.Zero).SceneObject.Add<MapWay>();
        var names = map.SceneObject.AddRectangle("Names");
        var regions = new List<MapNames.Region>();
        foreach (var (term, place) in sheet.Regions)
        {
            var name = names.SceneObject.AddTerm(term, 44, sheet.Writing).SceneObject.Get<Label>();
            name.Font = Fonts.Bold;
            // Room for the text to be laid out in. MapNames measures the laid out text and not
            // this box when it looks for a free place.
            name.Rectangle.SizeDelta = new Vector2(500, 120);
            // From metres to units of the map. If the reach were 190, the picture would span 380
            // metres on 1900 units, or 5 units a metre, and a place at (14, 62) would come to (70,
            // 310).
            regions.Add(new MapNames.Region(name, name.SceneObject.Add<CanvasGroup>(), place / (sheet.Reach * 2) * MapSize));
        }
        names.SceneObject.Add(new MapNames { Regions = regions, Viewport = viewport });
        return (map.Rectangle, names);
    }

    /// <summary>
    /// Anchors the icon to the lower left corner of its parent. MapMark counts on this when it
    /// clamps positions that are measured from that corner. Run it before KeepInView, which reads
    /// the size set here.
    /// </summary>
    public static void PlaceIcon(SceneObject root, float size)
    {
        var rectangle = root.Add<RectangleTransform>();
        (rectangle.AnchorMin, rectangle.AnchorMax, rectangle.SizeDelta) = (Vector2.Zero, Vector2.Zero, new Vector2(size));
    }

    /// <summary>For a mark that is to be found at once, wherever its place is.</summary>
    public static void KeepInView(SceneObject icon, Color color)
    {
        var pointer = icon.AddImage("Pointer", Theme.Pointer, color, icon.Transform.Rectangle!.SizeDelta.X * 1.6f);
        // The pointer is added last but has to lie behind the icon, so that only what reaches
        // beyond it is seen.
        pointer.Transform.SiblingIndex = 0;
        // MapMark takes the position at its first late update for the icon's place and keeps it,
        // so the icon must be positioned before then. Later moves are overwritten.
        icon.Add(new MapMark { Pointer = pointer });
    }

    /// <summary>An arrow, and the part of the sea that lies before the eye.</summary>
    private static void BuildPlayerIcon(SceneObject root)
    {
        PlaceIcon(root, size: 124);
        // Added before the arrow to lie beneath it. The wedge fills 48 of the sprite's 100 units
        // from its middle, so it reaches about 221 units across the map.
        var view = root.AddImage("View", viewCone, size: 460);
        root.AddImage("Arrow", arrow, size: 124);
        root.Add(new PlayerMapIcon { FieldViewIcon = view });
    }
}
