/*
 * Writes down what quests announce and sets up a field where only a test's own quests can be
 * given. The constructor turns the quest events into lines of News in the order they arrive,
 * progress as "1/3" for one of three. Start has to come before the other helpers, since they reach
 * into the running game.
 */
namespace Shoalkin.Game.Tests;

/// <summary>A sea in which only the quests of the test are given.</summary>
public abstract class QuestTest : WorldTest
{
    protected QuestTest()
    {
        Quest.Started += quest => News.Add($"{quest.Name} started");
        Quest.ProgressUpdated += quest => News.Add($"{quest.CurProgress}/{quest.MaxProgress}");
        Quest.Completed += quest => News.Add($"{quest.Name} completed");
        Quest.Skipped += quest => News.Add($"{quest.Name} skipped");
    }

    /// <summary>What the quests have announced.</summary>
    protected List<string> News { get; } = [];

    protected static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    protected static QuestSpawner Spawner => QuestSpawner.Required;

    protected static void Start(Action<SceneObject> addQuests) => Field.Start(400, () =>
    {
        // The game's own categories are switched off before the test adds its own under the same
        // manager; the other way round the test's would be switched off too.
        var manager = Scenes.FindFirst<QuestManager>()!.SceneObject;
        foreach (var category in manager.Transform.Children)
        {
            category.SceneObject.SetActive(false);
        }
        addQuests(manager);
        new SceneObject("Quests").Add<QuestSpawner>();
    });

    protected static T Add<T>(SceneObject parent, string name, T quest) where T : Quest => parent.AddChild(name).Add(quest);

    protected static void FindCoins(int amount, ResourceOrigin origin = ResourceOrigin.Forest) =>
        Model.currencySystem.AddCurrency(ResourceType.Coin, amount, origin);

    protected static void Kill(Npc npc) => NpcModel.NotifyDied(npc.NpcModel, Model.npcSystem.NpcToSquad[npc.NpcModel]);
}
