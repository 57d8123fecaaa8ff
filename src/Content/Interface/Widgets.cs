using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik.UI;
using Button = Shoalkin.Engine.Interface.Button;

namespace Shoalkin.Content;

/// <summary>
/// The pieces that windows are built from, dressed in the <see cref="Theme"/>. Each takes its place below a parent; where
/// that is decides the caller, or the parent's layout.
/// </summary>
public static class Widgets
{
    /// <summary>Around what a button says.</summary>
    public static readonly Edges TextRoom = new(24, 12, 24, 8);

    /// <summary>An empty rectangle that covers its parent.</summary>
    public static RectangleTransform AddRectangle(this SceneObject parent, string name) =>
        parent.AddChild(name).Add<RectangleTransform>().Fill();

    public static Image AddImage(this SceneObject parent, string name, Sprite? sprite, Color? color = null, float size = 100) =>
        parent.AddChild(name).Add(new Image { Sprite = sprite, Color = color ?? Color.White, KeepsShape = sprite?.Border == default }).Sized(size);

    /// <summary>The ground of a window or a card. Pointers do not pass it.</summary>
    public static Image AddPanel(this SceneObject parent, string name, Sprite? ground = null) =>
        parent.AddChild(name).Add(new Image { Sprite = ground ?? Theme.Panel, CatchesPointers = true });

    /// <summary>Darkens the game behind a window, and keeps pointers from it.</summary>
    public static SceneObject AddShade(this SceneObject screen, float alpha = 0.6f)
    {
        var shade = screen.AddImage("Shade", null, Theme.Ink.WithAlpha(alpha));
        shade.Rectangle.Fill();
        shade.CatchesPointers = true;
        return shade.SceneObject;
    }

    /// <summary>A page that covers the screen, and is drawn smaller if it would not have the room that it needs.</summary>
    public static SceneObject AddPage(this SceneObject screen)
    {
        var page = screen.AddRectangle("Page");
        page.PinTo(new Vector2(0.5f), Vector2.Zero, Vector2.Zero);
        page.SceneObject.Add(new FitsParent { PageSize = new Vector2(1700, 1080) });
        return page.SceneObject;
    }

    /// <summary>A panel in the middle of the screen with a title at its upper edge.</summary>
    public static SceneObject AddCard(this SceneObject screen, string title, Vector2 size)
    {
        var panel = screen.AddPanel("Panel");
        panel.Rectangle.PinTo(new Vector2(0.5f), Vector2.Zero, size);
        panel.SceneObject.AddTitle(title).Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -36), new Vector2(size.X - 200, 70));
        panel.SceneObject.Add<FitsParent>();
        return panel.SceneObject;
    }

    /// <summary>The button in the middle of a card's lower edge that closes it, also by the keys that close things.</summary>
    public static Button AddCloseButton(this SceneObject card, string term, Action pressed)
    {
        var button = card.AddButton("Close", term, pressed);
        button.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 36), new Vector2(340, 84));
        button.ClosesByKeys();
        return button;
    }

    /// <summary>Enter and Escape press the button, which is the only way on.</summary>
    public static void ClosesByKeys(this Button button) => (button.Shortcut, button.OtherShortcut) = (KeyCode.Enter, KeyCode.Escape);

    /// <summary>Text that changes while playing: numbers, names.</summary>
    public static Label AddText(this SceneObject parent, string name, float fontSize = 30, string text = "", TextStyle? style = null) =>
        parent.AddChild(name).Add(new Label { Text = text, FontSize = fontSize, SmallestFontSize = MathF.Max(fontSize * 0.6f, Theme.SmallestText), Style = style ?? Theme.Plain, Color = Theme.Foam });

    /// <summary>Text from the language tables.</summary>
    public static LocalisedLabel AddTerm(this SceneObject parent, string term, float fontSize = 30, TextStyle? style = null) =>
        parent.AddText(term[(term.LastIndexOf('/') + 1)..], fontSize, style: style).SceneObject.Add(new LocalisedLabel { Term = term });

    public static Label AddTitle(this SceneObject parent, string term)
    {
        var label = parent.AddTerm(term, 54, Theme.Title).SceneObject.Get<Label>();
        label.Font = Fonts.Bold;
        return label;
    }

    /// <summary>Makes the object a button that clicks. Those of swimming and biting, which would never be silent, do not.</summary>
    public static Button AddPressable(this SceneObject place, KeyCode shortcut = KeyCode.None)
    {
        var button = place.Add(new Button { Shortcut = shortcut });
        button.Clicked += InterfaceSounds.Click;
        return button;
    }

    /// <summary>A button with a text, 300 x 84 units unless told otherwise.</summary>
    public static Button AddButton(this SceneObject parent, string name, string term, Action pressed, Sprite? ground = null)
    {
        var button = parent.AddChild(name).AddPressable();
        button.Rectangle.SizeDelta = new Vector2(300, 84);
        button.SceneObject.Add(new Image { Sprite = ground ?? Theme.ButtonGround });
        var label = button.SceneObject.AddTerm(term, 34, Theme.OverWater with { OutlineWidth = 0 }).SceneObject.Get<Label>();
        label.Font = Fonts.Bold;
        label.Rectangle.Fill(TextRoom);
        button.Clicked += pressed;
        return button;
    }

    /// <summary>Puts a sign before the button's text.</summary>
    public static void AddSign(this Button button, Sprite sign)
    {
        float height = button.Rectangle.SizeDelta.Y;
        button.SceneObject.FindInChildren<Label>()!.Rectangle.Fill(new Edges(height, 12, 24, 8));
        button.SceneObject.AddImage("Sign", sign).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(height * 0.26f, 3), new Vector2(height * 0.58f));
    }

    /// <summary>A round button with a sign.</summary>
    public static Button AddRoundButton(this SceneObject parent, string name, Sprite icon, Action? pressed = null, float size = 100)
    {
        var button = parent.AddChild(name).AddPressable();
        button.Rectangle.SizeDelta = new Vector2(size);
        button.SceneObject.Add(new Image { Sprite = Theme.RoundButtonGround });
        button.SceneObject.AddImage("icon", icon, size: size * 0.58f);
        if (pressed is not null) { button.Clicked += pressed; }
        return button;
    }

    /// <summary>The key that does what something on the screen does, about a point of it given as shares of its rectangle.</summary>
    public static RectangleTransform AddKeyCap(this SceneObject parent, string term, Vector2 place, float fontSize = Theme.SmallestText)
    {
        var cap = parent.AddImage("key", Theme.KeyCap);
        cap.Rectangle.PinTo(place, Vector2.Zero, new Vector2(fontSize * 1.5f));
        cap.Rectangle.Pivot = new Vector2(0.5f);
        cap.SceneObject.Add(new HorizontalLayout { Padding = new Edges(fontSize * 0.45f, 0), Alignment = new Vector2(0.5f) });
        cap.SceneObject.Add(new SizeFitter { FitsWidth = true, FitsHeight = false });
        var label = cap.SceneObject.AddTerm(term, fontSize).SceneObject.Get<Label>();
        (label.Font, label.Wraps) = (Fonts.Bold, false);
        return cap.Rectangle;
    }

    /// <summary>Lets a number press the button, and shows it at the button's end.</summary>
    public static void AddNumber(this Button button, KeyCode key)
    {
        button.Shortcut = key;
        button.SceneObject.AddKeyCap($"{key - KeyCode.D0}", new Vector2(1, 0.53f)).AnchoredPosition = new Vector2(-33, 0);
    }

    public static Slider AddSlider(this SceneObject parent, string name, float width = 400)
    {
        var slider = parent.AddChild(name).Add(new Slider());
        slider.Rectangle.SizeDelta = new Vector2(width, 56);
        slider.SceneObject.AddImage("track", Theme.BarGround).Rectangle.Fill(new Edges(0, 18));
        var fill = slider.SceneObject.AddImage("fill", Theme.BarFill, Theme.Lagoon);
        fill.Rectangle.Fill(new Edges(4, 22));
        fill.Fill = ImageFill.FromLeft;
        var knob = slider.SceneObject.AddImage("knob", Theme.StickKnob, size: 60);
        // At either end half of it lies beside the track.
        knob.CatchesPointers = true;
        (slider.FillImage, slider.Handle) = (fill, knob.Rectangle);
        return slider;
    }

    /// <summary>A strip for health, satiety and the like, with its sign at the near end. It shows what is lost and what is gained.</summary>
    public static Bar AddBar(this SceneObject parent, string name, Color color, Sprite? icon = null, Bar.ValueDisplay display = Bar.ValueDisplay.Value)
    {
        var ground = parent.AddImage(name, Theme.BarGround);
        ground.Rectangle.SizeDelta = new Vector2(460, 44);
        // Around the bar: a red ground looks as if it was full.
        var pulse = ground.SceneObject.AddImage("pulse", Theme.PillRim, Theme.Alarm.WithAlpha(0));
        pulse.Rectangle.Fill(new Edges(-4));
        var fill = AddStrip(ground.SceneObject, "value", color);
        // Whoever has one point of health left lives, and its round end would hide that.
        fill.SmallestFill = 12;
        var text = ground.SceneObject.AddText("number", 28, style: Theme.OnBars);
        text.Font = Fonts.Bold;
        var bar = ground.SceneObject.Add(new Bar
        {
            MainMask = fill,
            DecreaseMask = AddTrail(ground.SceneObject, "loss", Color.Lerp(color, Color.White, 0.75f)),
            IncreaseMask = AddTrail(ground.SceneObject, "gain", Color.Lerp(color, Color.White, 0.4f).WithAlpha(0.6f)),
            blinkImage = pulse,
            blinkColor = Theme.Alarm,
            valueText = text,
            valueDisplay = display,
        });
        text.Transform.SiblingIndex = int.MaxValue;
        if (icon is not null) { ground.SceneObject.AddImage("icon", icon).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(-48, 0), new Vector2(74)); }
        return bar;
    }

    private static Image AddStrip(SceneObject parent, string name, Color color)
    {
        var strip = parent.AddImage(name, Theme.BarFill, color);
        strip.Rectangle.Fill(new Edges(5));
        strip.Fill = ImageFill.FromLeft;
        return strip;
    }

    /// <summary>A strip of which only the far end is seen, as far as its mask opens.</summary>
    private static Image AddTrail(SceneObject parent, string name, Color color)
    {
        var mask = parent.AddImage(name, null, Color.Clear);
        mask.Rectangle.Fill();
        mask.Fill = ImageFill.FromRight;
        mask.SceneObject.Add<ClipArea>();
        AddStrip(mask.SceneObject, "strip", color);
        return mask;
    }

    /// <summary>A column longer than its window, which the arrow keys move too. Lines go into the content.</summary>
    public static ScrollView AddScrollView(this SceneObject parent, string name, float spacing = 12)
    {
        const float BarWidth = 18;
        var view = parent.AddChild(name).Add(new ScrollView());
        var viewport = view.SceneObject.AddChild("viewport").Add(new ClipArea()).Rectangle.Fill(new Edges(0, 0, BarWidth + 10, 0));
        var content = viewport.SceneObject.AddChild("content").Add(new VerticalLayout { Spacing = spacing }).Rectangle;
        (content.AnchorMin, content.AnchorMax, content.SizeDelta) = (new Vector2(0, 1), Vector2.One, Vector2.Zero);
        content.SceneObject.Add(new SizeFitter());

        var bar = view.SceneObject.AddChild("bar").Add(new Scrollbar());
        (bar.Rectangle.AnchorMin, bar.Rectangle.AnchorMax, bar.Rectangle.Pivot) = (new Vector2(1, 0), Vector2.One, new Vector2(1, 0.5f));
        bar.Rectangle.SizeDelta = new Vector2(BarWidth, 0);
        bar.SceneObject.Add(new Image { Sprite = Theme.Pill, Color = Theme.Ink.WithAlpha(0.5f) });
        bar.Handle = bar.SceneObject.AddImage("handle", Theme.Pill, Theme.Mist).Rectangle.Fill(new Edges(3));
        (view.Viewport, view.Content, view.VerticalScrollbar) = (viewport, content, bar);
        view.SceneObject.Add(new KeyScroll(view));
        return view;
    }

    private static T Sized<T>(this T widget, float size) where T : CanvasComponent
    {
        widget.Rectangle.SizeDelta = new Vector2(size);
        return widget;
    }
}
