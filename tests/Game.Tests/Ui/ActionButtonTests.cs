/*
 * Checks which action button is shown and how often a key or a touch makes the player strike or
 * eat. The constructor counts the two input events and switches the player's object off, so the
 * tests set the combat and satiety models themselves through Aim, Fight and Serve. Frames then
 * lets the buttons read those models, and AssertIsDone compares the counters over a fixed number
 * of frames.
 */
using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class ActionButtonTests : ScreenTest
{
    private int attacks;
    private int meals;

    public ActionButtonTests()
    {
        Tovik.Input.attackPressedEvent += () => attacks++;
        Tovik.Input.eatPressedEvent += () => meals++;
        // Otherwise the player's own senses would decide.
        PlayerSpawner.Player!.SceneObject.SetActive(false);
    }

    /// <summary>
    /// Single throws unless exactly one button is active, so reading the name also proves that no
    /// two are shown together.
    /// </summary>
    private static string Shown =>
        Named("Actions").Transform.Children.Single(static button => button.SceneObject.IsActiveSelf).Name;

    [Fact]
    public void To_strike_takes_the_place_of_to_eat_while_there_is_whom()
    {
        Assert.Equal("Eat", Shown);
        // A fight without a target is not enough to replace the meal; it takes the Aim that
        // follows.
        Fight(true);
        Assert.Equal("Eat", Shown);
        Aim(new DamageTakerModel(100));
        Assert.Equal("Attack", Shown);
        // Whoever does not fight can be bitten, but nobody leaves a meal for that.
        Fight(false);
        Assert.Equal("First bite", Shown);
        Serve();
        Assert.Equal("Eat", Shown);
        Fight(true);
        Assert.Equal("Attack", Shown);
        Aim(null);
        Assert.Equal("Eat", Shown);
    }

    [Fact]
    public void Whoever_has_darted_off_comes_back_by_the_same_key()
    {
        Fight(true);
        Aim(AddFoe());
        Keys.Press(KeyCode.F);
        AssertIsDone(bites: true);
        // Aim has set the opponent too, and that one stays. The held key must go on striking at it
        // although the target is gone.
        Player.combat.AttackTarget = null;
        AssertIsDone(bites: true);
        Keys.Release(KeyCode.F);
        AssertIsDone();
    }

    [Fact]
    public void Held_down_it_strikes_every_frame()
    {
        Fight(true);
        Aim(new DamageTakerModel(100));
        Keys.Press(KeyCode.F);
        Frames(1);
        // Counted from after the first frame, so that whatever the press itself adds does not
        // disturb the five that follow.
        int first = attacks;
        Frames(5);
        Assert.Equal(5, attacks - first);
        Keys.Release(KeyCode.F);
        Frames(1);
        int last = attacks;
        Frames(5);
        Assert.Equal((last, 0), (attacks, meals));
    }

    [Fact]
    public void Only_what_can_be_eaten_is_eaten()
    {
        var place = CenterOf(Find<EatButton>());
        Pointers.Tap(place);
        Frames(1);
        Assert.Equal(0, meals);

        Serve();
        Frames(1);
        Pointers.Tap(place);
        Frames(1);
        Assert.Equal(1, meals);

        // Whoever is eating already cannot begin again, so the count stays at 1 although the food
        // is still there.
        Player.satiety.isEating = true;
        Frames(1);
        Pointers.Tap(place);
        Frames(1);
        Assert.Equal(1, meals);
    }

    /// <summary>
    /// A short tap is remembered for a while: food 12 frames later is still eaten, food 40 frames
    /// later is not. In the last case the key outlasts the 60 frames of the loop, which leaves
    /// frames 40 to 59, or 20 meals.
    /// </summary>
    [Theory]
    // Tapped a moment too early, tapped long before, and held all the while.
    [InlineData(1, 12, 1)]
    [InlineData(1, 40, 0)]
    [InlineData(70, 40, 20)]
    public void Food_that_comes_within_reach_is_eaten_by_whoever_wants_it(int framesHeld, int framesBefore, int expected)
    {
        Keys.Press(KeyCode.F);
        for (int frame = 0; frame < 60; frame++)
        {
            if (frame == framesHeld) { Keys.Release(KeyCode.F); }
            if (frame == framesBefore) { Serve(); }
            Frames(1);
            Assert.True(frame >= framesBefore || meals == 0);
        }
        // One meal fewer is allowed because food may be noticed a frame late. For an expected 1
        // that would let 0 pass, which the next line rules out.
        Assert.InRange(meals, expected - 1, expected);
        Assert.Equal(expected > 0, meals > 0);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Held_down_the_key_or_the_button_goes_on_with_whatever_can_be_done_next(bool isKey)
    {
        Aim(AddFoe());
        Frames(1);
        var place = CenterOf(Find<AttackButton>());
        if (isKey) { Keys.Press(KeyCode.F); }
        else { Pointers.Press(0, place); }
        AssertIsDone(bites: true);
        Fight(true);
        AssertIsDone(bites: true);
        // It got away, and there is another one.
        Aim(null);
        AssertIsDone();
        Aim(AddFoe());
        AssertIsDone(bites: true);
        Aim(null);
        Fight(false);
        Serve();
        AssertIsDone(eats: true);
        // Both are let go, whichever of them this case has pressed.
        Keys.Release(KeyCode.F);
        Pointers.Release(0, place);
        AssertIsDone();
    }

    /// <summary>
    /// Two frames let a change settle, then the counters start anew. In the next five frames the
    /// expected action must come five times and the other not at all.
    /// </summary>
    private void AssertIsDone(bool bites = false, bool eats = false)
    {
        Frames(2);
        (attacks, meals) = (0, 0);
        Frames(5);
        Assert.Equal((bites ? 5 : 0, eats ? 5 : 0), (attacks, meals));
    }

    private static DamageTakerModel AddFoe() => Newcomer.Add("Turtle", new Vector3(0, 2, 6)).NpcModel.combat.damageTaker;

    /// <summary>
    /// Sets target and opponent together; a test that wants them to differ changes one of them
    /// afterwards.
    /// </summary>
    private static void Aim(DamageTakerModel? foe) => Player.combat.AttackTarget = Player.combat.opponent = foe;

    /// <summary>
    /// The food stays within reach until a test changes these values; a meal does not take it away
    /// here.
    /// </summary>
    private static void Serve() => (Player.combat.opponentReason, Player.satiety.CanEat) = (PlayerOpponent.Reason.Meal, true);

    private static void Fight(bool isInCombat)
    {
        // The flag is set before the notice goes out, so that listeners who look at the model find
        // the new state.
        Player.combat.IsInCombat = isInCombat;
        Player.combat.NotifyIsInCombatStateChanged(PlayerCombatModel.ChangeCombatStateCause.EnteredFight);
    }
}
