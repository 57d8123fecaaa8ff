/*
 * Tests the totals that a family computes over its members, and how writing a total is shared out
 * among them. Health lives in the NPC model mapped to a member, satiety in the member itself, so a
 * member without an NPC has satiety but no health. The helpers Add and Spawn build these two
 * kinds: Spawn calls Add and then maps the new member to a body with a maximum health of 100.
 */
namespace Shoalkin.Game.Tests.Core.Model;

public class FamilyModelTests : WorldTest
{
    private readonly FamilyModel family = new();

    /// <summary>
    /// The members start with 30 and 60. A loss is split by current health: down to 60 takes 30, as
    /// 10 and 20. A gain is split by missing health, 70 and 40: up to 130 gives 40, of which the
    /// first gets 40 * 70 / 110 = 25.4545. Totals outside 0 to 200 are cut.
    /// </summary>
    [Theory]
    [InlineData(60, 20, 40)]
    [InlineData(-10, 0, 0)]
    [InlineData(90, 30, 60)]
    [InlineData(130, 55.4545f, 74.5455f)]
    [InlineData(500, 100, 100)]
    public void Health_is_lost_by_what_each_has_and_gained_by_what_each_lacks(float total, float first, float second)
    {
        var weak = Spawn(FamilyMemberScheme.Spouse, 30);
        var strong = Spawn(FamilyMemberScheme.AdultChild, 60);
        // This member has no NPC and must neither take a share nor break the split.
        family.members.Add(new FamilyMemberModel());

        family.CurHealth = total;

        Assert.Equal(first, weak.combat.damageTaker.CurHealth, 2);
        Assert.Equal(second, strong.combat.damageTaker.CurHealth, 2);
    }

    [Fact]
    public void A_meal_goes_to_the_hungry()
    {
        var hungry = Add(FamilyMemberScheme.Spouse, 0, 50);
        var full = Add(FamilyMemberScheme.GrowingChild, 50, 50);
        int changes = 0;
        full.satiety.SatietyChanged += (_, _) => changes++;

        // The total rises from 50 to 75. Only the hungry one lacks anything, so all 25 go there,
        // and the full one must not even raise its event.
        family.CurSatiety = 75;

        Assert.Equal((25, 50), (hungry.satiety.CurSatiety, full.satiety.CurSatiety));
        Assert.Equal(0, changes);
        Assert.Equal(0.75f, family.NormalizedCurSatiety);
    }

    [Fact]
    public void Growing_children_do_not_count_among_the_adults()
    {
        Spawn(FamilyMemberScheme.Spouse, 40).combat.incapacitation.IsIncapacitated = true;
        Spawn(FamilyMemberScheme.GrowingChild, 70).combat.incapacitation.IsIncapacitated = true;

        // Both are incapacitated, yet only the spouse is counted, because the growing child is
        // left out of both numbers. It does count in the family's whole health below: 40 + 70 =
        // 110.
        Assert.Equal((1, 1), (family.AdultCount, family.IncapacitatedCount));
        Assert.Equal((40, 100), (family.AdultCurHealth, family.AdultMaxHealth));
        Assert.Equal((110, 200), (family.CurHealth, family.MaxHealth));
        Assert.Equal(1, family.CurChildCount);
        Assert.Same(family.members[1], family.GrowingChild);
    }

    [Fact]
    public void What_is_being_eaten_shows_as_health_to_come()
    {
        // The multiplier is found through the world, so the manager has to exist before the
        // potential health is read.
        new SceneObject("Food").Add(new FoodManager { FamilyHpMul = 2 });
        Spawn(FamilyMemberScheme.Spouse, 40);
        family.members[0].satiety.consumedFood = new FoodModel { hp = 10, satiety = 5 };
        var awaiting = Add(FamilyMemberScheme.AdultChild, 0, 30);
        awaiting.satiety.consumedFood = new FoodModel { hp = 100 };

        // Eaten food counts as hp times the multiplier: 40 + 10 * 2 = 60 for the spouse alone. The
        // other food would lift the sum to 260, but it stops at 100, the maximum of the one body
        // present.
        Assert.Equal(100, family.PotentialHealth);
        Assert.Equal(100, family.AdultPotentialHealth);

        awaiting.satiety.consumedFood = null;
        Assert.Equal(60, family.PotentialHealth);
    }

    [Fact]
    public void Nobody_at_home_is_no_reason_to_divide_by_0()
    {
        // Writing a total with nobody to share it must pass without an exception.
        family.CurHealth = 10;
        family.CurSatiety = 10;

        Assert.Equal(0, family.NormalizedCurHealth);
        Assert.Equal(0, family.NormalizedPotentialSatiety);
        Assert.Null(family.Spouse);
    }

    private FamilyMemberModel Add(FamilyMemberScheme scheme, float satiety, float maxSatiety)
    {
        var member = new FamilyMemberModel
        {
            scheme = scheme,
            satiety = new NpcSatietyModel { CurSatiety = satiety, maxSatiety = maxSatiety },
        };
        family.members.Add(member);
        return member;
    }

    private NpcModel Spawn(FamilyMemberScheme scheme, float health)
    {
        var npc = new NpcModel
        {
            combat = new NpcCombatModel
            {
                damageTaker = new DamageTakerModel(100) { CurHealth = health },
                incapacitation = new IncapacitationModel(),
            },
        };
        family.familyMemberToNpcModel.Add(Add(scheme, 0, 0), npc);
        return npc;
    }
}
