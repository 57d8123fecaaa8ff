using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>The one key that eats and bites, held as a player holds it.</summary>
public class HeldKeyTests : WorldTest
{
    private static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    private static PlayerModel Player => Model.player;

    private static string Shown =>
        Scenes.FindFirst<XORButtonsController>()!.XorButtons.Single(static button => button.SceneObject.IsActiveSelf).Name;

    /// <param name="satiety">Percent.</param>
    /// <param name="health">Its share.</param>
    [Theory]
    [InlineData(99, 0.5f)]
    [InlineData(30, 1)]
    public void It_leads_to_one_enemy_past_food_and_others(float satiety, float health)
    {
        Start(new Vector3(0, 0, 9), new Vector3(1, 0, 16));
        var other = Add(new Vector3(3, 1, 14));
        var foe = Add(new Vector3(0, 1, 32));
        Player.satiety.CurSatiety = satiety;
        Player.combat.damageTaker.CurHealth *= health;
        Place(other, new Vector3(30, 1, 0));
        Hold(0.5f);
        Place(other, new Vector3(2.5f, 1, 14));
        for (int i = 0; i < 20 && foe.DamageTaker.CurHealth == foe.DamageTaker.MaxHealth; i++)
        {
            Hold(0.5f);
            Assert.Equal(foe.NpcModel.combat.damageTaker, Player.combat.opponent);
        }
        Assert.InRange(foe.DamageTaker.CurHealth, 0, foe.DamageTaker.MaxHealth - 1);
        Assert.Equal(2, Model.foodSystem.Food.Count);
    }

    /// <summary>
    /// Before that it eats what it has killed: whoever holds the key after a victory wants its meal, full or not. To somebody stronger
    /// who leaves it alone only a new press leads.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(0.5f, false)]
    [InlineData(1, true)]
    public void It_leads_on_to_the_next_as_soon_as_one_is_dead(float health, bool isStronger)
    {
        Start();
        var foe = Add(new Vector3(0, 1, 4));
        var next = Add(new Vector3(0, 1, 25), strength: isStronger ? 1 : 0.3f);
        Player.combat.damageTaker.CurHealth *= health;
        Beat(foe);
        Hold(1);
        Assert.Null(Player.combat.opponent);
        for (int i = 0; i < 150 && next.DamageTaker.CurHealth == next.DamageTaker.MaxHealth; i++) { Hold(0.1f); }
        Assert.Empty(Model.foodSystem.Food);
        Assert.Equal(isStronger, next.DamageTaker.CurHealth == next.DamageTaker.MaxHealth);
        Keys.Release(KeyCode.F);
        Frames(30);
        Hold(5);
        Assert.InRange(next.DamageTaker.CurHealth, 0, next.DamageTaker.MaxHealth - 1);
    }

    /// <summary>It swam on into three stingrays.</summary>
    [Fact]
    public void After_a_fight_that_left_no_meal_it_leads_to_nobody_stronger()
    {
        Start();
        var foe = Add(new Vector3(0, 1, 4));
        var next = Add(new Vector3(0, 1, 25));
        foe.SquadModel.IsInCombat = Player.combat.IsInCombat = true;
        Hold(0.5f);
        Place(foe, new Vector3(0, 1, 90));
        foe.SquadModel.IsInCombat = Player.combat.IsInCombat = false;
        Hold(8);
        Assert.Equal(next.DamageTaker.MaxHealth, next.DamageTaker.CurHealth);
    }

    /// <summary>Near death the fish swam past that to somebody strong.</summary>
    [Fact]
    public void The_wounded_eat_the_meat_on_their_way_to_somebody()
    {
        Start();
        Add(new Vector3(0, 1, 17)).DamageTaker.Die();
        for (int i = 0; i < 300 && Model.foodSystem.Food.Count == 0; i++) { Frames(1); }
        var other = Add(new Vector3(1, 1, 30));
        Player.combat.damageTaker.CurHealth *= 0.2f;
        Hold(8);
        Assert.Empty(Model.foodSystem.Food);
        Assert.Equal(other.DamageTaker.MaxHealth, other.DamageTaker.CurHealth);
    }

    /// <summary>It was pressed to bite.</summary>
    [Fact]
    public void Whoever_is_full_and_has_lost_its_prey_does_not_turn_to_plankton()
    {
        Start(new Vector3(2, 0, 7));
        var foe = Add(new Vector3(0, 1, 14));
        Hold(0.8f);
        Assert.Equal(foe.NpcModel.combat.damageTaker, Player.combat.opponent);
        Place(foe, new Vector3(0, 1, 90));
        Hold(7);
        Assert.Single(Model.foodSystem.Food);
    }

    /// <summary>It began its meal anew as soon as that was broken off, and lay there until it was dead.</summary>
    /// <param name="pause">Seconds from the victory to the attack: before there is food, and at the meal.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(2.5f)]
    [InlineData(4)]
    public void It_bites_whoever_attacks_after_a_victory(float pause)
    {
        Start();
        var foe = Add(new Vector3(0, 1, 4));
        var next = Add(new Vector3(60, 1, 0));
        Player.combat.damageTaker.CurHealth *= 0.5f;
        Beat(foe);
        Hold(pause);
        Place(next, Player.movement.Position - new Vector3(3, 0, 0));
        next.SquadModel.IsInCombat = Player.combat.IsInCombat = true;
        Hold(2);
        Assert.InRange(next.DamageTaker.CurHealth, 0, next.DamageTaker.MaxHealth - 1);
    }

    /// <summary>Whoever was bitten drifts off while it dies, and the key did nothing.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(17)]
    public void It_leads_to_a_kill_from_farther_away_than_to_other_food(float distance)
    {
        Start();
        Add(new Vector3(0, 1, distance)).DamageTaker.Die();
        for (int i = 0; i < 300 && Model.foodSystem.Food.Count == 0; i++) { Frames(1); }
        Assert.NotEmpty(Model.foodSystem.Food);
        Hold(7);
        Assert.Empty(Model.foodSystem.Food);
    }

    /// <summary>It takes a while until that is food, and the fish swam off to plankton meanwhile.</summary>
    [Theory]
    [InlineData(0, 24)]
    [InlineData(6, 3)]
    public void After_a_victory_it_stays_with_the_kill(float aside, float ahead)
    {
        Start(new Vector3(aside, 0, ahead));
        var foe = Add(new Vector3(0, 1, 4));
        Beat(foe);
        var place = Player.movement.Position;
        for (int i = 0; i < 60 && Model.foodSystem.Food.Count == 1; i++) { Hold(0.1f); }
        Assert.Equal(2, Model.foodSystem.Food.Count);
        Assert.InRange(Vector3.Distance(Player.movement.Position, place), 0, 3);
    }

    /// <summary>Pushed on for a moment after its victory, the fish went for plankton or somebody else ahead of it.</summary>
    [Fact]
    public void It_leads_back_to_a_kill_that_the_fish_has_swum_past()
    {
        Start(new Vector3(2, 0, 17));
        var foe = Add(new Vector3(0, 1, 4));
        var next = Add(new Vector3(0, 1, 40));
        Beat(foe);
        Keys.Press(KeyCode.W);
        Hold(1.5f);
        Keys.Release(KeyCode.W);
        Assert.InRange(Player.movement.Position.Z, 8, 14);
        for (int i = 0; i < 30 && Model.foodSystem.Food.Count == 1; i++) { Hold(0.1f); }
        Assert.Equal(2, Model.foodSystem.Food.Count);
        for (int i = 0; i < 80 && Model.foodSystem.Food.Count == 2; i++) { Hold(0.1f); }
        Assert.NotEqual(FoodType.FishMeat, Assert.Single(Model.foodSystem.Food).foodType);
        Assert.Equal(next.DamageTaker.MaxHealth, next.DamageTaker.CurHealth);
    }

    /// <summary>Full as it was, the fish left somebody right behind it for plankton far away.</summary>
    [Theory]
    [InlineData(99, true)]
    [InlineData(50, false)]
    public void Only_the_hungry_swim_off_to_food_far_away_with_somebody_beside_them(float satiety, bool isBitten)
    {
        Start(new Vector3(2, 0, 22));
        Player.satiety.CurSatiety = satiety;
        var other = Add(new Vector3(1, 1, -6));
        Hold(5);
        Assert.Equal(isBitten, other.DamageTaker.CurHealth < other.DamageTaker.MaxHealth);
    }

    /// <summary>It is seen from there, and the fish hung in the water instead. The full swam from one to the next, away from whomever they meant.</summary>
    [Theory]
    [InlineData(25, 50, true)]
    [InlineData(-12, 50, true)]
    [InlineData(25, 95, false)]
    [InlineData(6, 95, true)]
    public void It_leads_the_hungry_to_food_in_sight_if_there_is_nobody_to_bite(float ahead, float satiety, bool isEaten)
    {
        Start(new Vector3(2, 0, ahead));
        Player.satiety.CurSatiety = satiety;
        Assert.Single(Model.foodSystem.Food);
        Hold(9);
        Assert.Equal(isEaten, Model.foodSystem.Food.Count == 0);
    }

    /// <summary>The fish would not be steered until it was there.</summary>
    [Fact]
    public void Let_go_it_leads_to_no_food_far_away()
    {
        Start(new Vector3(2, 0, 25));
        Player.satiety.CurSatiety = 50;
        Hold(2);
        Assert.NotNull(Player.satiety.consumedFood);
        Keys.Release(KeyCode.F);
        Frames(12);
        Assert.Null(Player.satiety.consumedFood);
    }

    /// <summary>Neither on the way to the food nor after the meal. The full then swam from plankton to plankton, past everybody.</summary>
    [Theory]
    [InlineData(50, false)]
    [InlineData(95, true)]
    public void Pressed_to_eat_it_begins_no_fight_before_one_is_full(float satiety, bool isBitten)
    {
        Start(new Vector3(0, 0, 6));
        Player.satiety.CurSatiety = satiety;
        var other = Add(new Vector3(0, 1, 40));
        Frames(5);
        Assert.True(Player.IsMealNext);
        Hold(0.1f);
        Place(other, new Vector3(0.5f, 1, 7.5f));
        Hold(6);
        Assert.Empty(Model.foodSystem.Food);
        Assert.Equal(isBitten, other.DamageTaker.CurHealth < other.DamageTaker.MaxHealth);
        Keys.Release(KeyCode.F);
        Frames(30);
        Hold(2);
        Assert.InRange(other.DamageTaker.CurHealth, 0, other.DamageTaker.MaxHealth - 1);
    }

    /// <summary>Food lies there, too, but whoever is full looks at somebody.</summary>
    [Theory]
    [InlineData(99, 10, "First bite")]
    [InlineData(99, 27, "First bite")]
    [InlineData(50, 10, "Eat")]
    public void The_button_shows_what_it_does(float satiety, float distance, string expected)
    {
        Start(new Vector3(1, 0, 4));
        Player.satiety.CurSatiety = satiety;
        var foe = Add(new Vector3(0, 1, distance));
        Frames(5);
        Assert.Equal(expected, Shown);
        Hold(8);
        Assert.Equal(expected == "Eat", Model.foodSystem.Food.Count == 0);
        Assert.Equal(expected == "Eat", foe.DamageTaker.CurHealth == foe.DamageTaker.MaxHealth);
    }

    /// <summary>The button had shown teeth until just then, and the fish turned away to eat.</summary>
    [Fact]
    public void Whoever_presses_as_soon_as_it_has_stopped_means_whom_the_button_was_for()
    {
        Start(new Vector3(1, 0, 9));
        Player.satiety.CurSatiety = 50;
        var foe = Add(new Vector3(0, 1, 16));
        Keys.Press(KeyCode.W);
        for (int i = 0; i < 300 && Player.movement.Position.Z < 6; i++) { Frames(1); }
        Assert.Equal("First bite", Shown);
        Keys.Release(KeyCode.W);
        Frames(18);
        Hold(4);
        Assert.InRange(foe.DamageTaker.CurHealth, 0, foe.DamageTaker.MaxHealth - 1);
        Assert.NotEmpty(Model.foodSystem.Food);
    }

    /// <summary>The hungry fish had come up behind it, and turned off to plankton.</summary>
    [Theory]
    [InlineData(2.5f, 4, true)]
    [InlineData(2.5f, 1.2f, false)]
    [InlineData(-2.5f, 4, false)]
    public void Whoever_has_stopped_with_its_mouth_at_somebody_bites(float ahead, float food, bool isBitten)
    {
        Start(new Vector3(food, 0, 0.5f));
        Player.satiety.CurSatiety = 50;
        var foe = Add(new Vector3(0, 1, ahead));
        Frames(60);
        Hold(0.12f);
        Keys.Release(KeyCode.F);
        Frames(60);
        Assert.Equal(isBitten, foe.DamageTaker.CurHealth < foe.DamageTaker.MaxHealth);
    }

    /// <summary>Somebody who fights keeps about as far away as the hungry still eat, and the player moves nearer to its food.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_button_keeps_to_its_meal(bool isFight)
    {
        Start(new Vector3(0, 0, 5));
        Player.satiety.CurSatiety = 50;
        var foe = Add(new Vector3(0, 1, 20));
        foe.SquadModel.IsInCombat = isFight;
        Frames(5);
        Assert.Equal("Eat", Shown);
        for (int i = 0; i < 180; i++)
        {
            Place(foe, new Vector3(0, 1, isFight ? 15.5f + MathF.Sin(i / 10f) : 12));
            Tovik.Input.MoveInput = !isFight && i % 60 < 10 ? Vector2.UnitY : Vector2.Zero;
            Frames(1);
            Assert.Equal("Eat", Shown);
        }
    }

    /// <summary>The button was lit, and the fish stopped halfway: held it would have got there.</summary>
    [Theory]
    [InlineData(6)]
    [InlineData(10)]
    [InlineData(14)]
    public void Tapped_it_leads_all_the_way_to_a_first_bite_past_food(float distance)
    {
        Start(new Vector3(1, 0, 4));
        var foe = Add(new Vector3(0, 1, distance));
        int bites = 0;
        Player.combat.damageDealer.HitInflicted += (_, _) => bites++;
        Frames(5);
        Assert.Equal("First bite", Shown);
        Hold(0.12f);
        Keys.Release(KeyCode.F);
        Frames(240);
        Assert.Equal(1, bites);
        Assert.NotEmpty(Model.foodSystem.Food);
    }

    /// <summary>With the last bite that it needs.</summary>
    private static void Beat(Npc foe)
    {
        foe.SquadModel.IsInCombat = true;
        foe.NpcModel.combat.damageTaker.CurHealth = 1;
        for (int i = 0; i < 60 && foe.DamageTaker.CurHealth > 0; i++) { Hold(0.1f); }
    }

    private static void Hold(float seconds)
    {
        Keys.Press(KeyCode.F);
        Frames((int)(seconds * 60));
    }

    private static Npc Add(Vector3 place, float strength = 1)
    {
        var npc = Newcomer.Add("Turtle", place, strength: strength);
        Model.npcSystem.SpawnedSquads.Add(npc.SquadModel);
        return npc;
    }

    private static void Place(Npc npc, Vector3 place) => npc.NpcModel.movement.Position = npc.Transform.Position = place;

    private static void Start(params Vector3[] meals)
    {
        Field.Start(200, () =>
        {
            PlayerBody.AddSpawner();
            FoodKinds.AddSpawner();
            FoodKinds.AddMeatSpawner();
            foreach (var meal in meals) { new SceneObject("Point") { Transform = { Position = meal, LocalScale = Vector3.Zero } }.Add<FoodSpawnPoint>(); }
        });
        GameWindow.Required.Open();
        Frames(60);
    }
}
