/*
 * Builds the window that lets a beaten wolf get up again: a shade, and on it a card with the
 * seconds left, a text and two buttons. It keeps nothing itself: SecondBreathWindow gets the count
 * label and answers both buttons, so it is made before them.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>A beaten wolf may get up again, as long as it has not been counted out.</summary>
internal static class SecondBreathScreen
{
    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Second breath window").SceneObject;
        screen.AddShade(0.55f);
        var card = screen.AddCard("SecondBreath/Title", new Vector2(880, 486));
        var count = card.AddText("Seconds left", 96, style: Theme.Danger);
        count.Font = Fonts.Bold;
        count.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -112), new Vector2(200, 110));
        card.AddTerm("SecondBreath/Text", 30).SceneObject.Get<Label>().Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -232), new Vector2(760, 84));

        var window = screen.Add(new SecondBreathWindow { CountText = count });
        var accept = card.AddButton("Get up", "SecondBreath/Accept", window.ActivateSecondBreath);
        accept.Rectangle.PinTo(Vector2.Zero, new Vector2(44, 40), new Vector2(470, 98));
        accept.Shortcut = KeyCode.Enter;
        ChestScreen.AddRescuePrice(accept, 16, 16, "SecondBreath/Price");
        var decline = card.AddButton("Give up", "SecondBreath/Decline", window.Back, Theme.QuietButtonGround);
        // With margins of 44 on a card 880 wide, the first button ends at 514 and this one begins
        // at 546, which leaves 32 between them.
        decline.Rectangle.PinTo(new Vector2(1, 0), new Vector2(-44, 40), new Vector2(290, 98));
        decline.SceneObject.Add<SpellPrice>();
    }
}
