/*
 * Puts together the map window of the forest. Build hands MapScreen.Build the title, the picture,
 * the named places and the style of their names, and passes AddLegend along to fill the panel of
 * explanations. AddLegend returns the component that carries the four icon templates and the texts
 * about the stag, so the legend is also where the map's icons come from. Icons and legend signs
 * with a ring are both drawn by AddMark, which keeps a sign on the map and its explanation alike.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>The map of the forest: who asks for something, where danger is, and what the great stag is at.</summary>
internal static class ForestMapScreen
{
    /// <summary>Beside its explanation.</summary>
    private const float SignSize = 68;

    /// <summary>As light as the map: most faces are dark.</summary>
    private static readonly Sprite ground = new("map mark", new Vector2(100), new SpriteLayer(Shape.Circle(50, 50, 50), Theme.Ink), new SpriteLayer(Shape.Circle(50, 50, 48), Color.Hex(0xFFF6DC), Color.Hex(0xF0DFB4)));

    /// <summary>
    /// Dark letters with a pale outline and a pale shadow: the light halo sets them off from
    /// whatever the picture shows beneath.
    /// </summary>
    private static readonly TextStyle writing = new()
    {
        Top = Color.Hex(0x6A4420),
        Bottom = Color.Hex(0x4A2C12),
        OutlineColor = Color.Hex(0xFFF6DC),
        OutlineWidth = 0.1f,
        ShadowColor = Color.Hex(0xFFF6DC, 0.8f),
        ShadowSoftness = 0.3f,
    };

    /// <summary>
    /// The badger and the berries are only what the template begins with. MapIcon_Legacy holds both
    /// images, so each copy can be given another face and another wish.
    /// </summary>
    private static readonly Template ally = new("Ally", static root =>
    {
        var (face, mark) = AddIcon(root, Portrait.Of(ForestKinds.Badger), Theme.Kelp);
        var wish = mark.AddImage("Wish", ground);
        // Reaches 22 beyond the upper right corner of the mark, so that the wish covers little of
        // the face: on a mark of 84 it begins at 54 and ends at 106.
        wish.Rectangle.PinTo(Vector2.One, new Vector2(22, 22), new Vector2(52));
        root.Add(new MapIcon_Legacy { Face = face, DemandIcon = wish.SceneObject.AddImage("Thing", ForestIcons.Berries, size: 40) });
    });

    /// <summary>
    /// Unlike the other icons this one gives MapIcon_Legacy no Face: the script has no hold on the
    /// exclamation mark, which keeps the sprite and the colour set here.
    /// </summary>
    private static readonly Template skirmish = new("Skirmish", static root =>
    {
        // The ground of a mark is pale, hence the dark sign. The "Help" line of the legend is
        // tinted in the same way; change both together.
        AddIcon(root, Icons.Exclamation, Theme.Sun).Face.Color = Theme.Ink;
        root.Add<MapIcon_Legacy>();
    });

    private static readonly Template miniboss = new("Miniboss", static root => AddEnemy(root, Portrait.Of(ForestKinds.Bear)));

    /// <summary>
    /// Larger than the usual 84 and, unlike the bear, passed to MapScreen.KeepInView as well.
    /// </summary>
    private static readonly Template boss = new("Boss", static root =>
    {
        AddEnemy(root, Portrait.Of(ForestKinds.Stag), size: 116);
        MapScreen.KeepInView(root, Theme.Coral);
    });

    /// <summary>
    /// Glade, pond and swamp follow the constants of ForestMap. The other five places are plain
    /// numbers in the same coordinates and have to be moved by hand when the forest changes.
    /// </summary>
    public static void Build(SceneObject canvas) => MapScreen.Build(
        canvas,
        new MapSheet("ForestMap/Title", ForestPicture.Texture, ForestMap.MapReach, writing,
        [
            ("ForestMap/Glade", ForestMap.Glade),
            ("ForestMap/Oaks", new(-62, -22)),
            ("ForestMap/Birches", new(8, -86)),
            ("ForestMap/Spruces", new(-86, 60)),
            ("ForestMap/Pines", new(0, 92)),
            ("ForestMap/Pond", ForestMap.Pond),
            // Below the end of the brook, where the thirsty are sent to.
            ("ForestMap/Swamp", ForestMap.Swamp - new Vector2(0, 14)),
            ("ForestMap/Den", new(88, 84)),
        ]),
        AddLegend);

    /// <summary>
    /// Lines appear in the order in which they are added, the stag's panel first. Every name given
    /// to AddLine is also the end of a term, as "Gift" is of "ForestMap/Gift", so renaming one
    /// needs a new text.
    /// </summary>
    private static MapLegend_Legacy AddLegend(SceneObject panel)
    {
        var column = panel.AddChild("Legend").Add(new VerticalLayout { Spacing = 14 });
        // Taking 44 from the width leaves a margin of 22 on either side.
        column.Rectangle.PinTo(new Vector2(0, 1), new Vector2(22, -112), new Vector2(MapScreen.LegendWidth - 44, 700));
        var (beaten, states) = AddBoss(column.SceneObject);
        // The target is shown bare, without ground and ring. Therefore this line takes the
        // overload that adds only the text, and places its sign itself.
        PlaceSign(AddLine(column.SceneObject, "Quest").AddImage("Sign", MapScreen.Target).SceneObject);
        AddLine(column.SceneObject, "Gift", Icons.Gift, Theme.Kelp);
        AddLine(column.SceneObject, "Help", Icons.Exclamation, Theme.Sun).Color = Theme.Ink;
        AddLine(column.SceneObject, "Strong", Portrait.Of(ForestKinds.Bear), Theme.Coral);
        // Three of the stag's states are handed over as TextParameters, since values can be set in
        // their texts. Defeated and Returning are handed over as mere objects, to be shown or
        // hidden.
        return column.SceneObject.Add(new MapLegend_Legacy
        {
            AllyIconTemplate = ally,
            SkirmishIconTemplate = skirmish,
            MinibossIconTemplate = miniboss,
            BossIconTemplate = boss,
            BossWinCountText = beaten,
            BossDefeatedPanelGO = AddState(states, "Defeated").SceneObject,
            BossBlockedLocParams = AddState(states, "Blocked"),
            BossAvailableLocParams = AddState(states, "Available"),
            BossEscapedLocParams = AddState(states, "Escaped"),
            BossReturningPanelGO = AddState(states, "Returning").SceneObject,
        });
    }

    /// <summary>How often it was beaten, and below one line for whatever it is at.</summary>
    private static (Label Beaten, SceneObject States) AddBoss(SceneObject column)
    {
        // From the top downwards: face and count, then the crown's text from 136 to 208, then the
        // states from 220 on. Of the 352 in height 14 stay free at the bottom, which leaves 118
        // for a state. Whoever enlarges one part has to move those below it.
        var panel = column.AddPanel("Boss", Theme.Inset).SceneObject;
        panel.Add(new LayoutElement { Height = 352 });
        AddMark(panel, Portrait.Of(ForestKinds.Stag), Theme.Coral, size: 112).Mark.Transform.Rectangle!.PinTo(new Vector2(0, 1), new Vector2(20, -14), new Vector2(112));
        var beaten = panel.AddText("Beaten", 54, style: Theme.Title);
        beaten.Font = Fonts.Bold;
        beaten.Rectangle.PinTo(Vector2.One, new Vector2(-24, -22), new Vector2(200, 64));
        panel.AddTerm("ForestMap/Boss_Wins", 28).SceneObject.Get<Label>().Rectangle.PinTo(Vector2.One, new Vector2(-24, -84), new Vector2(200, 36));
        panel.AddTerm("ForestMap/Boss_Crown", 28).SceneObject.Get<Label>().Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -136), new Vector2(MapScreen.LegendWidth - 84, 72));
        var states = panel.AddRectangle("State");
        states.Fill(new Edges(20, 14, 20, 220));
        return (beaten, states.SceneObject);
    }

    /// <summary>
    /// Every state fills the same rectangle, so they lie upon one another and can be read only
    /// while a single one is active. The name completes the term: "Blocked" reads
    /// "ForestMap/Boss_Blocked".
    /// </summary>
    private static TextParameters AddState(SceneObject states, string name)
    {
        var text = states.AddTerm($"ForestMap/Boss_{name}", 30).SceneObject;
        text.Get<Label>().Rectangle.Fill();
        return text.Add<TextParameters>();
    }

    /// <summary>
    /// Builds on the overload below and adds a ringed sign to its line. The face is returned so
    /// that the caller can tint it, as "Help" does.
    /// </summary>
    private static Image AddLine(SceneObject column, string name, Sprite sign, Color color)
    {
        var (face, mark) = AddMark(AddLine(column, name), sign, color, SignSize);
        PlaceSign(mark);
        return face;
    }

    /// <summary>What a sign on the map stands for.</summary>
    private static SceneObject AddLine(SceneObject column, string name)
    {
        var line = column.AddRectangle(name).SceneObject;
        line.Add(new LayoutElement { Height = 84 });
        var text = line.AddTerm($"ForestMap/{name}", 28).SceneObject.Get<Label>();
        text.Alignment = HorizontalAlignment.Left;
        // The sign takes 8 + 68 = 76 from the left, so the text begins 18 after it.
        text.Rectangle.Fill(new Edges(94, 0, 0, 0));
        return line;
    }

    private static void PlaceSign(SceneObject sign) => sign.Transform.Rectangle!.PinTo(new Vector2(0, 0.5f), new Vector2(8, 0), new Vector2(SignSize));

    /// <summary>
    /// For bear and stag alike: coral ring, a guide ring for the lessons, and a face that
    /// MapIcon_Legacy can exchange.
    /// </summary>
    private static void AddEnemy(SceneObject root, Sprite face, float size = 84)
    {
        var mark = AddIcon(root, face, Theme.Coral, size);
        root.AddGuideRing(GuideElementId.EnemyOnMap);
        root.Add(new MapIcon_Legacy { Face = mark.Face });
    }

    /// <summary>
    /// Root and mark get the same size: PlaceIcon sets up the root for the map, AddMark draws in
    /// it. The legend calls AddMark alone, because its signs are placed by the column.
    /// </summary>
    private static (Image Face, SceneObject Mark) AddIcon(SceneObject root, Sprite face, Color relation, float size = 84)
    {
        MapScreen.PlaceIcon(root, size);
        return AddMark(root, face, relation, size);
    }

    /// <summary>A face or a sign within a ring that tells how one stands to it.</summary>
    private static (Image Face, SceneObject Mark) AddMark(SceneObject parent, Sprite face, Color relation, float size)
    {
        // All parts grow with the size: at 100 the ring lies 2 within the edge and the face is 72
        // wide, which keeps it clear of the ring.
        var mark = parent.AddImage("Mark", ground, size: size).SceneObject;
        mark.AddImage("Relation", Theme.Ring, relation).Rectangle.Fill(new Edges(size * 0.02f));
        return (mark.AddImage("Who", face, size: size * 0.72f), mark);
    }
}
