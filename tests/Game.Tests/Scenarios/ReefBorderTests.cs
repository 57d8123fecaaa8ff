/*
 * Steers the player through the main scene by fixed world headings and checks where it ends up:
 * inside the border whichever way it goes, or higher than where it started on the ledges. Both
 * tests enter through EnterTheReef, teleport to a point that the navigation finds, and then call
 * Steer before each frame of the swim, since the input is relative to a camera that may turn in
 * between.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class ReefBorderTests : WorldTest
{
    [Fact]
    public void Nobody_gets_out_of_the_reef_however_hard_they_try()
    {
        var player = EnterTheReef();
        for (int heading = 0; heading < 360; heading += 30)
        {
            var way = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, heading));
            Assert.True(Navigation.FindNearest((way * 185) with { Y = 40 }, 60, out var start));
            PlayerSpawner.Player!.Movement.Teleport(start.Position, Quaternion.Identity);
            for (int frame = 0; frame < 30 * 30; frame++)
            {
                Steer(player, heading);
                // Up for ten seconds, then letting go: that is how one climbs a wall.
                Tovik.Input.isAscending = frame / 300 % 2 == 0;
                Frames(1, 1 / 30f);
            }
            var place = player.movement.Position;
            Assert.True(MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Z)) < 240 && place.Y < 72, $"Heading {heading} leads out to {place}.");
        }
    }

    [Fact]
    public void Whoever_swims_on_gets_up_the_ledges_out_of_the_Deep()
    {
        var player = EnterTheReef();
        Assert.True(Navigation.FindNearest(new Vector3(150, 20, 145), 60, out var foot));
        PlayerSpawner.Player!.Movement.Teleport(foot.Position, Quaternion.Identity);
        for (int frame = 0; frame < 12 * 30; frame++)
        {
            Steer(player, heading: 180);
            Frames(1, 1 / 30f);
        }
        Assert.True(player.movement.Position.Y > foot.Position.Y + 10, $"It is still at {player.movement.Position}.");
    }

    private static PlayerModel EnterTheReef()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        return ProjectContext.Container!.Resolve<PlayerModel>();
    }

    /// <param name="heading">Degrees.</param>
    private static void Steer(PlayerModel player, float heading)
    {
        player.satiety.CurSatiety = player.satiety.maxSatiety;
        var forward = player.movement.cameraForward;
        // The input is relative to the camera, so the camera's own yaw is taken off the heading.
        // With heading 90 and a camera that looks along +X, the turn is 0 and the input (0, 1),
        // straight ahead.
        float turn = (heading * Angles.ToRadians) - MathF.Atan2(forward.X, forward.Z);
        Tovik.Input.MoveInput = new Vector2(MathF.Sin(turn), MathF.Cos(turn));
    }
}
