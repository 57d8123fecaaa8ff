/*
 * Checks which talents the manager offers at a level up and in a chest, and in what order. Each
 * test puts its talents on shelves with Add, one shelf for each quality, then calls Begin and asks
 * the manager for offers. Add has to come first, because it is what gives the manager the scene
 * object that Begin switches on. Talents are mostly learned through LevelUp directly, while
 * ChooseTalent also tells the manager what was passed over.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

public class TalentManagerTests : WorldTest
{
    private readonly PlayerProgressModel progress = new();
    private readonly TalentManager manager = new();

    [Theory]
    [InlineData(1, Quality.Hero)]
    [InlineData(2, Quality.Simple)]
    [InlineData(4, Quality.Rare)]
    [InlineData(7, Quality.Hero)]
    [InlineData(10, Quality.Rare)]
    public void Some_levels_bring_better_talents(int level, Quality quality)
    {
        // Two of each quality, so that both places can be filled from one quality without a
        // repeat. Minimum level 0 lies below even level 1, and a talent whose minimum is just
        // reached would let better ones pass.
        foreach (var each in Enum.GetValues<Quality>())
        {
            Add(each, $"{each} 1", playerLevel: 0);
            Add(each, $"{each} 2", playerLevel: 0);
        }
        Begin();
        var (first, second) = manager.CombineTalents(level);
        Assert.Equal((quality, quality), (first!.Quality, second!.Quality));
        Assert.NotSame(first, second);
    }

    /// <summary>Learns what is offered until nothing is left. The player is at level 5.</summary>
    [Theory]
    [InlineData(Quality.Simple, "Simple, Rare, Hero, Simple, Rare")]
    [InlineData(Quality.Rare, "Rare, Hero, Rare, Simple, Simple")]
    [InlineData(Quality.Hero, "Hero, Rare, Simple, Rare, Simple")]
    public void Better_talents_come_before_extra_levels_and_lesser_ones_last(Quality preferred, string offered)
    {
        // Five steps in all: two for Simple, two for Rare and one for Hero. With Rare preferred
        // they come as Rare, then the better Hero, then the extra level of Rare, and only then
        // both levels of Simple.
        Add(Quality.Simple, "Simple", extraLevels: 1);
        Add(Quality.Rare, "Rare", extraLevels: 1);
        Add(Quality.Hero, "Hero");
        Begin();
        var learned = new List<string>();
        // Learning is what moves the loop on, since each level taken changes the next offer. It
        // ends when the manager returns null, with all five levels used up.
        while (manager.GetTalentForLevelUp(preferred, 5, []) is { } talent)
        {
            talent.LevelUp(Talent.LevelUpCause.Other);
            learned.Add(talent.Name);
        }
        Assert.Equal(offered, string.Join(", ", learned));
        Assert.Equal((null, null), manager.CombineTalents(5));
        Assert.Null(manager.GetTalentFromChest(preferred));
    }

    [Fact]
    public void A_talent_that_only_now_comes_up_lets_better_ones_pass()
    {
        Add(Quality.Simple, "New", playerLevel: 5);
        var rare = Add(Quality.Rare, "Rare");
        Begin();
        // The minimum of New equals the level asked for, so Rare goes first although Simple is
        // preferred. One level later New counts as an ordinary candidate and the preferred quality
        // wins again.
        Assert.Same(rare, manager.GetTalentForLevelUp(Quality.Simple, 5, []));
        Assert.Equal("New", manager.GetTalentForLevelUp(Quality.Simple, 6, [])!.Name);
    }

    [Fact]
    public void Rather_a_talent_too_early_or_twice_than_none()
    {
        var late = Add(Quality.Simple, "Late", playerLevel: 50, levels: 2);
        Begin();
        // Level 3 is far below the minimum of 50, but there is nothing else to offer. Two levels
        // are left, so the one talent fills both places; after one is learned, the second place
        // stays empty.
        Assert.Equal((late, late), manager.CombineTalents(3));
        late.LevelUp(Talent.LevelUpCause.Other);
        Assert.Equal((late, null), manager.CombineTalents(3));
    }

    [Fact]
    public void What_was_passed_over_comes_again_rather_than_another_talent_twice()
    {
        var (many, one, learned) = (Add(Quality.Simple, "Many", levels: 2), Add(Quality.Simple, "One"), Add(Quality.Simple, "Learned"));
        Begin();
        // Learned has its only level now and drops out, and One is noted as passed over. Many
        // could fill both places with its two levels, yet One has to come back. Which of them
        // stands first is left open by Equivalent.
        manager.ChooseTalent(learned, one);
        var (first, second) = manager.CombineTalents(5);
        Assert.Equivalent(new[] { many, one }, new[] { first, second });
    }

    [Fact]
    public void What_was_learned_last_waits_while_there_are_others()
    {
        // Two of the four are offered in a round, so the other two must follow in the next. In 12
        // rounds each is learned six times, which its nine levels allow, so none runs out and
        // forces a repeat.
        for (int i = 0; i < 4; i++) { Add(Quality.Simple, $"{i}", levels: 9); }
        Begin();
        Talent?[] last = [];
        for (int i = 0; i < 12; i++)
        {
            var (first, second) = manager.CombineTalents(5);
            // In the first round last is empty and these checks hold for whatever is offered.
            Assert.DoesNotContain(first, last);
            Assert.DoesNotContain(second, last);
            last = [first, second];
            // As who learns both does.
            first!.LevelUp(Talent.LevelUpCause.PlayerLevelUp);
            manager.ChooseTalent(second!, null);
        }
    }

    [Fact]
    public void The_less_is_known_of_a_talent_the_likelier_it_is()
    {
        Talent[] talents = [.. Enumerable.Range(0, 5).Select(i => Add(Quality.Simple, $"{i}", levels: 2, extraLevels: 2))];
        Begin();
        // The talent at index i gets i levels, from 0 up to 4 of its 2 ordinary and 2 extra ones.
        foreach (var (level, talent) in talents.Index())
        {
            Learn(talent, level);
        }
        // The weight is the share of ordinary levels still open: 2 of 2 gives 1, and 1 of 2 gives
        // 0.5. Those with only extra levels left stay in the list with 0, and the one that has
        // learned everything is missing.
        Assert.Equal([1, 0.5f, 0, 0], Weights(allowExtraLevels: false));
        // Now the levels are 2, 2, 2, 3 and 4. With no ordinary level open anywhere the list is
        // empty, not full of zeros. When extra levels are allowed, they are weighed in the same
        // way: 2 of 2 left gives 1, and 1 of 2 gives 0.5.
        Learn(talents[0], 2);
        Learn(talents[1], 1);
        Assert.Equal([], Weights(allowExtraLevels: false));
        Assert.Equal([1, 1, 1, 0.5f], Weights(allowExtraLevels: true));
    }

    [Fact]
    public void A_choice_answers_one_level_and_remembers_what_was_passed_over()
    {
        var simple = Add(Quality.Simple, "Simple", levels: 3);
        var rare = Add(Quality.Rare, "Rare", levels: 3);
        // Fixes the offer at level 3, so that the draw plays no part and Rare is expected in the
        // second place alone.
        manager.overrideTalents = [new(3, "", "Rare")];
        Begin();
        progress.level = 3;
        Assert.True(manager.NeedToChooseTalent);
        manager.ChooseTalent(simple, rare);
        Assert.Equal((1, 1, 0), (simple.CurLevel, manager.QualityToSkippedCount[Quality.Rare], manager.QualityToSkippedCount.GetValueOrDefault(Quality.Simple)));
        Assert.Equal((null, rare), manager.CombineTalents(3));
        // Level 3 leaves two choices open and each call answers one. They are therefore noted
        // under 1 and 2, not under the level at which the player stands.
        manager.ChooseTalent(rare, null);
        Assert.False(manager.NeedToChooseTalent);
        Assert.Equal((1, 2), (manager.TalentToLastLevelUpLevel[simple], manager.TalentToLastLevelUpLevel[rare]));

        // Asking a chest does not learn the talent, so the same one comes twice. The count of
        // passed over Rare talents was 1 after the first choice and must end at 0, not below.
        Assert.Same(rare, manager.GetTalentFromChest(Quality.Rare));
        Assert.Same(rare, manager.GetTalentFromChest(Quality.Rare));
        Assert.Equal(0, manager.QualityToSkippedCount[Quality.Rare]);
    }

    [Fact]
    public void What_chance_has_taught_already_makes_way_for_something_new()
    {
        var (known, fresh, other) = (Add(Quality.Hero, "Known", levels: 2, extraLevels: 1), Add(Quality.Hero, "New"), Add(Quality.Hero, "Other"));
        manager.overrideTalents = [new(3, "New", "Known")];
        Begin();
        // Known is learned outside a level up. One ordinary level is still open, so the fixed
        // offer holds and the text counts 1 of 2.
        Learn(known, 1);
        Assert.Equal((fresh, known), manager.CombineTalents(3));
        Assert.Equal("(1/2)", known.OfferText);
        // Both ordinary levels are gone and only the extra one is left, so Other takes the place
        // in spite of the fixed offer. LevelText still counts against the 2 ordinary levels, while
        // OfferText now includes the extra one and shows 3.
        Learn(known, 1);
        Assert.Equal((fresh, other), manager.CombineTalents(3));
        Assert.Equal(("2/2", "(2/3)"), (known.LevelText, known.OfferText));
    }

    private static void Learn(Talent talent, int levels)
    {
        for (int i = 0; i < levels; i++)
        {
            talent.LevelUp(Talent.LevelUpCause.Other);
        }
    }

    /// <summary>
    /// The first call also builds the root with its shelves. These stand in the order of the enum,
    /// because the number of a quality is used as the index of its shelf. The root stays inactive
    /// until Begin, so that talents can still be added.
    /// </summary>
    private Talent Add(Quality quality, string name, int playerLevel = 1, int levels = 1, int extraLevels = 0)
    {
        if (manager.SceneObject is null)
        {
            var root = new SceneObject("Manager", active: false);
            Array.ForEach(Enum.GetNames<Quality>(), shelf => root.AddChild(shelf));
            root.Add(manager);
        }
        var talent = new Talent { playerMinLevel = playerLevel, priorityCount = levels, extraCount = extraLevels };
        talent.Construct(manager);
        return manager.Transform.Children[(int)quality].SceneObject.AddChild(name).Add(talent);
    }

    /// <summary>
    /// Only the progress and the combat model are real. A test that makes the manager read another
    /// part of the player would meet a null. The manager is constructed before it is switched on.
    /// </summary>
    private void Begin()
    {
        var player = new PlayerModel(progress, null!, null!, null!, null!, null!, new PlayerCombatModel(new PlayerCombatConfig()), null!);
        manager.Construct(new VfxTargetRegistry(), player, new PlayerManager(), new NpcSystemModel());
        manager.SceneObject.SetActive(true);
    }

    /// <summary>
    /// Asks for Simple talents at level 5 with none excluded, and returns the weights in the order
    /// in which the manager found them.
    /// </summary>
    private IEnumerable<float> Weights(bool allowExtraLevels)
    {
        var found = new List<(Talent Talent, float Weight)>();
        manager.FilterTalents(Quality.Simple, 5, found, allowExtraLevels, allowAlreadyUsedTalents: false, []);
        return found.Select(candidate => candidate.Weight);
    }
}
