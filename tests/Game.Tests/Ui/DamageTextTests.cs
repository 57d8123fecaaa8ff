/*
 * Checks the numbers that rise from a creature when it is hurt: how they add up, how large they
 * are and where they may stand. The constructor brings a shark, waits for it to settle and makes
 * it the player's opponent. Hit then reports damage on the shark's health, and after some frames
 * the tests read the labels found in the scene.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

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
        // 12.2 and 10 make 22.2, shown as 23, since fractions are rounded up; likewise 0.4 is
        // shown as 1. The critical hit is of another kind and gets a number of its own.
        Hit(12.2f);
        Frames(12);
        Hit(10);
        Hit(0.4f, DamageType.Physical | DamageType.Critical);
        Assert.Equal(["23", "1"], Numbers);
        Frames(30);
        // 30 frames after the last hit the old number takes no more, so the 5 stands alone and
        // also outlives the others.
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
        // The strength is given in multiples of the player's attack power, so the scales hold if
        // that power is changed.
        Hit(powers * PlayerManager.Required.combatConfig.attackPower);
        Frames(20);
        Assert.Equal(scale, Shown.Single().Text.Transform.LocalScale.X, 3);
    }

    /// <summary>While a quest counts what happens in the fight, its card is open.</summary>
    [Fact]
    public void No_number_rises_below_the_quest_s_card()
    {
        QuestPanel.Required.FoldingPanel.SetState(FoldingPanel.State.Opened);
        Frames(60);
        var shark = Scenes.FindFirst<Npc>()!;
        var places = new List<Rect>();
        int near = 0;
        for (int i = 0; i < 80; i++)
        {
            // Walks over the upper right quarter of the screen: x goes from 0.5 to 0.94 in steps
            // of 1/16, y slowly from 0.5 to 0.99. For i = 10 that is (0.625, 0.5625).
            var (origin, way) = Camera.Main!.ScreenToRay(new Vector2(0.5f + (i % 8 / 16f), 0.5f + (i / 160f)) * new Vector2(Screen.Width, Screen.Height));
            shark.Transform.Position = origin + (way * 9);
            Frames(1);
            Hit(10);
            // Until it begins to fade.
            Frames(30);
            // Places are added to the list, so those of the last round must go first.
            places.Clear();
            SignFreeArea.AddPlacesTo(places);
            var number = Readability.WrittenPlace(Shown[^1].Text);
            if (places.Exists(place => place.Y < number.Top + 100 && place.Top > number.Top && place.X < number.Right && place.Right > number.X)) { near++; }
            Assert.All(places, place => Assert.False(number.Intersection(place) is { Width: > 1, Height: > 1 }, $"{number} is below {place}"));
            Frames(70);
        }
        // Counts numbers that had a covered place less than 100 above them. Without some of these,
        // the check for overlaps would pass without having tested anything.
        Assert.InRange(near, 5, 80);
    }

    /// <summary>
    /// Reports the hit straight to the listeners of the health, with no dealer, and gives the same
    /// amount as dealt and as taken.
    /// </summary>
    private void Hit(float damage, DamageType kinds = DamageType.Physical) =>
        health.NotifyDamageTaken(new DamageTakerModel.DamageTakenArgs(new DamageInfo(damage, kinds, null, health), damage));
}
