/*
 * Checks values that can be modified and numbers that grow with the level. A ModChar works in two
 * stages: Base modifiers turn the source into BaseValue, and Cur modifiers turn that into
 * CurValue. The level tests run over levels 1 to 100 and beyond, where the number types differ in
 * what they do at the ends.
 */
using System.Text;

namespace Shoalkin.Game.Tests.Foundation;

public class StatTests : WorldTest
{
    [Fact]
    public void Modifiers_of_the_second_level_act_on_what_the_first_made()
    {
        var speed = new ModChar(10);
        var changes = new List<(float, float)>();
        speed.Changed += (_, args) => changes.Add((args.oldValue, args.newValue));

        speed.SetModifier("Fins", ModChar.ModLevel.Base, ModChar.ValueType.Unit, 5);
        speed.SetModifier("Hurry", ModChar.ModLevel.Cur, ModChar.ValueType.PercFromSource, 50);
        speed.SetModifier("Hurry", ModChar.ModLevel.Cur, ModChar.ValueType.PercFromSource, 50.00001f);
        speed.SetModifier("Nothing", ModChar.ModLevel.Cur, ModChar.ValueType.Unit, 0);
        speed.RemoveModifier("Nothing", ModChar.ModLevel.Cur);

        // 10 + 5 = 15, then half of 15 on top gives 22.5, which the cast to int cuts to 22.
        Assert.Equal((15, 22.5f, 22), (speed.BaseValue, speed.CurValue, (int)speed));
        // A change too small to matter and a modifier of 0 raise no event, nor does removing the
        // latter.
        Assert.Equal([(10, 15), (15, 22.5f)], changes);
    }

    [Fact]
    public void A_modifier_can_turn_from_units_into_percents_and_leaves_no_trace()
    {
        var power = new ModChar(20);
        power.SetModifier("Talent", ModChar.ModLevel.Base, ModChar.ValueType.Unit, 5);
        power.SetModifier("Talent", ModChar.ModLevel.Base, ModChar.ValueType.PercFromSource, 10);
        // The same name at the same level replaces the earlier entry, even in another unit: 20 *
        // 1.1 = 22, with the 5 gone.
        Assert.Equal(22, power.CurValue);

        power.RemoveModifier("Talent", ModChar.ModLevel.Base);
        Assert.Equal(20, power.CurValue);
    }

    [Fact]
    public void Talents_find_the_managers_values_by_name()
    {
        var root = new SceneObject("Managers");
        root.Add<Managers>();
        var player = root.AddChild("Player").Add(new PlayerManager());
        root.AddChild("Off", active: false).Add(new FamilyManager());

        Assert.Same(player.luck, ModChar.NameToModChar["luck"]);
        // A value inside a nested object is listed under its path, with a slash between the field
        // names.
        Assert.Same(player.combatConfig.maxHealth, ModChar.NameToModChar["combatConfig/maxHealth"]);
        // The FamilyManager sits on an inactive object, so its values are not listed.
        Assert.DoesNotContain("familyEatTime", ModChar.NameToModChar.Keys);
    }

    /// <summary>
    /// Level 1 is the minimum and level 100 the maximum, with 99 steps between them: level 51 gives
    /// 10 * 50 / 99 = 5.0505. Without overshoot, levels outside that range are held at the ends.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(51, 5.0505f, 5.0505f)]
    [InlineData(100, 10, 10)]
    [InlineData(150, 10, 15.0505f)]
    [InlineData(0, 0, -0.1010f)]
    public void A_number_grows_with_the_level(int level, float within, float beyond)
    {
        var number = new FloatPBI(0, 10);
        Assert.Equal(within, number.GetValue(level), 4);
        Assert.Equal(beyond, number.GetValue(level, overshoot: true), 4);
    }

    /// <summary>
    /// From 1 to 3 there are three values, each holding for a third of the 100 levels; from 5 down
    /// to 2 there are four, for 25 levels each. Past level 100 the number goes on growing without
    /// overshoot being asked for, reaching 5 at level 199.
    /// </summary>
    [Theory]
    [InlineData(1, 3, new[] { 0, 1, 33, 34, 66, 67, 100, 101, 150, 199 }, new[] { 1, 1, 1, 2, 2, 3, 3, 3, 4, 5 })]
    [InlineData(5, 2, new[] { 1, 25, 26, 50, 51, 75, 76, 100 }, new[] { 5, 5, 4, 4, 3, 3, 2, 2 })]
    public void A_whole_number_grows_in_steps_of_equal_length(int minimum, int maximum, int[] levels, int[] values)
    {
        var number = new IntPBI(minimum, maximum);
        Assert.Equal(values, Array.ConvertAll(levels, level => number.GetValue(level)));
    }

    /// <summary>
    /// A leading underscore is dropped and each capital starts a new word, so HP is split as well.
    /// The builder arrives filled with "Last" to show that old text does not leak into the name.
    /// </summary>
    [Theory]
    [InlineData("maxHealth", "Max Health")]
    [InlineData("_attackSpeed", "Attack Speed")]
    [InlineData("maxHP", "Max H P")]
    public void Field_names_become_readable(string field, string expected) =>
        Assert.Equal(expected, ModChar.GetDisplayName(field, new StringBuilder("Last")));

    [Fact]
    public void Without_managers_the_older_numbers_are_at_their_maximum() =>
        Assert.Equal(Vector2.One, new Vector2PBI(Vector2.Zero, Vector2.One).GetValue(1));
}
