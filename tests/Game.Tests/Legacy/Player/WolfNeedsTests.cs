/*
 * Checks what the wolf does between fights: how it drinks, sleeps and digs, and how pack, buttons
 * and quests go along with it. A test sets the scene through one of the helpers or directly, gives
 * orders through the input events or a button, and lets frames pass. The wolf carries the orders
 * out as commands, so many checks ask Commands whether one is still active after the deed is over
 * or broken off. Timers such as sleepTimer are set directly where waiting for them would take
 * minutes. The helpers keep a fixed order, because navigation has to be baked after the ground and
 * the water are there.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>What the wolf does between fights, with its pack around it.</summary>
public class WolfNeedsTests : WorldTest
{
    private static Player_Legacy Wolf => Clearing.Wolf;

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Required;

    private static PlayerInputHandler_Legacy Commands => Wolf.InputHandler;

    /// <summary>The ground falls away to a pond in the north.</summary>
    private static void StartAtShore(bool isSwamp = false, Action? fill = null)
    {
        // Flat up to z = 5, then falling 1 m in every 4 down to -2 at z = 13. The pond is 23 m
        // long around z = 17 and so begins at 5.5, where the ground has just dipped below its
        // surface at -0.1.
        Clearing.Start(static (_, z) => Math.Clamp((5 - z) * 0.25f, -2, 0), () =>
        {
            Clearing.AddPond(new Vector3(0, -0.1f, 17), new Vector3(60, 3, 23), isSwamp);
            fill?.Invoke();
        });
        // Just short of the water, and turned 100 degrees from it, so that the wolf has to turn
        // before it can drink.
        Wolf.Movement.Teleport(new Vector3(0, 0, 5.2f), Angles.FromEuler(0, 100));
        Frames(60);
    }

    /// <summary>There is nothing but grass, and the mate.</summary>
    /// <param name="hasChild">A cub is born at once.</param>
    private static void StartWithMate(Action? fill = null, bool hasChild = false)
    {
        Clearing.Start(fill: () =>
        {
            // The caller's things come first, because AddPack bakes the navigation mesh, and only
            // what is there by then can count in it.
            fill?.Invoke();
            AddPack();
        });
        // With the family creator off no cub is born, and the mate stays the only member. A birth
        // needs the longer wait.
        Wolf.FamilyCreator.Enabled = hasChild;
        Frames(hasChild ? 300 : 120);
    }

    private static void AddPack()
    {
        ForestFamily.AddSpawner();
        // Bake comes last. The water is given as the obstacle layer, so paths keep to the land.
        new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).SceneObject.Add(new NavMeshBaker { WaterLayer = Layers.Obstacle }).Bake();
    }

    /// <summary>Of several buttons one is shown, the first that has something to offer.</summary>
    private static XORButtonsController AddButtons(params XORButton_Legacy[] buttons)
    {
        var place = new SceneObject("Actions");
        var controller = place.Add<XORButtonsController>();
        foreach (var button in buttons)
        {
            var part = place.AddChild(button.GetType().Name);
            // Button and CanvasGroup are on the object before the button's OnInitializeUI runs,
            // and the controller is set up last, when its children are ready. The order of the
            // arguments is the order of precedence.
            part.Add(new Button());
            part.Add(new CanvasGroup { Enabled = false });
            part.Add(button).OnInitializeUI();
        }
        controller.OnInitializeUI();
        return controller;
    }

    /// <summary>
    /// Fails when no button is found or more than one, so it also proves that the others are
    /// hidden.
    /// </summary>
    private static XORButton_Legacy ShownBy(XORButtonsController buttons) => Assert.Single(buttons.SceneObject.FindAllInChildren<XORButton_Legacy>());

    private static void Hurt(float damage) =>
        Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, damage, null);

    [Fact]
    public void It_drinks_at_a_shore_and_is_not_thirsty_for_a_while_even_after_a_restart()
    {
        StartAtShore(fill: static () => AddHeaps(new Vector3(-1, 0, 3)));
        int changes = 0, presses = 0;
        PlayerDrinker.SaturatedStateChanged += (_, _) => changes++;
        Tovik.Input.drinkPressedEvent += () => presses++;
        var buttons = AddButtons(new DrinkButton(), new DigButton());
        // The heap is about 2.4 m from the wolf. This range brings it within reach from the shore,
        // so both buttons have something to offer and their order decides.
        HeapManager.Required.InteractionRange = 5;
        float speed = Tuning.SpeedMedium;
        Frames(2);
        // Thirst comes before curiosity.
        Assert.True(Wolf.Digger.CanDig);
        var button = Assert.IsType<DrinkButton>(ShownBy(buttons));
        button.Press();
        Frames(60);
        // This press comes while the wolf is already drinking and must not be passed on, so the
        // count stays at 1.
        button.Press();
        Assert.Equal(1, presses);
        Assert.True(Wolf.Drinker.IsDrinking);
        // It has turned to the water.
        Assert.InRange(Wolf.Movement.Forward.Z, 0.95f, 1.01f);
        Frames(60 * 4);
        Assert.Equal((false, true, false, false, 1), (Wolf.Drinker.IsDrinking, Wolf.Drinker.IsSaturated, Wolf.Drinker.CanDrink, Commands.HasActiveCommand, changes));
        Assert.InRange(Tuning.saturationTimeLeft, Tuning.drinkCooldown - 2, Tuning.drinkCooldown);
        Assert.IsType<DigButton>(ShownBy(buttons));
        Assert.Equal(speed * 1.4f, Tuning.SpeedMedium, 0.001f);

        SaveManager_Legacy.Required.SaveToLocal();
        // The save has to come before the end of the program: the next StartAtShore takes the
        // saturation from it.
        EndProgram();
        // Nobody learns twice from one drink.
        PlayerManager_Legacy.GotExperience += (_, args) => Assert.Fail($"+{args.experience}");
        StartAtShore();
        Frames(5);
        Assert.Equal((true, false), (Wolf.Drinker.IsSaturated, Wolf.Drinker.CanDrink));
        // There is room for more long before it is thirsty.
        Frames(10 * 25, 0.1f);
        Assert.Equal((true, true), (Wolf.Drinker.IsSaturated, Wolf.Drinker.CanDrink));
        // It could drink again after 25 seconds though still saturated. Another 156 make about
        // three minutes, by which time the saturation is over and the gain in speed with it.
        Frames(10 * 156, 0.1f);
        Assert.Equal((false, true, speed), (Wolf.Drinker.IsSaturated, Wolf.Drinker.CanDrink, Tuning.SpeedMedium));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_is_healed_or_thirsty_at_the_water_is_offered_a_drink_again_and_not_the_meal_beside_it(bool isHealed)
    {
        StartAtShore(fill: static () => Larder.Add([]));
        Larder.Serve(ItemTypeId.Berries, Wolf.Transform.Position + new Vector3(1, 0, 0));
        var buttons = AddButtons(new DrinkButton(), new EatButton_Legacy());
        Wolf.Drinker.Quench();
        // There is room for more, and yet it can wait.
        Frames(10 * 30, 0.1f);
        Hurt(Wolf.DamageTaker.MaxHealth / 2);
        Frames(5);
        // The drink button comes first in the list, so seeing the meal proves that the offer to
        // drink gives way while the wolf is wounded and merely has room for more.
        Assert.IsType<EatButton_Legacy>(ShownBy(buttons));
        // Either change tips the choice: a healed wolf has less need of the meal, and for a
        // thirsty one water comes first.
        if (isHealed) { Wolf.DamageTaker.Heal(Wolf.DamageTaker.MaxHealth); }
        else { Wolf.Drinker.SaturationTimer.SetToZero(); }
        Frames(5);
        Assert.IsType<DrinkButton>(ShownBy(buttons));
    }

    [Fact]
    public void Whoever_drinks_before_it_is_thirsty_drinks_its_fill_as_often_as_others()
    {
        StartAtShore();
        int fills = 0;
        PlayerDrinker.Quenched += () => fills++;
        // Every minute, for ten.
        for (int i = 0; i < 10; i++)
        {
            Tovik.Input.OnDrink();
            Frames(600, 0.1f);
        }
        // Saturation lasts about three minutes, so ten minutes have room for three or four fills.
        // The orders in between must not raise Quenched each time.
        Assert.InRange(fills, 3, 4);
    }

    /// <summary>It stood before the water with its mouth over it, and the key did nothing.</summary>
    [Fact]
    public void Only_the_thirsty_take_a_step_to_drink()
    {
        StartAtShore();
        var buttons = AddButtons(new DrinkButton(), new GiveGiftButton());
        GoUpTheBank();
        Assert.IsType<DrinkButton>(ShownBy(buttons)).Press();
        Frames(60 * 6);
        Assert.Equal((true, false), (Wolf.Drinker.IsSaturated, Wolf.WaterFinder.IsSwimming));
        // It was set down at z = 4.4, so it has walked at least 0.8 m to the water, but not so far
        // that it swims.
        Assert.InRange(Wolf.Transform.Position.Z, 5.2f, 5.8f);

        // There is room for more, and nobody who passes by is kept from other things.
        Frames(10 * 30, 0.1f);
        Assert.True(Wolf.Drinker.CanDrink);
        GoUpTheBank();
        // At the edge it could drink, and 0.8 m farther back it cannot: without thirst the wolf
        // takes no step towards the water, so the offer has to go.
        Assert.False(Wolf.Drinker.CanDrink);

        static void GoUpTheBank()
        {
            Wolf.Movement.Teleport(new Vector3(0, 0, 4.4f), Angles.FromEuler(0, 100));
            Frames(5);
        }
    }

    [Fact]
    public void Nobody_has_to_drink_before_a_fight()
    {
        Wilds.Start([new(0, 0, 20)], static (enemies, _) => (enemies.squadCountMin, enemies.squadCountMax) = (new(1, 1), new(1, 1)));
        float speed = Tuning.SpeedMedium;
        Wolf.Drinker.Quench();
        Wilds.Run(0.5f);
        Assert.InRange(Tuning.SpeedMedium, speed * 1.3f, speed * 1.5f);
        var enemy = Wilds.Enemies.SpawnedNPCs.First();
        Wilds.Go(enemy.Position + (enemy.Forward * 2));
        Assert.True(Wilds.Until(static () => Wolf.DamageDealer.IsInCombat, longest: 5));
        // Exactly the speed from before the drink. The gain holds on the way and falls away as
        // combat begins, so a fight is no easier for having drunk.
        Assert.Equal(speed, Tuning.SpeedMedium);
    }

    [Fact]
    public void The_pack_drinks_beside_it()
    {
        StartAtShore(fill: AddPack);
        Wolf.FamilyCreator.Enabled = false;
        Frames(120);
        var mate = FamilySpawner_Legacy.Required.SpawnedSpouse!;
        int gulps = 0;
        mate.ThirstController.quenchThirstEvent += () => gulps++;
        Tovik.Input.OnDrink();
        Frames(30);
        Assert.Equal(FamilyMemberState.Id.Drink, mate.StateController.CurStateId);
        Frames(60 * 10);
        // One gulp, and then free again: the mate joins in once and does not go on drinking by
        // itself.
        Assert.Equal((1, true), (gulps, mate.StateController.IsNotBusy));
    }

    [Fact]
    public void A_drink_can_be_broken_off_at_any_moment_and_counts_when_nearly_done()
    {
        StartAtShore();
        Action[] disturbances = [() => Hurt(1), Tovik.Input.OnJump, () => Wolf.Drinker.CancelDrink()];
        // Each round lets the drink run 13 frames longer: 1, 14, 27 and so on. As 13 leaves 1 when
        // divided by 3, frames % 3 takes the disturbances in turn. The loop ends with the first
        // drink that counts, and the limit of 300 stops it if none does.
        for (int frames = 1; !Wolf.Drinker.IsSaturated; frames += 13)
        {
            Assert.InRange(frames, 1, 300);
            Tovik.Input.OnDrink();
            Frames(frames);
            Assert.True(Wolf.Drinker.IsDrinking);
            // Read before the disturbance, which ends the drink. Past 0.9 a broken drink still
            // quenches, and up to there it leaves the wolf unsaturated.
            bool isEnough = Wolf.Drinker.NormalizedDrinkTime > 0.9f;
            disturbances[frames % 3]();
            Assert.Equal((false, isEnough), (Wolf.Drinker.IsDrinking, Wolf.Drinker.IsSaturated));
            Frames(60);
            Assert.Equal((false, false), (Commands.HasActiveCommand, Wolf.Animator!.GetBool("IsDrinking")));
        }
    }

    /// <summary>It was said at each step into the water.</summary>
    [Fact]
    public void Only_who_presses_the_key_hears_that_the_wolf_is_not_thirsty()
    {
        StartAtShore();
        Wolf.Drinker.Quench();
        var words = Scenes.FindFirst<DrinkRefusal>()!.SceneObject.Get<Label>();
        Frames(10);
        Assert.False(words.Enabled);
        Press(KeyCode.E, 2);
        Frames(2);
        Assert.Equal((true, "Not thirsty yet"), (words.Enabled, words.Text));
    }

    [Fact]
    public void Nobody_drinks_from_a_swamp_or_while_swimming()
    {
        StartAtShore(isSwamp: true);
        Assert.False(Wolf.Drinker.CanDrink);
        bool hasAnswered = false;
        // The callback has to come even when the drink is refused, or whoever waits for it would
        // wait for ever.
        Wolf.Drinker.Drink(() => hasAnswered = true);
        Assert.Equal((true, false), (hasAnswered, Wolf.Drinker.IsDrinking));

        EndProgram();
        StartAtShore();
        var button = AddButtons(new DrinkButton()).FindInChildren<DrinkButton>()!;
        Frames(2);
        Assert.True(button.IsEnabled);
        // Nor is it offered to whoever will swim before it has pressed the key.
        int frames = 0;
        // Counts the frames since the button was last enabled, as each frame with the button on
        // sets the count back to 0. When swimming begins, the button must have been gone for 20 to
        // 60 frames, a third of a second to a whole one.
        for (; !Wolf.WaterFinder.IsSwimming; frames = button.IsEnabled ? 0 : frames + 1)
        {
            WolfPilot.Steer(Vector3.UnitZ);
            Frames(1);
        }
        Assert.False(Wolf.Drinker.CanDrink);
        Assert.InRange(frames, 20, 60);
    }

    [Fact]
    public void Tired_it_lies_down_with_its_pack_and_wakes_rested_with_the_game_saved()
    {
        StartWithMate();
        Assert.Equal(780 - 2, Tuning.sleepTimer, 2f);
        Assert.False(Wolf.SleepController.CanSleep);
        Tuning.sleepTimer = 0.5f;
        Frames(60);
        Assert.Equal((true, true), (Wolf.SleepController.CanSleep, Wolf.SleepController.ManualSleepTimerStarted));

        // Nobody chooses a place for it.
        float waited = 0, lain = 0;
        // Both flags are taken at the moment of the event, because nothing of it can be seen once
        // the wolf is awake. One save while the family sleeps is enough, hence the |=.
        bool hasSlept = false, isSaved = false;
        SaveManager_Legacy.SaveStarted += (_, _) => isSaved |= Wolf.SleepController.IsFamilyAsleep;
        PlayerSleepController.sleepEvent += () => hasSlept = Wolf.SleepController.IsFamilyAsleep && Wolf.AnimationController.IsInSleepCycle;
        // Six frames are 0.1 s, so waited is in seconds. With no order given, the wolf has to lie
        // down by itself after about 20.
        for (; !Wolf.SleepController.IsSleeping && waited < 30; waited += 0.1f) { Frames(6); }
        Assert.InRange(waited, 19, 21);
        var mate = FamilySpawner_Legacy.Required.SpawnedSpouse!;
        // W stays held through the whole sleep. It must not move the wolf while the command lasts,
        // and has to move it in the second after that.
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
    }

    [Fact]
    public void Whatever_wakes_one_of_the_pack_wakes_all_and_nobody_stays_in_bed()
    {
        StartWithMate();
        var mate = FamilySpawner_Legacy.Required.SpawnedSpouse!;
        Action[] disturbances = [() => Hurt(1), mate.StateController.TeleportToPlayer, () => Hurt(1000)];
        // Five moments from the first frame to nearly five seconds, each with three disturbances,
        // make 15 nights in one world. Whatever one of them left hanging would spoil the next.
        foreach (int frames in new[] { 1, 30, 90, 200, 290 })
        {
            foreach (var disturb in disturbances)
            {
                Tuning.sleepTimer = 0;
                Assert.True(Wolf.SleepController.CanSleep);
                Tovik.Input.OnSleepPressed();
                Frames(frames);
                disturb();
                Frames(240);
                Assert.Equal((false, false), (Wolf.SleepController.IsSleeping, Commands.HasActiveCommand));
                // Time stands still while a beaten wolf may choose.
                Wolf.DamageTaker.Respawn();
                // Respawn was called whether the wolf had been beaten or not, so the next night
                // begins with a wolf on its feet.
                Frames(240);
                Assert.NotEqual(FamilyMemberState.Id.Sleep, mate.StateController.CurStateId);
            }
        }
    }

    [Fact]
    public void Whoever_wants_to_eat_while_its_last_bite_is_on_its_way_does_so_after_it()
    {
        Clearing.Start(fill: static () => Larder.Add([]));
        Frames(30);
        Larder.Serve(ItemTypeId.Berries, Wolf.Transform.Position + (Wolf.Transform.Forward * 1.2f));
        Frames(5);
        Tovik.Input.OnAttack();
        Frames(5);
        Assert.Equal(Commands.attackCommand, Commands.CurCommand);
        // The bite is still the current command. The order to eat must be kept until it is over,
        // not dropped and not carried out in its midst.
        Tovik.Input.OnEat();
        Frames(60);
        Assert.True(Wolf.Eater.IsEating);
    }

    /// <summary>The card led on into the pond.</summary>
    [Fact]
    public void Whoever_swims_is_led_ashore_to_drink()
    {
        StartAtShore(fill: static () =>
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).SceneObject.Add(new NavMeshBaker { WaterLayer = Layers.Obstacle }).Bake());
        Wolf.Movement.Teleport(new Vector3(0, -0.5f, 16), Quaternion.Identity);
        Frames(60);
        var place = Wolf.Transform.Position;
        var shore = new SceneObject("Thirst").Add<DrinkQuest_Legacy>().FindNearest(place);
        Assert.True(Wolf.WaterFinder.IsSwimming);
        // The wolf swims near z = 16 and the water begins at 5.5. A goal 3 to 12 m south of it
        // lies towards the near bank and not farther out in the pond.
        Assert.InRange(place.Z - shore!.Value.Z, 3, 12);
    }

    [Fact]
    public void A_meal_beside_a_sleeper_is_not_offered_until_it_is_up()
    {
        StartWithMate(fill: static () => Larder.Add([]));
        Hurt(Wolf.DamageTaker.MaxHealth / 2);
        Larder.Serve(ItemTypeId.Berries, Wolf.Transform.Position + (Wolf.Transform.Forward * 1.2f));
        var button = AddButtons(new EatButton_Legacy()).SceneObject.FindInChildren<EatButton_Legacy>()!;
        Frames(5);
        Assert.True(button.IsInteractable);
        Tuning.sleepTimer = 0;
        Tovik.Input.OnSleepPressed();
        Frames(1);
        for (int frame = 0; Commands.CurCommand == Commands.sleepCommand; frame++)
        {
            // The limit of 900 frames, 15 seconds, keeps the loop from running on if the wolf does
            // not wake.
            Assert.Equal((false, true), (button.IsInteractable, frame < 900));
            Frames(1);
        }
        // Sleep has healed it.
        Hurt(1);
        Frames(1);
        button.Press();
        Assert.True(Wolf.Eater.IsEating);
    }

    /// <summary>Heaps of earth in certain places, and no others.</summary>
    private static void AddHeaps(params Vector3[] places)
    {
        foreach (var place in places)
        {
            var point = new SceneObject("Heap point") { Transform = { Position = place, LocalScale = new Vector3(1.6f) } };
            point.Add(new HeapSpawnPoint { AllowedHeapsMask = HeapType.Ground });
        }
        // At most one heap for each place, a second between spawns, and 20 seconds of rest for a
        // place before it is used again. The waits in the tests go by these numbers.
        var spawner = ForestHeaps.AddSpawner();
        (spawner.minimum, spawner.maximum, spawner.spawnCooldown, spawner.spawnPointCooldown) = (0, places.Length, 1, 20);
    }

    private static void GoToHeap()
    {
        var heap = HeapSpawner.Required.SpawnedObjects.First();
        // South of the heap and turned 90 degrees, so that the heap is beside the wolf and not
        // ahead of it. A heap must have spawned by now, or First throws.
        Wolf.Movement.Teleport(heap.Transform.Position - new Vector3(0, 0, 1.7f), Angles.FromEuler(0, 90));
        Frames(5);
    }

    [Fact]
    public void It_digs_on_where_it_stopped_while_its_cub_looks_on_and_gets_what_is_in_the_heap()
    {
        StartWithMate(static () => AddHeaps(new Vector3(0, 0, 12)), hasChild: true);
        var cub = Assert.Single(FamilySpawner_Legacy.Required.SpawnedChildren);
        var heap = Assert.Single(HeapSpawner.Required.SpawnedObjects);
        Assert.False(Wolf.Digger.CanDig);
        GoToHeap();
        Assert.True(Wolf.Digger.CanDig);
        // While it sank the quest still sent the wolf there.
        var earthworks = new SceneObject("Earthworks").Add<UnearthQuest_Legacy>();
        var dug = new List<(bool IsDugOut, bool IsGoal)>();
        // The quest is asked inside the event, at the moment the digging ends. A dig broken off
        // gives (false, true), as the heap is still a goal; a finished one gives (true, false), as
        // nothing may lead there any more.
        PlayerDigger.Dug += (_, isDugOut) => dug.Add((isDugOut, earthworks.FindNearest(Vector3.Zero) is not null));
        // It would rather learn than greet.
        cub.StateController.BeGlad();
        Frames(2);
        Assert.Equal(FamilyMemberState.Id.Greet, cub.StateController.CurStateId);

        Tovik.Input.OnDig();
        Frames(10);
        Assert.Equal(FamilyMemberState.Id.LearnDig, cub.StateController.CurStateId);
        Frames(95);
        Assert.Equal(FamilyMemberState.Id.LearnDig, cub.StateController.CurStateId);
        float progress = heap.DigProgressPart;
        Assert.InRange(progress, 0.3f, 0.6f);
        Hurt(1);
        Frames(60);
        // The blow stops the digging but does not undo it: a second later the progress is the
        // same, and the next order goes on from there.
        Assert.Equal((false, progress, false, true), (Wolf.Digger.IsDigging, heap.DigProgressPart, Commands.HasActiveCommand, Wolf.Digger.CanDig));
        Assert.Equal([(false, true)], dug);

        float experience = Tuning.curExperience;
        Tovik.Input.OnDig();
        Frames(300);
        Assert.Equal([(false, true), (true, false)], dug);
        // Whoever has rested learns a quarter more.
        Assert.Equal(experience + 63, Tuning.curExperience);
        Assert.NotEqual(FamilyMemberState.Id.LearnDig, cub.StateController.CurStateId);
        // It is gone, and comes again when its place has rested.
        Assert.Equal((0, 0, false), (HeapSpawner.Required.SpawnedObjects.Count, HeapSpawner.Required.SpawnDatas.Count, Wolf.Digger.CanDig));
        // 22 seconds cover the 20 that the place rests and the one between spawns.
        Frames(60 * 22);
        Assert.Single(HeapSpawner.Required.SpawnDatas);
    }

    [Fact]
    public void The_pack_steps_out_of_the_picture_of_whoever_digs()
    {
        StartWithMate(static () => AddHeaps(new Vector3(0, 0, 12)), hasChild: true);
        var family = FamilySpawner_Legacy.Required.SpawnedFamily;
        // A minute of digging outlasts the five seconds of each round, so the wolf is still at it
        // when the pack is measured.
        Tuning.digTime = new ModChar(60);
        GoToHeap();
        // By then it strolls about.
        Frames(60 * 8);
        foreach (float beyond in (ReadOnlySpan<float>)[2, 3.5f, 5])
        {
            var view = Vector3.Normalize(FollowedPlayer.View with { Y = 0 });
            family.ForEach(member => member.NavMeshAgent.Warp(Wolf.Transform.Position + (view * beyond)));
            Tovik.Input.OnDig();
            Frames(60 * 5);
            Assert.True(Wolf.Digger.IsDigging);
            // The cross product points sideways, so the dot product tells how far a member stands
            // beside the line of sight. It was 0 after the warp, and now has to be at least 1.2 m
            // to either side, but no more than 8, so that the pack steps aside without running
            // off.
            Assert.All(family, member => Assert.InRange(MathF.Abs(Vector3.Dot(member.Position - Wolf.Transform.Position, Vector3.Cross(Vector3.UnitY, view))), 1.2f, 8));
            Hurt(1);
            Frames(10);
        }
    }

    /// <summary>Behind a trunk it dug in the grass.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_steps_up_to_the_heap_before_it_digs(bool isBehindTrunk)
    {
        Clearing.Start(fill: static () => AddHeaps(new Vector3(0, 0, 12)), side: 400);
        Frames(5);
        var heap = HeapSpawner.Required.SpawnedObjects.First();
        if (isBehindTrunk)
        {
            // The trunk covers x from -0.45 to 0.05, 1.8 m before the heap. It is in the straight
            // way of the wolf, which starts 3.2 m off at x = 0 and has to go round it.
            var trunk = new SceneObject("Trunk") { Layer = Layers.Obstacle, Transform = { Position = heap.Transform.Position - new Vector3(0.2f, 0, 1.8f) } };
            trunk.Add(new CapsuleCollider { Radius = 0.25f, Height = 5, Center = new Vector3(0, 2, 0) });
        }
        Wolf.Movement.Teleport(heap.Transform.Position - new Vector3(0, 0, 3.2f), Quaternion.Identity);
        Frames(5);
        Tovik.Input.OnDig();
        Assert.True(Wilds.Until(() => heap.DigProgressPart > 0, 3));
        // Its paws are in the hole then, and its hind legs are not.
        Assert.InRange(Vector3.Distance(heap.Transform.Position, Wolf.Transform.Position), 0.55f, 0.95f);
    }

    /// <summary>It stood in the chest that came up, or hung in the air where the heap had been.</summary>
    /// <param name="chestChance">Percent.</param>
    /// <param name="slope">Metres that the ground rises on each metre.</param>
    /// <param name="hasTree">Right behind it.</param>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 0.2f)]
    [InlineData(100, 0)]
    [InlineData(100, 0.2f)]
    [InlineData(100, -0.2f)]
    [InlineData(100, 0, true)]
    public void Whoever_has_dug_stands_on_the_ground_and_clear_of_the_chest(float chestChance, float slope, bool hasTree = false)
    {
        // The ground is at height 0 under the heap whatever the slope, because z - 12 is 0 there.
        // With 0.2 it lies 0.34 m lower at the spot where GoToHeap puts the wolf.
        Clearing.Start((_, z) => (z - 12) * slope, static () =>
        {
            AddHeaps(new Vector3(0, 0, 12));
            ForestChests.AddSpawner();
        });
        HeapManager.Required.TypeToTemplate[HeapType.Ground].ChestChance = chestChance;
        Frames(5);
        GoToHeap();
        if (hasTree)
        {
            // The tree is 0.2 m behind the wolf and 0.3 m in radius, so the wolf cannot simply
            // step back to make room for the chest.
            var tree = new SceneObject("Tree") { Layer = Layers.Obstacle, Transform = { Position = Wolf.Transform.Position - new Vector3(0, 0, 0.2f) } };
            tree.Add(new CapsuleCollider { Radius = 0.3f, Height = 8 });
        }
        Tovik.Input.OnDig();
        Assert.True(Wilds.Until(static () => HeapSpawner.Required.SpawnedObjects.Count == 0, 10));
        Frames(10);
        var feet = Wolf.Transform.Position;
        // A round body touches a slope beside its middle.
        Assert.InRange(feet.Y - ((feet.Z - 12) * slope), -0.05f, 0.08f);
        Assert.Equal(chestChance > 0, Wolf.ChestController.HasChestToOpen);
        if (Wolf.ChestController.ChestToOpen is not { } chest) { return; }
        // Half a wolf, and the chest's depth.
        Assert.InRange(Vector3.Distance(chest.Transform.Position, feet), 1.3f, 2);
    }

    /// <summary>No key is held meanwhile.</summary>
    [Fact]
    public void New_talents_wait_until_it_has_dug()
    {
        Clearing.Start(fill: static () => AddHeaps(new Vector3(0, 0, 12)), side: 400);
        Frames(5);
        GoToHeap();
        Tuning.digTime = new ModChar(10);
        Tovik.Input.OnDig();
        // A choice of talents becomes due while the wolf digs. After 8 of the 10 seconds its
        // window must still be shut, and it has to open once the digging is over.
        TalentManager_Legacy.Required.lastTalentChooseLevel = 0;
        Frames(60 * 8);
        Assert.Equal((true, false), (Wolf.Digger.IsDigging, LevelWindow.Required.IsOpened));
        Assert.True(Wilds.Until(static () => !Wolf.Digger.IsDigging, 8));
        Frames(60 * 4);
        Assert.True(LevelWindow.Required.IsOpened);
    }

    [Fact]
    public void Nobody_digs_on_in_a_heap_that_has_gone()
    {
        Clearing.Start(fill: static () => AddHeaps(new Vector3(0, 0, 12)), side: 400);
        Frames(5);
        GoToHeap();
        var record = Assert.Single(HeapSpawner.Required.SpawnDatas);
        Tovik.Input.OnDig();
        Frames(120);
        Assert.True(Wolf.Digger.IsDigging);
        // Far enough for the heap's object to leave the world, while its record remains and keeps
        // the place busy. The digging has to end with the object, though the record is still
        // there.
        Wolf.Movement.Teleport(new Vector3(0, 0, -150), Quaternion.Identity);
        Frames(60);
        Assert.Equal((false, false, false), (Wolf.Digger.IsDigging, Commands.HasActiveCommand, record.IsObjectSpawned));
        Assert.Equal(record, Assert.Single(HeapSpawner.Required.SpawnDatas));
        Assert.True(record.spawnPoint.IsBusy);
    }

    [Fact]
    public void Heaps_come_and_go_for_an_hour_and_none_is_lost()
    {
        // Twelve places in rows of four, 80 m apart: x runs from -120 to 120 and z from -80 to 80,
        // which fits into a clearing with a side of 400.
        var places = Enumerable.Range(0, 12).Select(static i => new Vector3(((i % 4) - 1.5f) * 80, 0, ((i / 4) - 1) * 80)).ToArray();
        Clearing.Start(fill: () => AddHeaps(places), side: 400);
        HeapSpawner.Required.maximum = 12;
        PlayerManager_Legacy.Required.instantDig = true;
        Frames(5);
        int dug = 0;
        PlayerDigger.Dug += (_, isDugOut) => dug += isDugOut ? 1 : 0;
        for (int i = 0; i < 600; i++)
        {
            Wolf.Movement.Teleport(places[Dice.Int(0, places.Length)] + new Vector3(Dice.Float(-1, 1), 0, -1.5f), Quaternion.Identity);
            Frames(10, 0.1f);
            Tovik.Input.OnDig();
            Frames(Dice.Int(1, 60), 0.1f);
            Ledger.CheckForest();
        }
        // One order a round makes 600 the most. At least 30 proves that heaps come back, as twelve
        // places used once would give only 12.
        Assert.InRange(dug, 30, 600);
        Assert.InRange(HeapSpawner.Required.SpawnDatas.Count, 4, 12);
    }

    /// <param name="seed">Of what happens.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_happens_in_whatever_order_leaves_nobody_hanging(int seed)
    {
        StartAtShore(fill: static () =>
        {
            AddHeaps(new Vector3(-3, 0, 2), new Vector3(4, 0, 1));
            Larder.Add([new Vector3(0, 0, -4), new Vector3(5, 0, -6)], ItemTypeId.Berries);
            AddPack();
        });
        Action[] deeds =
        [
            Tovik.Input.OnDrink, Tovik.Input.OnDig, Tovik.Input.OnSleepPressed, Tovik.Input.OnPick, Tovik.Input.OnDrop, Tovik.Input.OnEat, Tovik.Input.OnJump,
            Tovik.Input.OnFeedFlock, Tovik.Input.OnGiveGift, Tovik.Input.OnAttack,
            static () => Hurt(3), static () => Hurt(1000), static () => Tuning.sleepTimer = 0, static () => Wolf.Drinker.SaturationTimer.SetToZero(),
            static () => Wolf.Movement.Teleport(new Vector3(0, 0, 5.2f), Quaternion.Identity), static () => Wolf.Movement.Teleport(new Vector3(-3, 0, 0.4f), Quaternion.Identity),
            static () => Wolf.Movement.Teleport(new Vector3(0, 0, -4), Quaternion.Identity), static () => Wolf.Movement.Teleport(new Vector3(0, -1, 20), Quaternion.Identity),
        ];
        // The seed fixes the deeds and the pauses between them, so a run that failed can be
        // repeated with the same ones.
        var chance = new Random(seed);
        for (int i = 0; i < 400; i++)
        {
            deeds[chance.Next(deeds.Length)]();
            Frames(chance.Next(1, 90), 1 / 30f);
            // A wolf that cannot move is brought back at once, or the deeds that follow would have
            // nobody to act on.
            if (!Wolf.CanMove) { Wolf.DamageTaker.Respawn(); }
        }
        Wolf.DamageTaker.Respawn();
        Wolf.Movement.Teleport(new Vector3(0, 0, -12), Quaternion.Identity);
        // 100 seconds outlast the 40 and the 10 that follow, so the wolf does not grow tired and
        // lie down before the last checks.
        Tuning.sleepTimer = 100;
        Frames(30 * 40, 1 / 30f);
        // Whatever it still carries would count as held, so it is dropped before HeldTotal is
        // looked at.
        Tovik.Input.OnDrop();
        Frames(30 * 10, 1 / 30f);
        Assert.Equal((false, false, false, false), (Commands.HasActiveCommand, Wolf.Drinker.IsDrinking, Wolf.Digger.IsDigging, Wolf.SleepController.IsSleeping));
        Assert.Empty(Holder.HeldTotal);
        Ledger.CheckForest();
        Assert.All(FamilySpawner_Legacy.Required.SpawnedFamily, static member => Assert.True(member.StateController.IsNotBusy, $"{member.StateController.CurStateId}"));
        var place = Wolf.Transform.Position;
        // The last proof is that it walks: something that hangs without showing in the flags above
        // could still keep it in its place.
        Keys.Press(KeyCode.W);
        Frames(30, 1 / 30f);
        Assert.NotEqual(place, Wolf.Transform.Position);
    }
}
