/*
 * Puts together the screens of the forest's main menu on one canvas: the menu itself, then the
 * coats, talents, achievements and privacy screens. The menu and the coats screen take callbacks
 * that fill their row of gains, and both rows come from AddGains. Fingers of the guide are hung on
 * buttons by name, so a screen must be built before Point is called for it.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The main menu of the forest, and the windows that it leads to.</summary>
internal static class ForestMenuScreen
{
    public static void Build(SceneObject canvas)
    {
        var menu = MenuScreen.Build(canvas, new MenuWindow_Legacy(), "ForestMenu/Continue", ForestIcons.Wolf, AddAllGains, Opening.Forest);
        AddDusk(menu);
        Point(menu, "Play", GuideElementId.PlayButton);
        Point(menu, "Skins", GuideElementId.SkinsButton);
        Point(menu, "Talents", GuideElementId.TalentsButton);
        Point(menu, "Achievements", GuideElementId.AchievementsButton);

        var skins = SkinScreen.Build(canvas, ForestKinds.Coats, static page => AddGains(page), ForestIcons.Coin);
        Point(skins, "Next", GuideElementId.NextSkinButton);
        Point(skins, "Buy", GuideElementId.BuySkinFinger);
        TalentsScreen.Build(canvas);
        AchievementsScreen.Build(canvas);
        PrivacyScreen.Build(canvas);
    }

    /// <summary>In the forest itself the coats would be taken for the pack.</summary>
    private static void AddAllGains(SceneObject page)
    {
        // Adds to the row that AddGains has begun, so level, coins and keys come before the coats.
        var row = AddGains(page);
        row.Add<MainNoticesPanel_Legacy>();
        var coats = MenuScreen.AddGain(row, "Coats", ForestIcons.Wolf);
        coats.SceneObject.Add(new SkinNotice_Legacy { CountText = coats });
    }

    private static SceneObject AddGains(SceneObject page)
    {
        var row = MenuScreen.AddGainsRow(page);
        row.Add(new PlayerLevelPanel_Legacy { LevelText = MenuScreen.AddLevel(row) });
        var coins = MenuScreen.AddGain(row, "Coins", ForestIcons.Coin);
        var keys = MenuScreen.AddGain(row, "Keys", ForestIcons.Key);
        row.Add(new ResourcesPanel { resourcePanels = [new(ResourceType.Coin, coins), new(ResourceType.Key, keys)] });
        return row;
    }

    /// <summary>Behind all that can be pressed.</summary>
    private static void AddDusk(SceneObject menu)
    {
        var dusk = menu.AddRectangle("Dusk").SceneObject;
        // First among its siblings, so that the rest of the menu is drawn over it.
        dusk.Transform.SiblingIndex = 0;
        // A plain colour without a picture; at 0.42 it lets 58 percent of the scene behind shine
        // through.
        dusk.AddImage("Night", null, Color.Hex(0x141C4A, 0.42f)).Rectangle.Fill();
        var edges = dusk.AddImage("Edges", Theme.ScreenEdges, Color.Hex(0x0A0E2E));
        // Lets the picture stretch with the screen instead of keeping its own proportions.
        edges.KeepsShape = false;
        edges.Rectangle.Fill();
        menu.Add(new MenuBack { NoCheerfulGradientGO = dusk });
    }

    /// <summary>Lets a hand tap beside a button while the guide wants it to be seen.</summary>
    private static void Point(SceneObject screen, string name, GuideElementId id)
    {
        // Hidden buttons are searched too. The name must match exactly: without a match this is
        // null, and the next line throws.
        var button = screen.FindAllInChildren<Button>(inactive: true).Find(button => button.Name == name)!;
        var place = button.SceneObject.AddRectangle("Pointer");
        place.PinTo(new Vector2(1, 0.5f), new Vector2(24, 40), new Vector2(10));
        place.SceneObject.AddTappingFinger(id);
    }
}
