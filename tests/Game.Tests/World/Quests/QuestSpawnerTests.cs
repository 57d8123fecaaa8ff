/*
 * Plays the quest spawner through game time and checks when a quest begins, which one it is and
 * what holds it back. A test builds its own categories through Start, lets time pass with Seconds
 * and compares the announcements gathered in News with the expected order. The first quest comes
 * after ten seconds and a later one three seconds after the last has ended, so the waits stop just
 * before and just after these limits.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

public class QuestSpawnerTests : QuestTest
{
    private readonly List<string> errors = [];

    public QuestSpawnerTests() => Log.Written += entry =>
    {
        if (entry.Level == LogLevel.Error) { errors.Add(entry.Message); }
    };

    [Fact]
    public void Quests_come_one_after_another_with_a_pause_that_fights_prolong()
    {
        Start(manager => AddCategory(manager, "Coins", "One"));
        QuestSpawner.CompletedQuestInfoShowed += (_, _) => News.Add("shown");
        // Not even a fight delays the first one.
        Model.player.combat.IsInCombat = true;
        Seconds(9.7f);
        Assert.Empty(News);
        Seconds(0.3f);
        Assert.Equal(["One started"], News);
        Assert.True(Spawner.HasActiveQuest);

        FindCoins(1);
        Assert.True(Spawner.IsShowingCompletedQuestInfo);
        Assert.Null(Spawner.ActiveQuest);
        News.Clear();
        Seconds(2.9f);
        Assert.Empty(News);
        Seconds(5);
        // The notice has run out, yet no quest has begun after 7.9 seconds, because the fight is
        // still on.
        Assert.Equal(["shown"], News);
        Assert.False(Spawner.IsShowingCompletedQuestInfo);

        Model.player.combat.IsInCombat = false;
        Seconds(2);
        // A tenth of a second of fighting starts the pause over: 2 + 2.9 quiet seconds exceed
        // three but bring nothing, and the quest comes only when 2.9 + 0.2 have passed since the
        // fight.
        Model.player.combat.IsInCombat = true;
        Seconds(0.1f);
        Model.player.combat.IsInCombat = false;
        Seconds(2.9f);
        Assert.Equal(["shown"], News);
        Seconds(0.2f);
        Assert.Equal(["shown", "One started"], News);
        Assert.Empty(errors);
    }

    [Fact]
    public void A_skipped_quest_pays_nothing_and_the_next_one_comes_after_the_pause()
    {
        Start(manager => AddCategory(manager, "Coins", "One"));
        Seconds(12);
        QuestSpawner.SkipTimerStarted += (_, _) => News.Add("locked");
        QuestSpawner.SkipTimerExpired += (_, _) => News.Add("unlocked");
        News.Clear();
        QuestManager.Required.SkipQuestCooldown = 5;

        Tovik.Input.OnSkipQuestPressed();
        // The second press falls within the cooldown and does nothing, or the news would hold a
        // second skip.
        Tovik.Input.OnSkipQuestPressed();
        Assert.False(Spawner.IsShowingCompletedQuestInfo);
        Seconds(2.9f);
        Assert.Equal(["locked", "One skipped"], News);
        Seconds(0.2f);
        Assert.Equal(["locked", "One skipped", "One started"], News);
        // 2.9 + 0.2 + 2 makes 5.1 seconds since the skip, just past the cooldown of five.
        Seconds(2);
        Assert.Equal("unlocked", News[^1]);
        Assert.Equal(0, Model.currencySystem.CurCoins);
        Assert.Empty(errors);
    }

    [Fact]
    public void All_have_their_turn_before_one_comes_again()
    {
        Start(manager =>
        {
            AddCategory(manager, "Coins", "A", "B").MaxCountToBlock = 2;
            AddCategory(manager, "More coins", "C", "D");
            AddCategory(manager, "Never", "E").MaxCountToBlock = 0;
            // Its turn comes, but it has nothing to give.
            manager.AddChild("Later").Add(new QuestCategory { priority = new(1, 1) });
            Add(manager.Transform.FindChild("Later")!.SceneObject, "F", new FindCoinsQuest { minLevel = 2 });
        });
        Seconds(10.1f);
        for (int i = 0; i < 12; i++)
        {
            Spawner.SkipQuest(restartSkipTimer: false);
            Spawner.StartNewQuest();
        }

        // The first quest and the twelve of the loop make 13 starts, of which twelve form four
        // whole rounds of three. Names are one letter long, so the first character is enough.
        string[] given = [.. News.Where(static news => news.EndsWith("started", StringComparison.Ordinal)).Select(static news => news[..1]).Take(12)];
        foreach (string[] round in given.Chunk(3))
        {
            Assert.Equal(["A", "B"], round.Where(static name => name is "A" or "B").Order());
        }
        foreach (string[] pair in given.Where(static name => name is "C" or "D").Chunk(2))
        {
            Assert.Equal(["C", "D"], pair.Order());
        }
        Assert.Empty(errors);
    }

    [Fact]
    public void Whoever_begins_anew_does_not_begin_with_what_was_last()
    {
        Start(manager =>
        {
            AddCategory(manager, "Coins", "A");
            AddCategory(manager, "More coins", "B");
        });
        Seconds(10.1f);
        for (int i = 0; i < 20; i++)
        {
            Spawner.SkipQuest(restartSkipTimer: false);
            Spawner.StartNewQuest();
        }
        var given = News.Where(static news => news.EndsWith("started", StringComparison.Ordinal)).ToList();
        // Pairs each start with the one after it; with two quests this means strict alternation.
        Assert.All(given.Zip(given.Skip(1)), static pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void Without_a_quest_to_give_it_looks_again_after_the_pause()
    {
        Start(manager => AddCategory(manager, "Coins", "One"));
        var quest = Scenes.FindFirst<FindCoinsQuest>()!;
        quest.minLevel = 2;
        Seconds(10);
        // The first attempt counts as made although it found no quest, so what follows is the
        // pause of three seconds and not another ten.
        Assert.True(Spawner.InitialSpawnCompleted);
        quest.minLevel = 1;
        Seconds(2.7f);
        Assert.Empty(News);
        Seconds(0.3f);
        Assert.Equal(["One started"], News);
    }

    private static QuestCategory AddCategory(SceneObject manager, string name, params string[] quests)
    {
        var category = manager.AddChild(name).Add(new QuestCategory { priority = new(1, 1) });
        foreach (string quest in quests)
        {
            Add(category.SceneObject, quest, new FindCoinsQuest { iterative = false });
        }
        return category;
    }

    /// <summary>
    /// Rounds rather than truncates, as a product such as 9.7 * 60 may fall just below 582 in
    /// floating point and would lose a frame.
    /// </summary>
    private static void Seconds(float seconds) => Frames((int)MathF.Round(seconds * 60));
}
