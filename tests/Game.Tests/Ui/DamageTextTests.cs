using System.Linq;

namespace Shoalkin.Game.Tests;

public class DamageTextTests : ScreenTest
{
    private readonly DamageTakerModel health;

    public DamageTextTests()
    {
        // It would strike by itself.
        PlayerSpawner.Player!.SceneObject.SetActive(false);
        var shark = Newcomer.Add("Shark", new Vector3(0, 0, 4));
        health = shark.NpcModel.combat.damageTaker;
        Frames(60);
        (Player.combat.opponent, Player.combat.opponentReason) = (health, PlayerOpponent.Reason.WithinReach);
        Frames(2);
    }

    private static List<DamageText> Shown => [.. Scenes.FindAll<DamageText>()];

    private static string[] Numbers => [.. Shown.Select(static number => number.Text.Text)];

    [Fact]
    public void Quick_hits_of_a_kind_add_up()
    {
        Hit(12.2f);
        Frames(12);
        Hit(10);
        Hit(0.4f, DamageType.Physical | DamageType.Critical);
        Assert.Equal(["23", "1"], Numbers);
        Frames(30);
        Hit(5);
        Assert.Equal(["23", "1", "5"], Numbers);
        Frames(65);
        Assert.Equal(["5"], Numbers);
        Frames(60);
        Assert.Empty(Numbers);
    }

    [Theory]
    [InlineData(0.5f, 1.4f)]
    [InlineData(1.3f, 1.85f)]
    [InlineData(3, 2.3f)]
    public void The_harder_the_hit_the_larger_the_number(float powers, float scale)
    {
        Hit(powers * PlayerManager.Required.combatConfig.attackPower);
        Frames(20);
        Assert.Equal(scale, Shown.Single().Text.Transform.LocalScale.X, 3);
    }

    private void Hit(float damage, DamageType kinds = DamageType.Physical) =>
        health.NotifyDamageTaken(new DamageTakerModel.DamageTakenArgs(new DamageInfo(damage, kinds, null, health), damage));
}
