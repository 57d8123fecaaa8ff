/*
 * Builds the settings card: nine lines, each with a sign, a name and a control, then the close
 * button and two cloud buttons. AddLine makes a line and returns the empty place on its right; a
 * method for each setting fills that place with a slider, a switch or a choice between arrows, and
 * joins it to the component for that setting. Controls are made first, components get them in
 * their initialisers, and click and change handlers come last, since they are methods of those
 * components.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>The settings, one a line, and the way back.</summary>
internal static class SettingsScreen
{
    /// <summary>
    /// Width of the place for a control. Labels end 40 further in than this and sliders are 60
    /// narrower, so both follow when it changes.
    /// </summary>
    private const float ControlWidth = 460;

    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Settings window").SceneObject;
        var window = screen.Add<SettingsWindow>();
        var card = screen.AddCard("SettingsWindow/Title", new Vector2(1160, 960));

        var lines = card.AddChild("Lines").Add(new VerticalLayout { Spacing = 10 });
        // On a card 960 high this leaves 680. Nine lines of 66 with eight gaps of 10 take 674, so
        // a tenth line fits only if something shrinks.
        lines.Rectangle.Fill(new Edges(60, 150, 60, 130));
        AddLanguage(AddLine(lines, "Language", Icons.Globe));
        AddMusic(AddLine(lines, "Music", Icons.Music));
        AddEffects(AddLine(lines, "Effects", Icons.Sound));
        AddSensitivity(AddLine(lines, "Sensitivity", Icons.Eye));
        AddJoystick(AddLine(lines, "Joystick", Icons.Stick));
        AddScale(AddLine(lines, "Scale", Icons.Plus));
        AddResolution(AddLine(lines, "Resolution", Icons.Monitor));
        AddAntiAliasing(AddLine(lines, "AntiAliasing", Icons.Edge));
        AddFpsLock(AddLine(lines, "FpsLock", Icons.Battery));

        card.AddCloseButton("SettingsWindow/Back", window.Back);
        AddCloud(card);
    }

    /// <summary>The saved game's way to the cloud and back, at either side of the way out.</summary>
    private static void AddCloud(SceneObject card)
    {
        var save = AddButton("CloudSave", new Vector2(0, 0));
        // The component needs the button and the click needs the component, so the button is made
        // with an empty action and gets its real one here.
        save.Clicked += save.SceneObject.Add(new CloudSaveButton { Button = save, CanvasGroup = save.SceneObject.Add<CanvasGroup>() }).SaveToCloud;
        var load = AddButton("CloudLoad", new Vector2(1, 0));
        load.Clicked += load.SceneObject.Add<CloudLoadButton>().LoadFromCloud;
        load.SceneObject.Add(new CanvasGroup());
        load.SceneObject.Add<CloudOnly>();

        Button AddButton(string name, Vector2 corner)
        {
            var button = card.AddButton(name, $"SettingsWindow/{name}", static () => { }, Theme.QuietButtonGround);
            // The offset mirrors with the corner: X of 0 gives 60, X of 1 gives -60, so both
            // buttons stand 60 inside the card's edges.
            button.Rectangle.PinTo(corner, new Vector2(60 - (120 * corner.X), 42), new Vector2(320, 72));
            button.AddSign(Icons.Cloud);
            button.SceneObject.FindInChildren<Label>()!.FontSize = 26;
            return button;
        }
    }

    /// <summary>A line with the setting's name; its control goes into what this returns.</summary>
    private static SceneObject AddLine(VerticalLayout lines, string name, Sprite sign)
    {
        var line = lines.SceneObject.AddPanel(name, Theme.Inset).SceneObject;
        line.Add(new LayoutElement { Height = 66 });
        var label = line.AddTerm($"SettingsWindow/{name}", 32).SceneObject.Get<Label>();
        label.Alignment = HorizontalAlignment.Left;
        // 460 + 40 keeps 500 free on the right; the control takes 460 and its margin 24, which
        // leaves a gap of 16 between them.
        label.Rectangle.Fill(new Edges(90, 0, ControlWidth + 40, 0));
        line.AddImage("Sign", sign, Theme.Mist).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(22, 0), new Vector2(46));
        var control = line.AddRectangle("Control");
        control.PinTo(new Vector2(1, 0.5f), new Vector2(-24, 0), new Vector2(ControlWidth, 60));
        return control.SceneObject;
    }

    private static void AddLanguage(SceneObject place)
    {
        var (name, previous, next) = AddChoice(place);
        var panel = place.Add(new LanguageSettingPanel { LanguageLoc = name.SceneObject.Add<LocalisedLabel>() });
        // One method serves both arrows, so each passes its direction.
        previous.Clicked += () => panel.SelectNextLanguage(next: false);
        next.Clicked += () => panel.SelectNextLanguage(next: true);
    }

    private static void AddResolution(SceneObject place)
    {
        var (name, previous, next) = AddChoice(place);
        var size = place.AddText("Size", 28);
        (size.Color, size.Alignment) = (Theme.Mist, HorizontalAlignment.Right);
        // Lies outside the place, left of the arrow: from -220 it runs 190 and ends 30 short of
        // the control's edge.
        size.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(-220, 0), new Vector2(190, 50));
        var panel = place.Add(new ResolutionSettingPanel
        {
            ResolutionLoc = name.SceneObject.Add<LocalisedLabel>(),
            ResolutionText = size,
            PrevButton = previous,
            NextButton = next,
        });
        previous.Clicked += panel.SetPrevResolution;
        next.Clicked += panel.SetNextResolution;
    }

    private static void AddMusic(SceneObject place)
    {
        var slider = AddSlider(place);
        var panel = place.Add(new MusicSettingPanel { Slider = slider });
        // The slider's value is dropped because the method takes none; the panel has the slider
        // itself.
        slider.ValueChanged += _ => panel.SetMusicVolume();
    }

    private static void AddEffects(SceneObject place)
    {
        var slider = AddSlider(place);
        var panel = place.Add(new SoundEffectSettingPanel { Slider = slider });
        slider.ValueChanged += _ => panel.SetEffectVolume();
    }

    private static void AddSensitivity(SceneObject place)
    {
        var slider = AddSlider(place);
        (slider.Maximum, slider.Minimum) = (3, 0.2f);
        // The range is set before the handler is attached, so no change that setting it may cause
        // reaches SetSensitivity.
        slider.ValueChanged += place.Add(new TouchSensitivitySlider { Slider = slider }).SetSensitivity;
    }

    /// <summary>
    /// No handler is attached here: the component only gets the slider.
    /// </summary>
    private static void AddScale(SceneObject place) => place.Add(new UIScaleSetting { slider = AddSlider(place) });

    private static void AddJoystick(SceneObject place)
    {
        var button = AddSwitch(place);
        button.Clicked += button.SceneObject.Add(new JoystickTypeToggle { OnSprite = Theme.SwitchOn, OffSprite = Theme.SwitchOff }).SwitchJoystickType;
    }

    private static void AddAntiAliasing(SceneObject place)
    {
        var button = AddSwitch(place);
        button.Clicked += button.SceneObject.Add(new AntiAliasingToggle { OnSprite = Theme.SwitchOn, OffSprite = Theme.SwitchOff }).SwitchAntiAliasingState;
    }

    private static void AddFpsLock(SceneObject place)
    {
        var button = AddSwitch(place);
        // Get finds the image that AddSwitch put on the button, so AddSwitch has to run first.
        button.Clicked += button.SceneObject.Add(new LockFpsToggle { onSprite = Theme.SwitchOn, offSprite = Theme.SwitchOff, toggleImage = button.SceneObject.Get<Image>() }).Switch;
    }

    /// <summary>A name between two arrows.</summary>
    private static (Label Name, Button Previous, Button Next) AddChoice(SceneObject place)
    {
        var name = place.AddText("Name", 32);
        name.Font = Fonts.Bold;
        // 70 on each side clears an arrow of 60 with 10 to spare, and leaves 320 of 460 for the
        // name.
        name.Rectangle.Fill(new Edges(70, 0));
        var previous = place.AddRoundButton("Previous", Icons.Back, size: 60);
        previous.Rectangle.PinTo(new Vector2(0, 0.5f), Vector2.Zero, new Vector2(60));
        var next = place.AddRoundButton("Next", Icons.Next, size: 60);
        next.Rectangle.PinTo(new Vector2(1, 0.5f), Vector2.Zero, new Vector2(60));
        return (name, previous, next);
    }

    private static Slider AddSlider(SceneObject place)
    {
        var slider = place.AddSlider("Slider", ControlWidth - 60);
        slider.Rectangle.PinTo(new Vector2(0.5f), Vector2.Zero, new Vector2(ControlWidth - 60, 56));
        return slider;
    }

    private static Button AddSwitch(SceneObject place)
    {
        var button = place.AddChild("Switch").AddPressable();
        // Gets no sprite here; the toggles carry the sprites for on and off.
        button.SceneObject.Add(new Image());
        button.Rectangle.PinTo(new Vector2(1, 0.5f), new Vector2(-10, 0), new Vector2(100, 59));
        return button;
    }
}
