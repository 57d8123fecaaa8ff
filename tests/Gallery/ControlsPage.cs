/*
 * Builds a scene with three bars and a row of controls that act on them. Build lays out a panel on
 * a canvas, fills it, and hands the same bar array to the button callbacks, so the bars themselves
 * hold the state between presses. The switch at the end of the row turns the preview button on and
 * off through PreviewSwitch.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Tovik.UI;
using Button = Tovik.UI.Button;

namespace Shoalkin.Gallery;

/// <summary>Bar, switch and button, to be tried: each press changes the bars as the game does.</summary>
internal static class ControlsPage
{
    public static void Build()
    {
        PlaceViews.Build("garden");
        var canvas = new SceneObject("Canvas").Add<Canvas>().SceneObject;
        var panel = canvas.AddPanel("Panel");
        panel.Rectangle.SizeDelta = new Vector2(860, 520);
        panel.SceneObject.Add(new VerticalLayout { Padding = new Edges(170, 60), Spacing = 34, FillsAcross = false });

        var health = panel.SceneObject.AddBar("Health", Theme.Coral, Icons.Heart);
        var satiety = panel.SceneObject.AddBar("Satiety", Theme.Sun, Icons.Fish, Bar.ValueDisplay.Percent);
        var experience = panel.SceneObject.AddBar("Experience", Theme.Sky, Icons.Star, Bar.ValueDisplay.Ratio);
        Bar[] bars = [health, satiety, experience];
        foreach (var bar in bars)
        {
            bar.BlinkThresholdPerc = 25;
            bar.SetValueInstantly(80, 100);
        }

        var row = panel.SceneObject.AddRectangle("Buttons");
        row.SizeDelta = new Vector2(620, 90);
        row.SceneObject.Add(new HorizontalLayout { Spacing = 24, FillsAcross = false });
        AddButton(row.SceneObject, Icons.Minus, () => ChangeAll(bars, -35));
        AddButton(row.SceneObject, Icons.Plus, () => ChangeAll(bars, 35));
        var preview = AddButton(row.SceneObject, Icons.Eye, () => Preview(bars));

        var picture = row.SceneObject.AddImage("Switch", Theme.SwitchOn);
        picture.Rectangle.SizeDelta = new Vector2(130, 78);
        var toggle = picture.SceneObject.Add(new PreviewSwitch(preview) { toggleImage = picture, onSprite = Theme.SwitchOn, offSprite = Theme.SwitchOff });
        // The engine's button is spelled out because the alias above makes Button mean the one in
        // Tovik.UI.
        picture.SceneObject.Add<Shoalkin.Engine.Interface.Button>().Clicked += toggle.Switch;
    }

    private static Button AddButton(SceneObject parent, Sprite icon, Action pressed)
    {
        var button = parent.AddRoundButton(icon.Name, icon, pressed).SceneObject;
        button.Add(new CanvasGroup { Alpha = 0.35f, Interactable = false, Enabled = false });
        return button.Add<Button>();
    }

    private static void ChangeAll(Bar[] bars, float amount)
    {
        foreach (var bar in bars)
        {
            // A preview still on show was worked out from the old value, so it goes first.
            bar.RemovePotentialValue();
            // Reckons from the target: 80 goes to 45, then to 10, which is below the blink
            // threshold, then stops at 0 instead of -25.
            bar.SetValue(Math.Clamp(bar.TargetValue + amount, 0, 100), 100);
        }
    }

    private static void Preview(Bar[] bars)
    {
        foreach (var bar in bars)
        {
            // Each bar decides for itself, so a second press takes the preview away. From 80 the
            // preview stops at 100 instead of 105; from 45 it reaches 70.
            if (bar.IsPotentialValueActive) { bar.RemovePotentialValue(); }
            else { bar.SetPotentialValue(Math.Min(bar.TargetValue + 25, 100)); }
        }
    }

    /// <summary>Greys the preview button out while it is off.</summary>
    private sealed class PreviewSwitch(Button button) : Toggle
    {
        protected override bool StartState => true;

        protected override void OnInitializeUI() { }

        protected override void OnSwitch(bool isToggleOn) => button.SetInteractable(isToggleOn);

        /// <summary>
        /// The cast is needed: a plain call would run the empty override above, not the interface's
        /// own method.
        /// </summary>
        protected override void OnStart() => ((IInitializableUI)this).OnInitializeUI();
    }
}
