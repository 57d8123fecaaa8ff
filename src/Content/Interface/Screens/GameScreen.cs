/*
 * Builds the interface that lies over the running game: one window under the canvas, to which a
 * row of helpers each add their part. Build runs once from top to bottom and keeps nothing
 * afterwards. The menu and map buttons have public methods of their own, so another screen can
 * take one without the rest.
 */
namespace Shoalkin.Content;

/// <summary>What is on the screen while the player swims.</summary>
internal static class GameScreen
{
    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Game window").SceneObject;
        screen.Add(new GameWindow { PauseTimeWhileOpen = false });
        BlowAims.AddTo(screen);
        WorldPanels.AddTo(screen);
        ThreatMarks.AddTo(screen);
        SwimControls.AddTo(screen);
        HungerEdges.AddTo(screen);
        StatusPanels.AddTo(screen);
        FamilyStatus.AddTo(screen);
        NoticeList.AddTo(screen);
        LessonCard.AddTo(screen, new FirstSteps(), margins: new Vector2(280, 320));
        QuestCard.AddTo(screen, Quests.Signs);

        AddMenuButton(screen);
        AddMapButton(screen);
        CheatButtons.AddToReef(screen);
    }

    public static SceneObject AddMenuButton(SceneObject screen)
    {
        var menu = screen.AddRoundButton("Menu", Icons.Menu, size: 84);
        menu.Rectangle.PinTo(Vector2.One, new Vector2(-36, -36), new Vector2(84));
        menu.SceneObject.Add<SignFreeArea>();
        menu.Clicked += menu.SceneObject.Add<MenuButton>().GoToMenu;
        return menu.SceneObject;
    }

    /// <summary>Below the way to the menu.</summary>
    public static void AddMapButton(SceneObject screen)
    {
        var map = screen.AddRoundButton("Map", Icons.Map, size: 84);
        // The two buttons start 100 units apart (136 - 36) and are 84 high, which leaves 16
        // between them. A new size or offset here needs the same care in AddMenuButton.
        map.Rectangle.PinTo(Vector2.One, new Vector2(-36, -136), new Vector2(84));
        map.SceneObject.Add<SignFreeArea>();
        map.Clicked += map.SceneObject.Add<MapButton>().OpenMap;
    }
}
