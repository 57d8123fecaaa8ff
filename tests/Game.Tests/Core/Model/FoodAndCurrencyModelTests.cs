/*
 * Covers who holds a piece of food, what food is worth and how often it can end, and how coins are
 * spent. The models answer through return values, events and, for food held or released in vain,
 * log entries, so the tests collect these and compare them with the resulting state.
 */
namespace Shoalkin.Game.Tests.Core.Model;

public class FoodAndCurrencyModelTests : WorldTest
{
    [Fact]
    public void Food_is_kept_for_whoever_was_first()
    {
        var system = new FoodSystemModel();
        var food = new FoodModel();
        var errors = new List<string>();
        Log.Written += entry => errors.Add(entry.Message);

        Assert.True(system.HoldFood("the player", food));
        Assert.False(system.HoldFood("a child", food));
        Assert.Equal("the player", system.FoodToHolderModel[food]);

        // Releasing does not ask who holds the food: the child frees what the player held. The
        // player's own call then finds it free, returns false and logs the second message.
        Assert.True(system.ReleaseFood("a child", food));
        Assert.False(system.ReleaseFood("the player", food));
        Assert.Equal(
            ["Пища уже занята, но a child пытается её занять", "Пища уже освобождена, но the player пытается её освободить"],
            errors);
    }

    [Fact]
    public void Food_is_worth_what_its_satiety_says_and_eaten_once()
    {
        var system = new FoodSystemModel();
        var factory = new FoodModelFactory(system, new FoodManager { xpPerSatiety = 2, hpPerSatiety = 3 });
        int destroyed = 0, eaten = 0;
        system.FoodDestroyed += (_, _) => destroyed++;

        var food = factory.Create(FoodType.Zooplankton, 10, Vector3.One, Quaternion.Identity, Vector3.One, 1);
        // Worth is satiety times the manager's rates: 10 * 2 = 20 experience and 10 * 3 = 30
        // health.
        Assert.Equal((20, 30), (food.xp, food.hp));
        Assert.Contains(food, system.Food);

        food.Eaten += (_, _) => eaten++;
        food.Eat();
        // Eating and destroying may both be called again, but only the first call of each raises
        // its event.
        food.Eat();
        factory.Destroy(food);
        factory.Destroy(food);
        Assert.Equal((1, 1), (eaten, destroyed));
    }

    [Fact]
    public void Coins_are_spent_wholly_or_not_at_all()
    {
        var purse = new CurrencySystemModel();
        var spent = new List<int>();
        purse.CurrencySpent += (_, args) => spent.Add(args.amount);
        purse.AddCurrency(ResourceType.Coin, 10, ResourceOrigin.Forest);

        Assert.False(purse.SpendCurrency(ResourceType.Coin, 15));
        // The sign of an amount is dropped: -4 spends 4, and the event reports 4. The total ever
        // acquired stays at 10, while the refused 15 changes nothing and raises no event.
        Assert.True(purse.SpendCurrency(ResourceType.Coin, -4));

        Assert.Equal([4], spent);
        Assert.Equal((6, 10), (purse.CurCoins, purse.TotalAcquiredCoins));
    }
}
