namespace Shoalkin.Game.Tests.Core.Managers;

public class MightManagerTests : WorldTest
{
    private readonly MightManager might = new();

    [Theory]
    [InlineData(0, 3, 1.5f, 1)]
    [InlineData(2, 4, 1.5f, 1.25f)]
    [InlineData(9, 3, 1.5f, 1.5f)]
    [InlineData(-1, 3, 1.5f, 1)]
    [InlineData(0, 0, 2, 2)]
    public void Reinforcement_grows_by_levels_up_to_its_limit(int level, int levels, float limit, float coefficient) =>
        Assert.Equal(coefficient, might.CalculateReinforceCoeff(level, levels, limit), 5);

    [Fact]
    public void Reinforcement_raises_the_might_by_its_coefficient_and_never_kills()
    {
        Assert.Equal((150, 15), might.ApplyReinforce(100, 10, 1.5f));
        Assert.Equal(30, might.CalculateMight(100, 10, 1.5f), 3);
        Assert.Equal((1, 0.1f), might.ApplyReinforce(0, 0, 2));
    }
}
