/*
 * Builds the talents card: three tabs for the qualities, a coloured light for each entry of
 * Theme.QualityGlows, and a scroll view for the rows. Build fills in no talents; it hands the
 * tabs, lights, view and row template to TalentsWindow. BuildRow, given to the template, lays out
 * a row in both its known and its hidden form and passes the parts to TalentRow.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>What the player has learned, and how much there still is to learn.</summary>
internal static class TalentsScreen
{
    /// <summary>
    /// Holds the way to build a row, not a row; the window gets it to make rows from.
    /// </summary>
    private static readonly Template row = new("Talent", BuildRow);

    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Talents window").SceneObject;
        var card = screen.AddCard("TalentsWindow/Title", new Vector2(1240, 960));
        var backgrounds = AddBackgrounds(card);

        var tabs = card.AddChild("Qualities").Add(new HorizontalLayout { Spacing = 20, Alignment = new Vector2(0.5f) });
        tabs.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -120), new Vector2(1120, 72));
        var view = card.AddScrollView("Talents");
        // Four whole rows.
        view.Rectangle.Fill(new Edges(60, 164, 42, 232));

        var window = screen.Add(new TalentsWindow
        {
            TalentTypeButtons = [AddTab(tabs, Quality.Simple, KeyCode.D1), AddTab(tabs, Quality.Rare, KeyCode.D2), AddTab(tabs, Quality.Hero, KeyCode.D3)],
            Backgrounds = backgrounds,
            TalentRowTemplate = row,
            ScrollRect = view,
        });
        card.AddCloseButton("TalentsWindow/Back", window.Back);
    }

    private static List<TalentsWindow.QualityBackground> AddBackgrounds(SceneObject card)
    {
        var backgrounds = new List<TalentsWindow.QualityBackground>();
        foreach (var (quality, color) in Theme.QualityGlows)
        {
            var light = card.AddImage($"{quality} light", Theme.Glow, color.WithAlpha(0.28f));
            light.KeepsShape = false;
            light.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, 60), new Vector2(1200, 420));
            // Goes to the back, behind what AddCard has already put on the card. Each light is put
            // before the previous one, so the final one lies deepest.
            light.Transform.SiblingIndex = 0;
            backgrounds.Add(new(quality, light.SceneObject));
        }
        return backgrounds;
    }

    private static TalentsWindow.QualityAndTalentTypeButton AddTab(HorizontalLayout tabs, Quality quality, KeyCode key)
    {
        var button = tabs.SceneObject.AddButton($"{quality}", $"TalentsWindow/{quality}", static () => { }, Theme.QuietButtonGround);
        // Three tabs of 350 and two gaps of 20 take 1090 of the 1120 that the row of tabs has.
        button.SceneObject.Add(new LayoutElement { Width = 350 });
        var bright = button.SceneObject.AddImage("Selected", Theme.ButtonGround);
        bright.Rectangle.Fill();
        // Added after the label, so it would cover the label if it were not moved to the back.
        bright.Transform.SiblingIndex = 0;
        var light = button.SceneObject.AddImage("Light", Theme.Glow, Theme.QualityGlows[quality].WithAlpha(1));
        light.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(-8, 4), new Vector2(100));
        // Comes after the light, so the star is drawn over it.
        button.AddSign(Icons.Star);
        // The key keeps its place beside the longest word.
        button.SceneObject.FindInChildren<Label>()!.Rectangle.Fill(new Edges(84, 12, 50, 8));
        button.AddNumber(key);
        var type = button.SceneObject.Add(new TalentTypeButton { ButtonSelectedBack = bright.SceneObject, IconSelectedBack = light.SceneObject });
        button.Clicked += type.Select;
        return new(quality, type);
    }

    private static void BuildRow(SceneObject root)
    {
        root.Add(new Image { Sprite = Theme.Inset });
        // Tied to the scroll view: 960 - 164 - 232 leaves 564, four rows of 132 take 528, and 36
        // remain for the gaps between them.
        root.Add(new LayoutElement { Height = 132 });
        var icon = root.AddImage("Icon", Icons.Star);
        var secret = root.AddImage("Hidden icon", Icons.Question, Theme.Mist.WithAlpha(0.45f));
        foreach (var picture in (ReadOnlySpan<Image>)[icon, secret]) { picture.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(24, 0), new Vector2(picture == icon ? 84 : 60)); }

        var level = root.AddText("Level", 38);
        level.Font = Fonts.Bold;
        level.Rectangle.PinTo(new Vector2(1, 0.5f), new Vector2(-24, 0), new Vector2(110, 60));

        // Both pairs take the same places, so only one may be seen at a time. The hidden pair has
        // fixed terms, while the known one is left for TalentRow to fill.
        var (name, description) = AddTexts(root, "Name", "Description");
        var (hiddenName, hiddenDescription) = AddTexts(root, "Hidden name", "Hidden description");
        hiddenName.SceneObject.Add(new LocalisedLabel { Term = "TalentsWindow/HiddenName" });
        hiddenDescription.SceneObject.Add(new LocalisedLabel { Term = "TalentsWindow/HiddenDescription" });
        hiddenName.Color = hiddenDescription.Color = Theme.Mist.WithAlpha(0.85f);

        root.Add(new TalentRow
        {
            LevelText = level,
            TalentIcon = icon,
            HiddenIconGO = secret.SceneObject,
            NameLoc = name.SceneObject.Add(new LocalisedLabel()),
            HiddenNameGO = hiddenName.SceneObject,
            DescriptionText = description,
            DescriptionLocParams = description.SceneObject.Add<TextParameters>(),
            DescriptionPanel = description.SceneObject,
            HiddenDescriptionPanel = hiddenDescription.SceneObject,
            PositiveFontMaterial = Theme.Golden,
            SimpleFontMaterial = Theme.Plain,
        });
    }

    private static (Label Name, Label Description) AddTexts(SceneObject root, string name, string description)
    {
        var title = root.AddText(name, 32);
        title.Font = Fonts.Bold;
        // In a row of 132 the name gets 40 near the top and the description 70 directly below it.
        // On the left 134 clears the icon, which ends at 108, and on the right 150 clears the
        // level, which reaches 134 inwards.
        title.Rectangle.Fill(new Edges(134, 82, 150, 10));
        var text = root.AddText(description, 26);
        text.Color = Theme.Mist;
        text.Rectangle.Fill(new Edges(134, 12, 150, 50));
        title.Alignment = text.Alignment = HorizontalAlignment.Left;
        return (title, text);
    }
}
