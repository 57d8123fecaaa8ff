/*
 * Lays the parts of the interface over the built garden view. Build prepares the scene and the
 * language first, then makes one canvas and hands it to four methods, each of which fills its own
 * places: icons at the upper left, texts at the upper right, controls in the two lower corners and
 * a list at the middle of the lower edge. The buttons have empty actions, and the slider, dial and
 * switches are set to fixed states.
 */
using System.Reflection;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Gallery;

/// <summary>Every icon, button, bar and text style of the interface, over the reef.</summary>
internal static class InterfacePage
{
    public static void Build(string language)
    {
        PlaceViews.Build("garden");
        // Set before any label is made, so that keys such as SettingsWindow/Title appear in this
        // language. The literal samples in AddTexts do not depend on it.
        Texts.Language = language;
        var canvas = new SceneObject("Canvas").Add<Canvas>().SceneObject;
        AddIcons(canvas);
        AddTexts(canvas);
        AddControls(canvas);
        AddList(canvas);
    }

    private static void AddIcons(SceneObject canvas)
    {
        var panel = canvas.AddPanel("Icons");
        // The first vector names a corner of the canvas in shares from 0 to 1, with y upwards. The
        // second leads away from it, so offsets from the top or right edge are negative.
        panel.Rectangle.PinTo(new Vector2(0, 1), new Vector2(40, -40), new Vector2(900, 560));
        panel.SceneObject.Add(new GridLayout { CellSize = new Vector2(78), Spacing = 14, Padding = new Edges(34) });
        // Reflection finds each public static field, so a new icon appears here without a change
        // to this page. Such a field must hold a Sprite, or the cast below throws.
        foreach (var field in typeof(Icons).GetFields(BindingFlags.Static | BindingFlags.Public))
        {
            panel.SceneObject.AddImage(field.Name, (Sprite)field.GetValue(null)!);
        }
    }

    private static void AddTexts(SceneObject canvas)
    {
        var panel = canvas.AddPanel("Texts");
        panel.Rectangle.PinTo(Vector2.One, new Vector2(-40, -40), new Vector2(860, 560));
        panel.SceneObject.Add(new VerticalLayout { Padding = new Edges(36, 24), Spacing = 6 });
        panel.SceneObject.AddTitle("SettingsWindow/Title");
        panel.SceneObject.AddText("Both", 32, "Съешь ещё этих мягких французских булок, да выпей чаю. The quick brown fox jumps over the lazy dog. 0123456789");
        panel.SceneObject.AddText("Small", 20, "Маленький текст должен читаться и на небольшом экране: «Планктон рядом» — 12 м.").Color = Theme.Mist;
        foreach (var (name, style) in new[] { ("Over water / Над водой", Theme.OverWater), ("Golden +250 / Золото", Theme.Golden), ("Danger! / Опасность!", Theme.Danger) })
        {
            panel.SceneObject.AddText(name, 40, name, style).Font = Fonts.Bold;
        }
        panel.SceneObject.AddText("Kerned", 40, "Го Ту АУ To AV Wa").Font = Fonts.Bold;
    }

    private static void AddControls(SceneObject canvas)
    {
        var row = canvas.AddRectangle("Buttons");
        row.PinTo(Vector2.Zero, new Vector2(40, 300), new Vector2(1100, 100));
        row.SceneObject.Add(new HorizontalLayout { Spacing = 20, FillsAcross = false });
        row.SceneObject.AddButton("Play", "SettingsWindow/Resolution_High", () => { });
        row.SceneObject.AddButton("Quiet", "SettingsWindow/Resolution_Medium", () => { }, Theme.QuietButtonGround);
        row.SceneObject.AddButton("Warm", "SettingsWindow/Resolution_Low", () => { }, Theme.WarmButtonGround).Interactable = false;

        var signs = canvas.AddRectangle("Signs");
        signs.PinTo(Vector2.Zero, new Vector2(40, 170), new Vector2(1100, 110));
        signs.SceneObject.Add(new HorizontalLayout { Spacing = 20, FillsAcross = false });
        foreach (var icon in new[] { Icons.Menu, Icons.Map, Icons.Settings, Icons.Question, Icons.Back })
        {
            signs.SceneObject.AddRoundButton(icon.Name, icon);
        }
        signs.SceneObject.AddSlider("Slider", 260).Value = 0.65f;

        var stick = canvas.AddImage("Stick", Theme.StickGround, size: 300);
        stick.Rectangle.PinTo(new Vector2(1, 0), new Vector2(-60, 60), new Vector2(300));
        // The offset (40, 30) is 50 long, so the knob with its radius of 65 reaches 115 from the
        // middle and stays within the ground's radius of 150.
        stick.SceneObject.AddImage("Knob", Theme.StickKnob, size: 130).Rectangle.AnchoredPosition = new Vector2(40, 30);

        var dial = canvas.AddImage("Dial", Theme.RoundButtonGround, size: 160);
        dial.Rectangle.PinTo(new Vector2(1, 0), new Vector2(-400, 60), new Vector2(160));
        dial.SceneObject.AddImage("Teeth", Icons.Teeth, size: 110);
        // Added after the teeth so that it lies over them; at 0.6 alpha they still show through. A
        // fill of 0.4 covers 144 of 360 degrees.
        var cover = dial.SceneObject.AddImage("Cooldown", Theme.Disc, Theme.Ink.WithAlpha(0.6f), 150);
        (cover.Fill, cover.FillAmount) = (ImageFill.CounterClockwise, 0.4f);
    }

    /// <summary>A list cut off by its window, with a picture made of pixels in each line.</summary>
    private static void AddList(SceneObject canvas)
    {
        var panel = canvas.AddPanel("List");
        panel.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(190, 36), new Vector2(380, 250));
        var view = panel.SceneObject.AddScrollView("View");
        view.Rectangle.Fill(new Edges(20));
        // x and y run from 0 to 1. The alpha is 0 where their sum is at most 0.5: (0.2, 0.2) is
        // clear, (0.3, 0.3) is solid.
        var picture = new Sprite(Texture.Paint(64, 64, (x, y) => new Color(x, 1 - y, 0.5f, x + y > 0.5f ? 1 : 0), "corner cut off"));
        for (int i = 1; i <= 9; i++)
        {
            var line = view.Content.SceneObject.AddPanel($"Line {i}", Theme.Inset);
            line.SceneObject.Add(new HorizontalLayout { Padding = new Edges(14, 8), Spacing = 12, FillsAcross = false, Alignment = new Vector2(0, 0.5f) });
            line.SceneObject.AddImage("Picture", picture, size: 48).Transform.Rotation = Angles.FromEuler(0, 0, i * 10);
            line.SceneObject.AddText("Name", 26, $"Line {i}");
            var toggle = line.SceneObject.AddImage("Switch", i % 2 == 0 ? Theme.SwitchOn : Theme.SwitchOff);
            toggle.Rectangle.SizeDelta = new Vector2(80, 48);
        }
        // The layout comes before the scrolling, because 0.8 is a share of the way the content can
        // move, which depends on the heights of its lines.
        panel.Rectangle.RebuildLayout();
        view.VerticalNormalizedPosition = 0.8f;
    }
}
