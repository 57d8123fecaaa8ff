/*
 * Tests the parts of the player's model one by one: progress, movement and satiety. Each part is
 * built on its own, without a factory, and either its computed properties are read after a write
 * or its events are collected in order. Only the measured speed depends on frames being run,
 * because it divides a distance by the frame's duration.
 */
namespace Shoalkin.Game.Tests.Core.Model;

public class PlayerModelTests : WorldTest
{
    [Theory]
    [InlineData(0, "got 10 + 2")]
    [InlineData(2, "got 10 + 2, rose 5 to 7, changed")]
    public void Experience_is_announced_before_the_levels_it_brought(int levelUps, string told)
    {
        var progress = new PlayerProgressModel { level = 7 };
        var events = new List<string>();
        progress.XpGained += (_, args) => events.Add($"got {args.xp} + {args.bonusXp}");
        // The old level is worked out backwards, so the level must have been raised before the
        // call: 7 with 2 level-ups tells of 5 to 7.
        progress.LevelUpOccurred += (_, args) => events.Add($"rose {args.oldLevel} to {args.newLevel}");
        progress.LevelChanged += (_, _) => events.Add("changed");

        progress.NotifyXpGained(10, 2, levelUps, XpOrigin.Food);

        Assert.Equal(told, string.Join(", ", events));
    }

    [Fact]
    public void Holding_the_height_does_not_count_as_moving()
    {
        // The speed is the length of the whole velocity, here 5 from 3 and 4.
        var movement = new PlayerMovementModel(new PlayerMovementStateProvider()) { CurVelocity = new(3, 4, 0) };
        Assert.Equal((5, 3, 4), (movement.CurSpeed, movement.CurForwardMoveSpeed, movement.CurVerticalSpeed));

        movement.isVerticalSpeedNegligible = true;
        Assert.Equal(5, movement.CurSpeed);

        // With the vertical part negligible, a climb of 0.5 without any other motion reads as
        // standing still, whereas the earlier velocity still gave 5.
        movement.CurVelocity = new(0, 0.5f, 0);
        Assert.Equal(0, movement.CurSpeed);
    }

    [Fact]
    public void The_speed_made_good_is_0_while_time_stands_still()
    {
        var movement = new PlayerMovementModel(new PlayerMovementStateProvider()) { moveDelta = new(0, 0, 0.2f) };
        Frames(1, 0.05f);
        // A move of 0.2 within a frame of 0.05 seconds makes 4. A frame of zero length must give
        // 0, not infinity.
        Assert.Equal(4, movement.ActualSpeed, 4);

        Frames(1, 0);
        Assert.Equal(0, movement.ActualSpeed);
    }

    [Fact]
    public void Only_who_is_empty_and_not_eating_starves()
    {
        // There is no tolerance: even 0.001 is not yet empty.
        var satiety = new PlayerSatietyModel { CurSatiety = 0.001f };
        Assert.False(satiety.IsStarving);

        satiety.CurSatiety = 0;
        Assert.True(satiety.IsStarving);

        satiety.isEating = true;
        Assert.False(satiety.IsStarving);
    }

    [Fact]
    public void Food_nearby_is_announced_when_the_set_really_changes()
    {
        var satiety = new PlayerSatietyModel();
        var food = new FoodModel();
        int changes = 0;
        satiety.NearbyFoodChanged += (_, _) => changes++;

        // The return value tells whether the set changed, and the event follows it: four calls,
        // two changes, two events.
        Assert.True(satiety.AddNearbyFood(food));
        Assert.False(satiety.AddNearbyFood(food));
        Assert.True(satiety.RemoveNearbyFood(food));
        Assert.False(satiety.RemoveNearbyFood(food));

        Assert.Equal(2, changes);
    }
}
