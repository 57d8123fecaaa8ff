/*
 * Tests how the factory builds the player and keeps the model in step with its configuration
 * afterwards. The constructor creates one player from configs that the tests go on to change, so
 * the factory has to react to modifiers and new levels. In play a changed maximum keeps the filled
 * share; after loading, the stored amount is kept instead.
 */
namespace Shoalkin.Game.Tests.Core.Model;

public class PlayerModelFactoryTests : WorldTest
{
    private readonly PlayerCombatConfig combatConfig = new();
    private readonly PlayerModelFactory factory;
    private readonly PlayerModel player;

    public PlayerModelFactoryTests()
    {
        var members = new FamilyMemberModelFactory(new SkinManager { playerSkinId = "Otter" }, new FamilyManager { spouseSatiety = 60 });
        // The maximum satiety is 100 for a new player and 200 at FloatPBI.limitLevel, which the
        // level tests use to force a change.
        factory = new PlayerModelFactory(combatConfig, new PlayerSatietyConfig { maxSatiety = new FloatPBI(100, 200) }, members);
        player = factory.Create();
    }

    [Fact]
    public void A_new_player_is_well_and_has_a_spouse()
    {
        Assert.Equal((200, 100), (player.combat.damageTaker.CurHealth, player.satiety.CurSatiety));
        var spouse = Assert.Single(player.family.members);
        Assert.Equal((FamilyMemberScheme.Spouse, "Otter", 60), (spouse.scheme, spouse.skinId, spouse.satiety.CurSatiety));
    }

    [Fact]
    public void Talents_reach_the_model_and_keep_the_player_as_healthy_as_it_was()
    {
        player.combat.damageTaker.CurHealth = 100;

        combatConfig.maxHealth.SetModifier("Tough", ModChar.ModLevel.Cur, ModChar.ValueType.Unit, 100);
        combatConfig.attackPower.SetModifier("Strong", ModChar.ModLevel.Cur, ModChar.ValueType.Unit, 5);

        // Health was 100 of 200, one half, so the new maximum of 300 gives 150.
        Assert.Equal((150, 300), (player.combat.damageTaker.CurHealth, player.combat.damageTaker.MaxHealth));
        Assert.Equal(25, player.combat.damageDealer.attackPower);
    }

    [Fact]
    public void A_new_level_keeps_the_player_as_full_as_it_was()
    {
        player.satiety.CurSatiety = 50;
        player.progress.level = FloatPBI.limitLevel;

        // Writing the level field announces nothing; this call raises the event on which the
        // maximum grows. Satiety of 50 in 100 then becomes 100 in 200.
        player.progress.NotifyXpGained(1, 0, 1, XpOrigin.Food);

        Assert.Equal((100, 200), (player.satiety.CurSatiety, player.satiety.maxSatiety));
    }

    [Fact]
    public void What_was_saved_comes_back_as_it_was()
    {
        player.progress.level = FloatPBI.limitLevel;
        // 150 lies above the maximum still in force and must not be cut before the fit raises that
        // to 200.
        player.satiety.CurSatiety = 150;

        factory.FitToLoadedModel();

        Assert.Equal((150, 200), (player.satiety.CurSatiety, player.satiety.maxSatiety));
    }
}
