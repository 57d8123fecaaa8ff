/*
 * Plays out attacks, stuns and deaths between two creatures of one kind and checks when things
 * happen and in which order. Start builds the field, places wolf and prey one unit apart and lets
 * the wolf's attack events and the general kill event write to a shared diary. Tests then advance
 * the world in steps of Frame, mostly through Until, which also measures the time taken. Reading
 * the diary empties it, so each reading covers what happened since the one before. Start has to
 * run before the creatures or the diary are of use; the test with the two boars builds its own
 * clearing instead.
 */
using static DamageTaker_Legacy;

namespace Shoalkin.Game.Tests;

/// <summary>Two creatures of the older generation, face to face.</summary>
public class OlderFightTests : WorldTest
{
    private const float Frame = 0.05f;

    private readonly List<string> diary = [];
    private NPC_Legacy wolf = null!;
    private NPC_Legacy prey = null!;

    /// <summary>
    /// Seconds from the start of an attack to its blow: the tuned percentage of the attack
    /// animation's length.
    /// </summary>
    private static float HitMoment => PlayerManager.Required.combatConfig.hitRegistrationAnimPerc / 100 * OlderCreature.AttackSeconds;

    private void Start(EnemyRank rank = EnemyRank.Simple)
    {
        // Assigned inside the callback, while the field is being set up, and needed afterwards for
        // both creatures.
        EnemyScheme kind = null!;
        Field.Start(50, () => kind = OlderCreature.AddKind("Wolf", rank));
        OlderCreature.AddSpawner();
        OlderCreature.AddPlayer(new Vector3(0, 0, 20));
        new SceneObject("Post").Add<BossSpawnPoint>();
        wolf = OlderCreature.Add(kind, Vector3.Zero);
        prey = OlderCreature.Add(kind, new Vector3(0, 0, 1));
        // One frame passes before the handlers are attached, so the diary begins with creatures
        // that are already in the world.
        Frames(1);
        wolf.DamageDealer.AttackEnded += () => diary.Add("end");
        wolf.DamageDealer.DelayedHitCanceled += (_, _) => diary.Add("cancelled");
        wolf.DamageDealer.HitOccured += (_, _) => diary.Add("hit");
        // Unlike the handlers above, this one is not tied to the wolf: it also records a kill by
        // the prey.
        DamageDealer_Legacy.Killed += (_, _) => diary.Add("kill");
    }

    private void Attack() => wolf.DamageDealer.Attack(prey.DamageTaker, DamageTypes.Physical);

    private static void EndFight(Squad_Legacy squad)
    {
        // The squad is put into combat first, so that leaving it for patrol counts as the end of a
        // fight even if none was going on.
        squad.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
        squad.ChangeState(new SquadPatrolState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
    }

    private string Diary()
    {
        string text = string.Join(", ", diary);
        diary.Clear();
        return text;
    }

    /// <summary>Seconds until something is so.</summary>
    private static float Until(Func<bool> isSo)
    {
        // Advances the world as it waits. The result is 0 if the condition already holds and about
        // 10 if it never comes true, so a caller that compares times also notices a timeout.
        float time = 0;
        for (; !isSo() && time < 10; time += Frame) { Frames(1, Frame); }
        return time;
    }

    [Fact]
    public void A_hit_lands_at_its_moment_and_the_next_attack_waits_for_the_pause()
    {
        Start();
        Attack();
        // Time moves in steps of 0.05 seconds, so the moment can be met only to within a step or
        // so.
        Assert.Equal(HitMoment, Until(() => prey.DamageTaker.CurHealth < 100), Frame * 1.5f);
        Assert.Equal(67, prey.DamageTaker.CurHealth);
        // Comes too early and is ignored; otherwise the diary would hold more than the one hit.
        Attack();
        Assert.Equal("hit", Diary());
        // Two seconds between attacks are more than the animation takes.
        Assert.Equal(2 - HitMoment, Until(wolf.DamageDealer.CanAttack), Frame * 2.5f);
        Assert.Equal("end", Diary());
    }

    [Theory]
    [InlineData("target dies", "cancelled, kill, end")]
    [InlineData("target goes", "cancelled, end")]
    [InlineData("attacker is stunned", "cancelled, end")]
    [InlineData("attacker dies", "cancelled, end")]
    [InlineData("attacker leaves the fight", "cancelled, end")]
    [InlineData("attacker is put away", "cancelled, end")]
    [InlineData("animation never comes", "cancelled, end")]
    public void Much_can_happen_before_a_hit_lands(string what, string expected)
    {
        Start();
        // Has to happen before the attack, which then gets no animation to report its hit or its
        // end.
        if (what == "animation never comes") { wolf.Animator!.Controller = null; }
        Attack();
        // A tenth of a second: the attack has begun, but its blow has not landed.
        Frames(2, Frame);
        switch (what)
        {
            // The prey deals the damage to itself, so the kill in the diary is not the wolf's
            // blow.
            case "target dies": prey.DamageDealer.DealDamage(prey.DamageTaker, DamageTypes.Fire, 1000, DamageCause.AttackedByOther); break;
            case "target goes": prey.SceneObject.Destroy(); break;
            case "attacker is stunned": prey.StunController.Stun(wolf.DamageTaker, false, 0.5f); break;
            case "attacker dies": wolf.DamageTaker.Die(true); break;
            case "attacker leaves the fight": EndFight(wolf.Squad!); break;
            case "attacker is put away": wolf.SceneObject.SetActive(false); break;
        }
        // Four seconds, twice the pause between attacks, so that a blow which was merely late
        // would show up.
        Frames(80, Frame);
        Assert.Equal(expected, Diary());
        // An ordinary hit would leave 67, so 100 or 0 proves that the blow never landed.
        Assert.True(!prey.Exists() || prey.DamageTaker.CurHealth is 100 or 0);
        if (what == "animation never comes")
        {
            // Even without an animation the attacker must not stay stuck in its first attack.
            Attack();
            Assert.True(wolf.DamageDealer.IsAttackingWithHit);
        }
    }

    [Fact]
    public void A_fight_to_the_death_leaves_a_body_that_sinks_and_a_creature_for_another_life()
    {
        Start();
        var lives = new List<LifeState>();
        prey.DamageTaker.changeLifeStateEvent += (_, state) => lives.Add(state);
        var ownMaterial = prey.MeshRenderer.Material;
        // At 33 a blow the prey goes from 80 to 47 to 14 and dies of the third. Regeneration is
        // off so that these sums hold.
        prey.DamageTaker.SetupCurHealth(80);
        NPCManager_Legacy.Required.HealthRegen = 0;
        while (prey.DamageTaker.IsAlive)
        {
            Attack();
            prey.DamageDealer.Attack(wolf.DamageTaker, DamageTypes.Physical);
            Frames(1, Frame);
        }
        // The last "end" is missing because the loop stops at the killing blow, before that
        // attack's animation is over.
        Assert.Equal("hit, end, hit, end, hit, kill", Diary());
        // The blow that the prey had begun dies with it.
        Frames(40, Frame / 4);
        // The prey landed two blows, 100 - 2 * 33 = 34; its third was cancelled by its death.
        Assert.Equal((34, LifeState.Alive), (MathF.Round(wolf.DamageTaker.CurHealth), wolf.DamageTaker.CurLifeState));
        // The 40 quarter frames above used up ten frames, half a second, of the dying.
        Assert.Equal(OlderCreature.DeathSeconds - (10 * Frame), Until(() => prey.DamageTaker.CurLifeState == LifeState.Dead), Frame * 2.5f);
        Assert.Equal([LifeState.Dying, LifeState.Dead], lives);

        FoodManager_Legacy.Required.DropUnspawnTime = 2;
        NPCDeadBody? gone = null;
        var body = OlderCreature.LeaveBody(prey, unspawned => gone = unspawned);
        Assert.Equal(("Die", EnemyManager_Legacy.Required.deathEmissionColor), (body.DieTrigger, body.MeshRenderer.Material.Color));
        var mesh = body.MeshRenderer.Mesh!;
        Assert.Equal(prey.MeshRenderer.WorldBounds.Center, body.MeshRenderer.WorldBounds.Center);
        prey.StateController.Unspawn();
        prey.SceneObject.SetActive(false);

        var place = body.Transform.Position;
        // 1.9 seconds, just short of the 2 after which the body begins to sink. The rest is
        // covered by the tolerance on the burying time below.
        Frames(38, Frame);
        Assert.Equal(place, body.Transform.Position);
        Assert.Equal(EnemyManager_Legacy.Required.buryTime, Until(() => gone == body), 0.3f);
        Assert.Equal(place.Y - 0.8f, body.Transform.Position.Y, 0.01f);
        // The body's mesh has to be given back once the body is gone.
        Assert.True(mesh.IsReleased);

        // In its next life it wears its own colour, and the end of its old death does not matter.
        prey.SceneObject.SetActive(true);
        OlderCreature.Spawn(prey, prey.EnemyScheme!);
        Frames(60);
        Assert.Equal((LifeState.Alive, 100, ownMaterial), (prey.DamageTaker.CurLifeState, prey.DamageTaker.CurHealth, prey.MeshRenderer.Material));
    }

    [Fact]
    public void Whoever_dies_on_a_dead_body_comes_to_lie_beside_it()
    {
        Clearing.Start(fill: static () => new SceneObject("Enemies").Add<EnemySpawner_Legacy>());
        // The two places are about 0.22 apart, so the second boar would lie on the first if
        // nothing moved it.
        var first = Kill(new Vector3(0, 0, 5));
        var second = Kill(new Vector3(0.2f, 0, 5.1f));
        BodyStick.WayBetween(first.MeshRenderer, second.MeshRenderer, out float gap);
        // A slightly negative gap lets the bodies overlap a little; the upper limit keeps the
        // second close by.
        Assert.InRange(gap, -0.1f, 0.3f);

        static NPCDeadBody Kill(Vector3 place)
        {
            var boar = OlderCreature.AddFighter("Boar", place);
            Frames(5);
            boar.DamageTaker.Die(true);
            Assert.InRange(Until(() => boar.DamageTaker.CurLifeState == LifeState.Dead), 0.5f, 5);
            var body = OlderCreature.LeaveBody(boar, static _ => { });
            boar.SceneObject.SetActive(false);
            return body;
        }
    }

    [Fact]
    public void Whoever_comes_back_while_it_dies_does_not_die_later()
    {
        Start();
        prey.DamageTaker.Die(true);
        // A quarter of a second into the dying, before it has become Dead.
        Frames(5, Frame);
        prey.DamageTaker.Respawn();
        Frames(60, Frame);
        Assert.Equal(LifeState.Alive, prey.DamageTaker.CurLifeState);
    }

    [Fact]
    public void A_longer_stun_takes_the_place_of_a_shorter_one_and_ends_with_the_fight()
    {
        Start();
        var stun = prey.StunController;
        var received = new List<StunController_Legacy.StunEventArgs>();
        stun.GotStunned += (_, args) => received.Add(args);
        stun.StunEnded += (_, _) => diary.Add("awake");

        wolf.StunController.Stun(prey.DamageTaker, false, 1);
        Frames(4, Frame);
        Assert.True(prey.Animator!.GetBool("IsStunned"));
        // About 0.8 seconds of the first stun are left, so 0.5 would shorten it and is dropped
        // without an event.
        wolf.StunController.Stun(prey.DamageTaker, false, 0.5f);
        Assert.Single(received);
        // One second outlasts the 0.8 remaining and replaces them. The stun is not announced as
        // ended in between, so "awake" appears once for both.
        wolf.StunController.Stun(prey.DamageTaker, true, 1);
        Assert.Equal((true, true, true), (received[1].wasAlreadyStunned, received[1].isMiniStun, stun.IsMiniStunned));
        Assert.Equal(1, Until(() => !stun.IsStunned), Frame * 1.5f);

        // It lives on with another squad: only that one's fights matter.
        var former = prey.Squad!;
        prey.StateController.Unspawn();
        OlderCreature.Spawn(prey, prey.EnemyScheme!);
        wolf.StunController.Stun(prey.DamageTaker, false, 5);
        // The stun now depends on the new squad, so the end of the former one's fight must leave
        // it alone.
        EndFight(former);
        Assert.Equal(("awake", true), (Diary(), stun.IsStunned));
        EndFight(prey.Squad!);
        Assert.Equal(("awake", false), (Diary(), stun.IsStunned));

        wolf.StunController.Stun(prey.DamageTaker, false, 5);
        prey.DamageTaker.Die(true);
        // A dying creature takes no new stun: the one "awake" comes from death ending the stun
        // before.
        wolf.StunController.Stun(prey.DamageTaker, false, 5);
        Assert.Equal(("awake", false), (Diary(), stun.IsStunned));
    }

    [Fact]
    public void A_champion_is_stunned_for_half_as_long_and_not_again_at_once()
    {
        Start(EnemyRank.MiniBoss);
        var stun = prey.StunController;
        wolf.StunController.Stun(prey.DamageTaker, false, 2);
        Assert.Equal(1, Until(() => !stun.IsStunned), Frame * 1.5f);
        // Tries again in every frame. Refused attempts must not prolong the immunity, or the wait
        // would run to its limit of 10.
        Assert.InRange(Until(() => TryStun()), 5, 7);

        bool TryStun()
        {
            wolf.StunController.Stun(prey.DamageTaker, false, 2);
            return stun.IsStunned;
        }
    }

    [Fact]
    public void Whoever_stuns_the_player_may_be_stunned_in_return()
    {
        Start();
        var player = PlayerSpawner_Legacy.Player!;
        var stun = player.StunController;
        stun.Initialize();
        var tuning = PlayerManager_Legacy.Required;
        // Raised so far that the test can count on the stun being returned.
        tuning.counterMiniStunChance.StartValue = 101;

        wolf.StunController.Stun(player.DamageTaker, false, 1);
        // No frame has passed yet, so the wolf's stun still has its full duration.
        Assert.Equal((true, true, tuning.miniStunDuration), (stun.IsStunned, wolf.StunController.IsMiniStunned, wolf.StunController.StunTimer.TimeLeft));
        // Immunity ends a stun that is already running, from the next frame on.
        tuning.stunImmunity = true;
        Frames(1);
        Assert.False(stun.IsStunned);
    }

    [Fact]
    public void A_boss_gives_up_before_it_dies()
    {
        Start(EnemyRank.Boss);
        NPCDamageTaker_Legacy.SurrenderHealthReached += (_, args) => diary.Add(args.npc == prey ? "surrender" : "who?");
        Hit(60);
        Assert.Equal(("", 40), (Diary(), prey.DamageTaker.CurHealth));
        Hit(60);
        // A boss that has surrendered loses no more health to this blow and does not announce its
        // surrender again.
        Hit(60);
        Assert.Equal(("surrender", true, LifeState.Alive), (Diary(), prey.DamageTaker.HasReachedSurrenderHealth, prey.DamageTaker.CurLifeState));
        Assert.Equal(5, prey.DamageTaker.CurHealth, 0.001f);

        // The last one is held just above nothing until it has gone where it will die.
        EnemyManager_Legacy.Required.curBossNumber = EnemySpawner_Legacy.Required.bossCount;
        prey.Squad!.ChangeState(new BossIdleState(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
        Hit(60);
        Assert.Equal(("surrender", LifeState.Alive), (Diary(), prey.DamageTaker.CurLifeState));
        // There is no such place here, so it dies where it is.
        Assert.IsType<BossDeathState>(prey.Squad.CurrentState);
        Until(() =>
        {
            // The state is updated by hand on top of the frames that Until runs, until the boss is
            // ready; before that, a blow cannot kill it.
            prey.Squad.CurrentState!.Update(Frame, Time.Now);
            return prey.Squad.CurrentState is BossDeathState { IsReadyToDie: true };
        });
        Hit(60);
        Assert.Equal(LifeState.Dying, prey.DamageTaker.CurLifeState);

        void Hit(float damage) => wolf.DamageDealer.DealDamage(prey.DamageTaker, DamageTypes.Physical, damage, DamageCause.AttackedByOther);
    }
}
