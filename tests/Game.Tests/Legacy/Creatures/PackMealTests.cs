/*
 * Checks who eats what in the wolf's family and among its companions, what good it does them, and
 * that no food stays reserved afterwards. The family tests begin with StartWithFamily, lay out
 * food through Larder or a dead boar, and give it by the player's feed order or by calling Eat on
 * a member. They then wait for an outcome within a time limit and look at Holder.HeldTotal, the
 * holds of the food or Larder.Check for leftovers. The companion test and the long forest test
 * build worlds of their own.
 */
using System.Linq;
using Shoalkin.Content;
using static DamageTaker_Legacy;

namespace Shoalkin.Game.Tests;

/// <summary>What the forest bears feeds the wolf's family and friends, too.</summary>
public class PackMealTests : WorldTest
{
    private static readonly Vector3 before = new(0, 0, 1.1f);

    private Player_Legacy wolf = null!;
    private EnemyScheme boar = null!;

    private static FamilySpawner_Legacy Family => FamilySpawner_Legacy.Required;

    private static FamilyMember Mate => Family.SpawnedSpouse!;

    /// <summary>
    /// Looked up anew at each use, and it throws unless there is exactly one child. Tests that need
    /// the same child throughout keep it in a local variable.
    /// </summary>
    private static FamilyMember Child => Family.SpawnedChildren.Single();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_child_gets_the_mushroom_that_it_asked_for_and_grows(bool isCarried)
    {
        StartWithFamily();
        Assert.Equal("Mushroom", Child.DemandsController.CurrentDemand);
        var child = Child;
        float height = child.Transform.LocalScale.Y;
        // Berries lie nearer, and nobody wants them.
        Larder.Serve(ItemTypeId.Berries, before);
        Frames(5);
        // Food within reach is not enough: the berries are not what the child asks for, and nobody
        // else is in need of them.
        Assert.False(wolf.FlockFeeder.NeedToFeedChild || wolf.FlockFeeder.CanFeedFlock);

        // This lies about 1.25 from the origin and the berries 1.1, so a choice by nearness alone
        // would take the wrong food.
        var mushroom = Larder.Serve(ItemTypeId.Mushroom, before + new Vector3(-0.6f, 0, 0));
        Frames(5);
        if (isCarried)
        {
            wolf.Holder.Hold(mushroom);
            wolf.Picker.Pick(mushroom);
            Frames(5);
        }
        Assert.True(wolf.FlockFeeder.NeedToFeedChild && wolf.FlockFeeder.CanFeedFlock);
        Tovik.Input.OnFeedFlock();
        // No frame has passed since the order: the wish is settled and the mouth empty as soon as
        // the order is given, not when the mushroom has been eaten.
        Assert.False(child.DemandsController.IsDemandedFood(ItemTypeId.Mushroom) || wolf.Picker.HasPickedItem);
        Assert.True(Wilds.Until(() => mushroom.CurState == Item.ItemState.Unspawned, 20));
        Frames(30);
        Assert.True(child.Transform.LocalScale.Y > height * 1.1f);
        // What is left is the berries.
        AssertNobodyHangs(left: 1);
    }

    [Fact]
    public void Whoever_eats_does_all_of_them_good()
    {
        StartWithFamily();
        // Everybody is brought down to 60 percent, so that a single meal can be seen to lift each
        // of them above 65.
        foreach (var member in Family.SpawnedFamily) { member.DamageTaker.SetupCurHealth(member.DamageTaker.MaxHealth * 0.6f); }
        Larder.Serve(ItemTypeId.InedibleMushroom, before);
        Frames(5);
        // Hunger does not make the inedible mushroom count as food. It is also the one item left
        // at the end.
        Assert.False(wolf.FlockFeeder.CanFeedFlock);
        Larder.Serve(ItemTypeId.Berries, before);
        Frames(5);
        Assert.True(wolf.FlockFeeder.CanFeedFlock);

        bool isFed = false;
        PlayerFlockFeeder_Legacy.Fed += (_, _) => isFed = true;
        Tovik.Input.OnFeedFlock();
        Assert.True(Wilds.Until(() => isFed, 20));
        Assert.All(Family.SpawnedFamily, static member => Assert.True(member.HealthPart > 0.65f));
        AssertNobodyHangs(left: 1);
    }

    [Fact]
    public void What_the_wolf_has_killed_feeds_a_child_that_wants_meat_and_then_its_mother()
    {
        StartWithFamily();
        var child = Child;
        child.DemandsController.CurrentDemand = "Meat";
        // A hundred seconds, far more than the twenty that the meal may take, so that the wish for
        // meat lasts.
        child.DemandsController.DemandTimer.Restart(100);
        float height = child.Transform.LocalScale.Y;
        var prey = OlderCreature.Add(boar, before);
        bool isGone = false;
        var meat = OlderCreature.LeaveBody(prey, _ => isGone = true).Meat!;
        // The dead body takes the boar's place, so the living one is switched off.
        prey.SceneObject.SetActive(false);
        Frames(5);
        Assert.True(wolf.FlockFeeder.NeedToFeedChild);
        Tovik.Input.OnFeedFlock();
        // One portion remains after the child has eaten. The mother takes it below, and with it
        // the body is gone.
        Assert.True(Wilds.Until(() => meat.CurFoodAmount == 1, 20));
        Frames(30);
        Assert.True(child.Transform.LocalScale.Y > height * 1.1f);

        // The child's wish is met, so it is the mother's wounds that give a reason to feed again.
        Mate.DamageTaker.SetupCurHealth(Mate.DamageTaker.MaxHealth * 0.6f);
        Frames(5);
        Tovik.Input.OnFeedFlock();
        Assert.True(Wilds.Until(() => isGone, 30));
        Assert.True(Mate.HealthPart > 0.65f);
        AssertNobodyHangs(left: 0);
    }

    /// <summary>On its way, as it begins, as it chews, and as it gets up.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.8f)]
    [InlineData(1.6f)]
    [InlineData(2.6f)]
    [InlineData(3.3f)]
    public void A_meal_of_the_family_can_be_broken_off_at_any_moment(float moment)
    {
        StartWithFamily();
        var disturbances = new Dictionary<string, Action<Food_Legacy>>
        {
            ["a beating"] = static _ => Mate.DamageTaker.TakeDamage(DamageCause.AttackedByOther, DamageTypes.Physical, 10_000, null),
            ["the food is gone"] = static food => food.Unspawn(),
            ["the wolf eats it"] = static food => food.CountAsEaten(),
            ["a call"] = static _ => Mate.StateController.TeleportToPlayer(),
            ["sleep"] = static _ => Mate.StateController.Sleep(Mate.Position),
            ["thirst"] = static _ => Mate.StateController.Drink(Mate.Position, null),
            ["a fight"] = _ => wolf.DamageDealer.isInCombat = true,
            ["a journey"] = _ => wolf.Movement.Teleport(new Vector3(-15, 0, 15), Quaternion.Identity),
        };
        // The disturbances follow each other in one and the same world, so each round brings the
        // wolf back first and clears away its food last.
        foreach (var (name, disturb) in disturbances)
        {
            wolf.Movement.Teleport(default, Quaternion.Identity);
            Frames(30);
            var meals = new[] { Larder.Serve(ItemTypeId.Berries, new Vector3(2, 0, 2)), Larder.Serve(ItemTypeId.Flower, new Vector3(-2, 0, 2)) };
            int answers = 0;
            // The mate gets both at once: one to eat and one to wait in the queue. The disturbance
            // is aimed at the first or at somebody, and must settle both.
            foreach (var food in meals) { Mate.Eat(food, (_, _) => answers++); }
            Wilds.Run(moment);
            disturb(meals[0]);
            Wilds.Run(1);
            // Done after each disturbance, though it is sleep and the beating that need it;
            // otherwise the mate might not be free within the time below.
            Mate.StateController.ExitSleep();
            Mate.DamageTaker.HealFully();
            Assert.True(Wilds.Until(static () => Mate.StateController is { IsNotBusy: true } and var brain && !brain.HasCommands(), 60), $"{name} leaves it in {Mate.StateController.CurStateId}");
            // At least one of the two meals must be answered, and none twice over. Only a call may
            // drop both without a word.
            Assert.InRange(answers, name == "a call" ? 0 : 1, 2);
            Assert.True(Holder.HeldTotal.Count == 0, name);
            // A hold put off until later would be missing from the total above, so it is looked
            // for separately.
            Assert.Empty(FamilyMemberEatState.DelayedHold);
            foreach (var food in meals)
            {
                if (food.CurState != Item.ItemState.Unspawned) { food.Unspawn(); }
            }
            Larder.Check();
        }
    }

    [Fact]
    public void Whoever_leaves_the_family_at_its_meal_leaves_the_food_to_others()
    {
        StartWithFamily();
        var child = Child;
        var (first, second) = (Larder.Serve(ItemTypeId.Berries, new Vector3(2, 0, 2)), Larder.Serve(ItemTypeId.Flower, new Vector3(-2, 0, 2)));
        child.Eat(first, null);
        child.Eat(second, null);
        Frames(60);
        Family.Unspawn(child);
        // Asked before another frame passes: leaving frees both the food being fetched and the
        // food in the queue at once.
        Assert.False(first.IsHeld || second.IsHeld);
        Frames(5);
        Larder.Check();
    }

    /// <summary>A friend eats what it is given, and whatever it still has before it when it leaves is free again.</summary>
    [Fact]
    public void Companions_eat_one_thing_after_another()
    {
        // With at most one hungry squad, Assert.Single below finds the one that is to become the
        // companion.
        Wilds.Start([new Vector3(30, 0, 0)], static (_, allies) => allies.hungryCountMax = 1);
        Larder.Add([]);
        Wilds.Run(0.5f);
        var squad = Assert.Single(Wilds.Allies.HungryAllySpawnDatas).spawnedObject!;
        squad.RewardPlayer();
        Wilds.Go(squad.AliveMembers[0].Position + new Vector3(4, 0, 0));
        Assert.True(Wilds.Until(() => squad.CurrentStateId is SquadState_Legacy.Id.FollowPlayer or SquadState_Legacy.Id.WalkAroundPlayer));

        var place = Wilds.Wolf.Transform.Position + new Vector3(0, 0, 3);
        var meals = Enumerable.Range(0, 3).Select(i => Larder.Serve(ItemTypeId.Berries, place + new Vector3(i, 0, 0))).ToArray();
        var eaten = new List<IFood>();
        var states = new HashSet<SquadState_Legacy.Id>();
        // Listening starts only now that the squad follows, so the set holds nothing but what
        // happens from the first meal on. Getting up between meals would add a second state.
        squad.changeStateEvent += (_, _, state) => states.Add(state);
        foreach (var food in meals) { squad.AliveMembers[0].Eat(food, (isEaten, what) => { if (isEaten) { eaten.Add(what); } }); }
        Assert.True(Wilds.Until(() => eaten.Count == 2, 60));
        Assert.Equal(meals[..2], eaten);
        // It does not get up in between.
        Assert.Equal([SquadState_Legacy.Id.Eat], states);
        // Two are eaten and the third is still reserved, so the squad leaves in the middle of its
        // queue.
        squad.Unspawn();
        Wilds.Run(0.2f);
        Assert.False(meals[2].IsHeld);
        Larder.Check();
    }

    /// <summary>In the real forest, with all who live there, the wolf does whatever comes into its head.</summary>
    [Fact]
    public void Half_an_hour_among_the_food_of_the_forest_leaves_nothing_reserved()
    {
        Scenes.Register(GameScenes.Forest, ForestScene.Build);
        Scenes.Active = Scenes.Load(GameScenes.Forest);
        Assert.True(Wilds.Until(static () => PlayerSpawner_Legacy.IsPlayerSpawned));
        wolf = PlayerSpawner_Legacy.Player!;
        // A fixed seed gives the same sequence of choices in each run.
        var chance = new Random(2);
        int meals = 0;
        // The wolf's own meals and those of its family go into one count.
        PlayerEater_Legacy.ateEvent += (_, _, _, _) => meals++;
        PlayerFlockFeeder_Legacy.Fed += (_, _) => meals++;
        // Eight entries, one of them drawn each time: eating stands there twice and so comes up in
        // a quarter of the draws. The last one hurts the family, which gives the feed order
        // something to do.
        Action[] ideas =
        [
            Tovik.Input.OnEat, Tovik.Input.OnEat, Tovik.Input.OnPick, Tovik.Input.OnDrop, Tovik.Input.OnFeedFlock, Tovik.Input.OnAttack, Tovik.Input.OnJump,
            static () => Family.SpawnedFamily.ForEach(static member => member.DamageTaker.SetupCurHealth(member.DamageTaker.MaxHealth * 0.7f)),
        ];
        // A pause lasts 2 seconds on average, so 900 of them make up the half hour.
        for (int i = 0; i < 900; i++)
        {
            if (i % 3 == 0)
            {
                // Every third round puts the wolf just behind a random food place, as it would
                // seldom come upon one by these ideas alone.
                var food = Larder.Spawner.SpawnDatas.ElementAt(chance.Next(Larder.Spawner.SpawnDatas.Count));
                wolf.Movement.Teleport(food.GetPosition() + new Vector3(0, 0.3f, -0.9f), Quaternion.Identity);
                Wilds.Run(0.4f);
            }
            ideas[chance.Next(ideas.Length)]();
            Wilds.Run(chance.NextSingle() * 4);
            wolf.DamageTaker.HealFully();
            Ledger.CheckForest();
        }
        // Without this the test would also pass if hardly anybody had eaten.
        Assert.True(meals > 60, $"{meals} meals");
        // Whatever the wolf still carries counts as held, so it must be put down before the total
        // can be empty.
        wolf.PutDown();
        Wilds.Run(40);
        Assert.Empty(Holder.HeldTotal);
        Assert.False(wolf.InputHandler.HasActiveCommand);
    }

    private void StartWithFamily()
    {
        wolf = Clearing.Start(fill: () =>
        {
            boar = OlderCreature.AddKind("Boar");
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
            ForestFamily.AddSpawner();
            Larder.Add([]);
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
        });
        // Four seconds, in which the mate appears and the child is born.
        Frames(60 * 4);
    }

    /// <summary>
    /// Waits until each member is idle with no commands waiting, and only then counts; a meal still
    /// going on would rightly hold its food. The argument is the number of items that should still
    /// lie about.
    /// </summary>
    private void AssertNobodyHangs(int left)
    {
        Assert.True(Wilds.Until(static () => Family.SpawnedFamily.TrueForAll(static member => member.StateController is { IsNotBusy: true } and var brain && !brain.HasCommands())));
        Assert.Equal(left, Larder.Spawner.SpawnedItems.Count);
        Assert.Empty(Holder.HeldTotal);
        Larder.Check();
    }
}
