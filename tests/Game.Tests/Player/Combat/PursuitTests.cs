/*
 * Plays input into a running world and checks where the player swims while the attack key is held,
 * whom it takes as its opponent and how often it bites. The constructor sets up one foe, already
 * in a fight, and counts the player's hits in bites. A test puts fish in place with Place, plays
 * the input through Hold, which also runs the frames, and then measures by Way or reads health and
 * opponent. Place measures from where the player is at that moment, so its order relative to Hold
 * and Teleport matters.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Where the key to bite takes the player while it is held.</summary>
public class PursuitTests : WorldTest
{
    private static readonly Vector2 ahead = Vector2.UnitY;

    private readonly Npc foe;
    /// <summary>
    /// Hits on whomever, so tests that have to tell two fish apart compare their health instead.
    /// </summary>
    private int bites;

    private static Player Player => PlayerSpawner.Player!;

    /// <summary>To where it is seen: whoever is pushed gives way.</summary>
    private Vector3 Way => (foe.MeshRenderer.WorldBounds.Center - Player.Transform.Position) with { Y = 0 };

    /// <summary>
    /// The foe starts on the very spot of the player, so a test has to place it before the key goes
    /// down. Its squad is listed and set to fight by hand; tests of a peaceful foe turn the fight
    /// off again.
    /// </summary>
    public PursuitTests()
    {
        Field.Start(200, PlayerBody.AddSpawner);
        Frames(30);
        foe = Newcomer.Add("Turtle", Player.Transform.Position);
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(foe.SquadModel);
        foe.SquadModel.IsInCombat = true;
        Player.PlayerModel.combat.damageDealer.HitInflicted += (_, _) => bites++;
    }

    [Theory]
    [InlineData(0, 6, 0)]
    [InlineData(0, 6, 1)]
    [InlineData(30, 6, 1)]
    // Whom it has swum past, or who came from behind.
    [InlineData(180, 2, 0)]
    [InlineData(180, 3, 1)]
    [InlineData(110, 5, 1)]
    public void It_comes_up_to_its_opponent_and_stays_there(float angle, float distance, float push)
    {
        Place(angle, distance);
        Hold(ahead * push, seconds: 3);
        // Below 0.8 it would have swum into the foe, above 3 it would have stopped short. The next
        // line adds that it must also face it.
        Assert.InRange(Way.Length(), 0.8f, 3);
        Assert.InRange(Angles.Between(Player.Movement.Forward, Way), 0, 10);
        Assert.InRange(bites, 2, 4);
    }

    /// <summary>There the stick turns the body, which would back up to its opponent.</summary>
    [Fact]
    public void With_the_plain_joystick_it_turns_to_whoever_is_behind()
    {
        DualStickControlManager.Required.MoveModeProperty = DualStickControlManager.MoveMode.Joystick;
        Place(180, 6);
        Hold(Vector2.Zero, seconds: 3);
        Assert.InRange(bites, 1, 4);
    }

    /// <summary>Pressed against the rock it would snap at that for ever.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void It_swims_round_a_rock_to_its_opponent(float push)
    {
        Player.PlayerModel.combat.IsInCombat = true;
        // The rock stands halfway to the foe, 3 of 6 ahead, and is 7 wide, so the straight way is
        // shut. The surface is built only once the rock is there, for a build cannot take in what
        // is added later.
        var rock = new SceneObject("Rock") { Layer = Layers.Obstacle, Transform = { Position = Player.Transform.Position + (Player.Movement.Forward * 3) } };
        rock.Add(new BoxCollider { Size = new Vector3(7, 20, 1.5f) });
        new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
        Place(0, 6);
        Hold(ahead * push, seconds: 5);
        Assert.InRange(Way.Length(), 0.8f, 3);
        Assert.InRange(bites, 1, 5);
    }

    /// <summary>It would hang above its opponent for ever.</summary>
    [Fact]
    public void It_gets_off_the_roof_of_a_cave_and_in()
    {
        Player.PlayerModel.combat.IsInCombat = true;
        var start = Player.Transform.Position;
        var roof = new SceneObject("Roof") { Layer = Layers.Obstacle, Transform = { Position = start + new Vector3(0, 3, 0) } };
        roof.Add(new BoxCollider { Size = new Vector3(14, 1, 14) });
        new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
        // The foe goes under the roof first, since Place measures from the player. Then the player
        // is put at 6, above the roof's top at 3.5, and 2 off its middle, which leaves 5 to the
        // nearest edge.
        Place(0, 0.5f);
        Player.Movement.Teleport(start + new Vector3(2, 6, 0), Quaternion.Identity);
        Frames(2);
        Hold(Vector2.Zero, seconds: 8);
        Assert.InRange(bites, 1, 8);
    }

    /// <summary>Also behind the camera: whoever holds the key wants to get back to its fight, or to whom it has backed off from.</summary>
    [Theory]
    [InlineData(0, 15, true, true)]
    [InlineData(180, 15, true, true)]
    [InlineData(10, 15, false, true)]
    [InlineData(80, 5, false, true)]
    [InlineData(40, 15, false, true)]
    [InlineData(30, 45, false, false)]
    [InlineData(150, 6, false, true)]
    [InlineData(150, 30, false, false)]
    // It turned round while the player swam on.
    [InlineData(150, 6, false, false, 1)]
    public void It_goes_for_whom_it_looks_at_for_whoever_fights_and_for_whoever_is_near(float angle, float distance, bool isFighting, bool comes, float push = 0)
    {
        Place(angle, distance);
        foe.SquadModel.IsInCombat = Player.PlayerModel.combat.IsInCombat = isFighting;
        Frames(2);
        Hold(Vector2.UnitY * push, seconds: 3);
        Assert.Equal(comes, Way.Length() < 4);
    }

    /// <summary>It stayed where it was: a ledge hid the enemy from the fish itself.</summary>
    [Theory]
    [InlineData(2.2f, true)]
    [InlineData(9, false)]
    public void It_goes_for_whom_the_picture_shows_over_a_ledge(float height, bool comes)
    {
        // The foe is 15 ahead and 6 up, so the straight line to it passes the ledge, 1.5 ahead, at
        // a height of 0.6. Both ledges cut that line; they differ in whether the foe is seen over
        // a top at 2.2 or at 9.
        Place(foe, (Player.Movement.Forward * 15) + new Vector3(0, 6, 0));
        foe.SquadModel.IsInCombat = false;
        var ledge = new SceneObject("Ledge") { Layer = Layers.Obstacle, Transform = { Position = Player.Transform.Position + (Player.Movement.Forward * 1.5f) } };
        ledge.Add(new BoxCollider { Size = new Vector3(3, height * 2, 0.5f) });
        Frames(2);
        Hold(Vector2.Zero, seconds: 0.1f);
        // Six frames are too short to arrive, so the choice of opponent is checked and not the
        // distance.
        Assert.Equal(comes ? foe.NpcModel.combat.damageTaker : null, Player.PlayerModel.combat.opponent);
    }

    /// <summary>It stopped halfway, and snapped at the water.</summary>
    [Fact]
    public void It_goes_on_to_whoever_gets_behind_a_rock()
    {
        Place(0, 35);
        foe.SquadModel.IsInCombat = false;
        Frames(2);
        // Half a second of free view lets the player pick its opponent; only then does the rock
        // come, 5 in front of the foe.
        Hold(Vector2.Zero, seconds: 0.5f);
        var rock = new SceneObject("Rock") { Layer = Layers.Obstacle, Transform = { Position = foe.Transform.Position - (Player.Movement.Forward * 5) } };
        rock.Add(new BoxCollider { Size = new Vector3(7, 20, 1.5f) });
        Hold(Vector2.Zero, seconds: 3);
        Assert.InRange(Way.Length(), 0.8f, 24);
    }

    [Fact]
    public void It_follows_whoever_flees()
    {
        Place(0, 5);
        foe.SquadModel.IsInCombat = false;
        Hold(Vector2.Zero, seconds: 0.2f);
        // The flight: from straight ahead the foe jumps 70 degrees aside and 12 away. No frame
        // runs between two calls of Hold, so the key is never let go and the choice has to last.
        Place(70, 12);
        Hold(Vector2.Zero, seconds: 3);
        Assert.InRange(Way.Length(), 0.8f, 3);
    }

    /// <summary>Whoever has bitten another means that one, unless it steers, and not only out of the way of a blow.</summary>
    [Theory]
    [InlineData(0, 0, false, true)]
    [InlineData(1, 0, false, false)]
    [InlineData(1, 1, false, true)]
    [InlineData(1, 1, true, false)]
    public void A_new_press_goes_to_whoever_is_right_ahead(float secondsBefore, float push, bool isDodging, bool isForFoe)
    {
        var other = Newcomer.Add("Turtle", Player.Transform.Position + (Player.Movement.Forward.Rotate(-50, Vector3.UnitY) * 2.5f));
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(other.SquadModel);
        other.SquadModel.IsInCombat = Player.PlayerModel.combat.IsInCombat = true;
        Place(0, 40);
        // With secondsBefore at 0 no frame runs and nobody has been bitten; with 1 it is the other
        // one, as the foe is 40 away. The second without the key makes the next press a new one.
        Hold(Vector2.Zero, secondsBefore);
        Hold(Vector2.Zero, seconds: 1, withKey: false);
        var view = Player.Movement.WayOf(ahead).Normalized() * 2.5f;
        // Both end up 2.5 away, so distance cannot decide: the foe is where the stick's ahead
        // points, the other one 50 degrees aside.
        Place(other, view.Rotate(-50, Vector3.UnitY));
        Place(foe, view);
        if (isDodging) { other.DamageDealer.Strike(Player.PlayerModel.combat.damageTaker, -view, range: 3); }
        Hold(ahead * push, seconds: 0.1f, withKey: false);
        var (before, ofFoe) = (other.DamageTaker.CurHealth, foe.DamageTaker.CurHealth);
        Hold(ahead * push, seconds: 0.1f);
        Hold(Vector2.Zero, seconds: 1.4f);
        // Comparing pairs demands that the right one was hurt and the other was not. In the case
        // 1, 1, false the player has bitten the other one but steers, so the pair must be (true,
        // false).
        Assert.Equal((isForFoe, !isForFoe), (foe.DamageTaker.CurHealth < ofFoe, other.DamageTaker.CurHealth < before));
    }

    /// <summary>It has snapped at no water on the way, and is ready.</summary>
    [Fact]
    public void Whoever_pushes_ahead_while_it_bites_comes_to_its_opponent_and_not_past_it()
    {
        Place(85, 5);
        Frames(2);
        Hold(Vector2.Zero, seconds: 0.1f);
        Assert.Null(Player.PlayerModel.combat.damageDealer.curAttackDamageInfo);
        Hold(ahead, seconds: 2);
        Assert.InRange(bites, 1, 2);
    }

    [Theory]
    // From the side on which the opponent is seen, and ahead.
    [InlineData(0, -1)]
    [InlineData(1, 0)]
    [InlineData(1, -1)]
    public void Whoever_steers_away_is_gone_at_once_and_comes_back(float away, float forward)
    {
        Place(0, 4);
        Hold(ahead, seconds: 2);
        float near = Way.Length();
        // Finds the side away from the foe: if it is seen on the left, the dot product is
        // negative, side is 1, and an away of 1 steers right.
        float side = Vector3.Dot(Way, Player.PersonCamera.Transform.Right) < 0 ? 1 : -1;
        Hold(Vector2.Normalize(new Vector2(away * side, forward)), seconds: 0.6f);
        Assert.InRange(Way.Length(), near + 0.6f, 8);
        Hold(Vector2.Zero, seconds: 1.5f);
        Assert.Equal(near, Way.Length(), 0.5f);
    }

    /// <summary>The first one stays within reach, too.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(false, false)]
    public void Whoever_turns_to_another_bites_that_one(bool isSteering, bool isFighting)
    {
        foe.SquadModel.IsInCombat = isFighting;
        Place(0, 2.5f);
        Hold(Vector2.Zero, seconds: 1);
        var other = Newcomer.Add("Turtle", Player.Transform.Position - (Player.Movement.Forward * 4));
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(other.SquadModel);
        other.SquadModel.IsInCombat = Player.PlayerModel.combat.IsInCombat = isFighting;
        Hold(Vector2.Zero, seconds: 1);
        Assert.Equal(other.DamageTaker.MaxHealth, other.DamageTaker.CurHealth);

        if (!isSteering) { LookAt(other.Transform.Position); }
        Hold(isSteering ? -ahead : Vector2.Zero, seconds: 0.5f);
        // Read after the half second of turning, so a bite that still lands on the first one
        // meanwhile does not count. From here on its health may rise but not fall.
        float before = foe.DamageTaker.CurHealth;
        Hold(Vector2.Zero, seconds: 3);
        Assert.InRange(other.DamageTaker.CurHealth, 0, other.DamageTaker.MaxHealth - 1);
        Assert.InRange(foe.DamageTaker.CurHealth, before, foe.DamageTaker.MaxHealth);
    }

    /// <summary>Nor does it matter that this one is weaker, and that the first one gets behind the player.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Whoever_does_not_turn_to_another_keeps_its_opponent(float push)
    {
        Place(0, 3);
        Player.PlayerModel.combat.IsInCombat = true;
        Hold(ahead * push, seconds: 1);
        var other = Newcomer.Add("Bannerfish", Player.Transform.Position + (Player.Movement.Forward * 3));
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(other.SquadModel);
        other.SquadModel.IsInCombat = true;
        // Now the newcomer is ahead and the foe nearly behind, so keeping the opponent means
        // turning away from the easier bite.
        Place(170, 5);
        Hold(ahead * push, seconds: 3);
        Assert.Equal(other.DamageTaker.MaxHealth, other.DamageTaker.CurHealth);
        Assert.InRange(Way.Length(), 0.8f, 3);
    }

    [Fact]
    public void It_forgets_an_opponent_that_has_left_the_world()
    {
        Place(0, 3);
        Player.PlayerModel.combat.IsInCombat = true;
        Hold(Vector2.Zero, seconds: 1);
        // Without an opponent to forget, the null below would prove nothing.
        Assert.Equal(foe.NpcModel.combat.damageTaker, Player.PlayerModel.combat.opponent);
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Clear();
        foe.SceneObject.DestroyNow();
        Newcomer.Container.Resolve<NpcRegistry>().Unregister(foe.NpcModel);
        Hold(Vector2.Zero, seconds: 0.1f);
        Assert.Null(Player.PlayerModel.combat.opponent);
        Assert.Equal([], Faults);
    }

    /// <param name="press">Seconds for which the key is held each time.</param>
    /// <param name="swimsOn">Between two taps.</param>
    [Theory]
    [InlineData(0.1f, true)]
    [InlineData(0.2f, true)]
    [InlineData(0.5f, false)]
    [InlineData(1, false)]
    public void Whoever_taps_the_key_swims_on_and_whoever_lets_go_of_it_stops(float press, bool swimsOn)
    {
        Player.PlayerModel.combat.IsInCombat = true;
        Place(0, 17);
        Hold(Vector2.Zero, press);
        // The first tenth of a second after letting go is left out, so that slowing down does not
        // pass for swimming on. More than 0.5 in the next quarter means over 2 a second.
        Hold(Vector2.Zero, seconds: 0.1f, withKey: false);
        var place = Player.Transform.Position;
        Hold(Vector2.Zero, seconds: 0.25f, withKey: false);
        Assert.Equal(swimsOn, (Player.Transform.Position - place).IsLonger(0.5f));
    }

    /// <summary>A bite takes a second.</summary>
    /// <param name="pause">Seconds from the first tap to the second.</param>
    [Theory]
    [InlineData(0.2f, 1)]
    [InlineData(0.7f, 2)]
    [InlineData(0.9f, 2)]
    public void A_tap_that_comes_a_little_too_early_counts(float pause, int expected)
    {
        Player.PlayerModel.combat.IsInCombat = true;
        Place(0, 2);
        Frames(2);
        Hold(Vector2.Zero, seconds: 0.1f);
        // The pause counts from the start of the first tap, whose own tenth comes off: 0.7 leaves
        // 0.6 without the key. A second tap at 0.2 is dropped, while one at 0.7 still leads to a
        // second bite.
        Hold(Vector2.Zero, pause - 0.1f, withKey: false);
        Hold(Vector2.Zero, seconds: 0.1f);
        Hold(Vector2.Zero, seconds: 2.5f, withKey: false);
        Assert.Equal(expected, bites);
    }

    [Fact]
    public void Without_the_key_the_stick_leads()
    {
        Place(0, 4);
        Hold(ahead, seconds: 1);
        Hold(ahead, seconds: 2, withKey: false);
        // More than 120 degrees says that the foe lies behind: the player has swum past it and not
        // turned back.
        Assert.InRange(Angles.Between(Player.Movement.Forward, Way), 120, 180);
    }

    /// <summary>By the mouse.</summary>
    private void LookAt(Vector3 place)
    {
        // The drag is the signed turn from the camera's heading to that of the place, with no
        // tilt. Touch is on for one frame only, in which the key stays down, so the press is not
        // broken by looking round.
        var way = place - Player.Transform.Position;
        Tovik.Input.isTouchActive = true;
        Tovik.Input.InvokeTouchBegan(this);
        Tovik.Input.smoothTouchDragDelta = new Vector2(Angles.Delta(Player.PersonCamera.Transform.EulerAngles.Y, Angles.HeadingOf(way)), 0);
        Tovik.Input.InvokeSmoothTouchDragging(this);
        Hold(Vector2.Zero, seconds: 1 / 60f);
        Tovik.Input.isTouchActive = false;
    }

    /// <summary>
    /// Angle 0 is straight ahead of the player and 180 behind it, turned about the upright axis.
    /// </summary>
    private void Place(float angle, float distance) => Place(foe, Player.Movement.Forward.Rotate(angle, Vector3.UnitY) * distance);

    /// <summary>
    /// Writes the model and the transform together, so that neither is left with the old place.
    /// </summary>
    private static void Place(Npc npc, Vector3 way) => npc.NpcModel.movement.Position = npc.Transform.Position = Player.Transform.Position + way;

    /// <summary>
    /// Runs seconds * 60 frames, and none for 0, so 0.1 is a tap of six. The input is given anew
    /// before each frame: holding the key is calling OnAttack in each one, and letting go is
    /// leaving those calls out.
    /// </summary>
    private static void Hold(Vector2 push, float seconds, bool withKey = true)
    {
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            Tovik.Input.MoveInput = push;
            if (withKey) { Tovik.Input.OnAttack(); }
            Frames(1);
        }
    }
}
