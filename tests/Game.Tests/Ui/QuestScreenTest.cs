using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The screen of the game with the first quest on it.</summary>
public abstract class QuestScreenTest : ScreenTest
{
    protected QuestScreenTest() => AddQuests();

    protected static Quest Quest => QuestSpawner.Required.ActiveQuest!;

    protected static void AddQuests()
    {
        QuestManager.Required.FirstQuestDelay = 0;
        var spawner = Quests.AddSpawner();
        Newcomer.Container.Inject(spawner);
        spawner.Initialize();
        Frames(3);
    }
}
