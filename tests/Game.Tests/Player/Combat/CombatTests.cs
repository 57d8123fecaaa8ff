/*
 * Lets two Fighters meet in simulated time and checks damage, death, wounding and stuns. A test
 * calls Strike, lets frames pass with Seconds and compares Diary, the attacker's events in the
 * order they came. The constructor enters both fighters in one registry and runs a frame before
 * the test starts. The expected numbers rest on Fighter's fixed values: 50 health, and 20 attack
 * power plus 1 extra damage.
 */
namespace Shoalkin.Game.Tests;

public class CombatTests : WorldTest
{
    private readonly CombatEntityRegistry registry = new();
    private readonly Fighter attacker;
    private readonly Fighter victim;

    public CombatTests()
    {
        new SceneObject("Player manager").Add<PlayerManager>();
        attacker = new Fighter(registry);
        victim = new Fighter(registry);
        Frames(1);
    }

    /// <summary>
    /// The hit falls between 0.25 and 0.4 seconds and the end comes by 1.2. The second Strike comes
    /// while CanAttack is false and leaves no "start" in the diary.
    /// </summary>
    [Fact]
    public void A_hit_lands_at_its_moment_of_the_animation_and_the_next_attack_waits_for_the_end()
    {
        attacker.Strike(victim);
        Seconds(0.25f);
        Assert.Equal("start 21 Physical", Diary());
        Seconds(0.15f);
        Assert.Equal("start 21 Physical, hit 21", Diary());
        attacker.Strike(victim);
        Assert.False(attacker.Dealer.CanAttack);

        Seconds(0.8f);
        Assert.Equal("start 21 Physical, hit 21, finished", Diary());
        Assert.True(attacker.Dealer.CanAttack);
        Assert.Null(attacker.Attacks.curAttackDamageInfo);
    }

    [Fact]
    public void A_critical_hit_is_three_times_as_hard_and_tells_of_the_destroyed_before_the_hit()
    {
        // A chance above 100 makes the critical hit certain. The 200 percent come on top of the
        // base and the extra 1 is not multiplied: 20 * 3 + 1 = 61. The hit reports 50, because the
        // victim had no more to lose.
        attacker.Dealer.CritChance = 101;
        attacker.Strike(victim);
        Seconds(0.5f);
        Assert.Equal("start 61 Physical, Critical, destroyed, hit 50", Diary());
        Assert.Equal(EntityLifeState.Collapsing, victim.Health.CurLifeState);
    }

    [Fact]
    public void Who_dies_by_another_hand_is_not_hit_any_more_and_no_attack_on_the_dead_can_hit()
    {
        attacker.Strike(victim);
        Seconds(0.1f);
        victim.Taker.Die();
        Seconds(1.5f);
        // An attack on the dead still starts, but with 0 damage and the flag Miss, and is then
        // cancelled.
        attacker.Strike(victim);
        Seconds(0.5f);
        Assert.Equal("start 21 Physical, cancelled, finished, start 0 Miss, cancelled", Diary());
    }

    [Fact]
    public void Who_is_killed_in_the_middle_of_an_attack_does_not_hit_its_killer()
    {
        attacker.Strike(victim);
        Seconds(0.2f);
        attacker.Taker.Die();
        Seconds(2);
        Assert.Equal(50, victim.Health.CurHealth);
        Assert.Equal("start 21 Physical, cancelled, finished", Diary());
    }

    /// <summary>
    /// The attacker dies after 0.2 seconds, before the bite would land, so health stays at 50 in
    /// both rows. The lost bite counts as dodged only if the victim is out of reach by then.
    /// </summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void Whoever_has_got_away_from_a_bite_was_missed_also_if_the_attacker_dies_before_it(bool isNear, int expected)
    {
        int misses = 0;
        victim.Health.Dodged += (_, _) => misses++;
        attacker.Strike(victim);
        Seconds(0.2f);
        attacker.Dealer.IsNear = isNear;
        attacker.Taker.Die();
        Seconds(2);
        Assert.Equal((50, expected), (victim.Health.CurHealth, misses));
    }

    [Fact]
    public void An_attack_whose_animation_never_comes_ends_all_the_same()
    {
        // Without a trigger no animation starts that could report the hit or the end, so the
        // attack has to end by itself within 1.1 seconds. The bite after it proves that the dealer
        // isn't left blocked: 50 - 21 = 29.
        attacker.AttackTrigger = null;
        attacker.Strike(victim);
        Seconds(1.1f);
        Assert.Equal("start 21 Physical, cancelled, finished", Diary());
        attacker.AttackTrigger = "Bite";
        attacker.Strike(victim);
        Seconds(0.5f);
        Assert.Equal(29, victim.Health.CurHealth);
    }

    [Fact]
    public void An_attack_cut_short_still_lands_and_one_that_is_called_off_does_not()
    {
        attacker.Strike(victim);
        Seconds(0.2f);
        // Switching the animator off before the moment of the hit ends the attack state early, and
        // the hit lands then instead of being lost. CancelAttack below drops it.
        attacker.Animator.Enabled = false;
        Seconds(0.1f);
        Assert.Equal("start 21 Physical, hit 21, finished", Diary());

        attacker.Animator.Enabled = true;
        attacker.Diary.Clear();
        Seconds(1);
        attacker.Strike(victim);
        Seconds(0.1f);
        attacker.Dealer.CancelAttack();
        Seconds(1);
        Assert.Equal("start 21 Physical, cancelled, finished", Diary());
    }

    /// <summary>
    /// With the threshold at 1, a hit of 100 on 50 stops at 1, and 1.5 less 0.2 stays above it at
    /// 1.3. Once at most 1 would be left, the loss is at least 1: 1.5 hit by 0.6 ends at 0.5, and 1
    /// hit by 0.1 at 0. A damage of -10 takes 10 away.
    /// </summary>
    [Theory]
    [InlineData(50, 100, 1)]
    [InlineData(1.5f, 0.2f, 1.3f)]
    [InlineData(1.5f, 0.6f, 0.5f)]
    [InlineData(1, 0.1f, 0)]
    [InlineData(50, -10, 40)]
    public void Who_can_be_wounded_is_not_killed_by_one_hit(float health, float damage, float left)
    {
        victim.Incapacitation.CanBeIncapacitated = true;
        victim.Incapacitation.IncapacitateHealthThreshold = 1;
        victim.Health.CurHealth = health;
        var hit = new DamageInfo(damage, DamageType.Physical, attacker.Attacks, victim.Health);
        victim.Taker.TakeDamage(ref hit);
        Assert.Equal(left, victim.Health.CurHealth, 4);
        Frames(1);
        // Nothing left means dead, not incapacitated, so 0 is outside the range.
        Assert.Equal(left is > 0 and <= 1, victim.Incapacitation.IsIncapacitated);
    }

    [Fact]
    public void Death_takes_its_animation_and_its_delay_and_a_revival_in_between_lasts()
    {
        victim.Taker.Die();
        Seconds(1);
        victim.Taker.Revive();
        // Six seconds are longer than a whole death takes, so a destruction still pending from
        // before the revival would show here.
        Seconds(6);
        Assert.Equal((EntityLifeState.Active, 50), (victim.Health.CurLifeState, victim.Health.CurHealth));

        victim.Taker.Die();
        // The animation and the DeathTimeOffset of 2 seconds together end between 3.5 and 4.5
        // seconds.
        Seconds(3.5f);
        Assert.Equal(EntityLifeState.Collapsing, victim.Health.CurLifeState);
        Seconds(1);
        Assert.Equal(EntityLifeState.Destroyed, victim.Health.CurLifeState);
    }

    [Fact]
    public void A_death_that_is_left_too_early_is_reported_and_counts_all_the_same()
    {
        var errors = new List<string>();
        Log.Written += entry => errors.Add(entry.Message);
        int deaths = 0;
        DieAnimController.DyingEnded += _ => deaths++;
        victim.Taker.Die();
        Seconds(1);
        // Playing another state leaves the death state early. That raises DyingEnded at once, and
        // destruction follows after the offset of 2 seconds without a second DyingEnded.
        victim.Animator.Play("Swim");
        Assert.Equal(1, deaths);
        Assert.StartsWith("Преждевременный выход из анимации смерти (Fish). Проверить", errors[0]);
        Assert.Contains("Cur clip name = RollOver", errors);
        Seconds(2.1f);
        Assert.Equal(EntityLifeState.Destroyed, victim.Health.CurLifeState);
        Assert.Equal(1, deaths);
    }

    [Fact]
    public void A_stun_is_never_shortened_and_holds_the_next_attack_back()
    {
        int ends = 0;
        attacker.Stun.StunEnded += (_, _) => ends++;
        // Striking at nobody still starts the wait for the next attack. The stun pauses that wait,
        // so after 1.7 seconds the attacker isn't ready, though an undisturbed one is after 1.2.
        attacker.Strike(null);
        victim.Stuns.InflictStun(attacker.Health, StunModel.StunType.Standard, 2);
        Seconds(1);
        victim.Stuns.InflictStun(attacker.Health, StunModel.StunType.Standard, 0.3f);
        Assert.Equal(1, attacker.Stun.stunTimer.TimeLeft, 0.1f);
        Seconds(0.7f);
        Assert.False(attacker.Dealer.CanAttack);
        Seconds(1.5f);
        Assert.True(attacker.Dealer.CanAttack);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void Luck_stuns_nobody_again_so_soon()
    {
        int stuns = 0;
        victim.Stun.StunReceived += (_, _) => stuns++;
        victim.Health.MaxHealth = 1000;
        victim.Health.CurHealth = 1000;
        // A stun is all but certain on each hit, so only the pause after the first one can hold
        // back the next three. Health of 1000 keeps the victim alive through five bites.
        attacker.Stuns.Luck = 99.99f;
        for (int i = 0; i < 4; i++)
        {
            attacker.Strike(victim);
            Seconds(1.5f);
        }
        Assert.Equal(1, stuns);
        Seconds(4);
        attacker.Strike(victim);
        Seconds(1);
        Assert.Equal(2, stuns);
    }

    /// <summary>
    /// The world runs at 60 frames a second. Rounding keeps a product just under a whole number
    /// from losing a frame.
    /// </summary>
    private static void Seconds(float seconds) => Frames((int)MathF.Round(seconds * 60));

    private string Diary() => string.Join(", ", attacker.Diary);
}
