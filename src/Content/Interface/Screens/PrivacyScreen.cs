/*
 * Builds a card with the privacy text and two buttons, both of which call PrivacyPolicyWindow: one
 * opens the policy's page, the other goes back, which keys can do too.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the game keeps of its player.</summary>
internal static class PrivacyScreen
{
    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Privacy window").SceneObject;
        var window = screen.Add<PrivacyPolicyWindow>();
        var card = screen.AddCard("PrivacyWindow/Title", new Vector2(1080, 500));
        var text = card.AddTerm("PrivacyWindow/Text", 34).SceneObject.Get<Label>();
        text.Alignment = HorizontalAlignment.Left;
        text.Rectangle.Fill(new Edges(80, 140, 80, 110));

        var buttons = card.AddChild("Buttons").Add(new HorizontalLayout { Spacing = 40, Alignment = new Vector2(0.5f) });
        buttons.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 36), new Vector2(900, 84));
        // PolicyPageButton, on the button's own object, switches it off when the interface is
        // initialised with an empty address, so Back may stand alone.
        buttons.SceneObject.AddButton("Page", "PrivacyWindow/Page", window.OpenPrivacyPolicy, Theme.QuietButtonGround).SceneObject.Add<PolicyPageButton>();
        var back = buttons.SceneObject.AddButton("Back", "PrivacyWindow/Back", window.Back);
        back.ClosesByKeys();
    }
}
