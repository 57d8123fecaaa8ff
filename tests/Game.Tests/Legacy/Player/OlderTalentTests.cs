/*
 * Checks which talents are offered, how they are learned and when their modifiers count. The
 * constructor builds the managers under an inactive object; a test then puts talents on the
 * shelves, sets levels or names, and only then activates the whole, so that the manager starts
 * with them in place. After that it asks CombineTalents for a pair, or raises events of the
 * spawners by hand and reads what has changed.
 */
using static Shoalkin.Game.Tests.OlderEvents;

namespace Shoalkin.Game.Tests;

/// <summary>What the older generation's talents do otherwise than the newer ones.</summary>
public class OlderTalentTests : WorldTest
{
    private readonly SceneObject managers;
    private readonly TalentManager_Legacy manager;
    private readonly AllyManager allies;

    public OlderTalentTests()
    {
        var root = new SceneObject("Managers");
        root.Add<Managers>();
        // Inactive until a test has added its talents. If it were active, the managers below could
        // start before there is anything on the shelves.
        managers = root.AddChild("Older generation", active: false);
        managers.AddChild("Player").Add(new PlayerManager_Legacy { level = 5 });
        allies = managers.AddChild("Allies").Add<AllyManager>();
        managers.AddChild("Enemies").Add<EnemySpawner_Legacy>();
        manager = managers.AddChild("Talents").Add<TalentManager_Legacy>();
        // Makes one shelf for each quality, in the order of the enum's values. Add finds a shelf
        // by the number of its quality, so the two must agree.
        Array.ForEach(Enum.GetNames<Quality>(), shelf => manager.SceneObject.AddChild(shelf));
    }

    [Fact]
    public void A_talent_is_offered_twice_before_extra_levels_are()
    {
        var first = Add(new Talent_Legacy { priorityCount = 2, extraCount = 1 }, "First");
        var second = Add(new Talent_Legacy { priorityCount = 1, extraCount = 2 }, "Second");
        manager.talentToLevel["Second"] = 1;
        managers.SetActive(true);
        // The count is 2 + 1 = 3: the level that Second has already is not taken off.
        Assert.Equal((1, 3), (second.CurLevel, manager.QualityToPriorityCount[Quality.Simple]));
        // Second has used its one priority level and has only extra ones left. First still has
        // two, so it takes both places.
        Assert.Equal((first, first), manager.CombineTalents(5));
    }

    /// <summary>Chance would show it the others soon.</summary>
    [Fact]
    public void What_cannot_be_used_yet_is_offered_when_little_else_is_left()
    {
        var (swift, lucky) = (Add(new Talent_Legacy(), "Swift"), Add(new Talent_Legacy { isQuiet = true }, "Lucky"));
        var friend = Add(new CompanionTalent { requiredCompanion = new("Deer") }, "Friend");
        var magic = Add(new SpellTalent { spellId = "Fireball" }, "Magic");
        managers.AddChild("Spells").Add<SpellManager>();
        managers.SetActive(true);
        for (int i = 0; i < 20; i++)
        {
            var (first, second) = manager.CombineTalents(5);
            // Equivalent ignores the order, as either of the two may come first.
            Assert.Equivalent(new[] { swift, lucky }, new[] { first, second });
        }
        lucky.LevelUp(TalentBase.LevelUpCause.Other);
        for (int i = 0; i < 20; i++)
        {
            var (first, second) = manager.CombineTalents(5);
            // Only one usable talent is left. It must take the first place, and one of the two
            // that lack their companion or spell fills the second.
            Assert.Same(swift, first);
            Assert.True(second == friend || second == magic);
        }
        swift.LevelUp(TalentBase.LevelUpCause.Other);
        var (one, other) = manager.CombineTalents(5);
        // Adding the pair to Friend and Magic must not make the set larger than 2, so neither
        // place is empty or holds another talent. The set would also be 2 if one talent came
        // twice, which the next check rules out.
        Assert.Equal(2, new HashSet<Talent_Legacy?> { one, other, friend, magic }.Count);
        Assert.NotSame(one, other);
    }

    [Fact]
    public void What_cannot_be_used_yet_brings_no_extra_levels_before_better_talents()
    {
        var swift = Add(new Talent_Legacy { extraCount = 1 }, "Swift");
        Add(new CompanionTalent { requiredCompanion = new("Deer") }, "Friend");
        var better = Add(new Talent_Legacy(), "Better", Quality.Rare);
        // Swift now has only its extra level left, and Friend cannot be used without its
        // companion. The choice has to go on to the rare shelf before it falls back on either.
        manager.talentToLevel["Swift"] = 1;
        managers.SetActive(true);
        Assert.Same(better, manager.CombineTalents(5).Talent1);
    }

    [Fact]
    public void The_last_boss_teaches_what_nobody_can_choose()
    {
        var end = Add(new Talent_Legacy(), "End");
        manager.gameEndTalentName = "End";
        managers.SetActive(true);
        var acquired = new List<Talent_Legacy>();
        TalentManager_Legacy.EndGameTalentAcquired += (_, args) => acquired.Add(args.talent);
        // The talent named as the last one is kept out of the offers, and does not count as still
        // to be learned.
        Assert.Equal((null, null), manager.CombineTalents(5));
        Assert.True(manager.AreAllTalentsLearned);

        Raise<EnemySpawner_Legacy>("BossDied", null, EventArgs.Empty);
        // A second death must not teach the talent again: the list keeps one entry and the level
        // stays 1.
        Raise<EnemySpawner_Legacy>("BossDied", null, EventArgs.Empty);
        Assert.Equal([end], acquired);
        Assert.Equal((1, 1), (manager.talentToLevel["End"], manager._talentNameToLastLevelUpLevel["End"]));
    }

    [Fact]
    public void Some_talents_work_in_company_only()
    {
        var scheme = allies.SceneObject.AddChild("Deer").Add<AllyScheme>();
        var talent = Add(new CompanionTalent { requiredCompanion = new("Deer"), priorityCount = 3, modifiers = [new("companionTime", 10)] }, "Friend");
        managers.SetActive(true);
        var spawner = new SceneObject("Spawner").Add<AllySpawner>();
        Frames(1);
        // Enemies have no world to come to.
        Assert.Single(TakeFaults());
        talent.LevelUp(TalentBase.LevelUpCause.Other);
        talent.LevelUp(TalentBase.LevelUpCause.Other);
        // Both levels are learned, but no companion is there, so the time is still 120. With one
        // it becomes 120 + 2 * 10 = 140.
        Assert.Equal(120, allies.companionTime.CurValue);

        var squad = new Squad_Legacy { AliveMembers = { new NPC_Legacy { AllyScheme = scheme } } };
        // Raising an event by hand does not change this dictionary, so the test fills and empties
        // it itself, each time before the event, for whoever looks at it then.
        spawner.CompanionSquadTimers[squad] = new Timer(60, Timer.StartState.Full);
        Raise<AllySpawner>("CompanionJoined", spawner, new AllySpawner.SquadEventArgs(squad));
        Assert.Equal(140, allies.companionTime.CurValue);
        spawner.CompanionSquadTimers.Remove(squad);
        Raise<AllySpawner>("CompanionLeft", spawner, new AllySpawner.CompanionLeftEventArgs(squad, new Timer()));
        Assert.Equal(120, allies.companionTime.CurValue);
    }

    private T Add<T>(T talent, string name, Quality quality = Quality.Simple) where T : Talent_Legacy =>
        manager.Transform.Children[(int)quality].SceneObject.AddChild(name).Add(talent);
}
