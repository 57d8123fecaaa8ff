/*
 * Runs the wolf's drinking and sleeping in a small simulated world and checks the state its
 * controllers report. Each test builds its ground with StartAtShore or StartWithMate, acts through
 * input events, a button or a direct call, and then moves time on with Frames. The waits take
 * sixty frames as one second unless a step length is given. The world is reached through static
 * members, so a test that needs a second one calls ClassState.Reset before it starts again.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>What the wolf does between fights, with its pack around it.</summary>
public class WolfNeedsTests : WorldTest
{
    private static Player_Legacy Wolf => Clearing.Wolf;

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Instance;

    private static PlayerInputHandler_Legacy Commands => Wolf.InputHandler;

    /// <summary>The ground falls away to a pond in the north.</summary>
    private static void StartAtShore(bool isSwamp = false)
    {
        // Level up to z = 5, then falling a quarter of a metre per metre: at z = 9 the ground is
        // at -1, and from z = 13 on it stays at -2.
        Clearing.Start(static (_, z) => Math.Clamp((5 - z) * 0.25f, -2, 0), () => Clearing.AddPond(new Vector3(0, -0.1f, 17), new Vector3(60, 3, 23), isSwamp));
        // Just over the edge, where the ground is at -0.05, and turned 100 degrees from north, so
        // that a wolf facing the water later must have been turned by drinking.
        Wolf.Movement.Teleport(new Vector3(0, 0, 5.2f), Angles.FromEuler(0, 100));
        Frames(60);
    }

    /// <summary>There is nothing but grass, and the mate.</summary>
    private static void StartWithMate()
    {
        Clearing.Start(fill: static () =>
        {
            new SceneObject("Places beside the player").Add<FollowPositionDistributor_Legacy>();
            ForestFamily.AddSpawner();
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
        });
        Wolf.FamilyCreator.Enabled = false;
        Frames(120);
    }

    /// <summary>
    /// Both initialisers are called by hand, first the button's and then its controller's, so
    /// callers get a button that is already set up.
    /// </summary>
    private static T AddButton<T>() where T : XORButton_Legacy, new()
    {
        var place = new SceneObject("Actions");
        var controller = place.Add<XORButtonsController>();
        var part = place.AddChild(typeof(T).Name);
        part.Add(new Button());
        part.Add(new CanvasGroup { Enabled = false });
        var button = part.Add<T>();
        button.OnInitializeUI();
        controller.OnInitializeUI();
        return button;
    }

    private static void Hurt(float damage) =>
        Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, damage, null);

    [Fact]
    public void It_drinks_at_a_shore_and_is_not_thirsty_for_a_while_even_after_a_restart()
    {
        StartAtShore();
        int changes = 0, presses = 0;
        PlayerDrinker.SaturatedStateChanged += (_, _) => changes++;
        Tovik.Input.drinkPressedEvent += () => presses++;
        var button = AddButton<DrinkButton>();
        Frames(2);
        button.Press();
        Frames(60);
        // A press during the drink must raise no second event, so the count stays at one.
        button.Press();
        Assert.Equal(1, presses);
        Assert.True(Wolf.Drinker.IsDrinking);
        // It has turned to the water.
        Assert.InRange(Wolf.Movement.Forward.Z, 0.95f, 1.01f);
        Frames(60 * 4);
        // Five seconds after the first press the drink is over, and the saturated state has
        // changed once, not once per frame.
        Assert.Equal((false, true, false, false, 1), (Wolf.Drinker.IsDrinking, Wolf.Drinker.IsSaturated, Wolf.Drinker.CanDrink, Commands.HasActiveCommand, changes));
        Assert.InRange(Tuning.saturationTimeLeft, 178, 180);

        // Resetting the static state stands for closing the game. The saved data has to be held in
        // a local and put back, or the second world would start without it.
        SaveManager_Legacy.Instance.SaveToLocal();
        var data = Application.Data;
        ClassState.Reset();
        Application.Data = data;
        StartAtShore();
        Assert.Equal((true, false), (Wolf.Drinker.IsSaturated, Wolf.Drinker.CanDrink));
        // 1810 steps of 0.1 seconds make 181 seconds, just more than the 180 that saturation can
        // have left.
        Frames(10 * 181, 0.1f);
        Assert.Equal((false, true), (Wolf.Drinker.IsSaturated, Wolf.Drinker.CanDrink));
        Assert.Empty(Faults);
    }

    [Fact]
    public void A_drink_can_be_broken_off_at_any_moment_and_counts_when_nearly_done()
    {
        StartAtShore();
        // The step of 13 leaves a remainder of 1 when divided by 3, so the disturbances take
        // turns: 1 frame picks the jump, 14 the cancelling, 27 the blow.
        Action[] disturbances = [() => Hurt(1), Tovik.Input.OnJump, () => Wolf.Drinker.CancelDrink()];
        for (int frames = 1; !Wolf.Drinker.IsSaturated; frames += 13)
        {
            // Ends the test with a failure if no drink ever counts; 300 is the last value the
            // steps of 13 reach within the range.
            Assert.InRange(frames, 1, 300);
            Tovik.Input.OnDrink();
            Frames(frames);
            Assert.True(Wolf.Drinker.IsDrinking);
            // Has to be read before the disturbance, which ends the drink that it measures.
            bool isEnough = Wolf.Drinker.NormalizedDrinkTime > 0.9f;
            disturbances[frames % 3]();
            Assert.Equal((false, isEnough), (Wolf.Drinker.IsDrinking, Wolf.Drinker.IsSaturated));
            Frames(60);
            Assert.Equal((false, false), (Commands.HasActiveCommand, Wolf.Animator!.GetBool("IsDrinking")));
        }
        Assert.Empty(Faults);
    }

    [Fact]
    public void Nobody_drinks_from_a_swamp_or_while_swimming()
    {
        StartAtShore(isSwamp: true);
        Assert.False(Wolf.Drinker.CanDrink);
        // A refused drink still calls back, and does so before Drink returns, so whoever waits for
        // the end is not left waiting.
        bool hasAnswered = false;
        Wolf.Drinker.Drink(() => hasAnswered = true);
        Assert.Equal((true, false), (hasAnswered, Wolf.Drinker.IsDrinking));

        ClassState.Reset();
        StartAtShore();
        Wolf.Movement.Teleport(new Vector3(0, -1, 20), Quaternion.Identity);
        Frames(30);
        Assert.Equal((true, false), (Wolf.WaterFinder.IsSwimming, Wolf.Drinker.CanDrink));
        Assert.Empty(Faults);
    }

    [Fact]
    public void Tired_it_lies_down_with_its_pack_and_wakes_rested_with_the_game_saved()
    {
        StartWithMate();
        // Two seconds have passed in StartWithMate, hence 780 - 2.
        Assert.Equal(780 - 2, Tuning.sleepTimer, 2f);
        Assert.False(Wolf.SleepController.CanSleep);
        // Half a second is left and a whole one is run, so the timer certainly runs out.
        Tuning.sleepTimer = 0.5f;
        Frames(60);
        Assert.Equal((true, true), (Wolf.SleepController.CanSleep, Wolf.SleepController.ManualSleepTimerStarted));

        // Nobody chooses a place for it.
        float waited = 0, lain = 0;
        bool hasSlept = false, isSaved = false;
        // Gathered with "or", so a later save with the family awake does not wipe out an earlier
        // one made during sleep.
        SaveManager_Legacy.SaveStarted += (_, _) => isSaved |= Wolf.SleepController.IsFamilyAsleep;
        PlayerSleepController.sleepEvent += () => hasSlept = Wolf.SleepController.IsFamilyAsleep && Wolf.AnimationController.IsInSleepCycle;
        // Each round is 6 frames or 0.1 seconds. Sleep must come by itself after about twenty
        // seconds; the limit of 30 only keeps the loop finite.
        for (; !Wolf.SleepController.IsSleeping && waited < 30; waited += 0.1f) { Frames(6); }
        Assert.InRange(waited, 19, 21);
        var mate = FamilySpawner_Legacy.Instance.SpawnedSpouse!;
        // The key stays down through the whole sleep: it must not move the wolf while the command
        // is active, yet must move it within a second afterwards.
        Keys.Press(KeyCode.W);
        var place = Wolf.Transform.Position;
        for (; Commands.HasActiveCommand && lain < 30; lain += 0.1f)
        {
            Assert.Equal(place, Wolf.Transform.Position);
            Frames(6);
        }
        Assert.InRange(lain, 2, 15);
        Assert.Equal((true, true), (hasSlept, isSaved));
        Assert.Equal(780, Tuning.sleepTimer, 5f);
        Assert.Equal((false, false), (Wolf.SleepController.IsSleeping, Wolf.SleepController.CanSleep));
        Frames(60);
        Assert.NotEqual(place, Wolf.Transform.Position);
        Assert.NotEqual(FamilyMemberState.Id.Sleep, mate.StateController.CurStateId);
        Assert.Empty(Faults);
    }

    [Fact]
    public void Whatever_wakes_one_of_the_pack_wakes_all_and_nobody_stays_in_bed()
    {
        StartWithMate();
        var mate = FamilySpawner_Legacy.Instance.SpawnedSpouse!;
        Action[] disturbances = [() => Hurt(1), mate.StateController.TeleportToPlayer, () => Hurt(1000)];
        // From the first frame of lying down to nearly five seconds in, each moment is tried with
        // each disturbance, fifteen rounds in one world.
        foreach (int frames in new[] { 1, 30, 90, 200, 290 })
        {
            foreach (var disturb in disturbances)
            {
                // Every round needs a tired wolf again, since a sleep may have refilled the timer.
                Tuning.sleepTimer = 0;
                Assert.True(Wolf.SleepController.CanSleep);
                Tovik.Input.OnSleepPressed();
                Frames(frames);
                disturb();
                Frames(240);
                Assert.Equal((false, false), (Wolf.SleepController.IsSleeping, Commands.HasActiveCommand));
                Assert.NotEqual(FamilyMemberState.Id.Sleep, mate.StateController.CurStateId);
                // The blow of 1000 calls for a respawn; it is done after the milder disturbances
                // too, so that all rounds begin alike.
                Wolf.DamageTaker.Respawn();
                Frames(240);
            }
        }
        Assert.Empty(Faults);
    }
}
