/*
 * Plays whole meals in a simulated world and checks when food is offered, how a meal runs and what
 * ends it. Each test calls Start first: it builds the field with its food, then FindModels fills
 * the two model fields that the tests and AddEnemy read. After that a test sets satiety, health or
 * foes, gives input through Tovik.Input or Keys, and lets time pass with Frames, sixty to the
 * second. Nothing moves between two calls of Frames, so what is asserted right after an input is
 * its immediate effect.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class EatingTests : WorldTest
{
    /// <summary>
    /// Null until Start has run FindModels. Satiety and Health go through it, so they cannot be
    /// read before that either.
    /// </summary>
    private PlayerModel player = null!;
    private FoodSystemModel food = null!;

    private PlayerSatietyModel Satiety => player.satiety;

    private DamageTakerModel Health => player.combat.damageTaker;

    /// <summary>The same key eats and bites.</summary>
    [Fact]
    public void Nobody_eats_while_a_foe_is_near()
    {
        Start(new Vector3(0, 0, 1));
        Satiety.CurSatiety = 50;
        Frames(5);
        Assert.True(player.IsMealNext);
        var shark = AddEnemy(new Vector3(0, 0, 7));
        (player.combat.IsInCombat, shark.SquadModel.IsInCombat) = (true, true);
        // IsMealNext is worked out anew as frames pass, so a changed foe shows only after at least
        // one.
        Frames(1);
        Assert.False(player.IsMealNext);
        // The test does not clear the combat flags itself: a foe that is 30 metres off and
        // switched off must be enough to bring the meal back.
        shark.NpcModel.movement.Position = player.movement.Position + new Vector3(0, 0, 30);
        shark.SceneObject.SetActive(false);
        Frames(1);
        Assert.True(player.IsMealNext);

        // It comes back during the meal.
        Tovik.Input.OnEat();
        Frames(20);
        Assert.True(Satiety.isEating);
        // Only the model is moved, to four metres behind the player, and the scene object is not
        // switched on again. That must break off the meal within two frames.
        shark.NpcModel.movement.Position = player.movement.Position - new Vector3(0, 0, 4);
        Frames(2);
        Assert.False(Satiety.isEating);
    }

    /// <summary>The last bite is not over yet when the button shows food.</summary>
    /// <param name="pause">Seconds from the first moment in which the button shows it.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(0.2f)]
    [InlineData(0.5f)]
    [InlineData(1)]
    [InlineData(1.5f)]
    public void Whoever_has_won_can_eat_at_once(float pause)
    {
        Start(new Vector3(0, 0, 2));
        Satiety.CurSatiety = 50;
        var shark = AddEnemy(new Vector3(0, 0, 1.5f), "Triggerfish");
        shark.SquadModel.IsInCombat = true;
        // With one point of health left the fight is short, and hardly touches what is tested
        // here.
        shark.NpcModel.combat.damageTaker.CurHealth = 1;
        Frames(5);
        // Attacks in every frame until the foe is dead, for five seconds at most. The assertion
        // after the loop tells a kill from a timeout.
        for (int i = 0; i < 300 && shark.NpcModel.combat.damageTaker.IsAlive; i++)
        {
            Tovik.Input.OnAttack();
            Frames(1);
        }
        Assert.False(shark.NpcModel.combat.damageTaker.IsAlive);
        // The pause counts from the first frame in which the meal is offered, so the wait has to
        // stop exactly there.
        for (int i = 0; i < 300 && !player.IsMealNext; i++) { Frames(1); }
        Assert.True(player.IsMealNext);
        Frames((int)(pause * 60));
        Tovik.Input.OnEat();
        Frames(240);
        // It began at 50, so 51 asks for a gain that outweighs the hunger of the seconds before. A
        // key press that was swallowed would leave it below 50.
        Assert.InRange(Satiety.CurSatiety, 51, 100);
    }

    /// <summary>A meal on the way to somebody who looks elsewhere would end the ambush.</summary>
    /// <param name="aside">Of the way ahead, metres.</param>
    /// <param name="ahead">Metres.</param>
    /// <param name="satiety">Percent.</param>
    [Theory]
    [InlineData(0, 9, 30)]
    [InlineData(3, 6, 30)]
    public void Nobody_eats_on_the_way_to_its_prey(float aside, float ahead, float satiety)
    {
        Start(new Vector3(0, 0, 4));
        Satiety.CurSatiety = satiety;
        var shark = AddEnemy(new Vector3(aside, 0, ahead));
        Frames(5);
        Assert.True(player.IsMealNext);
        // A third of a second of pushing forward is what turns the same food and the same shark
        // from a meal into an ambush. Standing still, the player was offered the food.
        for (int i = 0; i < 20; i++)
        {
            Tovik.Input.MoveInput = Vector2.UnitY;
            Frames(1);
        }
        Assert.False(player.IsMealNext);
        // With the prey out of the way the food counts again, which shows that the shark and not
        // the swimming had ruled it out.
        shark.NpcModel.movement.Position = player.movement.Position + new Vector3(9, 0, 0);
        shark.SceneObject.SetActive(false);
        Frames(1);
        Assert.True(player.IsMealNext);
    }

    /// <summary>The key that it presses is meant for whoever it looks at, and not for a shrimp beside the way.</summary>
    /// <param name="satiety">Percent.</param>
    /// <param name="aside">Metres to somebody, who is in the picture up to 50 degrees from its middle.</param>
    /// <param name="ahead">Metres to it.</param>
    /// <param name="food">Metres to the food. At one it is at its mouth.</param>
    /// <param name="canEat">Before it has set out.</param>
    [Theory]
    [InlineData(90, 0, 10, 3, false)]
    [InlineData(90, 0, 27, 3, false)]
    [InlineData(90, 0, 10, 1, true)]
    [InlineData(30, 0, 10, 3, true)]
    [InlineData(90, 0, -10, 3, true)]
    [InlineData(90, 9, 11, 3, false)]
    [InlineData(30, 9, 11, 3, true)]
    [InlineData(90, 15, 18, 3, true)]
    public void Whoever_is_full_bites_before_it_eats(float satiety, float aside, float ahead, float food, bool canEat)
    {
        // Here food is the parameter, a distance, and hides the field of the same name.
        Start(new Vector3(1, 0, food));
        Satiety.CurSatiety = satiety;
        var shark = AddEnemy(new Vector3(aside, 0, ahead));
        Frames(5);
        // Both angle and distance count. At 9 aside and 11 ahead somebody is 39 degrees from the
        // middle and 14 metres away, which keeps the full from eating. At 15 and 18 the angle is
        // nearly the same but the distance is 23 metres, and the meal is offered, although
        // straight ahead even 27 metres prevent it.
        Assert.Equal(canEat, player.IsMealNext);
        shark.NpcModel.movement.Position = player.movement.Position + new Vector3(0, 0, 50);
        shark.SceneObject.SetActive(false);
        Frames(1);
        Assert.True(player.IsMealNext);
    }

    /// <summary>
    /// Follows one meal from the key to the last bite: first the turn, then the chewing, and only
    /// at the end satiety, health and the loss of the food.
    /// </summary>
    [Fact]
    public void A_meal_fills_and_heals_and_is_gone()
    {
        Start(new Vector3(0, 0, -1.5f));
        // It gets well by the meal alone.
        PlayerManager.Required.combatConfig.healthRegen = new ModChar(0);
        // Leaves room for just five points, so that the gain reported below shows the cap at 100.
        Satiety.CurSatiety = 95;
        Health.CurHealth = 100;
        Frames(5);
        // Kept from now on, because the list is empty after the meal and its hp is still needed
        // then.
        var meal = food.Food.Single();
        Assert.True(player.IsMealNext);

        Tovik.Input.OnEat();
        // No frame has passed since the key: eating and holding the food begin within OnEat
        // itself.
        Assert.True(Satiety.isEating && food.IsBeingHeld(meal));
        Frames(60);
        // It lies behind: the player turns first, and does not hunger meanwhile.
        Assert.Equal(0, Satiety.normalizedEatTime);
        Frames(80);
        Assert.InRange(Satiety.normalizedEatTime, 0.3f, 0.7f);
        // Satiety comes with the end of the meal and not bite by bite, so halfway through it is
        // still where it was.
        Assert.Equal(95, Satiety.CurSatiety, 1);

        float gained = 0;
        // Subscribed before the end, as the gain is known only from the event. If it is not
        // raised, gained stays 0 and the check for 5 fails.
        Satiety.EatingFinished += (_, args) => gained = args.satietyDelta;
        Frames(180);
        Assert.False(Satiety.isEating || player.IsMealNext || food.IsBeingHeld(meal));
        Assert.Equal(5, gained, 1);
        Assert.Equal(100 + meal.hp, Health.CurHealth, 0.01f);
        Assert.Empty(food.Food);
        Assert.Empty(Satiety.nearbyFood);
    }

    /// <summary>Also from above it, and when it has swum past.</summary>
    [Theory]
    [InlineData(6.5f, 0)]
    [InlineData(3.5f, 2)]
    [InlineData(-2.9f, 0)]
    public void It_swims_the_last_stretch_to_its_food_by_itself(float ahead, float height)
    {
        Start(new Vector3(1, 0, ahead));
        // Sets the player back to the middle, at the height of the case, so that the distances
        // hold. With 3.5 ahead, 1 aside and 2 below, the food is 4.2 metres away.
        PlayerSpawner.Player!.Movement.Teleport(new Vector3(0, height, 0), Quaternion.Identity);
        Frames(2);
        // Two reaches are at work: nearbyFood holds what can be eaten on the spot, while
        // IsMealNext also takes in food that the player has to swim to.
        Assert.Empty(Satiety.nearbyFood);
        Assert.True(player.IsMealNext);
        Tovik.Input.OnEat();
        Frames(75);
        Assert.True(Satiety.isEating);
        Assert.NotEmpty(Satiety.nearbyFood);
        Frames(240);
        Assert.Empty(food.Food);
    }

    /// <summary>Until the key went down the fish had glided on, and hung there.</summary>
    [Theory]
    [InlineData(0.4f, true)]
    [InlineData(1, false)]
    public void What_was_in_reach_a_moment_ago_can_still_be_eaten(float pause, bool canEat)
    {
        Start(new Vector3(1, 0, 3));
        Frames(2);
        Assert.True(player.IsMealNext);
        // Puts the player four metres past its food, which it could not start on afresh from
        // there.
        PlayerSpawner.Player!.Movement.Teleport(new Vector3(0, 0, 7), Quaternion.Identity);
        Frames((int)(pause * 60));
        // The offer outlasts the reach for a while: after 24 frames it still stands, after 60 it
        // is gone. The key is pressed in both cases and must agree with what was offered.
        Assert.Equal(canEat, player.IsMealNext);
        Tovik.Input.OnEat();
        Frames(60);
        Assert.Equal(canEat, Satiety.isEating);
    }

    /// <summary>After a fight the fish often looks elsewhere.</summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(-5, false)]
    public void What_lies_before_the_player_can_be_eaten_whichever_way_its_fish_looks(float ahead, bool canEat)
    {
        Start(new Vector3(1, 0, ahead));
        var body = PlayerSpawner.Player!;
        for (int i = 0; i < 60; i++)
        {
            // Turns the body away from the food in both cases, to about 117 degrees from the axis
            // on which it lies. The heading therefore cannot explain why one meal is offered and
            // the other is not. It is called in every frame, with the length of one frame as its
            // step.
            body.Movement.RotateToward(new Vector3(1, 0, -0.5f * MathF.Sign(ahead)), 1 / 60f, 300);
            Frames(1);
        }
        Assert.Equal(canEat, player.IsMealNext);
    }

    /// <summary>Through a gap it sees its food but does not reach it.</summary>
    [Fact]
    public void Nobody_eats_through_a_wall()
    {
        Start(new Vector3(0, 0, 4.5f));
        // Ten metres wide and centred 5.1 from the middle, the two walls leave a gap of 0.2
        // metres, at 2.5 metres on the way to food at 4.5.
        AddWall(-5.1f);
        AddWall(5.1f);
        Frames(5);
        Assert.True(player.IsMealNext);
        Tovik.Input.OnEat();
        Frames(240);
        // Four seconds later the try must be over, and the food no longer held by anybody.
        Assert.False(Satiety.isEating || food.FoodToHolderModel.Count > 0);
        Assert.Single(food.Food);
        // Closes the gap. Without a line of sight the food is not even offered.
        AddWall(0);
        Frames(5);
        Assert.False(player.IsMealNext);

        static void AddWall(float x) =>
            new SceneObject("Wall") { Layer = Layers.Obstacle, Transform = { Position = new Vector3(x, 0, 2.5f), LocalScale = new Vector3(10, 20, 0.5f) } }.Add<BoxCollider>();
    }

    [Fact]
    public void A_meal_that_is_broken_off_can_be_eaten_later()
    {
        Start(new Vector3(0, 0, 1.5f));
        var chewing = PlayerSpawner.Player!.AudioSources.ContinuousAction;
        Tovik.Input.OnEat();
        Frames(60);
        Assert.True(Satiety.isEating && chewing.IsPlaying);
        // Ends the meal from outside, as no foe is there to do it.
        PlayerSpawner.Player!.InputHandler.CancelCommand();
        Frames(2);
        // The hold has to go along with the meal, and so does the sound, which runs on its own
        // source.
        Assert.False(Satiety.isEating || food.FoodToHolderModel.Count > 0 || chewing.IsPlaying);
        // Progress is not kept: the second try chews from the beginning, and has four seconds for
        // it.
        Assert.Equal(0, Satiety.normalizedEatTime);
        Tovik.Input.OnEat();
        Frames(240);
        Assert.Empty(food.Food);
    }

    [Fact]
    public void Nobody_chews_on_the_way_to_its_next_food()
    {
        Start(new Vector3(0, 0, 1.5f), new Vector3(0, 0, 4.6f));
        GameWindow.Required.Open();
        Satiety.CurSatiety = 10;
        // Never released, so the key leads on from the first food to the second.
        Keys.Press(KeyCode.F);
        for (int i = 0; i < 300 && food.Food.Count > 1; i++) { Frames(1); }
        Frames(2);
        // The command still runs, since the player is on its way, but neither the state nor the
        // sound of eating may last into it.
        Assert.True(PlayerSpawner.Player!.InputHandler.IsCommandExecuting);
        Assert.False(Satiety.isEating || PlayerSpawner.Player!.AudioSources.ContinuousAction.IsPlaying);
    }

    [Fact]
    public void The_player_hungers_and_then_starves()
    {
        // Food 50 metres aside is out of the way, so nothing interrupts the hunger.
        Start(new Vector3(50, 0, 0));
        // A full stomach lasts 300 seconds, a third of a point for each. Fifteen seconds take 5 of
        // the 10 points.
        PlayerManager.Required.satietyConfig.satietyTime.StartValue = 300;
        Satiety.CurSatiety = 10;
        Frames(60 * 15);
        Assert.Equal(5, Satiety.CurSatiety, 1);
        Assert.Equal(Health.MaxHealth, Health.CurHealth);
        // The first 15 of these 75 seconds use up the rest. The other 60 are spent at zero and
        // cost a fifth of the health, which was untouched until then.
        Frames(60 * 75);
        Assert.Equal(0, Satiety.CurSatiety);
        Assert.Equal(0.8f, Health.CurHealth / Health.MaxHealth, 2);
    }

    [Fact]
    public void Crumbs_fly_to_its_mouth_once_it_has_turned_to_its_food()
    {
        Start(new Vector3(0, 0, -1.5f));
        Tovik.Input.OnEat();
        Frames(60);
        // The food lies behind, so after a second the player is still turning and there is nothing
        // to crumble.
        Assert.DoesNotContain(Scenes.FindAll<ParticleSystem>(), static system => system.Name == "Crumbs");
        Frames(120);
        var crumbs = Scenes.FindAll<ParticleSystem>().Single(static system => system.Name == "Crumbs");
        var mouth = PlayerSpawner.Player!.VfxTarget.NameToTag[Effects.Mouth].Single().Transform.Position;
        Assert.InRange(crumbs.Particles.Length, 5, 14);
        foreach (var crumb in crumbs.Particles)
        {
            // Where the crumb will be when its life ends, if it keeps its velocity: with 0.3
            // seconds left, 0.3 times the velocity farther on. That point has to lie within a
            // metre of the mouth.
            var end = crumb.Position + (crumb.Velocity * (crumb.Lifetime - crumb.Age));
            Assert.InRange(Vector3.Distance(end, mouth), 0, 1);
        }
        Frames(300);
        Assert.False(crumbs.IsPlaying);
    }

    /// <summary>
    /// Adds somebody at an offset from the player, so Start must have run. The relation is entered
    /// for the kind and not for this one alone: whoever is of that kind is an enemy from then on.
    /// </summary>
    private Npc AddEnemy(Vector3 way, string kind = "Shark")
    {
        var npcSystem = ProjectContext.Container!.Resolve<RootModel>().npcSystem;
        var enemy = Newcomer.Add(kind, player.movement.Position + way);
        npcSystem.ArchetypeIdToRelation[kind] = NpcRelation.Enemy;
        npcSystem.SpawnedSquads.Add(enemy.SquadModel);
        return enemy;
    }

    /// <summary>The player in the middle of the world, with food around it.</summary>
    private void Start(params Vector3[] meals)
    {
        Field.Start(200, () =>
        {
            PlayerBody.AddSpawner();
            FoodKinds.AddSpawner();
            foreach (var meal in meals) { new SceneObject("Point") { Transform = { Position = meal, LocalScale = Vector3.Zero } }.Add<FoodSpawnPoint>(); }
        });
        // Only once the field stands, so that the models are those of this world. The second that
        // follows passes before a test sets any values.
        FindModels();
        Frames(60);
    }

    private void FindModels()
    {
        var root = ProjectContext.Container!.Resolve<RootModel>();
        player = root.player;
        food = root.foodSystem;
    }
}
