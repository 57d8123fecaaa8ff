/*
 * Builds a card with two arrangements of pictures, one in the middle or two side by side, above a
 * single text. Build makes both at once with AddPicture and hands panels, images and text to the
 * HintsWindow, so that nothing has to be built when a hint changes. The images start without a
 * sprite.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>One or two pictures, and what they mean.</summary>
internal static class HintsScreen
{
    private const float PictureSize = 250;

    /// <summary>It lies over the sea that the player sees: help with a quest says what is to its left and right.</summary>
    public static SceneObject Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Hints window").SceneObject;
        var card = MenuView.AddRoom(screen).AddCard("HintsWindow/Title", new Vector2(900, 740));

        var one = card.AddRectangle("One picture").SceneObject;
        var single = AddPicture(one, 0);
        var two = card.AddRectangle("Two pictures").SceneObject;
        var left = AddPicture(two, -180);
        var right = AddPicture(two, 180);
        var text = card.AddTerm("", 34).SceneObject;
        text.Get<Label>().Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 138), new Vector2(780, 170));
        text.Add<TextParameters>();
        text.Add<QuestRegion>();

        var window = screen.Add(new HintsWindow
        {
            SingleHintPanel = one,
            SingleHintImage = single,
            TwoHintsPanel = two,
            HintLeftImage = left,
            HintRightImage = right,
            HintLoc = text.Get<LocalisedLabel>(),
        });
        // The window has to exist by now, as the button is bound to its CloseWindow.
        card.AddCloseButton("HintsWindow/Close", window.CloseWindow);
        return screen;
    }

    private static Image AddPicture(SceneObject panel, float x)
    {
        var ground = panel.AddPanel("Ground", Theme.Inset);
        // The ground is 250 + 50 = 300 wide, so two of them at -180 and 180 leave 60 between their
        // edges. The picture inside keeps 36 free on each side.
        ground.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(x, -130), new Vector2(PictureSize + 50));
        var picture = ground.SceneObject.AddImage("Picture", null);
        picture.KeepsShape = true;
        picture.Rectangle.Fill(new Edges(36));
        return picture;
    }
}
