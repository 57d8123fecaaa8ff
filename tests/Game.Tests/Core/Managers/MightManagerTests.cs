/*
 * Checks how a level turns into a reinforcement coefficient, how that coefficient scales health
 * and attack, and how the scaled values add up to the might of the player's family.
 */
namespace Shoalkin.Game.Tests.Core.Managers;

public class MightManagerTests : WorldTest
{
    private readonly MightManager might = new();

    /// <summary>
    /// The coefficient climbs from 1 to the limit by the share of levels reached: level 2 of 4 with
    /// limit 1.5 gives 1 + 0.5 * 2 / 4 = 1.25. Levels beyond either end are clamped, and with 0
    /// levels the limit itself applies.
    /// </summary>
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
        // Results have a floor of 1 health and 0.1 attack, even when both inputs are 0.
        Assert.Equal((1, 0.1f), might.ApplyReinforce(0, 0, 2));
    }

    [Fact]
    public void The_family_is_as_mighty_as_its_grown_members_in_the_world()
    {
        var shark = new SceneObject("Shark").Add(new NpcArchetype { maxHealth = new(100), attackPower = new(10) });
        var npcs = new NpcManager { ArchetypeIdToConfig = { [shark.Id] = shark } };
        var family = new FamilyModel();
        foreach (var scheme in Enum.GetValues<FamilyMemberScheme>())
        {
            family.familyMemberToNpcModel.Add(
                new FamilyMemberModel { scheme = scheme },
                new NpcModel { scheme = new NpcScheme(shark.Id, NpcRank.Simple, 0, 1.5f) });
        }
        var player = new PlayerModel(null!, family, null!, null!, null!, null!, null!, null!);
        might.Construct(new PlayerManager(), npcs, player, new TalentManager());

        // A shark of 100, 10 and 1.5 is worth 30, as above, so 60 means that two members count and
        // the growing child adds nothing.
        Assert.Equal(60, might.PlayerFamilyMight, 3);
    }
}
