/*
 * Has a simulated player of a given skill play the reef from the start, and checks that it levels
 * up in time and does not go long without a note, or that it dies if it never bites. Live loads
 * the main scene, subscribes NoteProgress and NoteFights, and then repeats one cycle: answer a
 * death or a halt, let the Adventurer act, advance one frame, note the region. The assertions and
 * Sum search the text of the notes, so a reworded note changes what they count.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>
/// When does what happen to somebody new, and how often does it die? Prints the table by which the pace of the reef is tuned:
/// PACE_MINUTES=120 PACE_SEEDS=3 ./test --filter FirstHours --logger "console;verbosity=detailed"
/// </summary>
public class FirstHoursTests(ITestOutputHelper output) : WorldTest
{
    private const int FramesPerSecond = 30;

    /// <summary>Minutes in which hardly anybody should die.</summary>
    private const int Beginning = 15;

    /// <summary>What is noted of a fight that the family won without the player.</summary>
    private const string WithoutPlayer = "without a bite of its own";

    private readonly HashSet<Region> seen = [];
    private Chronicle chronicle = null!;

    public static TheoryData<int, Adventurer.Skill> Players
    {
        get
        {
            var players = new TheoryData<int, Adventurer.Skill>();
            for (int seed = 1; seed <= Chronicle.ReadNumber("PACE_SEEDS", 1); seed++)
            {
                players.Add(seed, Adventurer.Skill.Simple);
                players.Add(seed, Adventurer.Skill.Clumsy);
                players.Add(seed, Adventurer.Skill.Human);
            }
            return players;
        }
    }

    [Theory]
    [MemberData(nameof(Players))]
    public void There_is_always_a_next_thing_to_look_forward_to(int seed, Adventurer.Skill skill)
    {
        int minutes = Chronicle.ReadNumber("PACE_MINUTES", 10);
        Live(seed, skill, minutes);
        // The first level, and with it the first child, while one is still learning to swim.
        Assert.InRange(chronicle.MinuteOf("level 2"), 0.3f, 8);
        // Without IsNew as a filter, notes of fights and finished quests count here too.
        Assert.InRange(chronicle.LongestPause(minutes), 0, 5);
    }

    [Fact]
    public void Whoever_never_bites_is_eaten()
    {
        // It may follow a shark for a while, which leaves beginners alone.
        Live(1, Adventurer.Skill.None, Chronicle.ReadNumber("PACE_MINUTES", 30));
        Assert.InRange(chronicle.Count("died"), 2, int.MaxValue);
    }

    private void Live(int seed, Adventurer.Skill skill, int minutes)
    {
        // The seed is set before the scene loads, so that what is rolled while loading can be
        // repeated too.
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var model = ProjectContext.Container!.Resolve<RootModel>();
        var player = model.player;
        chronicle = new Chronicle();
        NoteProgress(model);
        NoteFights(model);

        var somebody = new Adventurer(model, skill);
        for (int frame = 0; frame < minutes * 60 * FramesPerSecond; frame++)
        {
            // Whoever died is asked whether to return, and may be shown a tip.
            if (player.combat.damageTaker.CurLifeState == EntityLifeState.Destroyed || (Time.Scale == 0 && !LevelWindow.Required.IsOpened))
            {
                // Time stopped by an open level window alone does not lead here, so that window
                // gets no Enter.
                Press(KeyCode.Enter, 1, after: 0);
            }
            somebody.Act();
            Frames(1, 1f / FramesPerSecond);
            NoteRegions(player.movement.Position);
        }
        // With IsNew a note such as "a new task" or "first time in the" ends a pause, while "level
        // 3" or "quest done" does not.
        output.WriteLine($"{skill} player, seed {seed}: {Sum()}, at most {chronicle.LongestPause(minutes, IsNew):0} minutes without anything new");
        output.WriteLine(chronicle.ToString());
    }

    private void NoteProgress(RootModel model)
    {
        var player = model.player;
        player.progress.LevelUpOccurred += (_, args) => chronicle.Note($"level {args.newLevel}, {model.currencySystem.CurCoins} coins");
        player.family.FamilyMemberCreated += (_, _) => chronicle.Note("a child");
        player.family.ChildRaised += (_, _) => chronicle.Note("a child is grown up");
        SkinManager.SkinBought += (_, _) => chronicle.Note("a new look");
        Talent.Acquired += (talent, _) => chronicle.Note($"a new talent: {((Talent)talent!).Name}");
        float questSince = 0;
        var tasks = new HashSet<string>();
        Quest.Started += quest =>
        {
            // A repeated quest overwrites this too, so the minutes of a finished one run from the
            // latest start: 90 s gives 1.5.
            questSince = Time.Now;
            if (tasks.Add(quest.Name)) { chronicle.Note($"a new task: {quest.Name}"); }
        };
        Quest.Completed += quest => chronicle.Note($"quest done: {quest.Name} {quest.Subject}, {(Time.Now - questSince) / 60:0.0} minutes");
        var beaten = new HashSet<string>();
        NpcModel.Died += (_, args) =>
        {
            bool isWild = Cast.Wild.Any(species => species.Id == args.npc.ArchetypeId);
            // Only wild species get into beaten, and by Name, so a champion is a first of its own
            // beside the common one of its kind.
            if (isWild && beaten.Add(Name(args.npc))) { chronicle.Note($"first {Name(args.npc)}"); }
        };
    }

    private void NoteFights(RootModel model)
    {
        var combat = model.player.combat;
        string enemy = "";
        float lowest = 100, atFirst = 100;
        bool hasBitten = false, wasHidden = false;
        combat.damageTaker.DamageTaken += (_, args) =>
        {
            lowest = MathF.Min(lowest, combat.damageTaker.CurHealthPerc);
            // The damage names only its dealer, so the owner is sought among the spawned; when
            // none has it, the cause is put down as hunger.
            var attacker = model.npcSystem.SpawnedNpcs.FirstOrDefault(npc => npc.combat.damageDealer == args.damageInfo.damageDealer);
            enemy = attacker is null ? "hunger" : Name(attacker);
        };
        combat.damageTaker.LifeStateChanged += (_, args) =>
        {
            // Collapsing gives the note, while Live waits for Destroyed; enemy is the source of
            // the latest damage.
            if (args.newState == EntityLifeState.Collapsing) { chronicle.Note($"died of {enemy}, begun with {atFirst:0} % health"); }
        };
        combat.damageDealer.HitInflicted += (_, args) =>
        {
            hasBitten = true;
            // One bite with the Stealth flag marks the whole fight, since later bites cannot clear
            // it.
            wasHidden |= (args.damageInfo.damageTypeFlags & DamageType.Stealth) != 0;
        };
        combat.IsInCombatStateChanged += (_, args) =>
        {
            if (combat.IsInCombat)
            {
                atFirst = combat.damageTaker.CurHealthPerc;
                return;
            }
            // Sum looks for WithoutPlayer at the very end of this text, so nothing may follow it.
            chronicle.Note($"fight: {args.cause}, {lowest:0} % health at worst{(!hasBitten ? $", {WithoutPlayer}" : wasHidden ? ", begun from hiding" : "")}");
            // The reset comes at the end and not at the beginning, so that a bite or wound just
            // before the combat state changes still counts for the coming fight.
            hasBitten = wasHidden = false;
            lowest = 100;
        };
    }

    private void NoteRegions(Vector3 place)
    {
        var here = ReefMap.SharesAt(new Vector2(place.X, place.Z));
        foreach (var region in Enum.GetValues<Region>())
        {
            // A region is added to seen only once its share is above 0.6, so brushing it with a
            // share of 0.5 does not use up its first time.
            if (here[region] > 0.6f && seen.Add(region)) { chronicle.Note($"first time in the {region}"); }
        }
    }

    private static string Name(NpcModel npc) => $"{(npc.scheme.rank == NpcRank.MiniBoss ? "champion " : "")}{npc.ArchetypeId}";

    /// <summary>It has not been seen, met or had before.</summary>
    private static bool IsNew(string what) => what.StartsWith("first ", StringComparison.Ordinal) || what.StartsWith("a new ", StringComparison.Ordinal);

    private string Sum()
    {
        int alone = chronicle.Count(static one => one.Contains("WonFight", StringComparison.Ordinal) && one.EndsWith(WithoutPlayer, StringComparison.Ordinal));
        // The level is counted from the notes: two level-ups make level 3. Later deaths are all
        // minus the early ones, such as 5 - 2 = 3.
        return $"{chronicle.Count("WonFight")} fights won, {alone} of them {WithoutPlayer}, {chronicle.Count("EscapedFight")} left, "
            + $"{chronicle.Count("died", until: Beginning)} deaths in the first {Beginning} minutes and {chronicle.Count("died") - chronicle.Count("died", until: Beginning)} later, "
            + $"{chronicle.Count("from hiding")} begun from hiding, {chronicle.Count("quest done")} quests, level {1 + chronicle.Count("level ")}";
    }
}
