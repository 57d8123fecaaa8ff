/*
 * Checks the player's bite in a running field: whom it aims at, how hard it hits, how it heals,
 * when a fight begins and ends, and how its timing fits the animation. The constructor spawns the
 * player and sets the critical chance to 0, so that damage can be foretold; tests then change
 * combatConfig as they need. Add places a creature by angle and distance from where the player
 * looks, and the frames run afterwards let the game notice it.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class PlayerAttackTests : WorldTest
{
    private static Player Player => PlayerSpawner.Player!;

    private static PlayerCombatModel Combat => Player.PlayerModel.combat;

    private static HashSet<SquadModel> SpawnedSquads => Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads;

    public PlayerAttackTests()
    {
        Field.Start(200, () => PlayerBody.AddSpawner());
        Frames(1);
        PlayerManager.Required.combatConfig.critChance.StartValue = 0;
    }

    /// <summary>
    /// The last value is the index of the expected target, or null. At 20 metres a turtle is out of
    /// reach, so the one behind is taken instead; a spouse is passed over even when it is the
    /// nearest ahead.
    /// </summary>
    [Theory]
    [InlineData("Turtle", 0, 2, "Turtle", 150, 2, 0)]
    // Straight ahead counts for more than a little nearer.
    [InlineData("Turtle", 90, 1.5f, "Turtle", 0, 2.5f, 1)]
    [InlineData("Turtle", 0, 20, "Turtle", 180, 2, 1)]
    [InlineData("Spouse", 0, 2, "Turtle", 180, 2, 1)]
    [InlineData("Spouse", 0, 2, "Turtle", 0, 20, null)]
    public void It_goes_for_whom_it_looks_at_and_can_reach(string kind, float angle, float distance, string otherKind, float otherAngle, float otherDistance, int? expected)
    {
        Npc[] others = [Add(kind, angle, distance), Add(otherKind, otherAngle, otherDistance)];
        Frames(2);
        Assert.Same(expected is { } index ? others[index].NpcModel.combat.damageTaker : null, Combat.AttackTarget);
        // Only the second creature is checked: those at 150 and 180 degrees are in the escape
        // sector, those at 0 are not.
        Assert.Equal(otherAngle > 105, Combat.escapeSectorTargets.Contains(others[1].NpcModel.combat.damageTaker));
    }

    [Theory]
    [InlineData(false, false, 40)]
    [InlineData(true, false, 20)]
    [InlineData(true, true, 151)]
    public void A_blow_from_hiding_is_twice_as_hard_and_its_harm_can_heal(bool isNoticed, bool isDeadly, float damage)
    {
        PlayerManager.Required.combatConfig.vampirism.StartValue = 50;
        // With healing over time switched off, only vampirism can raise health.
        PlayerManager.Required.combatConfig.healthRegen.StartValue = 0;
        PlayerManager.Required.combatConfig.stealthDamageMod.StartValue = 100;
        var turtle = Add("Turtle", 0, 2);
        turtle.NpcModel.combat.damageTaker.ChangeMaxHealth(150);
        // An unnoticed bite gets 100 percent on top: 20 becomes 40. A noticed one stays at 20, and
        // an instant kill deals 151, one more than the turtle's health.
        turtle.SquadModel.IsInCombat = isNoticed;
        Combat.isInstantKillReady = isDeadly;
        Combat.damageTaker.CurHealth = 50;
        DamageDealerModel.HitOccurredArgs? hit = null;
        Combat.damageDealer.HitInflicted += (_, args) => hit = args;

        Player.DamageDealer.Attack(turtle.NpcModel.combat.damageTaker, Combat.damageDealer, DamageType.Physical);
        // Stops in the frame of the hit and gives up after a second; without a hit the next line
        // throws.
        for (int i = 0; i < 60 && hit is null; i++) { Frames(1); }
        Assert.Equal(damage, hit!.Value.damageInfo.damage);
        // Half of the harm comes back, counted only up to the turtle's 150 health: 40 gives 70,
        // and 151 gives 125.
        Assert.Equal(50 + (MathF.Min(damage, 150) / 2), Combat.damageTaker.CurHealth, 0.01f);
        Assert.False(Combat.isInstantKillReady);
    }

    /// <summary>Of 300. A plain bite takes 20, and a critical one from hiding 120.</summary>
    [Theory]
    [InlineData(4, NpcRank.Simple, 1, 20, 120)]
    [InlineData(5, NpcRank.Simple, 1, 20, 66)]
    [InlineData(10, NpcRank.MiniBoss, 2, 20, 45)]
    [InlineData(10, NpcRank.Simple, 0.5f, 20, 120)]
    [InlineData(10, NpcRank.Simple, 1, 110, 110)]
    public void Later_no_lucky_bite_decides_a_fight_with_an_equal(int level, NpcRank rank, float strength, float bite, float damage)
    {
        // Critical and stealth bonuses multiply: 20 * 3 * 2 = 120. From level 5 on, an equal loses
        // at most 66 of 300, or 22 percent, and the mini-boss 45, or 15 percent. The one of
        // strength 0.5 gets no such limit, and the limit doesn't push a bite below its plain
        // damage, so 110 stays 110.
        var config = PlayerManager.Required.combatConfig;
        (config.attackPower.StartValue, config.critChance.StartValue, config.critDamage.StartValue, config.stealthDamageMod.StartValue) = (bite, 100, 200, 100);
        Player.PlayerModel.progress.level = level;
        var turtle = Add("Turtle", 0, 2);
        turtle.NpcModel.scheme = new NpcScheme("Turtle", rank, 0, strength);
        turtle.NpcModel.combat.damageTaker.ChangeMaxHealth(300);
        Player.DamageDealer.Attack(turtle.NpcModel.combat.damageTaker, Combat.damageDealer, DamageType.Physical);
        // The damage is settled when the attack starts, so no frame has to pass before it is read.
        Assert.Equal(damage, Player.DamageDealer.DelayedHitInfo!.Value.damage, 0.01f);
    }

    [Theory]
    [InlineData(PlayerCombatModel.ChangeCombatStateCause.WonFight)]
    [InlineData(PlayerCombatModel.ChangeCombatStateCause.EscapedFight)]
    [InlineData(PlayerCombatModel.ChangeCombatStateCause.Died)]
    public void A_fight_has_one_beginning_and_one_end(PlayerCombatModel.ChangeCombatStateCause end)
    {
        var news = new List<PlayerCombatModel.ChangeCombatStateCause>();
        Combat.IsInCombatStateChanged += (_, args) => news.Add(args.cause);
        var turtle = Add("Turtle", 0, 15);
        // The squad is entered among the spawned ones by hand, so that its fight counts as one the
        // player is in.
        SpawnedSquads.Add(turtle.SquadModel);
        turtle.SquadModel.IsInCombat = true;
        Frames(3);
        switch (end)
        {
            case PlayerCombatModel.ChangeCombatStateCause.WonFight: turtle.DamageTaker.Die(); break;
            case PlayerCombatModel.ChangeCombatStateCause.EscapedFight: turtle.SquadModel.IsInCombat = false; break;
            default: Player.DamageTaker.Die(); break;
        }
        Frames(3);
        // Comparing the whole list also catches a second end, such as an escape reported after a
        // win.
        Assert.Equal([PlayerCombatModel.ChangeCombatStateCause.EnteredFight, end], news);
    }

    [Theory]
    [InlineData(1, 0.35f, 1.05f)]
    [InlineData(2, 0.2f, 0.55f)]
    public void A_bite_lands_as_soon_and_as_often_whether_one_swims_or_rests(float speed, float soonest, float period)
    {
        PlayerManager.Required.combatConfig.attackSpeed.StartValue = speed;
        // At rest, on the way, just starting and just stopping.
        foreach (var (start, stop) in new[] { (1000, 1000), (0, 1000), (52, 1000), (0, 56) })
        {
            float begun = 0;
            List<float> begins = [], waits = [];
            Combat.damageDealer.AttackStarted += OnAttackStarted;
            AttackAnimationController.hitRegistrationEvent += OnHit;
            for (int frame = 0; frame < 360; frame++)
            {
                // The pairs are frames, and 1000 lies beyond the loop. 52 starts swimming 8 frames
                // before the first press, and 56 stops 4 frames before it.
                Tovik.Input.MoveInput = new Vector2(0, frame >= start && frame < stop ? 1 : 0);
                // The key is pressed in each frame from here on, so only the attack speed limits
                // how often a bite starts.
                if (frame >= 60) { Tovik.Input.OnAttack(); }
                Frames(1);
            }
            Combat.damageDealer.AttackStarted -= OnAttackStarted;
            // The event is static and would go on calling the handler of a finished round.
            AttackAnimationController.hitRegistrationEvent -= OnHit;
            Tovik.Input.MoveInput = Vector2.Zero;
            // Lets the last bite run out before the next round starts counting.
            Frames(90);

            Assert.InRange(waits.Max(), 0.1f, soonest);
            // The mean gap between starts: n starts have n - 1 gaps. It may be up to 0.06 seconds
            // shorter than the period, but not longer.
            Assert.InRange((begins[^1] - begins[0]) / (begins.Count - 1), period - 0.06f, period);

            void OnAttackStarted(object? sender, DamageDealerModel.AttackStartArgs args) => begins.Add(begun = Time.Now);
            void OnHit(Engine.Animation.Animator animator) => waits.Add(Time.Now - begun);
        }
    }

    [Fact]
    public void Whoever_is_hit_when_it_bites_does_not_flinch_before_the_bite_is_done()
    {
        var animator = Player.EngineAnimator;
        // Rounds alternate between the hit coming just before the press and just after it, both
        // within the same frame.
        for (int i = 0; i < 20; i++)
        {
            // From the frame before the press to the one after the bite has begun.
            bool isHitFirst = i % 2 == 0;
            if (isHitFirst) { animator.SetTrigger("TakeDamage"); }
            Tovik.Input.OnAttack();
            if (!isHitFirst) { animator.SetTrigger("TakeDamage"); }
            for (int frame = 0; frame < 50; frame++)
            {
                // NextState is where a transition is heading, so a flinch is caught as soon as it
                // begins to blend in.
                Frames(1);
                Assert.NotEqual("TakeDamage", animator.NextState.State?.Name);
            }
            Frames(30);
        }
    }

    /// <param name="kind">What it is.</param>
    /// <param name="angle">Degrees from where the player looks.</param>
    /// <param name="distance">Metres from the player.</param>
    private static Npc Add(string kind, float angle, float distance)
    {
        var way = Player.PlayerModel.movement.Forward.Rotate(angle, Vector3.UnitY) * distance;
        // Only a spouse gets a family member model; others are added with null.
        return Newcomer.Add(kind, Player.Transform.Position + way, member: kind == "Spouse" ? new FamilyMemberModel { scheme = FamilyMemberScheme.Spouse } : null);
    }
}
