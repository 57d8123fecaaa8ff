/*
 * Lays out the title, a column of buttons and the version on one screen object. The MenuWindow is
 * made before the buttons, because play, privacy and quit are bound to its methods; the settings
 * alone are opened by a component of their own button.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The main menu: the game's name and the ways that lead from here.</summary>
internal static class MenuScreen
{
    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Menu window").SceneObject;
        var menu = screen.Add(new MenuWindow());

        var top = screen.AddRectangle("Top");
        top.PinTo(new Vector2(0, 1), new Vector2(120, -60), new Vector2(820, 300));
        GameTitle.AddTo(top.SceneObject, 190);

        var column = screen.AddChild("Ways").Add(new VerticalLayout { Spacing = 22 });
        column.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(140, -170), new Vector2(420, 480));
        PlayButton.AddTo(column.SceneObject, menu);
        var settings = column.SceneObject.AddButton("Settings", "MenuWindow/Settings", static () => { }, Theme.QuietButtonGround);
        // The SettingsButton sits on the button's own object, which is there only once the button
        // is made. So the button starts with an action that does nothing, and the real one is
        // added here.
        settings.Clicked += settings.SceneObject.Add<SettingsButton>().OpenSettingsWindow;
        column.SceneObject.AddButton("Privacy", "MenuWindow/Privacy", menu.OpenPrivacyPolicy, Theme.QuietButtonGround);
        column.SceneObject.AddButton("Quit", "MenuWindow/Quit", menu.Quit, Theme.QuietButtonGround);

        var version = screen.AddText("Version", 22, style: Theme.OverWater);
        version.Alignment = HorizontalAlignment.Left;
        version.Rectangle.PinTo(Vector2.Zero, new Vector2(40, 24), new Vector2(1200, 36));
        version.SceneObject.Add(new VersionText { Text = version });
    }
}
