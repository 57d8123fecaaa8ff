using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Fights of the wolf and its pack against squads as the forest sends them at its level, one after another on a flat clearing.</summary>
internal sealed class WolfDuel
{
    private const int FramesPerSecond = 30;
    private const int SecondsAtMost = 180;

    /// <summary>Grown cubs that one has by a level. The first one is small yet.</summary>
    private static readonly (int Level, int Cubs)[] packs = [(3, 1), (6, 2), (10, 3), (20, 4)];

    /// <summary>After which enemies are as strong as the wolf can stand.</summary>
    private const int Settling = 10;

    /// <summary>As many as live in the forest: whoever comes next depends on who is there already.</summary>
    private const int Squads = 14;

    private static readonly Vector3 farAway = new(0, 0, 1000);

    private readonly WolfFighter fighter = new();
    private readonly Queue<SquadSpawnData> others = [];
    private float lateness;

    /// <param name="level">Of the wolf.</param>
    /// <param name="cubs">All grown up. If not given, as many as one has by that level.</param>
    public WolfDuel(int level, int? cubs = null)
    {
        Level = level;
        Clearing.Start(side: 160, fill: () => Fill(cubs ?? packs.LastOrDefault(pack => pack.Level <= level).Cubs));
        PlayerManager_Legacy.Required.Level = level;
        // A new level would heal the wolf: one fight would look easier than it was.
        PlayerManager_Legacy.Required.levelUpExperience = new(float.MaxValue, float.MaxValue);
        // Nor does one victory help in the next fight.
        TalentManager_Legacy.Required.victoryTalentNames.Clear();
        // But for a whole life each fight is one for itself.
        Rivalry.Enabled = false;
        Enemies.FullRespawn(withCompanions: false);
        Dice.Seed(level);
        FillForest();
        Wilds.Run(1);
    }

    /// <summary>Of the wolf.</summary>
    public int Level { get; }

    /// <summary>What ally goes with the wolf, and is in full health at the beginning of each fight.</summary>
    public string? Companion { get; set; }

    /// <summary>How many of all there are it has learned, if any.</summary>
    public int Spells { get; set; } = int.MaxValue;

    private static EnemySpawner_Legacy Enemies => EnemySpawner_Legacy.Required;

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    private static Rivalry Rivalry => Enemies.SceneObject.Get<Rivalry>();

    /// <summary>One fight after another, while enemies follow how the wolf fares. Those do not count in which they find their strength.</summary>
    /// <param name="spellLevel">Of all there are; 0 for a wolf without magic.</param>
    public List<Outcome> Live(WolfFighter.Manner manner, int fights, int spellLevel = 0)
    {
        Rivalry.Enabled = true;
        var ends = Enumerable.Range(1, Settling + fights).Select(seed => Fight(manner, seed, spellLevel: spellLevel)).ToList();
        Rivalry.Enabled = false;
        return ends[Settling..];
    }

    /// <param name="seed">Decides who comes, and all that chance decides in the fight.</param>
    /// <param name="isMighty">A bear or a tusker comes.</param>
    /// <param name="spellLevel">Of all there are; 0 for a wolf without magic.</param>
    public Outcome Fight(WolfFighter.Manner manner, int seed, bool isMighty = false, int spellLevel = 0)
    {
        Rest(seed);
        LearnSpells(spellLevel);
        var foes = isMighty ? MakeMighty(seed % 2 == 0 ? "Bear" : "Tusker") : TakeSquad();
        // Hares are prey, and nobody's equals.
        for (int i = 0; i < Squads && foes.TrueForAll(static foe => foe.scheme.Id == "Hare"); i++) { foes = TakeSquad(); }
        return Fight(manner, Enemies.SpawnSquad(foes, HabitatArea_Legacy.Instances[0], forSkirmish: false), foes);
    }

    /// <summary>Somebody new is attacked. It does nothing about it for a while, and then holds the key to bite.</summary>
    /// <param name="lateness">Seconds.</param>
    public Outcome FightForTheFirstTime(int seed, float lateness)
    {
        GuideManager_Legacy.Required.shownHints.Remove(FirstFights.Lesson);
        this.lateness = lateness;
        return Fight(WolfFighter.Manner.Hold, seed);
    }

    /// <param name="number">Of the bosses that come one after another. The wolf should have the level at which its land opens.</param>
    /// <param name="spellLevel">Of all there are; 0 for a wolf without magic.</param>
    public Outcome FightBoss(WolfFighter.Manner manner, int seed, int number, int spellLevel)
    {
        Rest(seed);
        LearnSpells(spellLevel);
        Enemies.CurBossNumber = number - 1;
        Enemies.NextBoss();
        var boss = Enemies.BossSquadSpawnData!;
        var outcome = Fight(manner, boss, boss.combination!);
        if (Enemies.ConvoySquadSpawnData is { } convoy) { Enemies.Destroy(convoy); }
        return outcome;
    }

    /// <summary>A fight in which nobody falls.</summary>
    /// <param name="kind">Of the enemies; the boss comes alone.</param>
    /// <param name="each">Called after each frame.</param>
    public void Spar(WolfFighter.Manner manner, int seed, string kind, int count, float seconds, Action each)
    {
        Rest(seed);
        SquadSpawnData record;
        if (kind == "Stag")
        {
            Enemies.CurBossNumber = 0;
            Enemies.NextBoss();
            record = Enemies.BossSquadSpawnData!;
        }
        else
        {
            var scheme = EnemyManager_Legacy.Required.Schemes.First(scheme => scheme.Id == kind);
            record = Enemies.SpawnSquad([.. Enumerable.Repeat((scheme, 0), count)], HabitatArea_Legacy.Instances[0], forSkirmish: false);
        }
        for (float time = 0; time < seconds; time += 1f / FramesPerSecond)
        {
            fighter.Act(manner);
            Wilds.Run(1f / FramesPerSecond);
            foreach (var taker in DamageTaker_Legacy.Instances) { taker.Heal(taker.MaxHealth); }
            each();
        }
        WolfPilot.Stop();
        Enemies.Destroy(record);
        if (Enemies.ConvoySquadSpawnData is { } convoy) { Enemies.Destroy(convoy); }
    }

    /// <summary>Whoever was beaten wakes in a forest full of others.</summary>
    private void Die()
    {
        Wolf.DamageTaker.Die(withAnimation: false);
        PlayerSpawner_Legacy.Required.Respawn();
        others.Clear();
        FillForest();
    }

    private void LearnSpells(int level)
    {
        if (level == 0) { return; }
        foreach (var spell in Wolf.SpellController.Spells.Take(Spells)) { spell.LevelUp(level, ResourceOrigin.Other); }
    }

    private void Rest(int seed)
    {
        Dice.Seed(seed);
        Wilds.Go(Vector3.Zero);
        foreach (var friend in AllySpawner.Required.CompanionSquadTimers.Keys.ToList()) { Enemies.Destroy(friend.SquadSpawnData); }
        AllyManager.Required.SavedCompanions.Clear();
        if (Companion is not null) { AllyManager.Required.SavedCompanions.Add((Companion, SecondsAtMost * 2)); }
        AllySpawner.Required.LoadCompanions();
        Wilds.Run(2);
        PlayerManager_Legacy.Required.HealAll();
    }

    private Outcome Fight(WolfFighter.Manner manner, SquadSpawnData record, List<(EnemyScheme scheme, int reinforce)> foes)
    {
        int frame = 0;
        int mostAtOnce = 0;
        // A boss gives up before it dies.
        bool IsOver() => Wolf.DamageTaker.IsInjured || record.IsInPool || record.spawnedObject is { AliveMembers.Count: 0 } or { IsFriendly: true };
        for (; frame < SecondsAtMost * FramesPerSecond && !IsOver(); frame++)
        {
            fighter.Act(frame < lateness * FramesPerSecond ? WolfFighter.Manner.Nothing : manner);
            Wilds.Run(1f / FramesPerSecond);
            mostAtOnce = Math.Max(mostAtOnce, Enemies.SpawnedNPCs.Count(static npc => npc.DamageDealer.IsDangerForPlayer));
        }
        WolfPilot.Stop();
        foreach (var spell in Wolf.SpellController.Spells) { spell.Stop(); }
        bool hasWon = IsOver() && !Wolf.DamageTaker.IsInjured;
        var outcome = new Outcome(hasWon, frame / (float)FramesPerSecond, Wolf.DamageTaker.CurHealthPerc, string.Join(' ', foes.Select(static foe => $"{foe.scheme.Id}+{foe.reinforce}")), mostAtOnce);
        // The forest hears of a victory.
        if (hasWon) { Wilds.Run(0.1f); }
        if (!record.IsInPool) { Enemies.Destroy(record); }
        if (!hasWon && Rivalry.Enabled) { Die(); }
        PlayerManager_Legacy.Required.HealAll();
        // It goes with a defeat.
        GameWindow_Legacy.Required.Close();
        GameWindow_Legacy.Required.Open();
        return outcome;
    }

    /// <summary>Whoever comes is made for the wolf as it is now: the forest does not keep for long whom it has outgrown.</summary>
    private List<(EnemyScheme scheme, int reinforce)> TakeSquad()
    {
        Enemies.Destroy(others.Dequeue());
        AddSquad();
        return [.. others.Last().combination!];
    }

    /// <summary>As strong as the forest would send it.</summary>
    private static List<(EnemyScheme scheme, int reinforce)> MakeMighty(string kind)
    {
        var scheme = EnemyManager_Legacy.Required.Schemes.First(scheme => scheme.Id == kind);
        var (low, high) = Enemies.CurMinibossMightRange;
        int limit = Enemies.minibossReinforceInfos.Count(static info => PlayerManager_Legacy.Required.level >= info.minPlayerLevel);
        int reinforce = 0;
        while (reinforce < limit && EnemySpawner_Legacy.GetMight(scheme.Archetype, reinforce) < low) { reinforce++; }
        if (reinforce > 0 && Enemies.minibossReinforceDecreaseChance.GetValue(PlayerManager_Legacy.Required.level) > Dice.Int(0, 100)) { reinforce--; }
        float own = EnemySpawner_Legacy.GetMight(scheme.Archetype, reinforce);
        List<(EnemyScheme, int)> all = [(scheme, reinforce)];
        if (high > own) { all.AddRange(Enemies.CombineSquad(MathF.Max(low - own, 0), high - own, isBossSquad: false, isMinibossSquad: true)); }
        return all;
    }

    private void FillForest()
    {
        while (others.Count < Squads) { AddSquad(); }
    }

    private void AddSquad()
    {
        var (low, high) = Enemies.CurSimpleMightRange;
        others.Enqueue(Enemies.SpawnSquad(Enemies.CombineSquad(low, high, isBossSquad: false, isMinibossSquad: false), farAway, null, forSkirmish: false));
    }

    private static void Fill(int cubs)
    {
        var family = Scenes.FindFirst<FamilyManager_Legacy>(inactive: true)!;
        for (int i = 0; i < cubs; i++) { family.familySaveData.Add(new() { schemeId = FamilyMemberScheme_Legacy.Id.ChildEndStage }); }
        if (cubs == 0) { family.familySaveData.Add(new()); }
        Scenes.FindFirst<EnemyManager_Legacy>(inactive: true)!.bossRespawnTime = DateTime.MaxValue;

        var home = new SceneObject("Habitat") { Transform = { Position = new Vector3(0, 0, 14), LocalScale = new Vector3(6, 1, 6) } };
        home.Add<NPCPatrolZone>();
        home.Add<HabitatArea_Legacy>();
        Wilds.AddDen(new Vector3(0, 0, -14), size: 110);
        new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
        ForestFamily.AddSpawner();
        ForestSquads.AddSpawners();
        ForestAllies.AddSpawners();
        var enemies = Scenes.FindFirst<EnemySpawner_Legacy>(inactive: true)!;
        // To beat easy prey takes no skill.
        enemies.outgrownShare = new(0, 0);
        (enemies.squadCountMin, enemies.squadCountMax, enemies.minibossCountMax, enemies.maximizeSquadCount) = (new(0, 0), new(0, 0), new(0, 0), false);
        var allies = Scenes.FindFirst<AllySpawner>(inactive: true)!;
        (allies.hungryCountMax, allies.skirmishCountMax) = (0, 0);
    }

    /// <param name="HasWon">Its enemies are beaten, and the wolf is not.</param>
    /// <param name="Seconds">How long it took.</param>
    /// <param name="Health">What is left of the wolf's, percent.</param>
    /// <param name="Foes">Who they were.</param>
    /// <param name="MostAtOnce">How many drew back to strike the wolf at the same time.</param>
    public readonly record struct Outcome(bool HasWon, float Seconds, float Health, string Foes, int MostAtOnce);
}
