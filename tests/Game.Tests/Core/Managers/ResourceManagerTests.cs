/*
 * Measures by repeated draws that luck, as a percentage, scales the chance of a drop: 30 with luck
 * 120 gives 0.36, and 80 with luck 200 stops at 1.
 */
namespace Shoalkin.Game.Tests;

public class ResourceManagerTests : WorldTest
{
    [Theory]
    [InlineData(30, 100, 0.30)]
    [InlineData(30, 120, 0.36)]
    [InlineData(0, 100, 0)]
    [InlineData(80, 200, 1)]
    public void Luck_multiplies_the_chance_of_a_drop(float chance, float luck, double expected)
    {
        var player = new SceneObject("player").Add(new PlayerManager { luck = new ModChar(luck) });
        var resources = new SceneObject("resources").Add<ResourceManager>();
        resources.Construct(player, new CurrencySystemModel());
        // The second row, with chance 100, pays one coin in each draw, which the loop subtracts
        // again.
        var table = new List<DropResource> { new(ResourceType.Coin, 2, chance), new(ResourceType.Coin, 1, 100) };

        int won = 0;
        for (int i = 0; i < 4000; i++)
        {
            won += resources.CalculateAmount(table)[ResourceType.Coin] - 1;
        }
        // Each hit of the first row adds 2, so halving the sum counts the hits.
        Assert.Equal(expected, won / 2 / 4000d, 0.025);
    }
}
