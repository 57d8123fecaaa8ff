using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

/// <summary>Whom the player's wolf gets at with its teeth.</summary>
public class WolfBiteTests : WorldTest
{
    private static Player_Legacy Wolf => Clearing.Wolf;

    /// <param name="kind">Who stands there.</param>
    /// <param name="angle">Degrees to the right of where the wolf looks.</param>
    [Theory]
    [InlineData("Fox", 0)]
    [InlineData("Fox", -90)]
    [InlineData("Fox", 180)]
    [InlineData("Hare", 90)]
    [InlineData("Hare", 180)]
    [InlineData("Bear", 150)]
    public void Whoever_can_bite_it_is_bitten_back(string kind, float angle)
    {
        var foe = Meet(kind);
        float reach = foe.DamageDealer.AttackRange + FollowedPlayer.Radius + foe.StateController.ScaledNavAgentRadius;
        var (aside, ahead) = MathF.SinCos(angle * Angles.ToRadians);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + (new Vector3(aside, 0, ahead) * reach * 0.97f);

        Keys.Press(KeyCode.F);
        Frames(150);
        Assert.True(foe.DamageTaker.CurHealth < foe.DamageTaker.MaxHealth);
        Assert.True(Angles.Between(Wolf.Movement.Forward, (foe.Position - Wolf.Transform.Position) with { Y = 0 }) < 20);
    }

    /// <param name="angle">Degrees to the right, where somebody stands who knows nothing of the wolf.</param>
    /// <param name="distance">Metres.</param>
    [Theory]
    [InlineData(10, 15, true)]
    [InlineData(-80, 6.5f, true)]
    [InlineData(35, 15, true)]
    [InlineData(10, 33, false)]
    // It stood there and bit the air.
    [InlineData(100, 9, true)]
    [InlineData(170, 6.5f, true)]
    [InlineData(170, 14, true)]
    [InlineData(170, 21, false)]
    // It ran to a champion at the edge of the picture.
    [InlineData(35, 15, false, "Bear")]
    [InlineData(10, 15, true, "Bear")]
    public void A_held_key_leads_to_whom_one_sees_or_else_to_whoever_is_near(float angle, float distance, bool comes, string kind = "Goat")
    {
        var foe = Meet(kind);
        foe.Transform.Position = Vector3.UnitZ.Rotate(angle, Vector3.UnitY) * distance;
        foe.Transform.Rotation = Angles.Look(foe.Transform.Position);
        Frames(2);
        Keys.Press(KeyCode.F);
        Frames(240);
        Assert.Equal(comes, foe.DamageTaker.CurHealth < foe.DamageTaker.MaxHealth);
    }

    /// <summary>Bodies are used again and again.</summary>
    [Fact]
    public void Whoever_comes_in_the_body_of_its_last_victim_is_a_stranger()
    {
        var victim = Meet("Boar");
        BeginFight(victim);
        victim.Transform.Position = PlaceAt(0, 1.8f);
        Frames(10);
        Press(KeyCode.F, 6, after: 60);
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcUnspawned", victim);
        OlderCreature.Spawn(victim, victim.EnemyScheme);
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", victim);
        BeginFight(victim);
        victim.Transform.Position = PlaceAt(0, 9);
        var near = Add("Boar", PlaceAt(0, 1.8f));
        BeginFight(near);
        Frames(2);
        Assert.Equal(near, Wolf.Opponent.Marked);
    }

    /// <summary>It ran thirty metres to a boar, past two strays at its heels.</summary>
    [Fact]
    public void Whoever_stands_at_its_heels_comes_before_whoever_is_far_ahead()
    {
        var near = Meet("Goat");
        near.Transform.Position = new Vector3(0, 0, -4);
        near.Transform.Rotation = Angles.FromEuler(0, 180);
        var far = Add("Goat", new Vector3(0, 0, 25));
        Frames(2);
        Keys.Press(KeyCode.F);
        Frames(120);
        Assert.Equal((true, false), (near.DamageTaker.CurHealth < near.DamageTaker.MaxHealth, far.DamageTaker.CurHealth < far.DamageTaker.MaxHealth));
    }

    /// <param name="isSeen">Somebody else is ahead.</param>
    /// <param name="isSteered">The player also holds the key to run on.</param>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Nobody_turns_round_for_whom_it_does_not_see_if_it_sees_another_or_runs_on(bool isSeen, bool isSteered)
    {
        var hare = Meet("Hare");
        hare.Transform.Position = new Vector3(0, 0, -6);
        if (isSeen) { Add("Goat", new Vector3(0, 0, 12)); }
        if (isSteered) { Keys.Press(KeyCode.W); }
        Frames(10);
        Keys.Press(KeyCode.F);
        Frames(60);
        Assert.True(Wolf.Transform.Position.Z > 3);
    }

    /// <param name="distance">To somebody who begins to fight while the wolf runs after its prey, metres.</param>
    /// <param name="isPreyLeft">It turns to the other.</param>
    [Theory]
    [InlineData(18, false)]
    [InlineData(14, true)]
    [InlineData(-3, true)]
    [InlineData(14, true, "Boar")]
    public void Only_who_is_about_as_near_as_its_prey_keeps_it_from_that(float distance, bool isPreyLeft, string kind = "Hare")
    {
        var prey = Meet(kind);
        prey.Transform.Position = new Vector3(0, 0, 12);
        var other = Add("Boar", new Vector3(0, 0, distance));
        other.Transform.Rotation = Quaternion.Identity;
        Frames(2);
        Keys.Press(KeyCode.F);
        Frames(20);
        BeginFight(other);
        Frames(5);
        Assert.Equal(isPreyLeft ? other : prey, Wolf.Opponent.Marked);
    }

    /// <param name="heading">Of the wolf, degrees to the right of where the player looks.</param>
    /// <param name="distance">To the one in the middle of the picture, metres.</param>
    /// <param name="otherAngle">Degrees to the right, where the other stands.</param>
    /// <param name="otherDistance">Metres.</param>
    [Theory]
    [InlineData(0, 14, -22, 12)]
    // Right before its nose.
    [InlineData(-50, 6, -35, 8)]
    public void Of_two_that_know_nothing_of_it_the_one_in_the_middle_is_meant(float heading, float distance, float otherAngle, float otherDistance)
    {
        var foe = Meet("Goat");
        Wolf.Movement.TeleportAndGround(Wolf.Transform.Position, Angles.FromEuler(0, heading));
        var other = Add("Boar", Vector3.UnitZ.Rotate(otherAngle, Vector3.UnitY) * otherDistance);
        (foe.Transform.Position, foe.Transform.Rotation) = (new Vector3(0, 0, distance), Quaternion.Identity);
        other.Transform.Rotation = Quaternion.Identity;
        Frames(2);
        Keys.Press(KeyCode.F);
        Frames(10);
        Assert.Equal(foe, Wolf.Opponent.Marked);
    }

    /// <summary>It has run up to somebody and bitten: no more than its muzzle is in the other's fur.</summary>
    [Theory]
    [InlineData("Fox", 0)]
    [InlineData("Boar", 0)]
    [InlineData("Boar", 90)]
    [InlineData("Goat", -90)]
    public void Its_teeth_reach_the_fur_and_its_chest_stays_out_of_it(string kind, float turn)
    {
        var foe = Meet(kind);
        (foe.Transform.Position, foe.Transform.Rotation) = (new Vector3(0, 0, 3), Angles.FromEuler(0, turn));
        Keys.Press(KeyCode.F);
        Frames(150);
        Assert.True(foe.DamageTaker.CurHealth < foe.DamageTaker.MaxHealth);
        var chest = (Wolf.Transform.Position + (Wolf.Movement.Forward * 0.6f)) with { Y = foe.MeshRenderer.WorldBounds.Center.Y };
        float gap = (BodyStick.WayFrom(foe.MeshRenderer, chest, out float girth) with { Y = 0 }).Length() - girth;
        Assert.InRange(gap, 0, 0.7f);
    }

    /// <param name="distance">To the enemy at the tail of a wolf that has just darted off, metres.</param>
    /// <param name="isStillRunning">The player presses the key before it lets go of the other.</param>
    [Theory]
    [InlineData(1.2f, false)]
    [InlineData(2.5f, false)]
    [InlineData(3.8f, false)]
    [InlineData(7.5f, false)]
    [InlineData(15, false)]
    [InlineData(1.2f, true)]
    [InlineData(2.5f, true)]
    public void Whoever_fights_it_is_bitten_though_the_wolf_runs_the_other_way(float distance, bool isStillRunning)
    {
        var foe = Meet("Fox");
        BeginFight(foe);
        Keys.Press(KeyCode.W);
        Frames(40);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } - (Wolf.Movement.Forward * distance);
        if (!isStillRunning) { Keys.Release(KeyCode.W); }
        Keys.Press(KeyCode.F);
        Frames(240);
        Assert.True(foe.DamageTaker.CurHealth < foe.DamageTaker.MaxHealth);
    }

    /// <param name="kind">Who else is there.</param>
    /// <param name="goesToOther">It does not only run past it.</param>
    /// <param name="isLeft">The first one.</param>
    [Theory]
    [InlineData("Fox", false, false)]
    [InlineData("Fox", true, true)]
    // Whoever dodges a boar may well end beside a hare.
    [InlineData("Hare", true, false)]
    public void After_darting_off_it_fights_on_with_the_same_unless_it_goes_up_to_another(string kind, bool goesToOther, bool isLeft)
    {
        var foe = Meet("Boar");
        var other = Add(kind, new Vector3(0, 0, -6));
        BeginFight(foe);
        BeginFight(other);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.5f);
        Keys.Press(KeyCode.F);
        for (int i = 0; i < 150 && foe.DamageTaker.CurHealthPerc > 99; i++) { Frames(1); }
        Keys.Release(KeyCode.F);
        for (int i = 0; i < 60 && (goesToOther ? !Wolf.DamageDealer.HasAttackTarget || i < 20 : i < 18); i++)
        {
            WolfPilot.Steer(other.Position - Wolf.Transform.Position);
            Frames(1);
        }
        WolfPilot.Stop();
        float health = foe.DamageTaker.CurHealth;
        Keys.Press(KeyCode.F);
        Frames(150);
        Assert.Equal((!isLeft, isLeft), (foe.DamageTaker.CurHealth < health, other.DamageTaker.CurHealth < other.DamageTaker.MaxHealth));
    }

    /// <summary>Also while the wolf turns on its way, and another comes to stand straighter ahead or nearer.</summary>
    /// <param name="angle">Degrees to the right, where the one stands that it means.</param>
    /// <param name="distance">Metres.</param>
    /// <param name="otherAngle">Of another.</param>
    /// <param name="otherDistance">Metres.</param>
    [Theory]
    [InlineData(-2, 4.8f, -36, 3.6f)]
    [InlineData(7, 8.6f, 23, 3.6f)]
    [InlineData(-7, 7, -27, 3.2f)]
    // The other is too far off to be bitten.
    [InlineData(33, 4, 0, 15)]
    // It ran past who stood near, only more to the side.
    [InlineData(45, 6, 0, 18)]
    [InlineData(-53, 6.6f, -37, 7.9f)]
    public void Whoever_wears_the_mark_is_bitten(float angle, float distance, float otherAngle, float otherDistance)
    {
        var goat = Meet("Goat");
        var lynx = Add("Lynx", PlaceAt(otherAngle, otherDistance));
        goat.Transform.Position = PlaceAt(angle, distance);
        Frames(2);
        Keys.Press(KeyCode.F);
        for (int i = 0; i < 240 && goat.DamageTaker.CurHealthPerc > 99; i++)
        {
            Assert.Equal(goat, Wolf.Opponent.Marked);
            Frames(1);
        }
        Assert.Equal((true, false), (goat.DamageTaker.CurHealthPerc < 99, lynx.DamageTaker.CurHealthPerc < 99));
    }

    /// <param name="distance">To a goat ahead, while a lynx fights at the wolf's tail.</param>
    /// <param name="isFighting">The goat has seen the wolf, too.</param>
    [Theory]
    [InlineData(14, true)]
    [InlineData(4, false)]
    public void In_a_fight_one_key_leads_to_nobody_farther_away(float distance, bool isFighting)
    {
        var lynx = Meet("Lynx");
        var goat = Add("Goat", new Vector3(0, 0, distance));
        BeginFight(lynx);
        if (isFighting) { BeginFight(goat); }
        lynx.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(1, 0, -3);
        Frames(2);
        Keys.Press(KeyCode.F);
        Frames(150);
        Assert.True(lynx.DamageTaker.CurHealth < lynx.DamageTaker.MaxHealth);
        Assert.Equal(goat.DamageTaker.MaxHealth, goat.DamageTaker.CurHealth);
    }

    /// <param name="isPushed">The player also holds the key to run.</param>
    /// <param name="hareX">Where the hare sits, metres to the right.</param>
    /// <param name="hareZ">Metres ahead.</param>
    /// <param name="distance">To the boar, metres ahead.</param>
    [Theory]
    [InlineData(false, -3, 5, 6)]
    [InlineData(true, -3, 5, 6)]
    // Right before its teeth.
    [InlineData(false, 0, 1.5f, 6)]
    [InlineData(false, -3, 1.5f, 14)]
    public void Between_a_hare_and_a_boar_it_goes_straight_for_the_boar(bool isPushed, float hareX, float hareZ, float distance)
    {
        var hare = Meet("Hare");
        var boar = Add("Boar", new Vector3(5, 0, distance));
        BeginFight(hare);
        BeginFight(boar);
        hare.Transform.Position = new Vector3(hareX, 0, hareZ);
        if (isPushed) { Keys.Press(KeyCode.W); }
        Frames(20);
        var chosen = new List<NPC_Legacy?>();
        Keys.Press(KeyCode.F);
        for (int i = 0; i < 240 && boar.DamageTaker.CurHealthPerc > 99; i++)
        {
            Frames(1);
            if (chosen.Count == 0 || chosen[^1] != Wolf.Opponent.Marked) { chosen.Add(Wolf.Opponent.Marked); }
        }
        Assert.Equal([boar], chosen);
        Assert.InRange(boar.DamageTaker.CurHealthPerc, 0, 99);
    }

    [Fact]
    public void A_hare_that_fights_aside_keeps_it_from_nobody_before_its_nose()
    {
        var hare = Meet("Hare");
        var bear = Add("Bear", new Vector3(0, 0, 4));
        BeginFight(hare);
        hare.Transform.Position = new Vector3(7, 0, 9);
        bear.Transform.Rotation = Quaternion.Identity;
        Frames(2);
        Keys.Press(KeyCode.F);
        Frames(10);
        Assert.Equal(bear, Wolf.Opponent.Marked);
    }

    /// <param name="hasBitten">The wolf has fought with the hare before.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void On_its_way_to_a_bear_it_does_not_turn_round_for_a_hare(bool hasBitten)
    {
        var hare = Meet("Hare");
        var bear = Add("Bear", new Vector3(0, 0, 22));
        BeginFight(hare);
        if (hasBitten)
        {
            hare.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.2f);
            Press(KeyCode.F, 60, after: 0);
        }
        hare.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(1, 0, -4);
        for (int i = 0; i < 90; i++)
        {
            WolfPilot.Steer(bear.Position - Wolf.Transform.Position);
            if (i == 30) { Keys.Press(KeyCode.F); }
            Frames(1);
        }
        Assert.InRange(Vector3.Distance(bear.Position, Wolf.Transform.Position), 0, 15);
    }

    /// <param name="radius">Of the trunk between the two, metres.</param>
    /// <param name="behind">How far behind it the enemy stands.</param>
    /// <param name="aside">How far to its side.</param>
    [Theory]
    [InlineData(0.25f, 0.7f, 0)]
    [InlineData(0.5f, 0.6f, 0)]
    [InlineData(0.5f, 3, 0.3f)]
    [InlineData(1, 0.6f, 0)]
    [InlineData(1.4f, 0.6f, -0.4f)]
    public void One_key_takes_it_round_a_tree_to_whom_it_bites(float radius, float behind, float aside)
    {
        var foe = Meet("Fox", trunk: radius);
        BeginFight(foe);
        foe.Transform.Position = new Vector3(aside, 0, 2 + (2 * radius) + behind);
        var hits = new List<bool>();
        Wolf.DamageDealer.HitOccured += (_, _) =>
        {
            var start = Wolf.Transform.Position + Vector3.UnitY;
            hits.Add(Physics.CastRay(start, foe.Position + Vector3.UnitY - start, Vector3.Distance(start, foe.Position), LayerMask.Of(Layers.Obstacle), out _));
        };
        Keys.Press(KeyCode.F);
        int frames = 0;
        for (; frames < 400 && hits.Count == 0; frames++) { Frames(1); }
        Assert.Equal([false], hits);
        Assert.InRange(frames, 0, 180);
    }

    /// <summary>Both ways aside were shut as well, and it trod on the spot for as long as the key was held.</summary>
    [Fact]
    public void One_key_takes_it_back_out_from_between_young_trees()
    {
        Clearing.Start(fill: static () =>
        {
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>().SceneObject.Add<Stumble>();
            AddTrunk(new Vector3(-0.52f, 0, 2.16f), 0.12f);
            AddTrunk(new Vector3(0.4f, 0, 2.36f), 0.12f);
            AddTrunk(new Vector3(-0.42f, 0, 1.25f), 0.12f);
            AddTrunk(new Vector3(0.59f, 0, 1.87f), 0.12f);
        });
        var foe = Add("Fox", new Vector3(0, 0, 6));
        BeginFight(foe);
        foe.Transform.Position = new Vector3(0, 0, 6);
        int hits = 0;
        Wolf.DamageDealer.HitOccured += (_, _) => hits++;
        Keys.Press(KeyCode.F);
        for (int i = 0; i < 300 && hits == 0; i++) { Frames(1); }
        Assert.Equal(1, hits);
    }

    /// <summary>It trod on the spot before those that lie a little higher, as on a slope.</summary>
    [Fact]
    public void One_key_takes_it_over_a_fallen_tree()
    {
        var foe = Meet("Fox");
        var tree = new SceneObject("Fallen tree") { Layer = Layers.Obstacle, Transform = { Position = new Vector3(0, 0.5f, 4), Rotation = Angles.FromEuler(0, 0, 90) } };
        tree.Add(new CapsuleCollider { Radius = 0.45f, Height = 12 });
        BeginFight(foe);
        foe.Transform.Position = new Vector3(0, 0, 7);
        Keys.Press(KeyCode.F);
        for (int i = 0; i < 240 && foe.DamageTaker.CurHealth == foe.DamageTaker.MaxHealth; i++) { Frames(1); }
        Assert.InRange(foe.DamageTaker.CurHealthPerc, 0, 99.9f);
    }

    /// <param name="key">What the player does as soon as it has seen the enemy draw back.</param>
    [Theory]
    [InlineData(null, true)]
    [InlineData(KeyCode.S, false)]
    [InlineData(KeyCode.Space, false)]
    public void A_blow_misses_who_runs_or_leaps(KeyCode? key, bool isHit)
    {
        var foe = Meet("Boar");
        BeginFight(foe);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.5f);
        Frames(10);
        foe.DamageDealer.Attack(Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
        Frames(27);
        if (key is { } escape) { Keys.Press(escape); }
        Frames(60);
        Assert.Equal(isHit, Wolf.DamageTaker.CurHealth < Wolf.DamageTaker.MaxHealth);
        // Now it can be bitten.
        Assert.Equal(!isHit, foe.StunController.IsStunned);
    }

    /// <param name="hasDodged">The player has run out of its mark before it holds the key to bite.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void One_key_leads_nobody_back_into_a_blow_that_it_has_dodged(bool hasDodged)
    {
        var foe = Meet("Bear");
        BeginFight(foe);
        foe.Transform.SetPose(Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.8f), Angles.FromEuler(0, 180));
        Frames(10);
        foe.DamageDealer.Attack(Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
        if (hasDodged)
        {
            Keys.Press(KeyCode.S);
            for (int i = 0; i < 60 && foe.DamageDealer.StillReaches(Wolf.DamageTaker); i++) { Frames(1); }
            Keys.Release(KeyCode.S);
        }
        Keys.Press(KeyCode.F);
        while (foe.DamageDealer.IsAttackingWithHit) { Frames(1); }
        Assert.Equal(!hasDodged, Wolf.DamageTaker.CurHealth < Wolf.DamageTaker.MaxHealth);
        // Then it goes on.
        Frames(120);
        Assert.True(foe.DamageTaker.CurHealth < foe.DamageTaker.MaxHealth);
    }

    /// <summary>It thrusts straight on, and does not turn any more.</summary>
    /// <param name="aside">Where the wolf has got to, metres from the middle of the boar.</param>
    /// <param name="ahead">Metres.</param>
    [Theory]
    [InlineData(0, 3, true)]
    [InlineData(1.2f, 0, false)]
    [InlineData(-0.9f, 0.4f, false)]
    [InlineData(0, -1.3f, false)]
    public void A_boar_misses_who_is_at_its_side_or_behind_it(float aside, float ahead, bool isHit)
    {
        var foe = Meet("Boar");
        BeginFight(foe);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.5f);
        Frames(10);
        foe.DamageDealer.Attack(Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
        bool wasHit = false;
        foe.DamageDealer.HitOccured += (_, _) => wasHit = true;
        for (int i = 0; i < 120 && foe.DamageDealer.IsAttackingWithHit; i++)
        {
            var forward = foe.DamageDealer.Way.Normalized();
            Wilds.Go(foe.Position + (forward * ahead) + (Vector3.Cross(forward, Vector3.UnitY) * aside));
            Frames(1);
        }
        Assert.Equal(isHit, wasHit);
    }

    /// <summary>As it runs up, as it draws back, and as its teeth are in.</summary>
    /// <param name="frames">After the key to bite.</param>
    [Theory]
    [InlineData(4)]
    [InlineData(14)]
    [InlineData(24)]
    [InlineData(34)]
    public void Whoever_wants_to_leap_as_it_bites_does_so_in_a_moment(int frames)
    {
        var foe = Meet("Boar");
        BeginFight(foe);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.8f);
        Frames(10);
        Press(KeyCode.F, frames, after: 0);
        Press(KeyCode.Space, 3, after: 0);
        int waited = 0;
        for (; waited < 60 && Wolf.Movement.IsGrounded; waited++) { Frames(1); }
        Assert.InRange(waited, 0, 30);
    }

    [Fact]
    public void Whoever_is_bitten_as_it_draws_back_strikes_all_the_same()
    {
        var foe = Meet("Bear");
        BeginFight(foe);
        foe.Transform.SetPose(Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.5f), Angles.FromEuler(0, 180));
        Frames(10);
        Wolf.DamageDealer.DealDamage(foe.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical, 1, DamageTaker_Legacy.DamageCause.AttackedByOther);
        foe.DamageDealer.Attack(Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
        Frames(100);
        Assert.False(foe.DamageDealer.IsAttackingWithHit);
        Assert.True(Wolf.DamageTaker.CurHealth < Wolf.DamageTaker.MaxHealth);
    }

    /// <summary>Of poison, say.</summary>
    [Fact]
    public void Whoever_died_without_a_fight_can_win_the_next_one()
    {
        Wilds.Start([new(0, 0, 20)], static (enemies, _) => (enemies.squadCountMin, enemies.squadCountMax) = (new(1, 1), new(1, 1)));
        var causes = new List<PlayerDamageDealer_Legacy.ChangeCombatStateCause>();
        PlayerDamageDealer_Legacy.InCombatStateChanged += (_, args) => causes.Add(args.cause);
        Wolf.DamageTaker.Die(withAnimation: false);
        PlayerSpawner_Legacy.Required.Respawn();
        GameWindow_Legacy.Required.Open();
        Wilds.Run(0.5f);
        var boar = Wilds.Enemies.SpawnedNPCs.First(static npc => npc.Rank == EnemyRank.Simple);
        Wilds.Go(boar.Position + (boar.Forward * 2));
        Assert.True(Wilds.Until(static () => Wolf.DamageDealer.IsInCombat, longest: 5));
        Wilds.Hit(boar, 1000);
        Wilds.Run(0.1f);
        Assert.Equal([PlayerDamageDealer_Legacy.ChangeCombatStateCause.EnteredFight, PlayerDamageDealer_Legacy.ChangeCombatStateCause.WonFight], causes);
    }

    [Fact]
    public void Whoever_gets_up_again_is_not_struck_just_then_and_meets_a_rested_enemy()
    {
        var foe = Meet("Boar");
        BeginFight(foe);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.5f);
        Frames(10);
        Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 1000, foe.DamageDealer);
        foe.DamageDealer.Attack(Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
        Frames(20);
        foe.DamageTaker.CurHealthPart = 0.1f;
        Wolf.SecondBreath.AcceptSecondBreath();
        Assert.Equal(55, foe.DamageTaker.CurHealthPerc, 1f);
        Frames(120);
        Assert.Equal(Wolf.DamageTaker.MaxHealth, Wolf.DamageTaker.CurHealth);
        // It only waits.
        Frames(60);
        Assert.False(foe.StunController.IsStunned);
    }

    /// <param name="heading">Of the bear, degrees from where the wolf stands.</param>
    [Theory]
    [InlineData(100, true)]
    [InlineData(170, false)]
    public void A_mighty_one_notices_a_wolf_that_does_not_come_from_behind(float heading, bool isNoticed)
    {
        var foe = Meet("Bear");
        EnemySpawner_Legacy.Required.SceneObject.Add<Wariness>();
        EnemySpawner_Legacy.Required.SpawnedSquads.Add(foe.Squad!);
        foe.Squad!.ChangeState(new SquadPatrolState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 15);
        foe.Transform.Rotation = Angles.FromEuler(0, 180 + heading);
        Frames(180);
        Assert.Equal(isNoticed, Angles.Between(foe.Forward, Wolf.Transform.Position - foe.Position) < 30);
    }

    /// <param name="isFirst">The wolf has not won against anybody who bites back.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_first_blows_come_slowly_and_nobody_is_beaten_by_its_first_fox(bool isFirst)
    {
        var foe = Meet("Fox");
        if (isFirst) { GuideManager_Legacy.Required.shownHints.Remove(FirstFights.Lesson); }
        BeginFight(foe);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.5f);
        foe.DamageDealer.Attack(Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
        Frames(40);
        Assert.Equal(isFirst, Time.Scale < 0.5f);
        for (int i = 0; i < 4; i++) { Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 30, foe.DamageDealer); }
        Assert.Equal(!isFirst, Wolf.DamageTaker.IsInjured);
    }

    /// <param name="frames">For which the key is held.</param>
    [Theory]
    [InlineData(3, true)]
    [InlineData(25, false)]
    public void Whoever_lets_go_of_the_key_on_the_way_stops(int frames, bool runsOn)
    {
        var goat = Meet("Goat");
        goat.Transform.Position = new Vector3(0, 0, 9);
        Frames(2);
        Press(KeyCode.F, frames, after: 90);
        Assert.Equal(runsOn, (goat.Transform.Position - Wolf.Transform.Position).IsShorter(4));
    }

    /// <param name="isFighting">The hares of a boar's squad are left.</param>
    /// <param name="distance">To where the other stands, metres.</param>
    /// <param name="isBitten">Within four seconds. The wolf stood there before somebody close by, and ran off at once to a bear far away.</param>
    [Theory]
    [InlineData("Goat", false, 7, true)]
    [InlineData("Goat", false, 2.5f, true)]
    [InlineData("Goat", false, 15, false)]
    [InlineData("Hare", true, 14, true)]
    [InlineData("Bear", false, 7, false)]
    public void A_key_held_beyond_the_end_of_a_fight_leads_to_the_next(string kind, bool isFighting, float distance, bool isBitten)
    {
        var foe = Meet("Boar");
        BeginFight(foe);
        foe.Transform.Position = new Vector3(0, 0, 2);
        var other = Add(kind, new Vector3(0, 0, distance));
        if (isFighting) { BeginFight(other); }
        Frames(2);
        Keys.Press(KeyCode.F);
        Frames(60);
        foe.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 10000, Wolf.DamageDealer);
        EnemySpawner_Legacy.Required.SpawnedSquads.Remove(foe.Squad!);
        Frames(5);
        Assert.Equal(isFighting, Wolf.DamageDealer.IsInCombat);
        // Whoever has won may let go first.
        float way = Vector3.Distance(other.Position, Wolf.Transform.Position);
        Frames(30);
        if (!isFighting && distance > 5) { Assert.Equal(way, Vector3.Distance(other.Position, Wolf.Transform.Position), 0.5f); }
        Frames(210);
        Assert.Equal(isBitten, other.DamageTaker.CurHealth < other.DamageTaker.MaxHealth);
        if (isBitten) { return; }
        Keys.Release(KeyCode.F);
        Frames(5);
        Press(KeyCode.F, 180);
        Assert.True(other.DamageTaker.CurHealth < other.DamageTaker.MaxHealth);
    }

    /// <summary>It ran twenty metres to a champion, and was beaten.</summary>
    /// <param name="isHeld">The key is, and not pressed anew a moment later.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_kill_without_a_fight_the_key_leads_to_nobody_mighty(bool isHeld)
    {
        var hare = Meet("Hare");
        hare.Transform.Position = new Vector3(0, 0, 2);
        var bear = Add("Bear", new Vector3(0, 0, 20));
        Frames(2);
        Keys.Press(KeyCode.F);
        for (int i = 0; i < 120 && hare.DamageTaker.IsAlive; i++)
        {
            if (hare.DamageTaker.CurHealthPerc < 99) { hare.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 10000, Wolf.DamageDealer); }
            Frames(1);
        }
        Assert.False(hare.DamageTaker.IsAlive);
        if (!isHeld)
        {
            Keys.Release(KeyCode.F);
            Frames(60);
            Keys.Press(KeyCode.F);
        }
        Frames(isHeld ? 240 : 100);
        Assert.True((bear.Position - Wolf.Transform.Position).IsLonger(15));
    }

    /// <summary>It ran past that to a boar.</summary>
    [Fact]
    public void Whom_the_quest_asks_for_comes_before_whoever_is_farther_off()
    {
        var hare = Meet("Hare");
        ForestQuests.AddSpawner();
        Frames(2);
        hare.Transform.Position = Vector3.UnitZ.Rotate(30, Vector3.UnitY) * 12;
        Add("Boar", new Vector3(0, 0, 20)).Transform.Rotation = Quaternion.Identity;
        var record = hare.Squad!.SquadSpawnData;
        record.spawnedObject = hare.Squad;
        EnemySpawner_Legacy.Required.SpawnDatas.Add(record);
        var hunt = QuestManager.Required.NameToQuest["ForestHunt"];
        QuestSpawner.Required.StartNewQuest(hunt);
        Assert.NotNull(hunt.FindNearest(Wolf.Transform.Position));
        Frames(2);
        Keys.Press(KeyCode.F);
        Frames(10);
        Assert.Equal(hare, Wolf.Opponent.Marked);
    }

    /// <param name="place">On land, or in the shallows: from deep water teeth reach it, and do not bite.</param>
    [Theory]
    [InlineData("Goat", 7)]
    [InlineData("Boar", 10.2f)]
    public void Whoever_swims_goes_ashore_to_bite(string kind, float place)
    {
        var wolf = StartAtPond(15, -90);
        var foe = OlderCreature.AddFighter(kind, new Vector3(place, 0, 0));
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", foe);
        Wilds.Run(0.1f);
        Keys.Press(KeyCode.F);
        Assert.True(Wilds.Until(() => foe.DamageTaker.CurHealth < foe.DamageTaker.MaxHealth, 8), $"{wolf.Transform.Position}");
    }

    /// <summary>It trod water, though on land it would have run up.</summary>
    /// <param name="heading">Of the wolf, degrees. The goat is in the west.</param>
    [Theory]
    [InlineData(-90)]
    [InlineData(90)]
    public void Whoever_swims_goes_ashore_to_whom_nothing_marks(float heading)
    {
        var wolf = StartAtPond(12, heading);
        var goat = Add("Goat", new Vector3(0, 0, 0));
        Wilds.Run(0.1f);
        Keys.Press(KeyCode.F);
        Assert.True(Wilds.Until(() => goat.DamageTaker.CurHealth < goat.DamageTaker.MaxHealth, 10), $"{wolf.Transform.Position}");
    }

    [Fact]
    public void Whoever_meets_a_swimmer_in_deep_water_lets_it_come_ashore()
    {
        var wolf = StartAtPond(14, 90);
        Wilds.Run(0.1f);
        var button = Scenes.FindFirst<AttackButton_Legacy>()!;
        Assert.False(button.IsEnabled);
        var goat = OlderCreature.AddFighter("Goat", new Vector3(16, -1, 0));
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", goat);
        Wilds.Run(0.1f);
        Assert.True(button.IsEnabled);
        Keys.Press(KeyCode.F);
        Wilds.Run(6);
        for (int i = 0; i < 60; i++)
        {
            Frames(1);
            Assert.False(wolf.WaterFinder.IsSwimming, $"{wolf.Transform.Position}");
        }
        goat.Transform.Position = wolf.Transform.Position + new Vector3(2.5f, 0, 0);
        Assert.True(Wilds.Until(() => goat.DamageTaker.CurHealth < goat.DamageTaker.MaxHealth, 3), $"{wolf.Transform.Position}");
    }

    /// <summary>A tusker stood belly-deep in the pond, and the wolf before it as long as the key was held.</summary>
    [Fact]
    public void Nobody_rests_where_the_wolf_would_have_to_swim()
    {
        StartAtPond(14, 90);
        var boar = OlderCreature.AddFighter("Boar", new Vector3(2, 0, 0));
        var patrol = new SquadPatrolState_Legacy();
        boar.Squad!.ChangeState(patrol, SquadState_Legacy.DefaultStateEnterArgs.Empty);
        ((IRoamer<NPC_Legacy>)patrol).GoTo(boar, new Vector3(14, 0, 0));
        Wilds.Run(12);
        Assert.InRange(boar.Position.X, 4, 8.5f);
    }

    /// <param name="distance">To a hare ahead when the keys are pressed, metres.</param>
    [Theory]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(9.5f)]
    [InlineData(11)]
    [InlineData(12.5f)]
    public void Whoever_runs_at_its_prey_with_the_key_held_bites_it(float distance)
    {
        var hare = Meet("Hare");
        hare.Transform.Position = new Vector3(0, 0, distance);
        Keys.Press(KeyCode.W);
        Keys.Press(KeyCode.F);
        Frames(240);
        Assert.True(hare.DamageTaker.CurHealth < hare.DamageTaker.MaxHealth);
    }

    /// <summary>A bite takes a second.</summary>
    /// <param name="pause">Frames from the first tap to the second.</param>
    [Theory]
    [InlineData(12, 1)]
    [InlineData(42, 2)]
    [InlineData(54, 2)]
    public void A_tap_that_comes_a_little_too_early_counts(int pause, int expected)
    {
        var foe = Meet("Bear");
        BeginFight(foe);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.8f);
        int bites = 0;
        Wolf.DamageDealer.HitOccured += (_, _) => bites++;
        Frames(10);
        Press(KeyCode.F, 6, after: pause - 6);
        Press(KeyCode.F, 6, after: 150);
        Assert.Equal(expected, bites);
    }

    [Fact]
    public void A_tap_that_waits_leads_to_whoever_has_drawn_back_meanwhile()
    {
        var foe = Meet("Bear");
        BeginFight(foe);
        foe.Transform.Position = PlaceAt(0, 1.8f);
        Frames(10);
        Press(KeyCode.F, 6, after: 24);
        foe.Transform.Position = PlaceAt(0, 5);
        float health = foe.DamageTaker.CurHealth;
        Frames(12);
        Press(KeyCode.F, 6, after: 150);
        Assert.True(foe.DamageTaker.CurHealth < health);
    }

    /// <summary>It would stay for its bite, and be bitten.</summary>
    [Fact]
    public void A_tap_that_still_waits_holds_up_nobody_who_darts_off()
    {
        var foe = Meet("Bear");
        BeginFight(foe);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.8f);
        Frames(10);
        Press(KeyCode.F, 6, after: 42);
        Press(KeyCode.F, 6, after: 0);
        Keys.Press(KeyCode.S);
        Frames(40);
        Assert.True((foe.Position - Wolf.Transform.Position).IsLonger(4));
    }

    [Fact]
    public void Whoever_holds_both_keys_runs_on()
    {
        var foe = Meet("Fox");
        BeginFight(foe);
        Keys.Press(KeyCode.F);
        Frames(60);
        Keys.Press(KeyCode.W);
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } - new Vector3(0, 0, 2);
        Frames(60);
        Assert.True((foe.Position - Wolf.Transform.Position).IsLonger(4));
    }

    [Fact]
    public void Whoever_can_bite_is_taught_to_dart_off_and_told_when_it_bites_the_air()
    {
        var foe = Meet("Fox");
        // Even those who know how to bite.
        GuideManager_Legacy.Required.shownHints.Add("Bite");
        BeginFight(foe);
        var card = Scenes.FindFirst<WolfSteps>()!.SceneObject;
        var hint = card.FindInChildren<LocalisedLabel>()!;
        Frames(60);
        Assert.Equal(("WolfSteps/Dart", true), (hint.Term, card.Get<CanvasGroup>().Alpha > 0.9f));
        // Too far to run up to it.
        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 43);
        Keys.Press(KeyCode.F);
        Frames(120);
        Assert.Equal(("WolfSteps/Closer", true), (hint.Term, card.Get<CanvasGroup>().Alpha > 0.9f));

        foe.Transform.Position = Wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 1.5f);
        Frames(60);
        Assert.Equal("WolfSteps/Dart", hint.Term);
    }

    /// <param name="hasDodged">It does not only stand where the blows go past it.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_has_got_out_of_the_way_once_is_not_taught_it_any_more(bool hasDodged)
    {
        var foe = Meet("Bison");
        GuideManager_Legacy.Required.shownHints.Add("Bite");
        BeginFight(foe);
        var card = Scenes.FindFirst<WolfSteps>()!.SceneObject;
        Frames(60);
        Assert.InRange(card.Get<CanvasGroup>().Alpha, 0.9f, 1);
        if (hasDodged) { Press(KeyCode.A, 5); }
        OlderEvents.Raise<DamageDealer_Legacy>("Missed", null, new DamageDealer_Legacy.HitEventArgs(foe.DamageDealer, Wolf.DamageTaker, 0, false, DamageTaker_Legacy.DamageTypes.Physical, false));
        Frames(60);
        Assert.Equal(hasDodged ? "WolfSteps/Missed" : "WolfSteps/Dart", card.FindInChildren<LocalisedLabel>()!.Term);
        Frames(120);
        Assert.Equal(hasDodged ? "WolfSteps/Marks" : "WolfSteps/Dart", card.FindInChildren<LocalisedLabel>()!.Term);
    }

    /// <summary>It was said in most fights up to level 7, and over hares.</summary>
    [Theory]
    [InlineData("Fox", 1, true)]
    [InlineData("Fox", 3, false)]
    [InlineData("Hare", 1, false)]
    public void Only_a_beginner_is_reminded_to_get_out_of_the_way_and_not_of_a_hare(string kind, int level, bool isReminded)
    {
        var foe = Meet(kind);
        PlayerManager_Legacy.Required.level = level;
        GuideManager_Legacy.Required.shownHints.UnionWith(["Bite", "WolfSteps/Dart", "WolfSteps/Marks"]);
        BeginFight(foe);
        var card = Scenes.FindFirst<WolfSteps>()!.SceneObject;
        Frames(60);
        Assert.Equal(isReminded, card.Get<CanvasGroup>().Alpha > 0.9f && card.FindInChildren<LocalisedLabel>()!.Term == "WolfSteps/Dart");
    }

    /// <param name="angle">Degrees to the right of where the wolf looks.</param>
    /// <param name="distance">Metres.</param>
    private static Vector3 PlaceAt(float angle, float distance) =>
        (Wolf.Transform.Position with { Y = 0 }) + (Wolf.Movement.Forward.Rotate(angle, Vector3.UnitY) * distance);

    private static void BeginFight(NPC_Legacy foe)
    {
        EnemySpawner_Legacy.Required.SpawnedSquads.Add(foe.Squad!);
        foe.Squad!.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
    }

    /// <summary>Somebody five steps ahead, who stays there.</summary>
    /// <param name="trunk">Radius of a tree that stands two metres ahead.</param>
    private static NPC_Legacy Meet(string kind, float trunk = 0)
    {
        Clearing.Start(fill: () =>
        {
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>().SceneObject.Add<Stumble>();
            if (trunk > 0) { AddTrunk(new Vector3(0, 0, 2 + trunk), trunk); }
        });
        return Add(kind, new Vector3(0, 0, 5));
    }

    /// <summary>The wolf swims, and the shore is in the west.</summary>
    /// <param name="place">Of the wolf; the shore is at 8.5.</param>
    private static Player_Legacy StartAtPond(float place, float heading)
    {
        var wolf = Clearing.Start(height: static (x, _) => -0.4f * Math.Clamp(x - 8, 0, 10), fill: static () =>
        {
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
            Clearing.AddPond(new Vector3(19, -0.2f, 0), new Vector3(21, 3.7f, 50));
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).SceneObject.Add(new NavMeshBaker { WaterLayer = Layers.Obstacle }).Bake();
        });
        wolf.Movement.Teleport(new Vector3(place, 0, 0), Angles.FromEuler(0, heading));
        Assert.True(Wilds.Until(() => wolf.WaterFinder.IsSwimming, 5));
        return wolf;
    }

    private static void AddTrunk(Vector3 place, float radius) =>
        new SceneObject("Trunk") { Layer = Layers.Obstacle, Transform = { Position = place } }.Add(new CapsuleCollider { Radius = radius, Height = 8, Center = new Vector3(0, 3, 0) });

    private static NPC_Legacy Add(string kind, Vector3 place)
    {
        var scheme = EnemyManager_Legacy.Required.SceneObject.FindAllInChildren<EnemyScheme>().Find(scheme => scheme.Name == kind)!;
        var foe = OlderCreature.Add(scheme, place);
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", foe);
        return foe;
    }
}
