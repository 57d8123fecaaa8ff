/*
 * Puts a button into the corner that steps through the languages. OnStart takes the stored
 * language if there are texts for it, else that of the system, else English; clicks call Next.
 * Both end in Choose, which keeps the setting, the texts and the label in step.
 */
using System.Linq;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Goes through the languages of the game. At first it speaks the player's own, if it can.</summary>
public sealed class LanguageButton : Component
{
    private Label name = null!;

    public static void AddTo(SceneObject screen)
    {
        var button = screen.AddChild("Language").Add(new Button());
        button.Rectangle.PinTo(Vector2.One, new Vector2(-36, -36), new Vector2(96, 64));
        button.SceneObject.Add(new Image { Sprite = Theme.QuietButtonGround });
        var label = button.SceneObject.AddText("Name", 28, style: Theme.OverWater);
        label.Font = Fonts.Bold;
        label.Rectangle.Fill(new Edges(8));
        button.Clicked += button.SceneObject.Add(new LanguageButton { name = label }).Next;
    }

    protected override void OnStart()
    {
        string language = SettingsManager.Instance.language;
        if (!Texts.HasLanguage(language)) { language = Texts.HasLanguage(Texts.SystemLanguage) ? Texts.SystemLanguage : "English"; }
        Choose(language);
    }

    private void Next()
    {
        // First throws if the current language is not in the list; OnStart sees to that. After the
        // last one, the remainder leads back to 0.
        int index = Texts.Languages.Index().First(language => language.Item == Texts.Language).Index;
        Choose(Texts.Languages[(index + 1) % Texts.Languages.Count]);
    }

    private void Choose(string language)
    {
        SettingsManager.Instance.language = Texts.Language = language;
        // Needs a name of at least two letters: "English" becomes "EN".
        name.Text = language[..2].ToUpperInvariant();
    }
}
