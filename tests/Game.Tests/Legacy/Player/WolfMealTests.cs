/*
 * Checks how the wolf finds, picks up, carries, drops and eats food. Start, or Clearing.Start with
 * a scene of its own, has to set the wolf field before anything else is done. A test then serves
 * food, waits a few frames for the finders to notice it, and gives its orders through the input
 * events. Several end in AssertNothingIsLeft, which catches food, holds or commands that stay
 * behind when a meal is over.
 */
using Shoalkin.Engine.Interface;
using static DamageTaker_Legacy;

namespace Shoalkin.Game.Tests;

/// <summary>The wolf picks up, carries, drops and eats what grows in the forest.</summary>
public class WolfMealTests : WorldTest
{
    /// <summary>
    /// 1.1 m ahead of the place where the wolf starts, near enough for it to pick things up from
    /// there.
    /// </summary>
    private static readonly Vector3 before = new(0, 0, 1.1f);

    private Player_Legacy wolf = null!;

    [Theory]
    [InlineData(ItemTypeId.Mushroom, 15)]
    [InlineData(ItemTypeId.InedibleMushroom, -20)]
    public void Food_heals_and_poison_hurts(ItemTypeId kind, float percent)
    {
        Start();
        // Half health leaves room both ways: at full health a gain of 15 percent could not be
        // seen.
        wolf.DamageTaker.SetupCurHealth(wolf.DamageTaker.MaxHealth / 2);
        Larder.Serve(kind, before);
        Frames(5);
        Assert.Equal(kind, wolf.ItemFinder.NearestItemId);

        Tovik.Input.OnEat();
        Assert.True(wolf.Eater.IsEating);
        // Read once the meal has begun. A mushroom may then bring 14.5 to 20 percent and the
        // poison -20.5 to -15; the wider room upwards is for the health that returns by itself.
        float health = wolf.DamageTaker.CurHealthPerc;
        Wilds.Until(() => !wolf.Eater.IsEating, 10);
        // Wounds close slowly meanwhile.
        Assert.InRange(wolf.DamageTaker.CurHealthPerc - health, percent - 0.5f, percent + 5);
        AssertNothingIsLeft();
    }

    [Fact]
    public void What_is_carried_goes_where_the_wolf_goes()
    {
        Start();
        var berries = Larder.Serve(ItemTypeId.Berries, before);
        Frames(5);
        Assert.True(wolf.Picker.CanPick);
        Tovik.Input.OnPick();
        Assert.Equal((berries, false, true), (wolf.Picker.PickedItem, wolf.Picker.CanPick, wolf.Picker.CanDrop));

        Keys.Press(KeyCode.W);
        // A second of walking, checked at every other frame, so that berries which lag behind only
        // for a moment are caught as well.
        for (int i = 0; i < 30; i++)
        {
            Frames(2);
            Assert.InRange(Vector3.Distance(berries.Center, wolf.PickSlot.Position), 0, 0.5f);
        }
        Keys.Release(KeyCode.W);
        Frames(60);
        Tovik.Input.OnDrop();
        Assert.False(wolf.Picker.HasPickedItem || berries.IsHeld);
        // No frame has passed since the drop, so the berries have to be put on the ground at once
        // instead of falling there.
        Assert.Equal(0, berries.Transform.Position.Y, 0.05f);
        Frames(5);
        Assert.True(wolf.Picker.CanPick);
        Larder.Check();
    }

    [Fact]
    public void What_a_swimmer_lets_go_floats_and_can_be_fetched_again()
    {
        // The ground drops to -4 beyond x = 8, under a pond that reaches from 8.5 to 29.5 with its
        // surface at -0.2. The flower is picked up on land and carried to x = 18, so that it is
        // let go in deep water.
        wolf = Clearing.Start(height: static (x, _) => x > 8 ? -4 : 0, fill: static () =>
        {
            Larder.Add([]);
            Clearing.AddPond(new Vector3(19, -0.2f, 0), new Vector3(21, 3.7f, 50));
        });
        Larder.Serve(ItemTypeId.Flower, before);
        Frames(5);
        Tovik.Input.OnPick();
        wolf.Movement.Teleport(new Vector3(18, 0, 0), Quaternion.Identity);
        Assert.True(Wilds.Until(() => wolf.WaterFinder.IsSwimming, 5));
        Wilds.Run(1);
        var flower = wolf.Picker.PickedItem!;
        Tovik.Input.OnDrop();
        Wilds.Run(2);
        Assert.Equal((false, Item.ItemState.Dropped), (wolf.Picker.HasPickedItem, flower.CurState));
        Assert.Equal(-0.2f, flower.Transform.Position.Y, 0.05f);
        // Only the picture sinks a little, while the item itself rests at the surface. Picking it
        // up has to undo that offset, or the flower would hang below the mouth.
        Assert.InRange(flower.GraphicGO.Transform.LocalPosition.Y, -0.5f, -0.01f);
        Tovik.Input.OnPick();
        Assert.Same(flower, wolf.Picker.PickedItem);
        Assert.Equal(default, flower.GraphicGO.Transform.LocalPosition);
    }

    /// <summary>However it holds its head.</summary>
    [Fact]
    public void What_it_carries_it_can_eat_at_any_time()
    {
        Start();
        foreach (var kind in new[] { ItemTypeId.Mushroom, ItemTypeId.Berries, ItemTypeId.Flower })
        {
            // Waits of one to six seconds give the wolf time to take up different poses, which
            // move the food in its mouth about.
            for (int i = 0; i < 6; i++)
            {
                Larder.Serve(kind, before);
                Frames(5);
                Tovik.Input.OnPick();
                Wilds.Run(1 + i);
                Assert.True(wolf.Eater.CanEat(), $"{kind} after {1 + i} s");
                Tovik.Input.OnEat();
                Assert.True(wolf.Eater.IsEating, $"{kind} after {1 + i} s");
                Wilds.Until(() => !wolf.Eater.IsEating, 10);
                AssertNothingIsLeft();
            }
        }
    }

    [Fact]
    public void What_is_in_the_mouth_is_eaten_first()
    {
        Start();
        Larder.Serve(ItemTypeId.Mushroom, before);
        Frames(5);
        Tovik.Input.OnPick();
        // The flower lies within reach while the mushroom is carried. The meal has to use up the
        // mushroom and leave the flower as the only item.
        var nearer = Larder.Serve(ItemTypeId.Flower, before);
        Frames(5);
        Tovik.Input.OnEat();
        Assert.Equal(ItemTypeId.Mushroom, wolf.Eater.FoodBeingEaten!.Id);
        Wilds.Until(() => !wolf.Eater.IsEating, 10);
        Assert.Same(nearer, Assert.Single(Larder.Spawner.SpawnedItems));
        Larder.Check();
    }

    [Fact]
    public void The_key_shows_what_it_eats()
    {
        Start();
        var sign = EatButton_Legacy.Instance!.Transform.FindChild("Sign")!.SceneObject.Get<Image>();
        foreach (var kind in new[] { ItemTypeId.Berries, ItemTypeId.Flower, ItemTypeId.InedibleMushroom })
        {
            var food = Larder.Serve(kind, before);
            Frames(5);
            Assert.Same(UIManager_Legacy.Required.GetItemSprite(kind), sign.Sprite);
            // In its mouth, too.
            Tovik.Input.OnPick();
            Frames(5);
            Assert.Same(UIManager_Legacy.Required.GetItemSprite(kind), sign.Sprite);
            // Taken away so that the next kind is the only food the sign could show.
            food.Unspawn();
        }
    }

    /// <summary>The dead hare lies two steps away, the poison at its feet or in its mouth.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_eats_poison_beside_a_meal(bool isCarried)
    {
        EnemyScheme kind = null!;
        wolf = Clearing.Start(fill: () =>
        {
            Larder.Add([]);
            kind = OlderCreature.AddKind("Hare");
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        });
        Hurt(50);
        var poison = Larder.Serve(ItemTypeId.InedibleMushroom, before);
        Frames(5);
        if (isCarried) { Tovik.Input.OnPick(); }
        Frames(5);
        // With nothing else about, the poison is what the finder names in either case. Without
        // this check the test could pass merely because the poison had been overlooked.
        Assert.Equal((poison, isCarried), (wolf.FoodFinder.NearestFoodForPlayer, wolf.Picker.HasPickedItem));
        var prey = OlderCreature.Add(kind, new Vector3(-2.2f, 0, 0));
        var meat = OlderCreature.LeaveBody(prey, static _ => { }).Meat;
        // The living creature is switched off so that only its body is left to be found. The meat,
        // 2.2 m away, is farther than the poison at 1.1 m and still has to be chosen.
        prey.SceneObject.SetActive(false);
        Frames(5);
        Tovik.Input.OnEat();
        Assert.Same(meat, wolf.Eater.FoodBeingEaten);
    }

    /// <summary>As it turns, as it gets its head down, as it chews, and with the last bite.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.2f)]
    [InlineData(0.7f)]
    [InlineData(1.5f)]
    [InlineData(3)]
    public void A_meal_can_be_broken_off_at_any_moment(float moment)
    {
        Start();
        // The names serve as messages, so a failure tells which disturbance caused it. Each action
        // gets the food of its round, though only one of them needs it.
        var disturbances = new Dictionary<string, Action<Food_Legacy>>
        {
            ["a bite"] = _ => Hurt(5),
            ["a defeat"] = _ => Hurt(100_000),
            ["death"] = _ => wolf.DamageTaker.Die(true),
            ["the food is gone"] = static food => food.Unspawn(),
            ["another thought"] = static _ => Tovik.Input.OnDrop(),
            ["a leap"] = static _ => Tovik.Input.OnJump(),
            ["a journey"] = _ => wolf.Movement.Teleport(new Vector3(20, 0, 20), Quaternion.Identity),
        };
        foreach (var (name, disturb) in disturbances)
        {
            wolf.Movement.Teleport(default, Quaternion.Identity);
            Frames(30);
            // Behind it, so that it has to turn.
            var food = Larder.Serve(ItemTypeId.Berries, new Vector3(0.5f, 0, -0.8f));
            Frames(5);
            Tovik.Input.OnEat();
            Assert.True(wolf.Eater.IsEating, name);
            Wilds.Run(moment);
            disturb(food);
            Frames(2);
            if (!wolf.DamageTaker.IsAlive)
            {
                // Dying takes time, so Respawn has to wait until the state is Dead.
                Wilds.Until(() => wolf.DamageTaker.CurLifeState == LifeState.Dead, 20);
                wolf.DamageTaker.Respawn();
            }
            Wilds.Run(8);
            Assert.False(wolf.Eater.IsEating || wolf.InputHandler.HasActiveCommand, name);
            Assert.Empty(Holder.HeldTotal);
            // Food that was eaten or removed by the disturbance is gone already and must not be
            // unspawned again. What is left would otherwise lie in the way of the next round.
            if (food.CurState != Item.ItemState.Unspawned) { food.Unspawn(); }
            wolf.DamageTaker.HealFully();
            Larder.Check();
        }
    }

    /// <summary>Whoever has run up with the key held eats all the same.</summary>
    [Fact]
    public void A_step_breaks_a_meal_off_at_once()
    {
        Start();
        Larder.Serve(ItemTypeId.Berries, before);
        Frames(5);
        Keys.Press(KeyCode.W);
        Frames(1);
        Tovik.Input.OnEat();
        // W was down before the order, so it does not count against the meal. A key pressed
        // afresh, S below, breaks it off within two frames.
        Frames(30);
        Assert.True(wolf.Eater.IsEating);
        Keys.Release(KeyCode.W);
        Frames(10);
        Keys.Press(KeyCode.S);
        Frames(2);
        Assert.False(wolf.Eater.IsEating);
        Frames(40);
        Assert.True(wolf.Movement.CurForwardMoveSpeed > 1);
    }

    [Fact]
    public void A_wolf_that_died_has_lost_what_it_carried()
    {
        Start();
        var flower = Larder.Serve(ItemTypeId.Flower, before);
        Frames(5);
        Tovik.Input.OnPick();
        wolf.DamageTaker.Die(true);
        Assert.True(Wilds.Until(() => wolf.DamageTaker.CurLifeState == LifeState.Dead, 20));
        Assert.True(wolf.Picker.HasPickedItem);
        wolf.DamageTaker.Respawn();
        // What it carried stays in its mouth through death and falls only on Respawn, as an
        // ordinary dropped item that can be fetched again.
        Assert.Equal((false, Item.ItemState.Dropped, false), (wolf.Picker.HasPickedItem, flower.CurState, flower.IsHeld));

        Frames(5);
        Tovik.Input.OnPick();
        flower.Unspawn();
        // The flower vanished while it was held, and the picker has to let go of it without a
        // frame passing.
        Assert.False(wolf.Picker.HasPickedItem);
        AssertNothingIsLeft();
    }

    [Fact]
    public void A_dead_creature_feeds_two_and_is_gone_when_it_is_eaten_up()
    {
        EnemyScheme kind = null!;
        wolf = Clearing.Start(fill: () =>
        {
            Larder.Add([]);
            kind = OlderCreature.AddKind("Boar");
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        });
        var prey = OlderCreature.Add(kind, before);
        NPCDeadBody? gone = null;
        var meat = OlderCreature.LeaveBody(prey, unspawned => gone = unspawned).Meat!;
        prey.SceneObject.SetActive(false);
        // The mate is no more than a Holder here. It takes one of the two places at the meat and
        // the wolf the other, hence the 0 below.
        var mate = new SceneObject("Mate").Add<Holder>();
        mate.Initialize();
        Assert.True(mate.Hold(meat));
        Frames(5);

        wolf.DamageTaker.SetupCurHealth(wolf.DamageTaker.MaxHealth / 2);
        Tovik.Input.OnEat();
        Assert.Equal((meat, 0), (wolf.Eater.FoodBeingEaten, meat.HoldSlotsAvailable));
        Wilds.Until(() => !wolf.Eater.IsEating, 10);
        Assert.InRange(wolf.DamageTaker.CurHealthPerc, 75, 80);
        // The rest is for the other one.
        Frames(2);
        // One portion is left, but the mate still holds it, so the wolf may not eat again and the
        // body must stay. CountAsEaten then uses up that portion, and the body reports its end
        // through the callback.
        Assert.Equal((1, false, null), (meat.CurFoodAmount, wolf.Eater.CanEat(), gone));
        meat.CountAsEaten();
        Assert.True(Wilds.Until(() => gone is not null, 5));
        AssertNothingIsLeft();
    }

    [Fact]
    public void A_large_body_is_eaten_from_at_its_head_too()
    {
        EnemyScheme kind = null!;
        wolf = Clearing.Start(fill: () =>
        {
            Larder.Add([]);
            kind = OlderCreature.AddKind("Bear");
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        });
        var prey = OlderCreature.Add(kind, new Vector3(0, 0, 1.9f));
        // The mesh reaches 1.3 m from its middle to either end. With the middle 1.9 m away, the
        // near end is only about 0.6 m from the wolf, and that end has to count.
        prey.MeshRenderer.Mesh = new Mesh { Vertices = [new(-0.4f, 0, -1.3f), new(0.4f, 0, -1.3f), new(0, 0.8f, 1.3f)], Triangles = [0, 2, 1] };
        OlderCreature.LeaveBody(prey, static _ => { });
        prey.SceneObject.SetActive(false);
        Frames(5);
        Assert.True(wolf.Eater.CanEat());
    }

    [Fact]
    public void What_grows_beside_the_wolf_is_within_reach_too()
    {
        Start();
        Larder.Serve(ItemTypeId.Berries, new Vector3(-1.5f, 0, 0));
        Frames(5);
        Assert.True(wolf.Picker.CanPick);
    }

    /// <summary>Ahead, at its side, and under its belly.</summary>
    [Theory]
    [InlineData(0, 2.4f)]
    [InlineData(-2, 0)]
    [InlineData(0, 0.3f)]
    public void It_steps_up_to_what_it_eats(float aside, float ahead)
    {
        Start();
        Hurt(50);
        var berries = Larder.Serve(ItemTypeId.Berries, new Vector3(aside, 0, ahead));
        Frames(5);
        Tovik.Input.OnEat();
        Assert.True(Wilds.Until(() => wolf.Eater.NormalizedEatTime > 0.2f, 6));
        // By now it has taken its stand and is eating. Height is left out of the distance, so that
        // only the steps it took are judged and not how low it holds its head.
        var muzzle = wolf.MouthDrinkPosition.Position;
        Assert.InRange(((berries.Transform.Position - muzzle) with { Y = 0 }).Length(), 0, 0.75f);
    }

    /// <summary>
    /// The empty list gives food no places to grow, so the only food is what a test serves.
    /// </summary>
    private void Start() => wolf = Clearing.Start(fill: static () => Larder.Add([]));

    private void Hurt(float damage) => wolf.DamageTaker.TakeDamage(DamageCause.AttackedByOther, DamageTypes.Physical, damage, null);

    private void AssertNothingIsLeft()
    {
        // Two frames let the end of a meal be cleared up. HeldTotal covers other holders too, so a
        // hold that the mate had kept would show here.
        Frames(2);
        Assert.Empty(Larder.Spawner.SpawnedItems);
        Assert.Empty(Holder.HeldTotal);
        Assert.False(wolf.InputHandler.HasActiveCommand);
        Larder.Check();
    }
}
