/*
 * Tests birth, growth and hunger of the player's family on bare models. The constructor wires the
 * controllers by hand: the factory puts a spouse into the family, and the birth controller then
 * listens for the input that asks for a child. No world drives the controllers that work over
 * time, so the tests hook their Tick to the loop's frames themselves.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>How children are born and grow up, without a world around them.</summary>
public class ChildTests : WorldTest
{
    private readonly PlayerModel player = new(new(), new(), null!, null!, null!, null!, new PlayerCombatModel(new()), new());
    private readonly CurrencySystemModel purse = new();
    /// <summary>
    /// The conditions go by the number of children already there: the first child needs level 2 and
    /// 20 coins, the second level 5 and 60.
    /// </summary>
    private readonly FamilyManager rules = new() { makeChildConditions = [new(level: 2, cost: 20), new(level: 5, cost: 60), new(level: 5, cost: 90)] };
    private readonly ChildBirthController births;
    private readonly ChildLevelController growth;

    public ChildTests()
    {
        var factory = new FamilyMemberModelFactory(new SkinManager(), rules);
        // The spouse becomes the first member, so children start at index 1, and CurChildCount
        // leaves the spouse out.
        factory.Create(player, FamilyMemberScheme.Spouse);
        births = new(factory, player, purse, rules);
        growth = new(player, rules);
        births.Initialize();
    }

    /// <summary>
    /// The last value is what remains in the purse, or null when no child is born. With one child
    /// grown, 100 coins become 100 - 60 = 40. The null rows fail by level, by coins, by level
    /// again, by a child still growing, and by having no fourth condition.
    /// </summary>
    [Theory]
    [InlineData(2, 20, 0, false, 0)]
    [InlineData(1, 500, 0, false, null)]
    [InlineData(9, 19, 0, false, null)]
    [InlineData(5, 100, 1, false, 40)]
    [InlineData(4, 100, 1, false, null)]
    [InlineData(9, 500, 1, true, null)]
    [InlineData(9, 500, 3, false, null)]
    public void A_child_is_born_when_its_conditions_are_met(int level, int coins, int grown, bool isOneGrowing, int? coinsLeft)
    {
        player.progress.level = level;
        purse.AddCurrency(ResourceType.Coin, coins, ResourceOrigin.Quest);
        for (int i = 0; i < grown; i++)
        {
            player.family.members.Add(new FamilyMemberModel { scheme = FamilyMemberScheme.AdultChild });
        }
        if (isOneGrowing) { player.family.members[1].scheme = FamilyMemberScheme.GrowingChild; }

        Tovik.Input.OnMakeChildPressed();
        Assert.Equal(coinsLeft ?? coins, purse.CurCoins);
        Assert.Equal(grown + (coinsLeft is null ? 0 : 1), player.family.CurChildCount);
        // After Dispose the input must no longer reach the controller, so the purse stays as it
        // is.
        births.Dispose();
        Tovik.Input.OnMakeChildPressed();
        Assert.Equal(coinsLeft ?? coins, purse.CurCoins);
    }

    [Fact]
    public void It_grows_with_time_and_by_fights_until_it_is_grown_up()
    {
        births.MakeChild();
        var child = player.family.GrowingChild!;
        int raised = 0;
        // Another child would add 100, so a sum of 1 proves that the event came once and for this
        // child.
        player.family.ChildRaised += (_, args) => raised += args.child == child ? 1 : 100;
        var experience = new ChildXpEventsHandler(growth, rules, new MightManager());
        experience.Initialize();
        Loop.FrameBegins += experience.Tick;

        // Eighteen seconds bring 10 points. The 600 frames with time stopped must add none, so
        // growth follows game time.
        Frames(60 * 18);
        Assert.Equal(10, child.xp, 1);
        Time.Scale = 0;
        Frames(600);
        Assert.Equal(10, child.xp, 1);
        Time.Scale = 1;

        var shark = new NpcModel { combat = new NpcCombatModel { damageTaker = new DamageTakerModel(300), damageDealer = new DamageDealerModel(20) } };
        rules.childXpPerEnemyMight = 2;
        NpcModel.NotifyDied(shark, new SquadModel());
        // The one death brings 110 - 10 = 100 points, which at 2 points per unit of might makes
        // the shark's might 50.
        Assert.Equal(110, child.xp, 1);
        foreach (int _ in Enumerable.Range(0, 20))
        {
            NpcModel.NotifyDied(shark, new SquadModel());
        }
        // Twenty more deaths would make 2110, but experience stops at 1000, and the deaths after
        // growing up raise no further event.
        Assert.Equal((1000, FamilyMemberScheme.AdultChild, 1), (child.xp, child.scheme, raised));
        experience.Dispose();
    }

    [Fact]
    public void A_full_family_is_empty_after_its_time()
    {
        births.MakeChild();
        var hunger = new FamilySatietyController(player.family, rules);
        Loop.FrameBegins += hunger.Tick;
        // Half is gone after 150 s, so a full family lasts about 300. The next 160 s go beyond
        // that, and satiety must stop at 0 instead of turning negative.
        Frames(150 * 60);
        Assert.Equal(0.5f, player.family.NormalizedCurSatiety, 2);
        Frames(160 * 60);
        Assert.Equal(0, player.family.CurSatiety);
    }
}
