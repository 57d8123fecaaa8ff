using System.Linq;
using Shoalkin.Content;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>
/// One wild creature against the player and its family, on a flat seabed. Prints who wins by what it does: nothing at all, to
/// hold the key, or to bite and dart off.
/// </summary>
public class DuelTests(ITestOutputHelper output) : WorldTest
{
    private const int SecondsAtMost = 90;

    private static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    private static PlayerModel Player => Model.player;

    public enum Manner
    {
        Nothing,
        Hold,
        Dart,
    }

    [Theory]
    // Whoever does nothing against the smallest is hurt, and loses to all others that one should fear.
    [InlineData("Bannerfish", false, Manner.Nothing, true, 97)]
    [InlineData("Barracuda", false, Manner.Nothing, false, 0)]
    [InlineData("Moray", false, Manner.Nothing, false, 0)]
    [InlineData("Shark", false, Manner.Nothing, false, 0)]
    [InlineData("Triggerfish", true, Manner.Nothing, false, 0)]
    // To hold the key is enough against those whom one meets first, and against a shark it takes more.
    [InlineData("Turtle", false, Manner.Hold, true, 95)]
    [InlineData("Barracuda", false, Manner.Hold, true, 85)]
    [InlineData("Shark", false, Manner.Hold, false, 0)]
    [InlineData("Shark", false, Manner.Dart, true, 100)]
    public void A_fight_is_won_by_the_player_and_not_by_its_family(string kind, bool isChampion, Manner manner, bool wins, float healthAtMost)
    {
        var end = Fight(kind, isChampion, children: 0, level: 1, manner, seed: 1);
        Assert.Equal(wins, end.HasWon);
        Assert.InRange(end.Health, wins ? 1 : 0, healthAtMost);
    }

    /// <summary>DUELS=1 ./test --filter Duel --logger "console;verbosity=detailed"</summary>
    [Table]
    public void Everybody_takes_their_turn()
    {
        foreach (var (children, level) in new[] { (0, 1), (1, 6), (2, 10) })
        {
            foreach (bool isChampion in new[] { false, true })
            {
                foreach (var kind in Cast.Wild)
                {
                    var ends = Enum.GetValues<Manner>().Select(manner => (manner, end: Fight(kind.Id, isChampion, children, level, manner, seed: 1)));
                    output.WriteLine($"level {level}, {children} children, {(isChampion ? "champion " : "")}{kind.Id}".PadRight(46)
                        + string.Join("", ends.Select(static one => $"{one.manner} {(one.end.HasWon ? "wins" : "-")} {one.end.Seconds:0} s {one.end.Health:0} %".PadRight(26))));
                }
            }
        }
    }

    private (bool HasWon, float Seconds, float Health) Fight(string kind, bool isChampion, int children, int level, Manner manner, int seed)
    {
        EndProgram();
        Dice.Seed(seed);
        Field.Start(200, () =>
        {
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
            PlayerBody.AddSpawner();
            FamilyLife.AddSpawner();
            var habitat = new SceneObject("Habitat") { Transform = { Position = new Vector3(0, 0, 9), LocalScale = new Vector3(4, 1, 4) } };
            habitat.Add<NPCPatrolZone>();
            habitat.Add<HabitatArea>();
            var spawner = EnemySquads.AddSpawner();
            spawner.archetypesPriorities = [new(kind, 1)];
            spawner.mightRange = new FloatRange(-99, -98);
            spawner.mightRangesPBIAdd = new(0, 0);
            spawner.mightRangesMinibossShift = 0;
            spawner.minibossCountMax = isChampion ? new IntPBI(1, 1) : new IntPBI(0, 0);
            spawner.squadCountMin = 1;
            spawner.squadCountMax = new IntPBI(1, 1);
            spawner.habitatCooldown = 1000;
        });
        for (int i = 0; i < children; i++) { ProjectContext.Container!.Resolve<FamilyMemberModelFactory>().Create(Player, FamilyMemberScheme.AdultChild); }
        for (int i = 1; i < level; i++) { TalentManager.Required.Talents[i * 5 % 18].LevelUp(TalentBase.LevelUpCause.Other); }
        Player.combat.damageTaker.CurHealth = Player.combat.damageTaker.MaxHealth;
        PlayerSpawner.Player!.Movement.Teleport(Vector3.Zero, Quaternion.Identity);
        Frames(30, 1 / 30f);
        var enemy = Model.npcSystem.Npcs.First(npc => npc.ArchetypeId == kind).combat.damageTaker;
        var somebody = new Adventurer(Model, Adventurer.Skill.Good);
        var swimmer = new SimplePlayer(Model);
        int frames = 0;
        for (; frames < SecondsAtMost * 30; frames++)
        {
            if (enemy.CurLifeState != EntityLifeState.Active || Player.combat.damageTaker.CurLifeState != EntityLifeState.Active) { break; }
            switch (manner)
            {
                case Manner.Hold when Player.combat.HasAttackTarget: Tovik.Input.OnAttack(); break;
                case Manner.Dart when !Player.combat.IsInCombat && Player.combat.damageTaker.CurHealthPerc > 90:
                    swimmer.SwimTo(Model.npcSystem.Npcs.First(npc => npc.ArchetypeId == kind).movement.Position);
                    if (Player.combat.HasAttackTarget) { Tovik.Input.OnAttack(); }
                    break;
                case Manner.Dart when Player.combat.IsInCombat:
                    Tovik.Input.MoveInput = Vector2.Zero;
                    somebody.Fight();
                    break;
            }
            Frames(1, 1 / 30f);
        }
        return (enemy.CurLifeState != EntityLifeState.Active, frames / 30f, Player.combat.damageTaker.CurHealthPerc);
    }

    /// <summary>Takes minutes and checks nothing, so it runs only for those who want to read it.</summary>
    private sealed class TableAttribute : FactAttribute
    {
        public TableAttribute()
        {
            if (Environment.GetEnvironmentVariable("DUELS") is null) { Skip = "A table to read, with DUELS=1."; }
        }
    }
}
