/*
 * Checks how SquadComposer sets a might range for a squad, fills it with members and levels, and
 * limits its size. The constructor wires the managers by hand and gives the might manager its data
 * before the composer receives it. The tests then change the spawner, the fish or the player model
 * that the composer already holds.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>The player has a might of 300, a fish one of 40.</summary>
public class SquadComposerTests : WorldTest
{
    private readonly NpcArchetype fish = new SceneObject("Fish").Add(new NpcArchetype { maxHealth = new(200), attackPower = new(20) });
    private readonly EnemySpawner spawner = new() { SquadTemplate = null!, mightBySquadSizePriority = 100 };
    private readonly PlayerModel playerModel = new(new PlayerProgressModel(), new FamilyModel(), null!, null!, null!, null!, null!, null!);
    private readonly SquadComposer composer;

    public SquadComposerTests()
    {
        var playerManager = new PlayerManager();
        // Both mights fit a tenth of the health plus the attack power: 2000 / 10 + 100 = 300 and
        // 200 / 10 + 20 = 40.
        playerManager.combatConfig.maxHealth = new ModChar(2000);
        playerManager.combatConfig.attackPower = new ModChar(100);
        var npcs = new NpcManager { ArchetypeIdToConfig = { [fish.Id] = fish } };
        var might = new MightManager();
        might.Construct(playerManager, npcs, playerModel, new TalentManager());
        composer = new SquadComposer(spawner, npcs, might, playerModel);
    }

    /// <summary>
    /// The range keeps its width of 120 and moves as a whole: a mini boss lifts its lower end from
    /// 90 to 150, level 100 with an offset of -10 to 120.
    /// </summary>
    [Theory]
    [InlineData(1, NpcRank.Simple, 0, 90, 210)]
    [InlineData(1, NpcRank.MiniBoss, 0, 150, 270)]
    [InlineData(100, NpcRank.Simple, -10, 120, 240)]
    public void Squads_are_to_be_as_mighty_as_rank_level_and_kind_say(int level, NpcRank rank, float offset, float min, float max)
    {
        playerModel.progress.level = level;
        // The whale's 50 must not leak into the fish's range.
        spawner.archetypesMightOffset = [new("Whale", 50), new("Fish", offset)];
        Assert.Equal(new FloatRange(min, max), composer.DefineSquadTargetMightRange(fish, rank));
    }

    /// <summary>
    /// A level adds a sixth of 40, so level 1 has 46.7 and level 3 has 60, while a mini boss counts
    /// 80. In the row with -1, 60 + 40 = 100 misses 105, so the second fish gains a level. A squad
    /// at its limits may stay below min, as 60 does below 90.
    /// </summary>
    [Theory]
    // Alone, a fish can only become tougher.
    [InlineData(NpcRank.Simple, 1, 100, 90, 210, new[] { 3 }, 60)]
    [InlineData(NpcRank.Simple, 3, 100, 90, 210, new[] { 0, 0, 0 }, 120)]
    // There is no room for a second fish, and none is needed that is tougher.
    [InlineData(NpcRank.Simple, 3, 100, 45, 80, new[] { 1 }, 46.7f)]
    [InlineData(NpcRank.Simple, 2, -1, 105, 300, new[] { 3, 1 }, 106.7f)]
    [InlineData(NpcRank.Simple, 3, 100, 0, 0, new[] { 0 }, 40)]
    [InlineData(NpcRank.MiniBoss, 2, 100, 125, 300, new[] { 0, 1 }, 126.7f)]
    [InlineData(NpcRank.MiniBoss, 1, 100, 150, 300, new[] { 0 }, 80)]
    public void A_squad_grows_until_it_is_a_match(NpcRank rank, int sizeLimit, float growing, float min, float max, int[] levels, float might)
    {
        // At 100 the squad gains members before levels, at -1 levels before members.
        spawner.mightBySquadSizePriority = growing;
        var squad = composer.CombineSquad(fish, rank, new FloatRange(min, max), sizeLimit);
        Assert.Equal(levels, squad.Select(member => member.reinforceLevel));
        Assert.Equal(might, composer.CalculateMight(squad), 0.1f);
        Assert.Equal(rank, squad[0].rank);
        Assert.All(squad.Skip(1), member => Assert.Equal(NpcRank.Simple, member.rank));
    }

    /// <summary>
    /// 150 / 40 = 3.75 leaves room for three fish, unless sizeLimit is smaller.
    /// </summary>
    [Theory]
    // A might of 40 each, when others have one of 160, and no more of them than half the player's 300.
    [InlineData(2, 2)]
    [InlineData(20, 3)]
    public void Whoever_has_not_grown_with_the_player_comes_in_small_numbers(int sizeLimit, int most)
    {
        spawner.outgrownStrength = 50;
        // Another 300 percent of the base makes both values fourfold, 800 and 80; the outgrown
        // squad must be weighed without that.
        foreach (var strength in new[] { fish.maxHealth, fish.attackPower }) { strength.SetModifier("Growth", ModChar.ModLevel.Base, ModChar.ValueType.PercFromSource, 300); }
        // The size differs from draw to draw, so fifty squads are made to meet both the smallest
        // and the largest.
        var squads = Enumerable.Range(0, 50).Select(_ => composer.CombineOutgrownSquad(fish, sizeLimit)).ToList();
        var sizes = squads.ConvertAll(static squad => squad.Count);
        Assert.Equal(1, sizes.Min());
        Assert.Equal(most, sizes.Max());
        Assert.All(squads, squad => Assert.Equal(40 * squad.Count, composer.CalculateMight(squad), 0.1f));
    }

    [Fact]
    public void A_squad_is_never_larger_than_the_players_own()
    {
        Assert.Equal(1, composer.PlayerSquadSize);
        playerModel.family.members.Add(new FamilyMemberModel { scheme = FamilyMemberScheme.Spouse });
        playerModel.family.members.Add(new FamilyMemberModel { scheme = FamilyMemberScheme.GrowingChild });
        // Two have joined but the size rises by one, so one of the two schemes does not count.
        Assert.Equal(2, composer.PlayerSquadSize);
    }
}
