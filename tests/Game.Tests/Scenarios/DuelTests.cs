using System.Linq;
using Shoalkin.Content;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>
/// Squads of wild creatures that are a match for a player of some level and its family, against these, on a flat seabed.
/// Who wins by what it does: nothing at all, to hold the key, or to play well?
/// </summary>
public class DuelTests(ITestOutputHelper output) : ReefDuelTest
{
    private const int SecondsAtMost = 120;

    /// <summary>Seconds for which whoever fights by the clock swims up and bites, and then back: the best of the rhythms tried.</summary>
    private const float BeatForward = 0.6f, BeatBack = 0.9f;

    /// <summary>Follows how the player fares.</summary>
    private static Rivalry Enemies => Scenes.FindFirst<Rivalry>()!;

    public enum Manner
    {
        Nothing,
        Hold,

        /// <summary>Up to the enemy and back by the clock, without a look at it.</summary>
        Rhythm,

        /// <summary>With a human's eyes and hands.</summary>
        Human,
        Well,
    }

    /// <summary>
    /// Each of them fights one after another, while the sea follows how it fares. The fights are tuned by this table, with more of
    /// them and with champions: DUELS=5 ./test --filter Duel --logger "console;verbosity=detailed"
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(3, 1)]
    [InlineData(6, 2)]
    [InlineData(10, 3)]
    [InlineData(20, 4)]
    [InlineData(40, 5)]
    public void Fights_are_won_by_skill(int level, int children)
    {
        int asked = Chronicle.ReadNumber("DUELS", 0);
        var (nothing, _) = Live(Manner.Nothing, 1);
        var (hold, healthOfHolder) = Live(Manner.Hold, 4);
        var (_, healthByClock) = Live(Manner.Rhythm, 2);
        var (well, health) = Live(Manner.Well, 1);
        // Nobody needs to be quicker than people are, or to see everything.
        var (human, healthOfHuman) = Live(Manner.Human, 4);
        // However large the family is, it does not win for the player.
        Assert.InRange(nothing, 0, 0.2f);
        // The wild spare beginners.
        Assert.InRange(hold, 0.5f, level < 3 ? 1 : 0.8f);
        // Late talents heal by each bite.
        Assert.InRange(healthOfHolder, 10, level < 3 ? 70 : level < 40 ? 50 : 55);
        Assert.InRange(well, 0.95f, 1);
        Assert.InRange(health, 67, 100);
        // Whoever looks is hurt less.
        Assert.InRange(healthByClock, 0, health - 1);
        Assert.InRange(human, 0.9f, 1);
        Assert.InRange(healthOfHuman, 67, 100);

        (float Won, float Health) Live(Manner manner, int rounds)
        {
            if (asked > 0)
            {
                rounds = asked;
                Print("champions", manner, Cast.Wild.Select(kind => Enumerable.Range(1, rounds).Select(seed => Fight(kind.Id, isChampion: true, children, level, manner, seed)).ToList()));
            }
            float strength = 1;
            var ends = Cast.Wild.Select(static _ => new List<End>()).ToList();
            for (int round = 0; round <= rounds; round++)
            {
                for (int i = 0; i < ends.Count; i++)
                {
                    var end = Fight(Cast.Wild[i].Id, isChampion: false, children, level, manner, seed: round, () => Enemies.Share = strength);
                    strength = Enemies.Share;
                    // In the first round the sea only finds out whom it has to do with.
                    if (round > 0) { ends[i].Add(end); }
                }
            }
            Print($"squads x {strength:0.0}", manner, ends);
            var won = ends.SelectMany(static kind => kind).Where(static end => end.HasWon).ToList();
            return (won.Count / (float)ends.Sum(static kind => kind.Count), won.Count > 0 ? won.Average(static end => end.Health) : 0);
        }

        void Print(string whom, Manner manner, IEnumerable<List<End>> ends) => output.WriteLine(
            $"level {level,2}, {whom,-12} {manner,-7} {Sum([.. ends.SelectMany(static kind => kind)])}   {string.Join("; ", ends.Select((kind, i) => $"{Cast.Wild[i].Id} {Sum(kind)}"))}");
    }

    /// <summary>One key does not beat the strongest of a kind.</summary>
    [Theory]
    [InlineData(3, 0.35f)]
    [InlineData(12, 0.3f)]
    [InlineData(20, 0.43f)]
    public void Whoever_only_holds_the_key_loses_to_champions(int level, float most)
    {
        int rounds = Chronicle.ReadNumber("DUELS", 10);
        var ends = Cast.Wild.Select(kind => Enumerable.Range(1, rounds).Select(seed => Fight(kind.Id, isChampion: true, children: level / 5, level, Manner.Hold, seed)).ToList()).ToList();
        string found = $"Level {level}: {string.Join("; ", ends.Select((kind, i) => $"{Cast.Wild[i].Id} {Sum(kind)}"))}";
        output.WriteLine(found);
        Assert.True(ends.Sum(static kind => kind.Count(static end => end.HasWon)) < most * rounds * ends.Count, found);
    }

    /// <summary>It wears what stuns, and has learned it: a bite that comes by itself must not stop blow after blow.</summary>
    [Theory]
    [InlineData(false, 0.93f)]
    [InlineData(true, 0.6f)]
    public void Stuns_do_not_win_for_whoever_only_holds_the_key(bool isChampion, float most)
    {
        var ends = Cast.Wild.SelectMany(kind => Enumerable.Range(1, 4).Select(seed => Fight(kind.Id, isChampion, children: 4, level: 13, Manner.Hold, seed, LearnToStun))).ToList();
        output.WriteLine(Sum(ends));
        Assert.InRange(ends.Count(static end => end.HasWon) / (float)ends.Count, 0, most);

        static void LearnToStun()
        {
            SkinManager.Required.CheatGetAllSkins();
            SkinManager.Required.SetSkinForAll(SkinManager.Required.IdToSkin[Heroes.Lionfish.Id]);
            foreach (var talent in TalentManager.Required.Talents.Where(static talent => !talent.IsAcquired && talent.Name is "SlowDigestion" or "TailSlap" or "KeenEye" or "DeepDiver")) { talent.LevelUp(TalentBase.LevelUpCause.Other); }
            Player.combat.damageTaker.CurHealth = Player.combat.damageTaker.MaxHealth;
        }
    }

    /// <summary>At any level there are some whom one beats in a few bites, and room to breathe between those one had better leave alone.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(5, 1)]
    [InlineData(12, 3)]
    public void The_reef_is_for_the_weak_and_the_strong(int level, int children)
    {
        Dice.Seed(level);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        GrowUp(level, children);
        var sea = Scenes.FindFirst<EnemySpawner>()!;
        float all = 0, weak = 0, dangerous = 0;
        var bites = new List<float>();
        // Each time there are a few more or less of them.
        for (int filling = 0; filling < 20; filling++)
        {
            sea.FullRespawn();
            var strong = sea.SquadModels.Where(static squad => !MightManager.Required.IsFair(squad)).ToList();
            var outgrown = sea.SquadModels.Where(static squad => squad.IsOutgrown).ToList();
            (all, weak, dangerous) = (all + sea.SquadModels.Count, weak + outgrown.Count, dangerous + strong.Count);
            bites.AddRange(outgrown.SelectMany(static squad => squad.members).Select(static npc => npc.combat.damageTaker.MaxHealth / Player.combat.damageDealer.attackPower));
            Assert.DoesNotContain(outgrown, strong.Contains);
            var homes = strong.Where(static squad => squad.squadRank == NpcRank.Simple).Select(static squad => HabitatArea.Instances[squad.habitatId].Center).ToList();
            Assert.All(homes, home => Assert.DoesNotContain(homes, other => other != home && Vector3.Distance(home, other) < sea.dangerDistance));
        }
        output.WriteLine($"level {level}: {weak / all:0.0 %} are weak, {dangerous / all:0.0 %} dangerous");
        Assert.InRange(weak / all, 0.15f, 0.5f);
        // By the talents that it has come by.
        Assert.InRange(dangerous / all, 0.05f, 0.6f);
        Assert.InRange(bites.Average(), 1, 4.5f);
    }

    /// <summary>To swim off is a way out, and no way to be rid of a hunter at the first stroke.</summary>
    [Theory]
    [InlineData("Barracuda", 1)]
    [InlineData("Moray", 3)]
    [InlineData("Shark", 10)]
    public void Whoever_swims_off_is_hunted_for_some_seconds_and_gets_away(string kind, int level)
    {
        for (int seed = 1; seed <= Math.Max(Chronicle.ReadNumber("DUELS", 0), 3); seed++)
        {
            var hunters = Meet(kind, isChampion: false, children: 0, level, seed);
            var ahead = (Vector3.Transform(Vector3.UnitZ, hunters[0].movement.Rotation) with { Y = 0 }).Normalized();
            PlayerSpawner.Player!.Movement.Teleport(hunters[0].movement.Position + (ahead * 10), Quaternion.Identity);
            for (int i = 0; i < 300 && hunters.TrueForAll(static one => Vector3.Distance(one.movement.Position, Player.movement.Position) > 5); i++) { Frames(1, 1 / 30f); }
            Assert.True(Player.combat.IsInCombat);
            // One of several may have met it before it was on its way.
            Player.combat.damageTaker.CurHealth = Player.combat.damageTaker.MaxHealth;
            int frames = 0;
            var swimmer = new SimplePlayer(Model);
            for (; frames < 600 && Player.combat.IsInCombat; frames++)
            {
                swimmer.SwimTo(Player.movement.Position + (ahead * 20));
                Frames(1, 1 / 30f);
            }
            Assert.InRange(frames / 30f, 3.5f, 10);
            Assert.InRange(Player.combat.damageTaker.CurHealthPerc, 60, 100);
        }
    }

    [Theory]
    [InlineData("Shark", false, 1, false)]
    [InlineData("Shark", false, 7, true)]
    [InlineData("Turtle", true, 4, false)]
    [InlineData("Turtle", true, 7, true)]
    public void Nobody_dangerous_comes_for_a_beginner_that_leaves_it_alone(string kind, bool isChampion, int level, bool comes)
    {
        var hunter = Meet(kind, isChampion, children: 0, level, seed: 1).MaxBy(static npc => npc.combat.damageTaker.MaxHealth)!;
        var ahead = (Vector3.Transform(Vector3.UnitZ, hunter.movement.Rotation) with { Y = 0 }).Normalized();
        PlayerSpawner.Player!.Movement.Teleport(hunter.movement.Position + (ahead * 6), Quaternion.Identity);
        Frames(60, 1 / 30f);
        Assert.Equal(comes, Player.combat.IsInCombat);
        var bite = new DamageInfo(1, DamageType.Physical, Player.combat.damageDealer, hunter.combat.damageTaker);
        ProjectContext.Container!.Resolve<NpcRegistry>().NpcModelToController[hunter].DamageTaker.TakeDamage(ref bite);
        Frames(2);
        Assert.True(Player.combat.IsInCombat);
    }

    /// <summary>It swims where the player can reach it, and growls at whom it has noticed before it comes.</summary>
    [Theory]
    [InlineData("Turtle")]
    [InlineData("Bannerfish")]
    public void A_champion_shows_itself(string kind)
    {
        var champion = Meet(kind, isChampion: true, children: 0, level: 7, seed: 4).MaxBy(static npc => npc.combat.damageTaker.MaxHealth)!;
        var body = PlayerSpawner.Player!.Movement;
        body.Teleport(new Vector3(80, 0, 80), Quaternion.Identity);
        Frames(300, 1 / 30f);
        Assert.InRange(champion.movement.Position.Y, 0, PlayerManager.Required.movementConfig.groundOffsetRange.max);

        var ahead = (Vector3.Transform(Vector3.UnitZ, champion.movement.Rotation) with { Y = 0 }).Normalized();
        body.Teleport(champion.movement.Position + (ahead * 12), Quaternion.Identity);
        for (int i = 0; i < 60 && !Player.combat.IsInCombat; i++) { Frames(1, 1 / 30f); }
        float distance = Vector3.Distance(champion.movement.Position, Player.movement.Position);
        Frames(36, 1 / 30f);
        Assert.InRange(Vector3.Distance(champion.movement.Position, Player.movement.Position), distance - 1.5f, distance + 1);
        Frames(60, 1 / 30f);
        Assert.InRange(Vector3.Distance(champion.movement.Position, Player.movement.Position), 0, distance - 3);
    }

    /// <summary>However busy it is with the family, and however weak the player.</summary>
    [Fact]
    public void Whoever_is_bitten_three_times_turns_on_the_player()
    {
        var enemies = Meet("Bannerfish", isChampion: false, children: 4, level: 13, seed: 1);
        var swimmer = new SimplePlayer(Model);
        NpcModel? busy = null;
        for (int i = 0; i < 900 && busy is null; i++)
        {
            Player.combat.damageTaker.CurHealth = Player.combat.damageTaker.MaxHealth * 0.2f;
            if (!Player.combat.IsInCombat) { swimmer.SwimTo(enemies[0].movement.Position); }
            Frames(1, 1 / 30f);
            busy = Player.combat.IsInCombat ? enemies.Find(static npc => npc.combat.combatTarget is { } target && target != Player.combat.damageTaker) : null;
        }
        Assert.NotNull(busy);
        for (int i = 0; i < 3; i++)
        {
            var bite = new DamageInfo(1, DamageType.Physical, Player.combat.damageDealer, busy.combat.damageTaker);
            ProjectContext.Container!.Resolve<NpcRegistry>().NpcModelToController[busy].DamageTaker.TakeDamage(ref bite);
            Frames(2);
        }
        Assert.Equal(Player.combat.damageTaker, busy.combat.combatTarget);
    }

    [Fact]
    public void Nobody_wears_an_enemy_down_by_dying_at_it()
    {
        var shark = Meet("Shark", isChampion: false, children: 0, level: 3, seed: 1)[0];
        var enemy = shark.combat.damageTaker;
        for (int i = 0; i < 10; i++)
        {
            enemy.CurHealth -= enemy.MaxHealth * 0.45f;
            Assert.Equal(EntityLifeState.Active, enemy.CurLifeState);
            PlayerSpawner.Player!.DamageTaker.Die();
            Frames(10);
            PlayerSpawner.Required.Respawn();
            Assert.InRange(enemy.CurHealthPerc, 55, 80);
        }

        // The map shows who has beaten the player.
        var squad = Model.npcSystem.NpcToSquad[shark];
        Assert.False(squad.hasBeatenPlayer);
        var blow = new DamageInfo(10000, DamageType.Physical, shark.combat.damageDealer, Player.combat.damageTaker);
        PlayerSpawner.Player!.DamageTaker.TakeDamage(ref blow);
        Assert.True(squad.hasBeatenPlayer);
    }

    /// <summary>The sea takes notice of who wins without a scratch, and spares who was beaten. Champions are hard enough.</summary>
    [Theory]
    [InlineData("Turtle", false)]
    [InlineData("Turtle", true)]
    public void Easy_victories_make_the_next_blows_harder_and_a_defeat_makes_them_weaker(string kind, bool isChampion)
    {
        float usual = FindBlow(PlayerCombatModel.ChangeCombatStateCause.EscapedFight);
        float afterVictories = FindBlow(PlayerCombatModel.ChangeCombatStateCause.WonFight);
        // The first champion that one beats teaches to bear them.
        Assert.InRange(afterVictories / usual, isChampion ? 0.9f : 1.3f, isChampion ? 1 : 2.5f);
        Assert.InRange(FindBlow(PlayerCombatModel.ChangeCombatStateCause.Died) / usual, 0.4f, 0.8f);

        float FindBlow(PlayerCombatModel.ChangeCombatStateCause before)
        {
            var enemy = Meet(kind, isChampion, children: 0, level: 8, seed: 1).MaxBy(static npc => npc.combat.damageTaker.MaxHealth)!;
            for (int i = 0; i < 4; i++)
            {
                if (before == PlayerCombatModel.ChangeCombatStateCause.WonFight) { NpcModel.NotifyDied(enemy, Model.npcSystem.NpcToSquad[enemy]); }
                Player.combat.NotifyIsInCombatStateChanged(before);
            }
            // No blow takes more than a part of it.
            Player.combat.damageTaker.ChangeMaxHealth(10000);
            float damage = 0;
            Player.combat.damageTaker.DamageTaken += (_, args) => damage = MathF.Max(damage, args.actualDamage);
            var ahead = (Vector3.Transform(Vector3.UnitZ, enemy.movement.Rotation) with { Y = 0 }).Normalized();
            PlayerSpawner.Player!.Movement.Teleport(enemy.movement.Position + (ahead * 4), Quaternion.Identity);
            for (int i = 0; i < 600 && damage == 0; i++) { Frames(1, 1 / 30f); }
            return damage;
        }
    }

    [Fact]
    public void Whoever_comes_back_is_met_as_it_was_left()
    {
        for (int day = 0; day < 2; day++)
        {
            GameScenes.Register();
            Scenes.Active = Scenes.Load(GameScenes.Main);
            Frames(10);
            Assert.Equal(day == 0 ? 1 : 0.7f, NpcManager.Required.npcCombatConfig.rivalForce);
            Enemies.Share = 0.7f;
            SaveManager.Required.SaveToLocal();
            EndProgram();
        }
    }

    /// <summary>Fights won, health left after them, seconds.</summary>
    private static string Sum(List<End> ends)
    {
        var won = ends.FindAll(static end => end.HasWon);
        return $"{100f * won.Count / ends.Count:0} % {(won.Count > 0 ? won.Average(static end => end.Health) : 0):0} hp {ends.Average(static end => end.Seconds):0} s";
    }

    private End Fight(string kind, bool isChampion, int children, int level, Manner manner, int seed, Action? prepare = null)
    {
        var enemies = Meet(kind, isChampion, children, level, seed);
        prepare?.Invoke();
        var somebody = new Adventurer(Model, manner == Manner.Human ? Adventurer.Skill.Human : Adventurer.Skill.Good);
        var swimmer = new SimplePlayer(Model);
        int frames = 0;
        for (; frames < SecondsAtMost * 30; frames++)
        {
            enemies.RemoveAll(static npc => npc.combat.damageTaker.CurLifeState != EntityLifeState.Active);
            if (enemies.Count == 0 || Player.combat.damageTaker.CurLifeState != EntityLifeState.Active) { break; }
            Tovik.Input.MoveInput = Vector2.Zero;
            Tovik.Input.isAscending = Tovik.Input.isDescending = false;
            var nearest = enemies.MinBy(static npc => Vector3.DistanceSquared(npc.movement.Position, Player.movement.Position))!.movement.Position;
            bool bites = manner == Manner.Hold || (manner != Manner.Nothing && !Player.combat.IsInCombat);
            switch (manner)
            {
                case not Manner.Nothing when !Player.combat.IsInCombat:
                    swimmer.SwimTo(nearest);
                    break;
                case Manner.Rhythm:
                    bites = frames / 30f % (BeatForward + BeatBack) < BeatForward;
                    swimmer.SwimTo(bites ? nearest : Player.movement.Position + (((Player.movement.Position - nearest) with { Y = 0 }).Normalized() * 8));
                    break;
                case Manner.Human or Manner.Well: somebody.Fight(); break;
            }
            // Whoever holds the key in a fight is led up to the enemy.
            if (bites && (Player.combat.HasAttackTarget || Player.combat.IsInCombat)) { Tovik.Input.OnAttack(); }
            Frames(1, 1 / 30f);
        }
        var end = new End(enemies.Count == 0, frames / 30f, Player.combat.damageTaker.CurHealthPerc);
        // The fight is over in the next frame.
        Frames(1, 1 / 30f);
        return end;
    }

    private readonly record struct End(bool HasWon, float Seconds, float Health);
}
