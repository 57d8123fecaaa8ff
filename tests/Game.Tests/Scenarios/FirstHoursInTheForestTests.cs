/*
 * Lets a scripted wolf live through its first minutes in the forest and checks that something
 * keeps happening to it. Live enters the forest, starts a fresh chronicle, has Listen hook notes
 * onto the game's events, and then goes frame by frame, dealing with open windows before the
 * ForestAdventurer acts. The test afterwards searches the chronicle for the first level, the
 * longest pause and the fights. It finds them by the wording of the notes, so the texts in Listen
 * and the searches have to change together.
 */
using System.Linq;
using Shoalkin.Content;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>
/// When does what happen to a young wolf, and how often does it die? Prints the table by which the pace of the forest is tuned:
/// PACE_MINUTES=30 PACE_SEEDS=2 ./test --filter FirstHoursInTheForest --logger "console;verbosity=detailed"
/// A person takes three times as long for the same.
/// </summary>
public class FirstHoursInTheForestTests(ITestOutputHelper output) : WorldTest
{
    private const int FramesPerSecond = 30;

    /// <summary>Minutes in which hardly anybody should die.</summary>
    private const int Beginning = 15;

    /// <summary>
    /// Add is true only the first time, so each kind of enemy gives a single note.
    /// </summary>
    private readonly HashSet<string> beaten = [];
    private Chronicle chronicle = null!;

    /// <summary>Whom the wolf fights, and its health at worst.</summary>
    private (string Enemies, float Begin, float Lowest, int Bites) fight;

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    public static TheoryData<int, WolfFighter.Manner> Players
    {
        get
        {
            var players = new TheoryData<int, WolfFighter.Manner>();
            for (int seed = 1; seed <= Chronicle.ReadNumber("PACE_SEEDS", 1); seed++)
            {
                // PACE_SEEDS=2 gives seeds 1 and 2, so four cases, or six when PACE_MINUTES is set
                // as well.
                players.Add(seed, WolfFighter.Manner.Hold);
                players.Add(seed, WolfFighter.Manner.Nothing);
                // Whoever reads the table wants to know how often that one dies.
                if (Environment.GetEnvironmentVariable("PACE_MINUTES") is not null) { players.Add(seed, WolfFighter.Manner.Well); }
            }
            return players;
        }
    }

    [Theory]
    [MemberData(nameof(Players))]
    public void A_young_wolf_has_its_paws_full(int seed, WolfFighter.Manner manner)
    {
        // Whoever does nothing has fights, too, but long ones, and may lose them all.
        bool isIdle = manner == WolfFighter.Manner.Nothing;
        int minutes = Chronicle.ReadNumber("PACE_MINUTES", isIdle ? 12 : 10);
        Live(seed, manner, minutes);
        // A lynx is enough for it, and may be the first that one meets.
        Assert.InRange(chronicle.MinuteOf("level 2"), 0.15f, 5);
        Assert.InRange(chronicle.LongestPause(minutes), 0, 4);
        // Whoever is idle passes with a single fight, won or lost; the others need two wins, and
        // their deaths do not count.
        Assert.InRange(chronicle.Count("WonFight") + (isIdle ? chronicle.Count("Died") : 0), isIdle ? 1 : 2, int.MaxValue);
    }

    private void Live(int seed, WolfFighter.Manner manner, int minutes)
    {
        Wilds.EnterForest(seed);
        Wilds.Run(1);
        chronicle = new Chronicle();
        // Listen reads Wolf at once, so the player must have spawned by now, and the notes need a
        // chronicle to go to.
        Listen();
        var somebody = new ForestAdventurer(manner);
        // Time is counted in frames and not by a clock: 10 minutes are 10 * 60 * 30 = 18000 steps
        // of 1/30 s.
        for (int frame = 0; frame < minutes * 60 * FramesPerSecond; frame++)
        {
            if (DeathWindow.Required.IsOpened)
            {
                DeathWindow.Required.RespawnPlayer();
                GameWindow_Legacy.Required.Open();
            }
            if (ChestWindow.Required.IsOpened)
            {
                ChestWindow.Required.OpenChestWithKey();
                ChestWindow.Required.Back();
            }
            somebody.Act();
            Wilds.Run(1f / FramesPerSecond);
        }
        WolfPilot.Stop();
        output.WriteLine($"{manner}, seed {seed}: level {PlayerManager_Legacy.Required.level}, {chronicle.Count("WonFight")} fights won, "
            + $"{chronicle.Count("Died", until: Beginning)} lost in the first {Beginning} minutes and {chronicle.Count("Died") - chronicle.Count("Died", until: Beginning)} later, {chronicle.Count("quest done")} quests, {ResourceManager_Legacy.Required._accumulatedResources.GetValueOrDefault(ResourceType.Coin)} coins");
        output.WriteLine(chronicle.ToString());
    }

    private void Listen()
    {
        PlayerManager_Legacy.LevelUpOccurred += (_, args) => chronicle.Note($"level {args.newLevel}");
        FamilyManager_Legacy.FamilyMemberAdded += (_, _) => chronicle.Note("a cub");
        FamilyManager_Legacy.ChildRaised += (_, _) => chronicle.Note("a cub is grown up");
        Quest.Completed += quest => chronicle.Note($"quest done: {quest.Name}");
        Talent_Legacy.Acquired += (talent, _) => chronicle.Note($"talent: {((Talent_Legacy)talent!).Name}");
        AllySpawner.CompanionJoined += (_, args) => chronicle.Note($"friend: {args.squad.AllyScheme?.Id}");
        Spell.LevelChanged += (_, args) => { if (args.curLevel != args.prevLevel) { chronicle.Note($"spell: {args.spell.Id} {args.curLevel}"); } };
        DamageDealer_Legacy.Killed += (_, target) =>
        {
            // Whoever killed it, only the kind of the target matters here.
            if (target is NPCDamageTaker_Legacy { Npc.EnemyScheme: { } kind } && beaten.Add(kind.Id)) { chronicle.Note($"first {kind.Id}"); }
        };
        // Each fight starts with the health of that moment, so the minimum needs no reset when a
        // fight ends.
        Wolf.DamageTaker.DamageTaken += (_, _) => fight.Lowest = MathF.Min(fight.Lowest, Wolf.DamageTaker.CurHealthPerc);
        Wolf.DamageDealer.HitOccured += (_, _) => fight.Bites++;
        // The event is used for both ends of a fight: at the beginning the tuple is filled afresh,
        // at the end it is turned into a note.
        PlayerDamageDealer_Legacy.InCombatStateChanged += (_, args) =>
        {
            if (Wolf.DamageDealer.IsInCombat)
            {
                var enemies = EnemySpawner_Legacy.Required.SpawnedNPCs.Where(static npc => npc is { IsEnemy: true, Squad.IsInCombat: true });
                // Join runs the query at once, so the text keeps those who were in combat at the
                // start, even when they are dead by the end; later arrivals are not in it.
                fight = (string.Join(' ', enemies.Select(static npc => $"{npc.SchemeId}+{npc.Reinforce}")), Time.Now, Wolf.DamageTaker.CurHealthPerc, 0);
                return;
            }
            int friends = FamilySpawner_Legacy.Required.SpawnedFamily.Count(static member => member.Scheme.canAttack) + AllySpawner.Required.CompanionSquadTimers.Count;
            // A lowest health of 69 is told as a number, while 70 and more is a scratch.
            string wounds = fight.Lowest < 70 ? $"hurt to {fight.Lowest:0} %" : "hardly a scratch";
            chronicle.Note($"fight: {args.cause}, {fight.Enemies}, {Time.Now - fight.Begin:0} s with {friends} friends and {fight.Bites} bites, {wounds}");
        };
    }
}
