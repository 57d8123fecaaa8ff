/*
 * Builds the window that opens when cheerfulness is spent, and a panel showing the state of
 * cheerfulness, which AddState can put on any parent. Both methods work from the inside out: first
 * the visible pieces, then the component that takes them, and last the clicks that lead to methods
 * of that component. Nothing is kept here, so afterwards only the scene and its components hold
 * the pieces.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik.UI;

namespace Shoalkin.Content;

/// <summary>What cheerfulness brings, and what to do when it is spent.</summary>
internal static class CheerfulScreen
{
    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Cheerfulness window").SceneObject;
        var card = MenuView.AddTo(screen).AddCard("CheerfulEnd/Title", new Vector2(900, 640));
        card.AddTerm("CheerfulEnd/Text", 30).SceneObject.Get<Label>().Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -120), new Vector2(780, 130));
        // AddState returns its ground without a place, so each caller has to pin it.
        AddState(card).PinTo(new Vector2(0.5f, 0), new Vector2(0, 160), new Vector2(780, 190));

        // Has to exist before the buttons, as their actions are methods of this very instance.
        var window = screen.Add<CheerfulEndWindow>();
        var back = card.AddButton("Back", "CheerfulEnd/Back", window.Back);
        back.Rectangle.PinTo(Vector2.Zero, new Vector2(44, 40), new Vector2(390, 88));
        back.Shortcut = KeyCode.Enter;
        card.AddButton("Menu", "CheerfulEnd/Menu", window.ToMenu, Theme.QuietButtonGround).Rectangle.PinTo(new Vector2(1, 0), new Vector2(-44, 40), new Vector2(390, 88));
    }

    /// <summary>How cheerful the wolf is, and a tip that cheers it up while there is one.</summary>
    public static RectangleTransform AddState(SceneObject parent)
    {
        var ground = parent.AddPanel("Cheerfulness", Theme.Inset);
        var place = ground.SceneObject;
        // Both signs are pinned to the same corner by AddSign and would cover each other; the
        // panel below gets them separately, so that it can show one of them.
        var awake = AddSign(place, "Cheerful", SpellIcons.Cheerful);
        var tired = AddSign(place, "Tired", ForestIcons.Moon);

        var bar = place.AddBar("Left", Theme.Sun, display: Bar.ValueDisplay.None);
        bar.BlinkThresholdPerc = 0;
        // Moved 56 to the right of the middle to clear the signs: on the 780 that Build gives, the
        // bar runs from 156 to 736, while a sign ends at 108.
        bar.Transform.Rectangle!.PinTo(new Vector2(0.5f, 1), new Vector2(56, -20), new Vector2(580, 28));
        place.Add(new CheerfulBar { Bar = bar });

        var bonus = AddLine(place, "Cheerful/Bonus");
        var rest = AddLine(place, "Cheerful/Rest");
        var cheerUp = place.AddRectangle("Cheer up").SceneObject;
        // Does nothing yet: the panel needs the object around this button, so the button comes
        // first and gets its real action below, once the panel exists.
        var button = cheerUp.AddButton("Read", "Cheerful/ReadTip", static () => { }, Theme.WarmButtonGround);
        button.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(56, 16), new Vector2(540, 72));
        button.AddSign(Icons.Eye);
        cheerUp.AddTappingFinger(GuideElementId.CheerUpFinger);

        // Each line is handed over twice, as an object to switch and as the parameters of its
        // text.
        var panel = place.Add(new CheerfulPanel
        {
            CheerfulTextPanel = place.AddRectangle("No tip").SceneObject,
            BonusTextPanel = bonus.SceneObject,
            CheerfulUpPanel = cheerUp,
            NoBonusPanel = rest.SceneObject,
            CheerfulIcon = awake,
            CheerfulEndIcon = tired,
            NoBonusLocParams = rest,
            BonusLocParams = bonus,
        });
        button.Clicked += panel.ShowCheerfulAd;
        return ground.Rectangle;
    }

    private static SceneObject AddSign(SceneObject place, string name, Sprite sign)
    {
        var image = place.AddImage(name, sign);
        image.Rectangle.PinTo(new Vector2(0, 1), new Vector2(20, -16), new Vector2(88));
        return image.SceneObject;
    }

    /// <summary>
    /// Every line made here has the same place, so no more than one should be active at a time.
    /// </summary>
    private static TextParameters AddLine(SceneObject place, string term)
    {
        var text = place.AddTerm(term, 27).SceneObject;
        text.Get<Label>().Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(56, -56), new Vector2(600, 42));
        return text.Add<TextParameters>();
    }
}
