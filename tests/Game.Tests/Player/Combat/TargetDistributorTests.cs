/*
 * Checks how TargetDistributor shares out opponents between a player in a fight, its family and
 * their enemies. The fish are bare models on one line: Add puts each at x = distance, in a squad
 * of its own, and enters it with the distributor and in everybody. A test changes models by
 * MoveTo, Hit or directly, mostly calls Tick, and then reads targets, aggro and weight. Tests also
 * set config after the distributor has been built with it, so its values have to be read late.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>The player stands in the middle of the world, in a fight, and everybody else comes as the test says.</summary>
public class TargetDistributorTests : WorldTest
{
    private readonly NpcSystemModel npcSystem = new();
    private readonly TargetDistributionConfig config = new();
    private readonly PlayerModel playerModel;
    private readonly TargetDistributor distributor;
    private readonly List<Aggressor> everybody = [];

    public TargetDistributorTests()
    {
        var movement = new PlayerMovementStateProvider();
        playerModel = new PlayerModel(
            new PlayerProgressModel(), new FamilyModel(), new PlayerMovementModel(movement), movement, new NavigationModel(),
            new PlayerCharControllerModel(), new PlayerCombatModel(new PlayerCombatConfig()) { IsInCombat = true }, new PlayerSatietyModel());
        var hearing = new NpcTargetDetectionConfig { hearingMaximum = new FloatPBI(35, 35) };
        distributor = new TargetDistributor(npcSystem, playerModel, config, hearing, new SceneObject("Might").Add<MightManager>());
        distributor.Initialize();
    }

    private DamageTakerModel Player => playerModel.combat.damageTaker;

    [Fact]
    public void Enemies_share_out_the_player_and_its_family()
    {
        var spouse = Add(2, FamilyMemberScheme.Spouse);
        var child = Add(1, FamilyMemberScheme.GrowingChild);
        var near = Add(3);
        var far = Add(8);
        var last = Add(9);
        distributor.Tick();

        Assert.Same(Player, near.Npc!.combat.combatTarget);
        // The spouse and the farther enemy take each other, while the nearer one at 3 goes to the
        // player. The child is closest of all at 1 and is still left alone.
        Assert.Same(spouse, far.Target);
        Assert.Same(far, spouse.Target);
        Assert.Equal((2, 2), (far.AggroToward(spouse), spouse.AggroToward(far)));
        // Nobody is free any more, and the player can take on two.
        Assert.Same(Player, last.Npc!.combat.combatTarget);
        Assert.Null(child.Target);
        Assert.DoesNotContain(everybody, one => one.Target == child);
    }

    [Theory]
    [InlineData(TargetDistributor.StartPlayerOpponent.Closest, 0)]
    [InlineData(TargetDistributor.StartPlayerOpponent.Strongest, 1)]
    [InlineData(TargetDistributor.StartPlayerOpponent.AttackPriority, 2)]
    public void Somebody_runs_at_the_player_from_the_start(TargetDistributor.StartPlayerOpponent rule, int expected)
    {
        config.startPlayerOpponent = rule;
        // Index 0 is closest at 5, 1 is strongest with 900 health, and 2 becomes the player's
        // attack target, so each rule has its own winner. Index 3 is farthest and matters only in
        // the second half.
        Aggressor[] enemies = [Add(5), Add(30, health: 900), Add(6), Add(31)];
        // With so much family about, the others are busy.
        for (int i = 0; i < 4; i++) { Add(4, FamilyMemberScheme.AdultChild); }
        playerModel.combat.AttackTarget = enemies[2].DamageTaker;
        distributor.Tick();
        Assert.Equal([enemies[expected].DamageTaker], AimedAtPlayer());

        // Whoever was hurt before the fight comes first, wherever it is.
        End();
        // The hit has to come between End, which clears aggro, and Begin; made earlier, it would
        // be forgotten.
        Hit(playerModel.combat.damageDealer, enemies[3]);
        Begin();
        Assert.Equal([enemies[3].DamageTaker], AimedAtPlayer());
    }

    [Theory]
    [InlineData(60, false)]
    [InlineData(160, true)]
    public void A_strong_player_draws_an_enemy_away_from_a_weaker_victim(float health, bool isDrawnAway)
    {
        var spouse = Add(2, FamilyMemberScheme.Spouse, health: 100);
        var enemy = Add(8);
        config.startPlayerOpponent = (TargetDistributor.StartPlayerOpponent)(-1);
        Player.CurHealth = health;
        // The fight of the two begins before the player is near.
        enemy.Target = spouse;
        spouse.Target = enemy;
        enemy.AddAggro(spouse, 2);
        // No Tick runs in this test, so the weights are set by hand: each of the two is the target
        // of one with weight 1.
        spouse.WeightTaken = enemy.WeightTaken = 1;
        Hit(spouse.DamageDealer, enemy);
        Hit(spouse.DamageDealer, enemy);
        Hit(playerModel.combat.damageDealer, enemy);
        // That is 2 from the start and 1 for each of the spouse's two hits. The player has hit
        // once, and only its health differs between the cases: 60 against the spouse's 100 is too
        // little to draw the enemy away, 160 is enough.
        Assert.Equal(4, enemy.AggroToward(spouse));
        Assert.Equal(isDrawnAway, enemy.Angriest!.IsPlayer);
    }

    [Fact]
    public void Who_arrives_late_or_lies_wounded_is_dealt_with()
    {
        var spouse = Add(40, FamilyMemberScheme.Spouse);
        Aggressor[] enemies = [Add(3), Add(4), Add(5)];
        distributor.Tick();
        Assert.Equal(3, AimedAtPlayer().Count());

        // At 40 the spouse took no part, and the player had all three enemies. At 6 it must both
        // find a target and draw an enemy to itself; wounded, it loses its target and the player
        // has three again.
        MoveTo(spouse, 6);
        distributor.Tick();
        Assert.Contains(spouse.Target, enemies);
        Assert.Contains(enemies, enemy => enemy.Target == spouse);

        spouse.Incapacitation.IsIncapacitated = true;
        distributor.Tick();
        Assert.Null(spouse.Target);
        Assert.Equal(3, AimedAtPlayer().Count());
    }

    [Theory]
    [InlineData(12, true)]
    [InlineData(16, false)]
    public void Whoever_bites_one_of_the_family_from_outside_the_fight_is_answered(float distance, bool isAnswered)
    {
        config.targetDistributionRadius = 10;
        var spouse = Add(9, FamilyMemberScheme.Spouse);
        Add(2);
        distributor.Tick();
        // Both 12 and 16 lie outside the radius of 10, so it takes the bites to bring the biter
        // in. From the spouse at 9 that is 3 and 7 away, and only the nearer one is answered.
        var biter = Add(distance);
        distributor.Tick();
        Hit(biter.DamageDealer, spouse);
        Hit(biter.DamageDealer, spouse);
        Hit(biter.DamageDealer, spouse);
        distributor.Tick();
        Assert.Equal(isAnswered, spouse.Target == biter);
    }

    /// <summary>Whatever happens in however many fights, nobody keeps a weight that nobody puts on it.</summary>
    [Fact]
    public void Long_wars_leave_nothing_behind()
    {
        for (int i = 0; i < 5000; i++)
        {
            // Filling up before the pick means that everybody is not empty, so Random has someone
            // to return even after removals.
            if (everybody.Count < 12) { Add(Dice.Float(1, 20), Dice.Int(0, 2) == 0 ? FamilyMemberScheme.AdultChild : null); }
            var one = everybody.Random()!;
            switch (Dice.Int(0, 12))
            {
                case 0: Remove(one); break;
                case 1: MoveTo(one, Dice.Float(1, 20)); break;
                case 2: playerModel.combat.IsInCombat = !playerModel.combat.IsInCombat; break;
                case 3: playerModel.combat.AttackTarget = one.IsFriendly ? null : one.DamageTaker; break;
                case 4: Hit(playerModel.combat.damageDealer, one); break;
                default: Hit(everybody.Random()!.DamageDealer, one); break;
            }
            distributor.Tick();
            // Add gives each a weight of 1, so the weight on somebody equals the number of those
            // aiming at it. With other weights this would have to be a sum.
            Assert.All(everybody, one => Assert.Equal(everybody.Count(other => other.Target == one), one.WeightTaken));
            // The player is not in everybody and needs its own exception. Anyone else aimed at
            // must still be there, which catches targets that outlive their removal.
            Assert.All(everybody, one => Assert.True(one.Target is null or { IsPlayer: true } || everybody.Contains(one.Target)));
        }
    }

    private IEnumerable<DamageTakerModel> AimedAtPlayer() =>
        everybody.Where(one => one.Npc!.combat.combatTarget == Player).Select(one => one.DamageTaker);

    /// <summary>
    /// Family and enemies differ here by FamilyMember alone, for Relation is Enemy in both cases.
    /// </summary>
    private Aggressor Add(float distance, FamilyMemberScheme? scheme = null, float health = 50)
    {
        var squad = new SquadModel { IsInCombat = true };
        npcSystem.SpawnedSquads.Add(squad);
        var npc = new NpcModel { combat = new NpcCombatModel() };
        var aggressor = new Aggressor
        {
            Npc = npc,
            FamilyMember = scheme is { } known ? new FamilyMemberModel { scheme = known } : null,
            Relation = NpcRelation.Enemy,
            DamageDealer = new DamageDealerModel(5),
            DamageTaker = new DamageTakerModel(health),
            Incapacitation = new IncapacitationModel(),
            Movement = new NpcMovementModel { Position = new Vector3(distance, 0, 0) },
            CombatState = squad,
            Weight = 1,
        };
        distributor.AddAggressor(aggressor);
        everybody.Add(aggressor);
        return aggressor;
    }

    /// <summary>
    /// Undoes the three entries that Add makes. The cast holds because Add puts a SquadModel into
    /// CombatState; MoveTo relies on its NpcMovementModel in the same way.
    /// </summary>
    private void Remove(Aggressor aggressor)
    {
        distributor.RemoveAggressor(aggressor);
        everybody.Remove(aggressor);
        npcSystem.SpawnedSquads.Remove((SquadModel)aggressor.CombatState);
    }

    private static void MoveTo(Aggressor aggressor, float distance) =>
        ((NpcMovementModel)aggressor.Movement).Position = new Vector3(distance, 0, 0);

    /// <summary>
    /// Reports 1 damage straight to the victim's model, so reach, colliders and the time of a bite
    /// play no part.
    /// </summary>
    private static void Hit(DamageDealerModel dealer, Aggressor target) =>
        target.DamageTaker.NotifyDamageTaken(new DamageTakerModel.DamageTakenArgs(new DamageInfo(1, DamageType.Physical, dealer, target.DamageTaker), 1));

    /// <summary>
    /// The Tick lets the distributor see the end of the fight before aggro is cleared, so hits made
    /// afterwards start from nothing.
    /// </summary>
    private void End()
    {
        playerModel.combat.IsInCombat = false;
        distributor.Tick();
        foreach (var one in everybody)
        {
            one.Aggro.Clear();
        }
    }

    private void Begin()
    {
        playerModel.combat.IsInCombat = true;
        distributor.Tick();
    }
}
