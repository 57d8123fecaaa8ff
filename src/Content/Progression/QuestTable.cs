using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The quests of one generation. The categories take turns, and so do the quests of each.</summary>
internal sealed class QuestTable(params QuestTable.Category[] categories)
{
    /// <summary>Every quest with its sign. A hunt for one kind has none: it shows its prey.</summary>
    public IEnumerable<(string Name, Sprite? Sign)> Signs => categories.SelectMany(static category => category.Quests).Select(static quest => (quest.Name, quest.Sign));

    /// <summary>Puts them below an object, where their manager finds them.</summary>
    public void AddTo(SceneObject owner)
    {
        foreach (var category in categories)
        {
            var shelf = owner.AddChild(category.Name).Add(new QuestCategory { priority = new(category.Weight, category.Weight), MaxCountToBlock = category.Turns }).SceneObject;
            foreach (var (name, _, pictures, make) in category.Quests)
            {
                shelf.AddChild(name).Add(make()).HintSprites.AddRange(pictures);
            }
        }
    }

    /// <param name="Name">Of its object.</param>
    /// <param name="Weight">How likely it has the next turn, compared with the others.</param>
    /// <param name="Quests">Those that belong to it.</param>
    /// <param name="Turns">How many it has before all begin anew.</param>
    public sealed record Category(string Name, float Weight, Entry[] Quests, int Turns = 1);

    /// <param name="Name">The key of its texts.</param>
    /// <param name="Sign">Its picture on the screen.</param>
    /// <param name="Pictures">One or two that explain it. A hunt for one kind has none, as above.</param>
    /// <param name="Make">Makes the quest itself.</param>
    public sealed record Entry(string Name, Sprite? Sign, Sprite[] Pictures, Func<Quest> Make);
}
