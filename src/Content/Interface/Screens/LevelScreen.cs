/*
 * Builds the window in which the player takes talents after a new level, with a pair of cards, a
 * single card and a button for both talents. Buttons are made first with empty actions, because
 * the LevelWindow that answers them needs their panels to be built; Build binds them at its end.
 * GrowthTitle keeps the numbers in the heading up to date, and a flash covers everything while the
 * window arrives.
 */
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>A new level and the talents that it offers, each on a card.</summary>
internal static class LevelScreen
{
    /// <param name="canvas">Where it stands.</param>
    /// <param name="title">The term of what the new level means.</param>
    /// <param name="growth">Bite and health before and after.</param>
    /// <returns>Takes both.</returns>
    public static Button Build(SceneObject canvas, string title, Func<(float OldBite, float Bite, float OldHealth, float Health)> growth)
    {
        var screen = canvas.AddRectangle("Level window").SceneObject;
        var page = MenuView.AddTo(screen);
        var middle = new Vector2(0.5f);
        AddShine(page, new Vector2(0, 420));
        var star = page.AddImage("Star", Icons.Star);
        star.Rectangle.PinTo(middle, new Vector2(0, 420), new Vector2(150));
        var level = star.SceneObject.AddText("Level", 60, style: Theme.OverWater);
        level.Font = Fonts.Bold;
        level.Rectangle.Fill();
        var heading = MenuView.AddHeading(page, title, new Vector2(0, 306), width: 940);
        // GrowthTitle fetches this component in its OnCreate and writes its four numbers into it,
        // so it goes in first.
        heading.SceneObject.Add<TextParameters>();
        heading.SceneObject.Add(new GrowthTitle { Measure = growth });

        var two = page.AddRectangle("Two talents").SceneObject;
        var (first, takeFirst) = AddCard(two, "Talent 1", new Vector2(-250, -40), KeyCode.D1);
        var (second, takeSecond) = AddCard(two, "Talent 2", new Vector2(250, -40), KeyCode.D2);
        SceneObject? later = null;
        // Without advertising the note is not made and the window gets null for it. With
        // advertising it takes the same place as the button below, 430 under the middle.
        if (ServiceSettings.Current.Advertising)
        {
            var note = two.AddTerm("LevelWindow/BothLater", 30, Theme.OnBars);
            note.SceneObject.Get<Label>().Rectangle.PinTo(middle, new Vector2(0, -430), new Vector2(700, 60));
            later = note.SceneObject;
        }
        // Quieter than the cards: those are what one chooses between.
        var both = two.AddButton("Both", "LevelWindow/Both", static () => { }, Theme.QuietButtonGround);
        both.Rectangle.PinTo(middle, new Vector2(0, -430), new Vector2(700, 76));
        both.AddSign(Icons.Star);
        AddKey(both, KeyCode.D3);
        // A grey one would look broken.
        var bothGroup = both.SceneObject.Add(new CanvasGroup { Alpha = 0, Interactable = false, Enabled = false });
        // This card hangs on the page and not on the panel of the pair, so hiding that panel does
        // not hide it too. It can share key 1 with the first card of the pair, since both lead to
        // GetTalent1.
        var (single, takeSingle) = AddCard(page, "Single talent", new Vector2(0, -40), KeyCode.D1);

        var window = screen.Add(new LevelWindow
        {
            LevelText = level,
            SignelTalentPanel = single,
            Talent1Panel = first,
            Talent2Panel = second,
            TwoTalentsPanel = two,
            GetAllButtonCanvasGroup = bothGroup,
            GetAllLaterNote = later,
            Arrival = AddFlash(screen),
            // Else there would be nothing to choose.
            LevelsBetweenBoth = 10,
        });
        // Only now is there a window to bind to. The single card takes talent 1, so whoever fills
        // the window has to put a lone talent in first place.
        takeFirst.Clicked += window.GetTalent1;
        takeSecond.Clicked += window.GetTalent2;
        takeSingle.Clicked += window.GetTalent1;
        both.Clicked += window.GetBothTalents;
        return both;
    }

    /// <summary>It is a feast.</summary>
    private static void AddShine(SceneObject page, Vector2 place)
    {
        var glow = page.AddImage("Glow", Theme.Glow, Theme.Sun.WithAlpha(0.8f));
        glow.Rectangle.PinTo(new Vector2(0.5f), place, new Vector2(420));
        var rays = page.AddImage("Rays", Theme.Rays, Color.Hex(0xFFF0B8));
        rays.Rectangle.PinTo(new Vector2(0.5f), place, new Vector2(620));
        // A full turn ends at 360 degrees, which looks the same as 0, so the loop starts again
        // without a jump.
        rays.SceneObject.Add(new Timeline(40, loop: true)).Follow(new Curve((0, 0), (40, 360)), turn => rays.Transform.LocalRotation = Angles.FromEuler(0, 0, turn));
    }

    /// <summary>Light lies over the change from the game to where the creature is shown. Whatever is seen clearly can be chosen.</summary>
    private static Timeline AddFlash(SceneObject screen)
    {
        var flash = screen.AddImage("Flash", null, Color.Hex(0xFFF6DC));
        flash.Rectangle.Fill();
        // Fading and catching pointers have to end together, here at 0.7. If the fade alone were
        // shortened, an invisible cover would go on swallowing clicks; if it alone were
        // lengthened, cards could be pressed under the glare.
        return flash.SceneObject.Add(new Timeline(0.7f))
            .Follow(new Curve((0, 1), (0.7f, 0)), alpha => flash.Color = flash.Color.WithAlpha(alpha))
            .Call(0, () => flash.CatchesPointers = true)
            .Call(0.7f, () => flash.CatchesPointers = false);
    }

    private static void AddKey(Button button, KeyCode key)
    {
        // The button must already have a label, or this fails on null. Equal insets of 64 at left
        // and right make room for the key's number and keep the text in the middle.
        button.SceneObject.FindInChildren<Label>()!.Rectangle.Fill(new Edges(64, 12, 64, 8));
        button.AddNumber(key);
    }

    /// <summary>
    /// Gives back both parts, because the panel goes into the window while the button waits for its
    /// action until that window exists.
    /// </summary>
    private static (EntityViewActionPanel Card, Button Take) AddCard(SceneObject parent, string name, Vector2 place, KeyCode key)
    {
        var panel = parent.AddEntityCard(name, place);
        var take = panel.AddTake("LevelWindow/Take", static () => { });
        AddKey(take, key);
        return (panel, take);
    }
}
