using System.Linq;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

/// <summary>What players read, in the current language.</summary>
internal static class Wording
{
    public static string Of(string term)
    {
        AssertComplete([term]);
        return Texts.Translate(term)!;
    }

    /// <summary>A test that ends here says which texts have yet to be written.</summary>
    public static void AssertComplete(IEnumerable<string> terms)
    {
        string[] missing = [.. terms.Where(static term => string.IsNullOrEmpty(Texts.Translate(term)))];
        Assert.True(missing.Length == 0, $"Missing in assets/texts: {string.Join(", ", missing)}");
    }
}
