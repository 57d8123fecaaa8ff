/*
 * Checks the blows of forest animals: when the wolf is warned, when it is hit, and when a blow
 * counts as missed. Meet starts the world, brings one animal and puts the wolf at a given distance
 * from it; Bring adds further animals to a running world. A test then lets time pass with Run or
 * Until, moves the wolf at the decisive moment and looks at health, stun or the number of misses.
 * Where animals must not act by themselves, their squads are switched off and Attack is called
 * directly.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using static Shoalkin.Game.Tests.Wilds;

namespace Shoalkin.Game.Tests;

/// <summary>What only the mighty of the forest do, and how one gets out of it.</summary>
public class ForestBlowTests : WorldTest
{
    [Theory]
    [InlineData("Tusker", 0, true)]
    [InlineData("Tusker", 3, false)]
    [InlineData("Bison", 0, true)]
    [InlineData("Bison", 3, false)]
    public void Who_runs_over_others_misses_whoever_steps_aside(string kind, float aside, bool isHit)
    {
        var runner = Meet(kind, distance: 7);
        float health = Wolf.DamageTaker.CurHealth;
        Assert.True(Until(() => runner.DamageDealer.IsRunningDown, longest: 10));
        var start = runner.Position;
        // The run begins with a pause that serves as warning: for 0.6 seconds the animal hardly
        // leaves its place, though it already counts as running down.
        Run(0.6f);
        Assert.InRange(Vector3.Distance(start, runner.Position), 0, 0.1f);
        // The wolf stands 7 away along z, so a step along x leads out of the line of the run; 0 is
        // the control that stays in it.
        Go(Wolf.Transform.Position + new Vector3(aside, 0, 0));
        Assert.True(Until(() => !runner.DamageDealer.IsRunningDown, longest: 3));
        Assert.Equal(isHit, Wolf.DamageTaker.CurHealth < health);
        // One that runs past has to find its balance.
        Assert.Equal(!isHit, runner.StunController.IsStunned);
        // A hit ends the run near the wolf, after more than 4. A miss carries the animal beyond
        // the place 7 away where the wolf stood, so more than 8.
        Assert.True(Vector3.Distance(start, runner.Position) > (isHit ? 4 : 8));
        Run(0.5f);
        Assert.NotEqual("RunDown", runner.Animator!.CurrentState.State!.Name);
    }

    /// <summary>The held key led it back before the tusks.</summary>
    [Theory]
    [InlineData("Tusker")]
    [InlineData("Bison")]
    public void The_key_to_bite_leads_nobody_back_into_the_way_of_who_runs_it_over(string kind)
    {
        var runner = Meet(kind, distance: 7);
        float health = Wolf.DamageTaker.CurHealth;
        Keys.Press(KeyCode.F);
        Assert.True(Until(() => runner.DamageDealer.IsRunningDown, longest: 10));
        // Steers across the run with the key still held, and only until the wolf is just out of
        // the way. The slightest pull back towards the animal would then cost health.
        WolfPilot.Steer(Vector3.UnitX);
        Assert.True(Until(() => !runner.DamageDealer.IsInWay(Wolf.DamageTaker, Wolf.Transform.Position), longest: 2));
        WolfPilot.Stop();
        Assert.True(Until(() => !runner.DamageDealer.IsRunningDown, longest: 3));
        Assert.Equal(health, Wolf.DamageTaker.CurHealth);
    }

    /// <summary>The quest to let tusks and horns miss did not count it.</summary>
    [Theory]
    [InlineData("Bison", 7, 0, true, 0)]
    [InlineData("Bison", 7, 3, true, 1)]
    [InlineData("Boar", 2, 0, true, 0)]
    [InlineData("Boar", 2, 3, true, 1)]
    [InlineData("Boar", 2, 0, false, 0)]
    [InlineData("Boar", 2, 3, false, 1)]
    public void Whoever_has_stepped_aside_was_missed_also_if_the_animal_falls_or_reels_in_the_middle_of_its_blow(string kind, float distance, float aside, bool isFatal, int expected)
    {
        var animal = Meet(kind, distance);
        int misses = 0;
        DamageDealer_Legacy.Missed += (_, _) => misses++;
        Assert.True(Until(() => animal.DamageDealer.IsDangerForPlayer, longest: 10));
        // Far enough into the blow for the step aside to matter, but before it lands, so that the
        // fall or the stun cuts it short.
        Run(0.4f);
        Go(Wolf.Transform.Position + new Vector3(aside, 0, 0));
        if (isFatal) { Hit(animal, 1e6f); }
        else { Assert.True(animal.StunController.ReceiveStun(Wolf.StunController, isMiniStun: false, 10)); }
        Run(3);
        // Waits 3 seconds before counting, so a miss reported a second time, or late, would show
        // up as well.
        Assert.Equal(expected, misses);
    }

    /// <summary>A friend's bite, or the wolf's own, came a moment before it was out, and the quest passed over it.</summary>
    /// <param name="angle">Where it runs, degrees from straight away from the animal.</param>
    [Theory]
    [InlineData("Boar", 90, true, 1)]
    [InlineData("Boar", 90, false, 1)]
    [InlineData("Boar", 180, true, 0)]
    [InlineData("Fox", 0, true, 1)]
    [InlineData("Fox", 0, false, 1)]
    public void Whoever_is_running_out_of_its_way_was_missed_if_the_animal_falls_or_reels_just_then(string kind, float angle, bool isFatal, int expected)
    {
        var animal = Meet(kind, distance: 1.8f);
        int misses = 0;
        DamageDealer_Legacy.Missed += (_, _) => misses++;
        Assert.True(Until(() => animal.DamageDealer.IsDangerForPlayer, longest: 10));
        // Takes the direction from the animal to the wolf and turns it about the vertical: 0 runs
        // straight away, 90 sideways, 180 into the animal.
        var way = (Wolf.Transform.Position - animal.Position).Rotate(angle, Vector3.UnitY);
        Run(0.2f, () => WolfPilot.Steer(way));
        WolfPilot.Stop();
        // Makes sure that the wolf is still within reach when the blow breaks off. Position alone
        // therefore cannot explain the result: running away or sideways counts as a miss, running
        // at the animal does not.
        Assert.True(animal.DamageDealer.IsDangerForPlayer && animal.DamageDealer.StillReaches(Wolf.DamageTaker));
        if (isFatal) { Hit(animal, 1e6f); }
        else { Assert.True(animal.StunController.ReceiveStun(Wolf.StunController, isMiniStun: false, 10)); }
        Run(3);
        Assert.Equal(expected, misses);
    }

    /// <summary>Whoever got away from a bison in the middle of its run had not been missed.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 1)]
    public void Whoever_has_stepped_aside_was_missed_also_if_the_animal_gives_up_the_fight(float aside, int expected)
    {
        var bison = Meet("Bison", distance: 7);
        int misses = 0;
        DamageDealer_Legacy.Missed += (_, _) => misses++;
        Assert.True(Until(() => bison.DamageDealer.IsRunningDown, longest: 10));
        Go(Wolf.Transform.Position + new Vector3(aside, 0, 0));
        bison.Squad!.ChangeState(new SquadPatrolState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
        // No time passes between the step and this line, so the change of state itself has to
        // report the miss. Unlike a run that goes past, giving up does not leave the bison
        // stunned.
        Assert.Equal((expected, false, false), (misses, bison.DamageDealer.IsAttackingWithHit, bison.StunController.IsStunned));
    }

    /// <summary>Its ring looks the same, whomever it is for.</summary>
    /// <param name="isHit">That one is still there.</param>
    [Theory]
    [InlineData(true, true, 0)]
    [InlineData(false, true, 1)]
    [InlineData(false, false, 1)]
    public void Whoever_leaves_the_ring_of_a_bear_that_goes_round_at_somebody_else_was_missed(bool stays, bool isHit, int expected)
    {
        // Far enough away at first for the bear to be left alone until both squads are switched
        // off; from then on the animals strike only when the test tells them to.
        var bear = Meet("Bear", distance: 40);
        var other = Bring("Tusker", bear.Position - new Vector3(0, 0, 1.5f));
        bear.Squad!.Enabled = other.Squad!.Enabled = false;
        Go(bear.Position + new Vector3(0, 0, 2.5f));
        int misses = 0;
        // Counts only misses of the wolf, since the blow is aimed at the tusker, which may be
        // missed too.
        DamageDealer_Legacy.Missed += (_, hit) => misses += hit.target == Wolf.DamageTaker ? 1 : 0;
        // The third blow is the one that goes all round, so the first two only lead up to it. The
        // wolf and the tusker leave after it has begun, to opposite sides and 8 away from the
        // bear.
        for (int i = 0; i < 3; i++)
        {
            Assert.True(Until(bear.DamageDealer.CanAttack));
            bear.DamageDealer.Attack(other.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
            if (i == 2 && !stays) { Go(bear.Position + new Vector3(0, 0, 8)); }
            if (i == 2 && !isHit) { other.NavMeshAgent_Legacy.Warp(bear.Position - new Vector3(0, 0, 8)); }
            Run(2.5f);
        }
        Assert.Equal(expected, misses);
    }

    [Fact]
    public void A_bear_that_goes_round_strikes_also_those_at_whom_it_does_not_aim()
    {
        var bear = Meet("Bear", distance: 40);
        var other = Bring("Tusker", bear.Position - new Vector3(0, 0, 1.5f));
        bear.Squad!.Enabled = other.Squad!.Enabled = false;
        Go(bear.Position + new Vector3(0, 0, 2.5f));
        List<(bool IsSweep, bool Hurts)> blows = [];
        for (int i = 0; i < 3; i++)
        {
            float health = Wolf.DamageTaker.CurHealth;
            Assert.True(Until(bear.DamageDealer.CanAttack));
            bear.DamageDealer.Attack(other.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
            // Read right after the order, before time passes: the warning has to be there from the
            // start of the blow.
            bool isSeen = bear.DamageDealer.IsDangerForPlayer;
            Run(2.5f);
            blows.Add((isSeen, Wolf.DamageTaker.CurHealth < health));
        }
        // The first two blows are meant for the tusker alone and neither warn nor hurt the wolf;
        // the third does both.
        Assert.Equal([(false, false), (false, false), (true, true)], blows);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(120, false)]
    public void A_bite_lands_before_an_animal_and_nothing_turns_it_to_whoever_has_gone_round(float around, bool isHit)
    {
        var lynx = Meet("Lynx", distance: 2);
        // Only after the animal has aimed is its direction settled. Moving the wolf earlier would
        // just let the lynx turn along with it.
        Assert.True(Until(() => lynx.DamageDealer.HasAimed));
        float health = Wolf.DamageTaker.CurHealth;
        // Keeps the distance and changes only the angle, so that a miss at 120 degrees cannot come
        // from being out of reach. An angle of 0 leaves the wolf in place and must be a hit.
        Go(lynx.Position + Vector3.Transform(Wolf.Transform.Position - lynx.Position, Angles.FromEuler(0, around)));
        Assert.True(Until(() => !lynx.DamageDealer.HasAimed, longest: 3));
        Assert.Equal(isHit, Wolf.DamageTaker.CurHealth < health);
    }

    /// <summary>Also the strongest of a kind leave time to see what comes, and strike neither before their light is full nor long after.</summary>
    [Theory]
    [InlineData("Fox")]
    [InlineData("Lynx")]
    [InlineData("Stray")]
    [InlineData("Bear")]
    public void Whoever_runs_off_half_a_second_after_the_warning_is_missed(string kind)
    {
        var animal = Meet(kind, distance: 2, reinforce: 6);
        var threat = animal.SceneObject.Get<ForestThreat>();
        float full = 0;
        List<float> hits = [];
        // Notes for a hit how long the light had been full, or -1 if it came before the light was
        // at 0.95. The -1 fails the range check further down.
        Wolf.DamageTaker.DamageTaken += (_, _) => hits.Add(threat.Strength < 0.95f ? -1 : full);
        // Each of its blows once for one that runs, and once for one that stays.
        for (int i = 0; i < animal.DamageDealer.Blows.Length * 2; i++)
        {
            Go(animal.Position + (animal.Forward * 2));
            // Without this, wounds from earlier rounds would add up.
            Wolf.DamageTaker.HealFully();
            hits.Clear();
            Assert.True(Until(() => animal.DamageDealer.IsDangerForPlayer));
            bool stays = i >= animal.DamageDealer.Blows.Length;
            Run(0.5f);
            // Measures the time since the light became full, starting again from 0 as long as it
            // is not. A hit falls within Run, before the step is added, so it sees the value of
            // the step before.
            for (full = 0; animal.DamageDealer.IsDangerForPlayer; full = threat.Strength < 1 ? 0 : full + (1 / 30f))
            {
                if (!stays) { WolfPilot.Steer(Wolf.Transform.Position - animal.Position); }
                Run(1 / 30f);
            }
            WolfPilot.Stop();
            // Exactly one hit, at most 0.15 seconds after the light is full. In steps of 1/30 that
            // allows four (0.133) but not five (0.167).
            if (stays) { Assert.InRange(Assert.Single(hits), 0, 0.15f); }
            else { Assert.Empty(hits); }
        }
    }

    [Theory]
    [InlineData("Hare", false)]
    [InlineData("Deer", true)]
    [InlineData("Fox", true)]
    public void Also_a_great_wolf_is_warned_of_all_but_hares(string kind, bool isWarned)
    {
        var animal = Meet(kind, distance: 2);
        PlayerManager_Legacy.Required.Level = 20;
        animal.DamageDealer.Attack(Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
        // The hare attacks like the others; it is only the warning that it lacks.
        Assert.True(animal.DamageDealer.IsAttackingWithHit);
        Assert.Equal(isWarned, animal.DamageDealer.IsDangerForPlayer);
    }

    /// <summary>Bears that had lived there for long did half as much harm as boars.</summary>
    /// <param name="level">Of the wolf.</param>
    /// <param name="reinforce">How strong others have become by then.</param>
    [Theory]
    [InlineData(6, 1)]
    [InlineData(12, 4)]
    [InlineData(20, 6)]
    public void No_common_animal_strikes_as_hard_as_one_with_a_skull_over_it(int level, int reinforce)
    {
        var bear = Meet("Bear", distance: 2);
        PlayerManager_Legacy.Required.Level = level;
        // Only the boar is reinforced. The bear comes as it is, and must still strike harder.
        var boar = Bring("Boar", new Vector3(0, 0, 26), reinforce);
        // They strike when they are told to.
        bear.Squad!.Enabled = boar.Squad!.Enabled = false;
        foreach (float rivalry in (float[])[1, 3])
        {
            EnemyManager_Legacy.Required.rivalry = rivalry;
            // At least 1 more than the boar, but no more than half the wolf's full health, so that
            // one blow of the bear never takes more than that.
            Assert.InRange(WoundBy(bear), WoundBy(boar) + 1, Wolf.DamageTaker.MaxHealth / 2);
        }

        // Reads the damage from the blow that is on its way, without waiting for it to land, so
        // the wolf's health does not matter. A blow left over from the last round is cancelled
        // first, as the animal must be free to attack again.
        static float WoundBy(NPC_Legacy animal)
        {
            animal.DamageDealer.CancelAttack();
            Assert.True(Until(animal.DamageDealer.CanAttack, longest: 10));
            animal.DamageDealer.Attack(Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
            return animal.DamageDealer.DelayedHitData!.Value.damage;
        }
    }

    [Fact]
    public void Whoever_has_lost_sees_neither_blows_nor_prey_marked()
    {
        var lynx = Meet("Lynx", distance: 2);
        var threat = lynx.SceneObject.Get<ForestThreat>();
        // Both marks have to be visible first, or their absence at the end would prove nothing.
        Assert.True(Until(() => threat.Strength > 0.3f && Wolf.Opponent.Marked == lynx));
        // Meet switches this on to keep the wolf going; here the 1000 damage has to finish it.
        PlayerManager_Legacy.Required.deadpool = false;
        Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.None, 1000, null);
        // The lynx still strikes after the wolf has lost, so the marks are missing in spite of a
        // blow and not for want of one.
        Assert.True(Until(() => lynx.DamageDealer.IsDangerForPlayer, longest: 1.8f));
        Run(0.1f);
        Assert.Equal((0f, null), (threat.Strength, Wolf.Opponent.Marked));
    }

    /// <summary>
    /// Starts the world with its one home far off at z = 100, so that the animal at z = 20 is met
    /// alone. Must come before Bring, which needs the running world.
    /// </summary>
    private static NPC_Legacy Meet(string kind, float distance, int reinforce = 0)
    {
        Start([new Vector3(0, 0, 100)], static (enemies, _) => enemies.SceneObject.Add<Stumble>());
        PlayerManager_Legacy.Required.deadpool = true;
        var animal = Bring(kind, new Vector3(0, 0, 20), reinforce);
        Go(animal.Position + new Vector3(0, 0, distance));
        return animal;
    }

    /// <summary>
    /// Adds a squad of one animal and returns that animal. The squad gets a moment to appear, and
    /// the warp then puts the animal exactly on its place, because the tests rely on precise
    /// distances.
    /// </summary>
    private static NPC_Legacy Bring(string kind, Vector3 place, int reinforce = 0)
    {
        // The first of that name is the forest's own.
        var scheme = EnemyManager_Legacy.Required.Schemes.Find(scheme => scheme.Id == kind)!;
        var record = Enemies.SpawnSquad([(scheme, reinforce)], place, HabitatArea_Legacy.Instances[0], forSkirmish: false);
        Run(0.2f);
        var animal = record.spawnedObject!.AliveMembers[0];
        animal.NavMeshAgent_Legacy.Warp(place);
        return animal;
    }
}
