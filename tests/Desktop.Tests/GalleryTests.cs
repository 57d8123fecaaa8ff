using System.Linq;
using Shoalkin.Engine.Localisation;
using Shoalkin.Engine.Tests;

namespace Shoalkin.Desktop.Tests;

public class GalleryTests : WorldTest
{
    /// <summary>They show what a player or a developer learns of a fault.</summary>
    private static readonly string[] faultyPages = ["window-error", "window-debug"];

    /// <summary>For three seconds: by then a page that shows a moment of the game has brought it about.</summary>
    [Fact]
    public void Every_page_can_be_shown_without_a_word_in_the_log_or_a_missing_text()
    {
        var complaints = new List<string>();
        foreach (string page in Gallery.Program.RegisterPages())
        {
            EndProgram();
            Gallery.Program.RegisterPages();
            Log.Written += entry => { if (entry.Level != LogLevel.Info) { complaints.Add($"{page}: {entry.Message}"); } };
            // A few long steps do: nobody watches.
            Time.MaxDelta = 0.25f;
            try { Scenes.Active = Scenes.Load(page); }
            catch (Exception exception)
            {
                complaints.Add($"{page}: {exception}");
                continue;
            }
            Frames(12, 0.25f);
            var gaps = Scenes.FindAll<LocalisedLabel>().Select(static label => label.Term).Where(static term => term.Contains('/') && Texts.Translate(term) is null);
            complaints.AddRange(gaps.Distinct().Select(term => $"{page}: {term} is missing in assets/texts"));
        }
        TakeFaults();
        string[] faulty = [.. faultyPages.SelectMany(static page => new[] { page, $"{page}-russian" })];
        var unexpected = complaints.Where(complaint => !faulty.Contains(complaint.Split(':')[0]));
        Assert.True(!unexpected.Any(), string.Join('\n', unexpected));
        Assert.Equal(faulty, complaints.Select(static complaint => complaint.Split(':')[0]).Distinct());
    }
}
