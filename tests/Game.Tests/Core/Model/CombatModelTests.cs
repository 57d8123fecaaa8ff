/*
 * Pins the state objects behind combat: health, life state, incapacitation and stun. The tests of
 * events subscribe to a model, write its property and compare the list of what was announced with
 * the expected one. Their common rule is that a write which changes nothing announces nothing.
 */
namespace Shoalkin.Game.Tests.Core.Model;

public class CombatModelTests : WorldTest
{
    /// <summary>
    /// Writes are clamped to 0 and the maximum, and the delta is what really changed: 80 written as
    /// 150 becomes 100, so it tells 20, not 70. Reaching the maximum also tells of a restoration,
    /// but only if the health was below it before.
    /// </summary>
    [Theory]
    [InlineData(80, 150, 100, "changed 20, restored")]
    [InlineData(30, -5, 0, "changed -30")]
    [InlineData(100, 120, 100, "")]
    [InlineData(40, 40, 40, "")]
    public void Health_stays_within_its_limits_and_tells_of_every_change(float before, float written, float after, string told)
    {
        var health = new DamageTakerModel(100) { CurHealth = before };
        var events = new List<string>();
        // The starting health is set before this subscription, so it leaves no entry in the list.
        health.HealthChanged += (_, args) => events.Add($"changed {args.healthDelta}");
        health.HealthRestored += (_, _) => events.Add("restored");

        health.CurHealth = written;

        Assert.Equal(after, health.CurHealth);
        Assert.Equal(told, string.Join(", ", events));
    }

    [Fact]
    public void A_lower_maximum_leaves_the_health_until_it_is_written()
    {
        // Lowering the maximum does not clamp the current health: 100 of 50 reads as 200 percent
        // until the next write cuts it.
        var health = new DamageTakerModel(100) { MaxHealth = 50 };
        Assert.Equal(200, health.CurHealthPerc);

        health.CurHealth = 100;
        Assert.Equal(50, health.CurHealth);

        // A maximum of 0 must give 0 percent instead of a division by zero.
        health.MaxHealth = 0;
        Assert.Equal(0, health.CurHealthPerc);
    }

    [Fact]
    public void A_life_state_is_announced_once_with_the_one_before()
    {
        var health = new DamageTakerModel(100);
        var changes = new List<(EntityLifeState, EntityLifeState)>();
        health.LifeStateChanged += (_, args) => changes.Add((args.prevState, args.newState));

        health.CurLifeState = EntityLifeState.Collapsing;
        health.CurLifeState = EntityLifeState.Collapsing;

        Assert.Equal([(EntityLifeState.Active, EntityLifeState.Collapsing)], changes);
    }

    [Fact]
    public void Who_lies_wounded_is_announced_once_and_so_is_its_recovery()
    {
        var model = new IncapacitationModel();
        var events = new List<string>();
        model.Incapacitated += (_, _) => events.Add("down");
        model.Recovered += (_, _) => events.Add("up");

        model.IsIncapacitated = true;
        model.IsIncapacitated = true;
        model.IsIncapacitated = false;

        Assert.Equal(["down", "up"], events);
    }

    [Fact]
    public void A_stun_lasts_as_long_as_its_timer()
    {
        var stun = new StunModel();
        Assert.False(stun.IsStunned);

        stun.stunTimer.Restart(2);
        Assert.True(stun.IsStunned);

        // A tick of the full duration already ends the stun; no time beyond it is needed.
        stun.stunTimer.Tick(2);
        Assert.False(stun.IsStunned);
    }
}
