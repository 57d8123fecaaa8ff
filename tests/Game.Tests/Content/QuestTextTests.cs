using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

public class QuestTextTests : WorldTest
{
    /// <summary>Without them the card shows the name of the row.</summary>
    [Fact]
    public void Every_quest_says_what_it_asks_for()
    {
        var names = Quests.Signs.Concat(ForestQuests.Signs).Select(static quest => quest.Name);
        string[] terms = [.. names.SelectMany(static name => new[] { $"Quests/{name}_1Name", $"Quests/{name}_2Description" })];
        Assert.All(terms, static term => Assert.False(string.IsNullOrEmpty(Texts.Translate(term)), term));
    }
}
