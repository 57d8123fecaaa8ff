/*
 * Runs the game in a scene and checks how play moves achievement progress. A creature's death is
 * reported by hand and must count as one step, while distance is gained by holding a key and must
 * match the way covered.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class AchievementInTheSeaTests : ScreenTest
{
    [Fact]
    public void Every_wild_creature_that_dies_is_a_victory()
    {
        var turtle = Newcomer.Add("Turtle", new Vector3(3, 0, 9)).NpcModel;
        NpcModel.NotifyDied(turtle, Model.npcSystem.NpcToSquad[turtle]);
        Assert.Equal(1, AchievementManager.Required.IdToAchievement["Hunter"].CurProgress);
    }

    [Fact]
    public void Only_the_way_that_was_swum_counts()
    {
        var achievement = AchievementManager.Required.IdToAchievement["LongWayFromHome"];
        float before = achievement.CurProgress;
        var start = Player.movement.Position;
        Keys.Press(KeyCode.W);
        Frames(120);
        float way = Vector3.Distance(Player.movement.Position with { Y = 0 }, start with { Y = 0 });
        Assert.InRange(way, 5, 20);
        Assert.Equal(way, achievement.CurProgress - before, 0.3f);

        // This jump of 60 may add no more than 1, so a change of position alone must not count as
        // swimming.
        PlayerSpawner.Player!.Movement.Teleport(start + new Vector3(60, 0, 0), Quaternion.Identity);
        Frames(1);
        Assert.InRange(achievement.CurProgress - before - way, 0, 1);
    }
}
