using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// Shows the player's creature beside a window as the menu does, in the best light: where the game has stopped it may be dark,
/// narrow or murky, and one would look at the creature from behind.
/// </summary>
internal sealed class MenuView : Component
{
    private MenuObjectsSwitcher? menu;
    private Transform? eye;

    public bool HasCards { get; init; } = true;

    /// <summary>Shows the player's creature on the right of a window, and gives the room for cards on the left.</summary>
    public static SceneObject AddTo(SceneObject screen)
    {
        screen.Add<MenuView>();
        return AddRoom(screen);
    }

    /// <summary>The room on the left, over whatever is seen.</summary>
    public static SceneObject AddRoom(SceneObject screen)
    {
        screen.AddShade(0);
        return screen.AddPage().AddRectangle("Beside the creature").PinTo(new Vector2(0, 0.5f), new Vector2(60, 0), new Vector2(940, 1080)).SceneObject;
    }

    /// <summary>A title above the cards, on a ground of its own: the sky behind them is as bright as letters are.</summary>
    public static Label AddHeading(SceneObject room, string title, Vector2 place, float width)
    {
        var ribbon = room.AddImage("Ribbon", Theme.Pill, Theme.Ink.WithAlpha(0.72f));
        ribbon.Rectangle.PinTo(new Vector2(0.5f), place, new Vector2(width, 66));
        var heading = ribbon.SceneObject.AddTitle(title);
        heading.Rectangle.Fill(new Edges(28, 4));
        return heading;
    }

    protected override void OnEnable()
    {
        menu = MenuObjectsSwitcher.Instance;
        if (menu is null) { return; }
        LookAt(menu.SceneObject.Scene);
        eye = HasCards ? MenuCamera.Instance?.Transform : null;
        Step(1);
    }

    protected override void OnDisable()
    {
        Step(-1);
        if (menu.Exists()) { LookAt(Scenes.Active); }
    }

    private void Step(int way)
    {
        if (eye.Exists()) { eye.Position += Vector3.Transform(MenuCamera.Required.RoomForCards * way, eye.Rotation); }
    }

    private void LookAt(Scene scene)
    {
        Scenes.Seen = scene;
        menu!.UpdateState();
        SceneGraphicSwitcher.Instance?.UpdateGraphic();
    }
}
