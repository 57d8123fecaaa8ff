/*
 * Gives quest after quest without playing them: each is waited for, noted in the shared list and
 * completed at once, and the player is put down where the quest would have ended. PlayTheReef and
 * the forest test load their world, raise the level step by step and hand GiveQuests the actions
 * in which the two worlds differ. The tests judge the order, the novelty and the reward of what
 * was noted, so they read the list only when the levels are through.
 */
using System.Linq;
using Shoalkin.Content;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>What somebody is asked to do in its second and third hour, printed as a list.</summary>
public class QuestSequenceTests(ITestOutputHelper output) : WorldTest
{
    private const int FirstLevel = 5, LastLevel = 20;

    /// <summary>How many are done from one level to the next.</summary>
    private const int QuestsPerLevel = 3;

    /// <summary>Quests between two of the same name, at least.</summary>
    private const int Others = 3;

    /// <summary>
    /// In the order in which they were given, on which the checks rely. IsOnlyOne means that fewer
    /// than two quests could be started at that moment, HadOther that a fresh one of another kind
    /// was to be had.
    /// </summary>
    private readonly List<(int Level, string Name, string Subject, float Experience, bool IsOnlyOne, bool HadOther)> given = [];

    /// <summary>In its first half hour somebody was asked three times to bite unnoticed, and to hunt turtles.</summary>
    [Theory, Seeds(3)]
    public void A_newcomer_is_asked_for_the_same_only_after_many_others(int seed)
    {
        PlayTheReef(seed, from: 2, to: 8);
        // The first three have no full window before them and are left out. For i = 5 the name
        // must not be among entries 2, 3 and 4.
        for (int i = Others; i < given.Count; i++)
        {
            // In some places nothing else can be done.
            if (given[i].HadOther) { Assert.DoesNotContain(given[i].Name, given.Skip(i - Others).Take(Others).Select(static quest => quest.Name)); }
        }
    }

    [Theory, Seeds(2)]
    public void The_reef_asks_for_something_new_at_each_few_levels(int seed)
    {
        PlayTheReef(seed, FirstLevel, LastLevel);
        AssertJourney();
        Assert.DoesNotContain(given, static quest => quest.Level > 5 && quest.Name is "Glitter" or "Wishes");
    }

    [Theory, Seeds(2)]
    public void The_forest_asks_for_something_new_at_each_few_levels(int seed)
    {
        Wilds.EnterForest(seed);
        Wilds.Run(3);
        PlayerManager_Legacy.Required.deadpool = true;
        for (int level = FirstLevel; level <= LastLevel; level++)
        {
            PlayerManager_Legacy.Required.level = level;
            Wilds.Enemies.FullRespawnEditor();
            GiveQuests(level, wait: static () => Wilds.Run(0.1f), static () => Wilds.Wolf.Transform.Position, static place => Wilds.Wolf.Movement.TeleportAndGround(place, Quaternion.Identity), static () =>
            {
                // Whoever fights is given none.
                foreach (var squad in Wilds.Enemies.SpawnDatas.Where(static squad => squad.spawnedObject is { IsInCombat: true }).ToArray()) { Wilds.Enemies.Destroy(squad); }
            });
        }
        AssertJourney();
        Assert.DoesNotContain(given, static quest => quest.Level > 6 && quest.Name is "ForestGems" or "Thirst" or "ForestHunt");
    }

    private void PlayTheReef(int seed, int from, int to)
    {
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var player = ProjectContext.Container!.Resolve<PlayerModel>();
        ReefDuelTest.GrowUp(from, children: 1);
        var sea = Scenes.FindFirst<EnemySpawner>()!;
        for (int level = from; level <= to; level++)
        {
            player.progress.level = level;
            // Fills the sea again after the level has been set, so that each level begins with a
            // fresh population.
            sea.FullRespawn();
            GiveQuests(level, wait: static () => Frames(1, 0.1f), () => player.movement.Position, place => PlayerSpawner.Player!.Movement.TeleportAndGround(place, Quaternion.Identity), () =>
            {
                // Whoever fights is given none.
                PlayerManager.Required.deadpool = true;
                player.combat.detectability = 0;
                SimplePlayer.TakeTalents();
            });
        }
    }

    /// <summary>
    /// Adds three entries to the list for one level. Prepare runs before every wait, as a fight may
    /// begin at any time and would hold up the next quest; findPlayer is asked anew each time
    /// because go moves the player.
    /// </summary>
    private void GiveQuests(int level, Action wait, Func<Vector3> findPlayer, Action<Vector3> go, Action prepare)
    {
        for (int i = 0; i < QuestsPerLevel; i++)
        {
            // 600 waits of a tenth of a second make the minute that the message below speaks of.
            for (int time = 0; time < 600 && !QuestSpawner.Required.HasActiveQuest; time++)
            {
                prepare();
                wait();
            }
            Assert.True(QuestSpawner.Required.HasActiveQuest, $"level {level}: nothing to do for a minute");
            var quest = QuestSpawner.Required.ActiveQuest!;
            // A quest that knows no place counts as done where the player is.
            var goal = quest.FindNearest(findPlayer()) ?? findPlayer();
            output.WriteLine($"level {level,2}: {quest.Name} {quest.Subject} x {quest.MaxProgress}, {Vector3.Distance(goal, findPlayer()):0} m, {quest.Reward.Experience} experience, {quest.Reward.Coins} coins");
            var possible = QuestManager.Required.Quests.FindAll(static quest => quest.CanBeStarted);
            // This runs before the quest is added, so the list still ends with the one before it.
            // Another quest counts if it is news, is not among the last three names and is of
            // another kind than the last one; with an empty list the kind does not matter.
            bool hadOther = possible.Exists(other => other != quest && other.IsNews && !given.TakeLast(Others).Any(past => past.Name == other.Name) && (given.Count == 0 || other.Kind != QuestManager.Required.NameToQuest[given[^1].Name].Kind));
            given.Add((level, quest.Name, quest.Subject, quest.Reward.Experience, possible.Count < 2, hadOther));
            quest.CompleteQuest();
            // A trail ends at its sight, which is a point on the map: its Y is the Z of the world.
            // The height of 0 is only a start for the search for ground within 70 m.
            var end = quest is FindCoinsQuestBase { Sight: { } sight } ? new Vector3(sight.X, 0, sight.Y) : goal;
            go((Navigation.FindNearest(end, 70, out var ground) ? ground.Position : goal) + Vector3.UnitY);
        }
    }

    /// <summary>Each few levels bring what was not there before, nothing comes twice in a row as long as there is anything else to do, and it pays more and more.</summary>
    private void AssertJourney()
    {
        // Pairs each quest with its successor. The same name twice in a row passes only if the
        // second was the only one to be had.
        Assert.DoesNotContain(given.Zip(given.Skip(1)), static pair => pair.First.Name == pair.Second.Name && !pair.Second.IsOnlyOne);
        var known = new HashSet<string>();
        // Twelve quests, or four levels, at a time: levels 5 to 20 give 48 quests and four such
        // parts.
        foreach (var levels in given.Chunk(4 * QuestsPerLevel))
        {
            // Add is true only for a name that no earlier quest had, so this counts new names and
            // remembers them for the next part in one go. A new name that comes twice in a part
            // counts once.
            int news = levels.Count(quest => known.Add(quest.Name));
            output.WriteLine($"from level {levels[0].Level} on: {news} new ones of {levels.Length}");
            Assert.InRange(news, 2, levels.Length);
        }
        // Of 48 quests the first 16 are held against the last 16. Averages keep a single well paid
        // quest from deciding.
        int third = given.Count / 3;
        float first = given.Take(third).Average(static quest => quest.Experience), last = given.TakeLast(third).Average(static quest => quest.Experience);
        Assert.InRange(last / first, 1.7f, 6);
    }
}
