/*
 * Builds the window of the map from the outside in: a shade, a panel, a scrolling view with its
 * clip area, and in that the picture with the names as its children. AddMap returns the rectangles
 * of picture and names, for the scroll view and the MapWindow both need them. The close button
 * comes last, as it calls the window's Back.
 */
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The map of the reef, to be dragged about, with the names of its parts.</summary>
internal static class MapScreen
{
    private const float MapSize = 1900;

    /// <summary>
    /// Places are in the units of ReefMap.Reach, counted from the middle of the reef. QuestRegion
    /// puts together terms of the same "Map/" kind, so a changed key concerns it as well.
    /// </summary>
    private static readonly (string Term, Vector2 Place)[] regions =
    [
        ("Map/Garden", new(-6, 30)),
        ("Map/Kelp", new(-150, 0)),
        ("Map/Sand", new(-10, -150)),
        ("Map/Canyon", new(150, -10)),
        ("Map/Deep", new(0, 165)),
    ];

    /// <summary>
    /// Only hands over the method. Static fields are set in the order of the text, so viewCone and
    /// arrow below are still null here, and the builder must not run before they are set.
    /// </summary>
    private static readonly Template playerIcon = new("Player", BuildPlayerIcon);

    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Map window").SceneObject;
        var shade = screen.AddImage("Shade", null, Theme.Ink.WithAlpha(0.6f));
        shade.Rectangle.Fill();
        shade.CatchesPointers = true;
        var panel = screen.AddPanel("Panel");
        panel.Rectangle.Fill(new Edges(70, 50));

        var view = panel.SceneObject.AddChild("View").Add(new ScrollView { ScrollsHorizontally = true });
        // The last edge is the upper one. Its 112 leave room for the title, which ends 22 + 70 =
        // 92 below the panel's edge, and for the close button, which ends at 18 + 76 = 94.
        view.Rectangle.Fill(new Edges(22, 22, 22, 112));
        var viewport = view.SceneObject.AddChild("Viewport").Add(new ClipArea()).Rectangle.Fill();
        var (map, names) = AddMap(viewport.SceneObject);
        (view.Viewport, view.Content) = (viewport, map);

        panel.SceneObject.AddTitle("Map/Title").Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -22), new Vector2(900, 70));
        var window = screen.Add(new MapWindow { PlayerIconTemplate = playerIcon, MapImage = map, Names = names, MapScrollRect = view });
        var close = panel.SceneObject.AddRoundButton("Close", Icons.Close, window.Back, size: 76);
        close.Rectangle.PinTo(Vector2.One, new Vector2(-22, -18), new Vector2(76));
    }

    private static (RectangleTransform Map, RectangleTransform Names) AddMap(SceneObject viewport)
    {
        var map = viewport.AddChild("Map").Add(new Image { Sprite = new Sprite(MapPicture.Texture) });
        map.Rectangle.SizeDelta = new Vector2(MapSize);
        map.SceneObject.Add<PointerArea>();
        map.SceneObject.Add<MapImage>();
        var names = map.SceneObject.AddRectangle("Names");
        foreach (var (term, place) in regions)
        {
            var name = names.SceneObject.AddTerm(term, 44, Theme.Title).SceneObject.Get<Label>();
            name.Font = Fonts.Bold;
            // Turns a place into a fraction of the names' rectangle: -Reach becomes 0, the middle
            // 0.5 and Reach 1. Both anchors are the same point, so the label keeps the size set
            // below instead of being stretched.
            name.Rectangle.AnchorMin = name.Rectangle.AnchorMax = (place / (ReefMap.Reach * 2)) + new Vector2(0.5f);
            name.Rectangle.SizeDelta = new Vector2(500, 120);
        }
        return (map.Rectangle, names);
    }

    /// <summary>An arrow, and the part of the sea that lies before the eye.</summary>
    private static void BuildPlayerIcon(SceneObject root)
    {
        var rectangle = root.Add<RectangleTransform>();
        (rectangle.AnchorMin, rectangle.AnchorMax, rectangle.SizeDelta) = (Vector2.Zero, Vector2.Zero, new Vector2(90));
        var view = root.AddImage("View", viewCone, Theme.Lagoon, size: 420);
        root.AddImage("Arrow", arrow, size: 90);
        root.Add(new PlayerMapIcon { FieldViewIcon = view });
    }

    /// <summary>
    /// The tip is near the middle of the square of 100 and the wide end at 98. Drawn at a size of
    /// 420, the cone reaches (98 - 48) / 100 * 420 = 210 far.
    /// </summary>
    private static readonly Sprite viewCone = new(
        "view",
        new Vector2(100),
        new SpriteLayer(Shape.Polygon(new(50, 48), new(20, 98), new(80, 98)), Color.White.WithAlpha(0.35f), Color.White) { Softness = 4 });

    /// <summary>
    /// The same outline twice, grown by 11 in dark and by 4 in colour, which leaves a dark rim of
    /// 7. Whoever changes the points must change them in both layers.
    /// </summary>
    private static readonly Sprite arrow = new(
        "player",
        new Vector2(100),
        new SpriteLayer(Shape.Polygon(new(50, 90), new(22, 18), new(50, 32), new(78, 18)).Grown(11), Theme.Ink.WithAlpha(0.85f)),
        new SpriteLayer(Shape.Polygon(new(50, 90), new(22, 18), new(50, 32), new(78, 18)).Grown(4), Color.Hex(0xFFC27A), Color.Hex(0xFF5A36)));
}
