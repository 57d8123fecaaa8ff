using System.Globalization;
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>
/// When does what happen to somebody new? Prints the table by which the pace of the reef is tuned:
/// PACE_MINUTES=120 PACE_SEEDS=3 ./test --filter FirstHours --logger "console;verbosity=detailed"
/// </summary>
public class FirstHoursTests(ITestOutputHelper output) : WorldTest
{
    private const int FramesPerSecond = 30;

    /// <summary>What is noted of a fight that the family won without the player.</summary>
    private const string WithoutPlayer = "without a bite of its own";

    private readonly List<(float Minute, string What)> events = [];

    public static TheoryData<int, Adventurer.Skill> Players
    {
        get
        {
            var players = new TheoryData<int, Adventurer.Skill>();
            for (int seed = 1; seed <= ReadNumber("PACE_SEEDS", 1); seed++)
            {
                players.Add(seed, Adventurer.Skill.Simple);
                players.Add(seed, Adventurer.Skill.Good);
            }
            return players;
        }
    }

    [Theory]
    [MemberData(nameof(Players))]
    public void There_is_always_a_next_thing_to_look_forward_to(int seed, Adventurer.Skill skill)
    {
        int minutes = ReadNumber("PACE_MINUTES", 10);
        Live(seed, skill, minutes);
        Assert.Equal([], Faults);
        // The first level, and with it the first child, while one is still learning to swim.
        Assert.InRange(MinuteOf("level 2"), 0.5f, 8);
        Assert.InRange(LongestPause(minutes), 0, 5);
    }

    [Fact]
    public void Whoever_never_bites_is_eaten()
    {
        Live(1, Adventurer.Skill.None, ReadNumber("PACE_MINUTES", 10));
        Assert.Contains(events, static one => one.What.StartsWith("died", StringComparison.Ordinal));
        Assert.Equal([], Faults);
    }

    private static int ReadNumber(string name, int otherwise) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), CultureInfo.InvariantCulture, out int number) ? number : otherwise;

    private void Live(int seed, Adventurer.Skill skill, int minutes)
    {
        events.Clear();
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var model = ProjectContext.Container!.Resolve<RootModel>();
        var player = model.player;
        float start = Time.Now;
        void Note(string what) => events.Add(((Time.Now - start) / 60, what));

        player.progress.LevelUpOccurred += (_, args) => Note($"level {args.newLevel}, {model.currencySystem.CurCoins} coins");
        player.family.FamilyMemberCreated += (_, _) => Note("a child");
        player.family.ChildRaised += (_, _) => Note("a child is grown up");
        SkinManager.SkinBought += (_, _) => Note("a new look");
        Quest.Completed += quest => Note($"quest done: {quest.Name}");
        string enemy = "";
        float lowest = 100;
        player.combat.damageTaker.DamageTaken += (_, args) =>
        {
            lowest = MathF.Min(lowest, player.combat.damageTaker.CurHealthPerc);
            enemy = model.npcSystem.SpawnedNpcs.FirstOrDefault(npc => npc.combat.damageDealer == args.damageInfo.damageDealer)?.ArchetypeId ?? "hunger";
        };
        player.combat.damageTaker.LifeStateChanged += (_, args) => { if (args.newState == EntityLifeState.Collapsing) { Note($"died of {enemy}"); } };
        bool hasBitten = false, wasHidden = false;
        player.combat.damageDealer.HitInflicted += (_, args) =>
        {
            hasBitten = true;
            wasHidden |= (args.damageInfo.damageTypeFlags & DamageType.Stealth) != 0;
        };
        player.combat.IsInCombatStateChanged += (_, args) =>
        {
            if (player.combat.IsInCombat) { return; }
            Note($"fight: {args.cause}, {lowest:0} % health at worst{(!hasBitten ? $", {WithoutPlayer}" : wasHidden ? ", begun from hiding" : "")}");
            hasBitten = wasHidden = false;
            lowest = 100;
        };

        var somebody = new Adventurer(model, skill);
        for (int frame = 0; frame < minutes * 60 * FramesPerSecond; frame++)
        {
            // Whoever died is asked whether to return, and may be shown a tip.
            if (player.combat.damageTaker.CurLifeState == EntityLifeState.Destroyed || (Time.Scale == 0 && !LevelWindow.Instance.IsOpened))
            {
                Keys.Press(KeyCode.Enter);
                Frames(1);
                Keys.Release(KeyCode.Enter);
            }
            somebody.Act();
            Frames(1, 1f / FramesPerSecond);
        }
        output.WriteLine($"{skill} player, seed {seed}: {Sum()}");
        output.WriteLine(string.Join('\n', events.Select(static one => $"  {one.Minute,5:0.0}  {one.What}")));
    }

    private string Sum()
    {
        int Count(string what) => events.Count(one => one.What.Contains(what, StringComparison.Ordinal));
        int alone = events.Count(static one => one.What.Contains("WonFight", StringComparison.Ordinal) && one.What.EndsWith(WithoutPlayer, StringComparison.Ordinal));
        return $"{Count("WonFight")} fights won, {alone} of them {WithoutPlayer}, {Count("EscapedFight")} left, {Count("died")} deaths, "
            + $"{Count("from hiding")} begun from hiding, {Count("quest done")} quests, level {1 + Count("level ")}";
    }

    private float MinuteOf(string what) => events.Find(one => one.What.StartsWith(what, StringComparison.Ordinal)) is { What: not null } found ? found.Minute : float.MaxValue;

    /// <summary>Minutes without anything new.</summary>
    private float LongestPause(int minutes)
    {
        float last = 0, longest = 0;
        foreach (var (minute, _) in events.Append((minutes, "end")))
        {
            longest = MathF.Max(longest, minute - last);
            last = minute;
        }
        return longest;
    }
}
