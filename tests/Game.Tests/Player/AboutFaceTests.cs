/*
 * Checks that one AboutFace keeps count across calls: Rest stays null through 3 seconds of fight
 * and 1 of calm, and is set after a second more.
 */
namespace Shoalkin.Game.Tests;

public class AboutFaceTests
{
    [Fact]
    public void Whoever_darts_back_while_its_last_opponent_falls_sees_for_a_second_what_that_leaves_behind()
    {
        var face = new AboutFace();
        Assert.Null(Pull(3, isFighting: true));
        Assert.Null(Pull(1, isFighting: false));
        Assert.NotNull(Pull(1, isFighting: false));

        float? Pull(float seconds, bool isFighting)
        {
            for (float time = 0; time < seconds; time += 0.05f) { face.Steer(-Vector2.UnitY, Vector3.UnitZ, isBusy: false, isFighting, 0.05f); }
            return face.Rest;
        }
    }
}
