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
        Assert.Multiple(
            // A hare is no danger to anybody, and there are many at first.
            () => Judge(duel, WolfFighter.Manner.Nothing, 4, won: (0, level < 3 ? 0.7f : 0.4f), health: (0, 100)),
            // A beginner may win all its first fights, though not unhurt.
            () => Judge(duel, WolfFighter.Manner.Hold, 20, won: (0.5f, level < 3 ? 1 : 0.95f), health: (0, 65)),
            // Every blow went below it, and it beat a bear without looking.
            () => Judge(duel, WolfFighter.Manner.Hop, 20, won: (0.3f, level < 3 ? 1 : 0.95f), health: (0, level < 3 ? 100 : 65)),
            () => Judge(duel, WolfFighter.Manner.Well, 20, won: (0.95f, 1), health: (67, 100)),
            () =>
            {
                // So most players go about. The first chests teach one spell at a time, and this magic may still carry a newcomer.
                (duel.Companion, duel.Spells) = ("Beaver", level < 6 ? 2 : int.MaxValue);
                Judge(duel, WolfFighter.Manner.Hold, 20, won: (0.5f, level < 6 ? 1 : 0.97f), health: (0, level < 3 ? 100 : level < 6 ? 75 : 65), spellLevel: 1);
            });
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

        // Only a bear that goes round at others hits the wolf, too.
        void FightMighty(WolfFighter.Manner manner, int spellLevel) =>
            Sum(duel, $"{manner} against bear or tusker", spellLevel, [.. Enumerable.Range(1, asked).Select(seed => duel.Fight(manner, seed, isMighty: true, spellLevel))], mostAtOnce: 2);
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
        var duel = new WolfDuel(level);
        Assert.Multiple(
            () => Judge(duel, WolfFighter.Manner.Hold, 24, won: (0.5f, 0.95f), health: (0, 65), spellLevel: 3),
            () => Judge(duel, WolfFighter.Manner.Well, 4, won: (0.95f, 1), health: (67, 100), spellLevel: 3));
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
        if (skilled.Won < 0.7f)
        {
            fights = Math.Max(60, fights);
            skilled = Fight(WolfFighter.Manner.Well, spellLevel: 3);
        }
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

    /// <summary>Lives through some fights. A few of them say little: before somebody is outside the limits, it has more of them.</summary>
    /// <param name="fights">As many as do by day.</param>
    /// <param name="won">Which part of them.</param>
    /// <param name="health">Left after a victory, percent.</param>
    /// <param name="spellLevel">Of all there are; 0 for a wolf without magic.</param>
    private void Judge(WolfDuel duel, WolfFighter.Manner manner, int fights, (float Least, float Most) won, (float Least, float Most) health, int spellLevel = 0)
    {
        var found = Live(Math.Max(fights, Chronicle.ReadNumber("DUELS", 0)));
        bool isInside = found.Won >= won.Least && found.Won <= won.Most && found.Health >= health.Least && found.Health <= health.Most;
        if (!isInside) { found = Live(Math.Max(60, Chronicle.ReadNumber("DUELS", 0))); }
        Assert.InRange(found.Won, won.Least, won.Most);
        Assert.InRange(found.Health, health.Least, health.Most);

        (float Won, float Health) Live(int times) => Sum(duel, manner.ToString(), spellLevel, duel.Live(manner, times, spellLevel), mostAtOnce: 1);
    }

    private (float Won, float Health) Sum(WolfDuel duel, string title, int spellLevel, List<WolfDuel.Outcome> ends, int mostAtOnce)
    {
        // Nobody can look out for several blows at once.
        Assert.All(ends, end => Assert.InRange(end.MostAtOnce, 0, mostAtOnce));
        return Report($"level {duel.Level}, {title}{(duel.Companion is null ? "" : " with a friend")}{(spellLevel > 0 ? $" and spells of level {spellLevel}" : "")}", ends);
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
