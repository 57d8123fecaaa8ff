using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class QuestTextTests : WorldTest
{
    /// <summary>Without them the card shows the name of the row.</summary>
    [Fact]
    public void Every_quest_says_what_it_asks_for()
    {
        var names = Quests.Signs.Concat(ForestQuests.Signs).Select(static quest => quest.Name);
        Wording.AssertComplete(names.SelectMany(static name => new[] { $"Quests/{name}_1Name", $"Quests/{name}_2Description" }));
    }
}
