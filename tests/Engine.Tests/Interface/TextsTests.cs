/*
 * Checks the game's texts, the labels that show them and the reader of the text files. The first
 * test goes through the loaded texts themselves, so a term added without a translation fails it.
 * The second changes language, term and parameters and reads the label after each step. The last
 * writes small files to a temporary folder and loads them.
 */
using System.IO;
using System.Linq;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Engine.Tests.Interface;

public class TextsTests : CanvasTest
{
    [Fact]
    public void Every_term_has_a_text_in_every_language_with_the_same_places_for_values()
    {
        var terms = Texts.All.Keys.Select(key => key.Term).Distinct().ToArray();
        Assert.NotEmpty(terms);
        foreach (string term in terms)
        {
            // A missing translation becomes null here and is reported by the next check. That
            // check must come first, since Places cannot take null.
            var texts = Texts.Languages.Select(language => Texts.All.GetValueOrDefault((term, language))).ToArray();
            Assert.True(texts.All(text => !string.IsNullOrWhiteSpace(text)), $"\"{term}\" lacks a language.");
            Assert.True(texts.Select(Places).Distinct().Count() == 1, $"\"{term}\" has other values in another language.");
        }
        Assert.All(Texts.All.Keys, key => Assert.Contains(key.Language, Texts.Languages));

        // Lists the distinct placeholders in sorted order, so a translation may move or repeat
        // them: "{b} {a} {b}" gives "{a} {b}".
        static string Places(string? text) =>
            string.Join(" ", System.Text.RegularExpressions.Regex.Matches(text!, @"\{[^}]*\}").Select(match => match.Value).Order().Distinct());
    }

    [Fact]
    public void A_label_follows_its_term_its_parameters_and_the_language()
    {
        var label = Add<Label>("label", new Rect(0, 0, 100, 100));
        var localised = label.SceneObject.Add(new LocalisedLabel { Term = "SettingsWindow/Resolution_High" });
        var parameters = label.SceneObject.Add<TextParameters>();
        Assert.Equal("High", label.Text);
        Texts.Language = "Russian (Russia)";
        Assert.Equal("Высокое", label.Text);

        // Not a known term but a pattern, in which the names in braces are replaced. A name
        // without a parameter stays as it is.
        localised.Term = "+{combatConfig/attackPower}, {name}, {none}";
        Assert.Null(Texts.Translate(localised.Term));
        parameters.Set("combatConfig/attackPower", "5");
        // The value is itself a term and is translated, so it changes with the language.
        parameters.Set("name", "SettingsWindow/Resolution_Low", isTerm: true);
        Assert.Equal("+5, Низкое, {none}", label.Text);

        // The language changes while the label is off, and the label must catch up when it is
        // switched on.
        label.SceneObject.SetActive(false);
        Texts.Language = "English";
        label.SceneObject.SetActive(true);
        Assert.Equal("+5, Low, {none}", label.Text);
        Assert.Throws<ArgumentException>(() => Texts.Language = "French");
    }

    /// <summary>
    /// A term starts its line and its texts are indented, with "|" for a further line and "#" for a
    /// note. Only the first colon divides, so "в: г" stays whole. The faults are a text before any
    /// term, a missing colon and a language given twice for a term, which is reported at the second
    /// text and not at the repeated term.
    /// </summary>
    [Theory]
    [InlineData("Term\n  English: a\n  | b\n\n# note\n  Russian: в: г\n", null)]
    [InlineData("  English: a\n", "line 1")]
    [InlineData("Term\n  English a\n", "line 2")]
    [InlineData("Term\n  English: a\nTerm\n  English: b\n", "line 4")]
    public void A_file_is_read_or_the_mistake_in_it_named(string content, string? fault)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            File.WriteAllText(Path.Combine(folder, "a.txt"), content);
            if (fault is not null)
            {
                Assert.Contains(fault, Assert.Throws<FormatException>(() => Texts.Load(folder)).Message);
                // The folder is deleted on this way out too, because the finally block still runs.
                return;
            }
            var texts = Texts.Load(folder);
            Assert.Equal(("a\nb", "в: г"), (texts[("Term", "English")], texts[("Term", "Russian")]));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
