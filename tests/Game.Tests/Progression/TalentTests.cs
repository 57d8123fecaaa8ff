/*
 * Checks in a started game that talents change the player's values as their texts and the title of
 * the next level promise. A test calls Start, finds a talent by its name, measures, levels it up
 * and measures again. Talents.MeasureGrowth gives the promise when read before the level and the
 * result when read after it. Other tests go through the offers of many levels, the looks of the
 * player and a restart, after which talents have to be looked up anew.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

public class TalentTests : SavedGameTest
{
    private static ModChar Luck => PlayerManager.Required.luck;

    /// <summary>
    /// An end value of 10 is shared out over the ordinary levels, so 2 levels give 5 each and the
    /// extra level adds another 5. Otherwise each level adds the full 10. With no ordinary levels
    /// nothing is divided, and the extra level brings the whole 10. The call after the last level
    /// changes nothing.
    /// </summary>
    [Theory]
    [InlineData(true, 2, "105 110 115 115")]
    [InlineData(false, 2, "110 120 130 130")]
    [InlineData(true, 0, "110 110 110 110")]
    public void Each_level_adds_to_what_a_talent_changes(bool isEndValue, int levels, string luck)
    {
        Start();
        var talent = Make(new Talent { priorityCount = levels, extraCount = 1, useEndValues = isEndValue, modifiers = [new("luck", 10)] });
        Assert.Equal(luck, string.Join(' ', Enumerable.Range(0, 4).Select(_ =>
        {
            talent.LevelUp(Talent.LevelUpCause.Other);
            return Luck.CurValue;
        })));

        // CurLevel does not count the calls that came after the last level, so as many steps down
        // lead back to 100. The modifier is entered under the name of the scene object that Make
        // creates, and it must be gone, not merely zero.
        while (talent.CurLevel > 0)
        {
            talent.LevelDown();
        }
        Assert.Equal(100, Luck.CurValue);
        Assert.False(Luck.HasModifier("Clover Talent", ModChar.ModLevel.Base));
    }

    /// <summary>However much was learned before. Mending brings nothing but what comes with every talent.</summary>
    [Fact]
    public void A_new_level_brings_what_its_title_promises()
    {
        Start();
        for (int i = 0; i < 4; i++)
        {
            // The promise has to be read before the level up, since afterwards it speaks of the
            // level after that. Four rounds show that it still holds when something was learned
            // before.
            var promised = Talents.MeasureGrowth();
            Find("Mending").LevelUp(Talent.LevelUpCause.PlayerLevelUp);
            var (bite, _, health, _) = Talents.MeasureGrowth();
            Assert.Equal((promised.Bite, promised.Health), (bite, health));
        }
    }

    /// <summary>Beside what the title promises.</summary>
    [Theory]
    [InlineData("SharpTeeth")]
    [InlineData("ThickHide")]
    [InlineData("SlowDigestion")]
    public void A_talent_brings_as_much_health_or_bite_as_it_says(string name)
    {
        Start();
        var talent = Find(name);
        var parameters = new SceneObject("Text").Add<TextParameters>();
        for (int i = 0; i < 3; i++)
        {
            // The second and fourth values are what the title promises of bite and health. After
            // the level up the first and third are what the player really has.
            var (_, promisedBite, _, promisedHealth) = Talents.MeasureGrowth();
            string text = talent.Describe(parameters);
            talent.LevelUp(Talent.LevelUpCause.PlayerLevelUp);
            var (bite, _, health, _) = Talents.MeasureGrowth();
            // What goes beyond the promise, for bite and health together, so that the test need
            // not know which of them a talent raises. The text shows it rounded: 12.4 has to
            // appear as "another +12 ". The space at the end keeps a 1 from being found in a 12.
            float more = bite - promisedBite + health - promisedHealth;
            Assert.True(more > 0);
            Assert.Contains($"another +{more:0} ", text, StringComparison.Ordinal);
        }
    }

    /// <summary>Nobody at level nine wants what was much at level two.</summary>
    [Theory]
    [InlineData("SharpTeeth", 0.1f)]
    [InlineData("ThickHide", 0.08f)]
    public void Teeth_and_hide_are_worth_as_much_later_as_in_the_beginning(string name, float part)
    {
        Start();
        // Twelve levels without teeth or hide, six for each of two other talents, so that the
        // player has grown before the talent is measured.
        for (int i = 0; i < 12; i++) { Find(i % 2 == 0 ? "Mending" : "CoinSense").LevelUp(TalentBase.LevelUpCause.PlayerLevelUp); }
        var promised = Talents.MeasureGrowth();
        Find(name).LevelUp(TalentBase.LevelUpCause.PlayerLevelUp);
        var (bite, _, health, _) = Talents.MeasureGrowth();
        // A value that grew just as promised gives a ratio of 1, so taking 2 from the sum leaves
        // the share that the talent added. With a bite of 11 where 10 was promised and health as
        // promised, that is 1.1 + 1 - 2 = 0.1.
        Assert.InRange((bite / promised.Bite) + (health / promised.Health) - 2, part, part * 1.5f);
    }

    /// <summary>Whoever misses is open from the first step on, and the second does not bring that again.</summary>
    [Fact]
    public void The_next_step_of_a_talent_does_not_promise_what_one_has()
    {
        Start();
        var parameters = new SceneObject("Text").Add<TextParameters>();
        // Only talents with a class of their own, as the comparison asks for exactly Talent and
        // not for what derives from it.
        foreach (var talent in TalentManager.Required.Talents.Where(static talent => talent.GetType() != typeof(Talent)))
        {
            string first = talent.DescribeNext(parameters);
            talent.LevelUp(TalentBase.LevelUpCause.PlayerLevelUp);
            string second = talent.DescribeNext(parameters);
            Assert.NotEqual(first, second);
            // A brace left in the text would be a placeholder that nothing has filled.
            Assert.DoesNotContain('{', second);
        }
    }

    /// <summary>More health or a few more coins are one side of a choice, and never both. The very first is between teeth and hide.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void One_of_two_talents_changes_how_one_fights_or_moves(int seed)
    {
        Start();
        // Makes the draws the same in each run, so that a failure can be repeated with its seed.
        Dice.Seed(seed);
        for (int level = 2; level < 25; level++)
        {
            var (first, second) = TalentManager.Required.CombineTalents(level);
            Assert.True(level == 2 || !first!.isQuiet || !second!.isQuiet, $"level {level}: {first!.Name} or {second!.Name}");
            // Takes the first and the second by turns, and another seed may start with the other
            // one. With seed 1, level 3 gives an even sum and the first, level 4 the second. Null
            // reports nothing as passed over.
            TalentManager.Required.ChooseTalent((seed + level) % 2 == 0 ? first! : second!, null);
        }
    }

    /// <summary>Those that its level would bring. In another look it may learn them.</summary>
    [Theory]
    [InlineData("Mandarin", 8, "DeepDiver")]
    [InlineData("Lionfish", 11, "SlowDigestion")]
    [InlineData("Leopardshark", 13, "Crusher")]
    [InlineData("Sailfish", 14, "QuickBite")]
    public void Nobody_is_offered_what_its_look_can_do(string look, int level, string talent)
    {
        Start();
        SkinManager.Required.CheatGetAllSkins();
        // First a look in which the talent is offered at this level. Without that, its absence in
        // the other look would prove nothing.
        Wear("Garibaldi");
        Assert.Contains(talent, Offer());
        Wear(look);
        // Offers may differ from draw to draw, so twenty are taken. The talent must be in none of
        // them, and its place must not be filled by repeating the other one.
        Assert.All(Enumerable.Range(0, 20).Select(_ => Offer()), offer => Assert.True(!offer.Contains(talent) && offer.Distinct().Count() == 2));

        static void Wear(string look) => SkinManager.Required.SetSkin(PlayerManager.Required, SkinManager.Required.IdToSkin[look]);

        string?[] Offer()
        {
            var (first, second) = TalentManager.Required.CombineTalents(level);
            return [first?.Name, second?.Name];
        }
    }

    [Fact]
    public void Each_step_of_the_deep_diver_lets_one_rise_and_sink_faster()
    {
        Start();
        var diver = Find("DeepDiver");
        // Reads the speeds from the live movement, so one object shows the change after each step.
        var depth = new PlayerDepthControl(Model.player.movement, PlayerManager.Required.movementConfig);
        // Goes through the ordinary and the extra levels, since each has to make both speeds
        // greater.
        while (diver.CurLevel < diver.priorityCount + diver.extraCount)
        {
            var (rising, sinking) = (depth.MaxAscendSpeed, depth.MaxDescendSpeed);
            diver.LevelUp(Talent.LevelUpCause.PlayerLevelUp);
            Assert.True(depth.MaxAscendSpeed > rising && depth.MaxDescendSpeed > sinking, $"step {diver.CurLevel} brings nothing");
        }
    }

    [Fact]
    public void What_was_learned_works_after_a_restart()
    {
        Start();
        float health = Model.player.combat.damageTaker.MaxHealth;
        var hide = Find("ThickHide");
        // Set by hand, so that the level noted for the talent can be recognised after the restart.
        TalentManager.Required.lastTalentChooseLevel = 4;
        hide.LevelUp(Talent.LevelUpCause.PlayerLevelUp);
        hide.LevelUp(Talent.LevelUpCause.PlayerLevelUp);
        float healthier = Model.player.combat.damageTaker.MaxHealth;
        Assert.InRange(healthier, health * 1.3f, health * 1.45f);
        SaveManager.Required.SaveToLocal();

        Restart();
        // The earlier reference belongs to the game before the restart and would still show its
        // old level.
        hide = Find("ThickHide");
        Assert.Equal((2, 4), (hide.CurLevel, TalentManager.Required.TalentToLastLevelUpLevel[hide]));
        // Current health is compared too: the wearer of the hide has to come back with the raised
        // maximum filled up.
        Assert.Equal((healthier, healthier), (Model.player.combat.damageTaker.MaxHealth, Model.player.combat.damageTaker.CurHealth));
    }

    [Theory]
    [InlineData("English")]
    [InlineData("Russian")]
    public void Every_talent_changes_something_and_says_by_how_much(string language)
    {
        Start();
        Texts.Language = language;
        var parameters = new SceneObject("Text").Add<TextParameters>();
        foreach (var talent in TalentManager.Required.Talents)
        {
            Assert.All(talent.modifiers, modifier => Assert.Contains(modifier.name, ModChar.NameToModChar));
            Assert.NotNull(talent.icon);
            Wording.Of($"Talents/{talent.Name}_1Name");
            // Otherwise a value of the talent before could fill a placeholder that this one leaves
            // open.
            parameters.Clear();
            // Each modifier fills the placeholder that bears its name. A description that names
            // something the talent does not change keeps its brace and fails below.
            talent.modifiers.ForEach(modifier => parameters.Set(modifier.name, $"{MathF.Round(modifier.value)}"));
            string description = parameters.Apply(Wording.Of($"Talents/{talent.Name}_2Description"));
            Assert.DoesNotContain('{', description);
        }
        Assert.All(SkinManager.Required.Skins, skin => Assert.NotNull(skin.Talent));
    }

    /// <summary>
    /// Fails when the name is missing and also when two talents bear it.
    /// </summary>
    private static Talent Find(string name) => TalentManager.Required.Talents.Single(talent => talent.Name == name);

    /// <summary>
    /// The talent gets a scene object of its own. Its name is the first part of the name under
    /// which the modifier is entered.
    /// </summary>
    private static Talent Make(Talent talent)
    {
        talent.Construct(TalentManager.Required);
        return new SceneObject("Clover").Add(talent);
    }
}
