using System.Linq;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>
/// How the wolf fares against its equals by what its player does. Prints the table by which the forest's fights are tuned:
/// DUELS=40 ./test --filter WolfDuel --logger "console;verbosity=detailed"
/// </summary>
public class WolfDuelTests(ITestOutputHelper output) : WorldTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(6)]
    [InlineData(10)]
    [InlineData(20)]
    public void Skill_decides(int level)
    {
        int asked = Chronicle.ReadNumber("DUELS", 0);
        var duel = new WolfDuel(level);
        var idle = Live(WolfFighter.Manner.Nothing, 4);
        // Who only holds a key wins most fights and loses some, and who plays well may lose one: a few of them say nothing.
        var plain = Live(WolfFighter.Manner.Hold, 20);
        var skilled = Live(WolfFighter.Manner.Well, 20);
        // Two lost of twenty may be bad luck, four of sixty are none.
        if (skilled.Won < 0.95f) { skilled = Live(WolfFighter.Manner.Well, 60); }
        // So most players go about. The first chests teach one spell at a time.
        duel.Companion = "Beaver";
        duel.Spells = level < 6 ? 2 : int.MaxValue;
        var usual = Live(WolfFighter.Manner.Hold, 20, spellLevel: 1);
        // A hare is no danger to anybody, and there are many at first.
        Assert.InRange(idle.Won, 0, level < 3 ? 0.7f : 0.4f);
        // A beginner may win all its first fights, though not unhurt.
        Assert.InRange(plain.Won, 0.5f, level < 3 ? 1 : 0.95f);
        Assert.InRange(plain.Health, 0, 65);
        // Its first magic may still carry a newcomer.
        Assert.InRange(usual.Won, 0.5f, level < 6 ? 1 : 0.95f);
        Assert.InRange(usual.Health, 0, level < 3 ? 100 : level < 6 ? 75 : 65);
        Assert.InRange(skilled.Won, 0.95f, 1);
        Assert.InRange(skilled.Health, 67, 100);
        if (asked > 0)
        {
            FightMighty(WolfFighter.Manner.Hold, spellLevel: 1);
            (duel.Companion, duel.Spells) = (null, int.MaxValue);
            foreach (int spells in (int[])[0, 2, 4])
            {
                FightMighty(WolfFighter.Manner.Hold, spells);
                FightMighty(WolfFighter.Manner.Well, spells);
            }
        }

        (float Won, float Health) Live(WolfFighter.Manner manner, int times, int spellLevel = 0) =>
            Sum(manner.ToString(), spellLevel, duel.Live(manner, Math.Max(asked, times), spellLevel), mostAtOnce: 1);

        // Only a bear that goes round at others hits the wolf, too.
        void FightMighty(WolfFighter.Manner manner, int spellLevel) =>
            Sum($"{manner} against bear or tusker", spellLevel, [.. Enumerable.Range(1, asked).Select(seed => duel.Fight(manner, seed, isMighty: true, spellLevel))], mostAtOnce: 2);

        (float Won, float Health) Sum(string title, int spellLevel, List<WolfDuel.Outcome> ends, int mostAtOnce)
        {
            // Nobody can look out for several blows at once.
            Assert.All(ends, end => Assert.InRange(end.MostAtOnce, 0, mostAtOnce));
            return Report($"level {level}, {title}{(duel.Companion is null ? "" : " with a friend")}{(spellLevel > 0 ? $" and spells of level {spellLevel}" : "")}", ends);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_first_fights_forgive_whoever_is_slow(int level)
    {
        var duel = new WolfDuel(level);
        float worstBlow = 0;
        PlayerSpawner_Legacy.Player!.DamageTaker.DamageTaken += (_, args) => worstBlow = MathF.Max(worstBlow, args.damage / args.damageTaker.MaxHealth);
        var ends = Enumerable.Range(1, 3).Select(seed => duel.FightForTheFirstTime(seed, lateness: 4)).ToList();
        Report($"level {level}, first fights", ends);
        Assert.All(ends, static end => Assert.True(end is { HasWon: true, Health: >= 33 }));
        Assert.InRange(worstBlow, 0.05f, 0.17f);
    }

    /// <summary>The forest takes notice of easy victories: whoever has all magic and stops looking out is beaten now and then.</summary>
    [Theory]
    [InlineData(7)]
    [InlineData(11)]
    [InlineData(14)]
    [InlineData(20)]
    public void Magic_alone_does_not_win(int level)
    {
        int asked = Chronicle.ReadNumber("DUELS", 0);
        var duel = new WolfDuel(level);
        var plain = Report($"level {level} with all magic, Hold", duel.Live(WolfFighter.Manner.Hold, Math.Max(asked, 24), spellLevel: 3));
        var skilled = Report($"level {level} with all magic, Well", duel.Live(WolfFighter.Manner.Well, Math.Max(asked, 4), spellLevel: 3));
        // A beginner may win all its first fights, though not unhurt.
        Assert.InRange(plain.Won, 0.5f, level < 3 ? 1 : 0.95f);
        Assert.InRange(plain.Health, 0, 65);
        Assert.InRange(plain.Health, 0, 70);
        Assert.InRange(skilled.Won, 0.95f, 1);
        Assert.InRange(skilled.Health, 67, 100);
    }

    /// <summary>With its pack and with the magic that one finds on the way.</summary>
    /// <param name="number">Of the boss.</param>
    /// <param name="level">At which its land opens.</param>
    [Theory]
    [InlineData(1, 9)]
    [InlineData(2, 12)]
    [InlineData(4, 20)]
    [InlineData(6, 27)]
    public void A_boss_takes_more_than_magic_and_one_key(int number, int level)
    {
        int asked = Chronicle.ReadNumber("DUELS", 0);
        int fights = asked > 0 ? asked : 20;
        var duel = new WolfDuel(level);
        var plain = Fight(WolfFighter.Manner.Hold, spellLevel: 5);
        var skilled = Fight(WolfFighter.Manner.Well, spellLevel: 3);
        Assert.InRange(plain.Won, 0, 0.75f);
        Assert.InRange(plain.Health, 0, 50);
        Assert.InRange(skilled.Won, 0.7f, 1);
        Assert.InRange(skilled.Health, 66, 100);
        if (asked > 0)
        {
            Fight(WolfFighter.Manner.Hold, spellLevel: 0);
            Fight(WolfFighter.Manner.Hold, spellLevel: 3);
            Fight(WolfFighter.Manner.Well, spellLevel: 0);
        }

        (float Won, float Health) Fight(WolfFighter.Manner manner, int spellLevel) =>
            Report($"boss {number} at level {level}, {manner} with spells of level {spellLevel}", Enumerable.Range(1, fights).Select(seed => duel.FightBoss(manner, seed, number, spellLevel)));
    }

    private (float Won, float Health) Report(string title, IEnumerable<WolfDuel.Outcome> outcomes)
    {
        var ends = outcomes.ToList();
        var won = ends.FindAll(static end => end.HasWon);
        float health = won.Count == 0 ? 0 : won.Average(static end => end.Health);
        output.WriteLine($"{title}: wins {100 * won.Count / ends.Count} % of {ends.Count}, {health:0} % health left, {ends.Average(static end => end.Seconds):0} s");
        foreach (var end in ends) { output.WriteLine($"    {(end.HasWon ? "won " : "lost")} {end.Seconds:0} s {end.Health:0} % {end.Foes}"); }
        return (won.Count / (float)ends.Count, health);
    }
}
