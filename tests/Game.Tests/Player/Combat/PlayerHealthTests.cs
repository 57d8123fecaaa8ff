/*
 * Checks what a hit takes from the player and how health comes back. The constructor spawns the
 * player in a field, and the tests set combatConfig and health directly before a hit or a wait.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class PlayerHealthTests : WorldTest
{
    private static DamageTakerModel Health => PlayerSpawner.Player!.DamageTaker.DamageTakerModel;

    public PlayerHealthTests()
    {
        Field.Start(200, () => PlayerBody.AddSpawner());
        Frames(1);
    }

    /// <summary>
    /// Of 40 damage, 25 armour leaves 30, and 150 leaves none instead of healing. An immortal keeps
    /// 1, or what it had if that was less.
    /// </summary>
    [Theory]
    [InlineData(25, false, 100, 70)]
    [InlineData(150, false, 100, 100)]
    [InlineData(0, false, 30, 0)]
    [InlineData(0, true, 30, 1)]
    [InlineData(0, true, 0.5f, 0.5f)]
    public void Armour_and_immortality_soften_a_hit(float armor, bool isImmortal, float health, float left)
    {
        PlayerManager.Required.combatConfig.armor.StartValue = armor;
        PlayerManager.Required.deadpool = isImmortal;
        Health.CurHealth = health;
        var hit = new DamageInfo(40, DamageType.Physical, damageDealer: null, Health);
        PlayerSpawner.Player!.DamageTaker.TakeDamage(ref hit);
        Assert.Equal(left, Health.CurHealth, 3);
    }

    [Fact]
    public void Wounds_heal_in_peace_unless_the_player_starves()
    {
        var config = PlayerManager.Required.combatConfig;
        Health.CurHealth = 100;
        Frames(600);
        float healed = Health.CurHealth - 100;
        // 600 frames are ten seconds, and healthRegen is percent of the maximum per second, hence
        // the division by 10.
        Assert.Equal(config.healthRegen / 10 * Health.MaxHealth, healed, 1);
        PlayerSpawner.Player!.PlayerModel.satiety.CurSatiety = 0;
        Frames(60);
        Assert.True(Health.CurHealth < 100 + healed);
    }
}
