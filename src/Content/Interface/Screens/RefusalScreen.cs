using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Why the game cannot begin.</summary>
/// <param name="Term">Of the text below "Refusal/" that tells the player.</param>
/// <param name="Detail">What somebody who can help would want to know.</param>
public readonly record struct Refusal(string Term, string Detail);

/// <summary>All that there is when the game cannot begin. Whoever started it by a double click sees no terminal.</summary>
public static class RefusalScreen
{
    /// <summary>For a terminal, which may not know Russian letters.</summary>
    public static string Describe(Refusal refusal) => $"{Texts.All[($"Refusal/{refusal.Term}", "English")]} ({refusal.Detail})";

    public static void Build(Refusal refusal)
    {
        Texts.Language = LanguageSettingPanel.DetectLanguage();
        var canvas = new SceneObject("Interface").Add<Canvas>().SceneObject;
        Curtain.AddGround(canvas, Opening.Reef);
        var card = canvas.AddCard("Refusal/Title", new Vector2(1080, 560));
        card.AddTerm($"Refusal/{refusal.Term}", 34).SceneObject.Get<Label>().Rectangle.Fill(new Edges(80, 260, 80, 120));
        var detail = card.AddText("Detail", Theme.SmallestText, refusal.Detail);
        detail.Color = Theme.Mist;
        detail.Rectangle.Fill(new Edges(80, 140, 80, 310));
        card.AddCloseButton("ErrorWindow/Quit", Application.Quit);
    }
}
